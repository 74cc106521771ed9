namespace Pell2;

/// <summary>Plays a fight without a player, to balance enemies and to detect fights that never end.</summary>
public static class FightSimulator
{
    const int MostRounds = 500;

    /// <summary>True if the party has won, null if the fight was still undecided after <see cref="MostRounds"/>.</summary>
    public static bool? Play(Fight fight)
    {
        bool? hasWon = null;
        fight.onOver += won => hasWon = won;
        while (!fight.isOver && fight.currentRound < MostRounds)
        {
            if (fight.BeginTurn())
            {
                Character acting = fight.GetCurrentActingCharacter();
                while (!fight.isOver && !acting.IsDead() && Choose(acting) is { } skill)
                {
                    skill.Preparing();
                    skill.Strike();
                }
                acting.BeforeTurnEnds();
            }
            fight.ParticipantTurnCompleted();
        }
        return hasWon;
    }

    /// <summary>The next skill of a character, or null to end its turn.</summary>
    public static BaseSkill? Choose(Character acting) =>
        !acting.IsAbleToAttack() ? null : acting.IsEnemy ? EnemyDecisions.Choose(acting) : ChooseForParty(acting);

    /// <summary>Simple strategy for the party: heals a badly wounded member, otherwise deals the most damage per action point.</summary>
    static BaseSkill? ChooseForParty(Character member)
    {
        List<Character> friends = member.fight!.GetLiving(CharacterType.Player);
        List<Character> enemies = member.fight.GetLiving(CharacterType.Enemy);
        Character weakest = friends.MinBy(friend => friend.health / friend.GetMaxHp())!;
        var uses = from name in member.learnedSkills.Keys
                   let skill = SkillManager.Catalogue.GetSkillByClassName(name)!
                   from target in skill.skillTarget == BaseSkill.SkillTarget.SingleOpponent ? enemies : [weakest]
                   let use = skill.For(member, target)
                   where use.GetRefusal() == null
                   select use;
        return uses.Where(use => Worth(use) > 0).MaxBy(Worth);

        float Worth(BaseSkill use)
        {
            float amount = use.GetDamage().Sum(damage => (damage.damageMin + damage.damageMax) / 2f * ShareOf(use, damage.damageType));
            if (use.skillTarget == BaseSkill.SkillTarget.SingleFriendly)
                return weakest.health < weakest.GetMaxHp() / 2 ? 10 * amount : 0;
            return amount / use.GetActionCost();
        }

        // Resistances lower the value of an attack; wounded enemies raise it, so that they're finished first.
        static float ShareOf(BaseSkill use, BaseSkill.DamageType type) => use.skillTarget != BaseSkill.SkillTarget.SingleOpponent ? 1
            : (1 - use.targetCharacter.GetResistanceForDamageType(type, use) / 100)
                * (2 - use.targetCharacter.health / use.targetCharacter.GetMaxHp());
    }
}
