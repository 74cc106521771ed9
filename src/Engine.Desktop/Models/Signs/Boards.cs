using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Signs and boards with text.</summary>
static class Boards
{
    public static void Sign(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(Vector3.Zero, new(0.62f, 0.4f, 0.05f), 0.6f, taper: 0.97f), 0xD8D4CC, gloss: 0.4f,
            position: new(0, 0, ModelBuilder.WallZ + 0.05f))
        .Add(Surfaces.Plain, mesh =>
        {
            for (int line = 0; line < 4; line++)
                mesh.Box(new(0, 0.2f - line * 0.13f, 0), new(0.42f - 0.08f * (line % 2), 0.018f, 0.005f));
        }, 0x4A4038, gloss: 0.1f, position: new(0, 0, ModelBuilder.WallZ + 0.11f))
        .Highlight(0.5f);

    /// <summary>A post with a long arm to the right and a short one to the left. Both are pointed and can be read from both sides.</summary>
    public static void Signpost(ModelBuilder model)
    {
        const float HalfHeight = 0.15f, Tip = 0.24f;
        (float height, float yaw, float length)[] arms = [(1.9f, 0, 1.1f), (1.5f, Tau / 2, 0.34f)];

        // Rotates the mesh so that its Y axis points along the arm, away from the post.
        static Matrix4x4 AlongArm(float height, float yaw) =>
            Matrix4x4.CreateRotationZ(-Tau / 4) * Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(0, height, 0);

        model.Add(Surfaces.Wood, mesh => mesh.Box(new(0, 1.1f, 0), new(0.08f, 1.1f, 0.08f)), 0x8A6A4E)
            .Add(Surfaces.Wood, mesh =>
            {
                foreach (var (height, yaw, length) in arms)
                {
                    mesh.Transform = AlongArm(height, yaw);
                    mesh.Box(new(0, length / 2, 0), new(HalfHeight, length / 2, 0.03f));
                    mesh.Box(new(0, length + Tip / 2, 0), new(HalfHeight, Tip / 2, 0.03f), taper: 0.05f);
                }
            }, 0xC8A070)
            .Add(Surfaces.Plain, mesh =>
            {
                foreach (var (height, yaw, length) in arms)
                {
                    mesh.Transform = AlongArm(height, yaw);
                    for (int line = -1; line <= 1; line += 2)
                        mesh.Box(new(line * 0.05f, length / 2 + 0.09f, 0), new(0.016f, length / 2 - 0.06f - 0.03f * line, 0.035f));
                }
            }, 0xF0E4C8, gloss: 0.1f, glow: 0.05f)
            .Shadow(0.4f);
    }

