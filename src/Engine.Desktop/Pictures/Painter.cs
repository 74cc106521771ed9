/*
 * Turns a stack of masks into one shaded picture. Paint first lays down a backdrop of halo, shadow
 * and outline, made from the joint silhouette, and then paints each layer over what the earlier
 * ones left. Within a layer, the distance of a pixel from the mask's edge becomes a height, the
 * slope between neighbouring heights becomes a surface normal, and Shade turns that normal into a
 * colour. Masks, distances, heights and pixels share the index y * Size + x, so one index serves
 * them all.
 */
namespace Engine.Desktop;

/// <summary>Paints flat shapes as solid objects, lit from the upper left, with an outline and a shadow.</summary>
static class Painter
{
    const int Size = Mask.Size;
    const int MaxGap = 7;
    const float OutlineWidth = 3.2f;

    /// <summary>
    /// In these directions x points right, y down and z towards the viewer, so negative x and y
    /// mean the upper left. Normals in PaintLayer use the same axes.
    /// </summary>
    static readonly Vector3 ToLight = Vector3.Normalize(new(-0.55f, -0.75f, 0.62f));
    /// <summary>
    /// Halfway between the light and the viewer, who looks straight down z. A surface facing this
    /// way shows the strongest highlight in Shade.
    /// </summary>
    static readonly Vector3 HalfVector = Vector3.Normalize(ToLight + Vector3.UnitZ);
    static readonly Vector3 ToRimLight = Vector3.Normalize(new(0.7f, 0.6f, 0.25f));
    static readonly Vector4 OutlineColour = new(0.035f, 0.028f, 0.030f, 1);

    /// <summary>Layers are painted in this order, from bottom to top.</summary>
    public static Painting Paint(IReadOnlyList<Layer> layers, int seed, Vector3? glow = null)
    {
        var picture = new Painting();
        PaintBackground(picture, ClosedSilhouette(layers), glow);
        for (int i = 0; i < layers.Count; i++)
        {
            // The lowest layer has only the background beneath it, which already has its own
            // shadow and outline.
            if (i > 0 && layers[i] is { PictureMaterial.Transparency: 0, Form: not Form.Flat })
                CastShadow(picture, layers[i].Mask);
            PaintLayer(picture, layers[i], seed);
        }
        return picture;
    }

    /// <summary>All layers together, with the thin gaps between them closed.</summary>
    static float[] ClosedSilhouette(IReadOnlyList<Layer> layers)
    {
        // Gaps close by growing the shape by MaxGap and then shrinking it by the same amount. In a
        // gap 10 pixels wide the middle is 5 from both sides, so it fills and stays filled, while
        // outer edges return to their place.
        float[] union = Mask.Union(layers.Select(layer => layer.Mask)), widened = Mask.Distance(union, fromInside: false);
        for (int i = 0; i < widened.Length; i++)
            widened[i] = widened[i] < MaxGap ? 1 : 0;
        float[] closed = Mask.Distance(widened);
        // The half pixel gives a soft edge: a distance of 6.5 becomes 0, 7 becomes 0.5 and 7.5
        // becomes 1.
        for (int i = 0; i < closed.Length; i++)
            closed[i] = Math.Clamp(closed[i] - MaxGap + 0.5f, 0, 1);
        return Mask.Union([Mask.Blur(closed, 1, rounds: 1), union]);
    }

    static void PaintBackground(Painting picture, float[] silhouette, Vector3? glow)
    {
        float[] shadow = Mask.Blur(Shifted(silhouette, 5, 9), 6), distance = Mask.Distance(silhouette, fromInside: false);
        float[]? halo = glow == null ? null : Mask.Blur(silhouette, 13);
        for (int i = 0; i < silhouette.Length; i++)
        {
            Vector4 colour = halo == null ? Vector4.Zero : new Vector4(glow!.Value * 1.1f, 0.25f) * halo[i];
            colour = Vector4.Lerp(colour, new(0, 0, 0, 1), shadow[i] * 0.7f);
            // Full outline up to 2.2 pixels from the silhouette, fading to none at 3.2. The inside
            // is filled as well, so closed gaps between layers show as dark lines.
            picture.Pixels[i] = Vector4.Lerp(colour, OutlineColour, Math.Clamp(OutlineWidth - distance[i], 0, 1));
        }
    }

    /// <summary>
    /// Moves the mask right and down. Offsets must not be negative, and what passes the right or
    /// bottom border is dropped.
    /// </summary>
    static float[] Shifted(float[] mask, int offsetX, int offsetY)
    {
        float[] shifted = Mask.New();
        for (int y = offsetY; y < Size; y++)
            Array.Copy(mask, (y - offsetY) * Size, shifted, y * Size + offsetX, Size - offsetX);
        return shifted;
    }

    /// <summary>Draws a dark line around the part and a soft shadow onto the layers below.</summary>
    static void CastShadow(Painting picture, float[] mask)
    {
        float[] line = Mask.Blur(mask, 2), shadow = Mask.Blur(Shifted(mask, 3, 5), 4);
        Area area = Mask.Bounds(mask).Widened(14);
        for (int y = area.Top; y < area.Bottom; y++)
            for (int i = y * Size + area.Left; i < y * Size + area.Right; i++)
                if (line[i] > 0 || shadow[i] > 0)
                {
                    float light = (1 - 0.85f * SmoothStep(0.12f, 0.40f, line[i])) * (1 - 0.5f * shadow[i]);
                    // Alpha keeps its value, so the shadow darkens what is already painted but
                    // adds nothing to transparent areas.
                    picture.Pixels[i] *= new Vector4(light, light, light, 1);
                }
    }

