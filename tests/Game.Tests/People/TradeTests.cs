using static Pell2.NpcInventoryManager;

namespace Game.Tests;

public class TradeTests
{
    const int Sword = 50, GraveKey = 9002;

    TestGame game;

    static GameManager Game => GameManager.instance!;
    static BaseNpc Fennick => People.Find(BaseNpc.Npc.UndeadMageAtForest);

    [SetUp]
    public void PlaceATrader()
    {
        game = TestGame.InCorridor("""<Person name="Fennick" npc="UndeadMageAtForest" body="Fennick" at="2 1"/>""");
        game.Frames(2);
        Fennick.npcData.currentTalkRow = 7;
        Bag.inventory.goldAmount = 100_000;
    }

    void OpenTrade()
    {
        game.Tap("Fennick");
        game.Settle();
        game.Tap("npcTalkTradeButtonGo");
        game.Settle();
    }

    void CloseTrade()
    {
        game.Key("Escape");
        game.Settle();
    }

    /// <summary>Items and amounts, by shelf and slot.</summary>
    static Dictionary<(int shelf, int slot), string> Wares() => (
        from category in Enumerable.Range(Gears, Others)
        let shelf = Game.npcInventoryManager.GetActiveInventoryByIndex(category)
        from entry in shelf.itemsDictionary
        select (place: (category, entry.Key),
            what: $"{shelf.GetItemCount(entry.Value.id)} x {entry.Value.id} {entry.Value.name} {entry.Value.GetGearScore()}"))
        .ToDictionary(ware => ware.place, ware => ware.what);

    [Test]
    public void WareShowsWhatItWouldChangeForEachPartyMember()
    {
        OpenTrade();
        game.Tap("Ware0");
        game.Expect("Equip: ");
        game.Key("Escape");
        Party.AddPlayer2();
        game.Wait(1);   // otherwise it would be a double click
        game.Tap("Ware0");
        game.Expect("Aldern: ");
    }

    [Test]
    public void BoughtWaresAreGoneAndAllOthersKeepTheirSlots()
    {
        OpenTrade();
        var before = Wares();
        game.Tap("Ware1");
        game.Tap("BuyFromNpc");
        NpcManagerUi.instance!.SwitchNpcInventoryCategory_Click(Others);
        int key = Game.npcInventoryManager.inventoryOthers.GetItemSlotId(GraveKey);
        game.Tap($"Ware{key}");
        game.Tap($"Ware{key}");
        Assert.That(Bag.inventory.IsItemInInventory(GraveKey));
        CloseTrade();

        OpenTrade();
        before.Remove((Gears, 1));
        before.Remove((Others, key));
        Assert.That(Wares(), Is.EquivalentTo(before));
        CloseTrade();

        Fennick.npcData.numberOfNewWaresRequests++;
        OpenTrade();
        Assert.That(Wares(), Is.Not.EquivalentTo(before));
        Assert.That(Game.npcInventoryManager.inventoryOthers.IsItemInInventory(GraveKey), Is.False, "A unique item must not be offered again.");
    }

    [Test]
    public void StackShowsThePriceOfASingleItem()
    {
        OpenTrade();
        NpcManagerUi.instance!.SwitchNpcInventoryCategory_Click(Others);
        game.Tap($"Ware{Game.npcInventoryManager.inventoryOthers.GetItemSlotId(ItemManager.ITEM_ID_FOOD)}");
        game.Expect("Each: 302 gold");
    }

    /// <summary>Otherwise players would buy only the valuable ones.</summary>
    [Test]
    public void GearWithHiddenStatsShowsNeitherTierNorSocketsNorRarity()
    {
        OpenTrade();
        Item ring = Game.itemManager.GenerateItemForLevel(3, Item.Rarity.LEGENDARY, Item.ItemType.RING, forceSockets: true);
        (ring.tier, ring.isStatsHidden) = (4, true);
        Game.npcInventoryManager.AddItem(ring, 1);
        NpcManagerUi.instance!.UpdateNpcInventory();
        string ware = $"Ware{Game.npcInventoryManager.inventoryGears.GetItemSlotId(ring)}";

        game.Tap(ware);
        foreach (Slot slot in (Slot[])[game.Find<Slot>(ware), Gui.itemInfoPopupInventory.itemImage])
            Assert.That((slot.tier, slot.sockets, slot.rarity == ring.GetColor()), Is.EqualTo((0, 0, false)));
    }

