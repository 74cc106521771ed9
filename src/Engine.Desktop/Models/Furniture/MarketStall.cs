/*
 * Builds a market stall from mesh parts: posts, table, striped awning, table cloth, wares and a
 * lantern. Build lays out the frame from a few shared measures, then hands AddWares the middle of
 * the table top, so that the wares are placed relative to the table. Both methods reduce
 * model.Variant by the number of awning colours, which keeps colour and wares in step: variant 7
 * leaves 2, the third colour and the swords. A further trader needs a colour and a case together.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>A market stall with its wares.</summary>
static class MarketStall
{
    /// <summary>Colours of the awnings. The variant selects the trader: Sallow, Berta, Hob, Perhaps, Oleander.</summary>
    static readonly int[] Awnings = [0x6E5880, 0x92503A, 0x62704C, 0x7A7A80, 0x7A3048];

    /// <summary>Placed with its back to a wall. The trader stands behind the table.</summary>
    public static void Build(ModelBuilder model)
    {
        const float HalfWidth = 1.75f, Front = 0.75f, Back = -0.45f;
        const float FrontEdgeHeight = 3.25f, BackEdgeHeight = 3.75f;   // above the camera when the party stands with its back to the stall
        int awningColour = Awnings[model.Variant % Awnings.Length];
        model.Add(Surfaces.Wood, mesh =>
            {
                foreach (int side in BothSides)
                {
                    // Boxes take a centre and half sizes. Half the height in both places makes the
                    // post stand on the floor: this one runs from 0 to 3.25.
                    mesh.Box(new(side * HalfWidth, FrontEdgeHeight / 2, Front), new(0.05f, FrontEdgeHeight / 2, 0.05f));
                    mesh.Box(new(side * HalfWidth, BackEdgeHeight / 2, Back), new(0.05f, BackEdgeHeight / 2, 0.05f));
                    mesh.Box(new(side * 1.25f, 0.42f, Front - 0.1f), new(0.05f, 0.42f, 0.28f));
                }
                // The legs end at 0.84, where the underside of this board lies. Its upper face is
                // at 0.88 + 0.04 = 0.92, the height that AddWares gets below; change them
                // together.
                mesh.Box(new(0, 0.88f, Front - 0.1f), new(1.6f, 0.04f, 0.36f), 0.5f);
                mesh.Box(new(0, FrontEdgeHeight, Front), new(HalfWidth + 0.1f, 0.045f, 0.045f));
                mesh.Box(new(0, BackEdgeHeight, Back), new(HalfWidth + 0.1f, 0.045f, 0.045f));
            }, 0xA4866A, gloss: 0.2f);
        for (int stripe = 0; stripe < 8; stripe++)
        {
            // Eight stripes share a width of 3.9, which is 0.2 beyond the posts on both sides.
            // Stripe 0 starts at -1.95 and is 0.4875 wide. They are separate parts because the
            // colour is given per Add call.
            float left = -HalfWidth - 0.2f + stripe * (2 * HalfWidth + 0.4f) / 8, width = (2 * HalfWidth + 0.4f) / 8;
            model.Add(Surfaces.Cloth, mesh =>
            {
                // Here v runs from the front edge to the back. The cloth starts 0.4 in front of
                // the posts, rises from 3.28 to 3.78 and sags by 0.07 halfway, to 3.46.
                mesh.Sheet(2, 5,
                    (u, v) => new(
                        left + u * width,
                        float.Lerp(FrontEdgeHeight, BackEdgeHeight, v) + 0.03f - 0.07f * Sin(v * PI),
                        float.Lerp(Front + 0.4f, Back, v)),
                    (u, v) => new(u * 0.6f, v));
                // The hanging edge meets the awning's front height at v = 1. Its lower rim drops
                // 0.12 at the seams and 0.22 in the middle of a stripe, which makes a row of
                // scallops.
                mesh.Sheet(5, 2, (u, v) => new(left + u * width, FrontEdgeHeight + 0.03f - (1 - v) * (0.12f + 0.1f * Sin(u * PI)), Front + 0.41f),
                    (u, v) => new(u * 0.6f, v * 0.2f));
            }, stripe % 2 == 0 ? awningColour : 0xB8AC94, gloss: 0.08f, isTwoSided: true);
        }
        // Hangs 0.01 in front of the table's edge at Front + 0.26. The factor 1 - v keeps the top
        // straight at 0.93 and lets the folds grow towards the hem.
        model.Add(Surfaces.Cloth, mesh => mesh.Sheet(12, 4,
            (u, v) => new((2 * u - 1) * 1.62f, 0.93f - 0.42f * (1 - v) + 0.02f * Sin(u * 40) * (1 - v), Front + 0.27f), (u, v) => new(u * 2, v)),
            awningColour, gloss: 0.05f, isTwoSided: true);
        AddWares(model, new(0, 0.92f, Front - 0.1f));
        Lanterns.AddLantern(model, new(1.2f, FrontEdgeHeight - 0.6f, Front - 0.25f), 1.1f, 8);
        model.Shadow(1.6f);
    }

    static void AddWares(ModelBuilder model, Vector3 tableTop)
    {
        switch (model.Variant % Awnings.Length)
        {
            case 0:   // wands
                model.Add(Surfaces.Wood, mesh =>
                {
                    for (int wand = 0; wand < 9; wand++)
                        mesh.Beam(new(-1.3f + wand * 0.2f, 0.03f, 0.24f), new(-1.24f + wand * 0.2f, 0.05f, -0.24f), 0.014f, 0.014f);
                }, 0x6A4A3A, gloss: 0.4f, position: tableTop)
                .Add(Surfaces.Plain, mesh =>
                {
                    // Needs the same count and spacing as the wands above, so that the glowing
                    // balls sit on their far tips.
                    for (int wand = 0; wand < 9; wand++)
                        mesh.Ball(new(-1.24f + wand * 0.2f, 0.06f, -0.26f), new(0.03f), 12);
                }, 0xC8A0FF, gloss: 0.5f, glow: 1.6f, position: tableTop)
                .Add(Surfaces.Glass, mesh => mesh.Ball(new(0.95f, 0.17f, 0), new(0.16f), 20), 0x9880D0, gloss: 1, glow: 0.7f, position: tableTop);
                break;
            case 1:   // bread, cheese and ham
                model.Add(Food.Bread, mesh =>
                {
                    for (int loaf = 0; loaf < 7; loaf++)
                    {
                        // The loaf is turned before it is moved, so it turns on the spot. Integer
                        // division makes two layers: loaves 0 to 3 lie at 0.055, 4 to 6 at 0.155.
                        // Loaf 5 goes to the second column, x = -0.86.
                        mesh.Transform = Matrix4x4.CreateRotationY(0.5f * (model.RandomValue(loaf) - 0.5f))
                            * Matrix4x4.CreateTranslation(-1.2f + loaf % 4 * 0.34f, 0.055f + loaf / 4 * 0.1f, 0.05f * (loaf % 3));
                        Food.AddLoaf(mesh);
                    }
                }, gloss: 0.15f, position: tableTop)
                .Add(Surfaces.Smooth, mesh => mesh.Loft(24, 1, Circle(0, 0.2f), Circle(0.14f, 0.2f), Circle(0.141f, 0.01f)), 0xC8A458, gloss: 0.3f,
                    position: tableTop + new Vector3(0.55f, 0, 0));
                Food.AddHam(model, tableTop + new Vector3(0.95f, 0, 0.1f), 0.6f);
                break;
            case 2:   // swords
                model.Add(Surfaces.Metal, mesh =>
                {
                    for (int sword = 0; sword < 6; sword++)
                        mesh.Beam(new(-1.3f + sword * 0.42f, 0.03f, 0.28f), new(-1.1f + sword * 0.42f, 0.03f, -0.28f), 0.03f, 0.008f);
                }, 0x565E66, gloss: 0.95f, position: tableTop)
                .Add(Surfaces.Leather, mesh =>
                {
                    // The grips end at z = 0.26 and the blades start at 0.28, so they overlap and
                    // leave no gap. Both loops must keep the spacing of 0.42.
                    for (int sword = 0; sword < 6; sword++)
                        mesh.Beam(new(-1.33f + sword * 0.42f, 0.04f, 0.36f), new(-1.3f + sword * 0.42f, 0.04f, 0.26f), 0.022f, 0.02f);
                }, 0x6A4428, gloss: 0.4f, position: tableTop);
                break;
            case 3:   // parcels
                model.Add(Surfaces.Cloth, mesh =>
                {
                    for (int parcel = 0; parcel < 7; parcel++)
                    {
                        mesh.Tint = Colours.Rgb(0x8A7250) * (0.7f + 0.3f * model.RandomValue(parcel));
                        mesh.Ball(new(-1.2f + parcel * 0.4f, 0.1f, 0.1f * (parcel % 2)),
                            new(0.16f, 0.08f + 0.12f * model.RandomValue(parcel, 1), 0.14f), 12);
                    }
                }, 0xB8A078, gloss: 0.1f, position: tableTop);
                break;
            // Catches remainder 4. With a sixth awning colour, remainder 5 would land here too.
            default:   // bottles
                model.Add(Surfaces.Glass, mesh =>
                {
                    for (int bottle = 0; bottle < 14; bottle++)
                    {
                        mesh.Tint = (bottle % 4) switch
                        {
                            0 => new(0.42f, 0.09f, 0.10f),
                            1 => new(0.10f, 0.28f, 0.15f),
                            2 => new(0.42f, 0.27f, 0.08f),
                            _ => new(0.20f, 0.14f, 0.34f)
                        };
                        // Two rows of seven: bottle 9 is in column 2 of the second row, at x =
                        // -0.51 and z = 0.16. Seven isn't a multiple of the four tints, so bottles
                        // behind each other differ in colour.
                        mesh.Transform = Matrix4x4.CreateTranslation(-1.35f + bottle % 7 * 0.42f, 0, bottle / 7 * 0.26f - 0.1f);
                        mesh.Loft(12, 1, Circle(0, 0.07f), Circle(0.2f, 0.07f), Circle(0.28f, 0.03f),
                            Circle(0.37f, 0.026f), Circle(0.4f, 0.034f), Circle(0.401f, 0.005f));
                    }
                }, 0xFFFFFF, gloss: 1, glow: 0.08f, position: tableTop);
                break;
        }
    }
}
