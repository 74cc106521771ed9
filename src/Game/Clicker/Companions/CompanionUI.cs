namespace MinigameClicker;

/// <summary>A companion in the list, with damage and the price of the next level.</summary>
public class CompanionUI : Component
{
    public Text nameText, levelText, statsText, nextLevelBonusText, hireText, coinsText;
    public Picture avatarImage, CoinImage;
    public Button levelUpButton, gearButton, upgradeButton;

    /// <summary>Badge for new skills. Appears once per skill, until the player opens the skills.</summary>
    public GameObject upgradeNotificationGO;

    /// <summary>Companion level up to which new skills have been announced.</summary>
    [NotSerialized] public int upgradeNotificationLastCompanionLevel;
    [NotSerialized] public Companion companion;

    static CompanionsPanel Panel => CompanionsPanel.instance!;

    /// <summary>Price of all levels that one press buys.</summary>
    public double Price => companion.GetNextXLevelCost(Panel.companionBuyMultiplierState);
    public bool IsAffordable => Price <= Clicker.goldAmount;

    public void Init(Companion newCompanion)
    {
        companion = newCompanion;
        upgradeNotificationLastCompanionLevel = companion.level;
        nameText.text = companion.companionName;
        avatarImage.sprite = "Portraits/" + companion.iconPath;
        UpdateButtonTexts();
        UpdateButtonStatus(isBright: false);
    }

    public void UpdateButtonTexts()
    {
        int levels = Panel.companionBuyMultiplierState;
        double nextDamage = companion.GetDamagePerSecondForLevel(companion.level + levels);
        coinsText.text = GameManager.ToScientificString(Price);
        levelText.text = companion.level == 0 ? "" : Texts.Get("Minigame/LEVEL_X", companion.level);
        if (levelText.LayoutFor(levelText.Get<Widget>()!.size.X).IsShortened)
            levelText.text = Texts.Amount(companion.level);   // the full text doesn't always fit below the portrait
        hireText.text = Texts.Get(companion.IsHired ? "Minigame/Level Up" : "Minigame/Hire") + (levels == 1 ? "" : $" (x{levels})");

        const int ShowBonusFromLevel = 81;
        bool attacksByTap = companion.companionType == Companion.CompanionType.Clicker;
        nextLevelBonusText.text = companion.level >= ShowBonusFromLevel && !attacksByTap
            ? Texts.Get("Minigame/NEXT_BONUS_AT_X", Texts.Amount((long)companion.GetNextBonusLevel())) : "";
        statsText.text = attacksByTap
            ? Stats(("Minigame/Tap damage", companion.GetClickDamage()),
                ("Minigame/Next level damage", companion.GetClickDamageForLevel(companion.level + levels)))
            : companion.IsHired ? Stats(("Minigame/Current DPS", companion.GetDamagePerSecond()), ("Minigame/Next level DPS", nextDamage))
            : Stats(("Minigame/DPS when hired", nextDamage));
    }

    /// <summary>Highlights the last value, which is the one after the purchase.</summary>
    static string Stats(params (string term, double value)[] lines) => string.Join('\n', lines.Select((line, i) =>
    {
        string number = GameManager.ToScientificString(line.value);
        return $"{Texts.Get(line.term)}: {(i == lines.Length - 1 ? $"<color=#8FCF6E>{number}</color>" : number)}";
    }));

    /// <param name="isBright">Highlights the button, for the last companion in the list that the player can afford.</param>
    public void UpdateButtonStatus(bool isBright)
    {
        const float UnaffordableCoinAlpha = 50 / 255f;
        levelUpButton.isPressable = IsAffordable;
        levelUpButton.isBright = isBright;
        CoinImage.tint = Colour.White.WithAlpha(IsAffordable ? 1 : UnaffordableCoinAlpha);
        avatarImage.tint = companion.IsHired ? Colour.White : Colour.Parse("606060");
        gearButton.gameObject.SetActive(companion.IsHired);
        upgradeButton.gameObject.SetActive(companion.IsHired);
    }

    public void LevelUpButtonPress()
    {
        if (!Clicker.SpendGold(Price))
            return;
        AudioManager.Click();
        companion.level += Panel.companionBuyMultiplierState;
        Clicker.dailyQuestManager.SetAmount(companion.level, DailyQuest.QuestType.UPGRADE_ANY_COMPANION_TO_LEVEL);
        CheckForNewSkillAvailable();
        Panel.UpdateCompanionsUIs();
    }

    void CheckForNewSkillAvailable()
    {
        if (!companion.skills.Exists(skill => skill.requiredLevel <= companion.level
            && skill.requiredLevel > upgradeNotificationLastCompanionLevel && !companion.IsSkillActivated(skill)))
            return;
        upgradeNotificationLastCompanionLevel = companion.level;
        upgradeNotificationGO.SetActive(true);
    }

    public void GearButtonPress() => CompanionGearOverlay.instance!.OpenGearOverlay(companion);

    public void SkillsButtonPress()
    {
        upgradeNotificationGO.SetActive(false);
        CompanionSkillsOverlay.instance!.OpenSkillsOverlay(companion);
    }
}
