namespace Engine.Desktop;

/// <summary>A solid defined by a signed distance function, negative inside. Distances only have to be exact near the surface.</summary>
abstract class Shape
{
    public abstract float Distance(Vector3 point);

    /// <summary>Bounding sphere.</summary>
    public abstract (Vector3 centre, float radius) Bounds { get; }
}

sealed class BallShape(Vector3 centre, Vector3 radii) : Shape
{
    readonly float smallest = Math.Min(radii.X, Math.Min(radii.Y, radii.Z));

    public override (Vector3, float) Bounds => (centre, Math.Max(radii.X, Math.Max(radii.Y, radii.Z)));

    public override float Distance(Vector3 point)
    {
        Vector3 share = (point - centre) / radii;
        float length = share.Length(), steepness = (share / radii).Length();
        return length < 0.2f ? (length - 1) * smallest : length * (length - 1) / steepness;
    }
}

/// <summary>A box whose top can be wider or narrower than its bottom.</summary>
sealed class BoxShape(Vector3 centre, Vector3 half, float rounding, float taper) : Shape
{
    public override (Vector3, float) Bounds => (centre, (half * new Vector3(Math.Max(1, taper), 1, Math.Max(1, taper))).Length());

    public override float Distance(Vector3 point)
    {
        Vector3 from = point - centre;
        float width = float.Lerp(1, taper, Math.Clamp(from.Y / half.Y * 0.5f + 0.5f, 0, 1));
        Vector3 beyond = Vector3.Abs(from) - new Vector3(half.X * width, half.Y, half.Z * width) + new Vector3(rounding);
        float inside = Math.Min(Math.Max(beyond.X, Math.Max(beyond.Y, beyond.Z)), 0);
        return Vector3.Max(beyond, Vector3.Zero).Length() + inside - rounding;
    }
}

/// <summary>A tube through a line of points, each with its own radius: limbs, horns, tails, strands of hair.</summary>
sealed class TubeShape : Shape
{
    readonly (Vector3 from, Vector3 direction, float radius, float thinning, float lengthSquared)[] parts;

    public TubeShape((Vector3 position, float radius)[] points)
    {
        parts = new (Vector3, Vector3, float, float, float)[points.Length - 1];
        for (int i = 0; i < parts.Length; i++)
        {
            Vector3 direction = points[i + 1].position - points[i].position;
            parts[i] = (points[i].position, direction, points[i].radius, points[i].radius - points[i + 1].radius, Math.Max(direction.LengthSquared(), 1e-6f));
        }

        Vector3 centre = points.Aggregate(Vector3.Zero, (sum, point) => sum + point.position) / points.Length;
        Bounds = (centre, points.Max(point => Vector3.Distance(point.position, centre) + point.radius));
    }

    public override (Vector3, float) Bounds { get; }

    public override float Distance(Vector3 point)
    {
        float nearest = float.PositiveInfinity;
        foreach (var (from, direction, radius, thinning, lengthSquared) in parts)
        {
            Vector3 start = point - from;
            float share = Math.Clamp(Vector3.Dot(start, direction) / lengthSquared, 0, 1);
            nearest = Math.Min(nearest, (start - direction * share).Length() - radius + thinning * share);
        }
        return nearest;
    }
}

/// <summary>An elliptical cross-section: its height, half its width and depth, and the offset of its centre.</summary>
readonly record struct Slice(float Height, float Width, float Depth, float Ahead, float Aside);

/// <summary>A smooth solid through elliptical cross-sections, with optional vertical folds: torsos, skirts, hats.</summary>
sealed class RingsShape(Slice[] rings, int folds, float foldDepth, float raggedness) : Shape
{
    readonly float bottom = rings[0].Height, top = rings[^1].Height;

    public override (Vector3, float) Bounds
    {
        get
        {
            Vector3 centre = new(0, (bottom + top) / 2, 0);
            return (centre, rings.Max(ring =>
                (new Vector3(ring.Aside, ring.Height, ring.Ahead) - centre).Length() + Math.Max(ring.Width, ring.Depth) * (1 + foldDepth)));
        }
    }

    public override float Distance(Vector3 point)
    {
        Slice ring = SliceAt(Math.Clamp(point.Y, bottom, top));
        Vector2 from = new(point.X - ring.Aside, point.Z - ring.Ahead);
        float low = bottom;
        if (folds > 0 || raggedness > 0)
        {
            float around = Atan2(from.X, from.Y);
            float down = 1 - (point.Y - bottom) / (top - bottom);
            from /= 1 + foldDepth * down * (0.7f * Sin(around * folds) + 0.3f * Sin(around * (folds * 2 + 1) + 1));
            low += raggedness * (1 + 0.6f * Sin(around * 7) + 0.4f * Sin(around * 17 + 2));
        }

        Vector2 radii = new(Math.Max(ring.Width, 0.01f), Math.Max(ring.Depth, 0.01f)), share = from / radii;
        float length = share.Length(), steepness = (share / radii).Length();
        float aside = length < 0.2f ? (length - 1) * Math.Min(radii.X, radii.Y) : length * (length - 1) / steepness;
        float beyond = Math.Max(low - point.Y, point.Y - top);
        return aside > 0 && beyond > 0 ? Sqrt(aside * aside + beyond * beyond) : Math.Max(aside, beyond);
    }

    Slice SliceAt(float height)
    {
        int next = 1;
        while (next < rings.Length - 1 && rings[next].Height < height)
            next++;
        Slice from = rings[next - 1], to = rings[next];
        Slice before = rings[Math.Max(next - 2, 0)], after = rings[Math.Min(next + 1, rings.Length - 1)];
        float t = Math.Clamp((height - from.Height) / Math.Max(to.Height - from.Height, 1e-4f), 0, 1);
        return new(height,
            Through(before.Width, from.Width, to.Width, after.Width, t), Through(before.Depth, from.Depth, to.Depth, after.Depth, t),
            Through(before.Ahead, from.Ahead, to.Ahead, after.Ahead, t), float.Lerp(from.Aside, to.Aside, t));
    }

    /// <summary>Cubic interpolation from b to c, with smooth transitions to the neighbouring segments and no overshoot.</summary>
    static float Through(float a, float b, float c, float d, float t)
    {
        float slopeB = (b - a) * (c - b) <= 0 ? 0 : (c - a) / 2, slopeC = (c - b) * (d - c) <= 0 ? 0 : (d - b) / 2;
        float t2 = t * t, t3 = t2 * t;
        return b * (2 * t3 - 3 * t2 + 1) + c * (3 * t2 - 2 * t3) + slopeB * (t3 - 2 * t2 + t) + slopeC * (t3 - t2);
    }
}
