using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the home of an ork.</summary>
static class LairThings
{
    static readonly Vector3 Honey = new(1, 0.62f, 0.27f);
    const int Copper = 0xD07840;

    /// <summary>A hearth with a cauldron that is large enough for a person, and herbs above it. The ladle is a separate model.</summary>
    public static void GreatCauldron(ModelBuilder model)
    {
        model.Add(Surfaces.FieldStone, mesh =>
            {
                mesh.Loft(26, 0.4f, Round(0, 1.75f), Round(0.34f, 1.7f), Round(0.36f, 1.25f), Round(0.12f, 1.15f), Round(0.12f, 0.02f));
                foreach (int side in BothSides)
                    mesh.Box(new(side * 1.72f, 1.6f, 0), new(0.17f, 1.6f, 0.2f), 0.3f, 0.9f);
            }, 0xC8B8A4, 0.2f)
            .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 3.28f, 0), new(2, 0.11f, 0.13f), 0.5f), 0xA07C58, 0.25f)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Loft(28, 1, Round(0.42f, 0.05f), Round(0.46f, 0.7f), Round(0.95f, 1.14f), Round(1.45f, 1.04f), Round(1.62f, 0.96f));
                mesh.Loft(28, 1, Round(1.62f, 0.9f), Round(1.66f, 0.92f), Round(1.7f, 1.08f), Round(1.62f, 1.08f));
                foreach (int side in BothSides)
                {
                    for (int link = 0; link < 9; link++)
                        mesh.Box(Vector3.Lerp(new(side * 1.02f, 1.68f, 0), new(side * 0.75f, 3.2f, 0), (link + 0.5f) / 9), link % 2 == 0 ? new(0.03f, 0.1f, 0.012f) : new(0.012f, 0.1f, 0.03f));
                    mesh.Ball(new(side * 1.05f, 1.62f, 0), new(0.08f), 8);
                }
            }, 0x5A524C, 0.75f)
            .Add(Surfaces.Skin, mesh =>
            {
                mesh.Loft(26, 1, Round(1.5f, 0.98f), Round(1.52f, 0.02f));
                for (int lump = 0; lump < 14; lump++)
                    mesh.Ball(new(Sin(lump * 2.4f) * 0.8f * Sqrt(model.Chance(lump)), 1.52f, Cos(lump * 2.4f) * 0.8f * Sqrt(model.Chance(lump))), new(0.05f + 0.06f * model.Chance(lump, 1)), 7);
            }, 0xC07A34, 0.9f, glow: 0.1f)
            .Add(Surfaces.Bark, mesh =>
            {
                for (int log = 0; log < 7; log++)
                {
                    float around = log * Tau / 7;
                    mesh.Beam(new(Sin(around) * 1.0f, 0.18f, Cos(around) * 1.0f), new(Sin(around) * 0.2f, 0.36f, Cos(around) * 0.2f), 0.08f, 0.08f);
                }
            }, 0x6A5040, 0.1f)
            .Add(Surfaces.Ember, mesh => mesh.Loft(16, 1, Round(0.13f, 0.95f), Round(0.22f, 0.5f), Round(0.24f, 0.02f)), 0xFFFFFF, 0.1f, glow: 1.8f)
            .Add(Surfaces.Leaf, mesh =>
            {
                for (int bunch = 0; bunch < 8; bunch++)
                    if (bunch is not (0 or 7))
                        for (int leaf = 0; leaf < 6; leaf++)
                            mesh.Ball(new((bunch - 3.5f) * 0.42f + 0.07f * Sin(leaf * 2.4f), 2.98f - leaf * 0.07f, 0.16f + 0.06f * Cos(leaf * 2.4f)), new(0.07f, 0.1f, 0.06f), 6);
            }, 0x7A9848, 0.1f)
            .Add(Surfaces.Skin, mesh =>
            {
                for (int bulb = 0; bulb < 9; bulb++)   // garlic and onions
                    mesh.Ball(new(1.72f, 2.95f - bulb * 0.13f, 0.24f + 0.05f * (bulb % 2)), new(0.07f, 0.065f, 0.07f), 8);
            }, 0xE8D8C0, 0.5f)
            .Emit(ParticleRecipes.Steam, new(0, 1.7f, 0)).Emit(ParticleRecipes.Steam, new(0.3f, 1.8f, 0.2f))
            .Shadow(1.9f);
        foreach (float around in (float[])[0.5f, 2.6f, 4.7f])
            model.Fire(new(Sin(around) * 0.95f, 0.2f, Cos(around) * 0.95f));
        model.Light(new(0, 0.8f, 1.6f), Honey * 9, 13).Light(new(0, 2.5f, 0), Honey * 3, 8);
    }

    /// <summary>Rotates around its origin, which is the middle of the soup.</summary>
    public static void Ladle(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Beam(new(0.3f, -0.1f, 0.1f), new(0.82f, 1.15f, 0.25f), 0.035f, 0.035f);
        mesh.Ball(new(0.3f, -0.08f, 0.1f), new(0.16f, 0.09f, 0.16f), 10);
    }, 0xC89A68, 0.3f);

    /// <summary>Twelve pairs of shoes, from small to large.</summary>
    public static void ShoeRack(ModelBuilder model)
    {
        const float Half = 1.75f;
        model.Add(Surfaces.Wood, mesh =>
        {
            for (int board = 0; board < 3; board++)
                mesh.Box(new(0, 0.22f + board * 0.62f, ModelBuilder.Wall + 0.28f), new(Half, 0.03f, 0.27f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * Half, 0.85f, ModelBuilder.Wall + 0.28f), new(0.05f, 0.85f, 0.28f), 0.5f);
        }, 0xB08860, 0.3f);
        int[] leather = [0x8A4A2C, 0x4A3A34, 0xA8804C, 0x5A6A48];
        for (int colour = 0; colour < leather.Length; colour++)
        {
            int mine = colour;
            model.Add(Surfaces.Leather, mesh =>
            {
                for (int pair = mine; pair < 12; pair += leather.Length)
                {
                    float size = 0.5f + pair / 4 * 0.32f + pair % 4 * 0.07f;
                    foreach (int foot in BothSides)
                    {
                        mesh.Transform = Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation((pair % 4 - 1.5f) * 0.84f + foot * 0.16f * size, 1.49f - pair / 4 * 0.62f, ModelBuilder.Wall + 0.3f);
                        Shoe(mesh, high: pair % 3 == 1 ? 0.4f : 0.2f);
                    }
                }
            }, leather[mine], 0.8f);
        }
        model.Shadow(1.6f, 0.35f);
    }

    static void Shoe(MeshBuilder mesh, float high)
    {
        mesh.Loft(12, 1, Oval(0, 0.09f, 0.2f, 0.05f), Oval(0.07f, 0.1f, 0.2f, 0.05f), Oval(0.15f, 0.08f, 0.11f, -0.03f), Oval(high + 0.05f, 0.09f, 0.1f, -0.04f));
        mesh.Ball(new(0, 0.07f, 0.17f), new(0.09f, 0.075f, 0.12f), 8);
    }

    public static void GreatBoots(ModelBuilder model) => model.Add(Surfaces.Leather, mesh =>
    {
        foreach (int foot in BothSides)
        {
            mesh.Transform = Matrix4x4.CreateScale(1.9f) * Matrix4x4.CreateRotationY(foot * 0.15f) * Matrix4x4.CreateTranslation(foot * 0.25f, 0, 0);
            Shoe(mesh, high: 0.42f);
        }
    }, 0x6A3A24, 1).Shadow(0.6f);

    public static void Doormat(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, 0.03f, 0), new(1.25f, 0.025f, 0.72f), 1.6f);
            for (int tassel = 0; tassel < 26; tassel++)
                mesh.Box(new((tassel < 13 ? -1 : 1) * 1.32f, 0.015f, (tassel % 13 - 6) * 0.11f), new(0.08f, 0.01f, 0.015f));
        }, 0xA87844, 0.05f)
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(0, 0.052f, side * 0.62f), new(1.16f, 0.008f, 0.03f));
                mesh.Box(new(side * 1.13f, 0.052f, 0), new(0.03f, 0.008f, 0.62f));
            }
            mesh.Transform = Matrix4x4.CreateRotationX(-PI / 2) * Matrix4x4.CreateTranslation(0, 0.055f, 0);
            Chalk.Write(mesh, "FEET", Vector3.Zero, new(0.48f, 0.7f), 0.045f);
        }, 0x4A2418, 0.05f);

    /// <summary>A round rug. Variant 1 has a folded corner, because something is hidden under it.</summary>
    public static void Rug(ModelBuilder model)
    {
        bool hides = model.Variant == 1;
        int[] colours = [0x8A2E28, 0xD8A850, 0x2E4A50, 0x8A2E28];
        for (int ring = 0; ring < colours.Length; ring++)
        {
            float outer = 1.75f - ring * 0.42f, inner = ring == colours.Length - 1 ? 0.01f : outer - 0.42f;
            model.Add(Surfaces.Cloth, mesh => mesh.Sheet(40, 4, (u, v) =>
            {
                float far = float.Lerp(outer, inner, v), x = Sin(u * Tau) * far, z = Cos(u * Tau) * far;
                float fold = hides ? Max(0, (x + z) * 0.707f - 0.75f) : 0;   // folded back beyond this line
                return new(x - fold * 1.25f, 0.13f + fold * 0.12f - (hides ? 0 : 0.1f), z - fold * 1.25f);
            }, (u, v) => new(u * 8, v * 0.6f)), colours[ring], 0.05f, isTwoSided: true);
        }
    }

    /// <summary>Polished copper pans, sorted by size.</summary>
    public static void CopperPans(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 2.7f, ModelBuilder.Wall + 0.05f), new(1.7f, 0.07f, 0.05f), 0.5f), 0xA07C58, 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int pan = 0; pan < 6; pan++)
            {
                float radius = 0.36f - pan * 0.04f, x = -1.35f + pan * 0.56f, y = 2.2f - radius;
                mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(x, y, ModelBuilder.Wall + 0.04f);
                mesh.Loft(22, 1, Round(0, radius * 0.98f), Round(0.1f, radius), Round(0.11f, radius * 0.9f), Round(0.03f, radius * 0.82f), Round(0.03f, 0.01f));
                mesh.Transform = Matrix4x4.Identity;
                mesh.Box(new(x, 2.2f + 0.2f, ModelBuilder.Wall + 0.1f), new(0.022f, 0.24f, 0.012f));
            }
        }, Copper, 1.3f, glow: 0.06f);

    public static void SmallChair(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Box(new(0, 0.42f, 0), new(0.24f, 0.03f, 0.22f), 0.6f);
        foreach (int x in BothSides)
            foreach (int z in BothSides)
                mesh.Beam(new(x * 0.21f, 0, z * 0.19f), new(x * 0.19f, z < 0 ? 0.95f : 0.42f, z * 0.18f), 0.024f, 0.024f);
        for (int rung = 0; rung < 2; rung++)
            mesh.Box(new(0, 0.65f + rung * 0.2f, -0.18f), new(0.19f, 0.045f, 0.015f));
    }, 0xB88C60, 0.3f).Shadow(0.45f);

    /// <summary>A bowl of soup with two spoons, on a small table.</summary>
    public static void SoupBowl(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Loft(14, 0.7f, Round(0, 0.22f), Round(0.5f, 0.26f), Round(0.55f, 0.34f), Round(0.58f, 0.34f), Round(0.58f, 0.01f));
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.26f, 0.595f, -0.12f), new(side * 0.26f, 0.595f, 0.16f), 0.018f, 0.008f);
        }, 0xB08860, 0.3f)
        .Add(Surfaces.Rock, mesh => mesh.Loft(16, 1, Round(0.58f, 0.09f), Round(0.64f, 0.18f), Round(0.7f, 0.2f), Round(0.68f, 0.17f)), 0xD8C0A0, 0.6f)
        .Add(Surfaces.Skin, mesh => mesh.Loft(14, 1, Round(0.675f, 0.175f), Round(0.68f, 0.01f)), 0xC07A34, 0.8f)
        .Emit(ParticleRecipes.Steam with { Size = (0.1f, 0.4f), PerSecond = 2, StartSpread = 0.05f }, new(0, 0.7f, 0))
        .Shadow(0.4f);

    /// <summary>Variant 0 has the burnt outlines of two guests, variant 1 is undamaged.</summary>
    public static void BurntWallpaper(ModelBuilder model)
    {
        const float Half = 2.4f, High = 3;
        model.Add(Surfaces.Cloth, mesh => mesh.Quad(new(-Half, 0.5f, 0.02f), new(Half, 0.5f, 0.02f), new(Half, High, 0.02f),
            new(-Half, High, 0.02f), new(0, 1), new(2, 0), 8, 4), 0xD8B478, 0.1f, at: new(0, 0, ModelBuilder.Wall))
            .Add(Surfaces.Plain, mesh =>
            {
                for (int stripe = -5; stripe <= 5; stripe++)
                    mesh.Box(new(stripe * 0.44f, (High + 0.5f) / 2, 0.026f), new(0.05f, (High - 0.5f) / 2, 0.004f));
            }, 0x9A4A34, 0.1f, at: new(0, 0, ModelBuilder.Wall));
        if (model.Variant == 0)
            model.Add(Surfaces.Plain, mesh =>
            {
                foreach (int guest in BothSides)
                {
                    float x = guest * 1.15f, tall = 1 + 0.12f * guest;
                    mesh.Ball(new(x, 2.3f * tall, 0.035f), new(0.2f, 0.24f, 0.01f), 12);
                    mesh.Ball(new(x, 1.6f * tall, 0.035f), new(0.36f, 0.55f, 0.01f), 12);
                    foreach (int side in BothSides)
                    {
                        mesh.Beam(new(x + side * 0.25f, 1.85f * tall, 0.035f), new(x + side * 0.72f, 2.2f * tall, 0.035f), 0.09f, 0.008f);
                        mesh.Beam(new(x + side * 0.15f, 1.2f * tall, 0.035f), new(x + side * 0.3f, 0.5f, 0.035f), 0.11f, 0.008f);
                    }
                }
            }, 0x1C1410, 0, at: new(0, 0, ModelBuilder.Wall));
    }
}
