using Pell2;

namespace MinigameClicker;

// The purse.
public partial class GameManager
{
    [Saved] public double goldAmount, allTimeGoldAmount;

    /// <summary>Somebody earned or spent, so prices may have come within reach.</summary>
    public event Action? GoldChanged;

    public FlyingTexts flyingTexts;
    public Effect coinsParticleInScene, tapParticleInScene;

    /// <summary>Only whole coins, though daily quests count fractions. What would run over the largest number is not taken.</summary>
    /// <param name="isOffline">The companions have earned it alone, so no quest counts it.</param>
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

    /// <summary>What one opponent leaves at the level that is played. <paramref name="atLevel"/> only says how far the player has come.</summary>
    public double GetGoldForEnemy(int atLevel) =>
        RoadRules.Gold(GetEnemyMaxHealth(), atLevel,
            LearnedSkills.Sum(skill => (double)skill.goldAmountDropModifierPercentage)
            + GetGearSum(item => item.goldDropModifier) + spellManager.GetSum(spell => spell.goldDropModifierPercentage));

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

    /// <summary>Every large number on this road: 999999.9, then 1.000e6.</summary>
    public static string ToScientificString(double value, bool noDecimalPlaces = false) => value switch
    {
        <= 0 => "0",
        >= 1_000_000 => Texts.Number(value, "0.000e-0"),
        _ when noDecimalPlaces => Texts.Number(Math.Round(value), "#"),
        _ => Texts.Number(value, "#.#"),
    };
}
