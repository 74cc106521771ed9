using CardGame;

namespace Pell2;

public static partial class SaveManager
{
    static readonly TimeSpan BackupInterval = TimeSpan.FromHours(1);

    /// <summary>
    /// Saves the running game. All data is prepared in memory first, so a failure leaves the old files intact. The player sees a message then, and
    /// the result is null.
    /// </summary>
    public static SaveFile? SavePell2()
    {
        GameManager game = GameManager.instance!;
        SaveFile save = current ??= new();
        try
        {
            SaveFilePermanent permanent = Fill(save, game);
            if (currentProfile != NoProfile)
                Write(save, permanent);
            playtimeWhenSaved = save.playtime;
        }
        catch (Exception error)
        {
            if (error is IOException or UnauthorizedAccessException)
                Log.Warning($"The game could not be saved: {error.GetType().Name}.");
            else
                Log.Error("Saving the game", error);
            FloatingTextManager.Say("UI/SAVE_FAILED", 4);
            return null;
        }
        if (currentProfile != NoProfile)
            CloudSaveManager.instance?.SaveToCloud();
        return save;
    }

    static float playtimeWhenSaved;

    /// <summary>Playtime since the last save, in seconds.</summary>
    public static float UnsavedSeconds => Game.playtime - playtimeWhenSaved;

    /// <summary>
    /// Saves at the card table, where the party isn't loaded: writes the last saved state again, with the new cards. False if that fails.
    /// </summary>
    public static bool SaveFromCardGame(CardManager.PlayerCardsData cards)
    {
        if (current == null)
            return true;
        current.playerCardsData = cards;
        if (currentProfile == NoProfile)
            return true;
        try
        {
            string gameText = SaveText.Compress(SaveText.ToJson(current));
            Folder.WriteTogether([.. Pair(CurrentFolder, GameName, gameText), .. Backups(CurrentFolder, GameName, gameText)]);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The card game could not be saved: {error.GetType().Name}.");
            return false;
        }
    }

    static void Write(SaveFile save, SaveFilePermanent permanent)
    {
        string gameText = SaveText.Compress(SaveText.ToJson(save));
        Folder.WriteTogether([.. Pair(CurrentFolder, GameName, gameText), .. Backups(CurrentFolder, GameName, gameText), .. FilesOf(permanent)]);

        SaveFileProfiles profiles = GetSaveProfiles();
        profiles.MarkPlayed(currentProfile, Clock.LocalNow);
        SetSaveProfiles(profiles);
    }

    /// <summary>The files with the data shared by all profiles, for callers that write them together with other files.</summary>
    public static IEnumerable<(string name, string text)> FilesOf(SaveFilePermanent permanent)
    {
        string text = SaveText.Compress(SaveText.ToJson(permanent));
        return [.. Pair("", PermanentName, text), .. Backups("", PermanentName, text), .. CopyOfNewerShared()];
    }

    /// <summary>An intact file that can't be opened is probably from a newer version. Its copy has another name, so that its gems aren't lost.</summary>
    static (string, string)[] CopyOfNewerShared() => !IsIntact("", PermanentName) || ReadShared(PermanentName) != null ? []
        : Pair("", PermanentName + "Newer", Folder.ReadText(PermanentName + ".data"));

    /// <summary>
    /// Once an hour, backup 1 moves to backup 2 and is replaced. <c>Duration</c> covers file dates in the future, from a wrong clock.
    /// </summary>
    static IEnumerable<(string, string)> Backups(string folder, string name, string storedText)
    {
        string newest = $"{folder}/{name}Backup1.data";
        if (!IsIntact(folder, name + "Backup1"))
            return Pair(folder, name + "Backup1", storedText);
        return (DateTime.UtcNow - Folder.LastWriteUtc(newest)).Duration() <= BackupInterval ? []
            : [.. Pair(folder, name + "Backup1", storedText), .. Pair(folder, name + "Backup2", Folder.ReadText(newest))];
    }

    /// <summary>An unreadable file counts as damaged, and must not prevent saving.</summary>
    static bool IsIntact(string folder, string name)
    {
        try
        {
            return HasValidHash(folder, name);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return false;
        }
    }

    // ---- Collecting the data ----

    /// <summary>Writes the running game into the save. Returns the data that all profiles share.</summary>
    static SaveFilePermanent Fill(SaveFile save, GameManager game)
    {
        if (game.currentEliteModeLevel > 0 && save.FindEliteData(game.currentEliteModeLevel) == null)
            save.eliteModeDatas.Add(new() { eliteModeTier = game.currentEliteModeLevel });

        EliteModeData worldData = save.GetWorldData(game.currentEliteModeLevel);
        SaveFilePermanent permanent = game.PutSavedFields(worldData, save);
        Fill(worldData, game, killedBosses: save.levelData.GetValueOrDefault(World.sceneName)?.killedBosses);
        if (worldData.eliteModeTier == 0)
            save.SetNormalWorld(worldData);

        if (PlayerHousingManager.instance is { } house)
            save.playerHousingSaveData = house.GetSaveData();
        save.inventory = game.inventoryManager.inventory;
        (save.player1Data, save.player2Data, save.player3Data, save.player4Data) =
            (Member(1), Member(2), Member(3), Member(4));
        save.menuManagerData = MenuManagerUi.instance!.menuManagerData;
        save.combatDataForSave = CombatManagerUi.instance?.GetCombatDataForSave() ?? new();
        return permanent;

        CharacterData? Member(int slot) => game.playerManager.GetCharacterData(slot);
    }

    /// <summary>Data that is separate for the normal world and each elite world.</summary>
    static void Fill(EliteModeData world, GameManager game, List<string>? killedBosses)
    {
        world.specialVariableData = SpecialVariableManager.instance!.GetSpecialVariableDataForSave();
        world.minimapSaveData = MinimapManager.instance!.GetDataForSave();
        world.sideQuests = game.sideQuestManager.sideQuests;
        if (World.sceneName == TrialsManager.Arena)
            return;   // the saved position stays the one from which the party went to the arena
        Vector3 position = game.GetPlayerPositionForSave(), rotation = game.GetPlayerRotationForSave();
        world.currentLevelName = World.sceneName;
        (world.playerPositionX, world.playerPositionY, world.playerPositionZ) = (position.X, position.Y, position.Z);
        (world.playerRotationX, world.playerRotationY, world.playerRotationZ) = (rotation.X, rotation.Y, rotation.Z);
        world.playerFacing = GridMovement.instance!.Facing;
        world.levelData[World.sceneName] = LevelState.Record(game, killedBosses);
    }
}
