namespace Pell2;

/// <summary>Calls a spider that fights for the party. No book teaches it yet, so it stays out of the catalogue.</summary>
public class SummonSpider : BaseSkill
{
    public SummonSpider()
    {
        abilityType = AbilityType.Earth;
        skillTarget = SkillTarget.NoTargetNeeded;
        cooldown = 9;
        actionCost = 7;
        image = "MonstersAvatarIcons_78";
        Levels(2, 3, 4);
    }

    protected override void Act()
    {
        if (IsUsedByParty)
            Fight.SummonSpider(usingCharacter);
    }
}
