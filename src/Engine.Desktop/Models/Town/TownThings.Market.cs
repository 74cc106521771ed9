using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Market stalls and signs, and the place where customers wait.</summary>
static partial class TownThings
{
    // ---- The market ----

    /// <summary>Colours of the awnings. The variant selects the trader: Sallow, Berta, Hob, Perhaps, Oleander.</summary>
    static readonly int[] Awnings = [0x6E5880, 0x92503A, 0x62704C, 0x7A7A80, 0x7A3048];

    /// <summary>Placed with its back to a wall. The trader stands behind the table.</summary>
    public static void MarketStall(ModelBuilder model)
    {
        const float Half = 1.75f, Front = 0.75f, Back = -0.45f;
        const float FrontEdge = 3.25f, BackEdge = 3.75f;   // above the camera when the party stands with its back to the stall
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
        model.Add(Surfaces.Cloth, mesh => mesh.Sheet(12, 4,
            (u, v) => new((2 * u - 1) * 1.62f, 0.93f - 0.42f * (1 - v) + 0.02f * Sin(u * 40) * (1 - v), Front + 0.27f), (u, v) => new(u * 2, v)),
            cloth, 0.05f, isTwoSided: true);
        AddWares(model, new(0, 0.92f, Front - 0.1f));
        Lantern(model, new(1.2f, FrontEdge - 0.6f, Front - 0.25f), 2.2f, 8);
        model.Shadow(1.6f);
    }

    static void AddWares(ModelBuilder model, Vector3 table)
    {
        switch (model.Variant % Awnings.Length)
        {
            case 0:   // wands
                model.Add(Surfaces.Wood, mesh =>
                {
                    for (int wand = 0; wand < 9; wand++)
                        mesh.Beam(new(-1.3f + wand * 0.2f, 0.03f, 0.24f), new(-1.24f + wand * 0.2f, 0.05f, -0.24f), 0.014f, 0.014f);
                }, 0x6A4A3A, 0.4f, at: table)
                .Add(Surfaces.Plain, mesh =>
                {
                    for (int wand = 0; wand < 9; wand++)
                        mesh.Ball(new(-1.24f + wand * 0.2f, 0.06f, -0.26f), new(0.03f), 12);
                }, 0xC8A0FF, 0.5f, glow: 1.6f, at: table)
                .Add(Surfaces.Glass, mesh => mesh.Ball(new(0.95f, 0.17f, 0), new(0.16f), 20), 0x9880D0, 1, glow: 0.7f, at: table);
                break;
            case 1:   // bread, cheese and ham
                model.Add(Surfaces.Skin, mesh =>
                {
                    for (int loaf = 0; loaf < 7; loaf++)
                    {
                        mesh.Transform = Matrix4x4.CreateRotationY(0.5f * (model.Chance(loaf) - 0.5f))
                            * Matrix4x4.CreateTranslation(-1.2f + loaf % 4 * 0.34f, 0.055f + loaf / 4 * 0.1f, 0.05f * (loaf % 3));
                        AddLoaf(mesh);
                    }
                }, 0x70503A, 0.15f, at: table)
                .Add(Surfaces.Skin, mesh => mesh.Loft(24, 1, Round(0, 0.2f), Round(0.14f, 0.2f), Round(0.141f, 0.01f)), 0xC8A458, 0.3f, at: table + new Vector3(0.55f, 0, 0))
                .Add(Surfaces.Skin, mesh =>
                {
                    mesh.Transform = Matrix4x4.CreateRotationZ(-1.45f) * Matrix4x4.CreateTranslation(0.9f, 0.14f, 0);
                    mesh.Loft(18, 1, Round(0, 0.01f), Round(0.03f, 0.12f), Round(0.14f, 0.14f), Round(0.28f, 0.09f), Round(0.38f, 0.045f), Round(0.4f, 0.01f));
                }, 0x5E3C36, 0.4f, at: table)
                .Add(Surfaces.Skin, mesh => mesh.Beam(new(1.26f, 0.18f, 0), new(1.4f, 0.2f, 0), 0.02f, 0.02f), 0xD8CCB0, 0.3f, at: table);
                break;
            case 2:   // swords
                model.Add(Surfaces.Metal, mesh =>
                {
                    for (int sword = 0; sword < 6; sword++)
                        mesh.Beam(new(-1.3f + sword * 0.42f, 0.03f, 0.28f), new(-1.1f + sword * 0.42f, 0.03f, -0.28f), 0.03f, 0.008f);
                }, 0x565E66, 0.95f, at: table)
                .Add(Surfaces.Leather, mesh =>
                {
                    for (int sword = 0; sword < 6; sword++)
                        mesh.Beam(new(-1.33f + sword * 0.42f, 0.04f, 0.36f), new(-1.3f + sword * 0.42f, 0.04f, 0.26f), 0.022f, 0.02f);
                }, 0x6A4428, 0.4f, at: table);
                break;
            case 3:   // parcels
                model.Add(Surfaces.Cloth, mesh =>
                {
                    for (int parcel = 0; parcel < 7; parcel++)
                    {
                        mesh.Tint = Colours.Rgb(0x8A7250) * (0.7f + 0.3f * model.Chance(parcel));
                        mesh.Ball(new(-1.2f + parcel * 0.4f, 0.1f, 0.1f * (parcel % 2)), new(0.16f, 0.08f + 0.12f * model.Chance(parcel, 1), 0.14f), 12);
                    }
                }, 0xB8A078, 0.1f, at: table);
                break;
            default:   // bottles
                model.Add(Surfaces.Glass, mesh =>
                {
                    for (int bottle = 0; bottle < 14; bottle++)
                    {
                        mesh.Tint = (bottle % 4) switch { 0 => new(0.42f, 0.09f, 0.10f), 1 => new(0.10f, 0.28f, 0.15f), 2 => new(0.42f, 0.27f, 0.08f), _ => new(0.20f, 0.14f, 0.34f) };
                        mesh.Transform = Matrix4x4.CreateTranslation(-1.35f + bottle % 7 * 0.42f, 0, bottle / 7 * 0.26f - 0.1f);
                        mesh.Loft(12, 1, Round(0, 0.07f), Round(0.2f, 0.07f), Round(0.28f, 0.03f), Round(0.37f, 0.026f), Round(0.4f, 0.034f), Round(0.401f, 0.005f));
                    }
                }, 0xFFFFFF, 1, glow: 0.08f, at: table);
                break;
        }
    }

