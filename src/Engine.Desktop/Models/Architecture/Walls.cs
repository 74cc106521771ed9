/*
 * Builds wall and barrier models: solid cells, planks, bars, a sealed tunnel, giant blocks,
 * damaged or decorated walls and a fence. Two helpers carry the shared work: AddSides makes the
 * four faces of a filled cell for SecretWall and CrackedWall, and AddBlocks lays rows of stone for
 * GiantWall and GiantKerb. RandomValue, called with the index of a part, varies its shape. Details
 * that belong on a cell's wall are placed relative to ModelBuilder.WallZ, while free barriers are
 * centred on z 0. A mesh keeps its Transform and Tint until they are replaced, so the order of
 * drawing matters.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Walls and barriers, including those that open or break.</summary>
static class Walls
{
    const int BlackIron = 0x5A5450;
    /// <summary>
    /// Height of a filled cell outside caves. In a cave, CrackedWall uses the highest roof instead.
    /// </summary>
    const float HeightBelowVault = 4.7f;

    /// <summary>Fills its whole cell and sticks out slightly from the walls next to it.</summary>
    public static void SecretWall(ModelBuilder model) => AddSides(model, HeightBelowVault);

    /// <summary>
    /// Draws four upright faces around the cell, without a top, so the height must reach the
    /// ceiling. The model also blocks light, as a real wall would.
    /// </summary>
    static void AddSides(ModelBuilder model, float height) => model.BlocksLight().Add(model.Look.Wall, mesh =>
    {
        const float HalfWidth = 2.98f;
        foreach (float yaw in (float[])[0, PI / 2, PI, -PI / 2])
        {
            mesh.Transform = Matrix4x4.CreateRotationY(yaw);
            // The texture coordinate falls by 1 for 6 units of height, so a higher wall shows more
            // of the texture and doesn't stretch it. At 4.7 it ends at 0.22.
            mesh.Quad(new(-HalfWidth, 0, HalfWidth + 0.06f), new(HalfWidth, 0, HalfWidth + 0.06f),
                new(HalfWidth, height, HalfWidth + 0.06f), new(-HalfWidth, height, HalfWidth + 0.06f),
                new(0, 1), new(1, 1 - height / 6), 6, 4);
        }
    }, 0xF4EEE4, gloss: 0.25f);

    /// <summary>Fills its cell like a secret wall. The cracks show that it can be broken.</summary>
    public static void CrackedWall(ModelBuilder model)
    {
        // The faces from AddSides stand at 3.04, so the cracks lie 0.01 in front of them. Move
        // both together, or the wall hides the cracks.
        const float FrontZ = 3.05f;
        AddSides(model, model.Look.IsCave ? CaveBuilder.HighestRoof : HeightBelowVault);
        model.Add(Surfaces.Plain, mesh =>
        {
            foreach (float yaw in (float[])[0, PI / 2, PI, -PI / 2])
            {
                mesh.Transform = Matrix4x4.CreateRotationY(yaw);
                // Seven cracks start from one point and are spread around the circle, with a
                // random turn so that they don't form a regular star. The yaw isn't an argument of
                // the random values, so the pattern doesn't depend on the side.
                for (int crack = 0; crack < 7; crack++)
                {
                    Vector3 position = new(0.1f, 1.7f, FrontZ);
                    float angle = crack * Tau / 7 + model.RandomValue(crack);
                    for (int segment = 0; segment < 5; segment++)
                    {
                        // The bend is added to the direction so far, so a crack wanders instead of
                        // zigzagging around a fixed line.
                        angle += (model.RandomValue(crack, segment + 1) - 0.5f) * 1.3f;
                        Vector3 next = position + new Vector3(Cos(angle), Sin(angle), 0) * (0.22f + 0.2f * model.RandomValue(segment, crack));
                        // The crack thins from 0.035 to 0.011 over five segments. The size would
                        // become negative at the seventh, so longer cracks need a smaller
                        // decrease.
                        mesh.Beam(position, next, 0.035f - segment * 0.006f, 0.012f);
                        position = next;
                    }
                }
            }
        }, 0x0C0908, gloss: 0.05f);
        model.Add(Surfaces.Rock, mesh =>   // hides the straight corners where the wall stands free
        {
            const int Stones = 8;
            for (int stone = 0; stone < 4 * Stones; stone++)
            {
                // The integer division selects one of four corners, the remainder the place in the
                // pile. Stone 10 belongs to corner 1 and has place 2, so its height is 2 / 7 =
                // 0.29 of the full 4.8. A radius of 4.1 on the diagonal is 2.9 along x and z,
                // close to the corner.
                float yaw = PI / 4 + stone / Stones * PI / 2 + 0.16f * (model.RandomValue(stone, 1) - 0.5f), height = stone % Stones / (Stones - 1f);
                // The first factor falls from 1.15 at the floor to 0.75 at the top, so the pile
                // gets narrower upwards.
                float size = (1.15f - 0.4f * height) * (0.7f + 0.5f * model.RandomValue(stone));
                mesh.Rock(new(Sin(yaw) * 4.1f, height * 4.8f, Cos(yaw) * 4.1f), new(size, size * 0.8f, size), stone, 10);
            }
        }, 0x7A7168, gloss: 0.3f);
    }

    public static void Planks(ModelBuilder model) => model.BlocksLight().Add(Surfaces.Wood, mesh =>
    {
        for (int plank = 0; plank < 7; plank++)
        {
            float x = (plank - 3) * 0.8f;
            mesh.Tint = new(0.6f + 0.3f * model.RandomValue(plank));
            // The plank is tilted around its foot first and then moved to its place. In the other
            // order it would swing around the middle of the wall.
            mesh.Transform = Matrix4x4.CreateRotationZ((model.RandomValue(plank, 1) - 0.5f) * 0.06f) * Matrix4x4.CreateTranslation(x, 0, 0);
            // The centre stays at 2.1 while the half height varies, so a longer plank also goes
            // deeper into the floor and its foot never hangs in the air.
            mesh.Box(new(0, 2.1f, 0), new(0.38f, 2.1f + 0.15f * model.RandomValue(plank, 2), 0.09f), 0.4f);
        }
        // The crossbars span the whole wall and need neither the tilt nor the tint of the last
        // plank.
        mesh.Transform = Matrix4x4.Identity;
        mesh.Tint = new(0.5f);
        mesh.Box(new(0, 1.1f, 0.15f), new(2.9f, 0.16f, 0.07f), 0.4f);
        mesh.Box(new(0, 3.1f, 0.15f), new(2.9f, 0.16f, 0.07f), 0.4f);
    }, 0xA08060);

    public static void BrokenPlanks(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        for (int plank = 0; plank < 9; plank++)
        {
            mesh.Tint = new(0.5f + 0.35f * model.RandomValue(plank));
            // The first and the last plank remain upright as stumps at the sides; the seven
            // between them lie on the floor.
            bool isStanding = plank is 0 or 8;
            // Lying planks are turned on the spot and then spread out. Each lies 0.02 higher than
            // the one before, so that planks which cross don't share a plane.
            mesh.Transform = isStanding
                ? Matrix4x4.CreateTranslation(plank == 0 ? -2.5f : 2.5f, 0, 0)
                : Matrix4x4.CreateRotationY(model.RandomValue(plank, 1) * 3)
                    * Matrix4x4.CreateTranslation((plank - 4) * 0.55f, 0.05f + 0.02f * plank, (model.RandomValue(plank, 2) - 0.5f) * 2);
            // Centre and half height of a stump use the same random value, so its foot stays
            // exactly at 0. Change both or neither.
            mesh.Box(isStanding ? new(0, 0.9f + model.RandomValue(plank, 3), 0) : Vector3.Zero,
                isStanding ? new(0.35f, 0.9f + model.RandomValue(plank, 3), 0.09f) : new(1.1f, 0.05f, 0.3f), 0.4f);
        }
    }, 0xA08060);

    /// <summary>A stone slab with iron bands and a large seal. It blocks the whole passage.</summary>
    public static void SealedTunnel(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Box(new(0, 2.3f, 0), new(2.7f, 2.3f, 0.3f), 0.4f, taper: 0.95f);
            for (int stone = 0; stone < 16; stone++)
            {
                // Dividing by 15 for 16 stones puts one at each end of the half circle: stone 0 at
                // the right foot, stone 15 at the left. Different factors for x and y stretch it
                // to an arch 4.6 high.
                float angle = PI * stone / 15;
                mesh.Rock(new(Cos(angle) * 2.9f, 0.5f + Sin(angle) * 4.1f, 0.1f), new(0.62f, 0.55f, 0.6f), stone + 2, 9);
            }
        }, 0x9A8A84, gloss: 0.4f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (float height in (float[])[0.82f, 3.5f])
            {
                mesh.Box(new(0, height, 0.32f), new(2.66f, 0.14f, 0.04f));
                for (int rivet = -4; rivet <= 4; rivet++)
                    mesh.Ball(new(rivet * 0.58f, height, 0.37f), new(0.06f), 6);
            }
        }, 0x6A5E58, gloss: 0.75f)
        .Add(Surfaces.Metal, mesh =>
        {
            // A loft grows along y. The rotation turns this towards positive z, out of the slab,
            // and the translation then puts the seal on its front.
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 1.95f, 0.32f);
            // The heights rise to 0.1 at the rim and drop to 0.05 inside it, which leaves a sunken
            // field for the rays.
            mesh.Loft(28, 1, Circle(0, 0.92f), Circle(0.07f, 0.9f), Circle(0.1f, 0.77f), Circle(0.05f, 0.7f), Circle(0.06f, 0.01f));
            mesh.Transform = Matrix4x4.Identity;
            // Eight rays from radius 0.2 to 0.66, which keeps them inside the sunken field that
            // starts at 0.7.
            for (int ray = 0; ray < 8; ray++)
                mesh.Beam(new(Sin(ray * Tau / 8) * 0.2f, 1.95f + Cos(ray * Tau / 8) * 0.2f, 0.4f),
                    new(Sin(ray * Tau / 8) * 0.66f, 1.95f + Cos(ray * Tau / 8) * 0.66f, 0.4f), 0.035f, 0.02f);
        }, 0xB08A48, gloss: 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            // Both lines are at z 0.31, just in front of the slab, whose face is at 0.3. One is
            // below the upper iron band, the other below the lower band.
            Chalk.Write(mesh, "VARNHOLT", new(0, 3.08f, 0.31f), new(0.28f, 0.26f));
            Chalk.Write(mesh, "CLOSED FROM INSIDE", new(0, 0.5f, 0.31f), new(0.19f, 0.22f), 0.018f);
        }, 0x1C1614, gloss: 0.1f)
        .Light(new(0, 1.6f, 1.6f), new Vector3(0.5f, 0.6f, 0.8f) * 2, 6);

    /// <summary>Bars from the floor to the ceiling.</summary>
    public static void Bars(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        for (int bar = -7; bar <= 7; bar++)
        {
            mesh.Transform = Matrix4x4.CreateTranslation(bar * 0.39f, 0, 0);
            // Starts below the floor, so that no gap shows at the foot. The last circle is almost
            // a point and closes the top.
            mesh.Loft(6, 1, Circle(-0.1f, 0.035f), Circle(4.9f, 0.03f), Circle(4.91f, 0.005f));
        }
        // Without this, the crossbars would be shifted by 2.73, the position of the last bar.
        mesh.Transform = Matrix4x4.Identity;
        foreach (float height in (float[])[0.5f, 3.4f])
            mesh.Box(new(0, height, 0), new(3, 0.045f, 0.05f));
    }, ModelColours.Iron, gloss: 0.75f);

    /// <summary>Six metres of wall, made of blocks that are three metres long.</summary>
    public static void GiantWall(ModelBuilder model) => AddBlocks(model, rows: 3, blockHeight: 1.5f);

    /// <summary>
    /// Lays rows of blocks in a running bond, 6 units wide, against the wall. The core, the spots
    /// and the clamps are derived from rows and blockHeight, so one call serves both a high wall
    /// and a low kerb.
    /// </summary>
    static void AddBlocks(ModelBuilder model, int rows, float blockHeight)
    {
        const float Joint = 0.03f, Overlap = 0.02f;   // blocks overlap those of the next wall, to touch them at their narrow top
        model.Add(Surfaces.Rock, mesh =>
            {
                for (int row = 0; row < rows; row++)
                    for (int block = 0; block < 3; block++)
                    {
                        // Odd rows are shifted by half a block and cut off at -3 and 3. Row 0 gets
                        // -3 to 0 and 0 to 3; row 1 gets -3 to -1.5, -1.5 to 1.5 and 1.5 to 3. The
                        // first block of an odd row needs the length 1.5 because its start has
                        // been cut off.
                        float from = Math.Max(-3, (block - 1 - row % 2 * 0.5f) * 3),
                            to = Math.Min(3, from + (row % 2 == 1 && block == 0 ? 1.5f : 3));
                        // In even rows the third block would go from 3 to 3, so it has no length.
                        if (to - from < 0.1f)
                            continue;
                        // Inner ends are shortened for a joint, outer ends are lengthened for the
                        // overlap. The first block of row 0 becomes -3.02 to -0.03.
                        from += from > -3 ? Joint : -Overlap;
                        to -= to < 3 ? Joint : -Overlap;
                        mesh.Tint = new Vector3(0.60f, 0.57f, 0.53f) * (0.82f + 0.3f * model.RandomValue(row * 3 + block));
                        // Each row stands 0.12 further back than the one below, apart from a
                        // random offset, so the wall leans away from the road.
                        mesh.Box(
                            new((from + to) / 2,
                                (row + 0.5f) * blockHeight,
                                ModelBuilder.WallZ + 0.1f - 0.12f * row + 0.14f * model.RandomValue(block, row)),
                            new((to - from) / 2, blockHeight / 2 - 0.02f, 0.6f), 0.3f, taper: 0.985f);
                    }
                mesh.Tint = new(0.50f, 0.47f, 0.44f);   // a core behind the joints, so that the fog doesn't shine through them
                // Ends 0.1 below the top row, so that the core doesn't show above the blocks.
                float coreHeight = rows * blockHeight - 0.1f;
                mesh.Box(new(0, coreHeight / 2, ModelBuilder.WallZ + 0.1f), new(2.9f, coreHeight / 2, 0.3f), 0.3f);
            }, gloss: 0.2f)
            .Add(Surfaces.Plain, mesh =>
            {
                // Seven spots per row. Height and depth use the same random value, so that higher
                // spots lie further back, as the rows do.
                for (int spot = 0; spot < 7 * rows; spot++)
                    mesh.Ball(
                        new((model.RandomValue(spot, 5) - 0.5f) * 5.6f,
                            model.RandomValue(spot, 6) * blockHeight * rows,
                            ModelBuilder.WallZ + 0.72f - 0.1f * rows * model.RandomValue(spot, 6)),
                        new Vector3(0.16f, 0.11f, 0.02f) * (0.4f + model.RandomValue(spot, 7)), 7);
            }, 0x75704A, gloss: 0.1f)
            .Add(Surfaces.Metal, mesh =>
            {
                // The clamps bridge joints: even rows have one at x 0, odd rows at 1.5. If the
                // bond above changes, these positions must follow.
                for (int clamp = 0; clamp < rows; clamp++)
                    mesh.Box(new(clamp % 2 * 1.5f, blockHeight * (clamp + 0.7f), ModelBuilder.WallZ + 0.76f - 0.1f * clamp), new(0.3f, 0.045f, 0.03f));
            }, 0x5A4A40, gloss: 0.5f);
    }

    /// <summary>As high as a table, on the open side of the road.</summary>
    public static void GiantKerb(ModelBuilder model) => AddBlocks(model, rows: 1, blockHeight: 0.85f);

    /// <summary>Marks on the wall where thrown stones hit it, and the stones on the floor.</summary>
    public static void ChippedWall(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            for (int chip = 0; chip < 30; chip++)
            {
                // The root spreads the chips evenly over the area instead of crowding them in the
                // middle. 2.4 radians is close to the golden angle, so the chips don't line up in
                // rays. Multiplying the random value by itself favours small chips.
                float distance = 0.9f * Sqrt(model.RandomValue(chip)), angle = chip * 2.4f,
                    size = 0.03f + 0.08f * model.RandomValue(chip, 1) * model.RandomValue(chip, 1);
                // Each chip is turned on the spot before it is moved. The factors 1.6 and 0.6 make
                // the marked area wider than it is high.
                mesh.Transform = Matrix4x4.CreateRotationZ(chip)
                    * Matrix4x4.CreateTranslation(Sin(angle) * distance * 1.6f, 2.25f + Cos(angle) * distance * 0.6f, ModelBuilder.WallZ);
                mesh.Rock(Vector3.Zero, new(size * 1.6f, size, 0.02f), chip, 8);
            }
        }, 0xC8BCB0, gloss: 0.2f)
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 9; stone++)
                mesh.Rock(new((model.RandomValue(stone, 3) - 0.5f) * 4.6f, 0.1f, ModelBuilder.WallZ + 0.2f + 0.35f * model.RandomValue(stone, 4)),
                    new Vector3(0.2f, 0.16f, 0.18f) * (0.7f + 0.5f * model.RandomValue(stone, 5)), stone + 2, 8);
        }, 0xB0A69A, gloss: 0.3f);

    /// <summary>A barred air shaft high up in the wall, with a little daylight.</summary>
    public static void AirShaft(ModelBuilder model)
    {
        // The parts are drawn around the origin and get this point as their position. Light and
        // Emit have no such parameter here, so the point is added to theirs. The light needs the
        // accent colour in linear form, while Add receives it unconverted.
        Vector3 accent = Colours.Linear(model.Look.AccentColour), shaft = new(0, 3.35f, ModelBuilder.WallZ);
        model.Add(Surfaces.Plain, mesh => mesh.Box(Vector3.Zero, new(0.62f, 0.42f, 0.01f)), model.Look.AccentColour, gloss: 0, glow: 0.9f, position: shaft)
            .Add(model.Look.Trim, mesh =>
            {
                // One pass draws an upright and a horizontal piece of the frame, so two passes
                // close all four sides.
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 0.7f, 0, 0.06f), new(0.12f, 0.56f, 0.1f), 0.6f);
                    mesh.Box(new(0, side * 0.5f, 0.06f), new(0.82f, 0.1f, 0.12f), 0.6f);
                }
            }, 0xB0A8A0, gloss: 0.4f, position: shaft)
            .Add(Surfaces.Metal, mesh =>
            {
                for (int bar = -2; bar <= 2; bar++)
                    mesh.Box(new(bar * 0.24f, 0, 0.05f), new(0.022f, 0.42f, 0.022f));
            }, BlackIron, gloss: 0.7f, position: shaft)
            .Emit(ParticleRecipes.MoonDust, shaft + new Vector3(0, -0.8f, 0.8f))
            .Light(shaft + new Vector3(0, -0.2f, 0.8f), accent * 4.5f, 9);
    }

    /// <summary>Variant 0 has the burnt outlines of two guests, variant 1 is undamaged.</summary>
    public static void BurntWallpaper(ModelBuilder model)
    {
        const float HalfWidth = 2.4f, Top = 3;
        model.Add(Surfaces.Cloth, mesh => mesh.Quad(new(-HalfWidth, 0.5f, 0.02f), new(HalfWidth, 0.5f, 0.02f), new(HalfWidth, Top, 0.02f),
            new(-HalfWidth, Top, 0.02f), new(0, 1), new(2, 0), 8, 4), 0xD8B478, gloss: 0.1f, position: new(0, 0, ModelBuilder.WallZ))
            .Add(Surfaces.Plain, mesh =>
            {
                // Eleven stripes over the full height of the paper, from 0.5 to Top. Their front
                // is at 0.03, before the paper at 0.02 and behind the figures at 0.035.
                for (int stripe = -5; stripe <= 5; stripe++)
                    mesh.Box(new(stripe * 0.44f, (Top + 0.5f) / 2, 0.026f), new(0.05f, (Top - 0.5f) / 2, 0.004f));
            }, 0x9A4A34, gloss: 0.1f, position: new(0, 0, ModelBuilder.WallZ));
        if (model.Variant == 0)
            model.Add(Surfaces.Plain, mesh =>
            {
                foreach (int guest in BothSides)
                {
                    // The sign of the guest sets both place and size: the left figure is scaled by
                    // 0.88, the right one by 1.12.
                    float x = guest * 1.15f, heightScale = 1 + 0.12f * guest;
                    mesh.Ball(new(x, 2.3f * heightScale, 0.035f), new(0.2f, 0.24f, 0.01f), 12);
                    mesh.Ball(new(x, 1.6f * heightScale, 0.035f), new(0.36f, 0.55f, 0.01f), 12);
                    foreach (int side in BothSides)
                    {
                        mesh.Beam(new(x + side * 0.25f, 1.85f * heightScale, 0.035f),
                            new(x + side * 0.72f, 2.2f * heightScale, 0.035f), 0.008f, 0.09f);
                        // The legs end at 0.5 for both figures, regardless of their scale, because
                        // this is the lower edge of the paper.
                        mesh.Beam(new(x + side * 0.15f, 1.2f * heightScale, 0.035f), new(x + side * 0.3f, 0.5f, 0.035f), 0.11f, 0.008f);
                    }
                }
            }, 0x1C1410, gloss: 0, position: new(0, 0, ModelBuilder.WallZ));
    }

    /// <summary>Three metres of fence, slightly crooked.</summary>
    public static void Fence(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        // Posts stand at -1.5 and 0, but not at 1.5. Pieces placed three units apart thus have a
        // post every 1.5 units, without doubles, and their rails overlap by 0.2.
        for (int post = 0; post < 2; post++)
        {
            // Used for both x and z, so a post leans diagonally. Its foot is 0.3 below the ground
            // and stays in line.
            float topOffset = (model.RandomValue(post) - 0.5f) * 0.12f;
            mesh.Beam(new(post * 1.5f - 1.5f, -0.3f, 0),
                new(post * 1.5f - 1.5f + topOffset, 1.12f + 0.1f * model.RandomValue(post, 1), topOffset), 0.07f, 0.07f);
        }
        // Both rails use the same two random values for their ends, so they slope alike and stay
        // parallel.
        foreach (float height in (float[])[0.42f, 0.82f])
            mesh.Beam(new(-1.6f, height + 0.06f * model.RandomValue(3), 0.05f), new(1.6f, height + 0.06f * model.RandomValue(4), 0.05f), 0.03f, 0.06f);
    }, 0xB8A48C, gloss: 0.15f);
}