    [Test]
    public void GoldAndGemsStopAtTheLargestAmount()
    {
        (Bag.inventory.goldAmount, Game.gemAmount) = (int.MaxValue - 5, int.MaxValue - 5);
        Bag.AddGold(70, overlayMessage: false, GoldSource.Loot);
        Game.AddGems(70, overlayMessage: false);
        Assert.That((Bag.inventory.goldAmount, Game.gemAmount), Is.EqualTo((int.MaxValue, int.MaxValue)));
    }

    [Test]
    public void SoldItemsCanBeBoughtBackForTheSamePrice()
    {
        Bag.AddItemById(Sword);
        OpenTrade();

        game.Tap("BagSlot0");
        game.Tap("BagSlot0");
        Assert.That((Bag.GetItemAtSlot(0), Bag.inventory.goldAmount),
            Is.EqualTo(((Item?)null, 100_000 + ItemManager.Catalogue.GetItemById(Sword)!.GetSellValue())));

        game.Tap("Ware0");
        game.Tap("Ware0");
        Assert.That((Bag.GetItemAtSlot(0)?.id, Bag.inventory.goldAmount), Is.EqualTo((Sword, 100_000)));
    }

    /// <summary>Without it, the party couldn't get through the family graves.</summary>
    [Test]
    public void BlueDustCanBeSoldOnlyAfterTheFirstTierUpgrade()
    {
        Bag.AddItemById(TierUpgrade.BlueDust, 15);
        OpenTrade();
        DoubleClick();
        game.Expect("You will still need this.");
        Assert.That(Bag.inventory.GetItemCount(TierUpgrade.BlueDust), Is.EqualTo(15));
        Game.sideQuestManager.GetById(SideQuestManager.ArcaneBox)!.GetGoalById(3)!.isGoalReached = true;
        DoubleClick();
        Assert.That(Bag.inventory.GetItemCount(TierUpgrade.BlueDust), Is.EqualTo(0));

        void DoubleClick()
        {
            game.Tap("BagSlot0");
            game.Tap("BagSlot0");
            game.Wait(0.5f);
        }
    }

    [Test]
    public void SeveralItemsOfAStackCanBeBoughtAtOnce()
    {
        OpenTrade();
        NpcManagerUi.instance!.SwitchNpcInventoryCategory_Click(Others);
        Inventory shelf = Game.npcInventoryManager.inventoryOthers;
        int slot = shelf.GetItemSlotId(100), price = shelf.GetItemAtSlotId(slot)!.GetSellValueForBuy();

        game.Tap($"Ware{slot}");
        game.Tap($"Ware{slot}");
        Assert.That(Bag.inventory.GetItemCount(100), Is.EqualTo(1), "A double click must buy a single item without asking for the number.");

        game.Wait(0.5f);
        game.Tap($"Ware{slot}");
        game.Tap("BuyFromNpc");
        game.Settle();
        World.FindFirst<Slider>()!.value = 6;
        game.Tap("buyMultipleBuyButton");
        game.Settle();

        Assert.That((Bag.inventory.GetItemCount(100), shelf.GetItemCount(100), Bag.inventory.goldAmount), Is.EqualTo((7, 3, 100_000 - 7 * price)));
    }

    [Test]
    public void NewWaresCostGems()
    {
        Game.gemAmount = 45;
        OpenTrade();
        var before = Wares();
        game.Tap("newWaresButton");
        game.Tap("newWaresButton");
        Assert.That(Game.gemAmount, Is.EqualTo(25), "A double click must be paid for once.");
        Assert.That(Wares(), Is.Not.EquivalentTo(before));
        game.Wait(0.5f);
        Game.gemAmount = 5;
        game.Tap("newWaresButton");
        game.Expect("You need 20 gems. You have 5.");
    }

    [Test]
    public void TradePanelShowsGoldBoughtInTheShop()
    {
        (Game.isShopUnlocked, Game.gemAmount) = (true, 30);
        OpenTrade();
        IapPanelManagerUi.instance!.Open(IapPanelManagerUi.Tab.Gold);
        game.Settle();
        game.Tap("place1");
        game.Key("Escape");
        game.Settle();
        NpcManagerUi tradePanel = NpcManagerUi.instance!;
        Assert.That((tradePanel.tradePanelGoldAmountText.text, tradePanel.tradePanelGemAmountText.text), Is.EqualTo((Texts.Amount(105_000), "10")));
    }

