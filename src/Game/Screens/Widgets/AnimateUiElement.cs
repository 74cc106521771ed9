namespace Pell2;

/// <summary>Animates a widget whenever it is shown: slides it in or scales it up. Also works while the game is paused.</summary>
public class AnimateUiElement : Component
{
    public enum AnimType { SWIPE_FROM_LEFT, SWIPE_FROM_BOTTOM, SCALE_UP }

    public AnimType animType;
    public bool isFade;
    public float animTime = 0.5f, delay;

    /// <summary>
    /// Start position relative to the final one, in units to the right or up. Negative values slide the widget in from the left or from below. For
    /// SCALE_UP, how much smaller the widget is at the start.
    /// </summary>
    public float moveAmount = 100;
    public Ease ease = Ease.QuadInOut;

    protected override void OnEnabled()
    {
        Widget widget = Get<Widget>()!;
        Vector2 position = widget.position, scale = widget.scale;
        switch (animType)
        {
            case AnimType.SWIPE_FROM_LEFT:
                widget.position += new Vector2(moveAmount, 0);
                Start(widget.MoveTo(position, animTime));
                break;
            case AnimType.SWIPE_FROM_BOTTOM:
                widget.position += new Vector2(0, moveAmount);
                Start(widget.MoveTo(position, animTime));
                break;
            case AnimType.SCALE_UP:
                widget.scale -= new Vector2(moveAmount);
                Start(widget.ScaleTo(scale.X, animTime));
                break;
        }
        if (isFade)
            Start((Get<Fader>() ?? gameObject.Add(new Fader())).Appear(animTime));
    }

    void Start(Tween tween) => tween.With(ease).After(delay).Unscaled();

    /// <summary>Ends the animation, so that the widget is in its place the next time.</summary>
    protected override void OnDisabled() => Tween.CompleteAll(Get<Widget>()!);
}
