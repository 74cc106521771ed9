/*
 * Builds chairs, stools, benches and stone seats, one complete model per public method. Most are
 * chains of parts grouped by surface, with the left and right halves made by multiplying x by a
 * side from BothSides. Backs lie towards negative z, so the seats face positive z. Three methods
 * read model.Variant or depend on it through a value: ArenaSeats for its cushion, and
 * NumberedChair for its number, its lamp and its straps. Heights are chosen so that neighbouring
 * pieces touch or overlap; moving a seat means moving its legs and back too.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Chairs, stools and benches.</summary>
static class Seats
{
    /// <summary>
    /// The legs start at 0.64, inside the seat, which begins at 0.62, so no gap shows. They are 2.1
    /// radians apart, close to a third of a turn.
    /// </summary>
    public static void Stool(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Loft(14, 0.9f, Circle(0.62f, 0.01f), Circle(0.62f, 0.36f), Circle(0.72f, 0.36f), Circle(0.72f, 0.01f));
        for (int leg = 0; leg < 3; leg++)
            mesh.Beam(new(0, 0.64f, 0), new(Sin(leg * 2.1f) * 0.34f, 0, Cos(leg * 2.1f) * 0.34f), 0.045f, 0.045f);
    }, 0xB89068).Shadow(0.6f);

    public static void RockingChair(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        foreach (int side in BothSides)
        {
            // Six straight pieces join seven points, from -3 to 3. A piece ends where the next one
            // starts, because both ask RunnerPoint for the same index.
            for (int piece = -3; piece < 3; piece++)
                mesh.Beam(RunnerPoint(piece), RunnerPoint(piece + 1), 0.05f, 0.05f);
            mesh.Beam(new(side * 0.5f, 0.15f, -0.4f), new(side * 0.5f, 2.3f, -0.75f), 0.05f, 0.05f);
            mesh.Beam(new(side * 0.5f, 0.15f, 0.45f), new(side * 0.5f, 1.2f, 0.45f), 0.05f, 0.05f);
            mesh.Beam(new(side * 0.5f, 1.2f, 0.55f), new(side * 0.5f, 1.25f, -0.6f), 0.07f, 0.04f);

            // A parabola gives the curve of the runner: 0.06 high in the middle and 0.06 + 9 *
            // 0.03 = 0.33 at both ends, 0.99 from the centre. It uses side from the loop around
            // it.
            Vector3 RunnerPoint(int index) => new(side * 0.5f, 0.06f + index * index * 0.03f, index * 0.33f);
        }
        mesh.Box(new(0, 0.78f, 0), new(0.52f, 0.05f, 0.5f));
        // The slats lean back like the rear posts, from -0.5 to -0.73, and start inside the seat.
        for (int slat = -2; slat <= 2; slat++)
            mesh.Beam(new(slat * 0.2f, 0.8f, -0.5f), new(slat * 0.2f, 2.2f, -0.73f), 0.05f, 0.03f);
    }, 0xA07850, gloss: 0.35f).Shadow(0.9f);

    /// <summary>A chair on a block of stone, with a sign.</summary>
    public static void ReservedChair(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(0, 0.4f, 0), new(1.1f, 0.4f, 0.9f), 0.5f), 0xE0DAD0, gloss: 0.3f)
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
            {
                // The two beams on a side cross like scissors. This one goes from the front foot
                // up to the back, where it carries the cloth; the next goes from the rear foot to
                // the front of the seat. Both start at 0.8, the top of the stone block.
                mesh.Beam(new(side * 0.42f, 0.8f, 0.5f), new(side * 0.42f, 2.3f, -0.35f), 0.05f, 0.05f);
                mesh.Beam(new(side * 0.36f, 0.8f, -0.4f), new(side * 0.36f, 1.5f, 0.45f), 0.05f, 0.05f);
            }
            mesh.Box(new(0, 1.46f, 0.1f), new(0.42f, 0.04f, 0.42f));
        }, 0xC09A70, gloss: 0.3f)
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 2.05f, -0.22f), new(0.42f, 0.26f, 0.02f)), 0xB84030, gloss: 0.05f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 1.28f, 0.56f), new(0.34f, 0.13f, 0.01f)), 0xE8DEC0, gloss: 0.1f, glow: 0.15f)
        .Shadow(1.2f);

    /// <summary>Three rows of stone seats along the wall. Variant 1 has a cushion.</summary>
    public static void ArenaSeats(ModelBuilder model)
    {
        model.Add(model.Look.Trim, mesh =>
        {
            // Step 0 is the lowest row and the furthest from the wall. The tops are at 0.6, 1.2
            // and 1.8, and the rows are 0.9 deep and 0.9 apart, so they touch.
            for (int step = 0; step < 3; step++)
                for (int stone = -2; stone <= 2; stone++)
                    mesh.Box(new(stone * 1.2f, 0.3f + step * 0.3f - (stone == 0 ? 0.03f : 0), ModelBuilder.WallZ + 0.5f + (2 - step) * 0.9f),
                        new(0.59f, 0.3f + step * 0.3f, 0.45f), 0.5f);
        }, 0xD8D2C8, gloss: 0.3f);
        // Lies on the second row, whose top is at 1.2, on the stone left of the middle. The ball's
        // lower part sinks into the stone, which leaves a flat-bottomed cushion.
        if (model.Variant == 1)
            model.Add(Surfaces.Cloth, mesh => mesh.Ball(new(-1.2f, 1.24f, ModelBuilder.WallZ + 1.4f), new(0.4f, 0.12f, 0.34f)), 0xA03A30, gloss: 0.05f);
    }

    /// <summary>
    /// Seat and back are beams running from side to side with a flat cross-section. The upper back
    /// board is 0.03 further back than the lower one, which follows the lean of the rear posts.
    /// </summary>
    public static void Pew(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Beam(new(-1.1f, 0.45f, 0), new(1.1f, 0.45f, 0), 0.2f, 0.04f);
        mesh.Beam(new(-1.1f, 0.68f, -0.18f), new(1.1f, 0.68f, -0.18f), 0.025f, 0.1f);
        mesh.Beam(new(-1.1f, 0.92f, -0.21f), new(1.1f, 0.92f, -0.21f), 0.03f, 0.11f);
        foreach (int side in BothSides)
        {
            mesh.Beam(new(side * 1.1f, 0, -0.2f), new(side * 1.1f, 1.08f, -0.23f), 0.05f, 0.06f);
            mesh.Beam(new(side * 1.1f, 0, 0.15f), new(side * 1.1f, 0.64f, 0.15f), 0.05f, 0.06f);
            mesh.Beam(new(side * 1.1f, 0.66f, -0.2f), new(side * 1.1f, 0.66f, 0.24f), 0.06f, 0.03f);   // armrest
        }
    }, 0xB08C68, gloss: 0.3f).Shadow(1.2f);

    public static void Bench(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Box(new(0, 0.46f, 0), new(1.15f, 0.04f, 0.24f), 0.5f);
        mesh.Box(new(0, 0.86f, -0.25f), new(1.15f, 0.13f, 0.03f), 0.5f);
        foreach (int side in BothSides)
        {
            // The legs reach 0.44 and the seat begins at 0.42, so the two overlap. The posts of
            // the back start at 0.42 as well and end at 0.98, just below the top of the backrest.
            mesh.Box(new(side * 0.95f, 0.22f, 0), new(0.05f, 0.22f, 0.2f));
            mesh.Box(new(side * 0.95f, 0.7f, -0.24f), new(0.04f, 0.28f, 0.03f));
        }
    }, 0x9A7A5A, gloss: 0.25f).Shadow(1.1f);

    /// <summary>Two names are carved into its back. One of them is worn away.</summary>
    public static void BenchForTwo(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Box(new(0, 0.5f, 0), new(1.05f, 0.07f, 0.3f), 0.5f);
            mesh.Box(new(0, 0.98f, -0.27f), new(1.05f, 0.34f, 0.06f), 0.5f, taper: 0.94f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.8f, 0.22f, 0), new(0.12f, 0.22f, 0.24f), 0.5f, taper: 0.9f);
        }, 0xC4C0B4, gloss: 0.3f)
        .Add(Surfaces.Plain, mesh =>
        {
            // Five dark strokes of two alternating widths stand for the readable name. They are
            // thin boxes whose front lies just before the back's surface at -0.21, not real cuts.
            for (int letter = 0; letter < 5; letter++)
                mesh.Box(new(-0.72f + letter * 0.14f, 1.02f, -0.2f), new(0.02f + 0.02f * (letter % 2), 0.07f, 0.008f));
            // A single short, flat stroke is what is left of the other name.
            mesh.Box(new(0.02f, 1.02f, -0.2f), new(0.05f, 0.02f, 0.008f));
        }, 0x3A3A34, gloss: 0.1f)
        .Shadow(1);

    public static void SmallChair(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Box(new(0, 0.42f, 0), new(0.24f, 0.03f, 0.22f), 0.6f);
        // Makes the four legs from two signs. Those with negative z go on up to 0.95 and carry the
        // rungs of the back; the front ones stop at the seat.
        foreach (int x in BothSides)
            foreach (int z in BothSides)
                mesh.Beam(new(x * 0.21f, 0, z * 0.19f), new(x * 0.19f, z < 0 ? 0.95f : 0.42f, z * 0.18f), 0.024f, 0.024f);
        for (int rung = 0; rung < 2; rung++)
            mesh.Box(new(0, 0.65f + rung * 0.2f, -0.18f), new(0.19f, 0.045f, 0.015f));
    }, 0xB88C60, gloss: 0.3f).Shadow(0.45f);

    /// <summary>The variant is the number on the chair. 13 reads 12B; 40 has no straps and glows brighter.</summary>
    public static void NumberedChair(ModelBuilder model)
    {
        // Decides two things below: the lamp's glow, 4 instead of 1.1, and whether straps are
        // added.
        bool isLast = model.Variant == 40;
        model.Add(Surfaces.PaintedWood, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Beam(new(side * 0.4f, 0, 0.36f), new(side * 0.38f, 1.12f, 0.34f), 0.045f, 0.045f);
                    mesh.Beam(new(side * 0.4f, 0, -0.36f), new(side * 0.37f, 2.05f, -0.46f), 0.045f, 0.045f);
                    mesh.Box(new(side * 0.4f, 1.14f, -0.02f), new(0.07f, 0.03f, 0.44f));
                }
                mesh.Box(new(0, 0.7f, 0), new(0.42f, 0.045f, 0.42f), 0.5f);
                mesh.Box(new(0, 0.28f, 0.5f), new(0.32f, 0.03f, 0.14f), 0.5f);   // footrest
                foreach (int side in BothSides)
                    mesh.Beam(new(side * 0.3f, 0.28f, 0.4f), new(side * 0.3f, 0.2f, 0.3f), 0.03f, 0.03f);
                // Each slat is 0.012 further back than the one below, to follow the lean of the
                // rear posts.
                for (int slat = 0; slat < 3; slat++)
                    mesh.Box(new(0, 1.02f + slat * 0.3f, -0.415f - slat * 0.012f), new(0.36f, 0.11f, 0.02f));
                mesh.Box(new(0, 1.98f, -0.455f), new(0.44f, 0.14f, 0.03f), 0.5f, taper: 0.9f);
            }, ModelColours.WhitePaint, gloss: 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                // The plate's front is at -0.408, before the headboard at -0.425, and the number
                // is written at -0.4. Keep this order, or the number disappears behind the brass.
                mesh.Box(new(0, 1.98f, -0.42f), new(0.24f, 0.1f, 0.012f));
                mesh.Beam(new(0, 2.1f, -0.46f), new(0, 2.42f, -0.4f), 0.018f, 0.018f);
                mesh.Beam(new(0, 2.41f, -0.41f), new(0, 2.46f, -0.16f), 0.018f, 0.018f);
                // Set after the plate and the arm of the lamp, so it moves just the shade that
                // follows.
                mesh.Transform = Matrix4x4.CreateTranslation(0, 2.38f, -0.14f);
                mesh.Loft(12, 1, Circle(0.04f, 0.09f), Circle(0.09f, 0.07f), Circle(0.1f, 0.01f));
            }, ModelColours.Brass, gloss: 0.9f)
            .Add(Surfaces.Glass, mesh => mesh.Ball(new(0, 2.28f, -0.14f), new(0.13f, 0.15f, 0.13f), 12), 0xD8E8F0, gloss: 1, glow: 0.12f)
            .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.2f, -0.14f), new(0.08f, 0.045f, 0.08f), 8),
                ModelColours.MemoryGlow, gloss: 0.2f, glow: isLast ? 4 : 1.1f)
            .Add(Surfaces.Plain, mesh => Chalk.Write(mesh, model.Variant == 13 ? "12B" : $"{model.Variant}",
                new(0, 1.985f, -0.4f), new(0.13f), 0.011f), 0x2A2018, gloss: 0.1f);
        if (!isLast)
            model.Add(Surfaces.Leather, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 0.4f, 1.17f, 0.2f), new(0.09f, 0.035f, 0.05f));
                    // The loose ends hang at different heights. Adding 2 to side gives the random
                    // values separate, positive indices, 1 and 3.
                    mesh.Beam(new(side * 0.49f, 1.16f, 0.2f), new(side * 0.52f, 0.85f + 0.08f * model.RandomValue(side + 2), 0.22f), 0.012f, 0.045f);
                }
                mesh.Box(new(0, 1.17f, -0.38f), new(0.37f, 0.05f, 0.02f));
            }, 0x7A5238, gloss: 0.5f);
        model.Shadow(0.75f, 0.4f);
    }

    /// <summary>A chair and a fishing rod, in front of a small hole in the ice.</summary>
    public static void AnglersChair(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            // The chair is moved back from the origin, to leave room for the hole at x = 0.12, z =
            // 0.95.
            mesh.Box(new(0, 0.5f, -0.35f), new(0.32f, 0.035f, 0.3f), 0.5f);
            mesh.Box(new(0, 0.98f, -0.64f), new(0.32f, 0.18f, 0.03f), 0.5f);
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.28f, 0, -0.08f), new(side * 0.28f, 0.5f, -0.08f), 0.03f, 0.03f);
                mesh.Beam(new(side * 0.28f, 0, -0.64f), new(side * 0.28f, 1.15f, -0.64f), 0.03f, 0.03f);
            }
            // The rod's tip is at (0.12, 1.75, 0.95), straight above the hole.
            mesh.Beam(new(-0.34f, 0.55f, -0.3f), new(0.12f, 1.75f, 0.95f), 0.014f, 0.014f);
        }, 0x9A7A58, gloss: 0.3f)
        .Add(Surfaces.Plain, mesh =>
        {
            // The line starts at the rod's tip and drops to just above the ice. If the rod is
            // moved, this and the three shapes around the hole must follow.
            mesh.Beam(new(0.12f, 1.75f, 0.95f), new(0.12f, 0.03f, 0.95f), 0.004f, 0.004f);
            // A dark disc of radius 0.05 stands for the water. It lies at 0.012, a little above
            // the ice at 0.011, and fits within the opening of 0.06 that the ice leaves.
            mesh.Loft(12, 1, Circle(0.012f, 0.05f, 0.95f, 0.12f), Circle(0.014f, 0.005f, 0.95f, 0.12f));
        }, 0x0C181C, gloss: 0.2f)
        .Add(Surfaces.Glass,
            mesh => mesh.Loft(20, 1, Circle(0, 0.6f, 0.95f, 0.12f), Circle(0.01f, 0.58f, 0.95f, 0.12f), Circle(0.011f, 0.06f, 0.95f, 0.12f)),
            0x9AD8E8, gloss: 1, glow: 0.12f)
        .Shadow(0.7f);
}
