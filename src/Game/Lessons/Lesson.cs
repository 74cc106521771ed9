using Marks = Pell2.TutorialManager.TutorialData;

namespace Pell2;

/// <summary>Something that a player is told once, at the moment when it helps. Its words are the texts "Hint/NAME" and "Hint/NAMEDesc".</summary>
public sealed record Lesson(string name)
{
    public enum When { Walking, Fighting, Peace, Anytime }

    /// <summary>
    /// What a candle is held to, while all else is dark: a widget, such as "panel/button", several with blanks between them, or a
    /// thing in the level. Only that can be pressed. A lesson without it is a note with one button.
    /// </summary>
    public string lights = "";

    /// <summary>A note stands next to what it speaks of, a widget or a thing in the level, or in the middle.</summary>
    public string beside = "";

    /// <summary>
    /// In a fight, that is when somebody of the party acts: all that is spoken of is there then. What comes in peace may lie over a page,
    /// but not over a fight.
    /// </summary>
    public When when;

    /// <summary>Marks in the save: one is set when the lesson begins, the other when it's over. Either keeps it from coming again.</summary>
    public string begun = "", learnt = "";

    /// <summary>The deed that it waits for. Without one, it is over as soon as the lit thing is pressed.</summary>
    public Func<bool>? isDone;

    /// <summary>Whoever does it already isn't told.</summary>
    public Func<bool>? isKnown;

    public Action sound = AudioManager2.TutorialPopupAppear;

    /// <summary>After its deed. A note that was read counts as a deed, a candle that was blown out doesn't.</summary>
    public Action after = () => { };

    /// <summary>Words that replace those of its name.</summary>
    public string heading = "", sentence = "";
}

public static class Lessons
{
    static readonly Lesson[] all =
    [
        // ---- The first steps, in the chapel ----
        new("Move")      { lights = "Forward",    learnt = nameof(Marks.isMoveCompleted) },
        new("Inventory") { lights = "playerUi1",  begun = nameof(Marks.isChestOpened), learnt = nameof(Marks.isChestCompleted),
                           after = LayWeaponOnTop },
        new("Potion")    { lights = "BagSlot0",   learnt = nameof(Marks.isWeaponDragCompleted), isKnown = HasWeapon, when = Lesson.When.Anytime },
        new("Secret")    { lights = "Switch_First", learnt = nameof(Marks.isSecretCompleted), isDone = IsFirstSecretOpen },
        new("Map")       { lights = "compass",    learnt = nameof(Marks.isMapCompleted) },
        new("Ambush")    { learnt = nameof(Marks.isAmbushCompleted), beside = "Enemy_Watcher", sound = Silence },
        new("UseItem")   { learnt = nameof(Marks.isUseItemCompleted), sound = Silence, after = ShowElixir },
        new("UseItem2")  { lights = "inventoryInnerContTransform inventoryWorld", isDone = HasWokenAldern, when = Lesson.When.Anytime },
        new("NiceWork")  { begun = nameof(Marks.isNiceWorkCompleted), sound = AudioManager2.CombatWin },

        // ---- The first fight, and what can wait for the second ----
        new("BattleStart")     { when = Lesson.When.Fighting, beside = "CombatEnemy", begun = nameof(Marks.isBattleCommonCompleted), after = () => Teach("BattlePortraits") },
        new("BattlePortraits") { when = Lesson.When.Fighting, beside = "combatAvatarsTransform", after = () => Teach("BattleSkills") },
        new("BattleSkills")    { when = Lesson.When.Fighting, beside = "CombatEnemy" },
        new("BattleLines")     { when = Lesson.When.Fighting, beside = "CombatEnemy", after = () => Teach("BattleOthers") },
        new("BattleOthers")    { when = Lesson.When.Fighting, beside = "CombatEnemy", learnt = nameof(Marks.isBattleOthersInfoCompleted) },
        new("BattleEndTurn")   { when = Lesson.When.Fighting, lights = "endTurnButton", begun = nameof(Marks.isBattleEndTurnCompleted) },

        // ---- Pages that are open for the first time ----
        new("CloseMainMenu")  { when = Lesson.When.Anytime, lights = "menuPanelGo/closeButton", learnt = nameof(Marks.isMainMenuCloseCompleted) },
        new("Skills")         { when = Lesson.When.Anytime, begun = nameof(Marks.isSkillsCompleted) },
        new("Rest2")          { when = Lesson.When.Anytime, beside = "restPanelHealContUi1", begun = nameof(Marks.isRest2Completed) },
        new("Craft2")         { when = Lesson.When.Anytime, begun = nameof(Marks.isCraftCompleted) },
        new("CraftSalvage")   { when = Lesson.When.Anytime, begun = nameof(Marks.isCraftSalvageCompleted) },
        new("CraftRunestone") { when = Lesson.When.Anytime, begun = nameof(Marks.isCraftRunestoneCompleted) },
        new("CraftTier")      { when = Lesson.When.Anytime, begun = nameof(Marks.isCraftTierCompleted) },
    ];

