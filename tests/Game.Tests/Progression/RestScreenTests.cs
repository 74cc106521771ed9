namespace Game.Tests;

public class RestScreenTests
{
    [Test]
    public void PartyRestsAtACampfireAndReturnsToItsPlace()
    {
        var game = TestGame.InCorridor("");
        GameManager gameManager = GameManager.instance!;
        Character hero = gameManager.playerManager.player1;
        hero.Init();
        hero.health = 1;
        gameManager.inventoryManager.AddItemById(ItemManager.ITEM_ID_FOOD, 2);
        Vector3 cameraPosition = gameManager.mainCamera.transform.position;

        game.Key("Escape");
        foreach (string target in (string[])["Rest", "Gellarn plus", "Rest now"])
        {
            game.Settle();
            game.Tap(target);
        }
        game.Wait(1.5f);
        Assert.That(World.Find("CampFire"), Is.Not.Null);
        game.ExpectNot("Rest now");

        game.Settle();
        game.Expect("Rest now");
        Assert.That(World.Find("CampFire"), Is.Null);
        Assert.That(gameManager.mainCamera.transform.position, Is.EqualTo(cameraPosition));
        Assert.That(hero.health, Is.EqualTo(MathF.Floor(hero.GetMaxHp() / 5) + hero.GetMaxHp() / 5).Within(0.01f));
    }

    /// <summary>An elixir used on the page of a dead party member is meant for that member.</summary>
    [Test]
    public void ElixirIsAssignedToThePartyMemberWhosePageIsOpen()
    {
        const int Elixir = 130;
        var game = TestGame.InCorridor("");
        GameManager gameManager = GameManager.instance!;
        gameManager.playerManager.AddPlayer2();
        gameManager.tutorialData.isRestCompleted = true;
        Character friend = gameManager.playerManager.player2!;
        friend.health = 0;
        gameManager.inventoryManager.AddItemById(Elixir);
        foreach (string target in (string[])["playerUi2", "BagSlot0", "Use", "Rest now"])
        {
            game.Tap(target);
            game.Settle();
        }
        Assert.That(friend.IsDead(), Is.False);
    }

    /// <summary>The rest panel can open the shop, and stays open behind it.</summary>
    [Test]
    public void FoodFromTheShopCanBeUsedAtOnce()
    {
        var game = TestGame.InCorridor("");
        GameManager gameManager = GameManager.instance!;
        gameManager.playerManager.player1.health = 1;
        (gameManager.isShopUnlocked, gameManager.gemAmount) = (true, 20);
        RestPanelManagerUi.instance!.OpenRestPanel();
        IapPanelManagerUi.instance!.Open(IapPanelManagerUi.Tab.Consumables);
        game.Settle();
        game.Tap("place3");
        game.Key("Escape");
        game.Settle();

        game.Tap("Gellarn plus");
        Assert.That(RestPanelManagerUi.instance.foodAmountText.text, Is.EqualTo("7"));
    }
}
