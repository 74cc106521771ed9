using Pell2.StatusEffect;
using static Pell2.BaseSkill.DamageType;
using static Pell2.CharacterAttribute;
using static Pell2.Item.AdditionalAbilityType;

namespace Pell2;

/// <summary>Values calculated from attributes, schools, gear and status effects.</summary>
public partial class Character
{
    public const int ActionPointsHardCap = 15;

    // ---- Attributes and schools ----

    public int GetBaseAttribute(CharacterAttribute attribute) => attribute switch
    {
        Strength => strength,
        Dexterity => dexterity,
        Intelligence => intelligence,
        Constitution => constitution,
        Luck => luck,
        _ => throw new ArgumentException("Attribute doesn't exists"),
    };

    public void RaiseAttribute(CharacterAttribute attribute, int points)
    {
        switch (attribute)
        {
            case Strength: strength += points; break;
            case Dexterity: dexterity += points; break;
            case Intelligence: intelligence += points; break;
            case Constitution: constitution += points; break;
            case Luck: luck += points; break;
        }
    }

    public int GetBaseAbility(AbilityType school) => abilities.GetValueOrDefault(school);

    /// <summary>Percentages from gear apply to the base value. Percentages from status effects apply to the base value plus gear.</summary>
    public int GetCalculatedAttribute(CharacterAttribute attribute)
    {
        int value = GetBaseAttribute(attribute);
        value += GetAttributeFromGear(attribute, value);
        return value + GetAttributeFromStatusEffects(attribute, value);
    }

    public int GetAttributeFromGear(CharacterAttribute attribute, int baseValue)
    {
        var bonus = new BonusSum(attribute.ToString(), AddAttribute, AddAttributePercentage, AddAllAttributePercentage);
        AddGear(ref bonus);
        return bonus.Of(baseValue);
    }

    public int GetAttributeFromStatusEffects(CharacterAttribute attribute, int baseValue)
    {
        var bonus = new BonusSum(attribute.ToString(), AddAttribute, AddAttributePercentage, AddAllAttributePercentage);
        AddMeals(ref bonus);
        if (attribute is Strength or Intelligence or Constitution)
            foreach (StatusEffect.Boost boost in Active<StatusEffect.Boost>())
                bonus.Percent += boost.value1;
        return bonus.Of(baseValue);
    }

    public int GetCalculatedAbility(AbilityType school)
    {
        int value = GetBaseAbility(school);
        value += GetAbilityFromGear(school, value);
        return value + GetAbilityFromStatusEffects(school, value);
    }

    public int GetAbilityFromGear(AbilityType school, int baseValue)
    {
        var bonus = new BonusSum(school.ToString(), AddAbility, AddAbilityPercentage, AddAllAbilityPercentage);
        AddGear(ref bonus);
        return bonus.Of(baseValue);
    }

    public int GetAbilityFromStatusEffects(AbilityType school, int baseValue)
    {
        var bonus = new BonusSum(school.ToString(), AddAbility, AddAbilityPercentage, AddAllAbilityPercentage);
        AddMeals(ref bonus);
        return bonus.Of(baseValue);
    }

    void AddGear(ref BonusSum bonus)
    {
        foreach (Item item in itemsOnCharacter.Values)
        {
            bonus.Add(item.GetAdditionalAbilities());
            foreach (int id in item.socketIds)
                if (ItemManager.Catalogue.GetItemById(id) is { } runestone)
                    bonus.Add(runestone.GetAdditionalAbilities());
        }
    }

    void AddMeals(ref BonusSum bonus)
    {
        foreach (Item meal in Meals())
            bonus.Add(meal.additionalAbilities);
    }

    /// <summary>Food and drinks from the last rests whose effects are still active.</summary>
    IEnumerable<Item> Meals()
    {
        foreach (StatusEffect.RestConsumable effect in Active<StatusEffect.RestConsumable>())
            if (effect.GetItem() is { } item)
                yield return item;
    }

    /// <summary>Sum of the bonuses for one attribute or school. Items refer to it by name.</summary>
    struct BonusSum(string name,
        Item.AdditionalAbilityType flat, Item.AdditionalAbilityType percent, Item.AdditionalAbilityType percentOfAll)
    {
        float points;
        public float Percent;

        public void Add(List<AdditionalAbility> itemAbilities)
        {
            foreach (AdditionalAbility ability in itemAbilities)
                if (ability.additionalAbilityType == flat && ability.valueString1 == name)
                    points += ability.value1;
                else if (ability.additionalAbilityType == percent && ability.valueString1 == name
                         || ability.additionalAbilityType == percentOfAll)
                    Percent += ability.value1;
        }

        public readonly int Of(int baseValue) => (int)MathF.Ceiling(points + Percent / 100 * baseValue);
    }

