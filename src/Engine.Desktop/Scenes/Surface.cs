namespace Engine.Desktop;

/// <summary>What a shape is made of: a relief in one colour, with a second stuff here and there.</summary>
sealed class Surface(Relief relief, int colour, int secondColour = 0)
{
    public Relief Relief => relief;

    /// <summary>How much of a shape's gloss its surface lets through.</summary>
    public float Gloss { get; init; } = 1;
    public float SecondGloss { get; init; }

    /// <summary>How much of the relief the second stuff covers, up to 1: grass ends where people walk.</summary>
    public float Trodden { get; init; }

    /// <summary>In full light, as the shader reckons with it.</summary>
    public Vector3 Stuff { get; } = Linear(colour);
    public Vector3 SecondStuff { get; } = Linear(secondColour == 0 ? colour : secondColour);

    static Vector3 Linear(int colour) => Colours.Linear(colour) * (Relief.LightestTone * Relief.LightestTone);
}
