using CardGame;

namespace Game.Tests;

public class EnemyAiTests
{
    // The enemy's health of 30, how many creatures each side has, and how many of the enemy's are hurt.
    [TestCase("Heal",         21, 0, 0, 0, true)]
    [TestCase("Heal",         22, 0, 0, 0, false)]
    [TestCase("Refresh",      29, 0, 2, 1, true)]
    [TestCase("Refresh",      10, 0, 2, 2, false)]   // two of them never count
    [TestCase("Refresh",      30, 0, 3, 3, true)]
    [TestCase("Skyfall",      30, 2, 1, 0, true)]
    [TestCase("Skyfall",      30, 1, 1, 0, false)]
    [TestCase("Magic arrow",  30, 0, 1, 0, false)]
    [TestCase("Wrath",        30, 0, 1, 0, true)]
    [TestCase("Void Fury",    10, 3, 0, 0, false)]   // he never learned that one
    [TestCase("Mana Crystal", 30, 0, 0, 0, false)]   // nothing to buy with it
    [TestCase("Meteor",       30, 0, 5, 0, false)]   // no lane is free, not even for a spell
    public void TheOpponentPlaysWhatIsOfUse(string spell, int health, int players, int enemies, int hurt, bool plays)
    {
        var table = new TestMatch();
        Side player = table.match.player, enemy = table.match.enemy;
        enemy.hand.Clear();
        enemy.health = health;
        for (int i = 0; i < players; i++)
            table.Put("Iron", player, i);
        for (int i = 0; i < enemies; i++)
            table.Put("Iron", enemy, i).health -= i < hurt ? 1 : 0;
        table.Hold(spell, enemy);
        Assert.That(new EnemyAi(table.match, enemy).WantToPlaceCard(), Is.EqualTo(plays));
    }

    /// <summary>The first card is the one that came first, and whoever comes after a death takes over the dead one's turn.</summary>
    [Test]
    public void ItTakesTheFirstCardOfTheOther()
    {
        var table = new TestMatch();
        Side player = table.match.player;
        Card first = table.Put("Iron", player, 2);
        table.Put("Iron", player, 4);
        var mind = new EnemyAi(table.match, table.match.enemy);
        Card arrow = table.Hold("Magic arrow", table.match.enemy);
        Assert.That(mind.GetTargetForSpell(arrow), Is.SameAs(first));

        player.cardsAtPlaces.Remove(2);
        Card successor = table.Put("Iron", player, 0);
        Assert.That(mind.GetTargetForSpell(arrow), Is.SameAs(successor));
    }
}
