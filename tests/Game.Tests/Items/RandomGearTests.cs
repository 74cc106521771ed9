using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Game.Tests;

public class RandomGearTests
{
    readonly ItemManager catalogue = new() { areSocketsKnown = () => true };

    [SetUp]
    public void Seed() => GameRandom.Seed(7);

    List<Item> Generate(int count, int level = 10, Item.Rarity? rarity = null, Item.ItemType? type = null, bool forceSockets = false) =>
        [.. Enumerable.Range(0, count).Select(_ => catalogue.GenerateItemForLevel(level, rarity, type, allowSockets: true, forceSockets))];

    /// <summary>
    /// Save files contain seeds of loot and of traders' wares. If this fails, a word, a picture or a random draw was added, removed or moved, and
    /// players would find other items in chests that they have already looked into.
    /// </summary>
    [Test]
    public void SameSeedAlwaysGivesTheSameGear()
    {
        string text = string.Concat(Generate(5000).Select(item =>
            $"{item.itemType}{item.rarity}{item.name}{item.image}{item.armor}{item.numberOfSockets}"
            + $"{item.GetGearScore()}{item.GetSellValue()}"));

        Assert.That(TextHash.Of(text), Is.EqualTo(-991266259));
    }

    [Test]
    public void RaritiesAndItemTypesHaveTheirProbabilities()
    {
        const int Count = 20_000;
        List<Item> gear = Generate(Count);

        foreach (var (rarity, weight) in new[] { (POOR, 41), (COMMON, 140), (UNCOMMON, 10), (RARE, 6), (EPIC, 3), (LEGENDARY, 1) })
            AssertChance(gear.Count(item => item.rarity == rarity), weight / 201.0, rarity);
        foreach (var kind in gear.GroupBy(item => item.itemType))
            AssertChance(kind.Count(), 1 / 14.0, kind.Key);

        List<Item> swords = Generate(Count, rarity: UNCOMMON, type: Weapon);
        AssertChance(swords.Count(sword => sword.itemDamages.Count == 2), 0.15, "second damage");
        AssertChance(Generate(Count, rarity: RARE).Count(item => item.numberOfSockets > 0), 0.1, "sockets");
        AssertChance(Enumerable.Range(0, Count).Count(_ => catalogue.GenerateRandomGoldForLevel(10) > 0), 0.21, "gold");

        // Four standard deviations: chance alone fails this once in 15,000 seeds, and the seed is fixed.
        static void AssertChance(int count, double chance, object description) =>
            Assert.That(count, Is.EqualTo(Count * chance).Within(4 * Math.Sqrt(Count * chance * (1 - chance))), $"{description}");
    }

    //        kind       rarity     min    max       at level 10
    [TestCase(HAT,       POOR,      19,    23)]
    [TestCase(HAT,       RARE,      30,    36)]
    [TestCase(CLOAK,     COMMON,    24,    25)]
    [TestCase(ARMOR,     LEGENDARY, 57,    80)]
    [TestCase(SHIELD,    RELIC,     25,    31)]
    [TestCase(RING,      RELIC,     0,     0)]
    public void ArmourFitsKindRarityAndLevel(Item.ItemType kind, Item.Rarity rarity, int min, int max)
    {
        int[] armours = [.. Generate(500, rarity: rarity, type: kind).Select(item => item.armor)];

        Assert.That((armours.Min(), armours.Max()), Is.EqualTo((min, max)));
    }

    [Test]
    public void WeaponDamageRisesWithTheLevel()
    {
        foreach (Item sword in Generate(200, level: 1, rarity: RARE, type: Weapon))
            Assert.That((sword.itemDamages[0].damageMin, sword.itemDamages[0].damageMax), Is.AnyOf((7, 11), (7, 12), (8, 11), (8, 12)));

        Assert.That(Generate(200, rarity: RARE, type: Weapon).Select(sword => (sword.itemDamages[0].damageMin, sword.itemDamages[0].damageMax)),
            Has.Some.EqualTo((41, 69)));
        Assert.That(Generate(200, type: WeaponWand).Select(wand => wand.itemDamages[0].damageType), Has.None.EqualTo(BaseSkill.DamageType.PHYSICAL));
    }

    //        kind       rarity     min     max
    [TestCase(Weapon,    LEGENDARY, 1,      2)]
    [TestCase(RING,      LEGENDARY, 1,      4)]
    [TestCase(HAT,       UNCOMMON,  1,      1)]
    [TestCase(BOOTS,     LEGENDARY, 0,      0)]
    [TestCase(SHIELD,    EPIC,      0,      0)]
    [TestCase(RING,      COMMON,    0,      0)]
    public void SpecialBonusesFitKindAndRarity(Item.ItemType kind, Item.Rarity rarity, int min, int max)
    {
        int[] counts = [.. Generate(2000, rarity: rarity, type: kind).Select(item => item.additionalAbilities.Count(IsSpecial))];

        Assert.That((counts.Min(), counts.Max()), Is.EqualTo((min, max)));

        static bool IsSpecial(AdditionalAbility ability) =>
            ability.additionalAbilityType is not (Item.AdditionalAbilityType.AddAttribute or Item.AdditionalAbilityType.AddAbility);
    }

    //        rarity     forced sockets
    [TestCase(RELIC,     1, 1)]
    [TestCase(RARE,      1, 2)]
    [TestCase(EPIC,      1, 3)]
    [TestCase(UNCOMMON,  0, 0)]
    public void SocketsFitTheRarity(Item.Rarity rarity, int min, int max)
    {
        int[] sockets = [.. Generate(2000, rarity: rarity, forceSockets: true).Select(item => item.numberOfSockets)];
        Assert.That((sockets.Min(), sockets.Max()), Is.EqualTo((min, max)));

        // None before the party knows about sockets.
        Assert.That(new ItemManager().GenerateItemForLevel(10, rarity, forceSockets: true).numberOfSockets, Is.Zero);
    }
}
