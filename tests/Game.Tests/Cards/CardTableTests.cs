using CardGame;

namespace Game.Tests;

/// <summary>The card game at the table in the ranger's lodge, played with the pointer only.</summary>
public class CardTableTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    static Match Match => MatchUi.instance!.match!;
    static CardManager.PlayerCardsData Cards => CardManagerUi.instance!.cardManager.playerCardsData;

    [SetUp]
    public void GoToTheLodge()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GameManager.instance!.LevelChangeFromPlayerMovement("level2", "FromHouse");
        game.Settle();
        GridMovement.instance!.Place(new Cell(1, 16).Centre, 270);
        game.Frames(2);
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    void OpenCardGame()
    {
        game.Tap("CardTable_Lodge");
        game.Expect("Leave");
        game.Settle();
    }

    void LeaveCardGame()
    {
        game.Tap("Leave");
        game.Settle();
        game.Tap("Leave");
        game.WaitUntil(() => World.sceneName == "level2");
        game.Settle();
    }

    void BeginMatch()
    {
        game.Tap("Play");
        game.Settle();
        game.Tap("level1");
        game.Expect("Your starting hand");
        game.Settle();
    }

    /// <summary>Plays all cards that can be played, and ends the turn, until the match is over.</summary>
    void PlayToTheEnd()
    {
        game.Tap("selectStartingHandContinueButtonGo");
        while (!Match.isOver)
        {
            game.WaitUntil(() => Match.isOver || Match.playState is PlayState.WaitingForPlayerMove or PlayState.WaitingForPlayerTargetSelect, 60);
            game.Wait(1);
            if (Match.cardWaitingForTarget is { } source)
            {
                game.Key("Escape");   // must not ask whether to give up
                game.Wait(0.5f);
                game.Press(source.NeedToSelectFriendlyTarget() ? AnyCard("my", source.placeIndex) : AnyCard("enemy", -1));
                game.Wait(0.3f);   // a slow click must choose the target, too
                game.Release();
            }
            else if (FindPlayableCard() is { } card && Match.player.FreePlaces.Any())
                game.Drag(card, $"lane{Match.player.FreePlaces.First() + 1}");
            else if (!Match.isOver)
                game.Tap("End turn");
        }
        game.Wait(2);
        game.Settle();
    }

    static string AnyCard(string side, int exceptLane) =>
        Enumerable.Range(0, Side.Lanes).Where(lane => lane != exceptLane)
            .Select(lane => $"{side}Card{lane + 1}").First(name => World.Find(name) != null);

    static string? FindPlayableCard() =>
        Enumerable.Range(1, Match.player.hand.Count).Select(number => $"hand{number}")
            .FirstOrDefault(name => World.Find(name)?.Get<CardUi>() is { } view && Match.CanPlay(view.card));

    static string PartyAndBag => $"{World.sceneName} {GridMovement.instance!.transform.position} {GridMovement.instance.transform.yaw} "
        + SaveText.ToJson(Party.GetCharacterData(1)!)
        + SaveText.ToJson(Bag.inventory);

    static string CardsAndDecks => SaveText.ToJson(Cards);

    /// <summary>Wins a match, takes the cards, changes the deck, leaves the table, and loads the game again.</summary>
    [Test]
    public void CardProgressIsKeptAndTheWorldIsUnchanged()
    {
        string before = PartyAndBag;
        OpenCardGame();
        BeginMatch();
        GameRandom.Seed(5);
        PlayToTheEnd();
        game.Expect("Victory");
        game.Tap("prize1");
        game.Key("Space");
        game.Wait(1);   // the second press must not count as a double click
        game.Key("Space");
        game.Settle();

        game.Tap("Decks");
        game.Settle();
        game.Tap("Crayfish");
        game.Wait(0.2f);
        Input.Send(InputEvent.Press(Pointer.position));   // a double click must not remove the next card, too
        game.Release();
        game.Expect("29/30");
        game.Key("Escape");
        game.Settle();
        Assert.That((Cards.maxLevelCompleted, Cards.foundCards[1003], Cards.decks[0].cards.ContainsKey(1)), Is.EqualTo((1, 3, false)));
        string cardsAfterWin = CardsAndDecks;
        LeaveCardGame();
        Assert.That(PartyAndBag, Is.EqualTo(before));

        GameManager.instance!.SaveAndExit();
        game.Settle();
        SaveManager.Load();
        game.Settle();
        OpenCardGame();
        Assert.That(CardsAndDecks, Is.EqualTo(cardsAfterWin));
    }

    /// <summary>The party's save file must contain its place in the world, not the card table.</summary>
    [Test]
    public void CardsAndPartyPositionAreKeptHoweverTheCardGameEnds([Values] bool isCrash)
    {
        string before = PartyAndBag;
        OpenCardGame();
        Cards.coins = 2100;
        game.Tap("Buy three cards");
        game.Settle();
        Cards.selectedDeckId = 3;
        if (isCrash)
            game.Wait(60);
        else
            Assert.That(Runtime.Current.mayClose());

        string cardsAfterPurchase = CardsAndDecks;
        game = TestGame.In("mainMenu");
        SaveManager.Load();
        game.Settle();
        Assert.That(PartyAndBag, Is.EqualTo(before));
        OpenCardGame();
        Assert.That(CardsAndDecks, Is.EqualTo(cardsAfterPurchase).And.Contains("\"coins\":0"));
    }

    /// <summary>An enemy has followed the party into the lodge, and the fight begins during the step to the table.</summary>
    [Test]
    public void CardGameDoesNotOpenDuringAFight()
    {
        Transform enemy = game.Find<WalkingEnemy>("Enemy_Oak").transform;
        (enemy.position, enemy.yaw) = (new Cell(1, 16).Centre, 180);
        GridMovement.instance!.Place(new Cell(1, 15).Centre, 180);
        game.Key("W");
        game.Tap("CardTable_Lodge");
        game.Wait(2);
        Assert.That((World.sceneName, CombatManagerUi.IsInCombat()), Is.EqualTo(("level2", true)));
    }

    [Test]
    public void DamagedSaveIsReportedWithAWayToTheMainMenu()
    {
        OpenCardGame();
        DataFolder.Current.WriteText("savedGameV2Hash.data", "spoilt");
        Directory.CreateDirectory(DataFolder.Current.PathOf("savedGameV2.data.new"));   // prevents writing a new save file
        game.Tap("Leave");
        game.Settle();
        game.Tap("Leave");
        game.Expect(SaveManager.DamagedSave);
        game.Settle();
        game.Tap("To the main menu");
        game.Settle();
        Assert.That((World.sceneName, GameManager.instance.Exists()), Is.EqualTo(("mainMenu", false)));
    }

    /// <summary>Spells have to be put on a free lane first, which is not what most players try.</summary>
    [Test]
    public void SpellDroppedOnItsTargetReturnsWithAnExplanation()
    {
        OpenCardGame();
        GameRandom.Seed(5);
        BeginMatch();
        game.Tap("selectStartingHandContinueButtonGo");
        game.WaitUntil(() => Match.playState == PlayState.WaitingForPlayerMove, 60);
        game.Settle();
        Match.player.mana = 10;
        int spell = Match.player.hand.FindIndex(card => card.IsSpell);
        game.Drag($"hand{spell + 1}", "enemyLane1");
        game.Expect("A spell needs a free lane");
        Assert.That(Match.player.mana, Is.EqualTo(10));
    }

    /// <summary>The card that has just been drawn covers the middle lanes for a moment. A question covers them, too, but must prevent the move.</summary>
    [Test]
    public void CardIsPlayedBehindTheShownCard([Values] bool isAsked)
    {
        OpenCardGame();
        BeginMatch();
        game.Tap("selectStartingHandContinueButtonGo");
        game.WaitUntil(() => Match.playState == PlayState.WaitingForPlayerMove, 60);
        Assert.That(MatchUi.instance!.IsShowingCard);
        Match.player.mana = 10;
        Card card = Match.player.hand[0];
        Vector2 lane = World.Find("lane3")!.Get<Widget>()!.screenCentre;
        game.Press("hand1");
        Input.Send(InputEvent.Move(lane));
        if (isAsked)
            game.Key("Escape");
        Input.Send(InputEvent.Release(lane));
        game.Frames(1);
        Assert.That(Match.player.hand.Contains(card), Is.EqualTo(isAsked));
    }

    /// <summary>The Escape key closes the album while the mouse button is still down.</summary>
    [Test]
    public void PageOfAHeldCardClosesWithTheAlbum()
    {
        OpenCardGame();
        game.Tap("Decks");
        game.Settle();
        game.Press("Crayfish");
        game.Wait(0.3f);
        Assert.That(World.Find("cardInfoPopupGo"), Is.Not.Null);
        game.Key("Escape");
        game.Settle();
        game.Release();
        game.Settle();
        Assert.That(World.Find("cardInfoPopupGo"), Is.Null);
    }

    /// <summary>Random fast input must not block the match, and it must end exactly once.</summary>
    [TestCase(1)]
    [TestCase(2)]
    [TestCase(3)]
    public void FastRandomInputDoesNotBlockTheMatch(int seed)
    {
        OpenCardGame();
        BeginMatch();
        GameRandom.Seed(seed);
        var random = new RandomSequence(seed);
        string[] widgetNames = ["selectStartingHandContinueButtonGo", "startingCard1", "startingCard3",
            "End turn", "hand1", "hand2", "hand4", "enemyCard1", "myCard1", "enemyCard3", "myCard2"];
        int results = 0;
        MatchUi.instance!.ended += _ => results++;
        for (int i = 0; i < 30000 && !Match.isOver; i++)
        {
            Vector2 RandomPosition() => new(random.Range(200f, 1100f), random.Range(20f, 700f));
            string widgetName = widgetNames[random.Range(0, widgetNames.Length)];
            Vector2 from = World.Find(widgetName)?.Get<Widget>()?.screenCentre ?? RandomPosition();
            Input.Send(InputEvent.Press(from));
            game.Frames(random.Range(0, 4));
            if (widgetName.StartsWith("hand"))
                Input.Send(InputEvent.Move(World.Find($"lane{random.Range(1, 6)}")!.Get<Widget>()!.screenCentre));
            game.Frames(random.Range(0, 3));
            Input.Send(InputEvent.Release(Pointer.position));
            game.Frames(random.Range(0, 12));
        }
        game.Wait(3);
        Assert.That((Match.isOver, results), Is.EqualTo((true, 1)));
    }
}
