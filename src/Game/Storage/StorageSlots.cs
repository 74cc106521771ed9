namespace Pell2;

/// <summary>One slot of the current page. Covered with boards if the chest doesn't have this slot.</summary>
public class StorageChestElement : Component
{
    public GameObject boards;

    public void Init(int slotId)
    {
        bool isAvailable = slotId < StorageChestManager.Storage.GetShownSlots();
        gameObject.name = $"ChestSlot{slotId}";
        boards.SetActive(!isAvailable);
        Get<StorageChestDropzone>()!.slotId = isAvailable ? slotId : -1;
        Item? item = Get<ItemDraggable>()!.item = StorageChestManager.Storage.GetItemAtSlotId(slotId);
        if (InventoryDragElement.instance!.IsFrom<StorageChestDropzone>(slotId, item))
            item = null;
        Get<Slot>()!.Show(item, StorageChestManager.Storage.AmountAt(slotId));
    }
}

public class StorageChestDropzone : ItemPlace, IDropTarget
{
    /// <summary>-1 if the chest doesn't have this slot.</summary>
    [NotSerialized] public int slotId;

    static StorageChestManager Chest => StorageChestManager.instance!;

    public override ItemInfoPopupUi.ClickSource clickSource => ItemInfoPopupUi.ClickSource.StorageChest;
    public override int slotNumber => slotId;

    public override void DoubleTapped(Item item) => Chest.TakeOut(item, slotId);

    public override bool MoveToBag(Item item, int slotNumber, int bagSlot) => Chest.TakeOut(item, slotNumber, bagSlot);

    /// <summary>Items in the chest can't be destroyed.</summary>
    public override void Destroy(int slotNumber) { }

    public void Drop(GameObject dragged, Vector2 point)
    {
        if (InventoryDragElement.instance is not { item: { } item } drag || slotId < 0)
            return;
        if (drag.draggedFrom is StorageChestDropzone)
        {
            StorageChestManager.Storage.SwitchItemsAtSlots(drag.fromSlot, slotId);
            AudioManager2.UiItemPositionChange();
        }
        else if (drag.draggedFrom is InventoryDropzone)
            Chest.PutAway(item, drag.fromSlot, slotId);
        drag.ClearDraggableItem();
    }
}

public class StoragePageButton : PageButton
{
    static StorageChestManager Chest => StorageChestManager.instance!;

    protected override int ShownSlots => StorageChestManager.Storage.GetShownSlots();
    protected override int OpenPage => Chest.currentStoragePage;
    protected override void TurnToPage() => Chest.SwitchStorageChestPage(pageNr);
}

/// <summary>A storage chest in a level.</summary>
public class StorageChestClick : Component
{
    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this))
            StorageChestManager.instance!.OpenStorageChestPanel();
    }
}
