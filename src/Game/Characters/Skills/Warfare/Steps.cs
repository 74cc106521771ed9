namespace Pell2;

/// <summary>Moves the user by one row. An enemy needs a free position there.</summary>
public abstract class Step : BaseSkill
{
    protected Step(string image)
    {
        abilityType = AbilityType.Support;
        skillTarget = SkillTarget.NoTargetNeeded;
        cooldown = 3;
        actionCost = 5;
        this.image = image;
        effect = "SpatialShift";
    }
}

public class StepForward() : Step("moveForward")
{
    protected override void Act() => Fight.MoveForward(usingCharacter);
}

public class StepBack() : Step("moveBack")
{
    protected override void Act() => Fight.MoveBack(usingCharacter);
}
