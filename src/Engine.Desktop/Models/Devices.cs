using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Levers, gates, stairs and other devices for the player.</summary>
static class Devices
{
    /// <summary>Plate of a wall lever. Its brass rim is visible in the dark. The handle is a separate model, so that it can turn.</summary>
    public static void LeverPlate(ModelBuilder model)
    {
        Vector3 wall = new(0, 0, ModelBuilder.Wall + 0.05f);
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Box(Vector3.Zero, new(0.25f, 0.44f, 0.04f), 1, 0.94f);
                foreach (var (x, y) in ((float, float)[])[(-0.19f, 0.37f), (0.19f, 0.37f), (-0.19f, -0.37f), (0.19f, -0.37f)])
                    mesh.Ball(new(x, y, 0.05f), new(0.035f), 6);
            }, 0xD8A050, 0.6f, at: wall)
            .Add(Surfaces.Metal, mesh => mesh.Box(Vector3.Zero, new(0.15f, 0.33f, 0.05f), 1, 0.9f), 0x6A6662, 0.7f, at: wall)
            .Add(Surfaces.Plain, mesh => mesh.Box(Vector3.Zero, new(0.045f, 0.27f, 0.055f)), 0x080606, 0.1f, at: wall);
    }

    public static void LeverHandle(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
            mesh.Loft(8, 1, Round(0, 0.045f), Round(0.5f, 0.035f), Round(0.51f, 0.01f));
        }, 0xB8B0A8, 0.7f)
        .Add(Surfaces.Wood, mesh => mesh.Ball(new(0, 0, 0.56f), new(0.1f), 12), 0xD04A2C, 0.4f);

    /// <summary>A switch that looks like a stone, but sticks out of the wall.</summary>
    public static void StoneSwitch(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(Vector3.Zero, new(0.3f, 0.19f, 0.12f), 0.7f, 0.92f), 0xFFF4E0, 0.4f,
            at: new(0, 0, ModelBuilder.Wall + 0.1f))
        .Add(Surfaces.Metal, mesh =>
        {
            for (int ray = 0; ray < 4; ray++)
            {
                mesh.Transform = Matrix4x4.CreateRotationZ(ray * PI / 4);
                mesh.Box(Vector3.Zero, new(0.012f, 0.11f, 0.01f));
            }
        }, 0xD0A050, 0.8f, at: new(0, 0, ModelBuilder.Wall + 0.225f));

    /// <summary>Bars that rise into the ceiling.</summary>
    public static void IronGate(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        for (int bar = -4; bar <= 4; bar++)
        {
            float x = bar * 0.33f, height = Door.Opening.TopAt(x);
            mesh.Transform = Matrix4x4.CreateTranslation(x, 0, 0);
            mesh.Loft(6, 1, Round(0, 0.005f), Round(0.14f, 0.045f), Round(height, 0.04f), Round(height + 0.01f, 0.01f));
        }
        mesh.Transform = Matrix4x4.Identity;
        foreach (float y in (float[])[0.5f, 1.4f, 2.3f])
            mesh.Box(new(0, y, 0), new(1.42f, 0.05f, 0.055f));
    }, 0x5E5A58, 0.8f);

    /// <summary>Fills its whole cell and sticks out slightly from the walls next to it.</summary>
    public static void SecretWall(ModelBuilder model) => model.Shuts().Add(model.Look.Wall, mesh =>
    {
        const float Half = 2.98f, Height = 4.7f;
        foreach (float turn in (float[])[0, PI / 2, PI, -PI / 2])
        {
            mesh.Transform = Matrix4x4.CreateRotationY(turn);
            mesh.Quad(new(-Half, 0, Half + 0.06f), new(Half, 0, Half + 0.06f), new(Half, Height, Half + 0.06f), new(-Half, Height, Half + 0.06f),
                new(0, 1), new(1, 1 - Height / 6), 6, 4);
        }
    }, 0xF4EEE4, 0.25f);

    /// <summary>Steps that lead up.</summary>
    public static void Stairs(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            for (int step = 0; step < 9; step++)
                mesh.Box(new(0, 0.14f + step * 0.28f, -1.2f - step * 0.36f), new(2.3f, 0.14f + step * 0.14f, 0.2f), 0.5f);
        }, 0xD8D0C4)
        .Light(new(0, 3.2f, -2.8f), new Vector3(0.5f, 0.75f, 1) * 4, 8);

    /// <summary>Flat steps down to a dark doorway, both visible from far away. The floor leaves a hole for them.</summary>
    public static void StairsDown(ModelBuilder model)
    {
        const float Half = Cell.Size / 2, Wide = 2.2f, Rise = 0.12f, Run = 0.5f, Foot = -12 * Rise, Back = 0.22f - Half;
        const float Radius = 1.15f, Spring = 0.5f, Jamb = Spring - Foot;   // of the doorway
        model.BreaksFloor(Half).Add(model.Look.Trim, mesh =>
            {
                Vector3 own = mesh.Tint;
                // Alternating tones make the steps distinct; they get darker towards the bottom.
                for (int step = 0; step < 12; step++, mesh.Tint = own * ((step % 2 == 0 ? 1 : 0.72f) * (1 - step * 0.055f)))
                    mesh.Box(new(0, -step * Rise - 0.25f, Half - (step + 0.5f) * Run), new(Wide, 0.25f, Run / 2 + 0.03f), 0.5f);
                mesh.Tint = own;
                foreach (int side in BothSides)
                    mesh.Box(new(side * (Wide + 0.42f), 0.02f, 0), new(0.42f, 0.1f, Half), 0.5f);
                mesh.Sheet(20, 3, (u, v) => Frame(u, 0.28f * Math.Min(1, 3 * Math.Min(v, 1 - v)), 0.3f * Math.Clamp(2 - 3 * v, 0, 1)), (u, v) => new(v * 0.4f, u * 3), flipped: true);
            }, 0xD8D0C4)
            .Add(model.Look.Wall, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Quad(new(side * Wide, Foot, -side * Half), new(side * Wide, Foot, side * Half), new(side * Wide, 0, side * Half), new(side * Wide, 0, -side * Half), new(0, 0.25f), new(0.9f, 0), 8, 3);
                mesh.Quad(new(-Wide, Foot, Back - 0.02f), new(Wide, Foot, Back - 0.02f), new(Wide, 0.1f, Back - 0.02f), new(-Wide, 0.1f, Back - 0.02f), new(0, 0.25f), new(0.7f, 0), 6, 3);
            }, 0xE8E4DC)
            .Add(Surfaces.Plain, mesh => mesh.Sheet(14, 2, (u, v) =>
            {
                float x = (2 * u - 1) * Radius;
                return new(x, Foot + v * (Jamb + Sqrt(Math.Max(0, Radius * Radius - x * x))), Back);
            }, (u, v) => new(u, v)), 0x010102, 0)
            .Light(new(0, 2.8f, 0), new Vector3(0.5f, 0.75f, 1) * 3, 8).Light(new(0, -0.4f, -1.4f), new Vector3(0.5f, 0.75f, 1), 5);

        // Point on the frame of the doorway: up one side, over the arch, and down the other side.
        static Vector3 Frame(float share, float ahead, float outwards)
        {
            float way = share * (2 * Jamb + PI * Radius), reach = Radius + outwards, turn = Math.Clamp((way - Jamb) / Radius, 0, PI);
            float below = Math.Max(Jamb - way, way - Jamb - PI * Radius);
            return new(-Cos(turn) * reach, Spring + Sin(turn) * reach - Math.Max(0, below), Back + ahead);
        }
    }

    public static void TeleportPlate(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Loft(24, 0.5f, Round(0, 1.25f), Round(0.07f, 1.22f), Round(0.1f, 1.1f),
            Round(0.1f, 0.01f)), 0xB8C0CC, 0.5f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int rune = 0; rune < 12; rune++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.11f, 0.86f) * Matrix4x4.CreateRotationY(rune * Tau / 12);
                mesh.Box(Vector3.Zero, new(rune % 3 == 0 ? 0.12f : 0.05f, 0.006f, 0.10f));
            }
            mesh.Transform = Matrix4x4.Identity;
            mesh.Loft(24, 1, Round(0.105f, 0.5f), Round(0.115f, 0.5f), Round(0.115f, 0.42f), Round(0.105f, 0.42f));
        }, 0x60D8FF, 0.2f, glow: 2.4f)
        .Light(new(0, 0.8f, 0), new Vector3(0.12f, 0.7f, 1) * 3.2f, 7);

    /// <summary>A chest that improves items.</summary>
    public static void ArcaneBox(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 0.55f, 0), new(0.95f, 0.5f, 0.6f), 0.5f, 0.94f), 0x9A6A4A, 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.85f, 0.56f, 0), new(0.07f, 0.53f, 0.63f));
                mesh.Box(new(0, 0.08f + (side + 1) * 0.49f, 0), new(0.98f, 0.05f, 0.63f));
            }
            mesh.Loft(16, 1, Round(1.1f, 0.36f), Round(1.2f, 0.42f), Round(1.24f, 0.38f), Round(1.14f, 0.3f), Round(1.13f, 0.01f));
        }, 0xC89A48, 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Ball(new(0, 1.55f, 0), new(0.17f, 0.21f, 0.17f), 10);
            foreach (int side in (int[])[-1, 0, 1])
                mesh.Box(new(side * 0.42f, 0.58f, 0.59f), new(0.05f, 0.13f, 0.02f));
        }, 0x70C8FF, 0.2f, glow: 2.6f)
        .Light(new(0, 1.7f, 0.4f), new Vector3(0.15f, 0.55f, 1) * 2.4f, 7)
        .Shadow(1.3f);

    /// <summary>An anvil and a fire.</summary>
    public static void Forge(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(-0.7f, 0.45f, -0.2f), new(0.7f, 0.45f, 0.55f), 0.5f), 0xC8BCB0)
        .Add(Surfaces.Ember, mesh => mesh.Ball(new(-0.7f, 0.86f, -0.2f), new(0.5f, 0.12f, 0.38f), 10), 0xFF9050, 0.1f, glow: 2.2f)
        .Add(Surfaces.Wood, mesh => mesh.Loft(12, 0.6f, Round(0, 0.3f), Round(0.5f, 0.27f), Round(0.51f, 0.01f)), 0xA8886A, at: new(0.75f, 0, 0.2f))
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 0.58f, 0), new(0.16f, 0.09f, 0.14f));
            mesh.Box(new(0.04f, 0.76f, 0), new(0.34f, 0.1f, 0.15f), 1, 0.96f);
        }, 0x6A6A70, 0.85f, at: new(0.75f, 0, 0.2f))
        .Fire(new(-0.7f, 0.95f, -0.2f))
        .Light(new(-0.6f, 1.5f, 0.1f), Colours.Linear(model.Look.FireColour) * 6, 11)
        .Shadow(1.4f);
}
