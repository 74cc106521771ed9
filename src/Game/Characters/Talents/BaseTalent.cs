namespace Pell2;

/// <summary>
/// A permanent trait, bought with talent points. Only the secret sense has an effect: it helps to notice secrets. The others change no values, so
/// their texts must not promise any.
/// </summary>
public abstract class BaseTalent(int cost, int value1 = 0, string requiredTalentClass = "")
{
    public readonly int cost = cost;
    public readonly int value1 = value1;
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
