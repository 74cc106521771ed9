namespace Pell2;

/// <summary>The bin. Asks before it destroys a stack, a rare item, equipped gear or gear with runestones. Protected items have to be dropped five times in a row.</summary>
public class InventoryTrashDropzone : Component, IDropTarget, IHoverable
{
    const int MaxRefusals = 4;

    Item? lastItemDropped;
    int sameItemDropTimes;

    static InventoryDragElement Drag => InventoryDragElement.instance!;

    public void PointerEnter() => Drag.Tint(new(1, 0, 0));
    public void PointerExit() => Drag.Tint(Colour.White);

    public void Drop(GameObject dragged, Vector2 point)
    {
        // While the sheet slides out of view, the bin can pass below the pointer.
        if (Drag is not { item: { } item, isDraggedToWorld: false } || !Accepts(item))
            return;
        (ItemPlace from, int number) = (Drag.draggedFrom!, Drag.fromSlot);
        int amount = from is InventoryDropzone ? Bag.inventory.AmountAt(number) : 1;
        if (amount > 1 || item.rarity >= Item.Rarity.RARE || item.socketIds.Count > 0 || from is CharacterSheetDropzone)
            ConfirmDialog.Ask("UI/BIN_ASK", "UI/Throw away", ThrowAway, $"{(amount > 1 ? $"{Texts.Amount(amount)} × " : "")}{item.GetColoredName()}")
                .Unless(() => from is InventoryDropzone && Bag.GetItemAtSlot(number) != item);
        else
            ThrowAway();

        void ThrowAway()
        {
            from.Destroy(number);
            AudioManager2.WorldSound("items/rummage");
            Gui.UpdateBagAndSheet();
        }
    }

    bool Accepts(Item item)
    {
        if (IsLastWeapon(item))
        {
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/LAST_WEAPON"));
            return false;
        }
        (sameItemDropTimes, lastItemDropped) = (lastItemDropped?.id == item.id ? sameItemDropTimes + 1 : 1, item);
        bool isNeeded = NeededItems.Contains(item);
        if (item.IsTrashable() && !isNeeded)
            return true;
        if (item.isGenerated)
        {
            Gui.ShowOverlayInfoWithBg(Texts.Get("Dynamic/This item cannot be destroyed."));
            return false;
        }
        if (sameItemDropTimes > MaxRefusals && !isNeeded)
        {
            (lastItemDropped, sameItemDropTimes) = (null, 0);
            return true;
        }
        Gui.ShowOverlayInfoWithBg(Texts.Get("UI/This item cannot be destroyed."));
        return false;
    }

    /// <summary>The first door of the chapel requires a weapon, and there is only one before it.</summary>
    static bool IsLastWeapon(Item item) => ItemManager.IsWeapon(item.itemType)
        && Bag.inventory.itemsDictionary.Values.Concat(Party.GetCharacters().SelectMany(hero => hero.itemsOnCharacter.Values))
            .Count(other => ItemManager.IsWeapon(other.itemType)) == 1;
}

/// <summary>
/// Dragging an item from the character sheet to this area closes the sheet, so that the item can be used on something in the world.
/// </summary>
public class InventoryUseAtWorldDropzone : Component, IHoverable, IPressable
{
    public void PointerEnter()
    {
        if (InventoryDragElement.instance is not { item: not null, isDraggedToWorld: false } drag)
            return;
        drag.LeaveSheet();
        Gui.CloseInventoryPanelForWorldDrag();
    }

    public void PointerExit() { }

    public void PointerClick(Vector2 point) => Gui.ShowOverlayInfoWithBg(Texts.Get("TutorialSign/Use items"));
}
