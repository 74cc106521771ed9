using static Pell2.DealContent;

namespace Pell2;

/// <summary>Starts and ends deals. The first ones start with the shop, later ones only when a game is loaded. During play, deals only end.</summary>
public class DealsManager
{
    static readonly TimeSpan GiftCooldown = TimeSpan.FromHours(20);

    public readonly List<IAPDealElement> elements = DealTable.Build();

    public DealsManager()
    {
        foreach (IAPDealElement deal in GetDeals(DealFamily.Starter))
            deal.collectibleSeconds = OnlineServicesManager.instance.starterPackCollectibleSeconds;
    }

    /// <summary>Raised when a deal starts, ends or is bought.</summary>
    public event Action? Changed;

    static DateTime Now => Clock.LocalNow;

    public void UpdateFromSave(IEnumerable<IAPDealElement> saved)
    {
        foreach (IAPDealElement deal in elements)
            if (saved.FirstOrDefault(entry => entry?.id == deal.id) is { } savedDeal)
            {
                (deal.buyCount, deal.buyCountPerInterval, deal.lastBoughtDateTime) =
                    (savedDeal.buyCount, savedDeal.buyCountPerInterval, savedDeal.lastBoughtDateTime);
                (deal.isStarted, deal.startTime, deal.isEnded, deal.endTime) =
                    (savedDeal.isStarted, savedDeal.startTime, savedDeal.isEnded, savedDeal.endTime);
                (deal.cooldownSeconds, deal.lastPopupTime) = (savedDeal.cooldownSeconds, savedDeal.lastPopupTime);
            }
    }

    // ---- Queries ----

    public IAPDealElement? GetById(int id) => elements.Find(deal => deal.id == id);

    IEnumerable<IAPDealElement> GetDeals(DealFamily family) => elements.Where(deal => deal.family == family);

    /// <summary>Gifts first, then by family.</summary>
    public List<IAPDealElement> GetActiveElements() =>
        [.. elements.Where(deal => deal.IsActive).OrderByDescending(deal => deal.IsFree).ThenBy(deal => deal.family)];

    public bool AreStarterPacksOffered => GetDeals(DealFamily.Starter).Any(deal => deal.isStarted) && !IsOver(DealFamily.Starter);

    bool IsOver(DealFamily family) => GetDeals(family).All(deal => deal.isEnded);

    public bool IsBoughtAnythingEver => elements.Any(deal => !deal.IsFree && deal.buyCount > 0);

    /// <summary>True if bag and storage chest can still grow by the slots in this deal.</summary>
    static bool IsStoragePurchasableForThisDeal(IAPDealElement deal) =>
        Bag.GetNumberOfSlots() + deal.AmountOf(InventorySpace) <= IAPElementManager.MaxBagSlots
        && Game.storageInventory.numberOfSlots + deal.AmountOf(StorageSpace) <= IAPElementManager.MaxChestSlots;

    // ---- Start and end ----

    /// <summary>Checks deals in the order of the table, because a deal that starts can prevent others from starting.</summary>
    public void HandleDealsStatus(bool mayBegin)
    {
        if (!Game.isShopUnlocked)
            return;
        mayBegin |= elements.TrueForAll(deal => !deal.isStarted);
        foreach (IAPDealElement deal in elements)
        {
            Cooldown.ClampToNow(ref deal.startTime, Now);
            Cooldown.ClampToNow(ref deal.endTime, Now);
            Cooldown.ClampToNow(ref deal.lastBoughtDateTime, Now);
            if (deal.IsActive)
                CheckForEnd(deal);
            else if (mayBegin && (deal.isStarted ? CanReturn(deal) : CanStartFirstTime(deal)) && IsEligible(deal))
                Begin(deal);
        }
    }

    void CheckForEnd(IAPDealElement deal)
    {
        if (deal.EndsAt < Now || deal.Remaining <= 0 || deal.NeedsRoomToGrow && !IsStoragePurchasableForThisDeal(deal))
            End(deal);
    }

    void End(IAPDealElement deal)
    {
        if (deal.isEnded)
            return;
        (deal.isEnded, deal.endTime) = (true, Now);
        Changed?.Invoke();
    }

