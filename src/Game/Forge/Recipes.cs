using static Pell2.Item.ItemType;

namespace Pell2;

/// <summary>A recipe for the forge. Saves, items and texts refer to it by its <c>className</c>, which is only a key: most recipes have no class.</summary>
public class BaseMagicForgeRecipe(string className, string iconImage, int[] requiredItemIds, int resultId = 0)
{
    protected const int RuneOfMelting = 1005;

    public readonly string className = className;

    /// <summary>Name of an item picture.</summary>
    public readonly string iconImage = iconImage;

    /// <summary>One entry for each item, so an id can appear more than once.</summary>
    public readonly int[] requiredItemIds = requiredItemIds;

    /// <summary>0 if the result depends on the ingredients.</summary>
    public readonly int resultId = resultId;

    /// <summary>True if the ingredients are complete, in any order, and nothing else is included.</summary>
    public virtual bool IsValid(IReadOnlyList<Item> inputs) =>
        inputs.Select(item => item.id).Order().SequenceEqual(requiredItemIds.Order());

    public virtual Item GetResult(IReadOnlyList<Item> inputs) => ItemManager.Catalogue.GetItemById(resultId)!;

    public string GetRecipeName() => Texts.Get("Recipes/" + className);

    /// <summary>Result and ingredients.</summary>
    public virtual string GetDescription()
    {
        Item result = GetResult([]);
        return Describe(string.Join('\n', new[] { result.GetSpecialAbilityText(), result.GetDescription() }.Where(text => text != "")));
    }

    protected string Describe(string resultText, string otherIngredients = "") =>
        $"{resultText}\n\n<b>{Texts.Get("UI/Recipe")}:</b>\n"
        + string.Join('\n', requiredItemIds.Select(id => ItemManager.Catalogue.GetItemById(id)!.GetColoredName()).Append(otherIngredients)).TrimEnd();
}

/// <summary>Four pieces of gear become one, which is one step rarer than the most common of them.</summary>
public class FourToOne() : BaseMagicForgeRecipe(nameof(FourToOne), "runeOfMelting", [RuneOfMelting])
{
    public override bool IsValid(IReadOnlyList<Item> inputs) =>
        inputs.Count == 5 && inputs.Any(item => item.id == RuneOfMelting) && inputs.Count(item => item.IsSalvagable()) == 4;

    public override Item GetResult(IReadOnlyList<Item> inputs)
    {
        List<Item> gear = [.. inputs.Where(item => item.IsSalvagable())];
        bool isOneKind = gear.TrueForAll(item => item.itemType == gear[0].itemType);
        return ItemManager.Catalogue.GenerateItemForLevel(
            gear.Sum(item => item.level) / 4,
            (Item.Rarity)Math.Clamp((int)gear.Min(item => item.rarity) + 1, (int)Item.Rarity.COMMON, (int)Item.Rarity.LEGENDARY),
            isOneKind ? gear[0].itemType : null);
    }

    public override string GetDescription() => Describe(Texts.Get("Recipes/FourToOneDesc"), Texts.Get("Recipes/FourToOneDesc2"));
}

/// <summary>Four equal runestones become one of the next level.</summary>
public class RunestoneUpgrade() : BaseMagicForgeRecipe(nameof(RunestoneUpgrade), "runestone1", [RuneOfMelting])
{
    const int Strongest = 60004, StrongestOfSecondLine = 60008;

    public override bool IsValid(IReadOnlyList<Item> inputs) =>
        inputs.Count == 5 && inputs.Any(item => item.id == RuneOfMelting)
        && inputs.Where(item => item.itemType == EQUIPMENT_SOCKET_GEM).GroupBy(item => item.id).Any(group => group.Count() == 4);

    public override Item GetResult(IReadOnlyList<Item> inputs)
    {
        int stone = inputs.First(item => item.itemType == EQUIPMENT_SOCKET_GEM).id;
        return ItemManager.Catalogue.GetItemById(stone is Strongest or StrongestOfSecondLine ? stone : stone + 1)!;
    }

    public override string GetDescription() => Describe(Texts.Get("Recipes/RunestoneUpgradeDesc"), Texts.Get("Recipes/RunestoneUpgradeDesc2"));
}

/// <summary>Made of two ingots and any melee weapon.</summary>
public class TwilightShatterer() : BaseMagicForgeRecipe(nameof(TwilightShatterer), "Hammer_v2_22", [PurpleIngot, PurpleIngot], 20004)
{
    const int PurpleIngot = 20028;

    public override bool IsValid(IReadOnlyList<Item> inputs) =>
        inputs.Count == 3 && inputs.Count(item => item.id == PurpleIngot) == 2 && inputs.Any(item => item.itemType is Weapon or WeaponTwoHanded);

    public override string GetDescription() => Describe(GetResult([]).GetDescription(), Texts.Get("Recipes/TwilightShattererDesc2"));
}

public static class MagicForgeRecipes
{
    /// <summary>The first recipe that matches the ingredients is used.</summary>
    public static readonly BaseMagicForgeRecipe[] All =
    [
        //   name                 picture                     goes in                          comes out
        new("SmallHealthPotion",  "hp_small",                 [1000, 1001],                       7000),
        new("MediumHealthPotion", "hp_medium",                [7000, 7000, 1002],                 7002),
        new("HealthPotion",       "hp_normal",                [7002, 7002, 7002, 1002],           7003),
        new("LargeHealthPotion",  "hp_large",                 [7003, 7003, 7003, 7003, 1002],     7004),
        new("HugeHealthPotion",   "hp_huge",                  [7004, 7004, 7004, 1002, 1002],     7005),
        new FourToOne(),
        new("SkillUpgradeRune",   "skillUpgradeRune",         [50031, 50031, 50031, 50031, 50031], 50030),
        new RunestoneUpgrade(),
        new("GoldIngot",          "Mining_54_gold_ingot",     [1005, 20021, 20021, 20021, 20021], 20025),
        new("GreenIngot",         "Mining_57_green_ingot",    [1005, 20022, 20022, 20022, 20022], 20026),
        new("RedIngot",           "Mining_56_demonic_ingot",  [1005, 20023, 20023, 20023, 20023], 20027),
        new("PurpleIngot",        "Mining_58_space_ingot",    [1005, 20024, 20024, 20024, 20024], 20028),
        new TwilightShatterer(),
    ];

    public static BaseMagicForgeRecipe? GetRecipeByClassName(string className) => Array.Find(All, recipe => recipe.className == className);

    /// <summary>Null if no recipe matches, or if an ingredient is too important to be used up.</summary>
    public static BaseMagicForgeRecipe? GetValidRecipe(IReadOnlyList<Item> inputs) =>
        inputs.Any(item => ItemManager.Catalogue.importantItems.Contains(item.id)) ? null : Array.Find(All, recipe => recipe.IsValid(inputs));
}
