namespace Pell2;

/// <summary>Raises resistance to air, and lowers resistance to earth.</summary>
public class Insulate : BaseSkill
{
    public Insulate()
    {
        abilityType = AbilityType.Air;
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 5;
        actionCost = 4;
        image = "22";
        sound = "skills/insulate";
        effect = "Haste";
        Levels(2, 3, 4);   // turns
    }

    protected override void Act() => targetCharacter.AddStatusEffect(new StatusEffect.Insulate { remainingTurn = (int)Level.value1 });
}
