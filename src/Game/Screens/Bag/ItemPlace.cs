namespace Pell2;

/// <summary>
/// Where an item lies on the screen: a slot of the bag, of a hero's gear, of a chest. It knows what a double tap does, and how a thing
/// leaves it.
/// </summary>
public abstract class ItemPlace : Component
{
    protected static GuiManager Screen => GuiManager.instance!;

    public abstract ItemInfoPopupUi.ClickSource clickSource { get; }

    /// <summary>The slot as the item's card knows it.</summary>
    public abstract int number { get; }

    public virtual bool mayBeCarried => true;

    /// <summary>True if the tap has a use of its own, so that no card opens.</summary>
    public virtual bool Tapped(Item item) => false;
    public abstract void DoubleTapped(Item item);

    /// <summary>What lies there under this number goes into a slot of the bag, or with -1 wherever it fits.</summary>
    public abstract bool MoveToBag(Item item, int number, int bagSlot);

    /// <summary>Throws away what lies there under this number, with the whole stack.</summary>
    public abstract void Destroy(int number);
}

/// <summary>A slot of the bag.</summary>
public class InventoryDropzone : ItemPlace, IDropTarget
{
    [FilledByCode] public int slotId;

    public override ItemInfoPopupUi.ClickSource clickSource => ItemInfoPopupUi.ClickSource.Inventory;
    public override int number => slotId;

    public override bool Tapped(Item item)
    {
        Bag.ClearNewItemAtSlot(slotId);
        return MagicForgeManager.instance!.MarkAtATap(item, slotId);
    }

    public override void DoubleTapped(Item item)
    {
        if (!item.IsSalvagable() && InventoryPageManagerUi.instance.IsIn(Screen.characterSheetPanelInventoryContainer))
            return;   // nobody can wear it: its card stays, with the button that uses it
        Screen.HideItemInfo(false);
        InventoryPageManagerUi.instance.TappedTwice(item, slotId);
    }

    public override bool MoveToBag(Item item, int number, int bagSlot)
    {
        Bag.SwitchItemsAtSlots(number, bagSlot);
        AudioManager2.UiItemPositionChange();
        return true;
    }

    public override void Destroy(int number)
    {
        Bag.RemoveItemAtSlot(number, -1);
        Bag.UpdateInventory();
    }

    public void Drop(GameObject dragged, Vector2 point)
    {
        InventoryDragElement drag = InventoryDragElement.instance!;
        if (drag.item != null && drag.draggedFrom!.MoveToBag(drag.item, drag.fromNumber, slotId))
            drag.ClearDraggableItem();
    }
}

/// <summary>Something that the opened member wears. One puts things on by a double tap or by the card's button.</summary>
public class CharacterSheetDropzone : ItemPlace, IDropTarget
{
    public SlotId slotId;

    public override ItemInfoPopupUi.ClickSource clickSource => ItemInfoPopupUi.ClickSource.CharacterSheet;
    public override int number => (int)slotId;

    public override void DoubleTapped(Item item)
    {
        MoveToBag(item, number, -1);
        Screen.HideItemInfo(false);
    }

    public override bool MoveToBag(Item item, int number, int bagSlot)
    {
        if (!Screen.TakeOff((SlotId)number, bagSlot))
            return false;
        AudioManager2.UiItemPositionChange();
        return true;
    }

    public override void Destroy(int number) => Screen.ThrowAway((SlotId)number);

    /// <summary>Nothing is put on this way, so a newcomer hears how it is done.</summary>
    public void Drop(GameObject dragged, Vector2 point)
    {
        if (InventoryDragElement.instance is { item: { } item, draggedFrom: InventoryDropzone } && item.IsSalvagable())
            FloatingTextManager.Say("UI/Tap twice to equip");
    }
}
