/*
 * Builds a prison cell set into the dungeon wall: a frame, a lining for the alcove, bars, a bunk
 * and a small glowing window. Front does this in one chain and then adds one of three belongings
 * through a helper, chosen by the variant. The depth is measured between ModelBuilder.WallZ at the
 * front and BackZ at the rear, and the furniture is placed relative to BackZ. The helpers build
 * around their own origin and are moved by the position they receive.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Front of a prison cell, with the belongings of its prisoner.</summary>
static class PrisonCell
{
    /// <summary>A cell behind bars in the wall, with a bunk and a bucket. The variant adds a bird cage, a boot or a chessboard.</summary>
    public static void Front(ModelBuilder model)
    {
        // Width and height come from DungeonBuilder so that the lining agrees with the alcove. The
        // cell is 2.1 deep, with the bars 0.12 behind the face of the wall.
        const float HalfWidth = DungeonBuilder.AlcoveHalfWidth, Height = DungeonBuilder.AlcoveHeight,
            BarsZ = ModelBuilder.WallZ - 0.12f, BackZ = ModelBuilder.WallZ - 2.1f;
        // The cell lies behind the face of the wall, so the opening is needed for it to be
        // visible.
        model.WithWallOpening()
            .Add(model.Look.Trim, mesh =>
            {
                // The posts cover the edge of the opening, reaching 0.08 into it and 0.24 beyond
                // it.
                foreach (int side in BothSides)
                    mesh.Box(new(side * (HalfWidth + 0.08f), Height / 2, ModelBuilder.WallZ - 0.08f), new(0.16f, Height / 2, 0.2f), 0.5f);
                mesh.Box(new(0, Height + 0.06f, ModelBuilder.WallZ - 0.08f), new(HalfWidth + 0.34f, 0.16f, 0.22f), 0.5f);
                mesh.Box(new(0, 0.03f, ModelBuilder.WallZ - 0.08f), new(HalfWidth, 0.05f, 0.2f), 0.5f);
            }, 0xE0E0E0, gloss: 0.35f)
            .Add(model.Look.Wall, mesh =>
            {
                // The order of the corners decides which way a panel faces. From left front over
                // the rear to right front, the panels look into the cell, and swapping the ends
                // would turn one away. The ceiling uses the opposite order of the floor for the
                // same reason.
                AddPanel(new(-HalfWidth, 0, BackZ), new(HalfWidth, 0, BackZ), Height);
                AddPanel(new(-HalfWidth, 0, ModelBuilder.WallZ), new(-HalfWidth, 0, BackZ), Height);
                AddPanel(new(HalfWidth, 0, BackZ), new(HalfWidth, 0, ModelBuilder.WallZ), Height);
                mesh.Quad(new(-HalfWidth, Height, BackZ), new(HalfWidth, Height, BackZ),
                    new(HalfWidth, Height, ModelBuilder.WallZ), new(-HalfWidth, Height, ModelBuilder.WallZ),
                    Vector2.Zero, new(0.5f, 0.3f), 6, 4);

                // Dividing the length by 7 keeps the texture at one scale on panels of different
                // width: a side wall of 2.1 uses 0.3 of it.
                void AddPanel(Vector3 from, Vector3 to, float height) =>
                    mesh.Quad(from, to, to + new Vector3(0, height, 0), from + new Vector3(0, height, 0),
                        new(0, 0.4f), new(Vector3.Distance(from, to) / 7, 0), 6, 5);
            }, 0xC4CCD4, gloss: 0.35f)
            .Add(model.Look.Floor, mesh => mesh.Quad(
                new(-HalfWidth, 0.01f, ModelBuilder.WallZ), new(HalfWidth, 0.01f, ModelBuilder.WallZ),
                new(HalfWidth, 0.01f, BackZ), new(-HalfWidth, 0.01f, BackZ),
                Vector2.Zero, new(0.6f, 0.35f), 6, 4), 0xC4CCD4, gloss: 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                // Thirteen bars, 0.27 apart, reach from x = -1.62 to 1.62.
                for (int bar = -6; bar <= 6; bar++)
                {
                    mesh.Transform = Matrix4x4.CreateTranslation(bar * 0.27f, 0.05f, BarsZ);
                    mesh.Loft(6, 1, Circle(0, 0.03f), Circle(Height, 0.028f), Circle(Height + 0.01f, 0.005f));
                }
                // The parts that follow are given in coordinates of the cell and must not inherit
                // the place of the last bar.
                mesh.Transform = Matrix4x4.Identity;
                foreach (float height in (float[])[0.35f, 1.3f, 2.4f])
                    mesh.Box(new(0, height, BarsZ), new(HalfWidth, 0.035f, 0.045f));
                mesh.Box(new(0.68f, 1.3f, BarsZ + 0.05f), new(0.17f, 0.15f, 0.06f), 1, taper: 0.95f);   // the lock
                // The chains start inside the front edge of the board at BackZ + 0.72 and slope up
                // to the rear wall.
                foreach (int side in BothSides)   // chains that hold the bunk
                    mesh.Beam(new(side * 0.95f, 0.62f, BackZ + 0.72f), new(side * 0.95f, 1.3f, BackZ + 0.04f), 0.014f, 0.014f);
                // Bars of the small window. They are as high as the glowing pane and stand just in
                // front of it.
                for (int bar = -1; bar <= 1; bar++)
                    mesh.Box(new(bar * 0.15f, 2.2f, BackZ + 0.05f), new(0.016f, 0.2f, 0.016f));
            }, ModelColours.GreyIron, gloss: 0.8f)
            .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 2.2f, BackZ + 0.02f), new(0.3f, 0.2f, 0.01f)), model.Look.AccentColour, gloss: 0, glow: 1.5f)
            .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 0.6f, BackZ + 0.38f), new(1.1f, 0.035f, 0.36f), 0.5f), 0x9A8068, gloss: 0.2f)
            .Add(Surfaces.Cloth, mesh =>
            {
                // The mattress sinks 0.01 into the board, so no gap shows. Its colour depends on
                // the variant modulo 2 and the belongings on it modulo 3, which gives six
                // combinations: variant 4 has the first colour and the boot.
                mesh.Box(new(-0.2f, 0.67f, BackZ + 0.38f), new(0.75f, 0.045f, 0.32f), 0.6f, taper: 0.96f);
                mesh.Ball(new(0.82f, 0.7f, BackZ + 0.36f), new(0.2f, 0.08f, 0.22f), 10);
            }, model.Variant % 2 == 0 ? 0x8A9082 : 0x9A7A60, gloss: 0.05f)
            .Add(Surfaces.Wood, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(-1.4f, 0.02f, BackZ + 0.45f);
                // The rings go up the outside, inwards at the same height for a rim of 0.03, and
                // down the inside to a floor at 0.04. This makes the bucket hollow.
                mesh.Loft(12, 0.8f, Circle(0, 0.15f), Circle(0.36f, 0.2f), Circle(0.36f, 0.17f), Circle(0.04f, 0.13f), Circle(0.04f, 0.01f));
            }, 0x8A745C, gloss: 0.2f)
            .Light(new(0, 1.9f, BackZ + 0.6f), Colours.Linear(model.Look.AccentColour) * 3.4f, 4);
        // The heights suit the place of the object: the boot stands just above the floor, and the
        // chessboard at 0.72 lies on the mattress, whose top is at 0.715.
        switch (model.Variant % 3)
        {
            case 0: BirdCage(model, new(1.15f, 1.35f, BackZ + 1.2f)); break;
            case 1: Boot(model, new(1.3f, 0.02f, BackZ + 1.4f)); break;
            default: Chessboard(model, new(-0.3f, 0.72f, BackZ + 0.42f)); break;
        }
    }

    /// <summary>A bird cage with an open door.</summary>
    static void BirdCage(ModelBuilder model, Vector3 position) => model
        .Add(Surfaces.Metal, mesh =>
        {
            for (int wire = 0; wire < 12; wire++)
            {
                float x = Sin(wire * Tau / 12) * 0.19f, z = Cos(wire * Tau / 12) * 0.19f;
                // Leaving out the wires at 0 and 30 degrees opens a quarter of the circle towards
                // the front, which is the open door.
                if (wire is 0 or 1)
                    continue;
                mesh.Beam(new(x, 0, z), new(x, 0.36f, z), 0.008f, 0.008f);
                mesh.Beam(new(x, 0.36f, z), new(0, 0.54f, 0), 0.008f, 0.008f);
            }
            // The base starts and ends near the axis, which closes the disc below and above.
            mesh.Loft(14, 1, Circle(-0.02f, 0.02f), Circle(-0.02f, 0.21f), Circle(0.02f, 0.21f), Circle(0.02f, 0.02f));
            mesh.Beam(new(0, 0.54f, 0), new(0, 1.25f, 0), 0.008f, 0.008f);
            mesh.Beam(new(-0.15f, 0.2f, 0), new(0.15f, 0.2f, 0), 0.01f, 0.01f);   // the perch
        }, 0xD8B468, gloss: 0.9f, glow: 0.1f, position: position)
        .Add(Surfaces.Cloth, mesh => mesh.Ball(new(0.06f, 0.04f, 0.02f), new(0.05f, 0.012f, 0.02f), 6), 0xF0D860, gloss: 0.1f,
            glow: 0.2f, position: position, yaw: 0.7f);

    static void Boot(ModelBuilder model, Vector3 position) => model.Add(Surfaces.Leather, mesh =>
    {
        // After the rim at 0.6 the rings turn back down to 0.4 and shrink almost to a point, so
        // the shaft looks hollow from above.
        mesh.Loft(14, 1, Oval(0, 0.1f, 0.2f, 0.06f), Oval(0.1f, 0.11f, 0.21f, 0.06f), Oval(0.2f, 0.1f, 0.13f), Oval(0.55f, 0.12f, 0.13f),
            Oval(0.6f, 0.13f, 0.14f), Oval(0.58f, 0.1f, 0.11f), Oval(0.4f, 0.01f, 0.01f));
        mesh.Ball(new(0, 0.09f, 0.2f), new(0.1f, 0.085f, 0.13f), 10);
    }, 0x7A3A22, gloss: 1.3f, position: position, yaw: -0.5f);

    /// <summary>Chess pieces in the middle of a game.</summary>
    static void Chessboard(ModelBuilder model, Vector3 position)
    {
        // A mesh has a single tint, so squares and pieces of one colour are built together and the
        // loop runs once per colour.
        for (int colour = 0; colour < 2; colour++)
        {
            // The closure captures this copy. The loop variable is shared by both passes and would
            // be 2 for a closure that runs after the loop.
            int chessColour = colour;
            model.Add(Surfaces.Wood, mesh =>
            {
                // Six squares per row. Adding the row number shifts the pattern, because with an
                // even width the remainder alone would give stripes: square 0 yields 0, and square
                // 6 below it yields (6 + 1) % 2 = 1.
                for (int square = 0; square < 36; square++)
                    if ((square + square / 6) % 2 == chessColour)
                        mesh.Box(new((square % 6 - 2.5f) * 0.1f, 0.012f, (square / 6 - 2.5f) * 0.08f), new(0.049f, 0.012f, 0.039f));
                for (int piece = 0; piece < 5; piece++)
                {
                    // Pieces follow the squares because the transform would move those too. The
                    // colours stand on opposite halves, around z = -0.12 and 0.12, with odd pieces
                    // 0.06 further on, and x stays random.
                    mesh.Transform = Matrix4x4.CreateTranslation(
                        (model.RandomValue(piece, chessColour) - 0.5f) * 0.5f, 0.02f, (chessColour - 0.5f) * 0.24f + 0.06f * (piece % 2));
                    mesh.Loft(8, 1, Circle(0, 0.03f), Circle(0.03f, 0.02f), Circle(0.08f, 0.012f), Circle(0.11f, 0.025f), Circle(0.14f, 0.004f));
                }
            }, chessColour == 0 ? 0xE8D8B8 : 0x3A2E28, gloss: 0.4f, position: position);
        }
    }
}
