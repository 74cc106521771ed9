namespace MinigameClicker;

/// <summary>
/// All that a save of the road holds. Names and order of the fields are the file format, so none is ever renamed; those that nothing
/// fills keep their places.
/// </summary>
public class SaveData
{
    public int fileVersion = 1;

    // ---- Where one is ----

    public int currentLevel = 1;
    public int maximumLevelReached = 1;
    public int enemyKilledAtCurrentLevel;
    public bool isGameRated;

    // ---- What one owns ----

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

    // ---- A chest a day, spells, town and smithy ----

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

    // ---- Goals and numbers ----

    public List<int> completedAchievements = [];
    public int questsCompletedAtCurrentDay;
    public DailyQuest? currentDailyQuest;
    public DateTime currentDailyQuestStartedAt, currentDayStartedAt;
    public Dictionary<string, double> statDictionary = [];
    public bool isPanel9Showed;

    // ---- Other lives, and what gems have bought ----

    public int rebirthCount, lifeStoneOwned;
    public double gemShopGlobalDpsModifier, gemShopTapDamageModifier;

    public bool isGameSharedOnFacebook;
    public int facebookFriendsInvited;
    public bool isFacebookInviteRewardGiven;
    public Dictionary<int, int> petLevels = [];
    public Dictionary<string, List<int>> otherData = [];
    public Dictionary<string, int> otherData2 = [];
    public Dictionary<int, int> otherData3 = [];

    /// <summary>The board: how far each hero's companions came.</summary>
    public Dictionary<string, int> heroLevels = [];
}

public class SpellSaveData
{
    public int id;
    public bool isOnCooldown, isActive;
    public DateTime lastActivatedDateTime;
}
