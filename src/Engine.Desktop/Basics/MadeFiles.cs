using System.Collections.Concurrent;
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

    /// <summary>Two may make the same at a time. One file of it will do, and both would write into each other's.</summary>
    static readonly ConcurrentDictionary<string, bool> inWork = [];

    /// <summary>Where nothing can be written, the game goes on and makes it again next time.</summary>
    public static void Keep(string name, Action<string> write)
    {
        if (!inWork.TryAdd(name, true))
            return;
        try
        {
            Try(() =>
            {
                string path = Path.Combine(folder.Value, name), unfinished = Path.Combine(folder.Value, $"new {name}");
                write(unfinished);
                File.Move(unfinished, path, overwrite: true);
                return path;
            });
        }
        finally
        {
            inWork.TryRemove(name, out _);
        }
    }

    static string? Try(Func<string> work)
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
