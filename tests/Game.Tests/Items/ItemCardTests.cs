using static Game.Tests.Heroes;

namespace Game.Tests;

public class ItemCardTests
{
    const int BookOfSlow = 403, BookOfShockingTouch = 503;

    TestGame game;

    static Character Hero => Party.player1;

    [SetUp]
    public void StartGame() => game = TestGame.InCorridor("");

    void ShowCardAfterVictory(Item item)
    {
        Gui.ShowItemInfo(item, default, ItemInfoPopupUi.ClickSource.CombatWinLoot, 0);
        game.Settle();
    }

    [TestCase(BookOfSlow, AbilityType.Water, 0,  "",              "needs 10 more points in Water")]
    [TestCase(BookOfSlow, AbilityType.Water, 10, "",              "can learn it now")]
    [TestCase(BookOfSlow, AbilityType.Water, 10, "FreezingTouch", "needs 20 more points in Water")]
    [TestCase(BookOfSlow, AbilityType.Water, 10, "Slow",          "knows it")]
    [TestCase(BookOfShockingTouch, AbilityType.Air, 900, "Insulate FrostLock ThunderboltStrike SpatialShift AeroCleansing", "can't learn more Air skills")]
    public void CardOfASkillBookSaysWhoCanLearnIt(int book, AbilityType school, int points, string learnedSkills, string text)
    {
        Hero.abilities[school] = points;
        Hero.learnedSkills = learnedSkills.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToDictionary(skill => skill, _ => 1);
        ShowCardAfterVictory(ItemManager.Catalogue.GetItemById(book)!);
        game.Expect($"{Hero.name}: {text}");
    }

    [TestCase(1, "Health +30")]
    [TestCase(9, "Level 9")]   // too high for the hero
    public void CardOfLootShowsWhatItChanges(int level, string text)
    {
        Item hat = Gear(Gives(Item.AdditionalAbilityType.AdditionalHealth, 30));
        (hat.itemType, hat.level) = (Item.ItemType.HAT, level);
        ShowCardAfterVictory(hat);
        game.Expect($"Equip: {text}");
    }
}