    /// <summary>Every trader has wares, and the same ones at each visit. Generating them doesn't affect other random numbers.</summary>
    [Test]
    public void EveryTraderKeepsHisWares()
    {
        foreach (BaseNpc trader in People.All.Where(person => person.canTrade && VendorStock.HasWares(person)))
        {
            ulong randomState = GameRandom.state;
            VendorStock.SetupNpcInventory(trader);
            var first = Wares();
            VendorStock.SetupNpcInventory(trader);

            Assert.That(first, Is.Not.Empty, trader.key);
            Assert.That(Wares(), Is.EquivalentTo(first), trader.key);
            Assert.That(GameRandom.state, Is.EqualTo(randomState));
        }
    }

    [Test]
    public void AllGearUpToARarityIsSoldAtOnce()
    {
        foreach (Item.Rarity rarity in (Item.Rarity[])[Item.Rarity.COMMON, Item.Rarity.RARE, Item.Rarity.EPIC])
            Bag.AddItem(Game.itemManager.GenerateItemForLevel(3, rarity), chatMessage: false);
        Bag.AddItemById(110);
        OpenTrade();

        game.Tap("Sell all...");
        game.Settle();
        game.Tap("Rare");
        game.Settle();

        Assert.That(Bag.inventory.itemsDictionary.Values.Select(item => item.rarity),
            Is.EquivalentTo(new[] { Item.Rarity.EPIC, Game.itemManager.GetItemById(110)!.rarity }));
    }

    [Test]
    public void TraderWhoBuysNothingSaysWhy()
    {
        game = TestGame.InCorridor("""<Person name="Trader" npc="ArenaTrader" body="Fennick" at="2 1"/>""");
        game.Frames(2);
        People.Find(BaseNpc.Npc.ArenaTrader).npcData.currentTalkRow = 2;
        Bag.AddItem(Game.itemManager.GenerateItemForLevel(3, Item.Rarity.COMMON), chatMessage: false);
        game.Tap("Trader");
        game.Settle();
        game.Tap("npcTalkTradeButtonGo");
        game.Settle();

        game.Tap("Sell all...");
        game.Settle();
        game.Tap("Rare");
        game.Expect("You have nothing that can be sold here.");
        game.Expect("Only items from the arena can be sold here.");
    }

    /// <summary>Two heroes of the same level find the same wares, except for those that they have bought themselves.</summary>
    [Test]
    public void PurchasesAreSavedInTheirProfile()
    {
        using var folder = new EmptyDataFolder();
        game = TestGame.In("mainMenu");
        BeginAs("Gellarn", profile: 1);
        VendorStock.SetupNpcInventory(Fennick);
        var allWares = Wares();
        Fennick.ItemBought(Game.npcInventoryManager.inventoryGears.GetItemAtSlotId(2)!, 1, Gears, 2);
        Fennick.ItemBought(Game.itemManager.GetItemById(GraveKey)!, 1, Others, Game.npcInventoryManager.inventoryOthers.GetItemSlotId(GraveKey));
        SaveManager.SavePell2();
        GoToMenu();

        BeginAs("Nao", profile: 2);
        VendorStock.SetupNpcInventory(Fennick);
        Assert.That(Wares(), Is.EquivalentTo(allWares));
        GoToMenu();

        SelectProfile(1);
        SaveManager.Load();
        game.Settle();
        VendorStock.SetupNpcInventory(Fennick);
        Assert.That(allWares.Except(Wares()).Count(), Is.EqualTo(2));
        Assert.That(Wares().Except(allWares), Is.Empty);
    }

    [Test]
    public void TreasureMapsKeepTheirPriceAfterARestart()
    {
        using var folder = new EmptyDataFolder();
        game = TestGame.In("mainMenu");
        BeginAs("Gellarn", profile: 1);
        Game.sideQuestManager.StartQuest(SideQuestManager.ArcaneBoxPart2);   // from now on, gear can have sockets
        VendorStock.SetupNpcInventory(People.Find(BaseNpc.Npc.NpcV2CirraneTraderUndeadMage));
        int price = PriceOfAMap();
        SaveManager.SavePell2();
        GoToMenu();
        SaveManager.Load();
        game.Settle();
        Assert.That(PriceOfAMap(), Is.EqualTo(price));

        static int PriceOfAMap() => Game.itemManager.GetItemById(71010)!.GetSellValue();
    }

    void BeginAs(string name, int profile)
    {
        SelectProfile(profile);
        game.BeginWithoutTutorial(name);
    }

    void GoToMenu()
    {
        Game.ExitToMainMenu();
        game.Settle();
    }

    static void SelectProfile(int profile)
    {
        SaveFileProfiles profiles = SaveManager.GetSaveProfiles();
        profiles.selectedProfileNumber = profile;
        SaveManager.SetSaveProfiles(profiles);
    }
}
