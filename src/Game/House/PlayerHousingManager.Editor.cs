namespace Pell2;

// The house editor: selecting, placing, moving, rotating and scaling furniture.
public partial class PlayerHousingManager
{
    public enum LockFilter { All, Unlocked, Locked }

    const float AheadOfParty = 2, LongestReach = 30;
    const float UsualSpeed = 15, SecondsForQuarter = 0.2f;

    /// <summary>Per second, at the default speed.</summary>
    const float MovesUnits = 1, TurnsDegrees = 60;

    /// <summary>Choices of the speed slider: slow for precise placement, fast for long distances.</summary>
    static readonly float[] speeds = [1, UsualSpeed, 35];

    [NotSerialized] public GameObject? currentElementInEditGo;
    public int currentSelectedModelIndex { get; private set; }

    List<HouseElement> elementTemplatesFiltered = [];
    float moveSpeedMultiplier = UsualSpeed;

    /// <summary>Start angle of the next quarter turn. It isn't limited to 360 degrees, so that the animation never turns backwards.</summary>
    float currentSnappedRotation;

    /// <summary>True if the piece was taken from the shelf and is not part of the house yet.</summary>
    bool isElementNew;

    HouseElement? Offered => currentSelectedModelIndex < elementTemplatesFiltered.Count ? elementTemplatesFiltered[currentSelectedModelIndex] : null;

    Transform? InHand => currentElementInEditGo?.transform;

    // ---- Starting and leaving the editor ----

    public void StartEditorModeButtonClick()
    {
        AudioManager2.UiCommonClick();
        isInEditorMode = true;
        ShowControls();
    }

    public void ExitEditorModeButtonClick()
    {
        AudioManager2.UiCommonClick();
        isInEditorMode = false;
        SetUseableElements();
        ShowControls();
        Game.SaveAndContinue();
    }

    // ---- The shelf: the list of available furniture ----

    void FilterElementTemplates()
    {
        var locks = (LockFilter)filterLockedDropDown.value;
        currentSelectedModelIndex = 0;
        elementTemplatesFiltered = kinds[filterDropDown.value]
            .FindAll(template => locks == LockFilter.All || IsElementLocked(template.name) == (locks == LockFilter.Locked));
    }

    void OnFilterChanged(int _)
    {
        FilterElementTemplates();
        TakeOutOfHand();
        PlaceNewElementButtonClick();
    }

