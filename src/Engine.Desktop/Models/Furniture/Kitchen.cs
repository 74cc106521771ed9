using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Hearths, cauldrons and pans.</summary>
static class Kitchen
{
    static readonly Vector3 WarmLight = new(1, 0.62f, 0.27f);
    const int Copper = 0xD07840;

    /// <summary>A cauldron with soup, which hangs from a tripod over embers.</summary>
    public static void Cauldron(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(16, 1, Circle(0.42f, 0.05f), Circle(0.48f, 0.34f), Circle(0.75f, 0.5f),
                Circle(1.05f, 0.42f), Circle(1.12f, 0.47f), Circle(1.1f, 0.38f), Circle(0.98f, 0.4f));
            mesh.Beam(new(0, 2.3f, 0), new(0, 1.5f, 0), 0.02f, 0.02f);
            foreach (int side in BothSides)
                mesh.Beam(new(0, 1.5f, 0), new(side * 0.44f, 1.1f, 0), 0.02f, 0.02f);
            for (int leg = 0; leg < 3; leg++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(leg * Tau / 3);
                mesh.Beam(new(0.98f, 0, 0), new(-0.04f, 2.4f, 0), 0.035f, 0.035f);
            }
        }, 0x55504A, gloss: 0.7f);
        model.Add(Surfaces.Smooth, mesh => mesh.Loft(16, 1, Circle(0, 0.4f), Circle(0.02f, 0.01f)), 0x8A5A2A, gloss: 0.8f, position: new(0, 0.98f, 0));
        model.Add(Surfaces.Ember, mesh =>
        {
            for (int coal = 0; coal < 18; coal++)
                mesh.Rock(new Vector3(Sin(coal * 2.4f), 0, Cos(coal * 2.4f)) * (0.11f * Sqrt(coal)) + new Vector3(0, 0.05f, 0),
                    new Vector3(0.12f, 0.09f, 0.1f) * (0.8f + 0.5f * model.RandomValue(coal)), coal, 7);
        }, 0xC87850, gloss: 0.1f, glow: 0.5f);
        model.Fire(new(0, 0.15f, 0.15f)).Light(new(0, 0.6f, 0.7f), Colours.Linear(model.Look.FireColour) * 5, 11).Shadow(0.9f);
    }

    /// <summary>A hearth with a cauldron that is large enough for a person, and herbs above it. The ladle is a separate model.</summary>
    public static void GreatCauldron(ModelBuilder model)
    {
        model.Add(Surfaces.FieldStone, mesh =>
            {
                mesh.Loft(26, 0.4f, Circle(0, 1.75f), Circle(0.34f, 1.7f), Circle(0.36f, 1.25f), Circle(0.12f, 1.15f), Circle(0.12f, 0.02f));
                foreach (int side in BothSides)
                    mesh.Box(new(side * 1.72f, 1.6f, 0), new(0.17f, 1.6f, 0.2f), 0.3f, taper: 0.9f);
            }, 0xC8B8A4, gloss: 0.2f)
            .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 3.28f, 0), new(2, 0.11f, 0.13f), 0.5f), 0xA07C58, gloss: 0.25f)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Loft(28, 1, Circle(0.42f, 0.05f), Circle(0.46f, 0.7f), Circle(0.95f, 1.14f), Circle(1.45f, 1.04f), Circle(1.62f, 0.96f));
                mesh.Loft(28, 1, Circle(1.62f, 1.08f), Circle(1.7f, 1.08f), Circle(1.66f, 0.92f), Circle(1.62f, 0.9f));
                foreach (int side in BothSides)
                {
                    for (int link = 0; link < 9; link++)
                        mesh.Box(Vector3.Lerp(new(side * 1.02f, 1.68f, 0), new(side * 0.75f, 3.2f, 0), (link + 0.5f) / 9),
                            link % 2 == 0 ? new(0.03f, 0.1f, 0.012f) : new(0.012f, 0.1f, 0.03f));
                    mesh.Ball(new(side * 1.05f, 1.62f, 0), new(0.08f), 8);
                }
            }, 0x5A524C, gloss: 0.75f)
            .Add(Surfaces.Smooth, mesh =>
            {
                mesh.Loft(26, 1, Circle(1.5f, 0.98f), Circle(1.52f, 0.02f));
                for (int lump = 0; lump < 14; lump++)
                    mesh.Ball(new(Sin(lump * 2.4f) * 0.8f * Sqrt(model.RandomValue(lump)), 1.52f, Cos(lump * 2.4f) * 0.8f * Sqrt(model.RandomValue(lump))),
                        new(0.05f + 0.06f * model.RandomValue(lump, 1)), 7);
            }, 0xC07A34, gloss: 0.9f, glow: 0.1f)
            .Add(Surfaces.Bark, mesh =>
            {
                for (int log = 0; log < 7; log++)
                {
                    float angle = log * Tau / 7;
                    mesh.Beam(new(Sin(angle) * 1.0f, 0.18f, Cos(angle) * 1.0f), new(Sin(angle) * 0.2f, 0.36f, Cos(angle) * 0.2f), 0.08f, 0.08f);
                }
            }, 0x6A5040, gloss: 0.1f)
            .Add(Surfaces.Ember, mesh => mesh.Loft(16, 1, Circle(0.13f, 0.95f), Circle(0.22f, 0.5f), Circle(0.24f, 0.02f)),
                ModelColours.Coals, gloss: 0.1f, glow: 0.7f)
            .Add(Surfaces.Leaf, mesh =>
            {
                for (int bunch = 0; bunch < 8; bunch++)
                    if (bunch is not (0 or 7))
                        for (int leaf = 0; leaf < 6; leaf++)
                            mesh.Ball(new((bunch - 3.5f) * 0.42f + 0.07f * Sin(leaf * 2.4f), 2.98f - leaf * 0.07f, 0.16f + 0.06f * Cos(leaf * 2.4f)),
                                new(0.07f, 0.1f, 0.06f), 6);
            }, 0x7A9848, gloss: 0.1f)
            .Add(Surfaces.Smooth, mesh =>
            {
                for (int bulb = 0; bulb < 9; bulb++)   // garlic and onions
                    mesh.Ball(new(1.72f, 2.95f - bulb * 0.13f, 0.24f + 0.05f * (bulb % 2)), new(0.07f, 0.065f, 0.07f), 8);
            }, 0xE8D8C0, gloss: 0.5f)
            .Emit(ParticleRecipes.Steam, new(0, 1.7f, 0)).Emit(ParticleRecipes.Steam, new(0.3f, 1.8f, 0.2f))
            .Shadow(1.9f);
        foreach (float angle in (float[])[0.5f, 2.6f, 4.7f])
            model.Fire(new(Sin(angle) * 0.95f, 0.2f, Cos(angle) * 0.95f));
        model.Light(new(0, 0.8f, 1.6f), WarmLight * 9, 13).Light(new(0, 2.5f, 0), WarmLight * 3, 8);
    }

    /// <summary>Rotates around its origin, which is the middle of the soup.</summary>
    public static void Ladle(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Beam(new(0.3f, -0.1f, 0.1f), new(0.82f, 1.15f, 0.25f), 0.035f, 0.035f);
        mesh.Ball(new(0.3f, -0.08f, 0.1f), new(0.16f, 0.09f, 0.16f), 10);
    }, 0xC89A68, gloss: 0.3f);

    /// <summary>Polished copper pans, sorted by size.</summary>
    public static void CopperPans(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 2.7f, ModelBuilder.WallZ + 0.05f), new(1.7f, 0.07f, 0.05f), 0.5f), 0xA07C58, gloss: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int pan = 0; pan < 6; pan++)
            {
                float radius = 0.36f - pan * 0.04f, x = -1.35f + pan * 0.56f, y = 2.2f - radius;
                mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(x, y, ModelBuilder.WallZ + 0.04f);
                mesh.Loft(22, 1, Circle(0, radius * 0.98f), Circle(0.1f, radius),
                    Circle(0.11f, radius * 0.9f), Circle(0.03f, radius * 0.82f), Circle(0.03f, 0.01f));
                mesh.Transform = Matrix4x4.Identity;
                mesh.Box(new(x, 2.2f + 0.2f, ModelBuilder.WallZ + 0.1f), new(0.022f, 0.24f, 0.012f));
            }
        }, Copper, gloss: 1.3f, glow: 0.06f);

    public static void Hearth(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, mesh =>
        {
            mesh.Box(new(0, 0.12f, 0.2f), new(1.2f, 0.14f, 0.75f), 0.25f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.98f, 0.85f, 0), new(0.22f, 0.75f, 0.5f), 0.25f);
            mesh.Box(new(0, 1.75f, 0), new(1.3f, 0.18f, 0.58f), 0.25f);
            mesh.Box(new(0, 2.9f, -0.12f), new(0.95f, 1.05f, 0.36f), 0.25f, taper: 0.75f);
        }, 0xB0A494, gloss: 0.15f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.85f, -0.33f), new(0.8f, 0.75f, 0.04f)), 0x1A1210, gloss: 0)
        .Add(Surfaces.Bark, mesh =>
        {
            for (int log = 0; log < 4; log++)
                mesh.Beam(new(-0.45f + 0.05f * log, 0.32f + log / 3 * 0.14f, -0.15f + log % 3 * 0.16f),
                    new(0.45f, 0.32f + log / 3 * 0.14f, -0.1f + log % 3 * 0.14f), 0.07f, 0.07f);
        }, 0x6A5040, gloss: 0.1f)
        .Add(Surfaces.Ember, mesh => mesh.Ball(new(0, 0.27f, 0), new(0.5f, 0.08f, 0.28f), 10), 0xA83C10, gloss: 0.1f, glow: 0.4f)
        .Fire(new(0, 0.4f, 0)).Fire(new(0.22f, 0.36f, 0.04f))
        .Light(new(0, 0.9f, 0.9f), ModelColours.LanternLight * 13, 13);
}
