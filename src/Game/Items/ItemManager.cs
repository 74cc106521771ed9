namespace Pell2;

/// <summary>Catalogue of all predefined items, and generator of random gear.</summary>
public partial class ItemManager
{
    /// <summary>Food that is used up when the party rests.</summary>
    public const int ITEM_ID_FOOD = 100;

    /// <summary>The catalogue for all rules, with or without a running scene. Replaced when a game starts.</summary>
    public static ItemManager Catalogue { get; set; } = new();

    public readonly List<Item> items =
    [
        .. EquipmentItems.Rows(),
        .. FoodItems.Rows(),
        .. BookItems.ReadableBooks(),
        .. BookItems.SkillBooks(),
        .. BookItems.ArenaSkillBooks(),
        .. BookItems.SkillScrolls(),
        .. ForgeItems.Ingredients(),
        .. ForgeItems.Recipes(),
        .. PotionItems.Rows(),
        .. ForgeItems.FarmGoods(),
        .. RewardItems.RewardIcons(),
        .. KeyItems.Rows(),
        .. QuestItems.Rows(),
        PotionItems.RebirthElixir(),
        .. RewardItems.Chests(),
        .. ForgeItems.Runestones(),
        .. WorldItems.Souls(),
        .. WorldItems.TreasureMaps(),
        RewardItems.RunestoneChest(),
        WorldItems.TeleportRune(),
        WorldItems.Rock(),
        WorldItems.Staff(),
        .. WorldItems.ContestItems(),
        HouseItems.BuildToken(),
        .. HouseItems.Harvest(),
    ];

    readonly Dictionary<int, Item> itemsDict;
    readonly HashSet<int> unknownIds = [];

    /// <summary>Items that the forge doesn't accept.</summary>
    public readonly List<int> importantItems = [70055];

    /// <summary>If an id is used twice, the first item counts. The content check reports the other.</summary>
    public ItemManager() => itemsDict = items.DistinctBy(item => item.id).ToDictionary(item => item.id);

    /// <summary>The shared item with this id, or null.</summary>
    public Item? GetItemById(int id) => itemsDict.GetValueOrDefault(id);

    /// <summary>The catalogue's version of an item. An item that only exists in an older save is returned itself.</summary>
    public Item GetPrototype(Item item)
    {
        if (itemsDict.TryGetValue(item.id, out Item? prototype))
            return prototype;
        if (unknownIds.Add(item.id))
            Log.Warning($"Item {item.id}, \"{item.name}\", is in a save, but not in the catalogue. It keeps its saved values.");
        return item;
    }

    /// <summary>One entry for each id, null for unknown ids.</summary>
    public List<Item?> GetItemsByIds(List<int> itemIds) => itemIds.ConvertAll(GetItemById);

    public List<Item> GetItemsByItemType(Item.ItemType itemType) => items.FindAll(item => item.itemType == itemType);

    public Item? GetMapItem(string mapId) =>
        items.Find(item => item.specialAbility == Item.SpecialAbility.MAP && item.specialAbilityStringValue == mapId);

    public Item? GetRecipeItem(int recipeId) =>
        items.Find(item => item.specialAbility == Item.SpecialAbility.FORGE_RECIPE && item.specialAbilityValue == recipeId);

    public Item? GetNoteItem(int noteId) =>
        items.Find(item => item.specialAbility == Item.SpecialAbility.NOTE && item.specialAbilityValue == noteId);
}
