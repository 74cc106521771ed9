using Pell2;

namespace MinigameClicker;

/// <summary>Panel of the gem shop, with packs of gems for favours.</summary>
public class GemShopUIManager : Component
{
    public Fader gemShopPanelGO;
    public GameObject itemsParentGO;
    public Template gemShopItem;
    public Text modifiersText;

    bool isStale;
    int shownLevel;

    protected override void OnFirstFrame() => Clicker.TreasureChanged += () => isStale = true;

    /// <summary>The player can change the level while the shop is open. Offers of gold depend on it.</summary>
    protected override void OnFrame()
    {
        if ((isStale || shownLevel != Clicker.currentLevel) && gemShopPanelGO.gameObject.isActive)
            FillElements();
    }

    /// <summary>Rebuilds the list with the current prices, gold and favours.</summary>
    public void FillElements()
    {
        (isStale, shownLevel) = (false, Clicker.currentLevel);
        GemShopManager shop = Clicker.gemShopManager;
        modifiersText.text = Texts.Get("Minigame/SHOP_MODIFIERS", shop.gemShopGlobalDpsModifier, shop.gemShopTapDamageModifier);
        itemsParentGO.RemoveChildren();
        foreach (GemShopElement element in shop.CreateElements())
            AddItem(element.Picture, element.Name, element.Description)
                .SetPrice(GameManager.ToScientificString(element.Gems), isInGems: true, element.IsOffered, () => Buy(element));

        int favours = GemPackStore.CountFavours();
        foreach (GemPack pack in GemPackStore.packs)
        {
            string? obstacle = FavourStore.GetObstacle(missingFavours: pack.Favours - favours);
            AddItem(GemPack.Picture, pack.Name, obstacle ?? Texts.Get("Minigame/SHOP_GET", pack.Name))
                .SetPrice(Texts.Get("UI/FAVOURS_X", pack.Favours), isInGems: false, obstacle == null, () => Get<GemPackStore>()!.Ask(pack));
        }
    }

    GemShopItemUI AddItem(string picture, string name, string description)
    {
        GemShopItemUI item = gemShopItem.Copy<GemShopItemUI>(itemsParentGO);
        (item.itemImage.sprite, item.itemNameText.text, item.itemDescriptionText.text) = (picture, name, description);
        return item;
    }

    void Buy(GemShopElement element)
    {
        if (!Clicker.SpendGem(element.Gems))
        {
            Clicker.popups.OpenCommonAlertPopup(Texts.Get("Minigame/NO_GEMS"));
            return;
        }
        element.Give();
        CompanionsPanel.instance!.UpdateCompanionsUIs();   // their damage may have changed
        Clicker.SaveGame();
        Clicker.popups.OpenCommonAlertPopup(Texts.Get("Minigame/SHOP_GOT", element.Got), element.Picture);
    }
}

/// <summary>An offer in the list.</summary>
public class GemShopItemUI : Component
{
    public Picture itemImage;
    public Text itemNameText, itemDescriptionText, priceText;
    public GameObject buyCurrencyImage;
    public Button buyButton;

    Action buy = () => { };

    public void SetPrice(string price, bool isInGems, bool isPressable, Action whenBought)
    {
        (priceText.text, buyButton.isPressable, buy) = (price, isPressable, whenBought);
        buyCurrencyImage.SetActive(isInGems);
    }

    public void BuyButtonPress()
    {
        AudioManager.Click();
        buy();
    }
}
