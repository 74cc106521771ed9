namespace Pell2;

/// <summary>Plays a fight without a player, to balance enemies and to detect fights that never end.</summary>
public static class FightSimulator
{
    const int MaxRounds = 500;

    /// <summary>True if the party has won, null if the fight was still undecided after <see cref="MaxRounds"/>.</summary>
    /// <param name="chooseForParty">Chooses the skills of the party instead of <see cref="ChooseForParty"/>.</param>
    public static bool? Play(Fight fight, Func<Character, BaseSkill?>? chooseForParty = null)
    {
        bool? hasWon = null;
        fight.onOver += won => hasWon = won;
        while (!fight.isOver && fight.currentRound < MaxRounds)
        {
            if (fight.BeginTurn())
            {
                Character actingCharacter = fight.GetCurrentActingCharacter();
                while (!fight.isOver && !actingCharacter.IsDead() && Choose(actingCharacter, chooseForParty) is { } skill)
                {
                    skill.Preparing();
                    skill.Strike();
                }
                actingCharacter.BeforeTurnEnds();
            }
            fight.ParticipantTurnCompleted();
        }
        return hasWon;
    }

    /// <summary>The next skill of a character, or null to end its turn.</summary>
    public static BaseSkill? Choose(Character actingCharacter, Func<Character, BaseSkill?>? chooseForParty = null) =>
        !actingCharacter.IsAbleToAttack() ? null
        : actingCharacter.IsEnemy ? EnemyDecisions.Choose(actingCharacter) : (chooseForParty ?? ChooseForParty)(actingCharacter);

    /// <summary>Simple strategy for the party: heals a badly wounded member, otherwise deals the most damage per action point.</summary>
    static BaseSkill? ChooseForParty(Character member)
    {
        List<Character> friends = member.fight!.GetLiving(CharacterType.Player);
        List<Character> enemies = member.fight.GetLiving(CharacterType.Enemy);
        Character weakest = friends.MinBy(friend => friend.health / friend.GetMaxHp())!;
        var candidates = from name in member.learnedSkills.Keys
                   let skill = SkillManager.Catalogue.GetSkillByClassName(name)!
                   from target in skill.skillTarget == BaseSkill.SkillTarget.SingleOpponent ? enemies : [weakest]
                   let candidate = skill.For(member, target)
                   where candidate.GetRefusal() == null
                   select candidate;
        return candidates.Where(candidate => Score(candidate) > 0).MaxBy(Score);

        float Score(BaseSkill candidate)
        {
            float amount = candidate.GetDamage().Sum(damage => (damage.damageMin + damage.damageMax) / 2f * DamageFactor(candidate, damage.damageType));
            if (candidate.skillTarget == BaseSkill.SkillTarget.SingleFriendly)
                return weakest.health < weakest.GetMaxHp() / 2 ? 10 * amount : 0;
            return amount / candidate.GetActionCost();
        }

        // Resistances lower the value of an attack; wounded enemies raise it, so that they're finished first.
        static float DamageFactor(BaseSkill candidate, BaseSkill.DamageType type) => candidate.skillTarget != BaseSkill.SkillTarget.SingleOpponent ? 1
            : (1 - candidate.targetCharacter.GetResistanceForDamageType(type, candidate) / 100)
                * (2 - candidate.targetCharacter.health / candidate.targetCharacter.GetMaxHp());
    }
}
