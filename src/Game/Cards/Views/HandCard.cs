namespace CardGame;

/// <summary>
/// Behaviour of a card in the player's hand: it grows when the pointer is over it, can be read while pressed, and follows the pointer while dragged,
/// until it is dropped on a lane.
/// </summary>
public sealed class HandCard : Component, IPressable, IDraggable, IHoverable
{
    const float LeanAUnit = 0.9f, MostLean = 14;

    /// <summary>Grows only upwards; otherwise the card would move away from a pointer at its lower edge.</summary>
    const float ScaleWhenNear = 1.1f, RiseWhenNear = 10;

    Vector2 position;
    float turn, speed;
    int orderInHand;
    bool isNear, isRead, tooDear;

    public bool isDragged { get; private set; }

    /// <summary>True if the card costs more mana than is left. It is dimmed then, except while it is read.</summary>
    public bool isUnaffordable
    {
        set
        {
            tooDear = value;
            View.dimGo.SetActive(tooDear && !isRead);
        }
    }

    CardUi View => Get<CardUi>()!;
    static MatchUi Table => MatchUi.instance!;
    bool IsInHand => Table.Exists() && Table.Holds(View);

    public void LieAt(Vector2 newPlace, float newTurn, int newOrder)
    {
        (position, turn, orderInHand) = (newPlace, newTurn, newOrder);
        GoToPlace(0.2f);
    }

    void GoToPlace(float seconds)
    {
        if (isDragged || !IsInHand)
            return;
        isUnaffordable = tooDear;
        View.ShowRule(isRead);
        View.widget.drawOrder = isRead || isNear ? MatchUi.OrderInFront : orderInHand;
        if (isRead)
            View.FlyTo(position with { Y = MatchUi.HeightToRead }, 0, CardUi.CardScaleForInfo, seconds);
        else if (isNear)
            View.FlyTo(position + new Vector2(0, RiseWhenNear), 0, CardUi.CardScaleForHand * ScaleWhenNear, seconds);
        else
            View.FlyTo(position, turn, CardUi.CardScaleForHand, seconds);
    }

    public void PointerEnter()
    {
        isNear = true;
        GoToPlace(0.1f);
    }

    public void PointerExit()
    {
        isNear = false;
        GoToPlace(0.1f);
    }

    public void PointerDown(Vector2 point)
    {
        if (!IsInHand)
            return;
        CardGameAudioManager.CardTap();
        isRead = true;
        GoToPlace(0.08f);
    }

    public void PointerUp(Vector2 point)
    {
        if (isRead && IsInHand)
            Table.CardClicked(View.card);
        isRead = false;
        GoToPlace(0.1f);
    }

    public bool DragBegin(Vector2 point)
    {
        if (!IsInHand || !Table.MayDrag(View.card))
            return false;
        (isDragged, isRead) = (true, false);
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

    /// <summary>Tilts the card according to its movement.</summary>
    protected override void OnFrame()
    {
        if (!isDragged)
            return;
        float lean = Math.Clamp(-speed * LeanAUnit, -MostLean, MostLean);
        View.widget.turn += (lean - View.widget.turn) * Math.Min(1, GameTime.delta * 12);
        speed *= 0.8f;
    }

    /// <summary>Returns the card to the hand unless a lane has accepted it.</summary>
    public void DragEnd(Vector2 point)
    {
        (isDragged, isNear) = (false, false);
        View.fader.blocksPointer = true;
        GoToPlace(0.2f);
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
    public void Light(bool isLit) => Get<Plate>()!.skin = isLit ? "open lane" : "lane";

    public void PointerEnter() => Light(isPlayers && MatchUi.instance!.IsDragging);
    public void PointerExit() => Light(false);
}
