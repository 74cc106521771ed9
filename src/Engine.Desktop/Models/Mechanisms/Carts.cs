using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Carts, trolleys and the lift of the mine.</summary>
static class Carts
{
    static readonly float[] trayHeights = [0.4f, 0.82f, 1.26f];

    public static void Cart(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.72f, 0), new(0.62f, 0.05f, 1.1f));
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.64f, 0.94f, 0), new(0.03f, 0.2f, 1.1f));
                mesh.Beam(new(side * 0.4f, 0.7f, 1), new(side * 0.34f, 0.28f, 2.5f), 0.04f, 0.04f);
                mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(side * 0.78f, 0.55f, -0.1f);
                mesh.Loft(18, 1, Circle(-0.04f, 0.55f), Circle(0.04f, 0.55f), Circle(0.04f, 0.46f), Circle(-0.04f, 0.46f), Circle(-0.041f, 0.55f));
                for (int spoke = 0; spoke < 5; spoke++)
                {
                    mesh.Transform = Matrix4x4.CreateRotationX(spoke * PI / 5) * Matrix4x4.CreateTranslation(side * 0.78f, 0.55f, -0.1f);
                    mesh.Box(Vector3.Zero, new(0.02f, 0.5f, 0.03f));
                }
                mesh.Transform = Matrix4x4.Identity;
            }
        }, 0xB09478, gloss: 0.2f)
        .Add(Surfaces.Cloth, mesh =>
        {
            for (int sack = 0; sack < 5; sack++)
                mesh.Ball(new((sack % 2 - 0.5f) * 0.6f, 0.95f, (sack / 2 - 0.8f) * 0.6f), new(0.3f, 0.26f, 0.3f), 9);
        }, 0xC8B08C, gloss: 0.1f)
        .Shadow(1.2f);

    /// <summary>Six metres of track, in the gauge of the ore cart.</summary>
    public static void Rails(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
                for (int piece = 0; piece < 6; piece++)
                    mesh.Box(new(side * 0.6f, 0.03f, piece - 2.5f), new(0.04f, 0.04f, 0.5f));
        }, ModelColours.Iron, gloss: 0.8f);
        model.Add(Surfaces.Wood, mesh =>
        {
            for (int sleeper = 0; sleeper < 6; sleeper++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(0.14f * (model.RandomValue(sleeper) - 0.5f));
                mesh.Box(new(0, 0, sleeper - 2.5f), new(1, 0.03f, 0.12f), 0.5f);
            }
        }, 0x8A7260, gloss: 0.1f);
    }

    /// <summary>A cart on rails. Variant 1 has fallen over and blocks the way, 2 has a tree growing in it.</summary>
    public static void OreCart(ModelBuilder model)
    {
        Matrix4x4 pose = model.Variant == 1
            ? Matrix4x4.CreateTranslation(0, -0.75f, 0) * Matrix4x4.CreateRotationZ(1.45f) * Matrix4x4.CreateTranslation(0, 0.8f, 0)
            : Matrix4x4.Identity;
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateRotationY(PI / 4) * Matrix4x4.CreateScale(0.62f, 1, 0.85f) * pose;   // sides parallel to the rails
                mesh.Loft(4, 0.5f, Circle(0.42f, 1.55f), Circle(1.35f, 2f), Circle(1.36f, 1.85f), Circle(0.55f, 1.4f), Circle(0.54f, 0.02f));
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                    {
                        mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(x * 0.6f, 0.26f, z * 0.5f) * pose;
                        mesh.Loft(14, 1, Circle(-0.05f, 0.02f), Circle(-0.05f, 0.26f), Circle(0.05f, 0.26f), Circle(0.05f, 0.02f));
                    }
            }, 0x8A7468, gloss: 0.55f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int stone = 0; stone < 12; stone++)
                {
                    float x = (model.RandomValue(stone) - 0.5f) * 0.8f, z = (model.RandomValue(stone, 1) - 0.5f) * 1.5f;
                    mesh.Rock(model.Variant == 1 ? new(-1.2f - 0.9f * model.RandomValue(stone), 0.16f, z * 1.6f) : new(x, 1.2f, z),
                        new Vector3(0.3f, 0.24f, 0.28f) * (0.6f + 0.7f * model.RandomValue(stone, 2)), stone + 3, 9);
                }
            }, model.Variant == 2 ? 0x6A5844 : 0xA8A0A0, gloss: 0.3f);
        if (model.Variant != 1)
            model.Add(Surfaces.Metal, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * 0.6f, 0.03f, 0), new(0.04f, 0.04f, 2.9f));
            }, ModelColours.Iron, gloss: 0.8f)
            .Add(Surfaces.Wood, mesh =>
            {
                for (int sleeper = -2; sleeper <= 2; sleeper++)
                    mesh.Box(new(0, 0, sleeper * 1.15f), new(1, 0.03f, 0.12f), 0.5f);
            }, 0x8A7260, gloss: 0.1f);
        if (model.Variant == 2)
            model.Add(Surfaces.Bark, mesh =>
                {
                    mesh.Loft(8, 0.6f, Circle(1, 0.12f), Circle(2.4f, 0.08f, 0.1f, 0.1f), Circle(3.4f, 0.02f, 0.1f, 0.25f));
                    for (int branch = 0; branch < 6; branch++)
                        mesh.Beam(new(0.1f, 2 + branch * 0.2f, 0.08f),
                            new(Sin(branch * 2.4f) * 0.9f, 2.7f + branch * 0.2f, Cos(branch * 2.4f) * 0.9f), 0.025f, 0.025f);
                }, 0xC8C0B8)
                .Add(Surfaces.Leaf, mesh =>
                {
                    for (int tuft = 0; tuft < 16; tuft++)
                        mesh.Ball(new(Sin(tuft * 2.4f) * 0.85f, 2.6f + 0.09f * tuft, Cos(tuft * 2.4f) * 0.85f),
                            new Vector3(0.42f, 0.28f, 0.42f) * (0.7f + 0.5f * model.RandomValue(tuft)), 8);
                }, 0x6E8A3C, gloss: 0.1f);
        model.Shadow(1.4f);
    }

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
        }, ModelColours.Iron, gloss: 0.75f)
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 0.1f, 0), new(1.22f, 0.05f, 1.22f), 0.5f), 0x9A8068, gloss: 0.2f)
        .Shadow(1.8f);

    /// <summary>Forty cups on three trays.</summary>
    public static void Trolley(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
            {
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                    {
                        mesh.Box(new(x * 0.72f, 0.7f, z * 0.34f), new(0.02f, 0.6f, 0.02f));
                        mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(x * 0.72f, 0.09f, z * 0.34f);
                        mesh.Loft(12, 1, Circle(-0.02f, 0.01f), Circle(-0.02f, 0.09f), Circle(0.02f, 0.09f), Circle(0.02f, 0.01f));
                        mesh.Transform = Matrix4x4.Identity;
                    }
                foreach (float tray in trayHeights)
                    mesh.Box(new(0, tray, 0), new(0.78f, 0.018f, 0.38f));
                mesh.Beam(new(0.74f, 1.3f, -0.34f), new(0.98f, 1.42f, -0.34f), 0.02f, 0.02f);
                mesh.Beam(new(0.74f, 1.3f, 0.34f), new(0.98f, 1.42f, 0.34f), 0.02f, 0.02f);
                mesh.Beam(new(0.98f, 1.42f, -0.36f), new(0.98f, 1.421f, 0.36f), 0.025f, 0.025f);
            }, 0xC8CCC8, gloss: 0.9f)
            .Add(Surfaces.Smooth, mesh =>
            {
                for (int cup = 0; cup < 40; cup++)
                {
                    int tray = cup < 14 ? 0 : cup < 27 ? 1 : 2, slot = cup - (tray == 0 ? 0 : tray == 1 ? 14 : 27);
                    mesh.Transform = Matrix4x4.CreateTranslation((slot % 7 - 3) * 0.2f, trayHeights[tray] + 0.02f, (slot / 7 - 0.5f) * 0.3f);
                    mesh.Loft(8, 1, Circle(0, 0.04f), Circle(0.1f, 0.075f), Circle(0.1f, 0.06f), Circle(0.03f, 0.01f));
                }
            }, 0xF8F8F4, gloss: 0.7f)
            .Shadow(0.9f);
    }
}
