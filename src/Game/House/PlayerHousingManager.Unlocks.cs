namespace Pell2;

// Locked furniture, its prices, and furniture that can be harvested.
public partial class PlayerHousingManager
{
    const int BuildToken = 7107, DefaultPrice = 1;
    const float SecondsUntilRipe = 18 * 60 * 60;

    static readonly Dictionary<string, (int item, int weight)[]> harvests = new()
    {
        ["SkeletonEnemy"]    = [(10003, 1)],
        ["SpiderEnemy"]      = [(10002, 1)],
        ["EvilWatcherEnemy"] = [(10010, 1)],
        ["Bookcase03"]       = [(30008, 1), (30009, 1), (30011, 3), (30035, 3), (30036, 3), (30037, 3)],
        ["Fruitstand01"]     = [.. Enumerable.Range(62000, 12).Select(item => (item, item < 62006 ? 3 : 1))],
    };

    // ---- Locks and prices ----

    public bool IsElementLocked(string element) => !GameManager.IsGodModeActive && !playerHousingSaveData.unlockedElements!.Contains(element);

    public int GetElementPrice(string element) => TemplateOf(element)?.price ?? DefaultPrice;

    public void UnlockElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (SelectedTemplate is not { } template || !IsElementLocked(template.name))
            return;
        if (Bag.inventory.GetItemCount(BuildToken) < template.price)
        {
            string storageHint = StorageChestManager.Storage.GetItemCount(BuildToken) is > 0 and var count
                ? $"\n\n{Texts.Get("UI/Storage Chest")}: {Texts.Amount(count)}" : "";
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/Not enough build token.") + storageHint);
            return;
        }
        AnalyticsManager.CustomEvent("Housing_UnlockElementButtonClick");
        Game.inventoryManager.RemoveItemById(BuildToken, template.price);
        playerHousingSaveData.unlockedElements!.Add(template.name);
        AudioManager2.NewSkillLearned();
        ShowControls();
    }

    public void CloseLockedContainerButtonClick() => DeleteCurrentElementButtonClick();

    // ---- Harvest ----

    /// <summary>Makes furniture harvestable if it is in the table of harvests.</summary>
    void SetUseableElements()
    {
        foreach (GameObject piece in placedElementsContainerTransform.Children)
            if (harvests.TryGetValue(piece.name, out var gifts) && piece.Get<CollectibleIngredient>() == null)
                piece.Add(new CollectibleIngredient
                {
                    gifts = [.. gifts.Select(gift => new CollectibleIngredient.Gift { item = gift.item, weight = gift.weight })],
                    secondsBetweenCollectible = SecondsUntilRipe,
                    activeDecorationGo = ReadyMark.Copy(piece, new(0, piece.Get<BoxCollider>()!.size.Y, 0)),
                });
        UpdateUseableElements();
    }

    void UpdateUseableElements()
    {
        foreach (CollectibleIngredient ingredient in placedElementsContainerTransform.GetAllBelow<CollectibleIngredient>())
            if (playerHousingSaveData.collectibleIngredients!.TryGetValue(ingredient.name, out CollectibleIngredientData? record))
                ingredient.UpdateStateAfterLoad(record.lastCollectedDateTime);
    }

    public Template ReadyMark;

    /// <summary>Furniture of the same kind shares one cooldown.</summary>
    public void CollectibleElementUsed(string element, DateTime collectedAt)
    {
        playerHousingSaveData.collectibleIngredients![element] = new() { lastCollectedDateTime = collectedAt };
        UpdateUseableElements();
    }
}
