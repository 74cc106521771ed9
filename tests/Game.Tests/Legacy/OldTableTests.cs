using Legacy;
using ItemManager = Legacy.ItemManager;
using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Game.Tests;

public class OldTableTests
{
    readonly ItemManager oldItems = new();

    [OneTimeSetUp]
    public void Fill() => oldItems.InitItems();

    /// <summary>The catalogue draws these numbers one after the other, then always the lowest possible one.</summary>
    static ItemManager WithDraws(params int[] numbers)
    {
        var next = new Queue<int>(numbers);
        var catalogue = new ItemManager { drawBetween = (from, _) => from };
        catalogue.draw = (from, to) => next.TryDequeue(out int number) ? number : from;
        return catalogue;
    }

    [Test]
    public void SearchesReturnTheFirstMatch()
    {
        Assert.That(oldItems.GetItemsByIds([3, 1, 3]).ConvertAll(item => item?.id), Is.EqualTo(new int?[] { 3, null, 3 }));
        Assert.That(oldItems.GetSpecialAbilityItemWithRarity(Item.SpecialAbility.HEAL, RARE)!.id, Is.EqualTo(7000));
        Assert.That(oldItems.GetSpecialAbilityItemWithRarity(Item.SpecialAbility.ADDITIONAL_STAT_PERCENTAGE, LEGENDARY)!.id, Is.EqualTo(60015));
        Assert.That(oldItems.GetSpecialAbilityItemWithRarity(Item.SpecialAbility.NONE, UNIQUE)!.id, Is.EqualTo(70055));
        Assert.That((oldItems.GetMapItem("level16Forest")!.id, oldItems.GetMapItem("level4")), Is.EqualTo((50059, (Item?)null)));
        Assert.That((oldItems.GetRecipeItem(20)!.id, oldItems.GetRecipeItem(31)), Is.EqualTo((50090, (Item?)null)));
        Assert.That((oldItems.GetNoteItem(25)!.id, oldItems.GetNoteItem(26)), Is.EqualTo((50225, (Item?)null)));
    }

    [Test]
    public void PicturesKeepTheirPositions()
    {
        Assert.That((oldItems.weaponImages[0], oldItems.weaponImages[^1], oldItems.weaponImages.Count),
            Is.EqualTo(("axe_mercenary_t", "195_t", 160)));
        Assert.That((oldItems.shieldImages[10], oldItems.shieldImages[16]), Is.EqualTo(("shl_t_03", "shl_t_03")));
        Assert.That(oldItems.AllImages.Count(), Is.EqualTo(515));
    }

    [TestCase(40, POOR)]
    [TestCase(41, COMMON)]
    [TestCase(180, COMMON)]
    [TestCase(181, UNCOMMON)]
    [TestCase(191, RARE)]
    [TestCase(197, EPIC)]
    [TestCase(200, LEGENDARY)]
    public void TheRollDecidesTheRarity(int roll, Item.Rarity rarity) =>
        Assert.That(WithDraws(1, roll).GenerateItemForLevel(1).rarity, Is.EqualTo(rarity));

    [TestCase(EPIC,   10,  95, 1)]
    [TestCase(EPIC,   86,  95, 2)]
    [TestCase(EPIC,   10,  96, 3)]
    [TestCase(RARE,   200, 96, 2)]
    [TestCase(RELIC,  200, 96, 1)]
    [TestCase(POOR,   200, 96, 0)]
    public void SocketsDependOnRarityAndChance(Item.Rarity rarity, int roll, int luck, int sockets) =>
        Assert.That(WithDraws(1, roll, luck).GenerateItemForLevel(5, rarity, forceStockets: true).numberOfSockets, Is.EqualTo(sockets));

    [TestCase(HAT,        POOR, 0)]
    [TestCase(RING,       POOR, 1)]
    [TestCase(NECKLACE,   POOR, 1)]
    [TestCase(HAT,        RARE, 3)]
    [TestCase(CONSUMABLE, RARE, 3)]
    public void PoorItemsHaveNoAttributesExceptForJewellery(Item.ItemType kind, Item.Rarity rarity, int attributes)
    {
        Item item = oldItems.GenerateItemForLevel(10, rarity, kind);
        int[] values = [item.addPower, item.addDexterity, item.addLuck, item.addDefense, item.addSpirit, item.addVitality];
        Assert.That(values.Count(value => value > 0), Is.EqualTo(attributes));
        Assert.That(item.name == "", Is.EqualTo(kind == CONSUMABLE));
    }

