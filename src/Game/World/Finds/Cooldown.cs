namespace Pell2;

/// <summary>Things that need a while before they can be used again.</summary>
static class Cooldown
{
    /// <summary>
    /// A last time that lies in the future comes from a clock that was wrong once. It counts as just now, so that nobody waits for years.
    /// </summary>
    public static bool IsOver(ref DateTime last, DateTime now, double seconds)
    {
        if (last > now)
            last = now;
        return last.AddSeconds(seconds) <= now;
    }
}
