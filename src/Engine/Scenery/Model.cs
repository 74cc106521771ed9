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
}

/// <summary>
/// A light without a thing that gives it: the glow of something that hums. Walls stop it. Warm colours flicker as fires do.
/// </summary>
public sealed class PointLight : Component
{
    public Colour colour = Colour.White;
    public float brightness = 5;
    public float reach = 10;
}