    static void PaintLayer(Painting picture, Layer layer, int seed)
    {
        PictureMaterial pictureMaterial = layer.PictureMaterial;
        float[] toEdge = Mask.Distance(layer.Mask), heights = Heights(layer, toEdge);
        Area area = Mask.Bounds(layer.Mask);
        // The outermost rows and columns are left out because the normal reads the neighbours on
        // all four sides.
        for (int y = Math.Max(1, area.Top); y < Math.Min(Size - 1, area.Bottom); y++)
            for (int x = Math.Max(1, area.Left); x < Math.Min(Size - 1, area.Right); x++)
            {
                int i = y * Size + x;
                float coverage = layer.Mask[i];
                if (coverage <= 0)
                    continue;

                // Heights that rise by 1 per pixel to the right give (-1, 0, 1) before
                // normalizing, a slope that faces left. Level ground gives (0, 0, 1).
                Vector3 normal = Vector3.Normalize(new((heights[i - 1] - heights[i + 1]) / 2, (heights[i - Size] - heights[i + Size]) / 2, 1));
                float unevenness = layer.Light + pictureMaterial.Grain(x, y, seed) + (0.5f - y / (float)Size) * 0.22f;
                var (colour, gloss) = Shade(pictureMaterial, normal, toEdge[i], unevenness);
                // A transparent part stays solid at its edge and thins out over 9 pixels inwards.
                // Adding the gloss keeps highlights visible on it.
                if (pictureMaterial.Transparency > 0)
                    coverage *= Math.Clamp(1 - pictureMaterial.Transparency * SmoothStep(0, 9, toEdge[i]) + gloss, 0, 1);
                picture.Pixels[i] = Vector4.Lerp(picture.Pixels[i], new(colour, 1), Math.Min(coverage, 1));
            }
    }

    static float[] Heights(Layer layer, float[] toEdge)
    {
        PictureMaterial pictureMaterial = layer.PictureMaterial;
        float maxDistance = toEdge.Max();
        Func<float, float> heightAt = layer.Form switch
        {
            Form.Round => distance => Dome(distance, maxDistance),
            Form.Cut => distance => 0.9f * Math.Min(distance, maxDistance * 0.45f),
            Form.Flat => distance => Dome(distance, 3) * 0.7f,
            _ => distance => Dome(distance, pictureMaterial.Bevel) * 0.75f + pictureMaterial.Ridge * Math.Min(distance, 60),
        };
        float[] heights = Mask.New();
        // An empty mask has a maxDistance of 0, but then no pixel gets here, so Dome never divides
        // by it.
        for (int i = 0; i < heights.Length; i++)
            if (toEdge[i] > 0)
                heights[i] = heightAt(toEdge[i]);
        // Cut forms stay unblurred to keep their creases sharp; round ones are smoothed more the
        // thicker they are.
        return layer.Form switch
        {
            Form.Cut => heights,
            Form.Round => Mask.Blur(heights, Math.Clamp((int)(maxDistance / 7), 1, 7)),
            _ => Mask.Blur(heights, pictureMaterial.Metal > 0.5f ? 1 : 2),
        };
    }

    static float Dome(float distance, float width)
    {
        // The profile is a quarter circle: with a width of 10, a distance of 4 gives a rest of 0.6
        // and a height of 8. From the full width on it stays level.
        float rest = 1 - Math.Min(distance / width, 1);
        return width * Sqrt(1 - rest * rest);
    }

    static (Vector3 colour, float gloss) Shade(PictureMaterial pictureMaterial, Vector3 normal, float toEdge, float unevenness)
    {
        float tone = 0.12f + 0.62f * Math.Max(0, Vector3.Dot(normal, ToLight)) + unevenness + pictureMaterial.Metal * MirroredSky(normal);
        tone *= 0.55f + 0.45f * SmoothStep(0, 7, toEdge);

        Vector3 colour = pictureMaterial.ColourAt(Math.Clamp(tone, 0, 1));
        // The high power keeps the highlight small: a dot product of 0.95 already drops to about
        // 0.17.
        float gloss = Pow(Math.Max(0, Vector3.Dot(normal, HalfVector)), 34) * pictureMaterial.Gloss * 0.75f;
        colour += pictureMaterial.Light * gloss;

        // A bluish second light from the lower right, limited to a band just inside the edge that
        // is gone 11 pixels in.
        float rim = SmoothStep(0.35f, 0.95f, Vector3.Dot(normal, ToRimLight)) * SmoothStep(0, 2.5f, toEdge) * (1 - SmoothStep(4, 11, toEdge));
        colour += new Vector3(0.19f, 0.26f, 0.34f) * rim;

        if (pictureMaterial.Glow > 0)
            colour = Vector3.Lerp(colour, pictureMaterial.Light, pictureMaterial.Glow * 0.55f * SmoothStep(2, 26, toEdge));
        return (Vector3.Clamp(colour, Vector3.Zero, Vector3.One), gloss);
    }

    /// <summary>Bright and dark bands, as on polished metal.</summary>
    static float MirroredSky(Vector3 normal)
    {
        float elevation = normal.Y * -0.8f + normal.X * -0.45f;
        return 0.20f * Sin(elevation * 5.5f + 0.6f) + 0.10f * SmoothStep(0.25f, 0.5f, elevation);
    }
}
