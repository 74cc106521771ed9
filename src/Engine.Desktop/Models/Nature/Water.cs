/*
 * Builds water models: brook, river and its bank, a pool with rising threads, a curtain and a
 * trickle on a wall. Surfaces are sheets whose points come from a function of u and v, with small
 * sine waves for ripples. Local functions such as CentreZ and EdgeOffset describe a shoreline
 * once, so that water, stones and grass follow the same line. RisingWater and Curtain share
 * AddThread, and together with Trickle they share the RisingDrops recipe.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Rivers, pools and running water.</summary>
static class Water
{
    const int Blue = 0x2A78FF, Bright = 0x9CCBFF, ThreadColour = 0x74ACF0;

    /// <summary>A stream that flows through a cell from west (positive x) to east. From variant 3 on, it rises in this cell, between stones.</summary>
    public static void Brook(ModelBuilder model)
    {
        const float HalfLength = 3, SpringX = 2.2f, DistanceToFullWidth = 1.8f;
        bool isSpring = model.Variant >= 3;
        // Centre line of the stream. It is almost 0 at x = -3 and x = 3, so streams in
        // neighbouring cells meet.
        float CentreZ(float x) => 0.35f * Sin(x * 1.05f);
        // Share of the full width. The root gives the spring a round end: 0 at x = 2.2, half at
        // 1.75 and full from 0.4 on. The clamp also keeps the root from getting a negative number.
        float Width(float x) => isSpring ? Sqrt(Math.Clamp((SpringX - x) / DistanceToFullWidth, 0, 1)) : 1;
        model.Add(Surfaces.Water, mesh => mesh.Sheet(16, 5, (u, v) =>
            {
                float x = float.Lerp(-HalfLength, isSpring ? SpringX : HalfLength, u);
                // z falls as v grows, while x grows with u. The other level sheets here do the
                // same; reversing only one of them would turn the surface over.
                return new(x, 0.045f + 0.008f * Sin(u * 40 + v * 9), CentreZ(x) + (1 - 2 * v) * (0.75f + 0.12f * Sin(x * 2.3f)) * Width(x));
            }, (u, v) => new(u * 3, v)), 0xFFFFFF, gloss: 1)
            .Emit(ParticleRecipes.Glitter, new(0, 0.07f, 0))
            .Add(Surfaces.Rock, mesh =>
            {
                for (int stone = 0; stone < 16; stone++)
                {
                    float x = (model.RandomValue(stone) - 0.5f) * 5.8f, size = 0.09f + 0.16f * model.RandomValue(stone, 1);
                    // Stones that would lie beyond the spring are pulled back to it, where the
                    // width is 0, so they gather on the centre line.
                    if (isSpring)
                        x = Math.Min(x, SpringX);
                    mesh.Ball(new(x, 0.03f, CentreZ(x) + (stone % 2 == 0 ? 0.85f : -0.85f) * Width(x)), new(size, size * 0.6f, size), 7, 0.3f);
                }
                if (isSpring)
                    for (int stone = 0; stone < 5; stone++)
                    {
                        // Angles from -72 to 72 degrees put the five stones in an arc behind the
                        // spring, open on the side where the water leaves.
                        float angle = PI * (0.2f * stone - 0.4f), size = 0.2f + 0.12f * model.RandomValue(stone, 2);
                        mesh.Ball(new(SpringX - 0.1f + 0.4f * Cos(angle), 0.04f, CentreZ(SpringX) + 0.5f * Sin(angle)), new(size, size * 0.8f, size), 7, 0.3f);
                    }
            }, 0x767C7A, gloss: 0.3f);
    }

    /// <summary>
    /// A cell of black water with rings from the rain. Each variant has other stones and reeds; from 8 on there are none, for use under a bridge.
    /// </summary>
    public static void River(ModelBuilder model)
    {
        // Slightly more than the 3 of a pool that fills its cell, so neighbouring river cells
        // overlap and show no seam.
        const float HalfSize = 3.05f;
        model.Add(Surfaces.Water,
            mesh => mesh.Sheet(8, 8, (u, v) => new((2 * u - 1) * HalfSize, 0.16f + 0.012f * Sin(u * 30 + v * 11), (1 - 2 * v) * HalfSize),
                (u, v) => new(u * 3, v * 3)), 0xB0C0C8, gloss: 1)
            .Add(Surfaces.Glass, mesh =>
            {
                for (int drop = 0; drop < 11; drop++)
                {
                    float size = 0.12f + 0.3f * model.RandomValue(drop);
                    mesh.Transform = Matrix4x4.CreateTranslation((model.RandomValue(drop, 1) - 0.5f) * 5.4f, 0.18f, (model.RandomValue(drop, 2) - 0.5f) * 5.4f);
                    // A flat ring with a thin rim. It lies at 0.18, just above the highest ripple
                    // at 0.172, so the water does not cover it.
                    mesh.Loft(18, 1, Circle(0, size), Circle(0.004f, size), Circle(0.004f, size - 0.018f));
                }
            }, 0x8098A8, gloss: 1, glow: 0.12f);
        if (model.Variant < 8)
            model.Add(Surfaces.Rock, mesh =>
            {
                for (int stone = 0; stone < 4; stone++)
                    mesh.Rock(new((model.RandomValue(stone, 3) - 0.5f) * 4.8f, 0.14f, (model.RandomValue(stone, 4) - 0.5f) * 4.8f),
                        new Vector3(0.42f, 0.24f, 0.36f) * (0.6f + 0.7f * model.RandomValue(stone, 5)), stone + model.Variant * 5, 9);
            }, 0x70787C, gloss: 0.9f)
            .Add(Surfaces.Leaf, mesh =>
            {
                for (int reed = 0; reed < 40; reed++)
                {
                    // The integer division splits the reeds between two banks: 0 to 19 give -1, 20
                    // to 39 give 1.
                    float bankOffset = (reed / 20 * 2 - 1) * (2.3f + 0.5f * model.RandomValue(reed, 6));
                    // The variant moves the whole group along the bank by -1.6, 0 or 1.6.
                    float offsetAlongBank = (model.RandomValue(reed, 7) - 0.5f) * 2 + (model.Variant % 3 - 1) * 1.6f,
                        height = 0.9f + 0.8f * model.RandomValue(reed, 8);
                    // Even variants have their banks at both ends of x, odd ones at both ends of
                    // z.
                    Vector3 root = model.Variant % 2 == 0 ? new(bankOffset, 0.1f, offsetAlongBank) : new(offsetAlongBank, 0.1f, bankOffset);
                    Vector3 stem = new(0.4f * (model.RandomValue(reed, 9) - 0.5f), height, 0.4f * (model.RandomValue(reed, 10) - 0.5f));
                    mesh.Tint = Colours.Rgb(0x8CA85C);
                    mesh.Beam(root, root + stem, 0.012f, 0.018f);
                    mesh.Tint = Colours.Rgb(0x8A5A34);
                    // One reed in three gets a thick brown head over the top 16 percent of its
                    // stem.
                    if (reed % 3 == 0)
                        mesh.Beam(root + stem * 0.84f, root + stem, 0.028f, 0.028f);
                }
            }, 0xFFFFFF, gloss: 0.4f);
    }

    /// <summary>Mud, stones and grass along one side of the water, with an uneven edge. The water is in front of it.</summary>
    public static void RiverBank(ModelBuilder model)
    {
        const float HalfLength = 3.3f;
        // Wavy offset of at most 0.62 either way. Seed 0 is the front edge and seed 1 the back.
        // The front stays above 0.08 and the back below -0.59, so the edges cannot cross.
        float EdgeOffset(float x, int seed) => 0.42f * Sin(x * 1.3f + model.Variant * 2.1f + seed * 3) + 0.2f * Sin(x * 3.7f + model.Variant + seed);
        float BackEdge(float x) => -0.9f + 0.5f * EdgeOffset(x, 1);   // far enough to cover the end of the water
        model.Add(Surfaces.Dirt, mesh => mesh.Sheet(14, 5, (u, v) =>
            {
                float x = (2 * u - 1) * HalfLength;
                // The cross section is part of a sine arch: 0.05 high at the front edge, 0.24 near
                // the middle and -0.03 at the back, where it dips below the ground.
                return new(x, 0.27f * Sin((0.1f + 0.9f * v) * PI) - 0.03f, float.Lerp(0.7f + EdgeOffset(x, 0), BackEdge(x), v));
            }, (u, v) => new(u * 2.6f, v * 0.5f)), 0x7C8868, gloss: 0.5f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int stone = 0; stone < 6; stone++)
                {
                    float x = (stone - 2.5f) * 1.1f + 0.7f * (model.RandomValue(stone) - 0.5f);
                    // Uses the front edge of the mud, so the stones line the water whatever the
                    // variant.
                    mesh.Rock(new(x, 0.14f, 0.62f + EdgeOffset(x, 0)),
                        new Vector3(0.34f, 0.2f, 0.26f) * (0.5f + 0.8f * model.RandomValue(stone, 1)), stone + model.Variant * 7, 8);
                }
            }, 0x70787C, gloss: 0.9f)
            .Add(Surfaces.Plain, mesh =>
            {
                var random = new Random(model.Variant);
                for (int blade = 0; blade < 90; blade++)
                {
                    // Place and blade draw from the same random sequence, so a change in the
                    // number of draws here or in AddGrass alters all later blades.
                    float x = (random.NextSingle() - 0.5f) * 2 * HalfLength;
                    Undergrowth.AddGrass(mesh, new(x, 0.08f, BackEdge(x) + 0.9f * random.NextSingle()),
                        random, new(0.24f, 0.32f, 0.17f), height: 0.7f);
                }
            }, gloss: 0.3f, isTwoSided: true);
    }

    /// <summary>
    /// Shared base for three models, which change it through copies. Rate times life gives the
    /// number of drops in the air, here about 62, and speed times life how far they rise, here
    /// about 8.
    /// </summary>
    static readonly ParticleRecipe RisingDrops = new(Sprites.Dot)
    {
        PerSecond = 26, Life = 2.4f, Size = (0.05f, 0.03f), Colour = (Bright, Blue),
        Alpha = 0.6f, StartSpread = 2.4f, Velocity = new(0, 3.4f, 0), SpeedSpread = 0.1f,
    };

    /// <summary>A pool that fills its cell, with bright threads of water that rise into the dark.</summary>
    public static void RisingWater(ModelBuilder model)
    {
        model.Add(Surfaces.Water, mesh => mesh.Sheet(10, 10,
            (u, v) => new((2 * u - 1) * 3, 0.07f + 0.015f * Sin(u * 9 + v * 14 + model.Variant), (1 - 2 * v) * 3), (u, v) => new(u * 2, v * 2)),
            0xD0E4FF, gloss: 1, glow: 0.35f)
            .Add(Surfaces.Glass, mesh =>
            {
                for (int thread = 0; thread < 34; thread++)
                {
                    // The root spreads threads evenly over the disc. Without it they would crowd
                    // in the middle; a value of 0.25 gives half the radius, 1.15.
                    float angle = Tau * model.RandomValue(thread), distance = 2.3f * Sqrt(model.RandomValue(thread, 1)),
                        thickness = 0.006f + 0.009f * model.RandomValue(thread, 2);
                    Vector3 bottom = new(Cos(angle) * distance, 0.05f, Sin(angle) * distance);
                    // AddThread adds the bottom itself, so it has to run while the transform is
                    // the identity. Only the flared foot below uses the translation, which is then
                    // reset for the next thread.
                    AddThread(model, mesh, bottom, 10.4f, thickness, thread);
                    mesh.Transform = Matrix4x4.CreateTranslation(bottom);
                    mesh.Loft(10, 1, Circle(0.02f, thickness * 11), Circle(0.04f, thickness * 5), Circle(0.09f, thickness * 1.2f));
                    mesh.Transform = Matrix4x4.Identity;
                }
            }, ThreadColour, gloss: 1, glow: 0.26f)
            .Emit(RisingDrops, new(0, 0.1f, 0));
        // Only even variants carry a light, so cells of odd variants depend on the glow and on
        // light from around them.
        if (model.Variant % 2 == 0)
            model.Light(new(0, 1.2f, 0), ModelColours.WaterLight * 10, 14);
    }

    /// <summary>A thread consists of pieces, which are shorter at the top.</summary>
    static void AddThread(ModelBuilder model, MeshBuilder mesh, Vector3 bottom, float height, float thickness, int thread)
    {
        // A slight lean to one side, at most 0.0075 for each unit of height.
        Vector3 direction = new(0.015f * (model.RandomValue(thread, 3) - 0.5f), 1, 0);
        float y = 0;
        // Segments count from 4 because values 0 to 3 of a thread are already used for its place,
        // thickness and lean. Each round climbs at least 0.12, so the loop ends.
        for (int segment = 4; y < height; segment++)
        {
            // The scale falls from 1 at the bottom to 0.25 at the top, and the length is cut off
            // at the full height. Halfway up, a random value of 0.5 gives 2.2 * 0.625 = 1.375.
            float scale = 1 - 0.75f * y / height, length = Math.Min(height - y, (0.5f + 3.4f * model.RandomValue(thread, segment)) * scale);
            float width = thickness * (0.7f + 0.7f * scale);
            Vector3 from = bottom + direction * y;
            // A tube with three sides and open ends: u goes around it and v along it.
            mesh.Sheet(3, 1, (u, v) => from + direction * (length * v) + new Vector3(Sin(u * Tau), 0, Cos(u * Tau)) * width, (u, v) => new(u, v));
            // The gap after a piece is not scaled, so the thread looks more broken towards the
            // top, where pieces are short.
            y += length + 0.12f + 0.5f * model.RandomValue(thread, segment + 20);
        }
    }

    /// <summary>A flat curtain of rising water. Figures behind it stay visible.</summary>
    public static void Curtain(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh =>
        {
            // 46 threads over 45 gaps reach from -1.5 to 1.5. They are 0.067 apart and shift by at
            // most 0.02, so they keep their order.
            for (int thread = 0; thread < 46; thread++)
                AddThread(model, mesh,
                    new(-1.5f + thread * 3 / 45f + 0.04f * (model.RandomValue(thread) - 0.5f), 0, 0.12f * (model.RandomValue(thread, 2) - 0.5f)),
                    4.6f, 0.005f + 0.008f * model.RandomValue(thread, 1), thread);
        }, ThreadColour, gloss: 1, glow: 0.26f)
        .Emit(RisingDrops with { StartSpread = 0.9f, PerSecond = 40, Life = 1.2f }, new(0, 0.1f, 0))
        .Light(new(0, 1.6f, 0), ModelColours.WaterLight * 5, 9);

    /// <summary>Water that runs up a wall. In variant 1 it runs down.</summary>
    public static void Trickle(ModelBuilder model) => model
        .Add(Surfaces.Water, mesh =>
        {
            for (int stream = 0; stream < 3; stream++)
            {
                float centreX = (stream - 1) * 0.55f, width = 0.14f + 0.12f * model.RandomValue(stream);
                // The stream keeps its width up to v = 0.8 and then narrows to a point at the top:
                // at 0.9 it has half. The second sine shifts the whole stream sideways, and z
                // bulges in the middle to round it off. The shape is the same in both directions;
                // only the drops show which way the water runs.
                mesh.Sheet(3, 14,
                    (u, v) => new(
                        centreX + (u - 0.5f) * width * (1 + 0.4f * Sin(v * 11 + stream)) * Math.Min(1, (1 - v) * 5) + 0.08f * Sin(v * 5 + stream * 2),
                        v * 4.1f,
                        0.05f + 0.03f * Sin(u * PI)),
                    (u, v) => new(u * 0.3f, v * 2));
            }
        }, 0xB8D8FF, gloss: 1, glow: 0.45f, position: new(0, 0, ModelBuilder.WallZ))
        .Emit(RisingDrops with { StartSpread = 0.5f, PerSecond = 16, Life = 1.6f, Velocity = new(0, model.Variant == 1 ? -2.4f : 2.4f, 0) },
            new(0, model.Variant == 1 ? 4 : 0.1f, ModelBuilder.WallZ + 0.15f))
        .Light(new(0, 1.5f, 0.3f), ModelColours.WaterLight * 1.6f, 5);
}
