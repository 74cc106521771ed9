using static Pell2.StatusEffect.BaseStatusEffect.Type;

namespace Pell2.StatusEffect;

// The default duration is three turns. Most skills set their own.

//                                                            icon in the skill pictures
public class Accurate() : BaseStatusEffect(POSITIVE,               "23");
public class Ambush() : BaseStatusEffect(POSITIVE,                 "SpellBook06_78", turns: 1, value1: Ambush.Initiative)
{
    public const int Initiative = 150;
}
public class Armored() : BaseStatusEffect(POSITIVE,                "31");
public class Boost() : BaseStatusEffect(POSITIVE,                  "WARFARE_32");
public class BoostedImpact() : BaseStatusEffect(POSITIVE,          "OCCULT_43");
public class Burning() : BaseStatusEffect(NEGATIVE,                "26");
public class Cursed() : BaseStatusEffect(NEGATIVE,                 "8")
{
    /// <summary>Change of the damage in percent by the first level of the skill, and by weapons.</summary>
    public const int Weakest = -25;
}
public class ElementalVulnerability() : BaseStatusEffect(NEGATIVE, "27");
public class FireResistance() : BaseStatusEffect(POSITIVE,         "14");
public class FireShield() : BaseStatusEffect(POSITIVE,             "29");
public class Frozen() : BaseStatusEffect(NEGATIVE,                 "Shamanskill_28_lightning");
public class Haste() : BaseStatusEffect(POSITIVE,                  "44");
public class Insulate() : BaseStatusEffect(POSITIVE,               "Shamanskill_28_lightning");
public class Knockdown() : BaseStatusEffect(NEGATIVE,              "43");
public class Poisoned() : BaseStatusEffect(NEGATIVE,               "32_poisoned");
public class PoisonShield() : BaseStatusEffect(POSITIVE,           "EARTH_31");
public class Renewal() : BaseStatusEffect(POSITIVE,                "34");
public class RestConsumable() : BaseStatusEffect(POSITIVE,         "", turns: 0, LengthType.Combat);   // uses the picture of its item
public class Slowed() : BaseStatusEffect(NEGATIVE,                 "skill_101");
public class Stunned() : BaseStatusEffect(NEGATIVE,                "skill_107_overtake");
public class WaterShield() : BaseStatusEffect(POSITIVE,            "30");

/// <summary>All status effects by class name, as in save files. Saves with other names are rejected.</summary>
public static class StatusEffects
{
    static readonly Dictionary<string, System.Type> all = typeof(BaseStatusEffect).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(BaseStatusEffect))).ToDictionary(type => type.Name);

    public static IReadOnlyCollection<string> Names => all.Keys;

    /// <summary>Creates an effect with the default values of its class. Returns null for an unknown name.</summary>
    public static BaseStatusEffect? Create(string? className) =>
        className != null && all.TryGetValue(className, out System.Type? type) ? (BaseStatusEffect)Activator.CreateInstance(type)! : null;
}
