namespace Pell2;

/// <summary>An item in a slot. A tap opens its card, a double tap does what is usual in this place, and it can be dragged.</summary>
public class ItemDraggable : Component, IPressable, IDraggable
{
    const double DoubleClickMaxDelay = 0.4;

    [NotSerialized] public Item? item;

    double firstClickTime = double.NegativeInfinity;

    ItemPlace Place => Get<ItemPlace>()!;
    static InventoryDragElement Drag => InventoryDragElement.instance!;

    public void PointerClick(Vector2 point)
    {
        if (item is not { } tapped)
            return;
        bool isSecondTap = GameTime.unscaledNow - firstClickTime < DoubleClickMaxDelay;
        // Keeps double taps working at low frame rates.
        firstClickTime = isSecondTap ? double.NegativeInfinity : GameTime.unscaledNow + GameTime.behind;
        if (Place.Tapped(tapped, isSecondTap))
            return;
        if (isSecondTap)
            Place.DoubleTapped(tapped);
        else
            Gui.ShowItemInfo(Get<Slot>()!, tapped, Place.clickSource, Place.slotNumber);
    }

    public bool DragBegin(Vector2 point)
    {
        Gui.HideItemInfo();
        if (item == null || Drag.item != null || !Place.isDraggable)
            return false;
        LootOverlayManager.instance?.CloseAll();
        Drag.Begin(item, Place, point);
        Get<Slot>()!.Show(null);
        return true;
    }

    public void DragMove(Vector2 point, Vector2 step) => Drag.MoveTo(point);

    public void DragEnd(Vector2 point)
    {
        if (Drag is { isDraggedToWorld: true, item: not null })
            WorldDragAndDrop.At(point, Drag);
        Gui.CloseInventoryPanelAfterWorldDragCompleted();   // also if the item was dropped on a slot while the sheet was still sliding away
        Drag.ClearDraggableItem();
        Gui.UpdateBagAndSheet();
    }
}
