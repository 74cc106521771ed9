namespace Engine.Desktop;

/// <summary>A row of pictures with one name and a number, such as Axe_01 to Axe_50.</summary>
sealed record GearFamily(string Prefix, int Count, string[] Palettes, string Outlines)
{
    readonly string[] outlines = Outlines.Split(' ');

    bool IsSecondSeries => Prefix.Contains("v2");

    public IEnumerable<string> Names => Enumerable.Range(1, Count).Select(number => $"{Prefix}{number:00}");

    /// <summary>Walks through the outlines and takes the next palette after each round, so that no two are alike.</summary>
    public Painting Paint(int number)
    {
        int index = number - 1, round = index / outlines.Length, turn = index % outlines.Length;
        string outline = outlines[turn];
        string palette = Palettes[(round + turn + (IsSecondSeries ? 7 : 0)) % Palettes.Length];

        return outline.StartsWith('@')
            ? OwnShapes.Paint(outline[1..], palette, index + 3)
            : ItemPicture.Paint(outline, palette, number, 0.88f, isMirrored: Prefix == "Axe_v2_");
    }
}
