using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Decoration for walls and floors.</summary>
static class Decor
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
        }, 0xD8A868, 0.6f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 0, 0.02f), new(0.36f, 0.46f, 0.015f)), 0x2E3A34, 0.3f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Skin, mesh =>
        {
            mesh.Ball(new(0, 0.13f, 0.035f), new(0.10f, 0.13f, 0.012f), 10);
            mesh.Tint = new(0.85f, 0.83f, 0.80f);
            mesh.Ball(new(0, 0.03f, 0.04f), new(0.085f, 0.11f, 0.012f), 8);
            mesh.Tint = new(0.30f, 0.10f, 0.10f);
            mesh.Ball(new(0, -0.27f, 0.035f), new(0.24f, 0.20f, 0.012f), 10);
            mesh.Tint = new(0.05f, 0.05f, 0.05f);
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.035f, 0.155f, 0.046f), new(0.012f, 0.010f, 0.005f), 5);
        }, 0xC89878, 0.3f, at: new(0, 0, ModelBuilder.Wall));

    /// <summary>Tally marks in groups of five. The last group is incomplete. Variant 1 has only three groups.</summary>
    public static void Tally(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        for (int group = 0; group < (model.Variant == 1 ? 3 : 17); group++)
        {
            Vector3 middle = new((group % 5 - 2) * 0.46f, 0.55f - group / 5 * 0.36f, 0.012f);
            for (int stroke = 0; stroke < (group == 16 ? 3 : 4); stroke++)
                mesh.Beam(middle + new Vector3(stroke * 0.08f - 0.12f, -0.11f, 0), middle + new Vector3(stroke * 0.08f - 0.12f + 0.03f * (model.Chance(group, stroke) - 0.5f), 0.11f, 0),
                    0.009f, 0.005f);
            if (group != 16)
                mesh.Beam(middle - new Vector3(0.17f, 0.07f, -0.003f), middle + new Vector3(0.17f, 0.07f, 0.003f), 0.009f, 0.005f);
        }
    }, 0xD8D0C0, 0, at: new(0, 0, ModelBuilder.Wall));

    public static void Keyhole(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
            mesh.Loft(18, 1, Round(0, 0.24f), Round(0.05f, 0.24f), Round(0.08f, 0.19f), Round(0.081f, 0.01f));
        }, 0xB08A4C, 0.9f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Ball(new(0, 0.035f, 0.08f), new(0.045f, 0.045f, 0.01f), 10);
            mesh.Box(new(0, -0.06f, 0.08f), new(0.022f, 0.07f, 0.009f), 1, 0.6f);
        }, 0x0A0808, 0, at: new(0, 0, ModelBuilder.Wall));

    /// <summary>Loose earth with a wooden cross, where the party can dig.</summary>
    public static void DigSite(ModelBuilder model) => model
        .Add(Surfaces.Dirt, mesh =>
        {
            mesh.Ball(new(0, -0.12f, 0), new(0.95f, 0.34f, 0.75f), 14);
            for (int clod = 0; clod < 9; clod++)
                mesh.Rock(new(Sin(clod * 2.4f) * 0.85f, 0.05f, Cos(clod * 2.4f) * 0.7f), new(0.07f + 0.09f * model.Chance(clod)), clod, 7);
        }, 0xE0D0C0, 0.1f)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Beam(new(-0.3f, 0.1f, 0), new(0.3f, 0.75f, 0.06f), 0.06f, 0.045f);
            mesh.Beam(new(0.3f, 0.1f, 0.06f), new(-0.3f, 0.75f, 0), 0.06f, 0.045f);
        }, 0xF0D0A0, 0.2f);

    /// <summary>Replaces <see cref="DigSite"/> after digging.</summary>
    public static void DugHole(ModelBuilder model) => model
        .Add(Surfaces.Dirt, mesh =>
        {
            mesh.Loft(18, 0.6f, Round(0.02f, 1.0f), Round(0.2f, 0.8f), Round(0.18f, 0.6f), Round(0.01f, 0.42f), Round(0.012f, 0.01f));
            for (int clod = 0; clod < 12; clod++)
                mesh.Rock(new(Sin(clod * 2.4f) * 1.05f, 0.06f, Cos(clod * 2.4f) * 0.9f), new(0.08f + 0.1f * model.Chance(clod)), clod, 7);
        }, 0xA89888, 0.1f)
        .Shadow(0.8f);

    /// <summary>A symbol from the party's map on a stake. Variants: 0 flag, 1 star, 2 triangle, 3 lock, 4 eye, 5 coin.</summary>
    public static void MapMark(ModelBuilder model)
    {
        int[] colours = [0x5AA84C, 0xF0C050, 0xD84830, 0x9A9288, 0x70B8D8, 0xE8B040];
        model.Add(Surfaces.Wood, mesh => mesh.Loft(8, 0.6f, Round(0, 0.03f), Round(1.15f, 0.025f), Round(1.16f, 0.005f)), 0xA08060, 0.2f)
            .Add(Surfaces.Cloth, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.98f, 0.04f);
                switch (model.Variant)
                {
                    case 0: mesh.Box(new(0.2f, 0.03f, 0), new(0.2f, 0.13f, 0.012f), 1, 0.9f); break;
                    case 1:
                        for (int ray = 0; ray < 5; ray++)
                        {
                            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.09f, 0) * Matrix4x4.CreateRotationZ(ray * Tau / 5) * Matrix4x4.CreateTranslation(0, 0.98f, 0.04f);
                            mesh.Box(Vector3.Zero, new(0.07f, 0.1f, 0.02f), 1, 0.1f);
                        }
                        break;
                    case 2: mesh.Box(Vector3.Zero, new(0.19f, 0.17f, 0.02f), 1, 0.06f); break;
                    case 3:
                        mesh.Box(new(0, -0.05f, 0), new(0.14f, 0.11f, 0.03f));
                        mesh.Box(new(0, 0.12f, 0), new(0.09f, 0.07f, 0.015f), 1, 0.8f);
                        break;
                    case 4: mesh.Ball(Vector3.Zero, new(0.2f, 0.11f, 0.03f), 14); break;
                    default: mesh.Ball(Vector3.Zero, new(0.15f, 0.15f, 0.025f), 14); break;
                }
            }, colours[model.Variant % colours.Length], 0.4f, glow: 0.35f)
            .Shadow(0.25f);
    }

    /// <summary>A rack with lying bottles. One place is empty.</summary>
    public static void BottleRack(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.9f, 0.85f, 0.24f), new(0.05f, 0.85f, 0.24f));
            for (int board = 0; board <= 4; board++)
                mesh.Box(new(0, 0.05f + board * 0.40f, 0.24f), new(0.88f, 0.025f, 0.24f));
        }, 0xA88868, 0.2f, at: new(0, 0, ModelBuilder.Wall));
        model.Add(Surfaces.Glass, mesh =>
        {
            for (int bottle = 0; bottle < 20; bottle++)
                if (bottle != 7)
                {
                    mesh.Tint = Colours.Rgb(((int[])[0x2E4A30, 0x4A2228, 0x3A3A20])[bottle % 3]) * 1.4f;
                    mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation((bottle % 5 - 2) * 0.34f, 0.19f + bottle / 5 * 0.40f, 0.06f);
                    mesh.Loft(9, 1, Round(0, 0.10f), Round(0.24f, 0.11f), Round(0.34f, 0.045f), Round(0.46f, 0.04f), Round(0.465f, 0.005f));
                }
        }, 0xFFFFFF, 0.9f, at: new(0, 0, ModelBuilder.Wall));
    }

    /// <summary>A hooded figure with folded hands and without a face.</summary>
    public static void BuildStatue(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.2f, 0), new(0.48f, 0.2f, 0.48f), 0.5f, 0.94f);
        mesh.Loft(14, 0.18f, Oval(0.4f, 0.36f, 0.32f), Oval(0.5f, 0.34f, 0.30f), Oval(1.1f, 0.24f, 0.22f), Oval(1.6f, 0.29f, 0.20f),
            Oval(1.78f, 0.24f, 0.17f), Oval(1.9f, 0.12f, 0.12f), Oval(1.96f, 0.01f, 0.01f));
        mesh.Sheet(12, 8, (u, v) =>
        {
            float around = u * Tau, up = (v - 0.5f) * PI * 0.998f;
            bool isFace = Cos(around) > 0.35f && v is > 0.15f and < 0.75f;
            float radius = isFace ? 0.13f : 0.19f;
            return new Vector3(Cos(up) * Sin(around) * radius, 2.08f + Sin(up) * 0.24f, Cos(up) * Cos(around) * radius);
        }, (u, v) => new(u * 0.3f, v * 0.3f));
        foreach (int side in BothSides)
        {
            Sleeve(mesh, new(side * 0.27f, 1.68f, 0), new(side * 0.30f, 1.18f, 0.12f), 0.10f);
            Sleeve(mesh, new(side * 0.32f, 1.16f, 0.12f), new(side * 0.02f, 1.42f, 0.27f), 0.085f);
            Sleeve(mesh, new(side * 0.03f, 1.34f, 0.27f), new(side * 0.015f, 1.62f, 0.25f), 0.04f);   // hands
        }
    }

    static void Sleeve(MeshBuilder mesh, Vector3 from, Vector3 to, float thickness)
    {
        Matrix4x4 outer = mesh.Transform;
        Vector3 way = to - from, along = Vector3.Normalize(way);
        mesh.Transform = Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, along)), Acos(along.Y))
            * Matrix4x4.CreateTranslation((from + to) / 2) * outer;
        mesh.Ball(Vector3.Zero, new(thickness, way.Length() * 0.56f, thickness), 8, 0.1f);
        mesh.Transform = outer;
    }

    public static void Urn(ModelBuilder model) => model.Add(model.Look.Trim, BuildUrn, 0xE0DCD4, 0.5f).Shadow(0.35f);

    public static void BuildUrn(MeshBuilder mesh) =>
        mesh.Loft(14, 0.8f, Round(0, 0.17f), Round(0.05f, 0.17f), Round(0.11f, 0.08f), Round(0.3f, 0.20f), Round(0.5f, 0.21f), Round(0.62f, 0.10f),
            Round(0.68f, 0.15f), Round(0.72f, 0.14f), Round(0.82f, 0.04f), Round(0.86f, 0.045f), Round(0.88f, 0.005f));

    /// <summary>Carved letters with gold in them.</summary>
    public static void Plaque(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Box(Vector3.Zero, new(0.72f, 0.46f, 0.05f), 0.6f, 0.97f);
            mesh.Box(new(0, 0, 0.045f), new(0.64f, 0.38f, 0.02f), 0.6f, 0.98f);
        }, 0xD8D4CC, 0.4f, at: new(0, 0, ModelBuilder.Wall + 0.05f))
        .Add(Surfaces.Metal, mesh =>
        {
            for (int line = 0; line < 4; line++)
                for (int word = 0; word < 4; word++)
                    mesh.Box(new(-0.42f + word * 0.27f + 0.05f * model.Chance(line, word), 0.23f - line * 0.155f, 0.068f), new(0.08f + 0.04f * model.Chance(word, line), 0.022f, 0.004f));
        }, 0xE0B050, 0.9f, glow: 0.15f, at: new(0, 0, ModelBuilder.Wall + 0.05f));
}
