namespace Pell2;

// Forge recipes that the party has learned.
public partial class GameManager
{
    /// <summary>Class names of recipes, in the order in which they were learned.</summary>
    [Saved] public List<string> learnedRecipes = [];

    public void RecipeItemUsed(Item item)
    {
        string recipe = item.specialAbilityStringValue;
        bool isNew = !learnedRecipes.Contains(recipe);
        if (isNew)
        {
            learnedRecipes.Add(recipe);
            AudioManager2.NewSkillLearned();
        }
        if (isNew && MagicForgeRecipes.GetRecipeByClassName(recipe) is { } newRecipe)
            MagicForgeManager.instance!.OpenRecipesPanel(newRecipe);
        string term = isNew ? "UI/RECIPE_LEARNED" : "UI/RECIPE_ALREADY_LEARNED";
        Gui.ShowOverlayInfoWithBg(Texts.Get(term, Texts.Get($"Recipes/{recipe}")));
    }
}
