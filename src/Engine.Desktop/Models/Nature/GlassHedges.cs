/*
 * Builds the glass plants of the garden from many small leaves, most of them on bronze stems. A
 * hedge is made of flat sides: AddStems and AddLeaves build one side around local z = 0, and a
 * transform moves it to its place in the cell, so both must get the same transform and width.
 * AddLeaf draws a single leaf under the transform and tint that its caller has set on the mesh.
 * Positions and colours are hashed from the leaf number and a seed, which is why callers pass a
 * different seed for each side.
 */
namespace Engine.Desktop;

/// <summary>Hedges and trees of the glass garden.</summary>
static class GlassHedges
{
    const float HedgeHeight = 3.4f;
    /// <summary>
    /// The index is the hedge's variant and must agree with the cases of AddSign. Index 0 is also
    /// the colour of the fixed hedges and of most broken leaves.
    /// </summary>
    public static readonly int[] HedgeColours = [0x2FC878, 0xE0A93A, 0xD8567A];
    const int DullColour = 0x6E8480;
    static readonly Vector3 OldLeafColour = Colours.Rgb(0x2C4A54);

    /// <summary>
    /// Blocks its cell until the lamps have the same colour, then sinks into the ground. Variants: 0 green, 1 gold, 2 rose. Gaps show what is inside.
    /// </summary>
    public static void Hedge(ModelBuilder model)
    {
        const float HalfWidth = 2.55f;
        // A variant above 2 becomes rose, which matches the default case of AddSign.
        int colour = HedgeColours[Math.Clamp(model.Variant, 0, HedgeColours.Length - 1)];
        for (int side = 0; side < 4; side++)
        {
            // Moves the side outwards first and then turns it around the centre of the cell, by 0,
            // 90, 180 and 270 degrees. Local +z therefore points out of the hedge on each side.
            Matrix4x4 transform = Matrix4x4.CreateTranslation(0, 0, HalfWidth) * Matrix4x4.CreateRotationY(side * PI / 2);
            // Four seeds per variant, so that no two sides look alike: variant 1 uses 4 to 7.
            int seed = model.Variant * 4 + side;
            AddStems(model, transform, 2 * HalfWidth, seed);
            AddLeaves(model, transform, 2 * HalfWidth, 210, colour, seed, hasGap: true);
            model.Add(Surfaces.Metal, mesh =>
                {
                    mesh.Transform = transform;
                    mesh.Box(new(0, 0.1f, 0.1f), new(HalfWidth + 0.2f, 0.12f, 0.1f));
                    mesh.Box(new(0, 0.42f, 0.16f), new(0.4f, 0.42f, 0.03f), 1, taper: 0.9f);
                }, ModelColours.Bronze, gloss: 0.8f)
                .Add(Surfaces.Plain,
                    mesh => AddSign(mesh, model.Variant, Matrix4x4.CreateScale(0.3f) * Matrix4x4.CreateTranslation(0, 0.45f, 0.2f) * transform),
                    colour, gloss: 0.3f, glow: 1.6f);
        }
        // The lights stand at 3.2, outside the leaves at 2.55, so they shine on the hedge from the
        // outside.
        foreach (int side in BothSides)
            model.Light(new(side * 3.2f, 1.5f, 0), Colours.Linear(colour) * 1.2f, 5)
                .Light(new(0, 1.5f, side * 3.2f), Colours.Linear(colour) * 1.2f, 5);
    }

