using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the toll tunnel: a forge, the toll keeper's desk, and writing on the walls.</summary>
static class TollThings
{
    static readonly Vector3 SlagLight = new(1, 0.30f, 0.07f);
    const int Chalk = 0xE0D8C8, BlackIron = 0x5A5450;

    /// <summary>Texture scale at which bricks on models are as large as those in the walls.</summary>
    const float Bricks = 1 / Cell.Size;

    // ---- The forge hall ----

    /// <summary>A cell of the slag river, which flows from north to south: dark crust with glowing cracks.</summary>
    public static void SlagRiver(ModelBuilder model)
    {
        const float Half = 2, Reach = 3;
        model.Add(Surfaces.Lava, mesh => mesh.Sheet(6, 9, (u, v) => new((2 * u - 1) * Half, 0.06f, (1 - 2 * v) * Reach), (u, v) => new(u * Half / Reach, v)), 0xFFFFFF, 0.1f, glow: 1.8f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int plate = 0; plate < 9; plate++)
                {
                    float size = 0.25f + 0.4f * model.Chance(plate, 2) * model.Chance(plate, 3);
                    mesh.Rock(new((model.Chance(plate) - 0.5f) * 3.2f, 0.05f, (model.Chance(plate, 1) - 0.5f) * 5.4f), new(size, 0.1f, size * 0.8f), plate + model.Variant * 60, 9);
                }
            }, 0x241E1C, 0.5f)
            .Add(Surfaces.Ember, mesh =>
            {
                for (int bubble = 0; bubble < 5; bubble++)
                    mesh.Ball(new((model.Chance(bubble, 5) - 0.5f) * 3, 0.08f, (model.Chance(bubble, 6) - 0.5f) * 5), new Vector3(0.16f, 0.12f, 0.16f) * (0.6f + model.Chance(bubble, 7)), 9);
            }, 0xFFA050, 0.3f, glow: 1.6f)
            .Add(model.Look.Trim, mesh =>
            {
                foreach (int side in BothSides)
                    for (int stone = 0; stone < 6; stone++)
                        mesh.Box(new(side * (Half + 0.2f), 0.12f, stone - 2.5f), new(0.2f, 0.14f + 0.03f * model.Chance(stone, side + 9), 0.47f), 0.5f);
            }, 0xB0A8A0, 0.4f);
        foreach (int end in BothSides)
            model.Light(new(0, 0.7f, end * 1.5f), SlagLight * 5, 10).Emit(ParticleRecipes.Ember, new(end * 0.9f, 0.15f, end * 1.4f))
                .Emit(ParticleRecipes.SlagBubble, new(end * -0.8f, 0.16f, end * 1.7f)).Emit(ParticleRecipes.SlagRipple, new(end * 0.7f, 0.2f, end * 0.5f));
    }

    /// <summary>A flat stone bridge without rails.</summary>
    public static void SlagBridge(ModelBuilder model) => model.Add(model.Look.Trim, mesh =>
    {
        for (int stone = 0; stone < 5; stone++)
            mesh.Box(new((stone - 2) * 1.12f, 0.24f, 0), new(0.55f, 0.11f, 1.45f + 0.08f * model.Chance(stone)), 0.4f);
    }, 0xC0B8B0, 0.5f);

    /// <summary>A forge as wide as the road. Its fire is open to the west and to the east, and its chimney reaches the ceiling.</summary>
    public static void GreatForge(ModelBuilder model)
    {
        const float Half = 2.3f, Bed = 0.85f, Lintel = 2.85f, Shoulder = 4.3f, Top = 8.4f, Cheek = 0.32f;
        model.Add(model.Look.Wall, mesh =>
            {
                mesh.Box(new(0, Bed / 2, 0), new(Half, Bed / 2, Half), Bricks);
                foreach (int side in BothSides)
                    mesh.Box(new(0, (Bed + Lintel) / 2, side * (Half - Cheek)), new(Half, (Lintel - Bed) / 2, Cheek), Bricks);
                mesh.Box(new(0, (Lintel + Shoulder) / 2, 0), new(Half, (Shoulder - Lintel) / 2, Half), Bricks, 0.55f);
                mesh.Box(new(0, (Shoulder + Top) / 2, 0), new(Half * 0.55f, (Top - Shoulder) / 2, Half * 0.55f), Bricks);
            }, 0xD8D0C8, 0.3f)
            .Add(model.Look.Trim, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * Half, Lintel + 0.1f, 0), new(0.14f, 0.2f, Half + 0.08f), 0.5f);
                    mesh.Box(new(side * Half, Bed, 0), new(0.16f, 0.09f, Half + 0.08f), 0.5f);
                    mesh.Box(new(0, Lintel + 0.1f, side * Half), new(Half + 0.08f, 0.2f, 0.1f), 0.5f);
                }
                mesh.Box(new(0, Shoulder, 0), new(Half * 0.6f, 0.12f, Half * 0.6f), 0.5f);
            }, 0xB8B0A8, 0.4f)
            .Add(Surfaces.Ember, mesh => mesh.Sheet(12, 10, (u, v) =>
            {
                float x = (2 * u - 1) * (Half - 0.25f), z = (1 - 2 * v) * (Half - 2 * Cheek);
                return new(x, Bed + 0.05f + 0.32f * Cos(x * 0.75f) * Cos(z * 0.9f) + 0.07f * Sin(x * 7 + z * 5), z);
            }, (u, v) => new(u * 2, v * 2)), 0xFFA060, 0.1f, glow: 2.2f)
            .Add(Surfaces.Leather, mesh =>   // the bellows, on the side where the ghouls stand
            {
                for (int fold = 0; fold < 6; fold++)
                    mesh.Box(new(0.6f, 0.55f + fold * 0.17f, Half + 0.3f), new(0.75f - 0.02f * fold, fold % 2 == 0 ? 0.1f : 0.07f, fold % 2 == 0 ? 0.3f : 0.22f), 1);
            }, 0x7A4A30, 0.3f)
            .Add(Surfaces.Wood, mesh =>
            {
                foreach (float height in (float[])[0.42f, 1.55f])
                    mesh.Box(new(0.6f, height, Half + 0.32f), new(0.85f, 0.045f, 0.34f), 0.5f);
                mesh.Beam(new(1.3f, 1.6f, Half + 0.4f), new(2.1f, 2.1f, Half + 0.4f), 0.05f, 0.05f);
            }, 0x9A7A58, 0.3f)
            .Shadow(3);
        foreach (int side in BothSides)
            model.Fire(new(side * 1.2f, Bed + 0.35f, 0.5f * side)).Emit(ParticleRecipes.Flame, new(side * 0.6f, Bed + 0.4f, -0.7f))
                .Emit(ParticleRecipes.Flame, new(side * 1.3f, Bed + 0.3f, -0.6f * side))
                .Light(new(side * (Half + 0.5f), 1.7f, 0), Colours.Linear(model.Look.FireColour) * 9, 15);
    }

    /// <summary>A pressure plate as broad as the way, for thrown stones. A stone is drawn on it as a hint.</summary>
    public static void BroadPlate(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(0, 0.05f, 0), new(2.6f, 0.06f, 1.1f), 0.5f, 0.97f), 0xE8E0D0, 0.5f)
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(0, 0.113f, side * 0.85f), new(2.3f, 0.004f, 0.035f));
                mesh.Box(new(side * 2.3f, 0.113f, 0), new(0.035f, 0.004f, 0.85f));
                mesh.Loft(20, 1, Round(0.111f, 0.4f, 0, side * 1.35f), Round(0.117f, 0.4f, 0, side * 1.35f), Round(0.117f, 0.33f, 0, side * 1.35f), Round(0.111f, 0.33f, 0, side * 1.35f));
            }
            mesh.Loft(7, 1, Round(0.111f, 0.48f), Round(0.118f, 0.48f), Round(0.118f, 0.01f));
        }, 0xF0B040, 0.2f, glow: 0.7f);

    /// <summary>Marks on the wall where thrown stones hit it, and the stones on the floor.</summary>
    public static void ChippedWall(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            for (int chip = 0; chip < 30; chip++)
            {
                float off = 0.9f * Sqrt(model.Chance(chip)), way = chip * 2.4f, size = 0.03f + 0.08f * model.Chance(chip, 1) * model.Chance(chip, 1);
                mesh.Transform = Matrix4x4.CreateRotationZ(chip) * Matrix4x4.CreateTranslation(Sin(way) * off * 1.6f, 2.25f + Cos(way) * off * 0.6f, ModelBuilder.Wall);
                mesh.Rock(Vector3.Zero, new(size * 1.6f, size, 0.02f), chip, 8);
            }
        }, 0xC8BCB0, 0.2f)
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 9; stone++)
                mesh.Rock(new((model.Chance(stone, 3) - 0.5f) * 4.6f, 0.1f, ModelBuilder.Wall + 0.2f + 0.35f * model.Chance(stone, 4)),
                    new Vector3(0.2f, 0.16f, 0.18f) * (0.7f + 0.5f * model.Chance(stone, 5)), stone + 2, 8);
        }, 0xB0A69A, 0.3f);

    // ---- Writing on the walls ----

    /// <summary>A joke scratched into the soot, and its crossed-out price. Variant 1 has an arrow to the right instead, 2 is a song of four bars.</summary>
    public static void SootJoke(ModelBuilder model)
    {
        model.Add(Surfaces.Plain, mesh =>
        {
            void Stroke(float x, float y, float toX, float toY, float width = 0.015f) => mesh.Beam(new(x, y, 0.02f), new(toX, toY, 0.02f), width, 0.006f);
            if (model.Variant == 2)
            {
                for (int line = 0; line < 5; line++)
                    Stroke(-0.95f, 0.2f - line * 0.09f, 0.95f, 0.19f - line * 0.09f, 0.005f);
                for (int bar = 0; bar <= 4; bar++)
                    Stroke(-0.95f + bar * 0.475f, 0.22f, -0.95f + bar * 0.475f, -0.18f, 0.007f);
                float[] tune = [0.02f, -0.07f, -0.02f, 0.11f, 0.02f, -0.07f, 0.06f, -0.11f];
                for (int note = 0; note < tune.Length; note++)
                {
                    float x = -0.82f + note * 0.235f;
                    mesh.Ball(new(x, tune[note], 0.02f), new(0.045f, 0.033f, 0.008f), 8);
                    Stroke(x + 0.04f, tune[note], x + 0.04f, tune[note] + 0.2f, 0.008f);
                }
                return;
            }
            for (int line = 0; line < 3; line++)
                for (int letter = 0; letter < 13 - line * 2; letter++)
                    if (model.Chance(letter, line) > 0.16f)   // else a gap between words
                    {
                        float x = -0.78f + line * 0.1f + letter * 0.125f, y = 0.3f - line * 0.19f, lean = 0.07f * (model.Chance(letter, line + 5) - 0.5f);
                        Stroke(x, y - 0.055f, x + lean, y + 0.055f);
                        if (model.Chance(letter, line + 9) > 0.4f)
                            Stroke(x, y + (model.Chance(letter, 3) - 0.5f) * 0.1f, x + 0.07f, y + (model.Chance(letter, 4) - 0.5f) * 0.1f);
                    }
            if (model.Variant == 1)
            {
                Stroke(-0.75f, -0.36f, 0.85f, -0.36f, 0.02f);
                foreach (int side in BothSides)
                    Stroke(0.85f, -0.36f, 0.6f, -0.36f + side * 0.15f, 0.02f);
                return;
            }
            for (int digit = 0; digit < 2; digit++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0.12f + digit * 0.17f, -0.36f, 0.02f);
                mesh.Sheet(10, 1, (u, v) => new(Sin(u * Tau) * (0.045f + 0.018f * v), Cos(u * Tau) * (0.065f + 0.018f * v), 0), (u, v) => new(u, v));
                mesh.Transform = Matrix4x4.Identity;
            }
            Stroke(-0.02f, -0.45f, 0.42f, -0.28f, 0.014f);
            Stroke(-0.02f, -0.28f, 0.42f, -0.44f, 0.014f);
        }, Chalk, 0, glow: 0.3f, at: new(0, 0, ModelBuilder.Wall));
    }

    /// <summary>Soot on the floor, blown into a fan by a draught that comes out of a wall.</summary>
    public static void SootFan(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        for (int ray = 0; ray < 17; ray++)
        {
            float way = (ray - 8) * 0.115f, length = 1.5f + 0.9f * model.Chance(ray);
            Vector3 from = new(Sin(way) * 0.5f, 0.012f, ModelBuilder.Wall + Cos(way) * 0.3f), to = new(Sin(way) * length, 0.012f, ModelBuilder.Wall + Cos(way) * length);
            mesh.Beam(from, to, 0.035f + 0.03f * model.Chance(ray, 1), 0.003f);
        }
    }, 0x12100F, 0.05f);

    /// <summary>A brick that works as a switch. It sticks out and is cleaner than the others.</summary>
    public static void CleanBrick(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(0, 0, ModelBuilder.Wall + 0.07f), new(0.33f, 0.15f, 0.09f), 0.4f, 0.96f), 0xFFFFFF, 0.4f, glow: 0.35f);

    // ---- The toll keeper ----

    /// <summary>A counter with a small window and a bell, and a board with forty prices that are all crossed out.</summary>
    public static void TollDesk(ModelBuilder model)
    {
        Vector3 wall = new(0, 0, ModelBuilder.Wall);
        model.Add(Surfaces.Wood, mesh =>
            {
                for (int board = 0; board < 8; board++)
                    mesh.Box(new((board - 3.5f) * 0.4f, 0.5f, 0.8f), new(0.19f, 0.5f, 0.03f), 0.5f);
                mesh.Box(new(0, 1.03f, 0.5f), new(1.72f, 0.04f, 0.46f), 0.5f);
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 1.6f, 1.45f, 0.8f), new(0.06f, 1.45f, 0.06f), 0.5f);
                    mesh.Box(new(side * 1.6f, 0.5f, 0.4f), new(0.03f, 0.5f, 0.4f), 0.5f);
                    mesh.Box(new(side * 1.15f, 2.2f, 0.8f), new(0.42f, 0.32f, 0.03f), 0.5f);
                }
                mesh.Box(new(0, 2.7f, 0.8f), new(1.7f, 0.2f, 0.05f), 0.5f);
                mesh.Beam(new(0, 2.88f, 0.95f), new(0, 3.15f, 0), 1.8f, 0.03f);
            }, 0x94887C, 0.25f, at: wall)
            .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 1.95f, 0.03f), new(1.3f, 0.62f, 0.03f), 0.5f), 0x5A4434, 0.2f, at: wall)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int price = 0; price < 40; price++)
                {
                    Vector3 at = Price(price);
                    for (int digit = 0; digit < 3; digit++)
                        mesh.Box(at + new Vector3((digit - 1) * 0.055f, 0, 0), new(0.008f + 0.01f * model.Chance(price, digit), 0.035f, 0.004f));
                }
            }, Chalk, 0, glow: 0.1f, at: wall)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int price = 0; price < 40; price++)
                    mesh.Beam(Price(price) + new Vector3(-0.12f, -0.05f, 0.006f), Price(price) + new Vector3(0.12f, 0.05f, 0.006f), 0.011f, 0.003f);
            }, 0xD84830, 0, glow: 0.25f, at: wall)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Loft(14, 1, Round(0, 0.13f), Round(0.03f, 0.12f), Round(0.1f, 0.09f), Round(0.14f, 0.02f));
                mesh.Ball(new(0, 0.15f, 0), new(0.025f), 6);
            }, 0xE0B458, 0.95f, glow: 0.2f, at: wall + new Vector3(-1, 1.07f, 0.55f))
            .Light(new(0, 2.1f, 0.2f), Colours.Linear(model.Look.FireColour) * 1.6f, 4)
            .Shadow(1.6f);

        static Vector3 Price(int number) => new((number % 8 - 3.5f) * 0.3f, 2.4f - number / 8 * 0.22f, 0.07f);
    }

    /// <summary>A barred air shaft high up in the wall, with a little daylight.</summary>
    public static void AirShaft(ModelBuilder model)
    {
        Vector3 accent = Colours.Linear(model.Look.AccentColour), shaft = new(0, 3.35f, ModelBuilder.Wall);
        model.Add(Surfaces.Plain, mesh => mesh.Box(Vector3.Zero, new(0.62f, 0.42f, 0.01f)), model.Look.AccentColour, 0, glow: 0.9f, at: shaft)
            .Add(model.Look.Trim, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 0.7f, 0, 0.06f), new(0.12f, 0.56f, 0.1f), 0.6f);
                    mesh.Box(new(0, side * 0.5f, 0.06f), new(0.82f, 0.1f, 0.12f), 0.6f);
                }
            }, 0xB0A8A0, 0.4f, at: shaft)
            .Add(Surfaces.Metal, mesh =>
            {
                for (int bar = -2; bar <= 2; bar++)
                    mesh.Box(new(bar * 0.24f, 0, 0.05f), new(0.022f, 0.42f, 0.022f));
            }, BlackIron, 0.7f, at: shaft)
            .Emit(ParticleRecipes.MoonDust, shaft + new Vector3(0, -0.8f, 0.8f))
            .Light(shaft + new Vector3(0, -0.2f, 0.8f), accent * 4.5f, 9);
    }

    /// <summary>A frame that is too narrow for large creatures, with scratches at the height of their shoulders.</summary>
    public static void NarrowFrame(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.14f, 1.45f, 0), new(0.44f, 1.45f, 0.14f), 0.5f);
            mesh.Box(new(0, 3.26f, 0), new(1.58f, 0.32f, 0.16f), 0.5f);
        }, 0xD0C8C0, 0.3f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int scratch = 0; scratch < 26; scratch++)
            {
                float side = scratch % 2 * 2 - 1, y = 1.75f + 0.5f * model.Chance(scratch), x = side * (0.74f + 0.25f * model.Chance(scratch, 1));
                mesh.Beam(new(x, y, 0.145f), new(x + side * 0.22f, y + 0.07f * (model.Chance(scratch, 2) - 0.5f), 0.145f), 0.009f, 0.004f);
            }
        }, 0xF0E8DC, 0, glow: 0.08f);

    /// <summary>Shelves with stones, sorted by size.</summary>
    public static void SortedStones(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            for (int board = 0; board < 4; board++)
                mesh.Box(new(0, 0.45f + board * 0.6f, ModelBuilder.Wall + 0.26f), new(1.9f, 0.035f, 0.26f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.9f, 1.25f, ModelBuilder.Wall + 0.26f), new(0.04f, 1.25f, 0.26f), 0.5f);
        }, 0x9A7A58, 0.2f)
        .Add(Surfaces.Rock, mesh =>
        {
            for (int shelf = 0; shelf < 4; shelf++)
                for (int stone = 0; stone < 14; stone++)
                {
                    float size = 0.2f - shelf * 0.035f - stone * 0.0022f;
                    mesh.Rock(new((6.5f - stone) * 0.265f, 0.48f + shelf * 0.6f + size * 0.6f, ModelBuilder.Wall + 0.27f), new Vector3(0.62f, 0.7f, 0.7f) * size, stone + shelf, 7);
                }
        }, 0xC0B4A8, 0.3f);

    // ---- Small things ----

    /// <summary>A steaming sausage on a tin plate.</summary>
    public static void Sausage(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Loft(8, 1, Round(0, 0.3f), Round(0.5f, 0.28f), Round(0.52f, 0.02f)), 0x9A7A58, 0.2f)
        .Add(Surfaces.Metal, mesh => mesh.Loft(16, 1, Round(0.53f, 0.17f), Round(0.56f, 0.25f), Round(0.565f, 0.23f), Round(0.545f, 0.02f)), 0xB8B0A8, 0.9f)
        .Add(Surfaces.Skin, mesh =>
        {
            for (int slice = 0; slice < 9; slice++)
                mesh.Ball(new(Sin((slice - 4) * 0.22f) * 0.2f, 0.62f, 0.05f - 0.08f * Cos((slice - 4) * 0.35f)), new(0.05f, 0.048f, 0.05f), 8);
        }, 0xB8582C, 0.9f)
        .Emit(ParticleRecipes.Smoke, new(0, 0.7f, 0))
        .Light(new(0, 1, 0.3f), Colours.Linear(model.Look.FireColour), 3);

    /// <summary>Pillar with a cushion for the <see cref="Necklace"/>.</summary>
    public static void CushionOnPillar(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Loft(8, 0.5f, Round(0, 0.36f), Round(0.1f, 0.28f), Round(0.8f, 0.25f), Round(0.9f, 0.34f), Round(0.94f, 0.02f)), 0xD0C8C0, 0.4f)
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 1, 0), new(0.27f, 0.065f, 0.25f), 1, 0.85f), 0x8A2434, 0.2f);

    /// <summary>Placed at the height of the cushion of <see cref="CushionOnPillar"/>.</summary>
    public static void Necklace(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            for (int pearl = 0; pearl < 18; pearl++)
                mesh.Ball(new(Sin(pearl * Tau / 18) * 0.16f, 1.08f, Cos(pearl * Tau / 18) * 0.14f), new Vector3(pearl == 0 ? 0.045f : 0.022f), 6);
        }, 0xF0C860, 1, glow: 0.6f)
        .Light(new(0, 1.5f, 0.3f), new Vector3(1, 0.8f, 0.45f) * 1.8f, 4);

    /// <summary>A crayon drawing of a small ork and his mother.</summary>
    public static void ChildsDrawing(ModelBuilder model)
    {
        Vector3 wall = new(0, 0, ModelBuilder.Wall);
        model.Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0, 0.01f), new(0.42f, 0.34f, 0.006f)), 0xE8DCC0, 0.05f, glow: 0.1f, at: wall)
            .Add(Surfaces.Plain, mesh =>
            {
                foreach (var (x, size) in ((float, float)[])[(-0.13f, 1), (0.17f, 0.55f)])
                {
                    float foot = -0.24f;
                    mesh.Ball(new(x, foot + 0.38f * size, 0.02f), new(0.085f * size, 0.08f * size, 0.003f), 10);
                    mesh.Ball(new(x, foot + 0.2f * size, 0.02f), new(0.1f * size, 0.12f * size, 0.003f), 10);
                    foreach (int side in BothSides)
                    {
                        mesh.Beam(new(x + side * 0.06f * size, foot + 0.4f * size, 0.02f), new(x + side * 0.16f * size, foot + 0.47f * size, 0.02f), 0.03f * size, 0.003f);
                        mesh.Beam(new(x + side * 0.04f * size, foot + 0.12f * size, 0.02f), new(x + side * 0.06f * size, foot, 0.02f), 0.012f, 0.003f);
                        mesh.Beam(new(x + side * 0.08f * size, foot + 0.24f * size, 0.02f), new(x + side * 0.17f * size, foot + 0.2f * size, 0.02f), 0.01f, 0.003f);
                    }
                }
            }, 0x5A8A3C, 0.1f, at: wall)
            .Add(Surfaces.Plain, mesh =>
            {
                mesh.Ball(new(0.3f, 0.22f, 0.02f), new(0.06f, 0.06f, 0.003f), 10);
                for (int ray = 0; ray < 8; ray++)
                    mesh.Beam(new(0.3f + 0.08f * Sin(ray * Tau / 8), 0.22f + 0.08f * Cos(ray * Tau / 8), 0.02f),
                        new(0.3f + 0.11f * Sin(ray * Tau / 8), 0.22f + 0.11f * Cos(ray * Tau / 8), 0.02f), 0.007f, 0.003f);
            }, 0xE8A830, 0.1f, at: wall);
    }

    /// <summary>A mug on a small shelf.</summary>
    public static void Mug(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 1.15f, ModelBuilder.Wall + 0.2f), new(0.5f, 0.03f, 0.2f), 0.5f), 0x9A7A58, 0.25f)
        .Add(Surfaces.Skin, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 1.18f, ModelBuilder.Wall + 0.22f);
            mesh.Loft(14, 1, Round(0, 0.02f), Round(0, 0.13f), Round(0.3f, 0.13f), Round(0.3f, 0.11f), Round(0.05f, 0.1f));
            for (int joint = 0; joint < 7; joint++)
                mesh.Ball(new(-0.13f - 0.08f * Sin(joint * PI / 6), 0.05f + joint * 0.033f, 0), new(0.022f), 6);
        }, 0xD8E0E4, 0.8f, glow: 0.1f);
}
