namespace Pell2;

// The upgrade tab, which raises the tier of gear.
public partial class MagicForgeManager
{
    public Slot tierInput;
    public GameObject tierUpgradePopupGo, tierUpgradePopupRequirementsContGo, tierUpgradePopupMaxTierReachedGo;
    public GameObject tierRequiredItemsContainerTransform, tierHint;
    public Template ForgeRequiredItem;
    public Text tierPieceName, tierNowText, tierNextText;

    bool SelectForTierUpgrade(Item item)
    {
        if (!item.IsSalvagable())
            return false;
        if (!TierUpgrade.IsRareEnough(item))
        {
            FloatingTextManager.Say("UI/TIER_UPGRADE_RARITY_NOT_ENOUGH");
            return false;
        }
        SelectGear(new(item));
        return true;
    }

    /// <summary>Called from the description of an item. Equipped gear stays on its owner.</summary>
    public void OpenTierUpgradePopupFromCharacterSheet(OwnedGear gear)
    {
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
            return;
        }
        OpenPanel(tierContGo);
        SelectGear(gear);
    }

    void UpdateTierUpgradePopupItems()
    {
        Item? current = selectedGear?.Piece;
        tierInput.Show(current);
        tierPieceName.text = current?.GetColoredName() ?? "";
        tierUpgradePopupGo.SetActive(current != null);
        tierHint.SetActive(current == null);
        if (current == null)
            return;

        bool isHighest = current.tier >= TierUpgrade.MaximumTierLevelForEquipments;
        Item next = isHighest ? current : current.Improved(newTier: current.tier + 1);
        string[] values = GetValues(current);
        tierNowText.text = string.Join('\n', values);
        tierNextText.text = string.Join('\n',
            GetValues(next).Select((value, line) => value == values[line] ? value : $"<color=#00ff00>{value}</color>"));
        FitValues();
        tierUpgradePopupMaxTierReachedGo.SetActive(isHighest);
        tierUpgradePopupRequirementsContGo.SetActive(!isHighest);
        FillTierRequiredItems(next.tier);
    }

    /// <summary>One value per line, so that two tiers can be compared.</summary>
    static string[] GetValues(Item gear) =>
    [
        $"{Texts.Get("UI/Tier")} {gear.tier}",
        .. gear.GetItemDamages().Select(damage => GlobalGameManager.GetDamageText(damage.damageType, damage.damageMin, damage.damageMax)),
        .. gear.GetArmor() > 0 ? [gear.GetArmorText()] : Array.Empty<string>(),
        .. gear.GetAdditionalAbilitiesText().Split('\n', StringSplitOptions.RemoveEmptyEntries),
    ];

    /// <summary>Reduces the font size if there are too many values.</summary>
    void FitValues()
    {
        const float DefaultFontSize = 24, MinFontSize = 18;
        Vector2 size = tierNowText.Get<Widget>()!.size;
        float fontSize = DefaultFontSize;
        do
            tierNowText.fontSize = tierNextText.fontSize = fontSize;
        while (fontSize-- > MinFontSize && new[] { tierNowText, tierNextText }.Any(text => text.LayoutFor(size.X).Size.Y > size.Y));
    }

    void FillTierRequiredItems(int toTier)
    {
        tierRequiredItemsContainerTransform.RemoveChildren();
        foreach (var (id, amount) in TierUpgrade.GetTierRequiredItems(toTier))
            ForgeRequiredItem.Copy<ForgeRequiredItemUi>(tierRequiredItemsContainerTransform)
                .SetItem(Game.itemManager.GetItemById(id)!, amount, CountOwned(id));
    }

    static int CountOwned(int itemId) => Bag.inventory.GetItemCount(itemId) + StorageChestManager.Storage.GetItemCount(itemId);

    public void StartTierUpgrade_Click()
    {
        if (anvil.isBusy || selectedGear?.Piece.tier >= TierUpgrade.MaximumTierLevelForEquipments)
            return;
        AudioManager2.UiCommonClick();
        if (selectedGear == null)
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/TIER_UPGRADE_ITEM_REQUIRED"));
        else if (TierUpgrade.GetTierRequiredItems(selectedGear.Piece.tier + 1).Exists(needed => CountOwned(needed.itemId) < needed.amount))
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/TIER_UPGRADE_MISSING_REQUIRED_ITEMS"));
        else
            RaiseTier(selectedGear);
    }

    void RaiseTier(OwnedGear gear)
    {
        int tier = gear.Piece.tier + 1;
        foreach (var (id, amount) in TierUpgrade.GetTierRequiredItems(tier))
            Pay(id, amount);
        SelectGear(gear.ReplaceWith(gear.Piece.Improved(newTier: tier)));

        anvil.Blow(tierInput);
        ShowMessage(Texts.Get("UI/ITEM_UPGRADED", gear.Piece.Improved(newTier: 0).GetColoredName(), tier));
        GameEvents.Raise(new GearTierRaised(tier, gear.Piece.level));
        DiscordMessageSender.SendItemUpgraded(gear.Piece.Improved(newTier: tier));
        UpdateTabButtonStates();
    }

    /// <summary>Takes materials from the bag first, then from the storage chest.</summary>
    static void Pay(int itemId, int amount)
    {
        int fromBag = Math.Min(amount, Bag.inventory.GetItemCount(itemId));
        Bag.RemoveItemById(itemId, fromBag);
        StorageChestManager.Storage.RemoveItemById(itemId, amount - fromBag);
    }
}
