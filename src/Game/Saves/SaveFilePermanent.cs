using Newtonsoft.Json.Linq;

namespace Pell2;

/// <summary>Save data shared by all profiles. Fields that the game doesn't use are saved as they were loaded.</summary>
public class SaveFilePermanent
{
    public int fileVersion = 1;
    public int numberOfSlots = 25;
    public int numberOfSlotsForStorage = 15;
    public int gemAmount;
    public bool isShopUnlocked, isSeasonUnlocked, isArenaUnlocked, isMinigameClickerUnlocked;
    public int allTimeGemAmount;
    public DateTime firstGameStart = Clock.LocalNow;
    public DateTime lastGemPurchase;
    public int numberOfGameStarts = 1;
    public List<IAPElement> iapElements = [];
    public DateTime starterPackStartTime = Clock.LocalNow;
    public DateTime lastAdWatchDateTime, lastAdWatchDateTimeForChest;
    public int numberOfAdsWatchedToday, numberOfAdsWatchedTodayForChest, numberOfAdsWatchedAllTime, numberOfAdsWatchedAllTimeForChest;
    public int numberOfAdsWatchedTodayPromo;
    public SortedDictionary<DateTime, int> adWatchesAtDays = [];
    public int adWatchPromoStartCount;
    public string invitedById = "";
    public Dictionary<string, bool> recruitedPlayersDataV2 = [];
    public bool isRecruitCodeShared, isRecruitGiftTaken;
    public List<string> openedGemChests = [];
    public bool isGemsForRateGiven;
    public Dictionary<int, int> paidArtifactLevels = [];
    public DateTime promo1StartedAt;
    public bool isPromo1Started, isPromo1Ended;
    public DateTime promo2StartedAt;
    public bool isPromo2Started, isPromo2Ended;
    public DateTime promo3StartedAt;
    public bool isPromo3Started, isPromo3Ended;
    public DateTime promo4StartedAt;
    public bool isPromo4Started, isPromo4Ended, isPromo4Bought;
    public DateTime promo5StartedAt;
    public bool isPromo5Started, isPromo5Ended;
    public DateTime promo6StartedAt;
    public bool isPromo6Started, isPromo6Ended;
    public DateTime promo7StartedAt;
    public bool isPromo7Started, isPromo7Ended, isPromo7Bought;
    public MissionManager.MissionsData missionsData = new();
    public Season.SeasonsData seasonsData = new();
    public List<IAPDealElement> iapDealElements = [];
    public JObject rebirthContestData = [];
    public DateTime lastStatueClickAtMainMenu;
    public bool isRemoveAdsPurchased;
    public DateTime removeAdsStartedAt;
    public List<int> minigameCollectedRewardLevels = [];

    /// <summary>Purchases that were started and paid, but not granted yet.</summary>
    public List<StorePurchase> purchases = [];
    public int favoursSpent;
}