    public static void Board(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.85f, 1.0f, -0.1f), new(0.07f, 1.0f, 0.07f));
            mesh.Box(new(0, 1.4f, -0.1f), new(0.95f, 0.55f, 0.04f));
            mesh.Box(new(0, 2.03f, -0.05f), new(1.1f, 0.05f, 0.18f));
        }, 0x8A6A4E)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int note = 0; note < 6; note++)
            {
                mesh.Transform = Matrix4x4.CreateRotationZ((model.RandomValue(note) - 0.5f) * 0.3f)
                    * Matrix4x4.CreateTranslation((note % 3 - 1) * 0.55f, 1.6f - note / 3 * 0.45f, -0.05f);
                mesh.Box(Vector3.Zero, new(0.17f, 0.16f, 0.005f));
            }
        }, 0xE0D0A8, gloss: 0.1f).Shadow(0.9f);

    /// <summary>A sign on a post, for places without a wall.</summary>
    public static void StandingSign(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, 0.95f, -0.04f), new(0.06f, 1.05f, 0.05f), 0.5f);
                mesh.Box(new(0, 1.72f, 0.03f), new(0.68f, 0.4f, 0.035f), 0.5f, taper: 0.97f);
                mesh.Box(new(0, 2.18f, 0.04f), new(0.78f, 0.035f, 0.12f), 0.5f);
            }, 0x9A7A5C, gloss: 0.25f)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int line = 0; line < 4; line++)
                    mesh.Box(new(0, 1.92f - line * 0.13f, 0.07f), new(0.46f - 0.1f * (line % 2), 0.02f, 0.005f));
            }, 0xC8B894, gloss: 0.1f, glow: 0.05f)
            .Shadow(0.4f);
    }

    /// <summary>Shows the number of the current customer: 3.</summary>
    public static void NumberBoard(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0, 0.05f), new(0.75f, 0.5f, 0.04f), 0.5f);
            mesh.Box(new(0, 0.56f, 0.1f), new(0.85f, 0.05f, 0.12f));
        }, 0x4A3A30, gloss: 0.2f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Plain, mesh =>
        {
            Vector3[] points = [new(-0.2f, 0.3f, 0), new(0.14f, 0.3f, 0), new(0.0f, 0.04f, 0),
                new(0.18f, -0.1f, 0), new(0.1f, -0.3f, 0), new(-0.2f, -0.28f, 0)];
            for (int stroke = 1; stroke < points.Length; stroke++)
                mesh.Beam(points[stroke - 1], points[stroke], 0.006f, 0.022f);
        }, 0xE8E0D0, gloss: 0.1f, glow: 0.2f, position: new(0, 0, ModelBuilder.WallZ + 0.1f));

    static readonly string[][] chalkTexts =
    [
        ["NO", "RUNNING"], ["WE SAID", "NO", "RUNNING"], ["VISITORS:", "PLEASE", "SIGN IN"], ["HALF", "TIME"], ["LESS", "NOISE", "PLEASE"],
    ];

    /// <summary>The variant selects the text from <see cref="chalkTexts"/>.</summary>
    public static void ChalkBoard(ModelBuilder model)
    {
        string[] lines = chalkTexts[model.Variant % chalkTexts.Length];
        const float HalfWidth = 1.9f, Bottom = 1.1f, Top = 3.5f, Front = 0.06f;
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 1.4f, 0, -0.5f), new(side * 1.4f, Top + 0.2f, -0.1f), 0.06f, 0.06f);
            mesh.Box(new(0, (Bottom + Top) / 2, 0), new(HalfWidth + 0.12f, (Top - Bottom) / 2 + 0.12f, 0.03f));
        }, 0x9A7048, gloss: 0.25f);
        model.Add(Surfaces.Plain, mesh => mesh.Box(new(0, (Bottom + Top) / 2, 0.03f), new(HalfWidth, (Top - Bottom) / 2, 0.02f)), 0x1E2A26, gloss: 0.15f);
        model.Add(Surfaces.Plain, mesh =>
        {
            float letterWidth = Math.Min(0.62f, 3.1f / lines.Max(line => line.Length)), rowHeight = (Top - Bottom) / lines.Length;
            for (int line = 0; line < lines.Length; line++)
                Chalk.Write(mesh, lines[line], new(0, Top - (line + 0.5f) * rowHeight, Front), new(letterWidth, rowHeight * 0.6f));
        }, 0xF4F0E0, gloss: 0, glow: 0.25f).Shadow(1.6f, 0.35f);
    }

    /// <summary>Carved letters with gold in them.</summary>
    public static void Plaque(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Box(Vector3.Zero, new(0.72f, 0.46f, 0.05f), 0.6f, taper: 0.97f);
            mesh.Box(new(0, 0, 0.045f), new(0.64f, 0.38f, 0.02f), 0.6f, taper: 0.98f);
        }, 0xD8D4CC, gloss: 0.4f, position: new(0, 0, ModelBuilder.WallZ + 0.05f))
        .Add(Surfaces.Metal, mesh =>
        {
            for (int line = 0; line < 4; line++)
                for (int word = 0; word < 4; word++)
                    mesh.Box(new(-0.42f + word * 0.27f + 0.05f * model.RandomValue(line, word), 0.23f - line * 0.155f, 0.068f),
                        new(0.08f + 0.04f * model.RandomValue(word, line), 0.022f, 0.004f));
        }, 0xE0B050, gloss: 0.9f, glow: 0.15f, position: new(0, 0, ModelBuilder.WallZ + 0.05f));

    /// <summary>A symbol from the party's map on a stake. Variants: 0 flag, 1 star, 2 triangle, 3 lock, 4 eye, 5 coin.</summary>
    public static void MapMark(ModelBuilder model)
    {
        int[] colours = [0x5AA84C, 0xF0C050, 0xD84830, 0x9A9288, 0x70B8D8, 0xE8B040];
        model.Add(Surfaces.Wood, mesh => mesh.Loft(8, 0.6f, Circle(0, 0.03f), Circle(1.15f, 0.025f), Circle(1.16f, 0.005f)), 0xA08060, gloss: 0.2f)
            .Add(Surfaces.Cloth, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.98f, 0.04f);
                switch (model.Variant)
                {
                    case 0: mesh.Box(new(0.2f, 0.03f, 0), new(0.2f, 0.13f, 0.012f), 1, taper: 0.9f); break;
                    case 1:
                        for (int ray = 0; ray < 5; ray++)
                        {
                            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.09f, 0)
                                * Matrix4x4.CreateRotationZ(ray * Tau / 5) * Matrix4x4.CreateTranslation(0, 0.98f, 0.04f);
                            mesh.Box(Vector3.Zero, new(0.07f, 0.1f, 0.02f), 1, taper: 0.1f);
                        }
                        break;
                    case 2: mesh.Box(Vector3.Zero, new(0.19f, 0.17f, 0.02f), 1, taper: 0.06f); break;
                    case 3:
                        mesh.Box(new(0, -0.05f, 0), new(0.14f, 0.11f, 0.03f));
                        mesh.Box(new(0, 0.12f, 0), new(0.09f, 0.07f, 0.015f), 1, taper: 0.8f);
                        break;
                    case 4: mesh.Ball(Vector3.Zero, new(0.2f, 0.11f, 0.03f), 14); break;
                    default: mesh.Ball(Vector3.Zero, new(0.15f, 0.15f, 0.025f), 14); break;
                }
            }, colours[model.Variant % colours.Length], gloss: 0.4f, glow: 0.35f)
            .Shadow(0.25f);
    }
}
