namespace Pell2;

/// <summary>A location on the world map. Only an outline is visible before the party has been there.</summary>
public class MapLocationUi : Component
{
    const float DegreesPerSecond = 60;
    static readonly Colour Red = Colour.Parse("6A1E12"), Brown = Colour.Parse("4A2E18"), Unknown = Colour.Parse("6A4A2C60");

    public Picture image;
    public Text levelNameText, runeNameText;
    public GameObject youAreHereGo, lockedGo, claimedGo, runeFlagGo, treasureGo;

    string levelName = "";
    bool isTeleportRuneLocation;

    protected override void OnCreated() => Get<Button>()!.click = ClickOnLocation;

    public void Init(string level, Vector2 position, bool isTeleportRuneLocation = false)
    {
        (levelName, this.isTeleportRuneLocation) = (level, isTeleportRuneLocation);
        Get<Widget>()!.position = position with { Y = -position.Y };
        UpdateState();
    }

    public void UpdateState()
    {
        // A rune can lead to the player's house, which is not in the list of levels.
        LevelData record = Game.levelManager.GetLevelById(levelName)?.levelData ?? new();
        bool isKnown = isTeleportRuneLocation || record.isLevelDiscorvered
            || record.isTeleportUnlocked || levelName == World.sceneName || GameManager.IsGodModeActive;
        image.sprite = "Places/" + levelName;
        image.tint = isKnown ? Colour.White : Unknown;
        string placeName = Texts.Get("Level/" + levelName);
        levelNameText.ShowIfAny(isKnown && !isTeleportRuneLocation ? placeName : "");
        levelNameText.tint = record.isTeleportUnlocked ? Red : Brown;
        runeNameText.ShowIfAny(isTeleportRuneLocation ? $"{placeName} ({Texts.Get("Item/Teleport Rune")})" : "");
        image.gameObject.SetActive(!isTeleportRuneLocation);
        runeFlagGo.SetActive(isTeleportRuneLocation);
        lockedGo.SetActive(!isKnown);
        claimedGo.SetActive(record.isLevelRewardClaimed && !isTeleportRuneLocation);
        treasureGo.SetActive(Game.digTreasuresManager.HasTreasureIn(levelName) && !isTeleportRuneLocation);
        Get<Button>()!.isPressable = isKnown;
        Get<Widget>()!.tooltip = isKnown ? "" : "UI/MAP_UNKNOWN";
        youAreHereGo.SetActive(levelName == World.sceneName && !isTeleportRuneLocation);
    }

    /// <summary>Also rotates while the game is paused.</summary>
    protected override void OnFrame()
    {
        if (youAreHereGo.activeSelf)
            youAreHereGo.Get<Widget>()!.turn += DegreesPerSecond * GameTime.unscaledDelta;
    }

    public void ClickOnLocation()
    {
        AudioManager2.UiCommonClick();
        WorldMapManagerUi.instance!.ShowLocationDetails(levelName, isTeleportRuneLocation);
    }
}
