namespace Engine.Desktop;

/// <summary>An image in memory for polygons and lines with antialiasing.</summary>
sealed class InkSheet(int width, int height, float pixelsPerUnit)
{
    const int RowsPerPixel = 3;

    readonly Vector4[] pixels = new Vector4[width * height];
    readonly float[] coverage = new float[width];
    readonly List<float> crossings = [];

    public Vector4 this[int x, int y] => pixels[y * width + x];

    /// <summary>Points are in canvas units, not pixels.</summary>
    public void Fill(IReadOnlyList<Vector2> points, int hex, float opacity = 1)
    {
        Vector3 colour = Colours.Rgb(hex);
        float top = points.Min(point => point.Y) * pixelsPerUnit, bottom = points.Max(point => point.Y) * pixelsPerUnit;
        for (int y = Math.Max(0, (int)top); y < height && y <= bottom; y++)
        {
            int from = width, to = 0;
            for (int row = 0; row < RowsPerPixel; row++)
            {
                FindCrossings(points, (y + (row + 0.5f) / RowsPerPixel) / pixelsPerUnit);
                for (int i = 0; i + 1 < crossings.Count; i += 2)
                    AddCoverage(crossings[i] * pixelsPerUnit, crossings[i + 1] * pixelsPerUnit, ref from, ref to);
            }
            for (int x = from; x < to; x++)
            {
                float alpha = coverage[x] * opacity;
                ref Vector4 pixel = ref pixels[y * width + x];
                pixel = pixel * (1 - alpha) + new Vector4(colour, 1) * alpha;
                coverage[x] = 0;
            }
        }
    }

    void FindCrossings(IReadOnlyList<Vector2> points, float y)
    {
        crossings.Clear();
        for (int i = 0; i < points.Count; i++)
        {
            Vector2 a = points[i], b = points[(i + 1) % points.Count];
            if (a.Y <= y != b.Y <= y)
                crossings.Add(a.X + (b.X - a.X) * (y - a.Y) / (b.Y - a.Y));
        }
        crossings.Sort();
    }

    void AddCoverage(float left, float right, ref int from, ref int to)
    {
        left = Math.Clamp(left, 0, width);
        right = Math.Clamp(right, 0, width);
        (from, to) = (Math.Min(from, (int)left), Math.Max(to, Math.Min(width, (int)right + 1)));
        for (int x = (int)left; x < width && x < right; x++)
            coverage[x] += (Math.Min(right, x + 1) - Math.Max(left, x)) / RowsPerPixel;
    }

    /// <summary>A pen stroke, a little thinner at its ends.</summary>
    public void Line(IReadOnlyList<Vector2> points, float thickness, int hex)
    {
        if (points.Count < 2)
            return;
        var outline = new Vector2[points.Count * 2];
        for (int i = 0; i < points.Count; i++)
        {
            Vector2 tangent = points[Math.Min(i + 1, points.Count - 1)] - points[Math.Max(i - 1, 0)];
            Vector2 offset = new Vector2(-tangent.Y, tangent.X) / Math.Max(tangent.Length(), 1e-3f)
                * thickness / 2 * (i == 0 || i == points.Count - 1 ? 0.6f : 1);
            outline[i] = points[i] + offset;
            outline[^(i + 1)] = points[i] - offset;
        }
        Fill(outline, hex);
    }
}
