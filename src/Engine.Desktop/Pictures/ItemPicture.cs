namespace Engine.Desktop;

/// <summary>A thing made from an outline of the icon package.</summary>
static class ItemPicture
{
    const float HemWidth = 13;
    const int MostParts = 40;

    /// <summary>
    /// "steel,leather,gold" paints the largest part in steel, the next in leather and all others in gold.
    /// A ~ after the outline's name gives a shape of one piece a hem in the second paint.
    /// </summary>
    public static Painting Paint(string outline, string paints, int seed, float size = 0.86f, bool isMirrored = false, Vector3? glow = null)
    {
        bool hasHem = outline.EndsWith('~');
        List<float[]> parts = Mask.Islands(Shape(outline.TrimEnd('~'), size, isMirrored));
        if (hasHem)
            SplitOffHem(parts);

        var layers = parts.Take(MostParts).Select((part, i) => new Layer(part, Paints.FromList(paints, i))).ToList();
        return Painter.Paint(layers, seed, glow);
    }

    static float[] Shape(string outline, float size, bool isMirrored)
    {
        float scale = Mask.Size / Outlines.GridSize * size;
        Matrix3x2 placement = Matrix3x2.CreateTranslation(new Vector2(Outlines.GridSize / -2))
            * Matrix3x2.CreateScale(isMirrored ? -scale : scale, scale)
            * Matrix3x2.CreateTranslation(new Vector2(Mask.Size / 2f));
        return Mask.Fill(PathReader.Read(Outlines.Find(outline)), placement);
    }

    static void SplitOffHem(List<float[]> parts)
    {
        float[] cloth = parts[0], hem = Mask.New(), toEdge = Mask.Distance(cloth);
        float width = Math.Min(HemWidth, toEdge.Max() * 0.42f);
        for (int i = 0; i < cloth.Length; i++)
        {
            float inner = Math.Clamp(toEdge[i] - width, 0, 1);
            hem[i] = cloth[i] * (1 - inner);
            cloth[i] *= inner;
        }
        parts.Insert(1, hem);
    }
}
