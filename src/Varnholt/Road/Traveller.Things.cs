using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

// What he finds on his way, has room for, sells and buys.
sealed partial class Traveller
{
    // ---- Finds ----

    /// <summary>What he has had in his hands.</summary>
    readonly HashSet<GameObject> seen = [];
    bool isLooking;

    /// <summary>Into whatever stands near the way.</summary>
    void LookIntoThings()
    {
        if (isLooking)
            return;
        isLooking = true;
        while (World.FindAll<Component>().FirstOrDefault(IsWorthALook) is { } find)
        {
            seen.Add(find.gameObject);
            Use(find.name);
        }
        isLooking = false;
    }

    bool IsWorthALook(Component thing)
    {
        const int StepsAside = 6;
        return HoldsSomething(thing) && !seen.Contains(thing.gameObject)
            && Vector3.Distance(thing.transform.position, Feet.transform.position) < StepsAside * Cell.Size
            && PlaceFor(thing.gameObject, StepsAside) != null;
    }

    /// <summary>Books, keys and keepsakes lie where they are until somebody asks for them: the bag is small.</summary>
    static bool HoldsSomething(Component thing) => thing switch
    {
        Breakable jar    => !jar.breakableData.isOpened && (jar.lootElements.Count > 0 || jar.goldAmount > 0),
        Chest chest      => !chest.isOpened && chest.openType == Chest.OpenType.CLICK && chest.openingKeyId == 0,
        CorpseLoot body  => !body.isEmpty && !body.corpseLootData.isLooted,
        ItemOnFloor lost => !lost.isPickedUp && lost.lootElements.Exists(loot => ItemManager.Catalogue.GetItemById(loot.itemId)?.itemType
                                is Item.ItemType.CONSUMABLE or Item.ItemType.REST_CONSUMABLE or Item.ItemType.FORGE_INGREDIENT),
        _                => false,
    };

    /// <summary>What a fallen enemy leaves for a party in need.</summary>
    bool PickUpDrop()
    {
        if (World.Find("CombatDrop") is not { } drop || !hand.CanTouch(drop) || !seen.Add(drop))
            return false;
        hand.Tap(drop.name);
        return true;
    }

    // ---- Room in the bag ----

    /// <summary>Build tokens, things to brew with, runes for sockets and skills, bones and skins.</summary>
    static readonly int[] ballast = [7107, 1000, 1001, 1002, 1007, 1008, 50031, 60000, 20013, 20014];

    /// <summary>What only a house, a bestiary or a forge needs.</summary>
    static bool IsBallast(Item item) => IsRead(item) || item.itemType == Item.ItemType.ENEMY_SOUL || ballast.Contains(item.id);

    /// <summary>Notes and recipes, but not the books that a shelf in the laboratory wants.</summary>
    static bool IsRead(Item item) => item.id is > 200 and < 209 || item.itemType == Item.ItemType.FORGE_RECIPE;

    /// <summary>One is always kept: whoever joins the party comes without any, and a hammer against ice is made of one.</summary>
    static Item? SpareSword => Bag.inventory.itemsDictionary.Values.Where(item => item.itemType is Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded)
        .MaxBy(item => item.GetGearScore());

    /// <summary>Takes spare gear apart, the good pieces only when nothing else helps. In a full bag without any material even that can't be done any more.</summary>
    void MakeRoom()
    {
        const int Few = 9;
        if (Bag.GetEmptySpaceCount() < Few)
            BuyLargerBag();
        if (Bag.GetEmptySpaceCount() < Few)
            foreach (var (place, item) in Bag.inventory.itemsDictionary.ToList())
                if (IsRead(item) && item.IsTrashable())
                    Bag.RemoveItemAtSlot(place, -1);
        Item? spare = SpareSword;
        foreach (var (rarity, enough) in new[] { (Item.Rarity.UNCOMMON, Few), (Item.Rarity.LEGENDARY, 6) })
        {
            if (Bag.GetEmptySpaceCount() >= enough || !ArcaneBox.isFound || !Bag.inventory.itemsDictionary.Values.Any(item => item != spare && item.IsSalvagable() && item.rarity <= rarity))
                continue;
            OpenMenu("Arcane Box");
            hand.Tap("Salvage");
            hand.Settle();
            PutHintsAway();
            MagicForgeManager.instance!.SelectAllForSalvagingButton_Click(rarity);
            if (spare?.rarity <= rarity)
                MagicForgeManager.instance.AddItem(spare, Bag.inventory.GetItemSlotId(spare));   // takes its mark away
            hand.Tap("salvageButton");
            hand.Settle();
            Attend();
        }
    }

