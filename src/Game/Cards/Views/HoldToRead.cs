namespace CardGame;

/// <summary>Opens the card's page while the card is held. Such a press doesn't count as a tap.</summary>
public sealed class HoldToRead : Component, IPressable
{
    const float HoldSeconds = 0.15f;

    [NotSerialized] public Card card;
    [NotSerialized] public bool isOn;

    /// <summary>True if the last press opened the page.</summary>
    public bool wasRead { get; private set; }

    public void PointerDown(Vector2 point)
    {
        wasRead = false;
        if (isOn)
            CallLater(Open, HoldSeconds);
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

    protected override void OnRemoved() => Release();
}
