using Pell2;

namespace MinigameClicker;

// Leaderboard scores.
public partial class GameManager
{
    string? heroName;

    /// <summary>Highest level of each hero, including levels before a rebirth.</summary>
    [Saved] public Dictionary<string, int> heroLevels = [];

    /// <summary>Name of the party's hero, or of the first companion if there is no party.</summary>
    public string HeroName => heroName ??=
        Pell2.SaveManager.Preview(Pell2.SaveManager.GetSaveProfiles().selectedProfileNumber)?.player1Data?.name is { Length: > 0 } name ? name
            : companions[0].companionName;

    void SendLeaderboardScores()
    {
        if (!OnlineServicesManager.instance.bannedPlayersFromMinigame.Split(';').Contains(HeroName))
            heroLevels[HeroName] = Math.Max(currentLevel, heroLevels.GetValueOrDefault(HeroName));
    }
}
