using Pell2;

namespace MinigameClicker;

/// <summary>Leaderboard of all heroes on this computer.</summary>
public class LeaderboardPanel : Component
{
    const int MaxLines = 30;

    public Fader leaderboardContGo;
    public Text leaderboardText;

    public void OpenLeaderboard_Click()
    {
        AudioManager.Click();
        leaderboardText.text = Clicker.heroLevels.Count == 0 ? Texts.Get("Minigame/SCORES_NONE") : string.Join('\n',
            Clicker.heroLevels.OrderByDescending(score => score.Value).Take(MaxLines).Select((score, index) =>
            {
                string line = $"{index + 1}. {Text.Escape(score.Key)} ({score.Value})";
                return score.Key == Clicker.HeroName ? $"<color=#F2C27A>{line}</color>" : line;
            }));
        leaderboardContGo.Appear();
    }

    public void CloseLeaderboard_Click()
    {
        AudioManager.Click();
        leaderboardContGo.Vanish();
    }
}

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
