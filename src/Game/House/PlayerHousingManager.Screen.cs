namespace Pell2;

// What the screen shows in each state of the house: walking, furnishing, a piece in hand, or visiting.
public partial class PlayerHousingManager
{
    public GameObject preBeforeEditorContainerGo, beforeEditorContainerGo, editorContainerGo, viewedHouseContainerGo;
    public GameObject editButtonsContainerForNewElementGo, editButtonsContainerForExistingElementGo, lockedContainerGo, nextPrevButtonsGo;
    public DropDown filterDropDown, filterLockedDropDown;
    public Slider scaleSlider, speedSlider;
    public Text editorHintText, tokensInBagText;
    public Button unlockButton;

    /// <summary>Neighbours of the piece in hand, which is in the middle.</summary>
    public List<HouseShelfPlace> shelfPlacesGo;

    /// <summary>Lies on the floor below the piece in hand.</summary>
    public GameObject placeRing;

    void ListenToControls()
    {
        filterDropDown.Changed += OnFilterChanged;
        filterLockedDropDown.Changed += OnFilterChanged;
        scaleSlider.Changed += ScaleSliderChanged;
        speedSlider.Changed += SpeedSliderChanged;
    }

    /// <summary>Everything follows from what is going on. Call it after each change.</summary>
    void ShowControls()
    {
        bool isInHand = currentElementInEditGo != null, isLocked = isInHand && isElementNew && IsElementLocked(currentElementInEditGo!.name);
        preBeforeEditorContainerGo.SetActive(!isInEditorMode && !isHouseViewingInProgress);
        viewedHouseContainerGo.SetActive(isHouseViewingInProgress);
        beforeEditorContainerGo.SetActive(isInEditorMode && !isInHand);
        editorHintText.term = elementTemplatesFiltered.Count == 0 ? "House/NothingFits" : "House/PickUp";
        editorContainerGo.SetActive(isInHand);
        nextPrevButtonsGo.SetActive(isElementNew);
        editButtonsContainerForNewElementGo.SetActive(isElementNew && !isLocked);
        editButtonsContainerForExistingElementGo.SetActive(!isElementNew);
        lockedContainerGo.SetActive(isLocked);
        placeRing.SetActive(isInHand);
        LookAtPiece(isInHand);
        Screen.hudGo.SetActive(!isInHand && openPanel == null);
        Screen.inGameMenuButtonsGo.gameObject.SetActive(!isInEditorMode && !isHouseViewingInProgress);
        SideQuestManagerUi.instance?.ShowQuestTracker(!isInEditorMode && openPanel == null);

        if (isInHand && isElementNew)
            ShowShelf();
        if (isLocked)
        {
            unlockButton.text = Texts.Get("UI/Unlock") + "\n(" + Texts.Get("UI/x building token", GetElementPrice(currentElementInEditGo!.name)) + ")";
            tokensInBagText.text = Texts.Amount(Bag.inventory.GetItemCount(BuildToken));
        }
        if (isInHand)
            Shade(currentElementInEditGo!, isLocked);
    }

    /// <summary>The panels of the house lie below those of the game, so that a message can lie on them. The party's own buttons have to go.</summary>
    Fader? openPanel;

    void Open(Fader panel)
    {
        (openPanel = panel).Appear();
        ShowControls();
    }

    public void ClosePanelButtonClick()
    {
        AudioManager2.UiCommonClick();
        ClosePanel();
    }

    void ClosePanel()
    {
        openPanel?.Vanish();
        openPanel = null;
        ShowControls();
    }

    /// <summary>The buttons at the foot of the screen would hide it else.</summary>
    static void LookAtPiece(bool isInHand)
    {
        const float Pitch = 16, TurnSeconds = 0.3f;
        GridMovement party = GridMovement.instance!;
        float pitch = party.isLookingDown ? GridMovement.LookDownPitch : isInHand ? Pitch : GridMovement.LookUpPitch;
        if (Game.mainCamera.transform.localAngles.X != pitch && !party.isLookRotationInChange)
            Game.mainCamera.transform.TurnLocallyTo(new(pitch, 0, 0), TurnSeconds);
    }

    /// <summary>What isn't unlocked is only a shadow of itself.</summary>
    static void Shade(GameObject thing, bool isShadow)
    {
        Colour tint = isShadow ? new(0.14f, 0.15f, 0.2f) : Colour.White;
        foreach (Model model in thing.GetAllBelow<Model>())
            model.tint = tint;
        foreach (Figure figure in thing.GetAllBelow<Figure>())
            figure.tint = tint;
    }

    void ShowShelf()
    {
        int middle = shelfPlacesGo.Count / 2, count = elementTemplatesFiltered.Count;
        for (int place = 0; place < shelfPlacesGo.Count; place++)
        {
            int step = place - middle;
            bool isThere = Math.Abs(step) <= count / 2 && (step >= 0 || -step < (count + 1) / 2);   // nothing lies there twice
            HouseElement? template = isThere ? elementTemplatesFiltered[((currentSelectedModelIndex + step) % count + count) % count] : null;
            shelfPlacesGo[place].Show(template, template != null && IsElementLocked(template.name), isInHand: step == 0);
        }
    }

    /// <summary>A click on a neighbour takes it down.</summary>
    public void TakeFromShelf(HouseShelfPlace place) => Browse(shelfPlacesGo.IndexOf(place) - shelfPlacesGo.Count / 2);

    protected override void OnLateFrame()
    {
        const float Room = 0.25f;
        DragPiece();
        if (InHand is not { } thing)
            return;
        Vector3 size = currentElementInEditGo!.Get<BoxVolume>()!.size * thing.localScale;
        placeRing.transform.position = thing.position with { Y = 0.02f };
        placeRing.transform.localScale = new(Math.Max(size.X, size.Z) / 2 + Room);
    }

    protected override void OnRemoved()
    {
        if (instance != this || GuiManager.instance is not { } screen)
            return;
        screen.hudGo.SetActive(true);
        screen.inGameMenuButtonsGo.gameObject.SetActive(true);
        SideQuestManagerUi.instance?.ShowQuestTracker(true);
    }
}

/// <summary>A place on the shelf, with a picture of what lies there.</summary>
public class HouseShelfPlace : Component, IPressable
{
    public GameObject padlock;

    public void Show(HouseElement? element, bool isLocked, bool isInHand)
    {
        Slot slot = Get<Slot>()!;
        slot.sprite = element?.Picture ?? "";
        (slot.tint, slot.isChosen) = (isLocked ? new(0.55f, 0.55f, 0.55f) : Colour.White, isInHand);
        padlock.SetActive(isLocked);
    }

    public void PointerClick(Vector2 point) => PlayerHousingManager.instance!.TakeFromShelf(this);
}
