using Pell2.StatusEffect;

namespace Pell2;

/// <summary>What one member eats and drinks at the next rest.</summary>
public class Helping(Character member)
{
    public readonly Character member = member;

    /// <summary>Portions of food.</summary>
    public int food1Amount;

    /// <summary>Two places for meals and elixirs, by their ids; 0 is empty.</summary>
    public readonly int[] additionalItemIds = new int[2];

    public bool isEmpty => food1Amount == 0 && additionalItemIds.All(id => id == 0);

    public void Clear()
    {
        food1Amount = 0;
        Array.Clear(additionalItemIds);
    }
}

/// <summary>
/// A rest by its rules: who eats what, and how much good it does. Nothing leaves the bag before the party rests, and then only what
/// helped somebody.
/// </summary>
public class Rest(PlayerManager party, InventoryManager bag)
{
    /// <summary>Everybody comes back to this share of the full health, and each portion of food adds as much again.</summary>
    public const float HealPercentageWithoutFood = 0.2f;

    const int Food = ItemManager.ITEM_ID_FOOD;
    static readonly int[] resurrectionElixirs = [130, 131, 132];

    public readonly List<Helping> helpings = party.GetCharacters().Select(member => new Helping(member)).ToList();

    // ---- What nobody has taken yet ----

    public int GetAvailableFood() => bag.inventory.GetItemCount(Food) - helpings.Sum(helping => helping.food1Amount);
    public int GetAvailableElixirs() => resurrectionElixirs.Sum(GetSpecialFoodAmount);
    public int GetSpecialFoodAmount(int id) =>
        bag.inventory.GetItemCount(id) - helpings.Sum(helping => helping.additionalItemIds.Count(taken => taken == id));

    // ---- What it will do ----

    /// <summary>The health to which an elixir lifts whoever has less, in percent; 0 for everything else.</summary>
    static float GetResurrection(int itemId) => ItemManager.Catalogue.GetItemById(itemId)?.additionalAbilities.FirstOrDefault() is
        { additionalAbilityType: Item.AdditionalAbilityType.InstantResurrect } ability ? ability.value1 : 0;

    /// <summary>The health after this rest. Without an elixir the dead stay dead.</summary>
    public static float GetNewHealth(Helping helping)
    {
        Character member = helping.member;
        float max = member.GetMaxHp(), lifted = helping.additionalItemIds.Max(GetResurrection) / 100 * max;
        if (member.IsDead() && lifted == 0)
            return 0;
        float rested = Math.Max(MathF.Floor(max * HealPercentageWithoutFood), Math.Max(member.GetHp(), lifted));
        return Math.Min(max, rested + max * HealPercentageWithoutFood * helping.food1Amount);
    }

    public bool CanAddFood(Helping helping) =>
        !helping.member.IsDead() && GetAvailableFood() > 0 && GetNewHealth(helping) < helping.member.GetMaxHp();

    // ---- Resting ----

    public void Begin()
    {
        foreach (Helping helping in helpings)
        {
            Character member = helping.member;
            UseElixirsAndMeals(helping);
            member.HealTo(HealPercentageWithoutFood);
            for (int i = 0; i < helping.food1Amount && member.IsHealingNeeded() && bag.inventory.GetItemCount(Food) > 0; i++)
            {
                member.HealByFood(ItemManager.Catalogue.GetItemById(Food)!);
                bag.RemoveItemById(Food, 1);
            }
            helping.Clear();
        }
    }

    /// <summary>
    /// Two meals work at once. For a third, an old one gives up its chair: the older one for what lies in the first place, the newer one
    /// for the second.
    /// </summary>
    void UseElixirsAndMeals(Helping helping)
    {
        Character member = helping.member;
        List<RestConsumable> oldMeals = member.activeStatusEffects.OfType<RestConsumable>().ToList();
        bool isCrowded = oldMeals.Count > 1 || !helping.additionalItemIds.Contains(0);

        // Elixirs first, wherever they lie: the dead eat nothing.
        foreach (int place in Enumerable.Range(0, 2).OrderByDescending(place => GetResurrection(helping.additionalItemIds[place]) > 0))
        {
            int id = helping.additionalItemIds[place];
            float resurrection = GetResurrection(id);
            bool helps = resurrection > 0 ? member.health < resurrection / 100 * member.GetMaxHp() : !member.IsDead();
            if (!helps || id == 0 || bag.inventory.GetItemCount(id) == 0)
                continue;

            if (isCrowded && oldMeals.Count > 0)
            {
                RestConsumable leaving = place == 0 ? oldMeals[0] : oldMeals[^1];
                oldMeals.Remove(leaving);
                member.EndStatusEffect(leaving);
            }
            if (resurrection > 0)
                member.Resurrect((int)resurrection);
            else
                member.AddStatusEffect(new RestConsumable { itemId = id, remainingCombat = (int)ItemManager.Catalogue.GetItemById(id)!.specialAbilityValue });
            bag.RemoveItemById(id, 1);
        }
    }
}
