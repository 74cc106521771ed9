using Newtonsoft.Json;

namespace Pell2;

/// <summary>
/// Reads, checks and writes save files. The running game is only written to the profile from which it was loaded or in which it was started.
/// </summary>
public static partial class SaveManager
{
    public const string DamagedSave = "Load Error 8874", UnreadableSave = "Load Error 1522: ";

    const string GameName = "savedGameV2", PermanentName = "savedGamePerV2", IndexName = "saveProfile.data";
    const int Profiles = 3;   // the file format has a fourth, which no menu offers

    /// <summary>Size limit in bytes. The index is read often, and one from an unknown source may be huge.</summary>
    const int MaxIndexBytes = 1 << 16;

    static SaveFile? current;

    /// <summary>For a level that was started directly: it can be played, but is never written to disk.</summary>
    const int NoProfile = 0;

    static int currentProfile = NoProfile;

    static DataFolder Folder => DataFolder.Current;

    // ---- Paths ----

    /// <summary>Profile 1 is stored directly in the data folder, the others in subfolders.</summary>
    public static string GetProfilePath(int profileNumber) => profileNumber is 2 or 3 or 4 ? $"/profile_{profileNumber}" : "";

    static string SelectedFolder => GetProfilePath(GetSaveProfiles().selectedProfileNumber);
    static string CurrentFolder => GetProfilePath(currentProfile);

    // ---- Pairs of data and hash ----

    static (string name, string text)[] Pair(string folder, string name, string storedText) =>
        [($"{folder}/{name}.data", storedText), ($"{folder}/{name}Hash.data", SaveText.GetHash(storedText))];

    static bool HasValidHash(string folder, string name) =>
        SaveText.GetHash(Read($"{folder}/{name}.data")) == Read($"{folder}/{name}Hash.data");

    static string Read(string file) => Folder.SizeOf(file) > SaveText.MaxBytes ? throw SaveText.TooLarge : Folder.ReadText(file);

    static SaveFile ReadGame(string folder, string name = GameName)
    {
        Folder.Recover();
        return Open(Read($"{folder}/{name}.data"));
    }

    /// <summary>Parses and checks the content of a save file.</summary>
    public static SaveFile Open(string storedText)
    {
        SaveFile save = SaveText.FromJson<SaveFile>(SaveText.Decompress(storedText), withStatusEffects: true);
        SaveChecks.Repair(save);
        return save;
    }

    // ---- Profiles ----

    /// <summary>The list of profiles. If it is missing or damaged, it is rebuilt from the folders that contain saves.</summary>
    public static SaveFileProfiles GetSaveProfiles()
    {
        if (unwrittenProfiles is { } unwritten && unwritten.folder == Folder)
            return unwritten.profiles;
        try
        {
            if (Folder.Exists(IndexName) && Folder.SizeOf(IndexName) <= MaxIndexBytes && Folder.ReadText(IndexName) is { Length: > 0 } text)
            {
                var profiles = SaveText.FromJson<SaveFileProfiles>(text);
                profiles.selectedProfileNumber = Math.Clamp(profiles.selectedProfileNumber, 1, Profiles);
                return profiles;
            }
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning("The list of profiles can't be read. It is created again from the save files.");
        }

        var rebuiltProfiles = new SaveFileProfiles();
        DateTime latest = default;
        for (int profile = 1; profile <= Profiles; profile++)
            if (LastWrite(profile) is { } lastWrite)
            {
                rebuiltProfiles.MarkPlayed(profile, lastWrite);
                if (lastWrite > latest)
                    (rebuiltProfiles.selectedProfileNumber, latest) = (profile, lastWrite);
            }
        return rebuiltProfiles;
    }

    static DateTime? LastWrite(int profile) =>
        GetGameFiles(GetProfilePath(profile)).Select(file => (DateTime?)Folder.LastWriteUtc(file).ToLocalTime()).Max();

    /// <summary>Includes backups: a game without its main file is damaged, but not missing.</summary>
    static IEnumerable<string> GetGameFiles(string folder) => FilesOf(folder, GameName);

