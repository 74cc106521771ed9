namespace Pell2;

/// <summary>How many clips somebody has watched, for a few gems each or for the drawers of the gift chest, and when there are new ones.</summary>
public class PrimaryAdsManager
{
    public const int GemsForAd = 4, MaximumAdsPerDay = 4;
    const int DaysRemembered = 10;

    static readonly TimeSpan UntilNew = TimeSpan.FromHours(16), WithoutAds = TimeSpan.FromDays(7);

    [Saved] public DateTime lastAdWatchDateTime, lastAdWatchDateTimeForChest;
    [Saved] public int numberOfAdsWatchedToday, numberOfAdsWatchedAllTime;

    /// <summary>Drawers that were opened; also the number of the next one, counted from 0.</summary>
    [Saved] public int numberOfAdsWatchedTodayForChest, numberOfAdsWatchedAllTimeForChest;
    [Saved] public SortedDictionary<DateTime, int> adWatchesAtDays = [];
    [Saved] public bool isRemoveAdsPurchased;
    [Saved] public DateTime removeAdsStartedAt;

    static DateTime Now => Clock.LocalNow;

    public int AdsLeftForGems => MaximumAdsPerDay - numberOfAdsWatchedToday;
    public bool IsAdCanBeWatchedForChest() => numberOfAdsWatchedTodayForChest < WatchAdRewardElement.All.Length;

    public int NextScene => numberOfAdsWatchedAllTime + numberOfAdsWatchedAllTimeForChest;
    public string DrawersText => $"{numberOfAdsWatchedTodayForChest}/{WatchAdRewardElement.All.Length}";

    public TimeSpan GetNextAdCanBeWatchedTime() => Cooldown.Left(ref lastAdWatchDateTime, Now, UntilNew);
    public TimeSpan GetNextAdCanBeWatchedTimeForChest() => Cooldown.Left(ref lastAdWatchDateTimeForChest, Now, UntilNew);
    public TimeSpan GetAdFreeRemainingTime() => Cooldown.Left(ref removeAdsStartedAt, Now, WithoutAds);

    /// <summary>Only what is used up begins anew.</summary>
    public void Refresh()
    {
        if (AdsLeftForGems <= 0 && GetNextAdCanBeWatchedTime() == TimeSpan.Zero)
            numberOfAdsWatchedToday = 0;
        if (!IsAdCanBeWatchedForChest() && GetNextAdCanBeWatchedTimeForChest() == TimeSpan.Zero)
            numberOfAdsWatchedTodayForChest = 0;
        isRemoveAdsPurchased &= GetAdFreeRemainingTime() > TimeSpan.Zero;
    }

    public void CountForGems()
    {
        numberOfAdsWatchedToday++;
        numberOfAdsWatchedAllTime++;
        lastAdWatchDateTime = Now;
        Remember("WatchAdForGemFinished", numberOfAdsWatchedAllTime, numberOfAdsWatchedToday);
    }

    public void CountForChest(bool isWatched)
    {
        numberOfAdsWatchedTodayForChest++;
        numberOfAdsWatchedAllTimeForChest++;
        lastAdWatchDateTimeForChest = Now;
        if (isWatched)
            Remember("WatchAdForChestFinished", numberOfAdsWatchedAllTimeForChest, numberOfAdsWatchedTodayForChest);
    }

    void Remember(string watched, int everWatched, int watchedToday)
    {
        AnalyticsManager.CustomEvent(watched, ("numberOfAdsWatchedAllTime", everWatched), ("numberOfAdsWatchedToday", watchedToday));
        adWatchesAtDays[Now.Date] = adWatchesAtDays.GetValueOrDefault(Now.Date) + 1;
        while (adWatchesAtDays.Count > DaysRemembered)
            adWatchesAtDays.Remove(adWatchesAtDays.Keys.First());
    }

    /// <summary>A second week begins at once, too.</summary>
    public void RemoveAdsPurchaseCompleted() => (isRemoveAdsPurchased, removeAdsStartedAt) = (true, Now);
}
