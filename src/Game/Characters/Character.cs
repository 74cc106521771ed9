using Pell2.StatusEffect;

namespace Pell2;

/// <summary>
/// A character that can fight: a hero, an enemy or a summoned creature. Views subscribe to its events, and must unsubscribe when they are removed.
/// Values that depend on gear or status effects are always calculated, never stored.
/// </summary>
public partial class Character
{
    public CharacterType characterType;
    public CharacterNpcType characterNpcType;
    public CharacterPosition characterPosition;

    /// <summary>Template of an enemy. Also contains its weapon and its immunities.</summary>
    public EnemyCharacterData? enemyCharacterData;

    /// <summary>Its position in the combat area, or -1.</summary>
    public int spawnPositionIndex = -1;

    public EnemyRace enemyRace;
    public EnemyClass enemyClass;
    public EnemyRank enemyRank;

    public string name = "";
    public string avatarImage = "";

    /// <summary>0 for male, otherwise female. Selects the voice.</summary>
    public int sex;

    /// <summary>For an enemy: the experience that the party receives.</summary>
    public int xp;
    public int level = 1;
    public CharacterStatistics additionalStatistics = new();

    public int strength = 10;
    public int dexterity = 10;
    public int intelligence = 10;
    public int constitution = 10;
    public int luck = 10;
    public float health;

    /// <summary>Points in each school. Use <see cref="GetBaseAbility"/>, because schools without points can be missing.</summary>
    public Dictionary<AbilityType, int> abilities = [];

    /// <summary>Skill levels by class name.</summary>
    public Dictionary<string, int> learnedSkills = [];
    public List<string> learnedTalents = [];
    public int savedTalentPoints;

    /// <summary>Class names of the skills in the slots 1 to 10.</summary>
    public Dictionary<int, string> skillBar = [];
    public Dictionary<SlotId, Item> itemsOnCharacter = [];

    public int resistanceFire;
    public int resistanceWater;
    public int resistanceAir;
    public int resistanceEarth;
    public int resistancePoison;
    public int resistancePhysical;

    public List<BaseStatusEffect> activeStatusEffects = [];

    /// <summary>Remaining rounds by class name of the skill. Entries stay in the list at 0.</summary>
    public Dictionary<string, int> skillCooldowns = [];
    public int actionPoints;

    public event Action<float, BaseSkill.DamageType, float>? onHurt;
    public event Action<float>? onHealed;
    public event Action? onItemsChanged;
    public event Action? onActionStart;
    public event Action<BaseSkill>? onAttacking;
    public event Action? onActionComplete;
    public event Action<BaseStatusEffect>? onStatusEffectAdded;
    public event Action? onDie;
    public event Action? onXpReceived;
    public event Action? onTurnStarted;
    public event Action? onTurnEnded;
    public event Action? onPositionChanged;

    /// <summary>Its place in the turn order of a fight from a save, counted from 1.</summary>
    public int orderAtFirstRoundAfterContinueFromSave = -1;

    /// <summary>The current fight, or null.</summary>
    public Fight? fight;

    /// <summary>Must be called once, after the values of a new character were set.</summary>
    public void Init() => health = GetMaxHp();

    public bool IsDead() => health <= 0;
    public bool IsEnemy => characterType == CharacterType.Enemy;
    public bool IsInParty => characterType == CharacterType.Player;

    /// <summary>Name with markup for the combat log.</summary>
    public string ColoredName =>
        $"<color=#{GlobalGameManager.GetCombatMessageColorForCharacterType(characterType)}><b>{Text.Escape(name)}</b></color>";

    public override string ToString() => $"{name} ({characterType})";
}
