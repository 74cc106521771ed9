namespace Pell2;

/// <summary>Reminds of the calendar a day after its last chest, in the window, as a piece of news.</summary>
public class LocalNotificationManager : Component
{
    const string DailyChest = "dailyChest";

    protected override void OnEnabled() => Notifications.Arrived += Show;
    protected override void OnDisabled() => Notifications.Arrived -= Show;

    static void Show(Notification reminder)
    {
        AnalyticsManager.CustomEvent("LocalNotificationOpened");
        GuiManager.instance!.ShowNews($"{reminder.Title}. {reminder.Body}");
    }

    /// <summary>Whenever somebody has taken the chest of a day. After the last one there is nothing to remind of.</summary>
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
