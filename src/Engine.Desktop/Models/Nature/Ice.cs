/*
 * Builds ice for a rock arch: a frozen waterfall around it, a plug that closes its passage, and
 * cracks on the ice. The pieces are separate models that line up through shared measures. LedgeAt
 * gives the curve that both the ledge and its icicles follow, and the plug takes its height from
 * the doorway. Nearly all shapes are lofts through rings, listed from bottom to top.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Frozen waterfalls and cracks in ice.</summary>
static class Ice
{
    /// <summary>A rock arch with a frozen waterfall.</summary>
    public static void IceArch(ModelBuilder model)
    {
        // The arch comes from the rock gate; the ice is added around it.
        Gates.RockGate(model);
        model.Add(Surfaces.Glass, mesh =>
            {
                foreach (int side in BothSides)
                    IceLedge(mesh, side);
                for (int icicle = 0; icicle < 46; icicle++)
                {
                    float x = (model.RandomValue(icicle) - 0.5f) * 4.2f;
                    float z = (model.RandomValue(icicle, 1) < 0.5f ? -1 : 1) * (0.75f + 0.35f * model.RandomValue(icicle, 2));
                    // Icicles near the middle are at most about 1 metre long, so they stay high
                    // above the passage. Beyond 1.6 from the centre they can reach 2.1 metres.
                    float length = 0.4f + 1.7f * model.RandomValue(icicle, 3) * (Abs(x) > 1.6f ? 1 : 0.35f);
                    mesh.Transform = Matrix4x4.CreateTranslation(x, LedgeAt(x), z);
                    // The last ring lies above the hanging point, so the thick end closes inside
                    // the ledge.
                    mesh.Loft(7, 0.7f, Circle(-length, 0.004f), Circle(-length * 0.5f, 0.07f), Circle(0, 0.17f), Circle(0.15f, 0.02f));
                }
            }, 0xA8DCFF, gloss: 1, glow: 0.35f)
            .Add(Surfaces.Glass, mesh =>
            {
                // Columns get lower, from 4.1 to 2.9, as they stand further from the passage. Both
                // sides use the same random values and are therefore mirror images.
                foreach (int side in BothSides)
                    for (int column = 0; column < 5; column++)
                        mesh.Loft(12, 0.7f, Circle(0, 0.55f + 0.2f * model.RandomValue(column, 5), 1.1f - column * 0.12f, side * (2.1f + column * 0.65f)),
                            Circle(2 + model.RandomValue(column, 6), 0.26f, 0.75f, side * (2.1f + column * 0.65f)),
                            Circle(4.1f - column * 0.3f, 0.12f, 0.5f, side * (2.1f + column * 0.6f)));
            }, 0x80C4F4, gloss: 1, glow: 0.3f);
        // One light in front of the arch and one behind it, so that it is lit from both
        // directions.
        foreach (int side in BothSides)
            model.Light(new(0, 2.2f, side * 2.2f), ModelColours.IceLight * 9, 16);
    }

    /// <summary>
    /// The curve falls towards the sides: 4.12 in the middle and 3.90 at x = 2.1.
    /// </summary>
    static float LedgeAt(float x) => 4.12f - 0.05f * x * x;

    /// <summary>Frozen edge of the waterfall, from which the icicles hang.</summary>
    static void IceLedge(MeshBuilder mesh, int side) => mesh.Sheet(8, 18, (u, v) =>
    {
        // The ledge thins out to almost nothing at its ends. There x² is 8.41, just under 8.42,
        // and the lower limit of 0.0004 keeps the root from getting a negative number.
        float x = (2 * v - 1) * 2.9f, thickness = Sqrt(Math.Max(0.0004f, 1 - x * x / 8.42f)) * (0.85f + 0.15f * Sin(x * 5 + side));
        return new(x, LedgeAt(x) - Sin(u * Tau) * 0.2f * thickness, side * 0.55f + Cos(u * Tau) * 0.62f * thickness);
    }, (u, v) => new(u, v * 4));

    /// <summary>Ice that fills the arch and blocks the passage.</summary>
    public static void IceFall(ModelBuilder model) => model.BlocksLight()
        .Add(Surfaces.Glass, mesh =>
        {
            for (int stream = 0; stream < 11; stream++)
            {
                // Streams are 0.29 apart and their radius is at least 0.17, more than half of
                // that, so neighbours overlap and no gap stays open.
                float x = (stream - 5) * 0.29f, top = Door.Doorway.TopAt(x), width = 0.2f + 0.07f * model.RandomValue(stream);
                mesh.Loft(10, 0.6f, Circle(0, width * 1.3f, 0, x), Circle(top * 0.35f, width, 0.05f, x),
                    Circle(top * 0.75f, width * 0.85f, 0, x), Circle(top - 0.1f, width * 0.9f, -0.04f, x), Circle(top + 0.08f, 0.02f, -0.04f, x));
            }
        }, 0x9CD8FF, gloss: 1, glow: 0.55f);

    /// <summary>Cracks around the point where something hit the ice. Each variant has another centre.</summary>
    public static void IceCracks(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        Vector2[] centres = [new(0.1f, 1.7f), new(-0.75f, 2.4f), new(0.65f, 0.9f)];
        // Variants repeat after three, so variant 4 uses centre 1. A negative variant would give
        // an index outside the array.
        Vector2 centre = centres[model.Variant % centres.Length];
        foreach (int side in BothSides)
            for (int crack = 0; crack < 9; crack++)
            {
                // Nine steps of 0.7 radians go once around the circle with nearly equal gaps. The
                // random length doesn't depend on the side, so the cracks match on both faces of
                // the ice.
                float angle = crack * 0.7f + model.Variant, length = 0.45f + 0.6f * model.RandomValue(crack);
                Vector3 from = new(centre, side * 0.29f), bend = from + new Vector3(Sin(angle) * length * 0.5f, Cos(angle) * length * 0.6f, 0);
                mesh.Beam(from, bend, 0.02f, 0.016f);
                // Starts where the first beam ends, turned by 0.5 radians and thinner, so the
                // crack bends and runs out.
                mesh.Beam(bend, bend + new Vector3(Sin(angle + 0.5f) * length * 0.5f, Cos(angle + 0.5f) * length * 0.6f, 0), 0.012f, 0.012f);
            }
    }, 0x3C6C94, gloss: 0.5f);
}
