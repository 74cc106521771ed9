using System.Text;

namespace Engine;

/// <summary>
/// The one folder that holds what players keep: saves and settings. A write is all or nothing: it goes to a temporary file first,
/// so that a crash at any moment leaves the old file or the new one.
/// </summary>
public sealed class DataFolder(string root)
{
    static readonly UTF8Encoding Plain = new(encoderShouldEmitUTF8Identifier: false);

    public static DataFolder Current { get; set; } = new(Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Varnholt"));

    public string Root => root;

    public string PathOf(string name) => Path.Combine(root, name.TrimStart('/'));
    public bool Exists(string name) => File.Exists(PathOf(name));
    public string ReadText(string name) => File.ReadAllText(PathOf(name), Plain);
    public DateTime LastWriteUtc(string name) => File.GetLastWriteTimeUtc(PathOf(name));
    public void Delete(string name) => File.Delete(PathOf(name));

    public void WriteText(string name, string text)
    {
        WriteTemporary(name, text);
        Finish(name);
    }

    /// <summary>
    /// Two files that belong together; the seal is made from the data. Should the program end between the two,
    /// <see cref="Recover"/> finishes or undoes it.
    /// </summary>
    public void WritePair(string dataName, string data, string sealName, Func<string, string> sealOf)
    {
        Recover(dataName, sealName, sealOf);   // a locked file may have stopped the last write half-way
        WriteTemporary(dataName, data);
        WriteTemporary(sealName, sealOf(data));
        Finish(sealName);
        Finish(dataName);
    }

    /// <summary>Call it before reading a pair. New data that already has its seal takes its place; anything less goes.</summary>
    public void Recover(string dataName, string sealName, Func<string, string> sealOf)
    {
        string newData = TemporaryPath(dataName), newSeal = TemporaryPath(sealName);
        if (File.Exists(newData) && Exists(sealName) && ReadText(sealName) == sealOf(File.ReadAllText(newData, Plain)))
            Finish(dataName);
        foreach (string left in (string[])[newData, newSeal])
            if (File.Exists(left))
                File.Delete(left);
    }

    public void Copy(string from, string to)
    {
        File.Copy(PathOf(from), TemporaryPath(to), overwrite: true);
        Finish(to);
    }

    string TemporaryPath(string name) => PathOf(name) + ".new";

    void WriteTemporary(string name, string text)
    {
        string path = TemporaryPath(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new FileStream(path, FileMode.Create, FileAccess.Write);
        file.Write(Plain.GetBytes(text));
        file.Flush(flushToDisk: true);
    }

    void Finish(string name) => File.Move(TemporaryPath(name), PathOf(name), overwrite: true);
}
