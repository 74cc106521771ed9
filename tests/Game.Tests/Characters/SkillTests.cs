using Pell2.StatusEffect;
using static Game.Tests.Heroes;
using static Pell2.Item.AdditionalAbilityType;

namespace Game.Tests;

public class SkillTests
{
    [SetUp]
    public void SeedRandomNumbers() => GameRandom.Seed(1);

    static string DamageOf(BaseSkill skill) =>
        string.Join(' ', skill.GetDamage().Select(damage => $"{damage.damageType} {damage.damageMin}-{damage.damageMax}"));

    // Skill, its level, strength and intelligence, ability points, bonus of the effect BoostedImpact in percent, and the damage.
    [TestCase("FireBlaze", 1, 100, 10, 0, "FIRE 19-23")]
    [TestCase("FireBlaze", 1, 100, 10, 20, "FIRE 22-27")]
    [TestCase("FireBlaze", 1, 50, 0, 0, "FIRE 14-16")]
    [TestCase("FireBlaze", 1, 10, 0, 0, "FIRE 11-12")]
    [TestCase("FireBlaze", 0, 50, 0, 0, "FIRE 12-14")]
    [TestCase("FreezingTouch", 1, 50, 0, 0, "WATER 10-12")]
    [TestCase("FreezingTouch", 2, 50, 0, 0, "WATER 11-15")]
    [TestCase("Fireball", 4, 50, 0, 0, "FIRE 25-30")]
    [TestCase("FistStrike", 1, 50, 0, 0, "PHYSICAL 10-15")]
    [TestCase("HealingBalm", 2, 50, 0, 0, "HEAL 54-74")]
    [TestCase("LifeLeech", 1, 50, 0, 0, "POISON 14-16")]
    [TestCase("EnemyPoison", 3, 100, 100, 50, "POISON 10-15")]
    [TestCase("EnemyFire", 1, 50, 0, 0, "FIRE 7-9")]
    [TestCase("EnemyDemonGuardLegAttack", 1, 50, 0, 0, "POISON 8-14 PHYSICAL 12-17")]
    public void SkillDamageDependsOnTheUser(string name, int level, int attribute, int points, int boost, string damage)
    {
        Character mira = AverageHero();
        mira.strength = mira.intelligence = attribute;
        BaseSkill skill = Skill(name);
        mira.abilities[skill.abilityType] = points;
        if (level > 0)
            mira.learnedSkills[name] = level;
        if (boost > 0)
            mira.With(new StatusEffect.BoostedImpact { value1 = boost });
        Assert.That(DamageOf(skill.For(mira)), Is.EqualTo(damage));
    }

    /// <summary>Waiting doesn't help if the skill costs more than the maximum of action points.</summary>
    [TestCase(0, false, "Not enough action points.\nThis skill costs 7 action points, but you can only save 6. Haste, Guidance or more constitution helps.")]
    [TestCase(0, true, "Not enough action points.")]
    [TestCase(220, false, "Not enough action points.")]
    public void TheRefusalTellsWhetherWaitingHelps(int constitution, bool isHasted, string answer)
    {
        Character mira = AverageHero();
        (mira.constitution, mira.actionPoints) = (constitution, 6);
        if (isHasted)
            mira.With(new StatusEffect.Haste());
        Assert.That(Skill("Fireball").For(mira).GetRefusal(), Is.EqualTo(answer));
    }

    [Test]
    public void StatusEffectsDependOnTheUser()
    {
        Character mira = AverageHero();
        (mira.intelligence, mira.abilities[AbilityType.Earth]) = (80, 15);
        Skill("Armored").For(mira, mira).DoDamage();
        Assert.That(mira.activeStatusEffects.Single().value1, Is.EqualTo(42));

        SkillDamage tick = Skill("Renewal").For(AverageHero()).GetStatusEffectDamageFromAbilities(new(BaseSkill.DamageType.HEAL, 1, 4));
        Assert.That((tick.damageMin, tick.damageMax), Is.EqualTo((1, 4)));
    }

    /// <summary>Skills that always set an effect: its name, turns and values.</summary>
    [TestCase("FireShield", "FireShield 2 0 0")]
    [TestCase("WaterShield", "WaterShield 2 0 0")]
    [TestCase("PoisonShield", "PoisonShield 2 0 0")]
    [TestCase("Insulate", "Insulate 2 0 0")]
    [TestCase("Haste", "Haste 1 0 0")]
    [TestCase("Slow", "Slowed 2 0 0")]
    [TestCase("Accurate", "Accurate 3 25 10")]
    [TestCase("Armored", "Armored 3 30 0")]
    [TestCase("Renewal", "Renewal 2 0 0")]
    [TestCase("FistStrike", "Knockdown 1 0 0")]
    [TestCase("EnemyFreezing", "Frozen 1 0 0")]
    [TestCase("EnemyPoisonCaster", "Poisoned 2 0 0")]
    [TestCase("ElementalVulnerability", "ElementalVulnerability 1 -20 0")]
    [TestCase("Curse", "Cursed 2 -25 0")]
    [TestCase("BoostedImpact", "BoostedImpact 2 20 0")]
    public void SkillsSetTheirEffect(string name, string effect)
    {
        Character other = AverageHero();
        Skill(name).For(AverageHero(), other).DoDamage();
        Assert.That(other.activeStatusEffects.Select(set => $"{set.className} {set.remainingTurn} {set.value1} {set.value2}"),
            Is.EqualTo(new[] { effect }));
    }

