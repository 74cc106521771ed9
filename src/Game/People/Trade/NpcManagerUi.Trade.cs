using static Pell2.NpcInventoryManager;

namespace Pell2;

// Trading: the trader's wares on the left, the party's bag on the right. Sold items can be bought back at the same price.
public partial class NpcManagerUi
{
    const int NewWaresAtNpcCost = 20;

    /// <summary>The shelf that is shown.</summary>
    [NotSerialized] public int currentNpcInventoryCategory = Gears;
    [NotSerialized] public bool isNpcPanelOpen;

    public Fader npcTradePanelGo;
    public TitleBar tradePanelNpcNameText;
    public Text tradePanelNpcWordsText, tradePanelGoldAmountText, tradePanelGemAmountText, tradePanelNewWaresButtonCostText;
    public Picture tradePanelNpcImage;
    public Button newWaresButton;
    public GameObject noWaresText, npcTradePanelInventoryContainer;
    public RadioGroup npcInventoryCategories;
    public List<InventoryDropzoneNpc> npcInventorySlotsContTransform = [];

    static NpcInventoryManager Stock => Game.npcInventoryManager;
    public Inventory Shelf => Stock.GetActiveInventoryByIndex(currentNpcInventoryCategory);
    public bool IsBuybackActive => currentNpcInventoryCategory == Buyback;

    // ---- Opening and closing ----

    public void OpenNpcTradePanel()
    {
        AudioManager2.UiCommonClick2();
        CloseNpcTalkPanel();
        FloatingTextManager.HideText();
        VendorStock.SetupNpcInventory(openedNpc);
        isNpcPanelOpen = true;
        tradePanelNpcNameText.title = openedNpc.fancyName;
        tradePanelNpcWordsText.text = $"<i>{openedNpc.GetLastRow()}</i>";
        tradePanelNpcImage.sprite = PortraitOf(talkingNpc!);
        tradePanelNewWaresButtonCostText.text = $"{NewWaresAtNpcCost}";
        newWaresButton.isPressable = VendorStock.HasWares(openedNpc);
        InventoryPageManagerUi.instance.MoveInto(npcTradePanelInventoryContainer, SellItemToNpc, isUnusable: item => GetRefusal(item) != null);
        ShowFirstShelfWithWares();
        npcTradePanelGo.Appear();
    }

    static string PortraitOf(TalkingNpc trader) => $"Figures/{trader.Get<Figure>()!.body}";

    public void CloseNpcTradePanel()
    {
        AudioManager2.UiCommonClick();
        Gui.HideItemInfo();
        isNpcPanelOpen = false;
        npcTradePanelGo.Vanish();
        InventoryDragElement.instance!.ClearDraggableItem();
        EndTalk();
    }

    // ---- Wares ----

    public void SwitchNpcInventoryCategory_Click(int category)
    {
        AudioManager2.UiCommonClick();
        SwitchNpcInventoryCategory(category);
    }

    void ShowFirstShelfWithWares() => SwitchNpcInventoryCategory(
        Enumerable.Range(Gears, Others).FirstOrDefault(category => Stock.GetActiveInventoryByIndex(category).GetUsedSpace() > 0, Gears));

    void SwitchNpcInventoryCategory(int category)
    {
        currentNpcInventoryCategory = category;
        npcInventoryCategories.Choose(npcInventoryCategories.gameObject.Children[category - 1].Get<Button>()!);
        Gui.HideItemInfo();
        UpdateNpcInventory();
    }

    public void UpdateNpcInventory()
    {
        for (int slot = 0; slot < npcInventorySlotsContTransform.Count; slot++)
            npcInventorySlotsContTransform[slot].Show(slot, Shelf);
        noWaresText.SetActive(Shelf.GetUsedSpace() == 0);
        UpdateCurrenciesText();
    }

    /// <summary>Also called while the shop is open on top of this panel.</summary>
    void UpdateCurrenciesText() =>
        (tradePanelGoldAmountText.text, tradePanelGemAmountText.text) = (Texts.Amount(Bag.inventory.goldAmount), Texts.Amount(Game.gemAmount));

