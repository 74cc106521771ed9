using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the lava cavern.</summary>
static class CavernThings
{
    static readonly Vector3 Lavalight = Colours.Linear(0xFF5A1E);
    const float Half = Cell.Size / 2;

    /// <summary>A cell of lava: dark crust with glowing cracks, and a few plates that lie on top.</summary>
    public static void Lava(ModelBuilder model)
    {
        AddGlow(model);
        model.Add(Surfaces.Rock, mesh =>
        {
            for (int plate = 0; plate < 3; plate++)
            {
                float size = 0.25f + 0.6f * model.Chance(plate, 1) * model.Chance(plate, 5), way = 6 * model.Chance(plate, 2);
                mesh.Transform = Matrix4x4.CreateRotationZ(0.08f + 0.1f * model.Chance(plate, 6)) * Matrix4x4.CreateRotationY(way)
                    * Matrix4x4.CreateTranslation(5 * (model.Chance(plate, 3) - 0.5f), 0.05f, 5 * (model.Chance(plate, 4) - 0.5f));
                mesh.Rock(Vector3.Zero, new(size, 0.08f, size * 0.8f), plate + model.Variant * 31, 10);
            }
        }, 0x1A1514, 0.5f)
        .Light(new(0, 1, 0), Lavalight * 5, 10).Emit(ParticleRecipes.Ember, new(model.Chance(1) * 3 - 1.5f, 0.1f, model.Chance(2) * 3 - 1.5f));
    }

    static void AddGlow(ModelBuilder model) => model.Add(Surfaces.Lava, mesh =>
        mesh.Quad(new(-Half, 0.05f, Half), new(Half, 0.05f, Half), new(Half, 0.05f, -Half), new(-Half, 0.05f, -Half), Vector2.Zero, Vector2.One, 6, 6), 0xFFFFFF, 0.1f, glow: 2.4f);

