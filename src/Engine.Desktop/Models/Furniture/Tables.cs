/*
 * Builds tables, desks and counters with the things on them, from boxes (centre and half sizes),
 * beams between two points and lofts through circles of a given height and radius. A model is
 * split into parts because surface, colour, gloss and glow are set per Add call; lights and a
 * shadow may follow. Things on a table repeat the height of its top as a plain number, so a change
 * to the top must be carried over to them. Setting mesh.Transform places the shapes that come
 * after it, so the order of lines matters.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Tables, desks and counters.</summary>
static class Tables
{
    public static void Table(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            // The top face is at 0.92 + 0.05 = 0.97, the y at which the Rock and Metal parts
            // stand. The ball at 1.03 has a half height of 0.09, so it sinks 0.03 into the wood
            // and doesn't seem to balance on one point.
            mesh.Box(new(0, 0.92f, 0), new(1.0f, 0.05f, 0.5f));
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.85f, 0.45f, 0), new(0.06f, 0.45f, 0.36f));
                mesh.Box(new(side * 0.85f, 0.06f, 0), new(0.08f, 0.06f, 0.46f));
            }
        }, 0x9A7456, gloss: 0.3f)
        .Add(Surfaces.Rock, mesh => mesh.Loft(12, 1, Circle(0, 0.07f), Circle(0.1f, 0.15f), Circle(0.11f, 0.13f), Circle(0.03f, 0.01f)),
            0xB87850, gloss: 0.4f, position: new(-0.45f, 0.97f, 0.1f))
        .Add(Surfaces.Metal, mesh => mesh.Loft(10, 1, Circle(0, 0.07f), Circle(0.2f, 0.08f), Circle(0.2f, 0.065f), Circle(0.03f, 0.01f)),
            0x9A948A, gloss: 0.8f, position: new(0.3f, 0.97f, -0.15f))
        .Add(Surfaces.Smooth, mesh => mesh.Ball(Vector3.Zero, new(0.17f, 0.09f, 0.11f)), 0xB07838, gloss: 0.1f, position: new(0.05f, 1.03f, 0.12f), yaw: 0.6f)
        .Shadow(1.1f);

    /// <summary>A table with an unfinished card game, a candle and a stool.</summary>
    public static void CardTable(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.92f, 0), new(1.05f, 0.05f, 0.55f));
            foreach (int side in BothSides)
                foreach (int end in BothSides)
                    mesh.Box(new(side * 0.92f, 0.45f, end * 0.42f), new(0.06f, 0.45f, 0.06f));
            // The profile starts near the axis, runs out to the rim, up, and back in, so one loft
            // closes the underside, edge and top of the stool's seat.
            mesh.Loft(12, 1, Circle(0.5f, 0.01f), Circle(0.5f, 0.24f), Circle(0.56f, 0.24f), Circle(0.56f, 0.01f));
            // 2.1 is close to a third of a full turn (Tau / 3 is about 2.094), so the three legs
            // spread almost evenly.
            for (int leg = 0; leg < 3; leg++)
                mesh.Beam(new(0, 0.5f, 0), new(Sin(leg * 2.1f) * 0.22f, 0, Cos(leg * 2.1f) * 0.22f), 0.025f, 0.025f);
        }, 0x9A7456, gloss: 0.3f);
        model.Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 0.975f, 0), new(0.8f, 0.006f, 0.42f)), 0x6A2420, gloss: 0.05f);
        // Two colours need two parts: this call lays the even cards and the next one the odd
        // cards, and together they fill both rows.
        model.Add(Surfaces.Plain, mesh => AddCards(mesh, firstCard: 0), 0xD8C8A0, gloss: 0.2f);
        model.Add(Surfaces.Plain, mesh => AddCards(mesh, firstCard: 1), 0x2A3C60, gloss: 0.2f);
        model.Add(Surfaces.Smooth, mesh => mesh.Loft(8, 1, Circle(0, 0.05f), Circle(0.2f, 0.042f), Circle(0.205f, 0.005f)), 0xE8DCC0, gloss: 0.3f,
            glow: 0.25f, position: new(0.88f, 0.97f, -0.3f));
        // The candle stands at 0.97 and is 0.205 high, so it ends at 1.175 and the flame starts
        // just above it, at 1.19.
        model.Add(Surfaces.Plain, mesh => mesh.Loft(5, 1, Circle(0, 0.004f), Circle(0.03f, 0.02f), Circle(0.1f, 0.002f)), 0xFFC060, gloss: 0.1f,
            glow: 6, position: new(0.88f, 1.19f, -0.3f));
        model.Light(new(0.8f, 1.6f, 0.1f), new Vector3(1, 0.62f, 0.28f) * 3, 7).Shadow(1.1f);

        void AddCards(MeshBuilder mesh, int firstCard)
        {
            for (int card = firstCard; card < 10; card += 2)
            {
                // The turn comes before the move, so a card turns about its own middle and not
                // about that of the table. Five cards make a row: card 7 lies at x = 2 * 0.27 -
                // 0.54 = 0 and z = 0.18. The underside of the lowest card is at 0.982, just above
                // the cloth, which ends at 0.981.
                mesh.Transform = Matrix4x4.CreateRotationY((model.RandomValue(card) - 0.5f) * 0.5f)
                    * Matrix4x4.CreateTranslation(card % 5 * 0.27f - 0.54f, 0.985f + card * 0.0005f, card < 5 ? -0.2f : 0.18f);
                mesh.Box(Vector3.Zero, new(0.085f, 0.003f, 0.12f));
            }
        }
    }

    /// <summary>Only the top of the table, for the card game, where the camera looks down on it.</summary>
    public static void CardTableTop(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        // The planks are 0.606 wide and 0.62 apart, which leaves gaps of 0.014.
        for (int plank = -4; plank <= 4; plank++)
            mesh.Box(new(0, 0.9f, plank * 0.62f), new(5.2f, 0.05f, 0.303f));
        mesh.Tint = new(0.1f);   // keeps the lit floor from shining through the gaps
        // The upper face is at 0.84 + 0.01 = 0.85, the same height as the underside of the planks,
        // so it closes the gaps from below. The tint changes only after the planks have been
        // built.
        mesh.Box(new(0, 0.84f, 0), new(5.2f, 0.01f, 2.7f));
    }, 0x9A7456, gloss: 0.3f)
        .Add(Surfaces.Metal, mesh => mesh.Loft(32, 1, Circle(0, 0.17f), Circle(0.42f, 0.19f), Circle(0.42f, 0.16f), Circle(0.05f, 0.03f)),
            0x9A948A, gloss: 0.8f, position: new(-3.35f, 0.95f, -0.95f))
        .Add(Surfaces.Rock, mesh => mesh.Loft(32, 1, Circle(0, 0.17f), Circle(0.18f, 0.34f), Circle(0.19f, 0.30f), Circle(0.05f, 0.03f)),
            0xB87850, gloss: 0.4f, position: new(3.55f, 0.95f, -0.95f))
        .Add(Surfaces.Smooth, mesh => mesh.Ball(Vector3.Zero, new(0.2f, 0.12f, 0.14f)), 0xB07838, gloss: 0.1f, position: new(3.5f, 1.2f, -0.95f), yaw: 0.6f);

    /// <summary>A table with four plates. Variant 1 has name cards.</summary>
    public static void LongTable(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.0f, 0), new(2.5f, 0.07f, 0.6f));
            // Here side works along two axes: it puts the table's supports left and right along x,
            // and the benches in front and behind along z. The inner loop then goes along the
            // length of a bench.
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 2.1f, 0.5f, 0), new(0.09f, 0.5f, 0.45f));
                mesh.Box(new(0, 0.5f, side * 1.05f), new(2.3f, 0.05f, 0.2f));
                foreach (int end in BothSides)
                    mesh.Box(new(end * 1.9f, 0.25f, side * 1.05f), new(0.07f, 0.25f, 0.16f));
            }
        }, 0x9A7456, gloss: 0.3f);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int plate = 0; plate < 4; plate++)
            {
                // The plates stand on the top face at 1.0 + 0.07 = 1.07, at x = -1.8, -0.6, 0.6
                // and 1.8.
                mesh.Transform = Matrix4x4.CreateTranslation(plate * 1.2f - 1.8f, 1.07f, 0.2f);
                mesh.Loft(14, 1, Circle(0, 0.14f), Circle(0.04f, 0.3f), Circle(0.05f, 0.28f), Circle(0.02f, 0.01f));
            }
        }, 0xC8C0B0, gloss: 0.85f);
        // The two cards share x = -0.6 and 0.6 with the middle plates, so a new spacing of the
        // plates has to be repeated here.
        if (model.Variant == 1)
            model.Add(Surfaces.Plain, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * 0.6f, 1.25f, 0.5f), new(0.32f, 0.16f, 0.01f));
            }, 0xF4ECD8, gloss: 0.1f, glow: 0.2f);
        model.Shadow(2.4f);
    }

    /// <summary>A table for one guest, with a glass, a candle and a folded card.</summary>
    public static void GuestTable(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            // The top face is at 0.93. The cloth on it reaches up to 0.935 + 0.006 = 0.941, so the
            // things on the table are placed at 0.94.
            mesh.Loft(20, 0.5f, Circle(0.86f, 0.02f), Circle(0.86f, 0.72f), Circle(0.93f, 0.72f), Circle(0.93f, 0.02f));
            mesh.Box(new(0, 0.43f, 0), new(0.08f, 0.43f, 0.08f));
            mesh.Loft(12, 0.5f, Circle(0, 0.4f), Circle(0.08f, 0.36f), Circle(0.09f, 0.02f));
            // From here on the shapes form the chair, built round its own origin, then turned and
            // moved as a whole. Shapes of the table must stay above this line, or they would move
            // along with it.
            mesh.Transform = Matrix4x4.CreateRotationY(0.5f) * Matrix4x4.CreateTranslation(-1.0f, 0, 0.35f);
            mesh.Box(new(0, 0.5f, 0), new(0.24f, 0.03f, 0.24f));
            mesh.Box(new(-0.22f, 0.95f, 0), new(0.03f, 0.2f, 0.24f));
            // The legs at negative x are 1.1 high and also carry the backrest. The other two end
            // at the seat, at 0.5.
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(x * 0.2f, x < 0 ? 0.55f : 0.25f, z * 0.2f), new(0.03f, x < 0 ? 0.55f : 0.25f, 0.03f));
        }, 0xB08860, gloss: 0.35f)
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 0.935f, 0), new(0.44f, 0.006f, 0.44f)), 0xC8BCA4, gloss: 0.05f, yaw: 0.3f)
        .Add(Surfaces.Glass,
            mesh => mesh.Loft(10, 1, Circle(0, 0.07f), Circle(0.02f, 0.015f), Circle(0.14f, 0.015f), Circle(0.18f, 0.07f), Circle(0.3f, 0.06f)),
            0xD8E8E8, gloss: 1, position: new(-0.3f, 0.94f, 0.2f))
        .Add(Surfaces.Plain, mesh =>
        {
            // The two halves of the card start 0.12 apart and lean together until they meet at a
            // height of 0.14.
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.06f, 0, 0), new(0, 0.14f, 0), 0.1f, 0.004f);
        }, 0xF0E6CC, gloss: 0.1f, position: new(0.05f, 0.94f, 0.42f))
        .Add(Surfaces.Smooth, mesh => mesh.Loft(8, 1, Circle(0, 0.05f), Circle(0.22f, 0.042f), Circle(0.225f, 0.005f)), 0xE8DCC0, gloss: 0.3f,
            glow: 0.25f, position: new(0.35f, 0.94f, -0.25f))
        .Add(Surfaces.Plain, mesh => mesh.Loft(5, 1, Circle(0, 0.004f), Circle(0.03f, 0.02f), Circle(0.1f, 0.002f)), 0xFFC060, gloss: 0.1f,
            glow: 6, position: new(0.35f, 1.18f, -0.25f))
        .Light(new(0.3f, 1.7f, 0.1f), ModelColours.Candlelight * 5, 9)
        .Shadow(1);

    /// <summary>A table with nine bowls of soup and nine spoons.</summary>
    public static void LunchTable(ModelBuilder model)
    {
        // Both are constants, so the static local function below can use Top without capturing
        // anything. The surface itself is at Top + 0.04, as the boards have a half height of 0.04.
        const float HalfWidth = 2.3f, Top = 0.95f;
        model.Add(Surfaces.Wood, mesh =>
            {
                for (int board = -1; board <= 1; board++)
                    mesh.Box(new(0, Top, board * 0.3f), new(HalfWidth, 0.04f, 0.14f), 0.5f);
                // The z of a leg changes sign on its way up, from 0.42 to -0.2, so the two legs at
                // one end cross like those of a trestle.
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                        mesh.Beam(new(x * 1.9f, 0, z * 0.42f), new(x * 1.8f, Top, -z * 0.2f), 0.05f, 0.05f);
                foreach (int side in BothSides)   // benches
                {
                    // The bench at positive z runs from -2 to 1.2 and the other one from -2 to 2.
                    // The shorter one leaves room for the chair at x = 1.9, and its supports get
                    // the same shift of 0.4.
                    mesh.Box(new(side > 0 ? -0.4f : 0, 0.5f, side * 0.85f), new(side > 0 ? 1.6f : 2, 0.03f, 0.15f), 0.5f);
                    foreach (int end in BothSides)
                        mesh.Box(new(end * 1.5f - (side > 0 ? 0.4f : 0), 0.25f, side * 0.85f), new(0.05f, 0.25f, 0.12f));
                }
                mesh.Box(new(1.9f, 0.5f, 1.15f), new(0.22f, 0.03f, 0.22f));   // a chair that is pushed back
                mesh.Box(new(1.9f, 0.85f, 1.35f), new(0.22f, 0.35f, 0.03f));
                mesh.Box(new(1.9f, 0.25f, 1.15f), new(0.2f, 0.25f, 0.2f), 1, taper: 0.9f);
            }, 0xA88A6C, gloss: 0.2f)
            .Add(Surfaces.Metal, mesh => ForEachGuest((position, side) =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(position);
                mesh.Loft(14, 1, Circle(0, 0.09f), Circle(0.09f, 0.17f), Circle(0.09f, 0.15f), Circle(0.03f, 0.06f));
                // The sign of side points the spoon's far end towards the guest's own edge of the
                // table.
                mesh.Beam(new(0.22f, 0.01f, 0), new(0.24f, 0.01f, 0.2f * side), 0.012f, 0.005f);
            }), 0xB8B0A8, gloss: 0.8f)
            .Add(Surfaces.Smooth, mesh => ForEachGuest((position, _) =>
            {
                // The same places as for the bowls, so the soup lies inside them: a flat disc
                // about 0.06 above the foot, below the rim at 0.09.
                mesh.Transform = Matrix4x4.CreateTranslation(position);
                mesh.Loft(12, 1, Circle(0.06f, 0.14f), Circle(0.065f, 0.01f));
            }), 0x565A60, gloss: 0.5f)
            .Shadow(1.9f);

        // Calls build once per guest with the place of the bowl and the side. Five even guests sit
        // at positive z, four odd ones at negative z and 0.4 further along. guest / 2 is a
        // whole-number division: guest 5 gets x = (2 - 2) * 0.92 + 0.4 = 0.4, z = -0.24 and side
        // -1. Guest 8, at x = 1.84, is the one with the separate chair.
        static void ForEachGuest(Action<Vector3, int> build)
        {
            for (int guest = 0; guest < 9; guest++)
                build(new((guest / 2 - 2) * 0.92f + (guest % 2) * 0.4f, Top + 0.04f, guest % 2 == 0 ? 0.24f : -0.24f), guest % 2 == 0 ? 1 : -1);
        }
    }

    /// <summary>A round table with five hands of cards, around a stove whose pipe reaches the ceiling.</summary>
    public static void GuardsTable(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
            {
                // The last circle repeats the first, so the profile is closed and gives a ring
                // with a hole of radius 0.5. The stove in the middle is at most 0.47 wide from its
                // axis and fits through.
                mesh.Loft(28, 0.7f, Circle(0.88f, 0.5f), Circle(0.88f, 1.65f), Circle(0.97f, 1.65f), Circle(0.97f, 0.5f), Circle(0.88f, 0.5f));
                for (int leg = 0; leg < 5; leg++)
                {
                    // The half step puts the table's legs between the stools, which use whole
                    // steps of Tau / 5.
                    float angle = (leg + 0.5f) * Tau / 5;
                    mesh.Beam(new(Sin(angle) * 1.45f, 0, Cos(angle) * 1.45f), new(Sin(angle) * 1.3f, 0.9f, Cos(angle) * 1.3f), 0.06f, 0.06f);
                }
            }, 0xA88460, gloss: 0.35f)
            .Add(Surfaces.Wood, mesh =>
            {
                for (int stool = 0; stool < 5; stool++)
                {
                    // Stool 3 is pushed back by 0.3. At 2.05 the others leave 2.05 - 0.26 - 1.65 =
                    // 0.14 between the seat and the table's edge.
                    float angle = stool * Tau / 5, distance = stool == 3 ? 2.35f : 2.05f;
                    mesh.Transform = Matrix4x4.CreateTranslation(Sin(angle) * distance, 0, Cos(angle) * distance);
                    mesh.Loft(12, 0.9f, Circle(0.5f, 0.01f), Circle(0.5f, 0.26f), Circle(0.57f, 0.26f), Circle(0.57f, 0.01f));
                    for (int leg = 0; leg < 3; leg++)
                        mesh.Beam(new(0, 0.52f, 0), new(Sin(leg * 2.1f) * 0.24f, 0, Cos(leg * 2.1f) * 0.24f), 0.028f, 0.028f);
                }
            }, 0x98785A, gloss: 0.25f)
            .Add(Surfaces.Metal, mesh =>
            {
                // From 1.4 upwards the radius stays at 0.15: this is the pipe, which ends at a
                // height of 5.
                mesh.Loft(18, 1, Circle(0.12f, 0.1f), Circle(0.14f, 0.4f), Circle(0.7f, 0.47f),
                    Circle(1.2f, 0.4f), Circle(1.32f, 0.2f), Circle(1.4f, 0.15f), Circle(5, 0.15f));
                foreach (float joint in (float[])[2.1f, 3.1f])
                    mesh.Box(new(0, joint, 0), new(0.17f, 0.05f, 0.17f), 1, taper: 0.95f);
                for (int leg = 0; leg < 3; leg++)
                    mesh.Beam(new(Sin(leg * 2.1f) * 0.35f, 0, Cos(leg * 2.1f) * 0.35f),
                        new(Sin(leg * 2.1f) * 0.25f, 0.2f, Cos(leg * 2.1f) * 0.25f), 0.05f, 0.05f);
                // The transform would also move anything added after it, so the mug must stay last
                // in this part. It stands about 1.14 from the middle, which is on the ring and not
                // over the hole.
                mesh.Transform = Matrix4x4.CreateTranslation(0.9f, 0.97f, -0.7f);
                mesh.Loft(12, 1, Circle(0, 0.09f), Circle(0.24f, 0.1f), Circle(0.24f, 0.08f), Circle(0.03f, 0.01f));   // a mug
            }, 0x55504C, gloss: 0.6f)
            .Add(Surfaces.Ember, mesh =>
            {
                for (int slit = 0; slit < 10; slit++)
                {
                    // Here the move comes before the turn: a slit is pushed out to 0.435 and then
                    // swung round the stove, 36 degrees further each time. The stove's wall is at
                    // about 0.42 here, so the slit, which reaches 0.465, shows outside it.
                    mesh.Transform = Matrix4x4.CreateTranslation(0, 1.05f, 0.435f) * Matrix4x4.CreateRotationY(slit * Tau / 10);
                    mesh.Box(Vector3.Zero, new(0.06f, 0.045f, 0.03f));
                }
            }, 0xFF8040, gloss: 0.1f, glow: 1.2f);
        // The 25 cards are five hands of five. Even and odd cards get different colours, so the
        // colours alternate within a hand, and as five is odd, the next hand starts with the other
        // colour.
        for (int colour = 0; colour < 2; colour++)
        {
            int colourIndex = colour;
            model.Add(Surfaces.Plain, mesh =>
            {
                for (int card = colourIndex; card < 25; card += 2)
                {
                    // The card is turned for the fan, moved to its place in the fan, and then the
                    // hand is swung round the table to its stool. Card 13 is card 3 of hand 2:
                    // turn 0.16, x = 0.1, y = 0.986, then 2 * Tau / 5 + 0.1, about 2.61. Each card
                    // in a hand lies 0.002 higher than the last, so overlapping faces don't
                    // coincide.
                    mesh.Transform = Matrix4x4.CreateRotationY((card % 5 - 2) * 0.16f)
                        * Matrix4x4.CreateTranslation((card % 5 - 2) * 0.1f, 0.98f + card % 5 * 0.002f, 1.3f)
                        * Matrix4x4.CreateRotationY(card / 5 * Tau / 5 + 0.1f);
                    mesh.Box(Vector3.Zero, new(0.07f, 0.003f, 0.1f));
                }
            }, colourIndex == 0 ? 0xE8DCC0 : 0x8A3830, gloss: 0.2f);
        }
        model.Light(new(0, 1.5f, 1.1f), ModelColours.Candlelight * 4, 8).Light(new(0, 1.5f, -1.1f), ModelColours.Candlelight * 4, 8).Shadow(1.7f);
    }

    /// <summary>A desk with papers, a burning lamp, and a chair that is pushed back.</summary>
    public static void Desk(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.95f, 0), new(1.15f, 0.05f, 0.5f), 0.5f);
            // The two pedestals reach in to 0.57 from the middle, which leaves a space 1.14 wide
            // for the knees.
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.85f, 0.45f, 0), new(0.28f, 0.46f, 0.42f), 0.5f);
            // The chair's seat starts at z = 0.75, while the desk ends at 0.5.
            mesh.Box(new(0.5f, 0.5f, 1.0f), new(0.26f, 0.04f, 0.25f));
            mesh.Box(new(0.5f, 0.95f, 1.23f), new(0.26f, 0.45f, 0.03f), 0.5f);
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(0.5f + x * 0.22f, 0.24f, 1.0f + z * 0.21f), new(0.03f, 0.24f, 0.03f));
        }, 0x8A5A38, gloss: 0.6f);
        model.Add(Surfaces.Plain, mesh =>
        {
            for (int paper = 0; paper < 9; paper++)
            {
                // Five places in a row, then again from the left: paper 5 takes the x of paper 0
                // and lies 0.01 higher. The small rise keeps overlapping sheets from sharing a
                // face. The extra key 1 draws the shift apart from the turn.
                mesh.Transform = Matrix4x4.CreateRotationY((model.RandomValue(paper) - 0.5f) * 1.2f)
                    * Matrix4x4.CreateTranslation(-0.7f + paper % 5 * 0.3f, 1.003f + paper * 0.002f, 0.2f * (model.RandomValue(paper, 1) - 0.5f));
                mesh.Box(default, new(0.13f, 0.002f, 0.18f));
            }
        }, 0xD8C8A0, gloss: 0.1f);
        Lanterns.AddLantern(model, new(0.85f, 1.04f, -0.2f), 6, 9);
        model.Shadow(1.3f);
    }

    /// <summary>A bar with mugs on it.</summary>
    public static void Bar(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.1f, 0), new(1.75f, 0.05f, 0.36f), 0.5f);
            mesh.Box(new(0, 0.52f, 0.2f), new(1.65f, 0.54f, 0.05f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.62f, 0.52f, 0), new(0.05f, 0.54f, 0.25f), 0.5f);
        }, 0x9A6E4A, gloss: 0.5f);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int mug = 0; mug < 5; mug++)
            {
                // The mugs stand on the top face at 1.1 + 0.05 = 1.15, 0.55 apart, and two draws
                // push them along and across the bar. Mug 2 with a first value of 0.5 is at x =
                // -1.2 + 1.1 + 0.05 = -0.05.
                mesh.Transform = Matrix4x4.CreateTranslation(
                    -1.2f + mug * 0.55f + 0.1f * model.RandomValue(mug), 1.15f, 0.12f * (model.RandomValue(mug, 1) - 0.5f));
                mesh.Loft(10, 1, Circle(0, 0.07f), Circle(0.2f, 0.075f), Circle(0.2f, 0.06f), Circle(0.03f, 0.01f));
            }
        }, 0xA09888, gloss: 0.85f);
        model.Shadow(1.7f);
    }

    /// <summary>A counter with a small window and a bell, and a board with forty prices that are all crossed out.</summary>
    public static void TollDesk(ModelBuilder model)
    {
        // Passed as the position of the parts, so their z counts from the wall. The light at the
        // end doesn't add it: its z of 0.2 counts from the model's own origin.
        Vector3 wall = new(0, 0, ModelBuilder.WallZ);
        model.Add(Surfaces.Wood, mesh =>
            {
                for (int board = 0; board < 8; board++)
                    mesh.Box(new((board - 3.5f) * 0.4f, 0.5f, 0.8f), new(0.19f, 0.5f, 0.03f), 0.5f);
                mesh.Box(new(0, 1.03f, 0.5f), new(1.72f, 0.04f, 0.46f), 0.5f);
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 1.6f, 1.45f, 0.8f), new(0.06f, 1.45f, 0.06f), 0.5f);
                    mesh.Box(new(side * 1.6f, 0.5f, 0.4f), new(0.03f, 0.5f, 0.4f), 0.5f);
                    mesh.Box(new(side * 1.34f, 1.55f, 0.05f), new(0.05f, 1.55f, 0.05f), 0.5f);   // holds the price board where there is no wall
                    // The panels cover 0.73 to 1.57 on either side, and the opening of 1.46
                    // between them is the window.
                    mesh.Box(new(side * 1.15f, 2.2f, 0.8f), new(0.42f, 0.32f, 0.03f), 0.5f);
                }
                mesh.Box(new(0, 2.7f, 0.8f), new(1.6f, 0.2f, 0.05f), 0.5f);
                mesh.Beam(new(0, 2.88f, 0.95f), new(0, 3.15f, 0), 1.8f, 0.03f);
            }, 0x94887C, gloss: 0.25f, position: wall)
            .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 1.95f, 0.03f), new(1.3f, 0.62f, 0.03f), 0.5f), 0x5A4434, gloss: 0.2f, position: wall)
            .Add(Surfaces.Plain, mesh =>
            {
                // A price is three thin bars, not digits that can be read. The key (price, digit)
                // lets the bars differ in width.
                for (int price = 0; price < 40; price++)
                {
                    Vector3 position = PricePosition(price);
                    for (int digit = 0; digit < 3; digit++)
                        mesh.Box(position + new Vector3((digit - 1) * 0.055f, 0, 0),
                            new(0.008f + 0.01f * model.RandomValue(price, digit), 0.035f, 0.004f));
                }
            }, ModelColours.Chalk, gloss: 0, glow: 0.1f, position: wall)
            .Add(Surfaces.Plain, mesh =>
            {
                // The strokes use the same positions as the bars, 0.006 further out, so they lie
                // in front and follow any change in PricePosition.
                for (int price = 0; price < 40; price++)
                    mesh.Beam(PricePosition(price) + new Vector3(-0.12f, -0.05f, 0.006f),
                        PricePosition(price) + new Vector3(0.12f, 0.05f, 0.006f), 0.011f, 0.003f);
            }, 0xD84830, gloss: 0, glow: 0.25f, position: wall)
            .Add(Surfaces.Metal, mesh =>
            {
                // The part's position puts the bell at 1.07, the top face of the counter (1.03 +
                // 0.04).
                mesh.Loft(14, 1, Circle(0, 0.13f), Circle(0.03f, 0.12f), Circle(0.1f, 0.09f), Circle(0.14f, 0.02f));
                mesh.Ball(new(0, 0.15f, 0), new(0.025f), 6);
            }, 0xE0B458, gloss: 0.95f, glow: 0.2f, position: wall + new Vector3(-1, 1.07f, 0.55f))
            .Light(new(0, 2.1f, 0.2f), Colours.Linear(model.Look.FireColour) * 1.6f, 4)
            .Shadow(1.6f);

        // Eight prices to a row and five rows. Index 13 is column 5 of row 1: x = 1.5 * 0.3 = 0.45
        // and y = 2.4 - 0.22 = 2.18. The last row is at 1.52, still on the board, which goes down
        // to 1.33.
        static Vector3 PricePosition(int index) => new((index % 8 - 3.5f) * 0.3f, 2.4f - index / 8 * 0.22f, 0.07f);
    }
}
