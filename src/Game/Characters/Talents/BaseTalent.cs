namespace Pell2;

/// <summary>
/// A lasting trait, bought with talent points. The secret sense helps to notice secrets; the others say who somebody is and
/// change no value, so their texts must not promise any.
/// </summary>
public abstract class BaseTalent(int cost, int value1 = 0, string requiredTalentClass = "")
{
    public readonly int cost = cost;
    public readonly int value1 = value1;
    public readonly string requiredTalentClass = requiredTalentClass;

    public string className => GetType().Name;
    public string name => Texts.Get($"Talent/{className}");

    /// <summary>A higher tier without a text of its own reads as the first one does, with its own value.</summary>
    public string description
    {
        get
        {
            string own = $"Talent/{className}Desc";
            return Texts.Get(Texts.Exists(own) ? own : $"Talent/{className[..^1]}1Desc", value1);
        }
    }
}
