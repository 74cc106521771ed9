namespace Pell2;

/// <summary>The item that is being dragged, if any.</summary>
public class InventoryDragElement : Component
{
    const float CarriedScale = 1.5f;

    public static InventoryDragElement? instance;

    [NotSerialized] public Item? item;
    [NotSerialized] public ItemPlace? draggedFrom;

    /// <summary>Slot number at the start of the drag. The bag may show another page by now.</summary>
    [NotSerialized] public int fromSlot;

    /// <summary>True once the item has left the sheet, which then slides out of view.</summary>
    [NotSerialized] public bool isDraggedToWorld;

    Vector2 sheetExitPosition;

    Picture Image => Get<Picture>()!;

    protected override void OnCreated()
    {
        if (Singleton.KeepFirst(this, ref instance))
            Image.isHidden = true;
    }

    public void Begin(Item newItem, ItemPlace from, Vector2 point)
    {
        (item, draggedFrom, fromSlot, isDraggedToWorld) = (newItem, from, from.slotNumber, false);
        (Image.sprite, Image.isHidden, Image.tint) = ("Items/" + newItem.image, false, Colour.White);
        Get<Widget>()!.scale = new(CarriedScale);
        MoveTo(point);
    }

    public void MoveTo(Vector2 point) => Get<Widget>()!.screenPosition = point;

    /// <summary>True for the slot from which the item is dragged. It stays empty, even if the player turns the pages meanwhile.</summary>
    public bool IsFrom<TPlace>(int slot, Item? itemInSlot) where TPlace : ItemPlace => draggedFrom is TPlace && fromSlot == slot && item == itemInSlot;

    public void LeaveSheet() => (isDraggedToWorld, sheetExitPosition) = (true, Pointer.position);

    /// <summary>
    /// True if the item is dropped near the point where it left the sheet. Its target is then searched straight ahead of the party.
    /// </summary>
    public bool IsAutoTargeted(Vector2 point) => Vector2.Distance(point, sheetExitPosition) < Engine.Screen.size.Y / 8;

    /// <summary>Red while the item is over the bin.</summary>
    public void Tint(Colour tint) => Image.tint = tint;

    public void ClearDraggableItem()
    {
        (item, draggedFrom, isDraggedToWorld) = (null, null, false);
        Image.isHidden = true;
    }
}
