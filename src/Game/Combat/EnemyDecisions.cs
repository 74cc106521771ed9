namespace Pell2;

/// <summary>Chooses the actions of enemies.</summary>
public static class EnemyDecisions
{
    /// <summary>A skill with its target, or null to end the turn and keep the action points.</summary>
    public static BaseSkill? Choose(Character enemy)
    {
        BaseSkill? skill = SelectEnemySkill(enemy);
        return skill?.For(enemy, SelectTargetForEnemySkill(skill, enemy));
    }

    static BaseSkill? SelectEnemySkill(Character enemy)
    {
        List<BaseSkill> skills = [.. enemy.learnedSkills.Keys.Select(SkillManager.Catalogue.GetSkillByClassName).OfType<BaseSkill>()];
        List<BaseSkill> useful = skills.FindAll(skill =>
            skill.GetActionCost() <= enemy.actionPoints && enemy.GetSkillCooldown(skill) == 0 && IsUseful(skill, enemy));

        if (useful.Count == 0 || SavesForExpensiveSkill(enemy, skills) || HasMercy(enemy))
            return null;
        return Preferred<RescueTouch>(40) ?? Preferred<Heat>(30) ?? GameRandom.Pick(useful);

        BaseSkill? Preferred<T>(int chance) where T : BaseSkill =>
            useful.Find(skill => skill is T) is { } skill && Roll() < chance ? skill : null;
    }

    static int Roll() => GameRandom.Range(0, 101);

    /// <summary>Enemies only heal when one of them has less than half of its health. Then the first wounded one is healed.</summary>
    static bool IsUseful(BaseSkill skill, Character enemy) =>
        enemy.fight!.GetLiving(CharacterType.Enemy).Exists(ally => IsInNeed(ally, skill, healedBelow: 0.5f));

    /// <summary>True if the ally needs this skill. Always true for attacks.</summary>
    /// <param name="healedBelow">Healing is needed below this fraction of the full health.</param>
    static bool IsInNeed(Character ally, BaseSkill skill, float healedBelow = 1) => skill switch
    {
        HealingBalm or Renewal => ally.GetHp() < ally.GetMaxHp() * healedBelow,
        Boost => !ally.Has<StatusEffect.Boost>(),
        RescueTouch => ally.Has<StatusEffect.Knockdown>(),
        Heat => ally.Has<StatusEffect.Frozen>(),
        _ => true,
    };

    /// <summary>True in 60 % of the cases where a skill is too expensive now but affordable in the next round.</summary>
    static bool SavesForExpensiveSkill(Character enemy, List<BaseSkill> skills)
    {
        int pointsPerRound = enemy.GetTurnActionPoints();
        return skills.Exists(skill =>
                skill.GetActionCost() > Math.Max(enemy.actionPoints, pointsPerRound)
                && skill.GetActionCost() <= enemy.actionPoints + pointsPerRound
                && enemy.GetSkillCooldown(skill) < 2)
            && Roll() < 60;
    }

    /// <summary>Enemies sometimes skip an attack while the party has less than 20 % of its health.</summary>
    static bool HasMercy(Character enemy)
    {
        List<Character> party = enemy.fight!.participants.FindAll(other => other.IsInParty);
        return party.Sum(member => member.GetHp()) < 0.2f * party.Sum(member => member.GetMaxHp()) && Roll() < 10;
    }

    static Character? SelectTargetForEnemySkill(BaseSkill skill, Character enemy) => skill.skillTarget switch
    {
        BaseSkill.SkillTarget.SingleOpponent => enemy.fight!.party.GetRandomAlivePlayerForEnemyAttack(),
        BaseSkill.SkillTarget.NoTargetNeeded => enemy,
        BaseSkill.SkillTarget.SingleFriendly => enemy.fight!.GetLiving(CharacterType.Enemy).Find(ally => IsInNeed(ally, skill)),
        _ => null,
    };
}
