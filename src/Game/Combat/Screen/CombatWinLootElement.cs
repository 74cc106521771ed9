namespace Pell2;

/// <summary>One thing that a victory has paid. Holding it tells what it is.</summary>
public class CombatWinLootElement : Component, IPressable
{
    LootItemWithAmount loot;

    public void Init(LootItemWithAmount entry, bool isAddedToInventory)
    {
        loot = entry;
        Slot slot = Get<Slot>()!;
        slot.Show(entry.item, entry.amount);
        slot.isRefused = !isAddedToInventory;
    }

    public void PointerDown(Vector2 point)
    {
        GuiManager.instance!.HideItemInfo(false);
        GuiManager.instance.ShowItemInfo(Get<Slot>()!, loot.item, ItemInfoPopupUi.ClickSource.CombatWinLoot);
    }

    public void PointerUp(Vector2 point) => GuiManager.instance!.HideItemInfo(false);
}
