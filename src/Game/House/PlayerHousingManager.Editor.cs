namespace Pell2;

// The house editor: selecting, placing, moving, rotating and scaling furniture.
public partial class PlayerHousingManager
{
    public enum LockFilter { All, Unlocked, Locked }

    const float SpawnDistance = 2, MaxDragDistance = 30;

    /// <summary>Pictures may be so far from their wall, or inside it.</summary>
    const float WallGap = 0.5f;

    const float DefaultSpeed = 15, QuarterTurnSeconds = 0.2f;

    /// <summary>Per second, at the default speed.</summary>
    const float MoveSpeed = 1, TurnSpeed = 60;

    /// <summary>Choices of the speed slider: slow for precise placement, fast for long distances.</summary>
    static readonly float[] speeds = [1, DefaultSpeed, 35];

    [NotSerialized] public GameObject? currentElementInEditGo;
    public int currentSelectedModelIndex { get; private set; }

    List<HouseElement> elementTemplatesFiltered = [];
    float moveSpeedMultiplier = DefaultSpeed;

    /// <summary>Start angle of the next quarter turn. It isn't limited to 360 degrees, so that the animation never turns backwards.</summary>
    float currentSnappedRotation;

    /// <summary>True if the piece was taken from the shelf and is not part of the house yet.</summary>
    bool isElementNew;

    HouseElement? SelectedTemplate =>
        currentSelectedModelIndex < elementTemplatesFiltered.Count ? elementTemplatesFiltered[currentSelectedModelIndex] : null;

    Transform? PieceInHand => currentElementInEditGo?.transform;

