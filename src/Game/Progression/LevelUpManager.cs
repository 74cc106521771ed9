namespace Pell2;

/// <summary>
/// The page for a level-up or a rebirth of the party member whose sheet is open. The steps are attributes, abilities (schools in the texts) and
/// talents. All points of a step have to be spent before the next one; only talent points can be kept.
/// </summary>
public class LevelUpManager : Component
{
    const int AttributeStep = 1, AbilityStep = 2, TalentStep = 3, RebirthElixir = 30000;
    const float ResultSeconds = 3;

    static readonly string[] titles = ["UI/Attributes", "UI/Abilities", "UI/Talents"];
    static readonly int[] pointsPerClickOptions = [5, 50, 500];

    public static LevelUpManager? instance;

    [NotSerialized] public LevelUp levelUp;
    [NotSerialized] public int currentStep = AttributeStep;

    public Fader levelUpScreenGo, levelUpStep0Go, levelUpDoneGo;
    public Picture levelUpPortraitImage, levelUpDonePortraitImage;
    public Text levelUpDoneText, levelUpTitleText, levelUpStep0Text, levelUpDescriptionText, levelUpAvailablePointsText;
    public TitleBar levelUpStepTitle;
    public StepMarks levelUpStepMarks;
    public AttributesPage levelUpAttributes;
    public AbilitiesPage levelUpAbilities;
    public GameObject levelUpTalents, levelUpTalentsCont;
    public Template TalentRow;
    public Button fastAddButton, levelUpPrevButton, levelUpNextButton, levelUpSaveButton;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    // ---- Opening and closing ----

