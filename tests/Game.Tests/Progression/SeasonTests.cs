namespace Game.Tests;

public class SeasonTests
{
    EmptyDataFolder folder;
    TestGame game;
    DateTime now;
    Func<DateTime> clockBefore;

    static GameManager Game => GameManager.instance!;
    static Season Season => Game.season;

    [SetUp]
    public void UnlockTheSeasons()
    {
        (folder, clockBefore) = (new(), Clock.utcNow);
        game = TestGame.InCorridor("");
        now = new(2026, 12, 10, 12, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => now;
        Game.isSeasonUnlocked = true;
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
        Bag.inventory.numberOfSlots = 0;
        Assert.That(Season.ClaimReward(second, 1, 0), Is.False);
        Bag.inventory.numberOfSlots = 25;
        Assert.That((Season.ClaimReward(second, 1, 0), Season.ClaimReward(second, 1, 0), Season.ClaimReward(second, 2, 0)),
            Is.EqualTo((true, false, false)),
            "Rewards in the lower row need the season pass.");
        Assert.That(Bag.inventory.GetItemCount(1006), Is.EqualTo(20));
    }

    [Test]
    public void EnterClaimsOneRankAfterAnotherHoweverQuicklyItIsPressed()
    {
        Season.AddToken(1870);
        SeasonsManagerUi.instance!.OpenPanel();
        game.Settle();
        for (int press = 0; press < 5; press++)
            game.Key("Enter");
        Assert.That(SeasonTable.Elements.Count(rank => Season.IsClaimed(rank, 1, 0)), Is.EqualTo(5));
    }

    [Test]
    public void SeasonPassOpensTheLowerRow()
    {
        Season.AddToken(60);
        IAPManager.instance!.BuySeasonsTier2();
        game.Settle();
        game.Tap("questionYesButton");
        game.Expect("You have the season pass.");
        Assert.That(Season.ClaimReward(SeasonTable.Elements[1], 2, 0));
    }

    [Test]
    public void NewSeasonResetsTheProgressAndAnOldOneNeverReturns()
    {
        Season.AddToken(70);
        Season.ClaimReward(SeasonTable.Elements[0], 1, 0);
        int first = Game.seasonsData.seasonId;
        now = now.AddDays(28);
        Season.AddToken(10);
        Assert.That(Game.seasonsData.seasonTokens, Is.EqualTo(70), "Tokens must not count after the end of the season.");

        Assert.That(Season.CheckForNewSeason());
        Assert.That((Game.seasonsData.seasonId, Game.seasonsData.seasonTokens, Season.GetAllTimeRank()), Is.EqualTo((first + 1, 0, 2)));
        Assert.That(Season.IsClaimed(SeasonTable.Elements[0], 1, 0), Is.False);
        Assert.That((Bag.inventory.goldAmount, Game.gemAmount, Bag.inventory.GetItemCount(1006)),
            Is.EqualTo((200, 5, 20)), "Unclaimed rewards of the old season must be given to the party.");
        now = now.AddDays(-28);
        Assert.That((Season.CheckForNewSeason(), Game.seasonsData.seasonId), Is.EqualTo((false, first + 1)));
    }

    [Test]
    public void WrongClockDoesNotDelayTheNextSeason()
    {
        DateTime today = now;
        now = today.AddYears(20);
        Season.CheckForNewSeason();
        int wrongSeasonId = Game.seasonsData.seasonId;
        now = today;
        Assert.That(Season.CheckForNewSeason(), Is.False);
        now = today.AddDays(28);

        Assert.That((Season.IsCurrentSeasonEnded(), Season.CheckForNewSeason(), Game.seasonsData.seasonId),
            Is.EqualTo((true, true, wrongSeasonId + 1)));
        Assert.That(Game.seasonsData.endsAt, Is.InRange(now, now.AddDays(28)));
    }

    [Test]
    public void ResultOfAContestIsKeptUntilThePlayerJoinsTheNextOne()
    {
        TheContestManager contest = TheContestManager.instance!;
        string ShowContest()
        {
            contest.OpenWindowButtonClick();
            return $"{contest.contestStatusText.text} {contest.yourRankText.text} {contest.joinContestButton.gameObject.activeSelf}";
        }
        contest.OpenWindowButtonClick();
        Assert.That((contest.contestStatusText.text, contest.contestEndContainerGo.activeSelf), Is.EqualTo(("You haven't joined the contest yet.", false)),
            "The contest must not run before the player joins it.");
        contest.JoinContest_Click();
        Assert.That(contest.contestEndContainerGo.activeSelf);
        contest.ItemPickedUp([ItemManager.Catalogue.GetItemById(80101)!]);

        now = now.AddDays(28);
        Assert.That((ShowContest(), TheContestManager.IsRunning), Is.EqualTo(("The contest is over. Your rank: 1. (1) True", false)));
        now = now.AddDays(-28);
        Assert.That(ShowContest(), Is.EqualTo("The contest is running. Your rank: 1. (1) False"),
            "The contest must run again after a wrong clock was corrected.");
        now = now.AddDays(28);
        contest.JoinContest_Click();
        Assert.That(ShowContest(), Is.EqualTo("The contest is running. Your rank: 1. (0) False"));
    }

    [Test]
    public void MissionsCannotBeClaimedAfterTheLastRank()
    {
        Mission mission = Game.missionManager.GetSeasonMissions()[0];
        mission.amount = mission.goalAmount;
        Assert.That(Game.missionManager.GetAllClaimableMissionsCount(), Is.EqualTo(1));
        Season.AddToken(1870);
        Game.missionManager.ClaimReward(mission);
        Assert.That((mission.isClaimed, Game.missionManager.GetAllClaimableMissionsCount()), Is.EqualTo((false, 0)));
    }

    [Test]
    public void OpenMissionsCannotBeClaimedOrReplacedAfterTheEndOfTheSeason()
    {
        Game.missionManager.GetSeasonMissions()[0].amount = 99;
        MissionsManagerUi page = MissionsManagerUi.instance!;
        page.OpenSeasonQuestPanel_Click();
        bool CanClaim() => page.missionsScroller.gameObject.GetAllBelow<MissionElementUi>().Any(mission => mission.claimButton.isPressable);
        Assert.That((CanClaim(), page.seasonQuestPanelNewQuestsButtonGo.activeSelf), Is.EqualTo((true, true)));

        now = now.AddDays(28);
        game.Wait(1.1f);
        Assert.That((CanClaim(), page.seasonQuestPanelNewQuestsButtonGo.activeSelf), Is.EqualTo((false, false)));
    }

    [Test]
    public void ClaimableMissionsShowABadgeUntilThePanelIsOpened()
    {
        Game.missionManager.GetSeasonMissions()[0].amount = 99;
        MenuManagerUi menu = MenuManagerUi.instance!;
        menu.LoadDataFromSave(new() { iSeasonsNotificationNeeded = true });
        Assert.That(menu.menuNews.activeSelf);

        SeasonsManagerUi.instance!.OpenPanel();
        Assert.That((menu.menuNews.activeSelf, SeasonsManagerUi.instance.questButtonMissionClaimableIconGo.activeSelf), Is.EqualTo((false, true)));
    }

    /// <summary>Scrolling removes the token from the list while it is held.</summary>
    [Test]
    public void DescriptionOfATokenClosesWithTheReleaseAfterScrolling()
    {
        MissionsManagerUi.instance!.OpenSeasonQuestPanel_Click();
        game.Settle();
        World.FindFirst<MissionElementRewardImage>()!.gameObject.name = "token";
        game.Press("token");
        for (int notch = 0; notch < 5; notch++)
            Input.Send(InputEvent.Scroll(-1));
        game.Settle();
        Assert.That(Gui.itemInfoPopupInventory.gameObject.isActive);
        game.Release();
        Assert.That(Gui.itemInfoPopupInventory.gameObject.isActive, Is.False);
    }

    /// <summary>All heroes share the missions, but a new hero doesn't get those of last week.</summary>
    [Test]
    public void NewHeroGetsNewMissions()
    {
        var game = TestGame.In("mainMenu");
        Clock.utcNow = () => now;
        game.BeginWithoutTutorial();
        TutorialManager.ShowSeasonsUnlocked();
        SaveManager.SavePell2();
        Game.ExitToMainMenu();
        game.Settle();
        now = now.AddDays(7);
        game.BeginWithoutTutorial("Tam");

        Assert.That(Game.missionsData.seasonMissionsCreatedAt, Is.EqualTo(now));
    }

    [Test]
    public void MissionsCountWhatThePartyDoes()
    {
        MissionManager missions = Game.missionManager;
        Mission GetMission(Mission.MissionType type) => missions.GetSeasonMissions().First(mission => mission.missionType == type);
        Assert.That(missions.GetSeasonMissions(), Has.Count.EqualTo(9));
        Assert.That(GetMission(Mission.MissionType.DEAL_DAMAGE).goalAmount, Is.InRange(100, 500));

        GameEvents.Raise(new EnemyKilled(EnemyRace.Cultist, EnemyClass.CultistFire));
        GameEvents.Raise(new Gathered(ItemProjectileManager.Rock));
        Assert.That((GetMission(Mission.MissionType.KILL_ANY_ENEMY).amount, GetMission(Mission.MissionType.COLLECTIBLES_X_TIMES).amount),
            Is.EqualTo((1, 0)));

        Mission killMission = GetMission(Mission.MissionType.KILL_RACE);
        missions.ClaimReward(killMission);
        Assert.That(Game.seasonsData.seasonTokens, Is.Zero, "A mission must not be rewarded before it is completed.");
        for (int i = 0; i < 5; i++)
            GameEvents.Raise(new EnemyKilled(EnemyRace.Cultist, EnemyClass.CultistFire));
        missions.ClaimReward(killMission);
        missions.ClaimReward(killMission);
        Assert.That(Game.seasonsData.seasonTokens, Is.EqualTo(10));

        GetMission(Mission.MissionType.KILL_ANY_ENEMY).amount = 99;
        now = now.AddHours(19);
        Assert.That(missions.GetSeasonMissions(), Does.Not.Contain(killMission));
        Assert.That(Game.seasonsData.seasonTokens, Is.EqualTo(20), "Completed missions must be rewarded when new ones replace them.");
    }
}
