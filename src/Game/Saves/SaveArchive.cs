using System.IO.Compression;
using System.Text;

namespace Pell2;

/// <summary>
/// All profiles in one box: for another computer, to keep, or for a report. A box that comes back is looked through before anything
/// changes, since it may have been anywhere.
/// </summary>
public static class SaveArchive
{
    const string IndexName = "saveProfile.data", ClickerName = "minigameSave", SealEnding = "Hash.data";

    /// <summary>What a box took the place of, until the new saves have been played.</summary>
    const string ReplacedName = "replaced.zip";

    /// <summary>In the order in which they lie in the box.</summary>
    static readonly string[] pairs = ["savedGameV2", "savedGamePerV2", "profile_2/savedGameV2", "profile_3/savedGameV2", ClickerName];
    static readonly string[] files = [IndexName, .. pairs.SelectMany(name => (string[])[name + ".data", name + SealEnding])];

    static DataFolder Folder => DataFolder.Current;

    public static bool IsAnythingSaved => pairs.Any(name => Folder.Exists(name + ".data"));

    // ---- Packing ----

    /// <param name="withSeals">Only a box with seals can be brought back.</param>
    /// <param name="note">Stands in the box, and can be read without opening it.</param>
    public static byte[] Pack(bool withSeals = true, bool withClicker = true, string note = "")
    {
        Folder.Recover();
        using var packed = new MemoryStream();
        using (var box = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        {
            box.Comment = note;
            foreach (string file in files)
            {
                string pair = file.Replace(SealEnding, "").Replace(".data", "");
                if (!withClicker && pair == ClickerName || !withSeals && file.EndsWith(SealEnding))
                    continue;
                string? sound = withSeals && file != IndexName ? FindSound(pair) : pair;
                string source = sound + file[pair.Length..];
                if (sound == null || !Folder.Exists(source))
                    continue;
                using Stream entry = box.CreateEntry(file).Open();
                entry.Write(Folder.ReadBytes(source));
            }
        }
        return packed.ToArray();
    }

    /// <summary>Where nothing of a save is whole any more, the box that this one replaces may hold the last good copy. It moves on.</summary>
    public static byte[] KeepWhatIsLost(byte[] box, string replacedBox)
    {
        if (!File.Exists(replacedBox))
            return box;
        using var packed = new MemoryStream();
        packed.Write(box);
        try
        {
            using ZipArchive before = ZipFile.OpenRead(replacedBox);
            using var now = new ZipArchive(packed, ZipArchiveMode.Update, leaveOpen: true);
            foreach (ZipArchiveEntry kept in before.Entries.Where(entry => files.Contains(entry.FullName) && now.GetEntry(entry.FullName) == null))
            {
                using Stream from = kept.Open(), to = now.CreateEntry(kept.FullName).Open();
                from.CopyTo(to);
            }
        }
        catch (InvalidDataException)
        {
            return box;   // that one was damaged, too
        }
        return packed.ToArray();
    }

    /// <summary>A damaged save would make the whole box useless: its newest backup that is whole takes its place.</summary>
    static string? FindSound(string pair) => new[] { pair, pair + "Backup1", pair + "Backup2" }.FirstOrDefault(IsSealed);

    static bool IsSealed(string name) => Folder.Exists(name + ".data") && Folder.Exists(name + SealEnding)
        && Folder.ReadText(name + SealEnding) == GetSeal(name, Folder.ReadText(name + ".data"));

    static string GetSeal(string name, string text) => name == ClickerName ? MinigameClicker.SaveManager.GetHash(text) : SaveText.GetHash(text);

    // ---- Bringing back ----

    /// <summary>A box from another folder. One that is far too large isn't even read.</summary>
    public static byte[] Read(string path) => new FileInfo(path).Length > SaveText.MostBytes ? throw SaveText.TooLarge : File.ReadAllBytes(path);

    /// <summary>Everything in the box takes its place, or nothing does and the reason is thrown. What it doesn't hold stays as it is.</summary>
    public static void Restore(byte[] box)
    {
        Dictionary<string, string> unpacked = Unpack(box);
        Check(unpacked);
        if (!Folder.Exists(ReplacedName))   // else nobody has played since the last time, and that box counts
            Folder.WriteBytes(ReplacedName, Pack());
        Folder.WriteTogether(unpacked.Select(file => (file.Key, file.Value)));
        CloudSaveManager.KeepCopy();
    }

    static Dictionary<string, string> Unpack(byte[] box)
    {
        var unpacked = new Dictionary<string, string>();
        using var archive = new ZipArchive(new MemoryStream(box), ZipArchiveMode.Read);
        long left = SaveText.MostBytes;
        foreach (ZipArchiveEntry entry in archive.Entries)
        {
            if (!files.Contains(entry.FullName))
                throw new InvalidDataException("The box holds something that is no save.");
            using Stream content = entry.Open();
            byte[] bytes = ReadAtMost(content, left);
            left -= bytes.Length;
            if (!unpacked.TryAdd(entry.FullName, Encoding.UTF8.GetString(bytes)))
                throw new InvalidDataException("The box holds a save twice.");
        }
        return unpacked;
    }

    /// <summary>What an entry says about its size may be a lie.</summary>
    static byte[] ReadAtMost(Stream content, long most)
    {
        using var read = new MemoryStream();
        var buffer = new byte[81920];
        for (int count = content.Read(buffer); count > 0; count = content.Read(buffer))
        {
            read.Write(buffer, 0, count);
            if (read.Length > most)
                throw SaveText.TooLarge;
        }
        return read.ToArray();
    }

    static void Check(Dictionary<string, string> unpacked)
    {
        if (!pairs.Any(name => unpacked.ContainsKey(name + ".data")))
            throw new InvalidDataException("The box is empty.");
        try
        {
            if (unpacked.TryGetValue(IndexName, out string? index))
                SaveText.FromJson<SaveFileProfiles>(index);
            foreach (string name in pairs)
                if (unpacked.GetValueOrDefault(name + ".data") is var text && text != null | unpacked.ContainsKey(name + SealEnding))
                    Check(name, text, unpacked.GetValueOrDefault(name + SealEnding));
        }
        catch (Exception error) when (error is not InvalidDataException)   // whatever a wrong save breaks, it breaks it here
        {
            throw new InvalidDataException("The box holds a save that can't be read.", error);
        }
    }

    static void Check(string name, string? text, string? seal)
    {
        if (text == null || seal != GetSeal(name, text))
            throw new InvalidDataException("The box holds a damaged save.");
        if (name == ClickerName)
            SaveText.FromJson<MinigameClicker.SaveData>(text);
        else if (name.EndsWith("savedGameV2"))
            SaveManager.Open(text);
        else
            SaveText.FromJson<SaveFilePermanent>(SaveText.Decompress(text));
    }

    // ---- After it ----

    /// <summary>A game has begun from what was brought back.</summary>
    public static void ForgetReplaced()
    {
        if (Folder.Exists(ReplacedName))
            Folder.Delete(ReplacedName);
    }

    /// <summary>What was brought back can't be played: all is as it was before. False if nothing was brought back.</summary>
    public static bool TakeBack()
    {
        if (!Folder.Exists(ReplacedName))
            return false;
        Dictionary<string, string> replaced = Unpack(Folder.ReadBytes(ReplacedName));
        Folder.WriteTogether(replaced.Select(file => (file.Key, file.Value)));
        foreach (string file in files.Where(file => !replaced.ContainsKey(file) && Folder.Exists(file)))
            Folder.Delete(file);
        Folder.Delete(ReplacedName);
        return true;
    }
}
