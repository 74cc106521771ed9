using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for inhabited villages.</summary>
static class VillageThings
{
    public static void LampPost(ModelBuilder model)
    {
        Vector3 lantern = new(0.55f, 2.5f, 0);
        model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, 1.4f, 0), new(0.08f, 1.65f, 0.08f));
                mesh.Box(new(0.28f, 2.95f, 0), new(0.36f, 0.05f, 0.05f));
                mesh.Beam(new(0, 2.5f, 0), new(0.4f, 2.92f, 0), 0.035f, 0.035f);
            }, 0xA89078, 0.15f)
            .Add(Surfaces.Metal, BuildCage, 0x403A36, 0.7f, at: lantern)
            .Add(Surfaces.Plain, mesh => BuildPanes(mesh), 0xFFC060, 0.1f, glow: 4, at: lantern)
            .Emit(ParticleRecipes.LampGlow, lantern + new Vector3(0, 0.14f, 0))
            .Light(lantern + new Vector3(0, -0.25f, 0), new Vector3(1, 0.56f, 0.22f) * 7, 11);
    }

    public static void BuildCage(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.34f, 0), new(0.16f, 0.05f, 0.16f), 1, 0.4f);
        mesh.Box(new(0, -0.05f, 0), new(0.14f, 0.03f, 0.14f));
        foreach (int x in BothSides)
            foreach (int z in BothSides)
                mesh.Box(new(x * 0.12f, 0.14f, z * 0.12f), new(0.015f, 0.17f, 0.015f));
    }

    /// <summary>Four panes of a lantern with light behind them, white in the middle and amber at the edges.</summary>
    public static void BuildPanes(MeshBuilder mesh, float half = 0.09f, float high = 0.13f, float middle = 0.13f)
    {
        for (int side = 0; side < 4; side++)
        {
            var turn = Matrix4x4.CreateRotationY(side * PI / 2);
            mesh.Sheet(4, 5, (u, v) => Vector3.Transform(new((2 * u - 1) * half, middle + (2 * v - 1) * high, half), turn), (u, v) => new(u, v),
                tone: (u, v) => 0.12f + 0.9f * Exp(-14 * (u - 0.5f) * (u - 0.5f) - 9 * (v - 0.35f) * (v - 0.35f)));
        }
    }

    /// <summary>Three metres of fence, slightly crooked.</summary>
    public static void Fence(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        for (int post = 0; post < 2; post++)
        {
            float lean = (model.Chance(post) - 0.5f) * 0.12f;
            mesh.Beam(new(post * 1.5f - 1.5f, -0.3f, 0), new(post * 1.5f - 1.5f + lean, 1.12f + 0.1f * model.Chance(post, 1), lean), 0.07f, 0.07f);
        }
        foreach (float height in (float[])[0.42f, 0.82f])
            mesh.Beam(new(-1.6f, height + 0.06f * model.Chance(3), 0.05f), new(1.6f, height + 0.06f * model.Chance(4), 0.05f), 0.03f, 0.06f);
    }, 0xB8A48C, 0.15f);

    /// <summary>The chapel on the hill, with a bell in its tower.</summary>
    public static void Chapel(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, mesh =>
        {
            mesh.Box(new(0, 2, -3), new(2.6f, 2.6f, 5), 0.2f);
            mesh.Box(new(0, 4.5f, 3.2f), new(1.7f, 5.1f, 1.7f), 0.2f);
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                {
                    mesh.Box(new(x * 1.4f, 10.5f, 3.2f + z * 1.4f), new(0.3f, 1.1f, 0.3f), 0.2f);
                    mesh.Box(new(x * 2.7f, 1.2f, -3 + z * 3), new(0.35f, 2, 0.35f), 0.2f, 0.7f);
                }
            mesh.Box(new(0, 9.5f, 3.2f), new(1.85f, 0.12f, 1.85f), 0.2f);
            mesh.Box(new(0, 11.6f, 3.2f), new(1.85f, 0.14f, 1.85f), 0.2f);
            foreach (int side in BothSides)
                mesh.Sheet(6, 4, (u, v) => new((2 * u - 1) * 2.6f * side, 4.6f + v * 2.8f * (1 - Math.Abs(2 * u - 1)),
                    -3 + side * 5), (u, v) => new(u, v));
        }, 0xE8E0D8, 0.15f)
        .Add(Surfaces.Roof, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Sheet(10, 6, (u, v) => new(side * 3 * (1 - v), 4.3f + 3.4f * v, -3 + side * (1 - 2 * u) * 5.4f), (u, v) => new(u * 2, 1 - v));
                foreach (int end in BothSides)
                    mesh.Sheet(4, 5, (u, v) => end > 0
                        ? new(side * (1 - 2 * u) * -2.0f * (1 - v), 11.7f + 4.2f * v, 3.2f + side * 2.0f * (1 - v))
                        : new(side * 2.0f * (1 - v), 11.7f + 4.2f * v, 3.2f + side * (1 - 2 * u) * 2.0f * (1 - v)), (u, v) => new(u, 1 - v));
            }
        }, 0xB8C0D0, 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 16.4f, 3.2f), new(0.05f, 0.6f, 0.05f));
            mesh.Box(new(0, 16.6f, 3.2f), new(0.28f, 0.05f, 0.05f));
            mesh.Loft(12, 1, Round(9.9f, 0.62f, 3.2f), Round(10.0f, 0.6f, 3.2f), Round(10.5f, 0.4f, 3.2f),
                Round(10.9f, 0.3f, 3.2f), Round(11, 0.02f, 3.2f));
        }, 0xC8A050, 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (float height in (float[])[3.4f, 6.4f])
                mesh.Loft(8, 1, Oval(height - 0.7f, 0.02f, 0.02f, 4.93f), Oval(height - 0.65f, 0.26f, 0.05f, 4.93f),
                    Oval(height + 0.4f, 0.26f, 0.05f, 4.93f), Oval(height + 0.85f, 0.02f, 0.02f, 4.93f));
        }, 0xFFA848, 0.3f, glow: 0.9f);

    public static void Cart(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.72f, 0), new(0.62f, 0.05f, 1.1f));
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.64f, 0.94f, 0), new(0.03f, 0.2f, 1.1f));
                mesh.Beam(new(side * 0.4f, 0.7f, 1), new(side * 0.34f, 0.28f, 2.5f), 0.04f, 0.04f);
                mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(side * 0.78f, 0.55f, -0.1f);
                mesh.Loft(18, 1, Round(-0.04f, 0.55f), Round(0.04f, 0.55f), Round(0.04f, 0.46f), Round(-0.04f, 0.46f), Round(-0.041f, 0.55f));
                for (int spoke = 0; spoke < 5; spoke++)
                {
                    mesh.Transform = Matrix4x4.CreateRotationX(spoke * PI / 5) * Matrix4x4.CreateTranslation(side * 0.78f, 0.55f, -0.1f);
                    mesh.Box(Vector3.Zero, new(0.02f, 0.5f, 0.03f));
                }
                mesh.Transform = Matrix4x4.Identity;
            }
        }, 0xB09478, 0.2f)
        .Add(Surfaces.Cloth, mesh =>
        {
            for (int sack = 0; sack < 5; sack++)
                mesh.Ball(new((sack % 2 - 0.5f) * 0.6f, 0.95f, (sack / 2 - 0.8f) * 0.6f), new(0.3f, 0.26f, 0.3f), 9);
        }, 0xC8B08C, 0.1f)
        .Shadow(1.2f);
}
