namespace Pell2;

/// <summary>A row of the level table.</summary>
public class Level(string id, string name, bool hasTeleport, int completionReward = 50603)
{
    /// <summary>The scene's name, the key of its saved record, and of its shown name under "Level/".</summary>
    public readonly string id = id;
    public readonly string name = name;
    public readonly bool hasTeleport = hasTeleport;

    /// <summary>The item for whoever has found everything here; 0 where there is none.</summary>
    public readonly int completionReward = completionReward;

    /// <summary>The very record of the current save, so that a change here is saved.</summary>
    public LevelData levelData = new();

    public bool isTeleportUnlocked => levelData.isTeleportUnlocked;
}

/// <summary>All places that can be played, and what each of them remembers.</summary>
public class LevelManager
{
    public List<Level> levels = [];
    public SaveFile? currentSaveFile;

    public void Init(SaveFile? saveFile)
    {
        currentSaveFile = saveFile;
        InitLevelData();
        AddLevelData();
    }

    /// <summary>Where they lie on the drawn map stands in <see cref="WorldMap"/>.</summary>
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

    /// <summary>Links the rows to the records of the world that is played: the normal one, or that of an elite tier.</summary>
    public void AddLevelData()
    {
        if (currentSaveFile == null)
            return;
        Dictionary<string, LevelData> records = currentSaveFile.World(GameManager.instance?.currentEliteModeLevel ?? 0).levelData;
        foreach (Level level in levels)
            if (records.TryGetValue(level.id, out LevelData? record))
                level.levelData = record;
    }

    public void SetCurrentLevelToDiscovered()
    {
        if (GetCurrentLevel() is { } level)
            level.levelData.isLevelDiscorvered = true;
    }

    public Level? GetCurrentLevel() => GetLevelById(World.sceneName);
    public Level? GetLevelById(string id) => levels.Find(level => level.id == id);
    public bool IsLevelDiscorvered(string id) => GetLevelById(id)?.levelData.isLevelDiscorvered ?? false;
    public List<Level> GetAllLevel() => levels;
    public List<Level> GetAllTeleportableLevel() => levels.FindAll(level => level.hasTeleport);
}
