namespace MinigameClicker;

/// <summary>Statistics of the clicker game. A rebirth doesn't reset them.</summary>
public class StatsManager
{
    public const string
        DamageDealt = "statDamageDealt", TapDamageDealt = "statTapDamageDealt", SpellsCasted = "statSpellsCasted", TapCount = "tapCount",
        EnemyKilled = "statEnemyKilled", EliteKilled = "statEliteKilled", BossKilled = "statBossKilled",
        BlessingReceived = "statBlessingReceived", DoubleBlessingReceived = "statDoubleBlessingReceived",
        BonusEnemyKilled = "flyingBonusEnemyKilled", MaximumLevelReached = "maximumLevelReached", GoldCollected = "goldCollected",
        ChestAmount = "chestAmount", DailyQuestCompleted = "statDailyQuestCompleted", ItemCrafted = "statItemCrafted";

    /// <summary>Save files contain the entries in this order.</summary>
    public readonly Dictionary<string, double> statDictionary = new string[]
    {
        DamageDealt, TapDamageDealt, SpellsCasted, EnemyKilled, EliteKilled, BossKilled, DailyQuestCompleted, ItemCrafted,
        "statGemPurchased", BlessingReceived, DoubleBlessingReceived, BonusEnemyKilled, MaximumLevelReached, GoldCollected,
        ChestAmount, TapCount,
    }.ToDictionary(key => key, _ => 0.0);

    public double GetStat(string key) => statDictionary[key];
    public void IncreaseStat(string key, double amount) => statDictionary[key] += amount;
    public void RaiseStat(string key, double amount) => statDictionary[key] = Math.Max(statDictionary[key], amount);

    /// <summary>Values missing in older save files start at 0.</summary>
    public void LoadDataFromSave(Dictionary<string, double> saved)
    {
        foreach (string key in statDictionary.Keys)
            statDictionary[key] = GameManager.Sanitize(saved.GetValueOrDefault(key));
    }
}
