using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Curtains, rugs, washing and tents.</summary>
static class Fabrics
{
    /// <summary>A closed curtain with light behind it.</summary>
    public static void Curtain(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(48, 6,
            (u, v) => new((u - 0.5f) * 3.6f, 3.3f * v + 0.04f, 0.09f * Sin(u * 55) * (1 - 0.6f * v)),
            (u, v) => new(u * 2, -v * 2)), 0x74302A, gloss: 0.1f, isTwoSided: true)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 3.42f, 0), new(2, 0.06f, 0.06f));
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.95f, 1.75f, 0), new(0.08f, 1.75f, 0.08f));
        }, 0x8A6A4E)
        .Light(new(0, 2.4f, 1.6f), new Vector3(1, 0.56f, 0.22f) * 5, 9);

    /// <summary>A round rug. Variant 1 has a folded corner, because something is hidden under it.</summary>
    public static void Rug(ModelBuilder model)
    {
        bool hasFoldedCorner = model.Variant == 1;
        int[] colours = [0x8A2E28, 0xD8A850, 0x2E4A50, 0x8A2E28];
        for (int ring = 0; ring < colours.Length; ring++)
        {
            float outer = 1.75f - ring * 0.42f, inner = ring == colours.Length - 1 ? 0.01f : outer - 0.42f;
            model.Add(Surfaces.Cloth, mesh => mesh.Sheet(40, 4, (u, v) =>
            {
                float radius = float.Lerp(outer, inner, v), x = Sin(u * Tau) * radius, z = Cos(u * Tau) * radius;
                float fold = hasFoldedCorner ? Max(0, (x + z) * 0.707f - 0.75f) : 0;   // distance behind the fold
                return new(x - fold * 1.25f, 0.13f + fold * 0.12f - (hasFoldedCorner ? 0 : 0.1f), z - fold * 1.25f);
            }, (u, v) => new(u * 8, v * 0.6f)), colours[ring], gloss: 0.05f, isTwoSided: true);
        }
    }

    /// <summary>Colours of each variant: ground, pattern, field.</summary>
    static readonly int[][] carpetColours = [[0x341A1C, 0x8C7044, 0x642624], [0x1C2230, 0x8C8060, 0x2C4058], [0x22261C, 0x8A7848, 0x3A4C2E]];

    /// <summary>A woven carpet, 3.1 x 5 metres.</summary>
    public static void Carpet(ModelBuilder model)
    {
        const int HalfColumns = 8, HalfRows = 13;   // knots from the middle to the edge
        const int LongestRun = 4;          // the light differs along a carpet, so no part may be long
        const float KnotSize = 0.185f, Height = 0.014f;
        int[] colours = carpetColours[model.Variant % carpetColours.Length];
        for (int colour = 0; colour < colours.Length; colour++)
        {
            int colourIndex = colour;   // for the lambda
            model.Add(Surfaces.Cloth, mesh =>
            {
                for (int row = -HalfRows; row <= HalfRows; row++)
                    for (int first = -HalfColumns, next; first <= HalfColumns; first = next)
                    {
                        next = first + 1;
                        while (next <= HalfColumns && next - first < LongestRun && CarpetColour(next, row) == CarpetColour(first, row))
                            next++;
                        if (CarpetColour(first, row) != colourIndex)
                            continue;
                        float minX = (first - 0.5f) * KnotSize, maxX = (next - 0.5f) * KnotSize,
                            minZ = (row - 0.5f) * KnotSize, maxZ = minZ + KnotSize;
                        mesh.Quad(new(minX, Height, minZ), new(minX, Height, maxZ), new(maxX, Height, maxZ),
                            new(maxX, Height, minZ), new(minZ, minX), new(maxZ, maxX));
                    }
                if (colourIndex == 1)
                    for (int thread = -2 * HalfColumns; thread <= 2 * HalfColumns; thread++)
                        foreach (int end in BothSides)
                            mesh.Box(new(thread * KnotSize / 2, Height, end * (HalfRows + 1) * KnotSize), new(0.018f, 0.004f, 0.1f));
            }, colours[colour], gloss: 0.05f);
        }

        static int CarpetColour(int column, int row)
        {
            (column, row) = (Math.Abs(column), Math.Abs(row));
            int toEdge = Math.Min(HalfColumns - column, HalfRows - row), toDiamond = column + Math.Abs((row + 3) % 6 - 3);
            return toEdge switch
            {
                0 => 0,
                1 or 4 => 1,
                2 or 3 => (column + row) % 3 == 0 ? 2 : 0,
                _ => toDiamond switch { 0 or 2 => 1, 1 => 0, _ => 2 },
            };
        }
    }

    public static void Doormat(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, 0.03f, 0), new(1.25f, 0.025f, 0.72f), 1.6f);
            for (int tassel = 0; tassel < 26; tassel++)
                mesh.Box(new((tassel < 13 ? -1 : 1) * 1.32f, 0.015f, (tassel % 13 - 6) * 0.11f), new(0.08f, 0.01f, 0.015f));
        }, 0xA87844, gloss: 0.05f)
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(0, 0.052f, side * 0.62f), new(1.16f, 0.008f, 0.03f));
                mesh.Box(new(side * 1.13f, 0.052f, 0), new(0.03f, 0.008f, 0.62f));
            }
            mesh.Transform = Matrix4x4.CreateRotationX(-PI / 2) * Matrix4x4.CreateTranslation(0, 0.055f, 0);
            Chalk.Write(mesh, "FEET", Vector3.Zero, new(0.48f, 0.7f), 0.045f);
        }, 0x4A2418, gloss: 0.05f);

    public static void WashingLine(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 2.2f, 1.1f, 0), new(0.06f, 1.1f, 0.06f));
            mesh.Box(new(0, 2.1f, 0), new(2.2f, 0.012f, 0.012f));
        }, 0x6A5444);
        int[] colours = [0xD8D0BC, 0x9AB0C0, 0xC89080, 0xD8D0BC];
        for (int cloth = 0; cloth < colours.Length; cloth++)
        {
            float x = -1.5f + cloth, length = 0.7f + 0.5f * model.RandomValue(cloth);
            int seed = cloth;
            model.Add(Surfaces.Cloth, mesh => mesh.Sheet(6, 8,
                (u, v) => new(x + (u - 0.5f) * 0.75f, 2.1f - v * length, 0.1f * Sin(u * 5 + seed) * v),
                (u, v) => new(u, v)), colours[cloth], gloss: 0.05f, isTwoSided: true);
        }
    }

    /// <summary>A folded tent with its poles. The arena trader sits on it.</summary>
    public static void FoldedTent(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            for (int fold = 0; fold < 4; fold++)
                mesh.Ball(new(0, 0.1f + fold * 0.12f, 0), new(0.95f - fold * 0.04f, 0.09f, 0.34f - fold * 0.02f), 14);
        }, 0x9A3A30, gloss: 0.05f)
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Loft(14, 1, Oval(0.0f, 0.05f, 0.38f, 0, side * 0.5f),
                    Oval(0.54f, 0.05f, 0.34f, 0, side * 0.5f), Oval(0.56f, 0.04f, 0.01f, 0, side * 0.5f));
        }, 0xD8C080, gloss: 0.1f)
        .Add(Surfaces.Wood, mesh =>
        {
            for (int pole = 0; pole < 4; pole++)
                mesh.Beam(new(-1.3f, 0.05f + 0.02f * pole, 0.42f + 0.07f * pole), new(1.3f, 0.05f, 0.45f + 0.07f * pole), 0.03f, 0.03f);
        }, 0xA08060, gloss: 0.2f)
        .Shadow(1.1f);
}