    public void GetMoreGoldButton_Click() => GetMoreItemManagerUi.OpenPanel(RewardItems.Gold);
    public void GetMoreGemButton_Click() => GetMoreItemManagerUi.OpenPanel(RewardItems.Gem);

    /// <summary>Costs gems. Items that were bought before can be available again.</summary>
    public void GetNewWaresButtonClick()
    {
        Gui.HideItemInfo();
        if (Game.gemAmount < NewWaresAtNpcCost)
        {
            Gui.OpenNotEnoughGemsPopup(NewWaresAtNpcCost);
            return;
        }
        AudioManager2.UiItemPositionChange();
        Game.RemoveGems(NewWaresAtNpcCost);
        openedNpc.npcData.numberOfNewWaresRequests++;
        VendorStock.SetupNpcInventory(openedNpc);
        ShowFirstShelfWithWares();
        SaveManager.SavePell2();
    }

    // ---- Buying ----

    public void BuyFromNpc(Item item, int slotId)
    {
        Gui.HideItemInfo();
        if (GetMaxAffordable(item) > 1)
            OpenBuyMultiplePopup(item, slotId);
        else
            Buy(item, slotId, 1);
    }

    public void BuyOneAtOnce(Item item, int slotId)
    {
        Gui.HideItemInfo();
        Buy(item, slotId, 1);
    }

    int GetMaxAffordable(Item item)
    {
        long price = Math.Max(1, InventoryManager.GetPrice(item, 1, IsBuybackActive));
        return item.IsStackable() ? (int)Math.Min(Shelf.GetItemCount(item.id), Bag.inventory.goldAmount / price) : 1;
    }

    void Buy(Item item, int slotId, int amount)
    {
        if (Shelf.GetItemAtSlotId(slotId) != item)
            return;
        long price = InventoryManager.GetPrice(item, amount, IsBuybackActive);
        switch (Bag.BuyFromNpc(item, toSlotId: -1, amount, IsBuybackActive))
        {
            case PurchaseResult.TooExpensive:
                AudioManager2.NegativeSound();
                FloatingTextManager.Say(item.isArenaItem ? "UI/ARENA_NOT_ENOUGH_TOKENS" : "UI/Not enough gold");
                break;
            case PurchaseResult.Done:
                Stock.RemoveItemAtSlot(currentNpcInventoryCategory, slotId, amount);
                if (!IsBuybackActive)
                    openedNpc.ItemBought(item, amount, currentNpcInventoryCategory, slotId);
                AudioManager2.UiItemPositionChange();
                FloatingTextManager.SayText(Texts.Get(item.isArenaItem ? "UI/ITEM_BOUGHT_FOR_X_ARENA_TOKEN" : "UI/Item bought for x gold", price));
                break;
        }
        UpdateNpcInventory();
    }

    public Fader buyMultiplePopupGo;
    public Slider buyMultipleSlider;
    public Text buyMultipleItemDescription, buyMultipleSliderMaxText, buyMultipleBuyButtonPriceText;
    public Slot buyMultipleItemImage;
    public Button buyMultipleBuyButton;

    Item buyMultipleSelectedItem;
    int buyMultipleFromSlotId;

    void OpenBuyMultiplePopup(Item item, int slotId)
    {
        (buyMultipleSelectedItem, buyMultipleFromSlotId) = (item, slotId);
        buyMultipleItemImage.Show(item);
        buyMultipleItemDescription.text = item.GetColoredName();
        buyMultipleSlider.max = GetMaxAffordable(item);
        buyMultipleSliderMaxText.text = $"{buyMultipleSlider.max}";
        buyMultipleSlider.value = 1;
        BuyMultipleSliderChanged(1);
        buyMultiplePopupGo.Appear();
    }

    void BuyMultipleSliderChanged(float amount)
    {
        buyMultipleBuyButton.text = $"{Texts.Get("UI/Buy")} {amount}";
        buyMultipleBuyButtonPriceText.text = Texts.Amount(InventoryManager.GetPrice(buyMultipleSelectedItem, (int)amount, IsBuybackActive));
    }

