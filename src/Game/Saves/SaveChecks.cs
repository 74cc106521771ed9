namespace Pell2;

/// <summary>A save comes from outside: what the game relies on is brought into its range before anything uses it.</summary>
static class SaveChecks
{
    const string FirstLevel = "level1";

    public static void Mend(SaveFile save)
    {
        if (save.player1Data == null)
            throw new InvalidDataException("The save holds no hero.");
        foreach (Inventory? inventory in new[] { save.inventory, save.storageInventory })
            if (inventory != null)
                Mend(inventory);
        if (save.Tier(save.currentEliteModeLevel) == null)
            save.currentEliteModeLevel = 0;
    }

    static void Mend(Inventory inventory)
    {
        inventory.goldAmount = Math.Max(0, inventory.goldAmount);
        inventory.missionTokenAmount = Math.Max(0, inventory.missionTokenAmount);
        foreach (int slot in inventory.itemsDictionary.Where(entry => entry.Key < 0 || entry.Value == null).Select(entry => entry.Key).ToArray())
            inventory.itemsDictionary.Remove(slot);
        foreach (int id in inventory.itemsCount.Keys.ToArray())
            inventory.itemsCount[id] = Math.Max(1, inventory.itemsCount[id]);
    }

    /// <summary>Only names of places that exist may decide what is loaded.</summary>
    public static string ExistingScene(string? name)
    {
        var levels = new LevelManager();
        levels.InitLevelData();
        return name == "playerHouse" || name != null && levels.GetLevelById(name) != null ? name : FirstLevel;
    }
}
