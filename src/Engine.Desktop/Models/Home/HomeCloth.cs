using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Carpets, pillows, blankets and curtains for the player's house.</summary>
static class HomeCloth
{
    // ---- Carpets ----

    enum Pattern { Stripes, Diamonds, Borders, Chessboard, Sun }

    sealed record CarpetStyle(float HalfWidth, float HalfLength, Pattern Pattern, int Background, int Second, int Third, bool IsRound = false);

    static readonly CarpetStyle[] Carpets =
    [
        new(0.9f,  1.4f, Pattern.Borders,    0x8A2E2A, 0xD8B060, 0x3A3050),
        new(0.9f,  1.4f, Pattern.Stripes,    0x3E5A7A, 0xD8D0B8, 0xA84838),
        new(1.35f, 1.35f, Pattern.Sun,       0x2E4060, 0xE0B450, 0xC05A38, IsRound: true),
        new(0.55f, 2.4f, Pattern.Diamonds,   0x7A2A30, 0xE0C070, 0x2A3A50),
        new(0.55f, 2.4f, Pattern.Diamonds,   0x2E5A4A, 0xE8D8A8, 0x8A3A30),
        new(0.55f, 2.4f, Pattern.Diamonds,   0x4A3868, 0xD8B8D0, 0xC08840),
        new(1.5f,  2.1f, Pattern.Chessboard, 0xC8B898, 0x6A4030, 0x3A2820),
        new(1.5f,  2.1f, Pattern.Borders,    0x2A4658, 0xD0A860, 0x8A3028),
    ];

    public static void Carpet(ModelBuilder model)
    {
        CarpetStyle style = Carpets[model.Variant];
        const float KnotSize = 1 / 15f;
        model.Add(Surfaces.Cloth, mesh =>
        {
            float squareSize = Math.Max(KnotSize, mesh.MinVisibleSize);
            int columns = (int)(style.HalfWidth * 2 / squareSize), rows = (int)(style.HalfLength * 2 / squareSize);
            for (int row = 0; row < rows; row++)
                for (int column = 0, next; column < columns; column = next)
                {
                    int colour = ColourAt(column, row);
                    for (next = column + 1; next < columns && ColourAt(next, row) == colour;)
                        next++;
                    if (colour == 0)
                        continue;
                    mesh.Tint = Colours.Rgb(colour);
                    Vector3 Corner(int x, int z) =>
                        new((x / (float)columns * 2 - 1) * style.HalfWidth, 0.025f, -(z / (float)rows * 2 - 1) * style.HalfLength);
                    mesh.Quad(Corner(column, row), Corner(next, row), Corner(next, row + 1), Corner(column, row + 1),
                        new Vector2(column, row) * 0.1f, new Vector2(next, row + 1) * 0.1f);
                }

            int ColourAt(int column, int row)
            {
                float x = (column + 0.5f) / columns * 2 - 1, z = (row + 0.5f) / rows * 2 - 1;
                return style.IsRound && x * x + z * z > 1 ? 0 : HomeCloth.ColourAt(style, x, z);
            }
        }, 0xFFFFFF, gloss: 0.05f);

        if (!style.IsRound)
            model.Add(Surfaces.Cloth, mesh =>
            {
                int threads = (int)(style.HalfWidth * 2 / KnotSize);
                foreach (int end in BothSides)
                    for (int thread = 0; thread < threads; thread++)
                        mesh.Box(new(((thread + 0.5f) / threads * 2 - 1) * style.HalfWidth, 0.012f, end * (style.HalfLength + 0.05f)),
                            new(0.008f, 0.004f, 0.05f));
            }, style.Second, gloss: 0.05f);
    }

