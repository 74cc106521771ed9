namespace Pell2;

/// <summary>The catalogue: every hand-written item by its id.</summary>
public partial class ItemManager
{
    /// <summary>The one that all rules look things up in, with or without a running scene.</summary>
    public static readonly ItemManager Catalogue = new();

    readonly Dictionary<int, Item> items = [];

    /// <summary>The shared item with this id, or null.</summary>
    public Item? GetItemById(int id) => items.GetValueOrDefault(id);
}
