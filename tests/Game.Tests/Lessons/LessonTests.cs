namespace Game.Tests;

public class LessonTests
{
    static TutorialManager.TutorialData Tutorial => GameManager.instance!.tutorialData;

    /// <summary>Some highlights have no text.</summary>
    static void ExpectHighlight(TestGame game, string target) =>
        Assert.That(game.WaitUntil(() => TutorialManager.Shown?.highlight == target), $"{target} must be highlighted.");

    /// <summary>The party must be able to move after the player has quit in the middle of a step.</summary>
    [TestCase("Inventory")]
    [TestCase("Potion", "playerUi1")]
    [TestCase("Map")]
    [TestCase("Secret")]
    [TestCase("Ambush")]
    [TestCase("UseItem")]
    [TestCase("UseItem2", "playerUi1")]
    public void QuittingDuringATutorialStepDoesNotBlockMovement(string lesson, string page = "")
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        GridMovement.instance!.Place(new Cell(7, 10).Centre, 0);   // before the first secret
        if (page != "")
            game.Tap(page);
        TutorialManager.QueueLesson(lesson);
        Assert.That(game.WaitUntil(() => TutorialManager.Shown?.name == lesson));
        GameManager.instance!.SaveAndExit();
        game.Settle();

        SaveManager.Load();
        game.Settle();
        game.Key("Q");
        game.Settle();

