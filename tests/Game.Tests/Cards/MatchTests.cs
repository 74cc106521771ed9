using CardGame;

namespace Game.Tests;

public class MatchTests
{
    // Attacker, defender, and the health left of the attacker, the defender and the enemy hero (of 30).
    [TestCase("Boar",           "Iron",      2,  1, 30)]
    [TestCase("Boar",           null,        2,  0, 25)]
    [TestCase("Forest Keeper",  null,        5,  0, 30)]   // can't attack without power
    [TestCase("Jandoost",       "Iron",      1,  0, 30)]   // attacks twice
    [TestCase("Jandoost",       "Cave bug",  1, -1, 27)]   // the first attack kills, the second hits the hero
    [TestCase("Razorfin",       "Iron",      2,  3, 30)]
    [TestCase("Razorfin",       null,        2,  0, 24)]   // double damage only to heroes
    [TestCase("Drow assassin",  "Slug",      4,  0, 30)]
    [TestCase("Barbarian",      "Devourer",  2, -2, 30)]   // its ability damages the attacker
    [TestCase("Toadler",        "Devourer", -1,  0, 30)]   // dies before its second attack, but the first one counts
    [TestCase("Brinetaur",      "Iron",      2,  4, 30)]   // the new power counts for the same attack
    [TestCase("Brinetaur",      null,        2,  0, 29)]   // but not against a hero
    public void AttackDealsDamage(string attacker, string? defender, int attackerLeft, int defenderLeft, int heroLeft)
    {
        var table = new TestMatch();
        Card striking = table.Put(attacker, table.match.player, 2);
        Card? struck = defender == null ? null : table.Put(defender, table.match.enemy, 2);

        table.Fight();

        Assert.That((striking.health, struck?.health ?? 0, table.match.enemy.health), Is.EqualTo((attackerLeft, defenderLeft, heroLeft)));
        Assert.That(table.match.enemy.cardsAtPlaces.ContainsKey(2), Is.EqualTo(defenderLeft > 0), "A dead card must leave its lane.");
    }

    /// <summary>No card has such an ability yet, but a new card could.</summary>
    [Test]
    public void CardsThatKillEachOtherDieOnce()
    {
        var table = new TestMatch();
        Card one = table.Put("Sheep", table.match.player, 2), other = table.Put("Sheep", table.match.enemy, 2);
        one.specialAbilities = other.specialAbilities = [new(Card.SpecialAbilityType.DealDamageToAllEnemyMinion, Card.SpecialAbilityTime.Die, 1)];

        table.Fight();

        Assert.That(one.isGone && other.isGone);
    }

    // A card is played on lane 2. What is left of the player's Iron (3/6, damaged to 2) on lane 1, of enemy Irons on lanes 1 and 4, and of both
    // heroes.
    [TestCase("Dubao",         "3/2", "3/6", "3/6", 35, 30)]
    [TestCase("Zamza",         "3/2", "3/5", "3/6", 35, 30)]   // the neighbours of the opposite lane, too
    [TestCase("Reaping hook",  "3/2", "3/4", "3/4", 35, 30)]
    [TestCase("Skyfall",       "-",   "3/4", "3/4", 35, 30)]
    [TestCase("Void Fury",     "-",   "3/6", "3/6", 35, 30)]
    [TestCase("Meteor",        "3/2", "3/6", "3/6", 35, 25)]
    [TestCase("Refresh",       "3/5", "3/6", "3/6", 33, 30)]
    [TestCase("Imp",           "7/6", "3/6", "3/6", 35, 30)]
    public void AbilitiesHaveTheirEffects(string name, string own, string enemy1, string enemy4, int heroLeft, int enemyHeroLeft)
    {
        var table = new TestMatch();
        Match match = table.match;
        Card friend = table.Put("Iron", match.player, 1), one = table.Put("Iron", match.enemy, 1), other = table.Put("Iron", match.enemy, 4);
        friend.health = 2;
        if (name == "Refresh")
            match.player.health = 30;

        table.Play(name, 2);

        Assert.That((Left(friend), Left(one), Left(other), match.player.health, match.enemy.health),
            Is.EqualTo((own, enemy1, enemy4, heroLeft, enemyHeroLeft)));
        Assert.That(match.player.cardsAtPlaces.ContainsKey(2), Is.EqualTo(!CardManager.Cards.First(card => card.name == name).IsSpell));

        static string Left(Card card) => card.isGone ? "-" : $"{card.power}/{card.health}";
    }

    [Test]
    public void ATargetIsChosenOnTheRightSideAndOnlyOnce()
    {
        var table = new TestMatch();
        Match match = table.match;
        Card friend = table.Put("Iron", match.player, 0), foe = table.Put("Iron", match.enemy, 0);
        table.Play("Magic arrow", 3);

        Assert.That((match.playState, table.offeredTargets), Is.EqualTo((PlayState.WaitingForPlayerTargetSelect, 1)));
        Assert.That(match.CardSelectedForTargeting(friend), Is.False);
        Assert.That(match.CardSelectedForTargeting(foe));
        Assert.That(match.CardSelectedForTargeting(foe), Is.False);
        Assert.That((foe.health, match.playState), Is.EqualTo((3, PlayState.WaitingForPlayerMove)));
    }

