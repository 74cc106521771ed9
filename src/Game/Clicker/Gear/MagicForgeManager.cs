namespace MinigameClicker;

/// <summary>The magic forge combines four items into a better one. Runes improve the result.</summary>
public class MagicForgeManager : Component
{
    const float MeltSeconds = 1;

    public Fader magicForgePanelGO;
    public List<Slot> forgeSlots;
    public Text addedRunesText, forgedItemNameText, forgedItemDescriptionText;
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

    static GameManager Road => GameManager.instance!;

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
        Road.craftingManager.FillCraftedItems();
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

        noForgeItemsText.SetActive(Road.itemManager.ownedItems.Count == 0);
        Item[] left = [.. Road.itemManager.ownedItems.Except(placedItems)];
        forgeItems.Load(left.Length, (row, i) => FillRow(row.Get<ItemUi>()!, left[i]), isSameList);
    }

    void FillRow(ItemUi row, Item item)
    {
        bool isWorn = Road.IsItemEquippedAnywere(item) != null;
        row.Init(item, !isWorn, () => AddItemToSlot(item));
        row.itemButton.text = isWorn ? $"({Texts.Get("Minigame/Equipped")})" : Texts.Get("Minigame/Add");
    }

    void AddItemToSlot(Item item)
    {
        if (forgedItem != null)
            ResetForge();
        if (placedItems.Count == forgeSlots.Count)
        {
            Road.popups.OpenCommonAlertPopup(Texts.Get("Minigame/Limited to 4 items."));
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
        if (Road.runeAmount - addedRunes < 1)
        {
            Road.popups.OpenCommonAlertPopup(Texts.Get("Minigame/Not enough runes."));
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
        Picture thing = meltingItem.Copy<Picture>(magicForgePanelGO.gameObject);
        thing.sprite = slot.sprite;
        slot.Clear();
        Widget widget = thing.Get<Widget>()!;
        widget.screenPosition = slot.Get<Widget>()!.screenCentre;
        widget.MoveOnScreenTo(anvilImage.Get<Widget>()!.screenCentre, MeltSeconds).With(Ease.QuadInOut).Then(thing.gameObject.Remove);
    }

    /// <summary>Removes the items and runes only now, together with adding the result, so that leaving early loses nothing.</summary>
    void FinishForge()
    {
        Road.SpendRune(addedRunes);
        forgedItem = Road.itemManager.GetRandomItemWithRarity(
            ForgeRules.Forge(placedItems.Select(item => item.rarity), addedRunes, GameRandom.Range(0, 100)));
        placedItems.ForEach(Road.itemManager.DropItem);
        placedItems.Clear();
        addedRunes = 0;
        Road.itemManager.AddItemToOwned(forgedItem);
        forgingGO.SetActive(false);
        UpdateForge();
        AudioManager.ForgeBlow();
        forgeSparks.Fly(40);
    }
}
