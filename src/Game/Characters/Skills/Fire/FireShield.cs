namespace Pell2;

public class FireShield : BaseSkill
{
    public FireShield()
    {
        abilityType = AbilityType.Fire;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 5;
        actionCost = 3;
        image = "29";
        sound = "skills/fire shield";
        effect = "FireShield";
        Levels(2, 3, 4);   // turns
    }

    protected override void Act() =>
        targetCharacter.AddStatusEffect(new StatusEffect.FireShield { remainingTurn = (int)Level.value1 });

    public override string GetStatusDescription() => StatusLine<StatusEffect.FireShield>(100, Level.value1);
}
