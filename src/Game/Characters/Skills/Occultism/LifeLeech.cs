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
        Levels(0, 0, 0);   // only the damage grows
    }

    public override List<SkillDamage> GetDamage() => ApplyScaleValues([new(DamageType.POISON, 12, 14)]);

    protected override void Act()
    {
        float taken = targetCharacter.HurtBySKill(this);
        // Poison heals some enemies. That must not cost the user its own blood.
        if (taken > 0)
            usingCharacter.HealByConsumable(taken);
    }
}