    /// <summary>Points in a school that are needed for the first, second, third... skill of each tier.</summary>
    static readonly int[][] tierThresholds =
    [
        [10, 30, 60, 100, 200],
        [140, 200, 260, 320],
        [390, 470, 670],
        [570, 800],
    ];

    /// <summary>Maximum number of skills for each tier, from 1 to 4, that can be learned and equipped.</summary>
    public Dictionary<int, int> GetAbilityTierLevels(AbilityType school)
    {
        int ability = GetCalculatedAbility(school);
        return Enumerable.Range(1, 4).ToDictionary(tier => tier, tier => tierThresholds[tier - 1].Count(points => ability >= points));
    }

    /// <summary>Points in a school at which another skill of any tier becomes available. Null if there is none.</summary>
    public int? GetPointsForNextSkill(AbilityType school) =>
        tierThresholds.SelectMany(points => points).Where(points => points > GetCalculatedAbility(school)).Min(points => (int?)points);

    public string GetAbilityTierLevelsAsString(AbilityType school) => string.Join('/', GetAbilityTierLevels(school).Values);

    // ---- Health, resistances, armour ----

    /// <summary>Each item only counts with its first health bonus. Includes food and drinks.</summary>
    public float GetMaxHp()
    {
        float bonus = 0;
        foreach (Item item in itemsOnCharacter.Values.Concat(Meals()))
            bonus += item.GetAdditionalAbilities().Find(ability => ability.additionalAbilityType == AdditionalHealth)?.value1 ?? 0;
        return MathF.Ceiling((bonus + (GetCalculatedAttribute(Constitution) * 0.95f + level * 8)) * (1 + GetTalentBonus<ResilienceT1>() / 100f));
    }

    /// <summary>Rounded up for display, so that a living character never has 0.</summary>
    public float GetHp() => MathF.Ceiling(health);

    public int GetBaseResistance(BaseSkill.DamageType damageType) => damageType switch
    {
        PHYSICAL => resistancePhysical,
        FIRE => resistanceFire,
        WATER => resistanceWater,
        EARTH => resistanceEarth,
        AIR => resistanceAir,
        POISON => resistancePoison,
        _ => 0,
    };

    public float GetResistanceFromConstitution() => GetCalculatedAttribute(Constitution) * 0.02f;

    public float GetResistanceFromGear(BaseSkill.DamageType damageType)
    {
        float resistance = 0;
        foreach (Item item in itemsOnCharacter.Values)
            resistance += item.GetResistance(damageType);
        return resistance;
    }

    /// <summary>Only the first effect that changes this resistance counts.</summary>
    public int GetResistanceFromStatusEffects(BaseSkill.DamageType damageType)
    {
        foreach (BaseStatusEffect effect in activeStatusEffects)
        {
            int? bonus = (effect, damageType) switch
            {
                (StatusEffect.Insulate, AIR) => 30,
                (StatusEffect.Insulate, EARTH) => -30,
                (StatusEffect.FireResistance, FIRE) => effect.value1,
                (StatusEffect.FireShield, FIRE) => 30,
                (StatusEffect.WaterShield, WATER) => 30,
                (StatusEffect.PoisonShield, POISON) => 30,
                (StatusEffect.Frozen, FIRE) => 35,
                (StatusEffect.ElementalVulnerability, not (PHYSICAL or HEAL)) => effect.value1,
                _ => null,
            };
            if (bonus != null)
                return bonus.Value;
        }
        return 0;
    }

    /// <summary>In percent. With more than 100, damage heals.</summary>
    public float GetCalculatedResistance(BaseSkill.DamageType damageType) => Math.Min(200,
        GetResistanceFromGear(damageType)
        + (GetResistanceFromConstitution() + GetBaseResistance(damageType))
        + GetResistanceFromStatusEffects(damageType));

    public int GetArmorFromGear() => itemsOnCharacter.Values.Sum(item => item.GetArmor());
    public int GetArmorFromConstitution() => (int)MathF.Floor(GetCalculatedAttribute(Constitution) / 3.2f);
    public int GetArmor() => GetArmorFromGear() + GetArmorFromConstitution();

