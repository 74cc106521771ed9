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
    /// <param name="leastResistance">Smaller changes of a resistance are left out. Constitution always changes all of them slightly.</param>
    public string DifferenceTo(ChangedStats now, float leastResistance = 0)
    {
        var lines = new List<string>();
        foreach (var (attribute, value) in attributes)
            Compare(Texts.Get($"UI/{attribute}"), value, now.attributes[attribute]);
        foreach (var (school, value) in abilities)
            Compare(Texts.Get($"UI/{school}"), value, now.abilities[school]);
        foreach (var (type, value) in resistances.OrderBy(entry => $"{entry.Key}", StringComparer.Ordinal))
            if (MathF.Abs(now.resistances[type] - value) >= leastResistance)
                Compare(GlobalGameManager.GetResistanceString(type),
                    MathF.Round(value, 1), MathF.Round(now.resistances[type], 1), isPercentage: true);
        Compare(Texts.Get("UI/Health"), maxHealth, now.maxHealth);
        Compare(Texts.Get("UI/Start AP"), startActionPoints, now.startActionPoints);
        Compare(Texts.Get("UI/Turn AP"), turnActionPoints, now.turnActionPoints);
        Compare(Texts.Get("UI/Max AP"), maxActionPoints, now.maxActionPoints);
        Compare(Texts.Get("UI/Armor"), armor, now.armor);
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

    public static string Loss(string words) => $"<color=#FF0002>{words}</color>";
    public static string Gain(string words) => $"<color=#00D913>{words}</color>";
}
