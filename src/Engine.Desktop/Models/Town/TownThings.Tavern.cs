using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>The interior of the tavern.</summary>
static partial class TownThings
{
    /// <summary>A bar with mugs on it.</summary>
    public static void Bar(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.1f, 0), new(1.75f, 0.05f, 0.36f), 0.5f);
            mesh.Box(new(0, 0.52f, 0.2f), new(1.65f, 0.54f, 0.05f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.62f, 0.52f, 0), new(0.05f, 0.54f, 0.25f), 0.5f);
        }, 0x9A6E4A, 0.5f);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int mug = 0; mug < 5; mug++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(-1.2f + mug * 0.55f + 0.1f * model.Chance(mug), 1.15f, 0.12f * (model.Chance(mug, 1) - 0.5f));
                mesh.Loft(10, 1, Round(0, 0.07f), Round(0.2f, 0.075f), Round(0.2f, 0.06f), Round(0.03f, 0.01f));
            }
        }, 0xA09888, 0.85f);
        model.Shadow(1.7f);
    }

    public static void Hearth(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, mesh =>
        {
            mesh.Box(new(0, 0.12f, 0.2f), new(1.2f, 0.14f, 0.75f), 0.25f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.98f, 0.85f, 0), new(0.22f, 0.75f, 0.5f), 0.25f);
            mesh.Box(new(0, 1.75f, 0), new(1.3f, 0.18f, 0.58f), 0.25f);
            mesh.Box(new(0, 2.9f, -0.12f), new(0.95f, 1.05f, 0.36f), 0.25f, 0.75f);
        }, 0xB0A494, 0.15f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.85f, -0.42f), new(0.8f, 0.75f, 0.04f)), 0x1A1210, 0)
        .Add(Surfaces.Bark, mesh =>
        {
            for (int log = 0; log < 4; log++)
                mesh.Beam(new(-0.45f + 0.05f * log, 0.32f + log / 3 * 0.14f, -0.15f + log % 3 * 0.16f), new(0.45f, 0.32f + log / 3 * 0.14f, -0.1f + log % 3 * 0.14f), 0.07f, 0.07f);
        }, 0x6A5040, 0.1f)
        .Add(Surfaces.Ember, mesh => mesh.Ball(new(0, 0.27f, 0), new(0.5f, 0.08f, 0.28f), 10), 0xFFFFFF, 0.1f, glow: 1.6f)
        .Fire(new(0, 0.4f, 0)).Fire(new(0.22f, 0.36f, 0.04f))
        .Light(new(0, 0.9f, 0.9f), Warm * 13, 13);

    /// <summary>A large fish above three cups.</summary>
    public static void TrophyRack(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0, 0.04f), new(1.25f, 0.42f, 0.035f), 0.4f);
            mesh.Box(new(0, -0.5f, 0.14f), new(1.3f, 0.035f, 0.14f), 0.4f);
        }, 0x8A5E3C, 0.5f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Skin, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(0, 0.06f, 0.14f);
            mesh.Loft(14, 1, Oval(-0.85f, 0.03f, 0.02f), Oval(-0.6f, 0.08f, 0.05f), Oval(0, 0.17f, 0.08f), Oval(0.6f, 0.15f, 0.07f), Oval(0.85f, 0.05f, 0.03f));
            mesh.Transform = Matrix4x4.Identity;
            foreach (int side in BothSides)
                mesh.Beam(new(0.8f, 0.06f, 0.14f), new(1.08f, 0.06f + side * 0.2f, 0.14f), 0.02f, 0.06f);
        }, 0x7A98A0, 0.9f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Metal, mesh =>
        {
            for (int cup = 0; cup < 3; cup++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation((cup - 1) * 0.7f, -0.465f, 0.16f);
                mesh.Loft(12, 1, Round(0, 0.08f), Round(0.03f, 0.03f), Round(0.12f, 0.03f), Round(0.2f, 0.09f), Round(0.28f, 0.1f), Round(0.28f, 0.08f), Round(0.18f, 0.01f));
            }
        }, 0xE0B050, 0.95f, at: new(0, 0, ModelBuilder.Wall))
        .Light(new(0, 0.3f, 0.7f), Warm * 1.5f, 4);
}
