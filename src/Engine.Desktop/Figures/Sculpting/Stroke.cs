namespace Engine.Desktop;

enum StrokeKind { Add, Carve, Paint, Pull }

/// <summary>A shape on a bone, which adds material, removes it, paints it, or makes it follow this bone.</summary>
sealed class Stroke
{
    readonly Shape shape;
    readonly Matrix4x4 toShape;
    readonly float scale;

    public readonly StrokeKind Kind;
    public readonly int Bone;

    /// <summary>Width of the smooth transition to the strokes before it.</summary>
    public readonly float Softness;

    /// <summary>Only for paint strokes.</summary>
    public readonly Vector3 Colour;

    /// <summary>True for clothes that hang from the hips and are moved by the legs.</summary>
    public readonly bool Hangs;

    /// <summary>For a torso in one piece: the bones that bend it, from bottom to top. Otherwise only its own bone.</summary>
    public readonly int[] BendingBones;

    public readonly Vector3 Centre;
    public readonly float Radius;

    public Stroke(Shape shape, Matrix4x4 transform, StrokeKind kind, int bone, float softness, Vector3 colour, bool hangs, int[] bendingBones)
    {
        (this.shape, Kind, Bone, Softness, Colour, Hangs, BendingBones) = (shape, kind, bone, softness, colour, hangs, bendingBones);
        Matrix4x4.Invert(transform, out toShape);
        float x = new Vector3(transform.M11, transform.M12, transform.M13).Length();
        float y = new Vector3(transform.M21, transform.M22, transform.M23).Length();
        float z = new Vector3(transform.M31, transform.M32, transform.M33).Length();
        scale = Math.Min(x, Math.Min(y, z));
        Centre = Vector3.Transform(shape.Bounds.centre, transform);
        Radius = shape.Bounds.radius * Math.Max(x, Math.Max(y, z));
    }

    /// <summary>Distance to the bounding sphere, negative inside.</summary>
    public float MinDistance(Vector3 point) => (point - Centre).Length() - Radius;

    public float Distance(Vector3 point) => shape.Distance(Vector3.Transform(point, toShape)) * scale;
}
