namespace Pell2;

/// <summary>Better skills are paid for with runes. Whoever forgets a skill gets most of them back, as the crystals that runes are made of.</summary>
public static class SkillRunes
{
    public const int Rune = 50030, Crystal = 50031;
    const int CrystalsARune = 5, PercentBack = 70;

    /// <summary>For the next level.</summary>
    public static int GetUpgradeCost(int level) => level;

    /// <summary>For all levels up to this one.</summary>
    public static int CalculateTotalRunesCost(int targetLevel) => targetLevel * (targetLevel - 1) / 2;

    public static int GetCrystalsBack(int level) =>
        (int)Math.Ceiling(CalculateTotalRunesCost(level) * CrystalsARune * PercentBack / 100m);
}