    public void StartLevellingUpButtonClick()
    {
        Character hero = Gui.openedCharacterSheet!;
        if (!hero.IsLevelUpNeeded())
            return;
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
            return;
        }
        Open(new(hero), Texts.Get("UI/LEVEL_UP_TITLE", Text.Escape(hero.name), hero.level + 1));
        levelUpStep0Text.text = $"""
            {levelUp.availableAttributePoints} {Texts.Get("UI/ATTRIBUTE_POINTS")}
            {levelUp.availableAbilityPoints} {Texts.Get("UI/ABILITY_POINTS")}
            {levelUp.availableTalentPoints} {Texts.Get("UI/TALENT_POINTS")}
            """;
        levelUpStep0Go.Appear();
    }

    public void StartRebirth(Character hero) =>
        Open(new(hero, hero.RebirthElixirUsed()), Texts.Get("UI/REBIRTH_TITLE", Text.Escape(hero.name)));

    void Open(LevelUp newLevelUp, string title)
    {
        levelUp = newLevelUp;
        levelUpTitleText.text = title;
        levelUpPortraitImage.sprite = "Portraits/" + levelUp.hero.avatarImage;
        fastAddButton.gameObject.SetActive(levelUp.isRebirth);
        fastAddButton.text = $"+{levelUp.pointsPerClick}";
        levelUpAttributes.Open(levelUp, UpdateCharacterUi);
        levelUpAbilities.Open(levelUp, UpdateCharacterUi);
        FillTalents();
        GoToStep(AttributeStep);

        AudioManager2.StopAmbientTorch();
        AudioManager2.PlayMainMenuMusic();
        AudioManager2.UiCommonClick();
        AudioManager2.CombatWin();
        Gui.HideItemInfo();
        Gui.HideSkillInfoPopup();
        Gui.ShowWorldBehindSheet(true);
        levelUpStep0Go.gameObject.SetActive(false);
        levelUpScreenGo.Appear();
    }

    public void CloseStep0Button_Click()
    {
        AudioManager2.UiCommonClick2();
        levelUpStep0Go.Vanish();
    }

    /// <summary>Asks first, unless a fight begins and closes all pages.</summary>
    public void CloseLevellingUpScreen_Click()
    {
        if (CombatManagerUi.IsInCombat())
        {
            ConfirmDialog.Close();
            levelUpScreenGo.Vanish();
            return;
        }
        ConfirmDialog.Ask(levelUp.isRebirth ? "UI/REBIRTH_LEAVE" : "UI/LEVEL_UP_LEAVE", "UI/Leave", () =>
        {
            levelUpScreenGo.Vanish();
            BackToSheet();
        });
    }

    static void BackToSheet()
    {
        if (Gui.openedCharacterSheet == null)
            return;   // closed by a fight, which has its own camera and music
        Gui.ShowWorldBehindSheet(false);
        AudioManager2.PlayAmbientTorch();
        AudioManager2.PlayAmbientSound();
    }

    public void FooterSaveButtonClick()
    {
        if (currentStep != TalentStep)
            return;
        levelUp.Save();
        if (levelUp.isRebirth)
            Bag.RemoveItemById(RebirthElixir, 1);
        Gui.UpdateAfterLevelUp();
        SaveManager.SavePell2();
        if (!levelUp.isRebirth)
            DiscordMessageSender.SendPlayerLevelReached(levelUp.hero);
        levelUpScreenGo.Vanish();
        ShowResult();
    }

    /// <summary>Shows the result for a few seconds before the sheet returns. A click closes it earlier.</summary>
    void ShowResult()
    {
        AudioManager2.LevelReached();
        string name = GuiManager.HighlightName(levelUp.hero.name);
        levelUpDoneText.text = levelUp.isRebirth ? Texts.Get("UI/REBIRTH_DONE", name) : Texts.Get("UI/LEVEL_UP_DONE", name, levelUp.hero.level);
        levelUpDonePortraitImage.sprite = levelUpPortraitImage.sprite;
        levelUpDoneGo.Appear();
        Tween.Pause(this, ResultSeconds).Unscaled().Then(LevelUpDone_Click);
    }

    public void LevelUpDone_Click()
    {
        Tween.StopAll(this);
        levelUpDoneGo.Vanish();
        BackToSheet();
    }

    // ---- Steps ----

    int PointsLeft => currentStep switch
    {
        AttributeStep => levelUp.availableAttributePoints,
        AbilityStep => levelUp.availableAbilityPoints,
        _ => levelUp.availableTalentPoints,
    };

    void GoToStep(int step)
    {
        currentStep = step;
        levelUpAttributes.gameObject.SetActive(step == AttributeStep);
        levelUpAbilities.gameObject.SetActive(step == AbilityStep);
        levelUpTalents.SetActive(step == TalentStep);
        levelUpStepMarks.Show(step);
        levelUpStepTitle.term = titles[step - 1];
        levelUpDescriptionText.term = levelUp.isRebirth && step == AttributeStep ? "UI/REBIRTH_DESC" : titles[step - 1] + "_DESC";
        levelUpPrevButton.isPressable = step != AttributeStep;
        levelUpNextButton.gameObject.SetActive(step != TalentStep);
        levelUpSaveButton.gameObject.SetActive(step == TalentStep);
        UpdateCharacterUi();
    }

    public void FooterNextButtonClick()
    {
        AudioManager2.UiCommonClick2();
        if (PointsLeft > 0)
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/You must spend all available points."));
        else
            GoToStep(currentStep + 1);
    }

    public void FooterPrevButtonClick()
    {
        AudioManager2.UiCommonClick2();
        GoToStep(currentStep - 1);
    }

    // ---- Points ----

    /// <summary>Changes how many points a press spends, because a rebirth gives back hundreds of points.</summary>
    public void FastAddButton_Click()
    {
        AudioManager2.UiCommonClick();
        levelUp.pointsPerClick = pointsPerClickOptions[(Array.IndexOf(pointsPerClickOptions, levelUp.pointsPerClick) + 1) % pointsPerClickOptions.Length];
        fastAddButton.text = $"+{levelUp.pointsPerClick}";
        UpdateCharacterUi();
    }

    void FillTalents()
    {
        levelUpTalentsCont.RemoveChildren();
        levelUpTalentsCont.GetInParents<ScrollArea>()!.position = 0;
        foreach (BaseTalent talent in Game.skillManager.GetAllTalents())
        {
            LevelUpTalentElementUi row = TalentRow.Copy<LevelUpTalentElementUi>(levelUpTalentsCont);
            row.SetTalent(talent, levelUp);
            row.whenChosen = UpdateCharacterUi;
        }
    }

    void UpdateCharacterUi()
    {
        levelUpAvailablePointsText.text = $"{PointsLeft}";
        levelUpAttributes.UpdateUi();
        levelUpAbilities.UpdateUi();
        foreach (LevelUpTalentElementUi row in levelUpTalentsCont.GetAllBelow<LevelUpTalentElementUi>())
            row.UpdateUi();
    }
}
