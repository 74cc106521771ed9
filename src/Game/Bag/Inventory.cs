namespace Pell2;

/// <summary>What came of putting something into a slot.</summary>
public enum Placing { Done, SlotTaken, NoRoom }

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

    /// <summary>The pieces in this slot.</summary>
    public int AmountAt(int slotId) => GetItemAtSlotId(slotId) switch
    {
        null => 0,
        var item when item.IsStackable() => itemsCount.GetValueOrDefault(item.id),
        _ => 1,
    };

    // ---- In and out ----

    public int GetFirstEmptySlot()
    {
        for (int slot = 0; slot < numberOfSlots; slot++)
            if (!itemsDictionary.ContainsKey(slot))
                return slot;
        return -1;
    }

    public int GetFirstAvailableSlotForItem(Item item) =>
        item.IsStackable() && GetItemSlotId(item.id) is >= 0 and var slot ? slot : GetFirstEmptySlot();

    /// <summary>Of what stacks there is one stack, which grows where it lies.</summary>
    public Placing Add(Item item, int amount, int slotId)
    {
        bool stacks = item.IsStackable(), isHeld = stacks && IsItemInInventory(item.id);
        if (GetItemAtSlotId(slotId) is { } there && !(stacks && there.IsStackable() && there.id == item.id))
            return Placing.SlotTaken;
        if (slotId < 0 || !isHeld && GetUsedSpace() >= numberOfSlots)
            return Placing.NoRoom;

        if (!isHeld)
            itemsDictionary[slotId] = item;
        if (stacks)
            itemsCount[item.id] = (isHeld ? itemsCount.GetValueOrDefault(item.id) : 0) + amount;
        return Placing.Done;
    }

    /// <summary>One piece, or the whole stack with -1.</summary>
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
        int left = item.IsStackable() ? itemsCount.GetValueOrDefault(item.id) - amount : 0;
        if (left > 0)
        {
            itemsCount[item.id] = left;
            return;
        }
        itemsCount.Remove(item.id);
        itemsDictionary.Remove(slotId);
    }

    // ---- Order ----

    public void SwitchItemsAtSlots(int slotFrom, int slotTo)
    {
        if (GetItemAtSlotId(slotFrom) is not { } moved || slotFrom == slotTo)
            return;
        Item? other = GetItemAtSlotId(slotTo);
        itemsDictionary.Remove(slotFrom);
        itemsDictionary[slotTo] = moved;
        if (other != null)
            itemsDictionary[slotFrom] = other;
    }

    /// <summary>Puts things into this order, from the first slot on. Stacks follow their items.</summary>
    public void Sort(Func<IEnumerable<Item>, IEnumerable<Item>> inOrder)
    {
        Item[] sorted = [.. inOrder(itemsDictionary.Values)];
        itemsDictionary.Clear();
        for (int slot = 0; slot < sorted.Length; slot++)
            itemsDictionary[slot] = sorted[slot];
    }

    /// <summary>
    /// Brings a record from outside into its ranges. No item is lost: from a slot that doesn't exist it moves to the lowest free one.
    /// </summary>
    public void Mend()
    {
        (items, itemsCount, itemsDictionary) = (items ?? [], itemsCount ?? [], itemsDictionary ?? []);
        (goldAmount, missionTokenAmount) = (Math.Max(0, goldAmount), Math.Max(0, missionTokenAmount));
        numberOfSlots = Math.Clamp(numberOfSlots, 0, MostSlots);
        foreach (int slot in itemsDictionary.Keys.ToArray())
            if (itemsDictionary[slot] == null)
                itemsDictionary.Remove(slot);
        MoveIntoRange();
        itemsCount = itemsDictionary.Values.Where(item => item.IsStackable()).DistinctBy(item => item.id)
            .ToDictionary(item => item.id, item => Math.Max(1, itemsCount.GetValueOrDefault(item.id)));
    }

    /// <summary>What lies in slots that don't exist moves to the lowest free ones, if need be above the last.</summary>
    public void MoveIntoRange()
    {
        int free = 0;
        foreach (var (slot, item) in itemsDictionary.Where(entry => entry.Key < 0 || entry.Key >= numberOfSlots).ToArray())
        {
            itemsDictionary.Remove(slot);
            while (itemsDictionary.ContainsKey(free))
                free++;
            itemsDictionary[free] = item;
        }
    }

    int FindSlot(Predicate<Item> fits)
    {
        foreach (var (slot, item) in itemsDictionary)
            if (fits(item))
                return slot;
        return -1;
    }
}
