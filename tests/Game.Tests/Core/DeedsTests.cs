namespace Game.Tests;

/// <summary>Quests, lessons and the ranger's board hear of it in no other way.</summary>
public class DeedsTests
{
    readonly List<Deed> done = [];

    [TearDown]
    public void NobodyListensAnyMore()
    {
        Deeds.Done -= done.Add;
        Deeds.Done -= Stumble;
        done.Clear();
    }

    [TestCase("""<WoodenDoor name="thing" at="2 1" yaw="90"/>""", "Opened { Thing = thing }")]
    [TestCase("""<TreasureChest name="thing" at="1 1" wall="E" goldAmount="5"><Loot item="110" amount="3"/></TreasureChest>""",
        "ItemFound { Id = 110, Amount = 3 } GoldFound { Amount = 5 } Opened { Thing = thing }")]
    [TestCase("""<Mushrooms name="thing" at="1 1" wall="E"/>""", "ItemFound { Id = 1000, Amount = 1 } Gathered { Item = 1000 }")]
    [TestCase("""<ArcaneBox name="thing" at="1 1" wall="E"/>""", "ArcaneBoxFound { }")]
    public void WhatThePartyDoesIsToldOnce(string thing, string deeds)
    {
        var game = TestGame.InCorridor(thing);
        game.Frames(2);
        Deeds.Done += done.Add;
        game.Tap("thing");
        Assert.That(string.Join(' ', done), Is.EqualTo(deeds));
    }

    static void Stumble(Deed deed) => throw new InvalidOperationException("oops");

    /// <summary>Or an error in a quest would leave the party at the door of a new place for ever.</summary>
    [Test]
    public void WhoeverStumblesOverADeedHoldsNobodyUp()
    {
        Deeds.Done += Stumble;
        Deeds.Done += done.Add;
        Deeds.Tell(new Arrived("level2"));
        Assert.That(done, Has.Count.EqualTo(1));
    }
}
