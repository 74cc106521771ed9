using System.Globalization;

namespace Engine;

/// <summary>A reminder that is shown when it is due, and again after each interval.</summary>
public sealed record Notification(string Id, string Title, string Body, DateTime DueUtc, TimeSpan Every);

/// <summary>Stores reminders in the preferences. Raises <see cref="Arrived"/> when one is due, or soon after the next start of the game.</summary>
public static class Notifications
{
    const string Key = "notifications";
    const int FramesBetweenChecks = 60, LinesPerNotification = 5;
    static readonly long MaxInterval = TimeSpan.FromDays(3650).Ticks;

    public static event Action<Notification>? Arrived;

    /// <summary>Replaces an earlier reminder with the same id.</summary>
    public static void Schedule(string id, string title, string body, TimeSpan every) =>
        Store(Pending.Where(other => other.Id != id).Append(new(id, title, body, Clock.UtcNow + every, every)));

    public static void Cancel(string id) => Store(Pending.Where(other => other.Id != id));

    internal static void Step(long frame)
    {
        if (frame % FramesBetweenChecks != 0 || Arrived == null || !Preferences.Has(Key))
            return;
        foreach (Notification due in Pending.Where(notification => notification.DueUtc <= Clock.UtcNow).ToArray())
        {
            double missed = Math.Floor((Clock.UtcNow - due.DueUtc) / due.Every);   // a reminder that was missed several times is shown only once
            Store(Pending.Where(other => other.Id != due.Id).Append(due with { DueUtc = due.DueUtc + due.Every * (missed + 1) }));
            ErrorGuard.Run(due.Id, () => Arrived(due));
        }
    }

    // ---- Stored as five lines of text for each reminder ----

    static List<Notification> Pending => Preferences.Text(Key).Split('\n').Chunk(LinesPerNotification)
        .Where(lines => lines.Length == LinesPerNotification && Number(lines[4]) > 0 && Number(lines[4]) <= MaxInterval)
        .Select(lines => new Notification(lines[0], lines[1], lines[2], new(Number(lines[3]), DateTimeKind.Utc), new(Number(lines[4])))).ToList();

    static long Number(string line) =>
        long.TryParse(line, CultureInfo.InvariantCulture, out long number) ? Math.Clamp(number, 0, DateTime.MaxValue.Ticks) : 0;

    static void Store(IEnumerable<Notification> notifications)
    {
        string text = string.Join('\n', notifications.SelectMany(notification => new[]
            { notification.Id, notification.Title, notification.Body, $"{notification.DueUtc.Ticks}", $"{notification.Every.Ticks}" }
                .Select(line => line.Replace('\n', ' '))));
        if (text == "")
            Preferences.Delete(Key);
        else
            Preferences.Set(Key, text);
    }
}
