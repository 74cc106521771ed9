namespace Pell2;

/// <summary>A hero of one's own, and the points that are left for it.</summary>
public class HeroInTheMaking
{
    public const int LeastAttribute = 50, PointsAPress = 5, SkillsToChoose = 3, TalentsToChoose = 1;

    public static readonly CharacterAttribute[] Attributes =
        [CharacterAttribute.Strength, CharacterAttribute.Dexterity, CharacterAttribute.Intelligence, CharacterAttribute.Constitution, CharacterAttribute.Luck];

    public static readonly AbilityType[] Schools =
        [AbilityType.Fire, AbilityType.Water, AbilityType.Air, AbilityType.Earth, AbilityType.Occultism, AbilityType.Warfare];

    public readonly Character character = new()
    {
        strength = LeastAttribute, dexterity = LeastAttribute, intelligence = LeastAttribute, constitution = LeastAttribute, luck = LeastAttribute,
        abilities = Schools.ToDictionary(school => school, _ => 0),
    };

    public int attributePoints { get; private set; } = 50;
    public int abilityPoints { get; private set; } = 40;
    public int skillPoints { get; private set; } = SkillsToChoose;
    public int talentPoints { get; private set; } = TalentsToChoose;

    // ---- Attributes and schools ----

    public bool CanRaise(CharacterAttribute attribute) => attributePoints > 0;
    public bool CanLower(CharacterAttribute attribute) => character.GetBaseAttribute(attribute) > LeastAttribute;
    public bool CanRaise(AbilityType school) => abilityPoints > 0;
    public bool CanLower(AbilityType school) => character.GetBaseAbility(school) > 0;

    /// <summary>Up for 1, down for -1. Beyond the points or below the least value nothing happens.</summary>
    public void Press(CharacterAttribute attribute, int way)
    {
        if (way > 0 ? !CanRaise(attribute) : !CanLower(attribute))
            return;
        attributePoints -= way * PointsAPress;
        character.RaiseAttribute(attribute, way * PointsAPress);
    }

    public void Press(AbilityType school, int way)
    {
        if (way > 0 ? !CanRaise(school) : !CanLower(school))
            return;
        abilityPoints -= way * PointsAPress;
        character.abilities[school] += way * PointsAPress;
    }

    // ---- Skills ----

    /// <summary>What somebody without any experience can learn in this school.</summary>
    public static IEnumerable<BaseSkill> SkillsOf(AbilityType school) => SkillManager.Catalogue.GetAllSkill().Where(skill =>
        skill.abilityType == school && skill.tier <= 1 && !skill.isEnemyOnlySkill && skill is not WeaponAttack);

    public int SkillPlaces(AbilityType school) => character.GetAbilityTierLevels(school)[1];
    public int FreeSkillPlaces(AbilityType school) => SkillPlaces(school) - character.GetLearnedSkillsCountFromAbility(school);

    public void ForgetSkills()
    {
        character.learnedSkills.Clear();
        skillPoints = SkillsToChoose;
    }

    public bool Choose(BaseSkill skill)
    {
        if (skillPoints <= 0 || character.IsSkillLearned(skill) || !character.IsSkillLearnable(skill))
            return false;
        skillPoints--;
        character.LearnSkill(skill);
        return true;
    }

    public void Drop(BaseSkill skill)
    {
        if (character.learnedSkills.Remove(skill.className))
            skillPoints++;
    }

    // ---- Talents ----

    public static IEnumerable<BaseTalent> Talents => SkillManager.Catalogue.GetAllTalents().Where(talent => talent.requiredTalentClass == "");

    public void ForgetTalents()
    {
        character.learnedTalents.Clear();
        talentPoints = TalentsToChoose;
    }

    public bool Choose(BaseTalent talent)
    {
        if (talentPoints < talent.cost || character.IsTalentLearned(talent))
            return false;
        talentPoints -= talent.cost;
        character.learnedTalents.Add(talent.className);
        return true;
    }

    public void Drop(BaseTalent talent)
    {
        if (character.learnedTalents.Remove(talent.className))
            talentPoints += talent.cost;
    }

    // ---- Ready ----

    /// <summary>Everybody can use a weapon. The skills stand on the bar in the order in which they were chosen.</summary>
    public Character Finish(string name, int sex, string avatarImage)
    {
        (character.name, character.sex, character.avatarImage) = (name, sex, avatarImage);
        string[] chosen = [.. character.learnedSkills.Keys];
        character.learnedSkills[nameof(WeaponAttack)] = 1;
        character.skillBar[1] = nameof(WeaponAttack);
        for (int i = 0; i < chosen.Length; i++)
            character.skillBar[i + 2] = chosen[i];
        character.Init();
        return character;
    }
}
