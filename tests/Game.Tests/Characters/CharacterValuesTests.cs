using static Game.Tests.Heroes;
using static Pell2.BaseSkill.DamageType;
using static Pell2.Item.AdditionalAbilityType;

namespace Game.Tests;

/// <summary>Exact values of characters.</summary>
public class CharacterValuesTests
{
    [Test]
    public void NewCharacterHasTheStandardValues()
    {
        Character mira = Level1Hero();
        Assert.Multiple(() =>
        {
            Assert.That(mira.health, Is.EqualTo(18));
            Assert.That(mira.GetArmor(), Is.EqualTo(3));
            Assert.That(mira.GetCalculatedResistance(FIRE), Is.EqualTo(0.2f).Within(0.0001f));
            Assert.That(mira.GetDefenseRating(), Is.Zero);
            Assert.That(mira.GetOffenceRating(), Is.EqualTo(14));
            Assert.That(mira.GetChanceToHit(Level1Hero()), Is.EqualTo(60));
            Assert.That(mira.GetCriticalChance(), Is.EqualTo(0.4638f).Within(0.0001f));
            Assert.That(mira.GetCriticalDamage(), Is.EqualTo(122));
            Assert.That((mira.GetMaxActionPoints(), mira.GetStartActionPoints(), mira.GetTurnActionPoints()), Is.EqualTo((6, 5, 4)));
            Assert.That(mira.GetInitative(), Is.EqualTo(1));
        });
    }

    [TestCase(true, false, 9, 6)]
    [TestCase(false, true, 6, 2)]
    [TestCase(true, true, 9, 3)]
    public void HasteAndSlownessChangeActionPoints(bool isHasty, bool isSlowed, int maxPoints, int perRound)
    {
        Character mira = Level1Hero();
        if (isHasty)
            mira.With(new StatusEffect.Haste());
        if (isSlowed)
            mira.With(new StatusEffect.Slowed());
        Assert.That((mira.GetMaxActionPoints(), mira.GetTurnActionPoints()), Is.EqualTo((maxPoints, perRound)));
    }

    [TestCase(4, 10, 6)]       // limited by the character's maximum
    [TestCase(14, 3080, 15)]   // and never more than 15
    public void UnusedActionPointsAreLimitedAtTheEndOfARound(int pointsLeft, int constitution, int pointsAfter)
    {
        Character mira = Level1Hero();
        mira.constitution = constitution;
        mira.actionPoints = pointsLeft;
        mira.RoundEnds();
        Assert.That(mira.actionPoints, Is.EqualTo(pointsAfter));
    }

    [TestCase(0, "0/0/0/0")]
    [TestCase(10, "1/0/0/0")]
    [TestCase(200, "5/2/0/0")]
    [TestCase(800, "5/4/3/2")]
    public void AbilityPointsUnlockTiers(int points, string tiers)
    {
        Character mira = Level1Hero();
        mira.abilities[AbilityType.Fire] = points;
        Assert.That(mira.GetAbilityTierLevelsAsString(AbilityType.Fire), Is.EqualTo(tiers));
    }

    static readonly TestCaseData[] attributeBonuses =
    [
        new TestCaseData(Gear(Gives(AddAttributePercentage, 10, "Strength"))).Returns(11),
        new TestCaseData(Gear(Gives(AddAttributePercentage, 15, "Strength"))).Returns(12),
        new TestCaseData(Gear(Gives(AddAllAttributePercentage, 10), Gives(AddAttribute, 3, "Strength"))).Returns(14),
        new TestCaseData(Gear(Gives(AddAttribute, 3, "Luck"))).Returns(10),
    ];

    [TestCaseSource(nameof(attributeBonuses))]
    public int GearRaisesAttributes(Item item) => Level1Hero().With(SlotId.HAT, item).GetCalculatedAttribute(CharacterAttribute.Strength);

    [Test]
    public void BoostAlsoRaisesTheBonusOfGear()
    {
        Character mira = Level1Hero().With(SlotId.HAT, Gear(Gives(AddAttribute, 10, "Strength"))).With(new StatusEffect.Boost { value1 = 20 });
        Assert.That(mira.GetCalculatedAttribute(CharacterAttribute.Strength), Is.EqualTo(24));
        Assert.That(mira.GetCalculatedAttribute(CharacterAttribute.Luck), Is.EqualTo(10));
    }

    [Test]
    public void RunestoneRaisesAttributesAndOnlyTheFirstHealthBonusCounts()
    {
        Item runestone = ItemManager.Catalogue.items.First(item => item.itemType == Item.ItemType.EQUIPMENT_SOCKET_GEM
            && item.additionalAbilities.Exists(ability => ability.additionalAbilityType == AddAttribute && ability.valueString1 == "Strength"));
        Item hat = Gear(Gives(AdditionalHealth, 5), Gives(AdditionalHealth, 100));
        hat.socketIds.Add(runestone.id);

        Character mira = Level1Hero().With(SlotId.HAT, hat);

        Assert.That(mira.GetCalculatedAttribute(CharacterAttribute.Strength), Is.GreaterThan(10));
        Assert.That(mira.GetMaxHp(), Is.EqualTo(23), "Only the first health bonus of an item counts.");
    }

    [Test]
    public void MealsGiveTheHealthInTheirDescription()
    {
        const int Wine = 140;
        Assert.That(Level1Hero().With(new StatusEffect.RestConsumable { itemId = Wine }).GetMaxHp(), Is.EqualTo(18 + 50));
    }

