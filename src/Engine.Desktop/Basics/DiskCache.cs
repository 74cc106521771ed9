using System.Reflection;

namespace Engine.Desktop;

/// <summary>
/// Disk cache for data generated from the art files, such as meshes. It is discarded whenever the art files or the generating code change.
/// </summary>
static class DiskCache
{
    const string FolderName = "made";

    static readonly Lazy<string> folder = new(() =>
    {
        string root = Path.Combine(DataFolder.Current.Root, FolderName), current = Path.Combine(root, Version());
        foreach (string version in Directory.Exists(root) ? Directory.GetDirectories(root).Where(version => version != current) : [])
            Try(() =>   // another program may have a file open
            {
                Directory.Delete(version, recursive: true);
                return null;
            });
        Directory.CreateDirectory(current);
        return current;
    });

    static string Version()
    {
        string texts = string.Concat(Directory.GetFiles(Content.Find("art"), "*.txt", SearchOption.AllDirectories)
            .Order(StringComparer.Ordinal).Select(File.ReadAllText));
        string codeHash = typeof(DiskCache).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
            .Single(metadata => metadata.Key == "GeneratingCodeHash").Value!;   // computed by the project file
        return $"{(uint)TextHash.Of(texts + codeHash):x8}";
    }

    /// <summary>Path of the cached file, or null if it has to be generated.</summary>
    public static string? Find(string name) => Try(() => Path.Combine(folder.Value, name)) is { } path && File.Exists(path) ? path : null;

    /// <summary>Does nothing if the file can't be written or the disk is almost full: the remaining space is for save files.</summary>
    public static void Store(string name, Action<string> write) => Try(() =>
    {
        if (!DataFolder.Current.HasFreeSpace)
            return null;
        string path = Path.Combine(folder.Value, name);
        // Two threads can make the same file at once.
        string temporaryPath = Path.Combine(folder.Value, $"new {Environment.CurrentManagedThreadId} {name}");
        write(temporaryPath);
        using (FileStream file = new(temporaryPath, FileMode.Open, FileAccess.ReadWrite))
            file.Flush(flushToDisk: true);   // otherwise a power failure can leave a file of the right length, but full of zeros
        File.Move(temporaryPath, path, overwrite: true);
        return path;
    });

    /// <summary>Stores a picture in the background, because compressing and writing it takes longer than a frame.</summary>
    public static void Store(string name, Image image)
    {
        Image copy = ImageCopy(image);   // the caller may change or unload the original
        DedicatedThreads.Run(() =>
        {
            Store(name, path => copy.Save(path));
            UnloadImage(copy);
            return true;
        });
    }

    /// <summary>Deletes the oldest files whose name begins with this text, until only so many are left.</summary>
    public static void KeepNewest(int count, string prefix) => Try(() =>
    {
        foreach (FileInfo old in new DirectoryInfo(folder.Value).GetFiles(prefix + "*").OrderByDescending(file => file.LastWriteTimeUtc).Skip(count))
            old.Delete();
        return null;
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
