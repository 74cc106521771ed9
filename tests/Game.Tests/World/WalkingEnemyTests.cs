namespace Game.Tests;

public class WalkingEnemyTests
{
    const string Stage = """<CombatStage name="CombatArea_1" at="1 1"/>""", Foe = """<Foe kind="CultistFire"/>""";

    static CombatManagerUi Combat => CombatManagerUi.instance!;

    [TearDown]
    public void ResetClock() => Clock.utcNow = () => DateTime.UtcNow;

    /// <summary>The party stands at 1 1, and the corridor leads to 6 1 in the east.</summary>
    [TestCase("at='6 1' yaw='90'",                           90,  "",  "",                TestName = "Enemy that looks away doesn't notice the party")]
    [TestCase("at='3 1' yaw='90'",                           90,  "W", "",                TestName = "Enemy doesn't notice the party one cell behind it")]
    [TestCase("at='3 1' yaw='90'",                           90,  "WW", "PlayerAdvantage", TestName = "Party attacks from behind")]
    [TestCase("at='4 1' yaw='270'",                          90,  "",  "NoAdvantage",     TestName = "Enemy sees the party and attacks")]
    [TestCase("at='4 1' yaw='270'",                          270, "",  "EnemyAdvantage",  TestName = "Enemy attacks from behind")]
    [TestCase("at='6 1' yaw='90' patrolPoints='2,1 6,1'",    90,  "",  "NoAdvantage",     TestName = "Enemy sees the party on its patrol")]
    [TestCase("at='4 1' yaw='270' canDetectPlayer='false'",  90,  "",  "",                TestName = "Enemy with canDetectPlayer off ignores the party")]
    [TestCase("at='3 1' yaw='90' isNeedToWakeUp='true'",     90,  "WW", "",               TestName = "Sleeping enemy doesn't notice the party behind it")]
    [TestCase("at='4 1' yaw='270' isNeedToWakeUp='true'",    90,  "",  "NoAdvantage",     TestName = "Sleeping enemy wakes up when it sees the party")]
    public void FightStartDependsOnWhoSeesWhom(string enemy, float partyYaw, string steps, string expected)
    {
        var game = TestGame.InCorridor($"<WalkingEnemy name='foe' {enemy}>{Foe}</WalkingEnemy>{Stage}");
        GridMovement.instance!.Place(new Cell(1, 1).Centre, partyYaw);
        foreach (char _ in steps)
        {
            game.Key("W");
            game.Wait(0.5f);
        }
        game.WaitUntil(CombatManagerUi.IsInCombat, 15);
        Assert.That(CombatManagerUi.IsInCombat() ? $"{Combat.combatStartType}" : "", Is.EqualTo(expected));
        game.Wait(0.5f);
        Assert.That(GameManager.instance!.mainCamera.transform.yaw, Is.EqualTo(expected == "" ? partyYaw : 90).Within(1),
            "The camera must face the enemy in a fight, and otherwise keep its direction.");
    }

    static readonly Action[] thingsToRead =
    [
        () => Gui.ReadBook(ItemManager.Catalogue.GetItemById(203)!),
        () => Gui.ShowOverlayInfoWithBg("A message"),
        () => RatePanel.Open(isAutoPopup: false),
    ];

