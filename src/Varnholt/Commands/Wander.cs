using Pell2;
using static Pell2.CombatManagerUi.CombatState;
using static Pell2.RunningGame;

namespace Varnholt;

/// <summary>Tests levels: walks into every cell, taps everything, and stops at the first error that the game logs.</summary>
sealed class Wander
{
    const int Rounds = 2;

    [Command("--wander [SCENE]", "walks into every cell of a level and taps everything, twice; without a name, of all levels")]
    static int Run(Options options)
    {
        using var saves = new TemporaryDataFolder();
        SceneBuilder scenes = Play.OpenContent();
        string[] levels = options.Text("--wander") is { } name ? [name, .. options.Rest]
            : [.. AllLevels().Intersect(scenes.SceneNames)];
        Array.ForEach(levels, scenes.Require);
        foreach (string level in levels)
            new Wander(scenes.NewGame(), level).TestLevel();
        return 0;
    }

    static IEnumerable<string> AllLevels()
    {
        var table = new LevelManager();
        table.InitLevelData();
        return table.levels.Select(level => level.id).Except(["levelCombatTest"]);   // only for tests of fights
    }

    readonly SimulatedPlayer player;
    readonly string level;
    string activity = "";

    Wander(Runtime game, string level)
    {
        (player, this.level) = (new(game), level);
        game.Scenes.Load("mainMenu");
        player.Frames(1);
    }

    void TestLevel()
    {
        try
        {
            SaveManager.NewGame(PremadeHeroes.All()[1].character);
            player.Settle();
            ReturnToWalking();
            TakeAllKeys();
            for (int round = 1; round <= Rounds; round++)
            {
                Console.WriteLine($"{level}, round {round}: {WalkEverywhere()}");
                SaveManager.SavePell2();
                Game.ExitToMainMenu();
                player.Settle();
                SaveManager.Load();   // the second round continues from the save of the first
                player.Settle();
            }
        }
        catch (PlayException error)
        {
            throw new PlayException($"{level}, {activity}: {error.Message}");
        }
    }

    static void TakeAllKeys()
    {
        Bag.SetNumberOfSlots(200);
        foreach (Item key in ItemManager.Catalogue.GetItemsByItemType(Item.ItemType.KEY))
            Bag.AddItem(key, chatMessage: false);
    }

    string WalkEverywhere()
    {
        var tapped = new HashSet<string>();
        int cells = 0;
        ReturnToLevel();
        foreach (Cell cell in World.FindFirst<LevelMap>()!.OpenCells().ToList())
        {
            StepInto(cell);
            cells++;
            foreach (Cell direction in Cell.Directions)
                foreach (bool isLookingDown in (bool[])[false, true])
                    while (FindUntapped(cell, direction, isLookingDown, tapped) is { } component)
                    {
                        activity = $"tapping {component.name} from {cell}";
                        tapped.Add(component.name);
                        player.Tap(component.name);
                        player.Wait(0.3f);
                        ReturnToWalking();
                    }
        }
        return $"{cells} cells, {tapped.Count} objects";
    }

    /// <summary>
    /// Enters the cell with a step from the next one, which activates its triggers. If a door is in the way, the party is placed there.
    /// </summary>
    void StepInto(Cell cell)
    {
        LevelMap map = World.FindFirst<LevelMap>()!;
        Cell from = Cell.Directions.Select(direction => cell + direction).FirstOrDefault(map.IsOpen, cell);
        activity = $"stepping into {cell}";
        PlaceParty(from, cell - from);
        player.Key("W");
        player.Wait(0.6f);
        ReturnToWalking();
        PlaceParty(cell, Cell.North);
    }

    void PlaceParty(Cell cell, Cell direction, bool isLookingDown = false)
    {
        GridMovement.instance!.Place(cell.Centre, Angles.YawTowards(direction.Centre));
        Game.mainCamera.transform.localAngles = new(isLookingDown ? GridMovement.LookDownPitch : GridMovement.LookUpPitch, 0, 0);
        player.Frames(1);
    }

    /// <summary>The next object within reach that hasn't been tapped yet.</summary>
    Component? FindUntapped(Cell cell, Cell direction, bool isLookingDown, HashSet<string> tapped)
    {
        ReturnToWalking();
        PlaceParty(cell, direction, isLookingDown);
        return World.FindAll<Component>().Find(component => component.reactsToPointer && !tapped.Contains(component.name)
            && WorldTap.DistanceToParty(component.transform.position) <= WorldTap.RangeOf(component) && player.CanTouch(component.gameObject));
    }

    // ---- Back to normal movement ----

    void ReturnToWalking()
    {
        const int MaxTries = 60;
        for (int tries = 0; !CanWalk(); tries++)
        {
            if (tries == MaxTries)
                player.Expect("a view without panels");   // fails with a list of the texts on the screen
            if (IsInMinigame)
                Game.ReturnToWorld();   // leaves the card game or another minigame
            else if (CombatManagerUi.instance is { combatState: WaitingForPlayerAction or EnemyAction } fighting)
                fighting.AllEnemiesDead();
            else if (!GameManager.IsLevelChanging)
                player.Key(tries % 3 < 2 ? "Escape" : "Enter");   // not always Enter, which may open the message again that Escape has closed
            player.Wait(0.5f);
        }
        Party.ResurrectAllAfterDeath(100);
        ReturnToLevel();
    }

    /// <summary>True in minigames, which aren't in the list of levels. The party's own house isn't there either.</summary>
    static bool IsInMinigame => World.sceneName != "playerHouse" && Game.levelManager.GetCurrentLevel() == null;

    static bool CanWalk()
    {
        Input.Send(InputEvent.Move(Screen.size / 2));
        return !IsInMinigame && !GameManager.IsLevelChanging && !CombatManagerUi.IsInCombat()
            && Runtime.Current.Interface.HitAt(Screen.size / 2) == null;
    }

    void ReturnToLevel()
    {
        if (World.sceneName == level)
            return;
        Game.LevelChangeFromPlayerMovement(level, "LevelStartPoint");
        player.Settle();
    }
}
