using System.Text;

namespace Engine;

/// <summary>
/// The folder with saves and settings. Writes are atomic: they go to a temporary file first, so that a crash leaves the old file or the new one.
/// </summary>
public sealed class DataFolder(string root)
{
    const string Journal = "unfinished.txt";

    static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false);

    public static DataFolder Current { get; set; } = new(Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Varnholt"));

    public string Root => root;

    public string PathOf(string name) => Path.Combine(root, name.TrimStart('/'));
    public bool Exists(string name) => File.Exists(PathOf(name));
    public string ReadText(string name) => File.ReadAllText(PathOf(name), Utf8);

    /// <summary>Reads a file that players may have edited. Null if it doesn't exist or can't be opened.</summary>
    public string? TryReadText(string name)
    {
        try
        {
            return Exists(name) ? ReadText(name) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} can't be opened: {error.Message}");
            return null;
        }
    }

    public byte[] ReadBytes(string name) => File.ReadAllBytes(PathOf(name));
    public long SizeOf(string name) => new FileInfo(PathOf(name)).Length;
    public DateTime LastWriteUtc(string name) => File.GetLastWriteTimeUtc(PathOf(name));
    public void Delete(string name) => File.Delete(PathOf(name));

    /// <summary>Contains the process id, because two games that start at the same time would delete each other's file.</summary>
    public static string WriteTestName => $"write test {Environment.ProcessId}";

    /// <summary>The reason why the folder can't be written to, or null if it can. Existing files can still be read.</summary>
    public string? FindWriteError()
    {
        try
        {
            WriteText(WriteTestName, "");
            Delete(WriteTestName);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error.Message;
        }
    }

    /// <summary>Free disk space in bytes that is reserved for saves.</summary>
    public long ReservedBytes { get; init; } = 64 << 20;

    /// <summary>True if there is more free space than that. Caches are written only then.</summary>
    public bool HasFreeSpace
    {
        get
        {
            try
            {
                return new DriveInfo(Path.GetFullPath(root)).AvailableFreeSpace > ReservedBytes;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
            {
                return true;   // not available for network folders
            }
        }
    }

    /// <summary>Locks the folder until the result is disposed or the process ends. Null if another process has locked it.</summary>
    public IDisposable? Lock()
    {
        try
        {
            return new FileStream(PathOf("in use"), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (UnauthorizedAccessException)
        {
            // The lock file belongs to another user. It doesn't tell whether the game is running, so it must not prevent a start.
            return Stream.Null;
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void WriteText(string name, string text) => WriteBytes(name, Utf8.GetBytes(text));

    public void WriteBytes(string name, byte[] bytes)
    {
        WriteTemporary(name, bytes);
        ReplaceWithTemporary(name);
    }

    /// <summary>Writes files that depend on each other. After a crash either all of them are new, or none is.</summary>
    public void WriteTogether(params IEnumerable<(string name, string text)> files)
    {
        Recover();   // a locked file may have stopped the last write halfway
        foreach (var (name, text) in files)
            WriteTemporary(name, Utf8.GetBytes(text));
        WriteText(Journal, string.Join('\n', files.Select(file => file.name)));   // from here on the new files count
        Recover();
    }

    /// <summary>Completes an interrupted <see cref="WriteTogether"/>. Call it before reading such files.</summary>
    public void Recover()
    {
        if (!Exists(Journal))
            return;
        foreach (string name in ReadText(Journal).Split('\n'))
            if (File.Exists(TemporaryPath(name)) && Contains(name))
                ReplaceWithTemporary(name);
        Delete(Journal);
    }

    /// <summary>False for paths such as "../file", which only a forged journal contains.</summary>
    bool Contains(string name) =>
        Path.GetRelativePath(root, PathOf(name)) is var path && !path.StartsWith("..", StringComparison.Ordinal) && !Path.IsPathRooted(path);

    /// <summary>Same as <see cref="Recover"/>, but only logs a failure. The next <see cref="WriteTogether"/> tries again.</summary>
    public void TryRecover()
    {
        try
        {
            Recover();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"An interrupted save can't be completed: {error.Message}");
        }
    }

    public void Copy(string from, string to)
    {
        File.Copy(PathOf(from), TemporaryPath(to), overwrite: true);
        ReplaceWithTemporary(to);
    }

    string TemporaryPath(string name) => PathOf(name) + ".new";

    void WriteTemporary(string name, byte[] bytes)
    {
        string path = TemporaryPath(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new FileStream(path, FileMode.Create, FileAccess.Write);
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    void ReplaceWithTemporary(string name) => Replace(TemporaryPath(name), PathOf(name));

    /// <summary>
    /// Replaces a file with a new one. On Windows, programs such as virus scanners lock new files for a moment, so it tries several times.
    /// </summary>
    public static void Replace(string newPath, string path)
    {
        const int MaxTries = 10, RetryMilliseconds = 20;
        for (int i = 1; ; i++)
            try
            {
                File.Move(newPath, path, overwrite: true);
                return;
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && i < MaxTries && error is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(RetryMilliseconds);
            }
    }
}
