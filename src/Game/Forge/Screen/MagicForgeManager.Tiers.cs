namespace Pell2;

// The upgrade tab, which raises the tier of gear.
public partial class MagicForgeManager
{
    public Slot tierInput;
    public GameObject tierUpgradePopupGo, tierUpgradePopupRequirementsContGo, tierUpgradePopupMaxTierReachedGo;
    public GameObject tierRequiredItemsContainerTransform, tierHint;
    public Template ForgeRequiredItem;
    public Text tierPieceName, tierNowText, tierNextText;

    bool PutIntoTier(Item item)
    {
        if (!item.IsSalvagable())
            return false;
        if (!TierUpgrade.IsRareEnough(item))
        {
            FloatingTextManager.Say("UI/TIER_UPGRADE_RARITY_NOT_ENOUGH");
            return false;
        }
        WorkOn(new(item));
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
        WorkOn(gear);
    }

    void UpdateTierUpgradePopupItems()
    {
        Item? now = piece?.Piece;
        tierInput.Show(now);
        tierPieceName.text = now?.GetColoredName() ?? "";
        tierUpgradePopupGo.SetActive(now != null);
        tierHint.SetActive(now == null);
        if (now == null)
            return;

        bool isHighest = now.tier >= TierUpgrade.MaximumTierLevelForEquipments;
        Item next = isHighest ? now : now.Improved(newTier: now.tier + 1);
        string[] values = Values(now);
        tierNowText.text = string.Join('\n', values);
        tierNextText.text = string.Join('\n',
            Values(next).Select((value, line) => value == values[line] ? value : $"<color=#00ff00>{value}</color>"));
        FitValues();
        tierUpgradePopupMaxTierReachedGo.SetActive(isHighest);
        tierUpgradePopupRequirementsContGo.SetActive(!isHighest);
        FillTierRequiredItems(next.tier);
    }

    /// <summary>One value per line, so that two tiers can be compared.</summary>
    static string[] Values(Item gear) =>
    [
        $"{Texts.Get("UI/Tier")} {gear.tier}",
        .. gear.GetItemDamages().Select(damage => GlobalGameManager.GetDamageText(damage.damageType, damage.damageMin, damage.damageMax)),
        .. gear.GetArmor() > 0 ? [gear.GetArmorText()] : Array.Empty<string>(),
        .. gear.GetAdditionalAbilitiesText().Split('\n', StringSplitOptions.RemoveEmptyEntries),
    ];

    /// <summary>Reduces the font size if there are too many values.</summary>
    void FitValues()
    {
        const float Usual = 24, Smallest = 18;
        Vector2 room = tierNowText.Get<Widget>()!.size;
        float letters = Usual;
        do
            tierNowText.fontSize = tierNextText.fontSize = letters;
        while (letters-- > Smallest && new[] { tierNowText, tierNextText }.Any(text => text.LayoutFor(room.X).Size.Y > room.Y));
    }

    void FillTierRequiredItems(int toTier)
    {
        tierRequiredItemsContainerTransform.RemoveChildren();
        foreach (var (id, amount) in TierUpgrade.GetTierRequiredItems(toTier))
            ForgeRequiredItem.Copy<ForgeRequiredItemUi>(tierRequiredItemsContainerTransform)
                .SetItem(Game.itemManager.GetItemById(id)!, amount, Owned(id));
    }

    static int Owned(int itemId) => Bag.inventory.GetItemCount(itemId) + StorageChestManager.Storage.GetItemCount(itemId);

    public void StartTierUpgrade_Click()
    {
        if (anvil.isBusy || piece?.Piece.tier >= TierUpgrade.MaximumTierLevelForEquipments)
            return;
        AudioManager2.UiCommonClick();
        if (piece == null)
            Screen.ShowOverlayInfoWithBg(Texts.Get("UI/TIER_UPGRADE_ITEM_REQUIRED"));
        else if (TierUpgrade.GetTierRequiredItems(piece.Piece.tier + 1).Exists(needed => Owned(needed.itemId) < needed.amount))
            Screen.ShowOverlayInfoWithBg(Texts.Get("UI/TIER_UPGRADE_MISSING_REQUIRED_ITEMS"));
        else
            RaiseTier(piece);
    }

    void RaiseTier(OwnedGear gear)
    {
        int tier = gear.Piece.tier + 1;
        foreach (var (id, amount) in TierUpgrade.GetTierRequiredItems(tier))
            Pay(id, amount);
        WorkOn(gear.ReplaceWith(gear.Piece.Improved(newTier: tier)));

        anvil.Blow(tierInput);
        ShowNews(Texts.Get("UI/ITEM_UPGRADED", gear.Piece.Improved(newTier: 0).GetColoredName(), tier));
        GameEvents.Raise(new TierRaised(tier, gear.Piece.level));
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
