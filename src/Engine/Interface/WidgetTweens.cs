namespace Engine;

/// <summary>Movements of widgets. Each moves one thing: stop them by that thing.</summary>
public static class WidgetTweens
{
    public static Tween FadeTo(this Fader fader, float alpha, float seconds) =>
        Tween.Value(fader, () => fader.alpha, value => fader.alpha = value, alpha, seconds);

    public static Tween MoveTo(this Widget widget, Vector2 position, float seconds) =>
        Tween.Value(widget, () => widget.position, value => widget.position = value, position, seconds);

    public static Tween MoveBy(this Widget widget, Vector2 way, float seconds)
    {
        Vector2 from = default;
        return Tween.Start(widget, seconds, () => from = widget.position, share => widget.position = from + way * share);
    }

    public static Tween ResizeTo(this Widget widget, Vector2 size, float seconds) =>
        Tween.Value(widget, () => widget.size, value => widget.size = value, size, seconds);

    public static Tween ScaleTo(this Widget widget, float scale, float seconds) =>
        Tween.Value(widget, () => widget.scale, value => widget.scale = value, new Vector2(scale), seconds);

    public static Tween TurnTo(this Widget widget, float degrees, float seconds) =>
        Tween.Value(widget, () => widget.turn, value => widget.turn = value, degrees, seconds);

    public static Tween TintTo(this Graphic graphic, Colour tint, float seconds) =>
        Tween.Value(graphic, () => graphic.tint, value => graphic.tint = value, tint, seconds);

    public static Tween FillTo(this Picture picture, float fill, float seconds) =>
        Tween.Value(picture, () => picture.fill, value => picture.fill = value, fill, seconds);
}
