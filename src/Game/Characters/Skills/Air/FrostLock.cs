namespace Pell2;

/// <summary>Freezes an enemy without damage.</summary>
public class FrostLock : BaseSkill
{
    public FrostLock()
    {
        abilityType = AbilityType.Air;
        cooldown = 7;
        actionCost = 3;
        image = "36";
        sound = "skills/frost lock";
        effect = "FrostLock";
        Levels((70, 1), (75, 2), (80, 3), (85, 3));   // chance, turns
    }

    protected override void Act() => TryToSet(new StatusEffect.Frozen { remainingTurn = (int)Level.value2 }, Level.value1);

    public override string GetStatusDescription() => StatusLine<StatusEffect.Frozen>(Level.value1, Level.value2);
}
