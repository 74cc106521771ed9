/*
 * Builds basins, tubs, towels and a soap dish. The round vessels are lofts through ovals, given by
 * a height and two radii, and a profile that rises outside and comes down again inside makes them
 * hollow. A method fills a ModelBuilder through Add calls, and some then add particles, a light or
 * a shadow. Numbers in one part rest on those in another, such as the water on the height of its
 * tub, so they have to change together.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Basins, tubs and towels.</summary>
static class Washroom
{
    /// <summary>Four basins with taps. One of them drips.</summary>
    public static void WashBasins(ModelBuilder model) => model
        .Add(Surfaces.Smooth, mesh =>
        {
            for (int basin = 0; basin < 4; basin++)
            {
                // The basins stand at x = -1.575, -0.525, 0.525 and 1.575. The taps repeat this
                // formula, and the falling drop has the x of basin 2 as a plain 0.525, so a new
                // spacing has to go into all three.
                mesh.Transform = Matrix4x4.CreateTranslation((basin - 1.5f) * 1.05f, 0.72f, ModelBuilder.WallZ + 0.38f);
                // The ovals form the outside up to the rim at 0.27, then go down inside to 0.1,
                // where the last one, almost a point, closes the bottom.
                mesh.Loft(16, 1, Oval(0, 0.12f, 0.1f), Oval(0.06f, 0.28f, 0.24f), Oval(0.24f, 0.43f, 0.33f), Oval(0.27f, 0.43f, 0.33f),
                    Oval(0.26f, 0.36f, 0.27f), Oval(0.12f, 0.2f, 0.15f), Oval(0.1f, 0.01f, 0.01f));
                mesh.Box(new(0, -0.3f, -0.15f), new(0.09f, 0.35f, 0.09f));
            }
        }, 0xF0F2F0, gloss: 1)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 1.42f, ModelBuilder.WallZ + 0.06f), new(2, 0.025f, 0.025f));
            for (int tap = 0; tap < 4; tap++)
            {
                float x = (tap - 1.5f) * 1.05f;
                // Three beams make a tap: an arm from the pipe out over the basin, a spout down to
                // 1.28 and a handle across. The drop hangs at 1.12, between the spout and the
                // basin's rim at 0.99.
                mesh.Beam(new(x, 1.42f, ModelBuilder.WallZ + 0.06f), new(x, 1.38f, ModelBuilder.WallZ + 0.34f), 0.024f, 0.024f);
                mesh.Beam(new(x, 1.4f, ModelBuilder.WallZ + 0.33f), new(x, 1.28f, ModelBuilder.WallZ + 0.34f), 0.02f, 0.02f);
                mesh.Beam(new(x - 0.08f, 1.47f, ModelBuilder.WallZ + 0.18f), new(x + 0.08f, 1.47f, ModelBuilder.WallZ + 0.18f), 0.018f, 0.018f);
            }
        }, 0xD09058, gloss: 1)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0.525f, 1.12f, ModelBuilder.WallZ + 0.34f), new(0.014f, 0.024f, 0.014f), 6), 0xB0E0F0, gloss: 1, glow: 1);

    /// <summary>A tin bath with feet and foam. Variant 1 is a wooden tub without foam.</summary>
    public static void BathTub(ModelBuilder model)
    {
        bool isWooden = model.Variant == 1;
        model.Add(isWooden ? Surfaces.Wood : Surfaces.Metal, mesh =>
            {
                mesh.Loft(26, 0.8f, Oval(0.18f, 0.1f, 0.1f), Oval(0.2f, 0.8f, 0.5f), Oval(0.55f, 1.02f, 0.6f), Oval(0.92f, 1.16f, 0.7f));
                // The rim is a loft of its own. It starts inside at 0.92, goes over the top at
                // 0.95 and down the outside to 0.9, so it covers the upper edge of the shell.
                mesh.Loft(26, 0.8f, Oval(0.92f, 1.05f, 0.59f), Oval(0.95f, 1.08f, 0.62f), Oval(0.95f, 1.18f, 0.72f), Oval(0.9f, 1.18f, 0.72f));
                foreach (int x in BothSides)
                    foreach (int z in BothSides)
                        mesh.Ball(new(x * 0.62f, 0.1f, z * 0.36f), new(0.11f, 0.12f, 0.11f), 8);
            }, isWooden ? 0xA88460 : 0xC8CCD0, isWooden ? 0.3f : 0.9f)
            .Add(Surfaces.Water, mesh => mesh.Loft(24, 1, Oval(0.76f, 1.02f, 0.58f), Oval(0.765f, 0.01f, 0.01f)),
                isWooden ? 0xC0D8D8 : 0xE0F0E8, gloss: 1.2f)
            .Emit(ParticleRecipes.Steam, new(0, 0.9f, 0))
            .Shadow(1.3f);
        // The wooden tub ends here, with water, steam and a shadow. Foam, more steam and a light
        // are for the tin bath.
        if (isWooden)
            return;
        model.Add(Surfaces.Smooth, mesh =>
            {
                for (int bubble = 0; bubble < 46; bubble++)
                {
                    // Steps of 2.4 radians, about 137.5 degrees, scatter the bubbles without
                    // visible rows. The square root spreads them over the area, as they would
                    // otherwise crowd in the middle: a random value of 0.25 gives a distance of
                    // 0.5 * 1.1 = 0.55.
                    float angle = bubble * 2.4f, distance = Sqrt(model.RandomValue(bubble)) * 1.1f;
                    // Beyond a distance of 0.9 only a fifth of the height variation is left, so
                    // the foam is flat at the edge and uneven further in.
                    mesh.Ball(new(Sin(angle) * 1.1f * distance, 0.82f + 0.1f * model.RandomValue(bubble, 1) * (distance > 0.9f ? 0.2f : 1),
                        Cos(angle) * 0.64f * distance), new(0.06f + 0.12f * model.RandomValue(bubble, 2)), 8);
                }
            }, 0xF4F8F8, gloss: 0.9f, glow: 0.08f)
            .Emit(ParticleRecipes.Steam, new(0.5f, 0.9f, 0))
            .Light(new(0, 1.5f, 0), ModelColours.Candlelight * 2, 5);
    }

    /// <summary>A heap of folded towels.</summary>
    public static void Towels(ModelBuilder model)
    {
        int[] colours = [0xE8E4DA, 0xC8D4D8, 0xD8B8A8];
        for (int colour = 0; colour < colours.Length; colour++)
        {
            int colourIndex = colour;
            model.Add(Surfaces.Cloth, mesh =>
            {
                // Stepping by the number of colours deals out the 18 towels, six to a colour:
                // towel 7 belongs to colour 1.
                for (int towel = colourIndex; towel < 18; towel += colours.Length)
                {
                    // The towels lie on a spiral: towel 0 in the middle, towel 16 at 0.24 * 4 =
                    // 0.96. The height falls with the distance, from 0.34 to 0.1 for towel 16,
                    // which makes a heap.
                    float angle = towel * 2.4f, distance = 0.24f * Sqrt(towel);
                    mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(
                        towel * 1.3f, 0.25f * (model.RandomValue(towel) - 0.5f), 0.2f * (model.RandomValue(towel, 1) - 0.5f))
                        * Matrix4x4.CreateTranslation(Sin(angle) * distance, 0.34f - 0.25f * distance, Cos(angle) * distance);
                    // The layers are 0.055 apart but only 0.048 thick before the taper, so a thin
                    // gap shows between the folds.
                    for (int fold = 0; fold < 3; fold++)
                        mesh.Box(new(0, fold * 0.055f, 0), new(0.37f - fold * 0.01f, 0.024f, 0.25f), 0.7f, taper: 0.97f);
                }
            }, colours[colourIndex], gloss: 0.05f);
        }
        model.Shadow(1.2f);
    }

    /// <summary>A tub with glowing water, and a sock over its edge.</summary>
    public static void WashTub(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Loft(20, 0.7f, Oval(0, 0.6f, 0.45f), Oval(0.5f, 0.72f, 0.55f),
            Oval(0.5f, 0.66f, 0.49f), Oval(0.1f, 0.55f, 0.4f), Oval(0.1f, 0.01f, 0.01f)), 0x9A7A5A, gloss: 0.4f)
        .Add(Surfaces.Plain, mesh => mesh.Loft(20, 1, Oval(0.4f, 0.64f, 0.47f), Oval(0.41f, 0.01f, 0.01f)), 0x4A98FF, gloss: 0.9f, glow: 1.1f)
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(8, 10, (u, v) =>
            new((u - 0.5f) * 0.6f, 0.42f + 0.16f * Sin(Math.Min(1, v * 1.6f) * PI * 0.75f) - Math.Max(0, v - 0.62f) * 0.9f, 0.1f + v * 0.62f),
            (u, v) => new(u, v)), 0xD8DCE8, gloss: 0.1f, isTwoSided: true)
        .Emit(ParticleRecipes.Glitter with { StartSpread = 0.5f, PerSecond = 4 }, new(0, 0.5f, 0))
        .Light(new(0, 1.1f, 0), ModelColours.WellLight * 4, 7)
        .Shadow(0.9f);

    public static void SoapDish(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(16, 1,
            Oval(0, 0.1f, 0.07f), Oval(0.05f, 0.2f, 0.14f), Oval(0.06f, 0.2f, 0.14f), Oval(0.03f, 0.01f, 0.01f)), 0xC8D4DC, gloss: 0.8f)
        .Add(Surfaces.Smooth, mesh => mesh.Box(new(-0.03f, 0.08f, 0), new(0.09f, 0.035f, 0.055f), 1, taper: 0.9f), 0xB8D0B0, gloss: 0.7f)
        .Add(Surfaces.Metal, mesh =>
        {
            // A piece ends where the next one starts. Piece 9 ends at RingPoint(10), a full turn
            // and so the same place as RingPoint(0), which closes the ring.
            for (int piece = 0; piece < 10; piece++)
                mesh.Beam(RingPoint(piece), RingPoint(piece + 1), 0.009f, 0.012f);
            // The circle starts at x = 0.11 - 0.035 = 0.075, just beside the soap, which ends at
            // 0.06.
            static Vector3 RingPoint(int piece) => new(0.11f + Cos(piece * Tau / 10) * 0.035f, 0.09f, Sin(piece * Tau / 10) * 0.035f);
        }, 0xF0C860, gloss: 1, glow: 0.5f);
}
