namespace Pell2;

/// <summary>Data of the minimap: the cells that the party has seen, and the markers of the player.</summary>
public class MinimapManager : Component
{
    public class MinimapSaveData
    {
        /// <summary>Markers by scene name, in the order in which they were set.</summary>
        public Dictionary<string, List<MinimapPoi>> pois = [];
    }

    public class MinimapPoi
    {
        public int id;
        public float x, z;

        /// <summary>Name of the marker's picture.</summary>
        public string i = "";
    }

    // Directions and lengths for the search around the party: down, north, west, east, south and up. A cell is 6 units wide.
    static readonly (Vector3 direction, float length)[] ProbeRays =
    [
        (-Vector3.UnitY, 10), (Vector3.UnitZ, 5), (-Vector3.UnitX, 5), (Vector3.UnitX, 5), (-Vector3.UnitZ, 5), (Vector3.UnitY, 10),
    ];

    public static MinimapManager? instance;

    [NotSerialized] public MinimapSaveData minimapSaveData = new();

    /// <summary>Size that the player has chosen: 0 hidden, 1 small, 2 full.</summary>
    public int minimapStateByPlayer = 1;

    readonly HashSet<Cell> discovered = [];

    /// <summary>Changes whenever the map has to be drawn again.</summary>
    public int version { get; private set; }

    public void Redraw() => version++;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    /// <summary>Reached quest goals show or hide marks.</summary>
    protected override void OnFirstFrame() => Game.sideQuestManager.onGoalReached += (_, _) => Redraw();

    public bool IsMapAvailable() => World.sceneName != TrialsManager.Arena;

    public IReadOnlySet<Cell> Discovered => discovered;

    // ---- Discovering cells ----

    /// <summary>Starts the map of a level that the party has just entered.</summary>
    public void GenerateMap()
    {
        discovered.Clear();
        version++;
        if (IsMapAvailable()
            && SaveManager.GetCurrentSaveFile()?.GetWorldData(Game.currentEliteModeLevel).levelData.GetValueOrDefault(World.sceneName) is { } saved)
            UpdateDiscoveredElementsFromSave(saved.minimapElementsDiscovered);   // the player's house isn't in LevelManager, but in the save file
    }

    public void PlayerMovementCompleted(Vector3 position, bool scanAgain)
    {
        if (!IsMapAvailable())
            return;
        Discover(Cell.At(position));
        foreach (var (direction, length) in ProbeRays)
        {
            bool isBlocked = false;
            foreach (Hit hit in Runtime.Current.Space.RaycastAll(position, direction, length))
                if (hit.tag is "wall" or "door")
                {
                    isBlocked = true;
                    if (hit.tag == "door")   // not for walls, which may be secret doors
                        Discover(Cell.At(hit.gameObject.transform.position));
                }
            if (scanAgain && !isBlocked && direction != -Vector3.UnitY)
                PlayerMovementCompleted(position + direction * Cell.Size, scanAgain: false);
        }
    }

    void Discover(Cell cell)
    {
        if (discovered.Add(cell))
            version++;
    }

    public List<string> GetDiscoveredElements() => IsMapAvailable() ? [.. discovered.Select(cell => $"{cell}").Order(StringComparer.Ordinal)] : [];

    public void UpdateDiscoveredElementsFromSave(List<string> names)
    {
        foreach (string name in names)
            if (name.Split(' ') is [var column, var row] && int.TryParse(column, out int x) && int.TryParse(row, out int y))
                Discover(new(x, y));
    }

    // ---- Markers ----

    public IReadOnlyList<MinimapPoi> Markers => minimapSaveData.pois.GetValueOrDefault(World.sceneName) ?? [];

    public int GetNextPoiId() => Markers.Count == 0 ? 1 : Markers.Max(mark => mark.id) + 1;

    public void AddPlayerPoi(string picture)
    {
        Vector3 position = Game.playerObject.transform.position;
        if (!minimapSaveData.pois.ContainsKey(World.sceneName))
            minimapSaveData.pois[World.sceneName] = [];
        minimapSaveData.pois[World.sceneName].Add(new() { id = GetNextPoiId(), x = position.X, z = position.Z, i = picture });
        version++;
    }

    public void DeleteMarker(int id)
    {
        minimapSaveData.pois.GetValueOrDefault(World.sceneName)?.RemoveAll(mark => mark.id == id);
        version++;
    }

    public MinimapSaveData GetDataForSave() => new() { pois = minimapSaveData.pois };
    public void LoadDataFromSave(MinimapSaveData? saved) => minimapSaveData = saved ?? minimapSaveData;
}