    static int ColourAt(CarpetStyle style, float x, float z)
    {
        float edge = Math.Max(Abs(x), Abs(z) * style.HalfLength / style.HalfWidth - (style.HalfLength / style.HalfWidth - 1)),
            diamondX = Abs(x * 3), distance = Sqrt(x * x + z * z);
        return style.Pattern switch
        {
            Pattern.Stripes => ((int)((z + 1) * 12) % 4) switch { 0 => style.Second, 2 => style.Third, _ => style.Background },
            Pattern.Diamonds when edge > 0.8f => style.Third,
            Pattern.Diamonds => Abs(Abs(z * style.HalfLength * 2.2f % 2) - 1) + diamondX * 0.33f is < 0.55f ? style.Second : style.Background,
            Pattern.Chessboard when edge > 0.86f => style.Third,
            Pattern.Chessboard => ((int)((x + 1) * 4) + (int)((z + 1) * 5.6f)) % 2 == 0 ? style.Background : style.Second,
            Pattern.Sun when distance > 0.88f || distance < 0.2f => style.Second,
            Pattern.Sun => distance < 0.55f + 0.25f * Cos(Atan2(x, z) * 12) ? distance < 0.42f ? style.Third : style.Second : style.Background,
            _ => edge is > 0.9f or > 0.66f and < 0.76f ? style.Second : edge > 0.76f ? style.Third
                : x * x * 4 + z * z * 5 is < 0.5f and > 0.24f ? style.Second : x * x * 4 + z * z * 5 < 0.24f ? style.Third : style.Background,
        };
    }

    // ---- Pillows ----

    static readonly (int colour, int trim, Vector3 halfSize)[] Pillows =
    [
        (0x8A2E2C, 0xE0B860, new(0.27f, 0.10f, 0.27f)), (0x35507A, 0xD8D0B8, new(0.27f, 0.10f, 0.27f)),
        (0x4A6A3C, 0xE8D8A0, new(0.27f, 0.10f, 0.27f)), (0xC8954A, 0x6A2A28, new(0.27f, 0.10f, 0.27f)),
        (0x5A3A68, 0xD8A850, new(0.36f, 0.11f, 0.22f)), (0xD8D0C0, 0x8A7A68, new(0.36f, 0.11f, 0.22f)),
        (0x2A4A4A, 0xC86A48, new(0.36f, 0.11f, 0.22f)), (0xB05A60, 0xF0E0D0, new(0.36f, 0.11f, 0.22f)),
        (0x7A3830, 0xD8B060, new(0.44f, 0.13f, 0.14f)), (0x3A4868, 0xD0D4DC, new(0.44f, 0.13f, 0.14f)),
        (0x6A5040, 0xE0C8A0, new(0.42f, 0.16f, 0.42f)),
    ];

    /// <summary>Square and long pillows, two bolsters, and a large round one.</summary>
    public static void Pillow(ModelBuilder model)
    {
        var (colour, trim, halfSize) = Pillows[model.Variant];
        bool isBolster = halfSize.Z < 0.2f, isRound = model.Variant == 10;
        model.Add(Surfaces.Cloth, mesh =>
        {
            if (isBolster)
                mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(halfSize.X, halfSize.Y, 0);
            if (isBolster)
                mesh.Loft(14, 1, Circle(0, 0.02f), Circle(0.03f, halfSize.Y), Circle(halfSize.X, halfSize.Y * 1.04f),
                    Circle(halfSize.X * 2 - 0.03f, halfSize.Y), Circle(halfSize.X * 2, 0.02f));
            else
                foreach (int side in BothSides)
                    mesh.Sheet(10, 10, (u, v) => PillowPoint(u, v, side),
                        (u, v) => new(u, v), flipped: side > 0, brightness: (u, v) => (int)(u * 10) % 3 == model.Variant % 3 ? 0.82f : 1);
        }, colour, gloss: 0.08f);
        model.Add(Surfaces.Cloth, mesh =>
        {
            if (isBolster)
                foreach (int side in BothSides)
                    mesh.Ball(new(side * halfSize.X, halfSize.Y, 0), new(0.05f), 8);
            else if (isRound)
                mesh.Ball(new(0, halfSize.Y * 1.9f, 0), new(0.05f, 0.02f, 0.05f), 8);
            else
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                        mesh.Beam(new(x * halfSize.X * 0.98f, halfSize.Y, z * halfSize.Z * 0.98f),
                            new(x * (halfSize.X + 0.025f), halfSize.Y * 0.45f, z * (halfSize.Z + 0.025f)), 0.013f, 0.013f);
        }, trim, gloss: 0.1f).Shadow(halfSize.X);

        Vector3 PillowPoint(float u, float v, int side)
        {
            float x = 2 * u - 1, z = 2 * v - 1, thickness = Sqrt(Math.Max(0, (1 - x * x) * (1 - z * z)));
            if (isRound)
            {
                float distance = Math.Max(Abs(x), Abs(z)), length = Sqrt(x * x + z * z);
                (x, z, thickness) = length < 0.001f ? (0, 0, 1)
                    : (x / length * distance, z / length * distance, Sqrt(Math.Max(0, 1 - distance * distance)));
            }
            else
                (x, z) = (x * (1 - 0.1f * (1 - z * z)), z * (1 - 0.1f * (1 - x * x)));   // corners stick out
            return new(x * halfSize.X, halfSize.Y + side * thickness * halfSize.Y, z * halfSize.Z);
        }
    }

