using System.Globalization;

namespace Pell2;

/// <summary>The diary: a readable log file beside the saves, for the player and for bug reports. It is never sent automatically.</summary>
public static class AnalyticsManager
{
    public const string FileName = "diary.txt";
    const string OlderFileName = "diary (older).txt", IsOffKey = "isDiaryOff";
    const int MaxBytes = 512 * 1024;

    public static bool IsOn
    {
        get => Preferences.Int(IsOffKey) == 0;
        set => Preferences.Set(IsOffKey, value ? 0 : 1);
    }

    /// <param name="values">In this order: numbers, texts, booleans.</param>
    public static void CustomEvent(string key, params (string name, object value)[] values) =>
        Write(key + string.Concat(values.Select(value => string.Create(CultureInfo.InvariantCulture, $" {value.name}={value.value}"))));

    /// <summary>Logs an error with the level and the position of the party.</summary>
    public static void CrashLog(string text)
    {
        string position = GameManager.instance?.playerObject is { } party ? $" PlayerPos={Cell.At(party.transform.position)}" : "";
        Write($"{text} lang={Texts.language} CurrentLevel={World.sceneName}{position}");
    }

    static void Write(string line)
    {
        if (!IsOn)
            return;
        try
        {
            string path = DataFolder.Current.PathOf(FileName);
            if (File.Exists(path) && new FileInfo(path).Length > MaxBytes)
                File.Move(path, DataFolder.Current.PathOf(OlderFileName), overwrite: true);
            File.AppendAllText(path, $"{Clock.UtcNow:yyyy-MM-dd HH:mm:ss} {line.ReplaceLineEndings(" ")}\n");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Errors in the log file must not affect the game.
        }
    }

    /// <summary>Logs some of the party's actions. Most other events are logged where they happen.</summary>
    public static void OnGameEvent(GameEvent gameEvent)
    {
        switch (gameEvent)
        {
            case Arrived arrived:   CustomEvent("LevelChanged", ("levelName", arrived.Level)); break;
            case Forged forged:     CustomEvent("ForgeUsed", ("recipeName", forged.Recipe)); break;
            case GearTierRaised raised: CustomEvent("ForgeUsedTierUpgrade", ("itemTier", raised.Tier), ("itemLevel", raised.ItemLevel)); break;
            case GearSalvaged:      CustomEvent("ForgeUsedSalvage"); break;
        }
    }
}
