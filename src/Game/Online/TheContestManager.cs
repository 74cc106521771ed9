using System.Globalization;

namespace Pell2;

/// <summary>
/// The contest: the player who has collected the most items by the end of the season wins. Participants find these items after won fights.
/// </summary>
public class TheContestManager : Component
{
    public class TheContestData
    {
        /// <summary>The contest to which this data belongs. The data stays until the player joins the next one.</summary>
        public int contestId;
        public DateTime contestStartedByPlayerAt;
        public int itemCollectedAmount;
    }

    enum Status { NotStarted, Running, Over }

    public static readonly int[] ItemIds = [80101, 80102, 80103, 80105];

    /// <summary>Number of items at which the picture of the jar is full.</summary>
    const float FullJar = 60;
    const int MaxLines = 100;

    static readonly TimeSpan timeBetweenReads = TimeSpan.FromSeconds(10), timeBetweenWrites = TimeSpan.FromSeconds(60);

    public static TheContestManager? instance;

    public Fader theContestWindowGo, rulePopupGo;
    public Text contestStatusText, introText, contestEndText, contestCurrentCalculatedScoreText, leaderboardText, yourRankText, rulePopupText;
    public GameObject contestEndContainerGo, contestCurrentCalculatedScoreContainerGo, rulesButtonGo, othersButtonGo, candleGo;
    public Picture jarMarblesImage;
    public Button joinContestButton;

    double lastTick;
    DateTime lastRefreshDateTime, lastEventTriggerDateTime;
    Task<string?>? leaderboardRequest;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    // ---- State of the contest ----

    static OnlineServicesManager Calendar => OnlineServicesManager.instance;
    static OnlineSettings Settings => OnlineSettings.Current;

    static int ContestId => Calendar.contestId > 0 ? Calendar.contestId : Calendar.seasonId;

    static TheContestData Data => Game.theContestData;
    static bool HasJoined => Data.contestStartedByPlayerAt != default;
    static bool IsContestOpen => Calendar.ContestEndDateTime > Clock.UtcNow;

    /// <summary>A contest joined while the system clock was ahead has a higher id than the current one. It counts as running.</summary>
    static Status GetContestStatus() =>
        !IsContestOpen || HasJoined && Data.contestId < ContestId ? Status.Over : HasJoined ? Status.Running : Status.NotStarted;

    public static bool IsRunning => GetContestStatus() == Status.Running;

    public void JoinContest_Click()
    {
        AudioManager2.UiCommonClick3();
        Game.theContestData = new() { contestId = ContestId, contestStartedByPlayerAt = Clock.UtcNow };
        UpdateWindow();
        RefreshLeaderboard();
    }

    /// <summary>Called for items from fights only, so that items that were sold, stored or thrown away don't count twice.</summary>
    public void ItemPickedUp(IEnumerable<Item> items)
    {
        int found = IsRunning ? items.Count(item => ItemIds.Contains(item.id)) : 0;
        if (found == 0)
            return;
        Data.itemCollectedAmount += found;
        if (lastEventTriggerDateTime + timeBetweenWrites > Clock.LocalNow && lastEventTriggerDateTime <= Clock.LocalNow)
            return;
        lastEventTriggerDateTime = Clock.LocalNow;
        SendScore();
    }

    // ---- The window ----

    public void OpenWindowButtonClick()
    {
        AudioManager2.UiCommonClick();
        rulePopupText.text = Texts.Get("Dynamic/ContestRulesDescriptionWinterEvent");
        othersButtonGo.SetActive(Settings.Chat != "");
        UpdateWindow();
        if (HasJoined)
            RefreshLeaderboard();
        else
            (leaderboardText.text, yourRankText.text) = ("", "");
        theContestWindowGo.Appear();
    }

    public void CloseWindowButtonClick()
    {
        AudioManager2.UiCommonClick();
        theContestWindowGo.Vanish();
    }

    public void OpenRulePopupButtonClick()
    {
        AudioManager2.UiCommonClick();
        rulePopupGo.Appear();
    }

    public void CloseRulePopupButtonClick()
    {
        AudioManager2.UiCommonClick();
        rulePopupGo.Vanish();
    }

    public void OpenDiscordButtonClick()
    {
        AnalyticsManager.CustomEvent("OpenDiscordUrlFromContest");
        Device.OpenLink(Settings.Chat);
    }

    protected override void OnFrame()
    {
        if (leaderboardRequest is { IsCompleted: true })
        {
            Show(leaderboardRequest.Result);
            leaderboardRequest = null;
        }
        if (!theContestWindowGo.gameObject.activeSelf || GameTime.unscaledNow < lastTick + 1)
            return;
        lastTick = GameTime.unscaledNow;
        UpdateWindow();
    }

    void UpdateWindow()
    {
        Status status = GetContestStatus();
        bool canJoin = status != Status.Running && IsContestOpen;
        introText.text = Texts.Get("Dynamic/TheContestIntro") + (canJoin && Settings.contestBoard != "" ? " " + Texts.Get("UI/CONTEST_PUBLIC") : "");
        contestStatusText.text = Texts.Get(status switch
        {
            Status.Running => "Dynamic/ContestIsRunning",
            Status.Over    => "Dynamic/ContestIsOver",
            _              => "Dynamic/ContestNotStartedYet",
        });
        contestEndText.text = GetRemainingTime();
        contestEndContainerGo.SetActive(status == Status.Running);
        contestCurrentCalculatedScoreText.text = Texts.Get("UI/CONTEST_FOUND", Data.itemCollectedAmount);
        contestCurrentCalculatedScoreContainerGo.SetActive(HasJoined);
        jarMarblesImage.fill = Data.itemCollectedAmount / FullJar;
        candleGo.SetActive(status == Status.Running);
        joinContestButton.gameObject.SetActive(canJoin);
    }

