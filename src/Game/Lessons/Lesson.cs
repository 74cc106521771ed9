using Marks = Pell2.TutorialManager.TutorialData;

namespace Pell2;

/// <summary>A hint of the tutorial, shown once when it is useful. Its texts are "Hint/NAME" and "Hint/NAMEDesc".</summary>
public sealed record Lesson(string name)
{
    public enum When { Walking, Fighting, Peace, Anytime }

    /// <summary>
    /// What to highlight while everything else is dark: a widget such as "panel/button", several widgets separated by spaces, or an object
    /// in the level. Nothing else can be pressed. Without it, the lesson is a note with one button.
    /// </summary>
    public string highlight = "";

    /// <summary>Widget or object next to which a note appears. Without it, the note is in the centre of the screen.</summary>
    public string anchor = "";

    /// <summary>When the lesson can appear. Fighting: only on the party's turn. Peace: also on top of an open page, but not during a fight.</summary>
    public When when;

    /// <summary>Flags in the save file, set when the lesson begins and when it ends. If either is set, the lesson doesn't appear again.</summary>
    public string begun = "", learnt = "";

    /// <summary>Condition that ends the lesson. Without it, the lesson ends when the highlighted object is pressed.</summary>
    public Func<bool>? isDone;

    /// <summary>The lesson is skipped if this is true.</summary>
    public Func<bool>? isKnown;

    public Action sound = AudioManager2.TutorialPopupAppear;

    /// <summary>Called after the lesson is done. A note that was closed counts as done, a highlight that was closed doesn't.</summary>
    public Action after = () => { };

    /// <summary>True if the highlight needs no text, for example because the previous lesson has said what to do.</summary>
    public bool hasNoText;

    /// <summary>Replace the texts that belong to the name.</summary>
    public string heading = "", sentence = "";
}

public static class Lessons
{
    public const string FirstSecretDoor = "WallType1Secret";

    static readonly Lesson[] all =
    [
        // ---- The first steps, in the chapel ----
        new("Move")      { highlight = "Forward",    learnt = nameof(Marks.isMoveCompleted) },
        new("Inventory") { highlight = "playerUi1",  begun = nameof(Marks.isChestOpened), learnt = nameof(Marks.isChestCompleted),
                           after = MoveWeaponToFirstSlot },
        new("Potion")    { highlight = "BagSlot0",   learnt = nameof(Marks.isWeaponDragCompleted), isKnown = HasWeapon, when = Lesson.When.Anytime },
        new("Secret")    { highlight = "Switch_First", learnt = nameof(Marks.isSecretCompleted), isDone = IsFirstSecretOpen },
        new("Map")       { highlight = "compass",    learnt = nameof(Marks.isMapCompleted) },
        new("Ambush")    { learnt = nameof(Marks.isAmbushCompleted), anchor = "Enemy_Watcher", sound = NoSound },
        new("UseItem")   { learnt = nameof(Marks.isUseItemCompleted), sound = NoSound, after = ShowElixir },
        new("UseItem2")  { highlight = "inventoryInnerContTransform inventoryWorld", isDone = HasWokenAldern, when = Lesson.When.Anytime, hasNoText = true },
        new("NiceWork")  { begun = nameof(Marks.isNiceWorkCompleted), sound = AudioManager2.CombatWin },

        // ---- The first fight, and lessons for the second one ----
        new("BattleStart")     { when = Lesson.When.Fighting, anchor = "CombatEnemy", begun = nameof(Marks.isBattleCommonCompleted), after = () => Teach("BattlePortraits") },
        new("BattlePortraits") { when = Lesson.When.Fighting, anchor = "combatAvatarsTransform", after = () => Teach("BattleSkills") },
        new("BattleSkills")    { when = Lesson.When.Fighting, anchor = "CombatEnemy" },
        new("BattleLines")     { when = Lesson.When.Fighting, anchor = "CombatEnemy", after = () => Teach("BattleOthers") },
        new("BattleOthers")    { when = Lesson.When.Fighting, anchor = "CombatEnemy", learnt = nameof(Marks.isBattleOthersInfoCompleted) },
        new("BattleEndTurn")   { when = Lesson.When.Fighting, highlight = "endTurnButton", begun = nameof(Marks.isBattleEndTurnCompleted) },

        // ---- Pages that are opened for the first time ----
        new("CloseMainMenu")  { when = Lesson.When.Anytime, highlight = "menuPanelGo/closeButton", learnt = nameof(Marks.isMainMenuCloseCompleted) },
        new("Skills")         { when = Lesson.When.Anytime, begun = nameof(Marks.isSkillsCompleted) },
        new("Rest2")          { when = Lesson.When.Anytime, anchor = "restPanelHealContUi1", begun = nameof(Marks.isRest2Completed) },
        new("Craft2")         { when = Lesson.When.Anytime, begun = nameof(Marks.isCraftCompleted) },
        new("CraftSalvage")   { when = Lesson.When.Anytime, begun = nameof(Marks.isCraftSalvageCompleted) },
        new("CraftRunestone") { when = Lesson.When.Anytime, begun = nameof(Marks.isCraftRunestoneCompleted) },
        new("CraftTier")      { when = Lesson.When.Anytime, begun = nameof(Marks.isCraftTierCompleted) },
    ];

