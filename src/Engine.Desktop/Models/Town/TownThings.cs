using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the town of Cirrane.</summary>
static partial class TownThings
{
    static readonly Vector3 Warm = new(1, 0.56f, 0.22f), WellBlue = new(0.09f, 0.35f, 1);

    static void Lantern(ModelBuilder model, Vector3 at, float strength, float reach) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateScale(0.83f, 1, 0.83f);
            VillageThings.BuildCage(mesh);
            mesh.Box(new(0, 0.47f, 0), new(0.012f, 0.1f, 0.012f));
        }, 0x403A36, 0.7f, at: at)
        .Add(Surfaces.Plain, mesh => VillageThings.BuildPanes(mesh, 0.07f, 0.11f), 0xFFC060, 0.1f, glow: 4, at: at)
        .Emit(ParticleRecipes.LampGlow with { Size = (1.0f, 1.1f) }, at + new Vector3(0, 0.14f, 0))
        .Light(at + new Vector3(0, -0.2f, 0.2f), Warm * strength, reach);

    public static void PlayShield(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateTranslation(0, 0.06f, 0);
            mesh.Loft(20, 0.6f, Round(0, 0.36f), Round(0.04f, 0.36f), Round(0.06f, 0.2f), Round(0.07f, 0.01f));
        }, 0xB8885A, 0.2f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateTranslation(0, 0.13f, 0);
            mesh.Box(default, new(0.26f, 0.006f, 0.045f));
            mesh.Box(default, new(0.045f, 0.006f, 0.26f));
        }, 0xB03028, 0.2f, glow: 0.15f)
        .Shadow(0.4f);

    public static void HamOnPlate(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(18, 1, Round(0, 0.12f), Round(0.03f, 0.27f), Round(0.045f, 0.27f), Round(0.02f, 0.01f)), 0xD8D0C0, 0.6f)
        .Add(Surfaces.Skin, mesh => mesh.Ball(new(0, 0.14f, 0), new(0.2f, 0.13f, 0.15f), 14), 0xA84E40, 0.5f)
        .Add(Surfaces.Skin, mesh => mesh.Beam(new(0.16f, 0.15f, 0), new(0.32f, 0.19f, 0), 0.025f, 0.025f), 0xE8DCC8, 0.4f);

    public static void Purse(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh => mesh.Loft(14, 1, Round(0, 0.08f), Round(0.06f, 0.15f), Round(0.16f, 0.13f), Round(0.22f, 0.05f), Round(0.27f, 0.09f), Round(0.275f, 0.01f)), 0x7A4A2C, 0.4f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int coin = 0; coin < 9; coin++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0.24f + 0.12f * model.Chance(coin), 0.012f * (coin % 4), 0.2f * (model.Chance(coin, 1) - 0.5f));
                mesh.Loft(10, 1, Round(0, 0.045f), Round(0.01f, 0.045f), Round(0.011f, 0.01f));
            }
        }, 0xE0B050, 0.95f);

    public static void SoapDish(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(16, 1, Oval(0, 0.1f, 0.07f), Oval(0.05f, 0.2f, 0.14f), Oval(0.06f, 0.2f, 0.14f), Oval(0.03f, 0.01f, 0.01f)), 0xC8D4DC, 0.8f)
        .Add(Surfaces.Skin, mesh => mesh.Box(new(-0.03f, 0.08f, 0), new(0.09f, 0.035f, 0.055f), 1, 0.9f), 0xB8D0B0, 0.7f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int piece = 0; piece < 10; piece++)
                mesh.Beam(On(piece), On(piece + 1), 0.009f, 0.012f);
            static Vector3 On(int piece) => new(0.11f + Cos(piece * Tau / 10) * 0.035f, 0.09f, Sin(piece * Tau / 10) * 0.035f);
        }, 0xF0C860, 1, glow: 0.5f);

    /// <summary>Nine portraits of the same woman. In variant 2, the one in the middle has no face.</summary>
    public static void HerPortraits(ModelBuilder model)
    {
        for (int picture = 0; picture < 9; picture++)
        {
            bool isForgotten = model.Variant == 2 && picture == 4;
            float size = 0.8f + 0.35f * model.Chance(picture);
            Matrix4x4 place = Matrix4x4.CreateScale(size, size, 1) * Matrix4x4.CreateRotationZ(0.07f * (model.Chance(picture, 1) - 0.5f))
                * Matrix4x4.CreateTranslation((picture % 3 - 1) * 1.25f + 0.2f * (model.Chance(picture, 2) - 0.5f), 1.0f + picture / 3 * 1.05f, ModelBuilder.Wall + 0.02f);
            model.Add(Surfaces.Wood, mesh =>
                {
                    mesh.Transform = place;
                    foreach (int side in BothSides)
                    {
                        mesh.Box(new(side * 0.34f, 0, 0.03f), new(0.04f, 0.45f, 0.035f));
                        mesh.Box(new(0, side * 0.42f, 0.03f), new(0.38f, 0.04f, 0.04f));
                    }
                }, picture % 2 == 0 ? 0xD8A868 : 0xA88058, 0.6f)
                .Add(Surfaces.Cloth, mesh =>
                {
                    mesh.Transform = place;
                    mesh.Box(new(0, 0, 0.015f), new(0.31f, 0.39f, 0.01f));
                }, 0x3A4A58, 0.2f)
                .Add(Surfaces.Skin, mesh =>
                {
                    mesh.Transform = place;
                    mesh.Tint = new(0.45f, 0.26f, 0.14f);   // her hair
                    mesh.Ball(new(0, 0.07f, 0.024f), new(0.155f, 0.2f, 0.008f), 12);
                    mesh.Ball(new(0, -0.08f, 0.024f), new(0.17f, 0.16f, 0.008f), 12);
                    mesh.Tint = new(0.55f, 0.13f, 0.12f);   // the red dress
                    mesh.Ball(new(0, -0.33f, 0.032f), new(0.22f, 0.13f, 0.008f), 10);
                    mesh.Tint = Vector3.One;
                    mesh.Ball(new(0, 0.05f, 0.036f), new(0.095f, 0.13f, 0.008f), 12);
                    mesh.Ball(new(0, -0.13f, 0.034f), new(0.045f, 0.09f, 0.008f), 8);
                    if (isForgotten)
                        return;
                    mesh.Tint = new(0.12f, 0.10f, 0.10f);
                    foreach (int side in BothSides)
                        mesh.Ball(new(side * 0.036f, 0.075f, 0.044f), new(0.014f, 0.009f, 0.004f), 6);
                    mesh.Tint = new(0.70f, 0.22f, 0.20f);
                    mesh.Ball(new(0, -0.015f, 0.044f), new(0.028f, 0.009f, 0.004f), 6);
                }, 0xE0B090, 0.3f);
        }
    }

    /// <summary>A book that sticks out of its shelf. The variant is its colour.</summary>
    public static void ShelfTitle(ModelBuilder model)
    {
        int[] leathers = [0x6A3A2A, 0xC89A3A, 0x7A4A2C, 0x4A6A8A, 0x5A5A50, 0xA83034];
        model.Add(Surfaces.Leather, mesh => mesh.Box(new(0, 0, 0.05f), new(0.11f, 0.27f, 0.2f), 0.5f), leathers[model.Variant % leathers.Length], 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                foreach (float height in (float[])[-0.19f, 0.12f, 0.19f])
                    mesh.Box(new(0, height, 0.255f), new(0.085f, 0.014f, 0.005f));
            }, 0xE8C060, 0.9f, glow: 0.3f);
    }

    /// <summary>A folded tent with its poles. The arena trader sits on it.</summary>
    public static void FoldedTent(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            for (int fold = 0; fold < 4; fold++)
                mesh.Ball(new(0, 0.1f + fold * 0.12f, 0), new(0.95f - fold * 0.04f, 0.09f, 0.34f - fold * 0.02f), 14);
        }, 0x9A3A30, 0.05f)
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Loft(14, 1, Oval(0.0f, 0.05f, 0.38f, 0, side * 0.5f), Oval(0.54f, 0.05f, 0.34f, 0, side * 0.5f), Oval(0.56f, 0.04f, 0.01f, 0, side * 0.5f));
        }, 0xD8C080, 0.1f)
        .Add(Surfaces.Wood, mesh =>
        {
            for (int pole = 0; pole < 4; pole++)
                mesh.Beam(new(-1.3f, 0.05f + 0.02f * pole, 0.42f + 0.07f * pole), new(1.3f, 0.05f, 0.45f + 0.07f * pole), 0.03f, 0.03f);
        }, 0xA08060, 0.2f)
        .Shadow(1.1f);

    /// <summary>A podium with numbered steps, and a cup on the highest.</summary>
    public static void ContestStand(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int step in (int[])[0, 1, 2])
                mesh.Box(new((step - 1) * 0.75f, Heights[step] / 2, 0), new(0.37f, Heights[step] / 2, 0.4f), 0.5f);
        }, 0xA4866A, 0.25f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Box(new(0, 0.62f, 0.405f), new(0.025f, 0.13f, 0.005f));
            foreach (int stroke in BothSides)
                mesh.Box(new(-0.75f + stroke * 0.05f, 0.4f, 0.405f), new(0.018f, 0.1f, 0.005f));
            for (int stroke = -1; stroke <= 1; stroke++)
                mesh.Box(new(0.75f + stroke * 0.07f, 0.28f, 0.405f), new(0.018f, 0.09f, 0.005f));
        }, 0xE8C060, 0.6f, glow: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.95f, 0);
            mesh.Loft(16, 1, Round(0, 0.14f), Round(0.04f, 0.05f), Round(0.2f, 0.05f), Round(0.32f, 0.16f), Round(0.5f, 0.19f), Round(0.5f, 0.16f), Round(0.3f, 0.02f));
        }, 0xF0C050, 1)
        .Light(new(0, 1.8f, 0.7f), Warm * 2, 5)
        .Shadow(1.2f);

    static readonly float[] Heights = [0.6f, 0.95f, 0.45f];

    /// <summary>A desk with papers, a burning lamp, and a chair that is pushed back.</summary>
    public static void Desk(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.95f, 0), new(1.15f, 0.05f, 0.5f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.85f, 0.45f, 0), new(0.28f, 0.46f, 0.42f), 0.5f);
            mesh.Box(new(0.5f, 0.5f, 1.0f), new(0.26f, 0.04f, 0.25f));
            mesh.Box(new(0.5f, 0.95f, 1.23f), new(0.26f, 0.45f, 0.03f), 0.5f);
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(0.5f + x * 0.22f, 0.24f, 1.0f + z * 0.21f), new(0.03f, 0.24f, 0.03f));
        }, 0x8A5A38, 0.6f);
        model.Add(Surfaces.Plain, mesh =>
        {
            for (int paper = 0; paper < 9; paper++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY((model.Chance(paper) - 0.5f) * 1.2f)
                    * Matrix4x4.CreateTranslation(-0.7f + paper % 5 * 0.3f, 1.003f + paper * 0.002f, 0.2f * (model.Chance(paper, 1) - 0.5f));
                mesh.Box(default, new(0.13f, 0.002f, 0.18f));
            }
        }, 0xD8C8A0, 0.1f);
        Lantern(model, new(0.85f, 1.04f, -0.2f), 6, 9);
        model.Shadow(1.3f);
    }
}
