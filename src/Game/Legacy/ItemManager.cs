using Pell2;

namespace Legacy;

/// <summary>
/// The old item catalogue, kept as a reference for its ids. The game doesn't use anything in this folder. Display it with
/// <c>./play --old-items</c>.
/// </summary>
public sealed partial class ItemManager
{
    public readonly List<Item> items = [];
    public readonly Dictionary<int, Item> itemsDict = [];
    public readonly List<int> importantItems = [70055];

    /// <summary>Random integer; the first bound is inclusive, the second exclusive. Tests can replace it.</summary>
    public Func<int, int, int> draw = GameRandom.Range;

    /// <summary>Random float; both bounds are inclusive.</summary>
    public Func<float, float, float> drawBetween = GameRandom.Range;

    public void InitItems()
    {
        items.AddRange(OldItems.All());
        foreach (Item item in items)
            itemsDict.Add(item.id, item);
    }

    public Item? GetItemById(int id) => itemsDict.GetValueOrDefault(id);
    public List<Item?> GetItemsByIds(List<int> itemIds) => itemIds.ConvertAll(GetItemById);

    public Item? GetSpecialAbilityItemWithRarity(Item.SpecialAbility ability, Item.Rarity rarity) =>
        items.Find(item => item.specialAbility == ability && item.rarity == rarity);

    public Item? GetMapItem(string mapId) =>
        items.Find(item => item.specialAbility == Item.SpecialAbility.MAP && item.specialAbilityStringValue == mapId);

    public Item? GetRecipeItem(int recipeId) => FindByAbilityValue(Item.SpecialAbility.FORGE_RECIPE, recipeId);
    public Item? GetNoteItem(int noteId) => FindByAbilityValue(Item.SpecialAbility.NOTE, noteId);

    Item? FindByAbilityValue(Item.SpecialAbility ability, int value) =>
        items.Find(item => item.specialAbility == ability && item.specialAbilityValue == value);

    // ---- Drops ----

    public List<Item> GenerateRandomDropsForLevel(int level, Item.Rarity? forceRarity = null) => [GenerateItemForLevel(level, forceRarity)];
    public int GenerateRandomGoldForLevel(int level) => draw(1, 101) >= 80 ? draw(5 * level, 10 * level) : 0;
    public int GetGoldForLevel(int level) => draw(3 * level, 6 * level);
    public Item GenerateDrop() => Pick(items);

    T Pick<T>(IReadOnlyList<T> list) => list[draw(0, list.Count)];
}
