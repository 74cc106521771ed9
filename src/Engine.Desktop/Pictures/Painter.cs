namespace Engine.Desktop;

/// <summary>Paints flat shapes as solid things: lit from the upper left, with an outline and a shadow.</summary>
static class Painter
{
    const int Size = Mask.Size;
    const int ClosesGapsBelow = 7;
    const float OutlineWidth = 3.2f;

    static readonly Vector3 ToLight = Vector3.Normalize(new(-0.55f, -0.75f, 0.62f));
    static readonly Vector3 HalfWayToLight = Vector3.Normalize(ToLight + Vector3.UnitZ);
    static readonly Vector3 ToRimLight = Vector3.Normalize(new(0.7f, 0.6f, 0.25f));
    static readonly Vector4 OutlineColour = new(0.035f, 0.028f, 0.030f, 1);

    public static Painting Paint(List<Layer> layers, int seed, Vector3? glow = null)
    {
        var picture = new Painting();
        PaintBackground(picture, SolidBody(layers), glow);
        foreach (Layer layer in layers)
            PaintLayer(picture, layer, seed);
        return picture;
    }

    /// <summary>All layers together, with the thin gaps between them closed.</summary>
    static float[] SolidBody(List<Layer> layers)
    {
        float[] all = Mask.New();
        foreach (Layer layer in layers)
            Combine(all, layer.Mask);

        float[] widened = Mask.Distance(all, fromInside: false).Select(distance => distance < ClosesGapsBelow ? 1f : 0f).ToArray();
        float[] closed = Mask.Distance(widened).Select(distance => Math.Clamp(distance - ClosesGapsBelow + 0.5f, 0, 1)).ToArray();
        float[] body = Mask.Blur(closed, 1, rounds: 1);
        Combine(body, all);
        return body;
    }

    static void Combine(float[] target, float[] other)
    {
        for (int i = 0; i < target.Length; i++)
            target[i] = Math.Max(target[i], other[i]);
    }

    static void PaintBackground(Painting picture, float[] body, Vector3? glow)
    {
        float[] shadow = Mask.Blur(Shifted(body, 5, 9), 6), toBody = Mask.Distance(body, fromInside: false);
        float[]? halo = glow == null ? null : Mask.Blur(body, 13);
        for (int i = 0; i < body.Length; i++)
        {
            Vector4 colour = halo == null ? Vector4.Zero : new Vector4(glow!.Value * 1.1f, 0.25f) * halo[i];
            colour = Vector4.Lerp(colour, new(0, 0, 0, 1), shadow[i] * 0.7f);
            picture.Pixels[i] = Vector4.Lerp(colour, OutlineColour, Math.Clamp(OutlineWidth - toBody[i], 0, 1));
        }
    }

    static float[] Shifted(float[] mask, int right, int down)
    {
        float[] shifted = Mask.New();
        for (int y = down; y < Size; y++)
            Array.Copy(mask, (y - down) * Size, shifted, y * Size + right, Size - right);
        return shifted;
    }

    static void PaintLayer(Painting picture, Layer layer, int seed)
    {
        Paint paint = layer.Paint;
        float[] toEdge = Mask.Distance(layer.Mask);
        float[] heights = Mask.Blur(toEdge.Select(distance => HeightAt(distance, paint)).ToArray(), paint.Metal > 0.5f ? 1 : 2);

        for (int y = 1; y < Size - 1; y++)
            for (int x = 1; x < Size - 1; x++)
            {
                int i = y * Size + x;
                if (layer.Mask[i] <= 0)
                    continue;

                Vector3 normal = Vector3.Normalize(new((heights[i - 1] - heights[i + 1]) / 2, (heights[i - Size] - heights[i + Size]) / 2, 1));
                float unevenness = paint.Grain(x, y, seed) + (0.5f - y / (float)Size) * 0.22f;
                Vector3 colour = Shade(paint, normal, toEdge[i], unevenness);
                picture.Pixels[i] = Vector4.Lerp(picture.Pixels[i], new(colour, 1), layer.Mask[i]);
            }
    }

    /// <summary>A round edge, then a gentle rise towards the middle.</summary>
    static float HeightAt(float toEdge, Paint paint)
    {
        float rest = 1 - Math.Min(toEdge / paint.Bevel, 1);
        return paint.Bevel * 0.75f * Sqrt(1 - rest * rest) + paint.Ridge * Math.Min(toEdge, 60);
    }

    static Vector3 Shade(Paint paint, Vector3 normal, float toEdge, float unevenness)
    {
        float tone = 0.12f + 0.62f * Math.Max(0, Vector3.Dot(normal, ToLight)) + unevenness + paint.Metal * MirroredSky(normal);
        tone *= 0.55f + 0.45f * SmoothStep(0, 7, toEdge);

        Vector3 colour = paint.At(Math.Clamp(tone, 0, 1));
        colour += paint.Light * Pow(Math.Max(0, Vector3.Dot(normal, HalfWayToLight)), 34) * paint.Gloss * 0.75f;

        float rim = SmoothStep(0.35f, 0.95f, Vector3.Dot(normal, ToRimLight)) * SmoothStep(0, 2.5f, toEdge) * (1 - SmoothStep(4, 11, toEdge));
        colour += new Vector3(0.19f, 0.26f, 0.34f) * rim;

        if (paint.Glow > 0)
            colour = Vector3.Lerp(colour, paint.Light, paint.Glow * 0.55f * SmoothStep(2, 26, toEdge));
        return Vector3.Clamp(colour, Vector3.Zero, Vector3.One);
    }

    /// <summary>Bright and dark bands make polished metal.</summary>
    static float MirroredSky(Vector3 normal)
    {
        float up = normal.Y * -0.8f + normal.X * -0.45f;
        return 0.20f * Sin(up * 5.5f + 0.6f) + 0.10f * SmoothStep(0.25f, 0.5f, up);
    }
}
