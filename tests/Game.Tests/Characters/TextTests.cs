using static Game.Tests.Heroes;

namespace Game.Tests;

public class TextTests
{
    [Test]
    public void SkillsEffectsTalentsAndEnemiesHaveTexts()
    {
        string[] terms =
        [
            .. SkillManager.Catalogue.GetAllSkill().SelectMany(skill => new[] { $"Skill/{skill.className}", $"Skill/{skill.className}Desc" }),
            .. StatusEffect.StatusEffects.Names.SelectMany(effect => new[] { $"StatusEffect/{effect}", $"StatusEffect/{effect}Desc" }),
            .. SkillManager.Catalogue.GetAllTalents().Select(talent => $"Talent/{talent.className}"),
            .. Enum.GetNames<EnemyClass>().Select(enemy => $"Enemy/{enemy}"),
        ];
        Assert.That(terms.Where(term => !Texts.Exists(term)), Is.Empty);
        Assert.That(SkillManager.Catalogue.GetAllTalents().Where(talent => talent.description.Contains("Desc")), Is.Empty);
    }

    [Test]
    public void SkillDescriptionsShowTheValuesOfTheLearnedSkillLevel()
    {
        Character mira = AverageHero();
        mira.learnedSkills["Accurate"] = 2;
        BaseSkill accurate = Skill("Accurate").For(mira);
        Assert.That(accurate.GetDescription(), Does.Contain("35%").And.Contain("15%"));
        Assert.That(accurate.GetStatusDescription(), Is.EqualTo("100% chance: Accurate, 4 turns"));
        Assert.That(accurate.GetCostsDescription(), Is.EqualTo("Action points: 3\nCooldown: 7 turns\nLevel: 2"));
        Assert.That(Skill("Accurate").GetDescription(), Does.Contain("25%"), "Without a character, the description must show the values of level 1.");
        Assert.That(Skill("FireBlaze").For(mira).GetDamageDescription(), Is.EqualTo("12 - 14 damage (<color=#FF0000>Fire</color>)\n"));
        BaseSkill blow = Skill("EarthshakerBlow").For(mira);
        Assert.That(blow.GetDamageDescription() + blow.GetStatusDescription(),
            Is.EqualTo("40% of the weapon's damage\n20% chance: Knocked Down, 1 turn"));
        Assert.That(SkillManager.Catalogue.GetTalentByClassName("DemolisherT2")!.description, Does.Contain("25"));
    }
}
