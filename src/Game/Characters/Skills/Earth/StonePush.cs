namespace Pell2;

/// <summary>Pushes an enemy one row back, if there is a free position.</summary>
public class StonePush : BaseSkill
{
    public StonePush()
    {
        abilityType = AbilityType.Earth;
        allowedCharacterPositions = [CharacterPosition.Front, CharacterPosition.Middle];
        cooldown = 4;
        actionCost = 2;
        image = "49";
        sound = "skills/push";
        effect = "StonePush";
    }

    protected override void Act() => Fight.MoveBack(targetCharacter);
}
