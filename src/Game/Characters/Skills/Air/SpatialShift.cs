namespace Pell2;

/// <summary>Pulls an enemy one row closer, if there is a free position.</summary>
public class SpatialShift : BaseSkill
{
    public SpatialShift()
    {
        abilityType = AbilityType.Air;
        allowedCharacterPositions = [CharacterPosition.Middle, CharacterPosition.Back];
        cooldown = 4;
        actionCost = 2;
        image = "AIR_42";
        sound = "skills/push";
        effect = "SpatialShift";
    }

    protected override void Act() => Fight.MoveForward(targetCharacter);
}
