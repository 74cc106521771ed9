namespace Engine.Desktop;

/// <summary>Bridges over water, lava and slag.</summary>
static class Bridges
{
    const float HalfCell = Cell.Size / 2;

    /// <summary>A bridge of two cells, from west to east. Its rails are below eye level.</summary>
    public static void OldBridge(ModelBuilder model)
    {
        const float HalfLength = 5.9f, HalfWidth = 1.95f;
        model.Add(Surfaces.FieldStone, mesh =>
            {
                for (int slab = 0; slab < 10; slab++)
                    mesh.Box(new((slab - 4.5f) * 1.18f, 0.2f + 0.02f * model.RandomValue(slab), 0), new(0.57f, 0.12f, HalfWidth), 0.3f);
                foreach (int end in BothSides)
                    for (int step = 0; step < 2; step++)   // over the mud of the bank
                        mesh.Box(new(end * (HalfLength + 0.32f + step * 0.62f), -0.02f - step * 0.1f, 0),
                            new(0.3f, 0.3f, HalfWidth - 0.12f * step), 0.3f, taper: 0.97f);
                foreach (int side in BothSides)
                {
                    for (int stone = 0; stone < 12; stone++)
                        mesh.Box(new((stone - 5.5f) * 0.98f, 0.5f, side * (HalfWidth + 0.12f)),
                            new(0.475f, 0.3f + 0.05f * model.RandomValue(stone, side + 2), 0.2f), 0.4f, taper: 0.96f);
                    foreach (int end in BothSides)
                        mesh.Box(new(end * HalfLength, 0.5f, side * (HalfWidth + 0.14f)), new(0.34f, 0.8f, 0.34f), 0.4f, taper: 0.9f);
                }
            }, 0xC8CCC8, gloss: 0.5f)
            .Add(Surfaces.Plain, mesh =>   // the part of the arches above the water
            {
                foreach (int side in BothSides)
                    for (int arch = -1; arch <= 1; arch++)
                        mesh.Ball(new(arch * 3.6f, 0.12f, side * (HalfWidth + 0.3f)), new(1.25f, 0.36f, 0.04f), 16);
            }, 0x06080A, gloss: 0.6f)
            .Add(Surfaces.Leaf, mesh =>
            {
                for (int tuft = 0; tuft < 22; tuft++)
                    mesh.Ball(new((model.RandomValue(tuft) - 0.5f) * 11, 0.72f + 0.12f * model.RandomValue(tuft, 1), (tuft % 2 * 2 - 1) * (HalfWidth + 0.15f)),
                        new Vector3(0.24f, 0.06f, 0.17f) * (0.6f + 0.8f * model.RandomValue(tuft, 2)), 8);
            }, ModelColours.Moss, gloss: 0.2f);
    }

    /// <summary>A cell of a stone bridge over the lava, from north to south, with low rails.</summary>
    public static void LavaBridge(ModelBuilder model)
    {
        Lava.AddGlow(model);
        model.Add(Surfaces.Rock, mesh =>
            {
                for (int slab = 0; slab < 5; slab++)
                    mesh.Box(new(0.05f * Sin(slab * 2 + model.Variant), 0.1f, (slab - 2) * 1.2f), new(2.05f, 0.12f, 0.585f), 0.4f, taper: 0.985f);
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 2.15f, 0.62f, 0), new(0.17f, 0.09f, HalfCell), 0.5f);
                    for (int post = -2; post <= 2; post++)
                        mesh.Box(new(side * 2.15f, 0.3f, post * 1.2f), new(0.12f, 0.3f, 0.13f), 0.5f, taper: 0.85f);
                }
            }, 0x8A7A74, gloss: 0.4f)
            .Light(new(-2.7f, 0.6f, 0), ModelColours.LavaLight * 2.4f, 8).Light(new(2.7f, 0.6f, 0), ModelColours.LavaLight * 2.4f, 8);
    }

    /// <summary>A flat stone bridge without rails.</summary>
    public static void SlagBridge(ModelBuilder model) => model.Add(model.Look.Trim, mesh =>
    {
        for (int stone = 0; stone < 5; stone++)
            mesh.Box(new((stone - 2) * 1.12f, 0.24f, 0), new(0.55f, 0.11f, 1.45f + 0.08f * model.RandomValue(stone)), 0.4f);
    }, 0xC0B8B0, gloss: 0.5f);
}
