using System.Text.Json;
using System.Text.RegularExpressions;

namespace Engine.Desktop;

/// <summary>The shapes of the icon package by name. Each is one path on a 512 grid.</summary>
static partial class Outlines
{
    public const float GridSize = 512;

    static readonly Lazy<Dictionary<string, string>> Paths = new(Load);

    public static string? Find(string name) => Paths.Value.GetValueOrDefault(name);

    static Dictionary<string, string> Load()
    {
        using var document = JsonDocument.Parse(File.ReadAllBytes(Assets.Find("icons.json")));
        return document.RootElement.GetProperty("icons").EnumerateObject().ToDictionary(
            icon => icon.Name,
            icon => string.Join(' ', PathText().Matches(icon.Value.GetProperty("body").GetString()!).Select(match => match.Groups[1].Value)));
    }

    [GeneratedRegex(" d=\"([^\"]*)\"")]
    private static partial Regex PathText();
}
