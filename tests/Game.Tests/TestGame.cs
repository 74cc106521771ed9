using Pell2;

namespace Game.Tests;

/// <summary>The real game without a window, with real content and input events, faster than real time. An error in the game fails the test.</summary>
sealed class TestGame : SimulatedPlayer
{
    static TestGame() => ElementRegistry.AddComponents(typeof(GameManager).Assembly);

    TestGame(ContentFiles content, string scene) : base(new SceneBuilder(content).NewGame())
    {
        GameRandom.Seed(1);
        World.LoadScene(scene);
        Frames(1);
    }

    static ContentFiles OpenContent()
    {
        var content = new ContentFiles();
        content.LoadTexts();
        return content;
    }

    /// <summary>Loads a scene or a level of the game.</summary>
    public static TestGame In(string scene) => new(OpenContent(), scene);

    /// <summary>
    /// A corridor from cell 1 1 in the west to 6 1 in the east. The party stands at its west end and looks east. The objects are written as in a level
    /// file. Save files accept only levels of the game, so tests that save let the corridor replace one of them.
    /// </summary>
    public static TestGame InCorridor(string levelObjects, string level = "corridor")
    {
        ContentFiles content = OpenContent();
        content.AddXml($"levels/{level}.xml", $"""
            <Level name="{level}" look="crypt">
              <Map>
                ########
                #......#
                ########
              </Map>
              <Include file="RunningGame"/>
              {levelObjects}
            </Level>
            """);
        var game = new TestGame(content, level);
        GridMovement.instance!.Place(new Cell(1, 1).Centre, 90);
        return game;
    }

    /// <summary>Starts a new game. The first level is loaded, and the opening has just begun.</summary>
    public void BeginAdventure(string name = "Nao")
    {
        var hero = new Character { name = name, avatarImage = "f_3" };
        hero.Init();
        SaveManager.NewGame(hero);
        Wait(0.5f);
    }

    /// <summary>Starts a new game without the opening and the tutorial.</summary>
    public void BeginWithoutTutorial(string name = "Nao")
    {
        BeginAdventure(name);
        GameManager.instance!.tutorialData.CompleteFirstLevel();
        Tap("skipButton");
        Settle();
    }

    public T Find<T>(string name) where T : class =>
        World.Find(name)?.Get<T>() ?? throw new PlayException($"There is no active {typeof(T).Name} called '{name}'.");
}
