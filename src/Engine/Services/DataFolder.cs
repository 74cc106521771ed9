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
    /// Two files that belong together. Should the program end between the two, <see cref="Recover"/> finishes or undoes it.
    /// </summary>
    public void WritePair(string dataName, string data, string sealName, string seal)
    {
        WriteTemporary(dataName, data);
        WriteTemporary(sealName, seal);
        Finish(sealName);
        Finish(dataName);
    }

    /// <summary>Call it before reading a pair: <paramref name="sealOf"/> tells whether the new data already has its seal.</summary>
    public void Recover(string dataName, string sealName, Func<string, string> sealOf)
    {
        string temporary = TemporaryPath(dataName);
        if (File.Exists(temporary))
        {
            if (Exists(sealName) && ReadText(sealName) == sealOf(File.ReadAllText(temporary, Plain)))
                Finish(dataName);
            else
                File.Delete(temporary);
        }
        File.Delete(TemporaryPath(sealName));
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
