using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Pressure plates, teleport plates and other marked slabs in the floor.</summary>
static class FloorPlates
{
    public static void SunPlate(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(0, 0.05f, 0), new(0.95f, 0.06f, 0.95f), 0.5f, taper: 0.95f), 0xE8E0D0, gloss: 0.5f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Loft(20, 1, Circle(0.111f, 0.5f), Circle(0.117f, 0.5f), Circle(0.117f, 0.42f), Circle(0.111f, 0.42f));
            for (int ray = 0; ray < 8; ray++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.114f, 0.66f) * Matrix4x4.CreateRotationY(ray * Tau / 8);
                mesh.Box(Vector3.Zero, new(0.02f, 0.004f, 0.09f));
            }
        }, 0xF0B040, gloss: 0.2f, glow: 0.7f);

    /// <summary>Lit sun that is shown on a <see cref="SunPlate"/> while the plate is pressed.</summary>
    public static void PlateSun(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Loft(20, 1, Circle(0.111f, 0.34f), Circle(0.12f, 0.32f), Circle(0.122f, 0.01f)), 0xFFC050, gloss: 0.2f, glow: 1.6f)
        .Light(new(0, 0.7f, 0), new(0.9f, 0.55f, 0.15f), 4);

    /// <summary>Stone plate of a light puzzle. <see cref="PlateRing"/> lies on it: green and lit as variant 0, dark and violet otherwise.</summary>
    public static void LightPlate(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Box(new(0, 0.04f, 0), new(1.9f, 0.05f, 1.9f), 0.4f, taper: 0.97f), 0x5A6470, gloss: 0.6f);

    public static void PlateRing(ModelBuilder model)
    {
        bool isLit = model.Variant == 0;
        model.Add(Surfaces.Plain, mesh =>
        {
            mesh.Loft(32, 1, Circle(0.085f, 1.35f), Circle(0.11f, 1.33f), Circle(0.11f, 1.17f), Circle(0.085f, 1.15f));
            if (isLit)
                mesh.Loft(20, 1, Circle(0.085f, 0.7f), Circle(0.115f, 0.67f), Circle(0.117f, 0.01f));
        }, isLit ? 0x48FF50 : 0x7038B0, gloss: 0.3f, glow: isLit ? 1.7f : 0.35f);
        if (isLit)
            model.Light(new(0, 0.9f, 0), new(0.2f, 0.9f, 0.22f), 5);
    }

    public static void TeleportPlate(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Loft(24, 0.5f, Circle(0, 1.25f), Circle(0.07f, 1.22f), Circle(0.1f, 1.1f),
            Circle(0.1f, 0.01f)), 0xB8C0CC, gloss: 0.5f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int rune = 0; rune < 12; rune++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.11f, 0.86f) * Matrix4x4.CreateRotationY(rune * Tau / 12);
                mesh.Box(Vector3.Zero, new(rune % 3 == 0 ? 0.12f : 0.05f, 0.006f, 0.10f));
            }
            mesh.Transform = Matrix4x4.Identity;
            mesh.Loft(24, 1, Circle(0.105f, 0.5f), Circle(0.115f, 0.5f), Circle(0.115f, 0.42f), Circle(0.105f, 0.42f));
        }, 0x60D8FF, gloss: 0.2f, glow: 2.4f)
        .Light(new(0, 0.8f, 0), new Vector3(0.12f, 0.7f, 1) * 3.2f, 7);

    /// <summary>A pressure plate as wide as the corridor, for thrown stones. A stone is drawn on it as a hint.</summary>
    public static void BroadPlate(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(0, 0.05f, 0), new(2.6f, 0.06f, 1.1f), 0.5f, taper: 0.97f), 0xE8E0D0, gloss: 0.5f)
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(0, 0.113f, side * 0.85f), new(2.3f, 0.004f, 0.035f));
                mesh.Box(new(side * 2.3f, 0.113f, 0), new(0.035f, 0.004f, 0.85f));
                mesh.Loft(20, 1, Circle(0.111f, 0.4f, 0, side * 1.35f), Circle(0.117f, 0.4f, 0, side * 1.35f),
                    Circle(0.117f, 0.33f, 0, side * 1.35f), Circle(0.111f, 0.33f, 0, side * 1.35f));
            }
            mesh.Loft(7, 1, Circle(0.111f, 0.48f), Circle(0.118f, 0.48f), Circle(0.118f, 0.01f));
        }, 0xF0B040, gloss: 0.2f, glow: 0.7f);

    /// <summary>Floor of a trap that turns the party, with a worn spiral.</summary>
    public static void TurningSlab(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            const float TextureScale = 0.4f, TopRadius = 2.1f;
            mesh.Loft(40, TextureScale, Circle(0, 2.2f), Circle(0.05f, 2.16f), Circle(0.06f, TopRadius));
            Vector3 OnTop(float u, float v) => new Vector3(Sin(u * Tau), 0, -Cos(u * Tau)) * (v * TopRadius) + new Vector3(0, 0.06f, 0);
            mesh.Sheet(40, 3, OnTop, (u, v) => new Vector2(OnTop(u, v).X, OnTop(u, v).Z) * TextureScale, textureDirection: Vector3.UnitX);
        }, 0x8AA0A8, gloss: 0.8f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int piece = 0; piece < 90; piece++)
                mesh.Beam(SpiralPoint(piece), SpiralPoint(piece + 1.2f), 0.03f, 0.012f);
        }, 0x20343C, gloss: 0.9f);

    static Vector3 SpiralPoint(float piece) =>
        new Vector3(Sin(piece * 0.2f), 0, Cos(piece * 0.2f)) * (2.05f - piece * 0.021f) + new Vector3(0, 0.064f, 0);

    /// <summary>Inlaid in the floor where four corridors meet.</summary>
    public static void SilverStar(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        for (int ray = 0; ray < 8; ray++)
        {
            float angle = ray * Tau / 8, distance = ray % 2 == 0 ? 2.05f : 1.2f;
            Vector3 forward = new(Sin(angle), 0, Cos(angle)), right = new(Cos(angle), 0, -Sin(angle)), centre = new(0, 0.085f, 0);
            mesh.Quad(centre, centre + forward * 0.45f - right * 0.2f, centre + forward * distance,
                centre + forward * 0.45f + right * 0.2f, Vector2.Zero, Vector2.One);
        }
    }, 0xD8E4F0, gloss: 0.9f, glow: 0.3f);
}
