/*
 * Stores painted pictures as PNG files whose names contain the picture's name and a version. The
 * version is a hash of the painter's module and all recipe texts, worked out once per run, so a
 * change to either leads to new file names after a restart. Find loads a matching file or else
 * paints the picture and stores it.
 */
namespace Engine.Desktop;

/// <summary>Disk cache of painted pictures.</summary>
static class PictureDiskCache
{
    static readonly Lazy<string> version = new(() =>
    {
        // Sorted because the order of GetFiles isn't guaranteed, and another order would change
        // the hash.
        IEnumerable<string> recipes = Directory.GetFiles(Pictures.Folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal);
        string painter = $"{typeof(Painter).Module.ModuleVersionId}";   // changes with its code
        return $"{TextHash.Of(painter + string.Concat(recipes.Select(File.ReadAllText))):x8}";
    });

    static string FileOf(string name) => DataFolder.Current.PathOf($"pictures/{name}.{version.Value}.png");

    /// <summary>Paints a picture if it isn't cached yet. Thread-safe, like <see cref="Find"/>.</summary>
    public static void Prepare(string name)
    {
        if (!File.Exists(FileOf(name)))
            Find(name);
    }

    public static Painting? Find(string name)
    {
        string file = FileOf(name);
        // A file of the wrong size loads as null, and the picture is painted again.
        if (File.Exists(file) && Painting.Load(file) is { } cached)
            return cached;
        Painting? painting = PicturePainter.Paint(name);
        if (painting != null && DataFolder.Current.HasFreeSpace)
            Store(painting, file);
        return painting;
    }

    static void Store(Painting painting, string file)
    {
        try
        {
            string folder = Path.GetDirectoryName(file)!, temporaryPath = $"{file}.{Environment.CurrentManagedThreadId}.new.png";
            Directory.CreateDirectory(folder);
            foreach (string older in Directory.GetFiles(folder, $"{Path.GetFileName(file).Split('.')[0]}.*.png"))
                File.Delete(older);
            painting.Save(temporaryPath);
            // Moving the finished file into place keeps readers from finding a half-written one.
            File.Move(temporaryPath, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It will be painted again.
        }
    }
}
