namespace Engine.Desktop;

/// <summary>Painted pictures stay as files, so that the next start finds them ready.</summary>
static class KeptPictures
{
    static readonly Lazy<string> age = new(() =>
    {
        string recipes = string.Concat(Directory.GetFiles(Pictures.Folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal).Select(File.ReadAllText));
        return $"{TextHash.Of(typeof(Painter).Module.ModuleVersionId + recipes):x8}";   // a changed painter paints anew
    });

    /// <summary>Safe on any thread.</summary>
    public static Painting? Find(string name)
    {
        string file = DataFolder.Current.PathOf($"pictures/{name}.{age.Value}.png");
        if (File.Exists(file) && Painting.Load(file) is { } kept)
            return kept;
        Painting? painting = PicturePainter.Paint(name);
        if (painting != null)
            Keep(painting, file);
        return painting;
    }

    static void Keep(Painting painting, string file)
    {
        try
        {
            string folder = Path.GetDirectoryName(file)!, unfinished = $"{file}.{Environment.CurrentManagedThreadId}.new.png";
            Directory.CreateDirectory(folder);
            painting.Save(unfinished);
            foreach (string older in Directory.GetFiles(folder, $"{Path.GetFileName(file).Split('.')[0]}.*.png").Where(older => older != unfinished))
                File.Delete(older);
            File.Move(unfinished, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It will be painted again.
        }
    }
}
