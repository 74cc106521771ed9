namespace Pell2;

/// <summary>Something that the forge makes, needs or gives back. A tap tells about it.</summary>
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
            GuiManager.instance!.ShowItemInfo(Get<Slot>()!, item, ItemInfoPopupUi.ClickSource.ForgeResult);
    }
}

/// <summary>A material, with how much of it is needed and how much there is.</summary>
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

/// <summary>Wherever a thing from the bag is dropped on the forge, it goes in.</summary>
public class ForgeInputDropzone : Component, IDropTarget
{
    public void Drop(GameObject dragged, Vector2 point)
    {
        if (InventoryDragElement.instance is not { item: { } item, draggedFrom: InventoryDropzone } drag)
            return;
        int slot = drag.fromNumber;
        drag.ClearDraggableItem();
        MagicForgeManager.instance!.AddItem(item, slot);
    }
}
