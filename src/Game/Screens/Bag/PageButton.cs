namespace Pell2;

/// <summary>
/// Opens a page of a large container, also when an item is dragged over the button. Locked pages open the shop, which sells more slots.
/// </summary>
public abstract class PageButton : Component, IHoverable
{
    public int pageNr = 1;

    protected abstract int ShownSlots { get; }
    protected abstract int OpenPage { get; }
    protected abstract void TurnToPage();

    bool IsActive => ShownSlots > (pageNr - 1) * InventoryPageManagerUi.SlotsPerPage;

    public void UpdateButtonState()
    {
        Button button = Get<Button>()!;
        button.isPressable = IsActive || Game.isShopUnlocked;
        button.isChosen = pageNr == OpenPage;
        if (IsActive)
            button.text = $"{pageNr}";
        else
            button.sign = "Signs/locked";
        button.Sign.gameObject.SetActive(!IsActive);   // the container may have grown since the last update
    }

    public void Click()
    {
        AudioManager2.UiItemPositionChange();
        if (IsActive)
            TurnToPage();
        else
            IapPanelManagerUi.instance!.Open(IapPanelManagerUi.Tab.Storage);
    }

    public void PointerEnter()
    {
        if (IsActive && InventoryDragElement.instance?.item != null)
            TurnToPage();
    }

    public void PointerExit() { }
}
