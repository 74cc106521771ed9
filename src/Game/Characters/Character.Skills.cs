using Pell2.StatusEffect;

namespace Pell2;

/// <summary>Learned skills, and whether they can be used now.</summary>
public partial class Character
{
    public bool IsSkillLearned(BaseSkill skill) => learnedSkills.ContainsKey(skill.className);
    public int GetSkillLevel(BaseSkill skill) => learnedSkills.GetValueOrDefault(skill.className, 1);
    public void LearnSkill(BaseSkill skill) => learnedSkills.TryAdd(skill.className, 1);
    public void UpgradeSkill(BaseSkill skill) => learnedSkills[skill.className]++;

    /// <summary>This character if it knows the skill, otherwise a copy that has learned it. Used to show the values of unknown skills.</summary>
    public Character WithSkill(BaseSkill skill)
    {
        if (IsSkillLearned(skill))
            return this;
        Character copy = CreateCopy();
        copy.LearnSkill(skill);
        return copy;
    }

    /// <summary>Adds a skill to the first free slot of the skill bar, if it's allowed there.</summary>
    public void PutOnBar(BaseSkill skill)
    {
        const int SlotCount = 10;
        int freeSlot = Enumerable.Range(1, SlotCount).FirstOrDefault(slot => !skillBar.ContainsKey(slot));
        if (freeSlot != 0 && !skillBar.ContainsValue(skill.className) && IsSkillEquipable(skill))
            skillBar[freeSlot] = skill.className;
    }

    public void ForgetSkill(BaseSkill skill)
    {
        learnedSkills.Remove(skill.className);
        foreach (var (slotNumber, _) in skillBar.Where(slot => slot.Value == skill.className).ToList())
            skillBar.Remove(slotNumber);
    }

    // ---- Number of learned and equipped skills ----

    public int GetLearnedSkillsCountFromTier(AbilityType school, int tier) => Count(learnedSkills.Keys, school, tier);
    public int GetEquippedSkillsCountFromTier(AbilityType school, int tier) => Count(skillBar.Values, school, tier);

    public int GetLearnedSkillsCountFromAbility(AbilityType school) =>
        learnedSkills.Keys.Count(name => SkillManager.Catalogue.GetSkillByClassName(name)?.abilityType == school);

    static int Count(IEnumerable<string> names, AbilityType school, int tier) =>
        names.Select(SkillManager.Catalogue.GetSkillByClassName).Count(skill => skill?.abilityType == school && skill.tier == tier);

    public bool IsSkillLearnable(BaseSkill skill) => GetMissingPoints(skill) <= 0;

    /// <summary>
    /// Points that this character needs in the skill's school to learn it. 0 or less if it can be learned now. Null if the tier has no more room.
    /// </summary>
    public int? GetMissingPoints(BaseSkill skill)
    {
        int[] thresholds = tierThresholds[skill.tier - 1];
        int learnedCount = GetLearnedSkillsCountFromTier(skill.abilityType, skill.tier);
        return learnedCount < thresholds.Length ? thresholds[learnedCount] - GetCalculatedAbility(skill.abilityType) : null;
    }

    /// <summary>Weapon attacks and support skills have no limit.</summary>
    public bool IsSkillEquipable(BaseSkill skill) =>
        skillBar.ContainsValue(skill.className)
        || skill is WeaponAttack
        || skill.abilityType == AbilityType.Support
        || GetEquippedSkillsCountFromTier(skill.abilityType, skill.tier) < GetAbilityTierLevels(skill.abilityType)[skill.tier];

    public BaseSkill? GetSkillAtBarPosition(int position) =>
        skillBar.TryGetValue(position, out string? name) ? SkillManager.Catalogue.GetSkillByClassName(name) : null;

    // ---- Talents ----

    public bool IsTalentLearned(BaseTalent talent) => learnedTalents.Contains(talent.className);
    public bool IsTalentLearnable(BaseTalent talent) =>
        talent.requiredTalentClass == "" || learnedTalents.Contains(talent.requiredTalentClass);

    // ---- Cost of skills ----

    /// <summary>Action points can become negative: callers must check that there are enough.</summary>
    public void SkillUsed(BaseSkill skill)
    {
        if (skill.isUsedFromScroll)
            return;
        skillCooldowns[skill.className] = skill.cooldown;
        actionPoints -= skill.GetActionCost();
    }

    public int GetSkillCooldown(BaseSkill skill) => skillCooldowns.GetValueOrDefault(skill.className);
    public void ResetCooldowns() => skillCooldowns.Clear();

    public int GetLeastApCostEquippedSkill() => LowestCost(skillBar.Values);
    public int GetLeastApCostLearnedSkill() => LowestCost(learnedSkills.Keys);

    int LowestCost(IEnumerable<string> names) => names
        .Select(name => SkillManager.Catalogue.GetSkillByClassName(name)?.For(this).GetActionCost() ?? 20)
        .Append(20).Min();

    // ---- Characters that can't act ----

    public bool IsAbleToAttack() => GetUnableToAttackReason() == null;
    public BaseStatusEffect? GetUnableToAttackReason() => activeStatusEffects.Find(effect => effect.KeepsFromActing());

    public string GetUnableToAttackReasonMessage() => ReasonMessage("UI/X_UNABLE_TO_ATTACK");
    public string GetUnableToDoThatReasonMessage() => ReasonMessage("UI/X_UNABLE_TO_DO_THAT");
    public void ShowUnableToAttackMessage() => CombatLog.Show(GetUnableToAttackReasonMessage());

    string ReasonMessage(string term) =>
        $"{Texts.Get(term, ColoredName)} ({GetUnableToAttackReason()?.GetStatusEffectName()})";

    // ---- Rows ----

    public void MoveForwardOneRow() => MoveTo(characterPosition switch
    {
        CharacterPosition.Middle => CharacterPosition.Front,
        CharacterPosition.Back => CharacterPosition.Middle,
        _ => characterPosition,
    });

    public void MoveBackOneRow() => MoveTo(characterPosition switch
    {
        CharacterPosition.Front => CharacterPosition.Middle,
        CharacterPosition.Middle => CharacterPosition.Back,
        _ => characterPosition,
    });

    void MoveTo(CharacterPosition row)
    {
        characterPosition = row;
        onPositionChanged?.Invoke();
    }
}
