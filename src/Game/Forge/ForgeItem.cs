namespace Pell2;

/// <summary>
/// An item in the bag or the storage chest that is selected for the forge. It stays in its slot until it's used, and can be moved, sold or equipped
/// before that. Call <see cref="Find"/> to get its current slot.
/// </summary>
public sealed record ForgeItem(Item Item, Inventory From, int Slot)
{
    /// <summary>
    /// Finds the current slots of selected items; null for those that are gone. Each entry needs an item of its own, so a stack is enough for as
    /// many entries as it has items.
    /// </summary>
    public static List<ForgeItem?> Find(IEnumerable<ForgeItem?> selectedItems)
    {
        var found = new List<ForgeItem?>();
        foreach (ForgeItem? selectedItem in selectedItems)
            found.Add(selectedItem?.Find(found));
        return found;
    }

    ForgeItem? Find(List<ForgeItem?> usedItems)
    {
        foreach (int slot in From.itemsDictionary.Keys.OrderBy(slot => slot == Slot ? 0 : 1))
            if (IsInSlot(slot) && usedItems.Count(other => other?.From == From && other.Slot == slot) < From.AmountAt(slot))
                return this with { Slot = slot };
        return null;
    }

    /// <summary>Stackable items are compared by id, all others by reference.</summary>
    bool IsInSlot(int slot) => From.GetItemAtSlotId(slot) is { } slotItem && (slotItem == Item || slotItem.IsStackable() && slotItem.id == Item.id);

    public void UseUp() => From.RemoveItemAtSlot(Slot, 1);
}
