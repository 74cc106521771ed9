using static Game.Tests.Fights;

namespace Game.Tests;

public class FightLootTests
{
    static FightLoot Loot(int heroLevel, int seed = 7, bool wasKilledBefore = false, params EnemyCharacterData[] enemies)
    {
        var fight = Against(enemies);
        fight.party.player1.level = heroLevel;
        return FightLoot.GenerateLoot(seed, fight, enemies, [], wasKilledBefore);
    }

    static EnemyCharacterData Level(int level, EnemyRank rank = EnemyRank.Normal)
    {
        EnemyCharacterData enemy = Enemy();
        (enemy.level, enemy.enemyRank) = (level, rank);
        return enemy;
    }

    static string Describe(FightLoot loot) =>
        $"{loot.generatedGoldAmount} gold, "
        + string.Join(", ", loot.generatedLootElements.Select(entry => $"{entry.amount} {entry.item.name} {entry.item.rarity} {entry.item.level}"));

    [Test]
    public void SameSeedGivesTheSameLootAndDoesNotAffectOtherRandomNumbers()
    {
        GameRandom.Seed(3);
        int next = GameRandom.Range(0, 1_000_000);
        var fight = Against(Level(10), Level(10), Level(10));
        GameRandom.Seed(3);
        fight.party.player1.level = 10;
        string first = Describe(FightLoot.GenerateLoot(7, fight, [Level(10), Level(10), Level(10)], []));
        Assert.That(GameRandom.Range(0, 1_000_000), Is.EqualTo(next));
        Assert.That(Describe(Loot(10, 7, false, Level(10), Level(10), Level(10))), Is.EqualTo(first));
        Assert.That(Describe(Loot(10, 8, false, Level(10), Level(10), Level(10))), Is.Not.EqualTo(first));
    }

    [Test]
    public void WeakEnemiesDropOnlyGold()
    {
        FightLoot loot = Loot(14, 7, false, Level(10));
        Assert.That(loot.generatedLootElements.Where(entry => entry.item.isGenerated), Is.Empty);
        Assert.That(loot.generatedGoldAmount, Is.InRange(100, 290));
    }

    /// <summary>The number of souls is that of each line in the bestiary.</summary>
    [TestCase(0,  0.13, 100)]
    [TestCase(10, 0.26, 133)]
    public void SoulsSpentOnARaceImproveItsRewards(int souls, double epicPieces, int experience)
    {
        const int Fights = 1000;
        EnemyCharacterData enemy = Level(10);
        enemy.xp = 100;
        Fight fight = Against(enemy);
        fight.bestiaryBonus = (_, line) => souls * Bestiary.percentPerPoint[line - 1];
        Character hero = fight.party.player1;
        hero.level = 10;

        int found = Enumerable.Range(0, Fights).Sum(seed =>
            FightLoot.GenerateLoot(seed, fight, [enemy], []).generatedLootElements.Count(entry => entry.item.rarity == Item.Rarity.EPIC));
        Assert.That(found / (double)Fights, Is.EqualTo(epicPieces).Within(0.04));

        int before = hero.xp;
        fight.CharacterDead(fight.participants[^1]);
        Assert.That(hero.xp - before, Is.EqualTo(experience));
    }

    [TestCase(false, 1)]
    [TestCase(true, 0)]
    public void ChampionDropsItsLegendaryItemOnlyOnce(bool wasKilledBefore, int legendary)
    {
        FightLoot loot = Loot(10, 7, wasKilledBefore, Level(10, EnemyRank.Champion));
        Assert.That(loot.generatedLootElements.Count(entry => entry.item.rarity == Item.Rarity.LEGENDARY), Is.EqualTo(legendary));
        Assert.That(loot.generatedLootElements.Count(entry => entry.item.rarity == Item.Rarity.EPIC), Is.AtLeast(1));
    }

    [TestCase(2, 50, 0, 7002)]
    [TestCase(2, 60, 0, 0)]
    [TestCase(2, 50, 2, 0)]     // at most two per fight
    [TestCase(5, 50, 0, 0)]
    [TestCase(5, 30, 1, 7003)]
    public void EnemiesDropPotionsForAWoundedParty(int level, int health, int drops, int potion)
    {
        var party = new PlayerManager { player1 = Heroes.Level1Hero() };
        party.player1.level = level;
        party.player1.health = party.player1.GetMaxHp() * health / 100;
        Assert.That(FightLoot.GetCombatDrop(party, drops).FirstOrDefault()?.item.id ?? 0, Is.EqualTo(potion));
    }
}
