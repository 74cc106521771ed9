using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Stones with numbers and names.</summary>
static class Milestones
{
    static readonly (Vector2, Vector2)[][] Digits =
    [
        [(new(0, -1), new(0, 1)), (new(0, 1), new(-0.4f, 0.6f))],
        [(new(-0.5f, 0.9f), new(0.5f, 0.9f)), (new(0.5f, 0.9f), new(0.5f, 0.1f)),
            (new(0.5f, 0.1f), new(-0.5f, -0.9f)), (new(-0.5f, -0.9f), new(0.55f, -0.9f))],
        [(new(-0.5f, 0.9f), new(0.5f, 0.9f)), (new(0.5f, 0.9f), new(0, 0.1f)), (new(0, 0.1f), new(0.5f, -0.35f)),
            (new(0.5f, -0.35f), new(0.2f, -0.9f)), (new(0.2f, -0.9f), new(-0.5f, -0.9f))],
        [(new(0.1f, 0.95f), new(-0.55f, -0.2f)), (new(-0.55f, -0.2f), new(0.6f, -0.2f)), (new(0.25f, 0.3f), new(0.25f, -0.95f))],
    ];

    /// <summary>The variant is the number on the stone. A lamp in its niche makes it readable from the middle of the road.</summary>
    public static void RoadStone(ModelBuilder model)
    {
        var digit = Digits[Math.Clamp(model.Variant, 1, Digits.Length) - 1];
        model.Add(Surfaces.Rock, mesh => mesh.Loft(20, 0.5f, Oval(-0.2f, 0.56f, 0.27f), Oval(0.8f, 0.52f, 0.25f), Oval(1.25f, 0.44f, 0.22f),
            Oval(1.46f, 0.25f, 0.14f), Oval(1.5f, 0.01f, 0.01f)), 0x848C90, gloss: 0.8f)
            .Add(Surfaces.Plain, mesh =>
            {
                foreach (var (from, to) in digit)
                    mesh.Beam(new(from.X * 0.2f, 1.03f + from.Y * 0.22f, 0.25f), new(to.X * 0.2f, 1.03f + to.Y * 0.22f, 0.25f), 0.032f, 0.015f);
            }, 0xFFD890, gloss: 0.1f, glow: 1.6f)
            .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.45f, 0.255f), new(0.17f, 0.18f, 0.02f)), 0x0C0A08, gloss: 0.1f)
            .Add(Surfaces.Plain, mesh => mesh.Loft(6, 1, Circle(0.33f, 0.01f, 0.3f), Circle(0.4f, 0.045f, 0.3f), Circle(0.55f, 0.004f, 0.3f)),
                0xFFB850, gloss: 0.1f, glow: 4)
            .Light(new(0, 0.9f, 0.8f), new Vector3(1, 0.6f, 0.25f) * 3, 6)
            .Shadow(0.7f);
    }

    /// <summary>A standing stone of five metres, covered with names in runes.</summary>
    public static void LongStone(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
            {
                mesh.Sheet(12, 10, (u, v) => OnLongStone(u, -0.3f + v * 5.5f), (u, v) => new(u * 3, v * 2.4f));
                for (int stone = 0; stone < 7; stone++)
                    mesh.Rock(new(Sin(stone * 0.9f) * 1.5f, 0.1f, Cos(stone * 0.9f) * 1.2f),
                        new Vector3(0.42f, 0.32f, 0.38f) * (0.6f + 0.6f * model.RandomValue(stone)), stone, 9);
            }, 0x747C84, gloss: 0.9f, yaw: PI / 2)
            .Add(Surfaces.Plain, mesh =>
            {
                int keepEvery = 1 + (int)(mesh.ViewDistance / 16);
                foreach (int side in BothSides)
                    for (int line = 0; line < 19; line++)
                        for (int letter = line % keepEvery; letter < 5 + (int)(4 * model.RandomValue(line, side + 2)); letter += keepEvery)
                            AddRune(mesh, side, (letter - 4) * 0.1f, 4.2f - line * 0.18f,
                                index => model.RandomValue(letter * 7 + index, line * 2 + side), keepEvery);
            }, 0x4C9CF0, gloss: 0.1f, glow: 0.8f, yaw: PI / 2)
            .Light(new(1.8f, 2.6f, 0), new Vector3(0.4f, 0.65f, 1) * 1.2f, 8).Light(new(-1.8f, 2.6f, 0), new Vector3(0.4f, 0.65f, 1) * 1.2f, 8)
            .Shadow(1.8f);
    }

    /// <summary>Point on the surface of the stone. It has six sides, and the two broad ones hold the names.</summary>
    static Vector3 OnLongStone(float u, float y)
    {
        float size = y < 4.8f ? 1 - 0.07f * y : Math.Max(0.02f, (5.2f - y) * 1.66f);
        int side = (int)Floor(u * 6 + 0.5f);
        Vector2 Corner(int corner) => new(Sin((corner - 0.5f) * Tau / 6) * 1.15f, Cos((corner - 0.5f) * Tau / 6) * 0.8f);
        Vector2 point = Vector2.Lerp(Corner(side), Corner(side + 1), u * 6 + 0.5f - side) * size;
        return new(point.X, y, point.Y + 0.03f * y);
    }

    /// <summary>A vertical stroke with one or two short branches, carved into the stone.</summary>
    static void AddRune(MeshBuilder mesh, int side, float x, float y, Func<int, float> chance, float widthFactor)
    {
        AddStroke(new(0, -0.06f), new(0, 0.06f));
        for (int branch = 0; branch < (widthFactor > 1 ? 0 : 1 + (int)(2 * chance(0))); branch++)
        {
            float from = 0.05f - 0.08f * chance(branch + 1);
            AddStroke(new(0, from), new(0.045f, from + (chance(branch + 3) > 0.5f ? 0.03f : -0.03f)));
        }

        void AddStroke(Vector2 from, Vector2 to)
        {
            Vector2 halfWidth = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X)) * 0.009f * widthFactor;
            mesh.Quad(OnFace(from - halfWidth), OnFace(from + halfWidth), OnFace(to + halfWidth), OnFace(to - halfWidth), Vector2.Zero, Vector2.One);
        }

        Vector3 OnFace(Vector2 point)
        {
            float height = y + point.Y;
            Vector3 centre = OnLongStone(side > 0 ? 0 : 0.5f, height);
            return new(side * (x + point.X) * (1 - 0.07f * height) * 1.15f, height, centre.Z + side * 0.006f);
        }
    }

    /// <summary>A milestone of four metres.</summary>
    public static void GiantMilestone(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(18, 0.5f, Oval(-0.2f, 0.95f, 0.4f), Oval(1.8f, 0.88f, 0.36f),
            Oval(3.2f, 0.8f, 0.32f), Oval(3.8f, 0.5f, 0.24f), Oval(4, 0.02f, 0.02f)), ModelColours.GiantStone, gloss: 0.2f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int line = 0; line < 3; line++)
                for (int letter = 0; letter < 7 - line; letter++)
                {
                    float x = (letter - (6 - line) / 2f) * 0.17f, y = 2.5f - line * 0.3f,
                        halfWidth = 0.035f + 0.03f * model.RandomValue(letter, line), halfHeight = 0.07f;
                    mesh.Quad(OnStone(x - halfWidth, y - halfHeight), OnStone(x + halfWidth, y - halfHeight),
                        OnStone(x + halfWidth, y + halfHeight), OnStone(x - halfWidth, y + halfHeight), Vector2.Zero, Vector2.One);
                }

            // Just in front of the oval surface.
            static Vector3 OnStone(float x, float y) => new(x, y, (0.42f - 0.026f * y) * Sqrt(1 - x * x / 0.73f));
        }, 0x3A342E, gloss: 0.1f)
        .Shadow(1.2f);
}
