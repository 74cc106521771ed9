using System.IO.Compression;
using System.Text;

namespace Pell2;

/// <summary>Packs all saves into one zip file, for backups, other computers and bug reports. Each of them is restored on its own.</summary>
public static class SaveArchive
{
    const string IndexName = "saveProfile.data", HashEnding = "Hash.data";

    /// <summary>Saves that belong to all profiles: gems and purchases, and the clicker game.</summary>
    const string SharedName = "savedGamePerV2", ClickerName = "minigameSave";

    /// <summary>The saves that were replaced by the last restore, kept until a game has started from the new ones.</summary>
    const string UndoName = "replaced.zip";

    /// <summary>Comment of files in the archive that come from a backup, because the save itself is damaged.</summary>
    const string FromBackup = "from a backup";

    /// <summary>The games of profiles 1 to 3.</summary>
    static readonly string[] gameNames = ["savedGameV2", "profile_2/savedGameV2", "profile_3/savedGameV2"];

    /// <summary>In the order of the zip file.</summary>
    static readonly string[] saveNames = [gameNames[0], SharedName, gameNames[1], gameNames[2], ClickerName];
    static readonly string[] fileNames = [IndexName, .. saveNames.SelectMany(FilesOf)];

    static string[] FilesOf(string save) => [save + ".data", save + HashEnding];

    static DataFolder Folder => DataFolder.Current;

    public static bool IsAnythingSaved => saveNames.Any(save => Folder.Exists(save + ".data"));

    // ---- Packing ----

    /// <param name="withHashes">Include the hashes, without which the saves can't be restored. Damaged saves are replaced by their backups.</param>
    /// <param name="note">Comment of the zip file, which can be read without unpacking it.</param>
    public static byte[] Pack(bool withHashes = true, bool withClicker = true, string note = "")
    {
        Folder.Recover();
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        {
            archive.Comment = note;
            AddFile(IndexName, IndexName);
            foreach (string save in saveNames.Where(save => withClicker || save != ClickerName))
            {
                string source = withHashes ? FindIntact(save) : save;
                AddFile(save + ".data", source + ".data");
                if (withHashes)
                    AddFile(save + HashEnding, source + HashEnding);
            }

            void AddFile(string name, string source)
            {
                if (Folder.Exists(source))
                    Add(archive, name, Folder.ReadBytes(source), Folder.LastWriteUtc(source).ToLocalTime(), source == name ? "" : FromBackup);
            }
        }
        return packed.ToArray();
    }

    /// <summary>The save or its newest intact backup. If all are damaged, the save.</summary>
    static string FindIntact(string save) =>
        new[] { save, save + "Backup1", save + "Backup2" }.FirstOrDefault(copy => IsIntact(copy, Folder.TryReadText)) ?? save;

    static void Add(ZipArchive archive, string file, byte[] content, DateTimeOffset savedAt, string comment = "")
    {
        ZipArchiveEntry entry = archive.CreateEntry(file);
        entry.Comment = comment;
        if (savedAt.Year is >= 1980 and < 2108)   // range of zip files
            entry.LastWriteTime = savedAt;
        using Stream stream = entry.Open();
        stream.Write(content);
    }

