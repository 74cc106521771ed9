namespace Pell2;

/// <summary>Takes favours, and never money. There is one at first, and one more with each day, played or not.</summary>
public class FavourStore : Component, IStore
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

    (Routine wrapping, string product, Action<PurchaseEnd> whenEnded)? underWay;

    public static int FavoursLeft => Count(ref Game.firstGameStart, Game.favoursSpent);

    /// <summary>Also for where no game runs.</summary>
    public static int Count(ref DateTime firstGameStart, int favoursSpent)
    {
        Cooldown.SetRight(ref firstGameStart, Clock.LocalNow);
        return 1 + (Clock.LocalNow.Date - firstGameStart.Date).Days - favoursSpent;
    }

    Price Find(string product) => prices.Find(price => price.product == product)!;
    int GetPrice(string product) => Find(product).favours;

    public string GetPriceText(string product) =>
        GetPrice(product) is > 0 and var favours ? Texts.Get("UI/FAVOURS_X", favours) : Texts.Get("UI/Free");

    public string? GetObstacle(string product) => GetObstacle(missing: GetPrice(product) - FavoursLeft);

    public static string? GetObstacle(int missing) =>
        missing <= 0 ? null : Texts.Get("UI/FAVOURS_IN_X", missing);

    public void AskFirst(string product, Action whenAgreed) =>
        Question.Ask(Find(product).question, "UI/Free", whenAgreed, GetPrice(product), FavoursLeft);

    public void Buy(string product, Action<PurchaseEnd> whenEnded)
    {
        Game.favoursSpent += GetPrice(product);
        underWay = (StartRoutine(Wrap()), product, whenEnded);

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
        Game.favoursSpent -= GetPrice(purchase.product);
        purchase.whenEnded(PurchaseEnd.Cancelled);
    }
}