    /// <summary>Flat at the bottom, and pale where the crust was cut.</summary>
    static void AddLoaf(MeshBuilder mesh)
    {
        const float Long = 0.17f, High = 0.085f, Wide = 0.1f, Flat = -0.05f;
        mesh.Sheet(10, 20, (u, v) =>
        {
            float along = (v - 0.5f) * PI * 0.998f, thick = Cos(along) * (1 - 0.12f * Cut(u, v));
            return new(Sin(along) * Long, Max(Flat, -Cos(u * Tau) * thick * High), -Sin(u * Tau) * thick * Wide);
        }, (u, v) => new(u, v), tone: (u, v) => 1 + 2 * Cut(u, v));

        static float Cut(float u, float v) => Max(0, -Cos(u * Tau)) * Math.Clamp(Cos((v * 4 + u) * Tau) * 2 - 0.8f, 0, 1);
    }

    /// <summary>A lit window with a shelf in front of it. It covers the wall behind it.</summary>
    public static void WindowSill(ModelBuilder model) => model
        .Add(Surfaces.Plaster, mesh => mesh.Box(new(0, 1.75f, -0.75f), new(1.15f, 1.75f, 0.6f), 0.2f), 0xF0DCBC, 0.15f)
        .Add(Surfaces.FieldStone, mesh => mesh.Box(new(0, 0.27f, -0.75f), new(1.19f, 0.27f, 0.62f), 0.25f), 0xC0B8B0, 0.3f)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.16f, 0), new(0.75f, 0.04f, 0.26f), 0.5f);
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 1.08f, 1.75f, -0.16f), new(0.08f, 1.75f, 0.05f), 0.5f);
                mesh.Box(new(side * 1.15f, 1.75f, -0.75f), new(0.04f, 0.08f, 0.6f), 0.5f);
                mesh.Box(new(side * 0.52f, 1.75f, -0.12f), new(0.05f, 0.58f, 0.06f), 0.5f);
                mesh.Beam(new(side * 0.5f, 1.12f, 0.12f), new(side * 0.5f, 0.86f, -0.14f), 0.035f, 0.04f);
                mesh.Box(new(side * 0.82f, 1.75f, -0.08f), new(0.25f, 0.56f, 0.025f), 0.5f);
            }
            foreach (float height in (float[])[1.75f, 2.33f, 3.42f])
                mesh.Box(new(0, height, -0.12f), new(height > 3 ? 1.15f : 0.5f, 0.04f, 0.06f), 0.5f);
        }, 0x9A7A5C, 0.2f)
        .Add(Surfaces.Roof, mesh => mesh.Sheet(8, 3, (u, v) => new((2 * u - 1) * 1.35f, 3.45f + 0.55f * v, 0.25f - 1.1f * v), (u, v) => new(u * 2, v)), gloss: 0.3f)
        .Add(Surfaces.Window, mesh => mesh.Box(new(0, 1.75f, -0.14f), new(0.48f, 0.56f, 0.02f)), 0xFF9C3A, 0.6f, glow: 1.1f)
        .Light(new(0, 1.8f, 0.7f), Warm * 2.4f, 5);

    /// <summary>A sign on a post, for places without a wall.</summary>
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
            }, 0xC8B894, 0.1f, glow: 0.05f)
            .Shadow(0.4f);
    }

    // ---- Waiting area ----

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

    /// <summary>Shows the number of the current customer: 3.</summary>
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

    /// <summary>Statue of a customer with a neutral face.</summary>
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
}
