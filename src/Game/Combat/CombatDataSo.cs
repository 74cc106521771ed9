namespace Pell2;

/// <summary>
/// One fight, as a level describes it: <c>&lt;Foe kind="CultistFire" level="2" amount="2"/&gt;</c> for each kind of opponent, and
/// <c>&lt;Loot item="110"/&gt;</c> for what is won besides the usual.
/// </summary>
public class CombatDataSo
{
    [Rows("Foe")] public List<Foe> foes = [];
    [Rows("Loot")] public List<LootElement> lootElements = [];

    /// <summary>On which stage of the level it takes place: "CombatArea_1" or a further one.</summary>
    public int combatAreaId = 1;

    /// <summary>A template for everybody who takes part.</summary>
    public List<EnemyCharacterData> enemyData
    {
        get
        {
            int company = foes.Sum(foe => foe.amount * (foe.rank == EnemyRank.Normal ? 1 : 2));
            return [.. foes.SelectMany(foe => Enumerable.Repeat(foe.Create(company), foe.amount))];
        }
    }
}

public class Foe
{
    public EnemyClass kind;
    public int level = 1;
    public EnemyRank rank;
    public int amount = 1;

    /// <summary>Instead of the usual one of its kind.</summary>
    [WrittenAs("body")] public string ownBody = "";

    public string body => ownBody != "" ? ownBody : $"{kind}";

    public EnemyCharacterData Create(int company)
    {
        EnemyCharacterData enemy = EnemyTemplates.Create(kind, level, rank, company);
        enemy.enemyModel = body;
        return enemy;
    }
}
