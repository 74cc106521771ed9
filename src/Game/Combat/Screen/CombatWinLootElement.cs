namespace Pell2;

/// <summary>One thing that a victory has paid. The panel names the one under the pointer; holding it tells everything.</summary>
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

    /// <summary>The panel speaks of this one, or of another.</summary>
    public void ShowWhetherMeant(Item? item) => Get<Slot>()!.isChosen = item == loot.item;

    public void PointerEnter() => gameObject.GetInParents<CombatWinPanelUi>()!.DescribeLoot(loot.item);
    public void PointerExit() { }

    public void PointerDown(Vector2 point)
    {
        GuiManager.instance!.HideItemInfo(false);
        GuiManager.instance.ShowItemInfo(Get<Slot>()!, loot.item, ItemInfoPopupUi.ClickSource.CombatWinLoot);
    }

    public void PointerUp(Vector2 point) => GuiManager.instance!.HideItemInfo(false);
}
