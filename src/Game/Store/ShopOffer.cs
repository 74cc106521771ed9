namespace Pell2;

/// <summary>Texts and pictures of an offer on the shop's counter.</summary>
public sealed record ShopOffer(string Name, string Description, string Image)
{
    /// <summary>Contents of a bundle, which takes two slots of the counter.</summary>
    public IReadOnlyList<DealElementItem> Contents { get; init; } = [];
    public string Badge { get; init; } = "";

    /// <summary>Text of the button. If there is a price in gems, the button shows that instead.</summary>
    public string Button { get; init; } = "";
    public int Gems { get; init; }
    public bool IsGift { get; init; }
    public bool IsPressable { get; init; } = true;
    public string Tooltip { get; init; } = "";

    /// <summary>True if the product is sold out, permanently or for some time.</summary>
    public bool IsSoldOut { get; init; }

    /// <summary>Time until the product is available again.</summary>
    public TimeSpan Countdown { get; init; }
}

/// <summary>Widget of an offer. It updates itself five times a second.</summary>
public class ShopOfferUi : Component
{
    const float SecondsBetweenUpdates = 0.2f;

    public GameObject thing, contents, countdown, flag, gemPrice;
    public Picture iconImage;
    public Text nameText, descriptionText, badgeText, countdownText, gemPriceText;
    public Plate slate;
    public Button button;
    public Template StallContent;

    Func<ShopOffer> getOffer;
    Action whenClicked;
    double lastUpdate;

    /// <summary>True if the product is sold out, so that the hen can sit here.</summary>
    public bool IsSoldOut { get; private set; }

    public void Init(Func<ShopOffer> getOffer, Action whenClicked)
    {
        (this.getOffer, this.whenClicked) = (getOffer, whenClicked);
        ShopOffer offer = getOffer();
        foreach (DealElementItem item in offer.Contents.Where(item => item.Type != DealContent.FREE_SEPARATOR))
            StallContent.Copy<DealElementItemUi>(contents).Init(item);
        if (offer.Contents.Count > 0)
            Get<Widget>()!.size *= new Vector2(2, 1);
        Refresh();
    }

    protected override void OnFrame()
    {
        if (GameTime.unscaledNow - lastUpdate > SecondsBetweenUpdates)
            Refresh();
    }

    public void Refresh()
    {
        lastUpdate = GameTime.unscaledNow;
        ShopOffer offer = getOffer();
        IsSoldOut = offer.IsSoldOut;
        (nameText.text, iconImage.sprite) = (offer.Name, offer.Image);
        descriptionText.ShowIfAny(offer.Description);
        badgeText.text = offer.Badge;
        flag.SetActive(offer.Badge != "" && !offer.IsSoldOut);
        thing.SetActive(!offer.IsSoldOut);
        slate.tint = offer.IsSoldOut ? new(0.5f, 0.5f, 0.5f) : Colour.White;

        button.gameObject.SetActive(!offer.IsSoldOut);
        (button.isBright, button.isPressable) = (offer.IsGift, offer.IsPressable);
        button.text = offer.Gems > 0 ? "" : offer.Button;
        gemPrice.SetActive(offer.Gems > 0);
        gemPriceText.text = Texts.Amount(offer.Gems);
        slate.Get<Widget>()!.tooltipText = button.Get<Widget>()!.tooltipText = offer.Tooltip;

        countdown.SetActive(offer.Countdown > TimeSpan.Zero || offer.IsSoldOut);
        countdownText.text = offer.Countdown > TimeSpan.Zero ? GlobalGameManager.Countdown(offer.Countdown) : Texts.Get("UI/SOLD_OUT");
    }

    public void Take_Click()
    {
        AudioManager2.UiCommonClick();
        whenClicked();
        Refresh();
    }
}
