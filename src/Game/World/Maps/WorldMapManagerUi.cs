namespace Pell2;

/// <summary>
/// The world map. It only allows travelling if it was opened by a teleport, a rune or the house. A tap on a location shows its details.
/// </summary>
public class WorldMapManagerUi : Component
{
    static readonly Vector2 RuneMarkerOffset = new(66, -48);

    public static WorldMapManagerUi? instance;

    public Fader worldMapGo;
    public ParchmentMap parchmentMap;
    public GameObject mapLocationsCont, mapSubtitle;
    public Template MapLocation;
    public MapsTabButtonUi mapSlipGo;

    /// <summary>True if the party can travel: the map was opened by a teleport, a rune or the house.</summary>
    public bool isForTravelling { get; private set; }

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    /// <summary>Also called when the party arrives in a level, so that the map is painted before the player opens it.</summary>
    public void UpdateRoads() => parchmentMap.Show([.. WorldMap.Places.Values], WorldMap.Roads(Game.levelManager.IsLevelDiscorvered));

    public void OpenWorldMap() => Open(isForTravelling: false);
    public void OpenForTravelling() => Open(isForTravelling: true);

    void Open(bool isForTravelling)
    {
        this.isForTravelling = isForTravelling;
        mapSubtitle.SetActive(!isForTravelling);   // it says how to travel
        mapSlipGo.gameObject.SetActive(false);
        UpdateRoads();
        mapLocationsCont.RemoveChildren();
        foreach (var (level, position) in WorldMap.Places)
            MapLocation.Copy<MapLocationUi>(mapLocationsCont).Init(level, position);
        if (isForTravelling && !Game.isTeleportingWithRune && Game.teleportRuneLevelName is not "" and var runeLevel)
            MapLocation.Copy<MapLocationUi>(mapLocationsCont)
                .Init(runeLevel, WorldMap.PlaceOf(runeLevel) + RuneMarkerOffset, isTeleportRuneLocation: true);
        worldMapGo.Appear();
    }

    public void ShowLocationDetails(string level, bool isTeleportRuneLocation)
    {
        mapSlipGo.gameObject.SetActive(true);
        mapSlipGo.Init(level, isTeleportRuneLocation);
    }

    public void CloseSlip_Click()
    {
        AudioManager2.UiCommonClick();
        mapSlipGo.gameObject.SetActive(false);
    }

    public void CloseWorldMap_Click()
    {
        Game.isTeleportingWithRune = false;
        AudioManager2.UiCommonClick();
        worldMapGo.Vanish();
    }
}
