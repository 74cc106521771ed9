namespace Pell2;

/// <summary>
/// Slots with things in them: the party's bag, the storage chest, a trader's stock. Field names are those of the save files.
/// </summary>
public class Inventory
{
    /// <summary>Always empty; saves have it.</summary>
    public List<Item> items = [];

    /// <summary>Item id to amount, only for what stacks.</summary>
    public Dictionary<int, int> itemsCount = [];

    /// <summary>Slot to item. Its order counts: a new entry takes the place that was freed last.</summary>
    public Dictionary<int, Item> itemsDictionary = [];

    public int goldAmount;
    public int missionTokenAmount;
    public int numberOfSlots = 25;

    public int GetNumberOfSlots() => numberOfSlots;
    public void SetNumberOfSlots(int amount) => numberOfSlots = amount;
    public int GetUsedSpace() => itemsDictionary.Count;

    public bool IsItemInInventory(int itemToFindId) => GetItemSlotId(itemToFindId) >= 0;
    public int GetItemSlotId(int itemToFindId) => FindSlot(item => item.id == itemToFindId);
    public int GetItemSlotId(string itemName) => FindSlot(item => item.name == itemName);
    public int GetItemSlotId(Item itemToFind) => FindSlot(item => item == itemToFind);
    public Item? GetItemAtSlotId(int slotId) => itemsDictionary.GetValueOrDefault(slotId);

    /// <summary>Of what stacks, all of it; of anything else, one or none. Things that no catalogue knows count as one.</summary>
    public int GetItemCount(int itemId) => ItemManager.Catalogue.GetItemById(itemId) switch
    {
        null => 1,
        var item when item.IsStackable() => itemsCount.GetValueOrDefault(itemId),
        _ => IsItemInInventory(itemId) ? 1 : 0,
    };

    int FindSlot(Predicate<Item> fits)
    {
        foreach (var (slot, item) in itemsDictionary)
            if (fits(item))
                return slot;
        return -1;
    }
}
