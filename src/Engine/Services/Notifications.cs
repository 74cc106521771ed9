using System.Globalization;

namespace Engine;

/// <summary>A reminder for later, perhaps for another day. It comes back each time as long again has passed.</summary>
public sealed record Notification(string Id, string Title, string Body, DateTime DueUtc, TimeSpan Every);

/// <summary>
/// Reminders wait in the preferences. When one is due, whoever listens to <see cref="Arrived"/> shows it; if the game was not running
/// by then, that is soon after the next start.
/// </summary>
public static class Notifications
{
    const string Key = "notifications";
    const int FramesBetweenLooks = 60, LinesEach = 5;

    public static event Action<Notification>? Arrived;

    /// <summary>Takes the place of an earlier one with the same id.</summary>
    public static void Schedule(string id, string title, string body, TimeSpan every) =>
        Keep(Waiting.Where(other => other.Id != id).Append(new(id, title, body, Clock.UtcNow + every, every)));

    public static void Cancel(string id) => Keep(Waiting.Where(other => other.Id != id));

    internal static void Step(long frame)
    {
        if (frame % FramesBetweenLooks != 0 || Arrived == null || !Preferences.Has(Key))
            return;
        foreach (Notification due in Waiting.Where(waiting => waiting.DueUtc <= Clock.UtcNow).ToArray())
        {
            double missed = Math.Floor((Clock.UtcNow - due.DueUtc) / due.Every);   // nobody wants a week's reminders at once
            Keep(Waiting.Where(other => other.Id != due.Id).Append(due with { DueUtc = due.DueUtc + due.Every * (missed + 1) }));
            Arrived(due);
        }
    }

    // ---- Each one is five lines of a text ----

    static List<Notification> Waiting => Preferences.Text(Key).Split('\n').Chunk(LinesEach)
        .Where(lines => lines.Length == LinesEach && Number(lines[4]) > 0)
        .Select(lines => new Notification(lines[0], lines[1], lines[2], new(Number(lines[3]), DateTimeKind.Utc), new(Number(lines[4])))).ToList();

    static long Number(string line) =>
        long.TryParse(line, CultureInfo.InvariantCulture, out long number) ? Math.Clamp(number, 0, DateTime.MaxValue.Ticks) : 0;

    static void Keep(IEnumerable<Notification> waiting)
    {
        string text = string.Join('\n', waiting.SelectMany(one => new[]
            { one.Id, one.Title, one.Body, $"{one.DueUtc.Ticks}", $"{one.Every.Ticks}" }.Select(line => line.Replace('\n', ' '))));
        if (text == "")
            Preferences.Delete(Key);
        else
            Preferences.Set(Key, text);
    }
}
