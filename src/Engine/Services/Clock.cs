namespace Engine;

/// <summary>The date and time of day. Tests bring their own.</summary>
public static class Clock
{
    public static Func<DateTime> utcNow = () => DateTime.UtcNow;
    public static TimeZoneInfo zone = TimeZoneInfo.Local;

    public static DateTime UtcNow => utcNow();
    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, zone);
}
