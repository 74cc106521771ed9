namespace Game.Tests;

/// <summary>The forge panel, with real input.</summary>
public class ForgeScreenTests
{
    const int Sword = 50, Mushroom = 1000, Bottle = 1001, TierRune = 1003,
        Dust = 1004, RawMaterial = 1006, SocketRune = 1008, Potion = 7000, Stone = 60000, RuneOfMelting = 1005;

    TestGame game;

    static Inventory Bag => GameManager.instance!.inventoryManager.inventory;
    static Inventory Chest => GameManager.instance!.storageInventory;

    static Item Gear(Item.Rarity rarity, Item.ItemType kind = Item.ItemType.RING) => ItemManager.Catalogue.GenerateItemForLevel(3, rarity, kind);

    [SetUp]
    public void OpenForge()
    {
        game = TestGame.InCorridor("""<Forge name="forge" at="2 1"/>""");
        GameManager.instance!.currentEliteModeLevel = 1;   // unlocks all tabs
        game.Frames(2);
        game.Tap("useForge");
        game.Settle();
    }

    static void Put(params (int item, int amount)[] items)
    {
        foreach (var (item, amount) in items)
            GameManager.instance!.inventoryManager.AddItemById(item, amount);
    }

    static int Put(Item item)
    {
        GameManager.instance!.inventoryManager.AddItem(item, chatMessage: false);
        return Bag.GetItemSlotId(item);
    }

    void TapTwice(int slot)
    {
        game.Tap($"BagSlot{slot}");
        game.Tap($"BagSlot{slot}");
        game.Wait(0.5f);
    }

    /// <summary>The forge goes on for a moment after the panel is closed.</summary>
    void OpenBagWhileSalvaging(int slot)
    {
        game.Tap("Salvage");
        TapTwice(slot);
        game.Tap("salvageButton");
        game.Key("Escape");
        game.Wait(0.2f);
        game.Key("I");
        game.Wait(0.3f);
    }

    /// <summary>The forge still fades out when the sheet opens, with the page that was open last.</summary>
    [Test]
    public void BagStaysInTheSheetThatOpensWhileTheForgeCloses()
    {
        Put((Sword, 1));
        Gui.CharacterSheetStatsButtonClick();
        MagicForgeManager.instance!.ArcaneBoxClose_Click();
        Gui.OpenCharacterSheetButtonClick(Party.player1);
        game.Settle();
        game.Tap("Gear");
        TapTwice(0);
        Assert.That(Bag.GetUsedSpace(), Is.Zero, "The second tap equips the sword.");
    }

    [Test]
    public void APotionIsBrewedAndItsRecipeRemembered()
    {
        Put((Mushroom, 2), (Bottle, 1));
        game.Drag("BagSlot0", "forgeResult");
        TapTwice(1);
        game.Tap("Forge");
        game.Wait(0.5f);
        Assert.That((Bag.GetItemCount(Mushroom), Bag.GetItemCount(Potion)), Is.EqualTo((2, 0)),
            "No ingredient may be used up before forging has finished.");

        game.Expect("Recipe learned: Small Health Potion");
        Assert.That((Bag.GetItemCount(Mushroom), Bag.GetItemCount(Bottle), Bag.GetItemCount(Potion)), Is.EqualTo((1, 0, 1)));

        game.Settle();
        Chest.Add(ItemManager.Catalogue.GetItemById(Bottle)!, 1, 0);
        game.Tap("Recipes");
        game.Settle();
        game.Tap("Small Health Potion");
        game.Tap("Fill the box");
        game.Settle();
        game.Tap("Forge");
        game.Wait(1.5f);
        Assert.That((Bag.GetItemCount(Mushroom), Chest.GetItemCount(Bottle), Bag.GetItemCount(Potion)), Is.EqualTo((0, 0, 2)));
    }

    /// <summary>Whatever happens to an ingredient while forging: either both are used or none.</summary>
    [TestCase("sold",   0, 1, 0)]
    [TestCase("sorted", 0, 0, 1)]
    [TestCase("closed", 0, 0, 1)]
    [TestCase("shrunk", 1, 1, 0)]
    public void ForgingUsesAllIngredientsOrNone(string meanwhile, int mushrooms, int bottles, int potions)
    {
        Put((Mushroom, 1), (Bottle, 1), (Sword, 1));
        TapTwice(0);
        TapTwice(1);
        game.Tap("Forge");
        game.Wait(0.3f);
        if (meanwhile == "sold")
            GameManager.instance!.inventoryManager.RemoveItemById(Mushroom, 1);
        else if (meanwhile == "sorted")
            GameManager.instance!.inventoryManager.SortByItemType();
        else if (meanwhile == "shrunk")
            Bag.numberOfSlots = 1;
        else
            game.Key("Escape");
        game.Wait(1.5f);

        Assert.That((Bag.GetItemCount(Mushroom), Bag.GetItemCount(Bottle), Bag.GetItemCount(Potion)),
            Is.EqualTo((mushrooms, bottles, potions)));
        Assert.That(Bag.GetItemCount(Sword), Is.EqualTo(1));
    }

