using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the farm, the gardens and the graveyard.</summary>
static partial class TownThings
{
    // ---- Farm and garden ----

    /// <summary>A nest with eggs. Variant 1 lies in a guard's helmet.</summary>
    public static void Nest(ModelBuilder model) => (model.Variant != 1 ? model : model
        .Add(Surfaces.Metal, mesh => mesh.Loft(18, 1, Round(0, 0.03f), Round(0.02f, 0.22f), Round(0.14f, 0.34f), Round(0.15f, 0.44f), Round(0.17f, 0.44f), Round(0.16f, 0.33f)), 0x8A9098, 0.8f))
        .Add(Surfaces.Leaf, mesh =>
        {
            for (int straw = 0; straw < 70; straw++)
            {
                float way = straw * 2.4f, far = 0.24f + 0.08f * model.Chance(straw), high = 0.03f + 0.12f * model.Chance(straw, 1);
                mesh.Beam(new(Cos(way) * far, high, Sin(way) * far), new(Cos(way + 1.1f) * far, high + 0.04f, Sin(way + 1.1f) * far), 0.012f, 0.008f);
            }
        }, 0xC8A860, 0.1f)
        .Add(Surfaces.Skin, mesh =>
        {
            foreach (var (x, z) in ((float, float)[])[(0.08f, 0), (-0.07f, 0.06f), (-0.03f, -0.09f)])
                mesh.Ball(new(x, 0.1f, z), new(0.065f, 0.08f, 0.065f), 10);
        }, 0xE8D8C0, 0.4f)
        .Shadow(0.4f);

