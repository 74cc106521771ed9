namespace CardGame;

/// <summary>Opens the card's page while the card is held. Such a press doesn't count as a tap.</summary>
public sealed class HoldToRead : Component, IPressable
{
    [NotSerialized] public Card card;
    [NotSerialized] public bool isOn;
    [NotSerialized] public float holdSeconds = 0.15f;

    /// <summary>True if the last press opened the page.</summary>
    public bool wasRead { get; private set; }

    Vector2 pressPoint;

    public void PointerDown(Vector2 point)
    {
        (wasRead, pressPoint) = (false, point);
        if (isOn)
            CallLater(Open, holdSeconds);
    }

    void Open()
    {
        if (gameObject.GetInParents<ScrollArea>() != null && Vector2.Distance(Pointer.position, pressPoint) > Pointer.dragThreshold)
            return;   // the player is scrolling the deck
        wasRead = true;
        CardInfoUi.instance!.Show(this);
    }

    public void PointerUp(Vector2 point) => Release();

    public void Release()
    {
        CancelCalls(nameof(Open));
        CardInfoUi.instance?.Hide(this);
    }

    /// <summary>Hidden objects receive no pointer events, so the release would be missed.</summary>
    protected override void OnDisabled() => Release();
}
