namespace Engine;

/// <summary>Tweens for widgets. To stop one, pass the fader, widget or graphic that it changes to <see cref="Tween.StopAll"/>.</summary>
public static class WidgetTweens
{
    const float InSeconds = 0.3f, OutSeconds = 0.2f;

    /// <summary>Activates its object and fades it in, also while the game is paused.</summary>
    public static Tween Appear(this Fader fader, float seconds = InSeconds)
    {
        Tween.StopAll(fader);
        fader.isVanishing = false;
        fader.alpha = 0;
        fader.gameObject.SetActive(true);
        return fader.FadeTo(1, seconds).Unscaled();
    }

    /// <summary>Fades it out, after a delay if there is one, and then deactivates its object. Also runs while the game is paused.</summary>
    public static Tween Vanish(this Fader fader, float seconds = OutSeconds, float after = 0)
    {
        Tween.StopAll(fader);
        fader.isVanishing = after == 0;
        return fader.FadeTo(0, seconds).After(after).Unscaled().Then(() => fader.gameObject.SetActive(false));
    }

    public static Tween FadeTo(this Fader fader, float alpha, float seconds) =>
        Tween.Value(fader, () => fader.alpha, value => fader.alpha = value, alpha, seconds);

    public static Tween MoveTo(this Widget widget, Vector2 position, float seconds) =>
        Tween.Value(widget, () => widget.position, value => widget.position = value, position, seconds);

    public static Tween MoveXTo(this Widget widget, float x, float seconds) =>
        Tween.Value(widget, () => widget.position.X, value => widget.position = widget.position with { X = value }, x, seconds);

    public static Tween MoveYTo(this Widget widget, float y, float seconds) =>
        Tween.Value(widget, () => widget.position.Y, value => widget.position = widget.position with { Y = value }, y, seconds);

    public static Tween MoveBy(this Widget widget, Vector2 offset, float seconds)
    {
        Vector2 from = default;
        return Tween.Start(widget, seconds, () => from = widget.position, progress => widget.position = from + offset * progress);
    }

    /// <summary>Moves its pivot to a screen point, in pixels.</summary>
    public static Tween MoveOnScreenTo(this Widget widget, Vector2 point, float seconds) =>
        Tween.Value(widget, () => widget.screenPosition, value => widget.screenPosition = value, point, seconds);

    public static Tween ScaleTo(this Widget widget, float scale, float seconds) =>
        Tween.Value(widget, () => widget.scale, value => widget.scale = value, new Vector2(scale), seconds);

    /// <summary>Rotates in the shorter direction.</summary>
    public static Tween TurnTo(this Widget widget, float degrees, float seconds)
    {
        float from = 0;
        return Tween.Start(widget, seconds, () => from = widget.turn,
            progress => widget.turn = progress == 1 ? degrees : from + Angles.Difference(from, degrees) * progress);
    }

    public static Tween TintTo(this Graphic graphic, Colour tint, float seconds) =>
        Tween.Value(graphic, () => graphic.tint, value => graphic.tint = value, tint, seconds);

    public static Tween FillTo(this Picture picture, float fill, float seconds) =>
        Tween.Value(picture, () => picture.fill, value => picture.fill = value, fill, seconds);
}
