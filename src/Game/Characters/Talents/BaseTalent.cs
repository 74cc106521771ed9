namespace Pell2;

/// <summary>A permanent trait, bought with talent points. Its description contains <see cref="bonus"/>, as a number or as {0}.</summary>
public abstract class BaseTalent(int cost, int value1 = 0, string requiredTalentClass = "", int? bonus = null)
{
    public readonly int cost = cost;

    /// <summary>Fills {0} in the description.</summary>
    public readonly int value1 = value1;

    /// <summary>Strength of the effect. The rules read it with <see cref="Character.GetTalentBonus"/>.</summary>
    public readonly int bonus = bonus ?? value1;

    public readonly string requiredTalentClass = requiredTalentClass;

    public string className => GetType().Name;
    public string name => Texts.Get($"Talent/{className}");

    /// <summary>Higher tiers without their own text use the text of the first tier, with their own value.</summary>
    public string description
    {
        get
        {
            string textKey = $"Talent/{className}Desc";
            return Texts.Get(Texts.Exists(textKey) ? textKey : $"Talent/{className[..^1]}1Desc", value1);
        }
    }
}
