namespace Pell2;

/// <summary>Statistics of a character. The spelling of the fields is part of the save format.</summary>
public class CharacterStatistics
{
    /// <summary>Kills by the number of the <see cref="EnemyClass"/>.</summary>
    public Dictionary<int, int> killsV2 = [];
    public float highestDamageDealt;
    public int highestDamageDealtEnemyClass = -1;
    public float highestDamageRecived;
    public int highestDamageReceivedEnemyClass = -1;
    public int deaths;
}
