/*
 * Builds house fronts, a door leaf, a guard's room and a window from boxes, sheets and lofts,
 * grouped by material in chained Add calls. Porch, HouseDoor and GuardHouse share DoorHalfWidth
 * and DoorHeight, so that the separately built leaf fits the openings of the other two; change the
 * size only through these constants. The ground is at y 0 and the street lies towards positive z.
 * The variant of the model selects the paint or the number of doors. GuardHouse first fixes the
 * positions of its doors, and both its walls and its frames follow that list.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Front doors and windows of town houses, with the rooms behind them.</summary>
static class TownHouses
{
    /// <summary>High enough for a guard with a helmet.</summary>
    const float DoorHalfWidth = 0.68f, DoorHeight = 2.62f;

    /// <summary>A front door with a gable and a hall behind it, which is deep enough for a character. Placed against a wall.</summary>
    public static void Porch(ModelBuilder model)
    {
        // The front stands 0.35 before the origin and the side walls run back to -2.5. OuterX is
        // 1.08, the outer face of the side walls, to which the timber and the plinth are attached.
        const float FrontZ = 0.35f, BackZ = -2.5f, HalfWall = 0.2f, Eaves = 2.95f, OuterX = DoorHalfWidth + 2 * HalfWall;
        float halfLength = (FrontZ - BackZ) / 2, centreZ = (FrontZ + BackZ) / 2;
        // The variant is taken modulo 4, so variant 5 gets the second colour. The list must keep
        // at least four entries, and further ones are reached only if that 4 changes too.
        int[] plaster = [0xFFFFFF, 0xF0DCBC, 0xE4D0B8, 0xFFE8CC];
        model.Add(Surfaces.Plaster, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * (DoorHalfWidth + HalfWall), Eaves / 2, centreZ), new(HalfWall, Eaves / 2, halfLength), 0.2f);
                // Closes the front between the top of the door at 2.62 and the eaves at 2.95, and
                // fits exactly between the side walls.
                mesh.Box(new(0, (DoorHeight + Eaves) / 2, FrontZ - 0.1f), new(DoorHalfWidth, (Eaves - DoorHeight) / 2, 0.1f), 0.2f);
                // The width shrinks with v, so the sheet becomes a triangle from 1.08 on each side
                // at the eaves to a point at 3.8. The texture follows the real position, so the
                // plaster isn't squeezed towards the tip.
                mesh.Sheet(4, 4, (u, v) => new((2 * u - 1) * 1.08f * (1 - v), Eaves + v * 0.85f, FrontZ),
                    (u, v) => new Vector2((2 * u - 1) * 1.08f * (1 - v), -v * 0.85f) * 0.2f);
                // The visible end of the hall, well before the end of the side walls. Its front
                // face at -1.2 carries the small glowing box, so the two must move together.
                mesh.Box(new(0, 1.5f, -1.25f), new(DoorHalfWidth, 1.5f, 0.05f), 0.2f);
                mesh.Box(new(0, DoorHeight + 0.2f, centreZ), new(DoorHalfWidth, 0.04f, halfLength), 0.2f);
            }, plaster[model.Variant % 4], gloss: 0.15f)
            .Add(Surfaces.Wood, mesh =>
            {
                foreach (int side in BothSides)
                {
                    // The inner edge of the post is exactly at DoorHalfWidth, so the frame doesn't
                    // narrow the opening.
                    mesh.Box(new(side * (DoorHalfWidth + 0.09f), DoorHeight / 2, FrontZ + 0.03f), new(0.09f, DoorHeight / 2, 0.07f));
                    mesh.Box(new(side * (DoorHalfWidth + 2 * HalfWall - 0.05f), Eaves / 2, FrontZ + 0.01f), new(0.07f, Eaves / 2, 0.06f));
                    // The two beams follow the slopes of the gable and meet at 3.89, slightly
                    // above its tip at 3.8.
                    mesh.Beam(new(side * 1.3f, Eaves - 0.2f, FrontZ + 0.12f), new(0, Eaves + 0.94f, FrontZ + 0.12f), 0.05f, 0.08f);
                    mesh.Box(new(side * OuterX, 1.65f, centreZ), new(0.04f, 0.08f, halfLength));
                    // The posts stick out 0.005 further than the rail they cross, so that their
                    // outer faces don't share a plane.
                    foreach (float post in (float[])[-1.05f, FrontZ - 0.06f])
                        mesh.Box(new(side * OuterX, Eaves / 2, post), new(0.045f, Eaves / 2, 0.08f));
                }
                mesh.Box(new(0, DoorHeight + 0.08f, FrontZ + 0.04f), new(DoorHalfWidth + 0.45f, 0.09f, 0.08f));
            }, 0x8A7058, gloss: 0.15f)
            .Add(Surfaces.FieldStone, mesh =>
            {
                // The doorstep is only 0.08 high and extends from z 0.05 to 0.85, through the
                // doorway and out to the street.
                mesh.Box(new(0, 0.03f, FrontZ + 0.1f), new(0.95f, 0.05f, 0.4f), 0.25f);
                foreach (int side in BothSides)
                    mesh.Box(new(side * OuterX, 0.27f, centreZ - 0.05f), new(0.06f, 0.27f, halfLength), 0.25f);
            }, 0xC0B8B0, gloss: 0.3f)
            .Add(Surfaces.Roof, mesh => GabledRoof.Build(mesh, 1.5f, Eaves - 0.25f, Eaves + 1.02f, BackZ, FrontZ + 0.2f), gloss: 0.3f)
            .Add(Surfaces.Plain, mesh => mesh.Box(new(0.35f, 1.9f, -1.17f), new(0.07f, 0.1f, 0.03f)), 0xFFC060, gloss: 0.1f, glow: 3)
            .Light(new(0, 1.9f, -0.5f), ModelColours.LanternLight * 1.6f, 3.6f);
    }

    /// <summary>Its origin is the hinge, on the left as seen from the street.</summary>
    public static void HouseDoor(ModelBuilder model)
    {
        // The index is taken modulo the length, so colours can be added freely, though this
        // changes which variant gets which. Variant 7 gets the third one.
        int[] paints = [0x7A5A40, 0x4E6A5C, 0x6A4658, 0x4A5E7A, 0x8A6A3A];
        model.Add(Surfaces.Wood, mesh =>
            {
                // Five planks spread over the width of 1.36, from the hinge at x 0. They are 0.258
                // wide at a spacing of 0.272, which leaves joints of about 0.014.
                for (int plank = 0; plank < 5; plank++)
                {
                    // Replaces the tint for each plank, so that the planks differ although they
                    // share one paint.
                    mesh.Tint = new(0.85f + 0.3f * model.RandomValue(plank));
                    mesh.Box(new(DoorHalfWidth * (0.2f + plank * 0.4f), DoorHeight / 2, 0), new(DoorHalfWidth * 0.19f, DoorHeight / 2, 0.04f), 0.5f);
                }
                mesh.Tint = new(0.3f);   // closes the joints between the planks, and to the frame
                mesh.Box(new(DoorHalfWidth, DoorHeight / 2, 0), new(DoorHalfWidth, DoorHeight / 2, 0.02f), 0.5f);
            }, paints[model.Variant % paints.Length], gloss: 0.35f)
            .Add(Surfaces.Metal, mesh =>
            {
                // Half as thick as 0.055 against 0.04 for the planks, so one box shows on both
                // faces of the door.
                foreach (float height in (float[])[0.45f, 2.1f])
                    mesh.Box(new(0.5f, height, 0), new(0.48f, 0.04f, 0.055f));
                // One knob for each face, close to the free edge: x is 1.2 on a leaf that is 1.36
                // wide.
                mesh.Ball(new(1.2f, 1.15f, 0.07f), new(0.05f), 8);
                mesh.Ball(new(1.2f, 1.15f, -0.07f), new(0.05f), 8);
            }, 0x5A5650, gloss: 0.85f)
            .Add(Surfaces.Plain, mesh => mesh.Box(new(DoorHalfWidth, 1.95f, 0), new(0.13f, 0.13f, 0.046f)), 0xFFA848, gloss: 0.4f, glow: 0.9f);
    }

    /// <summary>A guard's room, as large as a cell. Variant 1 has two doors side by side.</summary>
    public static void GuardHouse(ModelBuilder model)
    {
        const float HalfSize = 2.8f, HalfWall = 0.14f, Eaves = 3.3f;
        // The front wall is built from left to right, so the positions must be in ascending order
        // and at least one door width, 1.36, apart. Variants other than 1 get a single door in the
        // middle.
        float[] doors = model.Variant == 1 ? [-1.25f, 1.25f] : [0];
        model.Add(Surfaces.FieldStone, mesh =>
            {
                mesh.Box(new(0, Eaves / 2, -HalfSize + HalfWall), new(HalfSize, Eaves / 2, HalfWall), 0.25f);
                foreach (int side in BothSides)
                    // Between the front and the back wall.
                    mesh.Box(new(side * (HalfSize - HalfWall), Eaves / 2, 0), new(HalfWall, Eaves / 2, HalfSize - 2 * HalfWall), 0.25f);
                // The left edge of the next piece of wall. With doors at -1.25 and 1.25, the
                // pillars go from -2.8 to -1.93, from -0.57 to 0.57 and from 1.93 to 2.8.
                float from = -HalfSize;
                foreach (float door in doors)
                {
                    AddPillar(from, door - DoorHalfWidth);
                    mesh.Box(new(door, (DoorHeight + Eaves) / 2, HalfSize - HalfWall), new(DoorHalfWidth, (Eaves - DoorHeight) / 2, HalfWall), 0.25f);
                    from = door + DoorHalfWidth;
                }
                // The loop only builds the wall to the left of a door, so the piece after the last
                // door is added here.
                AddPillar(from, HalfSize);
                // One gable for the front and one for the back. The side mirrors x together with
                // z, which amounts to a half turn, so both triangles face outwards.
                foreach (int side in BothSides)
                    mesh.Sheet(6, 4, (u, v) => new((2 * u - 1) * side * HalfSize * (1 - v), Eaves + v * 1.9f, side * HalfSize),
                        (u, v) => new((2 * u - 1) * HalfSize * (1 - v) * 0.25f, -v * 1.9f * 0.25f));   // continues the rows of stones below

                // Turns the left and right edges into the centre and half width that Box expects.
                // The right edge must not be smaller than the left.
                void AddPillar(float left, float right) =>
                    mesh.Box(new((left + right) / 2, Eaves / 2, HalfSize - HalfWall), new((right - left) / 2, Eaves / 2, HalfWall), 0.25f);
            }, 0xC0B8AC, gloss: 0.15f)
            .Add(Surfaces.Wood, mesh =>
            {
                foreach (float door in doors)
                {
                    foreach (int side in BothSides)
                        mesh.Box(new(door + side * (DoorHalfWidth + 0.08f), DoorHeight / 2, HalfSize), new(0.08f, DoorHeight / 2, 0.06f));
                    mesh.Box(new(door, DoorHeight + 0.08f, HalfSize), new(DoorHalfWidth + 0.16f, 0.09f, 0.07f));
                }
                // A ceiling at 2.9, above the door frames and below the eaves, which hides the
                // inside of the roof.
                mesh.Box(new(0, 2.9f, 0), new(HalfSize - HalfWall, 0.07f, HalfSize - HalfWall), 0.5f);
                mesh.Box(new(-1.6f, 0.85f, -1.4f), new(0.6f, 0.04f, 0.4f));   // a table
                // Two panels serve as legs. They end at 0.84, inside the table top that starts at
                // 0.81.
                foreach (int side in BothSides)
                    mesh.Box(new(-1.6f + side * 0.5f, 0.42f, -1.4f), new(0.05f, 0.42f, 0.32f));
                mesh.Box(new(0.3f, 1.9f, -HalfSize + 0.32f), new(0.8f, 0.06f, 0.03f));   // four hooks
            }, 0x8A7058, gloss: 0.2f)
            .Add(Surfaces.Metal, mesh =>
            {
                // Moves the axis of the loft to the corner, as circles are centred on it. The
                // ember box and the smoke repeat this position in room coordinates, so all three
                // must be changed together.
                mesh.Transform = Matrix4x4.CreateTranslation(1.9f, 0, -1.9f);
                // A single outline from the ground up: the belly of the stove with radius 0.38,
                // its shoulder, and then the pipe, which ends in the ceiling.
                mesh.Loft(14, 1,
                    Circle(0.1f, 0.3f), Circle(0.2f, 0.38f), Circle(0.95f, 0.38f), Circle(1.05f, 0.3f), Circle(1.08f, 0.12f), Circle(2.9f, 0.1f));
                // The hooks are given in room coordinates, so the offset of the stove must not
                // apply to them.
                mesh.Transform = Matrix4x4.Identity;
                for (int hook = 0; hook < 4; hook++)
                    mesh.Beam(new(-0.3f + hook * 0.4f, 1.88f, -HalfSize + 0.35f), new(-0.3f + hook * 0.4f, 1.78f, -HalfSize + 0.48f), 0.015f, 0.02f);
            }, 0x4A4642, gloss: 0.6f)
            .Add(Surfaces.Ember, mesh => mesh.Box(new(1.9f, 0.5f, -1.53f), new(0.14f, 0.1f, 0.03f)), 0xFF8040, gloss: 0.1f, glow: 1.2f)
            .Add(Surfaces.Roof,
                mesh => GabledRoof.Build(mesh, HalfSize + 0.4f, Eaves - 0.2f, Eaves + 2.0f, -HalfSize - 0.25f, HalfSize + 0.35f), 0xC0C8D0, gloss: 0.3f)
            .Light(new(0.6f, 2.2f, 0.2f), ModelColours.LanternLight * 6, 6)
            .Emit(ParticleRecipes.ChimneySmoke, new(1.9f, Eaves + 1.6f, -1.9f));
    }

    /// <summary>A lit window with a shelf in front of it. It covers the wall behind it.</summary>
    public static void WindowSill(ModelBuilder model) => model
        .Add(Surfaces.Plaster, mesh => mesh.Box(new(0, 1.75f, -0.75f), new(1.15f, 1.75f, 0.6f), 0.2f), 0xF0DCBC, gloss: 0.15f)
        .Add(Surfaces.FieldStone, mesh => mesh.Box(new(0, 0.27f, -0.75f), new(1.19f, 0.27f, 0.62f), 0.25f), 0xC0B8B0, gloss: 0.3f)
        .Add(Surfaces.Wood, mesh =>
        {
            // The shelf is centred on the origin, and the house wall is behind it with its face at
            // z -0.15. The shelf reaches back to -0.26, so no gap shows between them.
            mesh.Box(new(0, 1.16f, 0), new(0.75f, 0.04f, 0.26f), 0.5f);
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 1.08f, 1.75f, -0.16f), new(0.08f, 1.75f, 0.05f), 0.5f);
                mesh.Box(new(side * 1.15f, 1.75f, -0.75f), new(0.04f, 0.08f, 0.6f), 0.5f);
                mesh.Box(new(side * 0.52f, 1.75f, -0.12f), new(0.05f, 0.58f, 0.06f), 0.5f);
                // A brace from the underside of the shelf, at 1.12, down and back to the face of
                // the wall.
                mesh.Beam(new(side * 0.5f, 1.12f, 0.12f), new(side * 0.5f, 0.86f, -0.14f), 0.035f, 0.04f);
                // The shutters begin at 0.57, exactly where the window frame ends.
                mesh.Box(new(side * 0.82f, 1.75f, -0.08f), new(0.25f, 0.56f, 0.025f), 0.5f);
            }
            // The crossbar, the top of the frame and, above 3, a wide beam below the roof. The
            // shelf serves as the bottom of the frame.
            foreach (float height in (float[])[1.75f, 2.33f, 3.42f])
                mesh.Box(new(0, height, -0.12f), new(height > 3 ? 1.15f : 0.5f, 0.04f, 0.06f), 0.5f);
        }, 0x9A7A5C, gloss: 0.2f)
        .Add(Surfaces.Roof,
            mesh => mesh.Sheet(8, 3, (u, v) => new((2 * u - 1) * 1.35f, 3.45f + 0.55f * v, 0.25f - 1.1f * v), (u, v) => new(u * 2, v)), gloss: 0.3f)
        .Add(Surfaces.Window, mesh => mesh.Box(new(0, 1.75f, -0.14f), new(0.48f, 0.56f, 0.02f)), 0xFF9C3A, gloss: 0.6f, glow: 1.1f)
        .Light(new(0, 1.8f, 0.7f), ModelColours.LanternLight * 2.4f, 5);
}
