namespace Pell2;

/// <summary>Snapshot of the values that gear can change. Compare two of them to show the effect of a change.</summary>
public class ChangedStats
{
    public Dictionary<CharacterAttribute, int> attributes = [];
    public Dictionary<AbilityType, int> abilities = [];
    public Dictionary<BaseSkill.DamageType, float> resistances = [];
    public float maxHealth;
    public int startActionPoints;
    public int turnActionPoints;
    public int maxActionPoints;
    public int armor;

    public static ChangedStats GetStats(Character character) => new()
    {
        attributes = Enum.GetValues<CharacterAttribute>()[1..].ToDictionary(attribute => attribute, character.GetCalculatedAttribute),
        abilities = Enum.GetValues<AbilityType>()[..^1].ToDictionary(school => school, character.GetCalculatedAbility),
        resistances = Enum.GetValues<BaseSkill.DamageType>()[1..^1].ToDictionary(type => type, character.GetCalculatedResistance),
        maxHealth = character.GetMaxHp(),
        startActionPoints = character.GetStartActionPoints(),
        turnActionPoints = character.GetTurnActionPoints(),
        maxActionPoints = character.GetMaxActionPoints(),
        armor = character.GetArmor(),
    };

    /// <summary>One line for each changed value, losses in red and gains in green.</summary>
    /// <param name="minResistanceChange">Smaller changes of a resistance are left out. Constitution always changes all of them slightly.</param>
    public string DifferenceTo(ChangedStats current, float minResistanceChange = 0)
    {
        var lines = new List<string>();
        foreach (var (attribute, value) in attributes)
            Compare(Texts.Get($"UI/{attribute}"), value, current.attributes[attribute]);
        foreach (var (school, value) in abilities)
            Compare(Texts.Get($"UI/{school}"), value, current.abilities[school]);
        foreach (var (type, value) in resistances.OrderBy(entry => $"{entry.Key}", StringComparer.Ordinal))
            if (MathF.Abs(current.resistances[type] - value) >= minResistanceChange)
                Compare(GlobalGameManager.GetResistanceString(type),
                    MathF.Round(value, 1), MathF.Round(current.resistances[type], 1), isPercentage: true);
        Compare(Texts.Get("UI/Health"), maxHealth, current.maxHealth);
        Compare(Texts.Get("UI/Start AP"), startActionPoints, current.startActionPoints);
        Compare(Texts.Get("UI/Turn AP"), turnActionPoints, current.turnActionPoints);
        Compare(Texts.Get("UI/Max AP"), maxActionPoints, current.maxActionPoints);
        Compare(Texts.Get("UI/Armor"), armor, current.armor);
        return string.Join('\n', lines);

        void Compare(string label, float before, float after, bool isPercentage = false)
        {
            float change = MathF.Abs(after - before);
            string amount = isPercentage ? Texts.Percent(change, "0.0") : Texts.Number(change, "G7");
            if (before > after)
                lines.Add(Loss($"{label} -{amount}"));
            else if (before < after)
                lines.Add(Gain($"{label} +{amount}"));
        }
    }

    public static string Loss(string text) => $"<color=#FF0002>{text}</color>";
    public static string Gain(string text) => $"<color=#00D913>{text}</color>";
}