    public static bool Exists(string name) => Array.Exists(all, lesson => lesson.name == name);
    public static Lesson Find(string name) => Array.Find(all, lesson => lesson.name == name)
        ?? throw new ArgumentException($"There is no lesson '{name}'.");

    static bool Teach(string name) => TutorialManager.QueueLesson(name);

    // ---- Conditions and actions ----

    /// <summary>For lessons about a guarding enemy or a sleeping character. Other lessons start with a sound.</summary>
    static void NoSound() { }

    static bool HasWeapon() => Party.player1!.GetEquippedWeapon() != null;
    static bool IsFirstSecretOpen() => World.Find(FirstSecretDoor)?.Get<SecretDoor>() is not { secretDoorData.isOpened: false };
    public static bool HasFoundElixir() => Game.sideQuestManager.IsGoalReached(SideQuestManager.UnconsciousMan, goalId: 3);
    static bool HasWokenAldern() => Game.sideQuestManager.IsGoalReached(SideQuestManager.UnconsciousMan, goalId: 4);

    /// <summary>The first fight explains attacks, the second one the rows of both sides.</summary>
    public static void FightBegins()
    {
        if (!Game.tutorialData.isBattleCommonCompleted)
            Teach("BattleStart");
        else if (!Game.tutorialData.isBattleOthersInfoCompleted)
            Teach("BattleLines");
    }

    /// <summary>Called when the character sheet opens in the first level.</summary>
    public static void CharacterSheetOpened()
    {
        Marks tutorialData = Game.tutorialData;
        bool isNew = Game.currentEliteModeLevel == 0;
        bool canUseElixir = isNew && HasFoundElixir() && !HasWokenAldern() && !CombatManagerUi.IsInCombat();
        if (canUseElixir && tutorialData.isUseItemCompleted && Teach("UseItem2"))
            Gui.CharacterSheetInventoryButtonClick();
        if (tutorialData is not { isChestOpened: true, isChestCompleted: false })
            return;
        tutorialData.isChestCompleted = true;   // the game was closed between opening the chest and this lesson
        MoveWeaponToFirstSlot();
    }

    /// <summary>Moves the weapon that suits the hero best to the first slot of the bag.</summary>
    static void MoveWeaponToFirstSlot()
    {
        Bag.SortForTutorial();
        Inventory bag = Bag.inventory;
        if (bag.itemsDictionary.Values.Where(item => ItemManager.IsWeapon(item.itemType)).MaxBy(RateWeapon) is { } weapon)
            bag.SwitchItemsAtSlots(bag.GetItemSlotId(weapon), 0);
        InventoryPageManagerUi.instance.SwitchInventoryPage(1);
        Gui.CharacterSheetInventoryButtonClick();
        Teach("Potion");
    }

    static (int, int) RateWeapon(Item weapon) =>
        (Party.player1!.GetCalculatedAttribute(weapon.itemAttributeScale), weapon.GetItemDamages().Sum(damage => damage.damageMin));

    static void ShowElixir() => Gui.OpenCharacterSheetButtonClick(Party.player1!);
}
