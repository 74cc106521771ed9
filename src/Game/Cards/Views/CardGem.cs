namespace CardGame;

/// <summary>A number on a gem, such as a card's power or health.</summary>
public sealed class CardGem : Component
{
    static readonly Colour raisedColour = Colour.Parse("B8F2A0"), loweredColour = Colour.Parse("FFC090"), normalColour = Colour.Parse("FFF4E0");

    public Text number;

    public void Show(int value) => (number.text, number.tint) = ($"{value}", normalColour);

    /// <summary>Shows the number in another colour if it differs from the usual value.</summary>
    public void Show(int value, int normalValue)
    {
        Show(value);
        number.tint = value > normalValue ? raisedColour : value < normalValue ? loweredColour : normalColour;
    }

    /// <summary>Grows for a moment to draw attention to a change.</summary>
    public void Pulse()
    {
        Widget widget = number.Get<Widget>()!;
        Tween.StopAll(widget);
        widget.ScaleTo(1.4f, 0.3f).Then(() => widget.ScaleTo(1, 0.3f).After(0.2f));
    }
}
