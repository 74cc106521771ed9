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
    readonly float smallestRadius = Math.Min(radii.X, Math.Min(radii.Y, radii.Z));

    public override (Vector3, float) Bounds => (centre, Math.Max(radii.X, Math.Max(radii.Y, radii.Z)));

    public override float Distance(Vector3 point)
    {
        Vector3 scaled = (point - centre) / radii;
        float length = scaled.Length(), gradient = (scaled / radii).Length();
        return length < 0.2f ? (length - 1) * smallestRadius : length * (length - 1) / gradient;
    }
}

/// <summary>
/// A flat ball, such as a blade, a shield or the brim of a hat. It has a blunt rim: a sharp one would be too thin for the mesh, which would fray
/// there.
/// </summary>
sealed class LensShape(Vector3 centre, Vector3 radii) : Shape
{
    readonly int thinAxis = radii.X < Math.Min(radii.Y, radii.Z) ? 0 : radii.Y < radii.Z ? 1 : 2;

    public static bool IsFlat(Vector3 radii)
    {
        float smallest = Math.Min(radii.X, Math.Min(radii.Y, radii.Z)), largest = Math.Max(radii.X, Math.Max(radii.Y, radii.Z));
        return smallest < 0.22f * (radii.X + radii.Y + radii.Z - smallest - largest);
    }

    public override (Vector3, float) Bounds => (centre, Math.Max(radii.X, Math.Max(radii.Y, radii.Z)) + radii[thinAxis] / 2);

    public override float Distance(Vector3 point)
    {
        Vector3 offset = point - centre;
        float halfThickness = radii[thinAxis], height = Math.Abs(offset[thinAxis]);
        offset[thinAxis] = 0;
        Vector3 scaled = offset / radii;
        float length = scaled.Length(), gradient = (scaled / radii).Length();
        float fromRim = length < 0.2f ? -halfThickness * 2 : length * (length - 1) / gradient;
        float fromSide = height - halfThickness * (1 - 0.5f * Math.Min(length * length, 1));   // half as thick at the rim as in the middle
        float rounding = halfThickness * 0.35f;
        Vector2 outside = new(fromRim + rounding, fromSide + rounding);
        return Vector2.Max(outside, Vector2.Zero).Length() + Math.Min(Math.Max(outside.X, outside.Y), 0) - rounding;
    }
}

/// <summary>A box whose top can be wider or narrower than its bottom.</summary>
sealed class BoxShape(Vector3 centre, Vector3 halfSize, float rounding, float taper) : Shape
{
    public override (Vector3, float) Bounds => (centre, (halfSize * new Vector3(Math.Max(1, taper), 1, Math.Max(1, taper))).Length());

    public override float Distance(Vector3 point)
    {
        Vector3 offset = point - centre;
        float width = float.Lerp(1, taper, Math.Clamp(offset.Y / halfSize.Y * 0.5f + 0.5f, 0, 1));
        Vector3 outside = Vector3.Abs(offset) - new Vector3(halfSize.X * width, halfSize.Y, halfSize.Z * width) + new Vector3(rounding);
        float inside = Math.Min(Math.Max(outside.X, Math.Max(outside.Y, outside.Z)), 0);
        return Vector3.Max(outside, Vector3.Zero).Length() + inside - rounding;
    }
}

/// <summary>A tube through a line of points, each with its own radius: arms, horns, tails, strands of hair.</summary>
sealed class TubeShape : Shape
{
    readonly (Vector3 from, Vector3 direction, float radius, float taper, float lengthSquared)[] segments;

    public TubeShape((Vector3 position, float radius)[] points)
    {
        segments = new (Vector3, Vector3, float, float, float)[points.Length - 1];
        for (int i = 0; i < segments.Length; i++)
        {
            Vector3 direction = points[i + 1].position - points[i].position;
            segments[i] = (points[i].position, direction, points[i].radius,
                points[i].radius - points[i + 1].radius, Math.Max(direction.LengthSquared(), 1e-6f));
        }

        Vector3 centre = points.Aggregate(Vector3.Zero, (sum, point) => sum + point.position) / points.Length;
        Bounds = (centre, points.Max(point => Vector3.Distance(point.position, centre) + point.radius));
    }

