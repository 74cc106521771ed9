namespace Pell2;

/// <summary>The values that gear can change, as they were at one moment: compare two to tell the player what a change did.</summary>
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

    public static ChangedStats Of(Character character) => new()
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
}
