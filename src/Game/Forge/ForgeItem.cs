namespace Pell2;

/// <summary>
/// A thing in a slot of the bag or the chest that the forge is meant to use. It stays there until the hammer falls, and may be moved,
/// sold or worn before that: ask <see cref="Find"/> what is left.
/// </summary>
public sealed record ForgeItem(Item Item, Inventory From, int Slot)
{
    /// <summary>
    /// The same things as they lie at this moment, each with a piece of its own; null for those that are gone. A stack serves as many
    /// as it holds.
    /// </summary>
    public static List<ForgeItem?> Find(IEnumerable<ForgeItem?> wanted)
    {
        var found = new List<ForgeItem?>();
        foreach (ForgeItem? thing in wanted)
            found.Add(thing?.Find(found));
        return found;
    }

    ForgeItem? Find(List<ForgeItem?> taken)
    {
        foreach (int slot in From.itemsDictionary.Keys.OrderBy(slot => slot == Slot ? 0 : 1))
            if (Lies(slot) && taken.Count(other => other?.From == From && other.Slot == slot) < From.AmountAt(slot))
                return this with { Slot = slot };
        return null;
    }

    /// <summary>A stack is known by its kind, and anything else is only itself.</summary>
    bool Lies(int slot) => From.GetItemAtSlotId(slot) is { } there && (there == Item || there.IsStackable() && there.id == Item.id);

    public void UseUp() => From.RemoveItemAtSlot(Slot, 1);
}
