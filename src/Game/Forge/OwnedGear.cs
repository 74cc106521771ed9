namespace Pell2;

/// <summary>A piece of gear in the bag or on a party member. It stays there while it's upgraded.</summary>
public sealed record OwnedGear(Item Piece, Character? Wearer = null, SlotId Place = default)
{
    public bool IsThere => Wearer != null ? Wearer.GetItemAtSlot(Place) == Piece : Bag.inventory.GetItemSlotId(Piece) >= 0;

    /// <summary>Puts the upgraded piece in the place of the old one.</summary>
    public OwnedGear ReplaceWith(Item upgraded)
    {
        if (Wearer != null)
            Wearer.ExchangeItemAtSlot(Place, upgraded);
        else
            Bag.inventory.itemsDictionary[Bag.inventory.GetItemSlotId(Piece)] = upgraded;
        Gui.UpdateBagAndSheet();
        return this with { Piece = upgraded };
    }
}
