namespace Pell2;

/// <summary>Calls the helper that the enemy's template names.</summary>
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