    /// <summary>The result and four kinds of runestones need five slots. The gear leaves four, and the last rune of melting a fifth one.</summary>
    [TestCase(1, true)]
    [TestCase(2, false)]
    public void RunestonesOfUsedGearReturnToTheBag(int runesOfMelting, bool fits)
    {
        Put((RuneOfMelting, runesOfMelting), (Sword, 1));
        for (int i = 0; i < 4; i++)
        {
            Item ring = Gear(Item.Rarity.COMMON);
            ring.socketIds = [Stone + i, Stone];
            Put(ring);
        }
        Bag.numberOfSlots = 6;
        foreach (int slot in (int[])[0, 2, 3, 4, 5])
            TapTwice(slot);
        game.Tap("Forge");
        game.Wait(1.5f);
        Assert.That((Bag.GetItemCount(RuneOfMelting), Bag.GetItemCount(Stone), Bag.GetItemCount(Stone + 3)), Is.EqualTo(fits ? (0, 5, 1) : (2, 0, 0)));
    }

    [Test]
    public void UpgradeTakesMissingMaterialFromTheChest()
    {
        Item ring = Gear(Item.Rarity.RARE);
        int slot = Put(ring);
        Put((TierRune, 1), (RawMaterial, 4), (Dust, 9));
        Chest.Add(ItemManager.Catalogue.GetItemById(RawMaterial)!, 5, 0);
        game.Tap("Tier");
        TapTwice(slot);
        game.Tap("Upgrade");
        game.Expect("You don't have enough materials.");
        game.Key("Enter");
        game.Settle();

        Chest.itemsCount[RawMaterial] = 7;
        game.Tap("Upgrade");
        Assert.That((Bag.GetItemAtSlotId(slot)!.tier, ring.tier), Is.EqualTo((1, 0)), "The upgrade must create a new item.");
        Assert.That((Bag.GetItemCount(TierRune), Bag.GetItemCount(RawMaterial), Bag.GetItemCount(Dust), Chest.GetItemCount(RawMaterial)),
            Is.EqualTo((0, 0, 4, 1)));
    }

    [Test]
    public void SalvagedGearGivesMaterial()
    {
        Item kept = Gear(Item.Rarity.EPIC);
        Put(kept);
        int hat = Put(Gear(Item.Rarity.COMMON, Item.ItemType.HAT));
        Put(Gear(Item.Rarity.UNCOMMON));
        Put((Potion, 3));

        game.Tap("Salvage");
        game.Tap("Uncommon");
        game.Tap("Click to mark");
        game.Tap($"BagSlot{hat}");   // unmarked
        game.Wait(0.4f);
        game.Tap($"BagSlot{hat}");   // and marked again
        Assert.That(Bag.GetUsedSpace(), Is.EqualTo(4));
        int eventCount = 0;
        GameEvents.Raised += gameEvent => eventCount += gameEvent is GearSalvaged ? 1 : 0;
        game.Tap("salvageButton");
        game.Wait(1.5f);

        Assert.That(eventCount, Is.EqualTo(1), "Quests must be notified once.");
        Assert.That(Bag.itemsDictionary.Values.Select(item => item.id), Is.EquivalentTo(new[] { kept.id, Potion, RawMaterial }));
        Assert.That((Bag.GetItemCount(RawMaterial), Bag.GetItemSlotId(kept)), Is.EqualTo((3, 0)));
    }

    /// <summary>There are only a few socket runes before the quest that asks for a runestone in a socket.</summary>
    [Test]
    public void FirstGearWithASocketCannotBeMeltedOrSalvaged()
    {
        const string Refusal = "You will still need this.";
        GameManager.instance!.currentEliteModeLevel = 0;
        int ring = Put(Gear(Item.Rarity.UNCOMMON).Improved(sockets: 1));
        TapTwice(ring);
        game.Expect(Refusal);
        game.ExpectNot(Refusal);   // waits until it has disappeared
        game.Tap("Salvage");
        TapTwice(ring);
        game.Expect(Refusal);
        game.Tap("Uncommon");
        game.Tap("salvageButton");
        game.Wait(1.5f);
        Assert.That(Bag.GetItemAtSlotId(ring), Is.Not.Null);
    }

    /// <summary>The results only add to existing stacks.</summary>
    [Test]
    public void FullBagDoesNotPreventForgingThatNeedsNoRoom()
    {
        Put((Mushroom, 2), (Bottle, 2), (Potion, 1), (RawMaterial, 1), (TierRune, 1));
        int ring = Put(Gear(Item.Rarity.EPIC));
        while (GameManager.instance!.inventoryManager.GetEmptySpaceCount() > 0)
            Put((Sword, 1));
        TapTwice(0);
        TapTwice(1);
        game.Tap("Forge");
        game.Wait(1.5f);
        Assert.That((Bag.GetItemCount(Mushroom), Bag.GetItemCount(Potion)), Is.EqualTo((1, 2)));

        game.Settle();
        game.Tap("Salvage");
        TapTwice(ring);
        game.Tap("salvageButton");
        game.Wait(1.5f);
        Assert.That((Bag.GetItemCount(RawMaterial), Bag.GetItemCount(TierRune)), Is.EqualTo((6, 2)));
    }

