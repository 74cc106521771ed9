/*
 * Builds small plants around the origin of a model: poppies and azure petals, glowing daisies, and
 * mushrooms. The two flower kinds differ only in colour and go through Flowers, which leaves the
 * shape to Undergrowth.AddFlower. Daisies and mushrooms consist of several parts with their own
 * surface and glow, so each computes its places in one local function that all its parts call.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Flowers and mushrooms.</summary>
static class Plants
{
    public static void Poppy(ModelBuilder model) => Flowers(model, new(0.85f, 0.14f, 0.08f));
    public static void AzurePetals(ModelBuilder model) => Flowers(model, new(0.16f, 0.42f, 0.95f));

    static void Flowers(ModelBuilder model, Vector3 colour) => model.Add(Surfaces.Plain, mesh =>
    {
        // Seeded with the variant, so a poppy and an azure flower of the same variant have the
        // same shape. The six flowers draw from it in turn.
        var random = new Random(model.Variant);
        // Scales the places as well as the flowers: the circle of 0.16 becomes about 0.26.
        mesh.Transform = Matrix4x4.CreateScale(1.6f);
        for (int flower = 0; flower < 6; flower++)
            Undergrowth.AddFlower(mesh, new(Sin(flower * 1.9f) * 0.16f, 0, Cos(flower * 1.9f) * 0.16f), random, colour);
    }, 0xFFFFFF, gloss: 0.1f, glow: 0.12f, isTwoSided: true);

    /// <summary>They glow, because they grow where blue water was emptied.</summary>
    public static void Daisies(ModelBuilder model)
    {
        const int Count = 5;
        // Stems, petals and centres are separate parts and meet only because this depends on
        // nothing but the flower number and the model.
        Vector3 HeadPosition(int flower) => new(Sin(flower * 2.2f) * 0.22f, 0.28f + 0.14f * model.RandomValue(flower), Cos(flower * 2.2f) * 0.2f);
        model.Add(Surfaces.Leaf, mesh =>
            {
                for (int flower = 0; flower < Count; flower++)
                    mesh.Beam(HeadPosition(flower) with { Y = 0 }, HeadPosition(flower), 0.012f, 0.012f);
                for (int leaf = 0; leaf < 9; leaf++)
                    mesh.Beam(default, new(Sin(leaf * 0.7f) * 0.25f, 0.12f, Cos(leaf * 0.7f) * 0.25f), 0.03f, 0.006f);
            }, 0x4A7A4A, gloss: 0.2f)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int flower = 0; flower < Count; flower++)
                    for (int petal = 0; petal < 9; petal++)
                    {
                        // Tilts the petal so that its outer end rises, turns it in steps of 40
                        // degrees, then moves it to the head. The box starts off centre, which
                        // leaves room for the yellow ball.
                        mesh.Transform = Matrix4x4.CreateRotationX(-0.35f)
                            * Matrix4x4.CreateRotationY(petal * Tau / 9) * Matrix4x4.CreateTranslation(HeadPosition(flower));
                        mesh.Box(new(0, 0, 0.075f), new(0.022f, 0.006f, 0.055f));
                    }
            }, 0xB8D8FF, gloss: 0.2f, glow: 0.9f)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int flower = 0; flower < Count; flower++)
                    mesh.Ball(HeadPosition(flower), new(0.032f, 0.022f, 0.032f), 8);
            }, 0xFFD860, gloss: 0.2f, glow: 1.2f)
            .Light(new(0, 0.6f, 0), new Vector3(0.35f, 0.55f, 1) * 1.1f, 3.5f);
    }

    public static void Mushrooms(ModelBuilder model)
    {
        model.Add(Surfaces.Smooth, mesh => ForEachMushroom((transform, size) =>
        {
            mesh.Transform = transform;
            mesh.Loft(7, 1, Circle(0, 0.05f * size), Circle(0.22f * size, 0.035f * size), Circle(0.23f * size, 0.01f));
        }), 0xD8CCB0, gloss: 0.3f);
        model.Add(Surfaces.Smooth, mesh => ForEachMushroom((transform, size) =>
        {
            mesh.Transform = transform;
            // The first ring is a little higher than the second, so the underside is hollow. The
            // stem ends at 0.23 of the size, inside the cap.
            mesh.Loft(11, 1, Circle(0.2f * size, 0.03f * size), Circle(0.19f * size, 0.15f * size),
                Circle(0.25f * size, 0.14f * size), Circle(0.33f * size, 0.07f * size), Circle(0.35f * size, 0.005f));
        }), 0xB0402C, gloss: 0.45f, glow: 0.15f);
        model.Highlight(0.5f).Shadow(0.6f, 0.35f);

        // Runs once for the stems and once for the caps, with the same random numbers, so each cap
        // sits on its stem. The size is passed separately and is not part of the transform.
        void ForEachMushroom(Action<Matrix4x4, float> draw)
        {
            for (int i = 0; i < 9; i++)
                draw(Matrix4x4.CreateRotationZ((model.RandomValue(i, 3) - 0.5f) * 0.5f)
                    * Matrix4x4.CreateTranslation((model.RandomValue(i) - 0.5f) * 1.1f, 0, (model.RandomValue(i, 1) - 0.5f) * 0.6f), 0.7f + model.RandomValue(i, 2));
        }
    }
}