    // ---- Blankets and curtains ----

    /// <summary>A blanket over a rail. Variant 1 is made of patches.</summary>
    public static void Blanket(ModelBuilder model)
    {
        bool isPatched = model.Variant == 1;
        int[] patches = [0x8A3A34, 0xD8B878, 0x3E5A78, 0x5A7A4A, 0xC88A5A, 0x6A4A70];
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.62f, 0.55f, 0), new(0.035f, 0.55f, 0.035f));
                mesh.Box(new(side * 0.62f, 0.03f, 0), new(0.04f, 0.03f, 0.24f));
            }
            mesh.Box(new(0, 1.06f, 0), new(0.62f, 0.03f, 0.03f));
        }, 0x9A7048, gloss: 0.3f);
        model.Add(Surfaces.Cloth, mesh => mesh.Sheet(24, 16, (u, v) =>
        {
            float offset = (v - 0.5f) * 1.7f, side = Sign(offset), fold = 0.02f * Sin(u * 22) * Abs(offset);
            return new((u - 0.5f) * 1.06f, 1.1f - Math.Max(0, Abs(offset) - 0.04f), side * (0.045f + fold) * Math.Min(1, Abs(offset) * 12));
        }, (u, v) => new(u * 2, v * 3), brightness: (u, v) => isPatched ? 1 : (int)(v * 16) % 4 == 1 ? 0.6f : 1),
            isPatched ? 0xD0C0A0 : 0x8A4038, gloss: 0.05f, isTwoSided: true);
        if (isPatched)
            model.Add(Surfaces.Cloth, mesh =>
            {
                for (int patch = 0; patch < 30; patch++)
                {
                    mesh.Tint = Colours.Rgb(patches[(patch * 5 + patch / 6 * 2) % 6]);
                    mesh.Box(new((patch % 6 - 2.5f) * 0.172f, 1.0f - patch / 6 * 0.155f, 0.06f + patch / 6 * 0.004f), new(0.08f, 0.07f, 0.012f));
                }
            }, 0xFFFFFF, gloss: 0.05f);
        model.Shadow(0.6f);
    }

    /// <summary>Red curtains on a rail.</summary>
    public static void Curtain(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Sheet(22, 10, (u, v) =>
                {
                    float widthScale = 1 - 0.45f * Exp(-Pow((v - 0.42f) * 5, 2));
                    return new(side * (1.12f - u * 0.85f * widthScale), 0.06f + 2.6f * v, 0.1f + 0.055f * Sin(u * 34) * (1.1f - 0.5f * v));
                }, (u, v) => new(u * 2, v * 3));
        }, 0x82302C, gloss: 0.08f, isTwoSided: true)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 2.7f, 0.1f), new(1.25f, 0.025f, 0.025f));
            foreach (int side in BothSides)
            {
                mesh.Ball(new(side * 1.27f, 2.7f, 0.1f), new(0.06f), 9);
                mesh.Box(new(side * 0.78f, 1.15f, 0.17f), new(0.22f, 0.03f, 0.012f));
            }
        }, 0xD0A050, gloss: 0.9f);
}
