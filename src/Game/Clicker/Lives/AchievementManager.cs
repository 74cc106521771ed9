using Pell2;
using static MinigameClicker.AchievementManager.AchievementType;
using static MinigameClicker.ChestReward.ChestRarity;

namespace MinigameClicker;

/// <param name="id">Stored in save files.</param>
/// <param name="name">Not translated.</param>
/// <param name="chestRarity">The reward.</param>
public record Achievement(
    int id, string name, AchievementManager.AchievementType achievementType, double amountToCollect, ChestReward.ChestRarity chestRarity)
{
    /// <summary>The achievement type decides the object, and the rarity of the reward its metal.</summary>
    public string Picture => $"Items/goal_{achievementType}_{chestRarity}";

    public string GetDescription() =>
        Texts.Get($"Minigame/ACHIEVEMENT_TYPE_{(int)achievementType}", GameManager.ToScientificString(amountToCollect, noDecimalPlaces: true));
}

/// <summary>All achievements. Each gives one chest.</summary>
public class AchievementManager
{
    /// <summary>The numeric values are part of the text keys.</summary>
    public enum AchievementType
    {
        COLLECT_GOLD, COLLECT_CHEST, COLLECT_RUNE, KILL_ENEMY, KILL_ELITE, KILL_BOSS, COMPLETE_DAILY_QUEST, CRAFT_ITEM_AMOUNT, HIRE_COMPANION_AMOUNT,
    }

    public static readonly Achievement[] achievements =
    [
        new(1,   "Leader Tier 1",        HIRE_COMPANION_AMOUNT,  3,       COMMON),
        new(2,   "Leader tier 2",        HIRE_COMPANION_AMOUNT,  5,       COMMON),
        new(3,   "Leader Tier 3",        HIRE_COMPANION_AMOUNT,  8,       RARE),
        new(4,   "Leader Tier 4",        HIRE_COMPANION_AMOUNT,  12,      RARE),
        new(5,   "Leader Tier 5",        HIRE_COMPANION_AMOUNT,  15,      EPIC),
        new(6,   "Leader Tier 6",        HIRE_COMPANION_AMOUNT,  20,      EPIC),
        new(7,   "Leader Tier 7",        HIRE_COMPANION_AMOUNT,  24,      LEGENDARY),
        new(8,   "Leader Tier 8",        HIRE_COMPANION_AMOUNT,  28,      LEGENDARY),
        new(9,   "Leader Tier 9",        HIRE_COMPANION_AMOUNT,  32,      LEGENDARY),

        new(10,  "Golden Touch Tier 1",  COLLECT_GOLD,           50,      COMMON),
        new(11,  "Golden Touch Tier 2",  COLLECT_GOLD,           5000,    COMMON),
        new(12,  "Golden Touch Tier 3",  COLLECT_GOLD,           50_000,  RARE),
        new(13,  "Golden Touch Tier 4",  COLLECT_GOLD,           4.1e5,   RARE),
        new(14,  "Golden Touch Tier 5",  COLLECT_GOLD,           6.5e8,   EPIC),
        new(15,  "Golden Touch Tier 6",  COLLECT_GOLD,           9.2e15,  EPIC),
        new(18,  "Golden Touch Tier 7",  COLLECT_GOLD,           2.2e20,  EPIC),
        new(16,  "Golden Touch Tier 8",  COLLECT_GOLD,           1.6e60,  EPIC),
        new(17,  "Golden Touch Tier 9",  COLLECT_GOLD,           2.5e200, EPIC),

        new(200, "Redemption Tier 1",    COLLECT_CHEST,          5,       COMMON),
        new(201, "Redemption Tier 2",    COLLECT_CHEST,          15,      RARE),
        new(202, "Redemption Tier 3",    COLLECT_CHEST,          30,      RARE),
        new(203, "Redemption Tier 4",    COLLECT_CHEST,          50,      RARE),
        new(204, "Redemption Tier 5",    COLLECT_CHEST,          80,      EPIC),
        new(205, "Redemption Tier 6",    COLLECT_CHEST,          130,     EPIC),
        new(206, "Redemption Tier 7",    COLLECT_CHEST,          250,     EPIC),

        new(300, "Chosen King Tier 1",   COLLECT_RUNE,           5,       COMMON),
        new(301, "Chosen King Tier 2",   COLLECT_RUNE,           25,      COMMON),
        new(302, "Chosen King Tier 3",   COLLECT_RUNE,           50,      COMMON),

        new(400, "Challenger Tier 1",    KILL_ENEMY,             50,      COMMON),
        new(401, "Challenger Tier 2",    KILL_ENEMY,             200,     COMMON),
        new(402, "Challenger Tier 3",    KILL_ENEMY,             400,     COMMON),
        new(403, "Challenger Tier 4",    KILL_ENEMY,             1000,    COMMON),
        new(404, "Challenger Tier 5",    KILL_ENEMY,             2000,    COMMON),
        new(405, "Challenger Tier 6",    KILL_ENEMY,             4000,    COMMON),

        new(500, "Fearless Tier 1",      KILL_ELITE,             5,       COMMON),
        new(501, "Fearless Tier 2",      KILL_ELITE,             30,      COMMON),

        new(600, "Dauntless Tier 1",     KILL_BOSS,              5,       COMMON),
        new(601, "Dauntless Tier 2",     KILL_BOSS,              50,      COMMON),

        new(700, "Purifier Tier 1",      COMPLETE_DAILY_QUEST,   10,      COMMON),
        new(701, "Purifier Tier 2",      COMPLETE_DAILY_QUEST,   40,      COMMON),

        new(800, "New Power Tier 1",     CRAFT_ITEM_AMOUNT,      5,       COMMON),
        new(801, "New Power Tier 2",     CRAFT_ITEM_AMOUNT,      25,      COMMON),
    ];

