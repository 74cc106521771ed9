namespace Game.Tests;

public class LevelCheckTests
{
    [TestCase("""<TreasureChest name="chest" at="5 1" wall="N"/>""", "")]
    [TestCase("""<WoodenDoor name="door" at="3 1" openType="LEVER"/><TreasureChest name="chest" at="5 1" wall="N"/>""", "'door' can't be opened.")]
    [TestCase("""<Solid name="pillar" at="3 1"/><TreasureChest name="chest" at="5 1" wall="N"/>""", "'chest' is out of reach.")]
    [TestCase("""<TreasureChest name="chest" at="5 1" wall="N" away="6"/>""", "'chest' is out of reach.")]
    [TestCase("""<Chest name="chest" at="5 1"/>""", "'chest' is out of reach. It has no collider")]
    [TestCase("""<TreasureChest name="a" at="5 1" wall="N"/><TreasureChest name="a" at="4 1" wall="N"/>""", "a second Chest is called 'a'.")]
    [TestCase("""<Exit name="exit" at="6 1" levelName="level4" startingPointName="LevelStartPont"/>""",
        "there is no object 'LevelStartPont' in level4. Did you mean 'LevelStartPoint'?")]
    [TestCase("""<Exit name="exit" at="6 1" levelName="testCrypt" startingPointName="LevelStartPoint"/>""",
        "LevelManager has no row for 'testCrypt'.")]
    [TestCase("""<IronGate name="gate" at="3 1"/><Lever name="lever" at="2 1" wall="N" door="gate"/>""", "")]
    [TestCase("""<IronGate name="gate" at="3 1"/><Lever name="lever" at="5 1" wall="N" door="gate"/>""", "'gate' can't be opened.")]
    [TestCase("""<WoodenDoor name="door" at="3 1" openType="KEY" requiredItemId="9000"/><TreasureChest name="chest" at="5 1" wall="N"><Loot item="9000"/></TreasureChest>""",
        "'door' can't be opened.")]
    [TestCase("""<LocalTeleport name="teleport" at="3 1" destination="PlayerPrefab"/>""", "destination refers to 'PlayerPrefab'")]
    [TestCase("""<Solid name="pillar" at="3 1"/><StepTrigger name="goal" at="5 1" sideQuestId="1" goalId="2"/>""", "the party can't step on 'goal'.")]
    public void LevelCheckFindsMistakes(string levelObjects, string mistake)
    {
        var game = TestGame.InCorridor($"""<Group name="LevelStartPoint" at="1 1"/>{levelObjects}""", level: "level4");
        var check = new LevelCheck();
        string found = string.Join("\n", check.Mistakes(game).Concat(check.MistakesBetweenLevels()));
        Assert.That(found, mistake == "" ? Is.Empty : Does.Contain(mistake));
    }

    /// <summary>An empty level5 lacks the barrel and the parchment that its quest and its dialog need.</summary>
    [Test]
    public void LevelCheckFindsMissingQuestGoalsAndDialogs()
    {
        var game = TestGame.InCorridor("""<Group name="LevelStartPoint" at="1 1"/>""", level: "level5");
        string found = string.Join("\n", new LevelCheck().Mistakes(game));
        Assert.That(found, Does.Contain("goal 3 of quest 9").And.Contain("nothing starts dialog 9"));
    }

    /// <summary>Without the iron key, the iron gate can't be opened.</summary>
    [Test]
    public void LevelCheckFollowsKeysFromLevelToLevel() =>
        Assert.That(MistakesAfter(() => World.Find("Key_Iron")?.Remove()), Has.Some.Contains("'Gate_Iron' can't be opened").And.None.Contains("Gate_Outpost_2"));

    /// <summary>Players can sell the mayor's diary, because nothing needs it.</summary>
    [Test]
    public void LevelCheckFindsNeededItemsThatPlayersCanLose()
    {
        const int Diary = 206;
        IEnumerable<string> mistakes = MistakesAfter(() =>
        {
            if (World.Find("Gate_Iron")?.Get<Door>() is { } gate)
                gate.requiredItemId = Diary;
        });
        Assert.That(mistakes, Has.One.Contains($"without item {Diary}"));
    }

    /// <summary>Checks the whole game with a change to its levels.</summary>
    static string[] MistakesAfter(Action change)
    {
        var check = new LevelCheck();
        foreach (string level in Directory.GetFiles(Path.Combine(Content.Folder, "levels")).Select(Path.GetFileNameWithoutExtension)!)
        {
            var game = TestGame.In(level);
            change();
            check.Mistakes(game);
        }
        return [.. check.MistakesBetweenLevels()];
    }
}
