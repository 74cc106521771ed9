namespace CardGame;

/// <summary>Opens the card's page while the card is held. Such a press doesn't count as a tap.</summary>
public sealed class HoldToRead : Component, IPressable
{
    [NotSerialized] public Card card;
    [NotSerialized] public bool isOn;
    [NotSerialized] public float holdSeconds = 0.15f;

    /// <summary>True if the last press opened the page.</summary>
    public bool wasRead { get; private set; }

    public void PointerDown(Vector2 point)
    {
        wasRead = false;
        if (isOn)
            CallLater(Open, holdSeconds);
    }

    void Open()
    {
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
