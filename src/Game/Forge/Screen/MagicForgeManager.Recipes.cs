namespace Pell2;

// The list of known recipes. It can also select the ingredients.
public partial class MagicForgeManager
{
    public Fader recipesPanelGo;
    public GameObject recipesPanelRecipeButtons;
    public Template RecipesPanelButton;
    public Text recipesPanelNameText, recipesPanelDescriptionText;
    public GameObject fillButtonGo;

    BaseMagicForgeRecipe? selectedRecipe;

    public void OpenRecipes_Click() => OpenRecipesPanel(selected: null);

    /// <summary>Opens the list with this recipe selected, for example one that was just learned.</summary>
    public void OpenRecipesPanel(BaseMagicForgeRecipe? selected)
    {
        AudioManager2.UiCommonClick();
        List<BaseMagicForgeRecipe> learnedRecipes =
            [.. MagicForgeRecipes.All.Where(recipe => Game.learnedRecipes.Contains(recipe.className)).OrderBy(recipe => recipe.GetRecipeName())];
        if (learnedRecipes.Count == 0)
        {
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/NO_RECIPES_YET"));
            return;
        }

        Gui.HideItemInfo();
        recipesPanelRecipeButtons.RemoveChildren();
        foreach (BaseMagicForgeRecipe recipe in learnedRecipes)
        {
            Button row = RecipesPanelButton.Copy<Button>(recipesPanelRecipeButtons);
            row.gameObject.name = recipe.className;
            (row.text, row.sign, row.isChosen) = (recipe.GetRecipeName(), "Items/" + recipe.iconImage, recipe == selected);
            row.click = () => RecipesPanelSelectRecipe(recipe);
        }
        ShowRecipe(selected);
        recipesPanelGo.Appear();
    }

    void RecipesPanelSelectRecipe(BaseMagicForgeRecipe recipe)
    {
        AudioManager2.UiCommonClick();
        ShowRecipe(recipe);
    }

    void ShowRecipe(BaseMagicForgeRecipe? recipe)
    {
        selectedRecipe = recipe;
        recipesPanelNameText.text = recipe?.GetRecipeName() ?? Texts.Get("UI/Select a recipe.");
        recipesPanelDescriptionText.text = recipe?.GetDescription() ?? "";
        fillButtonGo.SetActive(recipe != null && isPanelOpen && forgeContGo.isActive);
    }

    public void CloseRecipesPanel()
    {
        AudioManager2.UiCommonClick();
        recipesPanelGo.Vanish();
    }

    /// <summary>Takes ingredients from the bag first, then from the storage chest.</summary>
    public void Fill()
    {
        if (anvil.isBusy)
            return;
        ResetInputs();
        int[] needed = selectedRecipe!.requiredItemIds;
        for (int i = 0; i < needed.Length; i++)
            inputs[i] = FindForInput(ItemManager.Catalogue.GetItemById(needed[i])!);
        ShowInputs();
        AudioManager2.UiItemPositionChange();
        recipesPanelGo.Vanish();
        if (inputs.Count(forgeItem => forgeItem != null) < needed.Length)
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/You don't have all the required ingredients."));
    }

    /// <summary>Finds an item that no other slot uses.</summary>
    ForgeItem? FindForInput(Item item) =>
        new[] { Bag.inventory, StorageChestManager.Storage }
            .Select(inventory => ForgeItem.Find(inputs.Append(new(item, inventory, Slot: -1))).Last())
            .FirstOrDefault(found => found != null);
}
