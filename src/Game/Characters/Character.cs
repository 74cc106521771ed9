using Pell2.StatusEffect;

namespace Pell2;

/// <summary>
/// Somebody who can fight: a hero, an enemy, a summoned creature. Views subscribe to the events and let go of them when they
/// are removed. Nothing that follows from gear or effects is stored, so it is never out of date.
/// </summary>
public partial class Character
{
    public CharacterType characterType;
    public CharacterNpcType characterNpcType;
    public CharacterPosition characterPosition;

    /// <summary>What an enemy was made from; it also holds its weapon and its immunities.</summary>
    public EnemyCharacterData? enemyCharacterData;

    /// <summary>The point of the combat area on which it stands, or -1.</summary>
    public int spawnPositionIndex = -1;

    public EnemyRace enemyRace;
    public EnemyClass enemyClass;
    public EnemyRank enemyRank;

    public string name = "";
    public string avatarImage = "";

    /// <summary>0 is male. It chooses the voice.</summary>
    public int sex;

    /// <summary>For an enemy: what the party gets for it.</summary>
    public int xp;
    public int level = 1;
    public CharacterStatistics additionalStatistics = new();

    public int strength = 10;
    public int dexterity = 10;
    public int intelligence = 10;
    public int constitution = 10;
    public int luck = 10;
    public float health;

    /// <summary>Points in each school. Use <see cref="GetBaseAbility"/>: a school that was never learned is missing.</summary>
    public Dictionary<AbilityType, int> abilities = [];

    /// <summary>Levels by the class name of the skill.</summary>
    public Dictionary<string, int> learnedSkills = [];
    public List<string> learnedTalents = [];
    public int savedTalentPoints;

    /// <summary>Class names of skills at the places 1 to 10.</summary>
    public Dictionary<int, string> skillBar = [];
    public Dictionary<SlotId, Item> itemsOnCharacter = [];

    public int resistanceFire;
    public int resistanceWater;
    public int resistanceAir;
    public int resistanceEarth;
    public int resistancePoison;
    public int resistancePhysical;

    public List<BaseStatusEffect> activeStatusEffects = [];

    /// <summary>Rounds until a skill can be used again. Entries stay when they have reached 0.</summary>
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

    /// <summary>Its place in the turn order of a fight that goes on from a save, counted from 1.</summary>
    public int orderAtFirstRoundAfterContinueFromSave = -1;

    /// <summary>The fight in which it stands, if any.</summary>
    public Fight? fight;

    /// <summary>To be called once after a new character has got its values.</summary>
    public void Init() => health = GetMaxHp();

    public bool IsDead() => health <= 0;
    public bool IsEnemy => characterType == CharacterType.Enemy;
    public bool IsInParty => characterType == CharacterType.Player;

    /// <summary>For the combat log.</summary>
    public string ColoredName =>
        $"<color=#{GlobalGameManager.GetCombatMessageColorForCharacterType(characterType)}><b>{Text.Escape(name)}</b></color>";

    public override string ToString() => $"{name} ({characterType})";
}
