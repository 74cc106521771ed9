namespace Pell2;

public class BurningTouch : BaseSkill
{
    readonly SkillDamage burningBaseDamage = new(DamageType.FIRE, 1, 4);

    public BurningTouch()
    {
        abilityType = AbilityType.Fire;
        allowedCharacterPositions = [CharacterPosition.Front];
        cooldown = 5;
        actionCost = 5;
        image = "FIRE_1";
        sound = "skills/burning touch";
        effect = "BurningTouch";
        Levels((40, 2), (50, 2), (60, 3), (70, 3));   // chance to burn, turns
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.FIRE, 9, 11)]);

    protected override void Act()
    {
        targetCharacter.HurtBySKill(this);
        if (Succeeds(Level.value1))
            targetCharacter.AddStatusEffect(Burning(burningBaseDamage));
    }

    public override string GetStatusDescription() => StatusLine<StatusEffect.Burning>(Level.value1, Level.value2);
}
