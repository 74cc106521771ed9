using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Small buildings and parts of buildings.</summary>
static class Buildings
{
    /// <summary>The chapel on the hill, with a bell in its tower.</summary>
    public static void Chapel(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, mesh =>
        {
            mesh.Box(new(0, 2, -3), new(2.6f, 2.6f, 5), 0.2f);
            mesh.Box(new(0, 4.5f, 3.2f), new(1.7f, 5.1f, 1.7f), 0.2f);
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                {
                    mesh.Box(new(x * 1.4f, 10.5f, 3.2f + z * 1.4f), new(0.3f, 1.1f, 0.3f), 0.2f);
                    mesh.Box(new(x * 2.7f, 1.2f, -3 + z * 3), new(0.35f, 2, 0.35f), 0.2f, taper: 0.7f);
                }
            mesh.Box(new(0, 9.5f, 3.2f), new(1.85f, 0.12f, 1.85f), 0.2f);
            mesh.Box(new(0, 11.6f, 3.2f), new(1.85f, 0.14f, 1.85f), 0.2f);
            foreach (int side in BothSides)
                mesh.Sheet(6, 4, (u, v) => new((2 * u - 1) * 2.6f * side, 4.6f + v * 2.8f * (1 - Math.Abs(2 * u - 1)),
                    -3 + side * 5), (u, v) => new(u, v));
        }, 0xE8E0D8, gloss: 0.15f)
        .Add(Surfaces.Roof, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Sheet(10, 6, (u, v) => new(side * 3 * (1 - v), 4.3f + 3.4f * v, -3 + side * (1 - 2 * u) * 5.4f), (u, v) => new(u * 2, 1 - v));
                foreach (int end in BothSides)
                    mesh.Sheet(4, 5, (u, v) => end > 0
                        ? new(side * (1 - 2 * u) * -2.0f * (1 - v), 11.7f + 4.2f * v, 3.2f + side * 2.0f * (1 - v))
                        : new(side * 2.0f * (1 - v), 11.7f + 4.2f * v, 3.2f + side * (1 - 2 * u) * 2.0f * (1 - v)), (u, v) => new(u, 1 - v));
            }
        }, 0xB8C0D0, gloss: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 16.4f, 3.2f), new(0.05f, 0.6f, 0.05f));
            mesh.Box(new(0, 16.6f, 3.2f), new(0.28f, 0.05f, 0.05f));
            mesh.Loft(12, 1, Circle(9.9f, 0.62f, 3.2f), Circle(10.0f, 0.6f, 3.2f), Circle(10.5f, 0.4f, 3.2f),
                Circle(10.9f, 0.3f, 3.2f), Circle(11, 0.02f, 3.2f));
        }, 0xC8A050, gloss: 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (float height in (float[])[3.4f, 6.4f])
                mesh.Loft(8, 1, Oval(height - 0.7f, 0.02f, 0.02f, 4.93f), Oval(height - 0.65f, 0.26f, 0.05f, 4.93f),
                    Oval(height + 0.4f, 0.26f, 0.05f, 4.93f), Oval(height + 0.85f, 0.02f, 0.02f, 4.93f));
        }, 0xFFA848, gloss: 0.3f, glow: 0.9f);

    /// <summary>Three posts with a shingle roof.</summary>
    public static void Shelter(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (var (x, z) in ((float, float)[])[(-2.2f, 2.2f), (2.2f, 2.2f), (0, -2.5f)])
                mesh.Box(new(x, 1.75f, z), new(0.11f, 1.75f, 0.11f), 0.5f);
            foreach (int side in BothSides)
                mesh.Beam(new(side * 2.2f, 3.4f, 2.2f), new(0, 3.4f, -2.5f), 0.09f, 0.09f);
            mesh.Beam(new(-2.3f, 3.4f, 2.2f), new(2.3f, 3.4f, 2.2f), 0.09f, 0.09f);
        }, 0x9A8468, gloss: 0.3f)
        .Add(Surfaces.Roof, mesh =>
        {
            Vector3 top = new(0, 4.7f, 0.5f);
            Vector3[] eaves = [new(-2.9f, 3.35f, 2.7f), new(2.9f, 3.35f, 2.7f), new(0, 3.35f, -3.3f)];
            for (int side = 0; side < 3; side++)
            {
                Vector3 from = eaves[side], to = eaves[(side + 1) % 3];
                mesh.Sheet(6, 6, (u, v) => Vector3.Lerp(Vector3.Lerp(from, to, u), top, v), (u, v) => new(u * 2, -v));
            }
        }, 0x9098A0, gloss: 0.8f, isTwoSided: true)
        .WithRoof();

    public static void Shed(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.2f, 0), new(1.7f, 1.2f, 1.2f), 0.5f);
            mesh.Box(new(0, 1.05f, 1.22f), new(0.5f, 1, 0.03f), 0.9f);
        }, 0x7C8A84, gloss: 0.2f)
        .Add(Surfaces.Roof, mesh => mesh.Box(new(0, 2.85f, 0), new(2, 0.5f, 1.5f), 0.5f, taper: 0.2f), 0x90A8B0, gloss: 0.2f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(1.1f, 1.45f, 1.21f), new(0.28f, 0.28f, 0.02f)), 0xFFC070, gloss: 0.1f, glow: 2.4f)
        .Light(new(1.1f, 1.5f, 2), Colours.Linear(0xFFC070) * 4, 8)
        .Shadow(2);

    /// <summary>The roofs of a town, seen from a long way up.</summary>
    public static void RoofsBelow(ModelBuilder model)
    {
        const int Houses = 70;
        foreach (bool isRoof in (bool[])[false, true])
            model.Add(isRoof ? Surfaces.Roof : Surfaces.Plaster, mesh =>
            {
                for (int house = 0; house < Houses; house++)
                {
                    float angle = house * 2.4f, distance = 1.6f * Sqrt(house + 0.5f), height = 0.7f + 0.5f * model.RandomValue(house);
                    mesh.Transform = Matrix4x4.CreateRotationY(model.RandomValue(house, 1) * 3)
                        * Matrix4x4.CreateTranslation(Sin(angle) * distance, 0, Cos(angle) * distance);
                    if (isRoof)
                        mesh.Box(new(0, height + 0.35f, 0), new(0.66f, 0.4f, 0.9f), 0.5f, taper: 0.12f);
                    else
                        mesh.Box(new(0, height / 2, 0), new(0.55f, height / 2, 0.8f), 0.5f);
                }
            }, isRoof ? 0xE0C8B8 : 0xD8CCB8, gloss: 0.1f);
        // The ground gets as light as the fog towards its edge, which would be visible otherwise.
        model.Add(Surfaces.Plain, mesh => mesh.Sheet(24, 6, (u, v) => new Vector3(Sin(u * Tau), 0, Cos(u * Tau)) * (18 * v), (u, v) => new(u, v),
            flipped: true, brightness: (_, v) => float.Lerp(0.5f, 1, SmoothStep(0.6f, 1, v))), 0xE4F2FF, gloss: 0);
        model.Add(Surfaces.Plain, mesh =>
        {
            for (int window = 0; window < 50; window++)
                mesh.Ball(new(Sin(window * 1.7f) * 1.5f * Sqrt(window), 0.6f, Cos(window * 1.7f) * 1.5f * Sqrt(window)), new(0.09f), 4);
        }, 0xFFC070, gloss: 0.1f, glow: 3);
    }

    /// <summary>Moonlight through a hole in the roof. The vault above leaves a hole for it.</summary>
    public static void HoleInRoof(ModelBuilder model) => model.WithRoofOpening()
        .Add(Surfaces.Plain,
            mesh => mesh.Sheet(12, 4, (u, v) => new Vector3(Sin(u * Tau) * (1 - v), 0, Cos(u * Tau) * (1 - v)) * 5, (u, v) => new(u, v)),
            0x10182C, gloss: 0, glow: 1, position: new(0, 13, 0))
        .Light(new(0.9f, 12, 0.7f), new Vector3(0.36f, 0.66f, 1.25f) * 62, 40)
        .Emit(ParticleRecipes.MoonBeam, new(0, 3.6f, 0))
        .Emit(ParticleRecipes.MoonDust, new(0, 3, 0));
}
