using System.Globalization;
using System.IO.Compression;

namespace Pell2;

/// <summary>A file in the folder of copies. Its stamp contains the computer and the time.</summary>
public sealed record SavedCopy(string path, string stamp, bool isNewest)
{
    public DateTime when =>
        DateTime.TryParse(stamp[(stamp.IndexOf(' ') + 1)..], CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out DateTime utc)
            ? utc.ToLocalTime() : File.GetLastWriteTime(path);
}

/// <summary>
/// The folder for backup copies of the saves, which other computers may share. A copy that this game may not replace is renamed instead. File access
/// may be slow, so all methods have to run in the background.
/// </summary>
public static class CopiesFolder
{
    const string Name = "Varnholt saves", Newest = Name + ".zip", Temporary = Name + ".new";

    /// <summary>Matches renamed copies only, not other files that the player put there.</summary>
    const string SetAsidePattern = Name + " ????-??-?? ??.??.??.zip";
    const int MaxSetAside = 3;

    /// <summary>Identifies a copy by computer and time.</summary>
    public static string NewStamp => string.Create(CultureInfo.InvariantCulture, $"{Device.Id[..5]} {Clock.UtcNow:O}");

    /// <param name="replaceableStamps">Stamps of copies that may be replaced.</param>
    public static void Put(string folder, byte[] archive, params string[] replaceableStamps)
    {
        string newest = Path.Combine(folder, Newest), temporary = Path.Combine(folder, Temporary);
        SavedCopy? existing = Read(newest);
        bool isForeign = existing != null && !replaceableStamps.Contains(existing.stamp);
        File.WriteAllBytes(temporary,
            existing == null || isForeign ? archive : SaveArchive.KeepNewestCopies(archive, File.ReadAllBytes(newest)));
        if (isForeign)
        {
            File.Move(newest,
                Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{Name} {existing!.when:yyyy-MM-dd HH.mm.ss}.zip")),
                overwrite: true);
            foreach (string old in FindSetAside(folder).Skip(MaxSetAside))
                File.Delete(old);
        }
        DataFolder.Replace(temporary, newest);
    }

    /// <summary>The newest copy, if there is one, and then those that were set aside.</summary>
    public static List<SavedCopy> Find(string folder) =>
        [.. FindSetAside(folder).Prepend(Path.Combine(folder, Newest)).Select(Read).OfType<SavedCopy>()];

    /// <summary>Newest first, as the names contain the date.</summary>
    static IEnumerable<string> FindSetAside(string folder) =>
        Directory.EnumerateFiles(folder, SetAsidePattern).OrderDescending(StringComparer.Ordinal).ToList();

    static SavedCopy? Read(string path)
    {
        if (!File.Exists(path))
            return null;
        bool isNewest = Path.GetFileName(path) == Newest;
        try
        {
            using ZipArchive archive = ZipFile.OpenRead(path);
            return new(path, archive.Comment, isNewest);
        }
        catch (InvalidDataException)
        {
            return new(path, "", isNewest);   // incomplete or not written by the game: keep it, too
        }
    }
}
