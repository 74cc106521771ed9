/*
 * Builds stairs, a floor pit and its lid out of simple shapes. A method takes a ModelBuilder and
 * chains Add calls, one for each group of shapes with the same material and colour; the lambda
 * draws into a mesh, while Light and Emit attach lights and particles. Tint and Transform stay in
 * force for the shapes that follow, so they are set back before shapes that must not inherit them.
 * The floor is at y 0, and Down and FloorPit request an opening because they build below it.
 * FloorPit and FloorLid share HalfHatch, so that the lid matches the hole.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Stairs and floor hatches.</summary>
static class Stairs
{
    /// <summary>
    /// HalfHatch is half the side of the square hole. PitDepth is the level of the pit's floor,
    /// where the upper and the lower wall quads meet.
    /// </summary>
    const float HalfHatch = 1.6f, PitDepth = 4.2f;

    /// <summary>The party falls through the floor of the pit. Below it, the walls continue as far as the party sees.</summary>
    const float FallDepth = 15;

    /// <summary>Steps that lead up.</summary>
    public static void Up(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            // Boxes take a centre and half sizes. The top of a step is at 0.28 + 0.42 * step, so
            // the last one ends at 3.64, while the undersides rise by only 0.14. Steps are 0.4
            // deep but 0.36 apart, and this overlap leaves no gaps.
            for (int step = 0; step < 9; step++)
                mesh.Box(new(0, 0.14f + step * 0.28f, -1.2f - step * 0.36f), new(2.3f, 0.14f + step * 0.14f, 0.2f), 0.5f);
        }, 0xD8D0C4)
        .Light(new(0, 3.2f, -2.8f), new Vector3(0.5f, 0.75f, 1) * 4, 8);

    /// <summary>Flat steps down to a dark doorway, both visible from far away. The floor leaves a hole for them.</summary>
    public static void Down(ModelBuilder model)
    {
        // Bottom is -1.44. The last of the 12 treads lies at -1.32, one StepHeight above it, so a
        // change to the number of steps must also change the 12 here and in the loop.
        const float HalfCell = Cell.Size / 2, HalfWidth = 2.2f, StepHeight = 0.12f, StepDepth = 0.5f,
            Bottom = -12 * StepHeight, BackZ = 0.22f - HalfCell;
        // PostHeight is 1.94, the straight part of the doorway from Bottom up to the start of the
        // arch. The arch then peaks at 0.5 + 1.15 = 1.65.
        const float Radius = 1.15f, ArchStart = 0.5f, PostHeight = ArchStart - Bottom;   // of the doorway
        model.WithFloorOpening(HalfCell).Add(model.Look.Trim, mesh =>
            {
                // The loop sets the tint after step++, so step 0 keeps the base tint, step 1 gets
                // 0.72 * 0.945 = 0.68 of it and step 11 gets 0.28.
                Vector3 baseTint = mesh.Tint;
                // Alternating tones make the steps distinct; they get darker towards the bottom.
                for (int step = 0; step < 12; step++, mesh.Tint = baseTint * ((step % 2 == 0 ? 1 : 0.72f) * (1 - step * 0.055f)))
                    mesh.Box(new(0, -step * StepHeight - 0.25f, HalfCell - (step + 0.5f) * StepDepth),
                        new(HalfWidth, 0.25f, StepDepth / 2 + 0.03f), 0.5f);
                // The loop ends with the tint of a step 12 that isn't drawn, 0.34 of the base.
                // Without this line the kerbs and the door frame would be that dark.
                mesh.Tint = baseTint;
                foreach (int side in BothSides)
                    mesh.Box(new(side * (HalfWidth + 0.42f), 0.02f, 0), new(0.42f, 0.1f, HalfCell), 0.5f);
                // u runs along the frame and v across its profile. At v = 0, 1/3, 2/3 and 1 the
                // points are outer back, outer front, inner front and inner back, so three strips
                // in v give the outer side, the face and the inner side.
                mesh.Sheet(20, 3, (u, v) => FramePoint(u, 0.28f * Math.Min(1, 3 * Math.Min(v, 1 - v)), 0.3f * Math.Clamp(2 - 3 * v, 0, 1)),
                    (u, v) => new(v * 0.4f, u * 3), flipped: true);
            }, 0xD8D0C4)
            .Add(model.Look.Wall, mesh =>
            {
                // The side mirrors z as well as x. This reverses the order of the corners, so that
                // both walls face the steps.
                foreach (int side in BothSides)
                    mesh.Quad(new(side * HalfWidth, Bottom, -side * HalfCell), new(side * HalfWidth, Bottom, side * HalfCell),
                        new(side * HalfWidth, 0, side * HalfCell), new(side * HalfWidth, 0, -side * HalfCell), new(0, 0.25f), new(0.9f, 0), 8, 3);
                // Set 0.02 behind BackZ, so that the dark doorway lies in front of this wall and
                // not in the same plane.
                mesh.Quad(new(-HalfWidth, Bottom, BackZ - 0.02f), new(HalfWidth, Bottom, BackZ - 0.02f),
                    new(HalfWidth, 0.1f, BackZ - 0.02f), new(-HalfWidth, 0.1f, BackZ - 0.02f), new(0, 0.25f), new(0.7f, 0), 6, 3);
            }, 0xE8E4DC)
            .Add(Surfaces.Plain, mesh => mesh.Sheet(14, 2, (u, v) =>
            {
                // Each column starts at Bottom and ends on the arch: at x = 0 its top is 1.65, at
                // the edges 0.5. Math.Max keeps a rounding error at the edges from giving the root
                // of a negative number.
                float x = (2 * u - 1) * Radius;
                return new(x, Bottom + v * (PostHeight + Sqrt(Math.Max(0, Radius * Radius - x * x))), BackZ);
            }, (u, v) => new(u, v)), 0x010102, gloss: 0)
            .Light(new(0, 2.8f, 0), new Vector3(0.5f, 0.75f, 1) * 3, 8).Light(new(0, -0.4f, -1.4f), new Vector3(0.5f, 0.75f, 1), 5);

        // Point on the frame of the doorway: up one side, over the arch, and down the other side.
        static Vector3 FramePoint(float t, float offsetZ, float outwards)
        {
            // Walks t along the inner edge by length: two posts of 1.94 and a half circle of 3.61.
            // The angle is clamped, so it stays at 0 on the first post and at PI on the second.
            // The middle, t = 0.5, gives PI / 2, the top of the arch.
            float distance = t * (2 * PostHeight + PI * Radius), radius = Radius + outwards,
                angle = Math.Clamp((distance - PostHeight) / Radius, 0, PI);
            // Distance below the start of the arch, on whichever post the point is. On the arch
            // both terms are negative, and the Math.Max in the next line turns them into 0.
            float below = Math.Max(PostHeight - distance, distance - PostHeight - PI * Radius);
            return new(-Cos(angle) * radius, ArchStart + Sin(angle) * radius - Math.Max(0, below), BackZ + offsetZ);
        }
    }

    /// <summary>A spiral staircase with one full turn.</summary>
    public static void SpiralUp(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            const int Steps = 16;
            for (int step = 0; step < Steps; step++)
            {
                // The step is moved away from the axis first and turned around it second; the
                // other order would only spin it and leave all steps in one column. Its inner end
                // at 0.1 is hidden in the central column.
                mesh.Transform = Matrix4x4.CreateTranslation(1.05f, 0.13f + step * 0.29f, 0) * Matrix4x4.CreateRotationY(step * Tau / Steps);
                mesh.Box(Vector3.Zero, new(0.95f, 0.13f, 0.36f), 0.5f);
            }
            // Otherwise the column would stand where the last step is, not on the axis.
            mesh.Transform = Matrix4x4.Identity;
            mesh.Loft(12, 0.7f, Circle(0, 0.24f), Circle(5, 0.22f), Circle(5.01f, 0.01f));
        }, 0xE4E4E0, gloss: 0.4f)
        .Light(new(0.9f, 3.6f, 0.9f), ModelColours.Candlelight * 3.5f, 8)
        .Shadow(1.8f);

    /// <summary>A spiral staircase down into green light. It is flat, so it needs no hole in the ground.</summary>
    public static void SpiralDown(ModelBuilder model)
    {
        // A nearly flat disc at height 0.02 to 0.03. The treads above it go no lower than 0.038,
        // so the disc never covers them.
        model.Add(Surfaces.Plain, mesh => mesh.Loft(28, 1, Circle(0.02f, 2.3f), Circle(0.03f, 0.02f)), 0x03100A, gloss: 0.05f);
        model.Add(Surfaces.Rock, mesh =>
        {
            const int Steps = 12;
            Vector3 baseTint = mesh.Tint;
            for (int step = 0; step < Steps; step++)
            {
                // Steps begin 27 degrees apart and are 25.8 degrees wide, which leaves a narrow
                // joint. The outer radius shrinks from 2.25 to 1.48, which makes the flat spiral
                // look as if it descends.
                float from = step * Tau / Steps * 0.9f + PI * 0.15f, to = from + Tau / Steps * 0.86f, outerRadius = 2.25f - step * 0.07f;
                mesh.Tint = baseTint * (1 - step / (float)Steps * 0.9f);
                mesh.Quad(StepPoint(from, 0.35f), StepPoint(from, outerRadius), StepPoint(to, outerRadius), StepPoint(to, 0.35f),
                    Vector2.Zero, Vector2.One, 2, 2);
                Vector3 StepPoint(float angle, float distance) => new(Sin(angle) * distance, 0.06f - step * 0.002f, Cos(angle) * distance);
            }
            mesh.Tint = baseTint;
            for (int stone = 0; stone < 16; stone++)
            {
                // The stones are 0.88 long and stand about 0.94 apart on a radius of 2.4, where
                // they cover the edge of the disc at 2.3.
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.12f, 2.4f) * Matrix4x4.CreateRotationY(stone * Tau / 16);
                mesh.Box(Vector3.Zero, new(0.44f, 0.14f, 0.2f), 0.5f, taper: 0.92f);
            }
        }, 0xC0B8A0, gloss: 0.3f);
        model.Light(new(0, 0.8f, 0), Colours.Linear(GlassHedges.HedgeColours[0]) * 5, 9)
            .Emit(ParticleRecipes.CrystalGlow(GlassHedges.HedgeColours[0], 1.6f), new(0, 0.4f, 0));
    }

    /// <summary>A shaft with light and steam from below. The floor leaves a hole for it.</summary>
    public static void FloorPit(ModelBuilder model) => model.WithFloorOpening(HalfHatch)
        .Add(model.Look.Wall, mesh =>
        {
            for (int side = 0; side < 4; side++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(side * PI / 2);
                mesh.Quad(new(-HalfHatch, -PitDepth, -HalfHatch), new(HalfHatch, -PitDepth, -HalfHatch), new(HalfHatch, 0, -HalfHatch),
                    new(-HalfHatch, 0, -HalfHatch), new(0, 0.6f), new(0.45f, 0), 5, 6);
                // Continues the wall down to FallDepth. The texture goes on from 0.6 at the seam,
                // the value with which the quad above ends there; both use 7 units of depth per
                // repeat.
                mesh.Quad(new(-HalfHatch, -FallDepth, -HalfHatch), new(HalfHatch, -FallDepth, -HalfHatch), new(HalfHatch, -PitDepth, -HalfHatch),
                    new(-HalfHatch, -PitDepth, -HalfHatch), new(0, FallDepth / 7), new(0.45f, 0.6f), 3, 8);
            }
        }, 0xD8DCDC, gloss: 0.5f)
        .Add(model.Look.Floor, mesh => mesh.Quad(new(-HalfHatch, -PitDepth, HalfHatch), new(HalfHatch, -PitDepth, HalfHatch),
            new(HalfHatch, -PitDepth, -HalfHatch), new(-HalfHatch, -PitDepth, -HalfHatch), Vector2.Zero, new(0.5f), 4, 4), 0xE8F0F0, gloss: 0.8f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int side = 0; side < 4; side++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(side * PI / 2);
                // The inner edge at 1.59 reaches just over the rim of the hole, and the extra 0.12
                // of length closes the corners.
                mesh.Box(new(0, 0.02f, HalfHatch + 0.06f), new(HalfHatch + 0.12f, 0.03f, 0.07f));
            }
        }, ModelColours.GreyIron, gloss: 0.8f)
        .Light(new(0, -2.6f, 0), new Vector3(0.75f, 0.95f, 1) * 5, 6).Light(new(0, -7, 0), new Vector3(0.75f, 0.95f, 1) * 5, 7)
        .Emit(ParticleRecipes.Steam, new(0, -2.5f, 0));

    /// <summary>An oak lid with iron bands. Its origin is the hinge.</summary>
    public static void FloorLid(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            // Boards are 0.444 wide at a spacing of 0.452 and reach 1.578 to each side, so the lid
            // stays within the hole. Odd boards lie 0.01 lower, to make the joints visible.
            for (int board = 0; board < 7; board++)
                mesh.Box(new((board - 3) * 0.452f, 0.045f - 0.01f * (board % 2), HalfHatch), new(0.222f, 0.05f, HalfHatch - 0.02f), 0.5f);
        }, 0xB08C68, gloss: 0.35f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (float z in (float[])[0.45f, 1.6f, 2.75f])
                mesh.Box(new(0, 0.1f, z), new(HalfHatch - 0.03f, 0.014f, 0.085f));
            foreach (int side in BothSides)
            {
                for (int nail = 0; nail < 3; nail++)
                    mesh.Ball(new(side * (0.5f + nail * 0.45f), 0.12f, 1.6f), new(0.03f), 6);
                mesh.Box(new(side * 0.9f, 0.1f, 0), new(0.12f, 0.05f, 0.1f));
            }
            // Near the edge opposite the hinge, between the second and the third band. The four
            // circles trace the ring's underside, outer side and top.
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.12f, 2.35f);
            mesh.Loft(14, 1, Circle(0, 0.12f), Circle(0, 0.17f), Circle(0.03f, 0.17f), Circle(0.03f, 0.12f));   // the ring
        }, 0x6E6862, gloss: 0.8f);
}
