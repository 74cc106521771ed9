namespace Pell2;

/// <summary>Generates items from the rows of a loot table.</summary>
public static class LootRoll
{
    public static List<LootItemWithAmount> Roll(IEnumerable<LootElement> rows, int heroLevel, bool wasKilledBefore = false)
    {
        var loot = new List<LootItemWithAmount>();
        foreach (LootElement row in rows)
        {
            if (row.isOnlyOnce ? wasKilledBefore : !IsDropped(row.chanceToDrop))
                continue;
            if (row.itemId == 0)
                loot.Add(new() { item = CreateGear(row, heroLevel) });
            else if (ItemManager.Catalogue.GetItemById(row.itemId) is { } item)
                loot.Add(new() { item = item, amount = row.amount });
            else
                Log.Error($"The loot contains item {row.itemId}, which doesn't exist.");
        }
        return loot;
    }

    static bool IsDropped(float chance) => chance == 0 || GameRandom.Range(0f, 100f) <= chance;

    static Item CreateGear(LootElement row, int heroLevel)
    {
        Item gear = ItemManager.Catalogue.GenerateItemForLevel(
            row.itemLevel == 0 ? heroLevel : row.itemLevel,
            row.randomGearRarity == Item.Rarity.NONE ? null : row.randomGearRarity,
            row.randomGearType == Item.ItemType.None ? null : row.randomGearType,
            allowSockets: row.isOnlyOnce || row.allowStockets,
            forceSockets: !row.isOnlyOnce && row.forceStockets);
        if (!row.isOnlyOnce)
            gear.tier = row.tier;
        return gear;
    }
}
