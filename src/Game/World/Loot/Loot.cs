namespace Pell2;

/// <summary>Generates loot and gives it to the party.</summary>
static class Loot
{
    public static List<LootItemWithAmount> Roll(List<LootElement> rows) => Game.GetItemsFromLootElements(rows);

    /// <summary>Generates the loot and gives it to the party. Returns false if there is none or if the bag is full.</summary>
    public static bool Take(List<LootElement> rows, int gold) => Roll(rows) is var loot && (loot.Count > 0 || gold > 0) && Give(loot, gold);

    /// <summary>Adds items and gold to the party's bag. If the bag is full, it adds neither and shows a message.</summary>
    public static bool Give(List<LootItemWithAmount> loot, int gold)
    {
        if (!Bag.AddItemsWithAmount(loot))
            return false;
        if (gold > 0)
            Bag.AddGold(gold, overlayMessage: true, GoldSource.Loot);
        GuiManager.instance?.CheckForReading(loot);
        return true;
    }
}
