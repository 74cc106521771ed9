namespace Pell2;

/// <summary>
/// The bag: pages of 25 slots, and a popup for sorting. Sheet, trade, forge and storage chest share this widget: it moves between them.
/// </summary>
public class InventoryPageManagerUi : Component
{
    public const int SlotsPerPage = 25;

    public static InventoryPageManagerUi instance => Gui.inventoryInnerContTransform;

    [NotSerialized] public int currentInventoryPage = 1;
    public List<InventoryElementGridUi> inventorySlots = [];
    public List<InventoryPageButton> inventoryPageButtons = [];
    public GameObject sortInventorySelectPopupGo;

    sealed record HostPanel(GameObject container, Action<Item, int> whenTappedTwice, Predicate<Item> isUnusable);

    /// <summary>Panels that show the bag, the topmost last.</summary>
    readonly List<HostPanel> hostPanels = [];

    /// <summary>Moves the bag into the panel that opens. The panel handles double taps on items, closes their card, and defines which items it can't use.</summary>
    public void MoveInto(GameObject container, Action<Item, int> whenTappedTwice, Predicate<Item>? isUnusable = null)
    {
        hostPanels.RemoveAll(hostPanel => hostPanel.container == container);
        hostPanels.Add(new(container, whenTappedTwice, isUnusable ?? (_ => false)));
        MoveToTopPanel();
    }

    /// <summary>Called when a panel with the bag has closed. The bag returns to the panel below, if there is one.</summary>
    public void ReturnToPanelBelow()
    {
        // The container itself is also inactive while the sheet shows another page.
        hostPanels.RemoveAll(hostPanel => !hostPanel.container.GetInParents<Fader>()!.gameObject.isActive);
        if (hostPanels.Count > 0)
            MoveToTopPanel();
    }

    void MoveToTopPanel()
    {
        sortInventorySelectPopupGo.SetActive(false);
        gameObject.SetParent(hostPanels[^1].container, keepWorldPosition: false);
    }

    public void TappedTwice(Item item, int slotId) => hostPanels[^1].whenTappedTwice(item, slotId);

    protected override void OnEnabled() => UpdateInventory();

    public void UpdateInventory()
    {
        if (!gameObject.isActive)
            return;
        int firstSlot = (currentInventoryPage - 1) * SlotsPerPage;
        for (int i = 0; i < inventorySlots.Count; i++)
            inventorySlots[i].Init(firstSlot + i, hostPanels[^1].isUnusable);
        foreach (InventoryPageButton button in inventoryPageButtons)
            button.UpdateButtonState();
    }

    public void SwitchInventoryPage(int page)
    {
        currentInventoryPage = page;
        Gui.HideItemInfo();
        UpdateInventory();
    }

    // ---- Sorting ----

    public void SortInventoryButtonClick()
    {
        AudioManager2.DecorativeElelmentClick();
        sortInventorySelectPopupGo.SetActive(!sortInventorySelectPopupGo.activeSelf);
        Gui.HideItemInfo();
    }

    public void SortInventoryButtonByRarityClick() => Sort(Bag.SortByRarity);
    public void SortInventoryButtonByLevelClick() => Sort(Bag.SortByLevel);
    public void SortInventoryButtonByItemTypeClick() => Sort(Bag.SortByItemType);

    void Sort(Action sort)
    {
        AudioManager2.UiItemPositionChange();
        Bag.ClearNewItems();
        sort();
        sortInventorySelectPopupGo.SetActive(false);
        InventoryDragElement.instance!.ClearDraggableItem();
        SwitchInventoryPage(1);
    }
}

/// <summary>One slot of the page that is open.</summary>
public class InventoryElementGridUi : Component
{
    public void Init(int slotId, Predicate<Item> isDimmed)
    {
        Item? item = Get<ItemDraggable>()!.item = Bag.GetItemAtSlot(slotId);
        Get<InventoryDropzone>()!.slotId = slotId;
        gameObject.name = $"BagSlot{slotId}";
        if (InventoryDragElement.instance!.IsFrom<InventoryDropzone>(slotId, item))
            item = null;

        Slot slot = Get<Slot>()!;
        slot.isHidden = slotId >= Bag.inventory.GetShownSlots();   // hidden, but still active: an item may be dragged from this slot to another page
        slot.Show(item, Bag.inventory.AmountAt(slotId));
        slot.cost = CombatManagerUi.GetCost(item);
        slot.mark = MagicForgeManager.instance!.IsMarked(slotId) ? "Signs/forge" : "";
        slot.isNew = item != null && Bag.newItemSlotIds.Contains(slotId);
        slot.isDimmed = item != null && isDimmed(item);
    }
}

public class InventoryPageButton : PageButton
{
    static InventoryPageManagerUi Pages => InventoryPageManagerUi.instance;

    protected override int ShownSlots => Bag.inventory.GetShownSlots();
    protected override int OpenPage => Pages.currentInventoryPage;
    protected override void TurnToPage() => Pages.SwitchInventoryPage(pageNr);
}
