namespace Game.Tests;

using MinigameClicker;
using static MinigameClicker.Item;

public class GearTests : ClickerFixture
{
    readonly ItemManager items = new();

    // Minimum and maximum tier, minimum and maximum damage (raised by 0, 60, 110 or 200 percent), and maximum number of other bonuses.
    [TestCase(Rarity.COMMON,    1, 4, 2,    9,    1)]
    [TestCase(Rarity.RARE,      2, 7, 6.4,  25.6, 2)]
    [TestCase(Rarity.EPIC,      5, 9, 23.1, 44.1, 3)]
    [TestCase(Rarity.LEGENDARY, 7, 9, 48,   63,   4)]
    public void RandomGearHasTheExpectedDistribution(
        Rarity rarity, int minTier, int maxTier, double minDamage, double maxDamage, int maxBonuses)
    {
        const int Pieces = 1000;
        GameRandom.Seed(25);
        Item[] generated = [.. Enumerable.Range(0, Pieces).Select(_ => items.GetRandomItemWithRarity(rarity))];
        double Fraction(Func<Item, bool> condition) => generated.Count(condition) / (double)Pieces;

        Assert.That(generated.Select(item => item.generatedId), Is.Unique);
        Assert.That(generated.Select(item => item.name[^3..]).Distinct().Order(),
            Is.EqualTo(Enumerable.Range(minTier, maxTier - minTier + 1).Select(tier => $" T{tier}")));
        Assert.That(generated.GroupBy(item => (item.name, item.itemType)), Has.All.Matches<IGrouping<(string, ItemType), Item>>(
            group => group!.Select(item => item.image).Distinct().Count() == 1), "Items of the same name must have the same picture.");
        foreach (ItemType type in Enum.GetValues<ItemType>())
            Assert.That(Fraction(item => item.itemType == type), Is.EqualTo(1 / 8.0).Within(0.035));

        Assert.That(generated.Select(item => item.dpsModifier), Has.All.InRange(minDamage - 0.001, maxDamage + 0.001));
        Assert.That(Fraction(item => item.globalDpsModifier > 0), Is.EqualTo(rarity == Rarity.LEGENDARY ? 0.4 : 0).Within(0.05));
        Assert.That(generated.Max(CountBonuses), Is.EqualTo(maxBonuses));
        if (rarity == Rarity.COMMON)
            Assert.That((Fraction(item => item.clickDamageModifier > 0),
                Fraction(item => item.criticalClickChanceModifier > 0), Fraction(item => item.goldDropModifier > 0)),
                Is.EqualTo((0.403, 0.21, 0.147)).Using<(double, double, double)>((one, other) =>
                    Math.Abs(one.Item1 - other.Item1) < 0.05 && Math.Abs(one.Item2 - other.Item2) < 0.04
                        && Math.Abs(one.Item3 - other.Item3) < 0.04));
    }

    static int CountBonuses(Item item) =>
        new[] { item.globalDpsModifier, item.goldDropModifier, item.clickDamageModifier, item.criticalClickChanceModifier }
        .Count(bonus => bonus > 0);

    [Test]
    public void UniqueItemsCanBeOwnedTwice()
    {
        Item one = items.GetItemWithGeneratedIdById(3000), other = items.GetItemWithGeneratedIdById(3000);
        Assert.That(one.generatedId, Is.Not.EqualTo(other.generatedId));
        Assert.That((one.name, one.dpsModifier, items.GetItemById(3000)!.generatedId), Is.EqualTo(("Venom, Promise of the Sky", 70, "")));
    }

    /// <summary>The companion has one gear slot, and the ring doubles his damage.</summary>
    [Test]
    public void WornGearStillWorksAfterLoading()
    {
        var ring = new Item { generatedId = "ring", name = "Ring", image = "rn_t_01", dpsModifier = 100, globalDpsModifier = 50 };
        ContinueGame(new()
        {
            currentLevel = 2, maximumLevelReached = 1, companionLevels = { [1] = 10 }, companionActivatedSkills = { [1] = [3101] },
            ownedItems = [ring, new() { generatedId = "boots", name = "Boots", image = "bt_t_01", dpsModifier = 10 }],
        });
        Assert.That(Clicker.GetDps(), Is.EqualTo(40));

        CompanionGearOverlay.instance!.OpenGearOverlay(Clicker.companions[1]);
        game.Wait(0.5f);
        World.FindAll<ItemUi>()[0].itemButton.gameObject.name = "Equip ring";
        game.Tap("Equip ring");
        Assert.That(Clicker.GetDps(), Is.EqualTo(40 * 2 * 1.5));
        Assert.That(World.FindAll<ItemUi>().Single().itemButton.isPressable, Is.False, "The companion's only gear slot is occupied.");

        Clicker.SaveGame();
        game = TestGame.In("minigameClicker");
        Assert.That(Clicker.GetDps(), Is.EqualTo(40 * 2 * 1.5));
        Assert.That(Clicker.IsItemEquippedAnywere(Clicker.itemManager.ownedItems[0]), Is.EqualTo(Clicker.companions[1]));
        CompanionGearOverlay.instance!.OpenGearOverlay(Clicker.companions[1]);
        CompanionGearOverlay.instance!.UnequipItemFromSlot(0);
        Assert.That(Clicker.GetDps(), Is.EqualTo(40));
    }

