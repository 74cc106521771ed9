namespace Pell2;

/// <summary>The panel of a season: its ranks as milestones of a road, their rewards, and the party on its way.</summary>
public class SeasonsManagerUi : Component
{
    /// <summary><c>StartSpace</c> is the space before the first milestone, for a party that hasn't reached it yet.</summary>
    const float ColumnWidth = 300, StartSpace = 150, SecondsBetweenUpdates = 0.5f;

    public static SeasonsManagerUi? instance;

    public Fader seasonsPanelGo, newSeasonStartedPopupGo;
    public Text seasonNameText, remainingTimeText, currentRankText, rankTargetText, seasonTokemAmountText, newSeasonStartedPopupText, seasonPassText;
    public Bar globalProgressBarImage;
    public GameObject globalProgressContGo, globalProgressReachedContGo, tier2LockedCont, seasonQuestsButtonGo, questButtonMissionClaimableIconGo;
    public ScrollArea elementsScrollRect;
    public GameObject elementsContainerTransform;
    public Template SeasonElement;
    public SeasonRoad seasonRoad;

    static Season Season => Game.season;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        Season.Changed += UpdateUiElements;
        Season.RankReached += rank => Gui.ShowAnnouncement(Texts.Get("UI/SEASON_RANK_REACHED", rank), AudioManager2.GemFound);
    }

    // ---- Start of a season ----

    public void CheckForNewSeason(bool isPopupNeeded)
    {
        bool hasUnclaimedRewards = FirstClaimable != null;
        bool isNew = Season.CheckForNewSeason();
        if (Game.isSeasonUnlocked)
            Game.missionManager.GetSeasonMissions();   // the party's actions count even before the missions are opened
        if (!isNew || !isPopupNeeded)
            return;
        AudioManager2.CombatWin();
        newSeasonStartedPopupText.text = Texts.Get("UI/NEW_SEASON_STARTED", Game.seasonsData.seasonId)
            + (hasUnclaimedRewards ? $"\n\n{Texts.Get("UI/NEW_SEASON_SENT_ON")}" : "");
        newSeasonStartedPopupGo.Appear();
    }

    /// <summary>Runs an action at once, or after the player has closed the page of a new season.</summary>
    public void RunAfterNews(Action action)
    {
        if (newSeasonStartedPopupGo.gameObject.activeSelf)
            StartCoroutine(RunWhenClosed());
        else
            action();

        IEnumerator<Wait?> RunWhenClosed()
        {
            yield return Wait.Until(() => !newSeasonStartedPopupGo.gameObject.activeSelf && GameTime.stoppedBy.Count == 0);
            action();
        }
    }

    public void CloseNewSeasonPopupButton_Click()
    {
        newSeasonStartedPopupGo.Vanish();
        OpenPanel();
    }

    // ---- The panel ----

    public void SeasonsOpen_Click() => OpenPanel();

    public void OpenPanel()
    {
        AudioManager2.UiCommonClick2();
        if (Season.IsUpgradeRequired())
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/NEW_SEASON_UPGRADE_REQUIRED"));
        else if (Season.IsCurrentSeasonEnded())
            Gui.ShowOverlayInfoWithBg($"{Texts.Get("UI/NEW_SEASON_ENDED")}. {Texts.Get("UI/NEW_SEASON_SOON")}");
        else
            Show();
    }

    void Show()
    {
        MissionsManagerUi.instance!.seasonQuestPanelGo.Vanish();
        MenuManagerUi.instance!.SetSeasonNews(false);   // the button of the missions still has its own badge
        elementsContainerTransform.RemoveChildren();
        foreach (SeasonsElement element in SeasonTable.Elements)
            SeasonElement.Copy<SeasonsElementUi>(elementsContainerTransform).Init(element);
        seasonsPanelGo.Appear();
        UpdateUiElements();
        int shownRank = FirstClaimable?.RankId ?? Season.GetCurrentRank() + 1;
        elementsScrollRect.offset = shownRank <= 2 ? 0 : StartSpace + (shownRank - 3) * ColumnWidth;
        UpdateRoad();
    }

    /// <summary>The first rank with a reward that can be claimed.</summary>
    static SeasonsElement? FirstClaimable => Array.Find(SeasonTable.Elements, element => !Season.IsAllUnlockedRewardClaimedInRank(element));

    public void ClosePanelClick()
    {
        AudioManager2.UiCommonClick2();
        Gui.HideItemInfo();
        seasonsPanelGo.Vanish();
    }

    public void OpenBoard_Click() => MissionsManagerUi.instance!.OpenSeasonQuestPanel_Click();

    public void HelpButton_Click() => Gui.ShowOverlayInfoWithBg(Texts.Get("UI/FEATURE_SEASONS_DESC"));

    void UpdateUiElements()
    {
        bool isMaxRankReached = Season.IsMaxRankReached();
        SeasonsElement target = Season.GetCurrentTargetElement();
        globalProgressContGo.SetActive(!isMaxRankReached);
        globalProgressReachedContGo.SetActive(isMaxRankReached);
        seasonQuestsButtonGo.SetActive(!isMaxRankReached);
        questButtonMissionClaimableIconGo.SetActive(Game.missionManager.GetAllClaimableMissionsCount() > 0);
        globalProgressBarImage.SetImmediately(Season.GetCurrentTargetTokenAmount() / (float)target.RequiredTokens);
        globalProgressBarImage.text = $"{Texts.Amount(Season.GetCurrentTargetTokenAmount())}/{Texts.Amount(target.RequiredTokens)}";
        rankTargetText.text = $"{target.RankId}";
        currentRankText.text = Texts.Get("UI/SEASON_MILESTONE_X", Season.GetCurrentRank());
        seasonTokemAmountText.text = Texts.Amount(Game.seasonsData.seasonTokens);
        seasonNameText.text = Texts.Get("UI/SEASON_X", Game.seasonsData.seasonId);
        remainingTimeText.text = Season.GetTimeString();
        tier2LockedCont.SetActive(!Game.seasonsData.isTier2Purchased);
        SeasonsElement? firstClaimable = FirstClaimable;
        foreach (SeasonsElementUi column in elementsContainerTransform.GetAllBelow<SeasonsElementUi>())
            column.UpdateElements(firstClaimable);
    }

    // ---- The road behind the columns ----

    double lastUpdate;

    protected override void OnFrame()
    {
        if (!seasonsPanelGo.gameObject.activeSelf)
            return;
        UpdateRoad();
        if (GameTime.unscaledNow < lastUpdate + SecondsBetweenUpdates)
            return;
        lastUpdate = GameTime.unscaledNow;
        remainingTimeText.text = Season.GetTimeString();
    }

    void UpdateRoad()
    {
        const float HalfNumberWidth = 24;
        float scrolled = elementsScrollRect.offset - StartSpace, width = elementsScrollRect.Get<Widget>()!.currentSize.X;
        seasonRoad.LookAt(scrolled / ColumnWidth);
        IReadOnlyList<GameObject> columns = elementsContainerTransform.Children;
        for (int i = 0; i < columns.Count; i++)
        {
            // At the edge of the list, half a number would look like another one.
            float x = (i + 0.5f) * ColumnWidth - scrolled;
            columns[i].Get<SeasonsElementUi>()!.rankText.isHidden = x < HalfNumberWidth || x > width - HalfNumberWidth;
        }
    }
}

