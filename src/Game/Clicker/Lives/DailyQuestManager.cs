using Pell2;
using static MinigameClicker.ChestReward.ChestRarity;
using static MinigameClicker.DailyQuest.QuestType;

namespace MinigameClicker;

/// <summary>
/// Daily quests of three goals. Completing all three gives a chest and starts the next quest. The more quests in a day, the better the chest.
/// </summary>
public class DailyQuestManager
{
    const int QuestSeconds = 2 * 3600, DaySeconds = 24 * 3600;

    [Saved] public DailyQuest? currentDailyQuest;
    [Saved] public DateTime currentDailyQuestStartedAt, currentDayStartedAt;
    [Saved] public int questsCompletedAtCurrentDay;

    /// <summary>Goals of this quest that have caused a badge on the menu.</summary>
    readonly HashSet<int> announced = [];

    // ---- The quest ----

    public DailyQuest GetDailyQuests() => currentDailyQuest ?? GetNewQuest();

    public DailyQuest GetNewQuest()
    {
        announced.Clear();
        currentDailyQuestStartedAt = Clock.LocalNow;
        if (currentDayStartedAt == default)
            currentDayStartedAt = Clock.LocalNow;

        int maximumLevel = Clicker.maximumLevelReached, minLevel = Math.Max(1, GameRandom.Range(maximumLevel - 2, maximumLevel + 1));
        currentDailyQuest = new() { minLevel = minLevel };
        bool isThereABoss = Enumerable.Range(minLevel, maximumLevel + 2 - minLevel).Any(Clicker.IsBossLevel);   // up to the next level
        List<DailyQuest.QuestType> kinds = [.. Enum.GetValues<DailyQuest.QuestType>()
            .Where(kind => kind != UPGRADE_ANY_BUILDING_TO_LEVEL && (kind != KILL_BOSS || isThereABoss))];
        foreach (int goal in DailyQuest.goals)
        {
            DailyQuest.QuestType kind = GameRandom.Pick(kinds);
            kinds.Remove(kind);
            currentDailyQuest.TypeOf(goal) = kind;
            currentDailyQuest.Required(goal) = GetInitialRequiredAmount(kind);
        }
        return currentDailyQuest;
    }

    static double GetInitialRequiredAmount(DailyQuest.QuestType kind) => kind switch
    {
        COLLECT_GOLD                   => Clicker.GetGoldForEnemyAtMaximumLevel() * GameRandom.Range(10, 80),
        COLLECT_RUNE                   => GameRandom.Range(3, 15),
        COLLECT_CHEST                  => GameRandom.Range(2, 5),
        COLLECT_ITEM_AMOUNT            => GameRandom.Range(2, 4),
        UPGRADE_ANY_COMPANION_TO_LEVEL => Clicker.companions.Max(companion => companion.level) + GameRandom.Range(2, 6),
        USE_SPELL_AMOUNT               => GameRandom.Range(2, 5),
        COLLECT_BLESS_AMOUNT           => GameRandom.Range(5, 12),
        COLLECT_DOUBLE_BLESS_AMOUNT    => GameRandom.Range(4, 8),
        CLICK_TIMES                    => GameRandom.Range(100, 500),
        CLICK_CRITICAL_TIMES           => GameRandom.Range(5, 20),
        DEAL_DAMAGE                    => (Clicker.GetClickDamage() + Clicker.GetDps()) * GameRandom.Range(110, 300),
        DEAL_TAP_DAMAGE                => Clicker.GetClickDamage() * GameRandom.Range(110, 300),
        UNLOCK_ACHIEVEMENT             => GameRandom.Range(2, 4),
        KILL_BOSS                      => GameRandom.Range(1, 4),
        KILL_ENEMY                     => GameRandom.Range(60, 200),
        OPEN_CHEST                     => GameRandom.Range(2, 4),
        _                              => 1,
    };

    // ---- Progress ----

    /// <summary>Adds to the progress of this type.</summary>
    public void AddAmount(double amount, DailyQuest.QuestType type) => UpdateProgress(type, collected => collected + amount);

    /// <summary>Raises the progress of this type to an amount, if it is lower.</summary>
    public void SetAmount(double amount, DailyQuest.QuestType type) => UpdateProgress(type, collected => Math.Max(collected, amount));

    void UpdateProgress(DailyQuest.QuestType type, Func<double, double> update)
    {
        if (currentDailyQuest is not { } quest)
            return;
        foreach (int goal in DailyQuest.goals)
        {
            if (quest.TypeOf(goal) == type)
                quest.Collected(goal) = update(quest.Collected(goal));
            if (quest.IsCompleted(goal) && !announced.Contains(goal) && MenuUi.instance!.ShowBadge(ClickerMenu.DailyQuests))
                announced.Add(goal);
        }
    }

    public void CountKill(int level, bool isBoss)
    {
        if (currentDailyQuest == null || level < currentDailyQuest.minLevel)
            return;
        AddAmount(1, KILL_ENEMY);
        if (isBoss)
            AddAmount(1, KILL_BOSS);
    }

    // ---- Reward ----

    public ChestReward.ChestRarity RewardRarity => questsCompletedAtCurrentDay switch { < 2 => RARE, < 5 => EPIC, _ => LEGENDARY };

    public void ClaimReward()
    {
        if (!GetDailyQuests().IsCompleted())
            return;
        Clicker.statsManager.IncreaseStat(StatsManager.DailyQuestCompleted, 1);
        Clicker.chestRewardPopup.OpenChest(ChestRewardManager.GenerateReward(RewardRarity, level: 1));
        questsCompletedAtCurrentDay++;
        GetNewQuest();
    }

    // ---- Time ----

    public TimeSpan TimeLeftForQuest => TimeLeft(currentDailyQuestStartedAt, QuestSeconds);
    public TimeSpan TimeLeftForDay => TimeLeft(currentDayStartedAt, DaySeconds);

    static TimeSpan TimeLeft(DateTime since, int seconds) => since.ToUniversalTime().AddSeconds(seconds) - Clock.UtcNow;

    /// <summary>Replaces expired quests. Called only while the panel is open: until then an expired quest can still be completed.</summary>
    public void UpdateTimes()
    {
        Cooldown.ClampToNow(ref currentDailyQuestStartedAt, Clock.LocalNow);
        Cooldown.ClampToNow(ref currentDayStartedAt, Clock.LocalNow);
        if (TimeLeftForDay < TimeSpan.Zero)
        {
            (currentDayStartedAt, questsCompletedAtCurrentDay) = (Clock.LocalNow, 0);
            GetNewQuest();
        }
        else if (TimeLeftForQuest < TimeSpan.Zero)
            GetNewQuest();
    }
}
