namespace Pell2;

/// <summary>An item that the forge creates, needs or returns. A click shows its description.</summary>
public class ForgeResult : Component, IPressable
{
    Item? item;

    public void SetItem(Item? newItem, int amount = 1)
    {
        item = newItem;
        Get<Slot>()!.Show(item, amount);
    }

    public void PointerClick(Vector2 point)
    {
        if (item != null)
            Gui.ShowItemInfo(Get<Slot>()!, item, ItemInfoPopupUi.ClickSource.ForgeResult);
    }
}

/// <summary>A required material, with the needed and the available amount.</summary>
public class ForgeRequiredItemUi : Component
{
    public ForgeResult image;
    public Text amountText;

    public void SetItem(Item item, int required, int available)
    {
        image.SetItem(item);
        amountText.text = $"<color=#{(available < required ? "ff0000" : "00ff00")}>{Texts.Amount(available)}</color> / {Texts.Amount(required)}";
    }
}

/// <summary>Items from the bag can be dropped anywhere on the forge.</summary>
public class ForgeInputDropzone : Component, IDropTarget
{
    public void Drop(GameObject dragged, Vector2 point)
    {
        if (InventoryDragElement.instance is not { item: { } item, draggedFrom: InventoryDropzone } drag)
            return;
        int slot = drag.fromSlot;
        drag.ClearDraggableItem();
        MagicForgeManager.instance!.AddItem(item, slot);
    }
}
