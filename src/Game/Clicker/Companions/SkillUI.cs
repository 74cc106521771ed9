namespace MinigameClicker;

/// <summary>A skill in the list of a companion: learned, for sale, or locked.</summary>
public class SkillUI : Component
{
    public Text skillName, description, priceText, requiredLevelText;
    public Picture skillImage, CoinImage;
    public GameObject checkImageGO, lockImageGO;
    public Button buyButton;

    Skill skill;
    Companion companion;

    public void Init(Skill newSkill, Companion newCompanion)
    {
        (skill, companion) = (newSkill, newCompanion);
        skillName.text = skill.name;
        description.text = skill.GetDescription();
        skillImage.sprite = "Skills/" + skill.image;
        priceText.text = GameManager.ToScientificString(skill.GetPrice(companion));
        requiredLevelText.text = $"{Texts.Get("Minigame/Required level")} {skill.requiredLevel}";
    }

    public void UpdateButton()
    {
        bool isLearned = companion.IsSkillActivated(skill), isLocked = !isLearned && companion.level < skill.requiredLevel;
        checkImageGO.SetActive(isLearned);
        lockImageGO.SetActive(isLocked);
        requiredLevelText.gameObject.SetActive(isLocked);
        buyButton.gameObject.SetActive(!isLearned && !isLocked);
        buyButton.isPressable = skill.GetPrice(companion) <= Clicker.goldAmount;
        skillImage.tint = isLocked ? Colour.Parse("505050") : Colour.White;
    }

    public void BuyButtonClicked()
    {
        if (companion.IsSkillActivated(skill) || !Clicker.SpendGold(skill.GetPrice(companion)))
            return;
        AudioManager.Click();
        companion.activatedSkills.Add(skill);
        if (skill.unlockSpellId != 0)
            Clicker.featuresUnlockManager.UnlockSpellsMenu();
        if (skill.unlockGearSlot)
            Clicker.featuresUnlockManager.UnlockCraftingMenu();
        CompanionSkillsOverlay.instance!.UpdateCompanionSkillUIs();
        CompanionsPanel.instance!.UpdateCompanionsUIs();
    }
}