    [TestCase("Bouldermouth", 0, false)]   // no damaged creature
    [TestCase("Bouldermouth", 1, true)]
    [TestCase("Wrath",        0, true)]
    [TestCase("Magic arrow",  1, false)]   // no enemy, so the spell is used up
    public void MatchContinuesWithoutPossibleTargets(string name, int wound, bool asks)
    {
        var table = new TestMatch();
        table.Put("Iron", table.match.player, 0).health -= wound;
        table.Play(name, 1);
        Assert.That(table.match.cardWaitingForTarget != null, Is.EqualTo(asks));
    }

    [Test]
    public void ARefusedCardCostsNothing()
    {
        var table = new TestMatch();
        Match match = table.match;
        table.Put("Iron", match.player, 0);
        Card first = table.Hold("Dubao"), second = table.Hold("Dubao"), dear = table.Hold("Dragon");
        match.player.mana = 3;

        Assert.That(match.PlayCard(first, 0), Is.False, "The lane is occupied.");
        Assert.That(match.PlayCard(dear, 1), Is.False, "The card costs too much mana.");
        Assert.That(match.PlayCard(first, 1));
        Assert.That(match.PlayCard(second, 1), Is.False, "The previous card hasn't landed yet.");
        match.EndTurn();
        Assert.That(match.PlayCard(second, 2), Is.False, "The player's turn is over.");
        Assert.That((match.player.mana, match.player.hand.Contains(second)), Is.EqualTo((3, true)));
    }

    /// <summary>The player may end the turn while cards are still moving. They land and get their targets first.</summary>
    [Test]
    public void TurnEndsAfterAllCardsHaveLanded()
    {
        var table = new TestMatch();
        Match match = table.match;
        Card foe = table.Put("Iron", match.enemy, 0), arrow = table.Hold("Magic arrow"), other = table.Hold("Magic arrow");
        match.player.mana = 4;
        match.PlayCard(arrow, 1);
        match.PlayCard(other, 2);
        Assert.That(match.EndTurn());

        for (int i = 0; i < 2; i++)
        {
            match.Advance(1);
            Assert.That(match.playState, Is.EqualTo(PlayState.WaitingForPlayerTargetSelect));
            match.CardSelectedForTargeting(foe);
        }
        Assert.That(foe.isGone);
        match.Advance(0.1f);
        Assert.That(match.playState, Is.Not.EqualTo(PlayState.WaitingForPlayerMove));
        table.UntilMyMove();
        Assert.That(match.rounds, Is.EqualTo(3));
    }

    [Test]
    public void ACreatureSleepsInItsFirstRound()
    {
        var table = new TestMatch();
        table.Play("Boar", 0);
        table.Play("Blazewing", 1);   // never sleeps
        table.Fight();
        Assert.That(table.match.enemy.health, Is.EqualTo(29));
    }

    /// <summary>
    /// An ability triggered by the attack ends the match before the attack deals its damage. There is one winner, and no damage after that.
    /// </summary>
    [Test]
    public void AMatchEndsOnce()
    {
        var table = new TestMatch(enemyHealth: 2);
        Match match = table.match;
        match.player.health = 1;
        table.Put("Ronost", match.player, 0);
        table.Put("Boar", match.enemy, 1);
        match.player.cardsAtPlaces[0].power = 0;
        match.EndTurn();
        match.Advance(20);

        Assert.That(table.results, Is.EqualTo(new[] { true }));
        Assert.That((match.player.health, match.enemy.health), Is.EqualTo((1, 0)));
        Assert.That(match.EndTurn(), Is.False);
    }

    /// <summary>Also when the last two creatures kill each other before the second attack of one of them.</summary>
    [Test]
    public void MatchEndsOnceWhenTheLastCreaturesDie()
    {
        var table = new TestMatch();
        Match match = table.match;
        table.Put("Toadler", match.player, 0);
        table.Put("Devourer", match.enemy, 0);
        foreach (Side side in (Side[])[match.player, match.enemy])
        {
            side.hand.Clear();
            side.deck.Clear();
        }
        match.EndTurn();
        match.Advance(20);
        Assert.That(table.results, Is.EqualTo(new[] { true }));
    }

    [TestCase(5, 3, 20, 3)]
    [TestCase(7, 3, 20, 1)]   // no more than eight in a hand
    [TestCase(8, 3, 20, 0)]
    [TestCase(2, 3, 2, 2)]
    public void CardsAreDrawnWhileThereIsRoom(int inHand, int drawn, int inDeck, int gets)
    {
        var table = new TestMatch();
        Side player = table.match.player;
        player.hand.Clear();
        for (int i = 0; i < inHand; i++)
            table.Hold("Dragon");
        player.deck.Clear();
        player.deck.Add(4, inDeck);
        table.Play(drawn == 3 ? "Bedip" : "Dassu", 0);
        table.match.Advance(5);
        Assert.That(player.hand, Has.Count.EqualTo(inHand + gets));
    }
}