/// <summary>A column of the road: the rank, and two rows of rewards.</summary>
public class SeasonsElementUi : Component
{
    static readonly Colour ReachedColour = Colour.Parse("FFE0A0"), LockedColour = Colour.Parse("A8A0A0");

    public Text rankText;
    public GameObject tier1RewardsContTransform, tier2RewardsContTransform;
    public Button tier1ClaimButton, tier2ClaimButton;
    public Template SeasonReward;

    SeasonsElement seasonsElement;

    protected override void OnCreated()
    {
        tier1ClaimButton.click = () => Claim(1);
        tier2ClaimButton.click = () => Claim(2);
    }

    public void Init(SeasonsElement rank)
    {
        seasonsElement = rank;
        rankText.text = $"{seasonsElement.RankId}";
        foreach (var (tier, row) in ((int, GameObject)[])[(1, tier1RewardsContTransform), (2, tier2RewardsContTransform)])
            for (int i = 0; i < seasonsElement.Rewards(tier).Length; i++)
                SeasonReward.Copy<SeasonRewardElementUi>(row).Init(seasonsElement, tier, i);
    }

    /// <param name="firstClaimable">The only rank whose button is highlighted.</param>
    public void UpdateElements(SeasonsElement? firstClaimable)
    {
        rankText.tint = Game.season.GetCurrentRank() >= seasonsElement.RankId ? ReachedColour : LockedColour;
        bool hasFirst = HasClaimableReward(1), hasSecond = HasClaimableReward(2);
        tier1ClaimButton.gameObject.SetActive(hasFirst);
        tier2ClaimButton.gameObject.SetActive(hasSecond);
        tier1ClaimButton.isBright = seasonsElement == firstClaimable;
        tier2ClaimButton.isBright = seasonsElement == firstClaimable && !hasFirst;
        foreach (SeasonRewardElementUi reward in gameObject.GetAllBelow<SeasonRewardElementUi>())
            reward.UpdateElements();
    }

