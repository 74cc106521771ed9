namespace Pell2;

/// <summary>Skill upgrades cost runes. Forgetting a skill returns 70 % of them, as the crystals from which runes are made.</summary>
public static class SkillRunes
{
    public const int Rune = 50030, Crystal = 50031;
    const int CrystalsPerRune = 5, RefundPercent = 70;

    /// <summary>Cost of the next level.</summary>
    public static int GetUpgradeCost(int level) => level;

    /// <summary>Cost of all levels up to this one.</summary>
    public static int CalculateTotalRunesCost(int targetLevel) => targetLevel * (targetLevel - 1) / 2;

    public static int GetCrystalsBack(int level) =>
        (int)Math.Ceiling(CalculateTotalRunesCost(level) * CrystalsPerRune * RefundPercent / 100m);
}
