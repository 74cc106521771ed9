namespace Pell2;

// The crafting tab, which combines up to five items into one.
public partial class MagicForgeManager
{
    public List<Slot> forgeInputs = [];
    public ForgeResult forgeResult;
    public Text forgeResultName;

    /// <summary>One entry for each slot, null if it's empty.</summary>
    List<ForgeItem?> inputs = [];

    bool PutIntoForge(ForgeItem thing)
    {
        int free = inputs.IndexOf(null);
        if (free < 0)
            return false;
        inputs[free] = ForgeItem.Find(inputs.Append(thing)).Last();
        if (inputs[free] == null)
            FloatingTextManager.Say(thing.Item.IsStackable() ? "UI/CRAFT_NOT_ENOUGH_ITEM" : "UI/CRAFT_ALREADY_ADDED");
        ShowInputs();
        ShowResult(null);
        return inputs[free] != null;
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
            forgeInputs[i].gameObject.Child("fromChest")!.SetActive(inputs[i] is { } thing && thing.From != Bag.inventory);
        }
    }

    void ShowResult(Item? item)
    {
        forgeResult.SetItem(item);
        forgeResultName.text = item?.GetColoredName() ?? "";
    }

    static List<Item> Items(IEnumerable<ForgeItem> things) => [.. things.Select(thing => thing.Item)];

    public void StartForge()
    {
        if (anvil.isBusy)
            return;
        AudioManager2.UiCommonClick();
        List<ForgeItem> ingredients = [.. inputs.OfType<ForgeItem>()];
        if (MagicForgeRecipes.GetValidRecipe(Items(ingredients)) is not { } recipe)
        {
            AudioManager2.NegativeSound();
            Screen.ShowOverlayInfoWithBg(Texts.Get("UI/NOT_VALID_COMBINATION"));
        }
        else if (HasRoomAfter(recipe, ingredients))
        {
            ShowResult(null);
            anvil.Forge(forgeInputs, forgeResult.Get<Slot>()!, () => Forge(recipe, ingredients));
        }
    }

    /// <summary>A stack that is used up completely leaves a free slot.</summary>
    static bool HasRoomAfter(BaseMagicForgeRecipe recipe, List<ForgeItem> ingredients) =>
        ingredients.CountBy(thing => (thing.From, thing.Slot))
            .Any(used => used.Key.From == Bag.inventory && used.Value == Bag.inventory.AmountAt(used.Key.Slot))
        || Bag.HasRoomFor(Bag.SlotsNeeded([new() { item = recipe.GetResult(Items(ingredients)) }]));

    /// <summary>Exchanges the ingredients for the result. Does nothing if an ingredient has left its slot during the animation.</summary>
    void Forge(BaseMagicForgeRecipe recipe, List<ForgeItem> ingredients)
    {
        ingredients = [.. ForgeItem.Find(ingredients).OfType<ForgeItem>()];
        if (!recipe.IsValid(Items(ingredients)) || !HasRoomAfter(recipe, ingredients))
            return;
        Item result = recipe.GetResult(Items(ingredients));
        ingredients.ForEach(ingredient => ingredient.UseUp());
        Bag.AddItem(result, chatMessage: true);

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
        ShowNews(Texts.Get("UI/RECIPE_LEARNED", GuiManager.HighlightName(recipe.GetRecipeName())));
    }
}