    /// <summary>Where a save is damaged or missing, the newest intact copy may be in the previous archive. It is then taken over.</summary>
    public static byte[] KeepNewestCopies(byte[] newFile, byte[] previousFile)
    {
        Dictionary<string, string> current = Unpack(newFile), previous = UnpackPrevious(previousFile);
        if (previous.Count == 0)
            return newFile;
        using var packed = new MemoryStream();
        packed.Write(newFile);
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Update, leaveOpen: true))
        {
            using var previousArchive = new ZipArchive(new MemoryStream(previousFile));
            foreach (string file in saveNames.Where(IsNewestInPrevious).SelectMany(FilesOf))
            {
                archive.GetEntry(file)?.Delete();
                Add(archive, file, Encoding.UTF8.GetBytes(previous[file]), previousArchive.GetEntry(file)!.LastWriteTime);
            }

            bool IsNewestInPrevious(string save) => IsIntact(save, previous.GetValueOrDefault)
                && (!IsIntact(save, current.GetValueOrDefault) || archive.GetEntry(save + ".data") is { Comment: FromBackup } backup
                    && backup.LastWriteTime < previousArchive.GetEntry(save + ".data")!.LastWriteTime);
        }
        return packed.ToArray();
    }

    /// <summary>
    /// Games that only the previous archive can restore, for example because new ones were started in their profiles. Null stands for a game that
    /// this version can't open.
    /// </summary>
    public static List<SaveFile?> FindReplacedGames(byte[] newFile, byte[] previousFile)
    {
        List<ArchivedGame> current = ReadGames(Unpack(newFile));
        return [.. ReadGames(UnpackPrevious(previousFile)).Where(game => !current.Exists(game.IsSameAs)).Select(game => game.Save)];
    }

    /// <param name="Id">Time of the start. If even that can't be read, the whole text.</param>
    /// <param name="Save">Null if this version can't open it.</param>
    sealed record ArchivedGame(string Id, SaveFile? Save)
    {
        public bool IsSameAs(ArchivedGame other) => Id == other.Id && (Save == null) == (other.Save == null);
    }

    static List<ArchivedGame> ReadGames(Dictionary<string, string> files) =>
        [.. from save in gameNames
            where IsIntact(save, files.GetValueOrDefault)
            let text = files[save + ".data"]
            let start = Try(() => SaveText.FromJson<GameStart>(SaveText.Decompress(text)))?.firstProfileStart
            select new ArchivedGame(start?.ToString("O") ?? text, (SaveFile?)Open(save, files))];

    /// <summary>The part of a <see cref="SaveFile"/> that identifies the game, even if the rest can't be opened.</summary>
    sealed class GameStart
    {
        public DateTime firstProfileStart;
    }

    // ---- Unpacking ----

    /// <summary>Reads a zip file from any folder. Throws if it is far too large.</summary>
    public static byte[] Read(string path) => new FileInfo(path).Length > SaveText.MaxBytes ? throw SaveText.TooLarge : File.ReadAllBytes(path);

    /// <summary>The saves by file name. Other files are ignored, and damaged ones are empty.</summary>
    static Dictionary<string, string> Unpack(byte[] zipFile)
    {
        using var archive = new ZipArchive(new MemoryStream(zipFile), ZipArchiveMode.Read);
        return fileNames.Select(archive.GetEntry).OfType<ZipArchiveEntry>().ToDictionary(entry => entry.FullName, entry => Try(() =>
        {
            using Stream content = entry.Open();
            return SaveText.ReadToEnd(content);
        }) ?? "");
    }

    /// <summary>Empty if there is no previous archive, or if it is damaged.</summary>
    static Dictionary<string, string> UnpackPrevious(byte[] zipFile) => Try(() => Unpack(zipFile)) ?? [];

    /// <summary>True also for saves of newer versions, which this version may be unable to open.</summary>
    static bool IsIntact(string save, Func<string, string?> read) => read(save + ".data") is { } text
        && read(save + HashEnding) == (save.StartsWith(ClickerName) ? MinigameClicker.SaveManager.GetHash(text) : SaveText.GetHash(text));

    /// <summary>Null if the save is damaged or can't be opened.</summary>
    static object? Open(string save, Dictionary<string, string> files)
    {
        string text = files.GetValueOrDefault(save + ".data", "");
        return !IsIntact(save, files.GetValueOrDefault) ? null : Try<object>(() => save switch
        {
            ClickerName => MinigameClicker.SaveManager.Open(text),
            SharedName  => SaveText.FromJson<SaveFilePermanent>(SaveText.Decompress(text)),
            _           => SaveManager.Open(text),
        });
    }

    /// <summary>Null if reading fails, because a malformed save can cause any exception.</summary>
    static T? Try<T>(Func<T> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception)
        {
            return null;
        }
    }

    // ---- Restoring ----

    /// <summary>
    /// Restores each save that can be opened. The others stay as they are on this computer, and their names are returned for the player. Throws and
    /// changes nothing if there is no game to restore.
    /// </summary>
    public static List<string> Restore(byte[] zipFile)
    {
        Dictionary<string, string> files = Unpack(zipFile);
        ILookup<bool, string> saves = saveNames.Where(save => files.ContainsKey(save + ".data")).ToLookup(save => Open(save, files) != null);
        if (saves[true].All(save => save == SharedName))   // gems alone wouldn't match the games on this computer
            throw new InvalidDataException("The archive contains no game that can be opened.");
        if (!Folder.Exists(UndoName))   // an existing file is kept: no game has started since the previous restore
            Folder.WriteBytes(UndoName, Pack());
        Folder.WriteTogether(saves[true].SelectMany(FilesOf).Select(file => (file, files[file])));
        UpdateProfiles(files.GetValueOrDefault(IndexName, ""), [.. saves[true].Select(ProfileOf).Where(profile => profile > 0)]);
        CloudSaveManager.ProtectExistingCopy();
        return [.. saves[false].Select(Describe)];
    }

    /// <summary>Takes over the dates of the restored games, and the selected profile if it is one of them.</summary>
    static void UpdateProfiles(string index, List<int> restoredProfiles)
    {
        SaveFileProfiles profiles = SaveManager.GetSaveProfiles(), archived = Try(() => SaveText.FromJson<SaveFileProfiles>(index)) ?? new();
        foreach (int profile in restoredProfiles)
            profiles.MarkPlayed(profile, archived.GetLastPlayed(profile));
        if (restoredProfiles.Count > 0)
            profiles.selectedProfileNumber =
                restoredProfiles.Contains(archived.selectedProfileNumber) ? archived.selectedProfileNumber : restoredProfiles[0];
        SaveManager.SetSaveProfiles(profiles);
    }

    /// <summary>0 for saves that belong to all profiles.</summary>
    static int ProfileOf(string save) => Array.IndexOf(gameNames, save) + 1;

    static string Describe(string save) => save switch
    {
        SharedName  => Texts.Get("UI/GEMS_AND_PURCHASES"),
        ClickerName => Texts.Get("UI/FEATURE_MINIGAME"),
        _           => Texts.Get("UI/PROFILE_X", ProfileOf(save)),
    };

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
