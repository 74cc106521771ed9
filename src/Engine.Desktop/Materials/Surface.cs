namespace Engine.Desktop;

/// <summary>Material of a mesh: a relief in one colour, with a second material in places.</summary>
sealed class Surface(SurfaceTexture surfaceTexture, int colour, int secondColour = 0)
{
    public SurfaceTexture SurfaceTexture => surfaceTexture;

    /// <summary>Factor for the gloss of the mesh.</summary>
    public float Gloss { get; init; } = 1;
    public float SecondGloss { get; init; }

    /// <summary>How much the second material hides the relief, from 0 to 1: paths hide the grass.</summary>
    public float SecondFlatness { get; init; }

    /// <summary>
    /// Size of its triangles in metres, if they are large. The glow of lamps is calculated at the vertices, so it is blurred by this size: otherwise
    /// triangles with a vertex close to a lamp would stand out.
    /// </summary>
    public float TriangleSize { get; init; }

    /// <summary>Linear colour in full light, for the shader.</summary>
    public Vector3 LinearColour { get; } = Linear(colour);
    public Vector3 SecondLinearColour { get; } = Linear(secondColour == 0 ? colour : secondColour);

    static Vector3 Linear(int colour) => Colours.Linear(colour) * (SurfaceTexture.LightestTone * SurfaceTexture.LightestTone);
}
