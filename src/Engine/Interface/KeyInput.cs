namespace Engine;

/// <summary>
/// Keys click buttons, but only those that the pointer could click, too. Arrow keys and Tab move the
/// focus ring; Enter presses the focused widget. While a text field has the focus, letters are text.
/// </summary>
sealed class KeyInput(InterfaceLayer layer)
{
    readonly Dictionary<string, GameObject> held = [];

    string lastKey = "";
    double lastKeyTime;
    GameObject? lastPressed;

    /// <summary>True if the last key was pressed twice within the time of a double click.</summary>
    bool isRepeated;

    public Component? Focus { get; private set; }

    /// <summary>Gets letters even after a click on something else, as long as the pointer could reach it.</summary>
    public InputField? DefaultField { private get; set; }

    /// <summary>The focus ring appears with the first arrow or Tab key and disappears when the pointer moves.</summary>
    public bool ShowsRing { get; private set; }

    public Widget? FocusedWidget => ShowsRing && Focus.Exists() && Focus.gameObject.isActive ? Focus.Get<Widget>() : null;

    /// <summary>All keys that are held down.</summary>
    public HashSet<string> Down { get; } = [];

    public void PointerMoved() => ShowsRing = false;

    public void SetFocus(Component? target)
    {
        if (Focus == target)
            return;
        Component? previous = Focus;
        Focus = target;
        if (previous.Exists() && previous is InputField previousField)
            previousField.FocusChanged(false);
        (target as InputField)?.FocusChanged(true);
    }

    public void Process(InputEvent input)
    {
        if (!Focus.Exists() || !Focus.gameObject.isActive)
            SetFocus(null);

        if (input.kind == InputKind.KeyDown)
            Down.Add(input.key);
        else if (input.kind == InputKind.KeyUp)
            Down.Remove(input.key);

        switch (input.kind)
        {
            case InputKind.Letter:
                if (Focus is not InputField && input.key != " " && DefaultField.Exists() && DefaultField.gameObject.isActive
                    && IsFree(DefaultField.Get<Widget>()!))
                    SetFocus(DefaultField);
                (Focus as InputField)?.Type(input.key);
                break;
            case InputKind.KeyDown:
                KeyDown(input.key);
                break;
            case InputKind.KeyUp when held.Remove(input.key, out GameObject? pressed):
                PointerInput.Notify<IPressable>(pressed, target => target.PointerUp(Pointer.position));
                break;
        }
    }

    void KeyDown(string key)
    {
        double now = Runtime.Current.Time.unscaledNow;
        isRepeated = key == lastKey && now - lastKeyTime < Pointer.DoubleClickSeconds;
        (lastKey, lastKeyTime) = (key, now);
        if (Focus is IKeyTarget target && (ShowsRing || Focus is InputField) && target.TakesKey(key))
            return;
        if (Focus is InputField { isProposal: false } field && key is "Escape" or "Enter")
        {
            SetFocus(null);
            if (key == "Enter" && field.text != "")
                field.submit?.Invoke();
        }
        else if (ButtonOf(key) is { } button)
            Press(key, key == "Enter" && HasRingBeside(button) ? Focus! : button);
        else if (key == "Enter" && !Pointer.isPressed   // a button that sorts or moves items would exchange the one that is being dragged
            && (ShowsRing && Focus != null && IsFree(Focus.Get<Widget>()!) ? Focus : BrightButton) is { } chosen)
            Press(key, chosen);
        else if (key is "Left" or "Right" or "Up" or "Down" or "Tab" && !held.ContainsKey(key))   // it may be held from walking into a fight
            MoveRing(key);
    }

    void Press(string key, Component target)
    {
        // Pressed twice, a key to confirm doesn't click the button that its first press has shown. It may click the same button in another row of
        // a list, for example to claim one reward after another. Other keys may close one panel after another.
        GameObject item = target.gameObject;
        bool isSameInAnotherRow = item.source != "" && item.source == lastPressed?.source;
        bool isStray = key is "Enter" or "Space" && isRepeated && item != lastPressed && !isSameInAnotherRow;
        lastPressed = item;
        if (isStray)
            return;
        bool isHeld = held.GetValueOrDefault(key) == item;   // arrow keys repeat while they are held
        held[key] = item;
        Vector2 centre = target.Get<Widget>()!.screenCentre;
        if (!isHeld)
            PointerInput.Notify<IPressable>(item, pressable => pressable.PointerDown(centre));
        PointerInput.Notify<IPressable>(item, pressable => pressable.PointerClick(centre));
    }

    /// <summary>The topmost button with this key, so that a panel's close button wins over the menu below.</summary>
    Component? ButtonOf(string key) => Reachable(component => component is Button { isPressable: true } button && button.HasKey(key)).LastOrDefault();

    /// <summary>
    /// True if the focus ring is on a button in the same panel. Elsewhere it may be left from before, such as on a party frame when a dialog opens.
    /// Items and cards only show their details.
    /// </summary>
    bool HasRingBeside(Component button) => ShowsRing && Focus is Button or Toggle && !Pointer.isPressed && IsFree(Focus.Get<Widget>()!)
        && button.gameObject.GetInParents<Fader>() is { } panel && Focus.gameObject.GetInParents<Fader>() == panel;

    /// <summary>The default button for Enter. Buttons with a key of their own are left out, so that Enter never ends a turn.</summary>
    Component? BrightButton => Reachable(component => component is Button { isPressable: true, isBright: true, key: "" }).LastOrDefault();

    /// <summary>Pressable widgets that the pointer could reach; the topmost is the last.</summary>
    IEnumerable<Component> Reachable(Predicate<Component> condition)
    {
        foreach (VisibleWidget shown in layer.Shown.ToArray())
            foreach (Component component in shown.widget.gameObject.Components)
                if (component is IPressable && condition(component) && shown.isTouchable && IsFree(shown.widget))
                    yield return component;
    }

