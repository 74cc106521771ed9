using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Scratches, writing and footprints on walls and floors.</summary>
static class Scratches
{
    static readonly string[] names = ["ADA", "BERTIL", "OLD MO", "SUNNA", "WIM", "WIK"];

    /// <summary>Tally marks in 17 groups of five, the last of them incomplete. Variant 1 has three complete groups.</summary>
    public static void Tally(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        for (int group = 0; group < (model.Variant == 1 ? 3 : 17); group++)
        {
            Vector3 centre = new((group % 5 - 2) * 0.46f, 0.55f - group / 5 * 0.36f, 0.012f);
            for (int stroke = 0; stroke < (group == 16 ? 3 : 4); stroke++)
                mesh.Beam(centre + new Vector3(stroke * 0.08f - 0.12f, -0.11f, 0),
                    centre + new Vector3(stroke * 0.08f - 0.12f + 0.03f * (model.RandomValue(group, stroke) - 0.5f), 0.11f, 0),
                    0.009f, 0.005f);
            if (group != 16)
                mesh.Beam(centre - new Vector3(0.17f, 0.07f, -0.003f), centre + new Vector3(0.17f, 0.07f, 0.003f), 0.009f, 0.005f);
        }
    }, 0xD8D0C0, gloss: 0, position: new(0, 0, ModelBuilder.WallZ));

    /// <summary>Name next to a lever. Those of prisoners are scratched into the wall; the last one belongs to a guard and is a brass plate.</summary>
    public static void NamePlate(ModelBuilder model)
    {
        string name = names[model.Variant % names.Length];
        if (name != names[^1])
        {
            AddScratches(model, mesh => Chalk.Write(mesh, name, Vector3.Zero, new(0.19f, 0.25f), 0.012f));
            return;
        }
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Box(new(0, 0, ModelBuilder.WallZ + 0.03f), new(0.4f, 0.2f, 0.02f), 1, taper: 0.98f);
                foreach (int x in BothSides)
                    foreach (int y in BothSides)
                        mesh.Ball(new(x * 0.35f, y * 0.15f, ModelBuilder.WallZ + 0.055f), new(0.02f), 6);
            }, 0xF0C060, gloss: 1.2f, glow: 0.25f)
            .Add(Surfaces.Plain, mesh => Chalk.Write(mesh, name, new(0, 0, ModelBuilder.WallZ + 0.05f), new(0.2f, 0.22f), 0.014f), 0x3A2810, gloss: 0.2f)
            .Light(new(0, 0.2f, 0.2f), ModelColours.Candlelight * 0.8f, 2.5f);
    }

    /// <summary>Scratches in the wall: bright lines with a dark edge, which are readable in any light.</summary>
    static void AddScratches(ModelBuilder model, Action<MeshBuilder> write) => model
        .Add(Surfaces.Plain, write, 0x242628, gloss: 0, position: new(0.008f, -0.012f, ModelBuilder.WallZ + 0.006f))
        .Add(Surfaces.Plain, write, 0xF0ECE0, gloss: 0, glow: 0.3f, position: new(0, 0, ModelBuilder.WallZ + 0.012f));

    /// <summary>A song scratched into the wall. It stops in the middle of a name.</summary>
    public static void WallSong(ModelBuilder model)
    {
        string[] lines = ["SUNNA SANG BEFORE THE SUN", "ADA ASKED WHAT SHE HAD DONE",
            "OLD MO HUMMED AND BERTIL BEAT", "TIME WITH BOTH HIS FROZEN FEET", "LAST OF ALL CAME WI"];
        AddScratches(model, mesh =>
        {
            for (int line = 0; line < lines.Length; line++)
                Chalk.Write(mesh, lines[line],
                    new((lines[line].Length - 30) * 0.0675f, 0.72f - line * 0.34f + 0.03f * (model.RandomValue(line) - 0.5f), 0),
                    new(0.135f, 0.2f), 0.01f);
            mesh.Beam(new(0.62f, -0.72f, 0), new(0.75f, -1.1f, 0), 0.008f, 0.006f);   // the nail slipped here
        });
    }

    /// <summary>
    /// A joke scratched into the soot, and its crossed-out price. Variant 1 has an arrow to the right instead, 2 is a song of four bars.
    /// </summary>
    public static void SootJoke(ModelBuilder model)
    {
        model.Add(Surfaces.Plain, mesh =>
        {
            void AddStroke(float x, float y, float toX, float toY, float width = 0.015f) =>
                mesh.Beam(new(x, y, 0.02f), new(toX, toY, 0.02f), width, 0.006f);
            if (model.Variant == 2)
            {
                for (int line = 0; line < 5; line++)
                    AddStroke(-0.95f, 0.2f - line * 0.09f, 0.95f, 0.19f - line * 0.09f, 0.005f);
                for (int bar = 0; bar <= 4; bar++)
                    AddStroke(-0.95f + bar * 0.475f, 0.22f, -0.95f + bar * 0.475f, -0.18f, 0.007f);
                float[] tune = [0.02f, -0.07f, -0.02f, 0.11f, 0.02f, -0.07f, 0.06f, -0.11f];
                for (int note = 0; note < tune.Length; note++)
                {
                    float x = -0.82f + note * 0.235f;
                    mesh.Ball(new(x, tune[note], 0.02f), new(0.045f, 0.033f, 0.008f), 8);
                    AddStroke(x + 0.04f, tune[note], x + 0.04f, tune[note] + 0.2f, 0.008f);
                }
                return;
            }
            for (int line = 0; line < 3; line++)
                for (int letter = 0; letter < 13 - line * 2; letter++)
                    if (model.RandomValue(letter, line) > 0.16f)   // else a gap between words
                    {
                        float x = -0.78f + line * 0.1f + letter * 0.125f, y = 0.3f - line * 0.19f,
                            slant = 0.07f * (model.RandomValue(letter, line + 5) - 0.5f);
                        AddStroke(x, y - 0.055f, x + slant, y + 0.055f);
                        if (model.RandomValue(letter, line + 9) > 0.4f)
                            AddStroke(x, y + (model.RandomValue(letter, 3) - 0.5f) * 0.1f, x + 0.07f, y + (model.RandomValue(letter, 4) - 0.5f) * 0.1f);
                    }
            if (model.Variant == 1)
            {
                AddStroke(-0.75f, -0.36f, 0.85f, -0.36f, 0.02f);
                foreach (int side in BothSides)
                    AddStroke(0.85f, -0.36f, 0.6f, -0.36f + side * 0.15f, 0.02f);
                return;
            }
            for (int digit = 0; digit < 2; digit++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0.12f + digit * 0.17f, -0.36f, 0.02f);
                mesh.Sheet(10, 1, (u, v) => new(Sin(u * Tau) * (0.045f + 0.018f * v), Cos(u * Tau) * (0.065f + 0.018f * v), 0), (u, v) => new(u, v));
                mesh.Transform = Matrix4x4.Identity;
            }
            AddStroke(-0.02f, -0.45f, 0.42f, -0.28f, 0.014f);
            AddStroke(-0.02f, -0.28f, 0.42f, -0.44f, 0.014f);
        }, ModelColours.Chalk, gloss: 0, glow: 0.3f, position: new(0, 0, ModelBuilder.WallZ));
    }

    /// <summary>Soot on the floor, blown into a fan by a draught that comes out of a wall.</summary>
    public static void SootFan(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        for (int ray = 0; ray < 17; ray++)
        {
            float angle = (ray - 8) * 0.115f, length = 1.5f + 0.9f * model.RandomValue(ray);
            Vector3 from = new(Sin(angle) * 0.5f, 0.012f, ModelBuilder.WallZ + Cos(angle) * 0.3f),
                to = new(Sin(angle) * length, 0.012f, ModelBuilder.WallZ + Cos(angle) * length);
            mesh.Beam(from, to, 0.035f + 0.03f * model.RandomValue(ray, 1), 0.003f);
        }
    }, 0x12100F, gloss: 0.05f);

    /// <summary>A calendar with 17 days crossed out.</summary>
    public static void Calendar(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0, ModelBuilder.WallZ + 0.02f), new(0.4f, 0.5f, 0.015f)), 0xE4D8B8, gloss: 0.1f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.4f, ModelBuilder.WallZ + 0.035f), new(0.4f, 0.09f, 0.008f)), 0xA03428, gloss: 0.1f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int day = 0; day < 30; day++)
            {
                Vector3 centre = new((day % 6 - 2.5f) * 0.125f, 0.2f - day / 6 * 0.13f, ModelBuilder.WallZ + 0.04f);
                mesh.Box(centre, new(0.045f, 0.045f, 0.003f));
                if (day < 17)
                    foreach (int side in BothSides)
                        mesh.Beam(centre + new Vector3(-0.05f, side * 0.05f, 0.006f),
                            centre + new Vector3(0.05f, side * -0.05f, 0.006f), 0.006f, 0.003f);
            }
        }, 0x6A5844, gloss: 0.1f);

    /// <summary>
    /// Wet footprints with a damaged left heel, from the middle of a cell to its edge. Variant 1 leads from the edge to the middle.
    /// </summary>
    public static void Footprints(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        for (int step = 0; step < 4; step++)
        {
            bool isLeft = step % 2 == 0;
            mesh.Transform = Matrix4x4.CreateTranslation(isLeft ? 0.2f : -0.2f, 0, (model.Variant == 1 ? -2.75f : 0.25f) + step * 0.75f);
            mesh.Loft(12, 1, Oval(0.006f, 0.09f, 0.19f, 0.17f), Oval(0.014f, 0.085f, 0.18f, 0.17f), Oval(0.015f, 0.002f, 0.002f, 0.17f));
            foreach (int side in BothSides)
                if (!isLeft || side > 0)
                    mesh.Box(new(side * 0.037f, 0.01f, -0.11f), new(0.033f, 0.006f, 0.06f));
        }
    }, 0x5C98E0, gloss: 0.9f, glow: 0.3f);
}
