namespace Engine.Desktop;

/// <summary>From a picture's name to the picture. An @ marks our own shapes, a ~ a hem.</summary>
static class GearPictures
{
    static readonly string[] Metal =
    [
        "steel,leather,gold,ruby", "iron,wood,leather", "bronze,darkleather,gold,emerald", "blacksteel,darkleather,silver,amethyst",
        "gold,leather,steel,sapphire", "silver,bluecloth,gold,topaz", "verdigris,wood,bronze", "blood,darkwood,gold,topaz",
        "steel,darkwood,bronze,sapphire", "stone,leather,iron", "bone,darkleather,iron,ruby", "iron,cloth,gold,emerald",
        "frost,silver,darkwood", "fire,blacksteel,gold",
    ];

    static readonly string[] Soft =
    [
        "leather,darkleather,gold", "bluecloth,gold,leather", "cloth,gold,darkleather", "greencloth,leather,bronze",
        "darkleather,iron,silver", "steel,leather,gold", "bone,leather,iron", "blacksteel,cloth,silver",
        "bronze,leather,gold", "iron,darkleather,steel", "silver,bluecloth,gold", "gold,cloth,ruby",
        "verdigris,leather,bronze", "blood,blacksteel,gold",
    ];

    static readonly string[] Jewel =
    [
        "gold,ruby,gold", "silver,sapphire,silver", "bronze,emerald,gold", "gold,amethyst,silver",
        "silver,topaz,gold", "blacksteel,ruby,silver", "bone,emerald,leather", "gold,sapphire,gold",
        "iron,amethyst,bronze", "silver,ruby,gold", "verdigris,topaz,gold", "blood,sapphire,gold",
        "gold,emerald,bronze", "blacksteel,frost,silver",
    ];

    static readonly string[] Armour = [.. Soft[5..], .. Soft[..5]];

    public static readonly GearFamily[] Families =
    [
        new("Axe_",      50, Metal,      "fire-axe battle-axe sharp-axe war-axe wood-axe battered-axe stone-axe magic-axe"),
        new("Axe_v2_",   55, Metal,      "battle-axe fire-axe sharp-halberd war-axe battered-axe sharp-axe halberd stone-axe"),
        new("Club_v2_",  24, Metal,      "flanged-mace spiked-mace wood-club bone-mace"),
        new("Sword_",    53, Metal,      "@sword broadsword @sword piercing-sword croc-sword @sword rune-sword broad-dagger @sword fragmented-sword"),
        new("Hammer_",   54, Metal,      "thor-hammer warhammer 3d-hammer flat-hammer claw-hammer"),
        new("Spear_",    40, Metal,      "barbed-spear stone-spear trident spear-hook glaive harpoon-trident magic-trident spear-feather"),
        new("Wand_v2_",  74, Jewel,      "crystal-wand orb-wand lunar-wand wizard-staff~ crescent-staff skull-staff"),
        new("Bow_v2_",    9, Metal,      "pocket-bow lightning-bow crossbow"),
        new("Helm_",     72, Armour,     "elf-helmet heavy-helm horned-helm black-knight-helm centurion-helmet crested-helmet brutal-helm light-helm dwarf-helmet gauls-helm visored-helm warlord-helmet"),
        new("Chest_",    83, Soft,       "leather-armor chest-armor abdominal-armor breastplate mail-shirt armor-vest leather-vest shoulder-armor lamellar heart-armor robe scale-mail"),
        new("Boots_",    56, Soft,       "leather-boot metal-boot boots fur-boot leg-armor steeltoe-boots"),
        new("Ring_",     57, Jewel,      "@ring diamond-ring @ring globe-ring @ring big-diamond-ring"),
        new("necklace_", 36, Jewel,      "gem-pendant heart-necklace gem-necklace primitive-necklace emerald-necklace intricate-necklace tribal-pendant"),
        new("shield_",   51, Metal,      "@shield round-shield edged-shield dragon-shield @shield cross-shield checked-shield bordered-shield templar-shield viking-shield"),
        new("Back_",     16, Soft[1..],  "cape~ cloak~ wing-cloak"),
        new("Belt_",     36, Soft,       "belt~ belt-armor belt-buckles black-belt~"),
        new("Gloves_",   28, Soft,       "gauntlet winter-gloves mailed-fist gloves"),
        new("bracers_",  23, Soft,       "bracer bracers"),
    ];

    public static Painting Paint(string name)
    {
        GearFamily family = Families.Where(family => name.StartsWith(family.Prefix)).MaxBy(family => family.Prefix.Length)
            ?? throw new KeyNotFoundException($"No family of pictures is called \"{name}\".");
        return family.Paint(int.Parse(name[family.Prefix.Length..]));
    }
}
