using static Pell2.EnemyRace;

namespace Pell2;

// The party's results in the arena, and the enemies of each trial.
public partial class TrialsManager
{
    const int maxAttemptsPerDay = 3;
    static readonly TimeSpan timeBetweenResets = TimeSpan.FromMinutes(1380);

    /// <summary>Field names are the save format.</summary>
    public class TrialsData
    {
        /// <summary>Number of victories, by the number of the trial.</summary>
        public Dictionary<int, int> levelsCompleted = [];

        public DateTime attemptsResetAt;
        public int numberOfAttemptsToday;

        public int GetHighestLevelCompleted() => levelsCompleted.Keys.DefaultIfEmpty().Max();
        public int GetLevelCompletedAmount(int level) => levelsCompleted.GetValueOrDefault(level);
        public int GetAttemptsLeftToday() => Math.Clamp(maxAttemptsPerDay - numberOfAttemptsToday, 0, maxAttemptsPerDay);

        public bool IsUnlocked(int level) => level <= GetHighestLevelCompleted() + 1;
        public void UseUpAllAttempts() => numberOfAttemptsToday = maxAttemptsPerDay;

        /// <summary>
        /// Resets the attempts when the current period is over. If the clock was changed, the player never waits longer than one period.
        /// </summary>
        public void ResetAttemptsIfDue(DateTime now)
        {
            if (attemptsResetAt < now)
                (numberOfAttemptsToday, attemptsResetAt) = (0, now + timeBetweenResets);
            else if (attemptsResetAt > now + timeBetweenResets)
                attemptsResetAt = now + timeBetweenResets;
        }
    }

    /// <summary>Races on the posters, from trial 1. The fights themselves are defined in the arena's level.</summary>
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

    /// <summary>The last trial has a blank poster and no fight yet.</summary>
    public static int GetLastLevelIndex() => enemyRacesAtLevels.Length;

    public static IReadOnlyList<EnemyRace> GetRaces(int level) => enemyRacesAtLevels[level - 1];

    public static string GetEnemyNamesForLevel(int level) =>
        string.Join(", ", GetRaces(level).Select(GlobalGameManager.GetEnemyRaceTextByRace).Distinct().Order());
}