    /// <summary>The list has room for two lines of text. This item has the highest bonuses that random gear can have.</summary>
    [Test]
    public void DescriptionFitsIntoTheListInAllLanguages()
    {
        ContinueGame(new()
        {
            currentLevel = 2, companionLevels = { [1] = 10 }, ownedItems = [new()
            {
                generatedId = "hammer", name = "Hammer", image = "hm_t_01",
                dpsModifier = 63, globalDpsModifier = 27, goldDropModifier = 36, clickDamageModifier = 78, criticalClickChanceModifier = 66,
            }],
        });
        CompanionGearOverlay.instance!.OpenGearOverlay(Clicker.companions[1]);
        game.Wait(0.5f);
        Text description = World.FindFirst<ItemUi>()!.descriptionText;
        Widget area = description.Get<Widget>()!;
        try
        {
            foreach (string language in Texts.Languages)
            {
                Texts.language = language;
                description.text = Clicker.itemManager.ownedItems[0].GetDescription();
                Assert.That(description.LayoutFor(area.size.X).LineWidths, Has.Count.LessThanOrEqualTo(2), language);
            }
        }
        finally
        {
            Texts.language = Texts.Fallback;
        }
    }

    // ---- Smithy and magic forge ----

    /// <summary>Results of each rarity in 99 strikes.</summary>
    [TestCase(ForgeRules.Hammer.Plain,    69, 20, 1,  9)]
    [TestCase(ForgeRules.Hammer.Advanced, 0,  0,  69, 30)]
    [TestCase(ForgeRules.Hammer.Superior, 0,  0,  0,  99)]
    public void BetterHammersMakeBetterItems(ForgeRules.Hammer hammer, params int[] counts) => Assert.That(
        Enum.GetValues<Rarity>().Select(rarity => Enumerable.Range(1, 99).Count(roll => ForgeRules.GetCraftedRarity(hammer, roll) == rarity)),
        Is.EqualTo(counts));

    [TestCase(Rarity.COMMON,    0,  0,  Rarity.RARE)]
    [TestCase(Rarity.COMMON,    8,  39, Rarity.EPIC)]
    [TestCase(Rarity.COMMON,    8,  40, Rarity.RARE)]
    [TestCase(Rarity.EPIC,      0,  69, Rarity.EPIC)]
    [TestCase(Rarity.EPIC,      0,  70, Rarity.RARE)]
    [TestCase(Rarity.COMMON,    35, 0,  Rarity.EPIC)]
    [TestCase(Rarity.COMMON,    36, 99, Rarity.LEGENDARY)]
    [TestCase(Rarity.LEGENDARY, 0,  99, Rarity.LEGENDARY)]
    public void ForgedRarityDependsOnItemsRunesAndChance(Rarity rarity, int runes, int roll, Rarity result) =>
        Assert.That(ForgeRules.GetForgedRarity([rarity, rarity, rarity, rarity], runes, roll), Is.EqualTo(result));

    /// <summary>Four common items.</summary>
    [TestCase(0,  Rarity.RARE,      100, 8)]
    [TestCase(3,  Rarity.RARE,      100, 5)]
    [TestCase(8,  Rarity.EPIC,      40,  8)]
    [TestCase(16, Rarity.EPIC,      70,  20)]
    [TestCase(36, Rarity.LEGENDARY, 100, null)]
    public void RunesImproveTheChance(int runes, Rarity rarity, int percent, int? missingRunes)
    {
        Rarity[] items = [Rarity.COMMON, Rarity.COMMON, Rarity.COMMON, Rarity.COMMON];
        Assert.That((ForgeRules.GetForgeChance(items, runes), ForgeRules.GetMissingRunes(items, runes)), Is.EqualTo(((rarity, percent), missingRunes)));
    }

