namespace MinigameClicker;

/// <summary>Somebody who walks along. The first one strikes when the player taps, all others by themselves.</summary>
public class Companion
{
    public enum CompanionType { Clicker, DPS }

    const double GrowthRate = 1.062f;   // in single precision, as prices have always been reckoned

    // Damage is multiplied at FirstBonusLevel, and again every AdditionalBonusPerLevel levels.
    const int FirstBonusLevel = 192, AdditionalBonusPerLevel = 35, BonusMultiplier = 3;

    public int id;
    public string companionName = "", iconPath = "";
    public CompanionType companionType = CompanionType.DPS;
    public double baseCost, baseDps;

    /// <summary>0 as long as nobody has hired him.</summary>
    public int level;

    public List<Skill> skills = [];

    /// <summary>Remembers what former lives have left.</summary>
    public RebirthManager rebirthManager = new();

    /// <summary>In the order in which they were bought: each multiplies what the ones before it have left.</summary>
    public readonly List<Skill> activatedSkills = [];

    /// <summary>What he wears, a piece for each slot.</summary>
    public List<Item> equippedItems = [];

    public bool IsHired => level > 0;

    // ---- What he costs ----

    /// <summary>From this level to the next.</summary>
    public double GetLevelCostAt(int atLevel) => companionType == CompanionType.Clicker
        ? Math.Ceiling(Math.Pow(GrowthRate, atLevel - 1) * (atLevel <= 14 ? atLevel + 5 : 20))
        : Math.Ceiling(baseCost * Math.Pow(GrowthRate, atLevel));

    public double GetNextXLevelCost(int levels)
    {
        double sum = 0;
        for (int i = 0; i < levels; i++)
            sum += GetLevelCostAt(level + i);
        return sum;
    }

    // ---- What he does ----

    public double GetDamagePerSecond() => GetDamagePerSecondForLevel(level);

    public double GetDamagePerSecondForLevel(int atLevel)
    {
        double damage = baseDps * atLevel;
        if (damage > 0 && atLevel >= FirstBonusLevel)
        {
            double leap = Math.Pow(BonusMultiplier, Leaps(atLevel));
            damage = damage * leap + damage * leap / (atLevel / 3 + 10);
        }
        foreach (Skill skill in activatedSkills)
            damage += damage * (skill.dpsModifierInPercentage / 100);
        damage += damage * (equippedItems.Sum(item => item.dpsModifier) / 100);
        return damage + damage * rebirthManager.GetAdditionalDpsPercentage() / 100;
    }

    /// <summary>What a tap does at a level. Only the first companion strikes at taps.</summary>
    public double GetClickDamageForLevel(int atLevel)
    {
        double damage = companionType == CompanionType.Clicker ? atLevel : 0;
        foreach (Skill skill in activatedSkills)
            damage += damage * (skill.clickDamageModifierPercentage / 100);
        damage += damage * (equippedItems.Sum(item => item.clickDamageModifier) / 100);
        return damage + damage * rebirthManager.GetAdditionalDpsPercentage() / 100;
    }

    public double GetClickDamage() => GetClickDamageForLevel(level);

    static double Leaps(int atLevel) => Math.Max(0, Math.Ceiling((atLevel - FirstBonusLevel + 1) / (double)AdditionalBonusPerLevel));

    public double GetNextBonusLevel() => Leaps(level) * AdditionalBonusPerLevel + FirstBonusLevel;

    // ---- What he knows ----

    public bool IsSkillActivated(Skill skill) => activatedSkills.Contains(skill);

    /// <summary>What skills add to his damage, in percent: a tap for the first companion, a second for all others.</summary>
    public double GetSumDpsBonus() => activatedSkills.Sum(skill => (double)skill.dpsModifierInPercentage + skill.clickDamageModifierPercentage);

    // ---- What he wears ----

    public int GetGearSlots() => activatedSkills.Count(skill => skill.unlockGearSlot);

    /// <summary>Answers whether he had a slot for it.</summary>
    public bool EquipItem(Item item)
    {
        if (IsItemEqupped(item) || equippedItems.Count >= GetGearSlots())
            return false;
        equippedItems.Add(item);
        return true;
    }

    /// <summary>What he wears in later slots moves up.</summary>
    public bool UnequipItemFromSlot(int slotIndex)
    {
        if (slotIndex >= equippedItems.Count)
            return false;
        equippedItems.RemoveAt(slotIndex);
        return true;
    }

    public bool IsItemEqupped(Item item) => equippedItems.Exists(worn => worn.generatedId == item.generatedId);

    /// <summary>What gear adds to it. A piece can raise both kinds of damage, and only his own counts.</summary>
    public double GetSumDpsBonusForItems() =>
        equippedItems.Sum(item => (double)(companionType == CompanionType.Clicker ? item.clickDamageModifier : item.dpsModifier));
}
