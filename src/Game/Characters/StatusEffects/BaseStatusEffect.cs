namespace Pell2.StatusEffect;

/// <summary>
/// A timed condition of one character. The class says what it is, and its name stands in the saves; what it does is asked where
/// it matters, such as in the resistances of <see cref="Character"/>.
/// </summary>
public abstract class BaseStatusEffect
{
    public enum Type { POSITIVE, NEGATIVE }
    public enum LengthType { Turn, Combat }

    [NonSerialized] public string? icon;
    public int remainingTurn;
    public int remainingCombat;
    /// <summary>The item that it comes from, or 0.</summary>
    public int itemId;
    public int value1;
    public int value2;
    [NonSerialized] public bool isEnded;
    public int startRound;
    public SkillDamage? damagePerTurn;
    public SkillDamage? healPerTurn;
    [NonSerialized] public Type type = Type.NEGATIVE;
    [NonSerialized] public LengthType lengthType;

    /// <summary>Saves write it, and read it to know which effect to build.</summary>
    public string className { get => GetType().Name; set { } }
}
