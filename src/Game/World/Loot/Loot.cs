namespace Pell2;

/// <summary>From what a thing holds to what the party gets.</summary>
static class Loot
{
    public static List<LootItemWithAmount> Roll(List<LootElement> rows) => Game.GetItemsFromLootElements(rows);

    /// <summary>Rolls the rows and hands out what comes. An empty roll without gold is nothing, too.</summary>
    public static bool Take(List<LootElement> rows, int gold) => Roll(rows) is var found && (found.Count > 0 || gold > 0) && Give(found, gold);

    /// <summary>Into the bag, with the gold. All or nothing: a full bag takes neither, and says so itself.</summary>
    public static bool Give(List<LootItemWithAmount> found, int gold)
    {
        if (!Bag.AddItemsWithAmount(found))
            return false;
        if (gold > 0)
            Bag.AddGold(gold, overlayMessage: true, GoldSource.Loot);
        GuiManager.instance?.CheckForReading(found);
        return true;
    }
}