    bool HasClaimableReward(int tier) => Enumerable.Range(0, seasonsElement.Rewards(tier).Length)
        .Any(index => Game.season.IsClaimable(seasonsElement, tier, index));

    /// <summary>Claims all available rewards of a tier. Those that don't fit into the bag stay.</summary>
    void Claim(int tier)
    {
        for (int i = 0; i < seasonsElement.Rewards(tier).Length; i++)
            Game.season.ClaimReward(seasonsElement, tier, i);
    }
}

public class SeasonRewardElementUi : Component, IPressable
{
    public GameObject claimedContGo;
    public Text randomItemText;

    SeasonsElement seasonsElement;
    int tier, indexInList;

    SeasonsReward Reward => seasonsElement.Rewards(tier)[indexInList];

    public void Init(SeasonsElement rank, int rewardTier, int index)
    {
        (seasonsElement, tier, indexInList) = (rank, rewardTier, index);
        Get<Slot>()!.Show(Reward.GetItem(), Reward.Amount);
        bool isRandom = Reward.Type == SeasonsRewardType.RandomItem;
        randomItemText.text = isRandom ? new Item { rarity = Reward.Rarity }.GetColoredRarity() : "";
        if (isRandom)
            Get<Slot>()!.sprite = "";
    }

    public void UpdateElements()
    {
        bool isClaimed = Game.season.IsClaimed(seasonsElement, tier, indexInList),
            isClaimable = Game.season.IsClaimable(seasonsElement, tier, indexInList);
        claimedContGo.SetActive(isClaimed);
        Get<Slot>()!.isChosen = isClaimable;
        Get<Slot>()!.isDimmed = !isClaimable;
    }

    public void PointerDown(Vector2 point)
    {
        Gui.HideItemInfo();
        Gui.ShowItemInfo(Get<Slot>()!, Reward.GetItem(), ItemInfoPopupUi.ClickSource.SeasonReward);
    }

    public void PointerUp(Vector2 point)
    {
        Gui.HideItemInfo();
        UpdateElements();   // closing the card has removed the highlight of this slot
    }
}

/// <summary>The road behind the columns. Its lamps are lit up to the party's rank.</summary>
public class SeasonRoad : Component
{
    const float StoneDistance = 3, FirstStoneX = 13.5f, CameraOffset = 7.5f;

    public GameObject stageCamera, walkers, stones;

    /// <summary>Moves the camera to this distance along the road, in columns.</summary>
    public void LookAt(float columns)
    {
        Transform cameraTransform = stageCamera.transform;
        cameraTransform.position = cameraTransform.position with { X = FirstStoneX + CameraOffset + columns * StoneDistance };
    }

    protected override void OnEnabled()
    {
        int rank = Game.season.GetCurrentRank();
        foreach (var (stone, index) in stones.GetAllBelow<Model>().Select((stone, index) => (stone, index)))
            stone.variant = index < rank ? 0 : 1;
        bool isMaxRankReached = Game.season.IsMaxRankReached();
        float steps = isMaxRankReached ? rank
            : rank - 0.7f + 0.4f * Game.season.GetCurrentTargetTokenAmount() / Game.season.GetCurrentTargetElement().RequiredTokens;
        walkers.transform.position = walkers.transform.position with { X = FirstStoneX + steps * StoneDistance };
        walkers.transform.yaw = isMaxRankReached ? 180 : 0;
        Character[] party = [.. Party.GetCharacters()];
        foreach (var (walker, index) in walkers.GetAllBelow<Figure>().Select((walker, index) => (walker, index)))
        {
            walker.gameObject.SetActive(index < party.Length);
            if (index < party.Length)
                walker.body = party[index].avatarImage;
            walker.Get<Animator>()!.Set("isSitting", isMaxRankReached);
            walker.gameObject.Child("seat")!.SetActive(isMaxRankReached);
        }
    }
}
