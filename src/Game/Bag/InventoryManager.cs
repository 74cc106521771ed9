namespace Pell2;

public enum Purchase { Done, TooExpensive, NoRoom }

public enum GoldSource { CombatWin, Loot, SellToNpc }

/// <summary>An item and how many of it: what a chest, a fight or a reward hands out.</summary>
public class LootItemWithAmount
{
    public Item item;
    public int amount = 1;
}

/// <summary>The party's bag. Every way in and out goes through here; whoever shows it listens to the events.</summary>
public partial class InventoryManager
{
    const int GoldLostOnDeath = 20;   // percent

    public Inventory inventory = new();

    /// <summary>Slots whose things came in since the player last looked.</summary>
    public List<int> newItemSlotIds = [];

    /// <summary>Anything in the bag or the purse is different now.</summary>
    public event Action? Changed;

    /// <summary>Something came in that the player should be told about.</summary>
    public event Action<Item, int>? Received;

    /// <summary>Not enough room; the number of slots that would be needed.</summary>
    public event Action<int>? Full;

    // ---- Room ----

    public int GetNumberOfSlots() => inventory.numberOfSlots;

    /// <summary>Pages show 25 slots each, and there are eight.</summary>
    public void SetNumberOfSlots(int amount) => inventory.numberOfSlots = Math.Clamp(amount, 25, 200);
    public void AddSlots(int amount)
    {
        SetNumberOfSlots(inventory.numberOfSlots + amount);
        UpdateInventory();
    }

    public int GetEmptySpaceCount() => inventory.numberOfSlots - inventory.GetUsedSpace();
    public Item? GetItemAtSlot(int slotId) => inventory.GetItemAtSlotId(slotId);

    /// <summary>Tells the player when there isn't.</summary>
    public bool HasRoomFor(int slots)
    {
        if (GetEmptySpaceCount() >= slots)
            return true;
        Full?.Invoke(slots);
        return false;
    }

    // ---- In ----

    /// <summary>Without a slot it finds one. A slot that holds something else refuses in silence.</summary>
    public bool AddItem(Item item, bool chatMessage, int amountToAdd = 1, int slotId = -1, bool needNewItemLabel = true,
        bool isWarningMessageNeeded = true)
    {
        int slot = slotId == -1 ? inventory.GetFirstAvailableSlotForItem(item) : slotId;
        Placing placing = inventory.Add(item, amountToAdd, slot);
        if (placing == Placing.NoRoom && isWarningMessageNeeded)
            Full?.Invoke(1);
        if (placing != Placing.Done)
            return false;

        if (chatMessage)
            Received?.Invoke(item, amountToAdd);
        if (needNewItemLabel)
            newItemSlotIds.Add(slot);
        Deeds.Tell(new ItemFound(item.id, amountToAdd));
        UpdateInventory();
        return true;
    }

    public bool AddItemById(int itemId, int amount = 1) =>
        ItemManager.Catalogue.GetItemById(itemId) is { } item && AddItem(item, chatMessage: true, amount);

    /// <summary>The whole batch goes in, or nothing of it.</summary>
    public bool AddItemsWithAmount(IReadOnlyList<LootItemWithAmount> batch)
    {
        int needed = SlotsNeeded(batch);
        if (needed > 0 && !HasRoomFor(needed))
            return false;
        foreach (LootItemWithAmount entry in batch)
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

    /// <summary>What stacks needs none if there is some already.</summary>
    public int SlotsNeeded(IEnumerable<LootItemWithAmount> batch)
    {
        var counted = new HashSet<int>();
        return batch.Count(entry => !entry.item.IsStackable() || !inventory.IsItemInInventory(entry.item.id) && counted.Add(entry.item.id));
    }

    // ---- Trade ----

    /// <summary>Things that the party sold before cost what it got for them.</summary>
    public static long GetPrice(Item item, int amount, bool isBuyback) =>
        (long)amount * (isBuyback ? item.GetSellValue() : item.GetSellValueForBuy());

    public Purchase BuyFromNpc(Item item, int toSlotId, int buyAmount, bool isBuyback)
    {
        long price = GetPrice(item, buyAmount, isBuyback);
        if (inventory.goldAmount < price)
            return Purchase.TooExpensive;
        if (!AddItem(item, chatMessage: false, buyAmount, toSlotId, needNewItemLabel: false))
            return Purchase.NoRoom;
        item.isStatsHidden = false;
        RemoveGold((int)price);
        return Purchase.Done;
    }

    // ---- Out ----

    /// <summary>One piece, or the whole stack with -1.</summary>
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
        inventory.goldAmount += amount;
        if (overlayMessage && ItemManager.Catalogue.GetItemById(RewardItems.Gold) is { } gold)
            Received?.Invoke(gold, amount);
        if (goldSource != GoldSource.SellToNpc)
            Deeds.Tell(new GoldFound(amount));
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
        newItemSlotIds.Remove(slotId);
        UpdateInventory();
    }

    /// <summary>The number of slots is not part of it: all profiles share that.</summary>
    public void SetInventoryAfterLoadGame(Inventory inventoryToSet)
    {
        inventory.itemsDictionary = inventoryToSet.itemsDictionary;
        inventory.itemsCount = inventoryToSet.itemsCount ?? inventory.itemsCount;
        (inventory.goldAmount, inventory.missionTokenAmount) = (inventoryToSet.goldAmount, inventoryToSet.missionTokenAmount);
        foreach (Item item in inventory.itemsDictionary.Values)
            if (!item.isGenerated && ItemManager.Catalogue.GetItemById(item.id) is { } model)
                item.actionCost = model.actionCost;
        UpdateInventory();
    }
}