    /// <summary>Places a copy of the selected furniture in front of the party.</summary>
    public void PlaceNewElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        MoveSpawnPoint();
        if (placedElementsContainerTransform.Children.Count >= HouseCode.MaxElements)
            FloatingTextManager.Say("House/Full", 3);   // save files and house codes can't store more
        else if (Offered is { } template)
            TakeIntoHand(template, elementSpawnContainerTransform.transform.position);
        ShowControls();
    }

    public void NextModelButtonClick() => Browse(+1);
    public void PreviousModelButtonClick() => Browse(-1);

    /// <summary>Replaces the piece in hand with the next or previous one of the shelf.</summary>
    void Browse(int step)
    {
        AudioManager2.UiCommonClick();
        if (InHand is not { } before)
            return;
        int count = elementTemplatesFiltered.Count;
        currentSelectedModelIndex = ((currentSelectedModelIndex + step) % count + count) % count;
        Vector3 position = before.position;
        TakeOutOfHand();
        TakeIntoHand(Offered!, position);
        ShowControls();
    }

    void MoveSpawnPoint()
    {
        Transform party = Game.playerObject.transform;
        elementSpawnContainerTransform.transform.position = (party.position + party.forward * AheadOfParty) with { Y = 0 };
    }

    void TakeIntoHand(HouseElement template, Vector3 position)
    {
        currentElementInEditGo = template.Copy(elementSpawnContainerTransform, default);
        isElementNew = true;
        PutAsTemplate(template, position);
    }

    /// <summary>Resets size and rotation to those of the template, and turns the piece to the party.</summary>
    void PutAsTemplate(HouseElement template, Vector3 position)
    {
        Transform shape = template.transform;
        InHand!.position = position with { Y = shape.position.Y };
        InHand.localScale = shape.localScale;
        InHand.localAngles = shape.localAngles with { Y = InitialYaw(shape.yaw, Game.playerObject.transform.yaw) };
        currentSnappedRotation = InHand.yaw;
        scaleSlider.value = shape.localScale.X;
    }

    /// <summary>Yaw of a new piece in degrees. Most templates have a yaw of 270 degrees, for which the result faces the party.</summary>
    public static float InitialYaw(float template, float party)
    {
        float whole = MathF.Round(template, MidpointRounding.ToEven);
        return whole % 90 == 0 && party % 90 == 0 ? Angles.Normalise(whole + party - 90) : template;
    }

    void TakeOutOfHand()
    {
        currentElementInEditGo?.Remove();
        currentElementInEditGo = null;
    }

    // ---- A piece in hand ----

    /// <summary>Called in each frame in which the button is held.</summary>
    public void ControlDown(HouseControllerArrowUi.ArrowType arrow, float seconds)
    {
        if (InHand is not { } thing || GridMovement.instance is not { IsMoving: false } party)
            return;
        float speed = moveSpeedMultiplier / UsualSpeed * seconds, way = speed * MovesUnits, turn = speed * TurnsDegrees;
        Vector3 right = Facings.Right(party.Facing), ahead = Facings.Forward(party.Facing);
        switch (arrow)
        {
            case HouseControllerArrowUi.ArrowType.LeftLeft: thing.position -= right * way; break;
            case HouseControllerArrowUi.ArrowType.LeftRight: thing.position += right * way; break;
            case HouseControllerArrowUi.ArrowType.LeftUp: thing.position += ahead * way; break;
            case HouseControllerArrowUi.ArrowType.LeftDown: thing.position -= ahead * way; break;
            case HouseControllerArrowUi.ArrowType.RightUp: thing.position += Vector3.UnitY * way; break;
            case HouseControllerArrowUi.ArrowType.RightDown: thing.position -= Vector3.UnitY * way; break;
            case HouseControllerArrowUi.ArrowType.RightLeft: thing.localAngles -= Vector3.UnitY * turn; break;
            case HouseControllerArrowUi.ArrowType.RightRight: thing.localAngles += Vector3.UnitY * turn; break;
        }
    }

    /// <summary>Rotates by 90 degrees. A piece at any other angle is aligned first.</summary>
    public void Turn90ButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (InHand is not { } thing)
            return;
        bool isStraight = MathF.Round(thing.yaw, MidpointRounding.ToEven) % 90 == 0;
        currentSnappedRotation = isStraight ? currentSnappedRotation + 90 : 90;
        thing.TurnLocallyTo(thing.localAngles with { Y = currentSnappedRotation }, SecondsForQuarter);
    }

    void ScaleSliderChanged(float size)
    {
        if (InHand is { } thing)
            thing.localScale = new(size);
    }

    void SpeedSliderChanged(float choice) => moveSpeedMultiplier = speeds[Math.Clamp((int)choice, 1, speeds.Length) - 1];

    public void ResetCurrentElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (InHand != null && TemplateOf(currentElementInEditGo!.name) is { } template)
            PutAsTemplate(template, elementSpawnContainerTransform.transform.position);
    }

    public void SaveElementPositionButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (Offered is { } template && !IsElementLocked(template.name))
            LeaveElement();
    }

    public void DoneCurrentElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        LeaveElement();
    }

    /// <summary>Leaves the piece at its position and makes it part of the house.</summary>
    void LeaveElement()
    {
        if (currentElementInEditGo is { } thing)
        {
            Tween.CompleteAll(thing.transform);
            thing.SetParent(placedElementsContainerTransform);
            thing.Get<Animal>()?.SetHome();
        }
        currentElementInEditGo = null;
        ShowControls();
    }

    public void DeleteCurrentElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        TakeOutOfHand();
        ShowControls();
    }

    // ---- Picking up and dragging ----

    /// <summary>Last position of the pointer while dragging; null if the pointer was pressed over the interface.</summary>
    Vector2? dragPoint;

    /// <summary>Moves the piece with the pointer: along the floor, or along the wall ahead if it hangs.</summary>
    void DragPiece()
    {
        const float Hangs = 1;
        if (InHand is not { } thing || dragPoint is not { } before || Pointer.pan == Vector2.Zero || Camera.Main is not { } camera)
            return;
        dragPoint = Pointer.position;
        Vector3 plane = thing.position.Y > Hangs ? Facings.Forward(GridMovement.instance!.Facing) : -Vector3.UnitY;
        Vector3 foot = camera.WorldToScreen(thing.position);
        var (eyes, direction) = camera.ScreenToRay(new Vector2(foot.X, foot.Y) + Pointer.position - before);
        float way = Vector3.Dot(plane, thing.position - eyes) / Vector3.Dot(plane, direction);
        if (way is > 0 and < LongestReach)
            thing.position = eyes + direction * way;
    }

    void OnFingerTap(Vector2 point)
    {
        dragPoint = Pointer.IsOverInterface ? null : point;
        if (!isInEditorMode || currentElementInEditGo != null || Pointer.IsOverInterface || Camera.Main is not { } camera)
            return;
        var (from, direction) = camera.ScreenToRay(point);
        if (Runtime.Current.Space.Raycast(from, direction, LongestReach, out Hit hit, Layers.AllForPointer)
            && hit.gameObject.parent == placedElementsContainerTransform)
            PickUp(hit.gameObject);
    }

    void PickUp(GameObject thing)
    {
        const float Swells = 0.1f, SwellSeconds = 0.08f;
        AudioManager2.UiCommonClick();
        MoveSpawnPoint();
        thing.SetParent(elementSpawnContainerTransform);
        (currentElementInEditGo, isElementNew) = (thing, false);
        float size = thing.transform.localScale.X;
        (currentSnappedRotation, scaleSlider.value) = (thing.transform.yaw, size);
        thing.transform.localScale = new(size);   // the slider limits the size to its own range
        thing.transform.ScaleTo(size + Swells, SwellSeconds).With(Ease.Linear).BackAndForth(passes: 2);
        ShowControls();
    }
}

/// <summary>Button that moves or rotates the piece in hand while it is held.</summary>
public class HouseControllerArrowUi : Component
{
    public enum ArrowType { LeftLeft, LeftRight, LeftUp, LeftDown, RightLeft, RightRight, RightUp, RightDown, Turn90 }

    public ArrowType arrowType;

    Button button;

    protected override void OnCreated() => button = Get<Button>()!;

    protected override void OnFrame()
    {
        if (button.isDown)
            PlayerHousingManager.instance?.ControlDown(arrowType, GameTime.delta);
    }
}
