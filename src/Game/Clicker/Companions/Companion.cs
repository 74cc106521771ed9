namespace MinigameClicker;

/// <summary>A companion. The first one attacks when the player taps, all others automatically.</summary>
public class Companion
{
    public enum CompanionType { Clicker, DPS }

    const double GrowthRate = 1.062f;   // a float literal: all prices depend on its rounding

    // Damage is multiplied at FirstBonusLevel, and again every AdditionalBonusPerLevel levels.
    const int FirstBonusLevel = 192, AdditionalBonusPerLevel = 35, BonusMultiplier = 3;

    public int id;
    public string companionName = "", iconPath = "";
    public CompanionType companionType = CompanionType.DPS;
    public double baseCost, baseDps;

    /// <summary>0 until hired.</summary>
    public int level;

    public List<Skill> skills = [];

    /// <summary>Provides the damage bonus from rebirths.</summary>
    public RebirthManager rebirthManager = new();

    /// <summary>In order of purchase: each multiplies the result of those before it.</summary>
    public readonly List<Skill> activatedSkills = [];

    /// <summary>One item per gear slot.</summary>
    public List<Item> equippedItems = [];

    public bool IsHired => level > 0;

    // ---- Prices ----

    /// <summary>Price of the next level.</summary>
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

    // ---- Damage ----

    public double GetDamagePerSecond() => GetDamagePerSecondForLevel(level);

    public double GetDamagePerSecondForLevel(int atLevel)
    {
        double damage = baseDps * atLevel;
        if (damage > 0 && atLevel >= FirstBonusLevel)
        {
            double multiplier = Math.Pow(BonusMultiplier, GetBonusCount(atLevel));
            damage = damage * multiplier + damage * multiplier / (atLevel / 3 + 10);
        }
        foreach (Skill skill in activatedSkills)
            damage += damage * (skill.dpsModifierInPercentage / 100);
        damage += damage * (equippedItems.Sum(item => item.dpsModifier) / 100);
        return damage + damage * rebirthManager.GetAdditionalDpsPercentage() / 100;
    }

    /// <summary>Damage per tap. 0 for all but the first companion.</summary>
    public double GetClickDamageForLevel(int atLevel)
    {
        double damage = companionType == CompanionType.Clicker ? atLevel : 0;
        foreach (Skill skill in activatedSkills)
            damage += damage * (skill.clickDamageModifierPercentage / 100);
        damage += damage * (equippedItems.Sum(item => item.clickDamageModifier) / 100);
        return damage + damage * rebirthManager.GetAdditionalDpsPercentage() / 100;
    }

    public double GetClickDamage() => GetClickDamageForLevel(level);

    static double GetBonusCount(int atLevel) => Math.Max(0, Math.Ceiling((atLevel - FirstBonusLevel + 1) / (double)AdditionalBonusPerLevel));

    public double GetNextBonusLevel() => GetBonusCount(level) * AdditionalBonusPerLevel + FirstBonusLevel;

    // ---- Skills ----

    public bool IsSkillActivated(Skill skill) => activatedSkills.Contains(skill);

    /// <summary>Total damage bonus of skills in percent: per tap for the first companion, per second for all others.</summary>
    public double GetSumDpsBonus() => activatedSkills.Sum(skill => (double)skill.dpsModifierInPercentage + skill.clickDamageModifierPercentage);

    // ---- Gear ----

    public int GetGearSlots() => activatedSkills.Count(skill => skill.unlockGearSlot);

    /// <summary>Returns false if all slots are in use, or the item is worn already.</summary>
    public bool EquipItem(Item item)
    {
        if (IsItemEqupped(item) || equippedItems.Count >= GetGearSlots())
            return false;
        equippedItems.Add(item);
        return true;
    }

    /// <summary>Items in later slots move up.</summary>
    public bool UnequipItemFromSlot(int slotIndex)
    {
        if (slotIndex >= equippedItems.Count)
            return false;
        equippedItems.RemoveAt(slotIndex);
        return true;
    }

    public bool IsItemEqupped(Item item) => equippedItems.Exists(worn => worn.generatedId == item.generatedId);

    /// <summary>Total damage bonus of gear, in percent. Items can raise both kinds of damage; only the companion's own kind counts.</summary>
    public double GetSumDpsBonusForItems() =>
        equippedItems.Sum(item => (double)(companionType == CompanionType.Clicker ? item.clickDamageModifier : item.dpsModifier));
}
