using Pell2.StatusEffect;
using static Game.Tests.Heroes;

namespace Game.Tests;

public class StatusEffectTests
{
    [Test]
    public void RepeatedEffectIsIgnoredUnlessItIsAMeal()
    {
        Character mira = AverageHero();
        mira.AddStatusEffect(new Burning { remainingTurn = 2 });
        mira.AddStatusEffect(new Burning { remainingTurn = 9 });
        mira.AddStatusEffect(new RestConsumable { itemId = 110 });
        mira.AddStatusEffect(new RestConsumable { itemId = 121 });
        Assert.That(mira.activeStatusEffects.Select(effect => (effect.className, effect.remainingTurn)),
            Is.EqualTo(new[] { ("Burning", 2), ("RestConsumable", 0), ("RestConsumable", 0) }));
    }

    [TestCase(Item.AdditionalAbilityType.ImmuneToFrozen, "Frozen", true)]
    [TestCase(Item.AdditionalAbilityType.ImmuneToBurning, "Burning", true)]
    [TestCase(Item.AdditionalAbilityType.ImmuneToKnockdown, "Knockdown", true)]
    [TestCase(Item.AdditionalAbilityType.ImmuneToKnockdown, "Frozen", false)]
    public void GearAndEnemiesCanBeImmune(Item.AdditionalAbilityType immunity, string effect, bool isImmune)
    {
        Character mira = AverageHero().With(SlotId.BOOTS, Gear(Gives(immunity)));
        Character enemy = AverageHero(CharacterType.Enemy);
        enemy.enemyCharacterData = new() { additionalAbilities = [Gives(immunity)] };
        foreach (Character character in new[] { mira, enemy })
        {
            character.AddStatusEffect(StatusEffects.Create(effect)!);
            Assert.That(character.activeStatusEffects, Has.Count.EqualTo(isImmune ? 0 : 1));
        }
    }

    [Test]
    public void MealCanPreventKnockdown()
    {
        Character mira = AverageHero().With(new RestConsumable { itemId = 136, remainingCombat = 1 });
        mira.AddStatusEffect(new Knockdown());
        Assert.That(mira.IsAbleToAttack());
    }

    [Test]
    public void StunLastsForTheWholeTurnAndBurningHurtsAtItsStart()
    {
        Character mira = AverageHero().With(
            new Knockdown { remainingTurn = 1 },
            new Burning { remainingTurn = 1, damagePerTurn = new(BaseSkill.DamageType.FIRE, 10, 10) });
        float before = mira.health;

        mira.TurnStarted();
        Assert.That(mira.health, Is.LessThan(before));
        Assert.That(mira.Has<Burning>(), Is.False);
        Assert.That(mira.IsAbleToAttack(), Is.False);

        mira.BeforeTurnEnds();
        Assert.That(mira.IsAbleToAttack());
    }

    [Test]
    public void AfterAFightOnlyMealsAreLeft()
    {
        var meal = new RestConsumable { itemId = 110, remainingCombat = 2 };
        Character mira = AverageHero().With(new StatusEffect.Haste { remainingTurn = 9 }, meal);
        mira.CombatEnds();
        Assert.That(mira.activeStatusEffects, Is.EqualTo(new[] { meal }));
        Assert.That(meal.remainingCombat, Is.EqualTo(1));
        Assert.That(meal.GetDescription(), Does.Contain("(fights: 1)"));
        mira.CombatEnds();
        Assert.That(mira.activeStatusEffects, Is.Empty);
    }

    [TestCase("Curse")]
    [TestCase("WeaponAttack")]
    public void CursedCharactersDealLessDamage(string cursedBy)
    {
        Item wand = Weapon(Item.ItemType.WeaponWand, 1, 1);
        wand.additionalAbilities = [new() { additionalAbilityType = Item.AdditionalAbilityType.ChanceForStatusEffect, value1 = 100, value2 = 2, valueString1 = "Cursed" }];
        Character mira = AverageHero().With(SlotId.WEAPON, wand), other = AverageHero().With(SlotId.WEAPON, Weapon(Item.ItemType.Weapon, 20, 20));
        Skill(cursedBy).For(mira, other).DoDamage();
        Assert.That(mira.HurtBySKill(Skill("WeaponAttack").For(other, mira)), Is.EqualTo(15));
    }

    [Test]
    public void StonesStopDamage()
    {
        Character mira = AverageHero().With(new StatusEffect.Armored { value1 = 25 });
        mira.constitution = 0;
        float Hit() => mira.Hurt(new(BaseSkill.DamageType.FIRE, 10, 10), null, 0);
        Assert.That((Hit(), Hit(), Hit()), Is.EqualTo((0, 0, 5)));
        Assert.That(mira.Has<StatusEffect.Armored>(), Is.False);
    }

    [Test]
    public void EffectsAreCreatedOnlyByTheirNames()
    {
        foreach (string name in StatusEffects.Names)
            Assert.That(StatusEffects.Create(name)?.className, Is.EqualTo(name));
        Assert.That(StatusEffects.Create("System.Object"), Is.Null);
    }
}
