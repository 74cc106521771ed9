namespace Engine.Desktop;

/// <summary>
/// Numbered pictures such as Axe_01 to Axe_50. Each line below the name is a list of shapes, and a picture combines one of each list. The next
/// number takes the next shape of every list, so lists whose lengths have no common divisor give the most pictures.
/// </summary>
static class Gear
{
    static readonly Lazy<Dictionary<string, string[]>> palettes = new(() =>
        ArtText.Read(Path.Combine(Pictures.Folder, "palettes.txt"))
            .ToDictionary(line => line.Key, line => line.Below.Select(row => row.Key).ToArray()));

    public static List<Layer> Draw(PictureRecipe recipe)
    {
        ArtLine line = recipe.Line;
        string[] palette = PaletteOf(line);
        int number = recipe.Number;
        string[] materials = palette[number % palette.Length].Split(',');
        return Drawing.Read(line, line.Below.Select(list => list.Words[number % list.Words.Length]), materials, new(line, 2));
    }

    /// <summary>Materials for consecutive numbers.</summary>
    static string[] PaletteOf(ArtLine line) => palettes.Value.TryGetValue(line.Word(1), out string[]? palette)
        ? palette : throw line.Error($"there is no palette '{line.Word(1)}' in palettes.txt.");

    public static void Check(PictureRecipe recipe)
    {
        foreach (string material in PaletteOf(recipe.Line).SelectMany(row => row.Split(',')))
            if (!PictureMaterial.Exists(material))
                throw recipe.Line.Error($"there is no material '{material}'.");
        foreach (string shape in recipe.Line.Below.SelectMany(list => list.Words))
            if (!Drawing.HasShape(shape))
                throw recipe.Line.Error($"there is no shape '{shape}'.");
    }
}
