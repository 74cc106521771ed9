namespace Game.Tests;

public class TrialTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    static GameManager Game => GameManager.instance!;
    static CombatManagerUi Combat => CombatManagerUi.instance!;
    static TrialsManager.TrialsData Trials => Game.dailyBossData;

    [SetUp]
    public void BeginInTheChapel()
    {
        emptyFolder = new();
        game = TestGame.In("mainMenu");
        game.BeginWithoutTutorial();
        GridMovement.instance!.Place(new Cell(4, 11).Centre, 270);
        game.Frames(1);
        Character hero = Party.player1;
        hero.constitution = 9000;
        hero.health = hero.GetMaxHp();
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    void EnterTrial()
    {
        TrialsManager.instance!.OpenPanel();
        game.Settle();
        game.Tap("Fight");
        Assert.That(game.WaitUntil(
            () => World.sceneName == TrialsManager.Arena && Combat.combatState == CombatManagerUi.CombatState.WaitingForPlayerAction, seconds: 60));
    }

    /// <summary>The button "Fight" can appear where the stone or the menu entry was.</summary>
    [Test]
    public void DoubleClickThatOpensTheBoardDoesNotStartATrial()
    {
        TrialsManager.instance!.OpenPanel();
        game.Settle();
        game.Hover("Fight");
        TrialsManager.instance.ClosePanelClick();
        game.Settle();

        Click();
        TrialsManager.instance.OpenPanel();
        game.Wait(0.2f);
        Click();
        game.Settle();
        Assert.That(Trials.GetAttemptsLeftToday(), Is.EqualTo(3));

        void Click()
        {
            Input.Send(InputEvent.Press(Pointer.position));
            game.Release();
        }
    }

    void TapContinue()
    {
        game.Expect("Continue");
        game.Wait(1);   // time to look at the loot
        game.Tap("Continue");
    }

    void ExpectReturn()
    {
        Assert.That(game.WaitUntil(() => World.sceneName == "level1" && !Game.isLevelChangingInProgress));
        game.Settle();
        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(4, 11)));
        Assert.That(GridMovement.instance.transform.yaw, Is.EqualTo(270));
    }

    [Test]
    public void WonTrialUnlocksTheNextOne()
    {
        EnterTrial();
        Combat.AllEnemiesDead();
        game.Expect("Continue");
        game.Wait(1);   // time to look at the loot
        SaveManager.SavePell2();
        Assert.That(SaveManager.GetCurrentSaveFile()!.currentLevelName, Is.EqualTo("level1"),
            "The save must continue in the level from which the party entered the trial.");
        game.Tap("Continue");

        ExpectReturn();
        Assert.That(Trials.GetLevelCompletedAmount(1), Is.EqualTo(1));
        Assert.That(Trials.IsUnlocked(2) && !Trials.IsUnlocked(3));
        Assert.That(Trials.GetAttemptsLeftToday(), Is.EqualTo(2));
    }

    /// <summary>On the way back, the loading screen covers everything.</summary>
    [Test]
    public void LevelUpMessageWaitsUntilThePartyIsBack()
    {
        EnterTrial();
        Combat.AllEnemiesDead();
        Party.GiveXpToAllPlayers(500);
        TapContinue();
        Assert.That(game.WaitUntil(() => World.sceneName == "level1" && !SceneLoadManager.isLoading));
        game.Expect("can advance to level 2.");
    }

    [Test]
    public void TrialLootThatDoesNotFitIsDroppedWhereThePartyCameFrom()
    {
        for (int freeSlots = Bag.GetEmptySpaceCount(); freeSlots > 0; freeSlots--)
            Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(1), chatMessage: false);
        EnterTrial();
        Combat.AllEnemiesDead();
        TapContinue();
        ExpectReturn();
        TrialsManager.instance!.ClosePanelClick();
        game.Settle();

        for (int slot = 0; slot < 10; slot++)
            Bag.RemoveItemAtSlot(slot, -1);
        game.Tap("GenerateDropAtWorld");
        Assert.That(World.Find("GenerateDropAtWorld"), Is.Null);
        Assert.That(Bag.GetEmptySpaceCount(), Is.LessThan(10));
    }

    /// <summary>The panel opens after each trial, so players with a full bag may start the next trial before they have picked up the loot.</summary>
    [Test]
    public void DroppedLootMovesToTheMailboxWhenANewTrialBegins()
    {
        Combat.DropAtWorld.Copy<Drop>().itemsToAdd = [new() { item = ItemManager.Catalogue.GetItemById(ItemManager.ITEM_ID_FOOD)!, amount = 3 }];
        EnterTrial();
        Combat.AllEnemiesDead();
        TapContinue();
        ExpectReturn();
        Assert.That(Game.mailboxData.items.Select(entry => entry.amount), Is.EqualTo(new[] { 3 }));
    }

    /// <summary>A purchase saves the game, even during a trial. The saved game continues where the party came from, without the fight.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void PartyIsFreeAfterTheGameWasClosedDuringATrial(bool isDead)
    {
        EnterTrial();
        Character hero = Party.player1;
        hero.AddStatusEffect(new StatusEffect.Stunned());
        hero.skillCooldowns["Haste"] = 3;
        if (isDead)
            hero.health = 0;
        SaveManager.SavePell2();

        game = TestGame.In("mainMenu");   // simulates a restart of the program
        game.Tap("continueButton");

        ExpectReturn();
        hero = Party.player1;
        Assert.That((hero.IsDead(), hero.activeStatusEffects.Count, hero.skillCooldowns.Count), Is.EqualTo((false, 0, 0)));
    }

    [Test]
    public void LeavingATrialUsesUpAllAttemptsOfTheDay()
    {
        EnterTrial();
        Combat.ShowCombatRetreatPanelButton_Click();
        game.Settle();
        game.Tap("questionYesButton");

        ExpectReturn();
        Assert.That(Trials.GetAttemptsLeftToday(), Is.Zero);
        TrialsManager.instance!.OpenPanel();
        game.Expect("22:59:");
    }

    [Test]
    public void DeadPartyCannotEnterATrial()
    {
        TrialsManager.instance!.OpenPanel();
        game.Settle();
        Party.player1.health = 0;
        game.Tap("Fight");
        game.Expect("Your whole party is dead. Revive a hero first.");
        Assert.That(Trials.GetAttemptsLeftToday(), Is.EqualTo(3));
    }

    [TestCase(-1, 0,    3)]   // over: a new day begins
    [TestCase(5,  5,    0)]
    [TestCase(99, 22.9, 0)]   // the clock was wrong before
    public void AttemptsAreResetEveryDay(double resetInHours, double hoursToWait, int attemptsLeft)
    {
        DateTime now = new(2026, 3, 1, 12, 0, 0);
        var trials = new TrialsManager.TrialsData { attemptsResetAt = now.AddHours(resetInHours), numberOfAttemptsToday = 3 };
        trials.ResetAttemptsIfDue(now);
        Assert.That(trials.GetAttemptsLeftToday(), Is.EqualTo(attemptsLeft));
        if (attemptsLeft == 0)
            Assert.That((trials.attemptsResetAt - now).TotalHours, Is.EqualTo(hoursToWait).Within(0.2));
    }
}
