using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Targets, locks and statues that belong to puzzles.</summary>
static class Puzzles
{
    /// <summary>A white plate with a red ring, which the player hits with stones.</summary>
    public static void Target(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.55f, -0.55f, 0), new(-side * 0.55f, 0.55f, 0), 0.07f, 0.05f);
        }, 0x8A6A4C, gloss: 0.2f, position: new(0, 0, ModelBuilder.WallZ + 0.08f))
        .Add(Surfaces.Metal, Disc(0.62f, 0.16f), 0xE4DCD0, gloss: 0.6f)
        .Add(Surfaces.Plain, Disc(0.44f, 0.175f), 0xB02A24, gloss: 0.3f, glow: 0.25f)
        .Add(Surfaces.Metal, Disc(0.28f, 0.19f), 0xE4DCD0, gloss: 0.6f)
        .Add(Surfaces.Plain, Disc(0.12f, 0.205f), 0xB02A24, gloss: 0.3f, glow: 0.4f)
        .Light(new(0, 0, 0.4f), new Vector3(1, 0.8f, 0.6f) * 0.9f, 3);

    /// <summary>A disc that faces the room, this far in front of the wall.</summary>
    static Action<MeshBuilder> Disc(float radius, float distance) => mesh =>
    {
        mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0, ModelBuilder.WallZ + distance);
        mesh.Loft(24, 1, Circle(-0.02f, radius), Circle(0, radius), Circle(0.003f, 0.005f));
    };

    /// <summary>A skull with two empty eye sockets for gems.</summary>
    public static void SkullLock(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Ball(new(0, 0.12f, 0.02f), new(0.52f, 0.55f, 0.3f), 20);
            mesh.Ball(new(0, -0.3f, 0.1f), new(0.32f, 0.3f, 0.24f), 14);
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.36f, -0.1f, 0.12f), new(0.16f, 0.12f, 0.16f), 10);
        }, 0xD8CCA8, gloss: 0.35f, position: new(0, 0, ModelBuilder.WallZ + 0.1f))
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.2f, 0.06f, 0.25f), new(0.14f, 0.13f, 0.1f), 12);
            mesh.Ball(new(0, -0.15f, 0.32f), new(0.05f, 0.08f, 0.05f), 8);
            for (int tooth = -3; tooth <= 3; tooth++)
                mesh.Beam(OnJaw(tooth * 0.065f, -0.34f), OnJaw(tooth * 0.065f, -0.5f), 0.006f, 0.012f);
        }, 0x100C0C, gloss: 0.1f, position: new(0, 0, ModelBuilder.WallZ + 0.1f))
        .Light(new(0, 0, 0.5f), new Vector3(1, 0.9f, 0.7f) * 1.1f, 3);

    static Vector3 OnJaw(float x, float y)
    {
        Vector3 centre = new(0, -0.3f, 0.1f), radius = new(0.32f, 0.3f, 0.24f);
        float aside = (x - centre.X) / radius.X, up = (y - centre.Y) / radius.Y;
        return new(x, y, centre.Z + radius.Z * Sqrt(1 - aside * aside - up * up));
    }

    /// <summary>Variant 0 is a ruby, others are sapphires.</summary>
    public static void EyeGem(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh => mesh.Ball(Vector3.Zero, new(0.12f, 0.12f, 0.09f), 8), model.Variant == 0 ? 0xFF2038 : 0x2860FF, gloss: 1, glow: 0.7f);

    /// <summary>Statue of a woman with one hand behind her ear. A long braid marks her back, so that players always see where she looks.</summary>
    public static void Listener(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Loft(28, 0.5f, Circle(0, 0.8f), Circle(0.16f, 0.78f), Circle(0.2f, 0.62f), Circle(0.3f, 0.6f), Circle(0.31f, 0.01f));
            mesh.Loft(18, 0.5f, Oval(0.3f, 0.46f, 0.42f), Oval(0.9f, 0.33f, 0.3f), Oval(1.5f, 0.25f, 0.2f), Oval(1.75f, 0.3f, 0.2f),
                Oval(2.02f, 0.33f, 0.19f), Oval(2.12f, 0.12f, 0.11f), Oval(2.26f, 0.1f, 0.1f));
            mesh.Ball(new(0, 2.42f, 0.03f), new(0.19f, 0.24f, 0.21f), 16, 0.5f);
            mesh.Ball(new(0, 2.5f, -0.06f), new(0.22f, 0.21f, 0.2f), 14, 0.5f);
            mesh.Ball(new(0, 2.4f, 0.24f), new(0.035f, 0.05f, 0.05f), 8);
            mesh.Beam(new(-0.32f, 1.98f, 0), new(-0.52f, 2.02f, 0.18f), 0.09f, 0.08f);   // towards the ear
            mesh.Beam(new(-0.52f, 2.0f, 0.18f), new(-0.27f, 2.42f, 0.1f), 0.07f, 0.07f);
            mesh.Ball(new(-0.25f, 2.45f, 0.07f), new(0.05f, 0.12f, 0.09f), 8);
            mesh.Beam(new(0.32f, 1.98f, 0), new(0.36f, 1.35f, 0.1f), 0.09f, 0.08f);
            for (int knot = 0; knot < 8; knot++)
                mesh.Ball(new(0, 2.32f - knot * 0.14f, -0.25f - 0.03f * Sin(knot)), new Vector3(0.09f, 0.09f, 0.08f) * (1 - knot * 0.05f), 8);
        }, 0xD4D8DC, gloss: 0.4f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int scratch = 0; scratch < 5; scratch++)
                mesh.Loft(24, 1,
                    Circle(0.012f, 0.9f + scratch * 0.05f), Circle(0.016f, 0.9f + scratch * 0.05f), Circle(0.016f, 0.89f + scratch * 0.05f));
        }, 0x2A2C30, gloss: 0.1f)
        .Shadow(1);
}
