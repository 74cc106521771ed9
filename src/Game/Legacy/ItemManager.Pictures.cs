using System.Text.RegularExpressions;

namespace Legacy;

// Pictures of generated gear. Never reorder them, because a random index selects one.
public sealed partial class ItemManager
{
    public readonly List<string> weaponImages = Series("""
        axe_mercenary_t, axe_t_01..13, bl_f_t_01, bl_t_01..11, cl_01_t, cl_02_t, cl_04_t, hell-ax_t, hm_t_01..10, nw_t_01..03,
        nw_t_05..09, sv_t_01..15, swnt_01..06, swords_t_01..08, t_f_01, t_f_02, dagger_ritual_single_blade, stilet_rusty, sword_short,
        old_sword, hmn_sword_07, sword_02, 01_t, 01_wt_t, 02_t..10, 44_t, 051_t, 65_t, 88_t, 99_t, 108_t, 121_t, 124_t..131, 134_t,
        135_t, 140_t, 141_t, 143_t, 145_t..153, 156_t..164, 166_t..176, 178_t..182, 184_t..191, 194_t, 195_t
        """);
    public readonly List<string> hatImages = Series("""
        hat_85t..97, hat_134_t..137, hat_hlm_c_01_t, hat_hlm_c_02_t, hat_hlm_l_01_t, hat_hlm_l_02_t, hat_hlm_n2_t, hat_hlm_n3_t,
        hat_t_04, hat_t_07, helmets_1..23, hlm_t_01..10, helm_blue, helm_chain_01..04
        """);
    public readonly List<string> chestImages = Series("arm_t_02..10, armor_1..21, armor_arm_n2_t, armor_arm_n3_t, armor_t_06, armor_t_10");
    public readonly List<string> bootsImages = Series("""
        boot_t_01..07, boots_01_c_t, boots_01_h_t, boots_01_l_t, boots_1..17, boots_109t, boots_112t, boots_114t, boots_116t..125,
        boots_t_03, shadow_boots_t
        """);
    public readonly List<string> ringImages = Series("""
        rings_1..8, rn_t_01..07, ring2_01_ff_t, ring2_02_ff_t, ring2_02_ot, ring2_03_ff_t, ring2_10_ot, ring2_10_t, ring2_125_t..133,
        ring2_23_t, ring2_32_t, ring2_48_t, ring2_49_t, ring2_50t, ring2_52_t, ring2_53_t, ring2_53t, ring2_77_t, ring2_78_t,
        ring2_81t..84, ring2_87_t, ring2_93_t, ring2_96_t, ring2_98t, ring2_99t, ring2_dd_01_t, ring2_dd_04_t..06,
        ring2_decoration_01_t, ring2_ring_n01_t, ring2_ring_n02_t, ring2_ring_rg_01_t, ring2_rng_01_t..05
        """);
    public readonly List<string> necklaceImages = Series("""
        necklace_1..5, necklace_100t..104, necklace_nkl_n2_t, nk_t_01..07, 01_ot, 09_ot, 10_ff_t, 11_ff_t, 14_ff_t, 17_ff_t, 20_ff_t,
        21_ff_t, 105_t, 106_t
        """);
    public readonly List<string> shieldImages = Series("""
        shield_t_01..08, shl_t_01..03, shield_1_carin, shield_1_empire, shield_1_forest, shield_1_panteon, shield_1_pure, shl_t_03,
        shield_2_carin, shield_2_empire, shield_2_forest, shield_2_panteon, shield_2_pure, shield_4_carin, shield_4_empire,
        shield_4_forest, shield_4_panteon, shield_4_pure
        """);
    public readonly List<string> cloakImages = Series("""
        51t, 69t..80, 133_t, cl_c_01_t..03, cl_h_01_t..03, cl_l_01_c, cl_l_02_t, cl_l_03_t, t_02, cloack_hooded_blue,
        cloack_hooded_green, cloack_hooded_red, cloack_old_damaged, cloack_old_green, mantle_blue, mantle_carin, mantle_empire,
        mantle_forest, mantle_panteon, mantle_pure
        """);
    public readonly List<string> beltImages = Series("14t, 15t, 52t, 54t, 61t..68, 138_t, bett_01_c_t, bett_01_h_t, bett_01_l_t, bett_02_c_t, bett_02_l_t, blt_02_t, blt_n2_t, t_05");
    public readonly List<string> glovesImages = Series("gloves_1..20");
    public readonly List<string> bracersImages = Series("bracers_1..23");

    public IEnumerable<string> AllImages => new[]
    {
        weaponImages, hatImages, chestImages, bootsImages, ringImages, necklaceImages, shieldImages,
        cloakImages, beltImages, glovesImages, bracersImages,
    }.SelectMany(list => list);

    /// <summary>Comma-separated names; "axe_t_01..13" stands for 13 of them. Numbers with a leading zero keep their length.</summary>
    static List<string> Series(string names) => [.. names.ReplaceLineEndings(" ").Split(',', StringSplitOptions.TrimEntries).SelectMany(name =>
    {
        if (NumberRange().Match(name) is not { Success: true } range)
            return [name];
        string first = range.Groups[2].Value, digits = first[0] == '0' ? $"D{first.Length}" : "D";
        int from = int.Parse(first), to = int.Parse(range.Groups[4].Value);
        return Enumerable.Range(from, to - from + 1).Select(number => range.Groups[1].Value + number.ToString(digits) + range.Groups[3].Value);
    })];

    [GeneratedRegex(@"^(.*?)(\d+)(\D*)\.\.(\d+)$")]
    private static partial Regex NumberRange();
}
