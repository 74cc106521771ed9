using static Pell2.Item.ItemType;
using static Pell2.Item.Rarity;

namespace Pell2;

// Start items of a developer's hero: some of everything that the forge, traders, quests and fights may need.
public partial class GameManager
{
    const int DevelopersGold = 100_000, DevelopersSlots = 150;

    static readonly (int item, int amount)[] largeStacks =
    [
        (30000, 8), (80500, 30), (902, 3), (70000, 32), (100, 3), (110, 3), (111, 3), (115, 3), (116, 3), (118, 3),
        (121, 3), (127, 3), (130, 3), (131, 3), (132, 3), (1004, 10000), (1006, 10000), (1003, 10000), (1007, 10000),
        (1005, 10000), (60005, 30), (60006, 30), (60007, 30), (60008, 30),
    ];

    static readonly (int item, int amount)[] variousItems =
    [
        (1, 1), (2, 1), (3, 1), (4, 1), (5, 1), (6, 1), (7, 1), (1008, 10), (900, 5), (901, 5), (50031, 6), (60000, 30), (60001, 2), (60002, 3),
        (60003, 3), (60004, 3), (1000, 1), (1001, 2), (1002, 1), (1003, 2), (1004, 500), (1005, 10), (110, 3), (111, 7), (112, 2), (600, 1), (601, 1),
        (602, 1), (603, 1), (604, 3), (50030, 20), (7000, 10), (7002, 10), (200, 1), (100, 1), (300, 3), (301, 2), (302, 1), (303, 1), (304, 1),
    ];

    public void FillDevelopersBag()
    {
        inventoryManager.inventory.goldAmount = DevelopersGold;
        inventoryManager.inventory.SetNumberOfSlots(DevelopersSlots);
        Add(largeStacks);
        AddGear([1, 1, 1, 2, 2, 3, 4, 5, 6, 7], COMMON, Weapon);
        AddGear([1, 1, 1, 1, 1], COMMON, WeaponTwoHanded);
        Add(variousItems);
        AddGear([1, 1, 1, 1, 1, 1], null, NECKLACE);
        AddGear([10, 10, 10, 10, 10, 10, 10, 20, 20, 20, 20, 20, 1, 6, 2, 2, 3, 4, 5]);
        AddGear([1, 1, 10], EPIC);
        AddGear([1, 1, 1, 1, 10], LEGENDARY);
        AddGear([1, 1, 1, 1, 10], RARE);
        inventoryManager.UpdateInventory();

        void Add((int item, int amount)[] items)
        {
            foreach (var (item, amount) in items)
                if (itemManager.GetItemById(item) is { } knownItem)
                    inventoryManager.AddItem(knownItem, chatMessage: false, amount);
        }

        void AddGear(int[] levels, Item.Rarity? rarity = null, Item.ItemType? type = null)
        {
            foreach (int level in levels)
                inventoryManager.AddItem(itemManager.GenerateItemForLevel(level, rarity, type), chatMessage: false);
        }
    }
}
