namespace MinigameClicker;

/// <summary>One of the eighty places. Whoever stands there looks at the camera, which stands before him.</summary>
public class EnemySpawnLocation : Component
{
    public enum EnemyType { NORMAL, ELITE, BOSS, SPECIAL_BOSS }

    public EnemyType enemyType;
}
