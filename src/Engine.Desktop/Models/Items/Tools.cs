using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Tools and equipment.</summary>
static class Tools
{
    public static void Broom(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Beam(new(0.3f, 0.35f, 0.1f), new(-0.1f, 2.1f, ModelBuilder.WallZ + 0.08f), 0.025f, 0.025f), 0xB89468, gloss: 0.3f)
        .Add(Surfaces.Cloth, mesh =>
        {
            for (int twig = 0; twig < 26; twig++)
                mesh.Beam(new(0.29f, 0.5f, 0.08f),
                    new(0.34f + (model.RandomValue(twig) - 0.5f) * 0.4f, 0.02f, 0.14f + (model.RandomValue(twig, 1) - 0.5f) * 0.22f), 0.008f, 0.008f);
        }, 0x9A7840, gloss: 0.1f)
        .Shadow(0.4f);

    /// <summary>Two equal hammers on nails.</summary>
    public static void HungHammers(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.35f, 0.35f, ModelBuilder.WallZ + 0.1f), new(side * 0.3f, -0.65f, ModelBuilder.WallZ + 0.1f), 0.035f, 0.035f);
        }, 0xB08860, gloss: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.35f, 0.4f, ModelBuilder.WallZ + 0.12f), new(0.25f, 0.11f, 0.1f), 1, taper: 0.9f);
                mesh.Box(new(side * 0.35f, 0.26f, ModelBuilder.WallZ + 0.05f), new(0.02f, 0.02f, 0.08f));
            }
        }, 0xB080FF, gloss: 0.9f, glow: 0.5f)
        .Light(new(0, 0.2f, 0.2f), new Vector3(0.6f, 0.35f, 1) * 1.6f, 4);

    /// <summary>Variant 1 is broken and has lost most of its teeth.</summary>
    public static void Rake(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Beam(new(0.25f, 0.1f, 0.1f), new(-0.15f, model.Variant == 1 ? 1.2f : 2, ModelBuilder.WallZ + 0.1f),
            0.025f, 0.025f), 0xB89468, gloss: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Beam(new(-0.1f, 0.1f, 0.14f), new(0.6f, 0.1f, 0.08f), 0.02f, 0.03f);
            for (int tooth = 0; tooth < 8; tooth++)
                if (model.Variant != 1 || tooth is 1 or 6)
                    mesh.Beam(new(-0.08f + tooth * 0.095f, 0.1f, 0.13f), new(-0.08f + tooth * 0.095f, 0.02f, 0.24f), 0.01f, 0.01f);
        }, 0x8A8A90, gloss: 0.7f);

    /// <summary>Hang on a hook with the blades down. They rotate around their origin.</summary>
    public static void Shears(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.02f, -0.05f, 0), new(side * 0.16f, -0.75f, 0), 0.055f, 0.012f);
                mesh.Beam(new(-side * 0.02f, 0, 0), new(-side * 0.16f, 0.22f, 0), 0.025f, 0.02f);
            }
            mesh.Ball(Vector3.Zero, new(0.05f, 0.05f, 0.04f), 8);
        }, 0xC8CCD0, gloss: 0.95f, position: new(0, 0, ModelBuilder.WallZ + 0.16f))
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.15f, 0.2f, 0), new(side * 0.24f, 0.55f, 0), 0.04f, 0.035f);
        }, 0xB04A34, gloss: 0.4f, position: new(0, 0, ModelBuilder.WallZ + 0.16f))
        .Light(new(0, 0, 0.3f), new Vector3(1, 0.95f, 0.85f) * 0.8f, 3);

    /// <summary>A broken watering can of glass.</summary>
    public static void WateringCan(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh =>
        {
            mesh.Loft(12, 1, Circle(0.02f, 0.2f), Circle(0.24f, 0.22f), Circle(0.25f, 0.19f), Circle(0.05f, 0.17f));
            mesh.Beam(new(0.2f, 0.08f, 0), new(0.5f, 0.36f, 0), 0.025f, 0.025f);
            for (int shard = 0; shard < 9; shard++)
            {
                mesh.Transform = Matrix4x4.CreateRotationX(-1.4f) * Matrix4x4.CreateRotationY(shard * 2.4f)
                    * Matrix4x4.CreateTranslation(0.55f * Sin(shard * 1.7f) - 0.2f, 0.03f, 0.45f * Cos(shard * 2.9f));
                mesh.Quad(new(-0.07f, 0, 0), new(0.06f, 0.02f, 0), new(0.02f, 0.15f, 0), new(-0.02f, 0.1f, 0), Vector2.Zero, Vector2.One);
            }
        }, 0x9AE0C8, gloss: 1, glow: 0.35f, isTwoSided: true);

    /// <summary>A comb for scales. Two teeth are missing.</summary>
    public static void ScaleComb(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Box(new(0, 0.05f, 0), new(0.3f, 0.03f, 0.06f));
        for (int tooth = 0; tooth < 9; tooth++)
            if (tooth is not (3 or 6))
                mesh.Box(new(-0.26f + tooth * 0.065f, 0.04f, 0.15f), new(0.014f, 0.014f, 0.1f));
    }, 0xD0C890, gloss: 0.9f, glow: 0.1f).Shadow(0.3f);

    /// <summary>Open and empty shackles on a wall.</summary>
    public static void Chains(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        foreach (int side in BothSides)
        {
            mesh.Transform = Matrix4x4.Identity;
            mesh.Box(new(side * 0.5f, 0, ModelBuilder.WallZ + 0.04f), new(0.09f, 0.09f, 0.04f));
            for (int link = 0; link < 9; link++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(link % 2 * PI / 2)
                    * Matrix4x4.CreateTranslation(side * 0.5f, -0.12f - link * 0.1f, ModelBuilder.WallZ + 0.12f);
                foreach (int edge in BothSides)
                    mesh.Box(new(edge * 0.035f, 0, 0), new(0.012f, 0.065f, 0.012f));
            }
            mesh.Transform = Matrix4x4.CreateTranslation(side * 0.5f, -1.12f, ModelBuilder.WallZ + 0.12f);
            mesh.Loft(10, 1, Circle(0, 0.1f), Circle(0, 0.13f), Circle(0.09f, 0.13f), Circle(0.09f, 0.1f), Circle(0, 0.1f));
        }
    }, 0x7A706A, gloss: 0.8f);

    public static void PlayShield(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateTranslation(0, 0.06f, 0);
            mesh.Loft(20, 0.6f, Circle(0, 0.36f), Circle(0.04f, 0.36f), Circle(0.06f, 0.2f), Circle(0.07f, 0.01f));
        }, 0xB8885A, gloss: 0.2f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateTranslation(0, 0.13f, 0);
            mesh.Box(default, new(0.26f, 0.006f, 0.045f));
            mesh.Box(default, new(0.045f, 0.006f, 0.26f));
        }, 0xB03028, gloss: 0.2f, glow: 0.15f)
        .Shadow(0.4f);
}
