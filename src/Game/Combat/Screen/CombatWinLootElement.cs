namespace Pell2;

/// <summary>One item of the loot. The panel shows the name of the item under the pointer; holding it shows all details.</summary>
public class CombatWinLootElement : Component, IPressable, IHoverable
{
    LootItemWithAmount loot;

    public void Init(LootItemWithAmount entry, bool isAddedToInventory)
    {
        loot = entry;
        Slot slot = Get<Slot>()!;
        slot.Show(entry.item, entry.amount, hasNameBeside: true);
        slot.isRefused = !isAddedToInventory;
    }

    /// <summary>Highlights this element if the panel describes its item.</summary>
    public void HighlightIfSelected(Item? item) => Get<Slot>()!.isChosen = item == loot.item;

    public void PointerEnter() => gameObject.GetInParents<CombatWinPanelUi>()!.DescribeLoot(loot.item);
    public void PointerExit() { }

    public void PointerDown(Vector2 point)
    {
        Gui.HideItemInfo();
        Gui.ShowItemInfo(Get<Slot>()!, loot.item, ItemInfoPopupUi.ClickSource.CombatWinLoot);
    }

    public void PointerUp(Vector2 point)
    {
        Gui.HideItemInfo();
        CombatWinPanelUi panel = gameObject.GetInParents<CombatWinPanelUi>()!;
        panel.DescribeLoot(panel.describedItem);   // the card has removed the highlight
    }
}
