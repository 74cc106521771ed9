using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Simple beds.</summary>
static class Beds
{
    /// <summary>The head of the bed is at the wall.</summary>
    public static void Cot(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.38f, 0.6f), new(0.52f, 0.06f, 1.05f));
            foreach (int side in BothSides)
                foreach (float end in (float[])[-0.4f, 1.6f])
                    mesh.Box(new(side * 0.5f, 0.3f, end), new(0.05f, 0.3f, 0.05f));
            mesh.Box(new(0, 0.68f, -0.43f), new(0.55f, 0.26f, 0.04f));
        }, 0x9A7456, gloss: 0.25f)
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, 0.5f, 0.6f), new(0.48f, 0.08f, 1.0f), 0.6f, taper: 0.97f);
            mesh.Ball(new(0, 0.63f, -0.15f), new(0.34f, 0.09f, 0.2f));
        }, 0xB8AE98, gloss: 0.05f)
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(8, 8, (u, v) =>
        {
            float across = 2 * u - 1, hang = MathF.Max(0, MathF.Abs(across) - 0.8f) * 1.6f;
            return new(across * 0.58f, 0.62f - hang + 0.02f * Sin(u * 17 + v * 9), 0.4f + v * 1.15f);
        }, (u, v) => new(u, v), flipped: true), model.Variant % 2 == 0 ? 0x70342E : 0x3A4C60, gloss: 0.05f, isTwoSided: true)
        .Shadow(1.2f);

    /// <summary>A heap of straw to sleep on.</summary>
    public static void Straw(ModelBuilder model) => model.Add(Surfaces.Cloth, mesh =>
    {
        mesh.Loft(14, 1, Circle(0, 1.0f), Circle(0.09f, 0.8f), Circle(0.15f, 0.4f), Circle(0.16f, 0.01f));
        for (int stalk = 0; stalk < 60; stalk++)
        {
            float angle = stalk * 2.4f, distance = 0.3f + 0.85f * model.RandomValue(stalk);
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.RandomValue(stalk, 1) * 6, 0.25f * model.RandomValue(stalk, 2), 0)
                * Matrix4x4.CreateTranslation(Sin(angle) * distance, 0.15f - 0.11f * distance, Cos(angle) * distance);
            mesh.Box(Vector3.Zero, new(0.012f, 0.01f, 0.24f));
        }
    }, 0x8C7844, gloss: 0.05f);
}
