/*
 * Builds gates and passages as static geometry: the methods hand a ModelBuilder closures that fill
 * one mesh per surface, along with a tint and a gloss. Y points up, x = 0 is the middle of the
 * passage and z runs through it. No state is kept between calls, so the gates are independent of
 * each other. RockGate, TownGate and GiantGate end with Door.BuildDoorway, and the last two cut
 * their walls to Door.WallOpening so that the doorway fits. Inside a closure, mesh.Transform stays
 * in force until it is set again, which makes the order of statements matter.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Gates and other passages.</summary>
static class Gates
{
    /// <summary>
    /// Kept as linear light because LastGate and AddLamp multiply it by a brightness, and such
    /// scaling is proportional only for linear values.
    /// </summary>
    static readonly Vector3 LampLight = Colours.Linear(0xFFD08A);

    /// <summary>Bars that rise into the ceiling.</summary>
    public static void IronGate(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        // Nine bars stand 0.33 apart, from x = -1.32 to 1.32. Asking the doorway for its height at
        // the x of the bar lets the tops follow the shape of the opening.
        for (int bar = -4; bar <= 4; bar++)
        {
            float x = bar * 0.33f, height = Door.Doorway.TopAt(x);
            mesh.Transform = Matrix4x4.CreateTranslation(x, 0, 0);
            // The rings run from bottom to top. The radius grows from 0.005 to 0.045 over the
            // first 0.14, which makes a spike, and the last ring closes the upper end.
            mesh.Loft(6, 1, Circle(0, 0.005f), Circle(0.14f, 0.045f), Circle(height, 0.04f), Circle(height + 0.01f, 0.01f));
        }
        // Without this reset the cross bars would be shifted by the transform of the last bar,
        // 1.32 to the right.
        mesh.Transform = Matrix4x4.Identity;
        // Half sizes of 1.42 and 0.055 carry the cross bars 0.1 past the outer bars and enclose
        // the bar radius of 0.045.
        foreach (float y in (float[])[0.5f, 1.4f, 2.3f])
            mesh.Box(new(0, y, 0), new(1.42f, 0.05f, 0.055f));
    }, 0x5E5A58, gloss: 0.8f);

    /// <summary>A passage between rocks, with or without a door.</summary>
    public static void RockGate(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            // The number made from variant, side and offset differs for the same rock on the two
            // sides and between variants: the first right rock of variant 2 gets 2 * 7 + 1 = 15,
            // the left one 13. The z offsets of the next two rocks change sign with the side, so
            // the passage is not a mirror image.
            foreach (int side in BothSides)
            {
                mesh.Rock(new(side * 2.45f, 1.3f, 0), new(1.0f, 2.5f, 1.1f), model.Variant * 7 + side, 14);
                mesh.Rock(new(side * 3.6f, 0.8f, 0.5f * side), new(1.2f, 2.1f, 1.3f), model.Variant * 7 + side + 2, 12);
                mesh.Rock(new(side * 4.6f, 0.3f, -0.3f * side), new(1.2f, 1.4f, 1.2f), model.Variant * 7 + side + 4, 11);
                mesh.Rock(new(side * 2.6f, 0.1f, 1.3f), new(0.5f, 0.45f, 0.4f), model.Variant * 7 + side + 6, 8);
            }
            // The lintel has its centre at 4.15 and a half height of 0.75, so it starts near 3.4
            // and overlaps the inner rocks, which reach about 1.3 + 2.5 = 3.8.
            mesh.Rock(new(0.1f, 4.15f, 0), new(3.2f, 0.75f, 1.2f), model.Variant * 7 + 9, 16);
        }, 0xA4A8A0, gloss: 0.2f);
        Door.BuildDoorway(model);
    }

    /// <summary>A doorway in a fence of pointed logs.</summary>
    public static void PalisadeGate(ModelBuilder model) => model
        .Add(Surfaces.Bark, mesh =>
        {
            // Logs are 0.385 apart with a radius of 0.19, so neighbours almost touch. The first
            // log is thicker and overlaps the second, which leaves no gap beside the frame.
            foreach (int side in BothSides)
                for (int log = 0; log < 9; log++)
                {
                    // The first log touches the door.
                    float height = log == 0 ? 4.9f : 3.3f + 0.4f * model.RandomValue(log, side), thickness = log == 0 ? 0.32f : 0.19f;
                    // The foot lies 0.2 below the ground. Adding 3 to the side gives 2 or 4 as the
                    // second argument, so the depth is drawn from other random values than the
                    // height, which uses -1 or 1.
                    mesh.Transform = Matrix4x4.CreateTranslation(side * (1.75f + log * 0.385f), -0.2f, 0.1f * model.RandomValue(log, side + 3));
                    mesh.Loft(9, 0.5f, Circle(0, thickness), Circle(height, thickness * 0.92f), Circle(height + 0.45f, 0.01f));
                }
        }, 0xC8B8A4, gloss: 0.15f)
        .Add(Surfaces.Wood, mesh =>
        {
            // Both cross beams reach past the outer edge of the first logs, 1.75 + 0.32 = 2.07, so
            // their ends do not hang free.
            mesh.Box(new(0, 3.95f, 0), new(2.3f, 0.16f, 0.16f));
            mesh.Box(new(0, 4.35f, 0), new(2.1f, 0.11f, 0.12f));
            foreach (int side in BothSides)
            {
                // The brace starts on the axis of the first log and ends at 3.85, just inside the
                // lower beam, whose underside is at 3.79.
                mesh.Beam(new(side * 1.75f, 2.9f, 0), new(side * 0.95f, 3.85f, 0), 0.08f, 0.09f);
                // These rails span x = 1.7 to 5.1 and so cover the log axes from 1.75 to 4.83.
                // They are partly sunk into the backs of the logs.
                foreach (float height in (float[])[1, 2.5f])
                    mesh.Box(new(side * 3.4f, height, -0.17f), new(1.7f, 0.09f, 0.07f));
            }
        }, 0xA08468, gloss: 0.15f);

    /// <summary>Two short towers and a wall between them, with a doorway. It fills its cell.</summary>
    public static void TownGate(ModelBuilder model)
    {
        const float Top = 4.9f;
        // Builds one face of the wall. It is added twice, the second time turned by half a circle,
        // so the gate can be seen from both sides.
        void BuildFace(MeshBuilder mesh)
        {
            // A section takes its lower edge as a function of x. The wall is split at the sides of
            // the opening because that edge jumps there from the ground to the top of the opening.
            void AddSection(float from, float to, Func<float, float> bottom) =>
                DungeonBuilder.AddWall(mesh, 0, from, to, bottom, _ => Top, DetailLevel.Coarse, z: Door.WallFace);
            // The outer sections end at 2.4, inside the towers, whose shafts begin at about 2.95 -
            // 1.0 = 1.95. This hides the ends of the wall.
            AddSection(-2.4f, -Door.WallOpening.HalfWidth, _ => 0);
            AddSection(-Door.WallOpening.HalfWidth, Door.WallOpening.HalfWidth, Door.WallOpening.TopAt);
            AddSection(Door.WallOpening.HalfWidth, 2.4f, _ => 0);
        }
        model.Add(Surfaces.FieldStone, BuildFace, 0xD0C8BC, gloss: 0.15f)
            .Add(Surfaces.FieldStone, BuildFace, 0xD0C8BC, gloss: 0.15f, yaw: PI)
            .Add(Surfaces.FieldStone, mesh =>
            {
                mesh.Box(new(0, Top, 0), new(2.4f, 0.12f, 0.5f), 0.25f);
                // The merlons start at 4.9 + 0.42 - 0.34 = 4.98, slightly below the top of the
                // slab at 5.02, so no gap can show.
                for (int merlon = -2; merlon <= 2; merlon++)
                    mesh.Box(new(merlon * 0.78f, Top + 0.42f, 0), new(0.24f, 0.34f, 0.36f), 0.25f);
                foreach (int side in BothSides)
                {
                    // Set after the slab and the merlons, which are given in coordinates of the
                    // whole gate and must not move with a tower.
                    mesh.Transform = Matrix4x4.CreateTranslation(side * 2.95f, 0, 0);
                    mesh.Loft(18, 0.6f, Circle(-0.2f, 1.25f), Circle(0.5f, 1.2f), Circle(0.62f, 1.08f),
                        Circle(5.6f, 1.0f), Circle(5.75f, 1.2f), Circle(6.2f, 1.22f), Circle(6.21f, 0.1f));
                }
            }, 0xC4BCB0, gloss: 0.15f)
            .Add(Surfaces.Roof, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Transform = Matrix4x4.CreateTranslation(side * 2.95f, 0, 0);
                    // The first two rings share the height 6.1 but have radii 0.1 and 1.5, which
                    // gives a flat underside to the eaves. It lies below the top of the tower at
                    // 6.2, so the roof encloses the rim.
                    mesh.Loft(18, 1, Circle(6.1f, 0.1f), Circle(6.1f, 1.5f), Circle(6.15f, 1.5f), Circle(7.2f, 0.75f), Circle(8.6f, 0.02f));
                }
            }, 0xA8B4C8, gloss: 0.3f)
            .Add(Surfaces.Window, mesh =>
            {
                // The shaft has narrowed to a radius of about 1.02 at this height, so panes at z =
                // 1.02 are half sunk and stand out by about 0.05.
                foreach (int side in BothSides)
                    foreach (int face in BothSides)
                        mesh.Box(new(side * 2.8f, 4.1f, face * 1.02f), new(0.1f, 0.28f, 0.05f));
            }, 0xFFA040, gloss: 0.3f, glow: 1.1f);
        Door.BuildDoorway(model);
    }

    /// <summary>Two pillars and a slab. The space between them is walled up, except for a doorway of normal size.</summary>
    public static void GiantGate(ModelBuilder model)
    {
        const float PillarHeight = 4.5f;
        // Works like the wall of TownGate, but the outer sections run to the edges of the cell and
        // the upper edge is the top of the pillars. It is also added twice, for the two directions
        // of view.
        void BuildFilling(MeshBuilder mesh)
        {
            DungeonBuilder.AddWall(mesh, 0, -Cell.Size / 2, -Door.WallOpening.HalfWidth, _ => 0, _ => PillarHeight, DetailLevel.Coarse, z: Door.WallFace);
            DungeonBuilder.AddWall(mesh, 0, -Door.WallOpening.HalfWidth, Door.WallOpening.HalfWidth, Door.WallOpening.TopAt,
                _ => PillarHeight, DetailLevel.Coarse, z: Door.WallFace);
            DungeonBuilder.AddWall(mesh, 0, Door.WallOpening.HalfWidth, Cell.Size / 2, _ => 0, _ => PillarHeight, DetailLevel.Coarse, z: Door.WallFace);
        }
        model.Add(Surfaces.FieldStone, BuildFilling, ModelColours.GiantStone, gloss: 0.2f)
            .Add(Surfaces.FieldStone, BuildFilling, ModelColours.GiantStone, gloss: 0.2f, yaw: PI)
            .Add(Surfaces.Rock, mesh =>
            {
                // Three blocks of 1.5 make up a pillar, with centres at 0.75, 2.25 and 3.75.
                // Taking 0.02 off the half height leaves joints of 0.04, and the random shift in x
                // sets the blocks slightly out of line.
                foreach (int side in BothSides)
                    for (int block = 0; block < 3; block++)
                        mesh.Box(new(side * (2.75f + 0.12f * model.RandomValue(side, block)), (block + 0.5f) * PillarHeight / 3, 0),
                            new(0.62f, PillarHeight / 6 - 0.02f, 0.85f), 0.3f, taper: 0.985f);
                // Centre and half height differ by exactly PillarHeight, so the slab rests on the
                // pillars. Change both 0.6 values together.
                mesh.Box(new(0.1f, PillarHeight + 0.6f, 0), new(3.7f, 0.6f, 0.95f), 0.3f, taper: 0.97f);
            }, 0xA8A096, gloss: 0.2f);
        Door.BuildDoorway(model);
    }

    /// <summary>Two plain towers and a door of black iron without handles.</summary>
    public static void LastGate(ModelBuilder model)
    {
        // The inner faces of the towers are at 6.6 - 3.1 = 3.5, which leaves 0.3 beside a door of
        // half width 3.2. The steps below rely on this width too.
        const float TowerX = 6.6f, TowerHeight = 26, DoorHeight = 14, DoorHalfWidth = 3.2f;
        model.Add(Surfaces.FieldStone, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * TowerX, TowerHeight / 2, -2), new(3.1f, TowerHeight / 2, 3.1f), 0.14f, taper: 0.93f);
                    mesh.Box(new(side * TowerX, TowerHeight + 0.5f, -2), new(3.3f, 0.6f, 3.3f), 0.14f);
                    // The merlons stand along the front edge: 0.8 + 0.5 = 1.3 is also where the
                    // slab beneath them ends, at -2 + 3.3.
                    for (int merlon = -1; merlon <= 1; merlon++)
                        mesh.Box(new(side * TowerX + merlon * 2.1f, TowerHeight + 1.6f, 0.8f), new(0.6f, 0.6f, 0.5f), 0.14f);
                }
                // The lintel begins 0.2 below the top of the door and reaches 0.7 into both
                // towers, which covers the seams.
                mesh.Box(new(0, DoorHeight + 2, -2.2f), new(4.2f, 2.2f, 1.6f), 0.14f);
            }, 0xD8D4D0, gloss: 0.2f)
            .Add(Surfaces.Metal, mesh =>
            {
                // A leaf runs from x = 0.02 to 3.18. The gap of 0.04 in the middle is filled by
                // the glowing strip added further down.
                foreach (int side in BothSides)
                    mesh.Box(new(side * DoorHalfWidth / 2, DoorHeight / 2, -1.6f), new(DoorHalfWidth / 2 - 0.02f, DoorHeight / 2, 0.16f), 0.3f);
            }, 0x1C1A1A, gloss: 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                foreach (int side in BothSides)
                {
                    // The posts sit on the front of the leaf at z = -1.44 with their backs
                    // slightly inside it, so the side towards -z is marked as hidden.
                    foreach (float post in (float[])[0.26f, 1.6f, 2.94f])
                        mesh.Box(new(side * post, DoorHeight / 2, -1.4f), new(0.2f, DoorHeight / 2, 0.06f), 0.3f, hiddenSide: new(0, 0, -1));
                    for (int band = 0; band < 7; band++)
                        mesh.Box(new(side * DoorHalfWidth / 2, 1 + band * 2, -1.36f), new(DoorHalfWidth / 2 - 0.05f, 0.2f, 0.08f),
                            0.3f, hiddenSide: new(0, 0, -1));
                    // Bolts sit where posts and bands cross: the remainder picks one of three
                    // posts and the quotient one of seven bands. Bolt 7 gives x = 0.26 + 1.34 =
                    // 1.6 and y = 1 + 2 * 2 = 5. A change to posts or bands must be repeated here.
                    for (int bolt = 0; bolt < 21; bolt++)
                        mesh.Ball(new(side * (0.26f + bolt % 3 * 1.34f), 1 + bolt / 3 * 2, -1.28f), new(0.12f, 0.12f, 0.09f), 6);
                }
            }, 0x38302C, gloss: 0.7f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int step = 0; step < 4; step++)
                {
                    // Front edge of the step. The box below extends from z = -1.7 to this value,
                    // so the slabs share their back edge and become shorter upwards: step 0 ends
                    // at 1.3, step 3 at -0.65.
                    float front = 1.3f - step * 0.65f;
                    mesh.Box(new(0, 0.065f + step * 0.13f, front / 2 - 0.85f), new(DoorHalfWidth + 0.24f, 0.065f, front / 2 + 0.85f), 0.3f, taper: 0.99f);
                }
            }, 0xA49C90, gloss: 0.2f)
            // Light between the two leaves of the door.
            .Add(Surfaces.Plain, mesh => mesh.Box(new(0, DoorHeight / 2, -1.45f), new(0.02f, DoorHeight / 2, 0.12f)), 0xFFA850, glow: 0.9f)
            .Light(new(0, 1.1f, 0.7f), LampLight * 5, 7);
        // The lamp reaches about 1.32 * 0.55 = 0.73 below its position, which puts its floor on
        // the lintel, whose top is at 18.2.
        AddLamp(model, new(0, DoorHeight + 4.9f, -1.2f), 0.55f);
        foreach (int side in BothSides)
            AddLamp(model, new(side * 3.5f, 3.5f, 1.5f), 0.26f);
    }

    /// <summary>
    /// Proportions are multiples of size, measured from the centre of the lamp. The meshes are
    /// moved by the position argument, whereas particles and light get the position added directly.
    /// Brightness grows with the square of size and the last light argument linearly: 0.55 gives
    /// about 9.1 and 18, 0.26 about 2 and 8.6.
    /// </summary>
    static void AddLamp(ModelBuilder model, Vector3 position, float size) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, size * 1.5f, 0), new(size * 1.1f, size * 0.15f, size * 1.1f), 1, taper: 0.4f);
            mesh.Box(new(0, -size * 1.2f, 0), new(size, size * 0.12f, size));
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(x * size * 0.85f, 0, z * size * 0.85f), new(size * 0.08f, size * 1.3f, size * 0.08f));
        }, 0x3A3632, gloss: 0.7f, position: position)
        .Add(Surfaces.Plain, mesh => Lanterns.BuildPanes(mesh, size * 0.8f, size * 1.15f, 0), 0xFFC060, gloss: 0.1f, glow: 4, position: position)
        .Emit(ParticleRecipes.LampGlow, position).Emit(ParticleRecipes.LampGlow, position + new Vector3(0, size, 0))
        .Light(position + new Vector3(0, 0, 2), LampLight * (30 * size * size), 33 * size);

    /// <summary>Barred gate through which the opponents enter, with claw marks.</summary>
    public static void ArenaGate(ModelBuilder model)
    {
        const float HalfWidth = 1.7f, Height = 3.4f;
        model.Add(model.Look.Trim, mesh =>
        {
            // The inner faces of the posts lie exactly at HalfWidth, so the opening keeps its
            // width if the 0.3 values change together.
            foreach (int side in BothSides)
                mesh.Box(new(side * (HalfWidth + 0.3f), Height / 2, ModelBuilder.WallZ + 0.3f), new(0.3f, Height / 2, 0.3f), 0.5f);
            mesh.Box(new(0, Height + 0.3f, ModelBuilder.WallZ + 0.3f), new(HalfWidth + 0.75f, 0.3f, 0.36f), 0.5f);
        }, 0xE0DAD0, gloss: 0.35f);
        // A nearly black plate stands in for the depth behind the bars. It starts 0.01 in front of
        // the wall, so the two surfaces do not coincide and flicker.
        model.Add(Surfaces.Plain, mesh => mesh.Box(new(0, Height / 2, ModelBuilder.WallZ + 0.03f), new(HalfWidth, Height / 2, 0.02f)), 0x060506, gloss: 0);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int bar = -4; bar <= 4; bar++)
                mesh.Box(new(bar * 0.38f, Height / 2, ModelBuilder.WallZ + 0.2f), new(0.06f, Height / 2, 0.06f));
            for (int bar = 0; bar < 4; bar++)
                mesh.Box(new(0, 0.45f + bar * 0.85f, ModelBuilder.WallZ + 0.2f), new(HalfWidth, 0.055f, 0.075f));
        }, 0x5A5652, gloss: 0.8f);
        model.Add(Surfaces.Plain, mesh =>
        {
            // The marks lie 0.005 in front of the right post, whose face is at WallZ + 0.6. They
            // must stay within its width, x = 1.7 to 2.3.
            for (int claw = 0; claw < 4; claw++)
                mesh.Beam(new(HalfWidth + 0.12f + claw * 0.11f, 2.5f, ModelBuilder.WallZ + 0.605f),
                    new(HalfWidth + 0.05f + claw * 0.13f, 1.5f, ModelBuilder.WallZ + 0.605f), 0.025f, 0.01f);
        }, 0x2A2624, gloss: 0);
    }

    /// <summary>Two bronze lilies that have grown together.</summary>
    public static void GardenGate(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 1.9f, 0.3f, 0), new(0.32f, 0.3f, 0.32f), 1, taper: 0.85f);
                mesh.Beam(new(side * 1.9f, 0.5f, 0), new(side * 1.8f, 3, 0), 0.1f, 0.1f);
                // A segment covers 1.1 steps, so it overlaps the next and closes the bend. The
                // last one ends at 8.1 / 8, just past the middle, where it crosses its
                // counterpart.
                for (int segment = 0; segment < 8; segment++)
                    mesh.Beam(ArchPoint(segment / 8f, side), ArchPoint((segment + 1.1f) / 8, side), 0.08f, 0.08f);
                for (int bar = 0; bar < 5; bar++)   // the wings stand open
                    mesh.Beam(new(side * (1.85f + bar * 0.04f), 0.2f, -0.25f - bar * 0.32f),
                        new(side * (1.85f + bar * 0.04f), 2.2f + 0.25f * Sin(bar), -0.25f - bar * 0.32f), 0.03f, 0.03f);
                foreach (float y in (float[])[0.35f, 1.9f])
                    mesh.Beam(new(side * 1.85f, y, -0.1f), new(side * 2.02f, y, -1.65f), 0.03f, 0.04f);
            }
        }, ModelColours.Bronze, gloss: 0.85f);
        model.Add(Surfaces.Glass, mesh =>
        {
            // Even leaves go to the left half and odd ones to the right, while the height along
            // the arch rises with the number: leaf 3 lands on the right at t = 3 / 26.
            for (int leaf = 0; leaf < 26; leaf++)
            {
                int side = leaf % 2 * 2 - 1;
                // The rotation comes first and turns the leaf around its own origin. In the
                // opposite order, the leaf would swing around the origin of the gate.
                mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(leaf, 0.4f, leaf * 2.4f) * Matrix4x4.CreateTranslation(ArchPoint(leaf / 26f, side));
                mesh.Quad(new(0, -0.1f, 0), new(0.12f, 0.08f, 0), new(0, 0.34f, 0), new(-0.12f, 0.08f, 0), Vector2.Zero, Vector2.One);
            }
        }, GlassHedges.HedgeColours[0], gloss: 1, glow: 0.9f, isTwoSided: true);
        model.Light(new(0, 3, 0.5f), Colours.Linear(GlassHedges.HedgeColours[0]) * 3, 7);

        // Quarter of an ellipse from the top of the stem, (1.8, 3) at t = 0, to the crown, (0,
        // 4.1) at t = 1. Halfway it gives about (1.27, 3.78).
        static Vector3 ArchPoint(float t, int side) => new(side * 1.8f * Cos(t * PI / 2), 3 + 1.1f * Sin(t * PI / 2), 0);
    }

    /// <summary>A frame that is too narrow for large creatures, with scratches at the height of their shoulders.</summary>
    public static void NarrowFrame(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            // The inner faces at 1.14 - 0.44 = 0.7 leave a passage 1.4 wide.
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.14f, 1.45f, 0), new(0.44f, 1.45f, 0.14f), 0.5f);
            mesh.Box(new(0, 3.26f, 0), new(1.58f, 0.32f, 0.16f), 0.5f);
        }, 0xD0C8C0, gloss: 0.3f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int scratch = 0; scratch < 26; scratch++)
            {
                // The remainder alternates between -1 and 1, which spreads the scratches over both
                // posts. Height, distance and tilt use different arguments and therefore separate
                // random values. With 0.5 for the first two, a scratch starts at y = 2 and x =
                // 0.865 and runs outwards, 0.005 in front of the frame.
                float side = scratch % 2 * 2 - 1, y = 1.75f + 0.5f * model.RandomValue(scratch), x = side * (0.74f + 0.25f * model.RandomValue(scratch, 1));
                mesh.Beam(new(x, y, 0.145f), new(x + side * 0.22f, y + 0.07f * (model.RandomValue(scratch, 2) - 0.5f), 0.145f), 0.009f, 0.004f);
            }
        }, 0xF0E8DC, gloss: 0, glow: 0.08f);
}
