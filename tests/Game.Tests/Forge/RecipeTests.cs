using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Game.Tests;

public class RecipeTests
{
    static Item GetItem(int id) => ItemManager.Catalogue.GetItemById(id)!;
    static List<Item> GetItems(string ids) => [.. ids.Split(' ').Select(id => GetItem(int.Parse(id)))];
    static Item Gear(Item.ItemType kind, Item.Rarity rarity, int level) =>
        new() { isGenerated = true, itemType = kind, rarity = rarity, level = level };

    [TestCase("1000 1001",                     7000)]
    [TestCase("1001 1000",                     7000)]
    [TestCase("1000 1001 1001",                0)]
    [TestCase("7000 1002 7000",                7002)]
    [TestCase("7000 1002 1002",                0)]
    [TestCase("7002 7002 1002 7002",           7003)]
    [TestCase("7003 7003 7003 7003 1002",      7004)]
    [TestCase("1002 7004 7004 7004 1002",      7005)]
    [TestCase("50031 50031 50031 50031 50031", 50030)]
    [TestCase("20021 20021 20021 20021 1005",  20025)]
    [TestCase("1005 20022 20022 20022 20022",  20026)]
    [TestCase("1005 20023 20023 20023 20023",  20027)]
    [TestCase("1005 20024 20024 20024 20024",  20028)]
    [TestCase("1005 20024 20024 20024 20023",  0)]
    [TestCase("1005 60000 60000 60000 60000",  60001)]
    [TestCase("1005 60003 60003 60003 60003",  60004)]
    [TestCase("1005 60004 60004 60004 60004",  60004)]
    [TestCase("1005 60005 60005 60005 60005",  60006)]
    [TestCase("1005 60008 60008 60008 60008",  60008)]
    [TestCase("1005 60001 60001 60001 60002",  0)]
    [TestCase("20028 50 20028",                20004)]
    [TestCase("20028 50 50",                   0)]
    [TestCase("20028 51 20028",                0)]   // a wand doesn't work
    public void RecipesGiveTheirResults(string ingredients, int resultId)
    {
        List<Item> inputs = GetItems(ingredients);
        Assert.That(MagicForgeRecipes.GetValidRecipe(inputs)?.GetResult(inputs).id ?? 0, Is.EqualTo(resultId));
    }

    /// <summary>Items from save files are copies of those in the catalogue.</summary>
    [Test]
    public void RecipesRecogniseItemsFromSaveFiles()
    {
        List<Item> inputs = [.. GetItems("1005 60000 60000"), GetItem(60000).Clone(), GetItem(60000).Clone()];
        Assert.That(MagicForgeRecipes.GetValidRecipe(inputs)?.className, Is.EqualTo("RunestoneUpgrade"));
    }

    [TestCase(RING, RING, 14, EPIC,      EPIC,      11)]
    [TestCase(RING, BELT, 13, EPIC,      EPIC,      11)]
    [TestCase(RING, RING, 12, UNCOMMON,  RARE,      11)]
    [TestCase(RING, RING, 12, LEGENDARY, EPIC,      11)]   // the lowest rarity counts
    public void FourPiecesOfGearBecomeOne(
        Item.ItemType kind, Item.ItemType lastKind, int lastLevel, Item.Rarity lastRarity, Item.Rarity rarity, int level)
    {
        List<Item> inputs = [Gear(kind, RARE, 10), Gear(kind, EPIC, 11), GetItem(1005), Gear(kind, EPIC, 12), Gear(lastKind, lastRarity, lastLevel)];
        Item result = MagicForgeRecipes.GetValidRecipe(inputs)!.GetResult(inputs);

        Assert.That((result.rarity, result.level, result.isGenerated), Is.EqualTo((rarity, level, true)));
        if (kind == lastKind)
            Assert.That(result.itemType, Is.EqualTo(kind));
    }

    [Test]
    public void UniqueItemsAreNotUsedForForging()
    {
        const int StaffOfTrueSight = 70055;
        Assert.That(MagicForgeRecipes.GetValidRecipe([GetItem(1005), GetItem(50), GetItem(51), GetItem(52), GetItem(StaffOfTrueSight)]), Is.Null);
    }
}
