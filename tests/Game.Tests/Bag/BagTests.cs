using Newtonsoft.Json;
using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Game.Tests;

public class BagTests
{
    const int Potion = 7000, Mushroom = 1000, Key = 9000;

    readonly InventoryManager bag = new();
    readonly List<int> fullMessages = [];

    [SetUp]
    public void EmptyBag()
    {
        bag.inventory = new();
        bag.newItemSlotIds.Clear();
        fullMessages.Clear();
        bag.Full += fullMessages.Add;
    }

    [TearDown]
    public void StopListening() => bag.Full -= fullMessages.Add;

    static Item Gear(Item.ItemType kind, Item.Rarity rarity = COMMON, int level = 1) =>
        new() { isGenerated = true, itemType = kind, rarity = rarity, level = level };

    void Fill(int slots)
    {
        while (bag.inventory.GetUsedSpace() < slots)
            bag.AddItem(Gear(RING), chatMessage: false);
    }

    IEnumerable<int> Ids => bag.inventory.itemsDictionary.Values.Select(item => item.id);

    [Test]
    public void StackableItemsShareOneSlot()
    {
        bag.AddItemById(Potion, 4);
        bag.AddItemById(Key);
        bag.AddItemById(Potion, 3);

        Assert.That((bag.inventory.GetUsedSpace(), bag.inventory.GetItemCount(Potion)), Is.EqualTo((2, 7)));

        bag.RemoveItemById(Potion, 3);
        Assert.That(bag.inventory.GetItemCount(Potion), Is.EqualTo(4));
        bag.RemoveItemById(Potion, 10);
        Assert.That((bag.inventory.GetUsedSpace(), bag.inventory.GetItemCount(Potion)), Is.EqualTo((1, 0)));
    }

    [Test]
    public void OneTapRemovesTheNewMarkOfAStackThatGrewTwice()
    {
        bag.AddItemById(Potion);
        bag.AddItemById(Potion);
        bag.ClearNewItemAtSlot(0);
        Assert.That(bag.newItemSlotIds, Is.Empty);
    }

    [Test]
    public void OccupiedSlotRefusesAnItemWithoutAMessage()
    {
        bag.AddItemById(Potion);

        Assert.That(bag.AddItem(Gear(RING), chatMessage: false, slotId: 0), Is.False);
        Assert.That(fullMessages, Is.Empty);
    }

    [Test]
    public void SeveralItemsAreAddedTogetherOrNotAtAll()
    {
        Fill(24);
        Assert.That(bag.AddItems([Gear(HAT), Gear(BOOTS)], goldAmount: 50), Is.False);
        Assert.That((bag.inventory.GetUsedSpace(), bag.inventory.goldAmount), Is.EqualTo((24, 0)));
        Assert.That(fullMessages, Is.EqualTo(new[] { 2 }));

        Item potion = ItemManager.Catalogue.GetItemById(Potion)!;
        Assert.That(bag.AddItems([potion, potion], goldAmount: 50), Is.True);
        Assert.That((bag.inventory.GetItemCount(Potion), bag.inventory.goldAmount), Is.EqualTo((2, 50)));
    }

    /// <summary>Sorting, searching and save files rely on this order. A new item takes the position of the last one removed.</summary>
    [Test]
    public void ItemsKeepTheirOrderInSaveFiles()
    {
        foreach (int id in new[] { Potion, Mushroom, Key, 100 })
            bag.AddItemById(id);
        bag.RemoveItemById(Mushroom, 1);
        bag.RemoveItemById(Potion, 1);
        bag.AddItemById(110);
        Assert.That(Ids, Is.EqualTo(new[] { 110, Key, 100 }));
        bag.AddItemById(200);
        Assert.That(Ids, Is.EqualTo(new[] { 110, 200, Key, 100 }));

        bag.inventory = JsonConvert.DeserializeObject<Inventory>(JsonConvert.SerializeObject(bag.inventory))!;
        Assert.That(Ids, Is.EqualTo(new[] { 110, 200, Key, 100 }));
    }

