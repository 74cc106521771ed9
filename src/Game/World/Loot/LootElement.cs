namespace Pell2;

/// <summary>A row of a loot table: an item of the catalogue, or random gear.</summary>
public class LootElement
{
    /// <summary>0 for random gear with the level, rarity and type below.</summary>
    [ItemId, WrittenAs("item")] public int itemId;
    public int amount = 1;

    /// <summary>0 for the hero's level.</summary>
    [WrittenAs("level")] public int itemLevel;
    [WrittenAs("rarity")] public Item.Rarity randomGearRarity;
    [WrittenAs("kind")] public Item.ItemType randomGearType;
    public int tier;
    [WrittenAs("allowSockets")] public bool allowStockets;
    [WrittenAs("forceSockets")] public bool forceStockets;

    /// <summary>In percent. 0 also means always.</summary>
    [WrittenAs("chance")] public float chanceToDrop = 100;

    /// <summary>Always dropped by the first victory over an enemy, and never again.</summary>
    public bool isOnlyOnce;
}
