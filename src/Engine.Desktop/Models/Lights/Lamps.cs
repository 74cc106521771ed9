using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Lamps on walls and ceilings.</summary>
static class Lamps
{
    static readonly Vector3 GreenLight = Colours.Linear(0xB4ECDC);

    /// <summary>Hangs from the ceiling and lights one chair only.</summary>
    public static void ChairLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 4.7f, 0), new(0.025f, 0.7f, 0.025f));
            mesh.Transform = Matrix4x4.CreateTranslation(0, 3.75f, 0);
            mesh.Loft(24, 1, Circle(0, 0.72f), Circle(0.12f, 0.66f), Circle(0.3f, 0.22f), Circle(0.42f, 0.06f), Circle(0.43f, 0.01f));
        }, 0xD8DCD8, gloss: 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 3.74f, 0);
            mesh.Loft(24, 1, Circle(-0.02f, 0.01f), Circle(-0.02f, 0.62f), Circle(0.01f, 0.62f));
        }, 0xE8FFF8, gloss: 0.1f, glow: 5)
        .Emit(ParticleRecipes.LampBeam, new(0, 2.1f, 0))
        .Light(new(0, 3.4f, 0), new Vector3(0.86f, 1, 0.95f) * 2.6f, 10);

    /// <summary>A wall lamp with a green glass shade.</summary>
    public static void ReadingLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 2.6f, ModelBuilder.WallZ + 0.03f), new(0.09f, 0.16f, 0.03f), 1, taper: 0.8f);
            mesh.Beam(new(0, 2.6f, ModelBuilder.WallZ + 0.05f), new(0, 2.92f, ModelBuilder.WallZ + 0.3f), 0.02f, 0.02f);
            mesh.Beam(new(0, 2.9f, ModelBuilder.WallZ + 0.28f), new(0, 2.86f, ModelBuilder.WallZ + 0.5f), 0.02f, 0.02f);
        }, ModelColours.Brass, gloss: 0.9f)
        .Add(Surfaces.Glass, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 2.66f, ModelBuilder.WallZ + 0.5f);
            mesh.Loft(20, 1, Oval(0, 0.34f, 0.2f), Oval(0.07f, 0.32f, 0.19f), Oval(0.19f, 0.2f, 0.12f), Oval(0.22f, 0.02f, 0.02f));
        }, 0x1C9A70, gloss: 1, glow: 0.45f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.65f, ModelBuilder.WallZ + 0.5f), new(0.2f, 0.06f, 0.1f), 10), 0xE0FFF0, gloss: 0.1f, glow: 4)
        .Light(new(0, 2.45f, ModelBuilder.WallZ + 0.75f), GreenLight * 3.2f, 12);

    /// <summary>A globe of green glass on an iron stem. Its flame is warm.</summary>
    public static void GlobeLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(14, 1, Circle(0, 0.34f), Circle(0.05f, 0.32f), Circle(0.1f, 0.08f),
                Circle(1.6f, 0.045f), Circle(1.7f, 0.14f), Circle(1.76f, 0.16f), Circle(1.77f, 0.01f));
            mesh.Loft(12, 1, Circle(2.3f, 0.14f), Circle(2.36f, 0.1f), Circle(2.46f, 0.02f));
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.15f, 1.74f, 0), new(side * 0.13f, 2.32f, 0), 0.015f, 0.015f);
        }, ModelColours.DarkIron, gloss: 0.7f)
        .Add(Surfaces.Glass, mesh => mesh.Ball(new(0, 2.03f, 0), new(0.27f, 0.29f, 0.27f), 16), 0x58D890, gloss: 1, glow: 0.9f)
        .Add(Surfaces.Plain, mesh => mesh.Sheet(20, 3, (u, v) =>   // the flame, an oval on the front of the glass
        {
            Vector3 direction = Vector3.Normalize(new(Sin(u * Tau) * 0.42f * v, Cos(u * Tau) * 0.65f * v, 1));
            return new Vector3(0, 2.03f, 0) + direction * new Vector3(0.276f, 0.296f, 0.276f);
        }, (u, v) => new(u, v)), ModelColours.Flame, gloss: 0.1f, glow: 4)
        .Emit(ParticleRecipes.LampGlow, new(0, 2.05f, 0.2f))
        .Light(new(0, 2.1f, 0.55f), Colours.Linear(ModelColours.Flame) * 5.5f, 12)
        .Shadow(0.5f);

    /// <summary>The origin is its ring. It glitters, but gives no light.</summary>
    public static void Chandelier(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Beam(new(0, 0, 0), new(0, 3.4f, 0), 0.025f, 0.025f);
            for (int arm = 0; arm < 8; arm++)
            {
                float angle = arm * Tau / 8, nextAngle = angle + Tau / 8;
                mesh.Beam(new(Sin(angle) * 1.35f, 0, Cos(angle) * 1.35f), new(Sin(nextAngle) * 1.35f, 0, Cos(nextAngle) * 1.35f), 0.035f, 0.05f);
                mesh.Beam(new(Sin(angle) * 1.35f, 0, Cos(angle) * 1.35f), new(0, 1.1f, 0), 0.018f, 0.018f);
            }
        }, ModelColours.Silver, gloss: 0.9f)
        .Add(Surfaces.Glass, mesh =>
        {
            for (int icicle = 0; icicle < 40; icicle++)
            {
                float angle = icicle * Tau / 40, distance = icicle % 2 == 0 ? 1.35f : 0.8f,
                    length = (icicle % 2 == 0 ? 0.5f : 0.9f) * (0.6f + 0.7f * model.RandomValue(icicle));
                mesh.Transform = Matrix4x4.CreateTranslation(Sin(angle) * distance, icicle % 2 == 0 ? 0 : 0.3f, Cos(angle) * distance);
                mesh.Loft(5, 1, Circle(-length, 0.004f), Circle(-length * 0.5f, 0.035f), Circle(0, 0.06f), Circle(0.02f, 0.01f));
            }
        }, 0xB8ECF4, gloss: 1, glow: 0.4f)
        .Emit(ParticleRecipes.Sparkle, new(0.6f, -0.3f, 0.6f)).Emit(ParticleRecipes.Sparkle, new(-0.8f, -0.2f, 0.2f));

    /// <summary>A lamp on a long cable.</summary>
    public static void ShaftLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 3, 0), new(0.015f, 3, 0.015f));
            mesh.Loft(12, 1, Circle(0, 0.34f), Circle(0.18f, 0.1f), Circle(0.25f, 0.03f));
        }, ModelColours.Iron, gloss: 0.7f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, -0.04f, 0), new(0.13f), 10), 0xFFC070, gloss: 0.1f, glow: 5)
        .Emit(ParticleRecipes.LampGlow, Vector3.Zero)
        .Light(new(0, -0.4f, 0), ModelColours.MineLight * 9, 14);

    /// <summary>A wall lamp in a wire cage. It lights only a small part of the corridor.</summary>
    public static void CellLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 2.62f, ModelBuilder.WallZ + 0.03f), new(0.1f, 0.16f, 0.03f));
            mesh.Beam(new(0, 2.7f, ModelBuilder.WallZ), new(0, 2.76f, ModelBuilder.WallZ + 0.3f), 0.022f, 0.022f);
            mesh.Transform = Matrix4x4.CreateTranslation(0, 2.5f, ModelBuilder.WallZ + 0.3f);
            mesh.Loft(12, 1, Circle(0.17f, 0.15f), Circle(0.24f, 0.1f), Circle(0.27f, 0.02f));
            mesh.Loft(12, 1, Circle(-0.2f, 0.02f), Circle(-0.19f, 0.13f), Circle(-0.16f, 0.13f), Circle(-0.15f, 0.02f));
            for (int wire = 0; wire < 8; wire++)
                mesh.Box(new(Sin(wire * Tau / 8) * 0.13f, 0, Cos(wire * Tau / 8) * 0.13f), new(0.009f, 0.18f, 0.009f));
        }, ModelColours.GreyIron, gloss: 0.8f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.49f, ModelBuilder.WallZ + 0.3f), new(0.07f, 0.11f, 0.07f), 10), 0xFFD8A0, gloss: 0.1f, glow: 4)
        .Emit(ParticleRecipes.LampGlow, new(0, 2.5f, ModelBuilder.WallZ + 0.35f))
        .Light(new(0, 2.45f, ModelBuilder.WallZ + 0.75f), new Vector3(1, 0.70f, 0.44f) * 4.6f, 10);

    /// <summary>A bronze lily with the symbols of the three colours on its petals.</summary>
    public static void ColourLamp(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, -0.1f, ModelBuilder.WallZ + 0.05f), new(0.2f, 0.5f, 0.05f), 1, taper: 0.8f);
            mesh.Beam(new(0, -0.42f, ModelBuilder.WallZ + 0.1f), new(0, -0.02f, 0), 0.04f, 0.04f);
            for (int petal = 0; petal < 6; petal++)
            {
                mesh.Transform = Matrix4x4.CreateRotationX(0.6f) * Matrix4x4.CreateRotationY(petal * Tau / 6 + PI / 6);
                mesh.Box(new(0, 0.24f, 0.08f), new(0.12f, 0.24f, 0.012f), 1, taper: 0.4f);
            }
        }, ModelColours.Bronze, gloss: 0.9f);
        for (int colour = 0; colour < 3; colour++)
            model.Add(Surfaces.Plain,
                mesh => GlassHedges.AddSign(mesh, colour, Matrix4x4.CreateScale(0.085f) * Matrix4x4.CreateTranslation(0, 0.2f, 0.105f)
                    * Matrix4x4.CreateRotationX(0.6f) * Matrix4x4.CreateRotationY((colour - 1) * Tau / 6)),
                GlassHedges.HedgeColours[colour], gloss: 0.3f, glow: 1.4f);
    }

    /// <summary>The variant is the colour of the light.</summary>
    public static void LampBulb(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh => mesh.Ball(new(0, 0.38f, 0), new(0.2f, 0.25f, 0.2f), 14),
            GlassHedges.HedgeColours[model.Variant % 3], gloss: 1, glow: 1.4f)
        .Light(new(0, 0.5f, 0.4f), Colours.Linear(GlassHedges.HedgeColours[model.Variant % 3]) * 2, 7)
        .Emit(ParticleRecipes.CrystalGlow(GlassHedges.HedgeColours[model.Variant % 3], 0.7f), new(0, 0.38f, 0));
}
