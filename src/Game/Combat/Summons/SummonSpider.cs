namespace Pell2;

/// <summary>Summons a spider that fights for the party. Not in the catalogue, because no book teaches it.</summary>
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
