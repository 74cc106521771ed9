namespace Pell2;

/// <summary>A slot that contains an item: in the bag, a hero's gear or a chest. Defines what a double tap does and how the item is removed.</summary>
public abstract class ItemPlace : Component
{
    public abstract ItemInfoPopupUi.ClickSource clickSource { get; }

    /// <summary>Slot number, as used by the item's card.</summary>
    public abstract int slotNumber { get; }

    public virtual bool isDraggable => true;

    /// <summary>True if the tap is handled here, so that no card opens.</summary>
    public virtual bool Tapped(Item item, bool isSecondTap) => false;
    public abstract void DoubleTapped(Item item);

    /// <summary>Moves the item with this number to a slot of the bag, or to any free slot for -1.</summary>
    public abstract bool MoveToBag(Item item, int slotNumber, int bagSlot);

    /// <summary>Destroys the item with this number, including the whole stack.</summary>
    public abstract void Destroy(int slotNumber);
}

/// <summary>A slot of the bag.</summary>
public class InventoryDropzone : ItemPlace, IDropTarget
{
    [NotSerialized] public int slotId;

    public override ItemInfoPopupUi.ClickSource clickSource => ItemInfoPopupUi.ClickSource.Inventory;
    public override int slotNumber => slotId;

    public override bool Tapped(Item item, bool isSecondTap)
    {
        Bag.ClearNewItemAtSlot(slotId);
        return MagicForgeManager.instance!.MarkOnClick(item, slotId, isSecondTap);
    }

    public override void DoubleTapped(Item item) => InventoryPageManagerUi.instance.TappedTwice(item, slotId);

    public override bool MoveToBag(Item item, int slotNumber, int bagSlot)
    {
        Bag.SwitchItemsAtSlots(slotNumber, bagSlot);
        AudioManager2.UiItemPositionChange();
        return true;
    }

    public override void Destroy(int slotNumber)
    {
        Bag.RemoveItemAtSlot(slotNumber, -1);
        Bag.UpdateInventory();
    }

    public void Drop(GameObject dragged, Vector2 point)
    {
        InventoryDragElement drag = InventoryDragElement.instance!;
        if (drag.item != null && drag.draggedFrom!.MoveToBag(drag.item, drag.fromSlot, slotId))
            drag.ClearDraggableItem();
    }
}

/// <summary>A gear slot of the open party member. Items are equipped by a double tap or by the card's button, not by dropping them here.</summary>
public class CharacterSheetDropzone : ItemPlace, IDropTarget
{
    public SlotId slotId;

    public override ItemInfoPopupUi.ClickSource clickSource => ItemInfoPopupUi.ClickSource.CharacterSheet;
    public override int slotNumber => (int)slotId;

    public override void DoubleTapped(Item item)
    {
        MoveToBag(item, slotNumber, -1);
        Gui.HideItemInfo();
    }

    public override bool MoveToBag(Item item, int slotNumber, int bagSlot)
    {
        if (!Gui.TakeOff((SlotId)slotNumber, bagSlot))
            return false;
        AudioManager2.UiItemPositionChange();
        return true;
    }

    public override void Destroy(int slotNumber) => Gui.ThrowAway((SlotId)slotNumber);

    /// <summary>Dropping an item doesn't equip it, but shows a hint how to do so.</summary>
    public void Drop(GameObject dragged, Vector2 point)
    {
        if (InventoryDragElement.instance is { item: { } item, draggedFrom: InventoryDropzone } && item.IsSalvagable())
            FloatingTextManager.Say("UI/Tap twice to equip");
    }
}
