using System.Globalization;
using System.IO.Compression;

namespace Pell2;

/// <summary>One box in the folder of copies: who wrote it and when.</summary>
public sealed record SavedCopy(string path, string stamp, bool isNewest)
{
    public DateTime when => DateTime.TryParse(stamp[(stamp.IndexOf(' ') + 1)..], CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out DateTime utc)
        ? utc.ToLocalTime() : File.GetLastWriteTime(path);
}

/// <summary>
/// A folder that another computer may see as well, and write into. Whatever lies there and isn't known is set aside before it's replaced.
/// All of this may take long, so it never runs where the game does.
/// </summary>
public static class CopiesFolder
{
    const string Name = "Varnholt saves", Newest = Name + ".zip", Temporary = Name + ".new";

    /// <summary>Only what was set aside here counts, and not what somebody has put beside it.</summary>
    const string SetAsideOnes = Name + " ????-??-?? ??.??.??.zip";
    const int MostSetAside = 3;

    /// <summary>Tells the copies of two computers apart, and one copy from the next.</summary>
    public static string NewStamp => string.Create(CultureInfo.InvariantCulture, $"{Device.Id[..5]} {Clock.UtcNow:O}");

    /// <param name="known">The stamps of copies that may be replaced.</param>
    public static void Put(string folder, byte[] box, params string[] known)
    {
        string newest = Path.Combine(folder, Newest), temporary = Path.Combine(folder, Temporary);
        SavedCopy? there = Read(newest);
        bool isForeign = there != null && !known.Contains(there.stamp);
        File.WriteAllBytes(temporary, isForeign ? box : SaveArchive.KeepWhatIsLost(box, newest));
        if (isForeign)
        {
            File.Move(newest, Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{Name} {there!.when:yyyy-MM-dd HH.mm.ss}.zip")), overwrite: true);
            foreach (string old in SetAside(folder).Skip(MostSetAside))
                File.Delete(old);
        }
        File.Move(temporary, newest, overwrite: true);
    }

    /// <summary>The newest copy, if there is one, and then those that were set aside.</summary>
    public static List<SavedCopy> Find(string folder) =>
        [.. SetAside(folder).Prepend(Path.Combine(folder, Newest)).Select(Read).OfType<SavedCopy>()];

    /// <summary>Newest first: their names are dates.</summary>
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
            return new(path, "", isNewest);   // half there, or none of ours: not to be lost either
        }
    }
}
