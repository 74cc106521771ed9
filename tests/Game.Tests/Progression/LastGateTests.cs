namespace Game.Tests;

public class LastGateTests
{
    static void PlaceParty(int column, float yaw)
    {
        DialogsManager.triggeredDialogs.Add(23);
        GridMovement.instance!.Place(new Cell(column, 3).Centre, yaw);
    }

    /// <summary>The door to the road is beside the party, so it must be able to turn its back on him.</summary>
    [Test]
    public void OldManWaitsUntilThePartyComesToHim()
    {
        var game = TestGame.In("levelStoneheartPath");
        foreach (float yaw in (float[])[0, 270, 180, 90])
        {
            PlaceParty(6, yaw);
            game.Wait(1);
            Assert.That(CombatManagerUi.IsInCombat(), Is.False, $"yaw {yaw}");
        }
        game.Tap("Forward");
        game.Expect("Nobody is surprised.");
    }

    /// <summary>Older saves can start anywhere between him and the gate.</summary>
    [Test]
    public void PartyBehindTheOldManActsFirstAndCanRetreat()
    {
        var game = TestGame.In("levelStoneheartPath");
        PlaceParty(8, 0);
        game.Wait(0.5f);
        Assert.That(CombatManagerUi.instance!.combatStartType, Is.EqualTo(CombatManagerUi.CombatStartType.PlayerAdvantage));
        Assert.That(CombatManagerUi.instance.IsRetreatPossible);
    }

    /// <summary>From its plinth to its head. It is taller than a person, and the old man's chair is in the same cell.</summary>
    [TestCase(0.3f)]
    [TestCase(3.6f)]
    public void WholeStatueOfTheEliteWorldsCanBeTapped(float height)
    {
        TestGame.In("levelStoneheartPath");
        PlaceParty(7, 0);
        Vector3 point = Camera.Main!.WorldToScreen(World.Find("Statue_Elite")!.transform.position + new Vector3(0, height, 0));
        Assert.That(Pointer.ObjectAt(new(point.X, point.Y))?.name, Is.EqualTo("Statue_Elite"));
    }

    [TestCase(30, "new memories: a red hat, an empty chair.")]
    [TestCase(0,  "new memories: an empty chair.")]
    public void EndingNamesCompletedQuests(int completedQuest, string text)
    {
        var game = TestGame.InCorridor("");
        GameManager.instance!.sideQuestManager.GetById(completedQuest)?.Complete();
        EliteModeManagerUi.instance!.OpenBetaEndPopup();
        game.Expect(text);
    }

    [TestCase(0, true), TestCase(8, true), TestCase(9, false)]
    public void EndingPromisesTheNextWorldIfThereIsOne(int world, bool isPromised)
    {
        var game = TestGame.InCorridor("");
        GameManager.instance!.currentEliteModeLevel = world;
        EliteModeManagerUi.instance!.OpenBetaEndPopup();
        game.Settle();
        Assert.That(game.Sees("leads to the next one"), Is.EqualTo(isPromised));
    }
}
