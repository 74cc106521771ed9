namespace Engine;

/// <summary>Something to press, with the pointer or with its key.</summary>
public sealed class Button : Component, IPressable, IHoverable
{
    const float HoverSeconds = 0.08f;

    bool isOn = true, isLit;
    float glow;

    /// <summary>The method that a click calls.</summary>
    public Action? click;

    /// <summary>While it is held.</summary>
    public event Action? Pressed, Released;

    /// <summary>"W" or "Escape"; several with blanks between them.</summary>
    public string key = "";

    /// <summary>"ui/click" unless the button has a sound of its own; empty for silence.</summary>
    [SoundName]
    public string sound = "ui/click";

    /// <summary>Every button clicks, and only the game knows how that sounds.</summary>
    public static event Action<Button>? AnyClicked;

    /// <summary>Greyed out and dead when false.</summary>
    public bool isPressable { get => isOn; set => Set(ref isOn, value); }

    /// <summary>The one button of a layer that most players want next.</summary>
    public bool isBright { get => isLit; set => Set(ref isLit, value); }

    /// <summary>From 0 to 1 while the pointer comes.</summary>
    [FilledByCode]
    public float hover { get => glow; set => Set(ref glow, value); }
    public bool isDown { get; private set; }

    [WrittenAs("text"), TextTerm]
    public string? term { get => Label.term; set => Label.term = value; }

    [FilledByCode]
    public string text { get => Label.text; set => Label.text = value; }

    Text Label
    {
        get
        {
            if (gameObject.Child("label")?.Get<Text>() is { } label)
                return label;
            var item = new GameObject("label");
            item.Add(new Widget { anchor = Anchor.Fill });
            Text text = item.Add(new Text { style = "button", align = TextAlign.Center, middle = true, singleLine = true });
            item.SetParent(gameObject, keepWorldPlace: false);
            return text;
        }
    }

    public bool HasKey(string pressedKey) => key != "" && key.Split(' ').Contains(pressedKey);

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Runtime.Current.Interface.Changed();
    }

    public void PointerEnter() => Tween.Value(this, () => hover, value => hover = value, 1, HoverSeconds).Unscaled();
    public void PointerExit() => Tween.Value(this, () => hover, value => hover = value, 0, HoverSeconds).Unscaled();

    public void PointerDown(Vector2 point)
    {
        if (!isPressable)
            return;
        isDown = true;
        Runtime.Current.Interface.Changed();
        Pressed?.Invoke();
    }

    public void PointerUp(Vector2 point) => LetGo();

    void LetGo()
    {
        if (!isDown)
            return;
        isDown = false;
        Runtime.Current.Interface.Changed();
        Released?.Invoke();
    }

    public void PointerClick(Vector2 point)
    {
        if (!isPressable)
            return;
        AnyClicked?.Invoke(this);
        click?.Invoke();
    }

    protected internal override void OnDisabled()
    {
        hover = 0;
        LetGo();
    }
}
