using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Objects that are part of the house from the start, and the ring around a piece that the player is placing.</summary>
static class HomeFixtures
{
    /// <summary>A golden ring, with an arrow for each direction in which the piece can move.</summary>
    public static void PlaceRing(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        const float Radius = 0.95f;
        mesh.Loft(44, 1, Circle(0, Radius), Circle(0.008f, Radius), Circle(0.008f, Radius - 0.06f), Circle(0, Radius - 0.06f));
        mesh.Loft(44, 1, Circle(0, Radius - 0.1f), Circle(0.006f, Radius - 0.1f), Circle(0.006f, Radius - 0.12f), Circle(0, Radius - 0.12f));
        for (int direction = 0; direction < 4; direction++)
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2)
                * Matrix4x4.CreateTranslation(0, 0.005f, Radius + 0.12f) * Matrix4x4.CreateRotationY(direction * PI / 2);
            mesh.Box(Vector3.Zero, new(0.13f, 0.09f, 0.005f), 1, taper: 0.02f);
        }
    }, 0xFFC858, gloss: 0.2f, glow: 1.4f);

    /// <summary>Shows that something is ready to be collected.</summary>
    public static void ReadyGlint(ModelBuilder model) =>
        model.Emit(ParticleRecipes.Sparkle with { StartSpread = 0.35f, PerSecond = 4 }, new(0, 0.05f, 0));

    public static void Hearth(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, mesh =>
        {
            mesh.Box(new(0, 0.07f, 0.5f), new(1.75f, 0.07f, 0.85f), 0.25f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.6f, 1.1f, 0), new(0.2f, 1.1f, 0.48f), 0.25f);
            mesh.Box(new(0, 2.3f, 0.02f), new(1.85f, 0.16f, 0.54f), 0.25f);
            mesh.Box(new(0, 3.6f, -0.14f), new(1.2f, 1.2f, 0.34f), 0.25f, taper: 0.8f);
            mesh.Box(new(0, 1.1f, 0), new(1.45f, 1.1f, 0.08f), 0.25f);
        }, 0xB09080, gloss: 0.15f);

    /// <summary>Dark water in a ring of stones, reeds on one side.</summary>
    public static void Pond(ModelBuilder model) => model
        .Add(Surfaces.Water, mesh => mesh.Loft(28, 0.5f, Circle(0.05f, 2.35f), Circle(0.06f, 0.01f)), 0x90A8B0, gloss: 1)
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 26; stone++)
                mesh.Rock(new(Sin(stone * Tau / 26) * 2.42f, 0.05f, Cos(stone * Tau / 26) * 2.42f),
                    new Vector3(0.3f, 0.15f, 0.26f) * (0.8f + 0.5f * model.RandomValue(stone)), stone, 9);
        }, 0x8A9090, gloss: 0.5f)
        .Add(Surfaces.Leaf, mesh =>
        {
            for (int reed = 0; reed < 50; reed++)
            {
                float angle = 2.2f + model.RandomValue(reed) * 1.7f,
                    distance = 1.7f + 0.55f * model.RandomValue(reed, 1), height = 0.6f + 0.8f * model.RandomValue(reed, 2);
                Vector3 root = new(Sin(angle) * distance, 0, Cos(angle) * distance);
                mesh.Beam(root,
                    root + new Vector3(0.25f * (model.RandomValue(reed, 3) - 0.5f), height, 0.25f * (model.RandomValue(reed, 4) - 0.5f)), 0.013f, 0.018f);
            }
            for (int lily = 0; lily < 5; lily++)
                mesh.Ball(new(Sin(lily * 1.1f + 4) * 1.3f, 0.075f, Cos(lily * 1.1f + 4) * 1.2f), new(0.2f, 0.008f, 0.2f), 9);
        }, 0x4A6A3A, gloss: 0.3f)
        .Emit(ParticleRecipes.Glitter with { StartSpread = 1.5f, PerSecond = 4 }, new(0, 0.1f, 0));

    public static void GoldFish(ModelBuilder model) => model.Add(Surfaces.Smooth, mesh =>
    {
        mesh.Ball(Vector3.Zero, new(0.05f, 0.05f, 0.15f), 10);
        mesh.Beam(new(0, 0, -0.12f), new(0, 0, -0.26f), 0.008f, 0.05f);
    }, 0xF08830, gloss: 1, glow: 0.5f);

    /// <summary>Three metres of low fence. In variant 1, a board is missing.</summary>
    public static void LowFence(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        for (int board = 0; board < 11; board++)
            if (model.Variant != 1 || board != 6)
                mesh.Box(new((board - 5) * 0.28f, 0.42f + 0.04f * model.RandomValue(board), 0.03f), new(0.07f, 0.42f, 0.016f), 0.5f, taper: 0.9f);
        foreach (float height in (float[])[0.25f, 0.62f])
            mesh.Box(new(0, height, 0), new(1.5f, 0.04f, 0.02f));
    }, 0xA8A49C, gloss: 0.15f);

    public static void StumpWithLetter(ModelBuilder model) => model
        .Add(Surfaces.Bark, mesh => mesh.Loft(14, 1.5f, Circle(-0.1f, 0.5f), Circle(0.1f, 0.38f), Circle(0.48f, 0.34f)), 0x8A7860, gloss: 0.1f)
        .Add(Surfaces.Wood, mesh => mesh.Loft(14, 0.6f, Circle(0.47f, 0.34f), Circle(0.48f, 0.01f)), 0xD0A878, gloss: 0.1f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationY(0.4f) * Matrix4x4.CreateTranslation(0, 0.49f, 0.04f);
            mesh.Box(Vector3.Zero, new(0.13f, 0.004f, 0.18f));
            mesh.Tint = Colours.Rgb(0x4A3A2C);
            for (int line = 0; line < 6; line++)
                mesh.Box(new(0, 0.005f, -0.13f + line * 0.05f), new(0.1f - 0.02f * (line % 3), 0.001f, 0.006f));
        }, 0xECE0C4)
        .Shadow(0.5f);

    /// <summary>A name board on two chains.</summary>
    public static void NameBoard(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0, 0.06f), new(0.62f, 0.24f, 0.03f));
            foreach (int side in BothSides)
                mesh.Box(new(0, side * 0.22f, 0.09f), new(0.64f, 0.025f, 0.02f));
        }, 0xA87C50, gloss: 0.35f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                for (int link = 0; link < 6; link++)
                    mesh.Box(new(side * 0.48f, 0.28f + link * 0.07f, 0.06f), link % 2 == 0 ? new(0.02f, 0.042f, 0.006f) : new(0.006f, 0.042f, 0.02f));
                mesh.Ball(new(side * 0.48f, 0.7f, 0.03f), new(0.035f), 7);
            }
            for (int letter = 0; letter < 8; letter++)
                mesh.Box(new((letter - 3.5f) * 0.12f, 0.01f * (letter % 3), 0.095f), new(0.03f, 0.07f - 0.015f * (letter % 2), 0.006f));
        }, 0xC89848, gloss: 0.8f, position: new(0, 0, ModelBuilder.WallZ));

    public static void PencilMarks(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        foreach (float height in (float[])[-0.5f, -0.36f, -0.24f, 0.55f])
        {
            mesh.Box(new(0, height, 0.012f), new(0.11f, 0.007f, 0.002f));
            mesh.Box(new(0.2f, height + 0.01f, 0.012f), new(0.05f, 0.016f, 0.002f));
        }
    }, 0x3A342E, gloss: 0, position: new(0, 0, ModelBuilder.WallZ));

    /// <summary>A nail, and a pale square below it where a picture hung.</summary>
    public static void NailInWall(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, -0.32f, 0.008f), new(0.3f, 0.24f, 0.003f)), 0xE8DCC0, gloss: 0, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Metal, mesh => mesh.Beam(new(0, 0, 0), new(0, 0.015f, 0.07f), 0.01f, 0.01f), 0x6A6460, gloss: 0.7f,
            position: new(0, 0, ModelBuilder.WallZ));

    /// <summary>A map with the route of the party, marked by pins.</summary>
    public static void WallMap(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 0, 0.025f), new(0.85f, 0.58f, 0.012f)), 0xD8C090, gloss: 0.1f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(0, side * 0.6f, 0.04f), new(0.95f, 0.035f, 0.035f));
        }, 0x7A5238, gloss: 0.4f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Plain, mesh =>
        {
            Vector2[] route = [new(-0.6f, -0.35f), new(-0.42f, -0.1f), new(-0.2f, -0.2f),
                new(0.02f, 0.05f), new(0.2f, -0.08f), new(0.42f, 0.12f), new(0.6f, 0.36f)];
            for (int stop = 0; stop + 1 < route.Length; stop++)
                mesh.Beam(new(route[stop], 0.039f), new(route[stop + 1], 0.039f), 0.012f, 0.002f);
            foreach (Vector2 stop in route)
                mesh.Ball(new(stop, 0.05f), new(0.03f, 0.03f, 0.02f), 7);
            mesh.Tint = Colours.Rgb(0x5A6A4A);
            for (int fir = 0; fir < 14; fir++)
                mesh.Box(new((model.RandomValue(fir) - 0.5f) * 1.5f, (model.RandomValue(fir, 1) - 0.5f) * 0.95f, 0.039f),
                    new(0.022f, 0.035f, 0.002f), 1, taper: 0.1f);
        }, 0xB03828, gloss: 0.2f, position: new(0, 0, ModelBuilder.WallZ));

    /// <summary>A sword in front of a shield.</summary>
    public static void HungSword(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Sheet(12, 10, (u, v) =>
        {
            float x = 2 * u - 1, width = 0.36f * Sqrt(Math.Max(0, v < 0.55f ? v / 0.55f * (2 - v / 0.55f) : 1));
            return new(x * width, v * 0.95f - 0.5f, 0.09f - 0.05f * x * x);
        }, (u, v) => new(u, v), brightness: (u, v) => u < 0.5f == v < 0.5f ? 1 : 0.5f), 0xA83A34, gloss: 0.5f, isTwoSided: true)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(0.75f) * Matrix4x4.CreateTranslation(0, 0, 0.13f);
            mesh.Box(new(0, 0.14f, 0), new(0.04f, 0.6f, 0.01f), 0.5f, taper: 0.75f);
            mesh.Box(new(0, -0.47f, 0), new(0.16f, 0.022f, 0.025f));
            mesh.Box(new(0, -0.58f, 0), new(0.022f, 0.1f, 0.022f));
            mesh.Ball(new(0, -0.7f, 0), new(0.045f), 8);
        }, 0xC8C8CC, gloss: 1);
}
