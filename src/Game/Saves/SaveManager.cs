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
    const int Profiles = 4;

    static SaveFile? current;
    static int currentProfile = 1;

    static DataFolder Folder => DataFolder.Current;

    // ---- Places ----

    /// <summary>Profile 1 lies at the top of the data folder, the others below it.</summary>
    public static string GetProfilePath(int profileNumber) => profileNumber is 2 or 3 or 4 ? $"/profile_{profileNumber}" : "";

    static string SelectedFolder => GetProfilePath(GetSaveProfiles().selectedProfileNumber);
    static string CurrentFolder => GetProfilePath(currentProfile);

    // ---- Pairs of data and hash ----

    static void WritePair(string folder, string name, string storedText) =>
        Folder.WritePair($"{folder}/{name}.data", storedText, $"{folder}/{name}Hash.data", SaveText.GetHash(storedText));

    static void FinishOrUndo(string folder, string name) =>
        Folder.Recover($"{folder}/{name}.data", $"{folder}/{name}Hash.data", SaveText.GetHash);

    static SaveFile ReadGame(string folder)
    {
        FinishOrUndo(folder, GameName);
        return Open(Folder.ReadText($"{folder}/{GameName}.data"));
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
        try
        {
            if (Folder.Exists(IndexName) && Folder.ReadText(IndexName) is { Length: > 0 } text)
                return SaveText.FromJson<SaveFileProfiles>(text);
        }
        catch (Exception error) when (error is JsonException or IOException or InvalidDataException)
        {
            Log.Warning("The list of profiles was unreadable and is made again from the saves.");
        }

        var found = new SaveFileProfiles();
        for (int profile = 1; profile <= Profiles; profile++)
            if (Folder.Exists($"{GetProfilePath(profile)}/{GameName}.data"))
                found.MarkPlayed(profile, Folder.LastWriteUtc($"{GetProfilePath(profile)}/{GameName}.data").ToLocalTime());
        return found;
    }

    public static void SetSaveProfiles(SaveFileProfiles profiles) => Folder.WriteText(IndexName, SaveText.ToJson(profiles));

    // ---- Reading ----

    public static bool IsSaveExists() => Folder.Exists($"{SelectedFolder}/{GameName}.data");

    /// <summary>The message carries a code for us and never a path of the player's.</summary>
    public static bool IsValidSave(out string errorMessage)
    {
        errorMessage = "";
        try
        {
            if (!IsSealed(SelectedFolder, GameName) || !IsSealed("", PermanentName))
                errorMessage = DamagedSave;
            else
                ReadGame(SelectedFolder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            errorMessage = UnreadableSave + (error is FileNotFoundException or DirectoryNotFoundException
                ? "a file of the save is missing." : "a file of the save can't be read.");
        }
        catch (Exception error) when (error is JsonException or FormatException or InvalidDataException)
        {
            errorMessage = UnreadableSave + (error is InvalidDataException ? error.Message : "the save holds something else than a game.");
        }
        return errorMessage == "";
    }

    static bool IsSealed(string folder, string name)
    {
        FinishOrUndo(folder, name);
        return SaveText.GetHash(Folder.ReadText($"{folder}/{name}.data")) == Folder.ReadText($"{folder}/{name}Hash.data");
    }

    /// <summary>The game in memory; without one, a fresh copy of the selected profile's file, if it has any.</summary>
    public static SaveFile? GetCurrentSaveFile() => current ?? (IsSaveExists() ? ReadGame(SelectedFolder) : null);

    public static SaveFilePermanent GetCurrentPermanentSaveFile()
    {
        FinishOrUndo("", PermanentName);
        if (!Folder.Exists($"{PermanentName}.data"))
            WritePair("", PermanentName, SaveText.Compress(SaveText.ToJson(new SaveFilePermanent())));
        return SaveText.FromJson<SaveFilePermanent>(SaveText.Decompress(Folder.ReadText($"{PermanentName}.data")));
    }

    // ---- Starting ----

    /// <summary>Goes on with the selected profile's game, once its level is there.</summary>
    public static void Load()
    {
        currentProfile = GetSaveProfiles().selectedProfileNumber;
        current = ReadGame(CurrentFolder);
        OnceLoaded(() => GameManager.instance?.LoadLevelDatasAfterMainMenu(current));
        SceneLoadManager.Load(SaveChecks.ExistingScene(current.World(current.currentEliteModeLevel).currentLevelName));
    }

    /// <summary>
    /// Begins a game in the selected profile. Whatever was saved there stays on disk until the new game has saved itself whole
    /// for the first time.
    /// </summary>
    public static void NewGame(Character player1, Character? player2 = null, Character? player3 = null, Character? player4 = null)
    {
        currentProfile = GetSaveProfiles().selectedProfileNumber;
        current = new SaveFile
        {
            player1Data = player1.GetCharacterData(),
            player2Data = player2?.GetCharacterData(),
            player3Data = player3?.GetCharacterData(),
            player4Data = player4?.GetCharacterData(),
        };
        OnceLoaded(() => GameManager.instance?.BeginNewGame(current));
        SceneLoadManager.Load("level1");
    }

    /// <summary>After the next scene has come up.</summary>
    internal static void OnceLoaded(Action action)
    {
        SceneChange scenes = Runtime.Current.Scenes;
        scenes.Loaded += Run;

        void Run(string scene)
        {
            scenes.Loaded -= Run;
            action();
        }
    }

    // ---- Developers ----

    public static void DeleteAllFiles()
    {
        string[] names = [IndexName, .. from name in new[] { GameName, PermanentName }
                                        from backup in new[] { "", "Backup1", "Backup2" }
                                        from ending in new[] { ".data", "Hash.data" }
                                        select name + backup + ending];
        for (int profile = 1; profile <= Profiles; profile++)
            foreach (string name in names)
                if (Folder.Exists($"{GetProfilePath(profile)}/{name}"))
                    Folder.Delete($"{GetProfilePath(profile)}/{name}");
        current = null;
    }
}
