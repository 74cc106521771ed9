namespace Pell2;

/// <summary>
/// An item. Items from the catalogue are shared by all owners; generated gear has its own values. Saves contain all fields in this order, except
/// those marked as not serialized.
/// </summary>
public partial class Item
{
    public int id;
    public int descId;
    public List<ItemDamage> itemDamages = [];
    public List<AdditionalAbility> additionalAbilities = [];
    public CharacterAttribute itemAttributeScale;
    public Dictionary<BaseSkill.DamageType, float> resistances = [];
    [NonSerialized] public int actionCost = 2;
    public int armor;
    public int level;
    public bool isGenerated;
    public bool isStatsHidden;
    public bool isArenaItem;
    public ItemType itemType;
    public string name = "";
    [NonSerialized] public string description = "";
    public int defense;
    public int sellValue = 100;
    public TradeType tradeType;
    public string image = "item_atlas_new_0";
    public float speed = 2.2f;
    public Rarity rarity = Rarity.POOR;
    public int addPower;
    public int addDexterity;
    public int addDefense;
    public int addSpirit;
    public int addVitality;
    public int addLuck;
    public int addHp;
    public int addMana;
    public SpecialAbility specialAbility;
    public float specialAbilityValue;
    public float specialAbilityValue2;
    public string specialAbilityStringValue = "";
    public bool isBuyable = true;
    public bool isSellable = true;
    public bool isTrashable = true;
    public bool isStackable;
    public int tier;
    public int numberOfSockets;
    public List<int> socketIds = [];
    public bool isSoldForNpc;
    public bool isBuyableOnlyOnce;
    public bool isEliteModeRestriced;
    public int eliteMode = -1;

    // ---- Values from the catalogue ----

    /// <summary>Generated gear uses its own values. All other items use the values of the catalogue, even if a save contains others.</summary>
    Item Prototype => isGenerated ? this : ItemManager.Catalogue.GetPrototype(this);

    public bool IsStackable() => Prototype.isStackable;
    public bool IsSellable() => Prototype.isSellable;
    public bool IsTrashable() => Prototype.isTrashable;
    public ItemType GetItemType() => Prototype.itemType;

    /// <summary>True for equipment, which the forge can salvage.</summary>
    public bool IsSalvagable() => itemType is ItemType.Weapon or ItemType.WeaponBow or ItemType.WeaponWand or ItemType.WeaponTwoHanded
        or ItemType.HAT or ItemType.ARMOR or ItemType.BOOTS or ItemType.RING or ItemType.NECKLACE or ItemType.SHIELD
        or ItemType.CLOAK or ItemType.BELT or ItemType.GLOVES or ItemType.BRACERS;

    /// <summary>A copy with another upgrade tier or other sockets. The original doesn't change, because others may share it.</summary>
    public Item Improved(int? newTier = null, int? sockets = null, IEnumerable<int>? runestoneIds = null)
    {
        var copy = (Item)MemberwiseClone();
        (copy.tier, copy.numberOfSockets, copy.socketIds) = (newTier ?? tier, sockets ?? numberOfSockets, [.. runestoneIds ?? socketIds]);
        return copy;
    }

    // ---- Values including the upgrade tier; stored values never change ----

    /// <summary>Must not be changed by callers: without a tier, this is the item's own list.</summary>
    public List<AdditionalAbility> GetAdditionalAbilities() =>
        tier <= 0 ? additionalAbilities : additionalAbilities.ConvertAll(ability => new AdditionalAbility
        {
            additionalAbilityType = ability.additionalAbilityType,
            value1 = ability.value1 + TierBonus(ability),
            value2 = ability.value2,
            value3 = ability.value3,
            valueString1 = ability.valueString1,
            valueString2 = ability.valueString2,
        });

    float TierBonus(AdditionalAbility ability) => ability.additionalAbilityType switch
    {
        AdditionalAbilityType.ChanceForStatusEffect or AdditionalAbilityType.ChanceForAvoidStatusEffect
            or AdditionalAbilityType.CriticalHitChance or AdditionalAbilityType.CriticalHitDamage
            => MathF.Floor(ability.value1 * 0.1f * tier),
        AdditionalAbilityType.AdditionalHealth => MathF.Floor(ability.value1 * 0.05f * tier),
        AdditionalAbilityType.AddAttribute => MathF.Floor(tier * 1.5f * ((int)rarity / 3)),
        AdditionalAbilityType.AddAttributePercentage => MathF.Floor(tier / 3f * ((int)rarity / 3)),
        AdditionalAbilityType.AddAbility => tier * ((int)rarity / 4),
        AdditionalAbilityType.AddAbilityPercentage => MathF.Floor(tier / 3f * ((int)rarity / 4)),
        _ => 0,
    };

    public float GetResistance(BaseSkill.DamageType damageType)
    {
        if (!resistances.TryGetValue(damageType, out float resistance))
            return 0;
        return tier <= 0 ? resistance : resistance + tier * 0.4f * ((int)rarity / 5.5f);
    }

    public int GetArmor() => armor <= 0 || tier <= 0 ? armor : armor + (int)MathF.Floor(armor * 0.1f * tier + tier * 1.5f);

    /// <summary>Returns copies that callers can change.</summary>
    public List<ItemDamage> GetItemDamages() => itemDamages.ConvertAll(damage => new ItemDamage
    {
        damageType = damage.damageType,
        damageMin = damage.damageMin + (tier < 1 ? 0 : (int)MathF.Ceiling(damage.damageMin * 0.03f * tier)),
        damageMax = damage.damageMax + (tier < 1 ? 0 : (int)MathF.Ceiling(damage.damageMax * 0.04f * tier)),
    });
}
