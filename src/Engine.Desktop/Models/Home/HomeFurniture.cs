using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Chairs, tables, beds and bookcases for the player's house. Each variant is another piece of the same kind.</summary>
static class HomeFurniture
{
    const int Oak = 0xB08458, Walnut = 0x7A5238, Birch = 0xD8B888;

    // ---- Chairs ----

    /// <summary>Variants: 0 with slats, 1 with a heart in its back, 2 an armchair.</summary>
    public static void Chair(ModelBuilder model)
    {
        if (model.Variant == 2)
            Armchair(model);
        else
            WoodenChair(model, hasHeart: model.Variant == 1);
    }

    static void WoodenChair(ModelBuilder model, bool hasHeart) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Box(new(0, 0.5f, 0), new(0.27f, 0.03f, 0.26f));
        foreach (int side in BothSides)
        {
            mesh.Beam(new(side * 0.23f, 0.48f, 0.2f), new(side * 0.26f, 0, 0.24f), 0.028f, 0.028f);
            mesh.Beam(new(side * 0.24f, 1.18f, -0.32f), new(side * 0.25f, 0, -0.24f), 0.028f, 0.03f);
            mesh.Beam(new(side * 0.24f, 0.22f, 0.21f), new(side * 0.25f, 0.22f, -0.24f), 0.014f, 0.014f);
        }
        mesh.Box(new(0, 1.14f, -0.31f), new(0.27f, 0.06f, 0.022f));
        if (hasHeart)
        {
            mesh.Box(new(0, 0.86f, -0.28f), new(0.16f, 0.24f, 0.016f), 0.35f, taper: 1.25f);
            mesh.Tint = Colours.Rgb(0xA83830);
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.035f, 0.93f, -0.262f), new(0.045f, 0.045f, 0.008f), 8);
            mesh.Transform = Matrix4x4.CreateRotationZ(PI / 4) * Matrix4x4.CreateTranslation(0, 0.895f, -0.264f);
            mesh.Box(Vector3.Zero, new(0.047f, 0.047f, 0.006f));
        }
        else
            for (int slat = -2; slat <= 2; slat++)
                mesh.Beam(new(slat * 0.085f, 0.52f, -0.25f), new(slat * 0.09f, 1.1f, -0.31f), 0.02f, 0.01f);
    }, hasHeart ? Birch : Oak, gloss: 0.3f).Shadow(0.45f);

    static void Armchair(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, 0.28f, 0), new(0.42f, 0.16f, 0.4f), 0.6f);
            mesh.Ball(new(0, 0.47f, 0.04f), new(0.38f, 0.12f, 0.38f), 14);
            mesh.Loft(14, 0.8f, Oval(0.4f, 0.42f, 0.1f, -0.34f), Oval(0.9f, 0.47f, 0.14f, -0.4f), Oval(1.25f, 0.4f, 0.13f, -0.44f),
                Oval(1.36f, 0.2f, 0.06f, -0.45f), Oval(1.37f, 0.01f, 0.01f, -0.45f));
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.44f, 0.45f, 0), new(0.09f, 0.3f, 0.4f), 0.6f);
                mesh.Ball(new(side * 0.44f, 0.76f, 0.02f), new(0.12f, 0.1f, 0.43f), 10);
            }
            mesh.Tint = Colours.Rgb(0xD8A850);
            for (int button = 0; button < 5; button++)
                mesh.Ball(new((button % 3 - 1) * 0.17f + button / 3 * 0.085f, 1.12f - button / 3 * 0.17f, -0.285f), new(0.018f), 6);
        }, 0x7A2E2C, gloss: 0.1f)
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                foreach (int end in BothSides)
                    mesh.Loft(8, 1, Circle(0, 0.03f, end * 0.32f, side * 0.38f), Circle(0.13f, 0.05f, end * 0.32f, side * 0.38f));
        }, Walnut, gloss: 0.4f).Shadow(0.65f);

    public static void Stool(ModelBuilder model)
    {
        bool hasCushion = model.Variant == 1;
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Loft(14, 0.9f, Circle(0.42f, 0.01f), Circle(0.42f, 0.2f), Circle(0.47f, 0.2f), Circle(0.47f, 0.01f));
            for (int leg = 0; leg < (hasCushion ? 4 : 3); leg++)
            {
                float angle = leg * Tau / (hasCushion ? 4 : 3) + 0.4f;
                mesh.Beam(new(Sin(angle) * 0.11f, 0.44f, Cos(angle) * 0.11f), new(Sin(angle) * 0.2f, 0, Cos(angle) * 0.2f), 0.024f, 0.024f);
            }
        }, hasCushion ? Walnut : Oak, gloss: 0.35f).Shadow(0.3f);
        if (hasCushion)
            model.Add(Surfaces.Cloth, mesh =>
            {
                mesh.Ball(new(0, 0.5f, 0), new(0.21f, 0.07f, 0.21f), 14);
                mesh.Tint = Colours.Rgb(0xE0B860);
                for (int tassel = 0; tassel < 10; tassel++)
                    mesh.Box(new(Sin(tassel * Tau / 10) * 0.205f, 0.45f, Cos(tassel * Tau / 10) * 0.205f), new(0.012f, 0.035f, 0.012f));
            }, 0x35507A, gloss: 0.1f);
    }

    // ---- Table ----

    public static void Table(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            for (int plank = -1; plank <= 1; plank++)
                mesh.Box(new(0, 0.93f, plank * 0.285f), new(1.08f, 0.035f, 0.138f));
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.82f, 0.86f, 0), new(0.05f, 0.04f, 0.4f));
                mesh.Beam(new(side * 0.82f, 0.86f, -0.3f), new(side * 0.82f, 0, 0.3f), 0.045f, 0.045f);
                mesh.Beam(new(side * 0.82f, 0.86f, 0.3f), new(side * 0.82f, 0, -0.3f), 0.045f, 0.045f);
            }
            mesh.Box(new(0, 0.43f, 0), new(0.84f, 0.03f, 0.035f));
        }, Oak, gloss: 0.3f)
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(18, 6, (u, v) =>
        {
            float x = 2 * u - 1, overhang = Math.Max(0, Abs(x) - 0.86f);
            return new(Math.Clamp(x, -0.86f, 0.86f) * 1.27f + Sign(x) * 0.006f, 0.972f - overhang * 2.4f, (v - 0.5f) * 0.42f);
        }, (u, v) => new(u * 3, v), brightness: (u, v) => Abs(v - 0.5f) > 0.34f ? 0.55f : 1), 0xD8C8A8, gloss: 0.05f, isTwoSided: true)
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Loft(14, 1, Circle(0, 0.08f), Circle(0.11f, 0.17f), Circle(0.12f, 0.15f), Circle(0.03f, 0.01f));
            mesh.Tint = Colours.Rgb(0xC86A38);
            for (int apple = 0; apple < 4; apple++)
                mesh.Ball(new(Sin(apple * 1.9f) * 0.07f, 0.12f + apple / 3 * 0.05f, Cos(apple * 1.9f) * 0.07f), new(0.05f), 8);
        }, 0x6A8A90, gloss: 0.6f, position: new(0.1f, 0.975f, 0))
        .Shadow(1.1f);

    // ---- Beds ----

    sealed record BedStyle(float HalfWidth, int Wood, int Blanket, int Pattern, bool HasRoof = false, bool IsStone = false);

    static readonly BedStyle[] Beds =
    [
        new(0.55f, Oak,     0x7A2E2C, 0xD8B060),
        new(0.95f, Walnut,  0x2E4A68, 0xC8D0D8),
        new(0.95f, Birch,   0x4A6A3C, 0xE0D0A0),
        new(0.95f, 0x5A3228, 0x5A2A5C, 0xD8A850, HasRoof: true),
        new(0.55f, 0xA8A098, 0x5A5248, 0x8A7A60, IsStone: true),
        new(0.42f, Birch,   0xC88A9A, 0xF0E0D0),
    ];

    /// <summary>Variants: 0 single, 1 and 2 double, 3 double with a canopy, 4 of stone, 5 for a child.</summary>
    public static void Bed(ModelBuilder model)
    {
        BedStyle style = Beds[model.Variant];
        float halfWidth = style.HalfWidth, halfLength = model.Variant == 5 ? 0.62f : 0.98f;
        model.Add(style.IsStone ? Surfaces.Rock : Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.3f, 0), new(halfWidth, 0.12f, halfLength));
            mesh.Box(new(0, 0.75f, -halfLength), new(halfWidth + 0.04f, 0.45f, 0.045f), 0.35f, taper: 0.94f);
            mesh.Box(new(0, 0.42f, halfLength), new(halfWidth + 0.04f, 0.24f, 0.045f), 0.35f, taper: 0.97f);
            foreach (int side in BothSides)
                foreach (int end in BothSides)
                {
                    float height = style.HasRoof ? 2.3f : end < 0 ? 1.28f : 0.74f;
                    mesh.Box(new(side * (halfWidth + 0.02f), height / 2, end * halfLength), new(0.055f, height / 2, 0.055f));
                    if (!style.HasRoof)
                        mesh.Ball(new(side * (halfWidth + 0.02f), height + 0.05f, end * halfLength), new(0.065f), 8);
                }
            if (style.HasRoof)
                foreach (int side in BothSides)
                {
                    mesh.Box(new(0, 2.3f, side * halfLength), new(halfWidth + 0.05f, 0.04f, 0.04f));
                    mesh.Box(new(side * (halfWidth + 0.02f), 2.3f, 0), new(0.04f, 0.04f, halfLength));
                }
        }, style.Wood, gloss: 0.3f);
        model.Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, 0.48f, 0), new(halfWidth - 0.04f, 0.08f, halfLength - 0.05f), 0.6f, taper: 0.98f);
            for (int pillow = 0; pillow < (halfWidth > 0.8f ? 2 : 1); pillow++)
                mesh.Ball(new(halfWidth > 0.8f ? (pillow - 0.5f) * halfWidth : 0, 0.62f, -halfLength + 0.3f),
                    new(halfWidth > 0.8f ? halfWidth * 0.42f : halfWidth * 0.72f, 0.1f, 0.2f), 12);
        }, 0xE0D8C4, gloss: 0.05f);
        model.Add(Surfaces.Cloth, mesh => mesh.Sheet(20, 10, (u, v) =>
        {
            float x = 2 * u - 1, overhang = Math.Max(0, Abs(x) - 0.82f) * 1.3f;
            return new(Math.Clamp(x * 1.19f, -1, 1) * (halfWidth + 0.07f),
                0.6f + 0.015f * Sin(u * 19 + v * 8) - overhang, -halfLength * 0.3f + v * halfLength * 1.24f);
        }, (u, v) => new(u * 2, v * 2), flipped: true, brightness: (u, v) => (int)(u * 10) % 2 == 0 ? 1 : 0.72f),
            style.Blanket, gloss: 0.05f, isTwoSided: true);
        model.Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 0.62f, -halfLength * 0.3f), new(halfWidth + 0.045f, 0.025f, 0.1f)), style.Pattern, gloss: 0.05f);
        if (style.HasRoof)
            model.Add(Surfaces.Cloth, mesh =>
            {
                mesh.Sheet(8, 8,
                    (u, v) => new((2 * u - 1) * (halfWidth + 0.04f), 2.36f + 0.14f * Sin(u * PI) * Sin(v * PI), (2 * v - 1) * (halfLength + 0.04f)),
                    (u, v) => new(u * 2, v * 2));
                foreach (int side in BothSides)
                    mesh.Sheet(12, 6,
                        (u, v) => new(
                            side * (halfWidth + 0.05f) + 0.03f * Sin(u * 30),
                            2.28f - v * 1.75f,
                            -halfLength + 0.04f + u * 0.5f * (1 - 0.5f * Sin(v * PI))),
                        (u, v) => new(u, v * 2));
            }, style.Blanket, gloss: 0.05f, isTwoSided: true);
        model.Shadow(1.1f);
    }

    // ---- Bookcase and globe ----

    public static void Bookcase(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.2f, 0.02f), new(0.85f, 1.15f, 0.02f));
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.87f, 1.2f, 0.2f), new(0.04f, 1.2f, 0.2f));
            for (int board = 0; board < 5; board++)
                mesh.Box(new(0, 0.08f + board * 0.56f, 0.2f), new(0.85f, 0.025f, 0.19f));
            mesh.Box(new(0, 2.42f, 0.2f), new(0.96f, 0.05f, 0.24f));
        }, Walnut, gloss: 0.35f);
        model.Add(Surfaces.Leather, mesh =>
        {
            for (int board = 0; board < 4; board++)
                Books.Fill(mesh, model, board, new(-0.82f, 0.105f + board * 0.56f, 0.05f), 1.64f, 0.47f);
        }, 0xFFFFFF, gloss: 0.4f).Shadow(0.8f);
    }

    public static void Globe(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Loft(14, 1, Circle(0, 0.24f), Circle(0.05f, 0.22f), Circle(0.1f, 0.06f), Circle(0.42f, 0.04f), Circle(0.6f, 0.05f));
            mesh.Loft(20, 1, Circle(0.92f, 0.4f), Circle(0.95f, 0.4f), Circle(0.95f, 0.36f), Circle(0.92f, 0.36f), Circle(0.919f, 0.4f));
            for (int leg = 0; leg < 3; leg++)
                mesh.Beam(new(Sin(leg * 2.1f) * 0.37f, 0.92f, Cos(leg * 2.1f) * 0.37f),
                    new(Sin(leg * 2.1f) * 0.05f, 0.45f, Cos(leg * 2.1f) * 0.05f), 0.018f, 0.018f);
        }, Walnut, gloss: 0.5f)
        .Add(Surfaces.Smooth, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(0.4f) * Matrix4x4.CreateTranslation(0, 0.95f, 0);
            mesh.Ball(Vector3.Zero, new(0.33f), 22);
            mesh.Tint = Colours.Rgb(0xC8A868);
            for (int land = 0; land < 9; land++)
            {
                float longitude = land * 2.4f, latitude = (model.RandomValue(land) - 0.5f) * 1.9f;
                Vector3 direction = new(Cos(latitude) * Sin(longitude), Sin(latitude), Cos(latitude) * Cos(longitude));
                mesh.Ball(direction * 0.26f, new(0.085f + 0.04f * model.RandomValue(land, 1)), 9);
            }
        }, 0x4A7A98, gloss: 0.7f).Shadow(0.4f);
}
