namespace MinigameClicker;

/// <summary>Shows the gear of one companion, and the items available.</summary>
public class CompanionGearOverlay : Component
{
    public static CompanionGearOverlay? instance;

    public Fader companionGearOverlayGO;
    public Picture companionGearOverlayImage;
    public Text companionGearOverlayNameText, companionGearOverlayLevelText, companionGearOverlayDpsText;
    public List<Slot> gearSlots;
    public RecyclingList availableItems;
    public GameObject noGearText;

    Companion shownCompanion;

    protected override void OnCreated() => Singleton.KeepNewest(this, ref instance);

    public void OpenGearOverlay(Companion companion)
    {
        AudioManager.Click();
        shownCompanion = companion;
        companionGearOverlayNameText.text = companion.companionName;
        companionGearOverlayLevelText.text = Texts.Get("Minigame/LEVEL_X", companion.level);
        companionGearOverlayImage.sprite = "Figures/" + companion.iconPath;
        UpdateGear(isSameList: false);
        companionGearOverlayGO.Appear();
    }

    void UpdateGear(bool isSameList = true)
    {
        UpdateGearSlots();
        companionGearOverlayDpsText.text = $"+{Texts.Percent(GameManager.ToScientificString(shownCompanion.GetSumDpsBonusForItems()))}";

        Item[] availableGear = [.. Clicker.itemManager.ownedItems.Where(item => Clicker.IsItemEquippedAnywere(item) == null)];
        noGearText.SetActive(availableGear.Length == 0);
        bool hasRoom = shownCompanion.equippedItems.Count < shownCompanion.GetGearSlots();
        availableItems.Load(availableGear.Length,
            (row, i) => row.Get<ItemUi>()!.Init(availableGear[i], hasRoom, () => Equip(availableGear[i])), staysInPlace: isSameList);
    }

    /// <summary>A locked slot shows the skill that unlocks it, or the level required for that. Some companions never get all four slots.</summary>
    void UpdateGearSlots()
    {
        Skill[] slotSkills = [.. shownCompanion.skills.Where(skill => skill.unlockGearSlot).OrderByDescending(shownCompanion.IsSkillActivated)];
        for (int i = 0; i < gearSlots.Count; i++)
        {
            bool isOpen = i < shownCompanion.GetGearSlots(), canBeUnlocked = i < slotSkills.Length;
            gearSlots[i].gameObject.SetActive(canBeUnlocked);
            gearSlots[i].Show(shownCompanion.equippedItems.ElementAtOrDefault(i));
            gearSlots[i].emptySprite = isOpen ? "Signs/emptyHat" : "Signs/locked";
            gearSlots[i].gameObject.Child("opensWithText")!.Get<Text>()!.text = isOpen || !canBeUnlocked ? ""
                : shownCompanion.level >= slotSkills[i].requiredLevel ? slotSkills[i].name
                : $"{Texts.Get("Minigame/Required level")} {slotSkills[i].requiredLevel}";
        }
    }

    void Equip(Item item)
    {
        if (shownCompanion.EquipItem(item))
            GearChanged();
    }

    public void UnequipItemFromSlot(int slotIndex)
    {
        AudioManager.Click();
        if (shownCompanion.UnequipItemFromSlot(slotIndex))
            GearChanged();
    }

    void GearChanged()
    {
        UpdateGear();
        CompanionsPanel.instance!.UpdateCompanionsUIs();
    }

    public void CloseGearOverlay()
    {
        AudioManager.Click();
        companionGearOverlayGO.Vanish();
    }
}
