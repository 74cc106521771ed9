using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the cellar under the tavern.</summary>
static class CellarThings
{
    static readonly Vector3 Candlelight = new(1, 0.60f, 0.27f);

    const float CaskRadius = 0.78f, CaskLength = 3.1f;

    /// <summary>Six barrels in three layers. Variant 1 has a cat on top, 2 has names written on the barrels, 3 has a wheel beside them.</summary>
    public static void BarrelStack(ModelBuilder model)
    {
        const float Width = 2 * CaskRadius, Rise = CaskRadius * 1.73f;
        Vector3[] casks = [.. from row in Enumerable.Range(0, 3)
                              from cask in Enumerable.Range(0, 3 - row)
                              select new Vector3((cask - (2 - row) / 2f) * Width, CaskRadius + row * Rise, 0.16f * (model.Chance(row, cask) - 0.5f))];
        for (int shade = 0; shade < 2; shade++)
        {
            int mine = shade;
            model.Add(Surfaces.Wood, mesh =>
            {
                for (int cask = mine; cask < casks.Length; cask += 2)
                    LyingCask(mesh, casks[cask]);
            }, mine == 0 ? 0xE8D4BC : 0xB89C84, 0.25f);
        }
        model.Add(Surfaces.Metal, mesh =>
        {
            foreach (Vector3 cask in casks)
                foreach (float along in (float[])[-0.97f, -0.45f, 0.45f, 0.97f])
                {
                    float radius = CaskRadius * (Abs(along) > 0.9f ? 0.83f : 0.985f);
                    mesh.Transform = Along(cask + new Vector3(0, 0, along * CaskLength / 2));
                    mesh.Loft(20, 1, Round(-0.04f, radius), Round(-0.04f, radius + 0.02f), Round(0.04f, radius + 0.02f), Round(0.04f, radius));
                }
        }, 0x6A6058, 0.8f);
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                foreach (int end in BothSides)
                    mesh.Box(new(side * (3 * CaskRadius + 0.04f), 0.14f, end), new(0.12f, 0.14f, 0.1f), 1, 0.6f);
        }, 0x907458);
        if (model.Variant == 1)
            Cat(model, new(0.1f, CaskRadius * 2 + 2 * Rise, 0.3f));
        if (model.Variant == 2)
            Names(model, casks);
        if (model.Variant == 3)
            model.Add(Surfaces.Wood, mesh =>
            {
                foreach (int end in BothSides)
                {
                    mesh.Transform = Along(new(-2.2f, 0.45f, end * 1.3f));
                    mesh.Loft(18, 1, Round(-0.05f, 0.38f), Round(-0.05f, 0.45f), Round(0.05f, 0.45f), Round(0.05f, 0.38f));
                    for (int spoke = 0; spoke < 4; spoke++)
                        mesh.Beam(new Vector3(Sin(spoke * PI / 4), 0, Cos(spoke * PI / 4)) * 0.42f, new Vector3(-Sin(spoke * PI / 4), 0, -Cos(spoke * PI / 4)) * 0.42f, 0.03f, 0.03f);
                }
            }, 0xA88868, 0.3f);
        model.Shadow(2.9f);
    }

    static Matrix4x4 Along(Vector3 place) => Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(place);

    static void LyingCask(MeshBuilder mesh, Vector3 place)
    {
        const float Half = CaskLength / 2, R = CaskRadius;
        mesh.Transform = Along(place);
        mesh.Loft(20, 0.9f, Round(-Half + 0.06f, 0.02f), Round(-Half + 0.06f, R * 0.76f), Round(-Half, R * 0.8f), Round(-Half, R * 0.84f),
            Round(0, R), Round(Half, R * 0.84f), Round(Half, R * 0.8f), Round(Half - 0.06f, R * 0.76f), Round(Half - 0.06f, 0.02f));
    }

    static void Cat(ModelBuilder model, Vector3 place) => model.Add(Surfaces.Cloth, mesh =>
    {
        mesh.Ball(new(0, 0.13f, 0), new(0.24f, 0.15f, 0.34f), 14);
        mesh.Ball(new(0.08f, 0.16f, 0.34f), new(0.12f, 0.11f, 0.11f), 12);
        foreach (int side in BothSides)
            mesh.Beam(new(0.08f + side * 0.07f, 0.24f, 0.33f), new(0.08f + side * 0.09f, 0.33f, 0.32f), 0.03f, 0.015f);
        for (int joint = 0; joint < 9; joint++)
            mesh.Ball(new(-0.2f - 0.1f * Sin(joint * 0.42f), 0.05f, -0.28f + joint * 0.06f), new(0.035f), 7);
    }, 0xC8783C, 0.1f, at: place, yaw: 0.5f);

    /// <summary>Chalk writing on both ends of the barrels.</summary>
    static void Names(ModelBuilder model, Vector3[] casks) => model.Add(Surfaces.Plain, mesh =>
    {
        foreach (Vector3 cask in casks)
            foreach (int end in BothSides)
                for (int line = 0; line < 5; line++)
                    for (int stroke = 0; stroke < 9; stroke++)
                    {
                        float x = (stroke - 4) * 0.085f, y = 0.32f - line * 0.16f, lean = 0.05f * (model.Chance(stroke + line * 7, 2) - 0.5f);
                        Vector3 middle = cask + new Vector3(x, y, end * (CaskLength / 2 - 0.05f));
                        mesh.Beam(middle - new Vector3(lean, 0.045f, 0), middle + new Vector3(lean + 0.02f, 0.045f, 0), 0.008f, 0.006f);
                    }
    }, 0xE8E4D8, 0, glow: 0.15f);

    /// <summary>A rack with five labelled places for bottles. The last one is empty.</summary>
    public static void HouseRack(ModelBuilder model)
    {
        Vector3 wall = new(0, 0, ModelBuilder.Wall);
        model.Add(Surfaces.Wood, mesh =>
            {
                foreach (float height in (float[])[1.0f, 2.05f])
                    mesh.Box(new(0, height, 0.22f), new(1.3f, 0.04f, 0.22f));
                for (int board = 0; board < 6; board++)
                    mesh.Box(new((board - 2.5f) * 0.51f, 1.52f, 0.2f), new(0.03f, 0.5f, 0.2f));
                mesh.Box(new(0, 1.52f, 0.02f), new(1.28f, 0.5f, 0.02f));
                foreach (int side in BothSides)
                    mesh.Box(new(side * 1.2f, 0.5f, 0.2f), new(0.05f, 0.5f, 0.16f));
            }, 0xC8A07C, 0.35f, at: wall)
            .Add(Surfaces.Metal, mesh =>
            {
                for (int label = 0; label < 5; label++)
                    mesh.Box(new((label - 2) * 0.51f, 1.0f, 0.45f), new(0.17f, 0.035f, 0.01f));
            }, 0xE0B058, 0.9f, glow: 0.25f, at: wall);
        int[] glass = [0x6A2434, 0x2E5A38, 0x7A6A28, 0x5A3A24];
        for (int bottle = 0; bottle < glass.Length; bottle++)
            Bottle(model, wall + new Vector3((bottle - 2) * 0.51f, 1.04f, 0.22f), glass[bottle]);
        model.Light(new(0, 1.7f, 0.5f), Candlelight * 1.6f, 4);
    }

    static void Bottle(ModelBuilder model, Vector3 place, int glass) => model
        .Add(Surfaces.Glass, mesh => mesh.Loft(12, 1, Round(0, 0.02f), Round(0, 0.11f), Round(0.4f, 0.115f), Round(0.54f, 0.045f), Round(0.74f, 0.04f), Round(0.75f, 0.01f)),
            glass, 1, glow: 0.2f, at: place)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.24f, 0.108f), new(0.06f, 0.07f, 0.012f)), 0xE4D8B8, 0.1f, at: place);

    /// <summary>A bottle with a straw cover.</summary>
    public static void StrawBottle(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh => mesh.Loft(12, 1, Round(0.3f, 0.12f), Round(0.42f, 0.06f), Round(0.62f, 0.04f), Round(0.63f, 0.01f)), 0x4A6A34, 1, glow: 0.2f)
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Loft(14, 2, Round(0, 0.02f), Round(0, 0.15f), Round(0.16f, 0.19f), Round(0.33f, 0.13f), Round(0.34f, 0.1f));
            mesh.Beam(new(0.13f, 0.3f, 0), new(0.2f, 0.42f, 0), 0.015f, 0.015f);
        }, 0xD8B060, 0.1f)
        .Light(new(0, 0.6f, 0.2f), Candlelight * 1.2f, 3);

    /// <summary>A table for one guest, with a glass, a candle and a folded card.</summary>
    public static void GuestTable(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Loft(20, 0.5f, Round(0.86f, 0.02f), Round(0.86f, 0.72f), Round(0.93f, 0.72f), Round(0.93f, 0.02f));
            mesh.Box(new(0, 0.43f, 0), new(0.08f, 0.43f, 0.08f));
            mesh.Loft(12, 0.5f, Round(0, 0.4f), Round(0.08f, 0.36f), Round(0.09f, 0.02f));
            mesh.Transform = Matrix4x4.CreateRotationY(0.5f) * Matrix4x4.CreateTranslation(-1.0f, 0, 0.35f);
            mesh.Box(new(0, 0.5f, 0), new(0.24f, 0.03f, 0.24f));
            mesh.Box(new(-0.22f, 0.95f, 0), new(0.03f, 0.2f, 0.24f));
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(x * 0.2f, x < 0 ? 0.55f : 0.25f, z * 0.2f), new(0.03f, x < 0 ? 0.55f : 0.25f, 0.03f));
        }, 0xB08860, 0.35f)
        .Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 0.935f, 0), new(0.44f, 0.006f, 0.44f)), 0xC8BCA4, 0.05f, yaw: 0.3f)
        .Add(Surfaces.Glass, mesh => mesh.Loft(10, 1, Round(0, 0.07f), Round(0.02f, 0.015f), Round(0.14f, 0.015f), Round(0.18f, 0.07f), Round(0.3f, 0.06f)), 0xD8E8E8, 1, at: new(-0.3f, 0.94f, 0.2f))
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.06f, 0, 0), new(0, 0.14f, 0), 0.1f, 0.004f);
        }, 0xF0E6CC, 0.1f, at: new(0.05f, 0.94f, 0.42f))
        .Add(Surfaces.Skin, mesh => mesh.Loft(8, 1, Round(0, 0.05f), Round(0.22f, 0.042f), Round(0.225f, 0.005f)), 0xE8DCC0, 0.3f, glow: 0.25f, at: new(0.35f, 0.94f, -0.25f))
        .Add(Surfaces.Plain, mesh => mesh.Loft(5, 1, Round(0, 0.004f), Round(0.03f, 0.02f), Round(0.1f, 0.002f)), 0xFFC060, 0.1f, glow: 6, at: new(0.35f, 1.18f, -0.25f))
        .Light(new(0.3f, 1.7f, 0.1f), Candlelight * 5, 9)
        .Shadow(1);

    /// <summary>Three glasses on a shelf.</summary>
    public static void Glasses(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 1.3f, ModelBuilder.Wall + 0.18f), new(0.6f, 0.03f, 0.18f)), 0xC8A07C, 0.3f)
        .Add(Surfaces.Glass, mesh =>
        {
            for (int glass = -1; glass <= 1; glass++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(glass * 0.34f, 1.33f, ModelBuilder.Wall + 0.2f);
                mesh.Loft(12, 1, Round(0, 0.08f), Round(0.02f, 0.015f), Round(0.15f, 0.015f), Round(0.2f, 0.085f), Round(0.34f, 0.07f));
            }
        }, 0xD8E8E8, 1, glow: 0.2f)
        .Light(new(0, 1.7f, 0.1f), Candlelight * 1.2f, 3);

    /// <summary>Shelves and bottles that are only painted on the wall.</summary>
    public static void PaintedShelves(ModelBuilder model)
    {
        int[] paints = [0x5C4636, 0x43503F, 0x553538, 0x5E5438];   // faded paint
        for (int paint = 0; paint < paints.Length; paint++)
        {
            int mine = paint;
            model.Add(Surfaces.Plain, mesh =>
            {
                if (mine == 0)
                    for (int shelf = 0; shelf < 4; shelf++)
                        mesh.Box(new(0, 0.5f + shelf * 0.75f, 0.01f), new(1.7f, 0.04f, 0.006f));
                else
                    for (int bottle = mine; bottle < 27; bottle += 3)
                    {
                        Vector3 foot = new((bottle % 9 - 4) * 0.36f, 0.54f + bottle / 9 * 0.75f, 0.012f);
                        mesh.Box(foot + new Vector3(0, 0.17f, 0), new(0.1f, 0.17f, 0.004f));
                        mesh.Box(foot + new Vector3(0, 0.42f, 0), new(0.035f, 0.1f, 0.004f));
                    }
            }, paints[mine], 0.05f);
        }
    }

    /// <summary>A cheese with one very large bite.</summary>
    public static void Cheese(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Loft(10, 1, Round(0, 0.34f), Round(0.5f, 0.3f), Round(0.52f, 0.02f)), 0xB89068, 0.2f)
        .Add(Surfaces.Skin, mesh => mesh.Sheet(28, 5, (u, v) =>
        {
            float around = u * Tau, bite = Max(0, Cos(around * 1.0f) - 0.55f) * 0.45f, radius = v is < 0.15f or > 0.85f ? 0.002f : 0.27f - bite;
            return new(Sin(around) * radius, v < 0.5f ? 0 : 0.2f, Cos(around) * radius);
        }, (u, v) => new(u * 2, v)), 0xF0C050, 0.3f, at: new(0, 0.52f, 0))
        .Light(new(0, 0.9f, 0.3f), Candlelight * 0.9f, 3);

    public static void HungKey(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Beam(new(0, 0.1f, ModelBuilder.Wall), new(0, 0.14f, ModelBuilder.Wall + 0.14f), 0.015f, 0.015f);
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0.02f, ModelBuilder.Wall + 0.1f);
            mesh.Loft(16, 1, Round(-0.015f, 0.07f), Round(-0.015f, 0.11f), Round(0.015f, 0.11f), Round(0.015f, 0.07f), Round(-0.015f, 0.07f));
            mesh.Transform = Matrix4x4.Identity;
            mesh.Box(new(0, -0.25f, ModelBuilder.Wall + 0.1f), new(0.022f, 0.18f, 0.018f));
            foreach (float tooth in (float[])[-0.4f, -0.3f])
                mesh.Box(new(0.065f, tooth, ModelBuilder.Wall + 0.1f), new(0.05f, 0.025f, 0.016f));
        }, 0xE8BC60, 0.95f, glow: 0.35f)
        .Light(new(0, 0, 0.1f), Candlelight * 1.4f, 3);

    public static void Crate(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        const float Half = 0.42f;
        mesh.Box(new(0, Half, 0), new(Half * 0.94f));
        foreach (int side in BothSides)
        {
            foreach (float height in (float[])[0.06f, Half, 2 * Half - 0.06f])
            {
                mesh.Box(new(0, height, side * Half * 0.96f), new(Half, 0.055f, 0.03f));
                mesh.Box(new(side * Half * 0.96f, height, 0), new(0.03f, 0.055f, Half));
            }
            mesh.Box(new(0, 2 * Half - 0.01f, side * Half * 0.6f), new(Half, 0.025f, 0.09f));
        }
    }, 0xC8A078, 0.2f, yaw: 0.2f + model.Variant).Shadow(0.7f);

    public static void BrokenCrate(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        for (int board = 0; board < 11; board++)
        {
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.Chance(board) * 6, 0.25f * model.Chance(board, 1), 0)
                * Matrix4x4.CreateTranslation((model.Chance(board, 2) - 0.5f) * 0.9f, 0.04f + 0.02f * (board % 3), (model.Chance(board, 3) - 0.5f) * 0.8f);
            mesh.Box(Vector3.Zero, new(0.36f - 0.1f * model.Chance(board, 4), 0.02f, 0.06f));
        }
    }, 0xC8A078, 0.2f);

    /// <summary>Hangs from the ceiling on a chain. Its flame is slightly above eye level.</summary>
    public static void HangingLantern(ModelBuilder model)
    {
        Vector3 lantern = new(0, 3.05f, 0);
        model.Add(Surfaces.Metal, mesh =>
            {
                VillageThings.BuildCage(mesh);
                for (int link = 0; link < 12; link++)
                    mesh.Box(new(0, 0.47f + link * 0.12f, 0), link % 2 == 0 ? new(0.025f, 0.065f, 0.008f) : new(0.008f, 0.065f, 0.025f));
            }, 0x6A5A48, 0.8f, at: lantern)
            .Add(Surfaces.Plain, mesh => VillageThings.BuildPanes(mesh), 0xFFC060, 0.1f, glow: 4, at: lantern)
            .Emit(ParticleRecipes.LampGlow, lantern + new Vector3(0, 0.14f, 0)).Emit(ParticleRecipes.LampDust, lantern - new Vector3(0, 0.9f, 0))
            .Light(lantern - new Vector3(0, 0.35f, 0), Candlelight * 8, 12);
    }
}
