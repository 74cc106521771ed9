namespace MinigameClicker;

/// <summary>A companion's row: who he is, what he does, and what the next level costs.</summary>
public class CompanionUI : Component
{
    public Text nameText, levelText, statsText, nextLevelBonusText, hireText, coinsText;
    public Picture avatarImage, CoinImage;
    public Button levelUpButton, gearButton, upgradeButton;

    /// <summary>There is a new skill to learn. It shows once for each, until the player looks.</summary>
    public GameObject upgradeNotificationGO;

    /// <summary>Up to here the player has been told.</summary>
    [FilledByCode] public int upgradeNotificationLastCompanionLevel;
    [FilledByCode] public Companion companion;

    static GameManager Road => GameManager.instance!;
    static CompanionsPanel Panel => CompanionsPanel.instance!;

    /// <summary>For as many levels as one press buys.</summary>
    public double Price => companion.GetNextXLevelCost(Panel.companionBuyMultiplierState);
    public bool IsAffordable => Price <= Road.goldAmount;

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
        double damageThen = companion.GetDamagePerSecondForLevel(companion.level + levels);
        coinsText.text = GameManager.ToScientificString(Price);
        levelText.text = companion.level == 0 ? "" : Texts.Get("Minigame/LEVEL_X", companion.level);
        if (levelText.LayoutFor(levelText.Get<Widget>()!.size.X).IsShortened)
            levelText.text = Texts.Amount(companion.level);   // below a portrait there is not always room for the word
        hireText.text = Texts.Get(companion.IsHired ? "Minigame/Level Up" : "Minigame/Hire") + (levels == 1 ? "" : $" (x{levels})");

        const int BonusIsInSightFrom = 81;
        bool isHero = companion.companionType == Companion.CompanionType.Clicker;
        nextLevelBonusText.text = companion.level >= BonusIsInSightFrom && !isHero
            ? Texts.Get("Minigame/NEXT_BONUS_AT_X", Texts.Amount((long)companion.GetNextBonusLevel())) : "";
        statsText.text = isHero
            ? Stats(("Minigame/Tap damage", companion.GetClickDamage()), ("Minigame/Next level damage", companion.GetClickDamageForLevel(companion.level + levels)))
            : companion.IsHired ? Stats(("Minigame/Current DPS", companion.GetDamagePerSecond()), ("Minigame/Next level DPS", damageThen))
            : Stats(("Minigame/DPS when hired", damageThen));
    }

    /// <summary>The last number is what one would get for the gold.</summary>
    static string Stats(params (string term, double value)[] lines) => string.Join('\n', lines.Select((line, i) =>
    {
        string number = GameManager.ToScientificString(line.value);
        return $"{Texts.Get(line.term)}: {(i == lines.Length - 1 ? $"<color=#8FCF6E>{number}</color>" : number)}";
    }));

    /// <param name="isBright">Of all that can be paid, this is what most players want next.</param>
    public void UpdateButtonStatus(bool isBright)
    {
        const float FaintCoin = 50 / 255f;
        levelUpButton.isPressable = IsAffordable;
        levelUpButton.isBright = isBright;
        CoinImage.tint = Colour.White.WithAlpha(IsAffordable ? 1 : FaintCoin);
        avatarImage.tint = companion.IsHired ? Colour.White : Colour.Parse("606060");
        gearButton.gameObject.SetActive(companion.IsHired);
        upgradeButton.gameObject.SetActive(companion.IsHired);
    }

    public void LevelUpButtonPress()
    {
        if (!Road.SpendGold(Price))
            return;
        AudioManager.Click();
        companion.level += Panel.companionBuyMultiplierState;
        Road.dailyQuestManager.SetAmount(companion.level, DailyQuest.QuestType.UPGRADE_ANY_COMPANION_TO_LEVEL);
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
