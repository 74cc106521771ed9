using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the mine of Stoneheart.</summary>
static class MineThings
{
    static readonly Vector3 Lamplight = Colours.Linear(0xFFC070);
    const int Iron = 0x6A625C;

    /// <summary>A cage on a chain, with room for a bell on top.</summary>
    public static void Lift(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(x * 1.25f, 0.85f, z * 1.25f), new(0.07f, 0.85f, 0.07f));
            foreach (float height in (float[])[0.08f, 1.66f])
                foreach (int side in BothSides)
                {
                    mesh.Box(new(0, height, side * 1.25f), new(1.32f, 0.06f, 0.08f));
                    mesh.Box(new(side * 1.25f, height, 0), new(0.08f, 0.06f, 1.32f));
                }
            for (int bar = -3; bar <= 3; bar++)
                foreach (int side in BothSides)
                {
                    mesh.Box(new(bar * 0.36f, 0.85f, side * 1.25f), new(0.02f, 0.8f, 0.02f));
                    mesh.Box(new(side * 1.25f, 0.85f, bar * 0.36f), new(0.02f, 0.8f, 0.02f));
                }
            foreach (int side in BothSides)
                mesh.Beam(new(side * 1.25f, 1.7f, 0), new(0, 3.5f, 0), 0.045f, 0.045f);
            for (int link = 0; link < 40; link++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(link % 2 * PI / 2) * Matrix4x4.CreateTranslation(0, 3.6f + link * 0.2f, 0);
                foreach (int edge in BothSides)
                    mesh.Box(new(edge * 0.07f, 0, 0), new(0.025f, 0.13f, 0.025f));
            }
        }, Iron, 0.75f)
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 0.1f, 0), new(1.22f, 0.05f, 1.22f), 0.5f), 0x9A8068, 0.2f)
        .Shadow(1.8f);

    /// <summary>A bell as large as a barrel. Its origin is in the middle of the bell.</summary>
    public static void LunchBell(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh => mesh.Loft(24, 1, Round(-0.62f, 0.62f), Round(-0.56f, 0.6f), Round(-0.1f, 0.45f), Round(0.35f, 0.38f), Round(0.56f, 0.26f), Round(0.64f, 0.02f)), 0x7C9A70, 0.9f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(24, 1, Round(-0.44f, 0.575f), Round(-0.4f, 0.6f), Round(-0.36f, 0.55f));
            mesh.Loft(12, 1, Round(0.62f, 0.1f), Round(0.8f, 0.08f), Round(1.15f, 0.03f));
            mesh.Ball(new(0, -0.68f, 0), new(0.12f), 10);
        }, 0xB89A58, 0.9f)
        .Light(new(0, 0.2f, 0), Lamplight * 1.2f, 5);

    /// <summary>Bars from the floor to the ceiling.</summary>
    public static void Bars(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        for (int bar = -7; bar <= 7; bar++)
        {
            mesh.Transform = Matrix4x4.CreateTranslation(bar * 0.39f, 0, 0);
            mesh.Loft(6, 1, Round(-0.1f, 0.035f), Round(4.9f, 0.03f), Round(4.91f, 0.005f));
        }
        mesh.Transform = Matrix4x4.Identity;
        foreach (float height in (float[])[0.5f, 3.4f])
            mesh.Box(new(0, height, 0), new(3, 0.045f, 0.05f));
    }, Iron, 0.75f);

    /// <summary>A cart on rails. Variant 1 has fallen over and blocks the way, 2 has a tree growing in it.</summary>
    public static void OreCart(ModelBuilder model)
    {
        Matrix4x4 pose = model.Variant == 1 ? Matrix4x4.CreateTranslation(0, -0.75f, 0) * Matrix4x4.CreateRotationZ(1.45f) * Matrix4x4.CreateTranslation(0, 0.8f, 0) : Matrix4x4.Identity;
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateRotationY(PI / 4) * Matrix4x4.CreateScale(0.62f, 1, 0.85f) * pose;   // sides parallel to the rails
                mesh.Loft(4, 0.5f, Round(0.42f, 1.55f), Round(1.35f, 2f), Round(1.36f, 1.85f), Round(0.55f, 1.4f), Round(0.54f, 0.02f));
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                    {
                        mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(x * 0.6f, 0.26f, z * 0.5f) * pose;
                        mesh.Loft(14, 1, Round(-0.05f, 0.02f), Round(-0.05f, 0.26f), Round(0.05f, 0.26f), Round(0.05f, 0.02f));
                    }
            }, 0x8A7468, 0.55f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int stone = 0; stone < 12; stone++)
                {
                    float x = (model.Chance(stone) - 0.5f) * 0.8f, z = (model.Chance(stone, 1) - 0.5f) * 1.5f;
                    mesh.Rock(model.Variant == 1 ? new(-1.2f - 0.9f * model.Chance(stone), 0.16f, z * 1.6f) : new(x, 1.2f, z),
                        new Vector3(0.3f, 0.24f, 0.28f) * (0.6f + 0.7f * model.Chance(stone, 2)), stone + 3, 9);
                }
            }, model.Variant == 2 ? 0x6A5844 : 0xA8A0A0, 0.3f);
        if (model.Variant != 1)
            model.Add(Surfaces.Metal, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * 0.6f, 0.03f, 0), new(0.04f, 0.04f, 2.9f));
            }, Iron, 0.8f)
            .Add(Surfaces.Wood, mesh =>
            {
                for (int sleeper = -2; sleeper <= 2; sleeper++)
                    mesh.Box(new(0, 0, sleeper * 1.15f), new(1, 0.03f, 0.12f), 0.5f);
            }, 0x8A7260, 0.1f);
        if (model.Variant == 2)
            model.Add(Surfaces.Bark, mesh =>
                {
                    mesh.Loft(8, 0.6f, Round(1, 0.12f), Round(2.4f, 0.08f, 0.1f, 0.1f), Round(3.4f, 0.02f, 0.1f, 0.25f));
                    for (int branch = 0; branch < 6; branch++)
                        mesh.Beam(new(0.1f, 2 + branch * 0.2f, 0.08f), new(Sin(branch * 2.4f) * 0.9f, 2.7f + branch * 0.2f, Cos(branch * 2.4f) * 0.9f), 0.025f, 0.025f);
                }, 0xC8C0B8)
                .Add(Surfaces.Leaf, mesh =>
                {
                    for (int tuft = 0; tuft < 16; tuft++)
                        mesh.Ball(new(Sin(tuft * 2.4f) * 0.85f, 2.6f + 0.09f * tuft, Cos(tuft * 2.4f) * 0.85f), new Vector3(0.42f, 0.28f, 0.42f) * (0.7f + 0.5f * model.Chance(tuft)), 8);
                }, 0x6E8A3C, 0.1f);
        model.Shadow(1.4f);
    }

    /// <summary>A table with nine bowls of soup and nine spoons.</summary>
    public static void LunchTable(ModelBuilder model)
    {
        const float Half = 2.3f, Top = 0.95f;
        model.Add(Surfaces.Wood, mesh =>
            {
                for (int board = -1; board <= 1; board++)
                    mesh.Box(new(0, Top, board * 0.3f), new(Half, 0.04f, 0.14f), 0.5f);
                foreach (int x in BothSides)
                {
                    foreach (int z in BothSides)
                        mesh.Beam(new(x * 1.9f, 0, z * 0.42f), new(x * 1.8f, Top, -z * 0.2f), 0.05f, 0.05f);
                    mesh.Box(new(x > 0 ? -0.4f : 0, 0.5f, x * 0.85f), new(x > 0 ? 1.6f : 2, 0.03f, 0.15f), 0.5f);
                    foreach (int end in BothSides)
                        mesh.Box(new(end * 1.5f - (x > 0 ? 0.4f : 0), 0.25f, x * 0.85f), new(0.05f, 0.25f, 0.12f));
                }
                mesh.Box(new(1.9f, 0.5f, 1.15f), new(0.22f, 0.03f, 0.22f));   // a chair that is pushed back
                mesh.Box(new(1.9f, 0.85f, 1.35f), new(0.22f, 0.35f, 0.03f));
                mesh.Box(new(1.9f, 0.25f, 1.15f), new(0.2f, 0.25f, 0.2f), 1, 0.9f);
            }, 0xA88A6C, 0.2f)
            .Add(Surfaces.Metal, mesh => Lay((at, way) =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(at);
                mesh.Loft(14, 1, Round(0, 0.09f), Round(0.09f, 0.17f), Round(0.09f, 0.15f), Round(0.03f, 0.06f));
                mesh.Beam(new(0.22f, 0.01f, 0), new(0.24f, 0.01f, 0.2f * way), 0.012f, 0.005f);
            }), 0xB8B0A8, 0.8f)
            .Add(Surfaces.Skin, mesh => Lay((at, _) =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(at);
                mesh.Loft(12, 1, Round(0.06f, 0.14f), Round(0.065f, 0.01f));
            }), 0x565A60, 0.5f)
            .Shadow(1.9f);

        static void Lay(Action<Vector3, int> bowl)
        {
            for (int guest = 0; guest < 9; guest++)
                bowl(new((guest / 2 - 2) * 0.92f + (guest % 2) * 0.4f, Top + 0.04f, guest % 2 == 0 ? 0.24f : -0.24f), guest % 2 == 0 ? 1 : -1);
        }
    }

    /// <summary>Ten hooks with nine helmets.</summary>
    public static void HelmetHooks(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 2.1f, ModelBuilder.Wall + 0.05f), new(2.4f, 0.1f, 0.04f), 0.5f), 0xA08468, 0.2f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int hook = 0; hook < 10; hook++)
                mesh.Beam(new((hook - 4.5f) * 0.5f, 2.08f, ModelBuilder.Wall + 0.06f), new((hook - 4.5f) * 0.5f, 2.14f, ModelBuilder.Wall + 0.24f), 0.014f, 0.014f);
        }, Iron, 0.8f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int helmet = 0; helmet < 9; helmet++)
            {
                mesh.Transform = Matrix4x4.CreateRotationX(0.5f) * Matrix4x4.CreateTranslation((helmet - 4.5f) * 0.5f, 1.84f, ModelBuilder.Wall + 0.24f);
                mesh.Loft(14, 1, Oval(0, 0.2f, 0.24f), Oval(0.02f, 0.16f, 0.19f), Oval(0.12f, 0.14f, 0.16f), Oval(0.2f, 0.02f, 0.02f));
            }
        }, 0xC89A50, 0.6f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int helmet = 0; helmet < 9; helmet++)
                mesh.Ball(new((helmet - 4.5f) * 0.5f, 1.96f, ModelBuilder.Wall + 0.45f), new(0.045f), 8);
        }, 0xF0E0C0, 0.8f, glow: 0.3f);

    /// <summary>A lamp on a long cable.</summary>
    public static void ShaftLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 3, 0), new(0.015f, 3, 0.015f));
            mesh.Loft(12, 1, Round(0, 0.34f), Round(0.18f, 0.1f), Round(0.25f, 0.03f));
        }, Iron, 0.7f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, -0.04f, 0), new(0.13f), 10), 0xFFC070, 0.1f, glow: 5)
        .Emit(ParticleRecipes.LampGlow, Vector3.Zero)
        .Light(new(0, -0.4f, 0), Lamplight * 9, 14);

    public static void MinersLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Beam(new(0, 2.65f, ModelBuilder.Wall), new(0, 2.68f, ModelBuilder.Wall + 0.3f), 0.02f, 0.02f);
            mesh.Transform = Matrix4x4.CreateTranslation(0, 2.25f, ModelBuilder.Wall + 0.28f);
            mesh.Loft(12, 1, Round(-0.2f, 0.13f), Round(-0.13f, 0.13f), Round(-0.12f, 0.02f));
            mesh.Loft(12, 1, Round(0.16f, 0.12f), Round(0.26f, 0.06f), Round(0.3f, 0.02f));
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(x * 0.08f, 0.02f, z * 0.08f), new(0.01f, 0.16f, 0.01f));
        }, 0x9A7A48, 0.85f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.24f, ModelBuilder.Wall + 0.28f), new(0.065f, 0.1f, 0.065f), 10), 0xFFC070, 0.1f, glow: 4)
        .Emit(ParticleRecipes.LampGlow, new(0, 2.3f, ModelBuilder.Wall + 0.3f))
        .Light(new(0, 2.3f, ModelBuilder.Wall + 0.65f), Lamplight * 6.5f, 13);
}
