namespace Game.Tests;

/// <summary>Quests, tutorials and the ranger's board depend on these events.</summary>
public class GameEventTests
{
    readonly List<GameEvent> raised = [];

    [TearDown]
    public void RemoveListeners()
    {
        GameEvents.Raised -= raised.Add;
        GameEvents.Raised -= ThrowException;
        raised.Clear();
    }

    [TestCase("""<WoodenDoor name="thing" at="2 1" yaw="90"/>""", "Opened { Name = thing }")]
    [TestCase("""<TreasureChest name="thing" at="1 1" wall="E" goldAmount="5"><Loot item="110" amount="3"/></TreasureChest>""",
        "ItemFound { Id = 110, Amount = 3 } GoldFound { Amount = 5 } Opened { Name = thing }")]
    [TestCase("""<Mushrooms name="thing" at="1 1" wall="E"/>""", "ItemFound { Id = 1000, Amount = 1 } Gathered { Item = 1000 }")]
    [TestCase("""<ArcaneBox name="thing" at="1 1" wall="E"/>""", "ArcaneBoxFound { }")]
    public void ActionsOfThePartyRaiseTheirEventsOnce(string levelObject, string expected)
    {
        var game = TestGame.InCorridor(levelObject);
        game.Frames(2);
        GameEvents.Raised += raised.Add;
        game.Tap("thing");
        Assert.That(string.Join(' ', raised), Is.EqualTo(expected));
    }

    static void ThrowException(GameEvent gameEvent) => throw new InvalidOperationException("oops");

    /// <summary>Otherwise an error in a quest would stop the party from entering a new level.</summary>
    [Test]
    public void ExceptionInOneListenerDoesNotStopTheOthers()
    {
        GameEvents.Raised += ThrowException;
        GameEvents.Raised += raised.Add;
        GameEvents.Raise(new Arrived("level2"));
        Assert.That(raised, Has.Count.EqualTo(1));
    }
}