    [Test]
    public void SortingMovesItemsToTheFrontAndKeepsStacks()
    {
        Item ring = Gear(RING, EPIC, 3), sword = Gear(Weapon, EPIC, 9), bow = Gear(WeaponBow, POOR, 9);
        Item meal = ItemManager.Catalogue.GetItemById(114)!, note = ItemManager.Catalogue.GetItemById(2000)!;
        foreach (var (slot, item) in new[] { (3, ring), (9, sword), (12, bow), (17, meal), (20, note) })
            bag.AddItem(item, chatMessage: false, amountToAdd: 12, slotId: slot);

        bag.SortByRarity();
        Assert.That(Slots(), Is.EqualTo(new[] { meal, ring, sword, note, bow }));
        bag.SortByLevel();
        Assert.That(Slots(), Is.EqualTo(new[] { sword, bow, ring, meal, note }));
        bag.SortByItemType();
        Assert.That(Slots(), Is.EqualTo(new[] { note, sword, bow, ring, meal }));
        bag.SortForTutorial();
        Assert.That(Slots(), Is.EqualTo(new[] { bow, sword, note, ring, meal }));
        Assert.That(bag.inventory.GetItemCount(114), Is.EqualTo(12));

        IEnumerable<Item?> Slots() => Enumerable.Range(0, 5).Select(bag.GetItemAtSlot);
    }

    [Test]
    public void InvalidBagFromASaveFileIsRepairedWithoutLosingItems()
    {
        Item ring = Gear(RING), hat = Gear(HAT);
        bag.inventory.itemsDictionary = new() { [3] = ItemManager.Catalogue.GetItemById(Potion)!, [-7] = ring, [int.MaxValue] = hat };
        bag.inventory.itemsCount = new() { [Potion] = -5, [Mushroom] = 99 };
        (bag.inventory.goldAmount, bag.inventory.numberOfSlots) = (-1, int.MaxValue);

        bag.inventory.Repair();

        Assert.That(bag.inventory.itemsDictionary, Is.EquivalentTo(new Dictionary<int, Item> { [3] = bag.GetItemAtSlot(3)!, [0] = ring, [1] = hat }));
        Assert.That((bag.inventory.GetItemCount(Potion), bag.inventory.GetItemCount(Mushroom), bag.inventory.goldAmount), Is.EqualTo((1, 0, 0)));
    }

    [Test, MaxTime(5000)]
    public void HugeBagIsRepairedQuickly()
    {
        bag.inventory.itemsDictionary = Enumerable.Range(1, 200_000).ToDictionary(slot => -slot, _ => Gear(RING));
        bag.inventory.Repair();
        Assert.That(bag.inventory.GetShownSlots(), Is.EqualTo(200_000));
    }

    /// <summary>All profiles share the number of slots, but not the items.</summary>
    [Test]
    public void ItemsAboveTheLastSlotAreShown()
    {
        bag.SetNumberOfSlots(50);
        bag.AddItem(Gear(RING), chatMessage: false, slotId: 41);
        bag.SetNumberOfSlots(25);

        Assert.That(bag.inventory.GetShownSlots(), Is.EqualTo(42));
    }

    //        gold  answer                   gold left
    [TestCase(335,  PurchaseResult.Done,           0)]
    [TestCase(334,  PurchaseResult.TooExpensive,   334)]
    public void BuyingTakesThePriceOrNothing(int gold, PurchaseResult answer, int goldLeft)
    {
        bag.inventory.goldAmount = gold;

        Assert.That(bag.BuyFromNpc(ItemManager.Catalogue.GetItemById(Potion)!, toSlotId: -1, buyAmount: 1, isBuyback: false), Is.EqualTo(answer));
        Assert.That((bag.inventory.goldAmount, bag.inventory.GetItemCount(Potion)), Is.EqualTo((goldLeft, answer == PurchaseResult.Done ? 1 : 0)));
    }

    [Test]
    public void RewardChestOpensOnlyIfAllItsItemsFit()
    {
        Item chest = ItemManager.Catalogue.GetItemById(50501)!;   // three pieces of gear and two potions
        bag.AddItem(chest, chatMessage: false, amountToAdd: 2);
        Fill(22);

        Assert.That(bag.OpenDailyRewardChest(chest, heroLevel: 6), Is.False);
        Assert.That(fullMessages, Is.EqualTo(new[] { 4 }));
        Assert.That(bag.inventory.GetItemCount(50501), Is.EqualTo(2));

        bag.RemoveItemAtSlot(20, -1);
        Assert.That(bag.OpenDailyRewardChest(chest, heroLevel: 6), Is.True);
        Assert.That((bag.inventory.GetItemCount(50501), bag.inventory.GetItemCount(7002)), Is.EqualTo((1, 2)));
        Assert.That(bag.inventory.itemsDictionary.Values.Count(item => item.level == 6 && item.isGenerated), Is.EqualTo(3));
    }

    [Test]
    public void EveryRewardChestOpens()
    {
        foreach (Item chest in ItemManager.Catalogue.items.Where(item => item.specialAbility == Item.SpecialAbility.DAILY_CHEST))
        {
            bag.inventory = new();
            bag.AddItem(chest, chatMessage: false);
            Assert.That(bag.OpenDailyRewardChest(chest, heroLevel: 1), Is.True, $"chest {chest.id}");
        }
    }
}
