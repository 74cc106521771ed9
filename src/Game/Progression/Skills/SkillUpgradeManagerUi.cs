namespace Pell2;

/// <summary>Improves and forgets skills of the member whose sheet is open.</summary>
public class SkillUpgradeManagerUi : Component
{
    public static SkillUpgradeManagerUi? instance;

    [NotSerialized] public BaseSkill baseSkill, forgetBaseSkill;

    public Fader skillUpgradePopupGo, forgetSkillAreYouSurePopupGo;
    public TitleBar skillUpgradeTitle;
    public SkillInfoPopupUi currentSkillInfoPopup, nextLevelSkillInfoPopup;
    public Text currentLevelText, nextLevelText, upgradePointsText, upgradeCostPointsText;
    public GameObject arrowGo, upgradeCostGo, upgradeButtonGo, maxLevelReachedGo;
    public Slot forgetSkillAreYouSurePopupSkillImage;

    static Character Member => Gui.openedCharacterSheet!;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    // ---- Improving ----

    public void OpenPopup(BaseSkill skill)
    {
        AudioManager2.UiCommonClick();
        Gui.HideSkillInfoPopup();
        baseSkill = skill;
        UpdateUi();
        skillUpgradePopupGo.Appear();
    }

    public void SkillRune_Click() => GetMoreItemManagerUi.OpenPanel(SkillRunes.Rune);

    void UpdateUi()
    {
        int level = Member.GetSkillLevel(baseSkill);
        bool canUpgrade = level < baseSkill.GetMaxLevel();
        foreach (GameObject element in (GameObject[])[nextLevelSkillInfoPopup.gameObject,
            nextLevelText.gameObject, arrowGo, upgradeCostGo, upgradeButtonGo])
            element.SetActive(canUpgrade);
        maxLevelReachedGo.SetActive(!canUpgrade);

        skillUpgradeTitle.title = Text.Escape(Member.name);
        currentLevelText.text = Texts.Get("UI/Requires level x", level);
        nextLevelText.text = Texts.Get("UI/Requires level x", level + 1);
        upgradePointsText.text = $"{Gui.GetNumberOfSkillUpgradePoints()}";
        upgradeCostPointsText.text = Texts.Get("UI/COST_X_POINTS", SkillRunes.GetUpgradeCost(level));
        currentSkillInfoPopup.Init(baseSkill, Member);
        if (canUpgrade)
            nextLevelSkillInfoPopup.Init(baseSkill, WithBetterSkills(Member));
    }

    /// <summary>A copy with better skills, for the preview only.</summary>
    static Character WithBetterSkills(Character member)
    {
        Character copy = member.CreateCopy();
        copy.learnedSkills = member.learnedSkills.ToDictionary(skill => skill.Key, skill => skill.Value + 1);
        return copy;
    }

    public void UpgradeButton_Click()
    {
        int level = Member.GetSkillLevel(baseSkill), cost = SkillRunes.GetUpgradeCost(level);
        if (Gui.GetNumberOfSkillUpgradePoints() < cost)
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/NOT_ENOUGH_SKILL_UPGARDE_RUNE"));
        else if (level >= baseSkill.GetMaxLevel())
            return;
        else if (Member.level < level + 1)
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/CHARACTER_LEVEL_LOWER_THAN_SKILL"));
        else
        {
            AudioManager2.UiCommonClick();
            Bag.RemoveItemById(SkillRunes.Rune, cost);
            Member.UpgradeSkill(baseSkill);
            Gui.ShowNewSkillLearnedPopup(Texts.Get("UI/SKILL_UPGRADED", GuiManager.HighlightName(baseSkill.GetSkillName()), level + 1));
            GameEvents.Raise(new SkillImproved());
            UpdateUi();
        }
    }

    public void ClosePopup_Click()
    {
        AudioManager2.UiCommonClick();
        skillUpgradePopupGo.Vanish();
        Gui.CharacterSheetUpdateSkillsTab();
    }

    // ---- Forgetting ----

    public void OpenForgetAreYouSurePopup(BaseSkill skill)
    {
        AudioManager2.UiCommonClick();
        Gui.HideSkillInfoPopup();
        forgetBaseSkill = skill;
        forgetSkillAreYouSurePopupSkillImage.sprite = "Skills/" + skill.image;
        forgetSkillAreYouSurePopupGo.Appear();
    }

    /// <summary>The skill isn't forgotten if the bag has no room for the crystals.</summary>
    public void ForgetYesButton_Click()
    {
        int crystals = SkillRunes.GetCrystalsBack(Member.GetSkillLevel(forgetBaseSkill));
        if (crystals > 0 && !Bag.AddItemById(SkillRunes.Crystal, crystals))
            return;
        AudioManager2.UiCommonClick3();
        Member.ForgetSkill(forgetBaseSkill);
        if (CombatManagerUi.IsInCombat())
            CombatManagerUi.instance!.FillSkillBar();
        forgetSkillAreYouSurePopupGo.Vanish();
        Gui.CharacterSheetUpdateSkillsTab();
    }

    public void ForgetNoButton_Click()
    {
        AudioManager2.InfoPopupClose();
        forgetSkillAreYouSurePopupGo.Vanish();
    }
}
