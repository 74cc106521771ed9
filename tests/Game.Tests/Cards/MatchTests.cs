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
        var testMatch = new TestMatch();
        Card attackingCard = testMatch.AddToBoard(attacker, testMatch.match.player, 2);
        Card? defendingCard = defender == null ? null : testMatch.AddToBoard(defender, testMatch.match.enemy, 2);

        testMatch.Fight();

        Assert.That((attackingCard.health, defendingCard?.health ?? 0, testMatch.match.enemy.health),
            Is.EqualTo((attackerLeft, defenderLeft, heroLeft)));
        Assert.That(testMatch.match.enemy.cardsAtPlaces.ContainsKey(2), Is.EqualTo(defenderLeft > 0), "A dead card must leave its lane.");
    }

    /// <summary>No card has such an ability yet, but a new card could.</summary>
    [Test]
    public void CardsThatKillEachOtherDieOnce()
    {
        var testMatch = new TestMatch();
        Card playerCard = testMatch.AddToBoard("Sheep", testMatch.match.player, 2),
            enemyCard = testMatch.AddToBoard("Sheep", testMatch.match.enemy, 2);
        playerCard.specialAbilities = enemyCard.specialAbilities =
            [new(Card.SpecialAbilityType.DealDamageToAllEnemyMinion, Card.SpecialAbilityTime.Die, 1)];

        testMatch.Fight();

        Assert.That(playerCard.isGone && enemyCard.isGone);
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
    public void AbilitiesHaveTheirEffects(string name, string friendly, string enemy1, string enemy4, int heroLeft, int enemyHeroLeft)
    {
        var testMatch = new TestMatch();
        Match match = testMatch.match;
        Card friend = testMatch.AddToBoard("Iron", match.player, 1),
            firstEnemy = testMatch.AddToBoard("Iron", match.enemy, 1), secondEnemy = testMatch.AddToBoard("Iron", match.enemy, 4);
        friend.health = 2;
        if (name == "Refresh")
            match.player.health = 30;

        testMatch.Play(name, 2);

        Assert.That((Describe(friend), Describe(firstEnemy), Describe(secondEnemy), match.player.health, match.enemy.health),
            Is.EqualTo((friendly, enemy1, enemy4, heroLeft, enemyHeroLeft)));
        Assert.That(match.player.cardsAtPlaces.ContainsKey(2), Is.EqualTo(!CardManager.Cards.First(card => card.name == name).IsSpell));

        static string Describe(Card card) => card.isGone ? "-" : $"{card.power}/{card.health}";
    }

    [Test]
    public void ATargetIsChosenOnTheRightSideAndOnlyOnce()
    {
        var testMatch = new TestMatch();
        Match match = testMatch.match;
        Card friend = testMatch.AddToBoard("Iron", match.player, 0), enemyCard = testMatch.AddToBoard("Iron", match.enemy, 0);
        testMatch.Play("Magic arrow", 3);

        Assert.That((match.playState, testMatch.offeredTargets), Is.EqualTo((PlayState.WaitingForPlayerTargetSelect, 1)));
        Assert.That(match.CardSelectedForTargeting(friend), Is.False);
        Assert.That(match.CardSelectedForTargeting(enemyCard));
        Assert.That(match.CardSelectedForTargeting(enemyCard), Is.False);
        Assert.That((enemyCard.health, match.playState), Is.EqualTo((3, PlayState.WaitingForPlayerMove)));
    }

    [TestCase("Bouldermouth", 0, false)]   // no damaged creature
    [TestCase("Bouldermouth", 1, true)]
    [TestCase("Wrath",        0, true)]
    [TestCase("Magic arrow",  1, false)]   // no enemy, so the spell is used up
    public void MatchContinuesWithoutPossibleTargets(string name, int damage, bool asksForTarget)
    {
        var testMatch = new TestMatch();
        testMatch.AddToBoard("Iron", testMatch.match.player, 0).health -= damage;
        testMatch.Play(name, 1);
        Assert.That(testMatch.match.cardWaitingForTarget != null, Is.EqualTo(asksForTarget));
    }

    [Test]
    public void ARefusedCardCostsNothing()
    {
        var testMatch = new TestMatch();
        Match match = testMatch.match;
        testMatch.AddToBoard("Iron", match.player, 0);
        Card first = testMatch.AddToHand("Dubao"), second = testMatch.AddToHand("Dubao"), expensive = testMatch.AddToHand("Dragon");
        match.player.mana = 3;

        Assert.That(match.PlayCard(first, 0), Is.False, "The lane is occupied.");
        Assert.That(match.PlayCard(expensive, 1), Is.False, "The card costs too much mana.");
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
        var testMatch = new TestMatch();
        Match match = testMatch.match;
        Card enemyCard = testMatch.AddToBoard("Iron", match.enemy, 0),
            arrow = testMatch.AddToHand("Magic arrow"), secondArrow = testMatch.AddToHand("Magic arrow");
        match.player.mana = 4;
        match.PlayCard(arrow, 1);
        match.PlayCard(secondArrow, 2);
        Assert.That(match.EndTurn());

        for (int i = 0; i < 2; i++)
        {
            match.Advance(1);
            Assert.That(match.playState, Is.EqualTo(PlayState.WaitingForPlayerTargetSelect));
            match.CardSelectedForTargeting(enemyCard);
        }
        Assert.That(enemyCard.isGone);
        match.Advance(0.1f);
        Assert.That(match.playState, Is.Not.EqualTo(PlayState.WaitingForPlayerMove));
        testMatch.AdvanceToPlayerMove();
        Assert.That(match.rounds, Is.EqualTo(3));
    }

    [Test]
    public void ACreatureSleepsInItsFirstRound()
    {
        var testMatch = new TestMatch();
        testMatch.Play("Boar", 0);
        testMatch.Play("Blazewing", 1);   // never sleeps
        testMatch.Fight();
        Assert.That(testMatch.match.enemy.health, Is.EqualTo(29));
    }

    /// <summary>
    /// An ability triggered by the attack ends the match before the attack deals its damage. There is one winner, and no damage after that.
    /// </summary>
    [Test]
    public void AMatchEndsOnce()
    {
        var testMatch = new TestMatch(enemyHealth: 2);
        Match match = testMatch.match;
        match.player.health = 1;
        testMatch.AddToBoard("Ronost", match.player, 0);
        testMatch.AddToBoard("Boar", match.enemy, 1);
        match.player.cardsAtPlaces[0].power = 0;
        match.EndTurn();
        match.Advance(20);

        Assert.That(testMatch.results, Is.EqualTo(new[] { true }));
        Assert.That((match.player.health, match.enemy.health), Is.EqualTo((1, 0)));
        Assert.That(match.EndTurn(), Is.False);
    }

    /// <summary>Also when the last two creatures kill each other before the second attack of one of them.</summary>
    [Test]
    public void MatchEndsOnceWhenTheLastCreaturesDie()
    {
        var testMatch = new TestMatch();
        Match match = testMatch.match;
        testMatch.AddToBoard("Toadler", match.player, 0);
        testMatch.AddToBoard("Devourer", match.enemy, 0);
        foreach (Side side in (Side[])[match.player, match.enemy])
        {
            side.hand.Clear();
            side.deck.Clear();
        }
        match.EndTurn();
        match.Advance(20);
        Assert.That(testMatch.results, Is.EqualTo(new[] { true }));
    }

    [TestCase(5, 20, 3)]
    [TestCase(7, 20, 1)]   // no more than eight in a hand
    [TestCase(8, 20, 0)]
    [TestCase(2, 2, 2)]
    public void CardsAreDrawnWhileThereIsRoom(int inHand, int inDeck, int cardsAdded)
    {
        var testMatch = new TestMatch();
        Side player = testMatch.match.player;
        player.hand.Clear();
        for (int i = 0; i < inHand; i++)
            testMatch.AddToHand("Dragon");
        player.deck.Clear();
        player.deck.Add(4, inDeck);
        testMatch.Play("Bedip", 0);   // draws three cards
        player.hand.RemoveAt(0);      // a card that is played meanwhile makes no room for more
        testMatch.match.Advance(5);
        Assert.That(player.hand, Has.Count.EqualTo(inHand + cardsAdded - 1));
    }
}
