namespace Pell2;

/// <summary>For everything that comes back, or may be used again, after a while. Some saves hold local times, others those of Greenwich.</summary>
static class Cooldown
{
    /// <summary>
    /// A last time that lies in the future comes from a clock that was wrong once. It counts as just now, so that nobody waits for years.
    /// </summary>
    public static void SetRight(ref DateTime last, DateTime now)
    {
        if (last.ToUniversalTime() > now.ToUniversalTime())
            last = now;
    }

    public static TimeSpan Left(ref DateTime last, DateTime now, TimeSpan wait)
    {
        SetRight(ref last, now);
        TimeSpan left = wait - (now.ToUniversalTime() - last.ToUniversalTime());
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public static bool IsOver(ref DateTime last, DateTime now, double seconds) => Left(ref last, now, TimeSpan.FromSeconds(seconds)) == TimeSpan.Zero;
}
