using Engine.Desktop;
using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

/// <summary>
/// Takes screenshots of all hints, announcements of new features and help pages where players see them. Reports those that don't fit there.
/// </summary>
sealed class HintPictures
{
    /// <summary>Buttons that open a page, and the lessons that belong there.</summary>
    static readonly (string path, string lessons)[] onPages =
    [
        ("playerUi1",                                  "Potion UseItem2"),
        ("playerUi1 UI/Skills",                        "Skills"),
        ("menuButton",                                 "CloseMainMenu"),
        ("menuButton restEntry",                       "Rest2"),
        ("menuButton arcaneBoxEntry",                  "Craft2"),
        ("menuButton arcaneBoxEntry salvageTabButton", "CraftSalvage"),
        ("menuButton arcaneBoxEntry socketTabButton",  "CraftRunestone"),
        ("menuButton arcaneBoxEntry tierTabButton",    "CraftTier"),
    ];

    /// <summary>Lessons in the chapel, each with the party's position and the object that it looks at.</summary>
    static readonly (string lesson, string position, string view)[] inLevel =
    [
        ("Move",      "LevelStartPoint", ""),
        ("Inventory", "LevelStartPoint", ""),
        ("Map",       "Lesson_Map",      ""),
        ("Secret",    "Lesson_Secret",   ""),
        ("Ambush",    "Lesson_Ambush",   "Enemy_Watcher"),
        ("UseItem",   "Lesson_Elixir",   ""),
        ("NiceWork",  "LevelStartPoint", ""),
    ];

    static readonly string[] inFights = ["BattleStart", "BattlePortraits", "BattleSkills", "BattleLines", "BattleOthers", "BattleEndTurn"];

    static readonly Feature[] features =
        [Feature.Rest, Feature.ArcaneBox, Feature.Shop, Feature.NpcServices, Feature.MapCompletion, Feature.Trial, Feature.Bestiary,
         Feature.Seasons, Feature.StorageChest, Feature.EliteMode, Feature.Minigame];

    static readonly (string path, string name)[] help =
    [
        ("menuButton helpEntry",                "Help"),
        ("menuButton helpEntry UI/COMBAT_TIPS", "HelpInFights"),
        ("menuButton mapEntry mapHelpButton",   "HelpWithMaps"),
        ("playerUi1 UI/Gear BagSlot2 UI/GET_MORE", "WhereToFindMore"),
    ];

    [Command("--hints DIR LANGUAGE", "takes screenshots of all tutorial hints, and reports those that don't fit; --size sets the window")]
    static int Run(Options options)
    {
        string folder = options.Text("--hints") ?? throw new UsageException("--hints needs a folder for the screenshots.");
        using var saves = new TemporaryDataFolder();
        Runtime game = Play.OpenContent().NewGame();
        string language = options.Rest.FirstOrDefault() ?? Texts.language;
        if (!Texts.Languages.Contains(language))
            throw new UsageException($"--hints DIR {language}: write one of {string.Join(", ", Texts.Languages)}.");
        using Window window = Play.OpenWindow(options.Text("--size"));
        var pictures = new HintPictures(game, window, folder);
        pictures.StartWithAllFeatures();
        Texts.language = language;
        pictures.TakeAll();
        return pictures.problemCount == 0 ? 0 : 1;
    }

    readonly Runtime game;
    readonly Window window;
    readonly string folder;
    readonly SimulatedPlayer player;
    int number, problemCount;

    static TutorialManager Lessons => TutorialManager.instance!;

    HintPictures(Runtime game, Window window, string folder)
    {
        const int FramesPerDrawing = 20;
        (this.game, this.window, this.folder) = (game, window, folder);
        player = new(game, () => ScriptedPlay.Frame(game, window, FramesPerDrawing));
        game.Scenes.Load("mainMenu");
        player.Frames(1);
    }

