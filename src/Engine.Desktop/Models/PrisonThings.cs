using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the prison: cells, the room of the guards, and a washroom.</summary>
static class PrisonThings
{
    static readonly Vector3 Candlelight = new(1, 0.60f, 0.27f);
    const int Iron = 0x5E5A58;

    // ---- Cells ----

    /// <summary>A cell behind bars in the wall, with a bunk and a bucket. The variant adds a bird cage, a boot or a chessboard.</summary>
    public static void CellFront(ModelBuilder model)
    {
        const float Half = DungeonMason.AlcoveHalf, High = DungeonMason.AlcoveHeight, Front = ModelBuilder.Wall - 0.12f, Back = ModelBuilder.Wall - 2.1f;
        model.BreaksWall()
            .Add(model.Look.Trim, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * (Half + 0.08f), High / 2, ModelBuilder.Wall - 0.08f), new(0.16f, High / 2, 0.2f), 0.5f);
                mesh.Box(new(0, High + 0.06f, ModelBuilder.Wall - 0.08f), new(Half + 0.34f, 0.16f, 0.22f), 0.5f);
                mesh.Box(new(0, 0.03f, ModelBuilder.Wall - 0.08f), new(Half, 0.05f, 0.2f), 0.5f);
            }, 0xE0E0E0, 0.35f)
            .Add(model.Look.Wall, mesh =>
            {
                Panel(new(-Half, 0, Back), new(Half, 0, Back), High);
                Panel(new(-Half, 0, ModelBuilder.Wall), new(-Half, 0, Back), High);
                Panel(new(Half, 0, Back), new(Half, 0, ModelBuilder.Wall), High);
                mesh.Quad(new(-Half, High, Back), new(Half, High, Back), new(Half, High, ModelBuilder.Wall), new(-Half, High, ModelBuilder.Wall), Vector2.Zero, new(0.5f, 0.3f), 6, 4);

                void Panel(Vector3 from, Vector3 to, float high) =>
                    mesh.Quad(from, to, to + new Vector3(0, high, 0), from + new Vector3(0, high, 0), new(0, 0.4f), new(Vector3.Distance(from, to) / 7, 0), 6, 5);
            }, 0xC4CCD4, 0.35f)
            .Add(model.Look.Floor, mesh => mesh.Quad(new(-Half, 0.01f, ModelBuilder.Wall), new(Half, 0.01f, ModelBuilder.Wall), new(Half, 0.01f, Back),
                new(-Half, 0.01f, Back), Vector2.Zero, new(0.6f, 0.35f), 6, 4), 0xC4CCD4, 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                for (int bar = -6; bar <= 6; bar++)
                {
                    mesh.Transform = Matrix4x4.CreateTranslation(bar * 0.27f, 0.05f, Front);
                    mesh.Loft(6, 1, Round(0, 0.03f), Round(High, 0.028f), Round(High + 0.01f, 0.005f));
                }
                mesh.Transform = Matrix4x4.Identity;
                foreach (float height in (float[])[0.35f, 1.3f, 2.4f])
                    mesh.Box(new(0, height, Front), new(Half, 0.035f, 0.045f));
                mesh.Box(new(0.68f, 1.3f, Front + 0.05f), new(0.17f, 0.15f, 0.06f), 1, 0.95f);   // the lock
                foreach (int side in BothSides)   // chains that hold the bunk
                    mesh.Beam(new(side * 0.95f, 0.62f, Back + 0.72f), new(side * 0.95f, 1.3f, Back + 0.04f), 0.014f, 0.014f);
                for (int bar = -1; bar <= 1; bar++)
                    mesh.Box(new(bar * 0.15f, 2.2f, Back + 0.05f), new(0.016f, 0.2f, 0.016f));
            }, Iron, 0.8f)
            .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 2.2f, Back + 0.02f), new(0.3f, 0.2f, 0.01f)), model.Look.AccentColour, 0, glow: 1.5f)
            .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 0.6f, Back + 0.38f), new(1.1f, 0.035f, 0.36f), 0.5f), 0x9A8068, 0.2f)
            .Add(Surfaces.Cloth, mesh =>
            {
                mesh.Box(new(-0.2f, 0.67f, Back + 0.38f), new(0.75f, 0.045f, 0.32f), 0.6f, 0.96f);
                mesh.Ball(new(0.82f, 0.7f, Back + 0.36f), new(0.2f, 0.08f, 0.22f), 10);
            }, model.Variant % 2 == 0 ? 0x8A9082 : 0x9A7A60, 0.05f)
            .Add(Surfaces.Wood, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(-1.4f, 0.02f, Back + 0.45f);
                mesh.Loft(12, 0.8f, Round(0, 0.15f), Round(0.36f, 0.2f), Round(0.36f, 0.17f), Round(0.04f, 0.13f), Round(0.04f, 0.01f));
            }, 0x8A745C, 0.2f)
            .Light(new(0, 1.9f, Back + 0.6f), Colours.Linear(model.Look.AccentColour) * 3.4f, 4);
        switch (model.Variant % 3)
        {
            case 0: BirdCage(model, new(1.15f, 1.35f, Back + 1.2f)); break;
            case 1: Boot(model, new(1.3f, 0.02f, Back + 1.4f)); break;
            default: Chessboard(model, new(-0.3f, 0.72f, Back + 0.42f)); break;
        }
    }

    /// <summary>A bird cage with an open door.</summary>
    static void BirdCage(ModelBuilder model, Vector3 place) => model
        .Add(Surfaces.Metal, mesh =>
        {
            for (int wire = 0; wire < 12; wire++)
            {
                float x = Sin(wire * Tau / 12) * 0.19f, z = Cos(wire * Tau / 12) * 0.19f;
                if (wire is 0 or 1)
                    continue;
                mesh.Beam(new(x, 0, z), new(x, 0.36f, z), 0.008f, 0.008f);
                mesh.Beam(new(x, 0.36f, z), new(0, 0.54f, 0), 0.008f, 0.008f);
            }
            mesh.Loft(14, 1, Round(-0.02f, 0.02f), Round(-0.02f, 0.21f), Round(0.02f, 0.21f), Round(0.02f, 0.02f));
            mesh.Beam(new(0, 0.54f, 0), new(0, 1.25f, 0), 0.008f, 0.008f);
            mesh.Beam(new(-0.15f, 0.2f, 0), new(0.15f, 0.2f, 0), 0.01f, 0.01f);   // the perch
        }, 0xD8B468, 0.9f, glow: 0.1f, at: place)
        .Add(Surfaces.Cloth, mesh => mesh.Ball(new(0.06f, 0.04f, 0.02f), new(0.05f, 0.012f, 0.02f), 6), 0xF0D860, 0.1f, glow: 0.2f, at: place, yaw: 0.7f);

    static void Boot(ModelBuilder model, Vector3 place) => model.Add(Surfaces.Leather, mesh =>
    {
        mesh.Loft(14, 1, Oval(0, 0.1f, 0.2f, 0.06f), Oval(0.1f, 0.11f, 0.21f, 0.06f), Oval(0.2f, 0.1f, 0.13f), Oval(0.55f, 0.12f, 0.13f),
            Oval(0.6f, 0.13f, 0.14f), Oval(0.58f, 0.1f, 0.11f), Oval(0.4f, 0.01f, 0.01f));
        mesh.Ball(new(0, 0.09f, 0.2f), new(0.1f, 0.085f, 0.13f), 10);
    }, 0x7A3A22, 1.3f, at: place, yaw: -0.5f);

    /// <summary>Chess pieces in the middle of a game.</summary>
    static void Chessboard(ModelBuilder model, Vector3 place)
    {
        for (int colour = 0; colour < 2; colour++)
        {
            int mine = colour;
            model.Add(Surfaces.Wood, mesh =>
            {
                for (int square = 0; square < 36; square++)
                    if ((square + square / 6) % 2 == mine)
                        mesh.Box(new((square % 6 - 2.5f) * 0.1f, 0.012f, (square / 6 - 2.5f) * 0.08f), new(0.049f, 0.012f, 0.039f));
                for (int piece = 0; piece < 5; piece++)
                {
                    mesh.Transform = Matrix4x4.CreateTranslation((model.Chance(piece, mine) - 0.5f) * 0.5f, 0.02f, (mine - 0.5f) * 0.24f + 0.06f * (piece % 2));
                    mesh.Loft(8, 1, Round(0, 0.03f), Round(0.03f, 0.02f), Round(0.08f, 0.012f), Round(0.11f, 0.025f), Round(0.14f, 0.004f));
                }
            }, mine == 0 ? 0xE8D8B8 : 0x3A2E28, 0.4f, at: place);
        }
    }

    /// <summary>Scratches in the wall: bright lines with a dark edge, which are readable in any light.</summary>
    static void Scratch(ModelBuilder model, Action<MeshBuilder> write) => model
        .Add(Surfaces.Plain, write, 0x242628, 0, at: new(0.008f, -0.012f, ModelBuilder.Wall + 0.006f))
        .Add(Surfaces.Plain, write, 0xF0ECE0, 0, glow: 0.3f, at: new(0, 0, ModelBuilder.Wall + 0.012f));

    static readonly string[] names = ["ADA", "BERTIL", "OLD MO", "SUNNA", "WIM", "WIK"];

    /// <summary>Name next to a lever. Those of prisoners are scratched into the wall; the last one belongs to a guard and is a brass plate.</summary>
    public static void NamePlate(ModelBuilder model)
    {
        string name = names[model.Variant % names.Length];
        if (name != names[^1])
        {
            Scratch(model, mesh => Chalk.Write(mesh, name, Vector3.Zero, new(0.19f, 0.25f), 0.012f));
            return;
        }
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Box(new(0, 0, ModelBuilder.Wall + 0.03f), new(0.4f, 0.2f, 0.02f), 1, 0.98f);
                foreach (int x in BothSides)
                    foreach (int y in BothSides)
                        mesh.Ball(new(x * 0.35f, y * 0.15f, ModelBuilder.Wall + 0.055f), new(0.02f), 6);
            }, 0xF0C060, 1.2f, glow: 0.25f)
            .Add(Surfaces.Plain, mesh => Chalk.Write(mesh, name, new(0, 0, ModelBuilder.Wall + 0.05f), new(0.2f, 0.22f), 0.014f), 0x3A2810, 0.2f)
            .Light(new(0, 0.2f, 0.2f), Candlelight * 0.8f, 2.5f);
    }

    /// <summary>A song scratched into the wall. It stops in the middle of a name.</summary>
    public static void WallSong(ModelBuilder model)
    {
        string[] lines = ["SUNNA SANG BEFORE THE SUN", "ADA ASKED WHAT SHE HAD DONE", "OLD MO HUMMED AND BERTIL BEAT", "TIME WITH BOTH HIS FROZEN FEET", "LAST OF ALL CAME WI"];
        Scratch(model, mesh =>
        {
            for (int line = 0; line < lines.Length; line++)
                Chalk.Write(mesh, lines[line], new((lines[line].Length - 30) * 0.0675f, 0.72f - line * 0.34f + 0.03f * (model.Chance(line) - 0.5f), 0), new(0.135f, 0.2f), 0.01f);
            mesh.Beam(new(0.62f, -0.72f, 0), new(0.75f, -1.1f, 0), 0.008f, 0.006f);   // the nail slipped here
        });
    }

    // ---- The hatch ----

    const float HatchHalf = 1.6f, PitDepth = 4.2f;

    /// <summary>A shaft with light and steam from below. The floor leaves a hole for it.</summary>
    public static void FloorPit(ModelBuilder model) => model.BreaksFloor(HatchHalf)
        .Add(model.Look.Wall, mesh =>
        {
            for (int side = 0; side < 4; side++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(side * PI / 2);
                mesh.Quad(new(-HatchHalf, -PitDepth, -HatchHalf), new(HatchHalf, -PitDepth, -HatchHalf), new(HatchHalf, 0, -HatchHalf),
                    new(-HatchHalf, 0, -HatchHalf), new(0, 0.6f), new(0.45f, 0), 5, 6);
            }
        }, 0xD8DCDC, 0.5f)
        .Add(model.Look.Floor, mesh => mesh.Quad(new(-HatchHalf, -PitDepth, HatchHalf), new(HatchHalf, -PitDepth, HatchHalf),
            new(HatchHalf, -PitDepth, -HatchHalf), new(-HatchHalf, -PitDepth, -HatchHalf), Vector2.Zero, new(0.5f), 4, 4), 0xE8F0F0, 0.8f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int side = 0; side < 4; side++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(side * PI / 2);
                mesh.Box(new(0, 0.02f, HatchHalf + 0.06f), new(HatchHalf + 0.12f, 0.03f, 0.07f));
            }
        }, Iron, 0.8f)
        .Light(new(0, -2.6f, 0), new Vector3(0.75f, 0.95f, 1) * 5, 6)
        .Emit(ParticleRecipes.Steam, new(0, -2.5f, 0));

    /// <summary>An oak lid with iron bands. Its origin is the hinge.</summary>
    public static void FloorLid(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            for (int board = 0; board < 7; board++)
                mesh.Box(new((board - 3) * 0.452f, 0.045f - 0.01f * (board % 2), HatchHalf), new(0.222f, 0.05f, HatchHalf - 0.02f), 0.5f);
        }, 0xB08C68, 0.35f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (float along in (float[])[0.45f, 1.6f, 2.75f])
                mesh.Box(new(0, 0.1f, along), new(HatchHalf - 0.03f, 0.014f, 0.085f));
            foreach (int side in BothSides)
            {
                for (int nail = 0; nail < 3; nail++)
                    mesh.Ball(new(side * (0.5f + nail * 0.45f), 0.12f, 1.6f), new(0.03f), 6);
                mesh.Box(new(side * 0.9f, 0.1f, 0), new(0.12f, 0.05f, 0.1f));
            }
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.12f, 2.35f);
            mesh.Loft(14, 1, Round(0, 0.12f), Round(0, 0.17f), Round(0.03f, 0.17f), Round(0.03f, 0.12f));   // the ring
        }, 0x6E6862, 0.8f);

    // ---- The guards ----

    /// <summary>A round table with five hands of cards, around a stove whose pipe reaches the ceiling.</summary>
    public static void GuardsTable(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Loft(28, 0.7f, Round(0.88f, 0.5f), Round(0.88f, 1.65f), Round(0.97f, 1.65f), Round(0.97f, 0.5f), Round(0.88f, 0.5f));
                for (int leg = 0; leg < 5; leg++)
                {
                    float around = (leg + 0.5f) * Tau / 5;
                    mesh.Beam(new(Sin(around) * 1.45f, 0, Cos(around) * 1.45f), new(Sin(around) * 1.3f, 0.9f, Cos(around) * 1.3f), 0.06f, 0.06f);
                }
            }, 0xA88460, 0.35f)
            .Add(Surfaces.Wood, mesh =>
            {
                for (int stool = 0; stool < 5; stool++)
                {
                    float around = stool * Tau / 5, far = stool == 3 ? 2.35f : 2.05f;
                    mesh.Transform = Matrix4x4.CreateTranslation(Sin(around) * far, 0, Cos(around) * far);
                    mesh.Loft(12, 0.9f, Round(0.5f, 0.01f), Round(0.5f, 0.26f), Round(0.57f, 0.26f), Round(0.57f, 0.01f));
                    for (int leg = 0; leg < 3; leg++)
                        mesh.Beam(new(0, 0.52f, 0), new(Sin(leg * 2.1f) * 0.24f, 0, Cos(leg * 2.1f) * 0.24f), 0.028f, 0.028f);
                }
            }, 0x98785A, 0.25f)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Loft(18, 1, Round(0.12f, 0.1f), Round(0.14f, 0.4f), Round(0.7f, 0.47f), Round(1.2f, 0.4f), Round(1.32f, 0.2f), Round(1.4f, 0.15f), Round(5, 0.15f));
                foreach (float joint in (float[])[2.1f, 3.1f])
                    mesh.Box(new(0, joint, 0), new(0.17f, 0.05f, 0.17f), 1, 0.95f);
                for (int leg = 0; leg < 3; leg++)
                    mesh.Beam(new(Sin(leg * 2.1f) * 0.35f, 0, Cos(leg * 2.1f) * 0.35f), new(Sin(leg * 2.1f) * 0.25f, 0.2f, Cos(leg * 2.1f) * 0.25f), 0.05f, 0.05f);
                mesh.Transform = Matrix4x4.CreateTranslation(0.9f, 0.97f, -0.7f);
                mesh.Loft(12, 1, Round(0, 0.09f), Round(0.24f, 0.1f), Round(0.24f, 0.08f), Round(0.03f, 0.01f));   // a mug
            }, 0x55504C, 0.6f)
            .Add(Surfaces.Ember, mesh =>
            {
                for (int slit = 0; slit < 10; slit++)
                {
                    mesh.Transform = Matrix4x4.CreateTranslation(0, 1.05f, 0.435f) * Matrix4x4.CreateRotationY(slit * Tau / 10);
                    mesh.Box(Vector3.Zero, new(0.06f, 0.045f, 0.03f));
                }
            }, 0xFFFFFF, 0.1f, glow: 2.4f);
        for (int colour = 0; colour < 2; colour++)
        {
            int mine = colour;
            model.Add(Surfaces.Plain, mesh =>
            {
                for (int card = mine; card < 25; card += 2)
                {
                    mesh.Transform = Matrix4x4.CreateRotationY((card % 5 - 2) * 0.16f) * Matrix4x4.CreateTranslation((card % 5 - 2) * 0.1f, 0.98f + card % 5 * 0.002f, 1.3f)
                        * Matrix4x4.CreateRotationY(card / 5 * Tau / 5 + 0.1f);
                    mesh.Box(Vector3.Zero, new(0.07f, 0.003f, 0.1f));
                }
            }, mine == 0 ? 0xE8DCC0 : 0x8A3830, 0.2f);
        }
        model.Light(new(0, 1.5f, 1.1f), Candlelight * 4, 8).Light(new(0, 1.5f, -1.1f), Candlelight * 4, 8).Shadow(1.7f);
    }

    /// <summary>A board with sixty labelled hooks.</summary>
    public static void HookBoard(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0, 0.04f), new(1.7f, 0.78f, 0.03f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(0, side * 0.8f, 0.06f), new(1.78f, 0.05f, 0.05f));
        }, 0x8A6C50, 0.3f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Metal, mesh => EachHook(at => mesh.Beam(at, at + new Vector3(0, 0.035f, 0.09f), 0.011f, 0.011f)), 0xC0A060, 0.9f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Plain, mesh => EachHook(at => mesh.Box(at + new Vector3(0, -0.13f, 0), new(0.035f, 0.022f, 0.003f))), 0xE8DCC0, 0.1f, glow: 0.1f, at: new(0, 0, ModelBuilder.Wall));

    static void EachHook(Action<Vector3> hang)
    {
        for (int hook = 0; hook < 60; hook++)
            hang(new((hook % 15 - 7) * 0.225f, 0.58f - hook / 15 * 0.37f, 0.07f));
    }

    /// <summary>Portrait of the captain, with a moustache drawn on it.</summary>
    public static void Poster(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(6, 8, (u, v) =>
            new((u - 0.5f) * 0.95f, (v - 0.5f) * 1.3f, 0.03f + 0.05f * Max(0, 0.3f - v) * (1 + Sin(u * 9))), (u, v) => new(u, v)), 0xE0D2AC, 0.05f,
            at: new(0, 0, ModelBuilder.Wall), isTwoSided: true)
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
        }, 0x7C9460, 0.1f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Metal, mesh => mesh.Ball(new(0.02f, 0.6f, 0.05f), new(0.025f), 6), 0xC0C0C0, 0.9f, at: new(0, 0, ModelBuilder.Wall));

    /// <summary>A heap of gold, with a candle that makes it visible from the stairs.</summary>
    public static void Treasure(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Loft(20, 1, Oval(0, 1.1f, 0.85f), Oval(0.16f, 0.85f, 0.62f), Oval(0.42f, 0.4f, 0.3f), Oval(0.5f, 0.01f, 0.01f));
                for (int coin = 0; coin < 90; coin++)
                {
                    float far = 0.2f + 1.15f * Sqrt(model.Chance(coin)), around = coin * 2.4f;
                    mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(coin, 0.5f * (model.Chance(coin, 1) - 0.5f), 0.5f * (model.Chance(coin, 2) - 0.5f))
                        * Matrix4x4.CreateTranslation(Sin(around) * far, Max(0.012f, 0.5f - 0.46f * far), Cos(around) * far * 0.78f);
                    mesh.Loft(8, 1, Round(-0.01f, 0.01f), Round(-0.01f, 0.065f), Round(0.01f, 0.065f), Round(0.01f, 0.01f));
                }
                mesh.Transform = Matrix4x4.CreateRotationZ(0.5f) * Matrix4x4.CreateTranslation(-0.5f, 0.32f, 0.25f);
                mesh.Loft(14, 1, Round(0, 0.11f), Round(0.03f, 0.03f), Round(0.16f, 0.03f), Round(0.22f, 0.11f), Round(0.38f, 0.13f), Round(0.38f, 0.11f), Round(0.24f, 0.01f));   // a goblet
                mesh.Transform = Matrix4x4.CreateRotationX(-0.3f) * Matrix4x4.CreateTranslation(0.42f, 0.4f, 0.2f);
                for (int prong = 0; prong < 8; prong++)   // a crown
                {
                    float around = prong * Tau / 8;
                    mesh.Box(new(Sin(around) * 0.17f, 0.05f, Cos(around) * 0.17f), new(0.06f, 0.05f, 0.06f), 1, 0.9f);
                    mesh.Box(new(Sin(around) * 0.17f, 0.15f, Cos(around) * 0.17f), new(0.03f, 0.06f, 0.03f), 1, 0.2f);
                }
            }, 0xF0B848, 1.1f, glow: 0.22f)
            .Add(Surfaces.Skin, mesh => mesh.Loft(10, 1, Round(0.4f, 0.07f), Round(0.85f, 0.06f), Round(0.86f, 0.01f)), 0xE8DCC0, 0.3f, glow: 0.3f, at: new(0, 0, -0.15f))
            .Add(Surfaces.Plain, mesh => mesh.Loft(6, 1, Round(0.87f, 0.006f), Round(0.92f, 0.03f), Round(1.04f, 0.003f)), 0xFFC060, 0.1f, glow: 6, at: new(0, 0, -0.15f))
            .Emit(ParticleRecipes.LampGlow, new(0, 0.95f, -0.15f))
            .Emit(ParticleRecipes.Glitter with { StartSpread = 0.8f, PerSecond = 4, Colour = (0xFFE8A0, 0xFFC040) }, new(0, 0.45f, 0))
            .Light(new(0, 1.7f, 0.2f), Candlelight * 11, 12)
            .Shadow(1.2f);
    }

    // ---- The washroom ----

    /// <summary>Four basins with taps. One of them drips.</summary>
    public static void WashBasins(ModelBuilder model) => model
        .Add(Surfaces.Skin, mesh =>
        {
            for (int basin = 0; basin < 4; basin++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation((basin - 1.5f) * 1.05f, 0.72f, ModelBuilder.Wall + 0.38f);
                mesh.Loft(16, 1, Oval(0, 0.12f, 0.1f), Oval(0.06f, 0.28f, 0.24f), Oval(0.24f, 0.43f, 0.33f), Oval(0.27f, 0.43f, 0.33f),
                    Oval(0.26f, 0.36f, 0.27f), Oval(0.12f, 0.2f, 0.15f), Oval(0.1f, 0.01f, 0.01f));
                mesh.Box(new(0, -0.3f, -0.15f), new(0.09f, 0.35f, 0.09f));
            }
        }, 0xF0F2F0, 1)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 1.42f, ModelBuilder.Wall + 0.06f), new(2, 0.025f, 0.025f));
            for (int tap = 0; tap < 4; tap++)
            {
                float x = (tap - 1.5f) * 1.05f;
                mesh.Beam(new(x, 1.42f, ModelBuilder.Wall + 0.06f), new(x, 1.38f, ModelBuilder.Wall + 0.34f), 0.024f, 0.024f);
                mesh.Beam(new(x, 1.4f, ModelBuilder.Wall + 0.33f), new(x, 1.28f, ModelBuilder.Wall + 0.34f), 0.02f, 0.02f);
                mesh.Beam(new(x - 0.08f, 1.47f, ModelBuilder.Wall + 0.18f), new(x + 0.08f, 1.47f, ModelBuilder.Wall + 0.18f), 0.018f, 0.018f);
            }
        }, 0xD09058, 1)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0.525f, 1.12f, ModelBuilder.Wall + 0.34f), new(0.014f, 0.024f, 0.014f), 6), 0xB0E0F0, 1, glow: 1);

    /// <summary>A heap of folded towels.</summary>
    public static void Towels(ModelBuilder model)
    {
        int[] colours = [0xE8E4DA, 0xC8D4D8, 0xD8B8A8];
        for (int colour = 0; colour < colours.Length; colour++)
        {
            int mine = colour;
            model.Add(Surfaces.Cloth, mesh =>
            {
                for (int towel = mine; towel < 18; towel += colours.Length)
                {
                    float around = towel * 2.4f, far = 0.24f * Sqrt(towel);
                    mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(towel * 1.3f, 0.25f * (model.Chance(towel) - 0.5f), 0.2f * (model.Chance(towel, 1) - 0.5f))
                        * Matrix4x4.CreateTranslation(Sin(around) * far, 0.34f - 0.25f * far, Cos(around) * far);
                    for (int fold = 0; fold < 3; fold++)
                        mesh.Box(new(0, fold * 0.055f, 0), new(0.37f - fold * 0.01f, 0.024f, 0.25f), 0.7f, 0.97f);
                }
            }, colours[mine], 0.05f);
        }
        model.Shadow(1.2f);
    }

    /// <summary>A spiral staircase with one full turn.</summary>
    public static void WindingStair(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            const int Steps = 16;
            for (int step = 0; step < Steps; step++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(1.05f, 0.13f + step * 0.29f, 0) * Matrix4x4.CreateRotationY(step * Tau / Steps);
                mesh.Box(Vector3.Zero, new(0.95f, 0.13f, 0.36f), 0.5f);
            }
            mesh.Transform = Matrix4x4.Identity;
            mesh.Loft(12, 0.7f, Round(0, 0.24f), Round(5, 0.22f), Round(5.01f, 0.01f));
        }, 0xE4E4E0, 0.4f)
        .Light(new(0.9f, 3.6f, 0.9f), Candlelight * 3.5f, 8)
        .Shadow(1.8f);

    /// <summary>A wall lamp in a wire cage. It lights only a small part of the corridor.</summary>
    public static void CellLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 2.62f, ModelBuilder.Wall + 0.03f), new(0.1f, 0.16f, 0.03f));
            mesh.Beam(new(0, 2.7f, ModelBuilder.Wall), new(0, 2.76f, ModelBuilder.Wall + 0.3f), 0.022f, 0.022f);
            mesh.Transform = Matrix4x4.CreateTranslation(0, 2.5f, ModelBuilder.Wall + 0.3f);
            mesh.Loft(12, 1, Round(0.17f, 0.15f), Round(0.24f, 0.1f), Round(0.27f, 0.02f));
            mesh.Loft(12, 1, Round(-0.2f, 0.02f), Round(-0.19f, 0.13f), Round(-0.16f, 0.13f), Round(-0.15f, 0.02f));
            for (int wire = 0; wire < 8; wire++)
                mesh.Box(new(Sin(wire * Tau / 8) * 0.13f, 0, Cos(wire * Tau / 8) * 0.13f), new(0.009f, 0.18f, 0.009f));
        }, Iron, 0.8f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.49f, ModelBuilder.Wall + 0.3f), new(0.07f, 0.11f, 0.07f), 10), 0xFFD8A0, 0.1f, glow: 4)
        .Emit(ParticleRecipes.LampGlow, new(0, 2.5f, ModelBuilder.Wall + 0.35f))
        .Light(new(0, 2.45f, ModelBuilder.Wall + 0.75f), new Vector3(1, 0.70f, 0.44f) * 4.6f, 10);

    /// <summary>A tin bath with feet and foam. Variant 1 is a wooden tub without foam.</summary>
    public static void BathTub(ModelBuilder model)
    {
        bool isWooden = model.Variant == 1;
        model.Add(isWooden ? Surfaces.Wood : Surfaces.Metal, mesh =>
            {
                mesh.Loft(26, 0.8f, Oval(0.18f, 0.1f, 0.1f), Oval(0.2f, 0.8f, 0.5f), Oval(0.55f, 1.02f, 0.6f), Oval(0.92f, 1.16f, 0.7f));
                mesh.Loft(26, 0.8f, Oval(0.92f, 1.05f, 0.59f), Oval(0.95f, 1.08f, 0.62f), Oval(0.95f, 1.18f, 0.72f), Oval(0.9f, 1.18f, 0.72f));
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                        mesh.Ball(new(x * 0.62f, 0.1f, z * 0.36f), new(0.11f, 0.12f, 0.11f), 8);
            }, isWooden ? 0xA88460 : 0xC8CCD0, isWooden ? 0.3f : 0.9f)
            .Add(Surfaces.Water, mesh => mesh.Loft(24, 1, Oval(0.76f, 1.02f, 0.58f), Oval(0.765f, 0.01f, 0.01f)), isWooden ? 0xC0D8D8 : 0xE0F0E8, 1.2f)
            .Emit(ParticleRecipes.Steam, new(0, 0.9f, 0))
            .Shadow(1.3f);
        if (isWooden)
            return;
        model.Add(Surfaces.Skin, mesh =>
            {
                for (int bubble = 0; bubble < 46; bubble++)
                {
                    float around = bubble * 2.4f, far = Sqrt(model.Chance(bubble)) * 1.1f;
                    mesh.Ball(new(Sin(around) * 1.1f * far, 0.82f + 0.1f * model.Chance(bubble, 1) * (far > 0.9f ? 0.2f : 1),
                        Cos(around) * 0.64f * far), new(0.06f + 0.12f * model.Chance(bubble, 2)), 8);
                }
            }, 0xF4F8F8, 0.9f, glow: 0.08f)
            .Emit(ParticleRecipes.Steam, new(0.5f, 0.9f, 0))
            .Light(new(0, 1.5f, 0), Candlelight * 2, 5);
    }

    public static void Steam(ModelBuilder model) => model.Emit(ParticleRecipes.Steam, new(0, 0.4f, 0));
}
