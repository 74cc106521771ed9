using static Pell2.Item.ItemType;

namespace Pell2;

/// <summary>The storage chest, displayed next to the bag. All storage chests in the world have the same contents.</summary>
public class StorageChestManager : Component
{
    public const int MinSlots = 15, MaxSlots = 225;

    // Item types that aren't in the list come first.
    static readonly List<Item.ItemType> typeOrder =
    [
        Weapon, SHIELD, ARMOR, HAT, BOOTS, BRACERS, BELT, GLOVES, CLOAK, RING, NECKLACE, CONSUMABLE, KEY, MAP, PROPS,
        FORGE_INGREDIENT, RUNE_FOR_FORGE, RUNE_FOR_UPGRADE, RUNE_FOR_CHANCE, EQUIPMENT_SOCKET_GEM,
    ];

    public static StorageChestManager? instance;

    public Fader storageChestPanelGo;
    public GameObject storagePanelInventoryContainer, sortStorageSelectPopupGo;
    public Text spaceAmountText;
    public Button mergeAllStackableItemsIntoStorageButton;
    public List<StorageChestElement> chestInventoryContainerTransform = [];
    public List<StoragePageButton> storagePageButtons = [];

    [NotSerialized] public int currentStoragePage = 1;

    public static Inventory Storage => Game.storageInventory;
    public bool isStorageChestOpen => storageChestPanelGo.gameObject.isActive;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    protected override void OnFirstFrame() => Bag.Changed += UpdateSlots;

    public static void AddSlots(int amount)
    {
        Storage.numberOfSlots = Math.Min(MaxSlots, Storage.numberOfSlots + amount);
        Bag.UpdateInventory();
    }

    // ---- Opening and closing ----

    public void OpenStorageChestPanel()
    {
        AudioManager2.ChestOpen("world/chest open");
        InventoryPageManagerUi.instance.MoveInto(storagePanelInventoryContainer, (item, slot) => PutAway(item, slot));
        sortStorageSelectPopupGo.SetActive(false);
        storageChestPanelGo.Appear();
        UpdateSlots();
        Feature.StorageChest.Announce();
    }

    public void CloseStorageChestPanel_Click()
    {
        AudioManager2.CloseRestPanel();
        CloseStorageChestPanel();
    }

    public void CloseStorageChestPanel()
    {
        if (!storageChestPanelGo.gameObject.activeSelf)
            return;
        Gui.HideItemInfo();
        InventoryDragElement.instance!.ClearDraggableItem();
        storageChestPanelGo.Vanish().Then(InventoryPageManagerUi.instance.ReturnToPanelBelow);
    }

    public void HelpButton_Click() => Gui.ShowOverlayInfoWithBg(Texts.Get("UI/StorageChestDesc"));

    // ---- Display ----

    /// <summary>Called after every change of items.</summary>
    public void UpdateSlots()
    {
        if (!isStorageChestOpen)
            return;
        int firstSlot = (currentStoragePage - 1) * InventoryPageManagerUi.SlotsPerPage;
        for (int i = 0; i < chestInventoryContainerTransform.Count; i++)
            chestInventoryContainerTransform[i].Init(firstSlot + i);
        storagePageButtons.ForEach(button => button.UpdateButtonState());
        spaceAmountText.text = $"{Storage.GetUsedSpace()}/{Storage.numberOfSlots}";
        mergeAllStackableItemsIntoStorageButton.isPressable = MovableItems().Any();
    }

    public void SwitchStorageChestPage(int page)
    {
        currentStoragePage = page;
        Gui.HideItemInfo();
        UpdateSlots();
    }

    // ---- Moving items, always as a whole stack ----

    /// <summary>Moves an item from the bag to this slot, or to any suitable one.</summary>
    public bool PutAway(Item item, int bagSlot, int toSlot = -1)
    {
        switch (Storage.Add(item, Bag.inventory.AmountAt(bagSlot), toSlot == -1 ? Storage.GetFirstAvailableSlotForItem(item) : toSlot))
        {
            case PlacementResult.NoRoom:
                Gui.ShowOverlayInfoWithBg(Texts.Get("UI/Not enough space in the storage chest."));
                return false;
            case PlacementResult.SlotTaken:
                return false;
        }
        Bag.RemoveItemAtSlot(bagSlot, -1);
        UpdateAfterMove();
        return true;
    }

    /// <summary>Moves an item to the bag. If the bag is full, it notifies the player, and the item stays in the chest.</summary>
    public bool TakeOut(Item item, int chestSlot, int toSlot = -1)
    {
        if (Storage.GetItemAtSlotId(chestSlot) != item)
            return false;   // the forge has just used it up
        if (!Bag.AddItem(item, chatMessage: false, Storage.AmountAt(chestSlot), toSlot, needNewItemLabel: false))
            return false;
        Storage.RemoveItemAtSlot(chestSlot, -1);
        UpdateAfterMove();
        return true;
    }

    static void UpdateAfterMove()
    {
        Gui.HideItemInfo();
        AudioManager2.UiItemPositionChange();
        Bag.UpdateInventory();
    }

    /// <summary>Stackable items that are both in the chest and in the bag.</summary>
    static IEnumerable<Item> MovableItems() =>
        Storage.itemsDictionary.Values.Where(item => item.IsStackable() && Bag.inventory.IsItemInInventory(item.id));

    public void MoveAllStackableItemsToStorage()
    {
        foreach (Item item in MovableItems().ToArray())
        {
            int amount = Bag.inventory.GetItemCount(item.id);
            Storage.Add(item, amount, Storage.GetItemSlotId(item.id));
            Bag.RemoveItemById(item.id, amount);
        }
        UpdateAfterMove();
    }

    // ---- Order ----

    public void SortStorageButtonClick()
    {
        AudioManager2.DecorativeElelmentClick();
        Gui.HideItemInfo();
        sortStorageSelectPopupGo.SetActive(!sortStorageSelectPopupGo.activeSelf);
    }

    public void SortStorageButtonByRarityClick() => Sort(items => items
        .OrderBy(item => typeOrder.IndexOf(item.itemType)).ThenByDescending(item => item.rarity).ThenBy(item => item.name, StringComparer.Ordinal));

    public void SortStorageButtonByLevelClick() => Sort(items => items.OrderByDescending(item => item.level).ThenByDescending(item => item.rarity));

    void Sort(Func<IEnumerable<Item>, IEnumerable<Item>> order)
    {
        AudioManager2.UiItemPositionChange();
        Storage.Sort(order);
        sortStorageSelectPopupGo.SetActive(false);
        SwitchStorageChestPage(1);
    }
}
