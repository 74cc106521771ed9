namespace Pell2;

/// <summary>Page of the season: missions, the next rank, and the time until there are new missions.</summary>
public class MissionsManagerUi : Component
{
    public static MissionsManagerUi? instance;

    public Fader seasonQuestPanelGo;
    public RecyclingList missionsScroller;
    public Text missionsRemainingTimeTextSeason, seasonQuestPanelGemsText, seasonQuestPanelNewQuestsPriceText,
        currentRankAtQuestsText, rankTargetAtQuestsText, tokensToTargetText;
    public Bar globalProgressBarAtQuestsImage;
    public GameObject seasonQuestPanelNewQuestsButtonGo, rewardsAheadCont;
    public Template SeasonRewardAhead;

    Mission[] shown = [];
    double lastUpdate;

    static MissionManager Missions => Game.missionManager;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        Missions.Changed += UpdateAllVisibleMissionUis;
        Game.season.Changed += UpdateAllVisibleMissionUis;
        Bag.Changed += ShowGems;
    }

    public void OpenSeasonQuestPanel_Click()
    {
        AudioManager2.UiCommonClick();
        SeasonsManagerUi.instance!.seasonsPanelGo.Vanish();
        FillMissionElements();
        seasonQuestPanelGo.Appear();
    }

    public void CloseSeasonQuestPanel_Click()
    {
        AudioManager2.UiCommonClick();
        seasonQuestPanelGo.Vanish();
    }

    /// <summary>Sorts missions by progress, claimed ones last. The order stays until the page is opened again.</summary>
    void FillMissionElements()
    {
        shown = [.. Missions.GetSeasonMissions().OrderByDescending(mission => mission.GetProgressForOrdering())];
        missionsScroller.Load(shown.Length, (cell, index) =>
            cell.Get<MissionElementUi>()!.SetData(shown[index], index, isNext: shown[index] == Array.Find(shown, Missions.IsClaimable)));
        UpdateQuestsPanelUi();
    }

    void UpdateAllVisibleMissionUis()
    {
        MenuManagerUi.instance?.SetSeasonNews(Missions.GetAllClaimableMissionsCount() > 0);
        if (seasonQuestPanelGo.gameObject.activeSelf)
            UpdateQuestsPanelUi();
    }

    void UpdateQuestsPanelUi()
    {
        Season season = Game.season;
        SeasonsElement target = season.GetCurrentTargetElement();
        int tokens = season.GetCurrentTargetTokenAmount();
        seasonQuestPanelNewQuestsPriceText.text = $"{MissionManager.NewSeasonQuestsCost}";
        ShowGems();
        currentRankAtQuestsText.text = $"{season.GetCurrentRank()}";
        rankTargetAtQuestsText.text = $"{target.RankId}";
        globalProgressBarAtQuestsImage.SetImmediately(season.IsMaxRankReached() ? 1 : tokens / (float)target.RequiredTokens);
        tokensToTargetText.text = season.IsMaxRankReached() ? Texts.Get("UI/SEASON_ROAD_END")
            : Texts.Get("UI/SEASON_BOARD_TOKENS_X", target.RequiredTokens - tokens);
        rewardsAheadCont.RemoveChildren();
        foreach (SeasonsReward reward in target.Tier1Rewards)
            SeasonRewardAhead.Copy<SideQuestItemRewardUi>(rewardsAheadCont).Init(reward.GetItem(), reward.Amount);
        UpdateTimeAndButtons();
    }

    void ShowGems() => seasonQuestPanelGemsText.text = Texts.Amount(Game.gemAmount);

    void UpdateMissionsRemainingTimeText() => missionsRemainingTimeTextSeason.text = !Game.season.IsAbleToCollectTokens() ? ""
        : Texts.Get("UI/SEASON_NEW_QUESTS_IN", $"\n<size=+24>{Missions.GetRemainingTimeString()}</size>");

    /// <summary>Called every second, because the season may end while the page is open.</summary>
    void UpdateTimeAndButtons()
    {
        UpdateMissionsRemainingTimeText();
        seasonQuestPanelNewQuestsButtonGo.SetActive(Missions.CanRequestNewQuests() && Game.season.IsAbleToCollectTokens());
        missionsScroller.Refresh();
    }

    protected override void OnFrame()
    {
        if (!seasonQuestPanelGo.gameObject.activeSelf || GameTime.unscaledNow < lastUpdate + 1)
            return;
        lastUpdate = GameTime.unscaledNow;
        if (Missions.IsSeasonMissionsExpired())
            FillMissionElements();
        UpdateTimeAndButtons();
    }

    public void GetNewSeasonQuestsButton_Click()
    {
        AudioManager2.UiCommonClick2();
        if (Missions.BuyNewQuests())
            FillMissionElements();
        else
            Gui.OpenNotEnoughGemsPopup(MissionManager.NewSeasonQuestsCost);
    }
}

