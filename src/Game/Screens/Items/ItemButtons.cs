using static Pell2.ItemButton;
using Ability = Pell2.Item.SpecialAbility;
using From = Pell2.ItemInfoPopupUi.ClickSource;
using Kind = Pell2.Item.ItemType;

namespace Pell2;

/// <summary>Buttons on an item's card.</summary>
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
    static readonly Ability[] curios =
    [
        Ability.MAP, Ability.FORGE_RECIPE, Ability.NOTE, Ability.RESET_DAILY_DUNGEON_TIMER, Ability.RESURRECT, Ability.ARTIFACT,
        Ability.FIREWORKS, Ability.MINI_ENEMY, Ability.WARP_STONE, Ability.ABILITY_BOOK, Ability.PLAYER_POI_MAKER,
    ];

    static readonly (From from, ItemButton button, Func<Item, ItemSituation, bool> isShown)[] rules =
    [
        (From.Inventory,        PutIntoStorage,          (item, now) => now.isStorageChestOpen),
        (From.Inventory,        SellToNpc,               (item, now) => now.isNpcPanelOpen && item.IsSellable()),
        (From.Inventory,        PutIntoForge,            (item, now) => now.isCraftTabOpen && item.isTrashable && now.isArcaneBoxFound),
        (From.Inventory,        UseItem,                 (item, now) => IsForTheForge(item) && !now.isCraftTabOpen && now.isArcaneBoxFound),
        (From.Inventory,        UseItem,                 (item, now) => item.specialAbility == Ability.TeleportStone && now.IsNoTraderOrForge),
        (From.Inventory,        Compare,                 (item, now) => IsGear(item) && now.IsNothingOpen && now.isWornFirst),
        (From.Inventory,        CompareSecond,           (item, now) => IsJewellery(item) && now.IsNothingOpen && now.isWornSecond),
        (From.Inventory,        EquipLeft,               (item, now) => IsGear(item) && now.IsNothingOpen),
        (From.Inventory,        EquipLeft2,              (item, now) => IsJewellery(item) && now.IsNothingOpen),
        (From.Inventory,        Upgrade,                 CanBeUpgraded),
        (From.Inventory,        OpenChest,               (item, now) => chests.Contains(item.specialAbility)),
        (From.Inventory,        OpenChestMultiple,       (item, now) => item.specialAbility == Ability.LUCKY_CHEST && now.amount >= 10),
        (From.Inventory,        OpenChestMultipleSecond, (item, now) => item.specialAbility == Ability.LUCKY_CHEST && now.amount >= 100),
        (From.Inventory,        UseItem,                 (item, now) => curios.Contains(item.specialAbility)),
        (From.Inventory,        ReadItem,                (item, now) => item.specialAbility is Ability.READABLE_BOOK or Ability.READABLE_RECIPE_BOOK or Ability.DigTreasureMap),
        (From.Inventory,        UseItem,                 (item, now) => item.specialAbility == Ability.SkillBook && now.IsNothingOpen),
        (From.Inventory,        UseItem,                 (item, now) => item.specialAbility == Ability.SkillScroll && now.IsNothingOpen),
        (From.Inventory,        UseItem,                 (item, now) => item.itemType == Kind.CONSUMABLE && now.IsNothingOpen),
        (From.Inventory,        UseItem,                 (item, now) => item.itemType == Kind.ENEMY_SOUL && now.IsNoTraderOrForge),
        (From.Inventory,        UseItem,                 (item, now) => IsForTheCamp(item) && now.IsNoTraderOrForge && now.isRestCompleted),
        (From.Inventory,        UseItem,                 (item, now) => item.specialAbility == Ability.RebirthElixir && now.IsNothingOpen),
        (From.Inventory,        GetMore,                 (item, now) => now.canGetMore),
        (From.ForgeResult,      GetMore,                 (item, now) => now.canGetMore),
        (From.CharacterSheet,   Upgrade,                 CanBeUpgraded),
        (From.CharacterSheet,   Remove,                  (item, now) => IsGear(item)),
        (From.StorageChest,     GetFromStorage,          (item, now) => now.isStorageChestOpen),
        (From.NpcInventory,     BuyFromNpc,              (item, now) => now.isNpcPanelOpen),
        (From.LootSelectPanel,  PickUpFromLoot,          (item, now) => true),
    ];

    static bool IsGear(Item item) => item.IsSalvagable();
    static bool IsJewellery(Item item) => item.itemType is Kind.RING or Kind.NECKLACE;
    static bool IsForTheForge(Item item) => item.itemType is Kind.FORGE_INGREDIENT or Kind.EQUIPMENT_SOCKET_GEM;
    public static bool IsForTheCamp(Item item) => item.itemType == Kind.REST_CONSUMABLE || item.specialAbility == Ability.FOOD;

    static bool CanBeUpgraded(Item item, ItemSituation now) =>
        now.isArcaneBoxFound && now.isCraftTierCompleted
        && item.tier < TierUpgrade.MaximumTierLevelForEquipments && TierUpgrade.IsRareEnough(item) && IsGear(item);

    public static HashSet<ItemButton> For(Item item, From from, ItemSituation now) =>
        rules.Where(rule => rule.from == from && rule.isShown(item, now)).Select(rule => rule.button).ToHashSet();
}