    /// <summary>Days, hours, minutes and seconds.</summary>
    static string GetRemainingTime()
    {
        TimeSpan remaining = Calendar.ContestEndDateTime - Clock.UtcNow;
        return remaining <= TimeSpan.Zero ? "00:00:00:00" : remaining.ToString(@"dd\:hh\:mm\:ss", CultureInfo.InvariantCulture);
    }

    // ---- The leaderboard ----

    void RefreshLeaderboard()
    {
        if (Settings.contestBoard == "")
        {
            var ownScore = new Score(Name, Data.itemCollectedAmount);
            Show(Score.Sort(GetLocalScores(), ownScore), ownScore);
            return;
        }
        if (lastRefreshDateTime + timeBetweenReads >= Clock.LocalNow && lastRefreshDateTime <= Clock.LocalNow)
            return;
        (leaderboardText.text, yourRankText.text) = (Texts.Get("UI/Loading..."), "");
        lastRefreshDateTime = Clock.LocalNow;
        leaderboardRequest = Web.Get($"{Settings.contestBoard}{Settings.contestReadCode}/pipe");
        SendScore();
    }

    /// <summary>
    /// Sends the hero's name, the number of items and, to tell equal names apart, part of the device id. Only with a public leaderboard.
    /// </summary>
    void SendScore()
    {
        if (Settings.contestBoard != "" && IsRunning && !GameManager.IsGodModeActive)
            _ = Web.Get(
                $"{Settings.contestBoard}{Settings.contestWriteCode}/add/{Uri.EscapeDataString(Name)}/{Data.itemCollectedAmount}/0/{Device.Id[..5]}");
    }

    static string Name => Party.player1.name;

    /// <summary>Scores of the other profiles on this computer, used without a public leaderboard.</summary>
    static IEnumerable<Score> GetLocalScores()
    {
        int ownProfile = SaveManager.GetSaveProfiles().selectedProfileNumber;
        return from profile in new[] { 1, 2, 3 }
               where profile != ownProfile
               let save = SaveManager.Preview(profile)
               where save?.theContestData.contestId == Data.contestId && save.theContestData.itemCollectedAmount > 0
               select new Score(save.player1Data!.name ?? "", save.theContestData.itemCollectedAmount);
    }

    void Show(string? reply)
    {
        if (reply == null || Score.IsError(reply))
        {
            lastRefreshDateTime = default;
            leaderboardText.text = "";
            if (theContestWindowGo.gameObject.activeSelf)   // otherwise the window has been closed
                Gui.ShowOverlayInfoWithBg(
                    Texts.Get("Dynamic/Not available, please try again later and make sure you are connected to the internet."));
            return;
        }
        List<Score> scores = Score.Read(reply);
        Show(scores, scores.Find(score => score.PlayerName == Name));
    }

    /// <summary>The player's own line is highlighted.</summary>
    void Show(List<Score> scores, Score? ownScore)
    {
        int ownIndex = ownScore == null ? -1 : scores.IndexOf(ownScore);
        leaderboardText.text = scores.Count == 0
            ? Texts.Get("Dynamic/ContestNoEntriesYet")
            : string.Join('\n', scores.Take(MaxLines).Select((score, index) =>
            {
                string line = $"{index + 1}. {Text.Escape(score.PlayerName)} ({Texts.Amount(score.Amount)})";
                return index == ownIndex ? $"<color=#F2C27A>{line}</color>" : line;
            }));
        yourRankText.text = Texts.Get("Dynamic/TheContestYourRank")
            + (ownIndex < 0 ? " n/a" : $" {ownIndex + 1}. ({Texts.Amount(scores[ownIndex].Amount)})");
    }
}

/// <summary>An entry of the contest's leaderboard.</summary>
public sealed record Score(string PlayerName, int Amount)
{
    /// <summary>Highest score first.</summary>
    public static List<Score> Sort(IEnumerable<Score> others, params Score[] ownScores) =>
        [.. others.Concat(ownScores).OrderByDescending(score => score.Amount)];

    /// <summary>Reads an entry from each line: name, amount and unused fields, separated by "|".</summary>
    public static List<Score> Read(string reply) => Sort(
        from line in reply.Split('\n', StringSplitOptions.RemoveEmptyEntries)
        let fields = line.Split('|')
        select new Score(fields[0],
            int.TryParse(fields.ElementAtOrDefault(1), NumberStyles.Integer, CultureInfo.InvariantCulture, out int amount) ? amount : 0));

    public static bool IsError(string reply) => reply is "The service is unavailable."
        || reply.Contains("<html ") || reply.Contains("<html>") || reply.Contains("<HTML>") || reply.Contains("ERROR SAME REQUEST WITHIN A SECOND");
}

/// <summary>The podium in the world that opens the contest.</summary>
public class TheContestWorldItem : Component, ITapRange
{
    public float TapRange => 7;

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this))
            TheContestManager.instance!.OpenWindowButtonClick();
    }
}
