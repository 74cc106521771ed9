using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the road to Cirrane.</summary>
static class RoadThings
{
    const int PaleStone = 0x9CA6AC, Moss = 0x5E7A3C;
    static readonly Vector3 IceLight = new(0.18f, 0.55f, 1);

    /// <summary>
    /// A cell of black water with rings from the rain. Each variant has other stones and reeds; from 8 on there are none, for use under a bridge.
    /// </summary>
    public static void River(ModelBuilder model)
    {
        const float Half = 3.05f;
        model.Add(Surfaces.Water, mesh => mesh.Sheet(8, 8, (u, v) => new((2 * u - 1) * Half, 0.16f + 0.012f * Sin(u * 30 + v * 11), (1 - 2 * v) * Half), (u, v) => new(u * 3, v * 3)), 0xB0C0C8, 1)
            .Add(Surfaces.Glass, mesh =>
            {
                for (int drop = 0; drop < 11; drop++)
                {
                    float size = 0.12f + 0.3f * model.Chance(drop);
                    mesh.Transform = Matrix4x4.CreateTranslation((model.Chance(drop, 1) - 0.5f) * 5.4f, 0.18f, (model.Chance(drop, 2) - 0.5f) * 5.4f);
                    mesh.Loft(18, 1, Round(0, size), Round(0.004f, size), Round(0.004f, size - 0.018f));
                }
            }, 0x8098A8, 1, glow: 0.12f);
        if (model.Variant < 8)
            model.Add(Surfaces.Rock, mesh =>
            {
                for (int stone = 0; stone < 4; stone++)
                    mesh.Rock(new((model.Chance(stone, 3) - 0.5f) * 4.8f, 0.14f, (model.Chance(stone, 4) - 0.5f) * 4.8f),
                        new Vector3(0.42f, 0.24f, 0.36f) * (0.6f + 0.7f * model.Chance(stone, 5)), stone + model.Variant * 5, 9);
            }, 0x70787C, 0.9f)
            .Add(Surfaces.Leaf, mesh =>
            {
                for (int reed = 0; reed < 40; reed++)
                {
                    float along = (reed / 20 * 2 - 1) * (2.3f + 0.5f * model.Chance(reed, 6));
                    float aside = (model.Chance(reed, 7) - 0.5f) * 2 + (model.Variant % 3 - 1) * 1.6f, height = 0.9f + 0.8f * model.Chance(reed, 8);
                    Vector3 foot = model.Variant % 2 == 0 ? new(along, 0.1f, aside) : new(aside, 0.1f, along);
                    Vector3 way = new(0.4f * (model.Chance(reed, 9) - 0.5f), height, 0.4f * (model.Chance(reed, 10) - 0.5f));
                    mesh.Tint = Colours.Rgb(0x8CA85C);
                    mesh.Beam(foot, foot + way, 0.012f, 0.018f);
                    mesh.Tint = Colours.Rgb(0x8A5A34);
                    if (reed % 3 == 0)
                        mesh.Beam(foot + way * 0.84f, foot + way, 0.028f, 0.028f);
                }
            }, 0xFFFFFF, 0.4f);
    }

