namespace Pell2;

/// <summary>A season of four weeks. The party collects tokens to reach ranks, each with its rewards.</summary>
public class Season
{
    /// <summary>Shared by all profiles. Field names are the save format.</summary>
    public class SeasonsData
    {
        public int seasonId;
        public int seasonTokens;

        /// <summary>Rank at the end of the previous season.</summary>
        public int seasonAllTimeRank;
        public bool isTier2Purchased;
        public DateTime endsAt;

        /// <summary>Indices of the claimed rewards, by rank.</summary>
        public Dictionary<int, List<int>> claimedTier1Rewards = [], claimedTier2Rewards = [];

        public int GetCurrentRank()
        {
            int total = 0;
            return SeasonTable.Elements.TakeWhile(element => (total += element.RequiredTokens) <= seasonTokens).Count();
        }

        public int GetAllTimeRank() => GetCurrentRank() + seasonAllTimeRank;

        public Dictionary<int, List<int>> Claimed(int tier) => tier == 1 ? claimedTier1Rewards : claimedTier2Rewards;
    }

    /// <summary>Version of the season rules in this version of the game.</summary>
    const int GameVersion = 3;

    public event Action? Changed;
    public event Action<int>? RankReached;

    static SeasonsData Data => Game.seasonsData;
    static OnlineServicesManager Calendar => OnlineServicesManager.instance;
    static DateTime Now => GlobalGameManager.GetCurrentDateTime(isLocal: false);

    // ---- Ranks ----

    public int GetCurrentRank() => Data.GetCurrentRank();
    public int GetAllTimeRank() => Data.GetAllTimeRank();
    public bool IsMaxRankReached() => GetCurrentRank() == SeasonTable.Elements.Length;
    public bool IsCurrentSeasonEnded() => Data.endsAt < Now;
    public bool IsUpgradeRequired() => Data.seasonId != Calendar.seasonId && GameVersion < Calendar.seasonRequiredGameVersion;
    public bool IsAbleToCollectTokens() => Game.isSeasonUnlocked && Data.endsAt > Now && !IsMaxRankReached();

    /// <summary>The next rank, or the last one if all are reached.</summary>
    public SeasonsElement GetCurrentTargetElement() => SeasonTable.Elements[Math.Min(GetCurrentRank(), SeasonTable.Elements.Length - 1)];

    public int GetCurrentTargetTokenAmount() =>
        Data.seasonTokens - SeasonTable.Elements.Take(GetCurrentRank()).Sum(element => element.RequiredTokens);

    public void AddToken(int amount)
    {
        if (IsAbleToCollectTokens())
        {
            int previousRank = GetCurrentRank();
            Data.seasonTokens += amount;
            if (GetCurrentRank() > previousRank)
                RankReached?.Invoke(GetCurrentRank());
        }
        Changed?.Invoke();
    }

    // ---- New seasons ----

    /// <summary>Called when a game is loaded and when the party first enters the ranger's lodge.</summary>
    /// <returns>True if a new season has begun.</returns>
    public bool CheckForNewSeason()
    {
        if (!Calendar.isCloudConfigLoaded)
            return false;
        // If the system clock was ahead once, the saved season is later than today's. It stays, but ends with today's at the latest.
        bool isAhead = Data.seasonId > Calendar.seasonId;
        if (!isAhead || Data.endsAt > Calendar.SeasonEndsAt)
            Data.endsAt = Calendar.SeasonEndsAt;
        bool isNew = isAhead ? IsCurrentSeasonEnded() : Calendar.seasonId != Data.seasonId;
        if (!Game.isSeasonUnlocked || !isNew || Calendar.SeasonEndsAt <= Now || IsUpgradeRequired())
            return false;
        GrantRemainingRewards();
        Data.seasonAllTimeRank = GetCurrentRank();
        (Data.seasonId, Data.endsAt) = (Math.Max(Data.seasonId + 1, Calendar.seasonId), Calendar.SeasonEndsAt);
        (Data.seasonTokens, Data.isTier2Purchased) = (0, false);
        Data.claimedTier1Rewards.Clear();
        Data.claimedTier2Rewards.Clear();
        Changed?.Invoke();
        return true;
    }

