namespace Game.Tests;

public class WalkingEnemyTests
{
    const string Stage = """<CombatStage name="CombatArea_1" at="1 1"/>""", Foe = """<Foe kind="CultistFire"/>""";

    static CombatManagerUi Combat => CombatManagerUi.instance!;

    /// <summary>The party stands at 1 1, and the corridor leads to 6 1 in the east.</summary>
    [TestCase("at='6 1' yaw='90'",                           90,  "",  "",                TestName = "Whoever looks away notices nobody")]
    [TestCase("at='3 1' yaw='90'",                           90,  "W", "",                TestName = "One cell behind him is still safe")]
    [TestCase("at='3 1' yaw='90'",                           90,  "WW", "PlayerAdvantage", TestName = "Coming from behind")]
    [TestCase("at='4 1' yaw='270'",                          90,  "",  "NoAdvantage",     TestName = "He sees the party and comes")]
    [TestCase("at='4 1' yaw='270'",                          270, "",  "EnemyAdvantage",  TestName = "The party looks away")]
    [TestCase("at='6 1' yaw='90' patrolPoints='2,1 6,1'",    90,  "",  "NoAdvantage",     TestName = "His round leads him here")]
    [TestCase("at='4 1' yaw='270' canDetectPlayer='false'",  90,  "",  "",                TestName = "He lets the party pass")]
    [TestCase("at='3 1' yaw='90' isNeedToWakeUp='true'",     90,  "WW", "",               TestName = "Sneaking past somebody asleep")]
    [TestCase("at='4 1' yaw='270' isNeedToWakeUp='true'",    90,  "",  "NoAdvantage",     TestName = "He wakes up when he sees somebody")]
    public void WhoSeesWhom(string enemy, float partyYaw, string steps, string expected)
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
        Assert.That(GameManager.instance!.mainCamera.transform.yaw, Is.EqualTo(expected == "" ? partyYaw : 90).Within(1), "the party sees whom it fights");
    }

    /// <summary>The party has just turned its head to him, and its feet stand as before.</summary>
    [Test]
    public void WhoeverStartsAFightOverAtOnceLooksAheadAfterwards()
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
        Combat.BreakOff();
        Assert.That(GameManager.instance.mainCamera.transform.yaw, Is.EqualTo(270));
    }

    /// <summary>Whoever has just won in the forest can drink and wake a friend. Between the oak and the brook, two groups once came one after the other.</summary>
    [TestCase(4, 11)]
    [TestCase(5, 11)]
    public void AfterTheFirstVictoryNobodyComesAtOnce(int column, int row)
    {
        const float ToDrink = 15;
        TestGame game = TestGame.In("level2");
        GameManager.instance!.tutorialData.LeaveChapelBehind();
        GridMovement.instance!.Place(new Cell(column, row).Centre, 0);
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, 40), "somebody walks here");
        game.Wait(1);
        Combat.walkingEnemy!.Killed();
        Combat.BreakOff();
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, ToDrink), Is.False, $"{Combat.walkingEnemy!.name} comes, too");
    }

    /// <summary>The chest has something to tell. Whoever reads it can't look round.</summary>
    [Test]
    public void NobodyComesWhileTheFirstGemsAreExplained()
    {
        const float ARoundOfTheirs = 20;
        TestGame game = TestGame.In("level2");
        GridMovement.instance!.Place(new Cell(1, 12).Centre, 270);
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat, ARoundOfTheirs), Is.False);
    }

    [Test]
    public void ALeverCanWakeWhatLiesUnderTheFloor()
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
        Assert.That(CombatManagerUi.IsInCombat(), Is.False, "he is still climbing out");
        Assert.That(game.WaitUntil(CombatManagerUi.IsInCombat));
    }

    /// <summary>Whoever has risen does not lie down again because somebody loads a game, nor does he stay stuck in the floor.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void WhoHasRisenIsStillThereAfterALoad(bool isKilled)
    {
        string level = $"""<WalkingEnemy name="foe" at="6 1" yaw="90" shown="false">{Foe}</WalkingEnemy>{Stage}""";
        TestGame.InCorridor(level).Frames(2);
        WalkingEnemy foe = World.FindAll<WalkingEnemy>(includeInactive: true).Single();
        foe.RiseFromTheFloor();   // the game is saved before he is all the way up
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
    public void WhoeverSleepsCanBeTouched(string enemy, string expected)
    {
        var game = TestGame.InCorridor($"<WalkingEnemy name='foe' at='2 1' yaw='90' {enemy}>{Foe}</WalkingEnemy>{Stage}");
        game.Tap("foe");
        Assert.That(CombatManagerUi.IsInCombat() ? $"{Combat.combatStartType}" : "", Is.EqualTo(expected));
    }

    /// <summary>A mimic waits for a hand on its lid.</summary>
    [Test]
    public void AMimicBitesWhoeverTouchesIt()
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
    public void TheDeadComeBackWhereThePlayerWantsIt(bool isRespawnOn, int hoursLater, bool isBack)
    {
        var killedAt = new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => killedAt.AddHours(hoursLater);
        Assert.That(WalkingEnemy.IsRespawnNeeded(killedAt, new() { isEnemyRespawnTurnedOn = isRespawnOn }), Is.EqualTo(isBack));
    }

    [Test]
    public void WhoDiedWhileTheClockWasAheadDoesNotWaitForIt()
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
