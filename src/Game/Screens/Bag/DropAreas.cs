namespace Pell2;

/// <summary>
/// The bin. It asks before it takes a pile, something rare or what somebody wears, and what can't be bought again has to be thrown in five
/// times before it believes it.
/// </summary>
public class InventoryTrashDropzone : Component, IDropTarget, IHoverable
{
    const int Refusals = 4;

    Item? lastItemDropped;
    int sameItemDropTimes;

    static InventoryDragElement Drag => InventoryDragElement.instance!;

    public void PointerEnter() => Drag.Tint(new(1, 0, 0));
    public void PointerExit() => Drag.Tint(Colour.White);

    public void Drop(GameObject dragged, Vector2 point)
    {
        if (Drag.item is not { } item || !Accepts(item))
            return;
        (ItemPlace from, int number) = (Drag.draggedFrom!, Drag.fromNumber);
        int amount = from is InventoryDropzone ? Bag.inventory.AmountAt(number) : 1;
        if (amount > 1 || item.rarity >= Item.Rarity.RARE || from is CharacterSheetDropzone)
            Question.Ask("UI/BIN_ASK", "UI/Throw away", ThrowAway, $"{(amount > 1 ? $"{amount} × " : "")}{item.GetColoredName()}");
        else
            ThrowAway();

        void ThrowAway()
        {
            from.Destroy(number);
            AudioManager2.WorldSound("items/rummage");
            GuiManager.instance!.UpdateBagAndSheet();
        }
    }

    bool Accepts(Item item)
    {
        (sameItemDropTimes, lastItemDropped) = (lastItemDropped?.id == item.id ? sameItemDropTimes + 1 : 1, item);
        if (item.IsTrashable())
            return true;
        if (item.isGenerated)
        {
            GuiManager.instance!.ShowOverlayInfoWithBg(Texts.Get("Dynamic/This item cannot be destroyed."));
            return false;
        }
        if (sameItemDropTimes > Refusals)
        {
            (lastItemDropped, sameItemDropTimes) = (null, 0);
            return true;
        }
        GuiManager.instance!.ShowOverlayInfoWithBg(Texts.Get("UI/This item cannot be destroyed."));
        return false;
    }
}

/// <summary>The way out of the sheet: an item that comes here is meant for something in the world.</summary>
public class InventoryUseAtWorldDropzone : Component, IHoverable, IPressable
{
    public void PointerEnter()
    {
        if (InventoryDragElement.instance is not { item: not null, isDraggedToWorld: false } drag)
            return;
        drag.isDraggedToWorld = true;
        GuiManager.instance!.CloseInventoryPanelForWorldDrag();
    }

    public void PointerExit() { }

    public void PointerClick(Vector2 point) => GuiManager.instance!.ShowOverlayInfoWithBg(Texts.Get("TutorialSign/Use items"));
}