    public static bool Exists(string name) => Array.Exists(all, lesson => lesson.name == name);
    public static Lesson Find(string name) => Array.Find(all, lesson => lesson.name == name) ?? throw new ArgumentException($"There is no lesson '{name}'.");

    static void Teach(string name) => TutorialManager.Teach(name);

    // ---- What the chapel's lessons ask and do ----

    /// <summary>For lessons beside somebody who is on watch or asleep: others begin with a sound.</summary>
    static void Silence() { }

    static GuiManager Screen => GuiManager.instance!;

    static bool HasWeapon() => Party.player1!.GetEquippedWeapon() != null;
    static bool IsFirstSecretOpen() => World.Find("WallType1Secret")?.Get<SecretDoor>() is not { secretDoorData.isOpened: false };
    static bool HasWokenAldern() => Game.sideQuestManager.IsGoalReached(questId: 2, goalId: 4);

    /// <summary>The first fight explains blows, the next one rows.</summary>
    public static void FightBegins()
    {
        if (!Game.tutorialData.isBattleCommonCompleted)
            Teach("BattleStart");
        else if (!Game.tutorialData.isBattleOthersInfoCompleted)
            Teach("BattleLines");
    }

    /// <summary>The sheet opens, in the chapel.</summary>
    public static void CharacterSheetOpened()
    {
        Marks known = Game.tutorialData;
        bool isNew = Game.currentEliteModeLevel == 0;
        if (isNew && known.isUseItemCompleted && Game.sideQuestManager.IsGoalReached(questId: 2, goalId: 3) && !HasWokenAldern())
            Teach("UseItem2");
        if (known is not { isChestOpened: true, isChestCompleted: false })
            return;
        known.isChestCompleted = true;   // somebody has left between the chest and the bag
        LayWeaponOnTop();
    }

    /// <summary>A warrior shouldn't go out with a wand.</summary>
    static void LayWeaponOnTop()
    {
        Bag.SortForTutorial();
        Inventory bag = Bag.inventory;
        if (bag.itemsDictionary.Values.Where(item => ItemManager.IsWeapon(item.itemType)).MaxBy(HowWellItSuits) is { } weapon)
            bag.SwitchItemsAtSlots(bag.GetItemSlotId(weapon), 0);
        InventoryPageManagerUi.instance.SwitchInventoryPage(1);
        Screen.CharacterSheetInventoryButtonClick();
        Teach("Potion");
    }

    static (int, int) HowWellItSuits(Item weapon) =>
        (Party.player1!.GetCalculatedAttribute(weapon.itemAttributeScale), weapon.GetItemDamages().Sum(damage => damage.damageMin));

    static void ShowElixir()
    {
        Screen.OpenCharacterSheetButtonClick(Party.player1!);
        Screen.CharacterSheetInventoryButtonClick();
        Teach("UseItem2");
    }
}
