namespace Pell2;

/// <summary>One thing that a chest, a corpse or a fight may hold: an item of the catalogue, or random gear.</summary>
public class LootElement
{
    /// <summary>0 makes it random gear, for which the level, rarity and kind below count.</summary>
    [ItemId, WrittenAs("item")] public int itemId;
    public int amount = 1;

    /// <summary>0 stands for the hero's own level.</summary>
    [WrittenAs("level")] public int itemLevel;
    [WrittenAs("rarity")] public Item.Rarity randomGearRarity;
    [WrittenAs("kind")] public Item.ItemType randomGearType;
    public int tier;
    [WrittenAs("allowSockets")] public bool allowStockets;
    [WrittenAs("forceSockets")] public bool forceStockets;

    /// <summary>In percent. 0 means always, too.</summary>
    [WrittenAs("chance")] public float chanceToDrop = 100;

    /// <summary>Only the first victory over an enemy gives it, and then for sure.</summary>
    public bool isOnlyOnce;
}
