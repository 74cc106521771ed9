using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Blades, spikes and fire.</summary>
static class Traps
{
    static readonly Vector3 FireLight = new(1, 0.42f, 0.12f);

    /// <summary>Saw blade as tall as a man. It stands across the corridor.</summary>
    public static void SawWheel(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            const int Teeth = 18;
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
            mesh.Loft(36, 1, Circle(-0.03f, 0.02f), Circle(-0.03f, 1.05f), Circle(0.03f, 1.05f), Circle(0.03f, 0.02f));
            for (int tooth = 0; tooth < Teeth; tooth++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 1.14f, 0) * Matrix4x4.CreateRotationZ(tooth * Tau / Teeth + 0.1f);
                mesh.Box(Vector3.Zero, new(0.13f, 0.13f, 0.022f), 1, taper: 0.25f);
            }
        }, 0xA8A4A2, gloss: 0.95f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
            mesh.Loft(16, 1, Circle(-0.14f, 0.02f), Circle(-0.14f, 0.2f), Circle(0.14f, 0.2f), Circle(0.14f, 0.02f));
        }, 0x7A3A2C, gloss: 0.6f);

    /// <summary>Slot in the floor in which the saw blade runs.</summary>
    public static void BladeSlot(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(0, 0.03f, side * 0.16f), new(2.9f, 0.03f, 0.06f), 0.5f);
        }, 0x5A5450, gloss: 0.7f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.012f, 0), new(2.9f, 0.01f, 0.1f)), 0x080606, gloss: 0.1f);

    /// <summary>A plate with spikes on its underside, which falls from the ceiling.</summary>
    public static void Spikes(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Box(new(0, 0.06f, 0), new(1.9f, 0.06f, 1.9f), 0.5f);
        for (int spike = 0; spike < 25; spike++)
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI) * Matrix4x4.CreateTranslation((spike % 5 - 2) * 0.75f, 0, (spike / 5 - 2) * 0.75f);
            mesh.Loft(6, 1, Circle(0, 0.11f), Circle(0.7f, 0.05f), Circle(1.05f, 0.004f));
        }
        mesh.Transform = Matrix4x4.Identity;
        foreach (int corner in (int[])[0, 1, 2, 3])   // rods, by which it hangs from the ceiling
            mesh.Box(new((corner % 2 - 0.5f) * 3, 2.9f, (corner / 2 - 0.5f) * 3), new(0.06f, 2.8f, 0.06f));
    }, 0xA8A09A, gloss: 0.7f);

    /// <summary>A stone mouth in the wall, which shoots fire darts.</summary>
    public static void ShooterMouth(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Ball(new(0, 0, 0), new(0.46f, 0.5f, 0.2f), 16, 0.6f);
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.2f, 0.26f, 0.13f), new(0.12f, 0.07f, 0.09f), 8);
        }, 0xDCD4C8, gloss: 0.4f, position: new(0, 0, ModelBuilder.WallZ + 0.08f))
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, -0.1f, 0.15f), new(0.17f, 0.19f, 0.08f), 12), 0x0A0606, gloss: 0.1f,
            position: new(0, 0, ModelBuilder.WallZ + 0.08f));

    public static void FireDart(ModelBuilder model) => model
        .Add(Surfaces.Ember, mesh => mesh.Ball(Vector3.Zero, new(0.12f, 0.12f, 0.2f), 10), 0xFFA040, gloss: 0.1f, glow: 3)
        .Emit(ParticleRecipes.Ember, Vector3.Zero)
        .Light(Vector3.Zero, FireLight * 3, 5);

    /// <summary>Glow in the mouth of a statue that breathes fire.</summary>
    public static void MouthHeat(ModelBuilder model) => model
        .Add(Surfaces.Ember, mesh => mesh.Ball(new(0, 1.27f, 0.14f), new(0.27f, 0.16f, 0.16f), 12), 0xFF7030, gloss: 0.1f, glow: 2.2f)
        .Light(new(0, 1.6f, 1.1f), FireLight * 1.6f, 5)
        .Light(new(0, 1.2f, -1.2f), FireLight * 0.8f, 4);

    /// <summary>The fire of a statue that breathes fire. It burns from wall to wall and blocks the way.</summary>
    public static void FireBreath(ModelBuilder model)
    {
        model.Add(Surfaces.Ember, mesh =>
        {
            for (int piece = 0; piece < 9; piece++)
                mesh.Rock(new(-2.6f + piece * 0.65f, 0, 0.12f * Sin(piece * 2.3f)),
                    new(0.42f, 0.07f, 0.22f + 0.08f * model.RandomValue(piece, 1)), piece + 3, 8);
        }, 0xFF7030, gloss: 0.1f, glow: 2);
        for (int flame = -4; flame <= 4; flame++)
            model.Emit(ParticleRecipes.Blaze, new(flame * 0.62f, 0.2f, 0.25f * Sin(flame * 1.7f)));
        foreach (int side in BothSides)
            model.Light(new(side * 1.3f, 1.3f, 0), FireLight * 5, 9).Emit(ParticleRecipes.Ember, new(side, 1, 0))
                .Emit(ParticleRecipes.Smoke, new(side * 1.4f, 2.6f, 0));
    }
}
