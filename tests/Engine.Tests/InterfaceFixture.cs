namespace Engine.Tests;

/// <summary>A game with one empty canvas, and input events for the widgets that a test adds.</summary>
public abstract class InterfaceFixture
{
    protected Runtime game;
    protected GameObject canvas;
    protected readonly List<string> events = [];

    [SetUp]
    public void NewGame()
    {
        game = new();
        events.Clear();
        Screen.size = new(960, 540);   // half the reference size of canvases
        canvas = new GameObject("canvas");
        canvas.Add(new Widget());
        canvas.Add(new Canvas());
        game.Tree.Add(canvas);
    }

    protected Widget Add(string name, Widget widget, GameObject? parent = null, params Component[] components)
    {
        var gameObject = new GameObject(name);
        gameObject.Add(widget);
        foreach (Component component in components)
            gameObject.Add(component);
        game.Tree.Add(gameObject, parent ?? canvas);
        return widget;
    }

    /// <summary>Clears <c>events</c>, sends one input event per frame, and returns the callbacks received in the meantime.</summary>
    protected string Send(params InputEvent[] inputs)
    {
        events.Clear();
        foreach (InputEvent input in inputs)
        {
            Input.Send(input);
            game.Step(0.01f);
        }
        return string.Join(", ", events);
    }
}
