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
    public void OpponentPlaysOnlyUsefulSpells(string spell, int health, int playerCards, int enemyCards, int damagedCards, bool isPlayed)
    {
        var testMatch = new TestMatch();
        Side player = testMatch.match.player, enemy = testMatch.match.enemy;
        enemy.hand.Clear();
        enemy.health = health;
        for (int i = 0; i < playerCards; i++)
            testMatch.AddToBoard("Iron", player, i);
        for (int i = 0; i < enemyCards; i++)
            testMatch.AddToBoard("Iron", enemy, i).health -= i < damagedCards ? 1 : 0;
        testMatch.AddToHand(spell, enemy);
        Assert.That(new EnemyAi(testMatch.match, enemy).WantToPlaceCard(), Is.EqualTo(isPlayed));
    }

    /// <summary>The first card is the oldest one, except that a new card takes the position of the last one removed.</summary>
    [Test]
    public void OpponentChoosesTheFirstEnemyCardAsTarget()
    {
        var testMatch = new TestMatch();
        Side player = testMatch.match.player;
        Card first = testMatch.AddToBoard("Iron", player, 2);
        testMatch.AddToBoard("Iron", player, 4);
        var ai = new EnemyAi(testMatch.match, testMatch.match.enemy);
        Card arrow = testMatch.AddToHand("Magic arrow", testMatch.match.enemy);
        Assert.That(ai.GetTargetForSpell(arrow), Is.SameAs(first));

        player.cardsAtPlaces.Remove(2);
        Card successor = testMatch.AddToBoard("Iron", player, 0);
        Assert.That(ai.GetTargetForSpell(arrow), Is.SameAs(successor));
    }
}
