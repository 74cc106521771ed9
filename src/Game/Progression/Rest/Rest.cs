using Pell2.StatusEffect;

namespace Pell2;

/// <summary>What a party member eats and drinks at the next rest.</summary>
public class MealPlan(Character character)
{
    public readonly Character character = character;

    /// <summary>Portions of food.</summary>
    public int food1Amount;

    /// <summary>Item ids of two meals or elixirs; 0 is empty.</summary>
    public readonly int[] additionalItemIds = new int[2];

    public bool isEmpty => food1Amount == 0 && additionalItemIds.All(id => id == 0);

    public void Reset()
    {
        food1Amount = 0;
        Array.Clear(additionalItemIds);
    }
}

/// <summary>
/// The rules of a rest: who eats what, and how much it heals. Items leave the bag only when the party rests, and only if they had an effect.
/// </summary>
public class Rest(PlayerManager party, InventoryManager bag)
{
    /// <summary>Share of the maximum health that every member has at least after a rest. Each portion of food adds the same share.</summary>
    public const float HealPercentageWithoutFood = 0.2f;

    const int FoodId = ItemManager.ITEM_ID_FOOD;
    static readonly int[] resurrectionElixirs = [130, 131, 132];

    public readonly List<MealPlan> mealPlans = party.GetCharacters().Select(member => new MealPlan(member)).ToList();

    // ---- Items that are not assigned yet ----

    public int GetAvailableFood1Amount() => bag.inventory.GetItemCount(FoodId) - mealPlans.Sum(mealPlan => mealPlan.food1Amount);
    public int GetAvailableElixirs() => resurrectionElixirs.Sum(GetSpecialFoodAmount);
    public int GetSpecialFoodAmount(int id) =>
        bag.inventory.GetItemCount(id) - mealPlans.Sum(mealPlan => mealPlan.additionalItemIds.Count(itemId => itemId == id));

    // ---- Preview ----

    /// <summary>The health to which an elixir raises a member who has less, in percent; 0 for other items.</summary>
    static float GetResurrection(int itemId) => ItemManager.Catalogue.GetItemById(itemId)?.additionalAbilities.FirstOrDefault() is
        { additionalAbilityType: Item.AdditionalAbilityType.InstantResurrect } ability ? ability.value1 : 0;

    static bool IsMeal(int itemId) => itemId != 0 && GetResurrection(itemId) == 0;

    /// <summary>
    /// At most two meals are active. A third one replaces the oldest meal if it is in the first slot, or the newest if it is in the second.
    /// </summary>
    static List<RestConsumable> GetOldMealsThatStay(MealPlan mealPlan)
    {
        const int MaxMeals = 2;
        List<RestConsumable> meals = mealPlan.character.activeStatusEffects.OfType<RestConsumable>().ToList();
        int newMeals = mealPlan.additionalItemIds.Count(IsMeal);
        for (int slot = 0; slot < mealPlan.additionalItemIds.Length; slot++)
            if (IsMeal(mealPlan.additionalItemIds[slot]) && meals.Count + newMeals > MaxMeals && meals.Count > 0)
                meals.RemoveAt(slot == 0 ? 0 : meals.Count - 1);
        return meals;
    }

    static RestConsumable CreateMeal(int itemId) =>
        new() { itemId = itemId, remainingCombat = (int)ItemManager.Catalogue.GetItemById(itemId)!.specialAbilityValue };

    /// <summary>The maximum health after this rest, which meals can raise.</summary>
    public static float GetNewMaxHp(MealPlan mealPlan)
    {
        Character copy = mealPlan.character.CreateCopy();
        copy.activeStatusEffects.RemoveAll(effect => effect is RestConsumable);
        copy.activeStatusEffects.AddRange([.. GetOldMealsThatStay(mealPlan), .. mealPlan.additionalItemIds.Where(IsMeal).Select(CreateMeal)]);
        return copy.GetMaxHp();
    }

    /// <summary>The displayed health after this rest. Dead members stay dead without an elixir.</summary>
    public static float GetNewHealth(MealPlan mealPlan)
    {
        Character member = mealPlan.character;
        float max = GetNewMaxHp(mealPlan), resurrectedHealth = mealPlan.additionalItemIds.Max(GetResurrection) / 100 * member.GetMaxHp();
        if (member.IsDead() && resurrectedHealth == 0)
            return 0;
        float rested = Math.Max(MathF.Floor(max * HealPercentageWithoutFood), Math.Max(member.health, resurrectedHealth));
        return MathF.Ceiling(Math.Min(max, rested + max * HealPercentageWithoutFood * mealPlan.food1Amount));
    }

    public bool CanAddFood(MealPlan mealPlan) =>
        !mealPlan.character.IsDead() && GetAvailableFood1Amount() > 0 && GetNewHealth(mealPlan) < GetNewMaxHp(mealPlan);

    /// <summary>Members above this share of their health get no food automatically, so that no portion is wasted.</summary>
    public const float AutoFeedLimit = 0.85f;

    public static float ShareAfter(MealPlan mealPlan) => GetNewHealth(mealPlan) / GetNewMaxHp(mealPlan);
    IEnumerable<MealPlan> HungryMembers => mealPlans.Where(mealPlan => CanAddFood(mealPlan) && ShareAfter(mealPlan) < AutoFeedLimit);
    public bool isAnybodyHungry => HungryMembers.Any();

    /// <summary>Gives one portion at a time to the member with the lowest share of health.</summary>
    public void HandOutFood()
    {
        while (HungryMembers.MinBy(ShareAfter) is { } hungriest)
            hungriest.food1Amount++;
    }

    // ---- Resting ----

    /// <summary>False if everybody would be the same after this rest.</summary>
    public bool hasEffect => mealPlans.Exists(mealPlan => !mealPlan.isEmpty || GetNewHealth(mealPlan) > MathF.Ceiling(mealPlan.character.GetHp()));

    public void Begin()
    {
        foreach (MealPlan mealPlan in mealPlans)
        {
            Character member = mealPlan.character;
            UseElixirsAndMeals(mealPlan);
            member.HealTo(HealPercentageWithoutFood);
            for (int i = 0; i < mealPlan.food1Amount && member.IsHealingNeeded() && TakeFromBag(FoodId); i++)
                member.HealByFood(ItemManager.Catalogue.GetItemById(FoodId)!);
            mealPlan.Reset();
        }
    }

    /// <summary>Elixirs first, in whatever slot, because dead members can't eat.</summary>
    void UseElixirsAndMeals(MealPlan mealPlan)
    {
        Character member = mealPlan.character;
        foreach (int id in mealPlan.additionalItemIds)
            if (GetResurrection(id) is > 0 and var percent && member.health < percent / 100 * member.GetMaxHp() && TakeFromBag(id))
                member.Resurrect((int)percent);
        if (member.IsDead())
            return;

        foreach (RestConsumable oldMeal in member.activeStatusEffects.OfType<RestConsumable>().Except(GetOldMealsThatStay(mealPlan)).ToList())
            member.EndStatusEffect(oldMeal);
        foreach (int id in mealPlan.additionalItemIds)
            if (IsMeal(id) && TakeFromBag(id))
                member.AddStatusEffect(CreateMeal(id));
    }

    bool TakeFromBag(int id)
    {
        bool isAvailable = bag.inventory.GetItemCount(id) > 0;
        bag.RemoveItemById(id, 1);
        return isAvailable;
    }
}
