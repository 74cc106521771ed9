namespace Game.Tests;

public class EquipmentRulesTests
{
    static Item CreateItem(Item.ItemType type) => new() { isGenerated = true, itemType = type, name = $"{type}", additionalAbilities = [] };

    /// <summary>Gear worn before, item to equip, free bag slots, and gear worn after. Null if the bag is too full: then nothing moves.</summary>
    [TestCase("Weapon",           "Weapon",          0, "WEAPON")]                // swaps places with the old one
    [TestCase("Weapon",           "Weapon",         -1, null)]                    // more items than slots, after a loss of the shared data
    [TestCase("Weapon SHIELD",    "WeaponBow",       0, null)]                    // no room for the shield
    [TestCase("Weapon SHIELD",    "WeaponBow",       1, "WEAPON")]
    [TestCase("WeaponTwoHanded",  "SHIELD",          1, "SHIELD")]
    [TestCase("Weapon",           "SHIELD",          0, "SHIELD WEAPON")]
    public void EquippingMovesConflictingGearToTheBag(string wornBefore, string newItem, int freeSlots, string? wornAfter)
    {
        var hero = new Character();
        foreach (string type in wornBefore.Split(' '))
            hero.AddItemAtSlot(EquipmentRules.GetSlot(Enum.Parse<Item.ItemType>(type)), CreateItem(Enum.Parse<Item.ItemType>(type)));
        var bag = new InventoryManager();
        Item item = CreateItem(Enum.Parse<Item.ItemType>(newItem));
        bag.AddItem(item, chatMessage: false);
        bag.inventory.numberOfSlots = 1 + freeSlots;
        int itemCount = bag.inventory.GetUsedSpace() + hero.itemsOnCharacter.Count;

        bool hasRoom = EquipmentRules.HasRoomToEquip(bag, hero, item, 1);
        if (hasRoom)
            EquipmentRules.Equip(bag, hero, item, bagSlot: 0, 1);

        Assert.That(hasRoom, Is.EqualTo(wornAfter != null));
        if (hasRoom)
            Assert.That(hero.itemsOnCharacter.Keys.Order().Select(slot => $"{slot}"), Is.EqualTo(wornAfter!.Split(' ')));
        Assert.That(bag.inventory.GetUsedSpace() + hero.itemsOnCharacter.Count, Is.EqualTo(itemCount), "No item may get lost.");
    }

    [Test]
    public void SecondRingHasItsOwnSlotAndAReplacedOneTakesTheBagSlotOfTheNewOne()
    {
        var (hero, bag) = (new Character(), new InventoryManager());
        Item first = CreateItem(Item.ItemType.RING), second = CreateItem(Item.ItemType.RING), third = CreateItem(Item.ItemType.RING);
        foreach (Item ring in new[] { first, second, third })
            bag.AddItem(ring, chatMessage: false);

        EquipmentRules.Equip(bag, hero, first, 0, gearNumber: 1);
        EquipmentRules.Equip(bag, hero, second, 1, gearNumber: 2);
        EquipmentRules.Equip(bag, hero, third, 2, gearNumber: 2);

        Assert.That((hero.GetItemAtSlot(SlotId.RING1), hero.GetItemAtSlot(SlotId.RING2)), Is.EqualTo((first, third)));
        Assert.That(bag.GetItemAtSlot(2), Is.SameAs(second));
    }
}
