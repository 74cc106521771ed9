using static Pell2.ItemButton;
using Ability = Pell2.Item.SpecialAbility;
using From = Pell2.ItemInfoPopupUi.ClickSource;
using Kind = Pell2.Item.ItemType;

namespace Pell2;

/// <summary>Buttons on an item's card. The names are those of the buttons in ItemCard.xml.</summary>
public enum ItemButton
{
    GetMore, PutIntoStorage, GetFromStorage, SellToNpc, BuyFromNpc, PutIntoForge, PickUpFromLoot, UseItem, ReadItem,
    Compare, CompareSecond, EquipLeft, EquipLeft2, Remove, OpenChest, OpenChestMultiple, OpenChestMultipleSecond, Upgrade,
}

/// <summary>State of the game that decides which buttons an item's card shows.</summary>
public record ItemSituation
{
    public bool isStorageChestOpen, isNpcPanelOpen, isCraftTabOpen;
    public bool isArcaneBoxFound, isCraftTierCompleted, isRestCompleted, canGetMore;

    /// <summary>The open party member wears an item of this type in the first or second slot for it.</summary>
    public bool isWornFirst, isWornSecond;

    /// <summary>Number of these items in the bag.</summary>
    public int amount = 1;

    public bool IsNothingOpen => !isStorageChestOpen && IsNoTraderOrForge;
    public bool IsNoTraderOrForge => !isNpcPanelOpen && !isCraftTabOpen;
}

/// <summary>Selects the buttons on an item's card. The rows are independent: a button is shown if any of its rows matches.</summary>
public static class ItemButtons
{
    static readonly Ability[] chests = [Ability.LUCKY_CHEST, Ability.DAILY_CHEST, Ability.REBIRTH_CONTEST_CHEST, Ability.LOCKED_GEAR_CHEST];

    /// <summary>Items that can be used anywhere, even if nothing happens.</summary>
    static readonly Ability[] usableAnywhere =
    [
        Ability.MAP, Ability.FORGE_RECIPE, Ability.NOTE, Ability.RESET_DAILY_DUNGEON_TIMER, Ability.RESURRECT, Ability.ARTIFACT,
        Ability.FIREWORKS, Ability.MINI_ENEMY, Ability.WARP_STONE, Ability.ABILITY_BOOK, Ability.PLAYER_POI_MAKER,
    ];

    static readonly (From from, ItemButton button, Func<Item, ItemSituation, bool> isShown)[] rules =
    [
        (From.Inventory,        PutIntoStorage,          (item, situation) => situation.isStorageChestOpen),
        (From.Inventory,        SellToNpc,               (item, situation) => situation.isNpcPanelOpen && item.IsSellable()),
        (From.Inventory,        PutIntoForge,            (item, situation) => situation.isCraftTabOpen && item.isTrashable && situation.isArcaneBoxFound),
        (From.Inventory,        UseItem,                 (item, situation) => IsForgeItem(item) && !situation.isCraftTabOpen && situation.isArcaneBoxFound),
        (From.Inventory,        UseItem,                 (item, situation) => item.specialAbility == Ability.TeleportStone && situation.IsNoTraderOrForge),
        (From.Inventory,        Compare,                 (item, situation) => IsGear(item) && situation.IsNothingOpen && situation.isWornFirst),
        (From.Inventory,        CompareSecond,           (item, situation) => HasSecondSlot(item) && situation.IsNothingOpen && situation.isWornSecond),
        (From.Inventory,        EquipLeft,               (item, situation) => IsGear(item) && situation.IsNothingOpen),
        (From.Inventory,        EquipLeft2,              (item, situation) => HasSecondSlot(item) && situation.IsNothingOpen),
        (From.Inventory,        Upgrade,                 CanBeUpgraded),
        (From.Inventory,        OpenChest,               (item, situation) => chests.Contains(item.specialAbility)),
        (From.Inventory,        OpenChestMultiple,       (item, situation) => item.specialAbility == Ability.LUCKY_CHEST && situation.amount >= 10),
        (From.Inventory,        OpenChestMultipleSecond, (item, situation) => item.specialAbility == Ability.LUCKY_CHEST && situation.amount >= 100),
        (From.Inventory,        UseItem,                 (item, situation) => usableAnywhere.Contains(item.specialAbility)),
        (From.Inventory,        ReadItem,                (item, situation) => item.specialAbility is Ability.READABLE_BOOK or Ability.READABLE_RECIPE_BOOK or Ability.DigTreasureMap),
        (From.Inventory,        UseItem,                 (item, situation) => item.specialAbility == Ability.SkillBook && situation.IsNothingOpen),
        (From.Inventory,        UseItem,                 (item, situation) => item.specialAbility == Ability.SkillScroll && situation.IsNothingOpen),
        (From.Inventory,        UseItem,                 (item, situation) => item.itemType == Kind.CONSUMABLE && situation.IsNothingOpen),
        (From.Inventory,        UseItem,                 (item, situation) => item.itemType == Kind.ENEMY_SOUL && situation.IsNoTraderOrForge),
        (From.Inventory,        UseItem,                 (item, situation) => IsForTheCamp(item) && situation.IsNoTraderOrForge && situation.isRestCompleted),
        (From.Inventory,        UseItem,                 (item, situation) => item.specialAbility == Ability.RebirthElixir && situation.IsNothingOpen),
        (From.Inventory,        GetMore,                 (item, situation) => situation.canGetMore),
        (From.ForgeResult,      GetMore,                 (item, situation) => situation.canGetMore),
        (From.CharacterSheet,   Upgrade,                 CanBeUpgraded),
        (From.CharacterSheet,   Remove,                  (item, situation) => IsGear(item)),
        (From.StorageChest,     GetFromStorage,          (item, situation) => situation.isStorageChestOpen),
        (From.NpcInventory,     BuyFromNpc,              (item, situation) => situation.isNpcPanelOpen),
        (From.LootSelectPanel,  PickUpFromLoot,          (item, situation) => true),
    ];

    static bool IsGear(Item item) => item.IsSalvagable();
    static bool HasSecondSlot(Item item) => EquipmentRules.CountSlots(item.itemType) > 1;
    static bool IsForgeItem(Item item) => item.itemType is Kind.FORGE_INGREDIENT or Kind.EQUIPMENT_SOCKET_GEM;
    public static bool IsForTheCamp(Item item) => item.itemType == Kind.REST_CONSUMABLE || item.specialAbility == Ability.FOOD;

    static bool CanBeUpgraded(Item item, ItemSituation situation) =>
        situation.isArcaneBoxFound && situation.isCraftTierCompleted
        && item.tier < TierUpgrade.MaximumTierLevelForEquipments && TierUpgrade.IsRareEnough(item) && IsGear(item);

    public static HashSet<ItemButton> For(Item item, From from, ItemSituation situation) =>
        rules.Where(rule => rule.from == from && rule.isShown(item, situation)).Select(rule => rule.button).ToHashSet();
}
