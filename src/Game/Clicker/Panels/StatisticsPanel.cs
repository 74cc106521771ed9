namespace MinigameClicker;

/// <summary>Statistics, as they were when the panel was opened.</summary>
public class StatisticsPanel : Component
{
    public Fader statisticsPanelGO;
    public Text statisticsText, statisticsNumbersText;

    static readonly (string term, string stat)[] lines =
    [
        ("Minigame/Gold collected",             StatsManager.GoldCollected),
        ("Minigame/Damage dealt",               StatsManager.DamageDealt),
        ("Minigame/Tap damage dealt",           StatsManager.TapDamageDealt),
        ("Minigame/Spells casted",              StatsManager.SpellsCasted),
        ("Minigame/Chests collected",           StatsManager.ChestAmount),
        ("Minigame/Enemy killed",               StatsManager.EnemyKilled),
        ("Minigame/Elite killed",               StatsManager.EliteKilled),
        ("Minigame/Boss killed",                StatsManager.BossKilled),
        ("Minigame/Daily quests completed",     StatsManager.DailyQuestCompleted),
        ("Minigame/Item crafted",               StatsManager.ItemCrafted),
        ("Minigame/Blessing received",          StatsManager.BlessingReceived),
        ("Minigame/Advanced blessing received", StatsManager.DoubleBlessingReceived),
        ("Minigame/Bonus enemy killed",         StatsManager.BonusEnemyKilled),
        ("Minigame/Maximum level reached",      StatsManager.MaximumLevelReached),
        ("Minigame/Tap count",                  StatsManager.TapCount),
    ];

    public void OpenStatisticsPanel()
    {
        AudioManager.Click();
        StatsManager stats = Clicker.statsManager;
        statisticsText.text = string.Join('\n', lines.Select(line => Texts.Get(line.term)));
        statisticsNumbersText.text = string.Join('\n', lines.Select(line => GameManager.ToScientificString(stats.GetStat(line.stat))));
        statisticsPanelGO.Appear();
    }

    public void CloseStatisticsPanel()
    {
        AudioManager.Click();
        statisticsPanelGO.Vanish();
    }
}
