using static Pell2.IAPElement.TYPE;

namespace Pell2;

/// <summary>The products that the shop sells for gems, and the jars of gems.</summary>
public class IAPElementManager
{
    const int TwoHours = 7200, FourHours = 14400, DayAndHalf = 129600;

    /// <summary>Maximum number of slots. Some of them are reserved for starter packs while these are offered.</summary>
    public const int MaxBagSlots = 200, MaxChestSlots = 215;
    const int ReservedForStarterPacks = 30;

    public readonly List<IAPElement> elements =
    [
        Jar(1, 200), Jar(2, 600), Jar(3, 1300), Jar(4, 3000, "UI/Popular"), Jar(5, 7000), Jar(6, 16000, "UI/Best value"),

        //                      id slots price limit
        Slots(INVENTORY_SPACE, 800,  5,    0,  1),
        Slots(INVENTORY_SPACE,  10, 10,  260, 17),
        Slots(STORAGE_SPACE,    16, 10,  200, 21),

        //                   id   item pieces price  restock limit
        Items(FORGE_ITEM,    11,  1005,  3,   10, TwoHours, 3),
        Items(FORGE_ITEM,    12,  1003,  5,   20, TwoHours, 5),
        Items(FORGE_ITEM,    13,  1004, 22,   20, TwoHours, 5),
        Items(FORGE_ITEM,    14,  1006, 30,   10, TwoHours, 5),
        Items(FORGE_ITEM,    15,  1007,  1,   20, TwoHours, 5),
        Items(FORGE_ITEM,    16,  1008,  1,   20, TwoHours, 20),
        Items(FORGE_ITEM,    17, 50031,  5,   50, TwoHours, 5),

        Gold(50, 5000, 20), Gold(51, 25000, 90), Gold(52, 50000, 180),

        Items(CONSUMABLE_ITEM, 199,   113, 1,   0, DayAndHalf, 1),
        Items(CONSUMABLE_ITEM, 200,   100, 2,   0, DayAndHalf, 1),
        Items(CONSUMABLE_ITEM, 201,   100, 8,  20, FourHours, 5),
        Items(CONSUMABLE_ITEM, 202,   111, 4,  40, FourHours, 3),
        Items(CONSUMABLE_ITEM, 203,   132, 2,  40, FourHours, 3),
        Items(CONSUMABLE_ITEM, 204, 80500, 5, 100, FourHours, 3),
        Items(CONSUMABLE_ITEM, 205, 30000, 1, 300),
        Items(CONSUMABLE_ITEM, 206,   137, 4,  40, FourHours, 3),
    ];

    static IAPElement Jar(int id, int gems, string badge = "") =>
        new() { id = id, type = GEM, product = $"gem{id}", amount = gems, image = "gem", badge = badge };

    static IAPElement Slots(IAPElement.TYPE type, int id, int slots, int price, int limit) => new()
    {
        id = id, type = type, amount = slots, price = price, buyableCount = limit,
        image = type == INVENTORY_SPACE ? "Tailoring_49_miner_bag" : "treasure_chest_4",
    };

    static IAPElement Gold(int id, int gold, int price) => new() { id = id, type = GOLD, amount = gold, price = price, image = "goldIcon" };

    static IAPElement Items(IAPElement.TYPE type, int id, int item, int amount, int price, int restockSeconds = 0, int limit = 0) => new()
    {
        id = id, type = type, itemId = item, amount = amount, price = price, buyableIntervalInSeconds = restockSeconds,
        buyableCountPerInterval = limit, image = ItemManager.Catalogue.GetItemById(item)!.image,
    };

