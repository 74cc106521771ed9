namespace Pell2;

public class FireBlaze : BaseSkill
{
    public FireBlaze()
    {
        abilityType = AbilityType.Fire;
        cooldown = 4;
        actionCost = 4;
        image = "38";
        sound = "skills/fireball";
        enemyAnimationUsed = "Attack02";
        effect = "FireBlaze";
        Levels(0, 0, 0);   // levels only raise the damage
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.FIRE, 12, 14)]);

    protected override void Act() => targetCharacter.HurtBySKill(this);
}
