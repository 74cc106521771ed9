namespace Pell2;

/// <summary>
/// A purchase that isn't granted yet. <c>Deal</c> is the id of a deal, or 0. Purchases in the clicker (<c>IsForRoad</c>) are granted there.
/// </summary>
public sealed record StorePurchase(string Product, int Deal = 0, bool IsForRoad = false);

/// <summary>
/// Purchases from the store. A purchase is saved together with its price, and removed together with saving the goods, so it is granted exactly once,
/// even if the program ends in between. Pending purchases are granted when a game starts.
/// </summary>
public class IAPManager : Component
{
    public const string KeyRemoveAds = "remove_ads", KeySeasonsTier2Pass = "seasons_tier_2_pass";
    const int LargestJar = 6;

    public static IAPManager? instance;

    public Fader iapLoadingPopupGo;

    public FavourStore store => Get<FavourStore>()!;

    /// <summary>Raised after a purchase was granted and saved.</summary>
    public event Action? Granted;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void Buy(StorePurchase purchase)
    {
        if (store.GetObstacle(purchase) == null)
            store.AskFirst(purchase, () => Game.AfterStep(() => Begin(purchase)));
    }

    public void BuySeasonsTier2() => Buy(new(KeySeasonsTier2Pass));

    void Begin(StorePurchase purchase)
    {
        Game.purchases.Add(purchase);
        iapLoadingPopupGo.Appear();
        bool isSaved = true;
        store.Buy(purchase, result => OnPurchaseEnded(purchase, isSaved ? result : PurchaseEnd.Failed));
        isSaved = SaveManager.SavePell2() != null;
        if (!isSaved)
            store.Cancel();   // otherwise it would be unknown after a crash whether it was paid
    }

    public void CancelPurchase_Click() => store.Cancel();

    void OnPurchaseEnded(StorePurchase purchase, PurchaseEnd result)
    {
        iapLoadingPopupGo.Vanish();
        if (result == PurchaseEnd.Finished)
        {
            Gui.ShowOverlayInfoWithBg(Grant(purchase),
                whenRead: () => FlyingGoods.instance!.Show(Game.dealsManager.GetById(purchase.Deal)?.items ?? []));
            return;
        }
        Game.purchases.Remove(purchase);
        SaveManager.SavePell2();
        FloatingTextManager.Say(result == PurchaseEnd.Cancelled ? "UI/STORE_CANCELLED" : "UI/STORE_FAILED", 3);
    }

    /// <summary>Grants purchases that were interrupted when the last game ended.</summary>
    public void DeliverPurchases()
    {
        StorePurchase[] pendingPurchases = [.. Game.purchases.Where(purchase => !purchase.IsForRoad)];
        if (pendingPurchases.Length == 0)
            return;
        Gui.ShowOverlayInfoWithBg(Texts.Get("UI/STORE_PENDING", string.Join(", ", pendingPurchases.Select(GetName))));
        foreach (StorePurchase purchase in pendingPurchases)
            Grant(purchase);
    }

    static string GetName(StorePurchase purchase) =>
        Game.dealsManager.GetById(purchase.Deal)?.Name ?? purchase.Product switch
        {
            KeyRemoveAds        => Texts.Get("UI/WITHOUT_SCENES"),
            KeySeasonsTier2Pass => Texts.Get("UI/SEASON_PASS_NAME"),
            _                   => Texts.Get("UI/X_GEMS", FindJar(purchase.Product)?.amount),
        };

    static IAPElement? FindJar(string product) => Game.iapElementManager.elements.Find(element => element.product == product);

    /// <summary>Returns the message for the player.</summary>
    string Grant(StorePurchase purchase)
    {
        Game.purchases.Remove(purchase);
        string message = Texts.Get("UI/Thank you for the purchase!");
        if (Game.dealsManager.GetById(purchase.Deal) is { } deal)
        {
            AnalyticsManager.CustomEvent("DealBuy", ("definitionId", purchase.Product), ("dealId", deal.id), ("buyCount", deal.buyCount));
            Game.dealsManager.PurchaseCompleted(deal);
        }
        else if (purchase.Product == KeyRemoveAds)
        {
            AnalyticsManager.CustomEvent("RemoveAdsBuy");
            Game.adsManager.RemoveAdsPurchaseCompleted();
        }
        else if (purchase.Product == KeySeasonsTier2Pass)
        {
            AnalyticsManager.CustomEvent("SeasonsTier2Buy");
            Game.season.Tier2PurchaseCompleted();
            message = Texts.Get("UI/SEASONS_TIER2_UNLOCKED");
        }
        else
            message = GiveGems(purchase.Product);
        AnalyticsManager.CustomEvent("IAP_BUY_VALID", ("definitionId", purchase.Product), ("userLevel", Party.player1.level),
            ("numberOfAdsWatchedAllTime", Game.adsManager.numberOfAdsWatchedAllTime), ("allTimeGemAmount", Game.allTimeGemAmount),
            ("numberOfGameStarts", Game.numberOfGameStarts));
        SaveManager.SavePell2();
        Granted?.Invoke();
        return message;
    }

    static string GiveGems(string product)
    {
        IAPElement? jar = FindJar(product);
        int gems = jar?.amount ?? 0, bonus = Game.iapElementManager.GetFirstBuyBonus(gems);
        Game.AddBoughtGems(gems + bonus);
        AnalyticsManager.CustomEvent("BuyGems", ("definitionId", product), ("gemAmount", gems));
        if (jar != null)
            jar.buyCount++;
        string message = Texts.Get("UI/You got x gems. Thank you for the purchase!",
            bonus > 0 ? $"{Texts.Amount(gems)} + {Texts.Amount(bonus)}" : Texts.Amount(gems));
        return jar?.id == LargestJar && OnlineServicesManager.instance.isDonationStatueEnabled
            ? message + Texts.Get("UI/Please send me a screenshot from the google") : message;
    }
}
