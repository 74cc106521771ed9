using Marks = Pell2.TutorialManager.TutorialData;

namespace Pell2;

/// <summary>
/// A feature that the party unlocks by finding it. A note with the text "Hint/NAMEDesc" announces it, then its menu entry is highlighted.
/// </summary>
public sealed record Feature(string name, string term, string flag = "", string menuEntry = "")
{
    // The arcane box has no flag here: ArcaneBox saves whether it was found.
    public static readonly Feature
        Rest           = new("RestUnlocked",          "UI/MENU_REST2",             nameof(Marks.isRestCompleted),          "restEntry"),
        ArcaneBox      = new("Craft",                 "UI/MENU_ARCANE_BOX",        menuEntry:                              "arcaneBoxEntry"),
        Shop           = new("ShopUnlocked",          "UI/MENU_STORE2",            nameof(Marks.isShopCompleted),          "shopEntry"),
        NpcServices    = new("NpcServicesUnlocked",   "UI/FEATURE_NPC_SERVICES",   nameof(Marks.isNpcServicesCompleted)),
        MapCompletion  = new("MapCompletionUnlocked", "UI/FEATURE_MAP_COMPLETION", nameof(Marks.isMapCompletionCompleted), "mapEntry"),
        Trial          = new("TrialUnlocked",         "UI/MENU_TRIAL",             nameof(Marks.isTrialCompleted),         "trialEntry"),
        Bestiary       = new("BestiaryUnlocked",      "UI/MENU_BESTIARY",          nameof(Marks.isBestiaryCompleted),      "bestiaryEntry"),
        Seasons        = new("SeasonsUnlocked",       "UI/FEATURE_SEASONS",        nameof(Marks.isSeasonCompleted),        "seasonEntry"),
        StorageChest   = new("StorageChestUnlocked",  "UI/FEATURE_STORAGE_CHEST",  nameof(Marks.isStorageChestCompleted)),
        EliteMode      = new("EliteModeUnlocked",     "UI/FEATURE_ELITE_MODE",     nameof(Marks.isEliteModeCompleted),     "eliteModeButton"),
        Minigame       = new("MinigameUnlocked",      "UI/FEATURE_MINIGAME",       nameof(Marks.isMinigameClickerCompleted), "expeditionsEntry");

    public bool isKnown => Game.tutorialData[flag];

    /// <summary>Shows the announcement once per party. The first line appears above the text, for example the number of gems found.</summary>
    public void Announce(string firstLine = "")
    {
        if (isKnown)
            return;
        Game.tutorialData[flag] = true;
        TutorialManager.QueueLesson(new Lesson(name)
        {
            when = Lesson.When.Peace,
            sound = AudioManager2.CombatWin,
            heading = $"{Texts.Get("UI/NEW_FEATURE_UNLOCKED")}: {Texts.Get(term)}",
            sentence = (firstLine == "" ? "" : firstLine + "\n\n") + Texts.Get($"Hint/{name}Desc"),
            after = ShowInMenu,
        });
    }

    /// <summary>Highlights the menu button, then the entry in the menu, unless the player has already opened it.</summary>
    void ShowInMenu()
    {
        if (menuEntry == "")
            return;
        TutorialManager.QueueLesson(new Lesson(this == Rest ? "Rest" : "MenuButton")
        {
            highlight = "menuButton",
            hasNoText = this != Rest,   // only the first feature explains the menu
            isKnown = WasOpened,
            after = () => TutorialManager.QueueLesson(new Lesson("MenuEntry") { highlight = menuEntry, hasNoText = true, isKnown = WasOpened }),
        });
    }

    bool WasOpened() => MenuManagerUi.instance!.menuColumns.GetAllBelow<MenuEntry>().Any(entry => entry.name == menuEntry && entry.wasOpened);
}