    /// <summary>They glow, because they grow where blue water was emptied.</summary>
    public static void Daisies(ModelBuilder model)
    {
        const int Count = 5;
        Vector3 Head(int flower) => new(Sin(flower * 2.2f) * 0.22f, 0.28f + 0.14f * model.Chance(flower), Cos(flower * 2.2f) * 0.2f);
        model.Add(Surfaces.Leaf, mesh =>
            {
                for (int flower = 0; flower < Count; flower++)
                    mesh.Beam(Head(flower) with { Y = 0 }, Head(flower), 0.012f, 0.012f);
                for (int leaf = 0; leaf < 9; leaf++)
                    mesh.Beam(default, new(Sin(leaf * 0.7f) * 0.25f, 0.12f, Cos(leaf * 0.7f) * 0.25f), 0.03f, 0.006f);
            }, 0x4A7A4A, 0.2f)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int flower = 0; flower < Count; flower++)
                    for (int petal = 0; petal < 9; petal++)
                    {
                        mesh.Transform = Matrix4x4.CreateRotationX(-0.35f) * Matrix4x4.CreateRotationY(petal * Tau / 9) * Matrix4x4.CreateTranslation(Head(flower));
                        mesh.Box(new(0, 0, 0.075f), new(0.022f, 0.006f, 0.055f));
                    }
            }, 0xB8D8FF, 0.2f, glow: 0.9f)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int flower = 0; flower < Count; flower++)
                    mesh.Ball(Head(flower), new(0.032f, 0.022f, 0.032f), 8);
            }, 0xFFD860, 0.2f, glow: 1.2f)
            .Light(new(0, 0.6f, 0), new Vector3(0.35f, 0.55f, 1) * 1.1f, 3.5f);
    }

    public static void Churn(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh => mesh.Loft(18, 1, Round(0, 0.02f), Round(0, 0.24f), Round(0.55f, 0.25f), Round(0.7f, 0.15f),
            Round(0.84f, 0.15f), Round(0.86f, 0.19f), Round(0.92f, 0.19f), Round(0.93f, 0.01f)), 0xB0B4B8, 0.85f)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0.6f, 0, 0.15f);
            mesh.Loft(10, 1, Round(0.36f, 0.01f), Round(0.36f, 0.19f), Round(0.41f, 0.19f), Round(0.41f, 0.01f));
            for (int leg = 0; leg < 3; leg++)
                mesh.Beam(new(0, 0.36f, 0), new(Sin(leg * 2.1f) * 0.18f, 0, Cos(leg * 2.1f) * 0.18f), 0.022f, 0.022f);
        }, 0x9A7456, 0.3f)
        .Shadow(0.6f);

    public static void Scarecrow(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.0f, 0), new(0.045f, 1.0f, 0.045f));
            mesh.Box(new(0, 1.45f, 0), new(0.85f, 0.035f, 0.035f));
        }, 0x8A6A4C, 0.2f)
        .Add(Surfaces.Cloth, mesh => mesh.Loft(14, 1, Oval(0.75f, 0.34f, 0.22f), Oval(1.2f, 0.27f, 0.16f), Oval(1.55f, 0.24f, 0.14f), Oval(1.6f, 0.06f, 0.06f)), 0x5A5040, 0.05f)
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.2f, 1.46f, 0), new(side * 0.72f, 1.42f, 0), 0.09f, 0.1f);
        }, 0x6A4438, 0.05f)
        .Add(Surfaces.Cloth, mesh => mesh.Ball(new(0, 1.8f, 0), new(0.17f, 0.2f, 0.17f), 12), 0xC8B080, 0.05f)
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.07f - 0.025f, 1.86f, 0.165f), new(side * 0.07f + 0.025f, 1.81f, 0.17f), 0.008f, 0.005f);
                mesh.Beam(new(side * 0.07f + 0.025f, 1.86f, 0.165f), new(side * 0.07f - 0.025f, 1.81f, 0.17f), 0.008f, 0.005f);
            }
            mesh.Beam(new(-0.07f, 1.72f, 0.165f), new(0.07f, 1.73f, 0.165f), 0.007f, 0.005f);
        }, 0x2A2018, 0.1f)
        .Shadow(0.6f);

    public static void WashTub(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Loft(20, 0.7f, Oval(0, 0.6f, 0.45f), Oval(0.5f, 0.72f, 0.55f), Oval(0.5f, 0.66f, 0.49f), Oval(0.1f, 0.55f, 0.4f), Oval(0.1f, 0.01f, 0.01f)), 0x9A7A5A, 0.4f)
        .Add(Surfaces.Plain, mesh => mesh.Loft(20, 1, Oval(0.4f, 0.64f, 0.47f), Oval(0.41f, 0.01f, 0.01f)), 0x4A98FF, 0.9f, glow: 1.1f)
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(8, 10, (u, v) =>
            new((u - 0.5f) * 0.6f, 0.42f + 0.16f * Sin(Math.Min(1, v * 1.6f) * PI * 0.75f) - Math.Max(0, v - 0.62f) * 0.9f, 0.1f + v * 0.62f),
            (u, v) => new(u, v)), 0xD8DCE8, 0.1f, isTwoSided: true)
        .Emit(ParticleRecipes.Glitter with { StartSpread = 0.5f, PerSecond = 4 }, new(0, 0.5f, 0))
        .Light(new(0, 1.1f, 0), WellBlue * 4, 7)
        .Shadow(0.9f);

    // ---- Graveyard ----

    /// <summary>An oak with a lantern for each of the dead. The lowest one is new and not lit.</summary>
    public static void LanternOak(ModelBuilder model)
    {
        ForestThings.Oak(model);
        (float x, float y, float z)[] hooks = [(1.7f, 2.9f, 0.7f), (-1.5f, 3.2f, 1.2f), (0.5f, 3.3f, 1.9f), (-0.9f, 2.7f, -1.6f),
            (1.3f, 3.4f, -1.3f), (-2.2f, 2.8f, -0.2f), (2.3f, 3.5f, -0.3f), (-0.4f, 2.5f, 1.6f)];
        for (int hook = 0; hook < hooks.Length; hook++)
        {
            Vector3 at = new(hooks[hook].x, hooks[hook].y, hooks[hook].z);
            bool isNew = hook == hooks.Length - 1;
            model.Add(Surfaces.Metal, mesh =>
                {
                    mesh.Box(new(0, 0.26f, 0), new(0.1f, 0.03f, 0.1f), 1, 0.4f);
                    mesh.Box(new(0, -0.03f, 0), new(0.09f, 0.02f, 0.09f));
                    mesh.Box(new(0, 0.75f, 0), new(0.006f, 0.48f, 0.006f));
                    foreach (int x in BothSides)
                        foreach (int z in BothSides)
                            mesh.Box(new(x * 0.08f, 0.11f, z * 0.08f), new(0.01f, 0.12f, 0.01f));
                }, isNew ? 0xA88A50 : 0x403A36, 0.7f, at: at)
                .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.09f, 0), new(0.05f, 0.08f, 0.05f)), isNew ? 0x2A2A30 : 0xFFC878, 0.3f, glow: isNew ? 0 : 3.5f, at: at);
            if (!isNew)
                model.Emit(ParticleRecipes.LampGlow with { Size = (0.7f, 0.8f) }, at + new Vector3(0, 0.1f, 0));
        }
        model.Light(new(1, 2.4f, 1.6f), Warm * 5, 9).Light(new(-1.4f, 2.5f, -1), Warm * 4, 8);
    }

    /// <summary>A wall that fills its cell, with the statue of a headless knight in it.</summary>
    public static void StoneKnight(ModelBuilder model)
    {
        const float Front = 2.75f;
        model.Add(Surfaces.FieldStone, mesh =>
        {
            mesh.Box(new(0, 2.1f, 0), new(2.95f, 2.3f, Front), 0.25f);
            mesh.Box(new(0, 4.45f, 0), new(3.1f, 0.12f, Front + 0.15f), 0.25f);
        }, 0xA8ACB4, 0.3f)
        .Add(Surfaces.Rock, mesh => mesh.Box(new(0, 1.75f, Front), new(1, 1.65f, 0.03f), 0.5f), 0x3A4048, 0.1f)
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0, Front);
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.15f, 1.7f, 0.12f), new(0.2f, 1.75f, 0.16f), 0.4f);
            mesh.Box(new(0, 3.45f, 0.14f), new(1.45f, 0.14f, 0.2f), 0.4f);
            mesh.Box(new(0, 0.12f, 0.2f), new(0.9f, 0.16f, 0.25f), 0.4f);

            mesh.Transform = Matrix4x4.CreateScale(1.35f, 1.35f, 1) * Matrix4x4.CreateTranslation(0, -0.1f, Front);
            mesh.Loft(16, 0.6f, Oval(0.8f, 0.3f, 0.17f, 0.14f), Oval(1.12f, 0.2f, 0.15f, 0.14f), Oval(1.45f, 0.28f, 0.19f, 0.15f),
                Oval(1.72f, 0.27f, 0.16f, 0.14f), Oval(1.82f, 0.12f, 0.1f, 0.14f), Oval(1.93f, 0.1f, 0.09f, 0.14f), Oval(1.9f, 0.02f, 0.02f, 0.14f));
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.16f, 0.28f, 0.16f), new(side * 0.13f, 0.86f, 0.14f), 0.085f, 0.09f);
                mesh.Ball(new(side * 0.17f, 0.29f, 0.24f), new(0.09f, 0.06f, 0.16f), 8);
                mesh.Ball(new(side * 0.33f, 1.68f, 0.15f), new(0.13f, 0.11f, 0.13f), 10);
                mesh.Beam(new(side * 0.36f, 1.64f, 0.15f), new(side * 0.4f, 1.3f, 0.2f), 0.065f, 0.065f);
                mesh.Beam(new(side * 0.4f, 1.3f, 0.2f), new(side * 0.06f, 1.1f, 0.36f), 0.055f, 0.055f);
            }
            mesh.Box(new(0, 0.66f, 0.38f), new(0.03f, 0.42f, 0.015f));
            mesh.Box(new(0, 1.02f, 0.38f), new(0.14f, 0.025f, 0.025f));
            mesh.Ball(new(0, 1.16f, 0.38f), new(0.04f), 8);
        }, 0xD4D8DC, 0.35f, glow: 0.05f)
        .Light(new(0, 2.2f, 3.9f), new Vector3(0.5f, 0.62f, 0.9f) * 1.3f, 4).Shuts();
    }
}
