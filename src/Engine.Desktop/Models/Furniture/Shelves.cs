/*
 * Builds shelves, books, jars and painted bottles as parts of a ModelBuilder: a method passes Add
 * a surface, a colour and a lambda that fills a mesh with shapes. Depths mostly count from
 * ModelBuilder.WallZ, so the furniture stands against the wall. ShelfWithGap first calls
 * EmptyShelf and then fills its boards, and ShelfBook uses coordinates that fit the gap, so the
 * sizes in these three belong together. Variation comes from model.Variant and from
 * model.RandomValue with fixed keys.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Shelves with books, jars and pots.</summary>
static class Shelves
{
    public static void Shelf(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.85f, 1.1f, ModelBuilder.WallZ + 0.2f), new(0.04f, 1.1f, 0.2f));
            // Boxes take a centre and half sizes, so the top face of a board is at 0.275 + board *
            // 0.6, the height from which the books and pots below start.
            for (int board = 0; board < 4; board++)
                mesh.Box(new(0, 0.25f + board * 0.6f, ModelBuilder.WallZ + 0.2f), new(0.83f, 0.025f, 0.2f));
        }, 0x8A6448, gloss: 0.25f);
        model.Add(Surfaces.Leather, mesh =>
        {
            for (int board = 0; board < 3; board++)
            {
                // The lambda for the pots asks again with the same key (board, 1) and relies on
                // the same answer, or pots and books would overlap. A random value of 0.5 gives
                // the pots 0.45 and leaves the books 1.6 - 0.45 = 1.15.
                float potsWidth = 0.2f + 0.5f * model.RandomValue(board, 1);   // they stand left or right of the books
                bool arePotsLeft = (board + model.Variant) % 2 == 0;
                Books.Fill(mesh, model, board,
                    new(arePotsLeft ? -0.8f + potsWidth : -0.8f, 0.275f + board * 0.6f, ModelBuilder.WallZ + 0.06f), 1.6f - potsWidth, 0.52f);
            }
        }, 0xFFFFFF, gloss: 0.5f);
        int[] glazes = [0xB08A50, 0x5A7468, 0x8A5A48];
        for (int board = 0; board < 3; board++)
        {
            // The loop variable is shared by all rounds, so a lambda that ran after the loop would
            // see 3. This copy belongs to one round.
            int boardIndex = board;
            model.Add(Surfaces.Smooth, mesh =>
            {
                float potsWidth = 0.2f + 0.5f * model.RandomValue(boardIndex, 1);
                // A pot every 0.19 while it still fits: a width of 0.45 gives pots at 0.09 and
                // 0.28, a width of 0.2 only the first.
                for (float x = 0.09f; x < potsWidth - 0.08f; x += 0.19f)
                {
                    float height = 0.2f + 0.16f * model.RandomValue((int)(x * 100), boardIndex);
                    // The same parity test as for the books picks the side. On the right x is
                    // mirrored, so the row grows inwards from that end.
                    mesh.Transform = Matrix4x4.CreateTranslation((boardIndex + model.Variant) % 2 == 0 ? x - 0.8f : 0.8f - x,
                        0.275f + boardIndex * 0.6f, ModelBuilder.WallZ + 0.2f);
                    mesh.Loft(10, 1, Circle(0, 0.06f), Circle(height * 0.35f, 0.083f), Circle(height * 0.62f, 0.07f), Circle(height * 0.78f, 0.034f),
                        Circle(height, 0.042f), Circle(height + 0.004f, 0.005f));
                }
            }, glazes[board], gloss: 0.8f);
        }
    }

    /// <summary>
    /// ShelfWithGap builds on these sizes: the top of a board is at 0.13 + board * 0.54, and its
    /// front edge is 0.43 in front of WallZ.
    /// </summary>
    public static void EmptyShelf(ModelBuilder model) => model.Add(model.Look.Shelf, mesh =>
    {
        foreach (int side in BothSides)
            mesh.Box(new(side * 1.05f, 1.4f, ModelBuilder.WallZ + 0.22f), new(0.05f, 1.4f, 0.22f), 0.5f);
        mesh.Box(new(0, 1.4f, ModelBuilder.WallZ + 0.03f), new(1.02f, 1.4f, 0.02f), 0.5f);
        for (int board = 0; board < 6; board++)
            mesh.Box(new(0, 0.1f + board * 0.54f, ModelBuilder.WallZ + 0.22f), new(1.02f, 0.03f, 0.21f), 0.5f);
    }, 0xD8D2C4, gloss: 0.35f);

    /// <summary>A full shelf with exactly one gap, and a label under it.</summary>
    public static void ShelfWithGap(ModelBuilder model)
    {
        EmptyShelf(model);
        int[] colours = [0x8A8478, 0x6C7884, 0x9A8868, 0x5C6A64];
        model.Add(Surfaces.Leather, mesh =>
        {
            // The gap is 0.27 wide. The label and the book in ShelfBook are both centred on 0.066,
            // and the book is 0.22 wide, which leaves about 0.025 free on either side.
            const float Left = -1, Right = 1, GapFrom = -0.07f, GapTo = 0.2f;
            for (int board = 0; board < 5; board++)
            {
                Vector3 start = new(Left, 0.13f + board * 0.54f, ModelBuilder.WallZ + 0.07f);
                // The top of board 2 is at 0.13 + 2 * 0.54 = 1.21, which is also the bottom of the
                // book in ShelfBook (1.41 - 0.2).
                bool hasGap = board == 2;   // at eye height
                // On the board with the gap this row is 0.93 wide and ends at GapFrom. A second
                // row of 0.8 then starts at GapTo, with 5 as a board number that the loop doesn't
                // use.
                Books.Fill(mesh, model, board, start, hasGap ? GapFrom - Left : Right - Left, 0.46f, colours);
                if (hasGap)
                    Books.Fill(mesh, model, 5, start with { X = GapTo }, Right - GapTo, 0.46f, colours);
            }
        }, 0xFFFFFF, gloss: 0.4f);
        model.Add(Surfaces.Metal,
            mesh => mesh.Box(new(0.066f, 1.18f, ModelBuilder.WallZ + 0.44f), new(0.16f, 0.035f, 0.01f)), 0xD8A850, gloss: 0.9f, glow: 0.3f)
            .Light(new(0, 1.6f, 0.5f), new Vector3(1, 0.85f, 0.6f) * 1.1f, 3);
    }

    /// <summary>The book that belongs in the gap.</summary>
    public static void ShelfBook(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh => mesh.Box(new(0.066f, 1.41f, ModelBuilder.WallZ + 0.22f), new(0.11f, 0.2f, 0.14f)), 0x9A3030, gloss: 0.5f)
        .Add(Surfaces.Metal, mesh => mesh.Box(new(0.066f, 1.5f, ModelBuilder.WallZ + 0.365f), new(0.07f, 0.03f, 0.004f)), 0xE8C060, gloss: 0.9f, glow: 0.3f);

    /// <summary>Shelves and bottles that are only painted on the wall.</summary>
    public static void PaintedShelves(ModelBuilder model)
    {
        int[] paints = [0x5C4636, 0x43503F, 0x553538, 0x5E5438];   // faded paint
        // A part has one colour, so the shapes are shared out over four parts: paint 0 draws the
        // shelves, and paints 1 to 3 draw every third bottle, starting with bottle 0, 1 and 2.
        for (int paint = 0; paint < paints.Length; paint++)
        {
            int paintIndex = paint;
            model.Add(Surfaces.Plain, mesh =>
            {
                if (paintIndex == 0)
                    for (int shelf = 0; shelf < 4; shelf++)
                        mesh.Box(new(0, 0.5f + shelf * 0.75f, 0.01f), new(1.7f, 0.04f, 0.006f));
                else
                    for (int bottle = paintIndex - 1; bottle < 27; bottle += 3)
                    {
                        // Nine bottles make a row, and bottle / 9 is a whole-number division that
                        // picks the shelf: bottle 13 gets x = 0 and y = 0.54 + 0.75 = 1.29. As 9
                        // is divisible by 3, bottles above each other share a colour.
                        Vector3 foot = new((bottle % 9 - 4) * 0.36f, 0.54f + bottle / 9 * 0.75f, 0.012f);
                        mesh.Box(foot + new Vector3(0, 0.17f, 0), new(0.1f, 0.17f, 0.004f));
                        mesh.Box(foot + new Vector3(0, 0.42f, 0), new(0.035f, 0.1f, 0.004f));
                    }
            }, paints[paintIndex], gloss: 0.05f);
        }
    }

    /// <summary>A shelf of memory jars, with some gaps.</summary>
    public static void JarShelf(ModelBuilder model)
    {
        model.Add(Surfaces.PaintedWood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.05f, 1.3f, ModelBuilder.WallZ + 0.22f), new(0.05f, 1.3f, 0.22f), 0.5f);
            for (int board = 0; board < 4; board++)
                mesh.Box(new(0, 0.12f + board * 0.8f, ModelBuilder.WallZ + 0.22f), new(1.02f, 0.03f, 0.21f), 0.5f);
        }, ModelColours.WhitePaint, gloss: 0.5f);
        // Four places to a board: jar 6 is in column 2 of board 1, at x = 0.24 before the random
        // shift and y = 0.95. A first value of 0.8 or more leaves the place empty. The keys 5, 6
        // and 7 keep the three draws apart.
        for (int jar = 0; jar < 11; jar++)
            if (model.RandomValue(jar, 5) < 0.8f)
                Jars.AddMemoryJar(model,
                    new((jar % 4 - 1.5f) * 0.48f + 0.06f * model.RandomValue(jar, 6), 0.15f + jar / 4 * 0.8f, ModelBuilder.WallZ + 0.24f),
                    0.55f + 0.2f * model.RandomValue(jar, 7));
        model.Light(new(0, 1.4f, 0.5f), Colours.Linear(ModelColours.MemoryGlow) * 0.7f, 6);
    }

    /// <summary>A book that sticks out of its shelf. The variant is its colour.</summary>
    public static void ShelfTitle(ModelBuilder model)
    {
        int[] leathers = [0x6A3A2A, 0xC89A3A, 0x7A4A2C, 0x4A6A8A, 0x5A5A50, 0xA83034];
        // The remainder keeps the index inside the array: with six colours, variant 7 gets the
        // second one.
        model.Add(Surfaces.Leather, mesh => mesh.Box(new(0, 0, 0.05f), new(0.11f, 0.27f, 0.2f), 0.5f),
            leathers[model.Variant % leathers.Length], gloss: 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                // The spine's face is at 0.05 + 0.2 = 0.25 and the bands reach from there to 0.26,
                // so they stand out from the leather.
                foreach (float height in (float[])[-0.19f, 0.12f, 0.19f])
                    mesh.Box(new(0, height, 0.255f), new(0.085f, 0.014f, 0.005f));
            }, 0xE8C060, gloss: 0.9f, glow: 0.3f);
    }
}
