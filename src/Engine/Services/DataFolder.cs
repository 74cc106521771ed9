using System.Text;

namespace Engine;

/// <summary>
/// The one folder that holds what players keep: saves and settings. A write is all or nothing: it goes to a temporary file first,
/// so that a crash at any moment leaves the old file or the new one.
/// </summary>
public sealed class DataFolder(string root)
{
    const string Journal = "unfinished.txt";

    static readonly UTF8Encoding Plain = new(encoderShouldEmitUTF8Identifier: false);

    public static DataFolder Current { get; set; } = new(Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Varnholt"));

    public string Root => root;

    public string PathOf(string name) => Path.Combine(root, name.TrimStart('/'));
    public bool Exists(string name) => File.Exists(PathOf(name));
    public string ReadText(string name) => File.ReadAllText(PathOf(name), Plain);

    /// <summary>A file that the player may have written himself. None if there is none, or if something else holds it.</summary>
    public string? ReadOwnText(string name)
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

    /// <summary>Why nothing can be written here, or null. What lies here can still be read.</summary>
    public string? FindObstacle()
    {
        try
        {
            WriteText("try", "");
            Delete("try");
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error.Message;
        }
    }

    /// <summary>So many bytes of the disk are left to saves.</summary>
    public long RoomForSaves { get; init; } = 64 << 20;

    /// <summary>What can be made again is only kept where there is more room than that.</summary>
    public bool HasRoomToSpare
    {
        get
        {
            try
            {
                return new DriveInfo(Path.GetFullPath(root)).AvailableFreeSpace > RoomForSaves;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
            {
                return true;   // folders of a network don't tell
            }
        }
    }

    /// <summary>For one program at a time: until the answer is disposed, or the program ends in whatever way. Null if another one is here.</summary>
    public IDisposable? Enter()
    {
        try
        {
            return new FileStream(PathOf("in use"), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (UnauthorizedAccessException)
        {
            return Stream.Null;   // another user has left it here. It can't tell whether somebody plays, and must not keep anybody out
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void WriteText(string name, string text) => WriteBytes(name, Plain.GetBytes(text));

    public void WriteBytes(string name, byte[] bytes)
    {
        WriteTemporary(name, bytes);
        Finish(name);
    }

    /// <summary>Files that only make sense together: after a sudden end all of them are new, or none is.</summary>
    public void WriteTogether(params IEnumerable<(string name, string text)> files)
    {
        Recover();   // a locked file may have stopped the last write half-way
        foreach (var (name, text) in files)
            WriteTemporary(name, Plain.GetBytes(text));
        WriteText(Journal, string.Join('\n', files.Select(file => file.name)));   // from here on the new ones count
        Recover();
    }

    /// <summary>Call it before reading such files. What was written whole takes its place.</summary>
    public void Recover()
    {
        if (!Exists(Journal))
            return;
        foreach (string name in ReadText(Journal).Split('\n'))
            if (File.Exists(TemporaryPath(name)))
                Finish(name);
        Delete(Journal);
    }

    public void Copy(string from, string to)
    {
        File.Copy(PathOf(from), TemporaryPath(to), overwrite: true);
        Finish(to);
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

    /// <summary>On Windows, whoever looks at fresh files, such as a virus scanner, holds them for a moment.</summary>
    void Finish(string name)
    {
        const int Tries = 10, Milliseconds = 20;
        for (int i = 1; ; i++)
            try
            {
                File.Move(TemporaryPath(name), PathOf(name), overwrite: true);
                return;
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && i < Tries && error is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(Milliseconds);
            }
    }
}
