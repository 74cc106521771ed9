namespace Pell2;

// Controls on the screen for each state of the house: walking, editing, holding a piece, or visiting a friend.
public partial class PlayerHousingManager
{
    public GameObject preBeforeEditorContainerGo, beforeEditorContainerGo, editorContainerGo, viewedHouseContainerGo;
    public GameObject editButtonsContainerForNewElementGo, editButtonsContainerForExistingElementGo, lockedContainerGo, nextPrevButtonsGo;
    public DropDown filterDropDown, filterLockedDropDown;
    public Slider scaleSlider, speedSlider;
    public Text editorHintText, tokensInBagText;
    public Button unlockButton;

    /// <summary>Slots of the shelf. The middle one shows the piece in hand.</summary>
    public List<HouseShelfSlot> shelfPlacesGo;

    /// <summary>Says that the piece in hand can be harvested.</summary>
    public GameObject harvestTextGo;

    /// <summary>Ring on the floor below the piece in hand.</summary>
    public GameObject placeRing;

    void ListenToControls()
    {
        filterDropDown.Changed += OnFilterChanged;
        filterLockedDropDown.Changed += OnFilterChanged;
        scaleSlider.Changed += ScaleSliderChanged;
        speedSlider.Changed += SpeedSliderChanged;
    }

    /// <summary>Updates all controls from the current state. Call it after each change.</summary>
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
        harvestTextGo.SetActive(isInHand && harvests.ContainsKey(currentElementInEditGo!.name));
        placeRing.SetActive(isInHand);
        LookAtPiece(isInHand);
        Gui.hudGo.SetActive(!isInHand && openPanel == null);
        Gui.inGameMenuButtonsGo.gameObject.SetActive(!isInEditorMode && !isHouseViewingInProgress);
        SideQuestManagerUi.instance?.ShowQuestTracker(!isInEditorMode && openPanel == null);

        if (isInHand && isElementNew)
            ShowShelf();
        if (isLocked)
        {
            unlockButton.text = Texts.Get("UI/Unlock") + "\n("
                + Texts.Get("UI/x building token", GetElementPrice(currentElementInEditGo!.name)) + ")";
            tokensInBagText.text = Texts.Amount(Bag.inventory.GetItemCount(BuildToken));
        }
        if (isInHand)
            Shade(currentElementInEditGo!, isLocked);
    }

    /// <summary>Panels of the house are drawn below the game's panels, so that messages stay visible. The HUD is hidden while one is open.</summary>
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

    /// <summary>Tilts the camera down, or the buttons at the bottom of the screen would cover the piece.</summary>
    void LookAtPiece(bool isInHand)
    {
        const float Pitch = 16, TurnSeconds = 0.3f;
        if (isInHand && Pointer.isPressed)
            return;   // the piece would slip away from the pointer
        GridMovement party = GridMovement.instance!;
        float pitch = party.isLookingDown ? GridMovement.LookDownPitch : isInHand && !IsHanging ? Pitch : GridMovement.LookUpPitch;
        Transform view = Game.mainCamera.transform;
        if ((view.localAngles.X != pitch || Tween.IsMoving(view)) && !party.isLookRotationInChange)
            view.TurnLocallyTo(new(pitch, 0, 0), TurnSeconds);
    }

    /// <summary>Draws locked furniture dark.</summary>
    static void Shade(GameObject piece, bool isDark)
    {
        Colour tint = isDark ? new(0.14f, 0.15f, 0.2f) : Colour.White;
        foreach (Model model in piece.GetAllBelow<Model>())
            model.tint = tint;
        foreach (Figure figure in piece.GetAllBelow<Figure>())
            figure.tint = tint;
    }

    void ShowShelf()
    {
        int centreIndex = shelfPlacesGo.Count / 2, count = elementTemplatesFiltered.Count;
        for (int index = 0; index < shelfPlacesGo.Count; index++)
        {
            int step = index - centreIndex;
            bool hasTemplate = Math.Abs(step) <= count / 2 && (step >= 0 || -step < (count + 1) / 2);   // avoids duplicates
            HouseElement? template = hasTemplate ? elementTemplatesFiltered[((currentSelectedModelIndex + step) % count + count) % count] : null;
            shelfPlacesGo[index].Show(template, template != null && IsElementLocked(template.name), isInHand: step == 0);
        }
    }

    /// <summary>Called by a click on a slot of the shelf.</summary>
    public void TakeFromShelf(HouseShelfSlot slot) => Browse(shelfPlacesGo.IndexOf(slot) - shelfPlacesGo.Count / 2);

    bool wasPressed;

    protected override void OnLateFrame()
    {
        const float RingMargin = 0.25f;
        DragPiece();
        if (wasPressed && !Pointer.isPressed && PieceInHand != null)
            LookAtPiece(isInHand: true);
        wasPressed = Pointer.isPressed;
        if (PieceInHand is not { } piece)
            return;
        Vector3 size = currentElementInEditGo!.Get<BoxCollider>()!.size * piece.localScale;
        placeRing.transform.position = piece.position with { Y = 0.02f };
        placeRing.transform.localScale = new(Math.Max(size.X, size.Z) / 2 + RingMargin);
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

/// <summary>Slot of the shelf with the picture of a piece of furniture.</summary>
public class HouseShelfSlot : Component, IPressable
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
