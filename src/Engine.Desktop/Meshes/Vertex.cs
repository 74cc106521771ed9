using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Vertex format of everything but figures.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Vertex
{
    /// <summary>The strongest glow that a vertex can have.</summary>
    public const float MaxGlow = 8;

    public Vector3 Position;

    /// <summary>W is the glow, as a fraction of <see cref="MaxGlow"/>.</summary>
    public PackedVector Normal;

    /// <summary>Direction in which u increases. W is added to the fraction of the second material.</summary>
    public PackedVector Tangent;
    public Vector2 TexCoord;

    /// <summary>Alpha is the gloss.</summary>
    public Color Tint;
}

/// <summary>Baked light with all shadows on a vertex of the static geometry.</summary>
[StructLayout(LayoutKind.Sequential)]
struct VertexLight
{
    public Half Red, Green, Blue;

    /// <summary>Fraction of the light that comes from fires, and so flickers.</summary>
    public Half Fire;

    /// <summary>Mean direction towards the light. The shorter it is, the more the light comes from all sides.</summary>
    public PackedVector Direction;

    public VertexLight(Vector3 colour, float fire, Vector3 direction) =>
        (Red, Green, Blue, Fire, Direction) = ((Half)colour.X, (Half)colour.Y, (Half)colour.Z, (Half)fire, new(direction));

    public readonly Vector3 Colour => new((float)Red, (float)Green, (float)Blue);
}

/// <summary>A direction, or four numbers from -1 to 1, in four bytes.</summary>
readonly record struct PackedVector(sbyte X, sbyte Y, sbyte Z, sbyte W)
{
    public PackedVector(Vector3 direction, float w = 0) : this(Pack(direction.X), Pack(direction.Y), Pack(direction.Z), Pack(w)) { }

    static sbyte Pack(float value) => (sbyte)Round(Math.Clamp(value, -1, 1) * sbyte.MaxValue);

    public Vector3 Direction => new Vector3(X, Y, Z) / sbyte.MaxValue;
}
