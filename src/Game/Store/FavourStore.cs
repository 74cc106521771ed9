namespace Pell2;

/// <summary>Takes favours, and never money. There is one at first, and one more with each day, played or not.</summary>
public class FavourStore : Component, IStore
{
    public class Price
    {
        public string product = "";

        /// <summary>Only for this one; 0 for everything else that is sold as the product.</summary>
        public int deal;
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

    Price Find(string product, int deal) =>
        prices.Find(price => price.product == product && price.deal == deal) ?? prices.Find(price => price.product == product && price.deal == 0)!;

    int GetPrice(string product, int deal) => Find(product, deal).favours;

    public string GetPriceText(string product, int deal = 0) =>
        GetPrice(product, deal) is > 0 and var favours ? Texts.Get("UI/FAVOURS_X", favours) : Texts.Get("UI/Free");

    public string? GetObstacle(string product, int deal = 0) => GetObstacle(missing: GetPrice(product, deal) - FavoursLeft);

    public static string? GetObstacle(int missing) =>
        missing <= 0 ? null : Texts.Get("UI/FAVOURS_IN_X", missing);

    public void AskFirst(string product, int deal, Action whenAgreed) =>
        Question.Ask(Find(product, deal).question, "UI/Free", whenAgreed, GetPrice(product, deal), FavoursLeft);

    public void Buy(string product, int deal, Action<PurchaseEnd> whenEnded)
    {
        int favours = GetPrice(product, deal);
        Game.favoursSpent += favours;
        underWay = (StartRoutine(Wrap()), favours, whenEnded);

        IEnumerator<Wait?> Wrap()
        {
            yield return Wait.UnscaledSeconds(wrappingSeconds);
            underWay = null;
            whenEnded(PurchaseEnd.Finished);
        }
    }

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
