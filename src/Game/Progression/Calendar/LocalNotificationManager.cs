namespace Pell2;

/// <summary>Reminds the player of the calendar one day after a reward was collected. The reminder appears inside the game.</summary>
public class LocalNotificationManager : Component
{
    const string DailyChest = "dailyChest";

    protected override void OnEnabled() => Notifications.Arrived += Show;
    protected override void OnDisabled() => Notifications.Arrived -= Show;

    static void Show(Notification reminder)
    {
        AnalyticsManager.CustomEvent("LocalNotificationOpened");
        Gui.ShowAnnouncement($"{reminder.Title}. {reminder.Body}");
    }

    /// <summary>Called when a reward was collected. There is no reminder after the last one.</summary>
    public static void ScheduleLocalNotificationForDailyChest(bool isLastDay)
    {
        if (isLastDay)
        {
            Notifications.Cancel(DailyChest);
            return;
        }
        Notifications.Schedule(DailyChest, Texts.Get("UI/DailyRewardNotificationTitle"), Texts.Get("UI/DailyRewardNotificationBody"),
            TimeSpan.FromDays(1));
        AnalyticsManager.CustomEvent("LocalNotificationScheduled");
    }
}
