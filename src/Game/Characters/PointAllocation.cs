namespace Pell2;

/// <summary>
/// A new hero, or a copied character with a new level or a rebirth, and the points to distribute. The initial values are the minimum.
/// </summary>
public abstract class PointAllocation(Character character, Character minimum, int attributePoints, int abilityPoints, int talentPoints)
{
    public static readonly CharacterAttribute[] Attributes =
    [
        CharacterAttribute.Strength, CharacterAttribute.Dexterity, CharacterAttribute.Intelligence,
        CharacterAttribute.Constitution, CharacterAttribute.Luck
    ];

    public static readonly AbilityType[] Schools =
        [AbilityType.Fire, AbilityType.Water, AbilityType.Air, AbilityType.Earth, AbilityType.Occultism, AbilityType.Warfare];

    public readonly Character character = character;

    /// <summary>Contains the minimum of each value.</summary>
    public readonly Character minimum = minimum;

    public int availableAttributePoints { get; private set; } = attributePoints;
    public int availableAbilityPoints { get; private set; } = abilityPoints;
    public int availableTalentPoints { get; private set; } = talentPoints;

    /// <summary>Number of points that one click adds or removes.</summary>
    public int pointsPerClick = 5;

    // ---- Attributes and schools ----

    public bool CanRaise(CharacterAttribute attribute) => availableAttributePoints >= pointsPerClick;
    public bool CanLower(CharacterAttribute attribute) =>
        character.GetBaseAttribute(attribute) - pointsPerClick >= minimum.GetBaseAttribute(attribute);
    public bool CanRaise(AbilityType school) => availableAbilityPoints >= pointsPerClick;
    public bool CanLower(AbilityType school) => character.GetBaseAbility(school) - pointsPerClick >= minimum.GetBaseAbility(school);

    /// <summary>
    /// Adds points if <paramref name="direction"/> is 1, and removes them if it's -1. Has no effect without enough points, or below the minimum.
    /// </summary>
    public void ChangePoints(CharacterAttribute attribute, int direction)
    {
        if (direction > 0 ? !CanRaise(attribute) : !CanLower(attribute))
            return;
        availableAttributePoints -= direction * pointsPerClick;
        character.RaiseAttribute(attribute, direction * pointsPerClick);
    }

    public void ChangePoints(AbilityType school, int direction)
    {
        if (direction > 0 ? !CanRaise(school) : !CanLower(school))
            return;
        availableAbilityPoints -= direction * pointsPerClick;
        character.abilities[school] = character.GetBaseAbility(school) + direction * pointsPerClick;
    }

    // ---- Talents ----

    public bool CanChoose(BaseTalent talent) =>
        availableTalentPoints >= talent.cost && !character.IsTalentLearned(talent) && character.IsTalentLearnable(talent);

    /// <summary>False for talents that were known at the beginning, and for those that another learned talent requires.</summary>
    public bool CanDrop(BaseTalent talent) => character.IsTalentLearned(talent) && !minimum.IsTalentLearned(talent)
        && !character.learnedTalents.Exists(name => SkillManager.Catalogue.GetTalentByClassName(name)?.requiredTalentClass == talent.className);

    public bool TalentSelected(BaseTalent talent)
    {
        if (!CanChoose(talent))
            return false;
        availableTalentPoints -= talent.cost;
        character.learnedTalents.Add(talent.className);
        return true;
    }

    public void TalentDeselected(BaseTalent talent)
    {
        if (!CanDrop(talent))
            return;
        availableTalentPoints += talent.cost;
        character.learnedTalents.Remove(talent.className);
    }
}
