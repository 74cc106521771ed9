using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>What stands about in Cirrane, where people still complain about everything.</summary>
static class TownThings
{
    static readonly int[] BothSides = [-1, 1];
    static readonly Vector3 Warm = new(1, 0.56f, 0.22f), WellBlue = new(0.09f, 0.35f, 1);

    static readonly ParticleRecipe Spray = new(Sprites.Dot)
    {
        PerSecond = 90, Life = 0.85f, Size = (0.045f, 0.03f), Colour = (0xD8ECFF, 0x90B8E0), Alpha = 0.5f,
        RingRadius = 0.06f, SpeedOutwards = 1.15f, Speed = new(0, 1.7f, 0), SpeedSpread = 0.22f, Fall = 6.4f,
    };

    // ---- The fountain ----

    /// <summary>Five metres across, with a column so thin that one sees past it. Its water is a thing of its own.</summary>
    public static void Fountain(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            mesh.Loft(40, 0.5f, Round(-0.1f, 2.62f), Round(0.1f, 2.62f), Round(0.16f, 2.46f), Round(0.5f, 2.4f), Round(0.6f, 2.56f), Round(0.72f, 2.58f),
                Round(0.74f, 2.5f), Round(0.74f, 2.28f), Round(0.7f, 2.22f), Round(0.12f, 2.16f), Round(0.1f, 0.02f));
            mesh.Loft(16, 0.5f, Round(0.1f, 0.5f), Round(0.3f, 0.46f), Round(0.42f, 0.28f), Round(1.1f, 0.2f), Round(1.7f, 0.17f), Round(1.78f, 0.26f), Round(1.9f, 0.52f),
                Round(1.96f, 0.56f), Round(1.97f, 0.5f), Round(1.88f, 0.12f), Round(2.14f, 0.07f), Round(2.16f, 0.01f));
            mesh.Box(new(0, 0.25f, 1.7f), new(0.95f, 0.2f, 0.35f), 0.5f, 0.95f);   // somebody stood on it to mend the fourth fish
        }, 0xD8D2C6, 0.55f);
        for (int way = 0; way < 3; way++)   // the fourth fish has a mind of its own
            AddFish(model, new(0, 0.72f, 0), Matrix4x4.CreateTranslation(0, 0, -2.38f) * Matrix4x4.CreateRotationY((way - 1) * PI / 2), 1);
        model.Add(Surfaces.Metal, mesh =>
            {
                for (int coin = 0; coin < 60; coin++)
                {
                    float way = coin * 2.4f, far = 0.7f + 1.35f * model.Chance(coin);
                    mesh.Transform = Matrix4x4.CreateRotationX((model.Chance(coin, 1) - 0.5f) * 0.6f) * Matrix4x4.CreateTranslation(Cos(way) * far, 0.13f, Sin(way) * far);
                    mesh.Loft(8, 1, Round(-0.008f, 0.05f), Round(0.008f, 0.05f), Round(0.009f, 0.01f));
                }
            }, 0xD8A850, 0.9f, glow: 0.12f)
            .Emit(Spray, new(0, 2.15f, 0))
            .Light(new(0, 1.2f, 0), new Vector3(0.45f, 0.62f, 0.85f) * 1.4f, 6)
            .Shadow(2.9f, 0.4f);
    }

    /// <summary>The part that can sink away.</summary>
    public static void FountainWater(ModelBuilder model) => model
        .Add(Surfaces.Water, mesh => mesh.Sheet(24, 8, (u, v) =>
        {
            float way = u * Tau, far = 0.2f + 1.98f * v;
            return new(Cos(way) * far, 0.012f * Sin(way * 6 + v * 20), Sin(way) * far);
        }, (u, v) => new(u * 4, v * 1.5f)), 0xFFFFFF, 1, isTwoSided: true)
        .Emit(ParticleRecipes.Glitter with { StartSpread = 1.5f }, new(0, 0.06f, 0));

    /// <summary>A stone fish on a wave of stone. It spits ahead.</summary>
    public static void StoneFish(ModelBuilder model)
    {
        AddFish(model, default, Matrix4x4.CreateTranslation(0, 0, 0), 1.25f);
        model.Light(new(0, 0.5f, 0.9f), new Vector3(0.5f, 0.7f, 0.95f) * 0.9f, 3.5f);
    }

    static void AddFish(ModelBuilder model, Vector3 at, Matrix4x4 place, float size)
    {
        Matrix4x4 fish = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationX(-0.18f) * Matrix4x4.CreateTranslation(0, 0.42f * size, 0) * place;
        model.Add(Surfaces.Rock, mesh =>
            {
                mesh.Transform = place;
                mesh.Loft(10, 0.5f, Round(-0.02f, 0.2f * size), Round(0.1f * size, 0.13f * size), Round(0.3f * size, 0.11f * size), Round(0.4f * size, 0.02f));
                mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * fish;
                mesh.Loft(14, 0.6f, Oval(-0.42f, 0.03f, 0.06f), Oval(-0.3f, 0.07f, 0.11f), Oval(-0.05f, 0.14f, 0.2f), Oval(0.16f, 0.15f, 0.2f), Oval(0.32f, 0.1f, 0.12f), Oval(0.38f, 0.11f, 0.12f), Oval(0.37f, 0.05f, 0.05f));
                mesh.Transform = fish;
                foreach (int side in BothSides)
                {
                    mesh.Beam(new(0, 0, -0.36f), new(0, side * 0.24f, -0.58f), 0.025f, 0.07f);
                    mesh.Beam(new(side * 0.12f, -0.02f, 0.06f), new(side * 0.3f, -0.12f, -0.08f), 0.02f, 0.06f);
                    mesh.Ball(new(side * 0.12f, 0.08f, 0.2f), new(0.035f), 8);
                }
                mesh.Beam(new(0, 0.16f, 0.1f), new(0, 0.28f, -0.14f), 0.02f, 0.07f);
            }, 0xC8C6BE, 0.55f, at: at)
            .Add(Surfaces.Glass, mesh =>
            {
                mesh.Transform = place;
                const int Pieces = 9;
                Vector3 On(float share) => new(0, 0.47f * size + 0.55f * share - 1.25f * share * share, (0.42f + 1.05f * share) * size);
                for (int piece = 0; piece < Pieces; piece++)
                    mesh.Beam(On(piece / (float)Pieces), On((piece + 1.15f) / Pieces), 0.028f + 0.004f * piece, 0.022f);
            }, 0xA8CCE8, 1, glow: 0.25f, at: at);
    }

    // ---- The well ----

    /// <summary>Two walls and a roof with moss. What shines in there is not a lamp. One looks in from the south.</summary>
    public static void WellHouse(ModelBuilder model)
    {
        model.Add(Surfaces.FieldStone, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * 2.75f, 1.7f, 0), new(0.25f, 1.8f, 2.7f), 0.25f);
                mesh.Loft(28, 0.5f, Round(0, 1.35f), Round(0.8f, 1.3f), Round(0.86f, 1.42f), Round(1.0f, 1.42f), Round(1.0f, 1.08f), Round(-0.2f, 1.05f), Round(-0.21f, 0.9f));
                mesh.Box(new(0, 0.07f, 1.9f), new(1.7f, 0.09f, 0.45f), 0.3f);
                mesh.Box(new(0, 0.03f, 2.5f), new(2.1f, 0.06f, 0.4f), 0.3f);
            }, 0xA8A8A6, 0.8f)
            .Add(Surfaces.Wood, mesh =>
            {
                foreach (int end in BothSides)
                    mesh.Box(new(0, 3.5f, end * 2.5f), new(3.1f, 0.13f, 0.13f));
                mesh.Box(new(0, 2.7f, 0), new(2.7f, 0.11f, 0.11f));
                mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(0, 2.7f, 0);
                mesh.Loft(12, 1, Round(-0.5f, 0.05f), Round(-0.5f, 0.24f), Round(0.5f, 0.24f), Round(0.5f, 0.05f));
            }, 0x8A7058, 0.3f)
            .Add(Surfaces.Cloth, mesh => mesh.Box(new(0.1f, 1.85f, 0.2f), new(0.02f, 0.85f, 0.02f)), 0xB8A888)
            .Add(Surfaces.Roof, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateRotationY(PI / 2);
                GabledRoof.Build(mesh, 3.3f, 3.35f, 5.3f, -3.4f, 3.4f);
            }, 0x8CA078, 0.25f)
            .Add(Surfaces.Plain, mesh => mesh.Loft(28, 1, Round(0.93f, 1.1f), Round(0.95f, 0.6f), Round(0.96f, 0.01f)), 0x58A8FF, 0.9f, glow: 1.9f)
            .Add(Surfaces.Water, mesh =>
            {
                for (int way = 0; way < 3; way++)   // over the brim
                {
                    mesh.Transform = Matrix4x4.CreateRotationY((way - 1) * 0.8f);
                    mesh.Sheet(3, 6, (u, v) => new((u - 0.5f) * 0.5f, 1.03f - 1.0f * v * v, 1.36f + 0.18f * v), (u, v) => new(u, v * 2), flipped: true);
                }
            }, 0xFFFFFF, 1, glow: 0.25f, isTwoSided: true)
            .Emit(ParticleRecipes.Glitter with { StartSpread = 0.9f, Colour = (0x80C0FF, 0x2A78FF), Speed = new(0, 0.9f, 0), Life = 1.6f, PerSecond = 16 }, new(0, 1, 0))
            .Emit(ParticleRecipes.CrystalGlow(0x2A78FF, 1.4f), new(0, 1.5f, 0))
            .Light(new(0, 1.9f, 0), WellBlue * 15, 13)
            .Light(new(0, 1.5f, 2.6f), WellBlue * 9, 15);
    }

    /// <summary>Somebody carried water, and had enough of it.</summary>
    public static void Buckets(ModelBuilder model)
    {
        for (int bucket = 0; bucket < 3 + model.Variant; bucket++)
        {
            Vector3 at = new((bucket - 1) * 0.5f + 0.1f * model.Chance(bucket), 0, 0.35f * model.Chance(bucket, 1));
            model.Add(Surfaces.Wood, mesh => mesh.Loft(12, 1, Round(0, 0.02f), Round(0, 0.15f), Round(0.34f, 0.2f), Round(0.34f, 0.17f), Round(0.03f, 0.13f), Round(0.03f, 0.01f)), 0x9A7A5A, 0.3f, at: at)
                .Add(Surfaces.Metal, mesh =>
                {
                    mesh.Loft(12, 1, Round(0.22f, 0.17f), Round(0.22f, 0.19f), Round(0.26f, 0.195f), Round(0.26f, 0.17f));
                    for (int piece = 0; piece < 6; piece++)
                        mesh.Beam(OnHandle(piece / 6f), OnHandle((piece + 1) / 6f), 0.01f, 0.01f);
                }, 0x6A6660, 0.8f, at: at)
                .Add(Surfaces.Plain, mesh => mesh.Loft(10, 1, Round(0.28f, 0.16f), Round(0.285f, 0.01f)), 0x60A8F0, 0.9f, glow: 0.9f, at: at);
        }
        model.Shadow(0.7f);

        static Vector3 OnHandle(float share) => new(-Cos(share * PI) * 0.19f, 0.33f + Sin(share * PI) * 0.16f, 0);
    }

    // ---- The market ----

    /// <summary>Awnings by number: Sallow's plum, Berta's brick, Hob's moss, Perhaps's grey, Oleander's wine.</summary>
    static readonly int[] Awnings = [0x6E5880, 0x92503A, 0x62704C, 0x7A7A80, 0x7A3048];

    /// <summary>Its back is against a wall. Who sells stands behind the table.</summary>
    public static void MarketStall(ModelBuilder model)
    {
        const float Half = 1.75f, Front = 0.75f, Back = -0.45f;
        const float FrontEdge = 3.25f, BackEdge = 3.75f;   // above the eyes of whoever stands with his back to it
        int cloth = Awnings[model.Variant % Awnings.Length];
        model.Add(Surfaces.Wood, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * Half, FrontEdge / 2, Front), new(0.05f, FrontEdge / 2, 0.05f));
                    mesh.Box(new(side * Half, BackEdge / 2, Back), new(0.05f, BackEdge / 2, 0.05f));
                    mesh.Box(new(side * 1.25f, 0.42f, Front - 0.1f), new(0.05f, 0.42f, 0.28f));
                }
                mesh.Box(new(0, 0.88f, Front - 0.1f), new(1.6f, 0.04f, 0.36f), 0.5f);
                mesh.Box(new(0, FrontEdge, Front), new(Half + 0.1f, 0.045f, 0.045f));
                mesh.Box(new(0, BackEdge, Back), new(Half + 0.1f, 0.045f, 0.045f));
            }, 0xA4866A, 0.2f);
        for (int stripe = 0; stripe < 8; stripe++)
        {
            float left = -Half - 0.2f + stripe * (2 * Half + 0.4f) / 8, wide = (2 * Half + 0.4f) / 8;
            model.Add(Surfaces.Cloth, mesh =>
            {
                mesh.Sheet(2, 5, (u, v) => new(left + u * wide, float.Lerp(FrontEdge, BackEdge, v) + 0.03f - 0.07f * Sin(v * PI), float.Lerp(Front + 0.4f, Back, v)), (u, v) => new(u * 0.6f, v));
                mesh.Sheet(5, 2, (u, v) => new(left + u * wide, FrontEdge + 0.03f - (1 - v) * (0.12f + 0.1f * Sin(u * PI)), Front + 0.41f), (u, v) => new(u * 0.6f, v * 0.2f));
            }, stripe % 2 == 0 ? cloth : 0xB8AC94, 0.08f, isTwoSided: true);
        }
        model.Add(Surfaces.Cloth, mesh => mesh.Sheet(12, 4, (u, v) => new((2 * u - 1) * 1.62f, 0.93f - 0.42f * (1 - v) + 0.02f * Sin(u * 40) * (1 - v), Front + 0.27f), (u, v) => new(u * 2, v)), cloth, 0.05f, isTwoSided: true);
        AddWares(model, new(0, 0.92f, Front - 0.1f));
        Lantern(model, new(1.2f, FrontEdge - 0.6f, Front - 0.25f), 4.5f, 8);
        model.Shadow(1.6f);
    }

    static void AddWares(ModelBuilder model, Vector3 table)
    {
        switch (model.Variant % Awnings.Length)
        {
            case 0:   // wands, like fish on ice
                model.Add(Surfaces.Wood, mesh =>
                {
                    for (int wand = 0; wand < 9; wand++)
                        mesh.Beam(new(-1.3f + wand * 0.2f, 0.03f, 0.24f), new(-1.24f + wand * 0.2f, 0.05f, -0.24f), 0.014f, 0.014f);
                }, 0x6A4A3A, 0.4f, at: table)
                .Add(Surfaces.Plain, mesh =>
                {
                    for (int wand = 0; wand < 9; wand++)
                        mesh.Ball(new(-1.24f + wand * 0.2f, 0.06f, -0.26f), new(0.03f), 8);
                }, 0xC8A0FF, 0.5f, glow: 1.6f, at: table)
                .Add(Surfaces.Glass, mesh => mesh.Ball(new(0.95f, 0.17f, 0), new(0.16f), 14), 0x9880D0, 1, glow: 0.7f, at: table);
                break;
            case 1:   // bread, cheese, a ham
                model.Add(Surfaces.Skin, mesh =>
                {
                    for (int loaf = 0; loaf < 7; loaf++)
                        mesh.Ball(new(-1.2f + loaf % 4 * 0.32f, 0.07f + loaf / 4 * 0.11f, 0.05f * (loaf % 3)), new(0.15f, 0.085f, 0.1f), 9);
                }, 0xB87C3C, 0.2f, at: table)
                .Add(Surfaces.Skin, mesh => mesh.Loft(16, 1, Round(0, 0.2f), Round(0.14f, 0.2f), Round(0.141f, 0.01f)), 0xE0B850, 0.3f, at: table + new Vector3(0.55f, 0, 0))
                .Add(Surfaces.Skin, mesh => mesh.Ball(new(1.1f, 0.12f, 0), new(0.2f, 0.13f, 0.14f), 10), 0x9A4438, 0.4f, at: table);
                break;
            case 2:   // swords, nearly straight
                model.Add(Surfaces.Metal, mesh =>
                {
                    for (int sword = 0; sword < 6; sword++)
                        mesh.Beam(new(-1.3f + sword * 0.42f, 0.03f, 0.28f), new(-1.1f + sword * 0.42f, 0.03f, -0.28f), 0.03f, 0.008f);
                }, 0x9AA4AE, 0.95f, at: table)
                .Add(Surfaces.Leather, mesh =>
                {
                    for (int sword = 0; sword < 6; sword++)
                        mesh.Beam(new(-1.33f + sword * 0.42f, 0.04f, 0.36f), new(-1.3f + sword * 0.42f, 0.04f, 0.26f), 0.022f, 0.02f);
                }, 0x6A4428, 0.4f, at: table);
                break;
            case 3:   // parcels. It is what it is
                model.Add(Surfaces.Cloth, mesh =>
                {
                    for (int parcel = 0; parcel < 7; parcel++)
                    {
                        mesh.Tint = new(0.7f + 0.3f * model.Chance(parcel));
                        mesh.Ball(new(-1.2f + parcel * 0.4f, 0.1f, 0.1f * (parcel % 2)), new(0.16f, 0.08f + 0.12f * model.Chance(parcel, 1), 0.14f), 7);
                    }
                }, 0xB8A078, 0.1f, at: table);
                break;
            default:   // bottles, standing to attention
                model.Add(Surfaces.Glass, mesh =>
                {
                    for (int bottle = 0; bottle < 14; bottle++)
                    {
                        mesh.Tint = (bottle % 4) switch { 0 => new(0.75f, 0.15f, 0.15f), 1 => new(0.2f, 0.5f, 0.25f), 2 => new(0.7f, 0.5f, 0.15f), _ => new(0.35f, 0.25f, 0.6f) };
                        mesh.Transform = Matrix4x4.CreateTranslation(-1.35f + bottle % 7 * 0.42f, 0, bottle / 7 * 0.26f - 0.1f);
                        mesh.Loft(10, 1, Round(0, 0.07f), Round(0.2f, 0.07f), Round(0.28f, 0.03f), Round(0.38f, 0.028f), Round(0.385f, 0.005f));
                    }
                }, 0xFFFFFF, 1, glow: 0.35f, at: table);
                break;
        }
    }

    static void Lantern(ModelBuilder model, Vector3 at, float strength, float reach) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 0.34f, 0), new(0.13f, 0.04f, 0.13f), 1, 0.4f);
            mesh.Box(new(0, -0.03f, 0), new(0.11f, 0.025f, 0.11f));
            mesh.Box(new(0, 0.47f, 0), new(0.01f, 0.1f, 0.01f));
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(x * 0.1f, 0.15f, z * 0.1f), new(0.012f, 0.16f, 0.012f));
        }, 0x403A36, 0.7f, at: at)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.13f, 0), new(0.07f, 0.11f, 0.07f)), 0xFFC060, 0.1f, glow: 4, at: at)
        .Emit(ParticleRecipes.LampGlow with { Size = (1.0f, 1.1f) }, at + new Vector3(0, 0.14f, 0))
        .Light(at + new Vector3(0, -0.2f, 0.2f), Warm * strength, reach);

    /// <summary>A bright window, and a board on which something cools. It covers the wall behind it.</summary>
    public static void WindowSill(ModelBuilder model) => model
        .Add(Surfaces.Plaster, mesh => mesh.Box(new(0, 1.75f, -0.75f), new(1.15f, 1.75f, 0.6f), 0.2f), 0xF0DCBC, 0.15f)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.16f, 0), new(0.75f, 0.04f, 0.26f), 0.5f);
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 1.08f, 1.75f, -0.16f), new(0.08f, 1.75f, 0.05f), 0.5f);
                mesh.Box(new(side * 0.52f, 1.75f, -0.12f), new(0.05f, 0.58f, 0.06f), 0.5f);
                mesh.Beam(new(side * 0.5f, 1.12f, 0.12f), new(side * 0.5f, 0.86f, -0.14f), 0.035f, 0.04f);
                mesh.Box(new(side * 0.82f, 1.75f, -0.08f), new(0.25f, 0.56f, 0.025f), 0.5f);
            }
            foreach (float height in (float[])[1.75f, 2.33f, 3.42f])
                mesh.Box(new(0, height, -0.12f), new(height > 3 ? 1.15f : 0.5f, 0.04f, 0.06f), 0.5f);
        }, 0x9A7A5C, 0.2f)
        .Add(Surfaces.Roof, mesh => mesh.Sheet(8, 3, (u, v) => new((2 * u - 1) * 1.35f, 3.45f + 0.55f * v, 0.25f - 1.1f * v), (u, v) => new(u * 2, v)), gloss: 0.3f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 1.75f, -0.14f), new(0.48f, 0.56f, 0.02f)), 0xFF9C3A, 0.6f, glow: 1.1f)
        .Light(new(0, 1.8f, 0.7f), Warm * 2.4f, 5);

    /// <summary>Like a sign on a wall, where there is no wall.</summary>
    public static void StandingSign(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, 0.95f, -0.04f), new(0.06f, 1.05f, 0.05f), 0.5f);
                mesh.Box(new(0, 1.72f, 0.03f), new(0.68f, 0.4f, 0.035f), 0.5f, 0.97f);
                mesh.Box(new(0, 2.18f, 0.04f), new(0.78f, 0.035f, 0.12f), 0.5f);
            }, 0x9A7A5C, 0.25f)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int line = 0; line < 4; line++)
                    mesh.Box(new(0, 1.92f - line * 0.13f, 0.07f), new(0.46f - 0.1f * (line % 2), 0.02f, 0.005f));
            }, 0xE8DCC0, 0.1f, glow: 0.25f)
            .Shadow(0.4f);
    }

    // ---- Waiting ----

    /// <summary>Who sat here first is still waiting.</summary>
    public static void Bench(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Box(new(0, 0.46f, 0), new(1.15f, 0.04f, 0.24f), 0.5f);
        mesh.Box(new(0, 0.86f, -0.25f), new(1.15f, 0.13f, 0.03f), 0.5f);
        foreach (int side in BothSides)
        {
            mesh.Box(new(side * 0.95f, 0.22f, 0), new(0.05f, 0.22f, 0.2f));
            mesh.Box(new(side * 0.95f, 0.7f, -0.24f), new(0.04f, 0.28f, 0.03f));
        }
    }, 0x9A7A5A, 0.25f).Shadow(1.1f);

    /// <summary>On it, the number that is being served. It has been 3 for some time.</summary>
    public static void NumberBoard(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0, 0.05f), new(0.75f, 0.5f, 0.04f), 0.5f);
            mesh.Box(new(0, 0.56f, 0.1f), new(0.85f, 0.05f, 0.12f));
        }, 0x4A3A30, 0.2f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Plain, mesh =>
        {
            Vector3[] three = [new(-0.2f, 0.3f, 0), new(0.14f, 0.3f, 0), new(0.0f, 0.04f, 0), new(0.18f, -0.1f, 0), new(0.1f, -0.3f, 0), new(-0.2f, -0.28f, 0)];
            for (int stroke = 1; stroke < three.Length; stroke++)
                mesh.Beam(three[stroke - 1], three[stroke], 0.035f, 0.006f);
        }, 0xE8E0D0, 0.1f, glow: 0.2f, at: new(0, 0, ModelBuilder.Wall + 0.1f));

    /// <summary>A customer of stone, neither happy nor unhappy.</summary>
    public static void StoneCustomer(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Box(new(0, 0.25f, 0), new(0.6f, 0.3f, 0.5f), 0.5f, 0.94f);
            mesh.Loft(18, 0.6f, Oval(0.5f, 0.34f, 0.28f), Oval(1.0f, 0.27f, 0.23f), Oval(1.5f, 0.31f, 0.22f), Oval(1.78f, 0.34f, 0.2f), Oval(1.92f, 0.13f, 0.12f), Oval(2.02f, 0.1f, 0.1f));
            mesh.Ball(new(0, 2.18f, 0), new(0.18f, 0.22f, 0.19f), 14);
            mesh.Ball(new(0, 2.16f, 0.19f), new(0.03f, 0.05f, 0.04f), 6);
            mesh.Loft(14, 1, Oval(2.3f, 0.29f, 0.27f), Oval(2.33f, 0.29f, 0.27f), Oval(2.34f, 0.17f, 0.17f), Oval(2.48f, 0.15f, 0.15f), Oval(2.49f, 0.01f, 0.01f));
            foreach (int side in BothSides)   // hands like a pair of scales
            {
                mesh.Beam(new(side * 0.33f, 1.72f, 0), new(side * 0.5f, 1.32f, 0.08f), 0.08f, 0.08f);
                mesh.Beam(new(side * 0.5f, 1.32f, 0.08f), new(side * 0.56f, 1.38f, 0.45f), 0.06f, 0.06f);
                mesh.Ball(new(side * 0.57f, 1.4f, 0.52f), new(0.09f, 0.04f, 0.1f), 8);
            }
        }, 0xB4B2AC, 0.4f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Box(new(0, 2.06f, 0.185f), new(0.06f, 0.006f, 0.01f));
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.065f, 2.21f, 0.175f), new(0.018f, 0.014f, 0.012f), 6);
        }, 0x3A3A3A, 0.1f)
        .Shadow(0.8f);

    // ---- Farm and garden ----

    /// <summary>Variant 1 is a guard's helmet, and he doesn't know.</summary>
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

    /// <summary>They shine wherever blue water was emptied.</summary>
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
        .Add(Surfaces.Metal, mesh => mesh.Loft(18, 1, Round(0, 0.02f), Round(0, 0.24f), Round(0.55f, 0.25f), Round(0.7f, 0.15f), Round(0.84f, 0.15f), Round(0.86f, 0.19f), Round(0.92f, 0.19f), Round(0.93f, 0.01f)), 0xB0B4B8, 0.85f)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0.6f, 0, 0.15f);
            mesh.Loft(10, 1, Round(0.36f, 0.01f), Round(0.36f, 0.19f), Round(0.41f, 0.19f), Round(0.41f, 0.01f));
            for (int leg = 0; leg < 3; leg++)
                mesh.Beam(new(0, 0.36f, 0), new(Sin(leg * 2.1f) * 0.18f, 0, Cos(leg * 2.1f) * 0.18f), 0.022f, 0.022f);
        }, 0x9A7456, 0.3f)
        .Shadow(0.6f);

    /// <summary>It frightens nobody. Somebody lives on its head.</summary>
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
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(8, 10, (u, v) => new((u - 0.5f) * 0.6f, 0.42f + 0.16f * Sin(Math.Min(1, v * 1.6f) * PI * 0.75f) - Math.Max(0, v - 0.62f) * 0.9f, 0.1f + v * 0.62f), (u, v) => new(u, v)), 0xD8DCE8, 0.1f, isTwoSided: true)
        .Emit(ParticleRecipes.Glitter with { StartSpread = 0.5f, PerSecond = 4 }, new(0, 0.5f, 0))
        .Light(new(0, 1.1f, 0), WellBlue * 4, 7)
        .Shadow(0.9f);

    // ---- Graveyard ----

    /// <summary>A lantern for each of the dead. The lowest one is new, and nobody has lit it yet.</summary>
    public static void LanternOak(ModelBuilder model)
    {
        ForestThings.Oak(model);
        (float x, float y, float z)[] hooks = [(1.7f, 2.9f, 0.7f), (-1.5f, 3.2f, 1.2f), (0.5f, 3.3f, 1.9f), (-0.9f, 2.7f, -1.6f), (1.3f, 3.4f, -1.3f), (-2.2f, 2.8f, -0.2f), (2.3f, 3.5f, -0.3f), (-0.4f, 2.5f, 1.6f)];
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

    /// <summary>He stands in a wall and is a part of it. Somebody has taken his head.</summary>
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
            mesh.Loft(16, 0.6f, Oval(0.8f, 0.3f, 0.17f, 0.14f), Oval(1.12f, 0.2f, 0.15f, 0.14f), Oval(1.45f, 0.28f, 0.19f, 0.15f), Oval(1.72f, 0.27f, 0.16f, 0.14f), Oval(1.82f, 0.12f, 0.1f, 0.14f), Oval(1.93f, 0.1f, 0.09f, 0.14f), Oval(1.9f, 0.02f, 0.02f, 0.14f));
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

    // ---- The tavern ----

    /// <summary>The bar: barrels behind it, mugs on it.</summary>
    public static void Bar(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.1f, 0), new(1.75f, 0.05f, 0.36f), 0.5f);
            mesh.Box(new(0, 0.52f, 0.2f), new(1.65f, 0.54f, 0.05f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.62f, 0.52f, 0), new(0.05f, 0.54f, 0.25f), 0.5f);
        }, 0x9A6E4A, 0.5f);
        model.Add(Surfaces.Metal, mesh =>
        {
            for (int mug = 0; mug < 5; mug++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(-1.2f + mug * 0.55f + 0.1f * model.Chance(mug), 1.15f, 0.12f * (model.Chance(mug, 1) - 0.5f));
                mesh.Loft(10, 1, Round(0, 0.07f), Round(0.2f, 0.075f), Round(0.2f, 0.06f), Round(0.03f, 0.01f));
            }
        }, 0xA09888, 0.85f);
        model.Shadow(1.7f);
    }

    public static void Hearth(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, mesh =>
        {
            mesh.Box(new(0, 0.12f, 0.2f), new(1.2f, 0.14f, 0.75f), 0.25f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.98f, 0.85f, 0), new(0.22f, 0.75f, 0.5f), 0.25f);
            mesh.Box(new(0, 1.75f, 0), new(1.3f, 0.18f, 0.58f), 0.25f);
            mesh.Box(new(0, 2.9f, -0.12f), new(0.95f, 1.05f, 0.36f), 0.25f, 0.75f);
        }, 0xB0A494, 0.15f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.85f, -0.42f), new(0.8f, 0.75f, 0.04f)), 0x1A1210, 0)
        .Add(Surfaces.Bark, mesh =>
        {
            for (int log = 0; log < 4; log++)
                mesh.Beam(new(-0.45f + 0.05f * log, 0.32f + log / 3 * 0.14f, -0.15f + log % 3 * 0.16f), new(0.45f, 0.32f + log / 3 * 0.14f, -0.1f + log % 3 * 0.14f), 0.07f, 0.07f);
        }, 0x6A5040, 0.1f)
        .Add(Surfaces.Ember, mesh => mesh.Ball(new(0, 0.27f, 0), new(0.5f, 0.08f, 0.28f), 10), 0xFFFFFF, 0.1f, glow: 1.6f)
        .Fire(new(0, 0.4f, 0)).Fire(new(0.22f, 0.36f, 0.04f))
        .Light(new(0, 0.9f, 0.9f), Warm * 13, 13);

    /// <summary>The fish on it gets longer with every story.</summary>
    public static void TrophyRack(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0, 0.04f), new(1.25f, 0.42f, 0.035f), 0.4f);
            mesh.Box(new(0, -0.5f, 0.14f), new(1.3f, 0.035f, 0.14f), 0.4f);
        }, 0x8A5E3C, 0.5f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Skin, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(0, 0.06f, 0.14f);
            mesh.Loft(14, 1, Oval(-0.85f, 0.03f, 0.02f), Oval(-0.6f, 0.08f, 0.05f), Oval(0, 0.17f, 0.08f), Oval(0.6f, 0.15f, 0.07f), Oval(0.85f, 0.05f, 0.03f));
            mesh.Transform = Matrix4x4.Identity;
            foreach (int side in BothSides)
                mesh.Beam(new(0.8f, 0.06f, 0.14f), new(1.08f, 0.06f + side * 0.2f, 0.14f), 0.02f, 0.06f);
        }, 0x7A98A0, 0.9f, at: new(0, 0, ModelBuilder.Wall))
        .Add(Surfaces.Metal, mesh =>
        {
            for (int cup = 0; cup < 3; cup++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation((cup - 1) * 0.7f, -0.465f, 0.16f);
                mesh.Loft(12, 1, Round(0, 0.08f), Round(0.03f, 0.03f), Round(0.12f, 0.03f), Round(0.2f, 0.09f), Round(0.28f, 0.1f), Round(0.28f, 0.08f), Round(0.18f, 0.01f));
            }
        }, 0xE0B050, 0.95f, at: new(0, 0, ModelBuilder.Wall))
        .Light(new(0, 0.3f, 0.7f), Warm * 1.5f, 4);

    // ---- Small things ----

    public static void PlayShield(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateTranslation(0, 0.06f, 0);
            mesh.Loft(20, 0.6f, Round(0, 0.36f), Round(0.04f, 0.36f), Round(0.06f, 0.2f), Round(0.07f, 0.01f));
        }, 0xB8885A, 0.2f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateTranslation(0, 0.13f, 0);
            mesh.Box(default, new(0.26f, 0.006f, 0.045f));
            mesh.Box(default, new(0.045f, 0.006f, 0.26f));
        }, 0xB03028, 0.2f, glow: 0.15f)
        .Shadow(0.4f);

    public static void HamOnPlate(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(18, 1, Round(0, 0.12f), Round(0.03f, 0.27f), Round(0.045f, 0.27f), Round(0.02f, 0.01f)), 0xD8D0C0, 0.6f)
        .Add(Surfaces.Skin, mesh => mesh.Ball(new(0, 0.14f, 0), new(0.2f, 0.13f, 0.15f), 14), 0xA84E40, 0.5f)
        .Add(Surfaces.Skin, mesh => mesh.Beam(new(0.16f, 0.15f, 0), new(0.32f, 0.19f, 0), 0.025f, 0.025f), 0xE8DCC8, 0.4f);

    public static void Purse(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh => mesh.Loft(14, 1, Round(0, 0.08f), Round(0.06f, 0.15f), Round(0.16f, 0.13f), Round(0.22f, 0.05f), Round(0.27f, 0.09f), Round(0.275f, 0.01f)), 0x7A4A2C, 0.4f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int coin = 0; coin < 9; coin++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0.24f + 0.12f * model.Chance(coin), 0.012f * (coin % 4), 0.2f * (model.Chance(coin, 1) - 0.5f));
                mesh.Loft(10, 1, Round(0, 0.045f), Round(0.01f, 0.045f), Round(0.011f, 0.01f));
            }
        }, 0xE0B050, 0.95f);

    public static void SoapDish(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(16, 1, Oval(0, 0.1f, 0.07f), Oval(0.05f, 0.2f, 0.14f), Oval(0.06f, 0.2f, 0.14f), Oval(0.03f, 0.01f, 0.01f)), 0xC8D4DC, 0.8f)
        .Add(Surfaces.Skin, mesh => mesh.Box(new(-0.03f, 0.08f, 0), new(0.09f, 0.035f, 0.055f), 1, 0.9f), 0xB8D0B0, 0.7f)
        .Add(Surfaces.Metal, mesh =>
        {
            for (int piece = 0; piece < 10; piece++)
                mesh.Beam(On(piece), On(piece + 1), 0.009f, 0.012f);
            static Vector3 On(int piece) => new(0.11f + Cos(piece * Tau / 10) * 0.035f, 0.09f, Sin(piece * Tau / 10) * 0.035f);
        }, 0xF0C860, 1, glow: 0.5f);

    /// <summary>A wall full of one woman, painted from memory. With variant 2, the last one has no face.</summary>
    public static void HerPortraits(ModelBuilder model)
    {
        for (int picture = 0; picture < 9; picture++)
        {
            bool isForgotten = model.Variant == 2 && picture == 4;
            float size = 0.8f + 0.35f * model.Chance(picture);
            Matrix4x4 place = Matrix4x4.CreateScale(size, size, 1) * Matrix4x4.CreateRotationZ(0.07f * (model.Chance(picture, 1) - 0.5f))
                * Matrix4x4.CreateTranslation((picture % 3 - 1) * 1.25f + 0.2f * (model.Chance(picture, 2) - 0.5f), 1.0f + picture / 3 * 1.05f, ModelBuilder.Wall + 0.02f);
            model.Add(Surfaces.Wood, mesh =>
                {
                    mesh.Transform = place;
                    foreach (int side in BothSides)
                    {
                        mesh.Box(new(side * 0.34f, 0, 0.03f), new(0.04f, 0.45f, 0.035f));
                        mesh.Box(new(0, side * 0.42f, 0.03f), new(0.38f, 0.04f, 0.04f));
                    }
                }, picture % 2 == 0 ? 0xD8A868 : 0xA88058, 0.6f)
                .Add(Surfaces.Cloth, mesh =>
                {
                    mesh.Transform = place;
                    mesh.Box(new(0, 0, 0.015f), new(0.31f, 0.39f, 0.01f));
                }, 0x3A4A58, 0.2f)
                .Add(Surfaces.Skin, mesh =>
                {
                    mesh.Transform = place;
                    mesh.Tint = new(0.45f, 0.26f, 0.14f);   // her hair
                    mesh.Ball(new(0, 0.07f, 0.024f), new(0.155f, 0.2f, 0.008f), 12);
                    mesh.Ball(new(0, -0.08f, 0.024f), new(0.17f, 0.16f, 0.008f), 12);
                    mesh.Tint = new(0.55f, 0.13f, 0.12f);   // the red dress
                    mesh.Ball(new(0, -0.33f, 0.032f), new(0.22f, 0.13f, 0.008f), 10);
                    mesh.Tint = Vector3.One;
                    mesh.Ball(new(0, 0.05f, 0.036f), new(0.095f, 0.13f, 0.008f), 12);
                    mesh.Ball(new(0, -0.13f, 0.034f), new(0.045f, 0.09f, 0.008f), 8);
                    if (isForgotten)
                        return;
                    mesh.Tint = new(0.12f, 0.10f, 0.10f);
                    foreach (int side in BothSides)
                        mesh.Ball(new(side * 0.036f, 0.075f, 0.044f), new(0.014f, 0.009f, 0.004f), 6);
                    mesh.Tint = new(0.70f, 0.22f, 0.20f);
                    mesh.Ball(new(0, -0.015f, 0.044f), new(0.028f, 0.009f, 0.004f), 6);
                }, 0xE0B090, 0.3f);
        }
    }

    /// <summary>Stands out from its shelf. Its variant is its colour.</summary>
    public static void ShelfTitle(ModelBuilder model)
    {
        int[] leathers = [0x6A3A2A, 0xC89A3A, 0x7A4A2C, 0x4A6A8A, 0x5A5A50, 0xA83034];
        model.Add(Surfaces.Leather, mesh => mesh.Box(new(0, 0, 0.05f), new(0.11f, 0.27f, 0.2f), 0.5f), leathers[model.Variant % leathers.Length], 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                foreach (float height in (float[])[-0.19f, 0.12f, 0.19f])
                    mesh.Box(new(0, height, 0.255f), new(0.085f, 0.014f, 0.005f));
            }, 0xE8C060, 0.9f, glow: 0.3f);
    }

    /// <summary>The arena trader sits on it. It will be a big tent, one day.</summary>
    public static void FoldedTent(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            for (int fold = 0; fold < 4; fold++)
                mesh.Ball(new(0, 0.1f + fold * 0.12f, 0), new(0.95f - fold * 0.04f, 0.09f, 0.34f - fold * 0.02f), 14);
        }, 0x9A3A30, 0.05f)
        .Add(Surfaces.Cloth, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Loft(14, 1, Oval(0.0f, 0.05f, 0.38f, 0, side * 0.5f), Oval(0.54f, 0.05f, 0.34f, 0, side * 0.5f), Oval(0.56f, 0.04f, 0.01f, 0, side * 0.5f));
        }, 0xD8C080, 0.1f)
        .Add(Surfaces.Wood, mesh =>
        {
            for (int pole = 0; pole < 4; pole++)
                mesh.Beam(new(-1.3f, 0.05f + 0.02f * pole, 0.42f + 0.07f * pole), new(1.3f, 0.05f, 0.45f + 0.07f * pole), 0.03f, 0.03f);
        }, 0xA08060, 0.2f)
        .Shadow(1.1f);

    /// <summary>Everybody may take part. Nobody knows in what.</summary>
    public static void ContestStand(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int step in (int[])[0, 1, 2])
                mesh.Box(new((step - 1) * 0.75f, Heights[step] / 2, 0), new(0.37f, Heights[step] / 2, 0.4f), 0.5f);
        }, 0xA4866A, 0.25f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Box(new(0, 0.62f, 0.405f), new(0.025f, 0.13f, 0.005f));
            foreach (int stroke in (int[])[-1, 1])
                mesh.Box(new(-0.75f + stroke * 0.05f, 0.4f, 0.405f), new(0.018f, 0.1f, 0.005f));
            for (int stroke = -1; stroke <= 1; stroke++)
                mesh.Box(new(0.75f + stroke * 0.07f, 0.28f, 0.405f), new(0.018f, 0.09f, 0.005f));
        }, 0xE8C060, 0.6f, glow: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.95f, 0);
            mesh.Loft(16, 1, Round(0, 0.14f), Round(0.04f, 0.05f), Round(0.2f, 0.05f), Round(0.32f, 0.16f), Round(0.5f, 0.19f), Round(0.5f, 0.16f), Round(0.3f, 0.02f));
        }, 0xF0C050, 1)
        .Light(new(0, 1.8f, 0.7f), Warm * 2, 5)
        .Shadow(1.2f);

    static readonly float[] Heights = [0.6f, 0.95f, 0.45f];

    /// <summary>Papers, a lamp that still burns, and a chair pushed back.</summary>
    public static void Desk(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.95f, 0), new(1.15f, 0.05f, 0.5f), 0.5f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.85f, 0.45f, 0), new(0.28f, 0.46f, 0.42f), 0.5f);
            mesh.Box(new(0.5f, 0.5f, 1.0f), new(0.26f, 0.04f, 0.25f));
            mesh.Box(new(0.5f, 0.95f, 1.23f), new(0.26f, 0.45f, 0.03f), 0.5f);
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(0.5f + x * 0.22f, 0.24f, 1.0f + z * 0.21f), new(0.03f, 0.24f, 0.03f));
        }, 0x8A5A38, 0.6f);
        model.Add(Surfaces.Plain, mesh =>
        {
            for (int paper = 0; paper < 9; paper++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY((model.Chance(paper) - 0.5f) * 1.2f) * Matrix4x4.CreateTranslation(-0.7f + paper % 5 * 0.3f, 1.003f + paper * 0.002f, 0.2f * (model.Chance(paper, 1) - 0.5f));
                mesh.Box(default, new(0.13f, 0.002f, 0.18f));
            }
        }, 0xD8C8A0, 0.1f);
        Lantern(model, new(0.85f, 1.04f, -0.2f), 6, 9);
        model.Shadow(1.3f);
    }
}
