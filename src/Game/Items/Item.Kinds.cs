namespace Pell2;

// These values are saved as numbers: never reorder them.

public partial class Item
{
    public enum ItemType
    {
        None, Weapon, WeaponBow, WeaponWand, WeaponTwoHanded, HAT, ARMOR, BOOTS, RING, NECKLACE, CONSUMABLE, SHIELD, KEY, PROPS,
        MAP, CLOAK, BELT, GLOVES, RUNE_FOR_FORGE, RUNE_FOR_UPGRADE, RUNE_FOR_CHANCE, FORGE_INGREDIENT, BRACERS,
        EQUIPMENT_SOCKET_GEM, FORGE_RECIPE, NOTE, LOCKED_GEAR_CHEST, PET, PET_FOOD, ARTIFACT, PAID_ARTIFACT, ABILITY_BOOK,
        REST_CONSUMABLE, ENEMY_SOUL,
    }

    public enum Rarity { NONE, POOR, COMMON, UNCOMMON, RARE, EPIC, LEGENDARY, RELIC, DIVINE, UNIQUE }

    public enum TradeType { GOLD, MISSION_TOKEN }

    /// <summary>Kind of a bonus. The attribute, school or status effect is given by name in <see cref="AdditionalAbility.valueString1"/>.</summary>
    public enum AdditionalAbilityType
    {
        ChanceForStatusEffect, AdditionalHealth, ImmuneToStunned, ChanceForAvoidStatusEffect, CriticalHitChance,
        CriticalHitDamage, RefelectDamage, AddAttribute, AddAttributePercentage, AddAllAttributePercentage, AddAbility,
        AddAbilityPercentage, AddAllAbilityPercentage, AddExperiencePercentage, InstantResurrect, ImmuneToKnockdown,
        ImmuneToFrozen, ImmuneToCursed, ImmuneToBurning,
    }

    /// <summary>Function of an item, or what it represents.</summary>
    public enum SpecialAbility
    {
        NONE, HEAL, ADD_MANA, ADD_STRENGTH, ADD_INTELLIGENCE, RESURRECT, ADD_DOUBLE_XP, ADD_HASTE, ADD_1_ABILITY_POINT,
        RESET_ABILITY_POINTS, RESET_DAILY_DUNGEON_TIMER, LUCKY_CHEST, CRITICAL_HIT_CHANCE, CRITICAL_HIT_DAMAGE,
        ADDITIONAL_EXPERIENCE, MAP, FORGE_RECIPE, NOTE, LOCKED_GEAR_CHEST, LOCKED_GEAR_CHEST_KEY, PROTECTION_FROM_POISON,
        DAILY_CHEST, GOLD_FOR_SHOW_LOOT, GEM_FOR_SHOW_LOOT, PET, FILLABLE_POTION_BOTTLE, ARTIFACT, ABILITY_RUNE, ADD_DETECT,
        RESET_MASTERY_POINTS, ADD_1_MASTERY_POINT, FIREWORKS, MINI_ENEMY, CURE_DISEASE, WARP_STONE, BEER, ABILITY_BOOK,
        ADDITIONAL_STAT_PERCENTAGE, XP_FOR_SHOW_LOOT, MISSION_TOKEN_FOR_SHOW_LOOT, HELLHAND_RUNE_FOR_SHOW_LOOT,
        PLAYER_POI_MAKER, DIVINE_GEM, REBIRTH_CONTEST_CHEST, FOOD, KEY, READABLE_BOOK, READABLE_RECIPE_BOOK, REST_CONSUMABLE,
        ADD_ATTRIBUTE, SkillBook, SkillScroll, TeleportStone, DigTreasureMap, RebirthElixir,
    }
}

/// <summary>One damage range of a weapon.</summary>
public class ItemDamage
{
    public BaseSkill.DamageType damageType;
    public int damageMin;
    public int damageMax;

    public ItemDamage() { }

    public ItemDamage(BaseSkill.DamageType damageType, int damageMin, int damageMax)
    {
        this.damageType = damageType;
        this.damageMin = damageMin;
        this.damageMax = damageMax;
    }
}

/// <summary>One bonus of an item for its owner.</summary>
public class AdditionalAbility
{
    public Item.AdditionalAbilityType additionalAbilityType;
    public float value1;
    public int value2;
    public int value3;
    public string? valueString1;
    public string? valueString2;
}
