namespace Pell2;

/// <summary>What somebody has done and suffered so far. Its spelling is that of the save files.</summary>
public class CharacterStatistics
{
    /// <summary>Kills by the number of the enemy's class.</summary>
    public Dictionary<int, int> killsV2 = [];
    public float highestDamageDealt;
    public int highestDamageDealtEnemyClass = -1;
    public float highestDamageRecived;
    public int highestDamageReceivedEnemyClass = -1;
    public int deaths;
}
