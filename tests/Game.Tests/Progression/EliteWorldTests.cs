namespace Game.Tests;

public class EliteWorldTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    static GameManager Game => GameManager.instance!;
    static Cell PartyCell => Cell.At(GridMovement.instance!.transform.position);

    [SetUp]
    public void UnlockAnEliteWorld()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GridMovement.instance!.Place(new Cell(4, 11).Centre, 270);
        game.Frames(1);
        Game.maxEliteModeLevel = 1;
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    void GoTo(string world, string question = "start again in the chapel", string announcement = "")
    {
        EliteModeManagerUi.instance!.Open_Click();
        game.Settle();
        game.Tap(world);
        game.Tap("Enter");
        game.Expect(question);
        game.Settle();
        game.Tap("questionYesButton");
        if (announcement != "")
            game.Expect(announcement);
        game.Settle();
    }

    void Restart()
    {
        SaveManager.SavePell2();
        Game.ExitToMainMenu();
        game.Settle();
        SaveManager.Load();
        game.Settle();
    }

    [TestCase("Not yet"), TestCase("Wake up")]
    public void ClosingTextHidesTheHud(string answer)
    {
        EliteModeManagerUi.instance!.OpenBetaEndPopup();
        game.Settle();
        Assert.That(Gui.hudGo.activeSelf, Is.False);
        game.Tap(answer);
        game.Settle();
        Assert.That(Gui.hudGo.activeSelf);
    }

    [Test]
    public void PartyWakesUpInGoodHealth()
    {
        Party.player1.health = 0;   // the others have won the last fight
        GoTo("Elite world 1");
        Assert.That(Party.player1.IsHealingNeeded(), Is.False);
    }

    /// <summary>Chests, mailboxes, map marks, characters and positions belong to a world. The party's items are the same in all worlds.</summary>
    [Test]
    public void EachWorldKeepsItsOwnState()
    {
        game.Find<Chest>("Chest_First").SetOpenedAnimationState();
        Game.pickedUpItemsOnFloorAtCurrentLevel.Add("Key");
        Game.mailboxData.items.Add(new() { item = ItemManager.Catalogue.GetItemById(110)! });
        MinimapManager.instance!.minimapSaveData.pois["level1"] = [new() { id = 1 }];
        Bag.AddItemById(120, 2);
        Game.sideQuestManager.StartQuest(1);
        Game.sideQuestManager.SetGoalToReached(1, 2);

        GoTo("Elite world 1");
        Restart();

        Assert.That(Game.currentEliteModeLevel, Is.EqualTo(1));
        Assert.That(PartyCell, Is.Not.EqualTo(new Cell(4, 11)));
        Assert.That(game.Find<Chest>("Chest_First").isOpened, Is.False);
        Assert.That(Game.mailboxData.items, Is.Empty);
        Assert.That(MinimapManager.instance!.minimapSaveData.pois, Is.Empty);
        Assert.That(Game.sideQuestManager.IsGoalReached(1, 2), Is.False);
        Assert.That(Game.trackedQuestIds, Is.EquivalentTo([1, 1000]));
        Assert.That(Bag.inventory.GetItemCount(120), Is.EqualTo(2));

        GoTo("Normal world", "where you were in that world", announcement: Texts.Get("UI/MAILBOX_STILL_WAITS"));
        Restart();

        Assert.That(Game.currentEliteModeLevel, Is.Zero);
        Assert.That(PartyCell, Is.EqualTo(new Cell(4, 11)));
        Assert.That(game.Find<Chest>("Chest_First").isOpened);
        Assert.That(Game.mailboxData.items, Has.Count.EqualTo(1));
        Assert.That(MinimapManager.instance!.minimapSaveData.pois, Has.Count.EqualTo(1));
        Assert.That(Game.sideQuestManager.IsGoalReached(1, 2));
    }

    /// <summary>The list has room for three quests, and the same quests exist in each world.</summary>
    [Test]
    public void QuestsOfAnotherWorldDoNotReplaceTheLatestOnesInTheList()
    {
        void Start(params int[] quests)
        {
            foreach (int quest in quests)
            {
                Game.sideQuestManager.StartQuest(quest);
                game.Wait(0.1f);
            }
        }

        Start(12, 13, 27, 100);
        GoTo("Elite world 1");
        Start(100, 27, 13, 12);
        GoTo("Normal world", "where you were in that world");
        Assert.That(game.Sees("Revenge"));
        Assert.That(game.Sees("The loaned ring"), Is.False);
    }

    /// <summary>All worlds share one bag, and a book can be sold in a world where its door is already open.</summary>
    [Test]
    public void BookLostInAnotherWorldLiesInItsPlaceAgain()
    {
        const string WasThere = "where you were in that world";
        GoTo("Elite world 1");
        Game.LevelChangeFromPlayerMovement("levelChapelDungeon", "");
        game.Settle();
        game.Find<ItemOnFloor>("Book_Prayers").Take();
        game.Settle();
        game.Key("Escape");
        GoTo("Normal world", WasThere);
        Bag.RemoveItemById(200, 1);

        GoTo("Elite world 1", WasThere);
        Assert.That(World.Find("Book_Prayers"), Is.Not.Null);
    }

    /// <summary>For players whose world is in a state in which they can't continue.</summary>
    [Test]
    public void SupportCodeResetsAWorld()
    {
        GoTo("Elite world 1");
        game.Find<Chest>("Chest_First").SetOpenedAnimationState();
        Bag.AddItemById(120, 2);
        Game.mailboxData.items.Add(new() { item = ItemManager.Catalogue.GetItemById(120)!, amount = 3 });

        SupportCodes.Use("TrimoQ1");
        game.Settle();

        Assert.That(game.Find<Chest>("Chest_First").isOpened, Is.False);
        Assert.That((Bag.inventory.GetItemCount(120), Game.mailboxData.items.Sum(entry => entry.amount)), Is.EqualTo((2, 3)));
        Assert.That(Game.sideQuestManager.IsGoalReached(1, 1));
    }

    /// <summary>In an elite world quests start again, but the party still knows about sockets.</summary>
    [TestCase(0, false, false)]
    [TestCase(0, true,  true)]
    [TestCase(1, false, true)]
    public void GearHasSocketsOnlyIfThePartyKnowsAboutThem(int world, bool knowsSockets, bool hasSockets)
    {
        Game.currentEliteModeLevel = world;
        if (knowsSockets)
            Game.sideQuestManager.StartQuest(SideQuestManager.ArcaneBoxPart2);

        Item gear = Game.itemManager.GenerateItemForLevel(10, Item.Rarity.EPIC, forceSockets: true);

        Assert.That(gear.numberOfSockets > 0, Is.EqualTo(hasSockets));
    }

    [Test]
    public void LastGateUnlocksTheNextWorld()
    {
        Game.LevelChangeFromPlayerMovement("level12", "");
        game.Expect("The gate asks for the word");
        game.Tap("Not yet");
        Game.currentEliteModeLevel = 3;
        Game.EliteModeUnlockedPlaceReached();
        Game.currentEliteModeLevel = 1;
        Game.EliteModeUnlockedPlaceReached();
        Assert.That(Game.maxEliteModeLevel, Is.EqualTo(4));
    }
}
