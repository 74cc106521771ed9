namespace Engine.Desktop;

/// <summary>Saves many figures as one picture, to compare shapes and animations.</summary>
public static class FigureSheet
{
    const int Columns = 7;
    const int Gap = 2;

    /// <summary>Whole figures with their portraits below. With a clip, each row shows one figure at several moments of it.</summary>
    /// <returns>Number of triangles of each figure's mesh in the 3D world.</returns>
    public static IEnumerable<(string name, int triangles)> Save(string file, IReadOnlyList<string> names, string clip, float yaw)
    {
        var definitions = names.Count == 0 ? FigureDefinition.All.ToList() : names.Select(Find).ToList();
        foreach (FigureDefinition definition in definitions)
            FigureCache.Prepare(definition, "", FigureDetail.Portrait);

        int width = definitions.Count <= 3 && clip == "" ? 480 : 240;
        var studio = new FigureStudio();
        var rows = new List<Image[]>();
        if (clip != "")
            rows.AddRange(definitions.Select(definition => Enumerable.Range(0, Columns).Select(column => studio.Render(
                new(definition) { Clip = clip, ClipTime = column / (Columns - 1f), Yaw = yaw, Extent = 170 }, width, width * 5 / 4)).ToArray()));
        else
            foreach (FigureDefinition[] chunk in definitions.Chunk(Columns))
            {
                rows.Add([.. chunk.Select(definition => studio.Render(new(definition) { Yaw = yaw }, width, width * 5 / 4))]);
                rows.Add([.. chunk.Select(definition => studio.RenderHead(definition, width))]);
            }
        Join(rows, file);
        return definitions.Select(definition => (definition.Name, FigureCache.Find(definition, "", FigureDetail.World)!.Triangles));
    }

    static FigureDefinition Find(string name) => FigureDefinition.Find(name)
        ?? throw new FormatException($"There is no figure '{name}' in content/art/figures.");

    static void Join(List<Image[]> rows, string file)
    {
        Image sheet = GenImageColor(rows.Max(row => row.Sum(image => image.Width + Gap)), rows.Sum(row => row[0].Height + Gap), Color.Black);
        int y = 0;
        foreach (Image[] row in rows)
        {
            for (int column = 0; column < row.Length; column++)
            {
                Rectangle source = new(0, 0, row[column].Width, row[column].Height);
                ImageDraw(ref sheet, row[column], source, source with { X = column * (source.Width + Gap), Y = y }, Color.White);
                UnloadImage(row[column]);
            }
            y += row[0].Height + Gap;
        }
        sheet.Save(file);
        UnloadImage(sheet);
    }
}
