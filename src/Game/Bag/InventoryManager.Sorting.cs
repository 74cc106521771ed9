using static Pell2.Item.ItemType;

namespace Pell2;

/// <summary>Sorts the bag. Equal items keep their order.</summary>
public partial class InventoryManager
{
    // Item types that aren't in the list come first.
    static readonly List<Item.ItemType> typeOrder =
    [
        Weapon, WeaponTwoHanded, WeaponBow, WeaponWand, SHIELD, ARMOR, HAT, BOOTS, BRACERS, BELT, GLOVES, CLOAK, RING, NECKLACE,
        CONSUMABLE, KEY, MAP, PROPS, FORGE_INGREDIENT, RUNE_FOR_FORGE, RUNE_FOR_UPGRADE, RUNE_FOR_CHANCE, EQUIPMENT_SOCKET_GEM,
        LOCKED_GEAR_CHEST, PET, PET_FOOD,
    ];
    static readonly List<Item.ItemType> reverseTypeOrder = [.. Enumerable.Reverse(typeOrder)];
    static readonly List<Item.ItemType> fullTypeOrder = [.. typeOrder, ABILITY_BOOK, REST_CONSUMABLE, ENEMY_SOUL];

    public void SortByRarity() => Sort(items => items.OrderByDescending(item => item.rarity).ThenBy(item => reverseTypeOrder.IndexOf(item.itemType)));
    public void SortByLevel() => Sort(items => items.OrderByDescending(item => item.level).ThenByDescending(item => item.rarity));
    public void SortByItemType() => Sort(items => items.OrderBy(item => fullTypeOrder.IndexOf(item.itemType)));

    /// <summary>The tutorial points at the first slot, which must contain a weapon.</summary>
    public void SortForTutorial() => Sort(items => items.OrderBy(item => item.itemType switch
    {
        WeaponWand => 0,
        WeaponTwoHanded => 1,
        WeaponBow => 2,
        Weapon => 3,
        _ => 4,
    }));

    void Sort(Func<IEnumerable<Item>, IEnumerable<Item>> order)
    {
        inventory.Sort(order);
        UpdateInventory();
    }
}
