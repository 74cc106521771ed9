/*
 * Builds the racks and hook boards that hold bottles, shoes, weapons, trophies, hooks and helmets.
 * The public methods that take a ModelBuilder each make one complete model, mostly with loops that
 * turn a running number into a column by remainder and a row by integer division. Things that
 * belong together, such as hooks and helmets or spears and their heads, come from separate loops
 * with repeated spacing, because a part has one surface and colour; change such loops together.
 * Where a part is given WallZ as its position, its own z counts from the wall. AddBottle, AddShoe
 * and ForEachHook hold the repeated shapes.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Racks and hook boards, for bottles, shoes, weapons and more.</summary>
static class Racks
{
    /// <summary>A rack with lying bottles. One place is empty.</summary>
    public static void BottleRack(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.9f, 0.85f, 0.24f), new(0.05f, 0.85f, 0.24f));
            // Five boards enclose four rows of bottles, so the count is one more than the rows.
            for (int board = 0; board <= 4; board++)
                mesh.Box(new(0, 0.05f + board * 0.40f, 0.24f), new(0.88f, 0.025f, 0.24f));
        }, 0xA88868, gloss: 0.2f, position: new(0, 0, ModelBuilder.WallZ));
        model.Add(Surfaces.Glass, mesh =>
        {
            for (int bottle = 0; bottle < 20; bottle++)
                if (bottle != 7)
                {
                    mesh.Tint = Colours.Rgb(((int[])[0x2E4A30, 0x4A2228, 0x3A3A20])[bottle % 3]) * 1.4f;
                    // Lays the upright bottle down with its neck towards the room, then moves it.
                    // In row 1 its axis is at 0.59, and with a radius of 0.11 it rests just above
                    // the board, whose top is at 0.475.
                    mesh.Transform = Matrix4x4.CreateRotationX(PI / 2)
                        * Matrix4x4.CreateTranslation((bottle % 5 - 2) * 0.34f, 0.19f + bottle / 5 * 0.40f, 0.06f);
                    mesh.Loft(9, 1, Circle(0, 0.10f), Circle(0.24f, 0.11f), Circle(0.34f, 0.045f), Circle(0.46f, 0.04f), Circle(0.465f, 0.005f));
                }
        }, 0xFFFFFF, gloss: 0.9f, position: new(0, 0, ModelBuilder.WallZ));
    }

    /// <summary>A rack with five labelled places for bottles. The last one is empty.</summary>
    public static void HouseRack(ModelBuilder model)
    {
        Vector3 wall = new(0, 0, ModelBuilder.WallZ);
        model.Add(Surfaces.Wood, mesh =>
            {
                foreach (float height in (float[])[1.0f, 2.05f])
                    mesh.Box(new(0, height, 0.22f), new(1.3f, 0.04f, 0.22f));
                // Six boards bound five places 0.51 wide. The offset 2.5 puts boards at the edges,
                // while bottles and labels use 2 and so stand in the middle of a place.
                for (int board = 0; board < 6; board++)
                    mesh.Box(new((board - 2.5f) * 0.51f, 1.52f, 0.2f), new(0.03f, 0.5f, 0.2f));
                mesh.Box(new(0, 1.52f, 0.02f), new(1.28f, 0.5f, 0.02f));
                foreach (int side in BothSides)
                    mesh.Box(new(side * 1.2f, 0.5f, 0.2f), new(0.05f, 0.5f, 0.16f));
            }, 0xC8A07C, gloss: 0.35f, position: wall)
            .Add(Surfaces.Metal, mesh =>
            {
                for (int label = 0; label < 5; label++)
                    mesh.Box(new((label - 2) * 0.51f, 1.0f, 0.45f), new(0.17f, 0.035f, 0.01f));
            }, 0xE0B058, gloss: 0.9f, glow: 0.25f, position: wall);
        // One colour fewer than there are places: the bottles take offsets -2 to 1, and the place
        // at +2 stays empty. A fifth colour would fill it.
        int[] glassColours = [0x6A2434, 0x2E5A38, 0x7A6A28, 0x5A3A24];
        for (int bottle = 0; bottle < glassColours.Length; bottle++)
            AddBottle(model, wall + new Vector3((bottle - 2) * 0.51f, 1.04f, 0.22f), glassColours[bottle]);
        // Given without the wall offset, so z = 0.5 counts from the model's origin, not from the
        // wall.
        model.Light(new(0, 1.7f, 0.5f), ModelColours.Candlelight * 1.6f, 4);
    }

    /// <summary>
    /// The position is the middle of the bottle's base. The first ring, of radius 0.02 at the same
    /// height as the second, closes the bottom. The label's front is at 0.12, just outside the
    /// glass, which is about 0.113 wide there.
    /// </summary>
    static void AddBottle(ModelBuilder model, Vector3 position, int colour) => model
        .Add(Surfaces.Glass, mesh => mesh.Loft(12, 1,
            Circle(0, 0.02f), Circle(0, 0.11f), Circle(0.4f, 0.115f), Circle(0.54f, 0.045f), Circle(0.74f, 0.04f), Circle(0.75f, 0.01f)),
            colour, gloss: 1, glow: 0.2f, position: position)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.24f, 0.108f), new(0.06f, 0.07f, 0.012f)), 0xE4D8B8, gloss: 0.1f, position: position);

    /// <summary>Twelve pairs of shoes, from small to large.</summary>
    public static void ShoeRack(ModelBuilder model)
    {
        const float HalfWidth = 1.75f;
        model.Add(Surfaces.Wood, mesh =>
        {
            for (int board = 0; board < 3; board++)
                mesh.Box(new(0, 0.22f + board * 0.62f, ModelBuilder.WallZ + 0.28f), new(HalfWidth, 0.03f, 0.27f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * HalfWidth, 0.85f, ModelBuilder.WallZ + 0.28f), new(0.05f, 0.85f, 0.28f), 0.5f);
        }, 0xB08860, gloss: 0.3f);
        int[] leatherColours = [0x8A4A2C, 0x4A3A34, 0xA8804C, 0x5A6A48];
        // Grouped by colour and not by pair, so that twelve pairs need four parts.
        for (int colour = 0; colour < leatherColours.Length; colour++)
        {
            // A for loop has one variable for its whole run, which lambdas would share. The copy
            // gives each lambda its own value, even if it runs after the loop has moved on.
            int colourIndex = colour;
            model.Add(Surfaces.Leather, mesh =>
            {
                // Colour 1 takes pairs 1, 5 and 9. As there are four colours and four pairs in a
                // row, a colour fills one column.
                for (int pair = colourIndex; pair < 12; pair += leatherColours.Length)
                {
                    // Grows without a break from row to row: pair 3 has 0.71, pair 4 has 0.82 and
                    // pair 11 has 1.35. The step of 0.32 per row must stay above the 0.21 gained
                    // within a row.
                    float size = 0.5f + pair / 4 * 0.32f + pair % 4 * 0.07f;
                    foreach (int foot in BothSides)
                    {
                        // Row 0 stands on the top board, whose surface is at 1.49, so the largest
                        // shoes are at the bottom. The distance between the feet grows with size,
                        // which keeps a large pair from overlapping itself.
                        mesh.Transform = Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(
                            (pair % 4 - 1.5f) * 0.84f + foot * 0.16f * size, 1.49f - pair / 4 * 0.62f, ModelBuilder.WallZ + 0.3f);
                        // Pairs 1, 4, 7 and 10 become boots.
                        AddShoe(mesh, height: pair % 3 == 1 ? 0.4f : 0.2f);
                    }
                }
            }, leatherColours[colourIndex], gloss: 0.8f);
        }
        model.Shadow(1.6f, 0.35f);
    }

    /// <summary>
    /// Adds one shoe with its sole at 0 and its toe towards positive z, under the transform the
    /// caller has set. The opening lies at height + 0.05, so height must stay above 0.1, or the
    /// shaft would end below the ring at 0.15.
    /// </summary>
    public static void AddShoe(MeshBuilder mesh, float height)
    {
        mesh.Loft(12, 1, Oval(0, 0.09f, 0.2f, 0.05f), Oval(0.07f, 0.1f, 0.2f, 0.05f),
            Oval(0.15f, 0.08f, 0.11f, -0.03f), Oval(height + 0.05f, 0.09f, 0.1f, -0.04f));
        mesh.Ball(new(0, 0.07f, 0.17f), new(0.09f, 0.075f, 0.12f), 8);
        // Closes the opening with a dark disc: v = 0 follows the last oval above, with the same
        // radii and the same shift of -0.04, and v = 1 is its centre.
        mesh.Sheet(12, 1, (u, v) => new(Sin(u * Tau) * 0.09f * (1 - v), height + 0.05f, Cos(u * Tau) * 0.1f * (1 - v) - 0.04f),
            (u, v) => new(u, v), brightness: (_, _) => 0.15f);   // the dark inside
    }

    public static void WeaponRack(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.3f, 1.0f, ModelBuilder.WallZ + 0.4f), new(0.07f, 1.0f, 0.09f));
            foreach (float height in (float[])[0.35f, 1.7f])
                mesh.Box(new(0, height, ModelBuilder.WallZ + 0.45f), new(1.4f, 0.07f, 0.08f));
            // The spears stand on the floor in front of the rack and lean back against it. Their
            // upper ends set the place of the heads below.
            for (int spear = 0; spear < 4; spear++)
                mesh.Beam(new(spear * 0.62f - 0.93f, 0.05f, 0.25f), new(spear * 0.62f - 0.9f, 2.9f, ModelBuilder.WallZ + 0.42f), 0.035f, 0.035f);
        }, 0x8A6444, gloss: 0.3f);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int spear = 0; spear < 4; spear++)
            {
                // Same x and z as the shaft's upper end, but 0.05 lower, so that the head encloses
                // the tip of the shaft.
                mesh.Transform = Matrix4x4.CreateTranslation(spear * 0.62f - 0.9f, 2.85f, ModelBuilder.WallZ + 0.42f);
                mesh.Loft(4, 1, Circle(0, 0.04f), Circle(0.12f, 0.13f), Circle(0.55f, 0.005f));
            }
            // Replaces the last spearhead's transform. The shield is built lying flat and turned
            // to face the room.
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0.3f, 1.05f, ModelBuilder.WallZ + 0.62f);
            mesh.Loft(18, 1, Circle(0, 0.55f), Circle(0.06f, 0.52f), Circle(0.14f, 0.15f), Circle(0.16f, 0.01f));
        }, 0xA8A49C, gloss: 0.9f);
        model.Shadow(1.3f);
    }

    /// <summary>A large fish above three cups.</summary>
    public static void TrophyRack(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0, 0.04f), new(1.25f, 0.42f, 0.035f), 0.4f);
            mesh.Box(new(0, -0.5f, 0.14f), new(1.3f, 0.035f, 0.14f), 0.4f);
        }, 0x8A5E3C, gloss: 0.5f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Smooth, mesh =>
        {
            // The fish is built along y and turned to lie along x. Its end at -0.85 comes out on
            // the right, where the tail is added.
            mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(0, 0.06f, 0.14f);
            mesh.Loft(14, 1, Oval(-0.85f, 0.03f, 0.02f), Oval(-0.6f, 0.08f, 0.05f),
                Oval(0, 0.17f, 0.08f), Oval(0.6f, 0.15f, 0.07f), Oval(0.85f, 0.05f, 0.03f));
            // The tail fins are given in the board's coordinates. Without the reset they would be
            // turned and moved with the body.
            mesh.Transform = Matrix4x4.Identity;
            foreach (int side in BothSides)
                mesh.Beam(new(0.8f, 0.06f, 0.14f), new(1.08f, 0.06f + side * 0.2f, 0.14f), 0.02f, 0.06f);
        }, 0x7A98A0, gloss: 0.9f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Metal, mesh =>
        {
            for (int cup = 0; cup < 3; cup++)
            {
                // The shelf's upper face is at -0.5 + 0.035 = -0.465, so the cups stand on it.
                mesh.Transform = Matrix4x4.CreateTranslation((cup - 1) * 0.7f, -0.465f, 0.16f);
                // The profile climbs the outside to 0.28, steps inwards and comes down again to
                // 0.18, which makes the cup hollow.
                mesh.Loft(12, 1, Circle(0, 0.08f), Circle(0.03f, 0.03f), Circle(0.12f, 0.03f),
                    Circle(0.2f, 0.09f), Circle(0.28f, 0.1f), Circle(0.28f, 0.08f), Circle(0.18f, 0.01f));
            }
        }, 0xE0B050, gloss: 0.95f, position: new(0, 0, ModelBuilder.WallZ))
        .Light(new(0, 0.3f, 0.7f), ModelColours.LanternLight * 1.5f, 4);

    /// <summary>A board with sixty labelled hooks.</summary>
    public static void HookBoard(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0, 0.04f), new(1.7f, 0.78f, 0.03f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(0, side * 0.8f, 0.06f), new(1.78f, 0.05f, 0.05f));
        }, 0x8A6C50, gloss: 0.3f, position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Metal,
            mesh => ForEachHook(position => mesh.Beam(position, position + new Vector3(0, 0.035f, 0.09f), 0.011f, 0.011f)), 0xC0A060, gloss: 0.9f,
            position: new(0, 0, ModelBuilder.WallZ))
        .Add(Surfaces.Plain, mesh => ForEachHook(position => mesh.Box(position + new Vector3(0, -0.13f, 0), new(0.035f, 0.022f, 0.003f))),
            0xE8DCC0, gloss: 0.1f, glow: 0.1f, position: new(0, 0, ModelBuilder.WallZ));

    /// <summary>
    /// Calls build with the foot of each hook, from the top left, row by row. Metal hooks and
    /// labels both use it, which keeps every label 0.13 below its hook. Hook 31 is in column 1 of
    /// row 2: x = -1.35, y = -0.16. The depth 0.07 is the front of the board.
    /// </summary>
    static void ForEachHook(Action<Vector3> build)
    {
        for (int hook = 0; hook < 60; hook++)
            build(new((hook % 15 - 7) * 0.225f, 0.58f - hook / 15 * 0.37f, 0.07f));
    }

    /// <summary>Ten hooks with nine helmets.</summary>
    public static void HelmetHooks(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 2.1f, ModelBuilder.WallZ + 0.05f), new(2.4f, 0.1f, 0.04f), 0.5f), 0xA08468, gloss: 0.2f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int hook = 0; hook < 10; hook++)
                mesh.Beam(new((hook - 4.5f) * 0.5f, 2.08f, ModelBuilder.WallZ + 0.06f),
                    new((hook - 4.5f) * 0.5f, 2.14f, ModelBuilder.WallZ + 0.24f), 0.014f, 0.014f);
        }, ModelColours.Iron, gloss: 0.8f)
        .Add(Surfaces.Metal, mesh =>
        {
            // One fewer than the hooks but with the same offset of 4.5, so the helmets hang from
            // the first nine and the last hook, at x = 2.25, stays bare.
            for (int helmet = 0; helmet < 9; helmet++)
            {
                mesh.Transform = Matrix4x4.CreateRotationX(0.5f)
                    * Matrix4x4.CreateTranslation((helmet - 4.5f) * 0.5f, 1.84f, ModelBuilder.WallZ + 0.24f);
                mesh.Loft(14, 1, Oval(0, 0.2f, 0.24f), Oval(0.02f, 0.16f, 0.19f), Oval(0.12f, 0.14f, 0.16f), Oval(0.2f, 0.02f, 0.02f));
            }
        }, 0xC89A50, gloss: 0.6f)
        .Add(Surfaces.Plain, mesh =>
        {
            // Repeats the helmets' count and spacing, to put one pale ball in front of each.
            for (int helmet = 0; helmet < 9; helmet++)
                mesh.Ball(new((helmet - 4.5f) * 0.5f, 1.96f, ModelBuilder.WallZ + 0.45f), new(0.045f), 8);
        }, 0xF0E0C0, gloss: 0.8f, glow: 0.3f);
}
