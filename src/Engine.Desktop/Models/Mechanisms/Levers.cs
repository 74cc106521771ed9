using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Levers, switches and keyholes on walls.</summary>
static class Levers
{
    /// <summary>Plate of a wall lever. Its brass rim is visible in the dark. The handle is a separate model, so that it can turn.</summary>
    public static void LeverPlate(ModelBuilder model)
    {
        Vector3 wall = new(0, 0, ModelBuilder.WallZ + 0.05f);
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Box(Vector3.Zero, new(0.25f, 0.44f, 0.04f), 1, taper: 0.94f);
                foreach (var (x, y) in ((float, float)[])[(-0.19f, 0.37f), (0.19f, 0.37f), (-0.19f, -0.37f), (0.19f, -0.37f)])
                    mesh.Ball(new(x, y, 0.05f), new(0.035f), 6);
            }, 0xD8A050, gloss: 0.6f, position: wall)
            .Add(Surfaces.Metal, mesh => mesh.Box(Vector3.Zero, new(0.15f, 0.33f, 0.05f), 1, taper: 0.9f), 0x6A6662, gloss: 0.7f, position: wall)
            .Add(Surfaces.Plain, mesh => mesh.Box(Vector3.Zero, new(0.045f, 0.27f, 0.055f)), 0x080606, gloss: 0.1f, position: wall);
    }

    public static void LeverHandle(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
            mesh.Loft(8, 1, Circle(0, 0.045f), Circle(0.5f, 0.035f), Circle(0.51f, 0.01f));
        }, 0xB8B0A8, gloss: 0.7f)
        .Add(Surfaces.Wood, mesh => mesh.Ball(new(0, 0, 0.56f), new(0.1f), 12), 0xD04A2C, gloss: 0.4f);

    /// <summary>A switch that looks like a stone, but sticks out of the wall.</summary>
    public static void StoneSwitch(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(Vector3.Zero, new(0.3f, 0.19f, 0.12f), 0.7f, taper: 0.92f), 0xFFF4E0, gloss: 0.4f,
            position: new(0, 0, ModelBuilder.WallZ + 0.1f))
        .Add(Surfaces.Metal, mesh =>
        {
            for (int ray = 0; ray < 4; ray++)
            {
                mesh.Transform = Matrix4x4.CreateRotationZ(ray * PI / 4);
                mesh.Box(Vector3.Zero, new(0.012f, 0.11f, 0.01f));
            }
        }, 0xD0A050, gloss: 0.8f, position: new(0, 0, ModelBuilder.WallZ + 0.225f));

    /// <summary>A brick that works as a switch. It sticks out and is cleaner than the others.</summary>
    public static void CleanBrick(ModelBuilder model) => model
        .Add(model.Look.Trim,
            mesh => mesh.Box(new(0, 0, ModelBuilder.WallZ + 0.07f), new(0.33f, 0.15f, 0.09f), 0.4f, taper: 0.96f), 0xFFFFFF, gloss: 0.4f, glow: 0.35f);

    /// <summary>Plate with an hourglass for a push rod, which is a separate model. The variant is the size of the hourglass, from 0 to 2.</summary>
    public static void TimedPlate(ModelBuilder model)
    {
        float size = model.Variant switch { 0 => 0.32f, 1 => 0.7f, _ => 1.5f };
        Vector3 glass = new(0, 0.42f + size / 2, ModelBuilder.WallZ + 0.22f);
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Box(new(0, 0, ModelBuilder.WallZ + 0.05f), new(0.3f, 0.3f, 0.05f), 1, taper: 0.92f);
                foreach (int end in BothSides)
                    mesh.Box(glass + new Vector3(0, end * size / 2, 0), new(size * 0.24f, 0.025f, size * 0.24f));
                foreach (int side in BothSides)
                    mesh.Box(glass + new Vector3(side * size * 0.2f, 0, 0), new(0.014f, size / 2, 0.014f));
            }, 0xA88A58, gloss: 0.85f)
            .Add(Surfaces.Glass, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(glass);
                mesh.Loft(14, 1, Circle(-size * 0.46f, size * 0.16f), Circle(-size * 0.25f, size * 0.17f), Circle(0, size * 0.03f),
                    Circle(size * 0.25f, size * 0.17f), Circle(size * 0.46f, size * 0.16f));
            }, 0xC8E0E8, gloss: 1, glow: 0.15f)
            .Add(Surfaces.Plain, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(glass);
                mesh.Loft(12, 1, Circle(-size * 0.45f, size * 0.165f), Circle(-size * 0.3f, size * 0.172f), Circle(-size * 0.2f, size * 0.02f));
            }, 0xF0C070, gloss: 0.2f, glow: 0.6f);
    }

    public static void PushRod(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
        mesh.Loft(12, 1, Circle(-0.3f, 0.06f), Circle(0.05f, 0.06f), Circle(0.05f, 0.15f), Circle(0.12f, 0.15f), Circle(0.13f, 0.01f));
    }, 0xB04A30, gloss: 0.6f);

    public static void Keyhole(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
            mesh.Loft(18, 1, Circle(0, 0.24f), Circle(0.05f, 0.24f), Circle(0.08f, 0.19f), Circle(0.081f, 0.01f));
        }, 0xB08A4C, gloss: 0.9f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Ball(new(0, 0.035f, 0.08f), new(0.045f, 0.045f, 0.01f), 10);
            mesh.Box(new(0, -0.06f, 0.08f), new(0.022f, 0.07f, 0.009f), 1, taper: 0.6f);
        }, 0x0A0808, gloss: 0, position: new(0, 0, ModelBuilder.WallZ));
}
