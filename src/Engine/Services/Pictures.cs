using System.Text.RegularExpressions;

namespace Engine;

/// <summary>The line that describes a picture and, in a numbered series, its index from 0.</summary>
sealed record PictureRecipe(ArtLine Line, int Number);

/// <summary>
/// All pictures by name, such as "Items/Axe_12" or "Signs/close". Each folder in
/// content/art/pictures holds one kind of them, in text files that describe how to paint them.
/// </summary>
public static partial class Pictures
{
    internal static string Folder => Content.Find("art/pictures");

    /// <summary>Prepares pictures that will soon be shown, so that they appear without delay. Set by the renderer.</summary>
    public static Action<IEnumerable<string>> Prepare { get; set; } = _ => { };

    static readonly Lazy<Dictionary<string, Dictionary<string, PictureRecipe>>> atlases = new(() =>
        Directory.GetDirectories(Folder).ToDictionary(folder => Path.GetFileName(folder), ReadAtlas));

    /// <summary>Names without the prefix "Items/", in a fixed order.</summary>
    public static IEnumerable<string> Names(string atlas) =>
        atlas is "Portraits" or "Figures" ? FigureDefinition.All.Select(definition => definition.Name)
        : atlases.Value.TryGetValue(atlas, out var pictures) ? pictures.Keys
        : throw new ArgumentException($"There is no folder '{atlas}' in content/art/pictures.");

    public static IEnumerable<string> Names() =>
        from atlas in (string[])[.. atlases.Value.Keys, "Portraits", "Figures"] from name in Names(atlas) select $"{atlas}/{name}";

    public static bool Exists(string name) =>
        Find(name) != null || name.Split('/') is ["Portraits" or "Figures", var body] && FigureDefinition.Find(body) != null;

    /// <summary>Spaces in a name are written as _ in the files.</summary>
    internal static PictureRecipe? Find(string name) =>
        name.Split('/') is [var atlas, var picture] ? atlases.Value.GetValueOrDefault(atlas)?.GetValueOrDefault(picture.Replace(' ', '_')) : null;

    static Dictionary<string, PictureRecipe> ReadAtlas(string folder)
    {
        var found = new Dictionary<string, PictureRecipe>();
        foreach (ArtLine line in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).SelectMany(ArtText.Read))
            foreach (var (name, number) in NamesOf(line))
                if (!found.TryAdd(name, new(line, number)))
                    throw line.Error($"there are two pictures '{name}'.");
        return found;
    }

    /// <summary>"Axe_01..50" stands for fifty names; the first number says how many digits they have.</summary>
    static IEnumerable<(string name, int number)> NamesOf(ArtLine line)
    {
        if (Series().Match(line.Key) is not { Success: true } series)
            return [(line.Key, 0)];
        string first = series.Groups[2].Value;
        int from = int.Parse(first), to = int.Parse(series.Groups[3].Value);
        return Enumerable.Range(from, to - from + 1).Select(number => (series.Groups[1].Value + number.ToString($"D{first.Length}"), number - from));
    }

    [GeneratedRegex(@"^(.*?)(\d+)\.\.(\d+)$")]
    private static partial Regex Series();
}
