using Pell2;

namespace MinigameClicker;

/// <summary>How far the heroes of this computer have sent their companions, whoever plays at it.</summary>
public class LeaderboardPanel : Component
{
    const int MostLines = 30;

    public Fader leaderboardContGo;
    public Text leaderboardText;

    public void OpenLeaderboard_Click()
    {
        AudioManager.Click();
        GameManager road = GameManager.instance!;
        leaderboardText.text = road.heroLevels.Count == 0 ? Texts.Get("Minigame/SCORES_NONE") : string.Join('\n',
            road.heroLevels.OrderByDescending(score => score.Value).Take(MostLines).Select((score, place) =>
            {
                string line = $"{place + 1}. {Text.Escape(score.Key)} ({score.Value})";
                return score.Key == road.HeroName ? $"<color=#F2C27A>{line}</color>" : line;
            }));
        leaderboardContGo.Appear();
    }

    public void CloseLeaderboard_Click()
    {
        AudioManager.Click();
        leaderboardContGo.Vanish();
    }
}

// What is written on it.
public partial class GameManager
{
    string? heroName;

    /// <summary>The highest level of each hero, also of earlier lives.</summary>
    [Saved] public Dictionary<string, int> heroLevels = [];

    /// <summary>Whoever sent the companions. Without a party it's they who are on the board.</summary>
    public string HeroName => heroName ??=
        Pell2.SaveManager.Look(Pell2.SaveManager.GetSaveProfiles().selectedProfileNumber)?.player1Data?.name is { Length: > 0 } name ? name : companions[0].companionName;

    void SendLeaderboardScores()
    {
        if (!OnlineServicesManager.instance.bannedPlayersFromMinigame.Split(';').Contains(HeroName))
            heroLevels[HeroName] = Math.Max(currentLevel, heroLevels.GetValueOrDefault(HeroName));
    }
}
