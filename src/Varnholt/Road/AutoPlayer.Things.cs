using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

// Loot, space in the bag, and trade.
sealed partial class AutoPlayer
{
    // ---- Loot ----

    /// <summary>Objects that have already been used.</summary>
    readonly HashSet<GameObject> visited = [];
    bool isLooting;

    /// <summary>Opens everything near the party that contains loot.</summary>
    void LootNearby()
    {
        if (isLooting)
            return;
        isLooting = true;
        while (World.FindAll<Component>().FirstOrDefault(IsLootInRange) is { } lootObject)
        {
            visited.Add(lootObject.gameObject);
            Use(lootObject.name);
        }
        isLooting = false;
    }

    bool IsLootInRange(Component component)
    {
        const int MaxSteps = 6;
        return HasUsefulLoot(component) && !visited.Contains(component.gameObject)
            && Vector3.Distance(component.transform.position, Movement.transform.position) < MaxSteps * Cell.Size
            && FindViewpoint(component.gameObject, MaxSteps) != null;
    }

    /// <summary>
    /// True for objects with useful loot. Books, keys and quest items stay there until the script needs them, because the bag is small.
    /// </summary>
    static bool HasUsefulLoot(Component component) => component switch
    {
        Breakable jar     => !jar.breakableData.isOpened && (jar.lootElements.Count > 0 || jar.goldAmount > 0),
        Chest chest       => !chest.isOpened && chest.openType == Chest.OpenType.CLICK && chest.openingKeyId == 0,
        CorpseLoot corpse => !corpse.isEmpty && !corpse.corpseLootData.isLooted,
        ItemOnFloor item  => !item.isPickedUp && item.lootElements.Exists(loot => ItemManager.Catalogue.GetItemById(loot.itemId)?.itemType
                                is Item.ItemType.CONSUMABLE or Item.ItemType.REST_CONSUMABLE or Item.ItemType.FORGE_INGREDIENT),
        _                => false,
    };

    /// <summary>Picks up what a defeated enemy has dropped during the fight.</summary>
    bool PickUpDrop()
    {
        if (World.Find("CombatDrop") is not { } drop || !player.CanTouch(drop) || !visited.Add(drop))
            return false;
        player.Tap(drop.name);
        return true;
    }

    // ---- Room in the bag ----

    /// <summary>Building tokens, brewing ingredients, runes for sockets and skills, bones and skins.</summary>
    static readonly int[] ballast = [7107, 1000, 1001, 1002, 1007, 1008, 50031, 60000, 20013, 20014];

    /// <summary>True for items that are needed only for the house, the bestiary or the forge.</summary>
    static bool IsBallast(Item item) => IsNoteOrRecipe(item) || item.itemType == Item.ItemType.ENEMY_SOUL || ballast.Contains(item.id);

    /// <summary>True for notes and recipes, but not for the books that are needed for a shelf in the laboratory.</summary>
    static bool IsNoteOrRecipe(Item item) => item.id is > 200 and < 209 || item.itemType == Item.ItemType.FORGE_RECIPE;

    /// <summary>
    /// The best sword in the bag, which is always kept: new companions have no weapon, and the hammer against ice is forged from one.
    /// </summary>
    static Item? SpareSword => Bag.inventory.itemsDictionary.Values
        .Where(item => item.itemType is Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded)
        .MaxBy(item => item.GetGearScore());

    /// <summary>
    /// Salvages spare gear, good pieces only if nothing else helps. Has to run before the bag is full, because material needs space, too.
    /// </summary>
    void FreeBagSpace()
    {
        const int WantedSpace = 9;
        if (Bag.GetEmptySpaceCount() < WantedSpace)
            BuyLargerBag();
        if (Bag.GetEmptySpaceCount() < WantedSpace)
            foreach (var (slot, item) in Bag.inventory.itemsDictionary.ToList())
                if (IsNoteOrRecipe(item) && item.IsTrashable())
                    Bag.RemoveItemAtSlot(slot, -1);
        Item? spare = SpareSword;
        foreach (var (rarity, wantedSpace) in new[] { (Item.Rarity.UNCOMMON, WantedSpace), (Item.Rarity.LEGENDARY, 6) })
        {
            if (Bag.GetEmptySpaceCount() >= wantedSpace || !ArcaneBox.isFound
                || !Bag.inventory.itemsDictionary.Values.Any(item => item != spare && item.IsSalvagable() && item.rarity <= rarity))
                continue;
            OpenMenu("Arcane Box");
            player.Tap("Salvage");
            player.Settle();
            CloseHints();
            MagicForgeManager.instance!.SelectAllForSalvagingButton_Click(rarity);
            if (spare?.rarity <= rarity)
                MagicForgeManager.instance.AddItem(spare, Bag.inventory.GetItemSlotId(spare));   // deselects it
            player.Tap("salvageButton");
            player.Settle();
            ReturnToWalking();
        }
    }

