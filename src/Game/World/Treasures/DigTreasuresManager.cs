namespace Pell2;

/// <summary>Knows which treasure maps were found and which treasures were dug up.</summary>
public class DigTreasuresManager
{
    public class DigTreasureData
    {
        public int treasureId;
        public bool isMapFound;
        public bool isOpened;
    }

    /// <summary>Levels of the treasures, starting with id 1.</summary>
    static readonly string[] levels =
        ["level2", "level2", "level2", "level7", "level8", "level9", "level11", "levelCirrane", "levelStoneheartPath", "levelStoneheartDung2"];

    /// <summary>The list of the current save itself, not a copy, so that changes are saved.</summary>
    public List<DigTreasureData> data = [];

    public void LoadDataFromSave(List<DigTreasureData> saved) => data = saved;

    public bool IsMapFound(int treasureId) => data.Find(treasure => treasure.treasureId == treasureId) is { isMapFound: true };
    public bool IsOpened(int treasureId) => data.Find(treasure => treasure.treasureId == treasureId) is { isOpened: true };

    public static string? LevelOf(int treasureId) => levels.ElementAtOrDefault(treasureId - 1);

    /// <summary>True if the party has a map of a treasure in this level and has not dug it up.</summary>
    public bool HasTreasureIn(string level) =>
        data.Exists(treasure => treasure is { isMapFound: true, isOpened: false } && LevelOf(treasure.treasureId) == level);

    public void TreasureMapFound(int treasureId)
    {
        RecordOf(treasureId).isMapFound = true;
        World.FindAll<DigTreasure>(includeInactive: true).ForEach(treasure => treasure.SetVisualState());
    }

    public void TreasureDiggedOut(int treasureId) => RecordOf(treasureId).isOpened = true;

    DigTreasureData RecordOf(int treasureId)
    {
        DigTreasureData? record = data.Find(treasure => treasure.treasureId == treasureId);
        if (record == null)
            data.Add(record = new() { treasureId = treasureId });
        return record;
    }
}
