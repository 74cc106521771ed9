namespace MinigameClicker;

/// <summary>A key to a chest.</summary>
public class Key
{
    public enum KeyRarity { COMMON, RARE, EPIC, LEGENDARY }

    public KeyRarity keyRarity;
}

public static class KeyManager
{
    static readonly string[] pictures = ["key_25", "Loot_55_key", "Loot_72_key", "Loot_54_key"];

    public static Key GenerateKey(Key.KeyRarity rarity) => new() { keyRarity = rarity };

    public static string GetRaritySprite(Key.KeyRarity rarity) => "Items/" + pictures[(int)rarity];
}
