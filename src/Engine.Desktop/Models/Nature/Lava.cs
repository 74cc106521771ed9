/*
 * Builds lava surfaces and hot ground that fill a cell or lie along its edge. Each model lays a
 * glowing surface or pieces first and then puts dark rock on it, and most add light and particles
 * to make the heat visible. Rocks are placed by random values or by sine waves that depend on the
 * variant, and the variant also goes into most rock seeds, so neighbouring cells can differ
 * without any stored state.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Lava, slag and cracks with fire in them.</summary>
static class Lava
{
    const float HalfCell = Cell.Size / 2;
    static readonly Vector3 SlagLight = new(1, 0.30f, 0.07f);

    /// <summary>A cell of lava: dark crust with glowing cracks, and a few plates that lie on top.</summary>
    public static void Lake(ModelBuilder model)
    {
        // The glowing surface is separate, so that it can also be used without plates, light and
        // embers.
        AddGlow(model);
        model.Add(Surfaces.Rock, mesh =>
        {
            for (int plate = 0; plate < 3; plate++)
            {
                // The product of two random values favours small plates: two values of 0.5 give a
                // size of 0.4, while the maximum is 0.85.
                float size = 0.25f + 0.6f * model.RandomValue(plate, 1) * model.RandomValue(plate, 5), yaw = 6 * model.RandomValue(plate, 2);
                // Tilts the plate, turns it and then moves it, so the tilt points in a different
                // direction for each plate. Centres stay within 2.5 of the middle, at the height
                // of the lava, which makes the plates look half sunk.
                mesh.Transform = Matrix4x4.CreateRotationZ(0.08f + 0.1f * model.RandomValue(plate, 6)) * Matrix4x4.CreateRotationY(yaw)
                    * Matrix4x4.CreateTranslation(5 * (model.RandomValue(plate, 3) - 0.5f), 0.05f, 5 * (model.RandomValue(plate, 4) - 0.5f));
                // The rock is built at the origin because the transform already holds its
                // position.
                mesh.Rock(Vector3.Zero, new(size, 0.08f, size * 0.8f), plate + model.Variant * 31, 10);
            }
        }, 0x1A1514, gloss: 0.5f)
        .Light(new(0, 1, 0), ModelColours.LavaLight * 5, 10)
        .Emit(ParticleRecipes.Ember, new(model.RandomValue(1) * 3 - 1.5f, 0.1f, model.RandomValue(2) * 3 - 1.5f));
    }

    /// <summary>
    /// Covers the full cell, so that neighbouring lava cells join without a gap. It lies at 0.05,
    /// just above the floor.
    /// </summary>
    public static void AddGlow(ModelBuilder model) => model.Add(Surfaces.Lava, mesh =>
        mesh.Quad(new(-HalfCell, 0.05f, HalfCell), new(HalfCell, 0.05f, HalfCell), new(HalfCell, 0.05f, -HalfCell), new(-HalfCell, 0.05f, -HalfCell),
            Vector2.Zero, Vector2.One, 6, 6), 0xFFFFFF, gloss: 0.1f, glow: 2.4f);

    /// <summary>Slag at the edge of the lava. It lies along one side of a cell.</summary>
    public static void SlagKerb(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        // Eleven stones at steps of 0.58 reach from -2.9 to 2.9, nearly the length of a cell. The
        // sine moves them off a straight line, and the variant shifts that wave.
        for (int stone = 0; stone < 11; stone++)
            mesh.Rock(new((stone - 5) * 0.58f, 0.08f, 0.12f * Sin(stone * 2.1f + model.Variant)),
                new(0.42f, 0.2f + 0.14f * model.RandomValue(stone), 0.3f), stone + 5 + model.Variant, 9);
    }, 0x4C4040, gloss: 0.5f);

    /// <summary>A small fire in a crack of the ground.</summary>
    public static void FireCrack(ModelBuilder model) => model
        .Add(Surfaces.Ember, mesh =>
        {
            // Five pieces from -0.64 to 0.64 follow a wavy line, so they read as one crack.
            for (int piece = 0; piece < 5; piece++)
                mesh.Rock(new((piece - 2) * 0.32f, 0, 0.14f * Sin(piece * 2.3f + model.Variant)), new(0.24f, 0.05f, 0.12f), piece + 3, 7);
        }, 0xFF7030, gloss: 0.1f, glow: 2)
        .Emit(ParticleRecipes.Flame, new(0, 0.15f, 0)).Emit(ParticleRecipes.FlameCore, new(0, 0.1f, 0))
        .Light(new(0, 0.9f, 0), ModelColours.LavaLight * 3, 8);

    /// <summary>A cell of the slag river, which flows from north to south: dark crust with glowing cracks.</summary>
    public static void SlagRiver(ModelBuilder model)
    {
        // The half length is half a cell, so river cells join end to end.
        const float HalfWidth = 2, HalfLength = 3;
        // The texture's u is scaled by 2/3 because the river is 4 wide and 6 long; without this
        // the pattern would be stretched. Since v runs from 0 to 1 over each cell, a repeating
        // texture continues into the next one.
        model.Add(Surfaces.Lava,
            mesh => mesh.Sheet(6, 9, (u, v) => new((2 * u - 1) * HalfWidth, 0.06f, (1 - 2 * v) * HalfLength),
                (u, v) => new(u * HalfWidth / HalfLength, v)),
            0xFFFFFF, gloss: 0.1f, glow: 1.8f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int plate = 0; plate < 9; plate++)
                {
                    // Small plates are again the likely ones, with sizes from 0.25 to 0.65.
                    float size = 0.25f + 0.4f * model.RandomValue(plate, 2) * model.RandomValue(plate, 3);
                    mesh.Rock(new((model.RandomValue(plate) - 0.5f) * 3.2f, 0.05f, (model.RandomValue(plate, 1) - 0.5f) * 5.4f), new(size, 0.1f, size * 0.8f),
                        plate + model.Variant * 60, 9);
                }
            }, 0x241E1C, gloss: 0.5f)
            .Add(Surfaces.Ember, mesh =>
            {
                // Bubbles use the random numbers 5 to 7, apart from 0 to 3 for the plates, so they
                // don't appear at the same places.
                for (int bubble = 0; bubble < 5; bubble++)
                    mesh.Ball(new((model.RandomValue(bubble, 5) - 0.5f) * 3, 0.08f, (model.RandomValue(bubble, 6) - 0.5f) * 5),
                        new Vector3(0.16f, 0.12f, 0.16f) * (0.6f + model.RandomValue(bubble, 7)), 9);
            }, 0xFFA050, gloss: 0.3f, glow: 1.6f)
            .Add(model.Look.Trim, mesh =>
            {
                // Six kerb stones on each bank, one for each metre from -2.5 to 2.5. The side is
                // part of the random number, which gives the banks different stone heights.
                foreach (int side in BothSides)
                    for (int stone = 0; stone < 6; stone++)
                        mesh.Box(new(side * (HalfWidth + 0.2f), 0.12f, stone - 2.5f),
                            new(0.2f, 0.14f + 0.03f * model.RandomValue(stone, side + 9), 0.47f), 0.5f);
            }, 0xB0A8A0, gloss: 0.4f);
        // Multiplying both x and z by the end puts the second group of effects diagonally opposite
        // the first, so the two ends don't look like copies.
        foreach (int end in BothSides)
            model.Light(new(0, 0.7f, end * 1.5f), SlagLight * 5, 10).Emit(ParticleRecipes.Ember, new(end * 0.9f, 0.15f, end * 1.4f))
                .Emit(ParticleRecipes.SlagBubble, new(end * -0.8f, 0.16f, end * 1.7f))
                .Emit(ParticleRecipes.SlagRipple, new(end * 0.7f, 0.2f, end * 0.5f));
    }

    /// <summary>Broken ground that is still hot.</summary>
    public static void Slag(ModelBuilder model) => model
        .Add(Surfaces.Ember, mesh => mesh.Loft(14, 0.6f, Circle(0, 2.2f), Circle(0.1f, 2.0f), Circle(0.14f, 0.01f)), glow: 0.3f)
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 14; stone++)
            {
                // With the square root and steps of 2.4 radians, the stones spread evenly over a
                // disc. The last one is at 0.45 * √13 + 0.2 = 1.82, still within the glowing disc
                // with its radius of 2.
                float angle = stone * 2.4f, distance = 0.45f * MathF.Sqrt(stone) + 0.2f, size = 0.35f + 0.5f * model.RandomValue(stone);
                // Larger stones are also placed higher, in proportion to their size, so that small
                // ones don't float.
                mesh.Rock(new(Sin(angle) * distance, size * 0.4f, Cos(angle) * distance),
                    new(size * 0.8f, size * (0.7f + model.RandomValue(stone, 1)), size * 0.7f), stone + model.Variant * 20, 9);
            }
        }, 0x4A403C, gloss: 0.3f)
        .Light(new(0, 1.6f, 0.8f), new Vector3(1, 0.35f, 0.1f) * 6, 11)
        .Emit(ParticleRecipes.Smoke, new(0.3f, 0.8f, 0))
        .Emit(ParticleRecipes.Ember, new(-0.4f, 0.5f, 0.3f));
}
