namespace CardGame;

/// <summary>How a card behaves while it is in the player's hand. Pressed, it comes nearer to be read; dragged, it goes where the pointer goes, until it is dropped on a lane.</summary>
public sealed class HandCard : Component, IPressable, IDraggable
{
    const float LeanAUnit = 0.9f, MostLean = 14;

    float speed;

    public bool isDragged { get; private set; }

    CardUi View => Get<CardUi>()!;
    static MatchUi Table => MatchUi.instance!;

    public void PointerDown(Vector2 point)
    {
        if (!Table.Holds(View))
            return;
        CardGameAudioManager.CardTap();
        CardUi view = View;
        view.ShowRule(true);
        view.widget.drawOrder = MatchUi.OrderInFront;
        view.FlyTo(new(view.widget.position.X, MatchUi.HeightToRead), 0, CardUi.ScaleForInfo, 0.08f);
    }

    public void PointerUp(Vector2 point)
    {
        if (!isDragged && Table.Holds(View))
            Table.LayOutHand();
    }

    public bool DragBegin(Vector2 point)
    {
        if (!Table.Holds(View) || !Table.MayDrag(View.card))
            return false;
        isDragged = true;
        View.ShowRule(false);
        View.fader.blocksPointer = false;   // so that the lane below it gets the drop
        Tween.StopAll(View.widget);
        View.widget.ScaleTo(CardUi.ScaleWhenDragged, 0.1f);
        View.widget.screenPosition = point;
        return true;
    }

    public void DragMove(Vector2 point, Vector2 step)
    {
        View.widget.screenPosition = point;
        speed += step.X;
    }

    /// <summary>It leans towards where it is going.</summary>
    protected override void OnFrame()
    {
        if (!isDragged)
            return;
        float lean = Math.Clamp(-speed * LeanAUnit, -MostLean, MostLean);
        View.widget.turn += (lean - View.widget.turn) * Math.Min(1, GameTime.delta * 12);
        speed *= 0.8f;
    }

    /// <summary>If a lane has taken it, it isn't in the hand any more.</summary>
    public void DragEnd(Vector2 point)
    {
        isDragged = false;
        View.fader.blocksPointer = true;
        Table.LayOutHand();
    }
}

/// <summary>A lane of the table, on which the player's cards are dropped.</summary>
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

    /// <summary>Lit while a card hangs over it, and while its own card is away to strike.</summary>
    public void Light(bool isLit) => Get<Plate>()!.skin = isLit ? "open lane" : "lane";

    public void PointerEnter() => Light(isPlayers && MatchUi.instance!.IsDragging);
    public void PointerExit() => Light(false);
}
