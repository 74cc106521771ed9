using Pell2;

namespace MinigameClicker;

/// <summary>The numbers are part of saves and text keys.</summary>
public enum BuildingId { TownHall = 1, Mill, Stables, Tavern, Inn, Well, Church, Warehouse }

/// <summary>A building of the town.</summary>
/// <param name="requiredLevel">Available as soon as the player can reach this level.</param>
/// <param name="baseCost">In runes.</param>
/// <param name="baseEffect">In percent.</param>
public record Building(BuildingId id, int requiredLevel, float baseCost, float baseEffect, string image)
{
    const float GrowthRate = 1.22f;

    public string nameTerm => $"Minigame/BUILDING_{(int)id}";
    public string descriptionTerm => nameTerm + "_DESC";

    /// <summary>Price of the next level.</summary>
    public double GetPriceAt(int level) => MathF.Floor(baseCost * MathF.Pow(GrowthRate, level));

    /// <summary>In percent.</summary>
    public double GetEffectAt(int level) => level == 0 ? 0 : MathF.Floor(baseEffect * MathF.Pow(GrowthRate, level));
}

/// <summary>The town, which is built with runes. Each building has an effect that grows with its level.</summary>
public class BuildingManager
{
    public const int MaxLevel = 20;

    public static readonly Building[] buildings =
    [
        //  id                    level runes effect
        new(BuildingId.TownHall,  1,    2,    2,   "townHall"),
        new(BuildingId.Mill,      8,    6,    3,   "mill"),
        new(BuildingId.Stables,   15,   10,   3,   "stables"),
        new(BuildingId.Tavern,    18,   50,   40,  "tavern"),
        new(BuildingId.Inn,       25,   80,   50,  "inn"),
        new(BuildingId.Well,      30,   90,   50,  "well"),
        new(BuildingId.Church,    35,   100,  100, "church"),
        new(BuildingId.Warehouse, 50,   200,  25,  "warehouse"),
    ];

    /// <summary>Building id to level. Buildings that aren't built yet have no entry.</summary>
    [Saved] public Dictionary<int, int> buildingLevels = [];

    public int GetLevel(Building building) => Math.Clamp(buildingLevels.GetValueOrDefault((int)building.id), 0, MaxLevel);

    public bool IsAvailable(Building building) => GetLevel(building) > 0 || Clicker.maximumLevelReached + 1 >= building.requiredLevel;

    /// <summary>Price of the next level.</summary>
    public double GetPrice(Building building) => building.GetPriceAt(GetLevel(building));

    /// <summary>In percent. 0 if the building doesn't exist yet.</summary>
    public double GetEffect(BuildingId id)
    {
        Building building = Array.Find(buildings, building => building.id == id)!;
        return building.GetEffectAt(GetLevel(building));
    }

    public bool Buy(Building building)
    {
        int level = GetLevel(building);
        if (level == MaxLevel || !Clicker.SpendRune(GetPrice(building)))
            return false;
        buildingLevels[(int)building.id] = level + 1;
        Clicker.dailyQuestManager.SetAmount(level + 1, DailyQuest.QuestType.UPGRADE_ANY_BUILDING_TO_LEVEL);
        return true;
    }
}
