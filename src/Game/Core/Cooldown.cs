namespace Pell2;

/// <summary>Remaining time of cooldowns. Save files may contain local or UTC times, so all are compared as UTC.</summary>
static class Cooldown
{
    /// <summary>
    /// Replaces a time in the future, saved while the system clock was wrong, by the current time, so that no cooldown lasts for years.
    /// </summary>
    public static void ClampToNow(ref DateTime last, DateTime now)
    {
        if (last.ToUniversalTime() > now.ToUniversalTime())
            last = now;
    }

    public static TimeSpan Remaining(ref DateTime last, DateTime now, TimeSpan duration)
    {
        ClampToNow(ref last, now);
        TimeSpan remaining = duration - (now.ToUniversalTime() - last.ToUniversalTime());
        return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    public static bool IsOver(ref DateTime last, DateTime now, double seconds) =>
        Remaining(ref last, now, TimeSpan.FromSeconds(seconds)) == TimeSpan.Zero;
}