    static readonly TestCaseData[] resistances =
    [
        new TestCaseData(FIRE, new StatusEffect.BaseStatusEffect[] { new StatusEffect.FireShield(), new StatusEffect.Frozen() }).Returns(30.2),
        new TestCaseData(FIRE, new StatusEffect.BaseStatusEffect[] { new StatusEffect.Frozen(), new StatusEffect.FireShield() }).Returns(35.2),
        new TestCaseData(EARTH, new StatusEffect.BaseStatusEffect[] { new StatusEffect.Insulate() }).Returns(-29.8),
        new TestCaseData(PHYSICAL, new StatusEffect.BaseStatusEffect[] { new StatusEffect.ElementalVulnerability { value1 = -20 } }).Returns(0.2),
        new TestCaseData(AIR, new StatusEffect.BaseStatusEffect[] { new StatusEffect.ElementalVulnerability { value1 = -20 } }).Returns(-19.8),
    ];

    [TestCaseSource(nameof(resistances))]
    public double FirstEffectDeterminesTheResistance(BaseSkill.DamageType type, StatusEffect.BaseStatusEffect[] effects) =>
        Math.Round(Level1Hero().With(effects).GetCalculatedResistance(type), 3);

    [Test]
    public void ResistanceIsLimitedTo200()
    {
        Character mira = Level1Hero().With(new StatusEffect.FireShield());
        mira.resistanceFire = 190;
        Assert.That(mira.GetCalculatedResistance(FIRE), Is.EqualTo(200));
    }

    [TestCase(68, 1060, 0, 60)]   // offence 100 against defence 100
    [TestCase(68, 2060, 0, 60)]   // against 200
    [TestCase(136, 560, 0, 95)]   // 200 against 50
    [TestCase(41, 0, 10, 80)]     // 60 against 0, with the effect Accurate
    [TestCase(55, 0, 10, 95)]
    public void ChanceToHitDependsOnOffenceAndDefence(int strength, int enemyDexterity, int accuracy, int chance)
    {
        Character mira = Level1Hero(), other = Level1Hero();
        mira.strength = strength;
        other.dexterity = enemyDexterity;
        if (accuracy > 0)
            mira.With(new StatusEffect.Accurate { value1 = accuracy });
        Assert.That(mira.GetChanceToHit(other), Is.EqualTo(chance));
    }

    [Test]
    public void OffenceUsesIntelligenceWithAWandAndUnboostedStrengthForEnemies()
    {
        Character mira = Level1Hero().With(SlotId.WEAPON, Weapon(Item.ItemType.WeaponWand, 1, 2));
        (mira.strength, mira.intelligence) = (100, 20);
        Assert.That(mira.GetOffenceRating(), Is.EqualTo(29));

        mira.characterType = CharacterType.Enemy;
        mira.With(new StatusEffect.Boost { value1 = 100 });
        Assert.That(mira.GetOffenceRating(), Is.EqualTo(148));
    }

    [Test]
    public void AmbushesAddUp() =>
        Assert.That(Level1Hero().With(new StatusEffect.Ambush(), new StatusEffect.Ambush()).GetInitative(), Is.EqualTo(301));

    // ---- Experience ----

    [TestCase(0, 1, 0, 500, false)]
    [TestCase(499, 1, 0, 500, false)]
    [TestCase(500, 1, 500, 1900, true)]
    [TestCase(1900, 2, 1900, 3600, true)]
    [TestCase(1900, 3, 1900, 3600, false)]
    [TestCase(1_392_400, 59, 1_392_400, 1_392_400, true)]
    [TestCase(1_392_400, 60, 1_392_400, 1_392_400, false)]
    public void LevelsNeedExperience(int xp, int level, int from, int to, bool isLevelUpDue)
    {
        Character mira = Level1Hero();
        (mira.xp, mira.level) = (xp, level);
        Assert.That((mira.GetCurrentLevelXp(), mira.GetNextLevelXp(), mira.IsLevelUpNeeded()), Is.EqualTo((from, to, isLevelUpDue)));
    }

    [TestCase(1_392_000, 1000, 0, 1_392_400)]
    [TestCase(0, 30, 112, 36)]   // a rest elixir of 20 percent
    [TestCase(0, 13, 113, 19)]   // one of 40: 5.2 more, rounded up
    public void ReceivedExperienceIsRaisedByElixirsAndLimited(int before, int received, int meal, int after)
    {
        Character mira = Level1Hero();
        mira.xp = before;
        mira.With(new StatusEffect.RestConsumable { itemId = meal });
        mira.ReceiveXp(received);
        Assert.That(mira.xp, Is.EqualTo(after));
    }

    [Test]
    public void DefeatCostsAFifthOfTheExperienceSinceTheLastLevel()
    {
        Character mira = Level1Hero();
        mira.xp = 1900 + 1000;
        mira.RemoveXpAfterDeath();
        Assert.That(mira.xp, Is.EqualTo(1900 + 800));
    }

    // ---- Weapons ----

    [TestCase(80, 50, 10, 20, "16-30")]
    [TestCase(50, 0, 10, 20, "10-20")]
    [TestCase(10, 0, 2, 4, "-1-1")]   // from -1 to 1
    public void WeaponDamageDependsOnStrengthAndBoost(int strength, int boost, int min, int max, string damage)
    {
        Character mira = Level1Hero().With(SlotId.WEAPON, Weapon(Item.ItemType.Weapon, min, max, CharacterAttribute.Strength));
        mira.strength = strength;
        if (boost > 0)
            mira.With(new StatusEffect.BoostedImpact { value1 = boost });
        Assert.That(mira.GetWeaponDamageSumText(), Is.EqualTo(damage));
    }
}
