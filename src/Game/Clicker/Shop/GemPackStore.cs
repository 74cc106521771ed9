using Pell2;

namespace MinigameClicker;

/// <summary>A pack of gems, paid with favours. The main game uses the same favours; there is one per day.</summary>
public sealed record GemPack(string Product, int Gems, int Favours)
{
    public const string Picture = "Skills/gemsGift";

    public string Name => Texts.Get("UI/X_GEMS", Gems);
}

/// <summary>
/// Sells gems for favours. A purchase is saved together with its price, and removed in the same step in which the gems are saved. So the gems arrive
/// exactly once, even if the program ends in between.
/// </summary>
public class GemPackStore : Component
{
    const float SecondsUntilDelivery = 1;

    public static readonly GemPack[] packs = [new("pack4", 1000, Favours: 1), new("pack3", 5000, Favours: 4)];

    public static int CountFavours()
    {
        SaveFilePermanent shared = Pell2.SaveManager.GetCurrentPermanentSaveFile();
        return FavourStore.Count(ref shared.firstGameStart, shared.favoursSpent);
    }

    protected override void OnFirstFrame() => CallLater(DeliverPurchases, 1);

    public void Ask(GemPack pack) =>
        Clicker.popups.Ask(Texts.Get("UI/FAVOURS_ASK", pack.Favours, CountFavours()), "UI/Buy", () => Buy(pack));

    void Buy(GemPack pack)
    {
        SaveFilePermanent shared = Pell2.SaveManager.GetCurrentPermanentSaveFile();
        shared.favoursSpent += pack.Favours;
        shared.purchases.Add(new(pack.Product, IsForRoad: true));
        bool isSaved = Clicker.SaveGame(shared);
        Clicker.popups.OpenCommonAlertPopup(Texts.Get(isSaved ? "UI/STORE_UNDER_WAY" : "UI/STORE_FAILED"));
        if (isSaved)
            CallLater(DeliverPurchases, SecondsUntilDelivery);
    }

    /// <summary>Delivers all paid purchases, including those from an earlier session.</summary>
    public void DeliverPurchases()
    {
        SaveFilePermanent shared = Pell2.SaveManager.GetCurrentPermanentSaveFile();
        int gems = packs.Sum(pack => pack.Gems * shared.purchases.Count(purchase => purchase.IsForRoad && purchase.Product == pack.Product));
        if (gems == 0 || !Clicker.HasStarted)
            return;
        shared.purchases.RemoveAll(purchase => purchase.IsForRoad);
        Clicker.EarnGem(gems);
        if (Clicker.SaveGame(shared))
            Clicker.popups.OpenCommonAlertPopup(Texts.Get("UI/You got x gems. Thank you for the purchase!", gems), GemPack.Picture);
        else
            // Still saved as a purchase, delivered next time.
            (Clicker.gemAmount, Clicker.allTimeGemAmount) = (Clicker.gemAmount - gems, Clicker.allTimeGemAmount - gems);
    }
}
