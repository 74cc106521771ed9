namespace Engine.Desktop;

/// <summary>A part of a figure that is made of one material, such as a tunic, a beard or the blade of an axe.</summary>
sealed class Piece(PieceMaterial material, Vector3 colour, float detailSize)
{
    const float FarAway = 1000;

    public readonly List<Stroke> Strokes = [];
    public PieceMaterial Material => material;

    /// <summary>The size of the smallest detail that survives, in hundredths of the figure's height.</summary>
    public float DetailSize => detailSize;

    /// <summary>Height of the bumps on the surface.</summary>
    public float Roughness;

    /// <summary>Size of the bumps in each direction. Narrow bumps look like folds of cloth or locks of hair.</summary>
    public Vector3 RoughnessSize = new(3);

    /// <summary>One bone, or the right and the left one, that the whole piece follows instead of the bones that it was modelled on.</summary>
    public int[] FollowedBones = [];

    public float Distance(Vector3 point) => Distance(point, Strokes, FarAway);

    /// <summary>Strokes whose bounding sphere is closer to this point than <paramref name="reach"/>.</summary>
    public List<Stroke> StrokesNear(Vector3 point, float reach) =>
        Strokes.FindAll(stroke => stroke.Kind is StrokeKind.Add or StrokeKind.Carve && stroke.MinDistance(point) < reach);

    /// <summary>
    /// Distance to the surface. The result depends only on strokes within <paramref name="reach"/>, so others can be left out, which saves most of
    /// the work.
    /// </summary>
    public float Distance(Vector3 point, List<Stroke> strokes, float reach)
    {
        float distance = FarAway;
        foreach (Stroke stroke in strokes)
        {
            float minDistance = stroke.MinDistance(point);
            if (minDistance >= reach)
                continue;
            switch (stroke.Kind)
            {
                case StrokeKind.Add when minDistance < distance + stroke.Softness:
                    distance = SmoothUnion(distance, stroke.Distance(point), stroke.Softness);
                    break;
                case StrokeKind.Carve when minDistance < stroke.Softness - distance:
                    distance = -SmoothUnion(-distance, stroke.Distance(point), stroke.Softness);
                    break;
            }
        }
        if (Roughness > 0 && distance < Roughness * 4)
            distance += Roughness * (Noise.Solid(point / RoughnessSize) + 0.5f * Noise.Solid(point * 2.3f / RoughnessSize) - 0.75f);
        return distance;
    }

    static float SmoothUnion(float a, float b, float softness)
    {
        if (softness <= 0)
            return Math.Min(a, b);
        float overlap = Math.Max(softness - Math.Abs(a - b), 0) / softness;
        return Math.Min(a, b) - overlap * overlap * softness / 4;
    }

    public Vector3 Normal(Vector3 point, float step)
    {
        float distance = Distance(point);
        Vector3 gradient = new(
            Distance(point + new Vector3(step, 0, 0)) - distance,
            Distance(point + new Vector3(0, step, 0)) - distance,
            Distance(point + new Vector3(0, 0, step)) - distance);
        return gradient.LengthSquared() < 1e-12f ? Vector3.UnitY : Vector3.Normalize(gradient);
    }

    /// <summary>The piece's own colour, covered by all paint strokes at this point.</summary>
    public Vector3 ColourAt(Vector3 point)
    {
        Vector3 result = colour;
        foreach (Stroke stroke in Strokes)
            if (stroke.Kind == StrokeKind.Paint && (point - stroke.Centre).Length() < stroke.Radius + stroke.Softness)
                result = Vector3.Lerp(result, stroke.Colour, SmoothStep(stroke.Softness, -stroke.Softness, stroke.Distance(point)));
        return result;
    }
}
