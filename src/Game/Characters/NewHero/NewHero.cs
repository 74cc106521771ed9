namespace Pell2;

/// <summary>A custom hero during character creation, and the points that are left to distribute.</summary>
public class NewHero() : PointAllocation(CreateDefaultHero(), CreateDefaultHero(), attributePoints: 50, abilityPoints: 40, talentPoints: 1)
{
    public const int DefaultAttributeValue = 50, SkillsToChoose = 3;

    static Character CreateDefaultHero() => new()
    {
        strength = DefaultAttributeValue, dexterity = DefaultAttributeValue, intelligence = DefaultAttributeValue,
        constitution = DefaultAttributeValue, luck = DefaultAttributeValue,
        abilities = Schools.ToDictionary(school => school, _ => 0),
    };

    public int availableSkillPoints { get; private set; } = SkillsToChoose;

    // ---- Skills ----

    /// <summary>Skills of a school that a new hero can learn.</summary>
    public static IEnumerable<BaseSkill> SkillsOf(AbilityType school) => SkillManager.Catalogue.GetAllSkill().Where(skill =>
        skill.abilityType == school && skill.tier <= 1 && !skill.isEnemyOnlySkill && skill is not WeaponAttack);

    public int SkillPlaces(AbilityType school) => character.GetAbilityTierLevels(school)[1];
    public int FreeSkillPlaces(AbilityType school) => SkillPlaces(school) - character.GetLearnedSkillsCountFromAbility(school);

    public void ResetAvailableSkillPoints()
    {
        character.learnedSkills.Clear();
        availableSkillPoints = SkillsToChoose;
    }

    public bool SkillSelected(BaseSkill skill)
    {
        if (availableSkillPoints <= 0 || character.IsSkillLearned(skill) || !character.IsSkillLearnable(skill))
            return false;
        availableSkillPoints--;
        character.LearnSkill(skill);
        return true;
    }

    public void SkillDeselected(BaseSkill skill)
    {
        if (character.learnedSkills.Remove(skill.className))
            availableSkillPoints++;
    }

    // ---- Talents ----

    public static IEnumerable<BaseTalent> Talents => SkillManager.Catalogue.GetAllTalents().Where(talent => talent.requiredTalentClass == "");

    public void ResetAvailableTalentPoints()
    {
        foreach (BaseTalent talent in Talents)
            TalentDeselected(talent);
    }

    // ---- Completion ----

    /// <summary>Adds the weapon attack to the skill bar, followed by the chosen skills in the order of their selection.</summary>
    public Character Finish(string name, int sex, string avatarImage)
    {
        (character.name, character.sex, character.avatarImage) = (name, sex, avatarImage);
        string[] chosenSkills = [.. character.learnedSkills.Keys];
        character.learnedSkills[nameof(WeaponAttack)] = 1;
        character.skillBar[1] = nameof(WeaponAttack);
        for (int i = 0; i < chosenSkills.Length; i++)
            character.skillBar[i + 2] = chosenSkills[i];
        character.Init();
        return character;
    }
}