    static IEnumerable<string> FilesOf(string folder, string name) =>
        from backup in (string[])["", "Backup1", "Backup2"]
        from ending in (string[])[".data", "Hash.data"]
        let file = $"{folder}/{name}{backup}{ending}"
        where Folder.Exists(file)
        select file;

    /// <summary>
    /// The list of profiles, if it couldn't be written. Saves work without it, but the selected profile is forgotten when the program ends.
    /// </summary>
    static (DataFolder folder, SaveFileProfiles profiles)? unwrittenProfiles;

    public static void SetSaveProfiles(SaveFileProfiles profiles)
    {
        try
        {
            Folder.WriteText(IndexName, SaveText.ToJson(profiles));
            unwrittenProfiles = null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            unwrittenProfiles = (Folder, profiles);
            Log.Warning($"The list of profiles can't be saved: {error.Message}");
        }
    }

    /// <summary>Null if the profile is unused. Saves that are missing in the list use the date of their file.</summary>
    public static DateTime? GetLastPlayed(int profile) =>
        GetSaveProfiles().GetLastPlayed(profile) is var lastPlayed && lastPlayed != default ? lastPlayed : LastWrite(profile);

    // ---- Reading ----

    public static bool IsSaveExists() => ContainsGame(SelectedFolder);

    static bool ContainsGame(string folder)
    {
        Folder.TryRecover();   // loading the game reports a failure
        return GetGameFiles(folder).Any();
    }

    /// <summary>The message contains an error code for bug reports, but never a path.</summary>
    public static bool IsValidSave(out string errorMessage)
    {
        errorMessage = "";
        try
        {
            Folder.Recover();
            if (!HasValidHash(SelectedFolder, GameName))
                errorMessage = DamagedSave;
            else
                ReadGame(SelectedFolder);
        }
        catch (Exception error)
        {
            errorMessage = DescribeError(error);
        }
        return errorMessage == "";
    }

    static string DescribeError(Exception error) => UnreadableSave + error switch
    {
        FileNotFoundException or DirectoryNotFoundException => "a file of the save is missing.",
        IOException or UnauthorizedAccessException => "a file of the save can't be read.",
        InvalidDataException => error.Message,
        _ => "the file doesn't contain a saved game.",
    };

    /// <summary>Save data of the running game, or null.</summary>
    public static SaveFile? GetCurrentSaveFile() => current;

    /// <summary>The newest intact backup of the selected game, or null.</summary>
    public static SaveFile? OpenBackup()
    {
        foreach (string name in (string[])[GameName + "Backup1", GameName + "Backup2"])
            try
            {
                if (HasValidHash(SelectedFolder, name))
                    return ReadGame(SelectedFolder, name);
            }
            catch (Exception)
            {
                Log.Warning($"The backup {name} can't be read either.");
            }
        return null;
    }

    /// <summary>A profile's save, for display only. Null if it is missing or unreadable.</summary>
    public static SaveFile? Preview(int profile)
    {
        try
        {
            return ContainsGame(GetProfilePath(profile)) ? ReadGame(GetProfilePath(profile)) : null;
        }
        catch (Exception)
        {
            return null;   // loading the profile reports the reason
        }
    }

    /// <summary>True if the profile contains a game that can't be continued.</summary>
    public static bool IsDamaged(int profile)
    {
        string folder = GetProfilePath(profile);
        try
        {
            return ContainsGame(folder) && (Preview(profile) == null || !HasValidHash(folder, GameName));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return true;
        }
    }

    /// <summary>The file or its newest intact backup. If there is none, a new record, so that the player can still play.</summary>
    public static SaveFilePermanent GetCurrentPermanentSaveFile()
    {
        Folder.Recover();
        return ReadShared(PermanentName) ?? ReadShared(PermanentName + "Backup1") ?? ReadShared(PermanentName + "Backup2") ?? new();
    }

