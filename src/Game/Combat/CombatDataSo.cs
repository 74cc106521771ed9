namespace Pell2;

/// <summary>
/// One encounter in a level file: <c>&lt;Foe kind="CultistFire" level="2" amount="2"/&gt;</c> for each kind of enemy, and
/// <c>&lt;Loot item="110"/&gt;</c> for additional loot.
/// </summary>
public class CombatDataSo
{
    [ListElement("Foe")] public List<EnemyGroup> enemyGroups = [];
    [ListElement("Loot")] public List<LootElement> lootElements = [];

    /// <summary>Number of the combat area in the level: 1 for the object "CombatArea_1", and so on.</summary>
    public int combatAreaId = 1;

    /// <summary>One template for each enemy, in the world where the party is.</summary>
    public List<EnemyCharacterData> enemyData => GetEnemyData(Game.currentEliteModeLevel);

    public List<EnemyCharacterData> GetEnemyData(int eliteModeLevel)
    {
        int groupSize = enemyGroups.Sum(enemyGroup => enemyGroup.amount * (enemyGroup.rank == EnemyRank.Normal ? 1 : 2));
        return [.. enemyGroups.SelectMany(enemyGroup => Enumerable.Repeat(enemyGroup.Create(groupSize, eliteModeLevel), enemyGroup.amount))];
    }
}

public class EnemyGroup
{
    public EnemyClass kind;
    public int level = 1;
    public EnemyRank rank;
    public int amount = 1;

    /// <summary>Replaces the default model of its kind.</summary>
    [SerializedName("body")] public string ownBody = "";

    public string body => ownBody != "" ? ownBody : $"{kind}";

    public EnemyCharacterData Create(int groupSize, int eliteModeLevel = 0)
    {
        EnemyCharacterData enemy = EnemyTemplates.Create(kind, new EliteScaling(eliteModeLevel).GetBaseLevel(level), rank, groupSize, normalLevel: level);
        enemy.enemyModel = body;
        return enemy;
    }
}