    /// <summary>Slag at the edge of the lava. It lies along one side of a cell.</summary>
    public static void SlagKerb(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        for (int stone = 0; stone < 11; stone++)
            mesh.Rock(new((stone - 5) * 0.58f, 0.08f, 0.12f * Sin(stone * 2.1f + model.Variant)),
                new(0.42f, 0.2f + 0.14f * model.Chance(stone), 0.3f), stone + 5 + model.Variant, 9);
    }, 0x4C4040, 0.5f);

    /// <summary>A cell of a stone bridge over the lava, from north to south, with low rails.</summary>
    public static void LavaBridge(ModelBuilder model)
    {
        AddGlow(model);
        model.Add(Surfaces.Rock, mesh =>
            {
                for (int slab = 0; slab < 5; slab++)
                    mesh.Box(new(0.05f * Sin(slab * 2 + model.Variant), 0.1f, (slab - 2) * 1.2f), new(2.05f, 0.12f, 0.585f), 0.4f, 0.985f);
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 2.15f, 0.62f, 0), new(0.17f, 0.09f, Half), 0.5f);
                    for (int post = -2; post <= 2; post++)
                        mesh.Box(new(side * 2.15f, 0.3f, post * 1.2f), new(0.12f, 0.3f, 0.13f), 0.5f, 0.85f);
                }
            }, 0x8A7A74, 0.4f)
            .Light(new(-2.7f, 0.6f, 0), Lavalight * 2.4f, 8).Light(new(2.7f, 0.6f, 0), Lavalight * 2.4f, 8);
    }

    /// <summary>A stone slab with iron bands and a large seal. It blocks the whole way.</summary>
    public static void SealedTunnel(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Box(new(0, 2.3f, 0), new(2.7f, 2.3f, 0.3f), 0.4f, 0.95f);
            for (int stone = 0; stone < 16; stone++)
            {
                float turn = PI * stone / 15;
                mesh.Rock(new(Cos(turn) * 2.9f, 0.5f + Sin(turn) * 4.1f, 0.1f), new(0.62f, 0.55f, 0.6f), stone + 2, 9);
            }
        }, 0x9A8A84, 0.4f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (float height in (float[])[0.82f, 3.5f])
            {
                mesh.Box(new(0, height, 0.32f), new(2.66f, 0.14f, 0.04f));
                for (int rivet = -4; rivet <= 4; rivet++)
                    mesh.Ball(new(rivet * 0.58f, height, 0.37f), new(0.06f), 6);
            }
        }, 0x6A5E58, 0.75f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 1.95f, 0.32f);
            mesh.Loft(28, 1, Round(0, 0.92f), Round(0.07f, 0.9f), Round(0.1f, 0.77f), Round(0.05f, 0.7f), Round(0.06f, 0.01f));
            mesh.Transform = Matrix4x4.Identity;
            for (int ray = 0; ray < 8; ray++)
                mesh.Beam(new(Sin(ray * Tau / 8) * 0.2f, 1.95f + Cos(ray * Tau / 8) * 0.2f, 0.4f), new(Sin(ray * Tau / 8) * 0.66f, 1.95f + Cos(ray * Tau / 8) * 0.66f, 0.4f), 0.035f, 0.02f);
        }, 0xB08A48, 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            Chalk.Write(mesh, "VARNHOLT", new(0, 3.08f, 0.31f), new(0.28f, 0.26f));
            Chalk.Write(mesh, "CLOSED FROM INSIDE", new(0, 0.5f, 0.31f), new(0.19f, 0.22f), 0.018f);
        }, 0x1C1614, 0.1f)
        .Light(new(0, 1.6f, 1.6f), new Vector3(0.5f, 0.6f, 0.8f) * 2, 6);

    /// <summary>A calendar with 17 days crossed out.</summary>
    public static void Calendar(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0, ModelBuilder.Wall + 0.02f), new(0.4f, 0.5f, 0.015f)), 0xE4D8B8, 0.1f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.4f, ModelBuilder.Wall + 0.035f), new(0.4f, 0.09f, 0.008f)), 0xA03428, 0.1f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int day = 0; day < 30; day++)
            {
                Vector3 middle = new((day % 6 - 2.5f) * 0.125f, 0.2f - day / 6 * 0.13f, ModelBuilder.Wall + 0.04f);
                mesh.Box(middle, new(0.045f, 0.045f, 0.003f));
                if (day < 17)
                    foreach (int side in BothSides)
                        mesh.Beam(middle + new Vector3(-0.05f, side * 0.05f, 0.006f), middle + new Vector3(0.05f, side * -0.05f, 0.006f), 0.006f, 0.003f);
            }
        }, 0x6A5844, 0.1f);

    /// <summary>Two equal hammers on nails.</summary>
    public static void HungHammers(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.35f, 0.35f, ModelBuilder.Wall + 0.1f), new(side * 0.3f, -0.65f, ModelBuilder.Wall + 0.1f), 0.035f, 0.035f);
        }, 0xB08860, 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.35f, 0.4f, ModelBuilder.Wall + 0.12f), new(0.25f, 0.11f, 0.1f), 1, 0.9f);
                mesh.Box(new(side * 0.35f, 0.26f, ModelBuilder.Wall + 0.05f), new(0.02f, 0.02f, 0.08f));
            }
        }, 0xB080FF, 0.9f, glow: 0.5f)
        .Light(new(0, 0.2f, 0.2f), new Vector3(0.6f, 0.35f, 1) * 1.6f, 4);

    /// <summary>A coat on a nail, with a note in its pocket.</summary>
    public static void HungCoat(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0, ModelBuilder.Wall + 0.2f);
            mesh.Loft(18, 1, Oval(0.75f, 0.46f, 0.16f), Oval(1.3f, 0.36f, 0.14f), Oval(1.95f, 0.38f, 0.13f), Oval(2.12f, 0.16f, 0.09f), Oval(2.2f, 0.1f, 0.07f));
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.36f, 1.98f, 0), new(side * 0.5f, 1.15f, 0.02f), 0.09f, 0.07f);
        }, 0xB05038, 0.1f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0.12f, 1.75f, ModelBuilder.Wall + 0.34f), new(0.09f, 0.06f, 0.01f)), 0xF4EEDC, 0.1f, glow: 0.2f);

    /// <summary>A small fire in a crack of the ground.</summary>
    public static void FireCrack(ModelBuilder model) => model
        .Add(Surfaces.Ember, mesh =>
        {
            for (int piece = 0; piece < 5; piece++)
                mesh.Rock(new((piece - 2) * 0.32f, 0, 0.14f * Sin(piece * 2.3f + model.Variant)), new(0.24f, 0.05f, 0.12f), piece + 3, 7);
        }, 0xFF7030, 0.1f, glow: 2)
        .Emit(ParticleRecipes.Flame, new(0, 0.15f, 0)).Emit(ParticleRecipes.FlameCore, new(0, 0.1f, 0))
        .Light(new(0, 0.9f, 0), Lavalight * 3, 8);

    /// <summary>Tongue of a stone mouth. It is a separate model, so that it can move.</summary>
    public static void Tongue(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        mesh.Ball(new(0, 0, 0), new(0.17f, 0.05f, 0.36f), 12);
        mesh.Ball(new(0, -0.03f, 0.3f), new(0.14f, 0.06f, 0.12f), 10);
    }, 0xA86A5C, 0.6f);
}
