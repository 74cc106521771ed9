using static Pell2.DealContent;

namespace Pell2;

/// <summary>Pictures and texts for the contents of deals.</summary>
static class DealViews
{
    static Item ItemOf(DealElementItem content) => ItemManager.Catalogue.GetItemById(content.ItemId)!;

    public static string GetImageForItemType(this DealElementItem content) => "Items/" + content.Type switch
    {
        InventorySpace => "Tailoring_49_miner_bag",
        StorageSpace   => "treasure_chest_4",
        Gem            => "gem",
        Gold           => "goldIcon",
        _              => ItemOf(content).image,
    };

    public static string GetItemDescriptionText(this DealElementItem content) => content.Type switch
    {
        InventorySpace => Texts.Get("UI/Adds +x inventory space", content.Amount),
        StorageSpace   => Texts.Get("UI/Adds +x storage chest space", content.Amount),
        Gem            => Texts.Get("UI/x gems", content.Amount),
        Gold           => Texts.Get("UI/x gold", content.Amount),
        _              => $"<color=#00ff00>{Texts.Amount(content.Amount)}x</color> {ItemOf(content).GetColoredName()}\n{ItemOf(content).GetAdditionalAbilitiesText()}".TrimEnd(),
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
    const float FirstSeconds = 0.4f, LaterEach = 0.05f, ApartAtFirst = 80, Height = -11, DarkSeconds = 1.4f;

    static readonly Vector2 start = new(470, -370);

    public static FlyingGoods? instance;

    public Template FlyingThing;

    /// <summary>Darkens the background for a moment.</summary>
    public Fader dealFlyingItemsBackgroundGo;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void Show(IEnumerable<DealElementItem> contents)
    {
        int number = 0;
        foreach (DealElementItem content in contents.Where(content => content.Type != FREE_SEPARATOR))
        {
            DealElementItemUi thing = FlyingThing.Copy<DealElementItemUi>(gameObject);
            thing.Init(content);
            Widget widget = thing.Get<Widget>()!;
            widget.position = start + new Vector2(ApartAtFirst * number, 0);
            widget.MoveTo(new(PlaceOf(content.Type), Height), FirstSeconds + LaterEach * number++).With(Ease.SineOut).Unscaled().Then(() =>
            {
                SoundOf(content.Type)();
                thing.Get<Fader>()!.Vanish(0.3f).Then(thing.gameObject.Remove);
            });
        }
        if (number == 0)
            return;
        dealFlyingItemsBackgroundGo.alpha = 1;
        dealFlyingItemsBackgroundGo.gameObject.SetActive(true);
        dealFlyingItemsBackgroundGo.Vanish(DarkSeconds).With(Ease.SineOut);
    }

    static float PlaceOf(DealContent type) => type switch { Gem => 40, Gold => 231, StorageSpace => 656, _ => 436 };

    static Action SoundOf(DealContent type) => type switch
    {
        Gold => AudioManager2.ReciveGold,
        Gem  => AudioManager2.GemFound,
        _    => AudioManager2.UiSkillPositionChange,
    };
}
