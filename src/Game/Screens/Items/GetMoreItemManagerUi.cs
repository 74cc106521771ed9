namespace Pell2;

/// <summary>Shows where to find more of an item. The shop and the gift chest can be opened from here.</summary>
public class GetMoreItemManagerUi : Component
{
    public static GetMoreItemManagerUi? instance;

    public Fader panelGo;
    public Slot itemImage;
    public Text howToText;

    /// <summary>Each child has the name of an <see cref="ItemSource"/>.</summary>
    public GameObject getMorePlaces;
    public Button getMorePanelShopButton, getMorePanelTorturerButton;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public static void OpenPanel(int itemId) => instance!.OpenPanel(ItemManager.Catalogue.GetItemById(itemId)!);

    public void OpenPanel(Item item)
    {
        AudioManager2.UiCommonClick2();
        itemImage.Show(item);
        howToText.text = Texts.Get("UI/HOW_TO_GET_MORE_X", item.GetColoredName());
        ItemSource sources = ItemSources.Of(item);
        foreach (GameObject source in getMorePlaces.Children)
            source.SetActive(sources.HasFlag(Enum.Parse<ItemSource>(source.name)));
        getMorePlaces.SetActive(getMorePlaces.Children.Any(source => source.activeSelf));
        ShowSourceButton(getMorePanelShopButton, sources.HasFlag(ItemSource.Shop));
        ShowSourceButton(getMorePanelTorturerButton, sources.HasFlag(ItemSource.Showman));
        panelGo.Appear();
    }

    static void ShowSourceButton(Button button, bool isAvailable)
    {
        button.gameObject.SetActive(isAvailable);
        button.isPressable = Game.isShopUnlocked;
        button.Get<Widget>()!.tooltip = Game.isShopUnlocked ? "" : "UI/MENU_STORE2_LOCKED";
    }

    public void ClosePanel()
    {
        AudioManager2.UiCommonClick2();
        panelGo.Vanish();
    }

    public void Store_Click()
    {
        ClosePanel();
        IapPanelManagerUi.instance!.OpenIapPanelV2();
    }

    public void Torturer_Click()
    {
        ClosePanel();
        WatchAdRewardManager.instance!.OpenGiftChest();
    }
}