public class MissionElementUi : Component
{
    static readonly Dictionary<Mission.MissionType, string> signs = new()
    {
        [Mission.MissionType.KILL_ANY_ENEMY]            = "Signs/fightLog",
        [Mission.MissionType.COMPLETE_TRIALS_X_TIMES]   = "Signs/trials",
        [Mission.MissionType.DEAL_DAMAGE]               = "Signs/emptyWeapon",
        [Mission.MissionType.UPGRADE_EQUIPMENT_X_TIMES] = "Signs/forge",
        [Mission.MissionType.GOLD_COLLECTED]            = "Signs/gold",
        [Mission.MissionType.COLLECTIBLES_X_TIMES]      = "Signs/found",
    };

    const int MaxShift = 12;

    public Widget paper;
    public Picture wantedImage;
    public Text missionText, goalAmountText, reward1amountText;
    public Bar progressBarImage;
    public Button claimButton;
    public GameObject claimedGo;

    Mission mission;

    protected override void OnCreated() => claimButton.click = ClaimRewardClick;

    /// <param name="index">Position from the top of the page.</param>
    /// <param name="isNext">Highlights the button.</param>
    public void SetData(Mission newMission, int index, bool isNext)
    {
        mission = newMission;
        paper.position = new(index * 7 % MaxShift, 0);   // irregular, like paper pinned by hand
        bool isWanted = mission.missionType == Mission.MissionType.KILL_RACE;
        wantedImage.sprite = isWanted ? $"Portraits/{EnemyTemplates.FirstOf(mission.enemyRace)}" : signs[mission.missionType];
        wantedImage.tint = isWanted ? Colour.White : Colour.Parse("6A3A1C");
        missionText.text = mission.GetLocalizedName();
        goalAmountText.text = $"{Texts.Amount(Math.Min(mission.amount, mission.goalAmount))}/{Texts.Amount(mission.goalAmount)}";
        progressBarImage.SetImmediately(Math.Min(1, mission.amount / (float)mission.goalAmount));
        reward1amountText.text = Texts.Amount(mission.rewards[0].rewardAmount);
        claimButton.gameObject.SetActive(!mission.isClaimed);
        claimButton.gameObject.name = $"Take {index + 1}";   // a play script can tap it
        claimButton.isBright = isNext;
        claimButton.isPressable = Game.missionManager.IsClaimable(mission);
        claimedGo.SetActive(mission.isClaimed);
    }

    void ClaimRewardClick()
    {
        AudioManager2.UiCommonClick();
        Game.missionManager.ClaimReward(mission);
    }
}

/// <summary>The token on a mission. Its description is shown while it is pressed.</summary>
public class MissionElementRewardImage : Component, IPressable
{
    public void PointerDown(Vector2 point)
    {
        Gui.HideItemInfo();
        Gui.ShowItemInfo(ItemManager.Catalogue.GetItemById(RewardItems.SeasonToken)!,
            Get<Widget>()!.ToScreen(Vector2.One), ItemInfoPopupUi.ClickSource.MissionReward, 0);
    }

    public void PointerUp(Vector2 point) => Gui.HideItemInfo();
}