    static void AddStems(ModelBuilder model, Matrix4x4 transform, float width, int seed) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Transform = transform;
        for (int stem = 0; stem < 9; stem++)
        {
            // Stems stand in the middle of nine equal strips. With a width of 5.1, stem 0 is at
            // -2.27 and stem 4 at 0.
            float x = ((stem + 0.5f) / 9 - 0.5f) * width, offset = Noise.Hash(stem, seed, 3) - 0.5f;
            // Both beams use the same point at 55% of the height, so the stem bends there without
            // a break. Their z values lie between the inner leaves at -0.35 and the outer ones
            // near 0.
            mesh.Beam(new(x, 0, -0.25f), new(x + offset, HedgeHeight * 0.55f, -0.2f), 0.035f, 0.035f);
            mesh.Beam(new(x + offset, HedgeHeight * 0.55f, -0.2f), new(x - offset * 0.6f, HedgeHeight * 0.95f, -0.25f), 0.025f, 0.025f);
        }
    }, ModelColours.Bronze, gloss: 0.8f);

    /// <summary>Two layers of leaves. The inner one is brighter, because the light comes from inside.</summary>
    static void AddLeaves(ModelBuilder model, Matrix4x4 transform, float width, int count, int colour, int seed, bool hasGap, float glow = 1)
    {
        // Each layer is a separate part, because glow is set for a whole part and not for a leaf.
        foreach (bool isInner in (bool[])[true, false])
            model.Add(Surfaces.Glass, mesh =>
            {
                // Kept because the loop overwrites the tint; each leaf must start from the hedge
                // colour and not from the previous leaf.
                Vector3 baseTint = mesh.Tint;
                for (int leaf = 0; leaf < count; leaf++)
                {
                    // Each leaf owns nine numbers, so rolls must stay within 0 to 8: leaf 2 uses
                    // 18 to 26, and a roll of 9 would repeat roll 0 of the next leaf. The added 50
                    // gives the inner layer other positions.
                    float Roll(int roll) => Noise.Hash(leaf * 9 + roll, seed + (isInner ? 50 : 0), 6);
                    float x = (Roll(0) - 0.5f) * width, y = 0.1f + Roll(1) * HedgeHeight,
                        size = 0.09f + 0.11f * Roll(2), age = Noise.Hash(leaf, seed, 7);
                    // Thins out a window 2.2 wide, between heights 1.55 and 2.65. Leaves with a
                    // roll of 0.9 or more stay, so its border isn't a clean hole. Skipped leaves
                    // aren't replaced, and the side ends up with fewer than count.
                    if (hasGap && Math.Abs(x) < 1.1f && Math.Abs(y - 2.1f) < 0.55f && Roll(3) < 0.9f)
                        continue;
                    // Outer leaves are brighter at the top, because of the moonlight.
                    float relativeHeight = y / HedgeHeight, brightness = isInner ? 0.5f + 0.5f * Roll(4)
                        : 0.25f + 0.4f * Roll(4) * Roll(4) + 0.35f * relativeHeight * relativeHeight;
                    // Squaring the age keeps middle-aged leaves close to the hedge colour: an age
                    // of 0.5 blends in 19% of the old colour, an age of 1 blends in 75%.
                    mesh.Tint = Vector3.Lerp(baseTint, OldLeafColour, 0.75f * age * age) * brightness;
                    mesh.Transform = Matrix4x4.CreateFromYawPitchRoll((Roll(5) - 0.5f) * 1.5f, (Roll(6) - 0.3f) * 0.9f, Roll(7) * 5)
                        * Matrix4x4.CreateTranslation(x, y, isInner ? -0.35f : 0.08f * Roll(8)) * transform;
                    AddLeaf(mesh, size, isDetailed: !isInner);
                }
            }, colour, gloss: 1, glow * (isInner ? 0.75f : 0.1f), isTwoSided: true);
    }

    /// <summary>A leaf with a bright and a dark half. From nearby, the bright half is rounded.</summary>
    static void AddLeaf(MeshBuilder mesh, float size, bool isDetailed = true)
    {
        Vector3 baseTint = mesh.Tint, bottom = new(0, -size, 0), tip = new(0, size * 1.2f, -size * 0.3f);
        foreach (int side in BothSides)
        {
            Vector3 normal = new(side * 0.7f, 0, 1), edge = new(side * size * 0.46f, -size * 0.3f, -size * 0.12f),
                shoulder = new(side * size * 0.36f, size * 0.4f, -size * 0.2f);
            mesh.Tint = baseTint * (side > 0 ? 1.1f : 0.7f);
            AddTriangle(bottom, edge, tip);
            // The extra triangle costs geometry, so it is left out for inner leaves, the dark half
            // and distant views.
            if (isDetailed && side > 0 && mesh.ViewDistance == 0)
                AddTriangle(edge, shoulder, tip);

            // The two halves are mirror images, which reverses the order of the corners. Swapping
            // a and b for one half gives both the same winding.
            void AddTriangle(Vector3 a, Vector3 b, Vector3 c) => mesh.Blade(side > 0 ? a : b, side > 0 ? b : a, c, normal);
        }
        mesh.Tint = baseTint;
    }

    /// <summary>Symbol for a hedge colour, for players who can't tell colours apart: 0 a leaf, 1 a sun, 2 a rose. Its radius is 1.</summary>
    public static void AddSign(MeshBuilder mesh, int colour, Matrix4x4 transform)
    {
        // A diamond that is widest halfway between its ends. It is turned around the centre of the
        // sign before the sign itself is placed, and it leaves its transform on the mesh.
        void Petal(float angle, float from, float to, float halfWidth)
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(angle) * transform;
            mesh.Quad(new(0, from, 0), new(halfWidth, (from + to) / 2, 0), new(0, to, 0), new(-halfWidth, (from + to) / 2, 0),
                Vector2.Zero, Vector2.One);
        }
        switch (colour)
        {
            case 0:
                foreach (int side in BothSides)
                    Petal(side * 0.32f, -0.75f, 0.95f, 0.36f);
                break;
            // The rays start at 0.5 and the middle ends at 0.42, which leaves a ring between them
            // that keeps the sun readable.
            case 1:
                for (int ray = 0; ray < 8; ray++)
                    Petal(ray * Tau / 8, 0.5f, 1, 0.12f);
                for (int part = 0; part < 4; part++)
                    Petal(part * PI / 4, -0.42f, 0.42f, 0.42f);
                break;
            // Five petals, 72 degrees apart, around a small centre.
            default:
                for (int petal = 0; petal < 5; petal++)
                    Petal(petal * Tau / 5, 0.2f, 0.95f, 0.34f);
                Petal(0, -0.16f, 0.16f, 0.16f);
                break;
        }
    }

    /// <summary>The only hedge without light. It hides a secret door.</summary>
    public static void DullHedge(ModelBuilder model)
    {
        for (int side = 0; side < 4; side++)
        {
            // At 2.95 and with the full cell width, the sides fill the whole cell, unlike the
            // narrower coloured hedge.
            Matrix4x4 transform = Matrix4x4.CreateTranslation(0, 0, 2.95f) * Matrix4x4.CreateRotationY(side * PI / 2);
            AddStems(model, transform, Cell.Size, side);
            AddLeaves(model, transform, Cell.Size, 330, DullColour, side, hasGap: false, glow: 0.04f);
        }
    }

    /// <summary>A fixed hedge of six metres along one side of a cell.</summary>
    public static void HedgeSide(ModelBuilder model)
    {
        Matrix4x4 transform = Matrix4x4.CreateTranslation(0, 0, ModelBuilder.WallZ - 0.12f);
        AddStems(model, transform, Cell.Size, model.Variant);
        AddLeaves(model, transform, Cell.Size, 330, HedgeColours[0], model.Variant, hasGap: false);
        model.Add(Surfaces.Leaf, mesh =>   // dark background behind the leaves
        {
            mesh.Transform = transform;
            // It lies behind the inner leaves at -0.35, and it ends 0.3 below the hedge height so
            // that leaves cover its straight upper edge.
            mesh.Quad(new(-3, 0, -0.6f), new(3, 0, -0.6f), new(3, HedgeHeight - 0.3f, -0.6f),
                new(-3, HedgeHeight - 0.3f, -0.6f), new(0, 1), new(3, 0), 4, 3);
        }, 0x1E5A48, gloss: 0.4f, glow: 0.12f);
        // Odd variants have no light, so a row of alternating variants needs half as many.
        if (model.Variant % 2 == 0)
            model.Light(new(0, 1.3f, 0.35f), Colours.Linear(HedgeColours[0]) * 0.7f, 5);
    }

    /// <summary>Closes the gap where two hedge sides meet. It faces the centre of the cell.</summary>
    public static void HedgeCorner(ModelBuilder model)
    {
        // 85 leaves on 1.5 metres are about as dense as 330 on a six-metre side, so the corner
        // doesn't stand out. The added 20 gives it other leaves than a side of the same variant.
        AddLeaves(model, Matrix4x4.Identity, 1.5f, 85, HedgeColours[0], model.Variant + 20, hasGap: false);
        model.Add(Surfaces.Leaf, mesh => mesh.Quad(
            new(-0.8f, 0, -0.45f), new(0.8f, 0, -0.45f), new(0.8f, HedgeHeight - 0.3f, -0.45f), new(-0.8f, HedgeHeight - 0.3f, -0.45f),
            new(0, 1), new(0.8f, 0), 1, 3), 0x1E5A48, gloss: 0.4f, glow: 0.12f);
    }

    /// <summary>Trimmed to a point, and taller than all hedges.</summary>
    public static void Cypress(ModelBuilder model)
    {
        float height = 6 + 2.5f * model.RandomValue(1), width = 1.3f + 0.5f * model.RandomValue(2);
        model.Add(Surfaces.Glass, mesh =>
        {
            for (int leaf = 0; leaf < 240; leaf++)
            {
                // Spreads the leaves evenly over the surface of a cone, which has more room at the
                // bottom: leaf 180 of 240 is at t = 0.5, so three quarters are in the lower half.
                // The last leaf reaches 0.94, which keeps the leaf size below positive.
                float t = 1 - Sqrt(1 - leaf / 240f), angle = leaf * 2.4f;
                // Leans the leaf towards the axis to follow the slope, moves it out to the
                // surface, and then turns it around the trunk. Turning earlier would put all
                // leaves on one side.
                mesh.Transform = Matrix4x4.CreateRotationX(-0.25f)
                    * Matrix4x4.CreateTranslation(0, 0.3f + height * t, width * (1 - t) * (0.9f + 0.2f * model.RandomValue(leaf)))
                    * Matrix4x4.CreateRotationY(angle);
                mesh.Tint = Colours.Rgb(0x2FB888) * (0.2f + 0.5f * model.RandomValue(leaf, 3));
                AddLeaf(mesh, 0.42f * (1.15f - t));
            }
        }, glow: 0.35f, gloss: 1, isTwoSided: true);
    }

    /// <summary>A heap of broken glass leaves that still glow.</summary>
    public static void BrokenLeaves(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh =>
        {
            for (int leaf = 0; leaf < 150; leaf++)
            {
                // The square root spreads leaves evenly over the circle instead of crowding the
                // centre. The heap falls from 0.75 in the middle to 0.03 at a distance of 1.2.
                float distance = 1.2f * Sqrt(model.RandomValue(leaf, 1)), height = 0.75f * (1 - distance / 1.25f);
                // The test for 7 comes first, so leaves 0 and 77 are gold although 11 divides them
                // too. The part's own colour is white, so that these tints show unchanged.
                mesh.Tint = Colours.Rgb(HedgeColours[leaf % 7 == 0 ? 1 : leaf % 11 == 0 ? 2 : 0]) * (0.5f + 0.6f * model.RandomValue(leaf, 2));
                mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(leaf, 0.9f * model.RandomValue(leaf, 3) - 1.4f, leaf * 2)
                    * Matrix4x4.CreateTranslation(Sin(leaf * 2.4f) * distance, 0.05f + height * model.RandomValue(leaf, 4), Cos(leaf * 2.4f) * distance);
                mesh.Quad(new(0, -0.14f, 0), new(0.08f, 0, 0), new(0, 0.18f, 0), new(-0.08f, 0, 0), Vector2.Zero, Vector2.One);
            }
        }, 0xFFFFFF, gloss: 1, glow: 0.7f, isTwoSided: true)
        .Light(new(0, 0.9f, 0), Colours.Linear(HedgeColours[0]) * 2.5f, 5)
        .Shadow(1.3f);
}