    void TakeAll()
    {
        foreach (var (lesson, position, view) in inLevel)
        {
            GridMovement.instance!.Place(World.Find(position)!.transform.position, World.Find(position)!.transform.yaw);
            if (view != "")
                GridMovement.instance.TurnTowards(World.Find(view)!.transform.position);
            Show(lesson);
        }
        foreach (Feature feature in features)   // before their pages are opened, which ends these hints
            Show(feature);
        foreach (var (path, lessons) in onPages)
        {
            OpenPage(path);
            foreach (string lesson in lessons.Split(' '))
                Show(lesson);
            CloseAll();
        }
        foreach (var (path, name) in help)
        {
            OpenPage(path);
            TakeScreenshot(name);
            CloseAll();
        }
        World.FindFirst<WalkingEnemy>()!.StartCombat(CombatManagerUi.CombatStartType.PlayerAdvantage);
        foreach (string lesson in inFights)
            Show(lesson);
    }

    /// <summary>Starts a game in which all features are unlocked and all lessons done, so that only the wanted ones appear.</summary>
    void StartWithAllFeatures()
    {
        SaveManager.NewGame(PremadeHeroes.All()[0].character);
        player.Wait(1);
        Game.tutorialData.SetAllCompleted();
        Game.tutorialData.isMinigameClickerCompleted = true;
        Game.isShopUnlocked = Game.isSeasonUnlocked = Game.isMinigameClickerUnlocked = true;
        ArcaneBox.Obtain();
        // These quests unlock the other pages of the box.
        foreach (int quest in (int[])[SideQuestManager.ArcaneBox, SideQuestManager.ArcaneBoxPart2])
            Game.sideQuestManager.GetById(quest)!.goals.ForEach(goal => goal.isGoalReached = true);
        player.Tap("skipButton");
        player.Settle();
        foreach (int item in (int[])[50, 7001, 1003])
            Bag.AddItemById(item);
    }

    // ---- Screenshots ----

    void Show(string name)
    {
        Lesson lesson = Pell2.Lessons.Find(name);
        Game.tutorialData[lesson.begun] = Game.tutorialData[lesson.learnt] = false;
        TutorialManager.QueueLesson(lesson with { isKnown = null, isDone = null, after = () => { } });
        TakeScreenshot(name);
        player.Key("Escape");
        player.Settle();
    }

    /// <summary>Shows the announcement, then the way to the feature through the menu.</summary>
    void Show(Feature feature)
    {
        Game.tutorialData[feature.flag] = false;
        feature.Announce();
        TakeScreenshot(feature.name);
        player.Key("Enter");
        player.Settle();
        if (feature.menuEntry == "")
            return;
        TakeScreenshot(feature.name + " 2");
        player.Tap("menuButton");
        TakeScreenshot(feature.name + " 3");
        player.Tap(feature.menuEntry);
        CloseAll();
    }

    void OpenPage(string path)
    {
        foreach (string step in path.Split(' '))
        {
            player.Tap(step.StartsWith("UI/") ? Texts.Get(step) : step);
            player.Settle();
        }
    }

    void CloseAll()
    {
        player.Settle();
        while (game.Interface.HitAt(Screen.size / 2) != null)
        {
            player.Key("Escape");
            player.Settle();
        }
    }

    void TakeScreenshot(string name)
    {
        player.Wait(0.2f);
        player.Settle();
        string file = Path.Combine(folder, $"{++number:00} {name}.png");
        window.SavePicture(game, file);
        string problem = FindProblem();
        problemCount += problem == "" ? 0 : 1;
        Console.WriteLine($"{file}   {problem}");
    }

    static string FindProblem()
    {
        bool isNote = Lessons.noteGo.gameObject.isActive, isCandle = Lessons.candleGo.gameObject.isActive;
        if (!isNote && !isCandle)
            return "";
        Widget hint = isNote ? Lessons.note : Lessons.candleHint;
        Vector2 min = hint.ToScreen(Vector2.Zero), max = hint.ToScreen(Vector2.One);
        if (Vector2.Clamp(min, Vector2.Zero, Screen.size) != min || Vector2.Clamp(max, Vector2.Zero, Screen.size) != max)
            return "is cut off";
        CutoutOverlay cutout = Lessons.candleDarkness;
        return isCandle && min.X < cutout.max.X && max.X > cutout.min.X && min.Y < cutout.max.Y && max.Y > cutout.min.Y
            ? "covers what it points at" : "";
    }
}
