namespace Pell2;

/// <summary>From what a thing holds to what the party gets.</summary>
static class Loot
{
    static GameManager Game => GameManager.instance!;

    /// <summary>
    /// Rolls the rows and puts the result into the bag, with the gold. All or nothing: a full bag takes neither, and says so itself.
    /// An empty roll without gold is nothing, too.
    /// </summary>
    public static bool Take(List<LootElement> rows, int gold)
    {
        List<LootItemWithAmount> found = LootRoll.Roll(rows, Game.playerManager.player1.level);
        if (found.Count == 0 && gold == 0 || !Game.inventoryManager.AddItemsWithAmount(found))
            return false;
        if (gold > 0)
            Game.inventoryManager.AddGold(gold, overlayMessage: true, GoldSource.Loot);
        GuiManager.instance?.CheckForReading(found);
        GuiManager.instance?.CheckForRecipe(found);
        return true;
    }
}
