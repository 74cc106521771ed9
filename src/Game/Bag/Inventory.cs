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

    /// <summary>Far more than any shop sells.</summary>
    const int MostSlots = 1000;

    public int GetNumberOfSlots() => numberOfSlots;
    public void SetNumberOfSlots(int amount) => numberOfSlots = amount;
    public int GetUsedSpace() => itemsDictionary.Count;

    /// <summary>Slots that a view shows: also those above the number, as long as something lies there.</summary>
    public int GetShownSlots() => Math.Max(numberOfSlots, itemsDictionary.Count == 0 ? 0 : itemsDictionary.Keys.Max() + 1);

    public bool IsItemInInventory(int itemToFindId) => GetItemSlotId(itemToFindId) >= 0;
    public int GetItemSlotId(int itemToFindId) => FindSlot(item => item.id == itemToFindId);
    public int GetItemSlotId(string itemName) => FindSlot(item => item.name == itemName);
    public int GetItemSlotId(Item itemToFind) => FindSlot(item => item == itemToFind);
    public Item? GetItemAtSlotId(int slotId) => itemsDictionary.GetValueOrDefault(slotId);

    /// <summary>Of what stacks, all of it; of anything else, one or none. Things that no catalogue knows count as one.</summary>
    public int GetItemCount(int itemId) => ItemManager.Catalogue.GetItemById(itemId) switch
    {
        null => itemsCount.GetValueOrDefault(itemId, 1),
        var item when item.IsStackable() => itemsCount.GetValueOrDefault(itemId),
        _ => IsItemInInventory(itemId) ? 1 : 0,
    };

    /// <summary>
    /// Brings a record from outside into its ranges. No item is lost: from a slot that doesn't exist it moves to the lowest free one.
    /// </summary>
    public void Mend()
    {
        (items, itemsCount, itemsDictionary) = (items ?? [], itemsCount ?? [], itemsDictionary ?? []);
        (goldAmount, missionTokenAmount) = (Math.Max(0, goldAmount), Math.Max(0, missionTokenAmount));
        numberOfSlots = Math.Clamp(numberOfSlots, 0, MostSlots);
        foreach (var (slot, item) in itemsDictionary.ToArray())
        {
            if (item != null && slot >= 0 && slot < numberOfSlots)
                continue;
            itemsDictionary.Remove(slot);
            if (item != null)
                itemsDictionary[Enumerable.Range(0, int.MaxValue).First(free => !itemsDictionary.ContainsKey(free))] = item;
        }
        itemsCount = itemsDictionary.Values.Where(item => item.IsStackable()).DistinctBy(item => item.id)
            .ToDictionary(item => item.id, item => Math.Max(1, itemsCount.GetValueOrDefault(item.id)));
    }

    int FindSlot(Predicate<Item> fits)
    {
        foreach (var (slot, item) in itemsDictionary)
            if (fits(item))
                return slot;
        return -1;
    }
}
