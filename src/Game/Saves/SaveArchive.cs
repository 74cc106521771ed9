using System.IO.Compression;
using System.Text;

namespace Pell2;

/// <summary>Packs all profiles into one zip file, for backups, other computers and bug reports. A file is checked before it is restored.</summary>
public static class SaveArchive
{
    const string IndexName = "saveProfile.data", ClickerName = "minigameSave", HashEnding = "Hash.data";

    /// <summary>The saves that were replaced by the last restore, kept until a game has started from the new ones.</summary>
    const string UndoName = "replaced.zip";

    /// <summary>Comment of files in the archive that come from a backup, because the save itself is damaged.</summary>
    const string FromBackup = "from a backup";

    /// <summary>In the order of the zip file.</summary>
    static readonly string[] saveNames = ["savedGameV2", "savedGamePerV2", "profile_2/savedGameV2", "profile_3/savedGameV2", ClickerName];
    static readonly string[] fileNames = [IndexName, .. saveNames.SelectMany(name => (string[])[name + ".data", name + HashEnding])];

    static DataFolder Folder => DataFolder.Current;

    public static bool IsAnythingSaved => saveNames.Any(name => Folder.Exists(name + ".data"));

    // ---- Packing ----

    /// <param name="withHashes">Include the hashes, without which the file can't be restored.</param>
    /// <param name="opensGames">
    /// Also check that each game can be opened, which is too slow while playing. A game saved by a newer version may have a valid hash only.
    /// </param>
    /// <param name="note">Comment of the zip file, which can be read without unpacking it.</param>
    public static byte[] Pack(bool withHashes = true, bool withClicker = true, bool opensGames = false, string note = "")
    {
        Folder.Recover();
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        {
            archive.Comment = note;
            foreach (string file in fileNames)
            {
                string saveName = file.Replace(HashEnding, "").Replace(".data", "");
                if (!withClicker && saveName == ClickerName || !withHashes && file.EndsWith(HashEnding))
                    continue;
                string? intactName = withHashes && file != IndexName ? FindIntact(saveName, opensGames) : saveName;
                string source = intactName + file[saveName.Length..];
                if (intactName == null || !Folder.Exists(source))
                    continue;
                ZipArchiveEntry entry = archive.CreateEntry(file);
                if (Folder.LastWriteUtc(intactName + ".data").ToLocalTime() is { Year: >= 1980 and < 2108 } savedAt)   // range of zip files
                    entry.LastWriteTime = savedAt;
                entry.Comment = intactName == saveName ? "" : FromBackup;
                using Stream content = entry.Open();
                content.Write(withHashes && file == IndexName   // rebuilt if it is damaged, as it has no backup
                    ? Encoding.UTF8.GetBytes(SaveText.ToJson(SaveManager.GetSaveProfiles())) : Folder.ReadBytes(source));
            }
        }
        return packed.ToArray();
    }

    /// <summary>Where a save is damaged, the previous archive may contain the newest intact copy. It is taken over into the new one.</summary>
    public static byte[] KeepNewestCopies(byte[] newFile, string previousPath)
    {
        if (!File.Exists(previousPath))
            return newFile;
        using var packed = new MemoryStream();
        packed.Write(newFile);
        try
        {
            using ZipArchive previousArchive = ZipFile.OpenRead(previousPath);
            using var newArchive = new ZipArchive(packed, ZipArchiveMode.Update, leaveOpen: true);
            foreach (string name in saveNames.Append(IndexName.Replace(".data", "")).Where(name => IsNewerInPrevious(name + ".data")))
                foreach (string file in (string[])[name + ".data", name + HashEnding])   // a save and its hash belong together
                    if (previousArchive.GetEntry(file) is { } previous)
                    {
                        newArchive.GetEntry(file)?.Delete();
                        ZipArchiveEntry copy = newArchive.CreateEntry(file);
                        copy.LastWriteTime = previous.LastWriteTime;
                        using Stream from = previous.Open(), to = copy.Open();
                        from.CopyTo(to);
                    }

            bool IsNewerInPrevious(string file) => previousArchive.GetEntry(file) is { } previous
                && (newArchive.GetEntry(file) is not { } current || current.Comment == FromBackup && current.LastWriteTime < previous.LastWriteTime);
        }
        catch (InvalidDataException)
        {
            return newFile;   // the previous archive is damaged
        }
        return packed.ToArray();
    }

    /// <summary>Games that only the previous archive contains, because new ones were started in their profiles.</summary>
    public static List<SaveFile> FindReplacedGames(byte[] newFile, string previousPath)
    {
        if (!File.Exists(previousPath))
            return [];
        try
        {
            HashSet<DateTime> currentStarts = [.. ReadGames(newFile).Select(ReadStart)];
            return [.. ReadGames(Read(previousPath)).Where(game => !currentStarts.Contains(ReadStart(game))).Select(SaveManager.Open)];
        }
        catch (Exception error) when (error is not (IOException or UnauthorizedAccessException))
        {
            return [];   // nothing can be restored from a damaged archive
        }

        static IEnumerable<string> ReadGames(byte[] zipFile) =>
            from file in Unpack(zipFile) where file.Key.EndsWith("savedGameV2.data") select file.Value;
        static DateTime ReadStart(string game) => SaveText.FromJson<GameStart>(SaveText.Decompress(game)).firstProfileStart;
    }

