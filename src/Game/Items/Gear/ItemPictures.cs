namespace Pell2;

/// <summary>Picture names of all items. Random gear uses one from the list of its type.</summary>
public static class ItemPictures
{
    // Never add, remove or reorder pictures: gear is generated again from saved seeds. New pictures need a new gear type.
    public static readonly string[] weaponImages          = [.. Series("Axe_", 50), .. Series("Axe_v2_", 55, missing: 53), .. Series("Club_v2_", 24), .. Series("Sword_", 53)];
    public static readonly string[] weaponTwoHandedImages = [.. Series("Hammer_", 54), .. Series("Spear_", 40)];
    public static readonly string[] bowImages             = Series("Bow_v2_", 9);
    public static readonly string[] wandImages            = Series("Wand_v2_", 74);
    public static readonly string[] hatImages             = Series("Helm_", 72);
    public static readonly string[] chestImages           = Series("Chest_", 83);
    public static readonly string[] bootsImages           = Series("Boots_", 56);
    public static readonly string[] ringImages            = Series("Ring_", 57);
    public static readonly string[] necklaceImages        = Series("necklace_", 36);
    public static readonly string[] shieldImages          = Series("shield_", 51, missing: 4);
    public static readonly string[] cloakImages           = Series("Back_", 16);
    public static readonly string[] beltImages            = Series("Belt_", 36);
    public static readonly string[] glovesImages          = Series("Gloves_", 28);
    public static readonly string[] bracersImages         = Series("bracers_", 23, digits: "0");

    static string[] Series(string prefix, int last, int missing = 0, string digits = "00") =>
        [.. from number in Enumerable.Range(1, last) where number != missing select prefix + number.ToString(digits)];

    /// <summary>All names without duplicates: first those of the catalogue, then those of random gear.</summary>
    public static IEnumerable<string> AllNames() =>
        ItemManager.Catalogue.items.Select(item => item.image)
            .Concat([.. weaponImages, .. weaponTwoHandedImages, .. bowImages, .. wandImages, .. hatImages, .. chestImages, .. bootsImages,
                .. ringImages, .. necklaceImages, .. shieldImages, .. cloakImages, .. beltImages, .. glovesImages, .. bracersImages])
            .Append(new Item().image)
            .Distinct();
}
