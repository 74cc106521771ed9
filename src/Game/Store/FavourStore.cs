namespace Pell2;

public enum PurchaseEnd { Finished, Cancelled, Failed }

/// <summary>
/// Sells what gems can't buy, for favours and never for money. There is one favour at first, and one more with each day, played or not.
/// </summary>
public class FavourStore : Component
{
    public class Price
    {
        public string product = "";
        public int favours;

        /// <summary>With places for the price and for what one has.</summary>
        [TextTerm] public string question = "UI/FAVOURS_ASK";
    }

    [Rows("Price")] public List<Price> prices = [];

    /// <summary>Long enough to change one's mind.</summary>
    public float wrappingSeconds = 1;

    (Routine wrapping, int favours, Action<PurchaseEnd> whenEnded)? underWay;

    public static int FavoursLeft => Count(ref Game.firstGameStart, Game.favoursSpent);

    /// <summary>Also for where no game runs.</summary>
    public static int Count(ref DateTime firstGameStart, int favoursSpent)
    {
        Cooldown.SetRight(ref firstGameStart, Clock.LocalNow);
        return 1 + (Clock.LocalNow.Date - firstGameStart.Date).Days - favoursSpent;
    }

    /// <summary>The table of deals says what each of them costs.</summary>
    Price Find(StorePurchase purchase) => Game.dealsManager.GetById(purchase.Deal) is { } deal
        ? new() { favours = deal.favours } : prices.Find(price => price.product == purchase.Product)!;

    /// <summary>What stands on the button.</summary>
    public string GetPriceText(StorePurchase purchase) =>
        Find(purchase).favours is > 0 and var favours ? Texts.Get("UI/FAVOURS_X", favours) : Texts.Get("UI/Free");

    /// <summary>Why it can't be had now, in few words, or nothing.</summary>
    public string? GetObstacle(StorePurchase purchase) => GetObstacle(missing: Find(purchase).favours - FavoursLeft);

    public static string? GetObstacle(int missing) =>
        missing <= 0 ? null : Texts.Get("UI/FAVOURS_IN_X", missing);

    /// <summary>Says what will be taken. Nothing has happened before the player agrees.</summary>
    public void AskFirst(StorePurchase purchase, Action whenAgreed)
    {
        Price price = Find(purchase);
        Question.Ask(price.question, "UI/Free", whenAgreed, price.favours, FavoursLeft);
    }

    /// <summary>Takes the price at once. Whoever doesn't get the product has it back when the answer comes.</summary>
    public void Buy(StorePurchase purchase, Action<PurchaseEnd> whenEnded)
    {
        int favours = Find(purchase).favours;
        Game.favoursSpent += favours;
        underWay = (StartRoutine(Wrap()), favours, whenEnded);

        IEnumerator<Wait?> Wrap()
        {
            yield return Wait.UnscaledSeconds(wrappingSeconds);
            underWay = null;
            whenEnded(PurchaseEnd.Finished);
        }
    }

    /// <summary>The player doesn't want to wait any longer.</summary>
    public void Cancel()
    {
        if (underWay is not { } purchase)
            return;
        underWay = null;
        purchase.wrapping.Stop();
        Game.favoursSpent -= purchase.favours;
        purchase.whenEnded(PurchaseEnd.Cancelled);
    }
}
