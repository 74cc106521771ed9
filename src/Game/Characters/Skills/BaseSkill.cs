namespace Pell2;

/// <summary>What every skill has and does. Saves, items and enemies name a skill by its class.</summary>
public abstract class BaseSkill
{
    public enum DamageType { PHYSICAL, FIRE, WATER, EARTH, AIR, POISON, HEAL }

    /// <summary>Seen from the user: to an enemy, the party is the opponent.</summary>
    public enum SkillTarget { SingleOpponent, SingleFriendly, NoTargetNeeded, AoeOpponent, AoeFriendly }
}