    /// <summary>The player already opens the card of the piece, or drags it.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void GearCannotBeEquippedAfterItIsSalvaged(bool isDragged)
    {
        Put((RawMaterial, 1));
        int hat = Put(ItemManager.Catalogue.GenerateItemForLevel(1, Item.Rarity.COMMON, Item.ItemType.HAT));
        OpenBagWhileSalvaging(hat);
        game.Press($"BagSlot{hat}");
        if (isDragged)
            game.Hover("inventoryWorld");
        else
            game.Release();
        game.Wait(1);
        if (isDragged)
            game.Hover("playerUi1");
        else if (World.Find("EquipLeft") is { isActive: true })
            game.Press("EquipLeft");
        game.Release();
        game.Settle();

        Assert.That((Bag.GetItemCount(RawMaterial), Party.player1.GetItemAtSlot(SlotId.HAT)), Is.EqualTo((2, (Item?)null)));
    }

    /// <summary>The materials may take the slot of the piece.</summary>
    [Test]
    public void QuestionOfTheBinClosesWhenItsGearIsSalvaged()
    {
        int hat = Put(Gear(Item.Rarity.RARE, Item.ItemType.HAT));
        OpenBagWhileSalvaging(hat);
        game.Drag($"BagSlot{hat}", "bin");
        game.Expect("You can't get it back.");
        game.Wait(1);
        if (game.Sees("Destroy"))
            game.Tap("questionYesButton");
        Assert.That(Bag.GetItemCount(RawMaterial), Is.Positive);
    }

    /// <summary>The party's own forge finishes its work after the panel is closed. An NPC stops.</summary>
    [Test]
    public void LeavingAnNpcWhileSalvagingKeepsTheGear()
    {
        Item hat = Gear(Item.Rarity.COMMON, Item.ItemType.HAT);
        int slot = Put(hat);
        game.Key("Escape");
        game.Settle();
        MagicForgeManager.instance!.OpenSalvageTabAtNpc("Fennick");
        game.Settle();
        TapTwice(slot);
        game.Tap("salvageButton");
        game.Wait(0.4f);
        game.Key("Escape");
        game.Wait(1.5f);

        Assert.That((Bag.GetItemSlotId(hat), Bag.GetUsedSpace()), Is.EqualTo((slot, 1)));
    }

    [Test]
    public void StonesGoIntoSocketsAndOutAgain()
    {
        int slot = Put(Gear(Item.Rarity.RARE));
        Put((SocketRune, 3), (Stone, 2));
        game.Tap("Sockets");
        TapTwice(slot);
        game.Tap("Add a socket");
        TapTwice(Bag.GetItemSlotId(Stone));
        TapTwice(Bag.GetItemSlotId(Stone));   // no second socket yet
        Assert.That((Bag.GetItemAtSlotId(slot)!.socketIds.Count, Bag.GetItemCount(Stone), Bag.GetItemCount(SocketRune)),
            Is.EqualTo((1, 1, 2)));

        game.Tap("Remove runestones");
        Assert.That((Bag.GetItemAtSlotId(slot)!.socketIds.Count, Bag.GetItemAtSlotId(slot)!.numberOfSockets, Bag.GetItemCount(Stone)),
            Is.EqualTo((0, 1, 2)));
    }

    /// <summary>The worn sword and the one in the bag are the same object until one of them is improved.</summary>
    [Test]
    public void WornGearIsImprovedWithoutTakingItOff()
    {
        game.Key("Escape");
        game.Settle();
        Item rare = ItemManager.Catalogue.GetItemById(Sword)!.Improved();
        rare.rarity = Item.Rarity.RARE;
        Character hero = Party.player1;
        hero.RemoveItemAtSlot(SlotId.WEAPON);
        hero.AddItemAtSlot(SlotId.WEAPON, rare);
        Put(rare);
        Put((TierRune, 1), (RawMaterial, 10), (Dust, 5));
        SpecialVariableManager.instance!.specialVariableData.isArcaneBoxFound = true;

        game.Tap("playerUi1");
        game.Settle();
        game.Tap("Worn_WEAPON");
        game.Tap("Upgrade");
        game.Settle();
        game.Tap("Upgrade");
        game.Settle();
        game.Key("Escape");
        game.Settle();

        Assert.That((hero.GetEquippedWeapon()!.tier, Bag.GetItemAtSlotId(0)!.tier), Is.EqualTo((1, 0)));
        Assert.That(game.Sees("Drop here to destroy") && World.Find("BagSlot0") != null, "The character sheet must show the bag again.");
    }
}
