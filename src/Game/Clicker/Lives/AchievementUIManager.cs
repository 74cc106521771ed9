namespace MinigameClicker;

/// <summary>Panel with all achievements.</summary>
public class AchievementUIManager : Component
{
    public Fader achievementsPanelGO;
    public Text achievementsNoteText;
    public ScrollArea achievementsScroll;
    public GameObject achievementsParentGO;
    public Template achievementRow;

    static AchievementManager Achievements => Clicker.achievementManager;
    List<AchievementUI> Rows => [.. achievementsParentGO.Children.Select(child => child.Get<AchievementUI>()!)];

    protected override void OnFirstFrame()
    {
        foreach (Achievement achievement in AchievementManager.achievements)
            achievementRow.Copy<AchievementUI>(achievementsParentGO).Init(achievement);
        CallRepeatedly(Refresh, 1, 1);
    }

    void Refresh()
    {
        Achievements.CheckForAnyClaimable();
        if (achievementsPanelGO.gameObject.isActive)
            UpdateUIs();
    }

    public void UpdateUIs()
    {
        foreach (AchievementUI row in Rows)
            row.UpdateElement();
        achievementsNoteText.text = Texts.Get("Minigame/ACHIEVEMENTS_X", AchievementManager.achievements.Count(Achievements.IsClaimable));
    }

    /// <summary>Scrolls to the first achievement that can be claimed.</summary>
    public void OpenAchievements()
    {
        UpdateUIs();
        if (Rows.Find(row => row.IsClaimable) is { } first)
            CallLater(() => achievementsScroll.Show(first.Get<Widget>()!), 0);   // one frame later, because a hidden list has no height
    }

    /// <summary>Scrolls to the next achievement that can be claimed: the keyboard only reaches visible buttons.</summary>
    public void ShowNext(AchievementUI claimed)
    {
        if (Rows.SkipWhile(row => row != claimed).Concat(Rows).FirstOrDefault(row => row.IsClaimable) is { } next)
            achievementsScroll.Show(next.Get<Widget>()!);
    }
}

/// <summary>An achievement: claimed, claimable, or in progress.</summary>
public class AchievementUI : Component
{
    public Picture achievementImage;
    public Text achievementNameText, descriptionText;
    public Bar progressBar;
    public GameObject claimButtonGO, checkGO;

    Achievement achievement;

    static AchievementManager Achievements => Clicker.achievementManager;
    public bool IsClaimable => Achievements.IsClaimable(achievement);

    public void Init(Achievement newAchievement)
    {
        achievement = newAchievement;
        achievementImage.sprite = achievement.Picture;
        (achievementNameText.text, descriptionText.text) = (achievement.name, achievement.GetDescription());
    }

    public void UpdateElement()
    {
        bool isClaimed = Achievements.IsClaimed(achievement), isInProgress = !isClaimed && !IsClaimable;
        claimButtonGO.SetActive(IsClaimable);
        checkGO.SetActive(isClaimed);
        progressBar.gameObject.SetActive(isInProgress);
        achievementImage.tint = isInProgress ? Colour.Parse("404040") : Colour.White;
        double amount = AchievementManager.GetAmount(achievement.achievementType);
        progressBar.SetImmediately((float)(amount / achievement.amountToCollect));
        progressBar.text = $"{GameManager.ToScientificString(amount, noDecimalPlaces: true)}/{
            GameManager.ToScientificString(achievement.amountToCollect, noDecimalPlaces: true)}";
    }

    public void Claim()
    {
        AudioManager.Click();
        Achievements.Claim(achievement);
        UpdateElement();
        gameObject.GetInParents<AchievementUIManager>()!.ShowNext(this);
    }
}
