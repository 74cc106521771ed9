namespace Pell2;

/// <summary>List of items that the party just received, the newest at the bottom.</summary>
public class LootOverlayManager : Component
{
    const float StaySeconds = 4;

    public static LootOverlayManager? instance;

    public Template LootToast;

    /// <summary>Total height of the list; 0 if the player has turned it off.</summary>
    public float currentHeight => !gameObject.activeSelf ? 0
        : gameObject.Children.Sum(toast => toast.Get<Widget>()!.currentSize.Y + Get<LayoutGroup>()!.spacing.Y) * Get<Widget>()!.scale.Y;

    protected override void OnCreated()
    {
        if (Singleton.KeepFirst(this, ref instance))
            Pointer.Pressed += CloseAt;
    }

    protected override void OnRemoved() => Pointer.Pressed -= CloseAt;

    /// <summary>A press on a line removes it and still reaches what lies behind.</summary>
    void CloseAt(Vector2 point) => gameObject.Children.FirstOrDefault(toast => toast.Get<Widget>()!.Contains(point))?.Remove();

    public void ShowLoot(Item item, int amount) => LootToast.Copy<LootOverlayElement>(gameObject).Init(item, amount, StaySeconds);
    public void CloseAll() => gameObject.RemoveChildren();
}

public class LootOverlayElement : Component
{
    const float FadeSeconds = 0.3f;

    public Picture image;
    public Text itemNameText;
    public Shade rarityColorImage;

    public void Init(Item item, int amount, float hideDelay)
    {
        image.sprite = "Items/" + item.image;
        bool isCounted = item.specialAbility is not (Item.SpecialAbility.GOLD_FOR_SHOW_LOOT or Item.SpecialAbility.XP_FOR_SHOW_LOOT);
        itemNameText.text = amount <= 1 ? item.GetColoredName()
            : isCounted ? $"{Texts.Amount(amount)} × {item.GetColoredName()}"
            : Texts.Get("UI/AMOUNT_OF_X", Texts.Amount(amount), item.GetColoredName());
        rarityColorImage.tint = item.GetColor().WithAlpha(item.rarity == Item.Rarity.COMMON ? 0.04f : 0.07f);
        Get<Fader>()!.FadeTo(0, FadeSeconds).After(hideDelay).Unscaled().Then(gameObject.Remove);
    }
}
