using static Pell2.Item.ItemType;

namespace Pell2;

/// <summary>The card of an item: its properties, and buttons for what can be done with it.</summary>
public class ItemInfoPopupUi : Component
{
    /// <summary>Where the item was clicked.</summary>
    public enum ClickSource
    {
        Inventory, CharacterSheet, StorageChest, NpcInventory, ForgeResult, LootSelectPanel, SideQuestRewardUi, Compare,
        CombatUi, CombatWinLoot, SeasonReward, MissionReward,
    }

    static readonly Colour UnknownColour = Colour.Parse("9D9D9D");

    public GameObject wornNowText;
    public Slot itemImage;
    public Text itemName, itemTypeText, damageText, specialAbilityText, additionalAbilitiesText, scaleWithAttributeText, descriptionText;
    public Text levelText, rarityText, valueText, gearScoreText, changesText;
    public GameObject socketsContainerGo;
    public List<Slot> itemInfoSocketElementUis = [];
    public GameObject buttonsContainerGo;

    [NotSerialized] public Item item;
    [NotSerialized] public int slotId;
    [NotSerialized] public ClickSource clickSource;

    /// <summary>True for rewards, which are described only while they are held.</summary>
    bool isHeld;

    bool IsReward => clickSource is ClickSource.SeasonReward or ClickSource.MissionReward or ClickSource.SideQuestRewardUi;

    public void Init(Item newItem, int newSlotId, ClickSource source)
    {
        (item, slotId, clickSource) = (newItem, newSlotId, source);
        isHeld = IsReward && Pointer.isPressed;
        UpdateElements();
    }

    /// <summary>A reward that is scrolled away or replaced while it is held doesn't notice the release.</summary>
    protected override void OnFrame()
    {
        if (isHeld && !Pointer.isPressed)
            Gui.HideItemInfo();
    }

    // ---- Content ----

    void UpdateElements()
    {
        bool isKnown = !item.isStatsHidden, isGear = item.IsSalvagable();
        bool isTypeShownAsName = item.isGenerated && !PlayerSettings.AreGearNamesShown;
        wornNowText.SetActive(clickSource == ClickSource.Compare);
        itemImage.Show(item, hasNameBeside: true);
        BaseSkill? taughtSkill = item.specialAbility == Item.SpecialAbility.SkillBook
            ? Game.skillManager.GetSkillByClassName(item.specialAbilityStringValue) : null;
        if (taughtSkill != null)
            itemImage.sprite = "Skills/" + taughtSkill.image;   // all books of a school have the same picture
        itemImage.rarity ??= UnknownColour;
        itemName.text = isKnown ? item.GetColoredName() : item.GetItemTypeText();
        itemTypeText.ShowIfAny(item.itemType == KEY ? $"{item.GetItemTypeText()} [{item.id}]"
            : isGear && isKnown && !isTypeShownAsName ? item.GetItemTypeText() : "");

        damageText.ShowIfAny(isKnown ? GetDamageText() : "");
        specialAbilityText.ShowIfAny(isKnown ? item.GetSpecialAbilityText() : "");
        additionalAbilitiesText.ShowIfAny(isKnown ? item.GetAdditionalAbilitiesText() : "");
        scaleWithAttributeText.ShowIfAny(isKnown ? GetAttributeScale() : "");
        descriptionText.ShowIfAny(isKnown ? item.GetDescription() : Texts.Get("ItemDesc/Item_hidden"));
        ShowSockets(isKnown ? item.numberOfSockets : 0);

        levelText.ShowIfAny(GetLevelText());
        rarityText.ShowIfAny(isKnown ? item.GetColoredRarity() : "");
        valueText.ShowIfAny(GetValueText());
        gearScoreText.ShowIfAny(isGear && isKnown ? $"{Texts.Get("UI/Gear Score")}: {item.GetGearScore()}" : "");
        if (taughtSkill != null)
            ShowWhoCanLearn(taughtSkill);
        else
            ShowChanges(1);
        ShowButtons();
    }

    /// <summary>Shows for each party member whether they can learn the skill of a book.</summary>
    void ShowWhoCanLearn(BaseSkill skill)
    {
        string school = skill.GetAbilityTypeString();
        changesText.ShowIfAny(string.Join('\n',
            from member in Party.GetCharacters()
            let answer = member.IsSkillLearned(skill) ? Texts.Get("UI/BOOK_KNOWN") : member.GetMissingPoints(skill) switch
            {
                null        => ChangedStats.Loss(Texts.Get("UI/BOOK_NO_ROOM", school)),
                <= 0        => ChangedStats.Gain(Texts.Get("UI/BOOK_READY")),
                var missing => Texts.Get("UI/BOOK_POINTS", missing, school),
            }
            select $"{Text.Escape(member.name)}: {answer}"));
    }

    /// <summary>
    /// Shows how the item would change the open party member or, at a trader's and after a victory, each member. There, it also shows whose level
    /// is too low.
    /// </summary>
    void ShowChanges(int gearNumber)
    {
        Character[] members = !item.IsSalvagable() || item.isStatsHidden ? [] : clickSource switch
        {
            ClickSource.Inventory when Gui.openedCharacterSheet is { } openedMember => [openedMember],
            ClickSource.NpcInventory or ClickSource.CombatWinLoot => [.. Party.GetCharacters()],
            _ => [],
        };
        if (clickSource == ClickSource.Inventory)
            Pictures.Prepare(members.Select(member => EquipmentRules.TryOn(member, item, gearNumber).GetFigurePicture()));   // drawn in advance
        string levelWarning = ChangedStats.Loss(Texts.Get("UI/Requires level x", item.level));
        changesText.ShowIfAny(string.Join('\n',
            from member in members
            let isLevelTooLow = clickSource != ClickSource.Inventory && item.level > member.level
            group Text.Escape(member.name) by isLevelTooLow ? levelWarning : GuiManager.GetChangesBy(member, item, gearNumber) into names
            where names.Key != ""
            select $"{(members.Length > 1 ? string.Join(", ", names) : Texts.Get("UI/Equip"))}: {names.Key}"));
    }