    /// <summary>Mud, stones and grass along one side of the water, with an uneven edge. The water is in front of it.</summary>
    public static void RiverBank(ModelBuilder model)
    {
        const float Half = 3.3f;
        float Ragged(float x, int seed) => 0.42f * Sin(x * 1.3f + model.Variant * 2.1f + seed * 3) + 0.2f * Sin(x * 3.7f + model.Variant + seed);
        model.Add(Surfaces.Dirt, mesh => mesh.Sheet(14, 5, (u, v) =>
            {
                float x = (2 * u - 1) * Half;
                return new(x, 0.27f * Sin((0.1f + 0.9f * v) * PI) - 0.03f, float.Lerp(0.7f + Ragged(x, 0), -0.6f + Ragged(x, 1), v));
            }, (u, v) => new(u * 2.6f, v * 0.5f)), 0x7C8868, 0.5f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int stone = 0; stone < 6; stone++)
                {
                    float x = (stone - 2.5f) * 1.1f + 0.7f * (model.Chance(stone) - 0.5f);
                    mesh.Rock(new(x, 0.14f, 0.62f + Ragged(x, 0)), new Vector3(0.34f, 0.2f, 0.26f) * (0.5f + 0.8f * model.Chance(stone, 1)), stone + model.Variant * 7, 8);
                }
            }, 0x70787C, 0.9f)
            .Add(Surfaces.Plain, mesh =>
            {
                var random = new Random(model.Variant);
                for (int blade = 0; blade < 90; blade++)
                {
                    float x = (random.NextSingle() - 0.5f) * 2 * Half;
                    Undergrowth.AddGrass(mesh, new(x, 0.08f, -0.6f + Ragged(x, 1) + 0.9f * random.NextSingle()), random, new(0.24f, 0.32f, 0.17f), height: 0.7f);
                }
            }, gloss: 0.3f, isTwoSided: true);
    }

    /// <summary>A bridge of two cells, from west to east. Its rails are below eye level.</summary>
    public static void OldBridge(ModelBuilder model)
    {
        const float Half = 5.9f, Rail = 1.95f;
        model.Add(Surfaces.FieldStone, mesh =>
            {
                for (int slab = 0; slab < 10; slab++)
                    mesh.Box(new((slab - 4.5f) * 1.18f, 0.2f + 0.02f * model.Chance(slab), 0), new(0.57f, 0.12f, Rail), 0.3f);
                foreach (int end in BothSides)
                    for (int step = 0; step < 2; step++)   // over the mud of the bank
                        mesh.Box(new(end * (Half + 0.32f + step * 0.62f), -0.02f - step * 0.1f, 0), new(0.3f, 0.3f, Rail - 0.12f * step), 0.3f, 0.97f);
                foreach (int side in BothSides)
                {
                    for (int stone = 0; stone < 12; stone++)
                        mesh.Box(new((stone - 5.5f) * 0.98f, 0.5f, side * (Rail + 0.12f)), new(0.475f, 0.3f + 0.05f * model.Chance(stone, side + 2), 0.2f), 0.4f, 0.96f);
                    foreach (int end in BothSides)
                        mesh.Box(new(end * Half, 0.5f, side * (Rail + 0.14f)), new(0.34f, 0.8f, 0.34f), 0.4f, 0.9f);
                }
            }, 0xC8CCC8, 0.5f)
            .Add(Surfaces.Plain, mesh =>   // the part of the arches above the water
            {
                foreach (int side in BothSides)
                    for (int arch = -1; arch <= 1; arch++)
                        mesh.Ball(new(arch * 3.6f, 0.12f, side * (Rail + 0.3f)), new(1.25f, 0.36f, 0.04f), 16);
            }, 0x06080A, 0.6f)
            .Add(Surfaces.Leaf, mesh =>
            {
                for (int tuft = 0; tuft < 22; tuft++)
                    mesh.Ball(new((model.Chance(tuft) - 0.5f) * 11, 0.72f + 0.12f * model.Chance(tuft, 1), (tuft % 2 * 2 - 1) * (Rail + 0.15f)),
                        new Vector3(0.24f, 0.06f, 0.17f) * (0.6f + 0.8f * model.Chance(tuft, 2)), 8);
            }, Moss, 0.2f);
    }

    // ---- Ice ----

    /// <summary>A rock arch with a frozen waterfall.</summary>
    public static void IceArch(ModelBuilder model)
    {
        ForestThings.RockGate(model);
        model.Add(Surfaces.Glass, mesh =>
            {
                foreach (int side in BothSides)
                    IceLedge(mesh, side);
                for (int icicle = 0; icicle < 46; icicle++)
                {
                    float x = (model.Chance(icicle) - 0.5f) * 4.2f;
                    float z = (model.Chance(icicle, 1) < 0.5f ? -1 : 1) * (0.75f + 0.35f * model.Chance(icicle, 2));
                    float length = 0.4f + 1.7f * model.Chance(icicle, 3) * (Abs(x) > 1.6f ? 1 : 0.35f);
                    mesh.Transform = Matrix4x4.CreateTranslation(x, LedgeAt(x), z);
                    mesh.Loft(7, 0.7f, Round(-length, 0.004f), Round(-length * 0.5f, 0.07f), Round(0, 0.17f), Round(0.15f, 0.02f));
                }
            }, 0xA8DCFF, 1, glow: 0.35f)
            .Add(Surfaces.Glass, mesh =>
            {
                foreach (int side in BothSides)
                    for (int frozen = 0; frozen < 5; frozen++)
                        mesh.Loft(12, 0.7f, Round(0, 0.55f + 0.2f * model.Chance(frozen, 5), 1.1f - frozen * 0.12f, side * (2.1f + frozen * 0.65f)),
                            Round(2 + model.Chance(frozen, 6), 0.26f, 0.75f, side * (2.1f + frozen * 0.65f)),
                            Round(4.1f - frozen * 0.3f, 0.12f, 0.5f, side * (2.1f + frozen * 0.6f)));
            }, 0x80C4F4, 1, glow: 0.3f);
        foreach (int side in BothSides)
            model.Light(new(0, 2.2f, side * 2.2f), IceLight * 9, 16);
    }

    static float LedgeAt(float x) => 4.12f - 0.05f * x * x;

    /// <summary>Frozen edge of the waterfall, from which the icicles hang.</summary>
    static void IceLedge(MeshBuilder mesh, int side) => mesh.Sheet(8, 18, (u, v) =>
    {
        float x = (2 * v - 1) * 2.9f, thick = Sqrt(Math.Max(0.0004f, 1 - x * x / 8.42f)) * (0.85f + 0.15f * Sin(x * 5 + side));
        return new(x, LedgeAt(x) - Sin(u * Tau) * 0.2f * thick, side * 0.55f + Cos(u * Tau) * 0.62f * thick);
    }, (u, v) => new(u, v * 4));

    /// <summary>Ice that fills the arch and blocks the way.</summary>
    public static void IceFall(ModelBuilder model) => model.Shuts()
        .Add(Surfaces.Glass, mesh =>
        {
            for (int stream = 0; stream < 11; stream++)
            {
                float x = (stream - 5) * 0.29f, top = Door.Opening.TopAt(x), wide = 0.2f + 0.07f * model.Chance(stream);
                mesh.Loft(10, 0.6f, Round(0, wide * 1.3f, 0, x), Round(top * 0.35f, wide, 0.05f, x), Round(top * 0.75f, wide * 0.85f, 0, x), Round(top, wide, -0.04f, x));
            }
        }, 0x9CD8FF, 1, glow: 0.55f);

    /// <summary>Cracks around the point where something hit the ice. Each variant has another centre.</summary>
    public static void IceCracks(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        Vector2[] middles = [new(0.1f, 1.7f), new(-0.75f, 2.4f), new(0.65f, 0.9f)];
        Vector2 middle = middles[model.Variant % middles.Length];
        foreach (int side in BothSides)
            for (int crack = 0; crack < 9; crack++)
            {
                float way = crack * 0.7f + model.Variant, length = 0.45f + 0.6f * model.Chance(crack);
                Vector3 from = new(middle, side * 0.29f), bend = from + new Vector3(Sin(way) * length * 0.5f, Cos(way) * length * 0.6f, 0);
                mesh.Beam(from, bend, 0.02f, 0.016f);
                mesh.Beam(bend, bend + new Vector3(Sin(way + 0.5f) * length * 0.5f, Cos(way + 0.5f) * length * 0.6f, 0), 0.012f, 0.012f);
            }
    }, 0x3C6C94, 0.5f);

    // ---- Stone travellers ----

    /// <summary>A traveller who was turned to stone: 0 a man with a rucksack, 1 a woman with a hen, 2 a child on a suitcase, 3 a knight.</summary>
    public static void Traveller(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            Foot(mesh);
            if (model.Variant == 2)
            {
                Luggage(mesh, 2, 0);
                Upper(mesh, 0.72f, 0.78f);
                foreach (int side in BothSides)
                {
                    mesh.Beam(new(side * 0.13f, 0.88f, 0.1f), new(side * 0.14f, 0.86f, 0.5f), 0.1f, 0.1f);
                    mesh.Beam(new(side * 0.14f, 0.9f, 0.5f), new(side * 0.14f, 0.35f, 0.56f), 0.085f, 0.085f);
                }
                return;
            }
            bool isWoman = model.Variant == 1;
            if (isWoman)
                mesh.Loft(16, 0.5f, Oval(0.2f, 0.5f, 0.46f), Oval(0.8f, 0.36f, 0.32f), Oval(1.28f, 0.24f, 0.2f));
            else
                foreach (int side in BothSides)
                    mesh.Loft(10, 0.5f, Oval(0.2f, 0.14f, 0.2f, 0.05f, side * 0.17f), Round(0.34f, 0.12f, 0, side * 0.17f), Round(0.8f, 0.13f, 0, side * 0.16f), Round(1.3f, 0.17f, 0, side * 0.12f));
            Upper(mesh, 1.2f, 1);
            Luggage(mesh, model.Variant, 0);
        }, PaleStone, 0.9f)
        .Add(Surfaces.Leaf, mesh =>   // moss on the side where the rain comes from
        {
            float top = model.Variant == 2 ? 1.5f : 2.2f;
            for (int tuft = 0; tuft < 14; tuft++)
                mesh.Ball(new(-0.3f - 0.06f * model.Chance(tuft), 0.25f + tuft * top / 14, 0.2f * (model.Chance(tuft, 1) - 0.5f)),
                    new Vector3(0.07f, 0.09f, 0.13f) * (0.7f + 0.6f * model.Chance(tuft, 2)), 7);
        }, Moss, 0.2f)
        .Light(new(0, 2, 1), IceLight * 0.9f, 4)
        .Shadow(1);
    }

    /// <summary>Feet, rubble and luggage of a broken stone traveller.</summary>
    public static void BrokenTraveller(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            Foot(mesh);
            foreach (int side in BothSides)
                mesh.Loft(10, 0.5f, Oval(0.2f, 0.14f, 0.2f, 0.05f, side * 0.17f), Round(0.5f + side * 0.08f, 0.13f, 0, side * 0.17f), Round(0.55f + side * 0.08f, 0.02f, 0, side * 0.17f));
            Luggage(mesh, model.Variant, 1);
        }, PaleStone, 0.9f).Shadow(1);
        Rubble.Build(model);
    }

    static void Foot(MeshBuilder mesh) => mesh.Loft(18, 0.5f, Round(-0.1f, 0.78f), Round(0.14f, 0.74f), Round(0.2f, 0.66f), Round(0.2f, 0.01f));

    /// <summary>The body from the hips up. It looks ahead and slightly up.</summary>
    static void Upper(MeshBuilder mesh, float hips, float size)
    {
        mesh.Transform = Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(0, hips, 0);
        mesh.Loft(16, 0.5f, Oval(0, 0.27f, 0.2f), Oval(0.25f, 0.25f, 0.18f), Oval(0.55f, 0.34f, 0.2f), Oval(0.72f, 0.3f, 0.17f), Oval(0.8f, 0.1f, 0.1f), Oval(0.9f, 0.09f, 0.1f));
        mesh.Ball(new(0, 1.06f, 0.05f), new(0.17f, 0.22f, 0.2f), 14);
        mesh.Ball(new(0, 1.05f, 0.25f), new(0.03f, 0.045f, 0.05f), 7);
        foreach (int side in BothSides)
        {
            mesh.Beam(new(side * 0.33f, 0.66f, 0), new(side * 0.4f, 0.26f, 0.06f), 0.08f, 0.09f);
            mesh.Beam(new(side * 0.4f, 0.28f, 0.06f), new(side * 0.2f, 0.12f, 0.28f), 0.065f, 0.07f);
        }
        mesh.Transform = Matrix4x4.Identity;
    }

    /// <param name="fallen">1 if it lies beside the feet, 0 if it is carried.</param>
    static void Luggage(MeshBuilder mesh, int kind, int fallen)
    {
        Vector3 at = fallen == 0 ? Vector3.Zero : new(0.6f, kind == 2 ? 0 : kind == 0 ? -1.25f : kind == 1 ? -1.15f : -2, 0.5f);
        switch (kind)
        {
            case 0:
                mesh.Ball(at + new Vector3(0, 1.7f, -0.4f), new(0.33f, 0.42f, 0.24f), 12);
                mesh.Ball(at + new Vector3(0, 2.16f, -0.4f), new(0.4f, 0.12f, 0.13f), 10);
                break;
            case 1:
                mesh.Ball(at + new Vector3(0.02f, 1.45f, 0.4f), new(0.2f, 0.17f, 0.26f), 12);
                mesh.Ball(at + new Vector3(0.02f, 1.68f, 0.6f), new(0.08f, 0.12f, 0.09f), 9);
                mesh.Beam(at + new Vector3(0.02f, 1.68f, 0.66f), at + new Vector3(0.02f, 1.66f, 0.76f), 0.025f, 0.02f);
                mesh.Beam(at + new Vector3(0.02f, 1.78f, 0.56f), at + new Vector3(0.02f, 1.84f, 0.64f), 0.02f, 0.05f);
                mesh.Beam(at + new Vector3(0.02f, 1.5f, 0.2f), at + new Vector3(0.02f, 1.72f, 0.08f), 0.06f, 0.03f);
                break;
            case 2:
                mesh.Box(at + new Vector3(0, 0.48f, 0), new(0.46f, 0.28f, 0.2f), 0.6f, 0.97f);
                mesh.Beam(at + new Vector3(-0.12f, 0.72f, 0.24f), at + new Vector3(0.12f, 0.72f, 0.24f), 0.03f, 0.03f);
                break;
            default:
                mesh.Loft(16, 0.5f, Round(2.06f + at.Y, 0.24f, at.Z, at.X), Round(2.34f + at.Y, 0.25f, 0.03f + at.Z, at.X), Round(2.56f + at.Y, 0.08f, at.Z, at.X));
                mesh.Beam(at + new Vector3(0, 2.5f, -0.05f), at + new Vector3(0, 2.62f, -0.45f), 0.05f, 0.09f);
                foreach (int side in BothSides)
                    mesh.Ball(new(side * 0.38f + at.X, fallen == 0 ? 1.86f : 0.25f, at.Z), new(0.17f, 0.13f, 0.19f), 10);
                break;
        }
    }

    // ---- Milestones ----

    static readonly (Vector2, Vector2)[][] Digits =
    [
        [(new(0, -1), new(0, 1)), (new(0, 1), new(-0.4f, 0.6f))],
        [(new(-0.5f, 0.9f), new(0.5f, 0.9f)), (new(0.5f, 0.9f), new(0.5f, 0.1f)), (new(0.5f, 0.1f), new(-0.5f, -0.9f)), (new(-0.5f, -0.9f), new(0.55f, -0.9f))],
        [(new(-0.5f, 0.9f), new(0.5f, 0.9f)), (new(0.5f, 0.9f), new(0, 0.1f)), (new(0, 0.1f), new(0.5f, -0.35f)), (new(0.5f, -0.35f), new(0.2f, -0.9f)), (new(0.2f, -0.9f), new(-0.5f, -0.9f))],
        [(new(0.1f, 0.95f), new(-0.55f, -0.2f)), (new(-0.55f, -0.2f), new(0.6f, -0.2f)), (new(0.25f, 0.3f), new(0.25f, -0.95f))],
    ];

    /// <summary>The variant is the number on the stone. A lamp in its niche makes it readable from the middle of the road.</summary>
    public static void RoadStone(ModelBuilder model)
    {
        var digit = Digits[Math.Clamp(model.Variant, 1, Digits.Length) - 1];
        model.Add(Surfaces.Rock, mesh => mesh.Loft(20, 0.5f, Oval(-0.2f, 0.56f, 0.27f), Oval(0.8f, 0.52f, 0.25f), Oval(1.25f, 0.44f, 0.22f),
            Oval(1.46f, 0.25f, 0.14f), Oval(1.5f, 0.01f, 0.01f)), 0x848C90, 0.8f)
            .Add(Surfaces.Plain, mesh =>
            {
                foreach (var (from, to) in digit)
                    mesh.Beam(new(from.X * 0.2f, 1.03f + from.Y * 0.22f, 0.25f), new(to.X * 0.2f, 1.03f + to.Y * 0.22f, 0.25f), 0.032f, 0.015f);
            }, 0xFFD890, 0.1f, glow: 1.6f)
            .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.45f, 0.255f), new(0.17f, 0.18f, 0.02f)), 0x0C0A08, 0.1f)
            .Add(Surfaces.Plain, mesh => mesh.Loft(6, 1, Round(0.33f, 0.01f, 0.3f), Round(0.4f, 0.045f, 0.3f), Round(0.55f, 0.004f, 0.3f)), 0xFFB850, 0.1f, glow: 4)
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
                    mesh.Rock(new(Sin(stone * 0.9f) * 1.5f, 0.1f, Cos(stone * 0.9f) * 1.2f), new Vector3(0.42f, 0.32f, 0.38f) * (0.6f + 0.6f * model.Chance(stone)), stone, 9);
            }, 0x747C84, 0.9f, yaw: PI / 2)
            .Add(Surfaces.Plain, mesh =>
            {
                int oneIn = 1 + (int)(mesh.SeenFrom / 16);
                foreach (int side in BothSides)
                    for (int line = 0; line < 19; line++)
                        for (int letter = line % oneIn; letter < 5 + (int)(4 * model.Chance(line, side + 2)); letter += oneIn)
                            AddRune(mesh, side, (letter - 4) * 0.1f, 4.2f - line * 0.18f, roll => model.Chance(letter * 7 + roll, line * 2 + side), oneIn);
            }, 0x4C9CF0, 0.1f, glow: 0.8f, yaw: PI / 2)
            .Light(new(1.8f, 2.6f, 0), new Vector3(0.4f, 0.65f, 1) * 1.2f, 8).Light(new(-1.8f, 2.6f, 0), new Vector3(0.4f, 0.65f, 1) * 1.2f, 8)
            .Shadow(1.8f);
    }

    /// <summary>Point on the surface of the stone. It has six sides, and the two broad ones hold the names.</summary>
    static Vector3 OnLongStone(float around, float y)
    {
        float size = y < 4.8f ? 1 - 0.07f * y : Math.Max(0.02f, (5.2f - y) * 1.66f);
        int side = (int)Floor(around * 6 + 0.5f);
        Vector2 Edge(int edge) => new(Sin((edge - 0.5f) * Tau / 6) * 1.15f, Cos((edge - 0.5f) * Tau / 6) * 0.8f);
        Vector2 spot = Vector2.Lerp(Edge(side), Edge(side + 1), around * 6 + 0.5f - side) * size;
        return new(spot.X, y, spot.Y + 0.03f * y);
    }

    /// <summary>A vertical stroke with one or two short branches, carved into the stone.</summary>
    static void AddRune(MeshBuilder mesh, int side, float x, float y, Func<int, float> chance, float wide)
    {
        Cut(new(0, -0.06f), new(0, 0.06f));
        for (int twig = 0; twig < (wide > 1 ? 0 : 1 + (int)(2 * chance(0))); twig++)
        {
            float from = 0.05f - 0.08f * chance(twig + 1);
            Cut(new(0, from), new(0.045f, from + (chance(twig + 3) > 0.5f ? 0.03f : -0.03f)));
        }

        void Cut(Vector2 from, Vector2 to)
        {
            Vector2 aside = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X)) * 0.009f * wide;
            mesh.Quad(OnFace(from - aside), OnFace(from + aside), OnFace(to + aside), OnFace(to - aside), Vector2.Zero, Vector2.One);
        }

        Vector3 OnFace(Vector2 spot)
        {
            float height = y + spot.Y;
            Vector3 middle = OnLongStone(side > 0 ? 0 : 0.5f, height);
            return new(side * (x + spot.X) * (1 - 0.07f * height) * 1.15f, height, middle.Z + side * 0.006f);
        }
    }

    /// <summary>Three posts with a shingle roof.</summary>
    public static void Shelter(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (var (x, z) in ((float, float)[])[(-2.2f, 2.2f), (2.2f, 2.2f), (0, -2.5f)])
                mesh.Box(new(x, 1.75f, z), new(0.11f, 1.75f, 0.11f), 0.5f);
            foreach (int side in BothSides)
                mesh.Beam(new(side * 2.2f, 3.4f, 2.2f), new(0, 3.4f, -2.5f), 0.09f, 0.09f);
            mesh.Beam(new(-2.3f, 3.4f, 2.2f), new(2.3f, 3.4f, 2.2f), 0.09f, 0.09f);
        }, 0x9A8468, 0.3f)
        .Add(Surfaces.Roof, mesh =>
        {
            Vector3 top = new(0, 4.7f, 0.5f);
            Vector3[] eaves = [new(-2.9f, 3.35f, 2.7f), new(2.9f, 3.35f, 2.7f), new(0, 3.35f, -3.3f)];
            for (int side = 0; side < 3; side++)
            {
                Vector3 from = eaves[side], to = eaves[(side + 1) % 3];
                mesh.Sheet(6, 6, (u, v) => Vector3.Lerp(Vector3.Lerp(from, to, u), top, v), (u, v) => new(u * 2, -v));
            }
        }, 0x9098A0, 0.8f, isTwoSided: true)
        .KeepsRainOff();
}
