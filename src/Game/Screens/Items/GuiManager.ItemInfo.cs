namespace Pell2;

// Item cards: one next to the selected slot, and one for the equipped item to compare with.
public partial class GuiManager
{
    const float EquippedCardX = 246, ComparedCardX = 750, ComparisonY = -40, ScreenMargin = 15;

    public ItemInfoPopupUi itemInfoPopupInventory, itemInfoPopupCompareLeft;

    /// <summary>The slot whose item is shown on the card.</summary>
    Slot? chosenSlot;

    Canvas MainCanvas => Get<Canvas>()!;

    /// <summary>
    /// Position of a card that doesn't cover the slot: to its right, or to its left if the slot is on the right side of the screen.
    /// </summary>
    Vector2 GetCardPosition(Widget slot)
    {
        Vector2 corner = slot.ToScreen(new(0, 1));
        float scale = MainCanvas.scaleFactor;
        bool isFarRight = corner.X > 0.6f * Engine.Screen.size.X;
        float offsetX = isFarRight ? -itemInfoPopupInventory.Get<Widget>()!.size.X - 12 : slot.currentSize.X + 12;
        return corner + new Vector2(offsetX, 10) * scale;
    }

    public void ShowItemInfo(Slot slot, Item item, ItemInfoPopupUi.ClickSource clickSource, int slotId = 0)
    {
        ShowItemInfo(item, GetCardPosition(slot.Get<Widget>()!), clickSource, slotId);
        chosenSlot = slot;
        slot.isChosen = itemInfoPopupInventory.gameObject.activeSelf;
    }

    /// <summary>A second call with the same item closes its card.</summary>
    public void ShowItemInfo(Item item, Vector2 position, ItemInfoPopupUi.ClickSource clickSource, int slotId)
    {
        AudioManager2.InfoPopupOpen();
        GameObject popup = itemInfoPopupInventory.gameObject;
        bool isSecondTap = popup.activeSelf && itemInfoPopupInventory.item == item;
        HideItemInfo();
        if (isSecondTap)
            return;

        popup.SetActive(true);
        itemInfoPopupInventory.Init(item, slotId, clickSource);
        popup.Get<Widget>()!.screenPosition = position;
        SetPopupPosition(itemInfoPopupInventory);
    }

    /// <summary>
    /// Keeps the card on the screen and below the sheet's title row, which has the buttons to switch heroes. Scales it down if necessary.
    /// </summary>
    static void SetPopupPosition(ItemInfoPopupUi popup)
    {
        Widget card = popup.Get<Widget>()!;
        float maxHeight = popup.gameObject.parent!.Get<Widget>()!.currentSize.Y - ScreenMargin, height = card.currentSize.Y;
        card.scale = new(Math.Min(1, maxHeight / height));
        card.position = card.position with { Y = Math.Clamp(card.position.Y, Math.Min(0, height - maxHeight), 0) };
    }

    public void HideItemInfo(bool isSoundNeeded = false)
    {
        if (isSoundNeeded)
            AudioManager2.InfoPopupClose();
        if (chosenSlot != null)
            chosenSlot.isChosen = false;
        itemInfoPopupInventory.gameObject.SetActive(false);
        itemInfoPopupCompareLeft.gameObject.SetActive(false);
    }

    public void HideItemInfo_Click() => HideItemInfo(isSoundNeeded: true);

    public void ShowComparePopups(Item item, int gearSlot)
    {
        if (GetCompareItemForPosition(item, gearSlot) is { } equippedItem)
        {
            itemInfoPopupCompareLeft.gameObject.SetActive(true);
            itemInfoPopupCompareLeft.Init(equippedItem, 0, ItemInfoPopupUi.ClickSource.Compare);
            itemInfoPopupCompareLeft.Get<Widget>()!.position = new(EquippedCardX, ComparisonY);
            SetPopupPosition(itemInfoPopupCompareLeft);
        }
        itemInfoPopupInventory.Get<Widget>()!.position = new(ComparedCardX, ComparisonY);
        SetPopupPosition(itemInfoPopupInventory);
    }

    public Item? GetCompareItemForPosition(Item item, int gearSlot) =>
        openedCharacterSheet?.GetItemAtSlot(EquipmentRules.GetSlot(item.itemType, gearSlot));

    /// <summary>State of the game that decides which buttons an item's card shows.</summary>
    public ItemSituation GetSituation(Item item) => new()
    {
        isNpcPanelOpen = NpcManagerUi.instance!.isNpcPanelOpen,
        isWornFirst = GetCompareItemForPosition(item, 1) != null,
        isWornSecond = GetCompareItemForPosition(item, 2) != null,
        isRestCompleted = Feature.Rest.isKnown,
        isCraftTabOpen = MagicForgeManager.instance!.isPanelOpen,
        isStorageChestOpen = StorageChestManager.instance!.isStorageChestOpen,
        isArcaneBoxFound = ArcaneBox.isFound,
        isCraftTierCompleted = Game.tutorialData.isCraftTierCompleted,
        canGetMore = ItemSources.IsGetMoreButtonNeeded(item),
        amount = item.isGenerated ? 1 : Bag.inventory.GetItemCount(item.id),
    };
}