    public void Tier2PurchaseCompleted()
    {
        Data.isTier2Purchased = true;
        Changed?.Invoke();
    }

    // ---- Rewards ----

    public bool IsClaimed(SeasonsElement element, int tier, int index) =>
        Data.Claimed(tier).GetValueOrDefault(element.RankId)?.Contains(index) == true;

    public bool IsClaimable(SeasonsElement element, int tier, int index) =>
        GetCurrentRank() >= element.RankId && (tier == 1 || Data.isTier2Purchased) && !IsClaimed(element, tier, index);

    public bool IsAllUnlockedRewardClaimedInRank(SeasonsElement element) =>
        !((int[])[1, 2]).Any(tier => Enumerable.Range(0, element.Rewards(tier).Length).Any(index => IsClaimable(element, tier, index)));

    /// <summary>False if the bag has no room. The reward can still be claimed later.</summary>
    public bool ClaimReward(SeasonsElement element, int tier, int index)
    {
        if (!IsClaimable(element, tier, index) || !Give(element.Rewards(tier)[index]))
            return false;
        if (!Data.Claimed(tier).TryGetValue(element.RankId, out List<int>? claimed))
            Data.Claimed(tier)[element.RankId] = claimed = [];
        claimed.Add(index);
        AnalyticsManager.CustomEvent("SeasonRewardClaimed", ("tier", tier), ("indexInList", index));
        Changed?.Invoke();
        return true;
    }

    /// <summary>Grants the unclaimed rewards of the old season. Items that don't fit into the bag go to the mailbox.</summary>
    void GrantRemainingRewards()
    {
        foreach (SeasonsElement element in SeasonTable.Elements)
            foreach (int tier in (int[])[1, 2])
                foreach (SeasonsReward reward in element.Rewards(tier).Where((_, index) => IsClaimable(element, tier, index)))
                    if (reward.Type == SeasonsRewardType.Gem)
                        Game.AddGems(reward.Amount, overlayMessage: false);
                    else if (reward.Type == SeasonsRewardType.Gold)
                        Bag.AddGold(reward.Amount, overlayMessage: false, GoldSource.Loot);
                    else
                        foreach (LootItemWithAmount stack in GetItems(reward))
                            MailboxManager.AddToBagOrMailbox(stack.item, stack.amount);
    }

    static LootItemWithAmount[] GetItems(SeasonsReward reward) => reward.Type == SeasonsRewardType.Item
        ? [new() { item = ItemManager.Catalogue.GetItemById(reward.ItemId)!, amount = reward.Amount }]
        : [.. Enumerable.Range(0, reward.Amount).Select(_ => new LootItemWithAmount
        {
            item = Game.itemManager.GenerateItemForLevel(Party.player1.level, reward.Rarity, allowSockets: true),
        })];

    static bool Give(SeasonsReward reward)
    {
        switch (reward.Type)
        {
            case SeasonsRewardType.Gem:
                Game.AddGems(reward.Amount, overlayMessage: true);
                AudioManager2.GemFound();
                return true;
            case SeasonsRewardType.Gold:
                Bag.AddGold(reward.Amount, overlayMessage: true, GoldSource.Loot);
                AudioManager2.ReciveGold();
                return true;
            default:
                if (!Bag.AddItemsWithAmount(GetItems(reward)))
                    return false;
                break;
        }
        AudioManager2.UiItemPositionChange();
        return true;
    }

    // ---- Time ----

    /// <summary>"12 days", or "71:59:59" near its end.</summary>
    public string GetTimeStringForMenu()
    {
        TimeSpan remaining = Data.endsAt - Now;
        return remaining <= TimeSpan.Zero ? Texts.Get("UI/NEW_SEASON_ENDED")
            : remaining.Days > 2 ? $"{remaining.Days} {Texts.Get("UI/NEW_SEASON_DAYS")}" : GlobalGameManager.Countdown(remaining);
    }

    public string GetTimeString() => IsCurrentSeasonEnded() ? GetTimeStringForMenu() : Texts.Get("UI/NEW_SEASON_ENDS_IN", GetTimeStringForMenu());
}
