namespace Engine.Desktop;

/// <summary>Saves many figures as one picture, to compare shapes and animations.</summary>
public static class FigureSheet
{
    const int Columns = 7;
    const int Gap = 2;

    /// <summary>Whole figures with their portraits below. With a clip, each row shows one figure at several moments of it.</summary>
    /// <returns>Number of triangles of each figure's mesh in the 3D world.</returns>
    public static IEnumerable<(string name, int triangles)> Save(string file, IReadOnlyList<string> names, string clip, float turn)
    {
        var bodies = names.Count == 0 ? FigureDefinition.All.ToList() : names.Select(Find).ToList();
        foreach (FigureDefinition body in bodies)
            FigureCache.Prepare(body, "", FigureDetail.Portrait);

        int width = bodies.Count <= 3 && clip == "" ? 480 : 240;
        var studio = new FigureStudio();
        var rows = new List<Image[]>();
        if (clip != "")
            rows.AddRange(bodies.Select(body => Enumerable.Range(0, Columns).Select(column => studio.Take(
                new(body) { Clip = clip, Moment = column / (Columns - 1f), Turn = turn, Extent = 170 }, width, width * 5 / 4)).ToArray()));
        else
            foreach (FigureDefinition[] some in bodies.Chunk(Columns))
            {
                rows.Add([.. some.Select(body => studio.Take(new(body) { Turn = turn }, width, width * 5 / 4))]);
                rows.Add([.. some.Select(body => studio.TakeHead(body, width))]);
            }
        Join(rows, file);
        return bodies.Select(body => (body.Name, FigureCache.Find(body, "", FigureDetail.World)!.Triangles));
    }

    static FigureDefinition Find(string name) => FigureDefinition.Find(name)
        ?? throw new FormatException($"There is no figure '{name}' in content/art/figures.");

    static void Join(List<Image[]> rows, string file)
    {
        Image sheet = GenImageColor(rows.Max(row => row.Sum(image => image.Width + Gap)), rows.Sum(row => row[0].Height + Gap), Color.Black);
        int top = 0;
        foreach (Image[] row in rows)
        {
            for (int column = 0; column < row.Length; column++)
            {
                Rectangle whole = new(0, 0, row[column].Width, row[column].Height);
                ImageDraw(ref sheet, row[column], whole, whole with { X = column * (whole.Width + Gap), Y = top }, Color.White);
                UnloadImage(row[column]);
            }
            top += row[0].Height + Gap;
        }
        sheet.Save(file);
        UnloadImage(sheet);
    }
}
