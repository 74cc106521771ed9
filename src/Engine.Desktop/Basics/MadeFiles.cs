using System.Reflection;

namespace Engine.Desktop;

/// <summary>
/// Keeps between starts what took long to make from the art texts. Whenever one of these texts changes or the code that works with them,
/// it is made anew.
/// </summary>
static class MadeFiles
{
    const string All = "made";

    static readonly Lazy<string> folder = new(() =>
    {
        string made = Path.Combine(DataFolder.Current.Root, All), current = Path.Combine(made, Age());
        foreach (string old in Directory.Exists(made) ? Directory.GetDirectories(made).Where(old => old != current) : [])
            Directory.Delete(old, recursive: true);
        Directory.CreateDirectory(current);
        return current;
    });

    static string Age()
    {
        string texts = string.Concat(Directory.GetFiles(Content.Find("art"), "*.txt", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal).Select(File.ReadAllText));
        string code = typeof(MadeFiles).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(stamp => stamp.Key == "Making").Value!;
        return $"{(uint)TextHash.Of(texts + code):x8}";
    }

    /// <summary>Nothing, if it has to be made.</summary>
    public static string? Find(string name) => Try(() => Path.Combine(folder.Value, name)) is { } path && File.Exists(path) ? path : null;

    /// <summary>Where nothing can be written, the game goes on and makes it again next time. The last room on a disk is for saves.</summary>
    public static void Keep(string name, Action<string> write) => Try(() =>
    {
        if (!DataFolder.Current.HasRoomToSpare)
            return null;
        string path = Path.Combine(folder.Value, name);
        string unfinished = Path.Combine(folder.Value, $"new {Environment.CurrentManagedThreadId} {name}");   // two may make the same at a time
        write(unfinished);
        File.Move(unfinished, path, overwrite: true);
        return path;
    });

    static string? Try(Func<string?> work)
    {
        try
        {
            return work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