    /// <summary>True for a picture or a shelf that is more than a metre above the floor.</summary>
    bool IsHanging => PieceInHand?.position.Y > 1;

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
        var lockFilter = (LockFilter)filterLockedDropDown.value;
        currentSelectedModelIndex = 0;
        elementTemplatesFiltered = templatesByCategory[filterDropDown.value]
            .FindAll(template => lockFilter == LockFilter.All || IsElementLocked(template.name) == (lockFilter == LockFilter.Locked));
    }

    void OnFilterChanged(int _)
    {
        FilterElementTemplates();
        RemovePieceInHand();
        PlaceNewElementButtonClick();
    }

    /// <summary>Places a copy of the selected furniture in front of the party.</summary>
    public void PlaceNewElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (GridMovement.instance!.IsMoving)
            Game.AfterStep(PlaceNewElement);   // the party would walk past it
        else
            PlaceNewElement();
    }

    void PlaceNewElement()
    {
        if (!isInEditorMode || PieceInHand != null)
            return;
        MoveSpawnPoint();
        if (placedElementsContainerTransform.Children.Count >= HouseCode.MaxElements)
            FloatingTextManager.Say("House/Full", 3);   // save files and house codes can't store more
        else if (SelectedTemplate is { } template)
            TakeIntoHand(template, elementSpawnContainerTransform.transform.position);
        ShowControls();
    }

    public void NextModelButtonClick() => Browse(+1);
    public void PreviousModelButtonClick() => Browse(-1);

    /// <summary>Replaces the piece in hand with the next or previous one of the shelf.</summary>
    void Browse(int step)
    {
        AudioManager2.UiCommonClick();
        if (PieceInHand is not { } replacedPiece)
            return;
        int count = elementTemplatesFiltered.Count;
        currentSelectedModelIndex = ((currentSelectedModelIndex + step) % count + count) % count;
        Vector3 position = replacedPiece.position;
        RemovePieceInHand();
        TakeIntoHand(SelectedTemplate!, position);
        ShowControls();
    }

    void MoveSpawnPoint()
    {
        Transform party = Game.playerObject.transform;
        elementSpawnContainerTransform.transform.position = (party.position + party.forward * SpawnDistance) with { Y = 0 };
    }

    void TakeIntoHand(HouseElement template, Vector3 position)
    {
        currentElementInEditGo = template.Copy(elementSpawnContainerTransform, default);
        isElementNew = true;
        ResetToTemplate(template, position);
    }

    /// <summary>Resets size and rotation to those of the template, and turns the piece to the party.</summary>
    void ResetToTemplate(HouseElement template, Vector3 position)
    {
        Transform templateTransform = template.transform;
        Tween.StopAll(PieceInHand!);
        PieceInHand!.position = position with { Y = templateTransform.position.Y };
        PieceInHand.localScale = templateTransform.localScale;
        PieceInHand.localAngles = templateTransform.localAngles with { Y = InitialYaw(templateTransform.yaw, Game.playerObject.transform.yaw) };
        currentSnappedRotation = PieceInHand.yaw;
        scaleSlider.value = templateTransform.localScale.X;
    }

    /// <summary>Yaw of a new piece in degrees. Most templates have a yaw of 270 degrees, for which the result faces the party.</summary>
    public static float InitialYaw(float templateYaw, float partyYaw)
    {
        float roundedYaw = MathF.Round(templateYaw, MidpointRounding.ToEven);
        return roundedYaw % 90 == 0 && partyYaw % 90 == 0 ? Angles.Normalise(roundedYaw + partyYaw - 90) : templateYaw;
    }

    void RemovePieceInHand()
    {
        currentElementInEditGo?.Remove();
        currentElementInEditGo = null;
    }

    // ---- A piece in hand ----

    /// <summary>Called in each frame in which the button is held.</summary>
    public void ControlDown(HouseControllerArrowUi.ArrowType arrow, float seconds)
    {
        if (PieceInHand is not { } piece || GridMovement.instance is not { IsMoving: false } party)
            return;
        float speed = moveSpeedMultiplier / DefaultSpeed * seconds, distance = speed * MoveSpeed, angle = speed * TurnSpeed;
        Vector3 right = Facings.Right(party.Facing), forward = Facings.Forward(party.Facing);
        switch (arrow)
        {
            case HouseControllerArrowUi.ArrowType.LeftLeft: piece.position -= right * distance; break;
            case HouseControllerArrowUi.ArrowType.LeftRight: piece.position += right * distance; break;
            case HouseControllerArrowUi.ArrowType.LeftUp: piece.position += forward * distance; break;
            case HouseControllerArrowUi.ArrowType.LeftDown: piece.position -= forward * distance; break;
            case HouseControllerArrowUi.ArrowType.RightUp: piece.position += Vector3.UnitY * distance; break;
            case HouseControllerArrowUi.ArrowType.RightDown: piece.position -= Vector3.UnitY * distance; break;
            case HouseControllerArrowUi.ArrowType.RightLeft: piece.localAngles -= Vector3.UnitY * angle; break;
            case HouseControllerArrowUi.ArrowType.RightRight: piece.localAngles += Vector3.UnitY * angle; break;
        }
    }

    /// <summary>Rotates by 90 degrees. A piece at any other angle is aligned first.</summary>
    public void Turn90ButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (PieceInHand is not { } piece)
            return;
        Tween.CompleteAll(piece);   // a quick second click starts from the end of the first turn
        bool isAligned = MathF.Round(piece.yaw, MidpointRounding.ToEven) % 90 == 0;
        currentSnappedRotation = isAligned ? currentSnappedRotation + 90 : 90;
        piece.TurnLocallyTo(piece.localAngles with { Y = currentSnappedRotation }, QuarterTurnSeconds);
    }

    void ScaleSliderChanged(float size)
    {
        if (PieceInHand is { } piece)
            piece.localScale = new(size);
    }

    void SpeedSliderChanged(float choice) => moveSpeedMultiplier = speeds[Math.Clamp((int)choice, 1, speeds.Length) - 1];

    public void ResetCurrentElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (PieceInHand != null && TemplateOf(currentElementInEditGo!.name) is { } template)
            ResetToTemplate(template, elementSpawnContainerTransform.transform.position);
    }

    public void SaveElementPositionButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (SelectedTemplate is { } template && !IsElementLocked(template.name))
            PlacePieceInHand();
    }

    public void DoneCurrentElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        PlacePieceInHand();
    }

    /// <summary>Leaves the piece at its position and makes it part of the house.</summary>
    void PlacePieceInHand()
    {
        if (currentElementInEditGo is { } piece)
        {
            Tween.CompleteAll(piece.transform);
            piece.SetParent(placedElementsContainerTransform);
            piece.Get<Animal>()?.SetHome();
        }
        currentElementInEditGo = null;
        ShowControls();
    }

    public void DeleteCurrentElementButtonClick()
    {
        AudioManager2.UiCommonClick();
        RemovePieceInHand();
        ShowControls();
    }

    // ---- Picking up and dragging ----

    /// <summary>The place that the pointer holds, from the origin of the piece. Null if the press drags nothing.</summary>
    Vector3? grip;

    /// <summary>From the pointer to the grip, in pixels: zero unless the player has pressed beside the piece, or at the top of a tall one.</summary>
    Vector2 gripDistance;

    /// <summary>Normal of the plane in which the piece is dragged, towards the party: the floor, or the wall on which it hangs.</summary>
    Vector3 dragPlane;

    /// <summary>Moves the piece with the pointer. At walls, it stops and slides along them.</summary>
    void DragPiece()
    {
        if (Pointer.pan == Vector2.Zero || PieceInHand is not { } piece || piece.position + grip is not { } held || Camera.Main is not { } camera)
            return;
        var (eye, direction) = camera.ScreenToRay(Pointer.position + gripDistance);
        float distance = Vector3.Dot(dragPlane, held - eye) / Vector3.Dot(dragPlane, direction);
        if (distance is not (> 0 and < MaxDragDistance))
            distance = MaxDragDistance;   // the pointer is above the horizon
        if (DistanceToWall(eye, direction, distance - WallGap, Layers.AllForPointer) is { } visibleDistance)
            distance = visibleDistance;
        Vector3 way = eye + direction * distance - held;
        MoveUpToWalls(piece, way - dragPlane * Vector3.Dot(dragPlane, way));
    }

    /// <summary>Moves the piece along one axis after the other, so that a wall stops it only in its own direction.</summary>
    void MoveUpToWalls(Transform piece, Vector3 way)
    {
        const float MaxHangingHeight = 4.5f;   // below the ceiling
        Vector3 position = piece.position;
        if (dragPlane.Y == 0)
            position.Y = Math.Clamp(position.Y + way.Y, 0, MaxHangingHeight);
        var (min, max) = currentElementInEditGo!.Get<Collider>()!.Bounds;
        Vector3 middle = ((min + max) / 2 - piece.position) with { Y = 0 };   // the origin of curtains is at their back, perhaps inside a wall
        for (int facing = 0; facing < 4; facing++)
        {
            Vector3 side = Facings.Forward(facing);
            float step = Vector3.Dot(way, side), halfSize = Math.Abs(Vector3.Dot(max - min, side)) / 2;
            if (step <= 0)
                continue;
            if (DistanceToWall(position + middle + dragPlane * WallGap, side, step + halfSize) is { } free)
                step = Math.Max(free - halfSize, 0);
            position += side * step;
        }
        piece.position = position;
    }

    /// <summary>Null if there is no wall within this length. The forge counts as one, because its chimney would hide the piece.</summary>
    float? DistanceToWall(Vector3 from, Vector3 direction, float length, int layers = Layers.All)
    {
        const float HalfWidth = 0.001f;   // a thin ray would pass between two walls
        foreach (Hit hit in Runtime.Current.Space.BoxCastAll(from, new(HalfWidth), direction, length, layers))
            if ((hit.tag is "wall" or "door" || hit.gameObject.Get<PlayerHousingMagicForge>() != null) && hit.gameObject != currentElementInEditGo)
                return hit.distance;
        return null;
    }

    /// <summary>Picks up the piece under the pointer, and holds it for dragging. The piece in hand can also be dragged from a place beside it.</summary>
    void OnFingerTap(Vector2 point)
    {
        grip = null;
        if (!isInEditorMode || Pointer.IsOverInterface || Camera.Main is not { } camera)
            return;
        var (eye, direction) = camera.ScreenToRay(point);
        Hit hit = FindPieceOrWall(eye, direction);
        GameObject? touched = hit.collider?.gameObject;
        if (touched?.parent == placedElementsContainerTransform)
        {
            if (currentElementInEditGo != null || GridMovement.instance is { IsMoving: true })
                return;
            PickUp(touched);
        }
        if (PieceInHand is not { } piece)
            return;
        Tween.StopAll(camera.transform);   // while the view tilts, the piece would slip away; it goes on tilting after the release
        dragPlane = FindDragPlane(piece);
        Vector3 held = touched == currentElementInEditGo ? hit.point : piece.position;
        if (dragPlane.Y != 0)
            held.Y = Math.Min(held.Y, eye.Y / 2);   // at eye level, small movements would move it across the whole room
        Vector3 heldOnScreen = camera.WorldToScreen(held);
        (grip, gripDistance) = (held - piece.position, new Vector2(heldOnScreen.X, heldOnScreen.Y) - point);
    }

    /// <summary>The nearest piece or wall. What stands inside the chest or behind the map can also be picked up, or it would be lost.</summary>
    Hit FindPieceOrWall(Vector3 eye, Vector3 direction) =>
        Runtime.Current.Space.RaycastAll(eye, direction, MaxDragDistance, Layers.AllForPointer).Find(hit => hit.tag is "wall" or "door"
            || hit.gameObject == currentElementInEditGo || hit.gameObject.parent == placedElementsContainerTransform);

    /// <summary>Pictures stay on their wall, even if they hang low. What hangs in the air moves across the view.</summary>
    Vector3 FindDragPlane(Transform piece)
    {
        if (!IsHanging && !(TemplateOf(piece.gameObject.name)?.transform.position.Y > 1))
            return Vector3.UnitY;
        Vector3 front = Facings.Forward(Facings.FromYaw(MathF.Round(piece.yaw / 90) * 90)!.Value);
        bool isOnWall = DistanceToWall(piece.position + front * WallGap, -front, WallGap * 2) != null;
        return isOnWall ? front : -Facings.Forward(GridMovement.instance!.Facing);
    }

    void PickUp(GameObject piece)
    {
        const float PulseScale = 0.1f, PulseSeconds = 0.08f;
        AudioManager2.UiCommonClick();
        MoveSpawnPoint();
        piece.SetParent(elementSpawnContainerTransform);
        (currentElementInEditGo, isElementNew) = (piece, false);
        float size = piece.transform.localScale.X;
        (currentSnappedRotation, scaleSlider.value) = (piece.transform.yaw, size);
        piece.transform.localScale = new(size);   // the slider limits the size to its own range
        piece.transform.ScaleTo(size + PulseScale, PulseSeconds).With(Ease.Linear).BackAndForth(passes: 2);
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
