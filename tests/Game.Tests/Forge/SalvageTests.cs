using static Pell2.Item.Rarity;

namespace Game.Tests;

/// <summary>Materials from salvaged gear: raw material, tier runes, enhanced tier runes, blue dust.</summary>
public class SalvageTests
{
    const int CommonStone = 60000, RareStone = 60002, EpicStone = 60003, LegendaryStone = 60004;

    static Item Gear(Item.Rarity rarity, int tier = 0, params List<int> stones) =>
        new() { isGenerated = true, itemType = Item.ItemType.RING, rarity = rarity, tier = tier, socketIds = stones };

    static string DescribeResults(params Item[] gear) =>
        string.Join("  ", SalvageRules.GetSalvageResultItems(gear).Select(row => $"{row.item.id}: {row.amount}"));

    static int[] CountMaterials(params Item[] gear) =>
        [.. new[] { 1006, 1003, 1007, 1004 }.Select(id => SalvageRules.GetSalvageResultItems(gear).Find(row => row.item.id == id)?.amount ?? 0)];

    [TestCase(NONE,      1, 0, 0)]
    [TestCase(POOR,      1, 0, 0)]
    [TestCase(COMMON,    1, 0, 0)]
    [TestCase(UNCOMMON,  2, 0, 0)]
    [TestCase(RARE,      3, 0, 0)]
    [TestCase(EPIC,      5, 1, 0)]
    [TestCase(LEGENDARY, 8, 3, 1)]
    [TestCase(RELIC,     8, 3, 1)]
    [TestCase(DIVINE,    8, 3, 1)]
    [TestCase(UNIQUE,    8, 3, 1)]
    public void MaterialDependsOnTheRarity(Item.Rarity rarity, int raw, int runes, int enhanced) =>
        Assert.That(CountMaterials(Gear(rarity)), Is.EqualTo(new[] { raw, runes, enhanced, 0 }));

    [TestCase( 1,   5,  0, 0,  2)]
    [TestCase( 2,  10,  0, 0,  6)]
    [TestCase( 3,  15,  3, 0,  8)]
    [TestCase( 4,  22,  3, 0, 12)]
    [TestCase( 5,  30,  6, 0, 15)]
    [TestCase( 6,  37,  6, 0, 18)]
    [TestCase( 7,  40, 12, 0, 23)]
    [TestCase( 8,  50, 12, 0, 28)]
    [TestCase( 9,  60, 24, 1, 34)]
    [TestCase(10,  70, 24, 2, 42)]
    [TestCase(11,  80, 36, 2, 50)]
    [TestCase(12,  90, 36, 3, 56)]
    [TestCase(13, 100, 48, 4, 68)]
    [TestCase(14, 110, 48, 4, 80)]
    [TestCase(15, 120, 60, 5, 96)]
    public void PartOfTheUpgradeCostsIsReturned(int tier, int raw, int runes, int enhanced, int dust) =>
        Assert.That(CountMaterials(Gear(RARE, tier)), Is.EqualTo(new[] { 3 + raw, runes, enhanced, dust }));

    [TestCase(RareStone,      0, 0, 0, 0)]
    [TestCase(RareStone,      1, 1, 0, 0)]
    [TestCase(EpicStone,      3, 0, 0, 0)]
    [TestCase(EpicStone,      4, 2, 1, 0)]
    [TestCase(LegendaryStone, 5, 0, 0, 0)]
    [TestCase(LegendaryStone, 6, 3, 1, 1)]
    [TestCase(CommonStone,   15, 0, 0, 0)]
    public void RunestonesAreReturnedAndSomeGiveMoreMaterial(int stone, int tier, int raw, int runes, int enhanced)
    {
        int[] without = CountMaterials(Gear(RARE, tier)), with = CountMaterials(Gear(RARE, tier, stone));

        Assert.That(with.Zip(without, (one, other) => one - other), Is.EqualTo(new[] { raw, runes, enhanced, 0 }));
        Assert.That(DescribeResults(Gear(RARE, tier, stone)), Does.StartWith($"{stone}: 1"));
    }

    [Test]
    public void MaterialsOfSeveralItemsAreAddedUp()
    {
        Assert.That(DescribeResults(Gear(LEGENDARY, 8, LegendaryStone)), Is.EqualTo("60004: 1  1006: 61  1003: 16  1007: 2  1004: 28"));
        Assert.That(DescribeResults(Gear(POOR, 0, CommonStone), Gear(EPIC, 0, CommonStone)), Is.EqualTo("60000: 2  1006: 6  1003: 1"));
    }
}
