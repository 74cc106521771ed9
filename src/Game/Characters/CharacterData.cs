namespace Pell2;

/// <summary>A character in a save file: a party member, or a participant of a running fight. The field names are part of the file format.</summary>
public class CharacterData
{
    public CharacterNpcType characterNpcType;
    public CharacterPosition characterPosition;
    public string? name;
    public string avatarImage = "";
    public int sex;
    public int xp;
    public int level;
    public int strength = 10;
    public int dexterity = 10;
    public int intelligence = 10;
    public int constitution = 10;
    public int luck = 10;
    public float health;
    public Dictionary<AbilityType, int> abilities = [];
    public Dictionary<string, int> learnedSkills = [];
    public List<string> learnedTalents = [];
    public int savedTalentPoints;
    public Dictionary<int, string> skillBar = [];
    public Dictionary<SlotId, Item> itemsOnCharacter = [];
    public List<StatusEffect.BaseStatusEffect> activeStatusEffects = [];
    public Dictionary<string, int> skillCooldowns = [];
    public CharacterStatistics characterStatistics = new();
    public int orderAtFirstRoundAfterContinueFromSave = -1;
    public int spawnPositionIndex = -1;
    public int actionPoints;
}
