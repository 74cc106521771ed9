namespace Game.Tests;

/// <summary>The interface in windows with different aspect ratios.</summary>
public class WindowShapeTests
{
    static readonly Vector2 defaultSize = new(1280, 720);
    static readonly Vector2[] otherSizes = [new(1280, 800), new(1024, 768), new(2560, 1080), new(960, 1080)];

    [TearDown]
    public void ResetWindowSize() => Screen.size = defaultSize;

    /// <summary>A panel may move within the window, but only as a whole.</summary>
    [TestCase("level1")]
    [TestCase("mainMenu")]
    [TestCase("cardGame")]
    [TestCase("minigameClicker")]
    public void PanelsKeepTheirLayoutInEveryWindow(string scene)
    {
        TestGame.In(scene);
        List<string> problems = [];
        foreach (Shade page in World.FindAll<Shade>(includeInactive: true).Where(shade => shade.Get<Fader>() != null))
        {
            bool wasShown = page.gameObject.activeSelf;
            page.gameObject.SetActive(true);
            Widget[] widgets = [.. page.gameObject.GetAllBelow<Widget>()
                .Where(widget => widget.gameObject.isActive && widget.gameObject != page.gameObject)];
            Vector2[] positions = PositionsIn(defaultSize, widgets);
            foreach (Vector2 window in otherSizes)
            {
                Vector2[] moves = [.. PositionsIn(window, widgets).Zip(positions, (current, previous) => current - previous)];
                if (Array.FindIndex(moves, move => Vector2.Distance(move, moves[0]) > 1) is >= 0 and var first)
                    problems.Add($"{page.name} in {window}: {widgets[first].name}");
            }
            page.gameObject.SetActive(wasShown);
        }
        Assert.That(problems, Is.Empty);
    }

    [Test]
    public void NoWindowShowsLessAtTheSides()
    {
        TestGame.In("level1");
        Screen.size = defaultSize;
        Vector3 position = Camera.Main!.ScreenToWorld(new(0, defaultSize.Y / 2), 6);
        foreach (Vector2 window in otherSizes)
        {
            Screen.size = window;
            Assert.That(Camera.Main!.WorldToScreen(position).X, Is.GreaterThan(-1), $"window of {window}");
        }
    }

    /// <summary>In units of the canvas, from the middle of the window.</summary>
    static Vector2[] PositionsIn(Vector2 window, Widget[] widgets)
    {
        Screen.size = Screen.AreaIn(window);
        float unit = Math.Min(Screen.size.X / 1920, Screen.size.Y / 1080);
        return [.. widgets.Select(widget => (widget.screenCentre - Screen.size / 2) / unit)];
    }
}
