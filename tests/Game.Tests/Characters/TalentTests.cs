using System.Text.RegularExpressions;
using static Game.Tests.Heroes;

namespace Game.Tests;

public class TalentTests
{
    [SetUp]
    public void SeedRandomNumbers()
    {
        _ = new Runtime();   // without a level: in the first one, party members can't die
        GameRandom.Seed(1);
    }

    [Test]
    public void DescriptionsContainTheValuesOfTheRulesInEveryLanguage()
    {
        try
        {
            Assert.Multiple(() =>
            {
                foreach (string language in Texts.Languages)
                    foreach (BaseTalent talent in SkillManager.Catalogue.GetAllTalents())
                    {
                        Texts.language = language;
                        IEnumerable<int> numbers = Regex.Matches(talent.description, @"\d+").Select(match => int.Parse(match.Value));
                        int[] values = talent is GuidanceT2 ? [1, talent.bonus] : [talent.bonus];
                        Assert.That(numbers, Is.EqualTo(values), $"{language}: {talent.description}");
                    }
            });
        }
        finally
        {
            Texts.language = Texts.Fallback;
        }
    }

    static readonly TestCaseData[] highestTiers =
    [
        Row("FortuneT2",        0,     2,     GetPointsForVictory),
        Row("GuidanceT1",       5,     5,     hero => hero.GetStartActionPoints()),
        Row("GuidanceT2",       5,     6,     hero => hero.GetStartActionPoints()),
        Row("GuidanceT2",       6,     8,     hero => hero.GetMaxActionPoints()),
        Row("ShieldOfNatureT2", 0,     20,    GetDamageToFirstAttacker),
        Row("WillpowerT3",      14,    16,    hero => Skill("FireBlaze").For(hero).GetDamage()[0].damageMax),
        Row("WillpowerT3",      10,    12,    hero => Skill("Fireball").For(hero).GetStatusEffectDamageFromAbilities(new(default, 5, 10)).damageMax),
        Row("WillpowerT3",      10,    10,    hero => Skill("WeaponAttack").For(hero).GetStatusEffectDamageFromAbilities(new(default, 5, 10)).damageMax),
        Row("ResilienceT3",     1018,  1171,  hero => hero.GetMaxHp()),
        Row("MarksmanT3",       40,    46,    hero => GetDamageWith(hero, Item.ItemType.WeaponBow)),
        Row("SwordMasteryT3",   40,    46,    hero => GetDamageWith(hero, Item.ItemType.WeaponTwoHanded)),
        Row("WandMasteryT3",    40,    46,    hero => GetDamageWith(hero, Item.ItemType.WeaponWand)),
    ];

    static TestCaseData Row(string talent, float without, float with, Func<Character, float> getValue) =>
        new TestCaseData(talent, without, with, getValue).SetArgDisplayNames(talent, $"{without}", $"{with}");

    static float GetDamageWith(Character hero, Item.ItemType weapon) => hero.GetScaledItemDamages(Weapon(weapon, 20, 40)).Single().damageMax;

    static float GetPointsForVictory(Character hero)
    {
        Character enemy = AverageHero(CharacterType.Enemy);
        (hero.actionPoints, enemy.health) = (0, 1);
        enemy.HurtBySKill(Skill("FireBlaze").For(hero, enemy));
        return hero.actionPoints;
    }

    /// <summary>A wand never misses.</summary>
    static Character Attacker() => AverageHero().With(SlotId.WEAPON, Weapon(Item.ItemType.WeaponWand, 20, 20));

    static float GetDamageOfNextHit(Character target) => target.HurtBySKill(Skill("WeaponAttack").For(Attacker(), target));

    static float GetDamageToFirstAttacker(Character target)
    {
        Character attacker = Attacker();
        target.ResetCooldowns();   // as at the end of a fight
        Skill("WeaponAttack").For(attacker, target).DoDamage();
        return attacker.GetMaxHp() - attacker.health;
    }

    [TestCaseSource(nameof(highestTiers))]
    public void OnlyTheHighestTierCounts(string talent, float without, float with, Func<Character, float> getValue)
    {
        Character hero = AverageHero();
        Assert.That(getValue(hero), Is.EqualTo(without));
        hero.learnedTalents = [.. Enumerable.Range(1, talent[^1] - '0').Select(tier => talent[..^1] + tier)];
        Assert.That(getValue(hero), Is.EqualTo(with));
    }

    [Test]
    public void ShieldOfNatureReflectsTheFirstHitOfAFightEvenIfItWasSaved()
    {
        Character hero = AverageHero();
        hero.learnedTalents = ["ShieldOfNatureT1"];
        Assert.That(GetDamageOfNextHit(hero), Is.EqualTo(10));
        Assert.That(GetDamageOfNextHit(hero.CreateCopy()), Is.EqualTo(20));   // loaded during the fight

        hero.ResetCooldowns();   // at the end of the fight
        Assert.That(GetDamageOfNextHit(hero), Is.EqualTo(10));
    }

    /// <summary>If the hit defeats the party, the enemy must survive: otherwise a revived party would have no opponent, and the fight no end.</summary>
    [TestCase(1000, true)]
    [TestCase(1,    false)]
    public void EnemyCanDieOfItsOwnHitUnlessItHasWon(float health, bool partyWins)
    {
        Fight fight = Fights.Against(1);
        Character hero = fight.party.player1, enemy = fight.participants[1];
        hero.learnedTalents = ["ShieldOfNatureT1"];
        (hero.health, enemy.health, enemy.xp) = (health, 1, 7);
        Assert.That(FightSimulator.Play(fight, chooseForParty: _ => null), Is.EqualTo(partyWins));
        Assert.That((enemy.IsDead(), hero.xp, hero.additionalStatistics.killsV2.Count), Is.EqualTo(partyWins ? (true, 7, 1) : (false, 0, 0)));
    }

    /// <summary>Only the first hit is reflected. The enemy dies after the last one, so that nobody is hurt after a victory.</summary>
    [Test]
    public void EnemyThatHitsAllHeroesDiesOfItsFirstHitAfterTheLast()
    {
        var party = new PlayerManager { player1 = AverageHero(), player2 = AverageHero() };
        foreach (Character hero in party.GetCharacters())
            hero.learnedTalents = ["ShieldOfNatureT2"];
        var fight = new Fight(party, [Fights.Enemy()]);
        fight.participants[2].health = 1;
        bool[] wereHurt = [];
        fight.onOver += _ => wereHurt = [.. party.GetCharacters().Select(hero => hero.IsHealingNeeded())];
        Skill("EnemyReaperFireball").For(fight.participants[2], party.player1).DoDamage();
        Assert.That(wereHurt, Is.EqualTo(new[] { false, true }));
    }

    [Test]
    public void DemolisherStrengthensTheFirstAttack()
    {
        Character hero = AverageHero().With(SlotId.WEAPON, Weapon(Item.ItemType.Weapon, 20, 20));
        Character enemy = AverageHero(CharacterType.Enemy);
        hero.learnedTalents = ["DemolisherT1"];
        float Attack() => enemy.HurtBySKill(Skill("WeaponAttack").For(hero, enemy));
        Assert.That((Attack(), Attack()), Is.EqualTo((23, 20)));
    }
}