    [TestCase("RescueTouch", "Knockdown", "Frozen Stunned Slowed")]
    [TestCase("AeroCleansing", "Stunned Slowed", "Knockdown Frozen")]
    public void SkillsRemoveEffects(string name, string removed, string remaining)
    {
        Character friend = AverageHero().With(new Knockdown(), new Frozen(), new Stunned(), new Slowed());
        Skill(name).For(AverageHero(), friend).DoDamage();
        Assert.That(friend.activeStatusEffects.Select(effect => effect.className), Is.EquivalentTo(remaining.Split(' ')));
    }

    [Test]
    public void HeatProtectsThePartyAndUnfreezesOneMember()
    {
        var fight = Fights.Against(1);
        Character mira = fight.party.player1.With(new Frozen());
        Skill("Heat").For(mira, mira).DoDamage();
        Assert.That(mira.activeStatusEffects.Select(effect => $"{effect.className} {effect.value1}"), Is.EqualTo(new[] { "FireResistance 30" }));
        Assert.That(fight.participants[1].activeStatusEffects, Is.Empty);
    }

    // ---- Weapons ----

    [TestCase(Item.ItemType.Weapon, CharacterPosition.Front, "PHYSICAL 10-21", 3, false)]
    [TestCase(Item.ItemType.Weapon, CharacterPosition.Back, "PHYSICAL 4-9", 3, false)]
    [TestCase(Item.ItemType.WeaponTwoHanded, CharacterPosition.Middle, "PHYSICAL 6-13", 4, false)]
    [TestCase(Item.ItemType.WeaponBow, CharacterPosition.Front, "PHYSICAL 6-13", 3, true)]
    [TestCase(Item.ItemType.WeaponBow, CharacterPosition.Back, "PHYSICAL 10-21", 3, true)]
    [TestCase(Item.ItemType.WeaponWand, CharacterPosition.Back, "PHYSICAL 10-21", 3, true)]
    public void WeaponDamageDependsOnTheRowOfTheEnemy(Item.ItemType type, CharacterPosition row, string damage, int cost, bool isProjectile)
    {
        Character mira = AverageHero().With(SlotId.WEAPON, Weapon(type, 10, 21));
        Character enemy = AverageHero(CharacterType.Enemy);
        enemy.characterPosition = row;
        BaseSkill attack = Skill("WeaponAttack").For(mira, enemy);
        Assert.That((DamageOf(attack), attack.GetActionCost(), attack.GetIsLongAnimationNeeded()), Is.EqualTo((damage, cost, isProjectile)));
    }

    [Test]
    public void EnemiesHaveTheWeaponDamageOfTheirClass()
    {
        var fight = Fights.Against(1);
        Character enemy = fight.participants[1];
        Assert.That(DamageOf(Skill("EnemyWeaponAttack").For(enemy)), Is.EqualTo("PHYSICAL 11-22"));
        Assert.That(DamageOf(Skill("EnemyWeaponAttack2").For(enemy)), Is.EqualTo("PHYSICAL 14-33"));
        Assert.That(DamageOf(Skill("WeaponAttack").For(enemy)), Is.Empty);
    }

    /// <summary>Chances of 100 percent, so that random numbers don't matter.</summary>
    [Test]
    public void GearBonusesHaveTheirEffects()
    {
        Item wand = Weapon(Item.ItemType.WeaponWand, 10, 10);
        wand.additionalAbilities = [Gives(CriticalHitChance, 90), Gives(CriticalHitDamage, 77), Gives(ChanceForStatusEffect, 100, "Burning")];
        wand.additionalAbilities[2].value2 = 2;
        Character mira = AverageHero().With(SlotId.WEAPON, wand), enemy = AverageHero(CharacterType.Enemy);
        Character careful = AverageHero(CharacterType.Enemy).With(SlotId.RING1, Gear(Gives(ChanceForAvoidStatusEffect, 100, "Burning")));

        Skill("WeaponAttack").For(mira, enemy).DoDamage();
        Skill("WeaponAttack").For(mira, careful).DoDamage();

        Assert.That((mira.GetCriticalChance(), mira.GetCriticalDamage()), Is.EqualTo((90, 198)));
        Assert.That(enemy.activeStatusEffects.Select(effect => (effect.className, effect.remainingTurn)), Is.EqualTo(new[] { ("Burning", 2) }));
        Assert.That(careful.activeStatusEffects, Is.Empty);
    }

