namespace Engine;

/// <summary>
/// A thing that can be seen: a chest, a torch, a door's leaf. What the name looks like, and whether it burns or glows, is up to
/// whoever draws it.
/// </summary>
public sealed class Model : Component
{
    [ModelName]
    public string model = "";

    public Colour tint = Colour.White;

    /// <summary>Tells neighbours apart: another number, other stones.</summary>
    public int variant;

    /// <summary>The box round a model of this name and variant, in its own space. Whoever draws them knows; until then all are a metre wide and as high as a door.</summary>
    public static Func<string, int, (Vector3 low, Vector3 high)> Measure { get; set; } = (_, _) => (new(-0.5f, 0, -0.5f), new(0.5f, 3, 0.5f));
}

/// <summary>
/// On what holds things that players put down as they like. Walls, roof and reckoned light of the place take no notice of them.
/// </summary>
public sealed class PlayersThings : Component;

/// <summary>A component that never moves, changes or hides its object, so that the object can be lit together with its place.</summary>
public interface IStandsStill;

/// <summary>
/// A light without a thing that gives it: the glow of something that hums. Walls stop it. Warm colours flicker as fires do.
/// </summary>
public sealed class PointLight : Component
{
    public Colour colour = Colour.White;
    public float brightness = 5;
    public float reach = 10;
}
