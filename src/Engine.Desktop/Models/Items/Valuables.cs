using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Keys, jewels and coins.</summary>
static class Valuables
{
    public static void Key(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(-0.2f) * Matrix4x4.CreateTranslation(0, 0.05f, 0);
            mesh.Hoop(16, new(0, 0, -0.16f), 0.1f, 0.022f);
            mesh.Box(new(0, 0, 0.1f), new(0.02f, 0.02f, 0.17f));
            mesh.Box(new(0.05f, 0, 0.22f), new(0.05f, 0.016f, 0.022f));
            mesh.Box(new(0.04f, 0, 0.15f), new(0.04f, 0.016f, 0.018f));
        }, 0xE0B860, gloss: 0.95f, glow: 0.3f)
        .Highlight(0.6f).Shadow(0.3f, 0.4f);

    public static void HungKey(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Beam(new(0, 0.1f, ModelBuilder.WallZ), new(0, 0.14f, ModelBuilder.WallZ + 0.14f), 0.015f, 0.015f);
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0.02f, ModelBuilder.WallZ + 0.1f);
            mesh.Loft(16, 1, Circle(-0.015f, 0.07f), Circle(-0.015f, 0.11f), Circle(0.015f, 0.11f), Circle(0.015f, 0.07f), Circle(-0.015f, 0.07f));
            mesh.Transform = Matrix4x4.Identity;
            mesh.Box(new(0, -0.25f, ModelBuilder.WallZ + 0.1f), new(0.022f, 0.18f, 0.018f));
            foreach (float tooth in (float[])[-0.4f, -0.3f])
                mesh.Box(new(0.065f, tooth, ModelBuilder.WallZ + 0.1f), new(0.05f, 0.025f, 0.016f));
        }, 0xE8BC60, gloss: 0.95f, glow: 0.35f)
        .Light(new(0, 0, 0.1f), ModelColours.Candlelight * 1.4f, 3);

    /// <summary>Fits into an eye of the small skull. Variant 0 is a ruby, 1 a sapphire.</summary>
    public static void Gem(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh => mesh.Loft(8, 1, Circle(-0.12f, 0.01f), Circle(0, 0.15f), Circle(0.06f, 0.13f), Circle(0.1f, 0.07f),
            Circle(0.101f, 0.01f)), model.Variant == 0 ? 0xFF2838 : 0x2868FF, gloss: 1, glow: 1)
        .Emit(ParticleRecipes.Sparkle, new(0, 0.05f, 0));

    public static void LostRing(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.5f + PI / 2) * Matrix4x4.CreateTranslation(0, 0.1f, 0);
            mesh.Hoop(28, Vector3.Zero, 0.1f, 0.02f);
        }, 0xFFD070, gloss: 0.95f, glow: 0.5f)
        .Emit(ParticleRecipes.Sparkle, new(0, 0.2f, 0))
        .Light(new(0, 0.5f, 0), Colours.Linear(0xFFD070) * 1.6f, 3);

    /// <summary>Pillar with a cushion for the <see cref="Necklace"/>.</summary>
    public static void CushionOnPillar(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Loft(8, 0.5f,
            Circle(0, 0.36f), Circle(0.1f, 0.28f), Circle(0.8f, 0.25f), Circle(0.9f, 0.34f), Circle(0.94f, 0.02f)), 0xD0C8C0, gloss: 0.4f)
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 1, 0), new(0.27f, 0.065f, 0.25f), 1, taper: 0.85f), 0x8A2434, gloss: 0.2f);

    /// <summary>Placed at the height of the cushion of <see cref="CushionOnPillar"/>.</summary>
    public static void Necklace(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            for (int pearl = 0; pearl < 18; pearl++)
                mesh.Ball(new(Sin(pearl * Tau / 18) * 0.16f, 1.08f, Cos(pearl * Tau / 18) * 0.14f), new Vector3(pearl == 0 ? 0.045f : 0.022f), 6);
        }, 0xF0C860, gloss: 1, glow: 0.6f)
        .Light(new(0, 1.5f, 0.3f), new Vector3(1, 0.8f, 0.45f) * 1.8f, 4);

    /// <summary>A heap of gold, with a candle that makes it visible from the stairs.</summary>
    public static void Treasure(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Loft(20, 1, Oval(0, 1.1f, 0.85f), Oval(0.16f, 0.85f, 0.62f), Oval(0.42f, 0.4f, 0.3f), Oval(0.5f, 0.01f, 0.01f));
                for (int coin = 0; coin < 90; coin++)
                {
                    float distance = 0.2f + 1.15f * Sqrt(model.RandomValue(coin)), angle = coin * 2.4f;
                    mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(
                        coin, 0.5f * (model.RandomValue(coin, 1) - 0.5f), 0.5f * (model.RandomValue(coin, 2) - 0.5f))
                        * Matrix4x4.CreateTranslation(Sin(angle) * distance, Max(0.012f, 0.5f - 0.46f * distance), Cos(angle) * distance * 0.78f);
                    mesh.Loft(8, 1, Circle(-0.01f, 0.01f), Circle(-0.01f, 0.065f), Circle(0.01f, 0.065f), Circle(0.01f, 0.01f));
                }
                mesh.Transform = Matrix4x4.CreateRotationZ(0.5f) * Matrix4x4.CreateTranslation(-0.5f, 0.32f, 0.25f);
                // A goblet.
                mesh.Loft(14, 1, Circle(0, 0.11f), Circle(0.03f, 0.03f), Circle(0.16f, 0.03f),
                    Circle(0.22f, 0.11f), Circle(0.38f, 0.13f), Circle(0.38f, 0.11f), Circle(0.24f, 0.01f));
                mesh.Transform = Matrix4x4.CreateRotationX(-0.3f) * Matrix4x4.CreateTranslation(0.42f, 0.4f, 0.2f);
                for (int prong = 0; prong < 8; prong++)   // a crown
                {
                    float angle = prong * Tau / 8;
                    mesh.Box(new(Sin(angle) * 0.17f, 0.05f, Cos(angle) * 0.17f), new(0.06f, 0.05f, 0.06f), 1, taper: 0.9f);
                    mesh.Box(new(Sin(angle) * 0.17f, 0.15f, Cos(angle) * 0.17f), new(0.03f, 0.06f, 0.03f), 1, taper: 0.2f);
                }
            }, 0xF0B848, gloss: 1.1f, glow: 0.22f)
            .Add(Surfaces.Smooth, mesh => mesh.Loft(10, 1, Circle(0.4f, 0.07f), Circle(0.85f, 0.06f), Circle(0.86f, 0.01f)), 0xE8DCC0, gloss: 0.3f,
                glow: 0.3f, position: new(0, 0, -0.15f))
            .Add(Surfaces.Plain, mesh => mesh.Loft(6, 1, Circle(0.87f, 0.006f), Circle(0.92f, 0.03f), Circle(1.04f, 0.003f)),
                0xFFC060, gloss: 0.1f, glow: 6, position: new(0, 0, -0.15f))
            .Emit(ParticleRecipes.LampGlow, new(0, 0.95f, -0.15f))
            .Emit(ParticleRecipes.Glitter with { StartSpread = 0.8f, PerSecond = 4, Colour = (0xFFE8A0, 0xFFC040) }, new(0, 0.45f, 0))
            .Light(new(0, 1.7f, 0.2f), ModelColours.Candlelight * 11, 12)
            .Shadow(1.2f);
    }

    /// <summary>A heap of coins that people threw into the well.</summary>
    public static void Coins(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        for (int coin = 0; coin < 70; coin++)
        {
            float angle = coin * 2.4f, distance = 0.5f * Sqrt(coin / 70f);
            mesh.Transform = Matrix4x4.CreateRotationX((model.RandomValue(coin) - 0.5f) * 0.9f)
                * Matrix4x4.CreateTranslation(Cos(angle) * distance, 0.02f + 0.16f * (1 - coin / 70f), Sin(angle) * distance);
            mesh.Loft(8, 1, Circle(-0.008f, 0.055f), Circle(0.008f, 0.055f), Circle(0.009f, 0.01f));
        }
    }, 0xD8A850, gloss: 0.9f, glow: 0.15f).Shadow(0.5f);
}