    /// <summary>True if the deal can start for the first time.</summary>
    bool CanStartFirstTime(IAPDealElement deal) => deal.family switch
    {
        DealFamily.Starter => Game.allTimeGemAmount == 0,
        DealFamily.SecondStarter => Game.allTimeGemAmount == 0 && IsOver(DealFamily.Starter)
            && GetDeals(DealFamily.Starter).All(starterDeal => starterDeal.buyCount == 0)
            && GetDeals(DealFamily.Starter).Max(starterDeal => starterDeal.endTime)
                .AddSeconds(OnlineServicesManager.instance.starterPackSecondDelay) < Now,
        _ => deal.ComesEarly || IsOver(DealFamily.Starter) || Game.allTimeGemAmount > 0,
    };

    static bool CanReturn(IAPDealElement deal)
    {
        DateTime cooldownStart = deal.lastBoughtDateTime > deal.endTime ? deal.lastBoughtDateTime : deal.endTime;
        return deal.cooldownSeconds > 0 && (deal.buyableCount == 0 || deal.buyCount < deal.buyableCount)
            && cooldownStart.AddSeconds(deal.cooldownSeconds) < Now;
    }

    bool IsEligible(IAPDealElement deal)
    {
        bool isNewcomer = Game.allTimeGemAmount <= 0 && !IsBoughtAnythingEver;
        if (deal.audience != DealAudience.Everybody && isNewcomer != (deal.audience == DealAudience.Newcomers))
            return false;
        if (deal.NeedsRoomToGrow
            && (!IsStoragePurchasableForThisDeal(deal) || deal.audience == DealAudience.Newcomers && !IsOver(DealFamily.SecondStarter)))
            return false;
        if (deal.IsFree)
            return elements.Where(other => other.IsFree && other != deal)
                .All(other => !other.IsActive && (other.endTime == default || other.endTime + GiftCooldown <= Now));
        // Adventure and storage packs: one at a time. Other families: no deal for regulars while one for newcomers is active.
        return deal.family == DealFamily.Other || !GetDeals(deal.family).Any(other => other.IsActive
            && (deal.NeedsRoomToGrow || deal.audience == DealAudience.Regulars && other.audience == DealAudience.Newcomers));
    }

    void Begin(IAPDealElement deal)
    {
        (deal.isStarted, deal.isEnded, deal.startTime, deal.buyCountPerInterval) = (true, false, Now, 0);
        if (deal.cooldownSecondsMax > 0)
            using (GameRandom.Seeded(Now.GetHashCode()))   // a separate seed, so that the shop doesn't influence fights and loot
                deal.cooldownSeconds = deal.IsFree && deal.buyCount >= 2 ? deal.cooldownSecondsMax
                    : GameRandom.Range(deal.cooldownSecondsMin, deal.cooldownSecondsMax);
        Changed?.Invoke();
    }

    // ---- Purchases ----

    /// <summary>May run long after the player's request, so it must not fail: items that don't fit into the bag go to the mailbox.</summary>
    public void PurchaseCompleted(IAPDealElement deal)
    {
        foreach (DealElementItem item in deal.items)
            Give(item, isPaid: !deal.IsFree);
        deal.buyCount++;
        deal.buyCountPerInterval++;
        deal.lastBoughtDateTime = Now;
        // One starter pack is enough: the others end.
        foreach (IAPDealElement other in elements.Where(other => other.isStarted
            && (other == deal ? deal.Remaining <= 0 : other.family == deal.family && deal.family is DealFamily.Starter or DealFamily.SecondStarter)))
            End(other);
        Changed?.Invoke();
    }

    static void Give(DealElementItem item, bool isPaid)
    {
        switch (item.Type)
        {
            case InventorySpace:
                Bag.AddSlots(item.Amount);
                break;
            case StorageSpace:
                StorageChestManager.AddSlots(item.Amount);
                break;
            case Gem:
                if (isPaid)
                    Game.AddBoughtGems(item.Amount);
                else
                    Game.AddGems(item.Amount, overlayMessage: false);
                break;
            case Gold:
                Bag.AddGold(item.Amount, overlayMessage: true, GoldSource.Loot);
                break;
            case COMMON_ITEM:
                MailboxManager.AddToBagOrMailbox(ItemManager.Catalogue.GetItemById(item.ItemId)!, item.Amount);
                break;
        }
    }
}
