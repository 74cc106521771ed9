using Marks = Pell2.TutorialManager.TutorialData;

namespace Pell2;

/// <summary>
/// Something that the game only has once the party has found it. A sign says so, and then a candle shows where it lives from now on. What
/// the sign says is the text "Hint/NAMEDesc".
/// </summary>
public sealed record Feature(string name, string term, string mark = "", string menuEntry = "")
{
    // The arcane box is marked by its place in the chapel.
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

    public bool isKnown => Game.tutorialData[mark];

    /// <summary>Once for each party. The first line stands above the rest, such as how many gems somebody found.</summary>
    public void Announce(string firstLine = "")
    {
        if (isKnown)
            return;
        Game.tutorialData[mark] = true;
        TutorialManager.Teach(new Lesson(name)
        {
            when = Lesson.When.Peace,
            sound = AudioManager2.CombatWin,
            heading = $"{Texts.Get("UI/NEW_FEATURE_UNLOCKED")}: {Texts.Get(term)}",
            sentence = (firstLine == "" ? "" : firstLine + "\n\n") + Texts.Get($"Hint/{name}Desc"),
            after = ShowInMenu,
        });
    }

    /// <summary>First the button of the menu, then the row in it, unless somebody has found it alone.</summary>
    void ShowInMenu()
    {
        if (menuEntry == "")
            return;
        bool isRest = this == Rest;   // the first of them all has words of its own
        TutorialManager.Teach(new Lesson(isRest ? "Rest" : "MenuButton")
        {
            lights = "menuButton",
            isKnown = WasOpened,
            after = () => TutorialManager.Teach(new Lesson(isRest ? "Rest2Pre" : "MenuEntry") { lights = menuEntry, isKnown = WasOpened }),
        });
    }

    bool WasOpened() => MenuManagerUi.instance!.menuColumns.GetAllBelow<MenuEntry>().Any(entry => entry.name == menuEntry && entry.wasOpened);
}
