namespace Pell2;

/// <summary>Stuns an enemy without damage.</summary>
public class ShockingTouch : BaseSkill
{
    public ShockingTouch()
    {
        abilityType = AbilityType.Air;
        allowedCharacterPositions = [CharacterPosition.Front];
        cooldown = 5;
        actionCost = 5;
        image = "10";
        sound = "skills/shocking touch";
        effect = "ThunderboltStrike";
        Levels((75, 2), (80, 2), (85, 3));   // chance, turns
    }

    protected override void Act() => TryToSet(new StatusEffect.Stunned { remainingTurn = (int)Level.value2 }, Level.value1);

    public override string GetStatusDescription() => StatusLine<StatusEffect.Stunned>(Level.value1, Level.value2);
}
