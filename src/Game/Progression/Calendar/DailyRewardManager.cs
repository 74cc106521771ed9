namespace Pell2;

/// <summary>
/// A calendar with 49 daily rewards, shown as the windows of a house. Each reward is available 16 hours after the previous one was collected. None is
/// lost if the player comes later.
/// </summary>
public class DailyRewardManager : Component
{
    public const int Days = 49;
    static readonly TimeSpan timeBetweenRewards = TimeSpan.FromHours(16);

    /// <summary>Added to the variant of the house's model while the next reward isn't available yet.</summary>
    const int ClosedVariantOffset = 100;

    public static DailyRewardManager? instance;

    public Fader dailyRewardPanelGo;
    public Model house;
    public GameObject dayContainerTransform, todayGo, allLitGo;
    public Template DailyRewardDay;
    public Text todayText, rewardText, nextCollectDateTimeText;
    public Picture todayImage;
    public GameObject collectButtonGo;

    [NotSerialized] public bool isAutoPopupShowed;

    readonly List<DailyRewardDayUi> days = [];

    /// <summary>Days collected so far.</summary>
    static int Collected => Game.lastDailyRewardDay;

    // ---- Rules ----

    /// <summary>Item id of the reward for a day. The first week has better rewards; all later weeks are the same.</summary>
    public static int GetReward(int day) => day <= 7 ? 50500 + day : 50511 + (day - 8) % 7;

    public static bool AreAllCollected => Collected >= Days;
    public static bool IsCollectible => !AreAllCollected && TimeLeft == TimeSpan.Zero;

    static TimeSpan TimeLeft => Cooldown.Remaining(ref Game.lastDailyRewardCollectedAt, Clock.LocalNow, timeBetweenRewards);

    public static string GetNextCollectibleTime() => GlobalGameManager.Countdown(TimeLeft);

    // ---- The panel ----

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    protected override void OnFirstFrame() => SetHouse();

    public void DailyRewardOpen_Click()
    {
        AudioManager2.UiCommonClick();
        SetHouse();
        while (days.Count < Days)
            days.Add(DailyRewardDay.Copy<DailyRewardDayUi>(dayContainerTransform));
        for (int day = 1; day <= Days; day++)
            days[day - 1].Init(day);   // the language may have changed
        UpdateUi();
        dailyRewardPanelGo.Appear();
    }

    public void CloseDailyReward_Click()
    {
        AudioManager2.UiCommonClick();
        dailyRewardPanelGo.Vanish();
    }

    void SetHouse() => house.variant = Collected + (IsCollectible ? 0 : ClosedVariantOffset);

    protected override void OnFrame()
    {
        if (dailyRewardPanelGo.gameObject.isActive)
            UpdateUi();
    }

    void UpdateUi()
    {
        foreach (DailyRewardDayUi day in days)
            day.UpdateButtons();
        todayGo.SetActive(!AreAllCollected);
        allLitGo.SetActive(AreAllCollected);
        collectButtonGo.SetActive(IsCollectible);
        nextCollectDateTimeText.gameObject.SetActive(!IsCollectible);
        if (AreAllCollected)
            return;
        Item reward = ItemManager.Catalogue.GetItemById(GetReward(Collected + 1))!;
        todayText.text = Texts.Get("UI/DAY_X", Collected + 1);
        todayImage.sprite = $"Items/{reward.image}";
        rewardText.text = reward.GetColoredName();
        nextCollectDateTimeText.text = GetNextCollectibleTime();
    }

    public void CollectReward()
    {
        if (!IsCollectible)
            return;
        if (!Bag.AddItemById(GetReward(Collected + 1)))
        {
            AudioManager2.UiCommonClick();
            return;
        }
        AudioManager2.UiItemPositionChange();
        Game.lastDailyRewardCollectedAt = Clock.LocalNow;
        days[Game.lastDailyRewardDay++].LightUp();
        FloatingTextManager.Say("UI/DAILY_CHEST_TAKEN", 3);
        LocalNotificationManager.ScheduleLocalNotificationForDailyChest(AreAllCollected);
        UpdateUi();
    }

    /// <summary>
    /// Called after a level change. Opens the calendar once per session if a reward is available, but not in front of the arena's board.
    /// </summary>
    public void CheckDailyRewardAutoPopup()
    {
        if (isAutoPopupShowed || !IsCollectible || !Game.isShopUnlocked || !Game.tutorialData.isNiceWorkCompleted
            || TrialsManager.instance!.panelGo.gameObject.activeSelf || DialogsManagerUi.instance!.containerGo.gameObject.activeSelf)
            return;
        isAutoPopupShowed = true;
        DailyRewardOpen_Click();
    }
}

/// <summary>A day of the calendar, shown as a window of the house.</summary>
public class DailyRewardDayUi : Component
{
    const float LightSeconds = 0.4f;
    static readonly Colour collectedTint = Colour.White.WithAlpha(66 / 255f), lockedTint = Colour.White.WithAlpha(50 / 255f);

    public Text dayText;
    public Picture rewardImage;
    public GameObject collectedGo;
    public Fader lightGo;

    int day;

    public void Init(int newDay)
    {
        day = newDay;
        gameObject.name = $"DailyRewardChest_{day}";
        dayText.text = Texts.Get("UI/DAY_X", day);
        rewardImage.sprite = $"Items/{ItemManager.Catalogue.GetItemById(DailyRewardManager.GetReward(day))!.image}";
    }

    public void UpdateButtons()
    {
        bool isCollected = day <= Game.lastDailyRewardDay, isToday = day == Game.lastDailyRewardDay + 1 && DailyRewardManager.IsCollectible;
        collectedGo.SetActive(isCollected);
        rewardImage.tint = isCollected ? collectedTint : isToday ? Colour.White : lockedTint;
        rewardImage.Get<Widget>()!.scale = new(isToday ? 1.3f : 1);
    }

    public void LightUp() => lightGo.Appear(LightSeconds);
}

/// <summary>Shows the time until the next reward in the menu.</summary>
public class DailyRewardEntry : Component
{
    public Text dailyRewardState;

    protected override void OnFrame()
    {
        if (!Game.isShopUnlocked)
            return;
        dailyRewardState.text = DailyRewardManager.IsCollectible ? Texts.Get("UI/Collect")
            : DailyRewardManager.AreAllCollected ? Texts.Get("UI/MENU_DAILY_REWARD_SOON") : DailyRewardManager.GetNextCollectibleTime();
    }
}

/// <summary>An object in the world that opens the calendar when clicked.</summary>
public class DailyRewardChestClick : Component, ITapRange
{
    public float TapRange => WorldTap.NextCellRange;

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this))
            DailyRewardManager.instance!.DailyRewardOpen_Click();
    }
}
