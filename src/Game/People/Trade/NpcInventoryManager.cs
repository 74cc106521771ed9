using static Pell2.Item.ItemType;

namespace Pell2;

/// <summary>
/// Four shelves with the wares of the current trader, and a fifth one with what the party has sold. The fifth one is cleared when it is full, and when
/// the player returns to the main menu. The wares are defined in <see cref="VendorStock"/>.
/// </summary>
public class NpcInventoryManager
{
    public const int Gears = 1, Books = 2, Potions = 3, Others = 4, Buyback = 5;

    /// <summary>The shovel. It is never sold out.</summary>
    const int Shovel = 20000;

    public readonly Inventory inventoryGears = new(), inventoryBooks = new(), inventoryPotions = new(), inventoryOthers = new();
    public readonly Inventory inventoryBuyback = new();

    public Inventory GetActiveInventoryByIndex(int category) => category switch
    {
        Gears   => inventoryGears,
        Books   => inventoryBooks,
        Potions => inventoryPotions,
        Buyback => inventoryBuyback,
        _       => inventoryOthers,
    };

    public Inventory GetInventoryForItem(Item item) => item switch
    {
        _ when item.IsSalvagable()                                      => inventoryGears,
        { itemType: CONSUMABLE or REST_CONSUMABLE }                     => inventoryPotions,
        { itemType: PROPS, specialAbility: Item.SpecialAbility.SkillBook or Item.SpecialAbility.SkillScroll } => inventoryBooks,
        _                                                               => inventoryOthers,
    };

    /// <summary>Returns false if the shelf is full.</summary>
    public bool AddItem(Item item, int amount) => Put(GetInventoryForItem(item), item, amount);

    /// <summary>If the buyback shelf is full, it is cleared first.</summary>
    public void AddSoldItem(Item item, int amount)
    {
        item.isSoldForNpc = true;
        if (Put(inventoryBuyback, item, amount))
            return;
        Clear(inventoryBuyback);
        Put(inventoryBuyback, item, amount);
    }

    static bool Put(Inventory shelf, Item item, int amount) =>
        shelf.Add(item, amount, shelf.GetFirstAvailableSlotForItem(item)) == PlacementResult.Done;

    Inventory[] Wares => [inventoryGears, inventoryBooks, inventoryPotions, inventoryOthers];

    public void RemoveAll()
    {
        foreach (Inventory shelf in Wares)
            Clear(shelf);
    }

    public void RemoveAll(Predicate<Item> isUnavailable)
    {
        foreach (Inventory shelf in Wares)
            foreach (var (slot, item) in shelf.itemsDictionary.ToArray())
                if (isUnavailable(item))
                    shelf.RemoveItemAtSlot(slot, -1);
    }

    static void Clear(Inventory shelf)
    {
        shelf.itemsDictionary.Clear();
        shelf.itemsCount.Clear();
    }

    /// <summary>Removes a bought item: the amount from a stack, or a single piece.</summary>
    public void RemoveItemAtSlot(int category, int slotId, int amount)
    {
        Inventory shelf = GetActiveInventoryByIndex(category);
        if (shelf.GetItemAtSlotId(slotId) is not { } item || item.id == Shovel && category != Buyback)
            return;
        if (item.IsStackable())
            shelf.RemoveItemById(item.id, amount);
        else
            shelf.RemoveItemAtSlot(slotId, -1);
    }
}