    public override (Vector3, float) Bounds { get; }

    public override float Distance(Vector3 point)
    {
        float nearest = float.PositiveInfinity;
        foreach (var (from, direction, radius, taper, lengthSquared) in segments)
        {
            Vector3 toPoint = point - from;
            float t = Math.Clamp(Vector3.Dot(toPoint, direction) / lengthSquared, 0, 1);
            nearest = Math.Min(nearest, (toPoint - direction * t).Length() - radius + taper * t);
        }
        return nearest;
    }
}

/// <summary>An elliptical cross-section: its height, its radii, and the offset of its centre.</summary>
readonly record struct Slice(float Height, float RadiusX, float RadiusZ, float OffsetZ, float OffsetX);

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
                (new Vector3(ring.OffsetX, ring.Height, ring.OffsetZ) - centre).Length() + Math.Max(ring.RadiusX, ring.RadiusZ) * (1 + foldDepth)));
        }
    }

    public override float Distance(Vector3 point)
    {
        Slice ring = SliceAt(Math.Clamp(point.Y, bottom, top));
        Vector2 offset = new(point.X - ring.OffsetX, point.Z - ring.OffsetZ);
        float lowerEdge = bottom;
        if (folds > 0 || raggedness > 0)
        {
            float angle = Atan2(offset.X, offset.Y);
            float fractionDown = 1 - (point.Y - bottom) / (top - bottom);
            offset /= 1 + foldDepth * fractionDown * (0.7f * Sin(angle * folds) + 0.3f * Sin(angle * (folds * 2 + 1) + 1));
            lowerEdge += raggedness * (1 + 0.6f * Sin(angle * 7) + 0.4f * Sin(angle * 17 + 2));
        }

        Vector2 radii = new(Math.Max(ring.RadiusX, 0.01f), Math.Max(ring.RadiusZ, 0.01f)), scaled = offset / radii;
        float length = scaled.Length(), gradient = (scaled / radii).Length();
        float sideDistance = length < 0.2f ? (length - 1) * Math.Min(radii.X, radii.Y) : length * (length - 1) / gradient;
        float outside = Math.Max(lowerEdge - point.Y, point.Y - top);
        return sideDistance > 0 && outside > 0 ? Sqrt(sideDistance * sideDistance + outside * outside) : Math.Max(sideDistance, outside);
    }

    Slice SliceAt(float height)
    {
        int next = 1;
        while (next < rings.Length - 1 && rings[next].Height < height)
            next++;
        Slice from = rings[next - 1], to = rings[next];
        Slice previous = rings[Math.Max(next - 2, 0)], following = rings[Math.Min(next + 1, rings.Length - 1)];
        float t = Math.Clamp((height - from.Height) / Math.Max(to.Height - from.Height, 1e-4f), 0, 1);
        return new(height,
            Interpolate(previous.RadiusX, from.RadiusX, to.RadiusX, following.RadiusX, t),
            Interpolate(previous.RadiusZ, from.RadiusZ, to.RadiusZ, following.RadiusZ, t),
            Interpolate(previous.OffsetZ, from.OffsetZ, to.OffsetZ, following.OffsetZ, t), float.Lerp(from.OffsetX, to.OffsetX, t));
    }

    /// <summary>Cubic interpolation from b to c, with smooth transitions to the neighbouring segments and no overshoot.</summary>
    static float Interpolate(float a, float b, float c, float d, float t)
    {
        float slopeB = (b - a) * (c - b) <= 0 ? 0 : (c - a) / 2, slopeC = (c - b) * (d - c) <= 0 ? 0 : (d - b) / 2;
        float t2 = t * t, t3 = t2 * t;
        return b * (2 * t3 - 3 * t2 + 1) + c * (3 * t2 - 2 * t3) + slopeB * (t3 - 2 * t2 + t) + slopeC * (t3 - t2);
    }
}
