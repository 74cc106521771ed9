/*
 * Builds stone models, from a single rock that can lie on the floor to a cave entrance and shelves
 * of sorted stones. Each method adds its parts to the model and places the rocks with a loop or
 * fixed coordinates. Shapes vary through the seed given to mesh.Rock, and in some models also
 * through the variant or RandomValue.
 */
namespace Engine.Desktop;

/// <summary>Loose stones, rocks and rubble.</summary>
static class Rocks
{
    const int Stones = 12;
    /// <summary>
    /// Width of the square over which Rubble scatters its stones, so their centres stay within 0.9
    /// of the middle.
    /// </summary>
    const float Spread = 1.8f;

    public static void LeaningRock(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        // Turns around the origin on the ground, so the foot stays and the top moves towards
        // positive x: the centre goes from (0, 1.1) to about (0.38, 1.03). The small rock needs
        // the identity again to stand upright.
        mesh.Transform = Matrix4x4.CreateRotationZ(-0.35f);
        mesh.Rock(new(0, 1.1f, 0), new(1.0f, 2.3f, 0.85f), 5, 18);
        mesh.Transform = Matrix4x4.Identity;
        mesh.Rock(new(-0.9f, 0.1f, 0.5f), new(0.55f, 0.5f, 0.5f), 8, 10);
    }, 0x70746E, gloss: 0.15f);

    /// <summary>Fills its cell. Some of them are secret doors.</summary>
    public static void Boulder(ModelBuilder model) => model.BlocksLight().Add(Surfaces.Rock, mesh =>
    {
        // Different seeds keep the three rocks from sharing a shape.
        mesh.Rock(new(0, 1.3f, 0), new(3.5f, 3.6f, 3.5f), 3 + model.Variant, 24);
        mesh.Rock(new(1.8f, 0.5f, 2.2f), new(1.4f, 1.5f, 1.1f), 4 + model.Variant);
        mesh.Rock(new(-2.0f, 0.4f, 2.0f), new(1.2f, 1.2f, 1.2f), 5 + model.Variant);
    }, 0xA0A49E, gloss: 0.15f);

    /// <summary>Dark entrance to a cave.</summary>
    public static void CaveMouth(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 11; stone++)
            {
                // Eleven stones divided by 10 cover both ends of the arch: stone 0 is at x = -2.5,
                // stone 5 at the top (0, 3.3) and stone 10 at x = 2.5.
                float angle = stone / 10f * PI, x = -Cos(angle) * 2.5f, y = Sin(angle) * 3.3f;
                mesh.Rock(new(x, y, 0.2f * Sin(stone * 3)),
                    new Vector3(1.05f, 0.95f, 1.1f) * (0.85f + 0.35f * model.RandomValue(stone)), stone + model.Variant, 11);
            }
        }, 0xA49C94, gloss: 0.2f)
        // Ends in the middle of the stones.
        .Add(Surfaces.Plain, mesh => mesh.Sheet(10, 1,
            (u, v) => new(-Cos(u * PI) * 2.5f * v, Sin(u * PI) * 3.3f * v - 0.3f, -0.7f), (u, v) => new(u, v)), 0x06060A, gloss: 0.05f);

    public static void HeavyRock(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Rock(Vector3.Zero, new(0.24f, 0.21f, 0.23f), model.Variant + 5, 10), 0xB0A69A, gloss: 0.3f);

    public static void RockHeap(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 9; stone++)
            {
                // Six stones form the lower ring, and the last three lie closer together on top of
                // them.
                float angle = stone * 2.4f, distance = stone < 6 ? 0.46f : 0.16f;
                mesh.Rock(new(Cos(angle) * distance, stone < 6 ? 0.18f : 0.44f, Sin(angle) * distance),
                    new Vector3(0.25f, 0.21f, 0.24f) * (0.85f + 0.3f * model.RandomValue(stone)), stone + 3, 9);
            }
        }, 0xB0A69A, gloss: 0.3f)
        .Light(new(0, 0.8f, 0.3f), new Vector3(1, 0.85f, 0.6f) * 0.8f, 3)
        .Shadow(0.8f);

    /// <summary>Shelves with stones, sorted by size.</summary>
    public static void SortedStones(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            for (int board = 0; board < 4; board++)
                mesh.Box(new(0, 0.45f + board * 0.6f, ModelBuilder.WallZ + 0.26f), new(1.9f, 0.035f, 0.26f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.9f, 1.25f, ModelBuilder.WallZ + 0.26f), new(0.04f, 1.25f, 0.26f), 0.5f);
        }, 0x9A7A58, gloss: 0.2f)
        .Add(Surfaces.Rock, mesh =>
        {
            for (int shelf = 0; shelf < 4; shelf++)
                for (int stone = 0; stone < 14; stone++)
                {
                    // One shelf takes off 0.035, more than the 0.0286 between its first and last
                    // stone, so the order continues across shelves: shelf 0 ends at 0.171 and
                    // shelf 1 starts at 0.165. More shelves or stones need new steps, or the size
                    // reaches zero.
                    float size = 0.2f - shelf * 0.035f - stone * 0.0022f;
                    mesh.Rock(new((6.5f - stone) * 0.265f, 0.48f + shelf * 0.6f + size * 0.6f, ModelBuilder.WallZ + 0.27f),
                        new Vector3(0.62f, 0.7f, 0.7f) * size, stone + shelf, 7);
                }
        }, 0xC0B4A8, gloss: 0.3f);

    public static void Rubble(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        for (int stone = 0; stone < Stones; stone++)
        {
            // The same roll gives the same number for a stone, so each property needs its own
            // roll.
            float Chance(int roll) => model.RandomValue(roll, stone);
            // Multiplying the roll by itself favours small stones: 0.5 gives 0.09, not 0.13.
            float size = 0.05f + 0.16f * Chance(1) * Chance(1);
            mesh.Tint = new Vector3(0.66f, 0.61f, 0.55f) * (0.7f + 0.4f * Chance(5));
            // The rock is built at the origin and turned there before it is moved, so the rotation
            // does not shift its place.
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(Chance(2) * 6, Chance(3), Chance(4))
                * Matrix4x4.CreateTranslation((Chance(6) - 0.5f) * Spread, size * 0.5f, (Chance(7) - 0.5f) * Spread);
            mesh.Rock(Vector3.Zero, new Vector3(1.5f, 1.1f, 1.3f) * size, stone, 7);
        }
    });
}
