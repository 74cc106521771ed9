namespace Pell2;

// The salvage tab, which turns gear into materials. Gear is marked in the bag, and the materials are shown in advance.
public partial class MagicForgeManager
{
    public GameObject salvageMarkedItems, salvageArrow, forgeSalvageResultsContainerTransform;
    public Template ForgeMarkedItem, ForgeSalvageResult;
    public Button salvageMarkingButton;

    bool isSalvageMarkingTurnedOn;
    List<ForgeItem> marks = [];

    public bool IsMarked(int bagSlot) => marks.Exists(mark => mark.Slot == bagSlot);

    /// <summary>Marks an item, or removes its mark.</summary>
    bool Mark(ForgeItem forgeItem)
    {
        if (!forgeItem.Item.IsSalvagable() || !CanUseUpOrNotify(forgeItem.Item))
            return false;
        if (marks.RemoveAll(mark => mark.Slot == forgeItem.Slot) == 0)
            marks.Add(forgeItem);
        ShowMarks();
        return true;
    }

    /// <summary>While the marking mode is on, a click on an item in the bag only marks it. A double click counts once, or it would clear its own mark.</summary>
    public bool MarkOnClick(Item item, int slotId, bool isSecondTap)
    {
        if (!isPanelOpen || !isSalvageMarkingTurnedOn)
            return false;
        if (!isSecondTap)
            AddItem(item, slotId);
        return true;
    }

    public void SalvageMarkingButton_Click()
    {
        AudioManager2.UiCommonClick();
        Gui.HideItemInfo();
        TurnMarking(!isSalvageMarkingTurnedOn);
    }

    void TurnMarking(bool isOn) => salvageMarkingButton.isChosen = isSalvageMarkingTurnedOn = isOn;

    public void SelectAllForSalvagingButton_Click(Item.Rarity maxRarity)
    {
        if (anvil.isBusy)
            return;
        AudioManager2.UiCommonClick();
        foreach (var (slot, item) in Bag.inventory.itemsDictionary.OrderBy(entry => entry.Key))
            if (item.rarity <= maxRarity && item.IsSalvagable() && item.IsTrashable() && !NeededItems.Contains(item) && !IsMarked(slot))
                marks.Add(new(item, Bag.inventory, slot));
        ShowMarks();
    }

    public void ResetSalvageSelectionButton_Click()
    {
        if (anvil.isBusy)
            return;
        AudioManager2.UiCommonClick();
        TurnOffSalvageMarking();
    }

    void TurnOffSalvageMarking()
    {
        TurnMarking(false);
        marks = [];
        ShowMarks();
    }

    void UpdateMarks()
    {
        if (marks.Count == 0)
            return;
        marks = [.. ForgeItem.Find(marks).OfType<ForgeItem>()];
        ShowMarks();
    }

    void ShowMarks()
    {
        salvageMarkedItems.RemoveChildren();
        salvageArrow.SetActive(marks.Count > 0);
        foreach (ForgeItem mark in marks)
        {
            Slot slot = ForgeMarkedItem.Copy<Slot>(salvageMarkedItems);
            slot.Show(mark.Item);
            slot.Get<Button>()!.click = () => AddItem(mark.Item, mark.Slot);
        }
        FillSalvageResult(SalvageRules.GetSalvageResultItems(GetItems(marks)));
        InventoryPageManagerUi.instance.UpdateInventory();
    }

    void FillSalvageResult(List<LootItemWithAmount> result)
    {
        forgeSalvageResultsContainerTransform.RemoveChildren();
        foreach (LootItemWithAmount row in result)
            ForgeSalvageResult.Copy<ForgeResult>(forgeSalvageResultsContainerTransform).SetItem(row.item, row.amount);
    }

    public void StartSalvage_Click()
    {
        if (anvil.isBusy)
            return;
        AudioManager2.UiCommonClick();
        Gui.HideItemInfo();
        List<ForgeItem> pieces = marks;
        if (pieces.Count == 0)
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/SALVAGE_ITEM_REQUIRED"));
        else if (HasRoomAfter(pieces))
            anvil.Forge(salvageMarkedItems.GetAllBelow<Slot>(),
                forgeSalvageResultsContainerTransform.GetAllBelow<Slot>().First(), () => Salvage(pieces));
    }

    /// <summary>Each piece leaves a free slot.</summary>
    static bool HasRoomAfter(List<ForgeItem> pieces) =>
        Bag.HasRoomFor(Bag.SlotsNeeded(SalvageRules.GetSalvageResultItems(GetItems(pieces))) - pieces.Count);

    /// <summary>Salvages the marked items. Ignores those that have left their slot during the animation.</summary>
    void Salvage(List<ForgeItem> pieces)
    {
        pieces = [.. ForgeItem.Find(pieces).OfType<ForgeItem>()];
        if (pieces.Count == 0 || !HasRoomAfter(pieces))
            return;
        List<LootItemWithAmount> result = SalvageRules.GetSalvageResultItems(GetItems(pieces));
        pieces.ForEach(piece => piece.UseUp());
        Bag.AddItemsWithAmount(result);

        TurnOffSalvageMarking();
        FillSalvageResult(result);
        GameEvents.Raise(new GearSalvaged());
        UpdateTabButtonStates();
    }
}
