using static Pell2.DealContent;

namespace Pell2;

/// <summary>Pictures and texts for the contents of deals.</summary>
static class DealViews
{
    static Item GetItem(DealElementItem content) => ItemManager.Catalogue.GetItemById(content.ItemId)!;

    public static string GetImageForItemType(this DealElementItem content) => "Items/" + content.Type switch
    {
        InventorySpace => "Tailoring_49_miner_bag",
        StorageSpace   => "treasure_chest_4",
        Gem            => "gem",
        Gold           => "goldIcon",
        _              => GetItem(content).image,
    };

    public static string GetItemDescriptionText(this DealElementItem content) => content.Type switch
    {
        InventorySpace => Texts.Get("UI/Adds +x inventory space", content.Amount),
        StorageSpace   => Texts.Get("UI/Adds +x storage chest space", content.Amount),
        Gem            => Texts.Get("UI/x gems", content.Amount),
        Gold           => Texts.Get("UI/x gold", content.Amount),
        _              => $"<color=#00ff00>{Texts.Amount(content.Amount)}x</color> {GetItem(content).GetColoredName()}\n{GetItem(content).GetAdditionalAbilitiesText()}".TrimEnd(),
    };
}

/// <summary>Part of a deal as a small picture with its amount.</summary>
public class DealElementItemUi : Component
{
    public Picture image;
    public Text amountText;

    public void Init(DealElementItem content) => (image.sprite, amountText.text) = (content.GetImageForItemType(), Texts.Amount(content.Amount));
}

/// <summary>Part of a deal on the details page, with a description.</summary>
public class DealDetailPageItem : Component
{
    public Picture image;
    public Text descriptionText;

    public void Init(DealElementItem content) =>
        (image.sprite, descriptionText.text) = (content.GetImageForItemType(), content.GetItemDescriptionText());
}

/// <summary>Received items fly to the displays for gems, gold and slots in the shop.</summary>
public class FlyingGoods : Component
{
    const float FlightSeconds = 0.4f, ExtraSecondsPerItem = 0.05f, StartSpacing = 80, TargetY = -11, BackgroundSeconds = 1.4f;

    static readonly Vector2 startPosition = new(470, -370);

    public static FlyingGoods? instance;

    public Template FlyingThing;

    /// <summary>Darkens the background for a moment.</summary>
    public Fader dealFlyingItemsBackgroundGo;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void Show(IEnumerable<DealElementItem> contents)
    {
        int index = 0;
        foreach (DealElementItem content in contents.Where(content => content.Type != FREE_SEPARATOR))
        {
            DealElementItemUi flyingItem = FlyingThing.Copy<DealElementItemUi>(gameObject);
            flyingItem.Init(content);
            Widget widget = flyingItem.Get<Widget>()!;
            widget.position = startPosition + new Vector2(StartSpacing * index, 0);
            widget.MoveTo(new(GetTargetX(content.Type), TargetY), FlightSeconds + ExtraSecondsPerItem * index++)
                .With(Ease.SineOut).Unscaled().Then(() =>
            {
                GetSound(content.Type)();
                flyingItem.Get<Fader>()!.Vanish(0.3f).Then(flyingItem.gameObject.Remove);
            });
        }
        if (index == 0)
            return;
        dealFlyingItemsBackgroundGo.alpha = 1;
        dealFlyingItemsBackgroundGo.gameObject.SetActive(true);
        dealFlyingItemsBackgroundGo.Vanish(BackgroundSeconds).With(Ease.SineOut);
    }

    static float GetTargetX(DealContent type) => type switch { Gem => 40, Gold => 231, StorageSpace => 656, _ => 436 };

    static Action GetSound(DealContent type) => type switch
    {
        Gold => AudioManager2.ReciveGold,
        Gem  => AudioManager2.GemFound,
        _    => AudioManager2.UiSkillPositionChange,
    };
}
