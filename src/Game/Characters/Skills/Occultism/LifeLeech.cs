namespace Pell2;

public class LifeLeech : BaseSkill
{
    public LifeLeech()
    {
        abilityType = AbilityType.Occultism;
        allowedCharacterPositions = [CharacterPosition.Front];
        cooldown = 6;
        actionCost = 5;
        image = "32";
        sound = "skills/life leech";
        effect = "LifeLeech";
        Levels(0, 0, 0);   // levels only raise the damage
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.POISON, 12, 14)]);

    protected override void Act()
    {
        float damage = targetCharacter.HurtBySKill(this);
        // Enemies with a high resistance are healed instead. The user must not lose health then.
        if (damage > 0)
            usingCharacter.HealByConsumable(damage);
    }
}
