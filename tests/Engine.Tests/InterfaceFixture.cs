namespace Engine.Tests;

/// <summary>A game with one empty canvas, and input events for the widgets that a test adds.</summary>
public abstract class InterfaceFixture
{
    protected Runtime game;
    protected GameObject canvas;
    protected readonly List<string> heard = [];

    [SetUp]
    public void NewGame()
    {
        game = new();
        heard.Clear();
        Screen.size = new(960, 540);   // half the reference size of canvases
        canvas = new GameObject("canvas");
        canvas.Add(new Widget());
        canvas.Add(new Canvas());
        game.Tree.Add(canvas);
    }

    protected Widget Add(string name, Widget widget, GameObject? parent = null, params Component[] parts)
    {
        var item = new GameObject(name);
        item.Add(widget);
        foreach (Component part in parts)
            item.Add(part);
        game.Tree.Add(item, parent ?? canvas);
        return widget;
    }

    /// <summary>Sends one event per frame, and returns the callbacks received in the meantime.</summary>
    protected string Do(params InputEvent[] events)
    {
        heard.Clear();
        foreach (InputEvent input in events)
        {
            Input.Send(input);
            game.Step(0.01f);
        }
        return string.Join(", ", heard);
    }
}
