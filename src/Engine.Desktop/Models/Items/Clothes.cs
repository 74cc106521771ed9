/*
 * Builds garments and footwear from simple solids, each model in one chain of calls on the
 * ModelBuilder. Pieces that repeat, such as gloves and boots, are built around the origin and
 * placed by setting mesh.Transform before each one.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Coats, gloves and shoes.</summary>
static class Clothes
{
    /// <summary>A coat on a nail, with a note in its pocket.</summary>
    public static void HungCoat(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            // The coat is at most 0.16 deep to each side of its middle, so 0.2 keeps it clear of
            // the wall. The note is added without this transform and therefore includes WallZ
            // itself; its 0.34 puts it at the coat's front.
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0, ModelBuilder.WallZ + 0.2f);
            mesh.Loft(18, 1, Oval(0.75f, 0.46f, 0.16f), Oval(1.3f, 0.36f, 0.14f),
                Oval(1.95f, 0.38f, 0.13f), Oval(2.12f, 0.16f, 0.09f), Oval(2.2f, 0.1f, 0.07f));
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.36f, 1.98f, 0), new(side * 0.5f, 1.15f, 0.02f), 0.09f, 0.07f);
        }, 0xB05038, gloss: 0.1f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0.12f, 1.75f, ModelBuilder.WallZ + 0.34f), new(0.09f, 0.06f, 0.01f)), 0xF4EEDC, gloss: 0.1f, glow: 0.2f);

    /// <summary>A heap of worn gloves.</summary>
    public static void Gloves(ModelBuilder model) => model.Add(Surfaces.Leather, mesh =>
    {
        for (int glove = 0; glove < 9; glove++)
        {
            // Each glove lies 2.4 radians, about 138 degrees, further round an oval than the last,
            // so consecutive ones land far apart. No random values are used, and the heap looks
            // the same each time.
            mesh.Transform = Matrix4x4.CreateRotationY(glove * 1.9f)
                * Matrix4x4.CreateTranslation(0.55f * Sin(glove * 2.4f), 0.04f, 0.5f * Cos(glove * 2.4f));
            mesh.Box(Vector3.Zero, new(0.07f, 0.03f, 0.09f), 1, taper: 0.9f);
            for (int finger = 0; finger < 4; finger++)
                mesh.Box(new(-0.05f + finger * 0.034f, 0, 0.13f), new(0.013f, 0.018f, 0.05f));
            mesh.Box(new(0.09f, 0, 0.03f), new(0.035f, 0.018f, 0.014f));
        }
    }, 0xC08A58, gloss: 0.3f);

    public static void GreatBoots(ModelBuilder model) => model.Add(Surfaces.Leather, mesh =>
    {
        foreach (int foot in BothSides)
        {
            // The scale acts before the move, so the boots stand 0.25 from the middle, not 0.475.
            // The height of 0.42 is scaled and becomes about 0.8.
            mesh.Transform = Matrix4x4.CreateScale(1.9f) * Matrix4x4.CreateRotationY(foot * 0.15f) * Matrix4x4.CreateTranslation(foot * 0.25f, 0, 0);
            Racks.AddShoe(mesh, height: 0.42f);
        }
    }, 0x6A3A24, gloss: 1).Shadow(0.6f);

    public static void Slippers(ModelBuilder model) => model.Add(Surfaces.Cloth, mesh =>
    {
        foreach (int side in BothSides)
        {
            mesh.Ball(new(side * 0.16f, 0.04f, 0), new(0.11f, 0.04f, 0.27f), 12);
            // The upper covers z -0.03 to 0.27, flush with the front of the sole, and leaves the
            // heel open.
            mesh.Ball(new(side * 0.16f, 0.09f, 0.12f), new(0.105f, 0.09f, 0.15f), 12);
        }
    }, 0xC83838, gloss: 0.1f).Light(new(0, 0.7f, 0.3f), new Vector3(1, 0.7f, 0.5f) * 0.9f, 3);
}
