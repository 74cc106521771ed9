using static Game.Tests.Heroes;
using static Pell2.BaseSkill.DamageType;

namespace Game.Tests;

/// <summary>Damage, healing and death.</summary>
public class HealthTests
{
    [SetUp]
    public void SeedRandomNumbers() => GameRandom.Seed(1);

    [TestCase(10, 30, 0f, 7)]
    [TestCase(10, 100, 0f, 0)]
    [TestCase(10, 150, 0f, -5)]
    [TestCase(10, -30, 0f, 13)]
    [TestCase(10, 0, 1.22f, 12)]
    [TestCase(-8, 0, 0f, 0)]     // negative damage of a weak attacker counts as 0
    [TestCase(-8, 50, 0f, 0)]
    public void ResistanceReducesDamage(int rolled, int resistance, float critical, int damage)
    {
        Character mira = AverageHero();
        mira.constitution = 0;
        mira.resistanceFire = resistance;
        mira.health = 500;

        Assert.That(mira.Hurt(new(FIRE, rolled, rolled), null, critical), Is.EqualTo(damage));
        Assert.That(mira.health, Is.EqualTo(500 - damage));
        Assert.That(CombatLog.lastCombatFullMessage[0], Does.Contain("Mira").And.Not.Contain("-"), "The resisted amount must not be negative.");
    }

    [TestCase(30, 1, 1.5f, 3.9f)]   // 8 - level 1 + armour 30 / 10 = 10; its square root, times 0.5 to 1.2
    [TestCase(50, 20, 0f, 0f)]      // no effect against a much stronger attacker
    public void ArmourStopsLessDamageOfStrongerAttackers(int armour, int attackersLevel, float min, float max)
    {
        Character mira = Level1Hero();
        mira.constitution = 0;
        mira.With(SlotId.ARMOR, new Item { armor = armour });
        Character attacker = Level1Hero(CharacterType.Enemy);
        attacker.level = attackersLevel;
        for (int i = 0; i < 20; i++)
            Assert.That(mira.GetResistanceForDamageType(PHYSICAL, Skill("EnemyWeaponAttack").For(attacker, mira)), Is.InRange(min, max));
    }

    [Test]
    public void EachKindOfHealingHasItsLimits()
    {
        Character mira = AverageHero(health: 100 - 8);   // level 1 adds 8
        mira.constitution = 0;
        Assert.That(mira.GetMaxHp(), Is.EqualTo(100));
        Assert.Multiple(() =>
        {
            Assert.That(HealthAfter(40, m => m.HealTo(1)), Is.EqualTo(100));
            Assert.That(HealthAfter(90, m => m.HealByFood(new Item { rarity = Item.Rarity.COMMON })), Is.EqualTo(100));
            Assert.That(HealthAfter(40, m => m.HealByFood(new Item { rarity = Item.Rarity.RARE })), Is.EqualTo(40));
            Assert.That(HealthAfter(40, m => m.DecreaseHealTo(5)), Is.EqualTo(5));
            Assert.That(HealthAfter(3, m => m.DecreaseHealTo(5)), Is.EqualTo(3));
            Assert.That(HealthAfter(0, m => m.HealByConsumable(50)), Is.Zero);
            Assert.That(HealthAfter(0, m => m.HealTo(1)), Is.Zero);
            Assert.That(HealthAfter(0, m => m.Resurrect(50)), Is.EqualTo(50));
        });

        float HealthAfter(float health, Action<Character> change)
        {
            mira.health = health;
            change(mira);
            return mira.health;
        }
    }

    /// <summary>A boost raises the maximum health until it ends.</summary>
    [Test]
    public void HealthIsLimitedToItsMaximumAndHealingNeverReducesIt()
    {
        Character mira = AverageHero(health: 92);
        float normalMaxHealth = mira.GetMaxHp(), reportedHealth = 0;
        mira.onHealed += _ => reportedHealth = mira.GetHp();
        mira.AddStatusEffect(new Pell2.StatusEffect.Boost { remainingTurn = 1, value1 = 50 });
        mira.HealByConsumable(1000);
        Assert.That(mira.health, Is.EqualTo(mira.GetMaxHp()).And.GreaterThan(normalMaxHealth));

        mira.TurnStarted();
        Assert.That((mira.health, reportedHealth), Is.EqualTo((normalMaxHealth, normalMaxHealth)));

        mira.health = normalMaxHealth + 10;   // above the maximum, for whatever reason
        mira.HealByConsumable(5);
        mira.HealByFood(new Item { rarity = Item.Rarity.COMMON });
        Assert.That(mira.health, Is.EqualTo(normalMaxHealth + 10));
    }

    [Test]
    public void DeathCountsOnceAndFurtherHitsAreIgnored()
    {
        var fight = Fights.Against(1);
        Character mira = fight.party.player1, enemy = fight.participants[1];
        (enemy.xp, enemy.health) = (70, 1);
        int deaths = 0;
        fight.onCharacterDead += _ => deaths++;

        enemy.HurtBySKill(Skill("EnemyDemonGuardLegAttack").For(mira, enemy));   // two hits

        Assert.That(enemy.IsDead());
        Assert.That(deaths, Is.EqualTo(1));
        Assert.That(mira.xp, Is.EqualTo(70));
        Assert.That(mira.additionalStatistics.killsV2[(int)enemy.enemyClass], Is.EqualTo(1));
    }

    /// <summary>Neither damage that heals nor damage over time counts.</summary>
    [Test]
    public void MissionsCountOnlyDirectDamage()
    {
        var fight = Fights.Against(2);
        Character mira = fight.party.player1, enemy = fight.participants[1], fireproof = fight.participants[2];
        fireproof.resistanceFire = 200;
        int counted = 0;
        void Count(GameEvent gameEvent) => counted += gameEvent is EnemyHurt hurt ? hurt.Damage : 0;
        GameEvents.Raised += Count;

        float damageDealt = enemy.HurtBySKill(Skill("FireBlaze").For(mira, enemy));
        fireproof.HurtBySKill(Skill("FireBlaze").For(mira, fireproof));
        enemy.HurtByStatus(new StatusEffect.Burning { damagePerTurn = new(FIRE, 10, 10) });

        GameEvents.Raised -= Count;
        Assert.That(counted, Is.EqualTo(damageDealt).And.Positive);
    }
}
