namespace Pell2;

// What nobody needs is taken apart. Marks lie on the slots of the bag, and what they would give is seen at once.
public partial class MagicForgeManager
{
    public GameObject salvageMarkedItems, forgeSalvageResultsContainerTransform;
    public Template ForgeMarkedItem, ForgeSalvageResult;
    public Button salvageMarkingButton;

    bool isSalvageMarkingTurnedOn;
    List<ForgeItem> marks = [];

    public bool IsMarked(int bagSlot) => marks.Exists(mark => mark.Slot == bagSlot);

    /// <summary>The second time it takes the mark away.</summary>
    bool Mark(ForgeItem thing)
    {
        if (!thing.Item.IsSalvagable())
            return false;
        if (marks.RemoveAll(mark => mark.Slot == thing.Slot) == 0)
            marks.Add(thing);
        ShowMarks();
        return true;
    }

    /// <summary>While marking is on, a tap in the bag does nothing else.</summary>
    public bool MarkAtATap(Item item, int slotId)
    {
        if (!isPanelOpen || !isSalvageMarkingTurnedOn)
            return false;
        AddItem(item, slotId);
        return true;
    }

    public void SalvageMarkingButton_Click()
    {
        AudioManager2.UiCommonClick();
        Screen.HideItemInfo(false);
        TurnMarking(!isSalvageMarkingTurnedOn);
    }

    void TurnMarking(bool on) => salvageMarkingButton.isChosen = isSalvageMarkingTurnedOn = on;

    public void SelectAllForSalvagingButton_Click(Item.Rarity upTo)
    {
        if (anvil.isBusy)
            return;
        AudioManager2.UiCommonClick();
        foreach (var (slot, item) in Bag.inventory.itemsDictionary.OrderBy(entry => entry.Key))
            if (item.rarity <= upTo && item.IsSalvagable() && item.IsTrashable() && !IsMarked(slot))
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

    void FollowMarks()
    {
        if (marks.Count == 0)
            return;
        marks = [.. ForgeItem.Find(marks).OfType<ForgeItem>()];
        ShowMarks();
    }

    void ShowMarks()
    {
        salvageMarkedItems.RemoveChildren();
        foreach (ForgeItem mark in marks)
        {
            Slot slot = ForgeMarkedItem.Copy<Slot>(salvageMarkedItems);
            slot.Show(mark.Item);
            slot.Get<Button>()!.click = () => AddItem(mark.Item, mark.Slot);
        }
        FillSalvageResult(SalvageRules.GetSalvageResultItems(Items(marks)));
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
        Screen.HideItemInfo(false);
        List<ForgeItem> pieces = marks;
        if (pieces.Count == 0)
            Screen.ShowOverlayInfoWithBg(Texts.Get("UI/SALVAGE_ITEM_REQUIRED"));
        else if (HasRoomAfter(pieces))
            anvil.Forge(salvageMarkedItems.GetAllBelow<Slot>(), forgeSalvageResultsContainerTransform.GetAllBelow<Slot>().First(), () => TakeApart(pieces));
    }

    /// <summary>Every piece leaves a free slot.</summary>
    static bool HasRoomAfter(List<ForgeItem> pieces) => Bag.HasRoomFor(Bag.SlotsNeeded(SalvageRules.GetSalvageResultItems(Items(pieces))) - pieces.Count);

    /// <summary>What these very pieces give. Who has gone meanwhile gives nothing.</summary>
    void TakeApart(List<ForgeItem> pieces)
    {
        pieces = [.. ForgeItem.Find(pieces).OfType<ForgeItem>()];
        if (pieces.Count == 0 || !HasRoomAfter(pieces))
            return;
        List<LootItemWithAmount> result = SalvageRules.GetSalvageResultItems(Items(pieces));
        pieces.ForEach(piece => piece.UseUp());
        Bag.AddItemsWithAmount(result);

        TurnOffSalvageMarking();
        FillSalvageResult(result);
        Deeds.Tell(new GearSalvaged());
        UpdateTabButtonStates();
    }
}
