namespace MinigameClicker;

/// <summary>
/// Save file of the clicker game. The names and the order of the fields are the file format: never rename a field, and keep unused ones.
/// </summary>
public class SaveData
{
    public int fileVersion = 1;

    // ---- Progress ----

    public int currentLevel = 1;
    public int maximumLevelReached = 1;
    public int enemyKilledAtCurrentLevel;
    public bool isGameRated;

    // ---- Currencies, chests and keys ----

    public double goldAmount, allTimeGoldAmount;
    public double runeAmount, allTimeRuneAmount;
    public double gemAmount, allTimeGemAmount;
    public List<ChestReward> droppedChestRewards = [];
    public double allTimeChestAmount;
    public List<Key> droppedKeys = [];
    public double allTimeKeyAmount;
    public int keyFragments, cardTokens;

    // ---- Companions, by their ids ----

    public Dictionary<int, int> companionLevels = [];
    public Dictionary<int, List<int>> companionActivatedSkills = [];
    public Dictionary<int, List<Item>> companionEquippedItems = [];

    public DateTime saveDateTime = Clock.LocalNow;

    // ---- Daily reward, spells, town and smithy ----

    public int dailyRewardUsedCount;
    public DateTime lastDailyRewardUsed;
    public ChestContent.Type lastChestRewardType;
    public List<SpellSaveData> spells = [];
    public Dictionary<int, int> buildingLevels = [];
    public Dictionary<int, int> cardsOwned = [], cardsInPlayingDeck = [];
    public Dictionary<int, Dictionary<string, double>> companionCardGameStat = [];
    public DateTime lastCommonRollDateTime;
    public int rollCount;
    public List<Item> ownedItems = [];
    public int durationBonusLevel;
    public DateTime durationBonusLastAdded;
    public int effectBonusLevel;
    public DateTime effectBonusLastAdded;

    // ---- Achievements, daily quests and statistics ----

    public List<int> completedAchievements = [];
    public int questsCompletedAtCurrentDay;
    public DailyQuest? currentDailyQuest;
    public DateTime currentDailyQuestStartedAt, currentDayStartedAt;
    public Dictionary<string, double> statDictionary = [];
    public bool isPanel9Showed;

    // ---- Rebirths and purchases ----

    public int rebirthCount, lifeStoneOwned;
    public double gemShopGlobalDpsModifier, gemShopTapDamageModifier;

    public bool isGameSharedOnFacebook;
    public int facebookFriendsInvited;
    public bool isFacebookInviteRewardGiven;
    public Dictionary<int, int> petLevels = [];
    public Dictionary<string, List<int>> otherData = [];
    public Dictionary<string, int> otherData2 = [];
    public Dictionary<int, int> otherData3 = [];

    /// <summary>Leaderboard: highest level of each hero.</summary>
    public Dictionary<string, int> heroLevels = [];
}

public class SpellSaveData
{
    public int id;
    public bool isOnCooldown, isActive;
    public DateTime lastActivatedDateTime;
}
