using System.Reflection;

namespace Pell2;

/// <summary>Checks loaded saves and repairs what it can, because files may be damaged or edited.</summary>
static class SaveChecks
{
    public static void Repair(SaveFile save)
    {
        FillGaps(save);
        HouseCode.Sanitize(FillGaps(save.playerHousingSaveData));
        foreach (EliteModeData tier in save.eliteModeDatas)
            FillGaps(tier);
        foreach (LevelData level in save.eliteModeDatas.SelectMany(tier => tier.levelData.Values).Concat(save.levelData.Values))
            FillGaps(level);
        if (save.player1Data == null)
            throw new InvalidDataException("The save holds no hero.");
        foreach (CharacterData? data in new[] { save.player1Data, save.player2Data, save.player3Data, save.player4Data })
            if (data != null && CharacterDataCheck.FindProblem(data) is { } problem)
                throw new InvalidDataException(problem);
        if (!IsValid(save.combatDataForSave))
            save.combatDataForSave = new();   // drops the fight; the party continues in its level
        foreach (Inventory inventory in new[] { save.inventory, save.storageInventory }.OfType<Inventory>())
        {
            inventory.Repair();
            if (!inventory.itemsDictionary.Values.All(CharacterDataCheck.IsValid))
                throw new InvalidDataException("Something in the bag is broken.");
        }
        foreach (MailboxManager.MailboxData mailbox in save.eliteModeDatas.Select(tier => tier.mailboxData).Append(save.mailboxData))
            mailbox.items = [.. (mailbox.items ?? []).Where(entry => entry?.item != null && CharacterDataCheck.IsValid(entry.item))];
        if (save.FindEliteData(save.currentEliteModeLevel) == null)
            save.currentEliteModeLevel = 0;
        NeededItems.ReturnMissing(save);
    }

    /// <summary>Replaces null fields by the defaults of a new record.</summary>
    public static T FillGaps<T>(T record) where T : new()
    {
        var defaults = new T();
        foreach (FieldInfo field in typeof(T).GetFields())
            if (field.GetValue(record) == null)
                field.SetValue(record, field.GetValue(defaults));
        return record;
    }

    static bool IsValid(CombatDataForSave? fight) =>
        fight?.participantsCharacterData != null
        && fight.participantsCharacterData.All(data => data != null && CharacterDataCheck.FindProblem(data) == null);

    /// <summary>The given level if it exists, else the first one, so that a save can't load any other file.</summary>
    public static string ExistingScene(string? name)
    {
        name = SceneLoadManager.ReplaceOldName(name ?? "");
        var levels = new LevelManager();
        levels.InitLevelData();
        bool isKnown = name == "playerHouse" || levels.GetLevelById(name) != null;
        return isKnown && Runtime.Current.Scenes.exists(name) ? name : LevelManager.FirstLevel;
    }
}
