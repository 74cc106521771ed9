using Pell2;

namespace MinigameClicker;

// Gold.
public partial class GameManager
{
    [Saved] public double goldAmount, allTimeGoldAmount;

    /// <summary>Raised when gold was earned or spent.</summary>
    public event Action? GoldChanged;

    public FloatingTexts floatingTexts;
    public Effect coinsParticleInScene, tapParticleInScene;

    /// <summary>Adds whole coins, while daily quests count fractions. Ignored if the sum would exceed the largest number.</summary>
    /// <param name="isOffline">True for gold that companions earned while the player was away. Quests don't count it.</param>
    public void EarnGold(double amount, bool isOffline = false)
    {
        if (!double.IsFinite(goldAmount + amount))
            return;
        double coins = Math.Round(amount);
        goldAmount += coins;
        allTimeGoldAmount += coins;
        statsManager.IncreaseStat(StatsManager.GoldCollected, coins);
        if (!isOffline)
            dailyQuestManager.AddAmount(amount, DailyQuest.QuestType.COLLECT_GOLD);
        GoldChanged?.Invoke();
    }

    public bool SpendGold(double amount)
    {
        if (amount > goldAmount)
            return false;
        goldAmount -= amount;
        GoldChanged?.Invoke();
        return true;
    }

    /// <summary>Gold that one enemy of the current level drops. <paramref name="atLevel"/> only decides whether the amount is doubled.</summary>
    public double GetGoldForEnemy(int atLevel) =>
        ClickerRules.Gold(GetEnemyMaxHealth(), atLevel,
            LearnedSkills.Sum(skill => (double)skill.goldAmountDropModifierPercentage)
            + GetGearSum(item => item.goldDropModifier) + spellManager.GetSum(spell => spell.goldDropModifierPercentage));

    /// <summary>Also based on the enemies of the current level. The highest level only decides whether the amount is doubled.</summary>
    public double GetGoldForEnemyAtMaximumLevel()
    {
        int level = IsBossLevel(maximumLevelReached) ? maximumLevelReached - 1 : maximumLevelReached;
        return GetGoldForEnemy(Math.Max(1, level));
    }

    public void ShowGoldParticle(Vector3 position) => Burst(coinsParticleInScene, position + new Vector3(0, 1.3f, 0));

    static void Burst(Effect effect, Vector3 position)
    {
        effect.transform.position = position;
        effect.Play();
    }

    /// <summary>Formats large numbers: "999999.9", then "1.000e6".</summary>
    public static string ToScientificString(double value, bool noDecimalPlaces = false) => value switch
    {
        <= 0 => "0",
        >= 1_000_000 => Texts.Number(value, "0.000e-0"),
        _ when noDecimalPlaces => Texts.Number(Math.Round(value), "#"),
        _ => Texts.Number(value, "#.#"),
    };
}
