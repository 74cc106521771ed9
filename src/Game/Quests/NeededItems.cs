namespace Pell2;

/// <summary>Items without which the party can't continue. They can't be destroyed, sold or salvaged until they have been used.</summary>
static class NeededItems
{
    const int BookOfGuidance = 200, BookOfRituals = 209, ScrollAboutSockets = 203, LetterOfHaldis = 208, Runestone = 60000;

    public static bool Contains(Item item) => item.id switch
    {
        SecondCharacter.ReviveElixir => true,   // wakes the companion who has the only key

        // These continue the main story when they are closed. If the player quits before, the saved game contains them unread.
        ScrollAboutSockets => IsWaitingFor(SideQuestManager.ArcaneBoxPart2, goalId: 1),
        LetterOfHaldis => !Game.sideQuestManager.IsGoalReached(SideQuestManager.FindingTheMayor, goalId: 5),   // in elite worlds, too

        // These open two doors of the laboratory. It contains copies of them, so the party can sell its own until it gets there.
        BookOfGuidance or BookOfRituals =>
            Game.levelManager.IsLevelDiscorvered("levelChapelDungeon") && !Game.sideQuestManager.IsGoalReached(SideQuestManager.VeilOfThePast, goalId: 9),

        // The way through the family graves needs a tier upgrade and a socket, and the levels before contain only a few materials for them.
        Sockets.SocketUnlockItemId or Runestone => IsWaitingFor(SideQuestManager.ArcaneBoxPart2, goalId: 2),
        _ when item.numberOfSockets > 0 => IsWaitingFor(SideQuestManager.ArcaneBoxPart2, goalId: 2),   // each socket has used up some of these runes
        _ => TierUpgrade.GetTierRequiredItems(toTier: 1).Exists(price => price.itemId == item.id) && IsWaitingFor(SideQuestManager.ArcaneBox, goalId: 3),
    };

    static bool IsWaitingFor(int questId, int goalId) => Game.currentEliteModeLevel == 0 && !Game.sideQuestManager.IsGoalReached(questId, goalId);

    // ---- Lost items ----

    /// <summary>Items that can be found only once in each world, and the quest goal until which the party needs them.</summary>
    static readonly (string level, string name, int itemId, int questId, int goalId)[] uniqueItems =
    [
        ("level3",                  "Scroll_Sockets", ScrollAboutSockets, SideQuestManager.ArcaneBoxPart2,  1),
        ("levelCirraneWellDungeon", "Letter_Haldis",  LetterOfHaldis,     SideQuestManager.FindingTheMayor, 5),
        ("levelChapelDungeon",      "Book_Prayers",   BookOfGuidance,     SideQuestManager.VeilOfThePast,   9),
        ("levelChapelDungeon",      "Book_Rituals",   BookOfRituals,      SideQuestManager.VeilOfThePast,   9),
    ];

    /// <summary>
    /// Puts missing items back in their place. The party can still lose them: all worlds share one bag, so it can sell an item of this world in
    /// another one that doesn't need it any more. Older versions let it sell them everywhere.
    /// </summary>
    public static void ReturnMissing(SaveFile save)
    {
        foreach (EliteModeData world in save.eliteModeDatas.Append(save.GetWorldData(0)))
            foreach (var (levelName, name, itemId, questId, goalId) in uniqueItems)
                if ((itemId != ScrollAboutSockets || world.eliteModeTier == 0)   // in elite worlds, the forge has sockets from the start
                    && world.levelData.GetValueOrDefault(levelName) is { } level
                    && world.sideQuests.Find(quest => quest?.id == questId)?.goals?.Find(goal => goal?.id == goalId) is not { isGoalReached: true }
                    && !IsAnywhere(itemId, save, world, level))
                    level.pickedUpItemsOnFloor.Remove(name);
    }

    static bool IsAnywhere(int itemId, SaveFile save, EliteModeData world, LevelData level) =>
        save.inventory?.IsItemInInventory(itemId) == true || save.storageInventory.IsItemInInventory(itemId)
        || world.mailboxData.items.Exists(entry => entry.item.id == itemId)
        || level.bookshelfs.Values.Any(shelf => shelf?.filledWithItemId == itemId);
}
