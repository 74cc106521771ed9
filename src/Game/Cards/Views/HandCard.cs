namespace CardGame;

/// <summary>
/// Behaviour of a card in the player's hand: it grows when the pointer is over it, can be read while pressed, and follows the pointer while dragged,
/// until it is dropped on a lane.
/// </summary>
public sealed class HandCard : Component, IPressable, IDraggable, IHoverable, IDropTarget
{
    const float TiltPerUnit = 0.9f, MaxTilt = 14;

    /// <summary>The upright card covers the tilted one; otherwise it would move away from a pointer at its corner.</summary>
    const float HoverScale = 1.12f, HoverOffsetY = 5;

    Vector2 position;
    float angle, speed;
    int orderInHand;
    bool isBeingRead;

    public bool isHovered { get; private set; }
    public bool isDragged { get; private set; }

    /// <summary>True if the card costs more mana than is left. It is dimmed then, except while it is read.</summary>
    public bool isUnaffordable { get; set { field = value; UpdateDimming(); } }

    void UpdateDimming() => View.dimGo.SetActive(isUnaffordable && !isBeingRead);

    CardUi View => Get<CardUi>()!;
    static MatchUi Board => MatchUi.instance!;
    bool IsInHand => Board.Exists() && Board.IsInHand(View);

    public void SetHandPosition(Vector2 newPosition, float newAngle, int newOrder)
    {
        (position, angle, orderInHand) = (newPosition, newAngle, newOrder);
        MoveToHandPosition(isHovered ? 0.1f : 0.2f);
    }

    void MoveToHandPosition(float seconds)
    {
        if (isDragged || !IsInHand)
            return;
        UpdateDimming();
        View.ShowRule(isBeingRead);
        View.widget.drawOrder = isBeingRead || isHovered ? MatchUi.OrderInFront : orderInHand;
        if (isBeingRead)
            View.FlyTo(position with { Y = MatchUi.HeightToRead }, 0, CardUi.CardScaleForInfo, seconds);
        else if (isHovered)
            View.FlyTo(position + new Vector2(0, HoverOffsetY), 0, CardUi.CardScaleForHand * HoverScale, seconds);
        else
            View.FlyTo(position, angle, CardUi.CardScaleForHand, seconds);
    }

    public void PointerEnter() => SetHovered(true);
    public void PointerExit() => SetHovered(false);

    void SetHovered(bool isBelowPointer)
    {
        isHovered = isBelowPointer;
        if (IsInHand)
            Board.UpdateLayoutForPlayerHand();
    }

    public void PointerDown(Vector2 point)
    {
        if (!IsInHand)
            return;
        CardGameAudioManager.CardTap();
        isBeingRead = true;
        MoveToHandPosition(0.08f);
    }

    public void PointerUp(Vector2 point)
    {
        if (isBeingRead && IsInHand)
            Board.CardClicked(View.card);
        isBeingRead = false;
        MoveToHandPosition(0.1f);
    }

    public bool DragBegin(Vector2 point)
    {
        if (!IsInHand || !Board.MayDrag(View.card))
            return false;
        (isDragged, isBeingRead) = (true, false);
        View.ShowRule(false);
        View.fader.blocksPointer = false;   // so that the lane below receives the drop
        Tween.StopAll(View.widget);
        View.widget.ScaleTo(CardUi.CardScaleWhenDragged, 0.1f);
        View.widget.screenPosition = point;
        return true;
    }

    public void DragMove(Vector2 point, Vector2 step)
    {
        View.widget.screenPosition = point;
        speed += step.X;
    }

    protected override void OnFrame()
    {
        if (IsInHand)
            View.widget.tooltipText = isBeingRead || Board.IsShowingCard ? "" : View.descriptionText.text;
        if (isDragged)
            Tilt();
    }

    /// <summary>Tilts the card according to its movement.</summary>
    void Tilt()
    {
        float tilt = Math.Clamp(-speed * TiltPerUnit, -MaxTilt, MaxTilt);
        View.widget.turn += (tilt - View.widget.turn) * Math.Min(1, GameTime.delta * 12);
        speed *= 0.8f;
    }

    /// <summary>Returns the card to the hand unless a lane has accepted it.</summary>
    public void DragEnd(Vector2 point)
    {
        (isDragged, isHovered) = (false, false);
        View.fader.blocksPointer = true;
        if (IsInHand)
            Board.ExplainRefusal(View.card, point);
        MoveToHandPosition(0.2f);
    }

    /// <summary>A card that has just been drawn covers the middle lanes for a moment, but cards can be played there all the same.</summary>
    public void Drop(GameObject dragged, Vector2 point)
    {
        if (dragged.Get<CardUi>() is { } view)
            Board.DropOnLaneAt(point, view);
    }
}

/// <summary>A lane of the board. The player's cards are dropped here.</summary>
public sealed class CardPlaceDropZone : Component, IDropTarget, IHoverable
{
    /// <summary>0 to 4.</summary>
    public int placeIndex;
    public bool isPlayers;

    public Vector2 place => Get<Widget>()!.position;

    public void Drop(GameObject dragged, Vector2 point)
    {
        if (isPlayers && dragged.Get<CardUi>() is { } view)
            MatchUi.instance!.Drop(view, this);
    }

    /// <summary>Lit while a card is dragged over it, and while its own card is away to attack.</summary>
    public void SetHighlighted(bool isLit) => Get<Plate>()!.skin = isLit ? "open lane" : "lane";

    public void PointerEnter() => SetHighlighted(isPlayers && MatchUi.instance!.IsDragging);
    public void PointerExit() => SetHighlighted(false);
}
