using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Graves and stone coffins.</summary>
static class Tombs
{
    public static void Sarcophagus(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Box(new(0, 0.08f, 0), new(0.85f, 0.08f, 1.5f), 0.4f);
            mesh.Box(new(0, 0.5f, 0), new(0.7f, 0.36f, 1.35f), 0.4f);
            mesh.Box(new(0, 0.94f, 0), new(0.8f, 0.09f, 1.45f), 0.4f, taper: 0.9f);
        }, 0xD4D4D8, gloss: 0.4f)
        .Add(model.Look.Trim, BuildLidFigure, 0xECECF0, gloss: 0.45f)
        .Shadow(1.9f, 0.6f);

    /// <summary>Figure of the dead person on the lid, with hands folded over a sword and a dog at the feet.</summary>
    static void BuildLidFigure(MeshBuilder mesh)
    {
        mesh.Box(new(0, 1.08f, -1.02f), new(0.32f, 0.07f, 0.22f), 0.5f, taper: 0.9f);
        mesh.Ball(new(0, 1.23f, -0.98f), new(0.115f, 0.12f, 0.15f), 12);
        mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 1.06f, -0.85f);
        mesh.Loft(14, 0.5f, Oval(0, 0.10f, 0.07f), Oval(0.12f, 0.30f, 0.11f), Oval(0.6f, 0.22f, 0.12f), Oval(0.75f, 0.23f, 0.12f),
            Oval(1.65f, 0.17f, 0.08f), Oval(1.7f, 0.15f, 0.05f), Oval(1.71f, 0.01f, 0.01f));
        mesh.Transform = Matrix4x4.Identity;
        foreach (int side in BothSides)
        {
            mesh.Beam(new(side * 0.29f, 1.12f, -0.68f), new(side * 0.25f, 1.14f, -0.30f), 0.055f, 0.05f);
            mesh.Beam(new(side * 0.25f, 1.14f, -0.32f), new(side * 0.02f, 1.22f, -0.46f), 0.05f, 0.045f);
            mesh.Beam(new(side * 0.08f, 1.12f, 0.74f), new(side * 0.10f, 1.24f, 0.86f), 0.05f, 0.07f);
        }
        mesh.Box(new(0, 1.215f, 0.08f), new(0.028f, 0.014f, 0.55f));
        mesh.Box(new(0, 1.23f, -0.44f), new(0.13f, 0.02f, 0.025f));
        mesh.Ball(new(0, 1.14f, 1.08f), new(0.17f, 0.10f, 0.11f), 9);
        mesh.Ball(new(0.16f, 1.17f, 1.05f), new(0.07f, 0.06f, 0.08f), 8);
    }

    /// <summary>A sarcophagus under a stone roof with four columns.</summary>
    public static void Canopy(ModelBuilder model)
    {
        Sarcophagus(model);
        model.Add(model.Look.Trim, mesh =>
        {
            foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            {
                mesh.Transform = Matrix4x4.CreateTranslation(x * 1.35f, 0, z * 2.0f);
                mesh.Loft(10, 0.4f, Circle(0, 0.26f), Circle(0.15f, 0.25f), Circle(0.22f, 0.16f), Circle(3.0f, 0.14f),
                    Circle(3.1f, 0.26f), Circle(3.2f, 0.28f), Circle(3.21f, 0.01f));
            }
            mesh.Transform = Matrix4x4.Identity;
            mesh.Box(new(0, 3.32f, 0), new(1.7f, 0.12f, 2.35f), 0.4f);
            mesh.Box(new(0, 3.75f, 0), new(1.55f, 0.34f, 2.2f), 0.4f, taper: 0.25f);
        }, 0xD8D8DE, gloss: 0.4f);
        model.Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.7f, 0), new(0.13f, 0.2f, 0.13f), 8), model.Look.AccentColour, gloss: 0.2f, glow: 4);
        model.Light(new(0, 2.5f, 0), Colours.Linear(model.Look.AccentColour) * 7, 10);
    }

    public static void Headstone(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ((model.RandomValue(1) - 0.5f) * 0.3f) * Matrix4x4.CreateRotationX((model.RandomValue(2) - 0.7f) * 0.25f);
            mesh.Box(new(0, 0.45f, 0), new(0.36f, 0.5f, 0.09f), 0.6f);
            mesh.Loft(14, 0.6f, Oval(0.9f, 0.36f, 0.09f), Oval(1.1f, 0.26f, 0.085f), Oval(1.22f, 0.02f, 0.02f));
        }, 0xC8C8CC, gloss: 0.3f)
        .Shadow(0.6f);

    /// <summary>A slab that lies askew over a dark gap, with scratches at its edge.</summary>
    public static void ScratchedSlab(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.006f, 0), new(0.66f, 0.006f, 1.16f)), 0x08080A, gloss: 0)
        .Add(model.Look.Trim, mesh => mesh.Box(Vector3.Zero, new(0.62f, 0.05f, 1.1f), 0.5f, taper: 0.9f), 0xC8C8CC, gloss: 0.4f,
            position: new(-0.1f, 0.05f, -0.04f), yaw: 0.07f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int scratch = 0; scratch < 8; scratch++)
            {
                float z = 0.8f - scratch % 4 * 0.1f - scratch / 4 * 0.75f, length = 0.2f + 0.14f * model.RandomValue(scratch);
                mesh.Beam(new(0.47f, 0.102f, z), new(0.47f - length, 0.102f, z + 0.05f), 0.012f, 0.004f);
            }
        }, 0x2A2A30, gloss: 0);

    /// <summary>Loose earth with a wooden cross, where the party can dig.</summary>
    public static void DigSite(ModelBuilder model) => model
        .Add(Surfaces.Dirt, mesh =>
        {
            mesh.Ball(new(0, -0.12f, 0), new(0.95f, 0.34f, 0.75f), 14);
            for (int lump = 0; lump < 9; lump++)
                mesh.Rock(new(Sin(lump * 2.4f) * 0.85f, 0.05f, Cos(lump * 2.4f) * 0.7f), new(0.07f + 0.09f * model.RandomValue(lump)), lump, 7);
        }, 0xE0D0C0, gloss: 0.1f)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Beam(new(-0.3f, 0.1f, 0), new(0.3f, 0.75f, 0.06f), 0.06f, 0.045f);
            mesh.Beam(new(0.3f, 0.1f, 0.06f), new(-0.3f, 0.75f, 0), 0.06f, 0.045f);
        }, 0xF0D0A0, gloss: 0.2f);

    /// <summary>Replaces <see cref="DigSite"/> after digging.</summary>
    public static void DugHole(ModelBuilder model) => model
        .Add(Surfaces.Dirt, mesh =>
        {
            mesh.Loft(18, 0.6f, Circle(0.02f, 1.0f), Circle(0.2f, 0.8f), Circle(0.18f, 0.6f), Circle(0.01f, 0.42f), Circle(0.012f, 0.01f));
            for (int lump = 0; lump < 12; lump++)
                mesh.Rock(new(Sin(lump * 2.4f) * 1.05f, 0.06f, Cos(lump * 2.4f) * 0.9f), new(0.08f + 0.1f * model.RandomValue(lump)), lump, 7);
        }, 0xA89888, gloss: 0.1f)
        .Shadow(0.8f);
}