    static SaveFilePermanent? ReadShared(string name)
    {
        if (!Folder.Exists($"{name}.data"))
            return null;
        try
        {
            if (HasValidHash("", name))
                return SaveChecks.FillGaps(SaveText.FromJson<SaveFilePermanent>(SaveText.Decompress(Read($"{name}.data"))));
        }
        catch (Exception error) when (error is FileNotFoundException or JsonException or FormatException or InvalidDataException)
        {
        }
        Log.Warning($"{name}.data is damaged. The next older backup is used instead.");
        return null;
    }

    // ---- Starting and leaving ----

    /// <summary>Loads the selected profile's game, or a backup, which replaces the game at the next save.</summary>
    public static void Load(SaveFile? backup = null)
    {
        SaveFile save = SetCurrentGame(GetSaveProfiles().selectedProfileNumber, backup ?? ReadGame(SelectedFolder));
        string level = SaveChecks.ExistingScene(save.GetWorldData(save.currentEliteModeLevel).currentLevelName);
        StartInLevel(level, () =>
        {
            if (backup != null && IsIntact(CurrentFolder, GameName))
                KeepNewerSave();
            try
            {
                Game.LoadLevelDatasAfterMainMenu(save);
            }
            catch (Exception error)
            {
                if (!SaveArchive.UndoRestore())
                    throw;
                throw new InvalidDataException("the restored saves can't be played. Your previous saves are back.", error);
            }
            SaveArchive.DiscardUndo();
        });
    }

    /// <summary>An intact save that can't be opened is probably from a newer version. Keeps a copy, because the next save replaces it.</summary>
    static void KeepNewerSave()
    {
        foreach (string ending in (string[])[".data", "Hash.data"])
            Folder.Copy($"{CurrentFolder}/{GameName}{ending}", $"{CurrentFolder}/{GameName}Newer{ending}");
    }

    /// <summary>Loads a level and starts the game in it. On an error, returns to the main menu without saving, and shows the reason.</summary>
    static void StartInLevel(string level, Action startGame) => SceneLoadManager.Load(level, () =>
    {
        try
        {
            startGame();
        }
        catch (Exception error)
        {
            EndSession();
            Log.Warning($"The saved game could not be started. {error}");
            if (GameManager.instance is { } game)
                game.ExitToMainMenu(ShowError);
            else
                SceneLoadManager.Load("mainMenu", ShowError);

            void ShowError() => MainMenuManagerUi.instance!.ShowLoadError(DescribeError(error));
        }
    });

    /// <summary>Starts a new game in the selected profile. The old save stays on disk until the new game is saved for the first time.</summary>
    public static void NewGame(Character player1, Character? player2 = null, Character? player3 = null, Character? player4 = null)
    {
        SaveFile save = SetCurrentGame(GetSaveProfiles().selectedProfileNumber, new()
        {
            player1Data = player1.GetCharacterData(),
            player2Data = player2?.GetCharacterData(),
            player3Data = player3?.GetCharacterData(),
            player4Data = player4?.GetCharacterData(),
        });
        AnalyticsManager.CustomEvent("StartGame");
        CloudSaveManager.ProtectExistingCopy();
        StartInLevel(LevelManager.FirstLevel, () =>
        {
            Game.BeginNewGame(save);
            SaveArchive.DiscardUndo();   // undoing the restore would delete this game, too
        });
    }

    static SaveFile SetCurrentGame(int profile, SaveFile save)
    {
        (currentProfile, current, playtimeWhenSaved) = (profile, save, save.playtime);
        return save;
    }

    /// <summary>Ends the current game session, so that nothing is written to its profile afterwards.</summary>
    internal static void EndSession() => (currentProfile, current) = (NoProfile, null);

    // ---- Developers ----

    public static void DeleteAllFiles()
    {
        var saves = from profile in Enumerable.Range(1, Profiles)
                    from name in (string[])[GameName, PermanentName]
                    from file in FilesOf(GetProfilePath(profile), name)
                    select file;
        foreach (string file in saves.Append(IndexName).Where(Folder.Exists))
            Folder.Delete(file);
        EndSession();
    }
}