        Assert.That(GridMovement.instance.transform.yaw, Is.EqualTo(270));
    }

    [Test]
    public void MovementIsExplainedAfterQuittingDuringTheOpening()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginAdventure();
        GameManager.instance!.ExitToMainMenu();
        game.Settle();

        SaveManager.Load();
        game.Settle();
        game.Expect(Texts.Get("Hint/Move"));
        game.Tap("Forward");
        game.Settle();

        Assert.That(Tutorial.isMoveCompleted);
    }

    /// <summary>The hint belongs to the end of the opening, which isn't played again.</summary>
    [Test]
    public void MovementHintIsNotRepeatedAfterQuitting()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GameManager.instance!.tutorialData = new();
        game.Wait(1);
        GameManager.instance.SaveAndExit();
        game.Settle();

        SaveManager.Load();
        game.Settle();
        game.ExpectNot(Texts.Get("Hint/Move"));
        game.Tap("Forward");
        game.Settle();
        Assert.That(Tutorial.isMoveCompleted);
    }

    /// <summary>Even if nobody is wounded. The hint that follows isn't repeated after quitting.</summary>
    [Test]
    public void RestIsExplainedOnceOnTheWayToTheDoor()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        TutorialManager.StepCompleted(game.Find<TutorialTrigger>("Lesson_Rest"));
        game.Expect("New: Rest");
        game.Settle();
        game.Key("Space");
        game.Expect(Texts.Get("Hint/Rest"));
        GameManager.instance.SaveAndExit();
        game.Settle();
        SaveManager.Load();
        game.Settle();
        game.ExpectNot(Texts.Get("Hint/Rest"));
    }

    /// <summary>The menu has a hint of its own for new players, which waits until the button is released.</summary>
    [Test]
    public void RestPanelOpensAtTheFirstClick()
    {
        var game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        TutorialManager.StepCompleted(game.Find<TutorialTrigger>("Lesson_Rest"));
        game.Settle();
        game.Key("Space");
        game.Settle();
        game.Tap("menuButton");
        game.Settle();
        ExpectHighlight(game, "restEntry");
        game.Press("restEntry");
        game.Wait(0.2f);   // a slow click
        game.Release();
        game.Settle();
        game.Expect(Texts.Get("Hint/Rest2"));
    }

    /// <summary>Otherwise the party would run into the enemy that the hint is about.</summary>
    [Test]
    public void HintStopsThePartyWhileAMovementButtonIsHeld()
    {
        var game = TestGame.In("level1");
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        GridMovement.instance!.Place(new Cell(8, 10).Centre, 90);
        game.Frames(2);
        game.Press("Forward");
        game.Expect(Texts.Get("Hint/Ambush"));
    }

    /// <summary>The first press closes the hint, the second opens the door.</summary>
    [Test]
    public void SpaceClosesAHintBeforeItOpensADoor()
    {
        var game = TestGame.InCorridor("""<WoodenDoor name="door" at="2 1"/>""");
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        TutorialManager.QueueLesson("Skills");
        game.Expect(Texts.Get("Hint/Skills"));
        foreach (bool opens in (bool[])[false, true])
        {
            game.Settle();
            game.Key("Space");
            game.Settle();
            Assert.That((game.Sees(Texts.Get("Hint/Skills")), game.Find<Door>("door").doorData.isOpened), Is.EqualTo((false, opens)));
        }
    }

    /// <summary>The player has opened the sheet before the hint about the switch could appear.</summary>
    [Test]
    public void SheetIsExplainedWhileAHintAboutTheLevelWaits()
    {
        var game = TestGame.In("level1");
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        game.Tap("playerUi1");
        game.Settle();
        TutorialManager.QueueLesson("Secret");
        TutorialManager.QueueLesson("Potion");
        ExpectHighlight(game, "BagSlot0");
    }

    [TestCase(90, 50, "One handed sword")]
    [TestCase(50, 90, "Wand")]
    public void FirstWeaponFitsTheAttributesOfTheHero(int strength, int intelligence, string weapon)
    {
        const int Sword = 50, Wand = 51, Bow = 52;
        var game = TestGame.In("level1");
        GameManager gameManager = GameManager.instance!;
        (gameManager.playerManager.player1.strength, gameManager.playerManager.player1.intelligence) = (strength, intelligence);
        foreach (int id in (int[])[Bow, Wand, Sword])
            gameManager.inventoryManager.AddItemById(id);
        (Tutorial.isChestOpened, Tutorial.isChestCompleted, Tutorial.isWeaponDragCompleted) = (true, false, false);

        game.Tap("playerUi1");
        game.Expect(Texts.Get("Hint/Potion"));

        Assert.That(gameManager.inventoryManager.inventory.GetItemAtSlotId(0)!.name, Is.EqualTo(weapon));
    }

    [Test]
    public void FightsPostponeHints()
    {
        var game = TestGame.In("level1");
        Tutorial.isAmbushCompleted = false;
        TutorialManager.QueueLesson("Ambush");
        game.Expect("Surprise your enemy");

        World.FindFirst<WalkingEnemy>()!.StartCombat(CombatManagerUi.CombatStartType.NoAdvantage);
        Tutorial.isShopCompleted = false;
        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        game.ExpectNot("Surprise your enemy");
        game.Expect("Round 1");

        Assert.That(Tutorial.isAmbushCompleted, Is.False, "A postponed hint must not count as read.");
        Assert.That(game.Sees("New: Shop"), Is.False, "Announcements of new features must be postponed, too.");
    }

    /// <summary>The player opens the sheet or the menu at the moment in which the first turn begins.</summary>
    [Test]
    public void OpenPagePostponesHintsAboutFights([Values("I", "Escape")] string key)
    {
        var game = TestGame.In("level1");
        Tutorial.isBattleCommonCompleted = false;
        World.FindFirst<WalkingEnemy>()!.StartCombat(CombatManagerUi.CombatStartType.PlayerAdvantage);
        game.WaitUntil(() => CombatManagerUi.instance!.CanPlayerAct);
        game.Key(key);
        game.Wait(1);
        Assert.That(TutorialManager.Shown, Is.Null);

        game.Key("Escape");
        game.Expect("Fights");
    }

    /// <summary>Otherwise the hint would return at the start of the next turn, and players would waste it.</summary>
    [Test]
    public void HintAboutTheEndOfATurnWaitsForAClickThatHasBegun()
    {
        var game = TestGame.In("level1");
        Tutorial.isBattleEndTurnCompleted = false;
        World.FindFirst<WalkingEnemy>()!.StartCombat(CombatManagerUi.CombatStartType.PlayerAdvantage);
        game.WaitUntil(() => CombatManagerUi.instance!.CanPlayerAct);
        game.Settle();
        game.Press("endTurnButton");
        TutorialManager.QueueLesson("BattleEndTurn");
        game.Wait(0.1f);
        game.Release();
        game.WaitUntil(() => !CombatManagerUi.instance!.CanPlayerAct);
        game.WaitUntil(() => CombatManagerUi.instance!.CanPlayerAct);
        game.Wait(1);
        Assert.That(TutorialManager.Shown, Is.Null);
    }

    /// <summary>The second feature is explained after the player has opened the first.</summary>
    [Test]
    public void TwoFeaturesUnlockedAtOnceAreBothExplained()
    {
        var game = TestGame.InCorridor("");
        Tutorial.isShopCompleted = Tutorial.isBestiaryCompleted = false;
        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        Bestiary.Unlock();
        foreach (string sign in (string[])["New: Shop", "New: Bestiary"])
        {
            game.Expect(sign);
            game.Settle();
            game.Key("Space");
        }
        foreach (string entry in (string[])["shopEntry", "bestiaryEntry"])
        {
            ExpectHighlight(game, "menuButton");
            game.Settle();
            game.Tap("menuButton");
            ExpectHighlight(game, entry);
            game.Settle();
            game.Tap(entry);
            game.Settle();
            game.Key("Escape");
            game.Settle();
        }
    }

    [Test]
    public void CompassIsNotExplainedIfThePlayerHasUsedIt()
    {
        var game = TestGame.In("level1");
        Tutorial.isMapCompleted = false;
        game.Tap("compass");
        game.Key("Escape");
        game.Settle();
        TutorialManager.QueueLesson("Map");
        game.Wait(1);

        Assert.That(game.Sees(Texts.Get("Hint/Map")), Is.False);
    }

    /// <summary>The player clicks something in the level at the moment in which the hint appears.</summary>
    [Test]
    public void ClickBesideTheCompassDoesNotCountAsAClickOnIt()
    {
        var game = TestGame.In("level1");
        Tutorial.isMapCompleted = false;
        TutorialManager.QueueLesson("Map");
        game.Frames(1);
        game.Tap("960,540");
        game.Expect(Texts.Get("Hint/Map"));
    }

    /// <summary>Save files from before the tutorial existed.</summary>
    [Test]
    public void OldSaveFilesFromOutsideTheChapelNeedNoTutorial()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GameManager.instance!.LevelChangeFromPlayerMovement("level2", "LevelStartPoint");
        game.Settle();
        GameManager.instance!.tutorialData = new();
        GameManager.instance!.SaveAndExit();
        game.Settle();

        SaveManager.Load();
        game.Settle();

        Assert.That((Tutorial.isRestCompleted, Tutorial.isMapCompletionCompleted, Tutorial.isTrialCompleted), Is.EqualTo((true, true, false)));
    }

    [Test]
    public void MissedFeaturesAreAnnouncedInAnEliteWorld()
    {
        var game = TestGame.InCorridor("");
        Tutorial.SetAllCompleted();
        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        game.Expect("New: Shop");
        game.Settle();
        game.Key("Space");
        TutorialManager.ShowSeasonsUnlocked();
        game.Expect("New: Season");
    }

    /// <summary>The shop was unlocked with another hero, and this one hasn't found any gems yet.</summary>
    [Test]
    public void ShopIsAnnouncedToEachHeroWithHisFirstGems()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GameManager.instance!.openedGemChests.Add("GemChest_Forest");
        Tutorial.isShopCompleted = false;
        GameManager.instance.SaveAndExit();
        game.Settle();
        SaveManager.Load();
        game.Settle();
        Assert.That((GameManager.instance!.isShopUnlocked, game.Sees("New: Shop")), Is.EqualTo((true, false)));

        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        game.Expect("New: Shop");
        game.Expect("You found 20 gems!");
    }

    [TestCase(false, "First open the gem chest behind the wooden gate.", false)]
    [TestCase(true, "", true)]
    public void LodgeOpensOnlyAfterGemsWereFound(bool hasFoundGems, string answer, bool opens)
    {
        var game = TestGame.InCorridor(
            """<WoodenDoor name="door" at="2 1" component="GemChestLock" refusal="TutorialSign/Open_chest_before_door"/>""");
        GameManager.instance!.isShopUnlocked = hasFoundGems;

        game.Tap("door");

        game.Expect(answer);
        Assert.That(game.Find<Door>("door").doorData.isOpened, Is.EqualTo(opens));
    }
}
