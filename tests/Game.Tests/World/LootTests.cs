namespace Game.Tests;

public class LootTests
{
    [SetUp]
    public void Seed() => GameRandom.Seed(3);

    [Test]
    public void LootMatchesItsTableRow()
    {
        List<LootItemWithAmount> found = LootRoll.Roll(
        [
            new() { itemId = 100, amount = 4 },
            new() { randomGearRarity = Item.Rarity.RARE, randomGearType = Item.ItemType.RING, itemLevel = 7, tier = 2 },
            new() { chanceToDrop = 0 },   // 0 means always
        ], heroLevel: 3);

        Assert.That((found[0].item.id, found[0].amount), Is.EqualTo((100, 4)));
        Assert.That((found[1].item.rarity, found[1].item.itemType, found[1].item.level, found[1].item.tier),
            Is.EqualTo((Item.Rarity.RARE, Item.ItemType.RING, 7, 2)));
        Assert.That(found[2].item.level, Is.EqualTo(3));
    }

    [Test]
    public void GearThatMustHaveSocketsHasThem()
    {
        TestGame.In("level11");
        GameManager.instance!.sideQuestManager.StartQuest(5);   // gear has sockets only after this quest has started
        Chest treasure = World.Find("Treasure_1")!.Get<Chest>()!;
        Assert.That(LootRoll.Roll(treasure.lootElements, 1), Has.Exactly(2).Matches<LootItemWithAmount>(entry => entry!.item.numberOfSockets > 0));
    }

    [Test]
    public void RareItemsDropWithTheProbabilityOfTheirRow()
    {
        var row = new LootElement { itemId = 100, chanceToDrop = 5 };

        Assert.That(Enumerable.Range(0, 10_000).Sum(_ => LootRoll.Roll([row], 1).Count), Is.InRange(400, 600));
    }

    [Test]
    public void OneTimeLootIsGivenOnlyForTheFirstVictory()
    {
        var row = new LootElement { itemId = 100, isOnlyOnce = true, chanceToDrop = 0.001f };

        Assert.That(LootRoll.Roll([row], 1), Has.Count.EqualTo(1));
        Assert.That(LootRoll.Roll([row], 1, wasKilledBefore: true), Is.Empty);
    }

    /// <summary>With a full bag, the party may leave it behind. Nothing else gives the hat that a quest asks for.</summary>
    [Test]
    public void SkeletonWithTheRedHatDropsItAgain()
    {
        const int RedHat = 20017;
        var skeleton = TestGame.In("levelCirraneWellDungeon").Find<WalkingEnemy>("Enemy_Hat");
        Assert.That(LootRoll.Roll(skeleton.combatDataSo.lootElements, 1, wasKilledBefore: true).Select(entry => entry.item.id), Does.Contain(RedHat));
    }

    /// <summary>A mistake in a level file must not stop the game.</summary>
    [Test]
    public void AnItemThatDoesNotExistIsSkippedAndLogged()
    {
        var lines = new List<LogLine>();
        Log.Written += lines.Add;
        List<LootItemWithAmount> found = LootRoll.Roll([new() { itemId = 999 }, new() { itemId = 100 }], 1);
        Log.Written -= lines.Add;

        Assert.That(found.Single().item.id, Is.EqualTo(100));
        Assert.That(lines.Single().Text, Does.Contain("999"));
    }
}
