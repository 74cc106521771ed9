using static Pell2.BaseSkill.DamageType;

namespace Game.Tests;

public class EnemyTemplateTests
{
    /// <summary>Otherwise, a resistance or a skill against stuns would be useless.</summary>
    [Test]
    public void EnemiesDealEveryKindOfDamage()
    {
        const int LevelWithAllSkills = 10;
        EnemyCharacterData[] templates = [.. Enum.GetValues<EnemyClass>().Select(kind => EnemyTemplates.Create(kind, LevelWithAllSkills))];
        BaseSkill[] skills = [.. templates.Select(template => template.CreateCharacter())
            .SelectMany(enemy => enemy.learnedSkills.Keys.Select(name => Heroes.Skill(name).For(enemy)))];
        Assert.That(templates.SelectMany(template => template.weaponDamages).Select(damage => damage.damageType)
            .Concat(skills.Where(skill => !skill.isRequiresEquippedWeapon).SelectMany(skill => skill.GetDamage()).Select(damage => damage.damageType)),
            Is.SupersetOf(new[] { PHYSICAL, FIRE, WATER, EARTH, AIR, POISON }));
        Assert.That(skills, Has.Some.InstanceOf<ShockingTouch>());
    }
}
