namespace Game.Tests;

/// <summary>The interface in windows with different aspect ratios.</summary>
public class WindowShapeTests
{
    static readonly Vector2 usual = new(1280, 720);
    static readonly Vector2[] others = [new(1280, 800), new(1024, 768), new(2560, 1080), new(960, 1080)];

    [TearDown]
    public void ResetWindowSize() => Screen.size = usual;

    /// <summary>A panel may move within the window, but only as a whole.</summary>
    [TestCase("level1")]
    [TestCase("mainMenu")]
    [TestCase("cardGame")]
    [TestCase("minigameClicker")]
    public void PanelsKeepTheirLayoutInEveryWindow(string scene)
    {
        TestGame.In(scene);
        List<string> apart = [];
        foreach (Shade page in World.FindAll<Shade>(includeInactive: true).Where(shade => shade.Get<Fader>() != null))
        {
            bool wasShown = page.gameObject.activeSelf;
            page.gameObject.SetActive(true);
            Widget[] parts = [.. page.gameObject.GetAllBelow<Widget>().Where(part => part.gameObject.isActive && part.gameObject != page.gameObject)];
            Vector2[] positions = PlacesIn(usual, parts);
            foreach (Vector2 window in others)
            {
                Vector2[] moves = [.. PlacesIn(window, parts).Zip(positions, (now, before) => now - before)];
                if (Array.FindIndex(moves, move => Vector2.Distance(move, moves[0]) > 1) is >= 0 and var first)
                    apart.Add($"{page.name} in {window}: {parts[first].name}");
            }
            page.gameObject.SetActive(wasShown);
        }
        Assert.That(apart, Is.Empty);
    }

    [Test]
    public void NoWindowShowsLessAtTheSides()
    {
        TestGame.In("level1");
        Screen.size = usual;
        Vector3 position = Camera.Main!.ScreenToWorld(new(0, usual.Y / 2), 6);
        foreach (Vector2 window in others)
        {
            Screen.size = window;
            Assert.That(Camera.Main!.WorldToScreen(position).X, Is.GreaterThan(-1), $"window of {window}");
        }
    }

    /// <summary>In units of the canvas, from the middle of the window.</summary>
    static Vector2[] PlacesIn(Vector2 window, Widget[] parts)
    {
        Screen.size = Screen.AreaIn(window);
        float unit = Math.Min(Screen.size.X / 1920, Screen.size.Y / 1080);
        return [.. parts.Select(part => (part.screenCentre - Screen.size / 2) / unit)];
    }
}
