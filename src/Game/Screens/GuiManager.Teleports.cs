namespace Pell2;

// The panel with the places to which the party can return at once.
public partial class GuiManager
{
    /// <summary>Places still to come, so that nobody can count them.</summary>
    const int UnknownPlaces = 12;

    public Fader teleportPanelGo;
    public GameObject teleportPanelButtonsCont;
    public Template TeleportDestination;

    public void OpenTeleportPanelV3(bool isOpenedWithTeleportRune)
    {
        if (!isOpenedWithTeleportRune)
            Game.TeleportActivated(needPopupMessage: true);

        teleportPanelButtonsCont.RemoveChildren();
        if (!isOpenedWithTeleportRune && Game.levelManager.GetLevelById(Game.teleportRuneLevelName) is { } runeLevel)
            AddDestination(runeLevel, isTeleportRuneLocation: true);
        foreach (Level level in Game.levelManager.GetAllTeleportableLevel())
            AddDestination(level, isOpenedWithTeleportRune: isOpenedWithTeleportRune);
        for (int i = 0; i < UnknownPlaces; i++)
            AddDestination(null);
        teleportPanelGo.Appear();
    }

    void AddDestination(Level? level, bool isTeleportRuneLocation = false, bool isOpenedWithTeleportRune = false) =>
        TeleportDestination.Copy<TeleportPanelButton>(teleportPanelButtonsCont).Init(level, isTeleportRuneLocation, isOpenedWithTeleportRune);

    public void CloseTeleportPanelV3_Click()
    {
        Game.isTeleportingWithRune = false;
        AudioManager2.UiCommonClick();
        teleportPanelGo.Vanish();
    }
}
