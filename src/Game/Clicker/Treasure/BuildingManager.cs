using Pell2;

namespace MinigameClicker;

/// <summary>A building of the town.</summary>
/// <param name="id">Part of the text keys for name and description.</param>
/// <param name="requiredLevel">Available as soon as the player can reach this level.</param>
/// <param name="baseCost">In runes.</param>
public record Building(int id, int requiredLevel, float baseCost, string image);

/// <summary>The town, which is built with runes. It is purely decorative.</summary>
public class BuildingManager
{
    public const int MaxLevel = 20;

    const float PriceGrowthRate = 1.22f;

    public static readonly Building[] buildings =
    [
        // required level, runes
        new(1, 1,  2,   "townHall"),
        new(2, 8,  6,   "mill"),
        new(3, 15, 10,  "stables"),
        new(4, 18, 50,  "tavern"),
        new(5, 25, 80,  "inn"),
        new(6, 30, 90,  "well"),
        new(7, 35, 100, "church"),
        new(8, 50, 200, "warehouse"),
    ];

    /// <summary>Building id to level. Buildings that aren't built yet have no entry.</summary>
    [Saved] public Dictionary<int, int> buildingLevels = [];

    public int GetLevel(Building building) => Math.Clamp(buildingLevels.GetValueOrDefault(building.id), 0, MaxLevel);

    /// <summary>Price of the next level.</summary>
    public double GetPrice(Building building) => MathF.Floor(building.baseCost * MathF.Pow(PriceGrowthRate, GetLevel(building)));

    public bool Buy(Building building)
    {
        int level = GetLevel(building);
        if (level == MaxLevel || !GameManager.instance!.SpendRune(GetPrice(building)))
            return false;
        buildingLevels[building.id] = level + 1;
        GameManager.instance!.dailyQuestManager.SetAmount(level + 1, DailyQuest.QuestType.UPGRADE_ANY_BUILDING_TO_LEVEL);
        return true;
    }
}
