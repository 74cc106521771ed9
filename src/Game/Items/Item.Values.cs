using System.Globalization;
using static Pell2.Item.AdditionalAbilityType;

namespace Pell2;

/// <summary>Prices and gear score.</summary>
public partial class Item
{
    /// <summary>Gold that a trader pays for one item.</summary>
    public int GetSellValue()
    {
        if (isGenerated)
            return isArenaItem ? ValueOfGear() / 10 : ValueOfGear();
        int value = Prototype.sellValue;
        if (specialAbility == SpecialAbility.SkillBook)
            value /= 3;
        return isArenaItem ? value / 10 : value;
    }

    int ValueOfGear()
    {
        int value = level + 2 * tier + (int)(GetSellValueMultiplierForRarity(rarity) * level) + 5 + (int)MathF.Floor(armor / 4.8f);
        foreach (AdditionalAbility ability in additionalAbilities)
            value += level * Weights(ability.additionalAbilityType).perLevel;
        foreach (ItemDamage damage in itemDamages)
            value += (damage.damageMin + damage.damageMax) / 6;
        foreach (float resistance in resistances.Values)
            value += (int)MathF.Floor(resistance * 5.45f);
        return value;
    }

    /// <summary>Gold that a trader asks for one item.</summary>
    public int GetSellValueForBuy()
    {
        if (!isGenerated)
            return (int)MathF.Ceiling(isArenaItem ? Prototype.sellValue / 5f : Prototype.sellValue * 3.35f);
        float value = GetSellValue();
        return (int)MathF.Ceiling(isStatsHidden ? PriceOfTheDay(value) : value * 2.45f * GetSellValueMultiplierForRarity(rarity));
    }

    /// <summary>Random price for gear with hidden values. It's the same for the whole day.</summary>
    float PriceOfTheDay(float value)
    {
        string score = GetGearScore().ToString(CultureInfo.InvariantCulture);
        string day = GlobalGameManager.GetCurrentDateTime(isLocal: true).DayOfYear.ToString(CultureInfo.InvariantCulture);
        using (GameRandom.Seeded(int.Parse(score[..Math.Min(5, score.Length)] + day, CultureInfo.InvariantCulture)))
            return GameRandom.Range(value * 0.5f, value + value);
    }

    /// <summary>Total strength of a piece of gear.</summary>
    public int GetGearScore()
    {
        float score = 10;
        foreach (AdditionalAbility ability in GetAdditionalAbilities())
            score += ability.value1 * Weights(ability.additionalAbilityType).perPoint;
        foreach (ItemDamage damage in itemDamages)
            score = score + damage.damageMin * 5 + damage.damageMax * 8;
        foreach (float resistance in resistances.Values)
            score += resistance * 5;
        return (int)((score + armor * 2.35f) * GetGearScoreMultiplierForRarity(rarity));
    }

    /// <summary>Gold per item level, and gear score per point of the bonus.</summary>
    static (int perLevel, float perPoint) Weights(AdditionalAbilityType type) => type switch
    {
        ChanceForStatusEffect      => ( 4,  4.55f),
        AdditionalHealth           => ( 2,  0.5f),
        ChanceForAvoidStatusEffect => ( 5,  3.15f),
        CriticalHitChance          => ( 5,  2.15f),
        CriticalHitDamage          => ( 5,  2.45f),
        AddAttribute               => (10, 25),
        AddAttributePercentage     => (20, 45),
        AddAbility                 => (10, 35),
        AddAbilityPercentage       => (30, 55),
        _                          => ( 0,  0),
    };

    public static float GetSellValueMultiplierForRarity(Rarity rarity) => rarity switch
    {
        Rarity.COMMON    => 1.3f,
        Rarity.UNCOMMON  => 1.7f,
        Rarity.RARE      => 2.2f,
        Rarity.EPIC      => 2.8f,
        Rarity.LEGENDARY => 3.7f,
        Rarity.RELIC     => 4,
        _                => 1,
    };

    public static float GetGearScoreMultiplierForRarity(Rarity rarity) => rarity switch
    {
        Rarity.POOR      => 1.15f,
        Rarity.COMMON    => 1.4f,
        Rarity.UNCOMMON  => 1.94f,
        Rarity.RARE      => 2.54f,
        Rarity.EPIC      => 3.25f,
        Rarity.LEGENDARY => 4.63f,
        Rarity.RELIC     => 5.91f,
        _                => 1,
    };
}
