namespace CardGame;

/// <summary>A number on a stone of the card table.</summary>
public sealed class CardGem : Component
{
    static readonly Colour raised = Colour.Parse("B8F2A0"), lowered = Colour.Parse("FFC090"), usual = Colour.Parse("FFF4E0");

    public Text number;

    public void Show(int value) => (number.text, number.tint) = ($"{value}", usual);

    /// <summary>In another colour than usual when it has changed.</summary>
    public void Show(int value, int usually)
    {
        Show(value);
        number.tint = value > usually ? raised : value < usually ? lowered : usual;
    }

    /// <summary>Grows for a moment, so that nobody misses the change.</summary>
    public void Swell()
    {
        Widget widget = number.Get<Widget>()!;
        Tween.StopAll(widget);
        widget.ScaleTo(1.4f, 0.3f).Then(() => widget.ScaleTo(1, 0.3f).After(0.2f));
    }
}
