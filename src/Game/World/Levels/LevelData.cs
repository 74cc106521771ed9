namespace Pell2;

/// <summary>
/// Saved state of a level: one record per object, under the object's name. Field names and their order are part of the save format.
/// </summary>
public class LevelData
{
    public List<string> minimapElementsDiscovered = [];
    public bool isTeleportUnlocked;
    public bool isLevelDiscorvered;
    public bool isLevelRewardClaimed;
    public bool isEnemyRespawnTurnedOn;

    // -1 until the level has been counted once.
    public int secretDoorAmount = -1;
    public int openedSecretDoorAmount = -1;
    public int doorAmount = -1;
    public int openedDoorAmount = -1;
    public int chestAmount = -1;
    public int openedChestAmount = -1;
    public int otherItemAmount = -1;
    public int foundOtherItemAmount = -1;

    public List<string> openedChests = [];
    public Dictionary<string, DateTime> killedEnemiesV2 = [];
    public List<string> killedBosses = [];
    public List<string> pickedUpItemsOnFloor = [];
    public Dictionary<string, Door.DoorData> doors = [];
    public Dictionary<string, SkullGemLockData> skullGemLocks = [];
    public Dictionary<string, SecretDoor.SecretDoorData> secretDoors = [];
    public Dictionary<string, DoorLever.DoorLeverData> doorLevers = [];
    public Dictionary<string, BreakableData> breakables = [];
    public Dictionary<string, Dictionary<string, float>> enemyLocations = [];
    public Dictionary<string, WellData> wells = [];
    public Dictionary<string, TrapLeverData> trapLevers = [];
    public Dictionary<string, BreakableWoodWallData> breakableWoodWalls = [];
    public Dictionary<string, CollectibleIngredientData> collectibleIngredients = [];
    public Dictionary<string, BookShelfData> bookshelfs = [];
    public Dictionary<string, DamagedWallData> damagedWalls = [];
    public Dictionary<string, FallDownFloor.FallDownFloorData> fallDownFloors = [];
    public Dictionary<string, CorpseLootData> corpseLoots = [];
    public Dictionary<string, PressurePlateCommonData> pressurePlateCommonDatas = [];
}

public class SkullGemLockData { public bool isLeftEyeFilled, isRightEyeFilled; }
public class BreakableData { public bool isOpened; }
public class WellData { public DateTime lastUsedAt; }
public class TrapLeverData { public bool isActive; }
public class BreakableWoodWallData { public bool isBreaked; }
public class CollectibleIngredientData { public DateTime lastCollectedDateTime; }
public class BookShelfData { public bool isFilled; public int filledWithItemId; }
public class DamagedWallData { public bool isOpened; }
public class CorpseLootData { public bool isLooted; }
public class PressurePlateCommonData { public bool isPushed; }