    /// <summary>Two products have the same id, so saved entries are assigned by id and order.</summary>
    public void UpdateFromSave(IReadOnlyList<IAPElement> saved)
    {
        foreach (var sameIdElements in elements.GroupBy(element => element.id))
            foreach (var (element, savedElement) in sameIdElements.Zip(saved.Where(entry => entry?.id == sameIdElements.Key)))
                (element.buyCount, element.buyCountPerInterval, element.lastBoughtDateTime) =
                    (savedElement.buyCount, savedElement.buyCountPerInterval, savedElement.lastBoughtDateTime);
    }

    // ---- Jars of gems ----

    /// <summary>Additional gems with the first jar that the player buys.</summary>
    public int GetFirstBuyBonus(int gems) =>
        elements.Any(element => element.type == GEM && element.buyCount > 0) ? 0
            : gems * OnlineServicesManager.instance.firstBuyOfferPercentage / 100;

    // ---- Availability ----

    /// <summary>True if the purchase limit is reached, or if bag or chest can't grow any more.</summary>
    public static bool IsSoldOut(IAPElement element, int bagSlots, int chestSlots, bool areStarterPacksOffered)
    {
        int reservedSlots = areStarterPacksOffered ? ReservedForStarterPacks : 0;
        return element.buyableCount > 0 && (element.buyCount >= element.buyableCount
            || element.type == INVENTORY_SPACE && bagSlots + element.amount > MaxBagSlots - reservedSlots
            || element.type == STORAGE_SPACE && chestSlots + element.amount > MaxChestSlots - reservedSlots);
    }

    /// <summary>Time until the product is available again. Resets its counter when that time is over.</summary>
    public static TimeSpan GetWaitingTime(IAPElement element, DateTime now)
    {
        if (element.buyableCountPerInterval == 0 || element.buyCountPerInterval < element.buyableCountPerInterval)
            return TimeSpan.Zero;
        TimeSpan remaining = Cooldown.Remaining(ref element.lastBoughtDateTime, now, TimeSpan.FromSeconds(element.buyableIntervalInSeconds));
        if (remaining == TimeSpan.Zero)
            element.buyCountPerInterval = 0;
        return remaining;
    }

    // ---- Purchases for gems ----

    public static bool Buy(IAPElement element)
    {
        if (Game.gemAmount < element.price)
        {
            Gui.OpenNotEnoughGemsPopup(element.price);
            return false;
        }
        if (!Give(element))
            return false;
        AnalyticsManager.CustomEvent(
            element.type switch
            {
                GOLD => "IAPBuyGold",
                INVENTORY_SPACE => "IAPBuyInventorySpace",
                STORAGE_SPACE => "IAPBuyStorageSpace",
                _ => "IAPBuyItem"
            },
            ("iapItemId", element.id));
        if (element.type == GOLD)
            AudioManager2.ReciveGold();
        else
            AudioManager2.UiItemPositionChange();
        Game.RemoveGems(element.price);
        element.buyCount++;
        if (element.buyableCountPerInterval > 0)
            (element.buyCountPerInterval, element.lastBoughtDateTime) = (element.buyCountPerInterval + 1, Clock.LocalNow);
        return true;
    }

    /// <summary>False if there is no room. The player has already been told then.</summary>
    static bool Give(IAPElement element)
    {
        switch (element.type)
        {
            case INVENTORY_SPACE:
                Say("UI/You got x inventory space.", Bag.GetNumberOfSlots());
                Bag.AddSlots(element.amount);
                return true;
            case STORAGE_SPACE:
                Say("UI/You got x storage chest space.", Game.storageInventory.numberOfSlots);
                StorageChestManager.AddSlots(element.amount);
                return true;
            case GOLD:
                return Bag.AddGold(element.amount, overlayMessage: true, GoldSource.Loot);
            default:
                return Bag.AddItemsWithAmount([new() { item = ItemManager.Catalogue.GetItemById(element.itemId)!, amount = element.amount }]);
        }

        void Say(string term, int previousSlots) =>
            Gui.ShowOverlayInfoWithBg(Texts.Get(term, element.amount, previousSlots + element.amount, previousSlots));
    }
}
