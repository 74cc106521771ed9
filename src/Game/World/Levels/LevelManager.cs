namespace Pell2;

/// <summary>A row of the level table.</summary>
public class Level(string id, string name, bool hasTeleport, int completionReward = 50603)
{
    /// <summary>Name of the scene. Also the key of the saved data, and of the localised name "Level/ID".</summary>
    public readonly string id = id;

    /// <summary>Only for readers of the table. Players see the localised name.</summary>
    public readonly string name = name;
    public readonly bool hasTeleport = hasTeleport;

    /// <summary>Id of the item for finding everything in the level; 0 for none.</summary>
    public readonly int completionReward = completionReward;

    /// <summary>The data of the current save itself, not a copy, so that changes are saved.</summary>
    public LevelData levelData = new();

    public bool isTeleportUnlocked => levelData.isTeleportUnlocked;
}

/// <summary>All levels with their saved state.</summary>
public class LevelManager
{
    public const string FirstLevel = "level1";

    public List<Level> levels = [];
    public SaveFile? currentSaveFile;

    public void Init(SaveFile? saveFile)
    {
        currentSaveFile = saveFile;
        InitLevelData();
        AddLevelData();
    }

    /// <summary>Positions on the world map are in <see cref="WorldMap"/>.</summary>
    public void InitLevelData() => levels =
    [
        //  scene                       name                             teleport  reward
        new("level1",                  "The Chapel",                     true,     50600),
        new("level2",                  "Forest",                         true,     50601),
        new("level3",                  "Dungeon",                        false,    50602),
        new("level4",                  "Dungeon",                        false),
        new("level5",                  "Cellar",                         false,    0),
        new("level6",                  "Dungeon",                        false),
        new("level7",                  "Road to Cirrane",                true),
        new("level8",                  "Dungeon",                        false),
        new("level9",                  "Lair of the Ork Trader",         true,     0),
        new("level10",                 "The Emerald Labyrinth",          false),
        new("level11",                 "The Emerald Labyrinth Level 2",  true,     0),
        new("levelCirrane",            "Cirrane",                        true),
        new("levelStoneheartPath",     "Stoneheart Path",                true),
        new("levelStoneheartDung1",    "Stoneheart Cavern 1",            false,    0),
        new("levelStoneheartDung2",    "Stoneheart Cavern 2",            false,    0),
        new("levelChapelDungeon",      "Chapel Laboratory",              false,    0),
        new("levelCirraneWellDungeon", "Veins of Cirrane",               true),
        new("level12",                 "after ctoneherart",              true),
        new("levelTrials",             "Trial",                          false),
        new("levelCombatTest",         "Combat Test",                    false),
    ];

    /// <summary>Connects the levels to the saved data of the current world: the normal one or an elite world.</summary>
    public void AddLevelData()
    {
        if (currentSaveFile == null)
            return;
        Dictionary<string, LevelData> records = currentSaveFile.GetWorldData(GameManager.instance?.currentEliteModeLevel ?? 0).levelData;
        foreach (Level level in levels)
            if (records.TryGetValue(level.id, out LevelData? record))
                level.levelData = record;
    }

    public void SetCurrentLevelToDiscovered()
    {
        if (GetCurrentLevel() is { } level)
            level.levelData.isLevelDiscorvered = true;
        WorldMapManagerUi.instance?.UpdateRoads();
    }

    public Level? GetCurrentLevel() => GetLevelById(World.sceneName);
    public Level? GetLevelById(string id) => levels.Find(level => level.id == id);
    public bool IsLevelDiscorvered(string id) => GetLevelById(id)?.levelData.isLevelDiscorvered ?? false;
    public List<Level> GetAllLevel() => levels;
    public List<Level> GetAllTeleportableLevel() => levels.FindAll(level => level.hasTeleport);
}
