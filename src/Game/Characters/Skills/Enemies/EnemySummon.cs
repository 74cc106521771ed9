namespace Pell2;

/// <summary>Summons the creature from the enemy's template.</summary>
public class EnemySummon : BaseSkill
{
    public EnemySummon()
    {
        isEnemyOnlySkill = true;
        abilityType = AbilityType.Occultism;
        tier = 4;
        skillTarget = SkillTarget.NoTargetNeeded;
        cooldown = 12;
        actionCost = 4;
        image = "MonstersAvatarIcons_78";
    }

    protected override void Act()
    {
        if (usingCharacter.IsEnemy)
            Fight.AddSummonedEnemy(usingCharacter);
    }
}
