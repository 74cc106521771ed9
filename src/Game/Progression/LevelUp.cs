namespace Pell2;

/// <summary>
/// A level-up or a rebirth. The points are spent on a copy of the hero, who only changes when the player saves. So nothing is lost if the player
/// leaves or the game ends before.
/// </summary>
public class LevelUp : PointAllocation
{
    public readonly Character hero;
    public readonly bool isRebirth;

    /// <summary>Always a single level, even if the hero has enough experience for several.</summary>
    public LevelUp(Character hero) : base(CopyWithoutGear(hero), hero,
        attributePoints: 50, abilityPoints: 40, talentPoints: 1 + hero.savedTalentPoints) =>
        this.hero = hero;

    public LevelUp(Character hero, Rebirth rebirth) : base(CopyWithoutGear(rebirth.Reborn), rebirth.Reborn,
        rebirth.AttributePoints, rebirth.AbilityPoints, rebirth.TalentPoints + hero.savedTalentPoints) => (this.hero, isRebirth) = (hero, true);

    /// <summary>Without gear and effects, so that the page shows the effect of the points alone.</summary>
    static Character CopyWithoutGear(Character original)
    {
        var copy = new Character { abilities = new(original.abilities), learnedTalents = [.. original.learnedTalents] };
        CopyAttributes(copy, original);
        return copy;
    }

    static void CopyAttributes(Character to, Character from)
    {
        foreach (CharacterAttribute attribute in Attributes)
            to.RaiseAttribute(attribute, from.GetBaseAttribute(attribute) - to.GetBaseAttribute(attribute));
    }

    /// <summary>Applies the changes to the hero. Unspent talent points are kept for the next time.</summary>
    public void Save()
    {
        CopyAttributes(hero, character);
        hero.abilities = new(character.abilities);
        hero.learnedTalents = [.. character.learnedTalents];
        hero.savedTalentPoints = availableTalentPoints;
        if (!isRebirth)
            hero.level++;
        hero.ClampHealth();
    }
}
