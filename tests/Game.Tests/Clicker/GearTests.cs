namespace Game.Tests;

using MinigameClicker;
using static MinigameClicker.Item;

public class GearTests
{
    readonly ItemManager items = new();

    // Raised by 0, 60, 110 or 200 percent, from the lowest tier to the highest.
    [TestCase(Rarity.COMMON,    1, 4, 2,    9,    1)]
    [TestCase(Rarity.RARE,      2, 7, 6.4,  25.6, 2)]
    [TestCase(Rarity.EPIC,      5, 9, 23.1, 44.1, 3)]
    [TestCase(Rarity.LEGENDARY, 7, 9, 48,   63,   4)]
    public void AThousandPieces(Rarity rarity, int lowestTier, int highestTier, double leastDamage, double mostDamage, int mostExtras)
    {
        const int Pieces = 1000;
        GameRandom.Seed(25);
        Item[] made = [.. Enumerable.Range(0, Pieces).Select(_ => items.GetRandomItemWithRarity(rarity))];
        double Share(Func<Item, bool> which) => made.Count(which) / (double)Pieces;

        Assert.That(made.Select(item => item.generatedId), Is.Unique);
        Assert.That(made.Select(item => item.name[^3..]).Distinct().Order(),
            Is.EqualTo(Enumerable.Range(lowestTier, highestTier - lowestTier + 1).Select(tier => $" T{tier}")));
        Assert.That(made.GroupBy(item => (item.name, item.itemType)), Has.All.Matches<IGrouping<(string, ItemType), Item>>(
            same => same.Select(item => item.image).Distinct().Count() == 1), "the same name, the same picture");
        foreach (ItemType type in Enum.GetValues<ItemType>())
            Assert.That(Share(item => item.itemType == type), Is.EqualTo(1 / 8.0).Within(0.035));

        Assert.That(made.Select(item => item.dpsModifier), Has.All.InRange(leastDamage - 0.001, mostDamage + 0.001));
        Assert.That(Share(item => item.globalDpsModifier > 0), Is.EqualTo(rarity == Rarity.LEGENDARY ? 0.4 : 0).Within(0.05));
        Assert.That(made.Max(Extras), Is.EqualTo(mostExtras));
        if (rarity == Rarity.COMMON)
            Assert.That((Share(item => item.clickDamageModifier > 0), Share(item => item.criticalClickChanceModifier > 0), Share(item => item.goldDropModifier > 0)),
                Is.EqualTo((0.403, 0.21, 0.147)).Using<(double, double, double)>((one, other) =>
                    Math.Abs(one.Item1 - other.Item1) < 0.05 && Math.Abs(one.Item2 - other.Item2) < 0.04 && Math.Abs(one.Item3 - other.Item3) < 0.04));
    }

    static int Extras(Item item) => new[] { item.globalDpsModifier, item.goldDropModifier, item.clickDamageModifier, item.criticalClickChanceModifier }
        .Count(bonus => bonus > 0);

    [Test]
    public void FamousPiecesCanBeOwnedTwice()
    {
        Item one = items.GetItemWithGeneratedIdById(3000), other = items.GetItemWithGeneratedIdById(3000);
        Assert.That(one.generatedId, Is.Not.EqualTo(other.generatedId));
        Assert.That((one.name, one.dpsModifier, items.GetItemById(3000)!.generatedId), Is.EqualTo(("Venom, Promise of the Sky", 70, "")));
    }

    /// <summary>With a companion who has learned to wear one thing, and a ring that doubles his damage.</summary>
    [Test]
    public void WhatIsWornHelpsAlsoAfterComingBack()
    {
        using var folder = new EmptyDataFolder();
        var ring = new Item { generatedId = "ring", name = "Ring", image = "rn_t_01", dpsModifier = 100, globalDpsModifier = 50 };
        SaveManager.Save(new()
        {
            currentLevel = 2, maximumLevelReached = 1, companionLevels = { [1] = 10 }, companionActivatedSkills = { [1] = [3101] },
            ownedItems = [ring, new() { generatedId = "boots", name = "Boots", image = "bt_t_01", dpsModifier = 10 }],
        });
        var game = TestGame.In("minigameClicker");
        GameManager Road() => GameManager.instance!;
        game.Wait(0.5f);
        game.Tap("Take it");
        game.Wait(0.5f);
        Assert.That(Road().GetDps(), Is.EqualTo(40));

        CompanionGearOverlay.instance!.OpenGearOverlay(Road().companions[1]);
        game.Wait(0.5f);
        World.FindAll<ItemUi>()[0].itemButton.gameObject.name = "Equip ring";
        game.Tap("Equip ring");
        Assert.That(Road().GetDps(), Is.EqualTo(40 * 2 * 1.5));
        Assert.That(World.FindAll<ItemUi>().Single().itemButton.isPressable, Is.False, "there is no room for the boots");

        Road().SaveGame();
        game = TestGame.In("minigameClicker");
        Assert.That(Road().GetDps(), Is.EqualTo(40 * 2 * 1.5));
        Assert.That(Road().IsItemEquippedAnywere(Road().itemManager.ownedItems[0]), Is.EqualTo(Road().companions[1]));
        CompanionGearOverlay.instance!.OpenGearOverlay(Road().companions[1]);
        CompanionGearOverlay.instance!.UnequipItemFromSlot(0);
        Assert.That(Road().GetDps(), Is.EqualTo(40));
    }
}
