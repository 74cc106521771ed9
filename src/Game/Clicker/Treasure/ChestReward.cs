namespace MinigameClicker;

/// <summary>A chest, and what lies in it from the beginning. Saves hold its fields under their names.</summary>
public class ChestReward
{
    public enum ChestRarity { COMMON, RARE, EPIC, LEGENDARY }

    public ChestRarity chestRarity;

    /// <summary>Where it was found.</summary>
    public int level = 1;
    public List<ChestContent> chestContents = [];

    public string GetImageSprite() => GetImageSprite(chestRarity);

    public static string GetImageSprite(ChestRarity rarity) => "Items/" + rarity switch
    {
        ChestRarity.RARE => "dailyChest4",
        ChestRarity.EPIC => "dailyChest6",
        ChestRarity.LEGENDARY => "dailyChest8",
        _ => "dailyChest1",
    };

    /// <summary>In the colour of gear that is as rare.</summary>
    public static string GetColoredRarity(ChestRarity rarity) => new Item { rarity = (Item.Rarity)rarity }.GetColoredRarity();

    /// <summary>A line for each thing.</summary>
    public string GetRewardDescription() => string.Join('\n', chestContents.Select(content => content.Description));
}

public class ChestContent
{
    public enum Type { GOLD, RUNE, ITEM, KEY_FRAGMENT }

    public Type type;
    public double amount;
    public Item? item;

    internal string Description => type switch
    {
        Type.GOLD => $"<color=#F2C27A>{Texts.Get("Minigame/X_GOLD", Number)}</color>",
        Type.RUNE => Texts.Get("Minigame/X_RUNE", Number),
        Type.KEY_FRAGMENT => $"<color=#9FD0F0>{Texts.Get("Minigame/X_KEY_FRAGMENT", Number)}</color>",
        _ => $"{item!.GetColoredName()} <size=-3>{item.GetDescription()}</size>",
    };

    string Number => GameManager.ToScientificString(amount);
}
