namespace Legacy;

/// <summary>An offer: up to three kinds of items and gold for another item. The ids are those of the old catalogue.</summary>
public sealed class MarketElement
{
    public int id;
    public int requiredItem1Id, requiredItem1Amount;
    public int requiredItem2Id, requiredItem2Amount;
    public int requiredItem3Id, requiredItem3Amount;
    public int requiredGoldAmount;
    public int rewardItemId, rewardItemAmount;
    public int requiredLevel = 1;
}

public sealed class MarketManager
{
    public readonly List<MarketElement> marketElements =
    [
        //     gold   reward      required items
        Offer(  200, (1, 30005), (7, 10007), (5, 10003), (5, 10002)),
        Offer(  200, (1, 30003), (7, 10007), (2, 10006), (3, 10003)),
        Offer(   30, (5, 10003), (10, 10002)),
        Offer( 1200, (2, 60010), (5, 60000), (5, 60005)),
        Offer( 1400, (2, 60000), (5, 60005), (5, 60010)),
        Offer( 1600, (2, 60005), (5, 60000), (5, 60010)),
        Offer( 1500, (1, 30035), (30, 10002), (30, 10003)),
        Offer(   30, (5, 10002), (10, 10003)),
        Offer(  150, (3, 30034), (10, 30033)),
        Offer(  150, (3, 30033), (10, 30034)),
        Offer( 1500, (1, 30010), (10, 10009), (2, 30033)),
        Offer( 1600, (1, 30006), (10, 10010), (2, 30034)),
        Offer( 2000, (2, 30026), (5, 30027), (5, 30028)),
        Offer( 1600, (2, 30028), (5, 30026), (5, 30027)),
        Offer( 1800, (2, 30027), (5, 30028), (5, 30026)),
        Offer( 2000, (2, 30021), (5, 30022), (5, 30023)),
        Offer( 1800, (2, 30023), (5, 30022), (5, 30021)),
        Offer( 1600, (2, 30022), (5, 30021), (5, 30023)),
        Offer( 2000, (2, 30019), (5, 30017), (5, 30018)),
        Offer( 1600, (2, 30018), (5, 30017), (5, 30019)),
        Offer( 1800, (2, 30017), (5, 30018), (5, 30019)),
        Offer( 3000, (1, 30043), (100, 30002), (100, 30001), (10, 30044)),
        Offer( 2000, (1, 7102), (15, 7101), (1, 30012), (1, 30044)),
        Offer(20000, (1, 80125), (5, 10019)),
    ];

    public List<MarketElement> GetAll() => marketElements;
    public MarketElement? GetById(int id) => marketElements.Find(offer => offer.id == id);

    static MarketElement Offer(int gold, (int amount, int id) reward, (int amount, int id) first, (int amount, int id) second = default,
        (int amount, int id) third = default) => new()
    {
        requiredGoldAmount = gold,
        rewardItemId = reward.id, rewardItemAmount = reward.amount,
        requiredItem1Id = first.id, requiredItem1Amount = first.amount,
        requiredItem2Id = second.id, requiredItem2Amount = second.amount,
        requiredItem3Id = third.id, requiredItem3Amount = third.amount,
    };
}
