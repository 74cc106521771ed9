namespace MinigameClicker;

/// <summary>Shows the skills of one companion.</summary>
public class CompanionSkillsOverlay : Component
{
    public static CompanionSkillsOverlay? instance;

    public Fader companionSkillsOverlayGO;
    public Picture companionSkillOverlayImage;
    public Text companionSkillOverlayNameText, companionSkillOverlayLevelText, companionSkillOverlayDpsText;
    public GameObject companionSkillOverlaySkillsParentGO;
    public Template skillRow;

    Companion? shownCompanion;

    protected override void OnCreated() => Singleton.KeepNewest(this, ref instance);
    protected override void OnFirstFrame() => Clicker.GoldChanged += UpdateCompanionSkillUIs;

    public void OpenSkillsOverlay(Companion companion)
    {
        AudioManager.Click();
        shownCompanion = companion;
        companionSkillOverlayNameText.text = companion.companionName;
        companionSkillOverlayImage.sprite = "Figures/" + companion.iconPath;
        companionSkillOverlaySkillsParentGO.RemoveChildren();
        foreach (Skill skill in companion.skills)
            skillRow.Copy<SkillUI>(companionSkillOverlaySkillsParentGO).Init(skill, companion);
        UpdateCompanionSkillUIs();
        companionSkillsOverlayGO.Appear();
    }

    public void UpdateCompanionSkillUIs()
    {
        if (shownCompanion == null)
            return;
        companionSkillOverlayLevelText.text = Texts.Get("Minigame/LEVEL_X", shownCompanion.level);
        companionSkillOverlayDpsText.text = $"+{Texts.Percent(shownCompanion.GetSumDpsBonus())}";
        foreach (GameObject row in companionSkillOverlaySkillsParentGO.Children)
            row.Get<SkillUI>()!.UpdateButton();
    }

    public void CloseSkillsOverlay()
    {
        AudioManager.Click();
        shownCompanion = null;
        companionSkillsOverlayGO.Vanish();
    }
}
