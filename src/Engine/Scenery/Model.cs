namespace Engine;

/// <summary>
/// A visible 3D model, such as a chest, a torch or a door. The renderer decides what each name looks like, and whether it burns or glows.
/// </summary>
public sealed class Model : Component
{
    [ModelName]
    public string model = "";

    public Colour tint = Colour.White;

    /// <summary>Number of the variation, so that models of the same name can look different.</summary>
    public int variant;

    /// <summary>
    /// Returns the local bounding box of a model by name and variant. Set by the renderer; by default, all models are 1 m wide and 3 m high.
    /// </summary>
    public static Func<string, int, (Vector3 min, Vector3 max)> Measure { get; set; } = (_, _) => (new(-0.5f, 0, -0.5f), new(0.5f, 3, 0.5f));
}

/// <summary>Marks the parent of objects that players place themselves. Walls, roofs and baked light of the scene ignore them.</summary>
public sealed class PlayerPlacedObjects : Component;

/// <summary>Marks a component that never moves, changes or hides its object, so that the object's light can be baked.</summary>
public interface IStaticObject;

/// <summary>A light without a model. Walls block it. Warm colours flicker like fire.</summary>
public sealed class PointLight : Component
{
    public Colour colour = Colour.White;
    public float brightness = 5;
    public float reach = 10;
}
