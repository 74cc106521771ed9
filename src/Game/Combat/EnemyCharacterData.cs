namespace Pell2;

/// <summary>Base values of an enemy in an encounter. Fights work with copies.</summary>
public class EnemyCharacterData
{
    public EnemyRank enemyRank;
    public EnemyRace enemyRace;
    public EnemyClass enemyClass;
    public CharacterPosition characterPosition;

    /// <summary>Experience points for defeating it.</summary>
    public int xp;
    public int strength = 1;
    public int dexterity = 1;
    public int intelligence = 1;
    public int constitution = 1;
    public int luck = 1;
    public int level = 1;

    /// <summary>Name of its model in content/art/figures.</summary>
    public string enemyModel = "";
    public int resistanceFire;
    public int resistanceWater;
    public int resistanceAir;
    public int resistanceEarth;
    public int resistancePoison;
    public int resistancePhysical;
    public List<EnemyCharacterLearnedSkills> enemyCharacterLearnedSkills = [];
    public List<EnemyCharacterAbilityLevels> enemyCharacterAbilityLevels = [];

    /// <summary>Enemies that it can summon. Only the first entry is used.</summary>
    public List<EnemyCharacterData> summonCharacterDatas = [];
    public List<ItemDamage> weaponDamages = [];

    /// <summary>Immunities.</summary>
    public List<AdditionalAbility> additionalAbilities = [];

    public string GetEnemyName()
    {
        string name = GlobalGameManager.GetEnemyClassTextByClass(enemyClass);
        return enemyRank == EnemyRank.Champion ? $"{name} ({Texts.Get("UI/ENEMY_RANK_CHAMPION")})" : name;
    }

    /// <summary>The portrait of its model, or of its class if no model is set.</summary>
    public string portrait => enemyModel != "" ? enemyModel : GlobalGameManager.GetEnemyAvatarImageByClass(enemyClass);

    /// <summary>A shallow copy whose values can be scaled for an elite world.</summary>
    public EnemyCharacterData Copy() => (EnemyCharacterData)MemberwiseClone();

    /// <summary>Creates a character for a fight. Its constitution varies by up to 10 %.</summary>
    public Character CreateCharacter()
    {
        var enemy = new Character
        {
            characterType = CharacterType.Enemy,
            characterPosition = characterPosition,
            enemyCharacterData = this,
            enemyRace = enemyRace,
            enemyClass = enemyClass,
            enemyRank = enemyRank,
            name = GetEnemyName(),
            avatarImage = portrait,
            xp = xp,
            level = level,
            strength = strength,
            dexterity = dexterity,
            intelligence = intelligence,
            constitution = (int)MathF.Ceiling(GameRandom.Range(0.9f * constitution, 1.1f * constitution)),
            luck = luck,
            resistanceFire = resistanceFire,
            resistanceWater = resistanceWater,
            resistanceAir = resistanceAir,
            resistanceEarth = resistanceEarth,
            resistancePoison = resistancePoison,
            resistancePhysical = resistancePhysical,
            learnedSkills = enemyCharacterLearnedSkills.ToDictionary(skill => skill.skillClassName, skill => skill.skillLevel),
            abilities = enemyCharacterAbilityLevels.ToDictionary(ability => ability.abilityType, ability => ability.level),
        };
        enemy.Init();
        return enemy;
    }
}

public class EnemyCharacterLearnedSkills
{
    public string skillClassName = "";
    public int skillLevel;
}

public class EnemyCharacterAbilityLevels
{
    public AbilityType abilityType;
    public int level;
}
