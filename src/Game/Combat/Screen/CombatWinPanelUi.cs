namespace Pell2;

/// <summary>Lists the loot of a victory, and says which items didn't fit into the bag.</summary>
public class CombatWinPanelUi : Component
{
    public Text combatEndWinPanelGoldText, combatWinLootNameText, combatWinLootValuesText, combatWinKeyInMailboxText;
    public GameObject combatWinLootElementsContTransform, combatWinLootTakenGo, combatWinLootNotEnoughSpaceGo, combatWinNoLootGo;
    public Template CombatWinLoot;

    [NotSerialized] public Item? describedItem;

    public void Init(int gold, List<LootItemWithAmount> items, List<LootItemWithAmount> onFloor, Item? keyInMailbox)
    {
        combatWinLootElementsContTransform.RemoveChildren();
        foreach (LootItemWithAmount entry in items)
            CombatWinLoot.Copy<CombatWinLootElement>(combatWinLootElementsContTransform).Init(entry, !onFloor.Contains(entry));
        combatEndWinPanelGoldText.text = Texts.Get("UI/x gold", gold);
        combatWinLootTakenGo.SetActive(items.Count > 0 && onFloor.Count == 0 && keyInMailbox == null);
        combatWinLootNotEnoughSpaceGo.SetActive(onFloor.Count > 0);
        combatWinNoLootGo.SetActive(items.Count == 0);
        combatWinKeyInMailboxText.gameObject.SetActive(keyInMailbox != null);
        combatWinKeyInMailboxText.text = keyInMailbox == null ? "" : $"{keyInMailbox.GetColoredName()}: {Texts.Get("UI/MAILBOX_KEEPS_IT")}";
        // Shown even if the described item has no values, or slots and button would move while the pointer is on its way to them.
        combatWinLootValuesText.gameObject.SetActive(items.Exists(entry => entry.item.isGenerated));
        DescribeLoot(items.FirstOrDefault()?.item);
    }

    /// <summary>Shows the name of an item, and its values in a second line.</summary>
    public void DescribeLoot(Item? item)
    {
        describedItem = item;
        combatWinLootNameText.gameObject.SetActive(item != null);
        foreach (CombatWinLootElement element in combatWinLootElementsContTransform.GetAllBelow<CombatWinLootElement>())
            element.HighlightIfSelected(item);
        if (item == null)
            return;
        string use = item.GetArmor() > 0 ? item.GetArmorText()
            : string.Join(", ", item.GetItemDamages().Select(damage =>
                $"{damage.damageMin} - {damage.damageMax} {GlobalGameManager.GetDamageTypeString(damage.damageType)}"));
        string level = Texts.Get("UI/Requires level x", item.level);
        combatWinLootNameText.text = item.GetColoredName();
        combatWinLootValuesText.text = item.isGenerated ? Text.SideBySide([use, .. item.GetAdditionalAbilitiesText().Split('\n'), level]) : "";
    }
}
