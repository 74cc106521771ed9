namespace Pell2;

// Equipping and removing gear of the open party member, and the changes of stats.
public partial class GuiManager
{
    public List<CharacterSheetElementUi> characterSheetElementUis = [];
    public Fader characterSheetContChangedStatsGo;
    public Text characterSheetContChangedStatsText;

    public void UpdateCharacterSheetSlots()
    {
        if (openedCharacterSheet != null)
            foreach (CharacterSheetElementUi slot in characterSheetElementUis)
                slot.UpdateElements();
    }

    /// <summary>Equips an item. Rings and necklaces have two slots, so <paramref name="gearNumber"/> is 1 or 2.</summary>
    public void EquipItemOnOpenedCharacter(Item item, int slotId, int gearNumber)
    {
        Character member = openedCharacterSheet!;
        HideItemInfo();
        characterSheetContChangedStatsGo.gameObject.SetActive(false);
        InventoryDragElement.instance!.ClearDraggableItem();
        if (item.level > member.level)
        {
            FloatingTextManager.Say("UI/Your level is not high enough to equip this item!", 2.5f);
            return;
        }
        // Check for room first: a full bag must not cost action points.
        if (!EquipmentRules.HasRoomToEquip(Bag, member, item, gearNumber) || !CombatManagerUi.IsAbleToEquipItem(item))
            return;

        ChangedStats previousStats = ChangedStats.GetStats(member);
        AudioManager2.UiItemPositionChange();
        EquipmentRules.Equip(Bag, member, item, slotId, gearNumber);
        GearChanged(previousStats);
    }

    /// <summary>Keeps the card of other items open, because it has the button to use them.</summary>
    void EquipFromBag(Item item, int slotId)
    {
        if (isInventoryPanelOpen && item.IsSalvagable())
            EquipItemOnOpenedCharacter(item, slotId, 1);
    }

    /// <summary>Moves equipped gear to the bag. False if there is no room.</summary>
    public bool TakeOff(SlotId slot, int bagSlot = -1)
    {
        ChangedStats previousStats = ChangedStats.GetStats(openedCharacterSheet!);
        if (!EquipmentRules.Unequip(Bag, openedCharacterSheet!, slot, bagSlot))
            return false;
        GearChanged(previousStats);
        return true;
    }

    public void ThrowAway(SlotId slot)
    {
        ChangedStats previousStats = ChangedStats.GetStats(openedCharacterSheet!);
        openedCharacterSheet!.RemoveItemAtSlot(slot);
        GearChanged(previousStats);
    }

    void GearChanged(ChangedStats previousStats)
    {
        UpdateBagAndSheet();
        ShowChangedStatsPopup(previousStats);
    }

    void ShowChangedStatsPopup(ChangedStats previousStats)
    {
        const float StaySeconds = 4;
        string difference = previousStats.DifferenceTo(ChangedStats.GetStats(openedCharacterSheet!));
        if (difference == "")
            return;
        characterSheetContChangedStatsText.text = difference;
        Fader popup = characterSheetContChangedStatsGo;
        popup.Appear(0.4f).Then(() => popup.Vanish(after: StaySeconds));
    }

    /// <summary>Short list of the stats that the item would change, beginning with the weapon damage.</summary>
    public static string GetChangesBy(Character member, Item item, int gearNumber)
    {
        Character preview = EquipmentRules.TryOn(member, item, gearNumber);
        int damageChange = GetWeaponDamage(preview) - GetWeaponDamage(member);
        string damageText = $"{Texts.Get("UI/Weapon Damage")} {preview.GetWeaponDamageSumText()}";
        BaseSkill attack = AttackOf(preview);
        int costChange = attack.GetActionCost() - AttackOf(member).GetActionCost();
        string costText = $"{attack.GetSkillName()}: {attack.GetActionCost()} {Texts.Get("UI/AP")}";
        return Text.SideBySide(
        [
            damageChange > 0 ? ChangedStats.Gain(damageText) : damageChange < 0 ? ChangedStats.Loss(damageText) : "",
            costChange > 0 ? ChangedStats.Loss(costText) : costChange < 0 ? ChangedStats.Gain(costText) : "",
            .. ChangedStats.GetStats(member).DifferenceTo(ChangedStats.GetStats(preview), minResistanceChange: 1).Split('\n'),
        ]);
    }

    static BaseSkill AttackOf(Character member) => SkillManager.Catalogue.GetSkillByClassName(nameof(WeaponAttack))!.For(member);

    static int GetWeaponDamage(Character member) => member.GetEquippedWeapon() is not { } weapon ? 0
        : member.GetScaledItemDamages(weapon).Sum(damage => damage.damageMin + damage.damageMax);

    public void HideChangedStatsPopup_Click()
    {
        Tween.StopAll(characterSheetContChangedStatsGo);
        characterSheetContChangedStatsGo.gameObject.SetActive(false);
    }
}
