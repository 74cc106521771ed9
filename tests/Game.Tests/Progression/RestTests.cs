namespace Game.Tests;

using static Heroes;

public class RestTests
{
    const int Food = 100, Apple = 110, Beer = 138, Cheese = 139, Elixir20 = 130, Elixir50 = 131;

    Character mira;
    InventoryManager bag;
    Rest rest;

    MealPlan MealPlan => rest.mealPlans[0];

    /// <summary>Maximum health is 100.</summary>
    [SetUp]
    public void PrepareARest()
    {
        mira = Level1Hero();
        mira.With(SlotId.BELT, Gear(Gives(Item.AdditionalAbilityType.AdditionalHealth, 100 - mira.GetMaxHp())));
        bag = new();
        rest = new(new PlayerManager { player1 = mira }, bag);
    }

    void AddItems(params int[] items)
    {
        foreach (int id in items)
            bag.AddItemById(id);
    }

    int CountItems(int id) => bag.inventory.GetItemCount(id);

    [TestCase(10, 2,  60, 1)]
    [TestCase(10, 0,  20, 3)]
    [TestCase(90, 2, 100, 2)]   // the second portion is refused
    [TestCase( 0, 2,   0, 3)]   // dead characters don't eat
    public void FoodHealsAsMuchAsThePanelSays(float health, int portions, float after, int foodLeft)
    {
        AddItems(Food, Food, Food);
        mira.health = health;
        for (int i = 0; i < portions && rest.CanAddFood(MealPlan); i++)
            MealPlan.food1Amount++;
        Assert.That(Rest.GetNewHealth(MealPlan), Is.EqualTo(after));
        Assert.That(rest.hasEffect, Is.EqualTo(after > health));
        Assert.That(CountItems(Food), Is.EqualTo(3), "No food may be used up before the rest begins.");

        rest.Begin();
        Assert.That((mira.GetHp(), CountItems(Food)), Is.EqualTo((after, foodLeft)));
        Assert.That(MealPlan.isEmpty);
    }

    /// <summary>The most wounded come first, and nobody gets food for a minor wound.</summary>
    [TestCase(9, 4, 1)]
    [TestCase(3, 3, 0)]
    public void FoodIsGivenToTheWounded(int food, int first, int second)
    {
        Character friend = Level1Hero();
        (mira.health, friend.health) = (1, friend.GetMaxHp() * 0.8f);
        for (int i = 0; i < food; i++)
            AddItems(Food);
        rest = new(new PlayerManager { player1 = mira, player2 = friend }, bag);
        rest.HandOutFood();
        rest.HandOutFood();
        Assert.That(rest.mealPlans.Select(mealPlan => mealPlan.food1Amount), Is.EqualTo(new[] { first, second }));
    }

    static int[] Meals(Character member) => member.activeStatusEffects.Select(effect => effect.itemId).ToArray();

    [TestCase(0,   Beer,  new[] { Apple, Beer })]      // replaces the newer one of the old meals
    [TestCase(Beer, 0,    new[] { Cheese, Beer })]     // replaces the older one
    [TestCase(Beer, Beer, new[] { Beer, Beer })]
    public void TwoMealsCanBeActiveAtOnce(int first, int second, int[] after)
    {
        AddItems(Beer, Beer);
        mira.With(new StatusEffect.RestConsumable { itemId = Apple, remainingCombat = 1 },
            new StatusEffect.RestConsumable { itemId = Cheese, remainingCombat = 2 });
        (MealPlan.additionalItemIds[0], MealPlan.additionalItemIds[1]) = (first, second);
        rest.Begin();
        Assert.That(Meals(mira), Is.EqualTo(after));
        Assert.That(mira.activeStatusEffects[^1].remainingCombat, Is.EqualTo(1));
    }

    [Test]
    public void ElixirDoesNotReplaceAMeal()
    {
        AddItems(Beer, Elixir50);
        mira.health = 10;
        mira.With(new StatusEffect.RestConsumable { itemId = Apple, remainingCombat = 1 });
        (MealPlan.additionalItemIds[0], MealPlan.additionalItemIds[1]) = (Beer, Elixir50);
        rest.Begin();
        Assert.That((Meals(mira), mira.health), Is.EqualTo((new[] { Apple, Beer }, 50)));
    }

    /// <summary>A fifth of 103 isn't a whole number, but the health on the screen is.</summary>
    [Test]
    public void ExpectedHealthIsRoundedLikeTheResult()
    {
        mira.With(SlotId.HAT, Gear(Gives(Item.AdditionalAbilityType.AdditionalHealth, 3)));
        AddItems(Food);
        mira.health = 31;
        MealPlan.food1Amount = 1;
        float expectedHealth = Rest.GetNewHealth(MealPlan);
        rest.Begin();
        Assert.That((expectedHealth, mira.GetHp()), Is.EqualTo((52, 52)));
    }

    /// <summary>A strawberry raises the maximum health, and the panel takes that into account.</summary>
    [Test]
    public void ExpectedHealthEqualsTheResult()
    {
        const int Strawberry = 121;
        AddItems(Strawberry, Food, Food, Food);
        mira.constitution = 200;
        mira.health = mira.GetMaxHp() - 1;
        MealPlan.additionalItemIds[0] = Strawberry;
        while (rest.CanAddFood(MealPlan))
            MealPlan.food1Amount++;
        var (expectedHealth, expectedMaxHealth) = (Rest.GetNewHealth(MealPlan), Rest.GetNewMaxHp(MealPlan));
        rest.Begin();
        Assert.That((mira.health, mira.GetMaxHp()), Is.EqualTo((expectedHealth, expectedMaxHealth)));
        Assert.That(CountItems(Food), Is.LessThan(3));
    }

    [Test]
    public void ElixirWorksBeforeFoodInEverySlot()
    {
        AddItems(Beer, Elixir50);
        mira.health = 0;
        (MealPlan.additionalItemIds[0], MealPlan.additionalItemIds[1]) = (Beer, Elixir50);
        Assert.That(Rest.GetNewHealth(MealPlan), Is.EqualTo(50));
        rest.Begin();
        Assert.That((mira.health, Meals(mira).Length, CountItems(Beer), CountItems(Elixir50)), Is.EqualTo((50, 1, 0, 0)));
    }

    [Test]
    public void ElixirWithoutEffectStaysInTheBag()
    {
        AddItems(Elixir20);
        mira.health = 50;
        (MealPlan.additionalItemIds[0], MealPlan.additionalItemIds[1]) = (Elixir20, Cheese);
        Assert.That((rest.GetAvailableElixirs(), rest.GetSpecialFoodAmount(Elixir20)), Is.EqualTo((0, 0)));
        rest.Begin();
        Assert.That((CountItems(Elixir20), Meals(mira).Length), Is.EqualTo((1, 0)),
            "An elixir has no effect on a living character, and there is no cheese in the bag.");
    }

    /// <summary>Additional health from a meal is lost when its effect ends.</summary>
    [Test]
    public void HealthFallsWithTheEndOfAMeal()
    {
        mira.constitution = 100;
        mira.With(new StatusEffect.RestConsumable { itemId = Cheese, remainingCombat = 1 });
        mira.Init();
        float healthWithMeal = mira.health;
        mira.CombatEnds();
        Assert.That(mira.health, Is.EqualTo(mira.GetMaxHp()).And.LessThan(healthWithMeal));
    }
}
