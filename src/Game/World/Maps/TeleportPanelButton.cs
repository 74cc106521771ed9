namespace Pell2;

/// <summary>One destination of the teleport panel, or a place that the party doesn't know yet.</summary>
public class TeleportPanelButton : Component
{
    public Picture placeImage;
    public Text levelNameText;
    public GameObject selectedGo, lockedGo;

    Level? level;
    bool isTeleportRuneLocation;

    Button Button => Get<Button>()!;

    protected override void OnCreated() => Button.click = Button_Click;

    /// <param name="level">Nothing for a place that nobody can go to yet.</param>
    /// <param name="isTeleportRuneLocation">It leads back to where a rune was used.</param>
    /// <param name="isOpenedWithTeleportRune">A rune also takes the party to the level where it already is.</param>
    public void Init(Level? level, bool isTeleportRuneLocation, bool isOpenedWithTeleportRune)
    {
        (this.level, this.isTeleportRuneLocation) = (level, isTeleportRuneLocation);
        bool isHere = level?.id == World.sceneName;
        bool isOpen = level != null && (level.isTeleportUnlocked || isTeleportRuneLocation || GameManager.IsGodModeActive);

        placeImage.gameObject.SetActive(isOpen);
        lockedGo.SetActive(!isOpen);
        selectedGo.SetActive(isHere);
        Button.isPressable = isOpen && (!isHere || isTeleportRuneLocation || isOpenedWithTeleportRune || GameManager.IsGodModeActive);
        levelNameText.text = "";
        if (!isOpen)
            return;
        placeImage.sprite = "Places/" + level!.id;
        levelNameText.text = Texts.Get("Level/" + level.id) + (isTeleportRuneLocation ? $" ({Texts.Get("Item/Teleport Rune")})" : "");
    }

    public void Button_Click()
    {
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
            return;
        }
        GameManager game = GameManager.instance!;
        game.isTeleportingBackToRuneLocation = isTeleportRuneLocation;
        game.TeleportToLevel(level!.id);
    }
}
