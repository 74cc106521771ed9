using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Settings by name, independent of saves. Each change is written to disk at once.</summary>
public static class Preferences
{
    const string FileName = "preferences.txt";

    static Dictionary<string, string>? values;
    static DataFolder? loadedFolder;

    /// <summary>True if the file exists but can't be read. It is then never overwritten, and changes last only until the program ends.</summary>
    static bool isLocked;

    static Dictionary<string, string> Values
    {
        get
        {
            if (values == null || loadedFolder != DataFolder.Current)
                (values, loadedFolder) = (Read(DataFolder.Current), DataFolder.Current);
            return values;
        }
    }

    static Dictionary<string, string> Read(DataFolder folder)
    {
        var result = new Dictionary<string, string>();
        string? text = folder.TryReadText(FileName);
        isLocked = text == null && folder.Exists(FileName);
        foreach (string line in text?.Split('\n') ?? [])
            if (line.Split('=', 2) is [var name, var value])
                result[name] = Regex.Replace(value, @"\\(.)", escape => escape.Value == @"\n" ? "\n" : escape.Groups[1].Value);
        return result;
    }

    public static bool Has(string name) => Values.ContainsKey(name);

    public static string Text(string name) => Values.GetValueOrDefault(name, "");

    public static int Int(string name, int defaultValue = 0) =>
        int.TryParse(Text(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : defaultValue;

    public static float Float(string name, float defaultValue = 0) =>
        float.TryParse(Text(name), NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : defaultValue;

    public static void Set(string name, string value)
    {
        if (Values.GetValueOrDefault(name) == value)
            return;
        Values[name] = value;
        Write();
    }

    public static void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));
    public static void Set(string name, float value) => Set(name, value.ToString("R", CultureInfo.InvariantCulture));

    public static void Delete(string name)
    {
        if (Values.Remove(name))
            Write();
    }

    /// <summary>If the file can't be written, changes last only until the program ends.</summary>
    static void Write()
    {
        if (isLocked)
            return;
        try
        {
            DataFolder.Current.WriteText(FileName, string.Join('\n', Values.OrderBy(pair => pair.Key, StringComparer.Ordinal)
                .Select(pair => $"{pair.Key}={pair.Value.Replace("\\", "\\\\").Replace("\n", "\\n")}")));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The settings can't be saved: {error.Message}");
        }
    }
}