    // ---- Attack ----

    public int GetOffenceRating()
    {
        if (IsEnemy)
            return Rating(strength);
        int byStrength = GetCalculatedAttribute(Strength);
        int byIntelligence = GetCalculatedAttribute(Intelligence);
        return GetEquippedWeapon()?.itemType switch
        {
            null => Rating(Math.Max(byStrength, byIntelligence)),
            Item.ItemType.Weapon or Item.ItemType.WeaponBow or Item.ItemType.WeaponTwoHanded => Rating(byStrength),
            _ => Rating(byIntelligence),
        };

        static int Rating(int attribute) => (int)MathF.Floor(attribute * 1.48f);
    }

    public int GetDefenseRating() => Math.Clamp(
        GetCalculatedAttribute(Dexterity) / 10 + level * 4 + GetCalculatedAttribute(Constitution) / 120 - 10, 0, 200);

    /// <summary>In percent, from 60 to 95.</summary>
    public int GetChanceToHit(Character attackedCharacter)
    {
        float chance = GetOffenceRating() * (1 - attackedCharacter.GetDefenseRating() / 200f) + 10;
        int clamped = Math.Clamp((int)chance, 60, 95);
        return Math.Clamp(clamped + (Active<StatusEffect.Accurate>().FirstOrDefault()?.value1 ?? 0), 60, 95);
    }

    /// <summary>In percent, from 0 to 90.</summary>
    public float GetCriticalChance() => Math.Clamp(
        GetCalculatedAttribute(Luck) / 21.56f + (Active<StatusEffect.Accurate>().FirstOrDefault()?.value2 ?? 0)
            + SumGearBonuses(CriticalHitChance), 0, 90);

    /// <summary>In percent of the normal damage.</summary>
    public int GetCriticalDamage() => 120
        + (int)MathF.Ceiling(GetCalculatedAttribute(Strength) / 125f)
        + (int)MathF.Ceiling(GetCalculatedAttribute(Luck) / 120f)
        + (int)SumGearBonuses(CriticalHitDamage);

    /// <summary>Sum of one kind of bonus on all equipped items.</summary>
    float SumGearBonuses(Item.AdditionalAbilityType kind, string? effectName = null) =>
        itemsOnCharacter.Values.SelectMany(item => item.GetAdditionalAbilities())
        .Where(ability => ability.additionalAbilityType == kind && (effectName == null || ability.valueString1 == effectName))
        .Sum(ability => ability.value1);

    // ---- Turns ----

    public float GetMaxActionPointsFloat() =>
        GetCalculatedAttribute(Constitution) / 220f + 6 + (Has<StatusEffect.Haste>() ? 3 : 0) + GetTalentBonus<GuidanceT1>();

    public float GetStartActionPointsFloat() => GetCalculatedAttribute(Dexterity) / 140f + 5 + (GetTalent<GuidanceT1>() is GuidanceT2 ? 1 : 0);

    public float GetTurnActionPointsFloat() =>
        (GetCalculatedAttribute(Dexterity) / 120f + 4 + (Has<StatusEffect.Haste>() ? 2 : 0)) * (Has<StatusEffect.Slowed>() ? 0.5f : 1);

    public int GetMaxActionPoints() => (int)MathF.Floor(GetMaxActionPointsFloat());
    public int GetStartActionPoints() => Math.Min((int)MathF.Floor(GetStartActionPointsFloat()), GetMaxActionPoints());
    public int GetTurnActionPoints() => Math.Min((int)MathF.Floor(GetTurnActionPointsFloat()), GetMaxActionPoints());

    /// <summary>Maximum number of action points that can be saved. Skills that cost more can't be used.</summary>
    public int GetRoomForActionPoints() => Math.Min(GetMaxActionPoints(), ActionPointsHardCap);

    /// <summary>Defines the turn order of a round: the highest value comes first.</summary>
    public int GetInitative() =>
        GetCalculatedAttribute(Dexterity) / 10
        + GetCalculatedAttribute(Strength) / 20
        + GetCalculatedAttribute(Intelligence) / 20
        + GetCalculatedAttribute(Luck) / 16
        + Active<StatusEffect.Ambush>().Count() * StatusEffect.Ambush.Initiative;
}
