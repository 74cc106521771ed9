/*
 * Builds the models of the arena: stone seats, a gate, chalk boards, furniture, candles, hot slag
 * and confetti. Each public method takes a ModelBuilder and adds one mesh per surface or colour,
 * drawn by a lambda, then shadow, light or particles where the thing needs them. Seats, Gate and
 * WeaponRack measure their depth from ModelBuilder.Wall, while the others stand round their own
 * origin. Cake and TallCandle share AddCandle and Candlelight, and ChalkBoard takes its text from
 * boards. Where a method reads model.Variant, it changes the shape, an extra part or the text.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the arena. Players see most of them from twenty metres away.</summary>
static class ArenaThings
{
    /// <summary>
    /// Colour only, at strength 1. Cake and TallCandle multiply it to set the brightness.
    /// </summary>
    static readonly Vector3 Candlelight = new(1, 0.60f, 0.27f);

    // ---- The hall ----

    /// <summary>Three rows of stone seats along the wall. Variant 1 has a cushion.</summary>
    public static void Seats(ModelBuilder model)
    {
        model.Add(model.Look.Trim, mesh =>
        {
            // Step 0 is the front row. Centre and half height grow together, so every block stands
            // on the ground, with tops at 0.6, 1.2 and 1.8. Stones are 1.18 wide at a spacing of
            // 1.2, which leaves a narrow joint. The middle one is 0.03 lower, so the rows don't
            // look ruler-straight.
            for (int step = 0; step < 3; step++)
                for (int stone = -2; stone <= 2; stone++)
                    mesh.Box(new(stone * 1.2f, 0.3f + step * 0.3f - (stone == 0 ? 0.03f : 0), ModelBuilder.Wall + 0.5f + (2 - step) * 0.9f),
                        new(0.59f, 0.3f + step * 0.3f, 0.45f), 0.5f);
        }, 0xD8D2C8, 0.3f);
        // The cushion lies on the second row, on the stone left of the middle. Its underside at
        // 1.12 sinks into the seat at 1.2, so the round shape seems to rest there and not to
        // balance on a point.
        if (model.Variant == 1)
            model.Add(Surfaces.Cloth, mesh => mesh.Ball(new(-1.2f, 1.24f, ModelBuilder.Wall + 1.4f), new(0.4f, 0.12f, 0.34f)), 0xA03A30, 0.05f);
    }

    /// <summary>Barred gate through which the opponents enter, with claw marks.</summary>
    public static void Gate(ModelBuilder model)
    {
        // Width is measured from the middle and height from the ground. Posts, lintel, bars and
        // claw marks all derive from these two, apart from the spacing of the bars, which has to
        // be adapted by hand.
        const float HalfWidth = 1.7f, High = 3.4f;
        model.Add(model.Look.Trim, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * (HalfWidth + 0.3f), High / 2, ModelBuilder.Wall + 0.3f), new(0.3f, High / 2, 0.3f), 0.5f);
            mesh.Box(new(0, High + 0.3f, ModelBuilder.Wall + 0.3f), new(HalfWidth + 0.75f, 0.3f, 0.36f), 0.5f);
        }, 0xE0DAD0, 0.35f);
        // A nearly black panel just in front of the wall makes the gate look like an opening. It
        // must stay behind the bars, which are at 0.2.
        model.Add(Surfaces.Plain, mesh => mesh.Box(new(0, High / 2, ModelBuilder.Wall + 0.03f), new(HalfWidth, High / 2, 0.02f)), 0x060506, 0);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int bar = -4; bar <= 4; bar++)
                mesh.Box(new(bar * 0.38f, High / 2, ModelBuilder.Wall + 0.2f), new(0.06f, High / 2, 0.06f));
            // The crossbars are slightly deeper than the upright bars, 0.075 against 0.06, so
            // their faces don't coincide and flicker.
            for (int bar = 0; bar < 4; bar++)
                mesh.Box(new(0, 0.45f + bar * 0.85f, ModelBuilder.Wall + 0.2f), new(HalfWidth, 0.055f, 0.075f));
        }, 0x5A5652, 0.8f);
        model.Add(Surfaces.Plain, mesh =>
        {
            // The marks are thin dark strips on the right post. Its front is at Wall + 0.6, so
            // 0.605 holds them just outside the stone; at 0.6 or less they would be partly or
            // wholly buried.
            for (int claw = 0; claw < 4; claw++)
                mesh.Beam(new(HalfWidth + 0.12f + claw * 0.11f, 2.5f, ModelBuilder.Wall + 0.605f), new(HalfWidth + 0.05f + claw * 0.13f, 1.5f, ModelBuilder.Wall + 0.605f), 0.025f, 0.01f);
        }, 0x2A2624, 0);
    }

    /// <summary>A chair on a block of stone, with a sign.</summary>
    public static void ReservedChair(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(0, 0.4f, 0), new(1.1f, 0.4f, 0.9f), 0.5f), 0xE0DAD0, 0.3f)
        .Add(Surfaces.Wood, mesh =>
        {
            // The block is 0.8 high, which is where the legs start. On each side two beams cross
            // like those of a folding chair, and the long one goes on upwards to carry the cloth
            // back: at height 2.05 it is at z -0.21, next to the cloth at -0.22.
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.42f, 0.8f, 0.5f), new(side * 0.42f, 2.3f, -0.35f), 0.05f, 0.05f);
                mesh.Beam(new(side * 0.36f, 0.8f, -0.4f), new(side * 0.36f, 1.5f, 0.45f), 0.05f, 0.05f);
            }
            mesh.Box(new(0, 1.46f, 0.1f), new(0.42f, 0.04f, 0.42f));
        }, 0xC09A70, 0.3f)
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 2.05f, -0.22f), new(0.42f, 0.26f, 0.02f)), 0xB84030, 0.05f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 1.28f, 0.56f), new(0.34f, 0.13f, 0.01f)), 0xE8DEC0, 0.1f, glow: 0.15f)
        .Shadow(1.2f);

    // ---- Chalk boards ----

    static readonly string[][] boards =
    [
        ["NO", "RUNNING"], ["WE SAID", "NO", "RUNNING"], ["VISITORS:", "PLEASE", "SIGN IN"], ["HALF", "TIME"], ["LESS", "NOISE", "PLEASE"],
    ];

    /// <summary>The variant selects the text from <see cref="boards"/>.</summary>
    public static void ChalkBoard(ModelBuilder model)
    {
        // The remainder lets variants run on past the end: 5 shows board 0 again. C# keeps the
        // sign of a remainder, so variants have to be zero or more.
        string[] lines = boards[model.Variant % boards.Length];
        // The front of the dark panel is at 0.03 + 0.02 = 0.05, so writing at 0.06 stays visible
        // on it.
        const float HalfWidth = 1.9f, Low = 1.1f, High = 3.5f, Front = 0.06f;
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 1.4f, 0, -0.5f), new(side * 1.4f, High + 0.2f, -0.1f), 0.06f, 0.06f);
            mesh.Box(new(0, (Low + High) / 2, 0), new(HalfWidth + 0.12f, (High - Low) / 2 + 0.12f, 0.03f));
        }, 0x9A7048, 0.25f);
        model.Add(Surfaces.Plain, mesh => mesh.Box(new(0, (Low + High) / 2, 0.03f), new(HalfWidth, (High - Low) / 2, 0.02f)), 0x1E2A26, 0.15f);
        model.Add(Surfaces.Plain, mesh =>
        {
            // The longest row sets the letter size for the whole board, so that all rows match.
            // VISITORS: has 9 characters and gives 3.1 / 9 = 0.34; HALF would give 0.78 and is
            // held at 0.62. Three rows share the height of 2.4, so each gets 0.8.
            float letter = Math.Min(0.62f, 3.1f / lines.Max(line => line.Length)), row = (High - Low) / lines.Length;
            // The half centres a row in its share of the height: three rows lie at 3.1, 2.3 and
            // 1.5, from top to bottom.
            for (int line = 0; line < lines.Length; line++)
                Chalk.Write(mesh, lines[line], new(0, High - (line + 0.5f) * row, Front), new(letter, row * 0.6f));
        }, 0xF4F0E0, 0, glow: 0.25f).Shadow(1.6f, 0.35f);
    }

    // ---- Furniture ----

    public static void Stool(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        // The legs start at 0.64, inside the seat between 0.62 and 0.72, so their upper ends are
        // hidden. Steps of 2.1 radians are about a third of a turn.
        mesh.Loft(14, 0.9f, Round(0.62f, 0.01f), Round(0.62f, 0.36f), Round(0.72f, 0.36f), Round(0.72f, 0.01f));
        for (int leg = 0; leg < 3; leg++)
            mesh.Beam(new(0, 0.64f, 0), new(Sin(leg * 2.1f) * 0.34f, 0, Cos(leg * 2.1f) * 0.34f), 0.045f, 0.045f);
    }, 0xB89068).Shadow(0.6f);

    /// <summary>Three layers and a candle. In variant 1 a slice is missing.</summary>
    public static void Cake(ModelBuilder model)
    {
        // The part of a full turn that is left. 0.84 removes a slice of about 58 degrees from all
        // three layers at the same place.
        float share = model.Variant == 1 ? 0.84f : 1;
        model.Add(Surfaces.Wood, mesh => mesh.Loft(16, 1, Round(0, 0.6f), Round(0.5f, 0.5f), Round(0.55f, 0.95f), Round(0.6f, 0.95f), Round(0.6f, 0.01f)), 0x9A7048);
        // Each layer is 0.4 high and starts where the one below ends: 0.6 on the plate, then 1.0
        // and 1.4. The top at 1.8 is where the candle stands, so a new layer moves the candle and
        // the light too.
        foreach (var (height, radius, colour) in ((float, float, int)[])[(0.6f, 0.8f, 0xF0DCC0), (1.0f, 0.56f, 0xD88A90), (1.4f, 0.33f, 0xF0DCC0)])
            model.Add(Surfaces.Skin, mesh =>
            {
                // The side, then the top as a disc that grows from the centre. There is no
                // underside, because the plate or the layer below covers it.
                mesh.Sheet(20, 1, (u, v) => new(Sin(u * Tau * share) * radius, height + v * 0.4f, Cos(u * Tau * share) * radius), (u, v) => new(u, v), flipped: true);
                mesh.Sheet(20, 1, (u, v) => new(Sin(u * Tau * share) * radius * v, height + 0.4f, Cos(u * Tau * share) * radius * v), (u, v) => new(u, v), flipped: true);
                // A whole cake has no cut faces. With a slice missing, one wall at each end of the
                // arc closes the layer. Both walls have the same winding although they face each
                // other across the gap, so the mesh has to be two-sided.
                if (share < 1)
                    foreach (float cut in (float[])[0, share])
                        mesh.Sheet(1, 1, (u, v) => new(Sin(cut * Tau) * radius * u, height + v * 0.4f, Cos(cut * Tau) * radius * u), (u, v) => new(u, v));
            }, colour, 0.2f, isTwoSided: true);
        AddCandle(model, new(0, 1.8f, 0), 0.3f);
        model.Light(new(0, 2.5f, 0.4f), Candlelight * 3, 8).Shadow(1);
    }

    /// <summary>
    /// Thickness and flame follow from the height: 1.5 gives a radius of 0.24 and a flame 0.63
    /// high, 0.3 gives 0.048 and 0.13. Only the gap of 0.03 below the flame is fixed. The light is
    /// left to the caller, which knows how far it should reach.
    /// </summary>
    static void AddCandle(ModelBuilder model, Vector3 at, float height) => model
        .Add(Surfaces.Skin, mesh => mesh.Loft(8, 1, Round(0, height * 0.16f), Round(height, height * 0.14f), Round(height + 0.01f, 0.01f)), 0xF0E4C8, 0.3f, glow: 0.3f, at: at)
        .Add(Surfaces.Plain, mesh => mesh.Loft(6, 1, Round(0, 0.01f), Round(height * 0.1f, height * 0.09f), Round(height * 0.42f, 0.005f)),
            0xFFC060, 0, glow: 6, at: at + new Vector3(0, height + 0.03f, 0));

    /// <summary>As tall as a hooded person. Variant 1 has fallen over, 2 stands behind a rail.</summary>
    public static void TallCandle(ModelBuilder model)
    {
        // The fallen candle is out, so it returns before the flame, the light and the shadow are
        // added.
        if (model.Variant == 1)
        {
            model.Add(Surfaces.Skin, mesh => mesh.Beam(new(-0.9f, 0.2f, 0), new(0.9f, 0.2f, 0.25f), 0.2f, 0.2f), 0xE8DCC0, 0.3f);
            return;
        }
        AddCandle(model, Vector3.Zero, 1.5f);
        model.Light(new(0, 2.3f, 0.3f), Candlelight * 3.5f, 9).Shadow(0.5f);
        if (model.Variant == 2)
            model.Add(Surfaces.Wood, mesh =>
            {
                // Posts at four corners with rails at the front and both sides. The back stays
                // open.
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 0.8f, 0.5f, 0.6f), new(0.05f, 0.5f, 0.05f));
                    mesh.Box(new(side * 0.8f, 0.5f, -0.6f), new(0.05f, 0.5f, 0.05f));
                    mesh.Box(new(side * 0.8f, 0.95f, 0), new(0.05f, 0.05f, 0.6f));
                }
                mesh.Box(new(0, 0.95f, 0.6f), new(0.85f, 0.05f, 0.05f));
            }, 0xA88058);
    }

    /// <summary>A table with four plates. Variant 1 has name cards.</summary>
    public static void LongTable(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.0f, 0), new(2.5f, 0.07f, 0.6f));
            // The side is used along x for the table's supports and along z for the two benches.
            // The inner loop then gives each bench its two feet.
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 2.1f, 0.5f, 0), new(0.09f, 0.5f, 0.45f));
                mesh.Box(new(0, 0.5f, side * 1.05f), new(2.3f, 0.05f, 0.2f));
                foreach (int end in BothSides)
                    mesh.Box(new(end * 1.9f, 0.25f, side * 1.05f), new(0.07f, 0.25f, 0.16f));
            }
        }, 0x9A7456, 0.3f);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int plate = 0; plate < 4; plate++)
            {
                // The table top is at 1.0 + 0.07 = 1.07, so the plates stand on it. They are 1.2
                // apart and centred: -1.8, -0.6, 0.6 and 1.8.
                mesh.Transform = Matrix4x4.CreateTranslation(plate * 1.2f - 1.8f, 1.07f, 0.2f);
                mesh.Loft(14, 1, Round(0, 0.14f), Round(0.04f, 0.3f), Round(0.05f, 0.28f), Round(0.02f, 0.01f));
            }
        }, 0xC8C0B0, 0.85f);
        if (model.Variant == 1)
            model.Add(Surfaces.Plain, mesh =>
            {
                // Only the two middle plates, at -0.6 and 0.6, get a card.
                foreach (int side in BothSides)
                    mesh.Box(new(side * 0.6f, 1.25f, 0.5f), new(0.32f, 0.16f, 0.01f));
            }, 0xF4ECD8, 0.1f, glow: 0.2f);
        model.Shadow(2.4f);
    }

    public static void WeaponRack(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.3f, 1.0f, ModelBuilder.Wall + 0.4f), new(0.07f, 1.0f, 0.09f));
            foreach (float height in (float[])[0.35f, 1.7f])
                mesh.Box(new(0, height, ModelBuilder.Wall + 0.45f), new(1.4f, 0.07f, 0.08f));
            // The foot stands out at a fixed z of 0.25 and the upper end leans against the rack,
            // slightly to the right.
            for (int spear = 0; spear < 4; spear++)
                mesh.Beam(new(spear * 0.62f - 0.93f, 0.05f, 0.25f), new(spear * 0.62f - 0.9f, 2.9f, ModelBuilder.Wall + 0.42f), 0.035f, 0.035f);
        }, 0x8A6444, 0.3f);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int spear = 0; spear < 4; spear++)
            {
                // Repeats the position of the shaft's upper end, 0.05 lower so that the head
                // encloses it. Change both together.
                mesh.Transform = Matrix4x4.CreateTranslation(spear * 0.62f - 0.9f, 2.85f, ModelBuilder.Wall + 0.42f);
                mesh.Loft(4, 1, Round(0, 0.04f), Round(0.12f, 0.13f), Round(0.55f, 0.005f));
            }
            // The quarter turn makes the round shield face the room, with its bulge away from the
            // wall. It comes after the spear heads because each shape uses the last transform set.
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0.3f, 1.05f, ModelBuilder.Wall + 0.62f);
            mesh.Loft(18, 1, Round(0, 0.55f), Round(0.06f, 0.52f), Round(0.14f, 0.15f), Round(0.16f, 0.01f));
        }, 0xA8A49C, 0.9f);
        model.Shadow(1.3f);
    }

    /// <summary>A lectern with an open book.</summary>
    public static void Lectern(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.08f, 0), new(0.5f, 0.08f, 0.4f));
            mesh.Box(new(0, 0.8f, 0), new(0.12f, 0.7f, 0.12f));
            // The sloping desk falls towards the reader at +z. The book below follows nearly the
            // same slope, 0.07 to 0.09 higher and somewhat narrower, so the desk shows round its
            // edge.
            mesh.Beam(new(0, 1.45f, 0.35f), new(0, 1.75f, -0.3f), 0.6f, 0.04f);
        }, 0x7A5436, 0.4f)
        .Add(Surfaces.Plain, mesh => mesh.Beam(new(0, 1.54f, 0.3f), new(0, 1.82f, -0.26f), 0.48f, 0.03f), 0xF0E4C8, 0.1f, glow: 0.2f)
        .Shadow(0.8f);

    public static void RockingChair(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        foreach (int side in BothSides)
        {
            // Six pieces join seven points, from -3 to 3, which is why the loop stops before 3.
            for (int piece = -3; piece < 3; piece++)
                mesh.Beam(Runner(piece), Runner(piece + 1), 0.05f, 0.05f);
            mesh.Beam(new(side * 0.5f, 0.15f, -0.4f), new(side * 0.5f, 2.3f, -0.75f), 0.05f, 0.05f);
            mesh.Beam(new(side * 0.5f, 0.15f, 0.45f), new(side * 0.5f, 1.2f, 0.45f), 0.05f, 0.05f);
            mesh.Beam(new(side * 0.5f, 1.2f, 0.55f), new(side * 0.5f, 1.25f, -0.6f), 0.07f, 0.04f);

            // A shallow parabola that touches its lowest point, 0.06, in the middle and rises to
            // 0.33 at the ends, 0.99 forwards and backwards.
            Vector3 Runner(int at) => new(side * 0.5f, 0.06f + at * at * 0.03f, at * 0.33f);
        }
        mesh.Box(new(0, 0.78f, 0), new(0.52f, 0.05f, 0.5f));
        // The slats follow the lean of the back posts, which are at z -0.73 at height 2.2. If the
        // posts change, the slats must too.
        for (int slat = -2; slat <= 2; slat++)
            mesh.Beam(new(slat * 0.2f, 0.8f, -0.5f), new(slat * 0.2f, 2.2f, -0.73f), 0.05f, 0.03f);
    }, 0xA07850, 0.35f).Shadow(0.9f);

    /// <summary>Broken ground that is still hot.</summary>
    public static void Slag(ModelBuilder model) => model
        .Add(Surfaces.Ember, mesh => mesh.Loft(14, 0.6f, Round(0, 2.2f), Round(0.1f, 2.0f), Round(0.14f, 0.01f)), glow: 0.3f)
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 14; stone++)
            {
                // Turning by about the golden angle while the distance grows with the square root
                // spreads the stones evenly over the area. The last one is at 0.45 * 3.61 + 0.2 =
                // 1.82, inside the glowing patch with its radius of 2.2.
                float turn = stone * 2.4f, off = 0.45f * MathF.Sqrt(stone) + 0.2f, size = 0.35f + 0.5f * model.Chance(stone);
                // Variants are 20 apart and there are only 14 stones, so no two variants pass the
                // same number for a rock: 0 to 13, then 20 to 33.
                mesh.Rock(new(Sin(turn) * off, size * 0.4f, Cos(turn) * off), new(size * 0.8f, size * (0.7f + model.Chance(stone, 1)), size * 0.7f), stone + model.Variant * 20, 9);
            }
        }, 0x4A403C, 0.3f)
        .Light(new(0, 1.6f, 0.8f), new Vector3(1, 0.35f, 0.1f) * 6, 11)
        .Emit(ParticleRecipes.Smoke, new(0.3f, 0.8f, 0))
        .Emit(ParticleRecipes.Ember, new(-0.4f, 0.5f, 0.3f));

    public static void Confetti(ModelBuilder model)
    {
        int[] colours = [0xE05040, 0x40A0E0, 0xF0C840, 0x60C060];
        for (int colour = 0; colour < colours.Length; colour++)
        {
            // A for loop has one variable for all its rounds, which a lambda would see change. The
            // copy gives each lambda its own colour number, whenever it runs.
            int mine = colour;
            model.Add(Surfaces.Plain, mesh =>
            {
                // Every fourth scrap belongs to this colour, so the four meshes interleave and
                // each gets 50 of the 200. The position depends on the scrap's number alone, so
                // the colours are mixed all over the heap.
                for (int scrap = mine; scrap < 200; scrap += colours.Length)
                {
                    float turn = scrap * 2.4f, off = 1.1f * MathF.Sqrt(scrap / 200f);
                    // The scrap is tilted and turned in place, then moved. Its own number serves
                    // as the tilt in radians, which looks random but is the same each time. The
                    // height falls with the distance, from 0.885 in the middle to about 0.06 at
                    // the edge, and forms a cone.
                    mesh.Transform = Matrix4x4.CreateRotationX(scrap) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(Sin(turn) * off, 0.06f + 0.75f * (1.1f - off), Cos(turn) * off);
                    mesh.Box(Vector3.Zero, new(0.07f, 0.006f, 0.05f));
                }
            }, colours[colour], 0.1f, glow: 0.2f);
        }
        model.Shadow(0.9f);
    }
}
