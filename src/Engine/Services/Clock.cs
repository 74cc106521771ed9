namespace Engine;

/// <summary>The current date and time. Tests replace <see cref="utcNow"/> and <see cref="zone"/>.</summary>
public static class Clock
{
    public static Func<DateTime> utcNow = () => DateTime.UtcNow;
    public static TimeZoneInfo zone = TimeZoneInfo.Local;

    public static DateTime UtcNow => utcNow();
    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, zone);
}
