namespace MinigameClicker;

/// <summary>The magic forge combines four items into a better one. Runes improve the result.</summary>
public class MagicForgeManager : Component
{
    const float MeltSeconds = 1;

    public Fader magicForgePanelGO;
    public List<Slot> forgeSlots;
    public Text addedRunesText, forgedItemNameText, forgedItemDescriptionText, chanceText, nextChanceText;
    public Button addRunesButton, forgeButton;
    public GameObject anvilImage, noForgeItemsText;
    public Slot forgedItemImage;
    public Template meltingItem;
    public Sparks forgeSparks;
    public RecyclingList forgeItems;

    /// <summary>Covers panel and menu during forging, and blocks pointer and keys.</summary>
    public GameObject forgingGO;

    readonly List<Item> placedItems = [];
    Item? forgedItem;
    int addedRunes;

    public void OpenMagicForgePanel()
    {
        AudioManager.Click();
        ResetForge();
        UpdateForge(isSameList: false);
        magicForgePanelGO.Appear();
    }

    public void CloseMagicForgePanel()
    {
        AudioManager.Click();
        Clicker.craftingManager.FillCraftedItems();
        magicForgePanelGO.Vanish();
    }

    void ResetForge()
    {
        placedItems.Clear();
        (forgedItem, addedRunes) = (null, 0);
    }

    void UpdateForge(bool isSameList = true)
    {
        for (int i = 0; i < forgeSlots.Count; i++)
            forgeSlots[i].Show(placedItems.ElementAtOrDefault(i));
        addedRunesText.text = Texts.Get("Minigame/X_RUNES_USED", addedRunes);
        addRunesButton.isPressable = forgedItem == null;
        forgeButton.isPressable = placedItems.Count == forgeSlots.Count;

        anvilImage.SetActive(forgedItem == null);
        forgedItemImage.gameObject.SetActive(forgedItem != null);
        forgedItemImage.Show(forgedItem);
        (forgedItemNameText.text, forgedItemDescriptionText.text) = (forgedItem?.GetColoredName() ?? "", forgedItem?.GetDescription() ?? "");
        ShowChances();

        noForgeItemsText.SetActive(Clicker.itemManager.ownedItems.Count == 0);
        Item[] remainingItems = [.. Clicker.itemManager.ownedItems.Except(placedItems)];
        forgeItems.Load(remainingItems.Length, (row, i) => FillRow(row.Get<ItemUi>()!, remainingItems[i]), isSameList);
    }

    /// <summary>Shows the best possible result of four items, and what more runes would change.</summary>
    void ShowChances()
    {
        (chanceText.text, nextChanceText.text) = ("", "");
        if (placedItems.Count < forgeSlots.Count)
            return;
        Item.Rarity[] rarities = [.. placedItems.Select(item => item.rarity)];
        chanceText.text = Describe(addedRunes);
        if (ForgeRules.GetMissingRunes(rarities, addedRunes) is { } missing)
            nextChanceText.text = Texts.Get("Minigame/FORGE_NEXT", missing, Describe(addedRunes + missing));

        string Describe(int runes)
        {
            var (rarity, percent) = ForgeRules.GetForgeChance(rarities, runes);
            return $"{new Item { rarity = rarity }.GetColoredRarity()} {Texts.Percent(percent)}";
        }
    }

    void FillRow(ItemUi row, Item item)
    {
        bool isWorn = Clicker.IsItemEquippedAnywere(item) != null;
        row.Init(item, !isWorn, () => AddItemToSlot(item));
        row.itemButton.text = isWorn ? $"({Texts.Get("Minigame/Equipped")})" : Texts.Get("Minigame/Add");
    }

    void AddItemToSlot(Item item)
    {
        if (forgedItem != null)
            ResetForge();
        if (placedItems.Count == forgeSlots.Count)
        {
            Clicker.popups.OpenCommonAlertPopup(Texts.Get("Minigame/Limited to 4 items."));
            return;
        }
        placedItems.Add(item);
        UpdateForge();
    }

    public void TakeOut(int slot)
    {
        if (slot >= placedItems.Count)
            return;
        AudioManager.Click();
        placedItems.RemoveAt(slot);
        UpdateForge();
    }

    public void AddRunes()
    {
        AudioManager.Click();
        if (Clicker.runeAmount - addedRunes < 1)
        {
            Clicker.popups.OpenCommonAlertPopup(Texts.Get("Minigame/Not enough runes."));
            return;
        }
        addedRunes++;
        UpdateForge();
    }

    public void StartForge()
    {
        AudioManager.Click();
        forgingGO.SetActive(true);
        forgeSlots.ForEach(Melt);
        CallLater(FinishForge, MeltSeconds);
    }

    void Melt(Slot slot)
    {
        Picture picture = meltingItem.Copy<Picture>(magicForgePanelGO.gameObject);
        picture.sprite = slot.sprite;
        slot.Clear();
        Widget widget = picture.Get<Widget>()!;
        widget.screenPosition = slot.Get<Widget>()!.screenCentre;
        widget.MoveOnScreenTo(anvilImage.Get<Widget>()!.screenCentre, MeltSeconds).With(Ease.QuadInOut).Then(picture.gameObject.Remove);
    }

    /// <summary>Removes the items and runes only now, together with adding the result, so that leaving early loses nothing.</summary>
    void FinishForge()
    {
        Clicker.SpendRune(addedRunes);
        forgedItem = Clicker.itemManager.GetRandomItemWithRarity(
            ForgeRules.GetForgedRarity(placedItems.Select(item => item.rarity), addedRunes, GameRandom.Range(0, 100)));
        placedItems.ForEach(Clicker.itemManager.DropItem);
        placedItems.Clear();
        addedRunes = 0;
        Clicker.itemManager.AddItemToOwned(forgedItem);
        forgingGO.SetActive(false);
        UpdateForge();
        AudioManager.ForgeBlow();
        forgeSparks.EmitSparks(40);
    }
}
