namespace Pell2;

/// <summary>A save comes from outside: what the game relies on is brought into its range before anything uses it.</summary>
static class SaveChecks
{
    const string FirstLevel = "level1";

    public static void Mend(SaveFile save)
    {
        if (save.player1Data == null)
            throw new InvalidDataException("The save holds no hero.");
        foreach (CharacterData? data in new[] { save.player1Data, save.player2Data, save.player3Data, save.player4Data })
            if (data != null && CharacterDataCheck.FindProblem(data) is { } problem)
                throw new InvalidDataException(problem);
        if (!IsSound(save.combatDataForSave))
            save.combatDataForSave = new();   // the party stands in its level, and nobody fights
        save.inventory?.Mend();
        save.storageInventory?.Mend();
        if (save.Tier(save.currentEliteModeLevel) == null)
            save.currentEliteModeLevel = 0;
    }

    static bool IsSound(CombatDataForSave? fight) =>
        fight?.participantsCharacterData != null
        && fight.participantsCharacterData.All(data => data != null && CharacterDataCheck.FindProblem(data) == null);

    /// <summary>Only names of places that exist may decide what is loaded.</summary>
    public static string ExistingScene(string? name)
    {
        var levels = new LevelManager();
        levels.InitLevelData();
        return name == "playerHouse" || name != null && levels.GetLevelById(name) != null ? name : FirstLevel;
    }
}
