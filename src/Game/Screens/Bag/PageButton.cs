namespace Pell2;

/// <summary>
/// Turns to its page of a large container, also for an item that is carried over it. Pages that it doesn't have yet lead to the shop, which has room.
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
        button.Sign.gameObject.SetActive(!IsActive);   // there may be more room than a moment ago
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
