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
/// The folder of copies, which other computers may share. Unknown copies are renamed before they would be replaced. File access may be slow, so all
/// methods have to run in the background.
/// </summary>
public static class CopiesFolder
{
    const string Name = "Varnholt saves", Newest = Name + ".zip", Temporary = Name + ".new";

    /// <summary>Matches renamed copies only, not other files that the player put there.</summary>
    const string SetAsideOnes = Name + " ????-??-?? ??.??.??.zip";
    const int MostSetAside = 3;

    /// <summary>Identifies a copy by computer and time.</summary>
    public static string NewStamp => string.Create(CultureInfo.InvariantCulture, $"{Device.Id[..5]} {Clock.UtcNow:O}");

    /// <param name="known">Stamps of copies that may be replaced.</param>
    public static void Put(string folder, byte[] box, params string[] known)
    {
        string newest = Path.Combine(folder, Newest), temporary = Path.Combine(folder, Temporary);
        SavedCopy? there = Read(newest);
        bool isForeign = there != null && !known.Contains(there.stamp);
        File.WriteAllBytes(temporary, isForeign ? box : SaveArchive.CarryOverMissing(box, newest));
        if (isForeign)
        {
            File.Move(newest,
                Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{Name} {there!.when:yyyy-MM-dd HH.mm.ss}.zip")), overwrite: true);
            foreach (string old in SetAside(folder).Skip(MostSetAside))
                File.Delete(old);
        }
        File.Move(temporary, newest, overwrite: true);
    }

    /// <summary>The newest copy, if there is one, and then those that were set aside.</summary>
    public static List<SavedCopy> Find(string folder) =>
        [.. SetAside(folder).Prepend(Path.Combine(folder, Newest)).Select(Read).OfType<SavedCopy>()];

    /// <summary>Newest first, as the names contain the date.</summary>
    static IEnumerable<string> SetAside(string folder) =>
        Directory.EnumerateFiles(folder, SetAsideOnes).OrderDescending(StringComparer.Ordinal).ToList();

    static SavedCopy? Read(string path)
    {
        if (!File.Exists(path))
            return null;
        bool isNewest = Path.GetFileName(path) == Newest;
        try
        {
            using ZipArchive box = ZipFile.OpenRead(path);
            return new(path, box.Comment, isNewest);
        }
        catch (InvalidDataException)
        {
            return new(path, "", isNewest);   // incomplete or not written by the game: keep it, too
        }
    }
}
