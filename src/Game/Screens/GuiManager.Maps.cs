namespace Pell2;

// The compass and the map that it opens.
public partial class GuiManager
{
    public Widget compassGo;
    public GameObject directionButtonsContGo, compass;
    public GameObject minimapSmallContainer, minimapFullContainer;
    public Text minimapLevelNameNext;

    public void SetCompass() => compassGo.turn = Game.playerObject.transform.yaw;

    /// <summary>Switches from hidden to small, to full, and back to hidden.</summary>
    public void ToggleMinimap()
    {
        AudioManager2.UiCommonClick();
        Game.tutorialData.isMapCompleted = true;   // no lesson for players who found the map themselves
        MinimapManager maps = MinimapManager.instance!;
        if (minimapFullContainer.activeSelf)
        {
            MinimapHide();
            maps.minimapStateByPlayer = 0;
        }
        else if (minimapSmallContainer.activeSelf)
        {
            MinimapShowFull();
            MinimapShowLevelName();
            maps.minimapStateByPlayer = 2;
        }
        else
        {
            MinimapShowSmall();
            maps.minimapStateByPlayer = 1;
        }
    }

    public void CloseMinimap_Click()
    {
        AudioManager2.UiCommonClick();
        CloseFullMap();
    }

    public void CloseFullMap()
    {
        if (!minimapFullContainer.activeSelf)
            return;
        MinimapShowSmall();
        MinimapManager.instance!.minimapStateByPlayer = 1;
    }

    public void MinimapShowSmall() => ShowMap(isSmall: true, isFull: false);
    public void MinimapShowFull() => ShowMap(isSmall: false, isFull: true);
    public void MinimapHide() => ShowMap(isSmall: false, isFull: false);

    void ShowMap(bool isSmall, bool isFull)
    {
        minimapSmallContainer.SetActive(isSmall);
        minimapFullContainer.SetActive(isFull);
    }

    /// <summary>Hides movement buttons, compass and map during fights. Afterwards, only the small map is shown again.</summary>
    public void ShowWalkingUi(bool isShown)
    {
        directionButtonsContGo.SetActive(isShown);
        compass.SetActive(isShown);
        SideQuestManagerUi.instance?.ShowQuestTracker(isShown);
        ShowMap(isSmall: isShown && MinimapManager.instance!.minimapStateByPlayer == 1, isFull: false);
    }

    public void MinimapShowLevelName() => minimapLevelNameNext.text = Texts.Get("Level/" + World.sceneName);
}
