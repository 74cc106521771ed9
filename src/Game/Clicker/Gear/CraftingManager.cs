using Pell2;
using static MinigameClicker.ForgeRules;

namespace MinigameClicker;

/// <summary>The smithy: three hammers that create random items, and the list of owned items.</summary>
public class CraftingManager : Component
{
    const int MaxRollCount = 3;
    const double AdvancedRollPrice = 35, SuperiorRollPrice = 120;

    static TimeSpan rollCooldown => TimeSpan.FromHours(3) / (1 + Clicker.buildingManager.GetEffect(BuildingId.Inn) / 100);

    /// <summary>Time of the last free strike, and number of free strikes used. The cooldown starts when all are used.</summary>
    [Saved] public DateTime lastCommonRollDateTime;
    [Saved] public int rollCount;

    public Fader craftingPanelGO;
    public Button craftingButtonCommonGO;
    public Text craftingButtonCommonTimeText, advancedPriceText, superiorPriceText;
    public RecyclingList craftedItems;
    public GameObject noCraftedItemsText;

    protected override void OnFirstFrame()
    {
        (advancedPriceText.text, superiorPriceText.text) = ($"{AdvancedRollPrice}", $"{SuperiorRollPrice}");
        Clicker.TreasureChanged += UpdateButtons;
        CallRepeatedly(UpdateButtons, 1, 1);
        UpdateButtons();
        if (rollCount < MaxRollCount)
            MenuUi.instance!.ShowBadge(ClickerMenu.Crafting);
    }

    /// <summary>Called when the panel opens and when another panel has changed the items.</summary>
    public void FillCraftedItems() => FillCraftedItems(isSameList: false);

    void FillCraftedItems(bool isSameList)
    {
        List<Item> owned = Clicker.itemManager.ownedItems;
        noCraftedItemsText.SetActive(owned.Count == 0);
        craftedItems.Load(owned.Count,
            (row, i) => row.Get<ItemUi>()!.Init(owned[i], Clicker.IsItemEquippedAnywere(owned[i]) == null, () => Drop(owned[i])), isSameList);
    }

    /// <summary>Asks for confirmation if the item is epic or better.</summary>
    void Drop(Item item)
    {
        if (item.rarity >= Item.Rarity.EPIC)
            Clicker.popups.Ask(item.GetColoredName(), "Minigame/DROP_ITEM", DropNow);
        else
            DropNow();

        void DropNow()
        {
            Clicker.itemManager.DropItem(item);
            FillCraftedItems(isSameList: true);
        }
    }

    void UpdateButtons()
    {
        TimeSpan timeLeft = rollCount < MaxRollCount ? TimeSpan.Zero : Cooldown.Remaining(ref lastCommonRollDateTime, Clock.LocalNow, rollCooldown);
        if (rollCount >= MaxRollCount && timeLeft == TimeSpan.Zero)
        {
            rollCount = 0;
            MenuUi.instance!.ShowBadge(ClickerMenu.Crafting);
        }
        craftingButtonCommonGO.isPressable = rollCount < MaxRollCount;
        craftingButtonCommonTimeText.text = rollCount < MaxRollCount
            ? Texts.Get("Minigame/X_MORE_FOR_NOW", MaxRollCount - rollCount) : timeLeft.ToString(@"hh\:mm\:ss");
    }

    public void StartCraftingRoll(Hammer hammer)
    {
        AudioManager.Click();
        if (!Pay(hammer))
            return;
        int bonus = hammer == Hammer.Plain ? (int)Clicker.buildingManager.GetEffect(BuildingId.TownHall) : 0;
        Item item = Clicker.itemManager.GetRandomItemWithRarity(GetCraftedRarity(hammer, GameRandom.Range(1, 100) + bonus));
        Clicker.itemManager.AddItemToOwned(item);
        Clicker.statsManager.IncreaseStat(StatsManager.ItemCrafted, 1);
        Clicker.dailyQuestManager.AddAmount(1, DailyQuest.QuestType.COLLECT_ITEM_AMOUNT);
        UpdateButtons();
        FillCraftedItems(isSameList: true);
        Get<CraftingRoll>()!.Show(item);
    }

    bool Pay(Hammer hammer)
    {
        if (hammer != Hammer.Plain)
            return Clicker.PayGems(hammer == Hammer.Advanced ? AdvancedRollPrice : SuperiorRollPrice);
        if (rollCount >= MaxRollCount)
            return false;
        rollCount++;
        lastCommonRollDateTime = Clock.LocalNow;
        return true;
    }
}
