using static Pell2.EnemyRace;

namespace Pell2;

// What a party has won in the arena, and who waits there.
public partial class TrialsManager
{
    const int maxAttemptsPerDay = 3;
    static readonly TimeSpan betweenResets = TimeSpan.FromMinutes(1380);

    /// <summary>The names are those of the save files.</summary>
    public class TrialsData
    {
        /// <summary>By the number of the trial: how often it was won.</summary>
        public Dictionary<int, int> levelsCompleted = [];

        public DateTime attemptsResetAt;
        public int numberOfAttemptsToday;

        public int GetHighestLevelCompleted() => levelsCompleted.Keys.DefaultIfEmpty().Max();
        public int GetLevelCompletedAmount(int level) => levelsCompleted.GetValueOrDefault(level);
        public int GetAttemptsLeftToday() => Math.Clamp(maxAttemptsPerDay - numberOfAttemptsToday, 0, maxAttemptsPerDay);

        public bool IsUnlocked(int level) => level <= GetHighestLevelCompleted() + 1;
        public void UseUpAllAttempts() => numberOfAttemptsToday = maxAttemptsPerDay;

        /// <summary>A new day begins when somebody looks and the old one is over. However the clock was set, nobody waits longer than a whole one.</summary>
        public void BeginDay(DateTime now)
        {
            if (attemptsResetAt < now)
                (numberOfAttemptsToday, attemptsResetAt) = (0, now + betweenResets);
            else if (attemptsResetAt > now + betweenResets)
                attemptsResetAt = now + betweenResets;
        }
    }

    /// <summary>As the posters tell it, for trial 1 and on. The fights themselves are described in the arena's level.</summary>
    static readonly EnemyRace[][] enemyRacesAtLevels =
    [
        [Reaper, UndeadMage],
        [Reaper, Cultist],
        [Cultist, DemonGuard],
        [DemonGuard],
        [Cultist, UndeadMage],
        [Cultist, UndeadMage, DemonGuard],
        [UndeadMage],
        [UndeadMage],
        [Ork, UndeadMage],
        [Ork],
        [Ork, Elemental],
        [UndeadMage],
        [Ork],
        [UndeadMage, DemonGuard],
        [UndeadMage, DemonGuard, Cultist],
        [Reaper],
        [Reaper, Ork],
        [UndeadMage, Ork],
        [DemonGuard, Ork],
        [UndeadMage, Ork],
        [UndeadMage, Ork],
    ];

    /// <summary>Its poster is a blank sheet: nobody has fought it yet.</summary>
    public static int GetLastLevelIndex() => enemyRacesAtLevels.Length;

    public static IReadOnlyList<EnemyRace> GetRaces(int level) => enemyRacesAtLevels[level - 1];

    public static string GetEnemyNamesForLevel(int level) =>
        string.Join(", ", GetRaces(level).Select(GlobalGameManager.GetEnemyRaceTextByRace).Distinct().Order());
}
