namespace MinigameClicker;

/// <summary>Three goals, numbered from 1 to 3. Save files contain the fields exactly as they are here.</summary>
public class DailyQuest
{
    public enum QuestType
    {
        COLLECT_GOLD, COLLECT_CHEST, COLLECT_RUNE, COLLECT_ITEM_AMOUNT, UPGRADE_ANY_COMPANION_TO_LEVEL, UPGRADE_ANY_BUILDING_TO_LEVEL,
        USE_SPELL_AMOUNT, COLLECT_BLESS_AMOUNT, COLLECT_DOUBLE_BLESS_AMOUNT, CLICK_TIMES, CLICK_CRITICAL_TIMES, DEAL_DAMAGE, DEAL_TAP_DAMAGE,
        UNLOCK_ACHIEVEMENT, KILL_BOSS, KILL_ENEMY, OPEN_CHEST,
    }

    public static readonly int[] goals = [1, 2, 3];

    public QuestType quest1Type, quest2Type, quest3Type;
    public double quest1RequiredAmount, quest2RequiredAmount, quest3RequiredAmount;
    public double quest1CollectedAmount, quest2CollectedAmount, quest3CollectedAmount;

    /// <summary>Enemies below this level don't count.</summary>
    public int minLevel;
    public bool quest1CompletedByGems, quest2CompletedByGems, quest3CompletedByGems, isClaimed;

    public ref QuestType TypeOf(int goal) => ref ForGoal(goal, ref quest1Type, ref quest2Type, ref quest3Type);
    public ref double Required(int goal) => ref ForGoal(goal, ref quest1RequiredAmount, ref quest2RequiredAmount, ref quest3RequiredAmount);
    public ref double Collected(int goal) => ref ForGoal(goal, ref quest1CollectedAmount, ref quest2CollectedAmount, ref quest3CollectedAmount);
    public ref bool CompletedByGems(int goal) => ref ForGoal(goal, ref quest1CompletedByGems, ref quest2CompletedByGems, ref quest3CompletedByGems);

    static ref T ForGoal<T>(int goal, ref T first, ref T second, ref T third) => ref goal == 1 ? ref first : ref goal == 2 ? ref second : ref third;

    public bool IsCompleted(int goal) => CompletedByGems(goal) || Collected(goal) >= Required(goal);
    public bool IsCompleted() => goals.All(IsCompleted);

    public string GetQuestName(int goal)
    {
        string term = TypeOf(goal) switch
        {
            QuestType.COLLECT_GOLD                   => "COLLECT_X_GOLD",
            QuestType.COLLECT_CHEST                  => "COLLECT_X_CHEST",
            QuestType.COLLECT_RUNE                   => "COLLECT_X_RUNE",
            QuestType.COLLECT_ITEM_AMOUNT            => "GET_X_ITEMS",
            QuestType.UPGRADE_ANY_COMPANION_TO_LEVEL => "LEVEL_UP_TO_X",
            QuestType.UPGRADE_ANY_BUILDING_TO_LEVEL  => "BUILD_TO_X",
            QuestType.USE_SPELL_AMOUNT               => "USE_SPELL_X",
            QuestType.COLLECT_BLESS_AMOUNT           => "RECEIVE_BLESS_X",
            QuestType.COLLECT_DOUBLE_BLESS_AMOUNT    => "RECEIVE_BLESS_D_X",
            QuestType.CLICK_TIMES                    => "TAP_X_TIMES",
            QuestType.CLICK_CRITICAL_TIMES           => "PERF_X_CRIT",
            QuestType.DEAL_DAMAGE                    => "DEAL_X_DAM",
            QuestType.DEAL_TAP_DAMAGE                => "DEAL_X_TAP_DAM",
            QuestType.UNLOCK_ACHIEVEMENT             => "CLAIM_X_A",
            QuestType.KILL_BOSS                      => "KILL_X_BOSS_AT",
            QuestType.KILL_ENEMY                     => "KILL_X_AT_LEVEL_Y",
            _                                        => "OPEN_X_CHEST",
        };
        return Texts.Get("Minigame/" + term, GameManager.ToScientificString(Required(goal), noDecimalPlaces: true), minLevel);
    }

    public float GetProgress(int goal) => IsCompleted(goal) ? 1 : (float)(Collected(goal) / Required(goal));
}
