using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Decorations of gardens, fields and festivals.</summary>
static class Ornaments
{
    static readonly float[] StepHeights = [0.6f, 0.95f, 0.45f];

    public static void Maypole(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh => mesh.Loft(8, 0.5f, Circle(0, 0.16f), Circle(5.4f, 0.1f), Circle(5.45f, 0.01f)), 0x3E302A, gloss: 0.1f);
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Loft(18, 1, Circle(4.5f, 0.8f), Circle(4.56f, 0.86f), Circle(4.62f, 0.8f), Circle(4.56f, 0.74f), Circle(4.5f, 0.8f));
            for (int rope = 0; rope < 4; rope++)
                mesh.Beam(new(0, 5.3f, 0), new(Sin(rope * PI / 2) * 0.8f, 4.6f, Cos(rope * PI / 2) * 0.8f), 0.014f, 0.014f);
        }, 0x5A4A34);
        int[] ribbons = [0xA83830, 0xC8A040, 0x3A6A8A, 0x6A8A40];
        for (int colour = 0; colour < ribbons.Length; colour++)
        {
            int colourIndex = colour;
            model.Add(Surfaces.Cloth, mesh =>
            {
                for (int ribbon = colourIndex; ribbon < 8; ribbon += ribbons.Length)
                {
                    mesh.Transform = Matrix4x4.CreateRotationY(ribbon * Tau / 8);
                    float length = 1.2f + 2.2f * model.RandomValue(ribbon);
                    mesh.Sheet(1, 8, (u, v) => new((u - 0.5f) * 0.12f, 4.52f - v * length, 0.82f + 0.18f * Sin(v * 5 + ribbon)),
                        (u, v) => new(u, v * 3));
                }
            }, ribbons[colour], gloss: 0.1f, isTwoSided: true);
        }
        model.Shadow(0.9f);
    }

    public static void Scarecrow(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.0f, 0), new(0.045f, 1.0f, 0.045f));
            mesh.Box(new(0, 1.45f, 0), new(0.85f, 0.035f, 0.035f));
        }, 0x8A6A4C, gloss: 0.2f)
        .Add(Surfaces.Cloth, mesh => mesh.Loft(14, 1,
            Oval(0.75f, 0.34f, 0.22f), Oval(1.2f, 0.27f, 0.16f), Oval(1.55f, 0.24f, 0.14f), Oval(1.6f, 0.06f, 0.06f)), 0x5A5040, gloss: 0.05f)
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.2f, 1.46f, 0), new(side * 0.72f, 1.42f, 0), 0.09f, 0.1f);
        }, 0x6A4438, gloss: 0.05f)
        .Add(Surfaces.Cloth, mesh => mesh.Ball(new(0, 1.8f, 0), new(0.17f, 0.2f, 0.17f), 12), 0xC8B080, gloss: 0.05f)
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.07f - 0.025f, 1.86f, 0.165f), new(side * 0.07f + 0.025f, 1.81f, 0.17f), 0.008f, 0.005f);
                mesh.Beam(new(side * 0.07f + 0.025f, 1.86f, 0.165f), new(side * 0.07f - 0.025f, 1.81f, 0.17f), 0.008f, 0.005f);
            }
            mesh.Beam(new(-0.07f, 1.72f, 0.165f), new(0.07f, 1.73f, 0.165f), 0.007f, 0.005f);
        }, 0x2A2018, gloss: 0.1f)
        .Shadow(0.6f);

    /// <summary>A nest with eggs. Variant 1 lies in a guard's helmet.</summary>
    public static void Nest(ModelBuilder model) => (model.Variant != 1 ? model : model
        .Add(Surfaces.Metal, mesh => mesh.Loft(18, 1, Circle(0, 0.03f), Circle(0.02f, 0.22f),
            Circle(0.14f, 0.34f), Circle(0.15f, 0.44f), Circle(0.17f, 0.44f), Circle(0.16f, 0.33f)), 0x8A9098, gloss: 0.8f))
        .Add(Surfaces.Leaf, mesh =>
        {
            int step = 1 + (int)(mesh.ViewDistance / 16);   // fewer and thicker straws at a distance
            for (int straw = 0; straw < 70; straw += step)
            {
                float angle = straw * 2.4f, distance = 0.24f + 0.08f * model.RandomValue(straw), height = 0.03f + 0.12f * model.RandomValue(straw, 1);
                mesh.Beam(new(Cos(angle) * distance, height, Sin(angle) * distance),
                    new(Cos(angle + 1.1f) * distance, height + 0.04f, Sin(angle + 1.1f) * distance), 0.012f * step, 0.008f * step);
            }
        }, 0xC8A860, gloss: 0.1f)
        .Add(Surfaces.Smooth, mesh =>
        {
            foreach (var (x, z) in ((float, float)[])[(0.08f, 0), (-0.07f, 0.06f), (-0.03f, -0.09f)])
                mesh.Ball(new(x, 0.1f, z), new(0.065f, 0.08f, 0.065f), 10);
        }, 0xE8D8C0, gloss: 0.4f)
        .Shadow(0.4f);

    /// <summary>A podium with numbered steps, and a cup on the highest.</summary>
    public static void ContestStand(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int step in (int[])[0, 1, 2])
                mesh.Box(new((step - 1) * 0.75f, StepHeights[step] / 2, 0), new(0.37f, StepHeights[step] / 2, 0.4f), 0.5f);
        }, 0xA4866A, gloss: 0.25f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Box(new(0, 0.62f, 0.405f), new(0.025f, 0.13f, 0.005f));
            foreach (int stroke in BothSides)
                mesh.Box(new(-0.75f + stroke * 0.05f, 0.4f, 0.405f), new(0.018f, 0.1f, 0.005f));
            for (int stroke = -1; stroke <= 1; stroke++)
                mesh.Box(new(0.75f + stroke * 0.07f, 0.28f, 0.405f), new(0.018f, 0.09f, 0.005f));
        }, 0xE8C060, gloss: 0.6f, glow: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.95f, 0);
            mesh.Loft(16, 1, Circle(0, 0.14f), Circle(0.04f, 0.05f), Circle(0.2f, 0.05f),
                Circle(0.32f, 0.16f), Circle(0.5f, 0.19f), Circle(0.5f, 0.16f), Circle(0.3f, 0.02f));
        }, 0xF0C050, gloss: 1)
        .Light(new(0, 1.8f, 0.7f), ModelColours.LanternLight * 2, 5)
        .Shadow(1.2f);

    public static void Sundial(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(16, 0.6f, Circle(0, 0.5f), Circle(0.12f, 0.48f), Circle(0.18f, 0.26f), Circle(0.7f, 0.2f), Circle(1, 0.3f),
            Circle(1.06f, 0.62f), Circle(1.14f, 0.62f), Circle(1.15f, 0.01f)), 0xB8B4A8, gloss: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(24, 1, Circle(1.15f, 0.54f), Circle(1.17f, 0.54f), Circle(1.172f, 0.01f));
            mesh.Quad(new(0, 1.17f, -0.36f), new(0, 1.17f, 0.2f), new(0, 1.18f, 0.2f), new(0, 1.62f, -0.36f), Vector2.Zero, Vector2.One);
            mesh.Quad(new(0, 1.17f, 0.2f), new(0, 1.17f, -0.36f), new(0, 1.62f, -0.36f), new(0, 1.18f, 0.2f), Vector2.Zero, Vector2.One);
            for (int hour = 0; hour < 12; hour++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 1.18f, 0.45f) * Matrix4x4.CreateRotationY(hour * Tau / 12);
                mesh.Box(Vector3.Zero, new(0.012f, 0.008f, hour % 3 == 0 ? 0.07f : 0.035f));
            }
        }, ModelColours.Bronze, gloss: 0.9f)
        .Shadow(0.7f);

    /// <summary>A bronze cup on a stem, to display something small.</summary>
    public static void LilyStand(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Loft(10, 1, Circle(0, 0.3f), Circle(0.05f, 0.26f), Circle(0.1f, 0.06f), Circle(0.85f, 0.045f),
            Circle(0.95f, 0.1f), Circle(1.02f, 0.2f), Circle(1.03f, 0.16f), Circle(0.99f, 0.01f));
        for (int petal = 0; petal < 6; petal++)
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.5f)
                * Matrix4x4.CreateTranslation(0, 0.98f, 0.17f) * Matrix4x4.CreateRotationY(petal * Tau / 6);
            mesh.Box(new(0, 0.1f, 0), new(0.08f, 0.12f, 0.01f), 1, taper: 0.4f);
        }
    }, ModelColours.Bronze, gloss: 0.9f).Shadow(0.4f);

    /// <summary>A carved toy figure with only one eye.</summary>
    public static void WoodenFigure(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Loft(12, 0.8f, Circle(0, 0.22f), Circle(0.5f, 0.17f), Circle(0.62f, 0.09f), Circle(0.64f, 0.02f));
            mesh.Ball(new(0, 0.78f, 0), new(0.16f, 0.18f, 0.16f), 12);
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.17f, 0.5f, 0), new(side * 0.27f, 0.2f, 0.08f), 0.04f, 0.04f);
        }, 0xC8A070, gloss: 0.3f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0.06f, 0.81f, 0.145f), new(0.032f), 8), 0x1A1412, gloss: 0.9f);

    public static void Confetti(ModelBuilder model)
    {
        int[] colours = [0xE05040, 0x40A0E0, 0xF0C840, 0x60C060];
        for (int colour = 0; colour < colours.Length; colour++)
        {
            int colourIndex = colour;
            model.Add(Surfaces.Plain, mesh =>
            {
                for (int scrap = colourIndex; scrap < 200; scrap += colours.Length)
                {
                    float angle = scrap * 2.4f, distance = 1.1f * MathF.Sqrt(scrap / 200f);
                    mesh.Transform = Matrix4x4.CreateRotationX(scrap) * Matrix4x4.CreateRotationY(angle)
                        * Matrix4x4.CreateTranslation(Sin(angle) * distance, 0.06f + 0.75f * (1.1f - distance), Cos(angle) * distance);
                    mesh.Box(Vector3.Zero, new(0.07f, 0.006f, 0.05f));
                }
            }, colours[colour], gloss: 0.1f, glow: 0.2f);
        }
        model.Shadow(0.9f);
    }
}
