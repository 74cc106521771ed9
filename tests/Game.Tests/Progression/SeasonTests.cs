namespace Game.Tests;

public class SeasonTests
{
    EmptyDataFolder folder;
    DateTime now;
    Func<DateTime> clockBefore;

    static GameManager Running => GameManager.instance!;
    static Season Season => Running.season;

    [SetUp]
    public void UnlockTheSeasons()
    {
        (folder, clockBefore) = (new(), Clock.utcNow);
        TestGame.InCorridor("");
        now = new(2026, 12, 10, 12, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => now;
        Running.isSeasonUnlocked = true;
        Season.CheckForNewSeason();
    }

    [TearDown]
    public void CleanUp()
    {
        Clock.utcNow = clockBefore;
        folder.Dispose();
    }

    [TestCase(19, 0)]
    [TestCase(20, 1)]
    [TestCase(59, 1)]
    [TestCase(60, 2)]
    [TestCase(1869, 13)]
    [TestCase(1870, 14)]
    public void TokensDetermineTheRankOfTheSeason(int tokens, int rank)
    {
        int reached = 0;
        Season.RankReached += newRank => reached = newRank;
        Season.AddToken(tokens);
        Season.AddToken(0);
        Assert.That((Season.GetCurrentRank(), reached), Is.EqualTo((rank, rank)));
    }

    [Test]
    public void RewardIsGivenOnceAndOnlyIfTheBagHasRoom()
    {
        Season.AddToken(60);
        SeasonsElement second = SeasonTable.Elements[1];
        Running.inventoryManager.inventory.numberOfSlots = 0;
        Assert.That(Season.ClaimReward(second, 1, 0), Is.False);
        Running.inventoryManager.inventory.numberOfSlots = 25;
        Assert.That((Season.ClaimReward(second, 1, 0), Season.ClaimReward(second, 1, 0), Season.ClaimReward(second, 2, 0)),
            Is.EqualTo((true, false, false)),
            "Rewards in the lower row need the season pass.");
        Assert.That(Running.inventoryManager.inventory.GetItemCount(1006), Is.EqualTo(20));
    }

    [Test]
    public void NewSeasonResetsTheProgressAndAnOldOneNeverReturns()
    {
        Season.AddToken(70);
        Season.ClaimReward(SeasonTable.Elements[0], 1, 0);
        int first = Running.seasonsData.seasonId;
        now = now.AddDays(28);
        Season.AddToken(10);
        Assert.That(Running.seasonsData.seasonTokens, Is.EqualTo(70), "Tokens must not count after the end of the season.");

        Assert.That(Season.CheckForNewSeason());
        Assert.That((Running.seasonsData.seasonId, Running.seasonsData.seasonTokens, Season.GetAllTimeRank()), Is.EqualTo((first + 1, 0, 2)));
        Assert.That(Season.IsClaimed(SeasonTable.Elements[0], 1, 0), Is.False);
        Assert.That((Running.inventoryManager.inventory.goldAmount, Running.gemAmount, Running.inventoryManager.inventory.GetItemCount(1006)),
            Is.EqualTo((200, 5, 20)), "Unclaimed rewards of the old season must be given to the party.");
        now = now.AddDays(-28);
        Assert.That((Season.CheckForNewSeason(), Running.seasonsData.seasonId), Is.EqualTo((false, first + 1)));
    }

    [Test]
    public void WrongClockDoesNotDelayTheNextSeason()
    {
        DateTime today = now;
        now = today.AddYears(20);
        Season.CheckForNewSeason();
        int far = Running.seasonsData.seasonId;
        now = today;
        Assert.That(Season.CheckForNewSeason(), Is.False);
        now = today.AddDays(28);

        Assert.That((Season.IsCurrentSeasonEnded(), Season.CheckForNewSeason(), Running.seasonsData.seasonId), Is.EqualTo((true, true, far + 1)));
        Assert.That(Running.seasonsData.endsAt, Is.InRange(now, now.AddDays(28)));
    }

    [Test]
    public void ResultOfAContestIsKeptUntilThePlayerJoinsTheNextOne()
    {
        TheContestManager contest = TheContestManager.instance!;
        string Slate()
        {
            contest.OpenWindowButtonClick();
            return $"{contest.contestStatusText.text} {contest.yourRankText.text} {contest.joinContestButton.gameObject.activeSelf}";
        }
        contest.OpenWindowButtonClick();
        Assert.That((contest.contestStatusText.text, contest.contestEndContainerGo.activeSelf), Is.EqualTo(("The candle isn't lit yet.", false)),
            "The contest must not run before the player joins it.");
        contest.JoinContest_Click();
        Assert.That(contest.contestEndContainerGo.activeSelf);
        contest.ItemPickedUp([ItemManager.Catalogue.GetItemById(80101)!]);

        now = now.AddDays(28);
        Assert.That((Slate(), TheContestManager.IsRunning), Is.EqualTo(("The candle is out. Your place: 1. (1) True", false)));
        now = now.AddDays(-28);
        Assert.That(Slate(), Is.EqualTo("The candle is burning. Your place: 1. (1) False"),
            "The contest must run again after a wrong clock was corrected.");
        now = now.AddDays(28);
        contest.JoinContest_Click();
        Assert.That(Slate(), Is.EqualTo("The candle is burning. Your place: 1. (0) False"));
    }

    [Test]
    public void MissionsCannotBeClaimedAfterTheLastRank()
    {
        Mission notice = Running.missionManager.GetSeasonMissions()[0];
        notice.amount = notice.goalAmount;
        Assert.That(Running.missionManager.GetAllClaimableMissionsCount(), Is.EqualTo(1));
        Season.AddToken(1870);
        Running.missionManager.ClaimReward(notice);
        Assert.That((notice.isClaimed, Running.missionManager.GetAllClaimableMissionsCount()), Is.EqualTo((false, 0)));
    }

    [Test]
    public void ClaimableMissionsShowABadgeUntilThePanelIsOpened()
    {
        Running.missionManager.GetSeasonMissions()[0].amount = 99;
        MenuManagerUi menu = MenuManagerUi.instance!;
        menu.LoadDataFromSave(new() { iSeasonsNotificationNeeded = true });
        Assert.That(menu.menuNews.activeSelf);

        SeasonsManagerUi.instance!.OpenPanel();
        Assert.That((menu.menuNews.activeSelf, SeasonsManagerUi.instance.questButtonMissionClaimableIconGo.activeSelf), Is.EqualTo((false, true)));
    }

    /// <summary>All heroes share the missions, but a new hero doesn't get those of last week.</summary>
    [Test]
    public void NewHeroGetsNewMissions()
    {
        var game = TestGame.In("mainMenu");
        Clock.utcNow = () => now;
        game.BeginInChapel();
        TutorialManager.ShowSeasonsUnlocked();
        SaveManager.SavePell2();
        Running.ExitToMainMenu();
        game.Settle();
        now = now.AddDays(7);
        game.BeginInChapel("Tam");

        Assert.That(Running.missionsData.seasonMissionsCreatedAt, Is.EqualTo(now));
    }

    [Test]
    public void MissionsCountWhatThePartyDoes()
    {
        MissionManager missions = Running.missionManager;
        Mission Of(Mission.MissionType type) => missions.GetSeasonMissions().First(mission => mission.missionType == type);
        Assert.That(missions.GetSeasonMissions(), Has.Count.EqualTo(9));
        Assert.That(Of(Mission.MissionType.DEAL_DAMAGE).goalAmount, Is.InRange(100, 500));

        GameEvents.Raise(new EnemyKilled(EnemyRace.Cultist, EnemyClass.CultistFire));
        GameEvents.Raise(new Gathered(ItemProjectileManager.Rock));
        Assert.That((Of(Mission.MissionType.KILL_ANY_ENEMY).amount, Of(Mission.MissionType.COLLECTIBLES_X_TIMES).amount), Is.EqualTo((1, 0)));

        Mission hunt = Of(Mission.MissionType.KILL_RACE);
        missions.ClaimReward(hunt);
        Assert.That(Running.seasonsData.seasonTokens, Is.Zero, "A mission must not be rewarded before it is completed.");
        for (int i = 0; i < 5; i++)
            GameEvents.Raise(new EnemyKilled(EnemyRace.Cultist, EnemyClass.CultistFire));
        missions.ClaimReward(hunt);
        missions.ClaimReward(hunt);
        Assert.That(Running.seasonsData.seasonTokens, Is.EqualTo(10));

        Of(Mission.MissionType.KILL_ANY_ENEMY).amount = 99;
        now = now.AddHours(19);
        Assert.That(missions.GetSeasonMissions(), Does.Not.Contain(hunt));
        Assert.That(Running.seasonsData.seasonTokens, Is.EqualTo(20), "Completed missions must be rewarded when new ones replace them.");
    }
}
