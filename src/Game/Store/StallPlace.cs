namespace Pell2;

/// <summary>What lies on a place of the shop's counter, in the words and pictures that the player sees.</summary>
public sealed record StallPlace(string Name, string Description, string Image)
{
    /// <summary>A bundle shows what is in it, and takes two places.</summary>
    public IReadOnlyList<DealElementItem> Contents { get; init; } = [];
    public string Badge { get; init; } = "";

    /// <summary>What stands on the button. A price in gems has their sign before it.</summary>
    public string Button { get; init; } = "";
    public int Gems { get; init; }
    public bool IsGift { get; init; }
    public bool IsPressable { get; init; } = true;
    public string Tooltip { get; init; } = "";

    /// <summary>Nothing lies there, for good or for a while.</summary>
    public bool IsGone { get; init; }

    /// <summary>Until it goes, or until there is more.</summary>
    public TimeSpan Countdown { get; init; }
}

/// <summary>One place on the counter. It looks five times a second whether something has changed.</summary>
public class StallPlaceUi : Component
{
    const float SecondsBetweenLooks = 0.2f;

    public GameObject thing, contents, countdown, flag, gemPrice;
    public Picture iconImage;
    public Text nameText, descriptionText, badgeText, countdownText, gemPriceText;
    public Plate slate;
    public Button button;
    public Template StallContent;

    Func<StallPlace> look;
    Action take;
    double lastLook;

    /// <summary>The hen likes to sit where nothing lies.</summary>
    public bool IsGone { get; private set; }

    public void Init(Func<StallPlace> look, Action take)
    {
        (this.look, this.take) = (look, take);
        StallPlace place = look();
        foreach (DealElementItem item in place.Contents.Where(item => item.Type != DealContent.FREE_SEPARATOR))
            StallContent.Copy<DealElementItemUi>(contents).Init(item);
        if (place.Contents.Count > 0)
            Get<Widget>()!.size *= new Vector2(2, 1);
        Refresh();
    }

    protected override void OnFrame()
    {
        if (GameTime.unscaledNow - lastLook > SecondsBetweenLooks)
            Refresh();
    }

    public void Refresh()
    {
        lastLook = GameTime.unscaledNow;
        StallPlace place = look();
        IsGone = place.IsGone;
        (nameText.text, descriptionText.text, iconImage.sprite) = (place.Name, place.Description, place.Image);
        descriptionText.gameObject.SetActive(place.Description != "");
        badgeText.text = place.Badge;
        flag.SetActive(place.Badge != "" && !place.IsGone);
        thing.SetActive(!place.IsGone);
        slate.tint = place.IsGone ? new(0.5f, 0.5f, 0.5f) : Colour.White;

        button.gameObject.SetActive(!place.IsGone);
        (button.isBright, button.isPressable) = (place.IsGift, place.IsPressable);
        button.text = place.Gems > 0 ? "" : place.Button;
        gemPrice.SetActive(place.Gems > 0);
        gemPriceText.text = Texts.Amount(place.Gems);
        slate.Get<Widget>()!.tooltipText = button.Get<Widget>()!.tooltipText = place.Tooltip;

        countdown.SetActive(place.Countdown > TimeSpan.Zero || place.IsGone);
        countdownText.text = place.Countdown > TimeSpan.Zero ? GlobalGameManager.Countdown(place.Countdown) : Texts.Get("UI/SOLD_OUT");
    }

    public void Take_Click()
    {
        AudioManager2.UiCommonClick();
        take();
        Refresh();
    }
}
