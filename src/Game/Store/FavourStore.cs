namespace Pell2;

public enum PurchaseEnd { Finished, Cancelled, Failed }

/// <summary>
/// Sells products that can't be bought with gems. The price is in favours, never in money. Players begin with one favour and get another one each
/// day, even if they don't play.
/// </summary>
public class FavourStore : Component
{
    public class Price
    {
        public string product = "";
        public int favours;

        /// <summary>Term with placeholders for the price and for the player's favours.</summary>
        [TextTerm] public string question = "UI/FAVOURS_ASK";
    }

    [ListElement("Price")] public List<Price> prices = [];

    /// <summary>Delay before a purchase is completed, in which the player can cancel it.</summary>
    public float wrappingSeconds = 1;

    (Coroutine coroutine, int favours, Action<PurchaseEnd> whenEnded)? pendingPurchase;

    public static int FavoursLeft => Count(ref Game.firstGameStart, Game.favoursSpent);

    /// <summary>Works without a running game, too.</summary>
    public static int Count(ref DateTime firstGameStart, int favoursSpent)
    {
        Cooldown.ClampToNow(ref firstGameStart, Clock.LocalNow);
        return 1 + (Clock.LocalNow.Date - firstGameStart.Date).Days - favoursSpent;
    }

    /// <summary>Deals define their own price.</summary>
    Price Find(StorePurchase purchase) => Game.dealsManager.GetById(purchase.Deal) is { } deal
        ? new() { favours = deal.favours } : prices.Find(price => price.product == purchase.Product)!;

    /// <summary>Text of the buy button.</summary>
    public string GetPriceText(StorePurchase purchase) =>
        Find(purchase).favours is > 0 and var favours ? Texts.Get("UI/FAVOURS_X", favours) : Texts.Get("UI/Free");

    /// <summary>Short reason why the purchase isn't possible now, or null.</summary>
    public string? GetObstacle(StorePurchase purchase) => GetObstacle(missingFavours: Find(purchase).favours - FavoursLeft);

    public static string? GetObstacle(int missingFavours) =>
        missingFavours <= 0 ? null : Texts.Get("UI/FAVOURS_IN_X", missingFavours);

    /// <summary>Asks the player to confirm the price. Nothing is taken before.</summary>
    public void AskFirst(StorePurchase purchase, Action whenAgreed)
    {
        Price price = Find(purchase);
        ConfirmDialog.Ask(price.question, price.favours > 0 ? "UI/Buy" : "UI/OK", whenAgreed, price.favours, FavoursLeft);
    }

    /// <summary>Takes the price at once and returns it if the purchase is cancelled.</summary>
    public void Buy(StorePurchase purchase, Action<PurchaseEnd> whenEnded)
    {
        int favours = Find(purchase).favours;
        Game.favoursSpent += favours;
        pendingPurchase = (StartCoroutine(CompleteLater()), favours, whenEnded);

        IEnumerator<Wait?> CompleteLater()
        {
            yield return Wait.UnscaledSeconds(wrappingSeconds);
            pendingPurchase = null;
            whenEnded(PurchaseEnd.Finished);
        }
    }

    /// <summary>Cancels the running purchase at the player's request.</summary>
    public void Cancel()
    {
        if (pendingPurchase is not { } purchase)
            return;
        pendingPurchase = null;
        purchase.coroutine.Stop();
        Game.favoursSpent -= purchase.favours;
        purchase.whenEnded(PurchaseEnd.Cancelled);
    }
}
