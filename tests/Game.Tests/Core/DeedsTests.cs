namespace Game.Tests;

public class DeedsTests
{
    [Test]
    public void WhatThePartyDoesIsToldOnce()
    {
        var game = TestGame.InCorridor("""
            <Group name="Doors"><WoodenDoor name="door" at="2 1" yaw="90"/></Group>
            """);
        var done = new List<Deed>();
        Deeds.Done += done.Add;
        try
        {
            game.Tap("door");
            GameManager.instance!.inventoryManager.AddGold(12, overlayMessage: false, GoldSource.Loot);
            GameManager.instance.inventoryManager.AddItemById(110, 3);
        }
        finally
        {
            Deeds.Done -= done.Add;
        }
        Assert.That(done, Is.EqualTo(new Deed[] { new Opened("door"), new GoldFound(12), new ItemFound(110, 3) }));
    }
}
