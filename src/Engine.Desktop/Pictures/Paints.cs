/*
 * Maps names such as "steel" or "cloth" to ready-made Paint records. The table is built once
 * through Make, which unpacks the hexadecimal colours, and is only read after that, so callers
 * share the same immutable records. FromList picks a name from a comma-separated list by part
 * number and passes it to Find, which throws for an unknown name instead of returning null.
 */
using static Engine.Desktop.Grains;

namespace Engine.Desktop;

static class Paints
{
    /// <summary>
    /// Names are matched exactly, including upper and lower case. A name entered twice would not
    /// fail: the later line replaces the earlier one. The three colours belong to tones 0, 0.5 and
    /// 1, and Paint.At blends between neighbours, so a tone of 0.25 on steel lies halfway between
    /// its dark and middle colours. Keep them ordered from dark to light, or shadows and lit areas
    /// trade places.
    /// </summary>
    static readonly Dictionary<string, Paint> All = new()
    {
        //                     dark      middle    light     gloss metal bevel ridge  grain       glow
        ["steel"]       = Make(0x2B3340, 0x8391A3, 0xF0F6FA, 0.90f, 1.0f,  9, 0.55f, BrushedMetal),
        ["iron"]        = Make(0x24262B, 0x5D636C, 0xC3C9CF, 0.50f, 0.8f,  9, 0.45f, BrushedMetal),
        ["gold"]        = Make(0x5A2F0A, 0xCF922A, 0xFFF0A8, 0.90f, 1.0f,  8, 0.40f, BrushedMetal),
        ["bronze"]      = Make(0x3D1E10, 0xA0623A, 0xF1C68E, 0.70f, 0.9f,  8, 0.40f, BrushedMetal),
        ["silver"]      = Make(0x3A4256, 0xAAB4C6, 0xFFFFFF, 1.00f, 1.0f,  8, 0.40f, BrushedMetal),
        ["blacksteel"]  = Make(0x0E1016, 0x3A3F52, 0x9FA9CC, 0.90f, 1.0f,  9, 0.55f, BrushedMetal),
        ["blood"]       = Make(0x2A0508, 0x8C1D22, 0xFF9A7A, 0.80f, 0.9f,  9, 0.50f, BrushedMetal),
        ["verdigris"]   = Make(0x0D2A26, 0x3D8273, 0xC4F0D4, 0.60f, 0.8f,  9, 0.45f, BrushedMetal),
        ["leather"]     = Make(0x28140C, 0x7B4A2A, 0xCF9A62, 0.18f, 0.0f, 12, 0.25f, Leather),
        ["darkleather"] = Make(0x17110F, 0x463730, 0x94806A, 0.20f, 0.0f, 12, 0.25f, Leather),
        ["wood"]        = Make(0x2B170C, 0x7F5330, 0xD2A06A, 0.12f, 0.0f, 11, 0.30f, Wood),
        ["darkwood"]    = Make(0x1A0F0C, 0x513526, 0x9B6F4C, 0.15f, 0.0f, 11, 0.30f, Wood),
        ["bone"]        = Make(0x4A3A2A, 0xC9B48D, 0xFFF6DC, 0.20f, 0.0f, 12, 0.25f, Leather),
        ["stone"]       = Make(0x26282C, 0x6F7378, 0xB9BDBB, 0.05f, 0.0f,  9, 0.40f, Stone),
        ["cloth"]       = Make(0x2A1013, 0x8C2F33, 0xD97A66, 0.05f, 0.0f, 16, 0.15f, Cloth),
        ["bluecloth"]   = Make(0x10172F, 0x34508E, 0x8FB2DD, 0.05f, 0.0f, 16, 0.15f, Cloth),
        ["greencloth"]  = Make(0x12200F, 0x45703A, 0xA5C579, 0.05f, 0.0f, 16, 0.15f, Cloth),
        ["paper"]       = Make(0x56401F, 0xCDB283, 0xFDF3D2, 0.05f, 0.0f,  8, 0.12f, Stone),

        ["ruby"]        = Make(0x3A0210, 0xC4142F, 0xFF9C8C, 1.00f, 0.3f,  7, 0.50f, Gem,  0.25f),
        ["sapphire"]    = Make(0x06133F, 0x2360CF, 0xA5E0FF, 1.00f, 0.3f,  7, 0.50f, Gem,  0.25f),
        ["emerald"]     = Make(0x02281A, 0x1A9A55, 0xB4FFC0, 1.00f, 0.3f,  7, 0.50f, Gem,  0.25f),
        ["amethyst"]    = Make(0x1F0838, 0x8238C9, 0xEABAFF, 1.00f, 0.3f,  7, 0.50f, Gem,  0.25f),
        ["topaz"]       = Make(0x4A2002, 0xE28A14, 0xFFF2A0, 1.00f, 0.3f,  7, 0.50f, Gem,  0.25f),
        ["glass"]       = Make(0x25404A, 0x7FA9B2, 0xF2FFFF, 1.00f, 0.5f,  8, 0.10f, None),

        ["flesh"]       = Make(0x3C120E, 0xA74C35, 0xF0A578, 0.35f, 0.0f, 14, 0.25f, Leather),
        ["orcskin"]     = Make(0x16240F, 0x5F7F38, 0xC0CD7C, 0.25f, 0.0f, 16, 0.20f, Leather),
        ["crust"]       = Make(0x4A2408, 0xB87430, 0xF4CD82, 0.15f, 0.0f, 14, 0.25f, Leather),
        ["cheese"]      = Make(0x6A3D04, 0xE0A428, 0xFFF0A0, 0.25f, 0.0f, 12, 0.20f, None),
        ["leaf"]        = Make(0x10260C, 0x4D8730, 0xC2E07A, 0.25f, 0.0f, 10, 0.35f, None),

        ["ghost"]       = Make(0x1D3550, 0x79B7C9, 0xF0FFFF, 0.30f, 0.0f, 20, 0.10f, None, 0.35f),
        ["fire"]        = Make(0x8A1A04, 0xF07A14, 0xFFF2A8, 0.20f, 0.0f, 16, 0.30f, None, 0.90f),
        ["frost"]       = Make(0x11458A, 0x58B4EA, 0xF4FFFF, 0.60f, 0.2f, 12, 0.40f, None, 0.70f),
        ["spark"]       = Make(0x3B2B9A, 0x9C9CFF, 0xFFFFFF, 0.30f, 0.0f, 12, 0.30f, None, 0.90f),
        ["venom"]       = Make(0x16400A, 0x6FC22A, 0xF0FFA0, 0.30f, 0.0f, 14, 0.30f, None, 0.70f),
        ["holy"]        = Make(0x8A5A10, 0xF2C95A, 0xFFFFEE, 0.30f, 0.0f, 14, 0.30f, None, 0.80f),
        ["shadow"]      = Make(0x1C0730, 0x7A3FAE, 0xE8B8FF, 0.30f, 0.0f, 14, 0.30f, None, 0.70f),
    };

    /// <summary>
    /// Glow comes last and defaults to 0, so lines without a tenth value describe paints that don't
    /// shine by themselves.
    /// </summary>
    static Paint Make(int dark, int middle, int light, float gloss, float metal, float bevel, float ridge, Grain grain, float glow = 0) =>
        new(Colours.Rgb(dark), Colours.Rgb(middle), Colours.Rgb(light), gloss, metal, bevel, ridge, grain, glow);

    /// <summary>
    /// Failing here names the misspelt paint at once, where a null would only surface later, when
    /// its colours are used.
    /// </summary>
    public static Paint Find(string name) => All.TryGetValue(name, out Paint? paint)
        ? paint
        : throw new KeyNotFoundException($"There is no paint \"{name}\".");

    /// <summary>From a list like "steel,leather,gold": the last paint also serves all further parts.</summary>
    public static Paint FromList(string paints, int part)
    {
        // With "steel,leather,gold", part 0 gives steel, while part 2 and part 5 both give gold,
        // because the index stops at the last name. A part must not be negative. Spaces aren't
        // trimmed: "steel, gold" would look for a name that starts with a space, and throw.
        string[] names = paints.Split(',');
        return Find(names[Math.Min(part, names.Length - 1)]);
    }
}