    /// <summary>Players can't watch out for enemies while they read.</summary>
    [Test]
    public void NoEnemyAttacksBehindABookAMessageOrAQuestion([Range(0, 2)] int thingToRead)
    {
        var game = TestGame.InCorridor($"<WalkingEnemy name='foe' at='5 1' yaw='270' patrolPoints='2,1 5,1'>{Foe}</WalkingEnemy>{Stage}");
        thingsToRead[thingToRead]();
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, 15), Is.False);
        game.Key("Escape");
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, 15));
    }

    /// <summary>The camera has just turned to the enemy, but the party itself hasn't.</summary>
    [Test]
    public void CameraLooksAheadAgainAfterARestartedFight()
    {
        var game = TestGame.InCorridor($"<WalkingEnemy name='foe' at='4 1' yaw='270'>{Foe}</WalkingEnemy>{Stage}");
        GridMovement.instance!.Place(new Cell(1, 1).Centre, 270);
        GameManager.instance!.gemAmount = 40;
        game.WaitUntil(CombatManagerUi.IsInCombat);
        game.Wait(0.5f);
        game.Tap("menuButton");
        game.Settle();
        game.Tap("retreatButton");
        game.Settle();
        game.Tap("restartButton");
        game.Wait(5);
        Combat.AbortFight();
        Assert.That(GameManager.instance.mainCamera.transform.yaw, Is.EqualTo(270));
    }

    [Test]
    public void CameraStepsAwayFromAnEnemyBesideIt()
    {
        var game = TestGame.InCorridor($"<WalkingEnemy name='foe' at='2 1' yaw='90' shift='1 0 -2'>{Foe}</WalkingEnemy>{Stage}");
        GridMovement.instance!.Place(new Cell(2, 1).Centre, 90);
        Transform camera = GameManager.instance!.mainCamera.transform;
        Vector3 usualPlace = camera.position;
        game.WaitUntil(CombatManagerUi.IsInCombat);
        game.Wait(0.8f);
        Assert.That(Vector3.Distance(camera.position, game.Find<WalkingEnemy>("foe").transform.position), Is.GreaterThan(3));
        Combat.AbortFight();
        Assert.That(camera.position, Is.EqualTo(usualPlace));
    }

    /// <summary>
    /// After the first victory in the forest, the player has time to heal and to revive a companion. Two groups of enemies patrol between the oak and
    /// the brook.
    /// </summary>
    [TestCase(4, 11)]
    [TestCase(5, 11)]
    public void NoOtherEnemyComesRightAfterTheFirstVictory(int column, int row)
    {
        const float SecondsToHeal = 15;
        TestGame game = TestGame.In("level2");
        GameManager.instance!.tutorialData.CompleteFirstLevel();
        GridMovement.instance!.Place(new Cell(column, row).Centre, 0);
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, 40), "An enemy must come along on its patrol.");
        game.Wait(1);
        Combat.walkingEnemy!.Killed();
        Combat.AbortFight();
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, SecondsToHeal), Is.False, $"{Combat.walkingEnemy!.name} attacks too soon.");
    }

    /// <summary>Two hard fights are close together. From each entrance, the party can look around and rest before both.</summary>
    [TestCase(4, 5, 0,   TestName = "No ambush on the upper terrace, coming from the cavern")]
    [TestCase(6, 5, 180, TestName = "No ambush on the upper terrace, coming from the saddle")]
    [TestCase(8, 5, 0,   TestName = "No ambush on the upper terrace, coming from the iron gate")]
    public void NoAmbushOnTheUpperTerrace(int column, int row, float yaw)
    {
        const float SecondsToRest = 15;
        TestGame game = TestGame.In("levelStoneheartPath");
        GridMovement.instance!.Place(new Cell(column, row).Centre, yaw);
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, SecondsToRest), Is.False, "before both fights");
        game.Find<WalkingEnemy>("Enemy_Chief").Killed();
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, SecondsToRest), Is.False, "between the fights");
    }

    /// <summary>The chest shows a message, and players can't watch out for enemies while they read it.</summary>
    [Test]
    public void NoEnemyComesWhileTheFirstGemsAreExplained()
    {
        const float PatrolSeconds = 20;
        TestGame game = TestGame.In("level2");
        GridMovement.instance!.Place(new Cell(9, 5).Centre, 0);
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, PatrolSeconds), Is.False);
    }

    [Test]
    public void LeverCanSpawnAnEnemyFromUnderTheFloor()
    {
        var game = TestGame.InCorridor($"""
            <Lever name="lever" at="1 1" wall="N" door="door" enemiesToSpawn="foe"/>
            <IronGate name="door" at="6 1"/>
            <WalkingEnemy name="foe" at="4 1" yaw="270" shown="false">{Foe}</WalkingEnemy>{Stage}
            """);
        GridMovement.instance!.Place(new Cell(1, 1).Centre, 0);
        game.Wait(1);
        Assert.That(CombatManagerUi.IsInCombat(), Is.False);

        game.Tap("lever");
        game.Wait(1);
        Assert.That(CombatManagerUi.IsInCombat(), Is.False, "The enemy must not attack while it is still appearing.");
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat));
    }

    /// <summary>After loading, an enemy who has risen from the floor must neither be hidden again nor stuck in the floor.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void EnemyWhoHasRisenIsStillThereAfterLoading(bool isKilled)
    {
        string level = $"""<WalkingEnemy name="foe" at="6 1" yaw="90" shown="false">{Foe}</WalkingEnemy>{Stage}""";
        TestGame.InCorridor(level).Frames(2);
        WalkingEnemy foe = World.FindAll<WalkingEnemy>(includeInactive: true).Single();
        foe.RiseFromTheFloor();   // the game is saved before he has risen completely
        if (isKilled)
            foe.Killed();
        LevelData saved = LevelState.Record(GameManager.instance!, null);

        TestGame game = TestGame.InCorridor(level);
        LevelState.Restore(GameManager.instance!, saved);
        game.Frames(2);
        foe = game.Find<WalkingEnemy>("foe");
        Assert.That((foe.isDead, foe.transform.position.Y), Is.EqualTo((isKilled, 0)));
    }

    [TestCase("shift='0 0 -1' isNeedToWakeUp='true'", "PlayerAdvantage")]
    [TestCase("shift='0 0 -1'",                       "")]
    public void SleepingEnemiesCanBeAttackedByATap(string enemy, string expected)
    {
        var game = TestGame.InCorridor($"<WalkingEnemy name='foe' at='2 1' yaw='90' {enemy}>{Foe}</WalkingEnemy>{Stage}");
        game.Tap("foe");
        Assert.That(CombatManagerUi.IsInCombat() ? $"{Combat.combatStartType}" : "", Is.EqualTo(expected));
    }

    /// <summary>A mimic attacks only when it is tapped.</summary>
    [Test]
    public void MimicAttacksWhenItIsTapped()
    {
        var game = TestGame.InCorridor($"<WalkingEnemy name='foe' at='2 1' shift='0 0 1' yaw='270'><Foe kind='Mimic'/></WalkingEnemy>{Stage}");
        game.Wait(3);
        Assert.That(CombatManagerUi.IsInCombat(), Is.False);
        game.Tap("foe");
        Assert.That(Combat.combatStartType, Is.EqualTo(CombatManagerUi.CombatStartType.EnemyAdvantage));
    }

    [TestCase(false, 5, false)]
    [TestCase(true,  3, false)]
    [TestCase(true,  5, true)]
    public void EnemiesRespawnOnlyIfThePlayerWantsIt(bool isRespawnOn, int hoursLater, bool isBack)
    {
        var killedAt = new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => killedAt.AddHours(hoursLater);
        Assert.That(WalkingEnemy.IsRespawnNeeded(killedAt, new() { isEnemyRespawnTurnedOn = isRespawnOn }), Is.EqualTo(isBack));
    }

    /// <summary>The player has turned respawning off again before the enemy rose from the floor.</summary>
    [Test]
    public void HiddenEnemyThatDoesNotRespawnAnyMoreIsDead()
    {
        var game = TestGame.InCorridor($"<WalkingEnemy name='foe' at='6 1' yaw='90' shown='false'>{Foe}</WalkingEnemy>{Stage}");
        LevelState.Restore(GameManager.instance!, new() { killedEnemiesV2 = { ["foe"] = Clock.UtcNow } });
        game.Frames(2);
        Assert.That(game.Find<WalkingEnemy>("foe").isDead);
    }

    [Test]
    public void TimeOfDeathInTheFutureDoesNotDelayRespawning()
    {
        DateTime now = Clock.UtcNow;
        var saved = new LevelData { isEnemyRespawnTurnedOn = true, killedEnemiesV2 = { ["foe"] = now.AddYears(5) } };
        Assert.That(IsDeadAfter(hours: 0));
        Assert.That(IsDeadAfter(hours: 5), Is.False);

        bool IsDeadAfter(int hours)
        {
            var game = TestGame.InCorridor($"""<WalkingEnemy name="foe" at="6 1" yaw="90">{Foe}</WalkingEnemy>{Stage}""");
            Clock.utcNow = () => now.AddHours(hours);
            LevelState.Restore(GameManager.instance!, saved);
            return game.Find<WalkingEnemy>("foe").isDead;
        }
    }
}