    public void BuyMultipleBuyButtonClick()
    {
        buyMultiplePopupGo.Vanish();
        Buy(buyMultipleSelectedItem, buyMultipleFromSlotId, (int)buyMultipleSlider.value);
    }

    public void CloseBuyMultiplePopupButtonClick() => buyMultiplePopupGo.Vanish();

    // ---- Selling ----

    /// <summary>Name of the text that says why the trader refuses the item, or null.</summary>
    string? GetRefusal(Item item) => (openedNpc.npc == BaseNpc.Npc.ArenaTrader, item.isArenaItem) switch
    {
        (true, false) => "UI/ARENA_NPC_ONLY_ARENA_ITEMS",
        (false, true) => "UI/NOT_SELLABLE",
        _             => !item.IsSellable() ? "UI/NOT_SELLABLE" : NeededItems.Contains(item) ? "UI/NEEDED_LATER" : null,
    };

    public void SellItemToNpc(Item item, int fromSlotId)
    {
        Gui.HideItemInfo();
        if (GetRefusal(item) is { } refusal)
            FloatingTextManager.Say(refusal);
        else
            Sell([fromSlotId], GoldSource.SellToNpc);
    }

    void Sell(IEnumerable<int> slots, GoldSource source)
    {
        int total = 0;
        foreach (int slot in slots)
        {
            Item item = Bag.GetItemAtSlot(slot)!;
            int amount = Bag.inventory.AmountAt(slot);
            total += amount * item.GetSellValue();
            Bag.RemoveItemAtSlot(slot, -1);
            Stock.AddSoldItem(item, amount);
        }
        Bag.AddGold(total, overlayMessage: false, source);
        AudioManager2.ReciveGold();
        FloatingTextManager.SayText(Texts.Get("UI/Item sold for x gold.", total));
        SwitchNpcInventoryCategory(Buyback);
    }

    public Fader sellAllPopupGo;

    public void OpenSellAllButton_Click()
    {
        AudioManager2.UiCommonClick();
        Gui.HideItemInfo();
        sellAllPopupGo.Appear();
    }

    public void CloseSellAllButton_Click()
    {
        AudioManager2.UiCommonClick();
        sellAllPopupGo.Vanish();
    }

    /// <summary>Sells gear in the bag up to this rarity, but not what the party wears.</summary>
    public void SellAll(Item.Rarity maxRarity)
    {
        AudioManager2.UiCommonClick2();
        sellAllPopupGo.Vanish();
        var candidates = (from entry in Bag.inventory.itemsDictionary
                          where entry.Value.IsSalvagable() && entry.Value.rarity <= maxRarity
                          select (slot: entry.Key, refusal: GetRefusal(entry.Value))).ToArray();
        int[] slots = [.. from candidate in candidates where candidate.refusal == null select candidate.slot];
        if (slots.Length == 0)
        {
            FloatingTextManager.Say("UI/No items to sell");
            if (candidates.Length > 0)
                FloatingTextManager.SayBelow(candidates[0].refusal!, 4);
        }
        else
            Sell(slots, GoldSource.Loot);   // counts for the missions of the season, unlike a single sale
    }
}

/// <summary>Slot on a trader's shelf. Items can be bought, but not dragged out.</summary>
public class InventoryDropzoneNpc : ItemPlace
{
    int slotId;

    static NpcManagerUi Trade => NpcManagerUi.instance!;

    public override ItemInfoPopupUi.ClickSource clickSource => ItemInfoPopupUi.ClickSource.NpcInventory;
    public override int slotNumber => slotId;
    public override bool isDraggable => false;

    public override void DoubleTapped(Item item) => Trade.BuyOneAtOnce(item, slotId);
    public override bool MoveToBag(Item item, int slotNumber, int bagSlot) => false;
    public override void Destroy(int slotNumber) { }

    public void Show(int shownSlot, Inventory shelf)
    {
        slotId = shownSlot;
        Item? item = shelf.GetItemAtSlotId(slotId);
        gameObject.name = $"Ware{shownSlot}";
        Get<ItemDraggable>()!.item = item;
        Get<Slot>()!.Show(item, shelf.AmountAt(slotId));
    }
}
