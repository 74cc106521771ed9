using static Pell2.Item.ItemType;

namespace Pell2;

/// <summary>Rules for equipping items: the right slot, and items that must be unequipped first.</summary>
public static class EquipmentRules
{
    /// <summary><paramref name="gearNumber"/> selects one of the two slots for rings and necklaces: 1 or 2.</summary>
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

    /// <summary>The slot of the other hand, if it must be emptied first.</summary>
    static SlotId? InTheWay(Character wearer, Item item)
    {
        SlotId hand = item.itemType == SHIELD ? SlotId.WEAPON : SlotId.SHIELD;
        bool isInTheWay = item.itemType == SHIELD ? TakesBothHands(wearer.GetEquippedWeapon())
            : TakesBothHands(item) && wearer.GetItemAtSlot(hand) != null;
        return isInTheWay ? hand : null;
    }

    /// <summary>True if the bag has room for everything that must be unequipped. Notifies the player if it hasn't.</summary>
    public static bool HasRoomToEquip(InventoryManager bag, Character wearer, Item item, int gearNumber)
    {
        int needed = InTheWay(wearer, item) == null ? 0 : 1;
        bool leavesItsPlace = !item.IsStackable() || bag.inventory.GetItemCount(item.id) <= 1;
        if (!leavesItsPlace && wearer.GetItemAtSlot(GetSlot(item.itemType, gearNumber)) != null)
            needed++;
        return needed == 0 || bag.HasRoomFor(needed);
    }

    /// <summary>Equips an item, and puts the previous one into the bag. Call <see cref="HasRoomToEquip"/> first.</summary>
    public static void Equip(InventoryManager bag, Character wearer, Item item, int bagSlot, int gearNumber)
    {
        if (InTheWay(wearer, item) is { } hand)
            Unequip(bag, wearer, hand, bagSlot: -1);
        bag.RemoveItemAtSlot(bagSlot, 1);
        SlotId slot = GetSlot(item.itemType, gearNumber);
        if (wearer.GetItemAtSlot(slot) != null)
            Unequip(bag, wearer, slot, bag.GetItemAtSlot(bagSlot) == null ? bagSlot : -1);
        wearer.AddItemAtSlot(slot, item);
        GameEvents.Raise(new Equipped(item.id));
        bag.UpdateInventory();
    }

    /// <summary>A copy of the character with this item, used for a preview.</summary>
    public static Character TryOn(Character wearer, Item item, int gearNumber)
    {
        Character fitted = wearer.CreateCopy();
        if (InTheWay(wearer, item) is { } hand)
            fitted.itemsOnCharacter.Remove(hand);
        fitted.itemsOnCharacter[GetSlot(item.itemType, gearNumber)] = item;
        return fitted;
    }

    /// <summary>Moves an equipped item into the bag. Returns false without enough room.</summary>
    public static bool Unequip(InventoryManager bag, Character wearer, SlotId slot, int bagSlot = -1)
    {
        if (wearer.GetItemAtSlot(slot) is not { } worn
            || !bag.AddItem(worn, chatMessage: false, 1, worn.IsStackable() ? -1 : bagSlot, needNewItemLabel: false))
            return false;
        wearer.RemoveItemAtSlot(slot);
        return true;
    }
}
