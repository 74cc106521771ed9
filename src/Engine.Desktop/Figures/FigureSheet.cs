namespace Engine.Desktop;

/// <summary>Many figures in one picture, to judge shapes and motions side by side.</summary>
public static class FigureSheet
{
    const int Columns = 7;

    /// <summary>
    /// One row for the whole figures and one for their heads; with a clip, the same figure at several moments of it.
    /// </summary>
    public static void Save(string file, IReadOnlyList<string> names, string clip, float turn)
    {
        var bodies = names.Count == 0 ? FigureBody.All.ToList() : names.Select(Find).ToList();
        foreach (FigureBody body in bodies)
            FigureShelf.Prepare(body, "");

        var shots = new List<Shot>();
        if (clip != "")
            shots.AddRange(from body in bodies from moment in Enumerable.Range(0, Columns)
                select new Shot(body) { Clip = clip, Moment = moment / (Columns - 1f), Turn = turn, Extent = 1.7f });
        else
            foreach (FigureBody[] row in bodies.Chunk(Columns))
            {
                shots.AddRange(row.Select(body => new Shot(body) { Turn = turn }));
                shots.AddRange(Enumerable.Repeat<Shot>(null!, shots.Count % Columns == 0 ? 0 : Columns - shots.Count % Columns));
                shots.AddRange(row.Select(body => new Shot(body) { Turn = turn, Middle = 0.91f, Extent = 0.26f }));
                shots.AddRange(Enumerable.Repeat<Shot>(null!, shots.Count % Columns == 0 ? 0 : Columns - shots.Count % Columns));
            }
        Draw(file, shots);
    }

    static FigureBody Find(string name) => FigureBody.Find(name) ?? throw new InvalidOperationException($"There is no figure '{name}'.");

    static void Draw(string file, List<Shot> shots)
    {
        var studio = new FigureStudio();
        bool isLarge = shots.Count(shot => shot != null) <= 6;
        var (width, height) = isLarge ? (480, 600) : (240, 300);
        int rows = (shots.Count + Columns - 1) / Columns, columns = shots.FindLastIndex(Math.Min(Columns, shots.Count) - 1, shot => shot != null) + 1;
        Image sheet = GenImageColor(width * columns, height * rows, Colours.Solid(0x2A2830));
        for (int i = 0; i < shots.Count; i++)
        {
            if (shots[i] == null)
                continue;
            Image image = studio.Take(shots[i], width, height);
            ImageDraw(ref sheet, image, new(0, 0, width, height), new(i % Columns * width, i / Columns * height, width, height), Color.White);
            UnloadImage(image);
        }
        ExportImage(sheet, file);
        UnloadImage(sheet);
    }
}
