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

    Companion opened;

    static GameManager Road => GameManager.instance!;

    protected override void OnCreated() => Singleton.KeepNewest(this, ref instance);

    public void OpenGearOverlay(Companion companion)
    {
        AudioManager.Click();
        opened = companion;
        companionGearOverlayNameText.text = companion.companionName;
        companionGearOverlayLevelText.text = Texts.Get("Minigame/LEVEL_X", companion.level);
        companionGearOverlayImage.sprite = "Figures/" + companion.iconPath;
        UpdateGear(isSameList: false);
        companionGearOverlayGO.Appear();
    }

    void UpdateGear(bool isSameList = true)
    {
        UpdateGearSlots();
        companionGearOverlayDpsText.text = $"+{Texts.Percent(GameManager.ToScientificString(opened.GetSumDpsBonusForItems()))}";

        Item[] free = [.. Road.itemManager.ownedItems.Where(item => Road.IsItemEquippedAnywere(item) == null)];
        noGearText.SetActive(free.Length == 0);
        bool hasRoom = opened.equippedItems.Count < opened.GetGearSlots();
        availableItems.Load(free.Length, (row, i) => row.Get<ItemUi>()!.Init(free[i], hasRoom, () => Equip(free[i])), staysInPlace: isSameList);
    }

    /// <summary>A locked slot shows the skill that unlocks it, or the level required for that. Some companions never get all four slots.</summary>
    void UpdateGearSlots()
    {
        Skill[] openers = [.. opened.skills.Where(skill => skill.unlockGearSlot).OrderByDescending(opened.IsSkillActivated)];
        for (int i = 0; i < gearSlots.Count; i++)
        {
            bool isOpen = i < opened.GetGearSlots(), isEverOpen = i < openers.Length;
            gearSlots[i].gameObject.SetActive(isEverOpen);
            gearSlots[i].Show(opened.equippedItems.ElementAtOrDefault(i));
            gearSlots[i].emptySprite = isOpen ? "Signs/emptyHat" : "Signs/locked";
            gearSlots[i].gameObject.Child("opensWithText")!.Get<Text>()!.text = isOpen || !isEverOpen ? ""
                : opened.level >= openers[i].requiredLevel ? openers[i].name : $"{Texts.Get("Minigame/Required level")} {openers[i].requiredLevel}";
        }
    }

    void Equip(Item item)
    {
        if (opened.EquipItem(item))
            GearChanged();
    }

    public void UnequipItemFromSlot(int slotIndex)
    {
        AudioManager.Click();
        if (opened.UnequipItemFromSlot(slotIndex))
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
