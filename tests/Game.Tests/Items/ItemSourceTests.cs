using static Pell2.ItemSource;

namespace Game.Tests;

public class ItemSourceTests
{
    const int Crystal = 1006, SkillBook = 300, HealthPotion = 7004;

    [TestCase(RewardItems.Gold, Usual,                                   false)]
    [TestCase(RewardItems.Gem,  Shop | Showman,                          false)]
    [TestCase(Crystal,          Enemies | Chests | Shop | Showman | Salvage, true)]
    [TestCase(SkillBook,        Enemies | Traders | Chests,                  true)]
    [TestCase(HealthPotion,     Usual & ~Wilds | Forge,                      true)]
    public void ItemsKnowTheirSources(int id, ItemSource sources, bool hasGetMoreButton)
    {
        Item item = ItemManager.Catalogue.GetItemById(id)!;
        Assert.That((ItemSources.Of(item), ItemSources.IsGetMoreButtonNeeded(item)), Is.EqualTo((sources, hasGetMoreButton)));
    }

    /// <summary>The page of an item links to the shop, if it is unlocked.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void ItemPageOpensTheShopIfUnlocked(bool isShopUnlocked)
    {
        var game = TestGame.InCorridor("");
        GameManager.instance!.isShopUnlocked = isShopUnlocked;
        Bag.AddItemById(HealthPotion);
        game.Tap("playerUi1");
        game.Settle();
        game.Tap("BagSlot0");
        game.Tap("Where to find more");
        game.Expect("Where to find more: ");
        game.ExpectNot("Out in the world");

        game.Tap("getMorePanelShopButton");
        game.Settle();

        Assert.That(IapPanelManagerUi.instance!.IsOpen, Is.EqualTo(isShopUnlocked));
    }
}
