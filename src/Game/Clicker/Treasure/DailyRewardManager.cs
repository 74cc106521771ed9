using Pell2;

namespace MinigameClicker;

/// <summary>One chest per day. The fifth in a row is a better one, then the count starts again.</summary>
public class DailyRewardManager : Component
{
    const int DaysInRow = 5;

    [Saved] public int dailyRewardUsedCount;
    [Saved] public DateTime lastDailyRewardUsed;

    /// <summary>First content of the last chest. Only saved, for other versions.</summary>
    [Saved] public ChestContent.Type lastChestRewardType = ChestContent.Type.RUNE;

    public Fader dailyRewardPopupGO;
    public GameObject dailyRewardChestGO;
    public Button dailyRewardButton;
    public Picture dailyRewardChestImage;

    /// <summary>One slot for each day of the row.</summary>
    public List<Slot> dailyRewardDays;

    protected override void OnFirstFrame()
    {
        dailyRewardButton.click = OpenDailyRewardPopup;
        CallRepeatedly(CheckDailyReward, 0, 60);   // the game may still be running at midnight
    }

    /// <summary>A missed day resets the count.</summary>
    void CheckDailyReward()
    {
        Cooldown.ClampToNow(ref lastDailyRewardUsed, Clock.LocalNow);
        int daysAgo = (Clock.LocalNow.Date - lastDailyRewardUsed.Date).Days;
        if (daysAgo > 1 || daysAgo == 1 && dailyRewardUsedCount >= DaysInRow)
            dailyRewardUsedCount = 0;
        dailyRewardChestImage.sprite = ChestReward.GetImageSprite(RarityOf(dailyRewardUsedCount + 1));
        dailyRewardChestGO.SetActive(daysAgo > 0);
    }

    void OpenDailyRewardPopup()
    {
        AudioManager.Click();
        ShowDays();
        AudioManager.WindowAppear();
        dailyRewardPopupGO.Appear();
    }

    void ShowDays()
    {
        for (int day = 0; day < DaysInRow; day++)
        {
            Slot slot = dailyRewardDays[day];
            slot.sprite = ChestReward.GetImageSprite(RarityOf(day + 1));
            slot.mark = day < dailyRewardUsedCount ? "Signs/done" : "";
            (slot.isChosen, slot.isDimmed) = (day == dailyRewardUsedCount, day < dailyRewardUsedCount);
        }
    }

    static ChestReward.ChestRarity RarityOf(int day) => day == DaysInRow ? ChestReward.ChestRarity.EPIC : ChestReward.ChestRarity.COMMON;

    public void GetDailyReward()
    {
        AudioManager.Click();
        lastDailyRewardUsed = Clock.LocalNow;
        dailyRewardUsedCount++;
        dailyRewardChestGO.SetActive(false);
        dailyRewardPopupGO.Vanish();
        ChestReward chest = ChestRewardManager.GenerateReward(RarityOf(dailyRewardUsedCount), level: 1);
        lastChestRewardType = chest.chestContents[0].type;
        Clicker.chestRewardPopup.OpenChest(chest);
    }

    public void CloseDailyRewardPopup()
    {
        AudioManager.Click();
        dailyRewardPopupGO.Vanish();
    }
}
