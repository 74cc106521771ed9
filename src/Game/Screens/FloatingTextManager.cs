namespace Pell2;

/// <summary>Shows one short message at a time below the centre of the screen, such as a refusal or a hint.</summary>
public class FloatingTextManager : Component
{
    const float StartY = -100, EndY = -133, DefaultSeconds = 1.5f;

    public static FloatingTextManager? instance;

    public GameObject floatingTextGo;
    public Text floatingText;
    public float animTime = 0.4f;

    Widget widget;
    Fader fader;
    double showedAt;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        (widget, fader) = (floatingTextGo.Get<Widget>()!, floatingTextGo.Get<Fader>()!);
        floatingTextGo.SetActive(false);
        Pointer.Pressed += OnPointerPressed;
    }

    protected override void OnRemoved() => Pointer.Pressed -= OnPointerPressed;

    /// <summary>Shows the text of a term, such as "UI/The door is locked.".</summary>
    public static void Say(string term, float seconds = DefaultSeconds) => SayText(Texts.Get(term), seconds);
    public static void SayText(string text, float seconds = DefaultSeconds) => instance?.ShowText(text, seconds);

    /// <summary>Adds a line to the message that was shown in the same frame, if there is one.</summary>
    public static void SayBelow(string term, float seconds) =>
        SayText(instance is { } manager && manager.showedAt == GameTime.unscaledNow ? $"{manager.floatingText.text}\n{Texts.Get(term)}"
            : Texts.Get(term), seconds);

    public static void HideText() => instance?.Hide();

    public void ShowText(string text, float delayTime)
    {
        showedAt = GameTime.unscaledNow;
        StopMoving();
        floatingText.text = text;
        widget.position = widget.position with { Y = StartY };
        fader.alpha = 0;
        floatingTextGo.SetActive(true);
        fader.FadeTo(1, animTime).Unscaled();
        widget.MoveTo(widget.position with { Y = EndY }, animTime).Unscaled()
            .Then(() => fader.Vanish(animTime, after: delayTime));
    }

    public void Hide()
    {
        StopMoving();
        floatingTextGo.SetActive(false);
    }

    /// <summary>A press on the message closes it, except the press that opened it. The press also reaches what lies behind.</summary>
    void OnPointerPressed(Vector2 point)
    {
        if (floatingTextGo.isActive && GameTime.unscaledNow > showedAt + 0.2 && widget.Contains(point))
            Hide();
    }

    void StopMoving()
    {
        Tween.StopAll(widget);
        Tween.StopAll(fader);
    }
}
