namespace Pell2;

// The crafting tab, which combines up to five items into one.
public partial class MagicForgeManager
{
    public List<Slot> forgeInputs = [];
    public ForgeResult forgeResult;
    public Text forgeResultName;

    /// <summary>One entry for each slot, null if it's empty.</summary>
    List<ForgeItem?> inputs = [];

    bool PutIntoForge(ForgeItem forgeItem)
    {
        int freeSlot = inputs.IndexOf(null);
        if (freeSlot < 0 || !CanUseUpOrNotify(forgeItem.Item))
            return false;
        inputs[freeSlot] = ForgeItem.Find(inputs.Append(forgeItem)).Last();
        if (inputs[freeSlot] == null)
            FloatingTextManager.Say(forgeItem.Item.IsStackable() ? "UI/CRAFT_NOT_ENOUGH_ITEM" : "UI/CRAFT_ALREADY_ADDED");
        ShowInputs();
        ShowResult(null);
        return inputs[freeSlot] != null;
    }

    public void TakeOut(int input)
    {
        if (anvil.isBusy || inputs[input] == null)
            return;
        AudioManager2.UiCommonClick();
        inputs[input] = null;
        ShowInputs();
        ShowResult(null);
    }

    void ResetInputs()
    {
        inputs = [.. forgeInputs.Select(_ => (ForgeItem?)null)];
        ShowInputs();
        ShowResult(null);
    }

    void ShowInputs()
    {
        for (int i = 0; i < inputs.Count; i++)
        {
            forgeInputs[i].Show(inputs[i]?.Item);
            forgeInputs[i].gameObject.Child("fromChest")!.SetActive(inputs[i] is { } forgeItem && forgeItem.From != Bag.inventory);
        }
    }

    void ShowResult(Item? item)
    {
        forgeResult.SetItem(item);
        forgeResultName.text = item?.GetColoredName() ?? "";
    }

    static List<Item> GetItems(IEnumerable<ForgeItem> forgeItems) => [.. forgeItems.Select(forgeItem => forgeItem.Item)];

    public void StartForge()
    {
        if (anvil.isBusy)
            return;
        AudioManager2.UiCommonClick();
        List<ForgeItem> ingredients = [.. inputs.OfType<ForgeItem>()];
        if (MagicForgeRecipes.GetValidRecipe(GetItems(ingredients)) is not { } recipe)
        {
            AudioManager2.NegativeSound();
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/NOT_VALID_COMBINATION"));
        }
        else if (HasRoomAfter(recipe, ingredients))
        {
            ShowResult(null);
            anvil.Forge(forgeInputs, forgeResult.Get<Slot>()!, () => Forge(recipe, ingredients));
        }
    }

    /// <summary>A stack that is used up completely leaves a free slot, unless the bag contains more items than it has slots.</summary>
    static bool HasRoomAfter(BaseMagicForgeRecipe recipe, List<ForgeItem> ingredients)
    {
        int freeSlots = Bag.GetEmptySpaceCount() < 0 ? 0 : ingredients.CountBy(forgeItem => (forgeItem.From, forgeItem.Slot))
            .Count(usedSlot => usedSlot.Key.From == Bag.inventory && usedSlot.Value == Bag.inventory.AmountAt(usedSlot.Key.Slot));
        Item result = recipe.GetResult(GetItems(ingredients));
        return Bag.HasRoomFor(Bag.SlotsNeeded([new() { item = result }, .. GetRunestones(ingredients)]) - freeSlots);
    }

    /// <summary>Runestones in gear, which return to the bag when the gear is used up.</summary>
    static List<LootItemWithAmount> GetRunestones(List<ForgeItem> ingredients) => [.. GetItems(ingredients).SelectMany(Sockets.GetRunestones)];

    /// <summary>Exchanges the ingredients for the result. Does nothing if an ingredient has left its slot during the animation.</summary>
    void Forge(BaseMagicForgeRecipe recipe, List<ForgeItem> ingredients)
    {
        ingredients = [.. ForgeItem.Find(ingredients).OfType<ForgeItem>()];
        if (!recipe.IsValid(GetItems(ingredients)) || !HasRoomAfter(recipe, ingredients))
            return;
        Item result = recipe.GetResult(GetItems(ingredients));
        ingredients.ForEach(ingredient => ingredient.UseUp());
        Bag.AddItem(result, chatMessage: true);
        Bag.AddItemsWithAmount(GetRunestones(ingredients));

        ShowResult(result);
        RecipeFound(recipe);
        GameEvents.Raise(new Forged(recipe.className));
        UpdateTabButtonStates();
    }

    void RecipeFound(BaseMagicForgeRecipe recipe)
    {
        if (Game.learnedRecipes.Contains(recipe.className))
            return;
        Game.learnedRecipes.Add(recipe.className);
        ShowMessage(Texts.Get("UI/RECIPE_LEARNED", GuiManager.HighlightName(recipe.GetRecipeName())));
    }
}