    /// <summary>True if the pointer could reach its centre, or its upper left corner if buttons of its own cover the centre.</summary>
    public bool IsFree(Widget widget) => IsFree(widget, new(0.5f)) || IsFree(widget, new(0.05f, 0.95f));
    bool IsFree(Widget widget, Vector2 relativePoint) =>
        PointerInput.HandlerOf<IPressable>(layer.HitAt(widget.ToScreen(relativePoint))?.gameObject) == widget.gameObject;

    // ---- Focus ring ----

    void MoveRing(string key)
    {
        List<Component> components = Reachable(component => component is not Button { isPressable: false } && CanShowRing(component)).ToList();
        components.InsertRange(0, LongTexts(components).ToArray());
        if (components.Count == 0)
            return;
        Component? current = ShowsRing && Focus != null && components.Contains(Focus) ? Focus : null;
        Component? next = current == null ? First(components)
            : key == "Tab" ? NextGroup(components, current)
            : Nearest(components, current.Get<Widget>()!.screenCentre, DirectionOf(key));
        ShowsRing = true;
        // Only visible widgets can get the focus, so a list first scrolls to its end before the focus leaves it.
        if (current?.gameObject.GetInParents<ScrollArea>() is { } list && next?.gameObject.GetInParents<ScrollArea>() != list && list.ScrollBy(key))
            return;
        if (next == null)
            return;
        SetFocus(next);
        if (next is ScrollArea text)
            text.ScrollBy(key);
        else
            next.gameObject.GetInParents<ScrollArea>()?.Show(next.Get<Widget>()!);
    }

    /// <summary>Scroll areas without buttons get the focus themselves, so that the arrow keys can scroll them.</summary>
    IEnumerable<Component> LongTexts(List<Component> buttons) =>
        from shown in layer.Shown
        where shown.isTouchable
        let area = shown.widget.Get<ScrollArea>()
        where area is { overflow: > 1 } && PointerInput.HandlerOf<IScrollable>(layer.HitAt(shown.widget.screenCentre)?.gameObject) == area.gameObject
            && !buttons.Exists(button => button.gameObject.GetInParents<ScrollArea>() == area)
        select area;

    /// <summary>False for the dark area around a panel, which can be clicked but gets no focus.</summary>
    static bool CanShowRing(Component component) => component.Get<Widget>()!.parts.graphics.Exists(graphic => graphic is not Shade);

    static Vector2 DirectionOf(string key) => key switch
    {
        "Left" => -Vector2.UnitX,
        "Right" => Vector2.UnitX,
        "Up" => Vector2.UnitY,
        _ => -Vector2.UnitY,
    };

    /// <summary>
    /// The first widget of the topmost panel. Parts of the HUD may be in front of the page that Escape closes, but don't belong to it unless they have
    /// been raised.
    /// </summary>
    Component First(List<Component> components)
    {
        GameObject? page = ButtonOf("Escape")?.gameObject.GetInParents<Fader>()?.gameObject;
        Component topmost = components.FindLast(component => page != null && (component.gameObject.IsBelow(page) || IsRaised(component))) ?? components[^1];
        Fader? panel = topmost.gameObject.GetInParents<Fader>();
        return components.Find(component => component.gameObject.GetInParents<Fader>() == panel)!;
    }

    /// <summary>True if a draw order puts it in front of other panels, such as the party frames while a skill needs a target.</summary>
    static bool IsRaised(Component component)
    {
        for (GameObject? item = component.gameObject; item != null; item = item.parent)
            if (item.Get<Widget>() is { drawOrder: > 0 })
                return true;
        return false;
    }

    static Component NextGroup(List<Component> components, Component from)
    {
        GameObject? group = from.gameObject.parent;
        int next = components.FindIndex(components.IndexOf(from), component => component.gameObject.parent != group);
        return next < 0 ? components[0] : components[next];
    }

    /// <summary>The nearest widget in this direction. Distance to the side counts more than distance ahead.</summary>
    static Component? Nearest(List<Component> components, Vector2 from, Vector2 direction) => components
        .Select(component => (component, step: TargetPoint(component, from) - from))
        .Where(candidate => Vector2.Dot(candidate.step, direction) > 1)
        .OrderBy(candidate => Vector2.Dot(candidate.step, direction) + 2.5f * Math.Abs(Vector2.Dot(candidate.step, new(direction.Y, direction.X))))
        .Select(candidate => candidate.component)
        .FirstOrDefault();

    /// <summary>The centre of a button, or the nearest point of a long text.</summary>
    static Vector2 TargetPoint(Component component, Vector2 from)
    {
        Widget widget = component.Get<Widget>()!;
        return component is ScrollArea ? Vector2.Clamp(from, widget.ToScreen(Vector2.Zero), widget.ToScreen(Vector2.One)) : widget.screenCentre;
    }
}

/// <summary>Receives the input of the window, play scripts and tests.</summary>
public static class Input
{
    /// <summary>All keys that the game can use.</summary>
    public static readonly string[] KeyNames =
    [
        "Escape", "Enter", "Space", "Tab", "Backspace", "Delete", "Left", "Right", "Up", "Down", "Home", "End",
        .. Enumerable.Range('A', 26).Select(letter => $"{(char)letter}"),
        .. Enumerable.Range(0, 10).Select(digit => $"{digit}"),
        .. Enumerable.Range(1, 12).Select(number => $"F{number}"),
    ];

    public static bool IsHeld(string key) => Runtime.Current.Interface.Keys.Down.Contains(key);

    public static void Send(InputEvent input) => Runtime.Current.Interface.Pointer.Send(input);
}
