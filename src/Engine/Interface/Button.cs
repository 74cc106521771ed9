namespace Engine;

/// <summary>A widget to click, with the pointer or with its key: buttons, tabs, list rows.</summary>
public sealed class Button : Component, IPressable, IHoverable
{
    const float SignSize = 42, HoverSeconds = 0.08f, FirstRepeatAfter = 0.4f, RepeatEvery = 0.12f;

    bool hasRepeated;
    double clickedAt = double.MinValue;
    Coroutine? repeating;

    /// <summary>The method that a click calls.</summary>
    public Action? click;

    /// <summary>Raised when the pointer or key goes down on it, and when it is released.</summary>
    public event Action? Pressed, Released;

    /// <summary>Keys that click it, separated by spaces: "W" or "Escape".</summary>
    [KeyNames] public string key = "";

    /// <summary>Repeats the click while it is held.</summary>
    public bool repeats;

    /// <summary>
    /// A double click counts once, even in a list whose next row takes the place of the clicked one. For buttons that spend something, can't be undone,
    /// or have another meaning after the first click.
    /// </summary>
    public bool isCostly;

    /// <summary>The default button of a screen. It is highlighted, and Enter clicks it unless it has a key of its own.</summary>
    public bool isBright;

    /// <summary>True for the open tab or the selected row.</summary>
    public bool isChosen;

    /// <summary>If false, the button is greyed out and can't be clicked.</summary>
    public bool isPressable
    {
        get;
        set { if (field != value) { field = value; Runtime.Current.Interface.Changed(DirtyLevel.Order); } }
    } = true;

    /// <summary>True if no other widget covers it.</summary>
    public bool isReachable => Runtime.Current.Interface.Keys.IsFree(Get<Widget>()!);

    /// <summary>Strength of the hover highlight, from 0 to 1.</summary>
    public float hover { get; private set; }
    public bool isDown { get; private set; }

    [SerializedName("text"), TextTerm]
    public string? term { get => Label.term; set => Label.term = value; }

    [NotSerialized]
    public string text { get => Label.text; set => Label.text = value; }

    /// <summary>Icon on the button, such as "Signs/menu".</summary>
    [PictureName]
    public string sign { get => Sign.sprite; set => Sign.sprite = value; }

    /// <summary>Text style of the label.</summary>
    [TextStyleName]
    public string style { get => Label.style; set => Label.style = value; }

    /// <summary>Letter height of the label; 0 uses that of the style.</summary>
    public float fontSize { get => Label.fontSize; set => Label.fontSize = value; }

    /// <summary>The text on the button. It is created on first access.</summary>
    public Text Label
    {
        get
        {
            if (gameObject.Child("label")?.Get<Text>() is { } label)
                return label;
            label = gameObject.AddPart("label", new() { size = Vector2.Zero, fit = Fit.Width, grows = true },
                new Text { style = "button", align = TextAlign.Center, middle = true, singleLine = true });
            PlaceSign();
            return label;
        }
    }

    public Picture Sign
    {
        get
        {
            if (gameObject.Child("sign")?.Get<Picture>() is { } sign)
                return sign;
            sign = gameObject.AddPart("sign", new(), new Picture());
            PlaceSign();
            return sign;
        }
    }

    /// <summary>Places the icon before the label, or in the middle if there is no label.</summary>
    void PlaceSign()
    {
        if (gameObject.Child("sign")?.Get<Widget>() is not { } sign)
            return;
        bool isAlone = sign.ignoresLayout = gameObject.Child("label") == null;
        sign.anchorMin = new(isAlone ? 0.2f : 0.5f);
        sign.anchorMax = new(isAlone ? 0.8f : 0.5f);
        sign.size = new(isAlone ? 0 : SignSize);
        sign.gameObject.siblingIndex = 0;
    }

    public bool HasKey(string pressedKey) => key != "" && key.Split(' ').Contains(pressedKey);

    // ---- Pointer events ----

    public void PointerEnter() => AnimateHover(1);
    public void PointerExit() => AnimateHover(0);

    void AnimateHover(float target) => Tween.Value(this, () => hover, value => hover = value, target, HoverSeconds).Unscaled();

    public void PointerDown(Vector2 point)
    {
        if (!isPressable)
            return;
        (isDown, hasRepeated) = (true, false);
        Pressed?.Invoke();
        repeating?.Stop();
        if (repeats)
            repeating = StartCoroutine(ClickWhileHeld());
    }

    public void PointerUp(Vector2 point) => EndPress();

    void EndPress()
    {
        if (!isDown)
            return;
        isDown = false;
        Released?.Invoke();
    }

    public void PointerClick(Vector2 point)
    {
        if (isPressable && !hasRepeated)
            Click();
    }

    void Click()
    {
        if (isCostly && GameTime.unscaledNow - clickedAt < Pointer.DoubleClickSeconds)
            return;
        clickedAt = GameTime.unscaledNow;
        gameObject.parent?.Get<RadioGroup>()?.Choose(this);
        click?.Invoke();
    }

    IEnumerator<Wait?> ClickWhileHeld()
    {
        yield return Wait.UnscaledSeconds(FirstRepeatAfter);
        while (isDown && isPressable)
        {
            hasRepeated = true;
            Click();
            yield return Wait.UnscaledSeconds(RepeatEvery);
        }
    }

    protected internal override void OnDisabled()
    {
        Tween.StopAll(this);
        hover = 0;
        EndPress();
    }
}

/// <summary>Keeps exactly one of its direct child buttons chosen: the last one that was clicked. For tabs and lists.</summary>
public sealed class RadioGroup : Component
{
    public void Choose(Button chosen)
    {
        if (chosen.isChosen)
            return;
        foreach (GameObject child in gameObject.Children)
            if (child.Get<Button>() is { } button)
                button.isChosen = button == chosen;
    }
}
