namespace Pell2;

/// <summary>A piece of gear where the party has it: in the bag, or on a member, who goes on wearing it while it is worked on.</summary>
public sealed record OwnedGear(Item Piece, Character? Wearer = null, SlotId Place = default)
{
    public bool IsThere => Wearer != null ? Wearer.GetItemAtSlot(Place) == Piece : Bag.inventory.GetItemSlotId(Piece) >= 0;

    /// <summary>The better piece lies or hangs where this one did.</summary>
    public OwnedGear ExchangeFor(Item better)
    {
        if (Wearer != null)
            Wearer.ExchangeItemAtSlot(Place, better);
        else
            Bag.inventory.itemsDictionary[Bag.inventory.GetItemSlotId(Piece)] = better;
        GuiManager.instance!.UpdateBagAndSheet();
        return this with { Piece = better };
    }
}
