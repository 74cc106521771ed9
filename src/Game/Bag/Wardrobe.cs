using static Pell2.Item.ItemType;

namespace Pell2;

/// <summary>Putting things on: where they belong, and what has to make room.</summary>
public static class Wardrobe
{
    /// <summary>Rings and necklaces have two places: <paramref name="gearNumber"/> 1 and 2.</summary>
    public static SlotId GetSlot(Item.ItemType type, int gearNumber = 1) => type switch
    {
        HAT      => SlotId.HAT,
        ARMOR    => SlotId.ARMOR,
        BOOTS    => SlotId.BOOTS,
        RING     => gearNumber == 1 ? SlotId.RING1 : SlotId.RING2,
        NECKLACE => gearNumber == 1 ? SlotId.NECKLACE1 : SlotId.NECKLACE2,
        SHIELD   => SlotId.SHIELD,
        CLOAK    => SlotId.CLOAK,
        BELT     => SlotId.BELT,
        GLOVES   => SlotId.GLOVES,
        BRACERS  => SlotId.BRACERS,
        _        => SlotId.WEAPON,
    };

    public static bool TakesBothHands(Item? item) => item?.itemType is WeaponTwoHanded or WeaponBow;

    /// <summary>What the other hand has to put down first.</summary>
    static SlotId? InTheWay(Character wearer, Item item)
    {
        SlotId hand = item.itemType == SHIELD ? SlotId.WEAPON : SlotId.SHIELD;
        bool isInTheWay = item.itemType == SHIELD ? TakesBothHands(wearer.GetEquippedWeapon()) : TakesBothHands(item) && wearer.GetItemAtSlot(hand) != null;
        return isInTheWay ? hand : null;
    }

    /// <summary>Whether the bag can take all that has to come off. A full bag tells the player.</summary>
    public static bool HasRoomToEquip(InventoryManager bag, Character wearer, Item item, int gearNumber)
    {
        int needed = InTheWay(wearer, item) == null ? 0 : 1;
        bool leavesItsPlace = !item.IsStackable() || bag.inventory.GetItemCount(item.id) <= 1;
        if (!leavesItsPlace && wearer.GetItemAtSlot(GetSlot(item.itemType, gearNumber)) != null)
            needed++;
        return needed == 0 || bag.HasRoomFor(needed);
    }

    /// <summary>Swaps it with what was worn in its place. Ask for the room first.</summary>
    public static void Equip(InventoryManager bag, Character wearer, Item item, int bagSlot, int gearNumber)
    {
        if (InTheWay(wearer, item) is { } hand)
            PutAway(bag, wearer, hand, bagSlot: -1);
        bag.RemoveItemAtSlot(bagSlot, 1);
        SlotId slot = GetSlot(item.itemType, gearNumber);
        if (wearer.GetItemAtSlot(slot) != null)
            PutAway(bag, wearer, slot, bag.GetItemAtSlot(bagSlot) == null ? bagSlot : -1);
        wearer.AddItemAtSlot(slot, item);
        Deeds.Tell(new Equipped(item.id));
        bag.UpdateInventory();
    }

    /// <summary>The same person with it on, before anybody has decided.</summary>
    public static Character TryOn(Character wearer, Item item, int gearNumber)
    {
        Character fitted = wearer.GetDouble();
        if (InTheWay(wearer, item) is { } hand)
            fitted.itemsOnCharacter.Remove(hand);
        fitted.itemsOnCharacter[GetSlot(item.itemType, gearNumber)] = item;
        return fitted;
    }

    /// <summary>Into the bag, if it fits there.</summary>
    public static bool PutAway(InventoryManager bag, Character wearer, SlotId slot, int bagSlot = -1)
    {
        if (wearer.GetItemAtSlot(slot) is not { } worn
            || !bag.AddItem(worn, chatMessage: false, 1, worn.IsStackable() ? -1 : bagSlot, needNewItemLabel: false))
            return false;
        wearer.RemoveItemAtSlot(slot);
        return true;
    }
}