    /// <summary>Buys bag space in the shop, for nothing or for gems. Some gems are kept for a lost fight.</summary>
    void BuyLargerBag()
    {
        if (!Game.isShopUnlocked || Game.iapElementManager.elements.Find(element => element.type == IAPElement.TYPE.INVENTORY_SPACE
                && (element.price == 0 || element.price + CombatManagerUi.ResurrectAfterCombatGemsCost <= Game.gemAmount)
                && !IAPElementManager.IsSoldOut(element, Bag.GetNumberOfSlots(),
                    Game.storageInventory.numberOfSlots, areStarterPacksOffered: true)) is not { } offer)
            return;
        IAPElementManager.Buy(offer);
        ReturnToWalking();
    }

    // ---- Trade ----

    static NpcManagerUi Trade => NpcManagerUi.instance!;
    static int Gold => Bag.inventory.goldAmount;

    /// <summary>Sells what the party doesn't need. Then buys weapons, healing and food, in this order.</summary>
    void TradeWith(string name)
    {
        const int HealBelowPercent = 75;
        OpenWares(name);
        bool isHealer = Trade.openedNpc.canHeal && Trade.openedNpc.canResurrect;
        Sell();
        foreach (Character member in Party.GetCharacters())
            BuyWeapon(member);
        CloseWares();

        if (isHealer && Party.IsAnyPlayerDead())
            BuyService(name, Trade.GetResurrectPrice(), Trade.ServicesResurrect_Click);
        if (isHealer && Party.GetHpPercentageForStat() < HealBelowPercent && Party.GetAliveCharacters().Exists(member => member.IsHealingNeeded()))
            BuyService(name, Trade.GetHealPrice(), Trade.ServicesHeal_Click);

        OpenWares(name);
        BuyFood();
        CloseWares();
        Rest();
    }

    static void Sell()
    {
        Item? spare = SpareSword;
        foreach (var (slot, item) in Bag.inventory.itemsDictionary.ToList())
            if (item != spare && item.IsSellable()
                && (item.IsSalvagable() || IsBallast(item) || GetTaughtSkill(item) is { } skill && !IsWanted(skill)))
                Trade.SellItemToNpc(item, slot);
    }

    void OpenWares(string name)
    {
        Talk(name);
        Trade.OpenNpcTradePanel();
        player.Settle();
        CloseHints();
    }

    void CloseWares()
    {
        Trade.CloseNpcTradePanel();
        player.Settle();
        ReturnToWalking();
    }

    void BuyService(string name, int price, Action service)
    {
        if (Gold < price)
            return;
        Talk(name);
        Trade.OpenServicesPanel_Click();
        service();
        player.Settle();
    }

    /// <summary>Buys the best weapon that the party can pay for, if it is clearly better.</summary>
    static void BuyWeapon(Character member)
    {
        const float MinImprovement = 1.2f;
        var (slot, weapon) = Game.npcInventoryManager.inventoryGears.itemsDictionary
            .Where(ware => IsWeapon(ware.Value) && IsBetterFor(member, ware.Value) && ware.Value.GetSellValueForBuy() <= Gold)
            .OrderByDescending(ware => DamagePerPoint(member, ware.Value)).FirstOrDefault();
        if (weapon == null || DamagePerPoint(member, weapon) < MinImprovement * DamagePerPoint(member, member.GetEquippedWeapon()))
            return;
        Trade.SwitchNpcInventoryCategory_Click(NpcInventoryManager.Gears);
        Trade.BuyFromNpc(weapon, slot);
        EquipBestGear(member);
    }

    static void BuyFood()
    {
        const int WantedPortions = 12;
        Inventory wares = Game.npcInventoryManager.inventoryOthers;
        int missing = WantedPortions - Bag.inventory.GetItemCount(ItemManager.ITEM_ID_FOOD), slot = wares.GetItemSlotId(ItemManager.ITEM_ID_FOOD);
        if (missing <= 0 || slot < 0)
            return;
        Trade.SwitchNpcInventoryCategory_Click(NpcInventoryManager.Others);
        Trade.BuyFromNpc(wares.GetItemAtSlotId(slot)!, slot);
        if (!Trade.buyMultiplePopupGo.gameObject.activeSelf)
            return;
        Trade.buyMultipleSlider.value = Math.Min(missing, Trade.buyMultipleSlider.max);
        Trade.BuyMultipleBuyButtonClick();
    }
}