    string GetDamageText() => item.GetArmor() > 0 ? item.GetArmorText()
        : string.Join('\n', item.GetItemDamages().Select(damage =>
            GlobalGameManager.GetDamageText(damage.damageType, damage.damageMin, damage.damageMax)));

    string GetAttributeScale() => item.itemAttributeScale switch
    {
        CharacterAttribute.None => "",
        CharacterAttribute.Strength or CharacterAttribute.Dexterity => Texts.Get("UI/Scales with Strength"),
        CharacterAttribute.Intelligence => Texts.Get("UI/Scales with Intelligence"),
        _ => Texts.Get("UI/NONE"),
    };

    string GetLevelText()
    {
        if (clickSource == ClickSource.CombatUi)
            return "";
        string level = item.level == 0 ? "" : Texts.Get("UI/Requires level x", item.level);
        string cost = item.actionCost == 0 || ItemButtons.IsForTheCamp(item)
            || !CombatManagerUi.IsInCombat() || clickSource == ClickSource.CombatWinLoot
            ? ""
            : $"{Texts.Get(item.IsSalvagable() ? "UI/Equip" : "UI/Use")}: {item.actionCost} {Texts.Get("UI/AP")}";
        return $"{level}\n{cost}".Trim();
    }

    string GetValueText()
    {
        if (IsReward || clickSource != ClickSource.NpcInventory && !item.IsSellable())
            return "";
        int value = clickSource == ClickSource.NpcInventory && !NpcManagerUi.instance!.IsBuybackActive
            ? item.GetSellValueForBuy()
            : item.GetSellValue();
        return $"{Texts.Get(IsInStack ? "UI/Value of each" : "UI/Value")}: {Texts.Get("UI/x gold", value)}";
    }

    /// <summary>True if the item is part of a stack, in the bag or at a trader's.</summary>
    bool IsInStack => clickSource switch
    {
        ClickSource.Inventory    => Bag.inventory.AmountAt(slotId) > 1,
        ClickSource.NpcInventory => NpcManagerUi.instance!.Shelf.AmountAt(slotId) > 1,
        _                        => false,
    };

    void ShowSockets(int amount)
    {
        socketsContainerGo.SetActive(amount > 0);
        for (int i = 0; i < itemInfoSocketElementUis.Count; i++)
        {
            Slot socket = itemInfoSocketElementUis[i];
            socket.gameObject.SetActive(i < amount);
            socket.Show(i < item.socketIds.Count ? Game.itemManager.GetItemById(item.socketIds[i]) : null);
        }
    }

    void ShowButtons()
    {
        HashSet<ItemButton> availableButtons = ItemButtons.For(item, clickSource, Gui.GetSituation(item));
        bool isAnyShown = false;
        foreach (Button button in buttonsContainerGo.GetAllBelow<Button>())
        {
            bool isAvailable = Enum.TryParse(button.name, out ItemButton itemButton) && availableButtons.Contains(itemButton);
            button.gameObject.SetActive(isAvailable);
            isAnyShown |= isAvailable;
        }
        buttonsContainerGo.SetActive(isAnyShown);
    }

    // ---- Actions ----

    public void EquipSlot1() => Gui.EquipItemOnOpenedCharacter(item, slotId, 1);
    public void EquipSlot2() => Gui.EquipItemOnOpenedCharacter(item, slotId, 2);
    public void Compare_Click() => Compare(1);
    public void CompareSecond_Click() => Compare(2);

    void Compare(int gearNumber)
    {
        ShowChanges(gearNumber);
        Gui.ShowComparePopups(item, gearNumber);
        AudioManager2.DecorativeElelmentClick();
    }

    public void Unequip()
    {
        Gui.HideItemInfo();
        if (Bag.HasRoomFor(1) && CombatManagerUi.IsAbleToEquipItem(item) && Gui.TakeOff((SlotId)slotId))
            AudioManager2.UiItemPositionChange();
    }

    public void SellToNpc() => NpcManagerUi.instance!.SellItemToNpc(item, slotId);
    public void BuyFromNpc() => NpcManagerUi.instance!.BuyFromNpc(item, slotId);

    public void PutIntoForge() => MagicForgeManager.instance!.AddItem(item, slotId);
    public void PutIntoStorage() => StorageChestManager.instance!.PutAway(item, slotId);
    public void GetFromStorage() => StorageChestManager.instance!.TakeOut(item, slotId);

    public void UpgradeButton_Click() => MagicForgeManager.instance!.OpenTierUpgradePopupFromCharacterSheet(
        clickSource == ClickSource.CharacterSheet ? new(item, Gui.openedCharacterSheet, (SlotId)slotId) : new(item));

    public void GetMoreButton_Click()
    {
        GetMoreItemManagerUi.instance!.OpenPanel(item);
        Gui.HideItemInfo();
    }

    public void UseItem()
    {
        Gui.HideItemInfo();
        ItemUse.Use(item, slotId);
    }
}
