namespace MinigameClicker;

/// <summary>A chest with its contents, which are generated when it is found. Save files contain the fields by name.</summary>
public class ChestReward
{
    public enum ChestRarity { COMMON, RARE, EPIC, LEGENDARY }

    public ChestRarity chestRarity;

    /// <summary>Level at which the chest was found.</summary>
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

    /// <summary>In the colour of items of the same rarity.</summary>
    public static string GetColoredRarity(ChestRarity rarity) => new Item { rarity = (Item.Rarity)rarity }.GetColoredRarity();

    /// <summary>One line for each content.</summary>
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
