namespace Pell2;

/// <summary>The one item that the finger carries over the screen, if any.</summary>
public class InventoryDragElement : Component
{
    const float CarriedScale = 1.5f;

    public static InventoryDragElement? instance;

    [FilledByCode] public Item? item;
    [FilledByCode] public ItemPlace? draggedFrom;

    /// <summary>Its number there when the drag began. Meanwhile the place may show another page of the bag.</summary>
    [FilledByCode] public int fromNumber;

    /// <summary>It has left the sheet, which has moved out of the way.</summary>
    [FilledByCode] public bool isDraggedToWorld;

    Vector2 leftSheetAt;

    Picture Image => Get<Picture>()!;

    protected override void OnCreated()
    {
        if (SingleInstance.FirstWins(this, ref instance))
            Image.isHidden = true;
    }

    public void Begin(Item carried, ItemPlace from, Vector2 point)
    {
        (item, draggedFrom, fromNumber, isDraggedToWorld) = (carried, from, from.number, false);
        (Image.sprite, Image.isHidden, Image.tint) = ("Items/" + carried.image, false, Colour.White);
        Get<Widget>()!.scale = new(CarriedScale);
        MoveTo(point);
    }

    public void MoveTo(Vector2 point) => Get<Widget>()!.screenPosition = point;

    public void LeaveSheet() => (isDraggedToWorld, leftSheetAt) = (true, Pointer.position);

    /// <summary>Whoever lets go where the sheet was means something ahead, and leaves it to the hand to find it.</summary>
    public bool IsLeftToTheHand(Vector2 point) => Vector2.Distance(point, leftSheetAt) < Engine.Screen.size.Y / 8;

    /// <summary>Over the bin it glows red.</summary>
    public void Tint(Colour tint) => Image.tint = tint;

    public void ClearDraggableItem()
    {
        (item, draggedFrom, isDraggedToWorld) = (null, null, false);
        Image.isHidden = true;
    }
}
