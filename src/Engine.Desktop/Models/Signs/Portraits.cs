namespace Engine.Desktop;

/// <summary>Paintings, posters and drawings on walls.</summary>
static class Portraits
{
    /// <summary>Framed portrait of an old man. It can also be a switch.</summary>
    public static void Portrait(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.40f, 0, 0.04f), new(0.05f, 0.55f, 0.04f));
                mesh.Box(new(0, side * 0.50f, 0.04f), new(0.45f, 0.05f, 0.045f));
            }
        }, 0xD8A868, gloss: 0.6f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 0, 0.02f), new(0.36f, 0.46f, 0.015f)), 0x2E3A34, gloss: 0.3f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Smooth, mesh =>
        {
            mesh.Ball(new(0, 0.13f, 0.035f), new(0.10f, 0.13f, 0.012f), 10);
            mesh.Tint = new(0.85f, 0.83f, 0.80f);
            mesh.Ball(new(0, 0.03f, 0.04f), new(0.085f, 0.11f, 0.012f), 8);
            mesh.Tint = new(0.30f, 0.10f, 0.10f);
            mesh.Ball(new(0, -0.27f, 0.035f), new(0.24f, 0.20f, 0.012f), 10);
            mesh.Tint = new(0.05f, 0.05f, 0.05f);
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.035f, 0.155f, 0.046f), new(0.012f, 0.010f, 0.005f), 5);
        }, 0xC89878, gloss: 0.3f, position: new(0, 0, ModelBuilder.WallZ));

    /// <summary>Nine portraits of the same woman. In variant 2, the one in the middle has no face.</summary>
    public static void HerPortraits(ModelBuilder model)
    {
        for (int picture = 0; picture < 9; picture++)
        {
            bool isForgotten = model.Variant == 2 && picture == 4;
            float size = 0.8f + 0.35f * model.RandomValue(picture);
            Matrix4x4 transform = Matrix4x4.CreateScale(size, size, 1) * Matrix4x4.CreateRotationZ(0.07f * (model.RandomValue(picture, 1) - 0.5f))
                * Matrix4x4.CreateTranslation(
                    (picture % 3 - 1) * 1.25f + 0.2f * (model.RandomValue(picture, 2) - 0.5f), 1.0f + picture / 3 * 1.05f, ModelBuilder.WallZ + 0.02f);
            model.Add(Surfaces.Wood, mesh =>
                {
                    mesh.Transform = transform;
                    foreach (int side in BothSides)
                    {
                        mesh.Box(new(side * 0.34f, 0, 0.03f), new(0.04f, 0.45f, 0.035f));
                        mesh.Box(new(0, side * 0.42f, 0.03f), new(0.38f, 0.04f, 0.04f));
                    }
                }, picture % 2 == 0 ? 0xD8A868 : 0xA88058, gloss: 0.6f)
                .Add(Surfaces.Cloth, mesh =>
                {
                    mesh.Transform = transform;
                    // Several squares, because the corners are in the shadow of the frame.
                    mesh.Sheet(3, 3, (u, v) => new((u - 0.5f) * 0.62f, (v - 0.5f) * 0.78f, 0.025f), (u, v) => new(u * 0.2f, v * 0.27f));
                }, 0x3A4A58, gloss: 0.2f)
                .Add(Surfaces.Smooth, mesh =>
                {
                    mesh.Transform = transform;
                    mesh.Tint = new(0.45f, 0.26f, 0.14f);   // her hair
                    mesh.Ball(new(0, 0.07f, 0.024f), new(0.155f, 0.2f, 0.008f), 12);
                    mesh.Ball(new(0, -0.08f, 0.024f), new(0.17f, 0.16f, 0.008f), 12);
                    mesh.Tint = new(0.55f, 0.13f, 0.12f);   // the red dress
                    mesh.Ball(new(0, -0.33f, 0.032f), new(0.22f, 0.13f, 0.008f), 10);
                    mesh.Tint = Vector3.One;
                    mesh.Ball(new(0, 0.05f, 0.036f), new(0.095f, 0.13f, 0.008f), 12);
                    mesh.Ball(new(0, -0.13f, 0.034f), new(0.045f, 0.09f, 0.008f), 8);
                    if (isForgotten)
                        return;
                    mesh.Tint = new(0.12f, 0.10f, 0.10f);
                    foreach (int side in BothSides)
                        mesh.Ball(new(side * 0.036f, 0.075f, 0.044f), new(0.014f, 0.009f, 0.004f), 6);
                    mesh.Tint = new(0.70f, 0.22f, 0.20f);
                    mesh.Ball(new(0, -0.015f, 0.044f), new(0.028f, 0.009f, 0.004f), 6);
                }, 0xE0B090, gloss: 0.3f);
        }
    }

    /// <summary>Portrait of the captain, with a moustache drawn on it.</summary>
    public static void Poster(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(6, 8, (u, v) =>
            new((u - 0.5f) * 0.95f, (v - 0.5f) * 1.3f, 0.03f + 0.05f * Max(0, 0.3f - v) * (1 + Sin(u * 9))), (u, v) => new(u, v)), 0xE0D2AC, gloss: 0.05f,
            position: new(0, 0, ModelBuilder.WallZ), isTwoSided: true)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Ball(new(0, 0.12f, 0.035f), new(0.22f, 0.26f, 0.012f), 14);
            mesh.Tint = Colours.Rgb(0x46545C);
            mesh.Ball(new(0, 0.3f, 0.042f), new(0.26f, 0.14f, 0.012f), 14);
            mesh.Ball(new(0, -0.36f, 0.035f), new(0.36f, 0.22f, 0.012f), 14);
            mesh.Tint = Colours.Rgb(0xE8E4D0);
            foreach (int side in BothSides)
            {
                mesh.Ball(new(side * 0.09f, 0.13f, 0.05f), new(0.035f, 0.022f, 0.006f), 8);
                mesh.Beam(new(side * 0.09f, -0.08f, 0.05f), new(side * 0.11f, 0.02f, 0.05f), 0.02f, 0.006f);   // tusks
            }
            mesh.Tint = Colours.Rgb(0x141010);
            foreach (int side in BothSides)
            {
                mesh.Ball(new(side * 0.09f, 0.13f, 0.056f), new(0.012f, 0.012f, 0.006f), 6);
                for (int hair = 0; hair < 7; hair++)
                    mesh.Beam(new(side * hair * 0.045f, 0.015f - 0.012f * hair + 0.004f * hair * hair, 0.062f),
                        new(side * (hair + 1) * 0.045f, 0.003f - 0.012f * hair + 0.004f * (hair + 1) * (hair + 1), 0.062f), 0.016f, 0.004f);
            }
            Chalk.Write(mesh, "OUR CAPTAIN", new(0, -0.56f, 0.06f), new(0.075f, 0.075f), 0.007f);
        }, 0x7C9460, gloss: 0.1f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Metal, mesh => mesh.Ball(new(0.02f, 0.6f, 0.05f), new(0.025f), 6), 0xC0C0C0, gloss: 0.9f, position: new(0, 0, ModelBuilder.WallZ));

    /// <summary>A crayon drawing of a small ork and his mother.</summary>
    public static void ChildsDrawing(ModelBuilder model)
    {
        Vector3 wall = new(0, 0, ModelBuilder.WallZ);
        model.Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0, 0.01f), new(0.42f, 0.34f, 0.006f)), 0xE8DCC0, gloss: 0.05f, glow: 0.1f, position: wall)
            .Add(Surfaces.Plain, mesh =>
            {
                foreach (var (x, size) in ((float, float)[])[(-0.13f, 1), (0.17f, 0.55f)])
                {
                    float foot = -0.24f;
                    mesh.Ball(new(x, foot + 0.38f * size, 0.02f), new(0.085f * size, 0.08f * size, 0.003f), 10);
                    mesh.Ball(new(x, foot + 0.2f * size, 0.02f), new(0.1f * size, 0.12f * size, 0.003f), 10);
                    foreach (int side in BothSides)
                    {
                        mesh.Beam(new(x + side * 0.06f * size, foot + 0.4f * size, 0.02f),
                            new(x + side * 0.16f * size, foot + 0.47f * size, 0.02f), 0.03f * size, 0.003f);
                        mesh.Beam(new(x + side * 0.04f * size, foot + 0.12f * size, 0.02f),
                            new(x + side * 0.06f * size, foot, 0.02f), 0.012f, 0.003f);
                        mesh.Beam(new(x + side * 0.08f * size, foot + 0.24f * size, 0.02f),
                            new(x + side * 0.17f * size, foot + 0.2f * size, 0.02f), 0.01f, 0.003f);
                    }
                }
            }, 0x5A8A3C, gloss: 0.1f, position: wall)
            .Add(Surfaces.Plain, mesh =>
            {
                mesh.Ball(new(0.3f, 0.22f, 0.02f), new(0.06f, 0.06f, 0.003f), 10);
                for (int ray = 0; ray < 8; ray++)
                    mesh.Beam(new(0.3f + 0.08f * Sin(ray * Tau / 8), 0.22f + 0.08f * Cos(ray * Tau / 8), 0.02f),
                        new(0.3f + 0.11f * Sin(ray * Tau / 8), 0.22f + 0.11f * Cos(ray * Tau / 8), 0.02f), 0.007f, 0.003f);
            }, 0xE8A830, gloss: 0.1f, position: wall);
    }
}