    /// <summary>Ids of achievements whose chest was claimed.</summary>
    [Saved] public List<int> completedAchievements = [];

    readonly HashSet<int> announced = [];

    /// <summary>Current progress.</summary>
    public static double GetAmount(AchievementType type) => type switch
    {
        COLLECT_GOLD          => Clicker.allTimeGoldAmount,
        COLLECT_CHEST         => Clicker.allTimeChestAmount,
        COLLECT_RUNE          => Clicker.allTimeRuneAmount,
        KILL_ENEMY            => Clicker.statsManager.GetStat(StatsManager.EnemyKilled),
        KILL_ELITE            => Clicker.statsManager.GetStat(StatsManager.EliteKilled),
        KILL_BOSS             => Clicker.statsManager.GetStat(StatsManager.BossKilled),
        COMPLETE_DAILY_QUEST  => Clicker.statsManager.GetStat(StatsManager.DailyQuestCompleted),
        CRAFT_ITEM_AMOUNT     => Clicker.statsManager.GetStat(StatsManager.ItemCrafted),
        HIRE_COMPANION_AMOUNT => Clicker.companions.Count(companion => companion.IsHired),
        _ => 0,
    };

    public bool IsClaimed(Achievement achievement) => completedAchievements.Contains(achievement.id);
    public bool IsClaimable(Achievement achievement) => !IsClaimed(achievement)
        && GetAmount(achievement.achievementType) >= achievement.amountToCollect;

    /// <summary>Each achievement causes a badge on the menu only once.</summary>
    public void CheckForAnyClaimable()
    {
        foreach (Achievement achievement in achievements.Where(IsClaimable))
            if (!announced.Contains(achievement.id) && MenuUi.instance!.ShowBadge(ClickerMenu.Achievements))
                announced.Add(achievement.id);
    }

    public void Claim(Achievement achievement)
    {
        if (!IsClaimable(achievement))
            return;
        completedAchievements.Add(achievement.id);
        Clicker.chestRewardPopup.OpenChest(ChestRewardManager.GenerateReward(achievement.chestRarity, Clicker.currentLevel));
        Clicker.dailyQuestManager.AddAmount(1, DailyQuest.QuestType.UNLOCK_ACHIEVEMENT);
    }
}
