namespace Engine.Desktop;

enum StrokeKind { Add, Carve, Paint, Pull }

/// <summary>A shape on a limb, which adds material, removes it, paints it, or makes it follow this limb.</summary>
sealed class Stroke
{
    readonly Shape shape;
    readonly Matrix4x4 toShape;
    readonly float scale;

    public readonly StrokeKind Kind;
    public readonly int Limb;

    /// <summary>Width of the smooth transition to the strokes before it.</summary>
    public readonly float Softness;

    /// <summary>Only for paint strokes.</summary>
    public readonly Vector3 Colour;

    /// <summary>True for clothes that hang from the hips and are moved by the legs.</summary>
    public readonly bool Hangs;

    /// <summary>For a torso in one piece: the limbs that bend it, from bottom to top. Otherwise only its own limb.</summary>
    public readonly int[] Along;

    public readonly Vector3 Centre;
    public readonly float Reach;

    public Stroke(Shape shape, Matrix4x4 place, StrokeKind kind, int limb, float softness, Vector3 colour, bool hangs, int[] along)
    {
        (this.shape, Kind, Limb, Softness, Colour, Hangs, Along) = (shape, kind, limb, softness, colour, hangs, along);
        Matrix4x4.Invert(place, out toShape);
        float x = new Vector3(place.M11, place.M12, place.M13).Length();
        float y = new Vector3(place.M21, place.M22, place.M23).Length();
        float z = new Vector3(place.M31, place.M32, place.M33).Length();
        scale = Math.Min(x, Math.Min(y, z));
        Centre = Vector3.Transform(shape.Bounds.centre, place);
        Reach = shape.Bounds.radius * Math.Max(x, Math.Max(y, z));
    }

    public float Distance(Vector3 point) => shape.Distance(Vector3.Transform(point, toShape)) * scale;
}
