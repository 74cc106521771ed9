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
