using static Pell2.Item.ItemType;

namespace Pell2;

/// <summary>Rules for equipping items: the right slot, and items that must be unequipped first.</summary>
public static class EquipmentRules
{
    /// <summary>How many pieces of this type a character can wear.</summary>
    public static int CountSlots(Item.ItemType type) => type is RING or NECKLACE ? 2 : 1;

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
    static SlotId? FindBlockingHand(Character character, Item item)
    {
        SlotId hand = item.itemType == SHIELD ? SlotId.WEAPON : SlotId.SHIELD;
        bool isBlocking = item.itemType == SHIELD ? TakesBothHands(character.GetEquippedWeapon())
            : TakesBothHands(item) && character.GetItemAtSlot(hand) != null;
        return isBlocking ? hand : null;
    }

    /// <summary>True if the bag has room for everything that must be unequipped. Notifies the player if it hasn't.</summary>
    public static bool HasRoomToEquip(InventoryManager bag, Character character, Item item, int gearNumber)
    {
        int needed = FindBlockingHand(character, item) == null ? 0 : 1;
        bool freesItsSlot = !item.IsStackable() || bag.inventory.GetItemCount(item.id) <= 1;
        bool isReplacing = character.GetItemAtSlot(GetSlot(item.itemType, gearNumber)) != null;
        if (!freesItsSlot && isReplacing)
            needed++;
        // A bag with more items than slots has no room even for an exchange.
        return needed == 0 && !isReplacing || bag.HasRoomFor(needed);
    }

    /// <summary>Equips an item, and puts the previous one into the bag. Call <see cref="HasRoomToEquip"/> first.</summary>
    public static void Equip(InventoryManager bag, Character character, Item item, int bagSlot, int gearNumber)
    {
        if (FindBlockingHand(character, item) is { } hand)
            Unequip(bag, character, hand, bagSlot: -1);
        bag.RemoveItemAtSlot(bagSlot, 1);
        SlotId slot = GetSlot(item.itemType, gearNumber);
        if (character.GetItemAtSlot(slot) != null)
            Unequip(bag, character, slot, bag.GetItemAtSlot(bagSlot) == null ? bagSlot : -1);
        character.AddItemAtSlot(slot, item);
        GameEvents.Raise(new Equipped(item.id));
        bag.UpdateInventory();
    }

    /// <summary>A copy of the character with this item, used for a preview.</summary>
    public static Character TryOn(Character character, Item item, int gearNumber)
    {
        Character copy = character.CreateCopy();
        if (FindBlockingHand(character, item) is { } hand)
            copy.itemsOnCharacter.Remove(hand);
        copy.itemsOnCharacter[GetSlot(item.itemType, gearNumber)] = item;
        return copy;
    }

    /// <summary>Moves an equipped item into the bag. Returns false without enough room.</summary>
    public static bool Unequip(InventoryManager bag, Character character, SlotId slot, int bagSlot = -1)
    {
        if (character.GetItemAtSlot(slot) is not { } equippedItem
            || !bag.AddItem(equippedItem, chatMessage: false, 1, equippedItem.IsStackable() ? -1 : bagSlot, needNewItemLabel: false))
            return false;
        character.RemoveItemAtSlot(slot);
        return true;
    }
}
