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
        Character wearer = openedCharacterSheet!;
        characterSheetContChangedStatsGo.gameObject.SetActive(false);
        InventoryDragElement.instance!.ClearDraggableItem();
        if (item.level > wearer.level)
        {
            FloatingTextManager.Say("UI/Your level is not high enough to equip this item!", 2.5f);
            return;
        }
        // Check for room first: a full bag must not cost action points.
        if (!EquipmentRules.HasRoomToEquip(Bag, wearer, item, gearNumber) || !CombatManagerUi.IsAbleToEquipItem(item))
            return;

        ChangedStats before = ChangedStats.GetStats(wearer);
        AudioManager2.UiItemPositionChange();
        EquipmentRules.Equip(Bag, wearer, item, slotId, gearNumber);
        HideItemInfo(false);
        GearChanged(before);
    }

    void PutOnFromBag(Item item, int slotId)
    {
        if (isInventoryPanelOpen && item.IsSalvagable())
            EquipItemOnOpenedCharacter(item, slotId, 1);
    }

    /// <summary>Moves equipped gear to the bag. False if there is no room.</summary>
    public bool TakeOff(SlotId slot, int bagSlot = -1)
    {
        ChangedStats before = ChangedStats.GetStats(openedCharacterSheet!);
        if (!EquipmentRules.Unequip(Bag, openedCharacterSheet!, slot, bagSlot))
            return false;
        GearChanged(before);
        return true;
    }

    public void ThrowAway(SlotId slot)
    {
        ChangedStats before = ChangedStats.GetStats(openedCharacterSheet!);
        openedCharacterSheet!.RemoveItemAtSlot(slot);
        GearChanged(before);
    }

    void GearChanged(ChangedStats before)
    {
        UpdateBagAndSheet();
        ShowChangedStatsPopup(before);
    }

    void ShowChangedStatsPopup(ChangedStats before)
    {
        const float StaySeconds = 4;
        string difference = before.DifferenceTo(ChangedStats.GetStats(openedCharacterSheet!));
        if (difference == "")
            return;
        characterSheetContChangedStatsText.text = difference;
        Fader popup = characterSheetContChangedStatsGo;
        popup.Appear(0.4f).Then(() => popup.Vanish(after: StaySeconds));
    }

    /// <summary>Short list of the stats that the item would change, beginning with the weapon damage.</summary>
    public static string GetChangesBy(Character wearer, Item item, int gearNumber)
    {
        Character fitted = EquipmentRules.TryOn(wearer, item, gearNumber);
        int harder = GetBlow(fitted) - GetBlow(wearer);
        string blow = $"{Texts.Get("UI/Weapon Damage")} {fitted.GetWeaponDamageSumText()}";
        return Text.SideBySide(
        [
            harder > 0 ? ChangedStats.Gain(blow) : harder < 0 ? ChangedStats.Loss(blow) : "",
            .. ChangedStats.GetStats(wearer).DifferenceTo(ChangedStats.GetStats(fitted), minResistanceChange: 1).Split('\n'),
        ]);
    }

    static int GetBlow(Character member) => member.GetEquippedWeapon() is not { } weapon ? 0
        : member.GetScaledItemDamages(weapon).Sum(damage => damage.damageMin + damage.damageMax);

    public void HideChangedStatsPopup_Click()
    {
        Tween.StopAll(characterSheetContChangedStatsGo);
        characterSheetContChangedStatsGo.gameObject.SetActive(false);
    }
}