    /// <summary>The shop has one for nothing, and more for gems. Some are kept for a bad day.</summary>
    void BuyLargerBag()
    {
        if (!Game.isShopUnlocked || Game.iapElementManager.elements.Find(element => element.type == IAPElement.TYPE.INVENTORY_SPACE
                && (element.price == 0 || element.price + CombatManagerUi.ResurrectAfterCombatGemsCost <= Game.gemAmount)
                && !IAPElementManager.IsSoldOut(element, Bag.GetNumberOfSlots(), Game.storageInventory.numberOfSlots, areStarterPacksOffered: true)) is not { } larger)
            return;
        IAPElementManager.Buy(larger);
        Attend();
    }

    // ---- Trade ----

    static NpcManagerUi Trade => NpcManagerUi.instance!;
    static int Gold => Bag.inventory.goldAmount;

    /// <summary>Sells what nobody needs. Buys weapons first, then health, and food for what is left.</summary>
    void TradeWith(string name)
    {
        const int WorthHealing = 75;
        OpenWares(name);
        bool isHealer = Trade.openedNpc.canHeal && Trade.openedNpc.canResurrect;
        Sell();
        foreach (Character member in Party.GetCharacters())
            BuyWeapon(member);
        CloseWares();

        if (isHealer && Party.IsAnyPlayerDead())
            AskForHelp(name, Trade.GetResurrectPrice(), Trade.ServicesResurrect_Click);
        if (isHealer && Party.GetHpPercentageForStat() < WorthHealing && Party.GetAliveCharacters().Exists(member => member.IsHealingNeeded()))
            AskForHelp(name, Trade.GetHealPrice(), Trade.ServicesHeal_Click);

        OpenWares(name);
        BuyFood();
        CloseWares();
        Rest();
    }

    static void Sell()
    {
        Item? spare = SpareSword;
        foreach (var (place, item) in Bag.inventory.itemsDictionary.ToList())
            if (item != spare && item.IsSellable() && (item.IsSalvagable() || IsBallast(item) || IsOwnSkillBook(item)))
                Trade.SellItemToNpc(item, place);
    }

    void OpenWares(string name)
    {
        Talk(name);
        Trade.OpenNpcTradePanel();
        hand.Settle();
        PutHintsAway();
    }

    void CloseWares()
    {
        Trade.CloseNpcTradePanel();
        hand.Settle();
        Attend();
    }

    void AskForHelp(string name, int price, Action service)
    {
        if (Gold < price)
            return;
        Talk(name);
        Trade.OpenServicesPanel_Click();
        service();
        hand.Settle();
    }

    /// <summary>The best that he can pay, if it is clearly better.</summary>
    static void BuyWeapon(Character member)
    {
        const float WorthIt = 1.2f;
        var (place, weapon) = Game.npcInventoryManager.inventoryGears.itemsDictionary
            .Where(ware => IsWeapon(ware.Value) && IsBetterFor(member, ware.Value) && ware.Value.GetSellValueForBuy() <= Gold)
            .OrderByDescending(ware => Blow(member, ware.Value)).FirstOrDefault();
        if (weapon == null || Blow(member, weapon) < WorthIt * Blow(member, member.GetEquippedWeapon()))
            return;
        Trade.SwitchNpcInventoryCategory_Click(NpcInventoryManager.Gears);
        Trade.BuyFromNpc(weapon, place);
        Dress(member);
    }

    static void BuyFood()
    {
        const int Enough = 12;
        Inventory shelf = Game.npcInventoryManager.inventoryOthers;
        int missing = Enough - Bag.inventory.GetItemCount(ItemManager.ITEM_ID_FOOD), place = shelf.GetItemSlotId(ItemManager.ITEM_ID_FOOD);
        if (missing <= 0 || place < 0)
            return;
        Trade.SwitchNpcInventoryCategory_Click(NpcInventoryManager.Others);
        Trade.BuyFromNpc(shelf.GetItemAtSlotId(place)!, place);
        if (!Trade.buyMultiplePopupGo.gameObject.activeSelf)
            return;
        Trade.buyMultipleSlider.value = Math.Min(missing, Trade.buyMultipleSlider.max);
        Trade.BuyMultipleBuyButtonClick();
    }
}
