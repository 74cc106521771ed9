namespace Pell2;

public class StoneFall : BaseSkill
{
    public StoneFall()
    {
        abilityType = AbilityType.Earth;
        cooldown = 4;
        actionCost = 4;
        image = "EARTH_10";
        sound = "skills/stone fall";
        enemyAnimationUsed = "Attack03";
        effect = "StoneFall";
        strikesAfterSeconds = 0.4f;
        Levels(0, 0, 0);   // three levels with the default damage bonus
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.EARTH, 12, 14)]);

    protected override void Act() => targetCharacter.HurtBySKill(this);
}
