namespace Game.Tests;

public class LessonTests
{
    static TutorialManager.TutorialData Marks => GameManager.instance!.tutorialData;

    /// <summary>Whoever leaves in the middle of a step can walk the next day.</summary>
    [TestCase("Inventory")]
    [TestCase("Potion", "playerUi1")]
    [TestCase("Map")]
    [TestCase("Secret")]
    [TestCase("Ambush")]
    [TestCase("UseItem")]
    [TestCase("UseItem2", "playerUi1")]
    public void QuittingInTheMiddleOfAStep(string lesson, string page = "")
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginInChapel();
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        GridMovement.instance!.Place(new Cell(7, 10).Centre, 0);   // before the first secret
        if (page != "")
            game.Tap(page);
        TutorialManager.Teach(lesson);
        game.Expect(Texts.Get($"Hint/{lesson}"));
        GameManager.instance!.SaveAndExit();
        game.Settle();

        SaveManager.Load();
        game.Settle();
        game.Key("Q");
        game.Settle();

        Assert.That(GridMovement.instance.transform.yaw, Is.EqualTo(270));
    }

    [Test]
    public void WhoLeavesDuringTheOpeningStillLearnsToWalk()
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

        Assert.That(Marks.isMoveCompleted);
    }

    /// <summary>The lesson belongs to the end of the opening, and that is behind them.</summary>
    [Test]
    public void WhoLeavesBeforeTheFirstStepTakesItUntoldTheNextDay()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginInChapel();
        GameManager.instance!.tutorialData = new();
        game.Wait(1);
        GameManager.instance.SaveAndExit();
        game.Settle();

        SaveManager.Load();
        game.Settle();
        game.ExpectNot(Texts.Get("Hint/Move"));
        game.Tap("Forward");
        game.Settle();
        Assert.That(Marks.isMoveCompleted);
    }

    /// <summary>Also to whoever has no scratch yet. What the sign leads to isn't shown again the next day.</summary>
    [Test]
    public void OnTheWayToTheDoorOneHearsOfTheFireOnce()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginInChapel();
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

    /// <summary>The menu has something to tell newcomers itself. That waits until the finger is off the light.</summary>
    [Test]
    public void TheFireOpensAtTheFirstClick()
    {
        var game = TestGame.In("mainMenu");
        game.BeginInChapel();
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        TutorialManager.StepCompleted(game.Find<TutorialTrigger>("Lesson_Rest"));
        game.Settle();
        game.Key("Space");
        game.Settle();
        game.Tap("menuButton");
        game.Settle();
        game.Expect(Texts.Get("Hint/Rest2Pre"));
        game.Press("restEntry");
        game.Wait(0.2f);   // as long as a finger may take
        game.Release();
        game.Settle();
        game.Expect(Texts.Get("Hint/Rest2"));
    }

    /// <summary>Or the party would walk into the back of the man whom it is told about.</summary>
    [Test]
    public void WhoeverWalksWithAHeldButtonStopsAtALesson()
    {
        var game = TestGame.In("level1");
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        GridMovement.instance!.Place(new Cell(8, 10).Centre, 90);
        game.Frames(2);
        game.Press("Forward");
        game.Expect(Texts.Get("Hint/Ambush"));
    }

    /// <summary>Once for the hint, and once for what is ahead.</summary>
    [Test]
    public void SpaceGoesOnInAHintAndThenOpensTheDoor()
    {
        var game = TestGame.InCorridor("""<WoodenDoor name="door" at="2 1"/>""");
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        TutorialManager.Teach("Skills");
        game.Expect(Texts.Get("Hint/Skills"));
        foreach (bool opens in (bool[])[false, true])
        {
            game.Settle();
            game.Key("Space");
            game.Settle();
            Assert.That((game.Sees(Texts.Get("Hint/Skills")), game.Find<Door>("door").doorData.isOpened), Is.EqualTo((false, opens)));
        }
    }

    [TestCase(90, 50, "One handed sword")]
    [TestCase(50, 90, "Wand")]
    public void TheFirstWeaponSuitsItsHero(int strength, int intelligence, string weapon)
    {
        const int Sword = 50, Wand = 51, Bow = 52;
        var game = TestGame.In("level1");
        GameManager running = GameManager.instance!;
        (running.playerManager.player1.strength, running.playerManager.player1.intelligence) = (strength, intelligence);
        foreach (int id in (int[])[Bow, Wand, Sword])
            running.inventoryManager.AddItemById(id);
        (Marks.isChestOpened, Marks.isChestCompleted, Marks.isWeaponDragCompleted) = (true, false, false);

        game.Tap("playerUi1");
        game.Expect(Texts.Get("Hint/Potion"));

        Assert.That(running.inventoryManager.inventory.GetItemAtSlotId(0)!.name, Is.EqualTo(weapon));
    }

    [Test]
    public void AFightComesFirst()
    {
        var game = TestGame.In("level1");
        Marks.isAmbushCompleted = false;
        TutorialManager.Teach("Ambush");
        game.Expect("He hasn't seen you");

        World.FindFirst<WalkingEnemy>()!.StartCombat(CombatManagerUi.CombatStartType.NoAdvantage);
        Marks.isShopCompleted = false;
        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        game.ExpectNot("He hasn't seen you");
        game.Expect("Round 1");

        Assert.That(Marks.isAmbushCompleted, Is.False, "it was put aside, not read");
        Assert.That(game.Sees("New: Shop"), Is.False, "signs wait, too");
    }

    /// <summary>The second find waits until somebody has looked at the first.</summary>
    [Test]
    public void WhoeverFindsTwoThingsAtOnceIsLedToBoth()
    {
        var game = TestGame.InCorridor("");
        Marks.isShopCompleted = Marks.isBestiaryCompleted = false;
        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        Bestiary.Find();
        foreach (string sign in (string[])["New: Shop", "New: Bestiary"])
        {
            game.Expect(sign);
            game.Settle();
            game.Key("Space");
        }
        foreach (string entry in (string[])["shopEntry", "bestiaryEntry"])
        {
            game.Expect(Texts.Get("Hint/MenuButton"));
            game.Settle();
            game.Tap("menuButton");
            game.Expect(Texts.Get("Hint/MenuEntry"));
            game.Settle();
            game.Tap(entry);
            game.Settle();
            game.Key("Escape");
            game.Settle();
        }
    }

    [Test]
    public void WhoeverHasFoundTheCompassAloneIsntToldOfIt()
    {
        var game = TestGame.In("level1");
        Marks.isMapCompleted = false;
        game.Tap("compass");
        game.Key("Escape");
        game.Settle();
        TutorialManager.Teach("Map");
        game.Wait(1);

        Assert.That(game.Sees(Texts.Get("Hint/Map")), Is.False);
    }

    /// <summary>Games of the time before there were lessons.</summary>
    [Test]
    public void WhoeverHasLeftTheChapelLongAgoCanRest()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginInChapel();
        GameManager.instance!.LevelChangeFromPlayerMovement("level2", "LevelStartPoint");
        game.Settle();
        GameManager.instance!.tutorialData = new();
        GameManager.instance!.SaveAndExit();
        game.Settle();

        SaveManager.Load();
        game.Settle();

        Assert.That((Marks.isRestCompleted, Marks.isMapCompletionCompleted, Marks.isTrialCompleted), Is.EqualTo((true, true, false)));
    }

    [Test]
    public void WhatSomebodyMissedIsNewsInAnEliteWorld()
    {
        var game = TestGame.InCorridor("");
        Marks.SetAllCompleted();
        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        game.Expect("New: Shop");
        game.Settle();
        game.Key("Space");
        TutorialManager.ShowSeasonsUnlocked();
        game.Expect("New: Season");
    }

    /// <summary>Another one has opened the shop long ago. That's no news for who has found nothing yet.</summary>
    [Test]
    public void EachHeroHearsOfTheShopWithTheFirstGemsOfHisOwn()
    {
        using var folder = new EmptyDataFolder();
        var game = TestGame.In("mainMenu");
        game.BeginInChapel();
        GameManager.instance!.openedGemChests.Add("GemChest_Forest");
        Marks.isShopCompleted = false;
        GameManager.instance.SaveAndExit();
        game.Settle();
        SaveManager.Load();
        game.Settle();
        Assert.That((GameManager.instance!.isShopUnlocked, game.Sees("New: Shop")), Is.EqualTo((true, false)));

        TutorialManager.ShowShopUnlocked(gemsFound: 20);
        game.Expect("New: Shop");
        game.Expect("Gems found: 20");
    }

    [TestCase(false, "feels passed over", false)]
    [TestCase(true, "", true)]
    public void TheLodgeOpensForWhoeverHasFoundGems(bool hasFoundGems, string answer, bool opens)
    {
        var game = TestGame.InCorridor("""<WoodenDoor name="door" at="2 1" component="GemChestLock" refusal="TutorialSign/Open_chest_before_door"/>""");
        GameManager.instance!.isShopUnlocked = hasFoundGems;

        game.Tap("door");

        game.Expect(answer);
        Assert.That(game.Find<Door>("door").doorData.isOpened, Is.EqualTo(opens));
    }
}
