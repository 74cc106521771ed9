namespace Pell2;

/// <summary>The catalogue of every hand-written item by its id, and the source of all random gear.</summary>
public partial class ItemManager
{
    /// <summary>What the rest panel eats up.</summary>
    public const int ITEM_ID_FOOD = 100;

    /// <summary>The one that all rules look things up in, with or without a running scene. Each running game makes it anew.</summary>
    public static ItemManager Catalogue { get; set; } = new();

    public readonly List<Item> items =
    [
        .. EquipmentItems.Rows(),
        .. FoodItems.Rows(),
        .. BookItems.ToRead(),
        .. BookItems.ToLearn(),
        .. BookItems.ToLearnFromTheArena(),
        .. BookItems.ToCast(),
        .. ForgeItems.Ingredients(),
        .. ForgeItems.Recipes(),
        .. PotionItems.Rows(),
        .. ForgeItems.FarmGoods(),
        .. RewardItems.Signs(),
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
        .. WorldItems.ContestThings(),
        HouseItems.BuildToken(),
        .. HouseItems.Harvest(),
    ];

    readonly Dictionary<int, Item> itemsDict;
    readonly HashSet<int> unknownIds = [];

    /// <summary>The forge takes none of these.</summary>
    public readonly List<int> importantItems = [70055];

    public ItemManager() => itemsDict = items.ToDictionary(item => item.id);

    /// <summary>The shared item with this id, or null.</summary>
    public Item? GetItemById(int id) => itemsDict.GetValueOrDefault(id);

    /// <summary>The catalogue's own copy of an item. One that only an older save knows stays what it is there.</summary>
    public Item ModelOf(Item item)
    {
        if (itemsDict.TryGetValue(item.id, out Item? model))
            return model;
        if (unknownIds.Add(item.id))
            Log.Warning($"The catalogue has no item {item.id} (\"{item.name}\"). It keeps the values it was saved with.");
        return item;
    }

    /// <summary>One for each id, null where there is none.</summary>
    public List<Item?> GetItemsByIds(List<int> itemIds) => itemIds.ConvertAll(GetItemById);

    public List<Item> GetItemsByItemType(Item.ItemType itemType) => items.FindAll(item => item.itemType == itemType);

    public Item? GetMapItem(string mapId) =>
        items.Find(item => item.specialAbility == Item.SpecialAbility.MAP && item.specialAbilityStringValue == mapId);

    public Item? GetRecipeItem(int recipeId) =>
        items.Find(item => item.specialAbility == Item.SpecialAbility.FORGE_RECIPE && item.specialAbilityValue == recipeId);

    public Item? GetNoteItem(int noteId) =>
        items.Find(item => item.specialAbility == Item.SpecialAbility.NOTE && item.specialAbilityValue == noteId);
}
