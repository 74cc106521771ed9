namespace Pell2;

/// <summary>An entry of a leaderboard.</summary>
public sealed record BoardScore(string Hero, string Avatar, int Value);

/// <summary>
/// The leaderboards of this computer, which compare its profiles, and a medal for the first victory. All data comes from the saves.
/// </summary>
public static class Boards
{
    const string VictoryKey = "victory";

    /// <summary>The profiles that the menu offers.</summary>
    static readonly int[] profiles = [1, 2, 3];

    static readonly Func<SaveFile, IEnumerable<BoardScore>>[] boards = [EnemiesKilled, TrialLevelReached, GearScore, HighestDamage];

    public static int Count => boards.Length + 1;

    /// <summary>The best entry of each profile, highest value first. Entries with 0 are left out.</summary>
    public static List<BoardScore> Read(int board) =>
        [.. (board == boards.Length ? SeasonsOverallRank() : Saves().Select(save => boards[board](save).MaxBy(score => score.Value)!))
            .Where(score => score.Value > 0).OrderByDescending(score => score.Value)];

    static IEnumerable<SaveFile> Saves() => profiles.Select(SaveManager.Preview).OfType<SaveFile>();

    static IEnumerable<CharacterData> GetParty(SaveFile save) =>
        new[] { save.player1Data, save.player2Data, save.player3Data, save.player4Data }.OfType<CharacterData>();

    static BoardScore CreateScore(CharacterData hero, int value) => new(hero.name ?? "", hero.avatarImage, value);

    // ---- Leaderboards ----

    static IEnumerable<BoardScore> EnemiesKilled(SaveFile save) =>
        [CreateScore(save.player1Data!, GetParty(save).Sum(member => member.characterStatistics.killsV2.Values.Sum()))];

    static IEnumerable<BoardScore> TrialLevelReached(SaveFile save) =>
        [CreateScore(save.player1Data!, save.dailyBossData.GetHighestLevelCompleted())];

    static IEnumerable<BoardScore> GearScore(SaveFile save) =>
        GetParty(save).Select(member => CreateScore(member, member.itemsOnCharacter.Values.Sum(item => item.GetGearScore())));

    static IEnumerable<BoardScore> HighestDamage(SaveFile save) =>
        GetParty(save).Select(member => CreateScore(member, (int)MathF.Ceiling(member.characterStatistics.highestDamageDealt)));

    /// <summary>All profiles share the progress in a season, so only the one that was played last is listed.</summary>
    static IEnumerable<BoardScore> SeasonsOverallRank() =>
        profiles.OrderByDescending(SaveManager.GetLastPlayed).Select(SaveManager.Preview).OfType<SaveFile>().Take(1)
            .Select(save => CreateScore(save.player1Data!, SaveManager.GetCurrentPermanentSaveFile().seasonsData.GetAllTimeRank()));

    // ---- The medal ----

    public static bool IsVictorious => Preferences.Int(VictoryKey) == 1;

    public static void OnGameEvent(GameEvent gameEvent)
    {
        if (gameEvent is FightWon && World.sceneName == LevelManager.FirstLevel)
            Preferences.Set(VictoryKey, 1);
    }
}