    [Test]
    public void ThreeFreeStrikesAreFollowedByACooldown()
    {
        ContinueGame(new() { currentLevel = 2, companionLevels = { [1] = 10 }, companionActivatedSkills = { [1] = [3101] }, gemAmount = 50 });
        game.Tap("menuCraftingButtonGO");
        for (int strike = 1; strike <= 3; strike++)
        {
            game.Wait(0.5f);
            game.Tap("Free");
            game.Wait(0.5f);
            game.Key("Escape");   // during the animation; the item is owned already
            game.Wait(0.5f);
            Assert.That(Clicker.itemManager.ownedItems, Has.Count.EqualTo(strike));
        }
        CraftingManager smithy = Clicker.craftingManager;
        Assert.That((smithy.craftingButtonCommonGO.isPressable, smithy.craftingButtonCommonTimeText.text[..5]), Is.EqualTo((false, "02:59")));
        game.Tap("craftingButtonEpicGO");
        Assert.That((Clicker.gemAmount, Clicker.itemManager.ownedItems[^1].rarity), Is.EqualTo((15, Rarity.EPIC)).Or.EqualTo((15, Rarity.LEGENDARY)));
        game.Wait(0.5f);
        game.Key("Escape");
        game.Wait(0.5f);
        game.Tap("craftingButtonLegendaryGO");
        game.Expect("You don't have enough gems.");

        smithy.lastCommonRollDateTime -= TimeSpan.FromHours(4);
        Clicker.SaveGame();
        game = TestGame.In("minigameClicker");
        game.Wait(0.5f);
        Assert.That((Clicker.craftingManager.rollCount, Clicker.craftingManager.craftingButtonCommonGO.isPressable), Is.EqualTo((0, true)));
    }

    [Test]
    public void ForgePanelCannotBeLeftWhileForging()
    {
        ContinueGame(new()
        {
            currentLevel = 2, companionLevels = { [1] = 10 }, companionActivatedSkills = { [1] = [3101] }, runeAmount = 5,
            ownedItems = [.. Enumerable.Range(0, 5).Select(i => new Item { generatedId = $"{i}", name = $"Thing {i}", image = "bt_t_01" })],
        });
        game.Tap("menuCraftingButtonGO");
        game.Wait(0.5f);
        game.Tap("To the forge");
        game.Wait(0.5f);
        game.Tap("addRunesButton");
        for (int i = 0; i < 4; i++)
            game.Tap("Add");
        game.Expect("7 more runes:");
        game.Tap("forgeButton");
        game.Wait(0.2f);
        game.Key("Escape");
        Assert.That(() => game.Tap("menuCompanionsButtonGO"), Throws.TypeOf<PlayException>());
        game.Wait(1);
        Assert.That((Clicker.runeAmount, Clicker.itemManager.ownedItems.Count, Clicker.itemManager.ownedItems[0].name), Is.EqualTo((4, 2, "Thing 0")));
        Assert.That(World.FindFirst<MagicForgeManager>()!.chanceText.text, Is.Empty, "The result is shown in the same place.");
        game.Key("Escape");
        game.Wait(0.5f);
        game.Expect("Choose a hammer.");
        game.Tap("menuCompanionsButtonGO");
    }

    [Test]
    public void DroppingALegendaryItemNeedsConfirmation()
    {
        ContinueGame(new()
        {
            currentLevel = 2, companionLevels = { [1] = 10 }, companionActivatedSkills = { [1] = [3101] },
            ownedItems = [new() { generatedId = "sword", name = "Sword", image = "sv_t_01", rarity = Rarity.LEGENDARY }],
        });
        game.Tap("menuCraftingButtonGO");
        game.Wait(0.5f);
        game.Tap("itemButton");
        game.Wait(0.5f);
        Assert.That(Clicker.itemManager.ownedItems, Has.Count.EqualTo(1));
        game.Tap("Destroy");
        Assert.That(Clicker.itemManager.ownedItems, Is.Empty);
    }

    /// <summary>The next item moves up to the bin that was clicked.</summary>
    [Test]
    public void DoubleClickThrowsAwayOneItem()
    {
        ContinueGame(new()
        {
            currentLevel = 2, companionLevels = { [1] = 10 }, companionActivatedSkills = { [1] = [3101] },
            ownedItems = [.. Enumerable.Range(0, 4).Select(i => new Item { generatedId = $"{i}", name = $"Thing {i}", image = "bt_t_01" })],
        });
        game.Tap("menuCraftingButtonGO");
        game.Wait(0.5f);
        World.FindAll<ItemUi>()[0].itemButton.gameObject.name = "first bin";
        game.Tap("first bin");
        game.Wait(0.2f);
        Input.Send(InputEvent.Press(Pointer.position));
        Input.Send(InputEvent.Release(Pointer.position));
        game.Wait(0.5f);
        Assert.That(Clicker.itemManager.ownedItems, Has.Count.EqualTo(3));
    }

    // ---- Helpers ----

    void ContinueGame(SaveData save)
    {
        Continue(save);
        game.Tap("Take it");
        game.Wait(0.5f);
    }
}
