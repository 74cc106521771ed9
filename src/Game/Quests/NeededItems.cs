namespace Pell2;

/// <summary>Items without which the party can't continue. They can't be destroyed or sold until they have been used.</summary>
static class NeededItems
{
    /// <summary>
    /// The elixir wakes the companion who has the only key. The other items are for the tier upgrade and the socket that open the way through the
    /// family graves. There are only a few before.
    /// </summary>
    public static bool Contains(Item item) => item.id switch
    {
        SecondCharacter.ReviveElixir => true,
        Sockets.SocketUnlockItemId   => IsWaitingFor(SideQuestManager.ArcaneBoxPart2, goalId: 2),
        _ => TierUpgrade.GetTierRequiredItems(toTier: 1).Exists(price => price.itemId == item.id) && IsWaitingFor(SideQuestManager.ArcaneBox, goalId: 3),
    };

    static bool IsWaitingFor(int questId, int goalId) => Game.currentEliteModeLevel == 0 && !Game.sideQuestManager.IsGoalReached(questId, goalId);
}
