using static Pell2.Item.Rarity;

namespace Game.Tests;

public class ForgeRulesTests
{
    const int Potion = 7000;

    //        rarity     open  max   price of the next
    [TestCase(COMMON,    0,    1,    1)]
    [TestCase(RARE,      1,    2,    2)]
    [TestCase(EPIC,      0,    3,    2)]
    [TestCase(LEGENDARY, 0,    5,    3)]
    [TestCase(LEGENDARY, 4,    5,    7)]
    [TestCase(RELIC,     0,    1,    1)]
    public void SocketsCostMoreWithEachOne(Item.Rarity rarity, int sockets, int maxSockets, int price)
    {
        var gear = new Item { rarity = rarity, numberOfSockets = sockets };
        Assert.That((Sockets.GetMaximum(rarity), Sockets.GetSocketUnlockPrice(gear)), Is.EqualTo((maxSockets, price)));
    }

    [Test]
    public void ForgeFindsItemsThatWereMovedAndNotThoseThatAreGone()
    {
        static Item Ring() => new() { isGenerated = true, itemType = Item.ItemType.RING };
        Item moved = Ring(), sold = Ring(), added = Ring(), potion = ItemManager.Catalogue.GetItemById(Potion)!;
        var bag = new Inventory();
        bag.Add(moved, 1, 0);
        bag.Add(sold, 1, 1);
        bag.Add(potion, 2, 2);
        var chest = new Inventory();
        chest.Add(potion, 1, 0);
        List<ForgeItem?> searched = [new(moved, bag, 0), null,
            new(sold, bag, 1), new(potion, bag, 2), new(potion, bag, 2), new(potion, bag, 2), new(potion, chest, 0)];

        bag.RemoveItemAtSlot(1, 1);
        bag.SwitchItemsAtSlots(0, 7);
        bag.Add(added, 1, 0);

        Assert.That(ForgeItem.Find(searched).Select(forgeItem => forgeItem?.Slot), Is.EqualTo(new int?[] { 7, null, null, 2, 2, null, 0 }));
    }

    /// <summary>All new heroes and the catalogue share the same sword object.</summary>
    [Test]
    public void ImprovingAnItemDoesNotChangeOthersOfItsKind()
    {
        Item sword = ItemManager.Catalogue.GetItemById(50)!;
        Item better = sword.Improved(newTier: 1, sockets: 1, runestoneIds: [60000]);

        Assert.That((better.id, better.tier, better.numberOfSockets, better.socketIds.Count), Is.EqualTo((50, 1, 1, 1)));
        Assert.That((sword.tier, sword.numberOfSockets, sword.socketIds.Count), Is.EqualTo((0, 0, 0)));
    }
}
