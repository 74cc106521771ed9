using CardGame;

namespace Game.Tests;

public class EnemyAiTests
{
    // Spell, health of the enemy (of 30), creatures of the player and the enemy, damaged creatures of the enemy, and whether the spell is played.
    [TestCase("Heal",         21, 0, 0, 0, true)]
    [TestCase("Heal",         22, 0, 0, 0, false)]
    [TestCase("Refresh",      29, 0, 2, 1, true)]
    [TestCase("Refresh",      10, 0, 2, 2, false)]   // never played for exactly two damaged creatures
    [TestCase("Refresh",      30, 0, 3, 3, true)]
    [TestCase("Skyfall",      30, 2, 1, 0, true)]
    [TestCase("Skyfall",      30, 1, 1, 0, false)]
    [TestCase("Magic arrow",  30, 0, 1, 0, false)]
    [TestCase("Wrath",        30, 0, 1, 0, true)]
    [TestCase("Void Fury",    10, 3, 0, 0, false)]   // the AI never plays this spell
    [TestCase("Mana Crystal", 30, 0, 0, 0, false)]   // no card to buy with the mana
    [TestCase("Meteor",       30, 0, 5, 0, false)]   // no free lane, and spells need one, too
    public void OpponentPlaysOnlyUsefulSpells(string spell, int health, int players, int enemies, int hurt, bool plays)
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

    /// <summary>The first card is the oldest one, except that a new card takes the position of the last one removed.</summary>
    [Test]
    public void OpponentChoosesTheFirstEnemyCardAsTarget()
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
