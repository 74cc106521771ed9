using Newtonsoft.Json;

namespace Pell2;

/// <summary>
/// Where saves lie, how they are read, checked and written. The game in memory belongs to the profile from which it was loaded or
/// in which it was begun, and is only ever written there.
/// </summary>
public static partial class SaveManager
{
    public const string DamagedSave = "Load Error 8874", UnreadableSave = "Load Error 1522: ";

    const string GameName = "savedGameV2", PermanentName = "savedGamePerV2", IndexName = "saveProfile.data";
    const int Profiles = 3;   // the files know a fourth, which no menu offers

    /// <summary>It is read often, and a foreign box may hold one of many megabytes.</summary>
    const int LargestIndex = 1 << 16;

    static SaveFile? current;

    /// <summary>0 for a level that somebody opened by itself: it is played, and never written over anybody's game.</summary>
    static int currentProfile;

    static DataFolder Folder => DataFolder.Current;

    // ---- Places ----

    /// <summary>Profile 1 lies at the top of the data folder, the others below it.</summary>
    public static string GetProfilePath(int profileNumber) => profileNumber is 2 or 3 or 4 ? $"/profile_{profileNumber}" : "";

    static string SelectedFolder => GetProfilePath(GetSaveProfiles().selectedProfileNumber);
    static string CurrentFolder => GetProfilePath(currentProfile);

    // ---- Pairs of data and hash ----

    static (string name, string text)[] Pair(string folder, string name, string storedText) =>
        [($"{folder}/{name}.data", storedText), ($"{folder}/{name}Hash.data", SaveText.GetHash(storedText))];

    static bool IsSealed(string folder, string name) =>
        SaveText.GetHash(Read($"{folder}/{name}.data")) == Read($"{folder}/{name}Hash.data");

    static string Read(string file) => Folder.SizeOf(file) > SaveText.MostBytes ? throw SaveText.TooLarge : Folder.ReadText(file);

    static SaveFile ReadGame(string folder, string name = GameName)
    {
        Folder.Recover();
        return Open(Read($"{folder}/{name}.data"));
    }

    /// <summary>What a file of a saved game holds, checked.</summary>
    public static SaveFile Open(string storedText)
    {
        SaveFile save = SaveText.FromJson<SaveFile>(SaveText.Decompress(storedText), withStatusEffects: true);
        SaveChecks.Mend(save);
        return save;
    }

    // ---- Profiles ----

    /// <summary>A lost or broken index is made again from the folders that hold saves, so that no profile vanishes.</summary>
    public static SaveFileProfiles GetSaveProfiles()
    {
        if (unwrittenProfiles is { } unwritten && unwritten.folder == Folder)
            return unwritten.profiles;
        try
        {
            if (Folder.Exists(IndexName) && Folder.SizeOf(IndexName) <= LargestIndex && Folder.ReadText(IndexName) is { Length: > 0 } text)
            {
                var profiles = SaveText.FromJson<SaveFileProfiles>(text);
                profiles.selectedProfileNumber = Math.Clamp(profiles.selectedProfileNumber, 1, Profiles);
                return profiles;
            }
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning("The list of profiles was unreadable and is made again from the saves.");
        }

        var found = new SaveFileProfiles();
        DateTime latest = default;
        for (int profile = 1; profile <= Profiles; profile++)
            if (LastWrite(profile) is { } when)
            {
                found.MarkPlayed(profile, when);
                if (when > latest)
                    (found.selectedProfileNumber, latest) = (profile, when);
            }
        return found;
    }

    static DateTime? LastWrite(int profile) =>
        FilesOfGame(GetProfilePath(profile)).Select(file => (DateTime?)Folder.LastWriteUtc(file).ToLocalTime()).Max();

    /// <summary>Also a game that has lost its main file is a game, though a damaged one.</summary>
    static IEnumerable<string> FilesOfGame(string folder) => FilesOf(folder, GameName);

    static IEnumerable<string> FilesOf(string folder, string name) =>
        from backup in (string[])["", "Backup1", "Backup2"]
        from ending in (string[])[".data", "Hash.data"]
        let file = $"{folder}/{name}{backup}{ending}"
        where Folder.Exists(file)
        select file;

