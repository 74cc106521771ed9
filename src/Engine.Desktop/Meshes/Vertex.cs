using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>One point of a shape as the graphics card gets it.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Vertex
{
    /// <summary>The strongest glow that a vertex can have.</summary>
    public const float MostGlow = 8;

    public Vector3 Place;

    /// <summary>The fourth number is the glow.</summary>
    public SmallVector Normal;

    /// <summary>The way in which u grows; the fourth number adds to the share of the second stuff.</summary>
    public SmallVector Tangent;
    public Vector2 Spot;

    /// <summary>Alpha is the gloss.</summary>
    public Color Tint;
}

/// <summary>The light that reaches a point of what never moves. It is reckoned once, with all shadows, and kept.</summary>
[StructLayout(LayoutKind.Sequential)]
struct FallingLight
{
    public Half Red, Green, Blue;

    /// <summary>The share that comes from fires, and so flickers.</summary>
    public Half Fire;

    /// <summary>Where most of it comes from; the shorter, the more it comes from everywhere.</summary>
    public SmallVector From;

    public FallingLight(Vector3 colour, float fire, Vector3 from) =>
        (Red, Green, Blue, Fire, From) = ((Half)colour.X, (Half)colour.Y, (Half)colour.Z, (Half)fire, new(from));

    public readonly Vector3 Colour => new((float)Red, (float)Green, (float)Blue);
}

/// <summary>A direction, or four numbers from -1 to 1, in four bytes.</summary>
readonly record struct SmallVector(sbyte X, sbyte Y, sbyte Z, sbyte W)
{
    public SmallVector(Vector3 way, float fourth = 0) : this(Small(way.X), Small(way.Y), Small(way.Z), Small(fourth)) { }

    static sbyte Small(float share) => (sbyte)Round(Math.Clamp(share, -1, 1) * sbyte.MaxValue);

    public Vector3 Way => new Vector3(X, Y, Z) / sbyte.MaxValue;
}
