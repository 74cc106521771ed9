namespace Pell2;

/// <summary>A row of a loot table: an item of the catalogue, or random gear.</summary>
public class LootElement
{
    /// <summary>0 for random gear with the level, rarity and type below.</summary>
    [ItemId, SerializedName("item")] public int itemId;
    public int amount = 1;

    /// <summary>0 for the hero's level.</summary>
    [SerializedName("level")] public int itemLevel;
    [SerializedName("rarity")] public Item.Rarity randomGearRarity;
    [SerializedName("kind")] public Item.ItemType randomGearType;
    public int tier;
    [SerializedName("allowSockets")] public bool allowStockets;
    [SerializedName("forceSockets")] public bool forceStockets;

    /// <summary>In percent. 0 also means always.</summary>
    [SerializedName("chance")] public float chanceToDrop = 100;

    /// <summary>Always dropped by the first victory over an enemy, and never again.</summary>
    public bool isOnlyOnce;
}
