namespace Game.Tests;

public class BestiaryTests
{
    const int OrkSoul = 70004, MimicSoul = 70008, Ork = 5, Reward = 50700;

    TestGame game;

    static GameManager Game => GameManager.instance!;
    static BestiaryElement Page(int id) => Game.bestiaryElements[id - 1];
    static BestiaryManagerUi Book => BestiaryManagerUi.instance!;

    [SetUp]
    public void FindTheBestiary()
    {
        game = TestGame.InCorridor($"""<FloorBook name="{Bestiary.BookName}" at="2 1" wall="W" away="2" goldAmount="12"/>""");
        Bestiary.CombatWin([new() { enemyRace = EnemyRace.Ork }]);
        Assert.That(Page(Ork).isUnlocked, Is.False, "Pages must stay locked until the bestiary is found.");
        game.Tap(Bestiary.BookName);
        game.Expect("A book about your enemies.");
        game.Tap("OK");
        game.Settle();
    }

    [Test]
    public void VictoryUnlocksABestiaryPageAndSoulsImproveIt()
    {
        Bestiary.CombatWin([new() { enemyRace = EnemyRace.Ork }]);
        Bag.AddItemById(OrkSoul, 4);
        Page(Ork).effect1Amount = 8;
        Book.OpenPanel(ItemManager.Catalogue.GetItemById(OrkSoul));
        game.Settle();
        game.Expect("5/39");

        for (int i = 0; i < 4; i++)
            Book.PlusSouls_Click(1);
        game.Tap("More of 2");
        game.Tap("Spend souls");

        Assert.That((Page(Ork).effect1Amount, Page(Ork).effect2Amount, Bag.inventory.GetItemCount(OrkSoul)), Is.EqualTo((10, 1, 1)),
            "An effect can be improved up to 10 times.");
        Assert.That(Bestiary.GetAdditionalDamageForEnemyType(EnemyRace.Ork), Is.EqualTo(25));
    }

    [Test]
    public void UnconfirmedSoulsAreDiscardedWhenThePageIsTurned()
    {
        Bag.AddItemById(70000, 2);
        Book.OpenPanel();
        game.Settle();
        game.Tap("More of 1");
        game.Tap("nextButton");
        game.Tap("prevButton");
        game.Tap("prevButton");
        game.Expect("39/39");
        game.Tap("nextButton");

        Assert.That((Page(1).GetAllPoints(), Bag.inventory.GetItemCount(70000)), Is.EqualTo((0, 2)));
        Assert.That(Book.applyButton.isPressable, Is.False);
    }

    [Test]
    public void CompletePageGivesItsRewardOnceAndOnlyIfTheBagHasRoom()
    {
        BestiaryElement page = Page(1);
        (page.effect1Amount, page.effect2Amount, page.effect3Amount) = (10, 10, 10);
        int freeSlots = Bag.GetEmptySpaceCount();
        for (int i = 0; i < freeSlots; i++)
            Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(1), chatMessage: false);
        Book.OpenPanel();
        Book.ClaimRewardButton_Click();
        Assert.That(page.isRewardClaimed, Is.False);

        Bag.RemoveItemAtSlot(0, -1);
        Book.ClaimRewardButton_Click();
        Bag.RemoveItemAtSlot(1, -1);
        Book.ClaimRewardButton_Click();
        Assert.That((page.isRewardClaimed, Bag.inventory.GetItemCount(Reward)), Is.EqualTo((true, 1)));
    }

    [Test]
    public void PagesMissingInASaveFileHaveTheirInitialState()
    {
        List<BestiaryElement> book = Bestiary.Complete([new() { id = 7, isUnlocked = true, effect2Amount = 3 }, new() { id = 99 }]);

        Assert.That(book.Where(page => page.isUnlocked).Select(page => page.id), Is.EqualTo(new[] { 1, 2, 3, 4, 7 }));
        Assert.That((book.Count, book[6].effect2Amount), Is.EqualTo((39, 3)));
    }

    [Test]
    public void SoulOpensTheBestiaryAtItsRace()
    {
        Book.OpenPanel(ItemManager.Catalogue.GetItemById(MimicSoul));

        Assert.That(Book.selectedElementIndex + 1, Is.EqualTo(9));
    }
}
