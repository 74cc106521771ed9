namespace Pell2;

// Popups that any part of the game can open.
public partial class GuiManager
{
    public Fader overlayInfoWithBg;
    public Text overlayInfoTextWithBgText;

    public Fader readBookPanelGo;
    public TitleBar readBookPanelName;
    public Text readBookPanelText, readBookPanelRecipeContText;

    Item? readBookItem;

    /// <summary>Shows a message that the player has to confirm.</summary>
    public void ShowOverlayInfoWithBg(string text, Action? whenRead = null)
    {
        whenOverlayInfoRead = whenRead;
        overlayInfoTextWithBgText.text = text;
        overlayInfoWithBg.Appear();
        AudioManager2.OpenCommonPopup();
    }

    public void CloseOverlayInfoWithBgClick()
    {
        AudioManager2.UiCommonClick();
        overlayInfoWithBg.Vanish();
        whenOverlayInfoRead?.Invoke();
    }

    Action? whenOverlayInfoRead;

    /// <summary>Tells the player that the bag is full. Offers to salvage old gear, or to buy slots while the shop still sells them.</summary>
    void OnBagFull(int slotsNeeded)
    {
        const int MaxSlotsToOfferMore = 169;
        string text = slotsNeeded < 2 ? "UI/Not enough space in inventory." : "UI/Not enough space in inventory for x items.";
        bool canSalvage = ArcaneBox.isFound && !CombatManagerUi.IsInCombat() && GameTime.stoppedBy.Count == 0;   // only if no other panel is open
        Action salvage = MagicForgeManager.instance!.OpenToMakeRoom;
        if (Game.isShopUnlocked && Bag.GetNumberOfSlots() <= MaxSlotsToOfferMore)
        {
            ConfirmDialog confirmDialog = ConfirmDialog.Ask(text, "UI/MORE_ROOM",
                () => IapPanelManagerUi.instance!.Open(IapPanelManagerUi.Tab.Storage), slotsNeeded);
            if (canSalvage)
                confirmDialog.Or("UI/Salvage", salvage);
        }
        else if (canSalvage)
            ConfirmDialog.Ask(text, "UI/Salvage", salvage, slotsNeeded);
        else
            ShowOverlayInfoWithBg(Texts.Get(text, slotsNeeded));
    }

    public void OpenNotEnoughGemsPopup(int price)
    {
        if (Game.isShopUnlocked)
            ConfirmDialog.Ask("UI/NOT_ENOUGH_GEMS", "UI/TO_THE_GEMS",
                () => IapPanelManagerUi.instance!.Open(IapPanelManagerUi.Tab.Gems), price, Game.gemAmount);
        else
            ShowOverlayInfoWithBg(Texts.Get("UI/NOT_ENOUGH_GEMS", price, Game.gemAmount));
    }

    public void ClickOnInventoryCurrencies()
    {
        if (!Game.isShopUnlocked)
            return;
        CloseCharacterSheet();
        IapPanelManagerUi.instance!.OpenIapPanelV2();
    }

    public void ShowNewSkillLearnedPopup(string text) => ShowAnnouncement(text, AudioManager2.NewSkillLearned);

    // ---- Books ----

    public void ReadBook(Item book)
    {
        AudioManager2.UiBookOpen1();
        readBookItem = book;
        readBookPanelName.title = Texts.Get($"Item/{book.name}");
        readBookPanelText.text = Texts.Get(book.specialAbility == Item.SpecialAbility.DigTreasureMap ? TermOfMap(book)
            : $"ItemDesc/Item_{(book.descId != 0 ? book.descId : book.id)}");
        readBookPanelRecipeContText.ShowIfAny(book.specialAbility == Item.SpecialAbility.READABLE_RECIPE_BOOK ? DescribeRecipe(book) : "");
        readBookPanelGo.Appear();
    }

    static string TermOfMap(Item map) =>
        Game.digTreasuresManager.IsOpened((int)map.specialAbilityValue) ? "UI/ALREADY_DUG_UP" : "ItemDesc/Item_71001_read";

    /// <summary>Names the recipe only if the party knows it already.</summary>
    static string DescribeRecipe(Item book)
    {
        string recipe = book.specialAbilityStringValue;
        return Game.learnedRecipes.Contains(recipe) ? $"{Texts.Get($"Recipes/{recipe}")} - {Texts.Get("UI/Already Learned")}"
            : Texts.Get("UI/Possible Recipe");
    }

    public void CloseReadBookPanel_Click()
    {
        AudioManager2.UiBookClose1();
        readBookPanelGo.Vanish();
        GameEvents.Raise(new BookRead(readBookItem!.id));
        if (readBookItem is { specialAbility: Item.SpecialAbility.DigTreasureMap } map)
            Game.digTreasuresManager.TreasureMapFound((int)map.specialAbilityValue);
    }

    /// <summary>Opens books as soon as they are found, because players rarely open them later.</summary>
    public void CheckForReading(IEnumerable<LootItemWithAmount> foundItems)
    {
        foreach (LootItemWithAmount entry in foundItems)
            if (entry.item.specialAbility is Item.SpecialAbility.READABLE_BOOK or Item.SpecialAbility.READABLE_RECIPE_BOOK)
                ReadBook(entry.item);
    }

    public void CheckForRecipe(IEnumerable<LootItemWithAmount> foundItems)
    {
        foreach (LootItemWithAmount entry in foundItems)
            if (entry.item.specialAbility == Item.SpecialAbility.FORGE_RECIPE && !Game.learnedRecipes.Contains(entry.item.specialAbilityStringValue))
                Game.RecipeItemUsed(entry.item);
    }
}