    /// <summary>The part of a <see cref="SaveFile"/> that identifies the game. Reading only this is much faster.</summary>
    sealed class GameStart
    {
        public DateTime firstProfileStart;
    }

    /// <summary>The save or its newest intact backup, because one damaged save makes the whole zip file unusable.</summary>
    static string? FindIntact(string saveName, bool opensGames) => new[] { saveName, saveName + "Backup1", saveName + "Backup2" }
        .FirstOrDefault(name => HasValidHash(name) && (!opensGames || CanBeOpened(saveName, Folder.ReadText(name + ".data"))));

    static bool CanBeOpened(string saveName, string text)
    {
        try
        {
            Check(saveName, text, GetHash(saveName, text));
            return true;
        }
        catch (Exception)   // a malformed save can cause any exception
        {
            return false;
        }
    }

    static bool HasValidHash(string name) => Folder.Exists(name + ".data") && Folder.Exists(name + HashEnding)
        && Folder.ReadText(name + HashEnding) == GetHash(name, Folder.ReadText(name + ".data"));

    static string GetHash(string name, string text) => name == ClickerName ? MinigameClicker.SaveManager.GetHash(text) : SaveText.GetHash(text);

    // ---- Restoring ----

    /// <summary>Reads a zip file from any folder. Throws if it is far too large.</summary>
    public static byte[] Read(string path) => new FileInfo(path).Length > SaveText.MaxBytes ? throw SaveText.TooLarge : File.ReadAllBytes(path);

    /// <summary>Restores all saves in the file, or throws and changes nothing. Saves that it doesn't contain stay as they are.</summary>
    public static void Restore(byte[] zipFile)
    {
        Dictionary<string, string> unpacked = Unpack(zipFile);
        Check(unpacked);
        if (!Folder.Exists(UndoName))   // an existing file is kept: no game has started since the previous restore
            Folder.WriteBytes(UndoName, Pack());
        Folder.WriteTogether(unpacked.Select(file => (file.Key, file.Value)));
        CloudSaveManager.ProtectExistingCopy();
    }

    static Dictionary<string, string> Unpack(byte[] zipFile)
    {
        var unpacked = new Dictionary<string, string>();
        using var archive = new ZipArchive(new MemoryStream(zipFile), ZipArchiveMode.Read);
        long remaining = SaveText.MaxBytes;
        foreach (ZipArchiveEntry entry in archive.Entries)
        {
            if (!fileNames.Contains(entry.FullName))
                throw new InvalidDataException("The archive contains a file that isn't a save.");
            using Stream content = entry.Open();
            byte[] bytes = ReadAtMost(content, remaining);
            remaining -= bytes.Length;
            if (!unpacked.TryAdd(entry.FullName, Encoding.UTF8.GetString(bytes)))
                throw new InvalidDataException("The archive contains the same save twice.");
        }
        return unpacked;
    }

    /// <summary>Limits the bytes that are read, because the size in the entry's header may be forged.</summary>
    static byte[] ReadAtMost(Stream content, long maxBytes)
    {
        using var result = new MemoryStream();
        var buffer = new byte[81920];
        for (int count = content.Read(buffer); count > 0; count = content.Read(buffer))
        {
            result.Write(buffer, 0, count);
            if (result.Length > maxBytes)
                throw SaveText.TooLarge;
        }
        return result.ToArray();
    }

    static void Check(Dictionary<string, string> unpacked)
    {
        if (!saveNames.Any(name => unpacked.ContainsKey(name + ".data")))
            throw new InvalidDataException("The archive contains no save.");
        try
        {
            if (unpacked.TryGetValue(IndexName, out string? index))
                SaveText.FromJson<SaveFileProfiles>(index);
            foreach (string name in saveNames)
            {
                string? text = unpacked.GetValueOrDefault(name + ".data"), hash = unpacked.GetValueOrDefault(name + HashEnding);
                if (text != null || hash != null)
                    Check(name, text, hash);
            }
        }
        catch (Exception error) when (error is not InvalidDataException)   // a malformed save can cause any exception
        {
            throw new InvalidDataException("The archive contains a save that can't be read.", error);
        }
    }

    static void Check(string name, string? text, string? hash)
    {
        if (text == null || hash != GetHash(name, text))
            throw new InvalidDataException("The archive contains a damaged save.");
        if (name == ClickerName)
            SaveText.FromJson<MinigameClicker.SaveData>(text);
        else if (name.EndsWith("savedGameV2"))
            SaveManager.Open(text);
        else
            SaveText.FromJson<SaveFilePermanent>(SaveText.Decompress(text));
    }

    // ---- After restoring ----

    /// <summary>Called when a game has started, which makes the last restore final.</summary>
    public static void DiscardUndo()
    {
        if (Folder.Exists(UndoName))
            Folder.Delete(UndoName);
    }

    /// <summary>Undoes the last restore because its saves can't be played. False if there is nothing to undo.</summary>
    public static bool UndoRestore()
    {
        if (!Folder.Exists(UndoName))
            return false;
        Dictionary<string, string> replaced = Unpack(Folder.ReadBytes(UndoName));
        Folder.WriteTogether(replaced.Select(file => (file.Key, file.Value)));
        foreach (string file in fileNames.Where(file => !replaced.ContainsKey(file) && Folder.Exists(file)))
            Folder.Delete(file);
        Folder.Delete(UndoName);
        return true;
    }
}
