namespace Game.Tests;

/// <summary>The storage chest and the mailbox.</summary>
public class StorageChestTests
{
    const int Potion = 7000, Bread = 100, Key = 9000, OtherKey = 9001;

    EmptyDataFolder emptyFolder;
    TestGame game;

    static GameManager Game => GameManager.instance!;
    static Inventory Bag => Game.inventoryManager.inventory;
    static Inventory Chest => Game.storageInventory;

    [SetUp]
    public void BeginNewGame()
    {
        emptyFolder = new();
        TestGame.In("mainMenu");
        SaveManager.NewGame(PremadeHeroes.All()[1].character);
        game = TestGame.InCorridor("""<StorageChest name="chest" at="1 1" wall="E"/>""", level: "level6");
        game.Frames(2);
    }

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    void OpenChest()
    {
        game.Tap("chest");
        game.Settle();
    }

    static void Put(int item, int amount = 1) => Game.inventoryManager.AddItemById(item, amount);

    /// <summary>
    /// No character sheet is open, so the item isn't assigned to anybody. The chest must not stay open over the camp or in the next level.
    /// </summary>
    [TestCase(110, "Rest now")]
    [TestCase(80500, "Varnholt")]
    public void UsingAnItemClosesTheChest(int item, string expected)
    {
        Game.tutorialData.isRestCompleted = true;
        Put(item);
        OpenChest();
        game.Tap("BagSlot0");
        game.Tap("Use");
        game.Settle();
        game.Expect(expected);
        Assert.That(StorageChestManager.instance!.isStorageChestOpen, Is.False);
    }

    [Test]
    public void StacksAreAlwaysMovedAsAWhole()
    {
        Put(Potion, 7);
        Put(Bread, 2);
        OpenChest();
        game.Tap("BagSlot0");
        game.Tap("BagSlot0");
        game.Drag("BagSlot1", "ChestSlot9");
        Assert.That((Bag.GetUsedSpace(), Chest.GetItemCount(Potion), Chest.GetItemSlotId(Bread)), Is.EqualTo((0, 7, 9)));

        Put(Potion, 3);
        game.Settle();
        game.Tap("Fill stacks");
        Assert.That((Bag.GetUsedSpace(), Chest.GetItemCount(Potion)), Is.EqualTo((0, 10)));

        game.Settle();
        game.Tap("ChestSlot9");
        game.Tap("Take out");
        game.Drag("ChestSlot0", "BagSlot4");
        Assert.That((Bag.GetItemCount(Bread), Bag.GetItemSlotId(Potion), Chest.GetUsedSpace()), Is.EqualTo((2, 4, 0)));
    }

    /// <summary>The forge also takes ingredients from the chest, even while the player drags them.</summary>
    [Test]
    public void UsedUpItemCannotBeTakenOut()
    {
        Chest.Add(ItemManager.Catalogue.GetItemById(Potion)!, 1, 0);
        OpenChest();
        game.Press("ChestSlot0");
        game.Hover("BagSlot4");
        Chest.RemoveItemAtSlot(0, 1);
        game.Release();
        Assert.That(Bag.GetUsedSpace(), Is.Zero);
    }

    [Test]
    public void NothingIsLostInAChestThatIsFullOrHasShrunk()
    {
        for (int slot = 0; slot < 15; slot++)
            Chest.Add(ItemManager.Catalogue.GetItemById(50)!, 1, slot);
        Put(Potion, 7);
        OpenChest();
        game.Tap("BagSlot0");
        game.Tap("BagSlot0");
        game.Expect("Not enough space in the storage chest.");
        Assert.That((Bag.GetItemCount(Potion), Gui.itemInfoPopupInventory.gameObject.activeSelf), Is.EqualTo((7, true)));

        Chest.numberOfSlots = 4;   // all profiles share the number
        Chest.RemoveItemAtSlot(1, 1);
        Chest.MoveIntoRange();
        Assert.That((Chest.GetUsedSpace(), Chest.itemsDictionary.ContainsKey(1), Chest.GetShownSlots()), Is.EqualTo((14, true, 14)));
    }

    [Test]
    public void ChestAndMailboxAreSaved()
    {
        Chest.Add(ItemManager.Catalogue.GetItemById(Potion)!, 7, 3);
        Game.mailboxData.items.AddRange(
            [new() { item = ItemManager.Catalogue.GetItemById(Key)! }, new() { item = ItemManager.Catalogue.GetItemById(OtherKey)! }]);
        while (Game.inventoryManager.GetEmptySpaceCount() > 1)
            Put(50);
        Game.SaveAndExit();
        game.Settle();
        SaveManager.Load();
        game.Settle();
        Assert.That((Chest.GetItemSlotId(Potion), Chest.GetItemCount(Potion), Chest.numberOfSlots), Is.EqualTo((3, 7, 15)));

        game.Key("Escape");
        game.Settle();
        game.Tap("mailboxButtonGo");
        Assert.That((Bag.IsItemInInventory(Key), Bag.IsItemInInventory(OtherKey), Game.mailboxData.items.Count), Is.EqualTo((true, false, 1)));
    }

    /// <summary>With a full bag, the loot of many trials collects in the mailbox.</summary>
    [Test]
    public void LongListOfWaitingItemsIsShortened()
    {
        Game.mailboxData.items.AddRange(Enumerable.Repeat(new LootItemWithAmount { item = ItemManager.Catalogue.GetItemById(Bread)! }, 100));
        game.Key("Escape");
        game.Settle();
        game.Hover("mailboxButtonGo");
        game.Expect("80 more. Click to take what fits.");
    }
}