    /// <summary>Where they could not be written. The saves themselves don't need them, and a choice then lasts as long as the program.</summary>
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
            Log.Warning($"The list of profiles can't be kept: {error.Message}");
        }
    }

    /// <summary>None if nobody has played there yet. Saves that are older than the list count by the date of their file.</summary>
    public static DateTime? GetLastPlayed(int profile) =>
        GetSaveProfiles().GetLastPlayed(profile) is var noted && noted != default ? noted : LastWrite(profile);

    // ---- Reading ----

    public static bool IsSaveExists() => Holds(SelectedFolder);

    /// <summary>Whoever wants to go on with a game hears it if a write can't be finished; the menu only asks whether there is one.</summary>
    static bool Holds(string folder)
    {
        try
        {
            Folder.Recover();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The last save can't be finished: {error.Message}");
        }
        return FilesOfGame(folder).Any();
    }

    /// <summary>The message carries a code for us and never a path of the player's.</summary>
    public static bool IsValidSave(out string errorMessage)
    {
        errorMessage = "";
        try
        {
            Folder.Recover();
            if (!IsSealed(SelectedFolder, GameName))
                errorMessage = DamagedSave;
            else
                ReadGame(SelectedFolder);
        }
        catch (Exception error)
        {
            errorMessage = WhyUnreadable(error);
        }
        return errorMessage == "";
    }

    static string WhyUnreadable(Exception error) => UnreadableSave + error switch
    {
        FileNotFoundException or DirectoryNotFoundException => "a file of the save is missing.",
        IOException or UnauthorizedAccessException => "a file of the save can't be read.",
        InvalidDataException => error.Message,
        _ => "the save holds something else than a game.",
    };

    /// <summary>The game in memory, if one is played.</summary>
    public static SaveFile? GetCurrentSaveFile() => current;

    /// <summary>The newest backup of the selected game that is whole. None if there is none.</summary>
    public static SaveFile? OpenBackup()
    {
        foreach (string name in (string[])[GameName + "Backup1", GameName + "Backup2"])
            try
            {
                if (IsSealed(SelectedFolder, name))
                    return ReadGame(SelectedFolder, name);
            }
            catch (Exception)
            {
                Log.Warning($"{name} can't be read either.");
            }
        return null;
    }

    /// <summary>A profile's saved game, only to tell about it. None if there is none, or none that can be read.</summary>
    public static SaveFile? Look(int profile)
    {
        try
        {
            return Holds(GetProfilePath(profile)) ? ReadGame(GetProfilePath(profile)) : null;
        }
        catch (Exception)
        {
            return null;   // who wants to go on with it will hear why not
        }
    }

    /// <summary>The newest of the file and its backups that is whole. Without one it begins anew, so that nobody is locked out.</summary>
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
            if (IsSealed("", name))
                return SaveChecks.FillGaps(SaveText.FromJson<SaveFilePermanent>(SaveText.Decompress(Read($"{name}.data"))));
        }
        catch (Exception error) when (error is FileNotFoundException or JsonException or FormatException or InvalidDataException)
        {
        }
        Log.Warning($"{name}.data is spoilt: the newest backup takes its place.");
        return null;
    }

    // ---- Starting and leaving ----

    /// <summary>Goes on with the selected profile's game, once its level is there. A backup takes the game's place with its next save.</summary>
    public static void Load(SaveFile? backup = null)
    {
        SaveFile save = Take(GetSaveProfiles().selectedProfileNumber, backup ?? ReadGame(SelectedFolder));
        string level = SaveChecks.ExistingScene(save.World(save.currentEliteModeLevel).currentLevelName);
        BeginIn(level, () =>
        {
            try
            {
                Game.LoadLevelDatasAfterMainMenu(save);
            }
            catch (Exception error)
            {
                if (!SaveArchive.TakeBack())
                    throw;
                throw new InvalidDataException("the saves that were fetched can't be played. Your own are back.", error);
            }
            SaveArchive.ForgetReplaced();
        });
    }

    /// <summary>A game that is only half there must not be written over the whole one: the player is back in the menu, and told why.</summary>
    static void BeginIn(string level, Action begin) => SceneLoadManager.Load(level, () =>
    {
        try
        {
            begin();
        }
        catch (Exception error)
        {
            Leave();
            Log.Warning($"The game could not be restored. {error}");
            if (GameManager.instance is { } game)
                game.ExitToMainMenu(Tell);
            else
                SceneLoadManager.Load("mainMenu", Tell);

            void Tell() => MainMenuManagerUi.instance!.ShowLoadError(WhyUnreadable(error));
        }
    });

    /// <summary>
    /// Begins a game in the selected profile. Whatever was saved there stays on disk until the new game has saved itself whole
    /// for the first time.
    /// </summary>
    public static void NewGame(Character player1, Character? player2 = null, Character? player3 = null, Character? player4 = null)
    {
        SaveFile save = Take(GetSaveProfiles().selectedProfileNumber, new()
        {
            player1Data = player1.GetCharacterData(),
            player2Data = player2?.GetCharacterData(),
            player3Data = player3?.GetCharacterData(),
            player4Data = player4?.GetCharacterData(),
        });
        AnalyticsManager.CustomEvent("StartGame");
        CloudSaveManager.KeepCopy();
        BeginIn("level1", () =>
        {
            Game.BeginNewGame(save);
            SaveArchive.ForgetReplaced();   // going back there would undo this game, too
        });
    }

    static SaveFile Take(int profile, SaveFile save)
    {
        (currentProfile, current, playtimeWhenSaved) = (profile, save, save.playtime);
        return save;
    }

    /// <summary>The running game is over, so nothing can be written into its profile any more.</summary>
    internal static void Leave() => (currentProfile, current) = (0, null);

    // ---- Developers ----

    public static void DeleteAllFiles()
    {
        var saves = from profile in Enumerable.Range(1, Profiles)
                    from name in (string[])[GameName, PermanentName]
                    from file in FilesOf(GetProfilePath(profile), name)
                    select file;
        foreach (string file in saves.Append(IndexName).Where(Folder.Exists))
            Folder.Delete(file);
        Leave();
    }
}
