namespace Pell2;

/// <summary>Result of adding an item to a slot.</summary>
public enum PlacementResult { Done, SlotTaken, NoRoom }

/// <summary>Items in slots: the party's bag, the storage chest, or the stock of a trader. The field names are part of the save format.</summary>
public class Inventory
{
    /// <summary>Always empty, but part of the save format.</summary>
    public List<Item> items = [];

    /// <summary>Amounts by item id, only for stackable items.</summary>
    public Dictionary<int, int> itemsCount = [];

    /// <summary>Items by slot. Searches return the first match in the order of the entries, and sorting keeps that order for equal items.</summary>
    public Dictionary<int, Item> itemsDictionary = [];

    public int goldAmount;
    public int missionTokenAmount;
    public int numberOfSlots = 25;

    /// <summary>Far more slots than can be bought.</summary>
    const int MaxSlots = 1000;

    public int GetNumberOfSlots() => numberOfSlots;
    public void SetNumberOfSlots(int amount) => numberOfSlots = amount;
    public int GetUsedSpace() => itemsDictionary.Count;

    /// <summary>Number of slots to display. Includes slots above the limit while they contain an item.</summary>
    public int GetShownSlots() => Math.Max(numberOfSlots, itemsDictionary.Count == 0 ? 0 : itemsDictionary.Keys.Max() + 1);

    public bool IsItemInInventory(int itemToFindId) => GetItemSlotId(itemToFindId) >= 0;
    public int GetItemSlotId(int itemToFindId) => FindSlot(item => item.id == itemToFindId);
    public int GetItemSlotId(string itemName) => FindSlot(item => item.name == itemName);
    public int GetItemSlotId(Item itemToFind) => FindSlot(item => item == itemToFind);
    public Item? GetItemAtSlotId(int slotId) => itemsDictionary.GetValueOrDefault(slotId);

    /// <summary>Amount of a stackable item. 0 or 1 for other items, and 1 for items that aren't in the catalogue.</summary>
    public int GetItemCount(int itemId) => ItemManager.Catalogue.GetItemById(itemId) switch
    {
        null => itemsCount.GetValueOrDefault(itemId, 1),
        var item when item.IsStackable() => itemsCount.GetValueOrDefault(itemId),
        _ => IsItemInInventory(itemId) ? 1 : 0,
    };

    /// <summary>Number of items in a slot.</summary>
    public int AmountAt(int slotId) => GetItemAtSlotId(slotId) switch
    {
        null => 0,
        var item when item.IsStackable() => itemsCount.GetValueOrDefault(item.id),
        _ => 1,
    };

    // ---- Adding and removing ----

    public int GetFirstEmptySlot()
    {
        for (int slot = 0; slot < numberOfSlots; slot++)
            if (!itemsDictionary.ContainsKey(slot))
                return slot;
        return -1;
    }

    public int GetFirstAvailableSlotForItem(Item item) =>
        item.IsStackable() && GetItemSlotId(item.id) is >= 0 and var slot ? slot : GetFirstEmptySlot();

    /// <summary>There is only one stack of each stackable item. It grows in its slot.</summary>
    public PlacementResult Add(Item item, int amount, int slotId)
    {
        bool isStackable = item.IsStackable(), isInInventory = isStackable && IsItemInInventory(item.id);
        if (GetItemAtSlotId(slotId) is { } existing && !(isStackable && existing.IsStackable() && existing.id == item.id))
            return PlacementResult.SlotTaken;
        if (slotId < 0 || !isInInventory && GetUsedSpace() >= numberOfSlots)
            return PlacementResult.NoRoom;

        if (!isInInventory)
            itemsDictionary[slotId] = item;
        if (isStackable)
            itemsCount[item.id] = (isInInventory ? itemsCount.GetValueOrDefault(item.id) : 0) + amount;
        return PlacementResult.Done;
    }

    /// <summary>Removes one item, or the whole stack if the amount is -1.</summary>
    public void RemoveItemAtSlot(int slotId, int amountToRemove)
    {
        if (GetItemAtSlotId(slotId) is { } item)
            Remove(item, slotId, amountToRemove == -1 ? int.MaxValue : 1);
    }

    public void RemoveItemById(int itemId, int amountToRemove)
    {
        if (GetItemSlotId(itemId) is >= 0 and var slot)
            Remove(itemsDictionary[slot], slot, amountToRemove);
    }

    void Remove(Item item, int slotId, int amount)
    {
        int remaining = item.IsStackable() ? itemsCount.GetValueOrDefault(item.id) - amount : 0;
        if (remaining > 0)
        {
            itemsCount[item.id] = remaining;
            return;
        }
        itemsCount.Remove(item.id);
        itemsDictionary.Remove(slotId);
    }

    // ---- Order ----

    public void SwitchItemsAtSlots(int slotFrom, int slotTo)
    {
        if (GetItemAtSlotId(slotFrom) is not { } movedItem || slotFrom == slotTo)
            return;
        Item? other = GetItemAtSlotId(slotTo);
        itemsDictionary.Remove(slotFrom);
        itemsDictionary[slotTo] = movedItem;
        if (other != null)
            itemsDictionary[slotFrom] = other;
    }

    /// <summary>Sorts the items, and fills the slots from the first one on.</summary>
    public void Sort(Func<IEnumerable<Item>, IEnumerable<Item>> order)
    {
        Item[] sorted = [.. order(itemsDictionary.Values)];
        itemsDictionary.Clear();
        for (int slot = 0; slot < sorted.Length; slot++)
            itemsDictionary[slot] = sorted[slot];
    }

    /// <summary>Corrects invalid data from a save. No item is lost: items in invalid slots move to the lowest free slot.</summary>
    public void Repair()
    {
        (items, itemsCount, itemsDictionary) = (items ?? [], itemsCount ?? [], itemsDictionary ?? []);
        (goldAmount, missionTokenAmount) = (Math.Max(0, goldAmount), Math.Max(0, missionTokenAmount));
        numberOfSlots = Math.Clamp(numberOfSlots, 0, MaxSlots);
        foreach (int slot in itemsDictionary.Keys.ToArray())
            if (itemsDictionary[slot] == null)
                itemsDictionary.Remove(slot);
        MoveIntoRange();
        itemsCount = itemsDictionary.Values.Where(item => item.IsStackable()).DistinctBy(item => item.id)
            .ToDictionary(item => item.id, item => Math.Max(1, itemsCount.GetValueOrDefault(item.id)));
    }

    /// <summary>Moves items from invalid slots to the lowest free ones, even above the limit if necessary.</summary>
    public void MoveIntoRange()
    {
        int freeSlot = 0;
        foreach (var (slot, item) in itemsDictionary.Where(entry => entry.Key < 0 || entry.Key >= numberOfSlots).ToArray())
        {
            itemsDictionary.Remove(slot);
            while (itemsDictionary.ContainsKey(freeSlot))
                freeSlot++;
            itemsDictionary[freeSlot] = item;
        }
    }

    int FindSlot(Predicate<Item> predicate)
    {
        foreach (var (slot, item) in itemsDictionary)
            if (predicate(item))
                return slot;
        return -1;
    }
}