    [Test]
    public void AWandNeverMisses()
    {
        Character mira = Level1Hero().With(SlotId.WEAPON, Weapon(Item.ItemType.WeaponWand, 10, 10));
        Character enemy = AverageHero(CharacterType.Enemy, health: 10_000);
        for (int i = 0; i < 50; i++)
        {
            float before = enemy.health;
            Skill("WeaponAttack").For(mira, enemy).DoDamage();
            Assert.That(enemy.health, Is.LessThan(before));
        }
    }

    // ---- Using a skill ----

    [Test]
    public void SkillsCostActionPointsAndCooldownUnlessUsedFromAScroll()
    {
        Character mira = AverageHero();
        mira.actionPoints = 10;
        Skill("Haste").For(mira, mira, fromScroll: true).Preparing();
        Assert.That((mira.actionPoints, mira.GetSkillCooldown(Skill("Haste"))), Is.EqualTo((10, 0)));
        Skill("Haste").For(mira, mira).Preparing();
        Assert.That((mira.actionPoints, mira.GetSkillCooldown(Skill("Haste"))), Is.EqualTo((6, 7)));
    }

    [Test]
    public void SkillDealsDamageAndEndsExactlyOnce()
    {
        var fight = Fights.Against(1);
        Character enemy = fight.participants[1];
        int ends = 0;
        fight.onAnySkillUsed += _ => ends++;
        BaseSkill shownSkill = null!;
        fight.showSkill = skill => shownSkill = skill;

        BaseSkill blaze = Skill("FireBlaze").For(fight.party.player1, enemy);
        blaze.Preparing();
        blaze.Strike();
        Assert.That((fight.runningSkill, ends), Is.EqualTo((blaze, 0)));

        shownSkill.DoDamage();
        float after = enemy.health;
        shownSkill.DoDamage();
        shownSkill.SkillRunFinished();
        Assert.That((fight.runningSkill, ends, enemy.health), Is.EqualTo(((BaseSkill?)null, 1, after)));
    }

    [Test]
    public void SkillOfAnEndedFightHasNoEffect()
    {
        var fight = Fights.Against(1);
        Character enemy = fight.participants[1];
        BaseSkill shownSkill = null!;
        fight.showSkill = skill => shownSkill = skill;
        BaseSkill fireball = Skill("Fireball").For(fight.party.player1, enemy);
        fireball.Preparing();
        fireball.Strike();
        fight.End();

        shownSkill.DoDamage();

        Assert.That(enemy.health, Is.EqualTo(enemy.GetMaxHp()));
    }

    [Test]
    public void LifeLeechCostsNoHealthIfPoisonHealsTheEnemy()
    {
        Character mira = AverageHero(), enemy = AverageHero(CharacterType.Enemy);
        enemy.resistancePoison = 200;
        mira.health = 50;
        Skill("LifeLeech").For(mira, enemy).DoDamage();
        Assert.That(mira.health, Is.EqualTo(50));

        enemy.resistancePoison = 0;
        Skill("LifeLeech").For(mira, enemy).DoDamage();
        Assert.That(mira.health - 50, Is.EqualTo(enemy.GetMaxHp() - enemy.health).And.GreaterThan(0));
    }

    // ---- The catalogue ----

    [Test]
    public void SkillsAreFoundOnlyByTheirExactClassName()
    {
        Assert.That(SkillManager.Catalogue.GetSkillByClassName("Fireball"), Is.TypeOf<Fireball>());
        Assert.That(SkillManager.Catalogue.GetSkillByClassName("fireball"), Is.Null);
        Assert.That(SkillManager.Catalogue.GetSkillByClassName("Pell2.Fireball"), Is.Null);
    }

    [Test]
    public void EverySkillHasItsVisualEffects()
    {
        string[] weapons = ["WeaponAttackBow", "WeaponAttackWand"];
        IReadOnlyList<BaseSkill> skills = SkillManager.Catalogue.GetAllSkill();
        IEnumerable<string> effectNames = [.. skills.Select(skill => skill.GetEffect()), .. weapons,
            .. skills.Where(skill => skill.GetIsProjectile()).Select(skill => skill.GetEffect())
                .Concat(weapons).Select(effectName => effectName + "Flight")];
        Assert.That(effectNames.Where(effectName => effectName != "").Except(EffectDefinition.All.Select(effect => effect.Name)), Is.Empty);
    }

    [Test]
    public void AbilityPointsLimitTheSkillsOnTheBar()
    {
        Character mira = AverageHero();
        mira.abilities[AbilityType.Fire] = 30;   // allows two skills of the first tier
        mira.skillBar = new() { [1] = "FireShield", [2] = "FireBlaze" };

        Assert.That(mira.IsSkillEquipable(Skill("Heat")), Is.False);
        Assert.That(mira.IsSkillEquipable(Skill("FireBlaze")));
        Assert.That(mira.IsSkillEquipable(Skill("WeaponAttack")));
        Assert.That(mira.IsSkillEquipable(Skill("StepBack")));

        mira.ForgetSkill(Skill("FireBlaze"));
        Assert.That(mira.IsSkillEquipable(Skill("Heat")));
    }
}
