using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Barrels, fruit, presents, sweets and other objects for the player's house.</summary>
static class HomeObjects
{
    const int Oak = 0xB08458;

    /// <summary>Variant 0 stands, variant 1 lies on a rack and has a tap.</summary>
    public static void Barrel(ModelBuilder model)
    {
        bool isLying = model.Variant == 1;
        Matrix4x4 transform = isLying
            ? Matrix4x4.CreateTranslation(0, -0.55f, 0) * Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0.62f, 0)
            : Matrix4x4.Identity;
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Transform = transform;
            mesh.Loft(18, 0.9f, Circle(0, 0.01f), Circle(0.02f, 0.32f), Circle(0.25f, 0.4f), Circle(0.55f, 0.43f),
                Circle(0.85f, 0.4f), Circle(1.08f, 0.32f), Circle(1.05f, 0.3f), Circle(1.05f, 0.01f));
            mesh.Transform = Matrix4x4.Identity;
            if (isLying)
                foreach (int end in BothSides)
                    foreach (int side in BothSides)
                        mesh.Beam(new(side * 0.42f, 0.05f, end * 0.34f), new(-side * 0.2f, 0.3f, end * 0.34f), 0.05f, 0.05f);
        }, Oak, gloss: 0.3f);
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = transform;
            foreach (var (height, radius) in ((float, float)[])[(0.1f, 0.362f), (0.3f, 0.418f), (0.76f, 0.421f), (0.96f, 0.37f)])
                mesh.Loft(18, 1, Circle(height, radius - 0.02f), Circle(height + 0.005f, radius + 0.012f),
                    Circle(height + 0.05f, radius + 0.012f), Circle(height + 0.055f, radius - 0.02f));
            mesh.Transform = Matrix4x4.Identity;
            if (isLying)
            {
                mesh.Beam(new(0, 0.45f, 0.48f), new(0, 0.43f, 0.68f), 0.03f, 0.03f);
                mesh.Box(new(0, 0.5f, 0.6f), new(0.05f, 0.016f, 0.016f));
            }
        }, isLying ? 0xC89848 : 0x6A6460, gloss: 0.8f).Shadow(0.55f);
    }

    /// <summary>Three shelves of fruit under a striped roof.</summary>
    public static void FruitStand(ModelBuilder model)
    {
        (int colour, float size)[] fruits =
            [(0xC83828, 0.07f), (0xE09830, 0.075f), (0x8AA838, 0.065f), (0x6A3A78, 0.045f), (0xE8D058, 0.07f), (0xD86858, 0.06f)];
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.88f, 1.1f, -0.35f), new(0.04f, 1.1f, 0.04f));
                mesh.Box(new(side * 0.88f, 0.9f, 0.4f), new(0.035f, 0.9f, 0.035f));
            }
            for (int step = 0; step < 3; step++)
            {
                mesh.Box(new(0, 0.5f + step * 0.24f, 0.28f - step * 0.27f), new(0.86f, 0.015f, 0.15f));
                mesh.Box(new(0, 0.55f + step * 0.24f, 0.42f - step * 0.27f), new(0.86f, 0.05f, 0.015f));
            }
        }, Oak, gloss: 0.25f);
        model.Add(Surfaces.Smooth, mesh =>
        {
            for (int fruit = 0; fruit < 60; fruit++)
            {
                int step = fruit / 20, box = fruit % 20 / 10 + step * 2, slot = fruit % 10;
                var (colour, size) = fruits[box];
                mesh.Tint = Colours.Rgb(colour) * (0.85f + 0.25f * model.RandomValue(fruit));
                mesh.Ball(new((box % 2 - 1) * 0.84f + 0.09f + slot % 5 * 0.165f, 0.52f + size + step * 0.24f,
                    0.34f - slot / 5 * 0.14f - step * 0.27f), new(size), 7);
            }
        }, 0xFFFFFF, gloss: 0.6f);
        model.Add(Surfaces.Cloth, mesh => mesh.Sheet(14, 5,
            (u, v) => new((u - 0.5f) * 1.95f, 2.24f - v * 0.42f - (v > 0.9f ? 0.06f + 0.03f * Sin(u * 44) : 0), -0.42f + v * 0.95f),
            (u, v) => new(u * 2, v),
            brightness: (u, _) => (int)(u * 14 + 0.5f) % 2 == 0 ? 1 : 0.42f), 0xE0C8B0, gloss: 0.05f, isTwoSided: true).Shadow(1);
    }

    public static void Sleigh(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.42f, -0.1f), new(0.5f, 0.04f, 0.85f));
            mesh.Box(new(0, 0.82f, -0.92f), new(0.52f, 0.4f, 0.035f), 0.35f, taper: 1.12f);
            foreach (int side in BothSides)
            {
                mesh.Sheet(12, 5, (u, v) => new(side * (0.5f + 0.05f * v), 0.42f + v * (0.62f - 0.42f * Sin(u * PI * 0.8f)), -0.9f + u * 1.75f),
                    (u, v) => new(u * 2, v), flipped: side > 0);
                mesh.Sheet(12, 5, (u, v) => new(side * (0.47f + 0.05f * v), 0.42f + v * (0.62f - 0.42f * Sin(u * PI * 0.8f)), -0.9f + u * 1.75f),
                    (u, v) => new(u * 2, v), flipped: side < 0);
            }
        }, 0xA83A30, gloss: 0.5f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.42f, 0.05f, -0.1f), new(0.025f, 0.025f, 0.95f));
                for (int segment = 0; segment < 6; segment++)
                {
                    float from = segment * 0.5f, to = from + 0.5f;
                    mesh.Beam(new(side * 0.42f, 0.05f + 0.28f * (1 - Cos(from)), 0.85f + 0.28f * Sin(from)),
                        new(side * 0.42f, 0.05f + 0.28f * (1 - Cos(to)), 0.85f + 0.28f * Sin(to)), 0.025f, 0.025f);
                }
                foreach (float post in (float[])[-0.7f, 0, 0.6f])
                    mesh.Box(new(side * 0.42f, 0.23f, post), new(0.018f, 0.18f, 0.018f));
            }
        }, 0xD8A848, gloss: 0.9f)
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Ball(new(0, 0.72f, -0.4f), new(0.36f, 0.36f, 0.36f), 12);
            mesh.Ball(new(0.05f, 1.08f, -0.42f), new(0.1f, 0.09f, 0.1f), 8);
            mesh.Tint = Colours.Rgb(0x3A5A48);
            mesh.Box(new(-0.05f, 0.56f, 0.28f), new(0.2f, 0.12f, 0.16f));
        }, 0x9A7A54, gloss: 0.05f).Shadow(1);

    /// <summary>A fir in a tub. Variant 1 is decorated.</summary>
    public static void PottedFir(ModelBuilder model)
    {
        const float Size = 0.3f, TreeBottom = 0.3f;
        model.Add(Surfaces.Wood, mesh => mesh.Loft(14, 0.9f, Circle(0, 0.24f), Circle(0.4f, 0.3f), Circle(0.4f, 0.26f), Circle(0.34f, 0.01f)),
            Oak, gloss: 0.3f);
        model.Add(Surfaces.Bark, mesh => Fir.BuildTrunk(mesh, Size), position: new(0, TreeBottom, 0));
        model.Add(Surfaces.Fir, mesh => Fir.BuildBranches(mesh, Size, 5, tiers: 6, branches: 10),
            gloss: 0.15f, position: new(0, TreeBottom, 0), isTwoSided: true);
        model.Shadow(0.7f);
        if (model.Variant == 0)
            return;
        int[] colours = [0xC83028, 0xE0B040, 0x2858A8, 0xD8D8E0];
        model.Add(Surfaces.Glass, mesh => ForEachDecoration(30, (position, seed) =>
        {
            mesh.Tint = Colours.Rgb(colours[seed % 4]);
            mesh.Ball(position - new Vector3(0, 0.05f, 0), new(0.045f), 8);
        }), 0xFFFFFF, gloss: 1, glow: 0.25f);
        model.Add(Surfaces.Plain, mesh => ForEachDecoration(24, (position, seed) =>
            mesh.Ball(position * new Vector3(0.95f, 1, 0.95f) + new Vector3(0, 0.05f, 0), new(0.012f, 0.03f, 0.012f), 5)), 0xFFD080, gloss: 0.1f, glow: 6);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int ray = 0; ray < 5; ray++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.09f, 0) * Matrix4x4.CreateRotationZ(ray * Tau / 5)
                    * Matrix4x4.CreateTranslation(0, TreeBottom + 8.75f * Size, 0);
                mesh.Box(Vector3.Zero, new(0.04f, 0.07f, 0.02f), 1, taper: 0.05f);
            }
        }, 0xF0C850, gloss: 1, glow: 1);
        model.Light(new(0, 1.6f, 0), ModelColours.Candlelight * 5, 9);

        static void ForEachDecoration(int count, Action<Vector3, int> draw)
        {
            for (int i = 0; i < count; i++)
            {
                float t = (i + 0.5f) / count, angle = i * 2.4f, radius = 1.95f * Size * Pow(1 - t * 0.93f, 0.85f);
                draw(new(Sin(angle) * radius, TreeBottom + (1.05f + 6.7f * t) * Size, Cos(angle) * radius), i);
            }
        }
    }

    // ---- Presents, sweets and pumpkins ----

    static readonly (int paper, int ribbon, Vector3 halfSize)[] Boxes =
    [
        (0xA82E2A, 0xE8C860, new(0.26f, 0.2f, 0.26f)), (0x2E5A3C, 0xD83830, new(0.3f, 0.14f, 0.22f)), (0x2E4A78, 0xE0E0E8, new(0.2f, 0.32f, 0.2f)),
        (0xD8C8A0, 0x8A2E3A, new(0.36f, 0.24f, 0.28f)), (0x6A3A70, 0xE8B850, new(0.16f, 0.13f, 0.16f)),
    ];

    public static void GiftBox(ModelBuilder model)
    {
        var (paper, ribbon, halfSize) = Boxes[model.Variant];
        model.Add(Surfaces.Smooth, mesh =>
        {
            mesh.Box(new(0, halfSize.Y, 0), halfSize);
            mesh.Box(new(0, halfSize.Y * 1.8f, 0), new(halfSize.X + 0.015f, halfSize.Y * 0.2f, halfSize.Z + 0.015f));
        }, paper, gloss: 0.5f);
        model.Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, halfSize.Y, 0), new(0.035f, halfSize.Y + 0.006f, halfSize.Z + 0.02f));
            mesh.Box(new(0, halfSize.Y, 0), new(halfSize.X + 0.02f, halfSize.Y + 0.006f, 0.035f));
            foreach (int side in BothSides)
            {
                mesh.Transform = Matrix4x4.CreateRotationZ(side * 0.5f) * Matrix4x4.CreateTranslation(side * 0.075f, halfSize.Y * 2 + 0.05f, 0);
                mesh.Ball(Vector3.Zero, new(0.085f, 0.042f, 0.04f), 9);
            }
            mesh.Transform = Matrix4x4.Identity;
            mesh.Ball(new(0, halfSize.Y * 2 + 0.03f, 0), new(0.035f), 7);
        }, ribbon, gloss: 0.4f).Shadow(halfSize.X * 1.3f);
    }

    public static void CandyCane(ModelBuilder model) => model.Add(Surfaces.Smooth, mesh =>
    {
        const int StraightSegments = 16, BentSegments = 9;
        const float SegmentLength = 0.075f, HookRadius = 0.22f;
        Vector3 position = Vector3.Zero;
        for (int segment = 0; segment < StraightSegments + BentSegments; segment++)
        {
            float angle = Math.Max(0, segment - StraightSegments + 1) * PI / BentSegments;
            Vector3 next = segment < StraightSegments ? position + new Vector3(0, SegmentLength, 0)
                : new Vector3(HookRadius * (1 - Cos(angle)), StraightSegments * SegmentLength + HookRadius * Sin(angle), 0);
            mesh.Tint = Colours.Rgb(segment % 2 == 0 ? 0xD03028 : 0xF4EEE4);
            float halfWidth = segment % 2 == 0 ? 0.052f : 0.05f;   // otherwise, the overlapping colours would flicker
            mesh.Beam(position, next + (next - position) * 0.1f, halfWidth, halfWidth);
            position = next;
        }
    }, 0xFFFFFF, gloss: 0.8f).Shadow(0.2f);

    /// <summary>Variants: 0 plain, 1 flat, 2 with a carved face, 3 very large.</summary>
    public static void Pumpkin(ModelBuilder model)
    {
        float size = ((float[])[0.3f, 0.34f, 0.36f, 0.75f])[model.Variant], heightScale = model.Variant == 1 ? 0.55f : 0.8f;
        bool hasFace = model.Variant == 2;
        model.Add(Surfaces.Smooth, mesh => mesh.Sheet(40, 12, (u, v) =>
        {
            float longitude = u * Tau, latitude = (v - 0.5f) * PI * 0.99f,
                ribScale = 0.91f + 0.09f * Pow(Abs(Sin(longitude * 5)), 0.4f), radius = Cos(latitude) * size * ribScale;
            return new(Sin(longitude) * radius, size * heightScale * (1 + Sin(latitude) * (1 - 0.15f * Pow(Abs(Sin(latitude)), 8))),
                Cos(longitude) * radius);
        }, (u, v) => new(u * 4, v)), model.Variant == 1 ? 0xD8B070 : 0xD8782A, gloss: 0.5f);
        model.Add(Surfaces.Bark,
            mesh => mesh.Beam(new(0, size * heightScale * 1.8f, 0), new(size * 0.15f, size * heightScale * 2.25f, 0), size * 0.08f, size * 0.08f),
            0x6A7A40, gloss: 0.2f);
        if (hasFace)
            model.Add(Surfaces.Plain, mesh =>
            {
                float y = size * heightScale;
                foreach (int side in BothSides)
                    mesh.Box(new(side * 0.12f, y + 0.09f, 0.315f), new(0.055f, 0.05f, 0.03f), 1, taper: 0.1f);
                for (int tooth = -3; tooth <= 3; tooth++)
                    mesh.Box(new(tooth * 0.05f, y - 0.09f + Abs(tooth) * 0.012f, 0.325f - Abs(tooth) * 0.012f),
                        new(0.022f, tooth % 2 == 0 ? 0.045f : 0.025f, 0.03f));
            }, 0xFFB040, gloss: 0, glow: 5).Light(new(0, 0.4f, 0.6f), ModelColours.Candlelight * 4, 7);
        model.Shadow(size * 1.2f);
    }

    /// <summary>A crank, and a drum with pins.</summary>
    public static void MusicBox(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.4f, 0), new(0.34f, 0.03f, 0.26f));
            foreach (int side in BothSides)
                foreach (int end in BothSides)
                    mesh.Box(new(side * 0.3f, 0.2f, end * 0.22f), new(0.025f, 0.2f, 0.025f));
            mesh.Box(new(0, 0.55f, 0), new(0.28f, 0.13f, 0.2f));
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.2f, 0)
                * Matrix4x4.CreateRotationX(-0.5f) * Matrix4x4.CreateTranslation(0, 0.68f, -0.2f);
            mesh.Box(Vector3.Zero, new(0.28f, 0.2f, 0.015f));
        }, 0x8A5438, gloss: 0.6f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(0.2f, 0.7f, 0.02f);
            mesh.Loft(14, 1, Circle(0, 0.01f), Circle(0.005f, 0.075f), Circle(0.395f, 0.075f), Circle(0.4f, 0.01f));
            mesh.Transform = Matrix4x4.Identity;
            for (int pin = 0; pin < 26; pin++)
                mesh.Box(new(-0.18f + pin * 0.0145f, 0.7f + 0.075f * Sin(pin * 1.7f), 0.02f + 0.075f * Cos(pin * 1.7f)), new(0.005f, 0.008f, 0.008f));
            mesh.Beam(new(0.28f, 0.56f, 0), new(0.38f, 0.56f, 0), 0.012f, 0.012f);
            mesh.Beam(new(0.38f, 0.56f, 0), new(0.38f, 0.68f, 0.05f), 0.012f, 0.012f);
            mesh.Ball(new(0.41f, 0.68f, 0.05f), new(0.035f, 0.025f, 0.025f), 8);
        }, 0xE0B050, gloss: 0.9f).Shadow(0.45f);
}
