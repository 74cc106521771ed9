using static Pell2.DealAudience;
using static Pell2.DealContent;
using static Pell2.DealFamily;

namespace Pell2;

/// <summary>All deals. If several could start, the first ones in the table do.</summary>
static class DealTable
{
    const string Free = IAPDealElement.Free;

    /// <summary>
    /// Price in favours and the displayed discount; hours until the deal ends; minimum and maximum days until it returns; purchase limits, in total
    /// (0 for none) and each time. For comparison: 100 gems buy 28,000 gold. Counted like this, a favour buys at most about 300 gems. Only the first
    /// pack gives more, because it ends before players can save up for it.
    /// </summary>
    public static List<IAPDealElement> Build() =>
    [
        //     id name                 nr family         for        product fav off   h days     max each background        contents
        Deal(  1, "UI/Starter pack",   1, Starter,       Everybody, "pack5",  3, 30, 72, 0,  0, 0, 1, "IAP_warriors",    Bag(30), Chest(30), Gems(1500), Gold(25000), Items(111, 2)),
        Deal(  2, "UI/Starter pack",   2, Starter,       Everybody, "pack2",  2, 25, 72, 0,  0, 0, 1, "IAP_artifact",    Bag(20), Chest(20), Gems(300), Gold(15000), Items(111, 1)),
        Deal(  3, "UI/Starter pack",   3, Starter,       Everybody, "pack1",  1, 20, 72, 0,  0, 0, 1, "IAP_sword",       Bag(20), Chest(10), Gold(5000), Items(111, 1)),
        Deal( 10, "UI/Adventure pack", 1, SecondStarter, Everybody, "pack1",  6, 90, 72, 0,  0, 0, 1, "IAP_warriors",    Bag(30), Chest(30), Gems(1800), Gold(25000), Items(111, 10)),
        Deal( 11, "UI/Adventure pack", 2, SecondStarter, Everybody, "pack3",  1, 80, 72, 0,  0, 0, 1, "IAP_sword",       Bag(10), Chest(10), Items(111, 5)),
        Deal( 20, "UI/Adventure pack", 3, Adventure,     Newcomers, "pack1",  5, 80, 55, 3,  8, 1, 1, "IAP_warriors",    Bag(30), Chest(30), Gems(1000), Gold(25000), Items(111, 5)),
        Deal( 21, "UI/Adventure pack", 4, Adventure,     Newcomers, "pack3",  3, 95, 55, 3,  8, 1, 1, "IAP_warriors",    Bag(15), Chest(15), Gems(500), Gold(25000), Items(111, 5)),
        Deal( 22, "UI/Adventure pack", 5, Adventure,     Newcomers, "pack4",  3, 95, 55, 3,  8, 1, 1, "IAP_warriors",    Bag(10), Chest(10), Gems(500), Gold(15000), Items(111, 10)),
        Deal( 50, "UI/Gem Pack",       1, Other,         Regulars,  "pack2", 10, 50, 70, 4, 12, 0, 1, "IAP_chest1",      Gems(1300), Bonus, Gems(1300), Items(111, 10)),
        Deal( 51, "UI/Gem Pack",       2, Other,         Regulars,  "pack5", 20, 50,  2, 4, 12, 0, 1, "IAP_chest1",      Gems(3000), Bonus, Gems(3000), Items(111, 20)),
        Deal( 52, "UI/Gem Pack",       3, Other,         Regulars,  "pack6", 40, 50, 70, 4,  8, 0, 1, "IAP_chest1",      Gems(7000), Bonus, Gems(7000), Items(111, 30)),
        Deal( 60, "UI/Gem Pack",       4, Other,         Newcomers, "pack1", 10, 75, 55, 3,  8, 0, 1, "IAP_chest1",      Gems(1300), Bonus, Gems(1300), Items(111, 20)),
        Deal( 61, "UI/Gem Pack",       5, Other,         Newcomers, "pack3",  7, 90, 55, 4,  8, 0, 1, "IAP_chest1",      Gems(900), Bonus, Gems(900), Items(111, 10)),
        Deal(130, "UI/Healing Pack",   1, Healing,       Newcomers, "pack3",  1,  0, 96, 2,  4, 0, 2, "IAP_chest3",      Items(7003, 20), Items(7004, 15), Items(7005, 10), Items(125, 8)),
        Deal(131, "UI/Healing Pack",   2, Healing,       Newcomers, "pack4",  1,  0, 72, 2,  4, 0, 2, "IAP_chest3",      Items(7003, 10), Items(7004, 7), Items(7005, 5), Items(125, 6)),
        Deal(132, "UI/Healing Pack",   3, Healing,       Regulars,  "pack3",  1,  0, 36, 3,  8, 0, 3, "IAP_chest3",      Items(7003, 15), Items(7004, 10), Items(7005, 8), Items(125, 8)),
        Deal(160, "UI/Storage Pack",   1, Storage,       Newcomers, "pack1",  1, 60, 58, 3,  5, 1, 1, "IAP_sword",       Bag(20), Chest(20), Bonus, Gems(150), Gold(10000)),
        Deal(161, "UI/Storage Pack",   2, Storage,       Newcomers, "pack3",  1, 90, 58, 2,  5, 1, 1, "IAP_sword",       Bag(10), Chest(10), Bonus, Gems(200)),
        Deal(162, "UI/Storage Pack",   3, Storage,       Regulars,  "pack2",  2, 20, 12, 4, 12, 2, 1, "IAP_sword",       Bag(35), Chest(35), Bonus, Gems(150)),
        Deal(200, "UI/Gift Pack",      1, Other,         Everybody, Free,     0,  0,  1, 2,  9, 0, 1, "IAP_fruit_chest", Items(117, 1), Items(118, 1), Gems(10), Items(111, 1)),
        Deal(201, "UI/Gift Pack",      2, Other,         Everybody, Free,     0,  0,  3, 3,  9, 0, 1, "IAP_fruit_chest", Gems(5), Items(123, 2), Items(126, 3), Items(114, 2)),
        Deal(202, "UI/Gift Pack",      3, Other,         Everybody, Free,     0,  0,  2, 4, 12, 0, 1, "IAP_fruit_chest", Gems(5), Items(128, 2), Items(130, 1), Items(113, 4)),
    ];

    static readonly DealElementItem Bonus = new(FREE_SEPARATOR, 0);

    static DealElementItem Bag(int slots) => new(InventorySpace, slots);
    static DealElementItem Chest(int slots) => new(StorageSpace, slots);
    static DealElementItem Gems(int amount) => new(Gem, amount);
    static DealElementItem Gold(int amount) => new(DealContent.Gold, amount);
    static DealElementItem Items(int item, int amount) => new(COMMON_ITEM, amount, item);

    static IAPDealElement Deal(
        int id, string term, int number, DealFamily family, DealAudience audience, string product, int favours, int discount, int hours,
        int minDays, int maxDays, int totalLimit, int limitPerOffer, string background, params List<DealElementItem> contents) => new()
    {
        id = id, term = term, number = number, family = family, audience = audience, priceKey = product, favours = favours, discount = discount,
        collectibleSeconds = hours * 3600, cooldownSecondsMin = minDays * 86400, cooldownSecondsMax = maxDays * 86400,
        buyableCount = totalLimit, buyableCountPerInterval = limitPerOffer, bgImage = background, items = contents,
    };
}
