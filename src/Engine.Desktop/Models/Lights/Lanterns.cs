using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Lanterns with a flame behind glass.</summary>
static class Lanterns
{
    public static void LampPost(ModelBuilder model)
    {
        Vector3 lantern = new(0.55f, 2.5f, 0);
        model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, 1.4f, 0), new(0.08f, 1.65f, 0.08f));
                mesh.Box(new(0.28f, 2.95f, 0), new(0.36f, 0.05f, 0.05f));
                mesh.Beam(new(0, 2.5f, 0), new(0.4f, 2.92f, 0), 0.035f, 0.035f);
            }, 0xA89078, gloss: 0.15f)
            .Add(Surfaces.Metal, BuildCage, 0x403A36, gloss: 0.7f, position: lantern)
            .Add(Surfaces.Plain, mesh => BuildPanes(mesh), 0xFFC060, gloss: 0.1f, glow: 4, position: lantern)
            .Emit(ParticleRecipes.LampGlow, lantern + new Vector3(0, 0.14f, 0))
            .Light(lantern + new Vector3(0, -0.25f, 0), new Vector3(1, 0.56f, 0.22f) * 7, 11);
    }

    public static void BuildCage(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.34f, 0), new(0.16f, 0.05f, 0.16f), 1, taper: 0.4f);
        mesh.Box(new(0, -0.05f, 0), new(0.14f, 0.03f, 0.14f));
        foreach (int x in BothSides)
            foreach (int z in BothSides)
                mesh.Box(new(x * 0.12f, 0.14f, z * 0.12f), new(0.015f, 0.17f, 0.015f));
    }

    /// <summary>Four panes of a lantern with light behind them, white in the middle and amber at the edges.</summary>
    public static void BuildPanes(MeshBuilder mesh, float halfWidth = 0.09f, float halfHeight = 0.13f, float centreY = 0.13f)
    {
        for (int side = 0; side < 4; side++)
        {
            var rotation = Matrix4x4.CreateRotationY(side * PI / 2);
            mesh.Sheet(4, 5, (u, v) => Vector3.Transform(new((2 * u - 1) * halfWidth, centreY + (2 * v - 1) * halfHeight, halfWidth), rotation),
                (u, v) => new(u, v),
                brightness: (u, v) => 0.12f + 0.9f * Exp(-14 * (u - 0.5f) * (u - 0.5f) - 9 * (v - 0.35f) * (v - 0.35f)));
        }
    }

    /// <summary>Hangs from the ceiling on a chain. Its flame is slightly above eye level.</summary>
    public static void HangingLantern(ModelBuilder model)
    {
        Vector3 lantern = new(0, 3.05f, 0);
        model.Add(Surfaces.Metal, mesh =>
            {
                BuildCage(mesh);
                for (int link = 0; link < 12; link++)
                    mesh.Box(new(0, 0.47f + link * 0.12f, 0), link % 2 == 0 ? new(0.025f, 0.065f, 0.008f) : new(0.008f, 0.065f, 0.025f));
            }, 0x6A5A48, gloss: 0.8f, position: lantern)
            .Add(Surfaces.Plain, mesh => BuildPanes(mesh), 0xFFC060, gloss: 0.1f, glow: 4, position: lantern)
            .Emit(ParticleRecipes.LampGlow, lantern + new Vector3(0, 0.14f, 0)).Emit(ParticleRecipes.LampDust, lantern - new Vector3(0, 0.9f, 0))
            .Light(lantern - new Vector3(0, 0.35f, 0), ModelColours.Candlelight * 8, 12);
    }

    /// <summary>A street lantern from Cirrane.</summary>
    public static void TownLantern(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(12, 1, Circle(0, 0.2f), Circle(0.15f, 0.16f), Circle(0.2f, 0.06f), Circle(2.05f, 0.045f), Circle(2.06f, 0.01f));
            mesh.Box(new(0, 2.1f, 0), new(0.2f, 0.03f, 0.2f));
            mesh.Box(new(0, 2.72f, 0), new(0.27f, 0.1f, 0.27f), 1, taper: 0.3f);
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Beam(new(x * 0.16f, 2.1f, z * 0.16f), new(x * 0.2f, 2.65f, z * 0.2f), 0.015f, 0.015f);
        }, ModelColours.DarkIron, gloss: 0.7f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.35f, 0), new(0.11f, 0.19f, 0.11f), 12), ModelColours.Flame, gloss: 0.1f, glow: 4)
        .Emit(ParticleRecipes.LampGlow, new(0, 2.35f, 0))
        .Light(new(0, 2.35f, 0.4f), Colours.Linear(ModelColours.Flame) * 5, 12)
        .Shadow(0.4f);

    public static void MinersLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Beam(new(0, 2.65f, ModelBuilder.WallZ), new(0, 2.68f, ModelBuilder.WallZ + 0.3f), 0.02f, 0.02f);
            mesh.Transform = Matrix4x4.CreateTranslation(0, 2.25f, ModelBuilder.WallZ + 0.28f);
            mesh.Loft(12, 1, Circle(-0.2f, 0.13f), Circle(-0.13f, 0.13f), Circle(-0.12f, 0.02f));
            mesh.Loft(12, 1, Circle(0.16f, 0.12f), Circle(0.26f, 0.06f), Circle(0.3f, 0.02f));
            mesh.Box(new(0, 0.35f, 0), new(0.008f, 0.07f, 0.008f));
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(x * 0.08f, 0.02f, z * 0.08f), new(0.01f, 0.16f, 0.01f));
        }, 0x9A7A48, gloss: 0.85f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.24f, ModelBuilder.WallZ + 0.28f), new(0.065f, 0.1f, 0.065f), 10), 0xFFC070, gloss: 0.1f, glow: 4)
        .Emit(ParticleRecipes.LampGlow, new(0, 2.3f, ModelBuilder.WallZ + 0.3f))
        .Light(new(0, 2.3f, ModelBuilder.WallZ + 0.65f), ModelColours.MineLight * 6.5f, 13);

    public static void AddLantern(ModelBuilder model, Vector3 position, float strength, float range) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateScale(0.83f, 1, 0.83f);
            BuildCage(mesh);
            mesh.Box(new(0, 0.47f, 0), new(0.012f, 0.1f, 0.012f));
        }, 0x403A36, gloss: 0.7f, position: position)
        .Add(Surfaces.Plain, mesh => BuildPanes(mesh, 0.07f, 0.11f), 0xFFC060, gloss: 0.1f, glow: 4, position: position)
        .Emit(ParticleRecipes.LampGlow with { Size = (1.0f, 1.1f) }, position + new Vector3(0, 0.14f, 0))
        .Light(position + new Vector3(0, -0.2f, 0.2f), ModelColours.LanternLight * strength, range);
}
