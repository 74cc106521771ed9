using Pell2;

namespace Game.Tests;

/// <summary>The real game without a window: real content, real taps, a minute of play in a moment. An error in the game fails the test.</summary>
sealed class TestGame : Hand
{
    static TestGame() => ElementKinds.AddComponents(typeof(GameManager).Assembly);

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

    /// <summary>One of the game's own scenes or levels.</summary>
    public static TestGame In(string scene) => new(OpenContent(), scene);

    /// <summary>
    /// A corridor from west (1 1) to east (6 1). The party stands at its west end and looks at these things, written as in a level.
    /// Saves only know levels of the game, so for them the corridor takes the place of one.
    /// </summary>
    public static TestGame InCorridor(string things, string level = "corridor")
    {
        ContentFiles content = OpenContent();
        content.Write($"levels/{level}.xml", $"""
            <Level name="{level}" look="crypt">
              <Map>
                ########
                #......#
                ########
              </Map>
              <Include file="RunningGame"/>
              {things}
            </Level>
            """);
        var game = new TestGame(content, level);
        GridMovement.instance!.Place(new Cell(1, 1).Centre, 90);
        return game;
    }

    /// <summary>A new hero sets out from the main menu: the first level is there, and the opening has just begun.</summary>
    public void BeginAdventure(string name = "Nao")
    {
        var hero = new Character { name = name, avatarImage = "f_3" };
        hero.Init();
        SaveManager.NewGame(hero);
        Wait(0.5f);
    }

    /// <summary>The same with the opening skipped: the hero can walk, and needs no lessons.</summary>
    public void BeginInChapel(string name = "Nao")
    {
        BeginAdventure(name);
        GameManager.instance!.tutorialData.LeaveChapelBehind();
        Tap("skipButton");
        Settle();
    }

    public T Find<T>(string name) where T : class =>
        World.Find(name)?.Get<T>() ?? throw new PlayException($"There is no active {typeof(T).Name} called '{name}'.");
}
