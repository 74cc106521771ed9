namespace Pell2;

/// <summary>
/// Counts the scenes that the player has watched, for gems or for the drawers of the gift chest, and calculates when new ones are available.
/// </summary>
public class PrimaryAdsManager
{
    public const int GemsForAd = 4, MaximumAdsPerDay = 4;
    const int DaysRemembered = 10;

    static readonly TimeSpan RefillTime = TimeSpan.FromHours(16), AdFreeTime = TimeSpan.FromDays(7);

    [Saved] public DateTime lastAdWatchDateTime, lastAdWatchDateTimeForChest;
    [Saved] public int numberOfAdsWatchedToday, numberOfAdsWatchedAllTime;

    /// <summary>Number of opened drawers, which is also the index of the next one.</summary>
    [Saved] public int numberOfAdsWatchedTodayForChest, numberOfAdsWatchedAllTimeForChest;
    [Saved] public SortedDictionary<DateTime, int> adWatchesAtDays = [];
    [Saved] public bool isRemoveAdsPurchased;
    [Saved] public DateTime removeAdsStartedAt;

    static DateTime Now => Clock.LocalNow;

    public int AdsLeftForGems => MaximumAdsPerDay - numberOfAdsWatchedToday;
    public bool IsAdCanBeWatchedForChest() => numberOfAdsWatchedTodayForChest < WatchAdRewardElement.All.Length;

    public int NextScene => numberOfAdsWatchedAllTime + numberOfAdsWatchedAllTimeForChest;
    public string DrawersText => $"{numberOfAdsWatchedTodayForChest}/{WatchAdRewardElement.All.Length}";

    public TimeSpan GetNextAdCanBeWatchedTime() => Cooldown.Remaining(ref lastAdWatchDateTime, Now, RefillTime);
    public TimeSpan GetNextAdCanBeWatchedTimeForChest() => Cooldown.Remaining(ref lastAdWatchDateTimeForChest, Now, RefillTime);
    public TimeSpan GetAdFreeRemainingTime() => Cooldown.Remaining(ref removeAdsStartedAt, Now, AdFreeTime);

    /// <summary>Resets a counter only if it is used up and its waiting time is over.</summary>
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
        Record("WatchAdForGemFinished", numberOfAdsWatchedAllTime, numberOfAdsWatchedToday);
    }

    public void CountForChest(bool isWatched)
    {
        numberOfAdsWatchedTodayForChest++;
        numberOfAdsWatchedAllTimeForChest++;
        lastAdWatchDateTimeForChest = Now;
        if (isWatched)
            Record("WatchAdForChestFinished", numberOfAdsWatchedAllTimeForChest, numberOfAdsWatchedTodayForChest);
    }

    void Record(string eventName, int totalCount, int todayCount)
    {
        AnalyticsManager.CustomEvent("WatchAnyAdFinished");
        AnalyticsManager.CustomEvent(eventName, ("numberOfAdsWatchedAllTime", totalCount), ("numberOfAdsWatchedToday", todayCount));
        adWatchesAtDays[Now.Date] = adWatchesAtDays.GetValueOrDefault(Now.Date) + 1;
        while (adWatchesAtDays.Count > DaysRemembered)
            adWatchesAtDays.Remove(adWatchesAtDays.Keys.First());
    }

    /// <summary>Also restarts a week that is already running.</summary>
    public void RemoveAdsPurchaseCompleted() => (isRemoveAdsPurchased, removeAdsStartedAt) = (true, Now);
}
