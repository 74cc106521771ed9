using static MinigameClicker.EnemySpawnLocation.EnemyType;

namespace MinigameClicker;

/// <summary>Health of enemies, time limits and gold.</summary>
public static class ClickerRules
{
    public const int Places = 80;

    public const float BossTimeMax = 35, BossTimeMaxElite = 18, DelayBetweenEnemySpawns = 1.2f;   // seconds

    /// <summary>After the last place the road starts again, with stronger enemies.</summary>
    public static int PlaceOf(int level) => (Math.Max(1, level) - 1) % Places + 1;

    public static bool IsBoss(EnemySpawnLocation.EnemyType type) => type is ELITE or BOSS;

    /// <summary>Time limit in seconds. Null if there is none.</summary>
    public static float? TimeFor(EnemySpawnLocation.EnemyType type) => type switch
    {
        BOSS => BossTimeMax,
        ELITE => BossTimeMaxElite,
        _ => null,
    };

    /// <summary>Health grows by 75 % per level. Above level 100 it grows more slowly; otherwise nobody could get any further.</summary>
    public static double EnemyHealth(int level, EnemySpawnLocation.EnemyType type)
    {
        const double Growth = 1.75, LaterGrowth = 1.155f;
        const int SlowerGrowthFromLevel = 100;
        double health = level <= SlowerGrowthFromLevel
            ? 10 * (Math.Pow(Growth, level - 1) + (level - 1))
            : 10 * (Math.Pow(Growth, SlowerGrowthFromLevel - 1) * Math.Pow(LaterGrowth, level - SlowerGrowthFromLevel) + SlowerGrowthFromLevel - 1);
        return health * type switch { BOSS => 11.2, ELITE => 4.5, _ => 1 };
    }

    /// <param name="health">Maximum health of the enemy.</param>
    /// <param name="level">High levels give twice as much.</param>
    /// <param name="bonusPercent">From skills, gear and spells.</param>
    public static double Gold(double health, int level, double bonusPercent)
    {
        const int DoubleGoldFromLevel = 71;
        double gold = Math.Ceiling(health / 17) * (level >= DoubleGoldFromLevel ? 2 : 1);
        return gold + gold * bonusPercent / 100;
    }

    /// <summary>Number of enemies killed while the player is away. 0 if the companions can't beat a boss within his time limit.</summary>
    public static double KillsWhileAway(double seconds, double health, double damagePerSecond, EnemySpawnLocation.EnemyType type)
    {
        double secondsPerEnemy = Math.Max(1, health / damagePerSecond);
        return secondsPerEnemy > TimeFor(type) ? 0 : Math.Floor(Math.Max(0, seconds) / (secondsPerEnemy + DelayBetweenEnemySpawns));
    }
}
