namespace MinigameClicker;

/// <summary>One of the eighty places. Its enemy faces the camera.</summary>
public class EnemySpawnLocation : Component
{
    public enum EnemyType { NORMAL, ELITE, BOSS, SPECIAL_BOSS }

    public EnemyType enemyType;
}