    [Test]
    public void APoorHatOfLevelOneSellsForEight() =>
        Assert.That(WithDraws(1, 0).GenerateItemForLevel(1, POOR, HAT).sellValue, Is.EqualTo(8));

    /// <summary>Out of 201 rolls: 41 poor, 140 common, 10 uncommon, 6 rare, 3 epic, 1 legendary.</summary>
    [Test]
    public void RaritiesHaveTheirProbabilities()
    {
        const int ItemCount = 10_000;
        GameRandom.Seed(1);
        Dictionary<Item.Rarity, int> found = Enumerable.Range(0, ItemCount).CountBy(_ => oldItems.GenerateItemForLevel(10).rarity).ToDictionary();
        foreach (var (rarity, rolls) in new[] { (POOR, 41), (COMMON, 140), (UNCOMMON, 10), (RARE, 6), (EPIC, 3), (LEGENDARY, 1) })
        {
            double expected = ItemCount * rolls / 201.0;
            Assert.That(found[rarity], Is.EqualTo(expected).Within(4 * Math.Sqrt(expected)), $"{rarity}");
        }
    }

    [Test]
    public void FoundNotesAreJoinedToOneText()
    {
        new ContentFiles().LoadTexts();
        OldTexts.Load();
        var notes = new NoteManager();
        notes.InitNotes();
        Assert.That(notes.GetAllFound([]), Does.StartWith("<color=#BABABA>"));
        Assert.That(notes.GetAllFound([4, 22, 5]), Is.EqualTo(
            "<color=#0C9A03>Pits of the Cursed Queen</color>\nThe blood is red, the snow is white.\n\n"
            + "<color=#0C9A03>Tombs of the Cruel Wolf</color>\n!... the first one to pull is the second lever...\n\n"));
        Assert.That(notes.GetAllFound([1]), Does.Contain("the snow is white"), "Notes found earlier must stay in the text.");
    }

    [Test]
    public void ArtifactUpgradesCostGold()
    {
        TestGame.InCorridor("");
        var levels = new Dictionary<int, int> { [4] = 6 };
        var artifacts = new PaidArtifactManager();
        artifacts.UpdateFromSave(levels);
        Bag.inventory.goldAmount = 78_999;
        artifacts.Upgrade(4);
        Assert.That(levels[4], Is.EqualTo(6));

        Bag.inventory.goldAmount = 79_000;
        artifacts.Upgrade(4);
        artifacts.Upgrade(1);   // not found yet
        Assert.That((levels[4], levels.Count, Bag.inventory.goldAmount), Is.EqualTo((7, 1, 0)));
        Assert.That(artifacts.GetEffectDescriptionForAllLevel(4).Split('\n')[6..8], Is.EqualTo(
            new[] { "<b><color=#F6FF00>Level 7: 19%</color></b>", "Level 8: 22% (100000 gold)" }));
    }

    [TestCase(true,  7)]
    [TestCase(false, 0)]
    public void SkillIconIsDraggedUntilItIsReleased(bool draggable, int draggedSkillId)
    {
        TestGame game = TestGame.InCorridor($"""
            <Canvas layer="50">
              <Picture name="SkillDragElement" component="SkillDragElement" size="60"/>
              <Picture name="icon" component="SkillDraggable" skillId="7" draggable="{(draggable ? "true" : "false")}" sprite="Signs/fire" takesHits="true" size="60"/>
            </Canvas>
            """);
        game.Frames(2);
        var element = game.Find<SkillDragElement>("SkillDragElement");
        var icon = game.Find<SkillDraggable>("icon");

        icon.DragBegin(default);
        Assert.That(element.skillId, Is.EqualTo(draggedSkillId));
        icon.DragEnd(default);
        Assert.That(element.skillId, Is.Zero);
    }
}
