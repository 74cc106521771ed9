namespace Pell2;

public enum PurchaseResult { Done, TooExpensive, NoRoom }

public enum GoldSource { CombatWin, Loot, SellToNpc }

/// <summary>An item and its amount, for example as loot or reward.</summary>
public class LootItemWithAmount
{
    public Item item;
    public int amount = 1;
}

/// <summary>The party's bag. All changes are made by this class; views subscribe to its events.</summary>
public partial class InventoryManager
{
    const int GoldLostOnDeath = 20;   // percent

    public Inventory inventory = new();

    /// <summary>Slots with new items that the player hasn't looked at.</summary>
    public List<int> newItemSlotIds = [];

    /// <summary>Called after every change of items or gold.</summary>
    public event Action? Changed;

    /// <summary>Called with new items that the player should be notified about.</summary>
    public event Action<Item, int>? Received;

    /// <summary>Called without enough room, with the number of slots that are needed.</summary>
    public event Action<int>? Full;

    // ---- Capacity ----

    public int GetNumberOfSlots() => inventory.numberOfSlots;

    /// <summary>There are eight pages of 25 slots.</summary>
    public void SetNumberOfSlots(int amount) => inventory.numberOfSlots = Math.Clamp(amount, 25, 200);
    public void AddSlots(int amount)
    {
        SetNumberOfSlots(inventory.numberOfSlots + amount);
        UpdateInventory();
    }

    public int GetEmptySpaceCount() => inventory.numberOfSlots - inventory.GetUsedSpace();
    public Item? GetItemAtSlot(int slotId) => inventory.GetItemAtSlotId(slotId);

    /// <summary>Notifies the player if there isn't enough room.</summary>
    public bool HasRoomFor(int slots)
    {
        if (GetEmptySpaceCount() >= slots)
            return true;
        Full?.Invoke(slots);
        return false;
    }

    // ---- Adding items ----

    /// <summary>Finds a slot if none is given. Returns false without a message if the slot contains another item.</summary>
    public bool AddItem(Item item, bool chatMessage, int amountToAdd = 1, int slotId = -1, bool needNewItemLabel = true,
        bool isWarningMessageNeeded = true)
    {
        int slot = slotId == -1 ? inventory.GetFirstAvailableSlotForItem(item) : slotId;
        PlacementResult placementResult = inventory.Add(item, amountToAdd, slot);
        if (placementResult == PlacementResult.NoRoom && isWarningMessageNeeded)
            Full?.Invoke(1);
        if (placementResult != PlacementResult.Done)
            return false;

        if (chatMessage)
            Received?.Invoke(item, amountToAdd);
        if (needNewItemLabel)
            newItemSlotIds.Add(slot);
        GameEvents.Raise(new ItemFound(item.id, amountToAdd));
        UpdateInventory();
        return true;
    }

    public bool AddItemById(int itemId, int amount = 1) =>
        ItemManager.Catalogue.GetItemById(itemId) is { } item && AddItem(item, chatMessage: true, amount);

    /// <summary>Adds all items or none.</summary>
    public bool AddItemsWithAmount(IReadOnlyList<LootItemWithAmount> items)
    {
        int needed = SlotsNeeded(items);
        if (needed > 0 && !HasRoomFor(needed))
            return false;
        foreach (LootItemWithAmount entry in items)
            AddItem(entry.item, chatMessage: true, entry.amount);
        return true;
    }

    public bool AddItems(IEnumerable<Item> items, int goldAmount)
    {
        if (!AddItemsWithAmount(items.Select(item => new LootItemWithAmount { item = item }).ToList()))
            return false;
        if (goldAmount > 0)
            AddGold(goldAmount, overlayMessage: true, GoldSource.Loot);
        return true;
    }

    /// <summary>Stackable items need no slot if the bag already contains some.</summary>
    public int SlotsNeeded(IEnumerable<LootItemWithAmount> items)
    {
        var counted = new HashSet<int>();
        return items.Count(entry => !entry.item.IsStackable() || !inventory.IsItemInInventory(entry.item.id) && counted.Add(entry.item.id));
    }

    // ---- Trade ----

    /// <summary>The party can buy items back for the price that it received.</summary>
    public static long GetPrice(Item item, int amount, bool isBuyback) =>
        (long)amount * (isBuyback ? item.GetSellValue() : item.GetSellValueForBuy());

    public PurchaseResult BuyFromNpc(Item item, int toSlotId, int buyAmount, bool isBuyback)
    {
        long price = GetPrice(item, buyAmount, isBuyback);
        if (inventory.goldAmount < price)
            return PurchaseResult.TooExpensive;
        if (!AddItem(item, chatMessage: false, buyAmount, toSlotId, needNewItemLabel: false))
            return PurchaseResult.NoRoom;
        item.isStatsHidden = false;
        RemoveGold((int)price);
        return PurchaseResult.Done;
    }

    // ---- Removing and moving items ----

    /// <summary>Removes one item, or the whole stack if the amount is -1.</summary>
    public void RemoveItemAtSlot(int slotId, int amountToRemove) => inventory.RemoveItemAtSlot(slotId, amountToRemove);
    public void RemoveItemById(int itemId, int amountToRemove) => inventory.RemoveItemById(itemId, amountToRemove);

    public void SwitchItemsAtSlots(int slotFrom, int slotTo)
    {
        inventory.SwitchItemsAtSlots(slotFrom, slotTo);
        UpdateInventory();
    }

    // ---- Money ----

    public bool AddGold(int amount, bool overlayMessage, GoldSource goldSource)
    {
        inventory.goldAmount = (int)Math.Min(int.MaxValue, (long)inventory.goldAmount + amount);
        if (overlayMessage && ItemManager.Catalogue.GetItemById(RewardItems.Gold) is { } gold)
            Received?.Invoke(gold, amount);
        if (goldSource != GoldSource.SellToNpc)
            GameEvents.Raise(new GoldFound(amount));
        UpdateInventory();
        return true;
    }

    public void RemoveGold(int amount)
    {
        inventory.goldAmount -= amount;
        UpdateInventory();
    }

    public void RemoveGoldAfterDeath() => RemoveGold((int)((long)inventory.goldAmount * GoldLostOnDeath / 100));

    // ---- Saves and views ----

    public void UpdateInventory() => Changed?.Invoke();
    public void ClearNewItems() => newItemSlotIds.Clear();

    public void ClearNewItemAtSlot(int slotId)
    {
        newItemSlotIds.RemoveAll(id => id == slotId);   // a stack is listed once for each time that it grew
        UpdateInventory();
    }

    /// <summary>Keeps the number of slots, which all profiles share.</summary>
    public void SetInventoryAfterLoadGame(Inventory inventoryToSet)
    {
        inventory.itemsDictionary = inventoryToSet.itemsDictionary;
        inventory.itemsCount = inventoryToSet.itemsCount ?? inventory.itemsCount;
        (inventory.goldAmount, inventory.missionTokenAmount) = (inventoryToSet.goldAmount, inventoryToSet.missionTokenAmount);
        foreach (Item item in inventory.itemsDictionary.Values)
            if (!item.isGenerated && ItemManager.Catalogue.GetItemById(item.id) is { } prototype)
                item.actionCost = prototype.actionCost;
        UpdateInventory();
    }
}
