namespace Engine;

/// <summary>The mouse, or the first finger on a touch screen.</summary>
public static class Pointer
{
    static PointerInput Input => Runtime.Current.Interface.Pointer;

    public static Vector2 position => Input.position;
    public static bool isPressed => Input.isPressed;

    /// <summary>
    /// True if the pointer is over a widget that blocks it. For objects of the world, a widget that was there when the press
    /// or the double click began counts, even if it is closed by now.
    /// </summary>
    public static bool IsOverInterface => Input.IsOverInterface;

    /// <summary>The nearest object of the 3D world under the pointer, even behind a panel.</summary>
    public static GameObject? ObjectBelow => ObjectAt(position);
    public static GameObject? ObjectAt(Vector2 point) => PointerInput.ObjectAt(point);

    /// <summary>Pixels that a press must move before it counts as a drag.</summary>
    public static float dragThreshold = 6;

    /// <summary>Two clicks within this time are a double click.</summary>
    public const float DoubleClickSeconds = 0.4f;

    /// <summary>Raised for each press with its screen point, before objects and widgets get it.</summary>
    public static event Action<Vector2>? Pressed;

    /// <summary>Raised after a swipe, fast or slow, with its movement (in the units of <see cref="pan"/>) and whether it began over the interface.</summary>
    public static event Action<Vector2, bool>? Swiped;

    /// <summary>Movement in this frame while the button is down or a finger touches the screen. A unit is 1/1080 of the screen height.</summary>
    public static Vector2 pan => Input.pan;

    internal static void RaisePressed(Vector2 point) => ErrorGuard.Run("Pointer.Pressed", () => Pressed?.Invoke(point));
    internal static void RaiseSwiped(Vector2 direction, bool startedOverInterface) =>
        ErrorGuard.Run("Pointer.Swiped", () => Swiped?.Invoke(direction, startedOverInterface));
}

/// <summary>Sends pointer input to its targets. A press or release finds all targets first, then calls objects in the world, then widgets.</summary>
sealed class PointerInput(InterfaceLayer layer)
{
    const float SwipeLength = 60;

    readonly List<InputEvent> waiting = [], processing = [];

    public Vector2 position;
    public bool isPressed;
    public Vector2 pan;

    Component? dragged;
    GameObject? pressed, hovered, pressedObject;
    bool hasTriedDrag, isOnWidget, wasOnWidget, isNotifyingWorld;
    Vector2 pressPoint;
    double pressTime;

    /// <summary>The target of the last press, and its parent at that time.</summary>
    GameObject? lastPressed, lastParent;

    /// <summary>True if the last press was the second one of a double click.</summary>
    bool isDoubleClick;

    /// <summary>True if the last press quickly followed another one at the same place, but hit a widget that wasn't there before. It doesn't click it.</summary>
    bool isStray;
    int hoverVersion = -1;

    /// <summary>The widget under the pointer.</summary>
    public Widget? WidgetBelow { get; private set; }

    /// <summary>Unscaled time at which the pointer reached <see cref="WidgetBelow"/>. A press changes it, to close or open the tooltip.</summary>
    public double RestsSince { get; private set; }

    public bool IsOverInterface => isNotifyingWorld && (isOnWidget || wasOnWidget) || layer.HitAt(position) != null;

    public void Send(InputEvent input)
    {
        lock (waiting)
            waiting.Add(input);
    }

    public void Process(KeyInput keys)
    {
        pan = Vector2.Zero;
        lock (waiting)
        {
            processing.AddRange(waiting);
            waiting.Clear();
        }
        foreach (InputEvent input in processing)
            ErrorGuard.RunOrLogOnce(this, (input, keys), static (pointer, args) => pointer.Process(args.input, args.keys));
        processing.Clear();
        if (hoverVersion != layer.Version)
            Hover();
    }

    void Process(InputEvent input, KeyInput keys)
    {
        switch (input.kind)
        {
            case InputKind.Move: MoveTo(input.point); break;
            case InputKind.Press: MoveTo(input.point); Press(); break;
            case InputKind.Release: MoveTo(input.point); Release(); break;
            case InputKind.Scroll: Scroll(input.amount); break;
            default: keys.Process(input); break;
        }
    }

    /// <summary>Makes the length of a swipe independent of the resolution.</summary>
    static float PixelsPerUnit => Math.Max(0.1f, Screen.size.Y / 1080);

    /// <summary>The object that gets such events at this point: the topmost widget, or its nearest parent that handles them.</summary>
    GameObject? Target<T>(Vector2 point) where T : class => HandlerOf<T>(layer.HitAt(point)?.gameObject);

    public static GameObject? HandlerOf<T>(GameObject? item) where T : class
    {
        GameObject? handler = null;
        for (; item != null; item = item.parent)
            if (item.Get<Fader>() is { isVanishing: true })
                return null;
            else if (handler == null && item.Get<T>() != null)
                handler = item;
        return handler;
    }

    /// <summary>Calls all components of an object that handle such events.</summary>
    public static void Notify<T>(GameObject? target, Action<T> call) where T : class
    {
        if (target.Exists() && target.isActive)
            foreach (Component component in target.Components.ToArray())
                if (component is T handler && component.Exists())
                    ErrorGuard.Run(component, () => call(handler));
    }

    static void Call(Component? target, Action<Component> call)
    {
        if (target.Exists() && target.gameObject.isActive)
            ErrorGuard.Run(target, () => call(target));
    }

    void MoveTo(Vector2 point)
    {
        Vector2 step = point - position, dragStep = step;
        if (step == Vector2.Zero)
            return;
        position = point;
        layer.Keys.PointerMoved();
        if (isPressed && !hasTriedDrag && Vector2.Distance(point, pressPoint) > Pointer.dragThreshold)
        {
            TryDrag();   // before the widget under the pointer hears of it, because a fast movement can begin the drag and reach its target at once
            dragStep = point - pressPoint;   // or the dragged list would stay some pixels behind
        }
        Hover();
        if (!isPressed)
            return;

        pan += step / PixelsPerUnit;
        if (dragged != null)
            Call(dragged, target => ((IDraggable)target).DragMove(point, dragStep));
    }

    /// <summary>
    /// Asks draggable components from the pressed widget upwards until one accepts, such as a scroll area around a button. A press in the level drags no
    /// widget of a panel that a key has opened since.
    /// </summary>
    void TryDrag()
    {
        hasTriedDrag = true;
        if (!isOnWidget || Target<IDraggable>(pressPoint) == null)
            return;
        for (GameObject? current = layer.HitAt(pressPoint)?.gameObject; current != null && dragged == null; current = current.parent)
            foreach (Component component in current.Components.ToArray())
                if (component is IDraggable draggable && dragged == null)
                    Call(component, _ => dragged = draggable.DragBegin(pressPoint) ? component : null);
        if (dragged == null || dragged.gameObject == pressed)
            return;
        // The list below the pressed widget is dragged instead.
        Notify<IPressable>(pressed, target => target.PointerUp(position));
        pressed = null;
    }

    void Press()
    {
        bool isRepeated = Runtime.Current.Time.unscaledNow - pressTime < Pointer.DoubleClickSeconds
            && Vector2.Distance(position, pressPoint) <= Pointer.dragThreshold;
        isDoubleClick = isRepeated && !isDoubleClick;
        (isPressed, pressPoint, pressTime, hasTriedDrag, dragged) = (true, position, Runtime.Current.Time.unscaledNow, false, null);
        wasOnWidget = isRepeated && isOnWidget;   // the first click may have closed a panel
        isOnWidget = layer.HitAt(position) != null;
        pressed = Target<IPressable>(position);
        // Quick clicks on a list all count, even if each of them removes a row or rebuilds the list.
        bool isReplacement = lastPressed is { isRemoved: true } && pressed?.parent == lastParent;
        isStray = isRepeated && pressed != lastPressed && !isReplacement;
        if (pressed != null || !isRepeated)   // a panel that fades out has no target
            (lastPressed, lastParent) = (pressed, pressed?.parent);
        bool isLocked = pressed?.Get<Button>() is { isPressable: false };
        // A press closes the tooltip, but on a disabled button it opens it at once.
        RestsSince = isLocked ? double.NegativeInfinity : double.PositiveInfinity;
        pressedObject = ObjectAt(position);
        isNotifyingWorld = true;
        Pointer.RaisePressed(position);
        CallWorld(pressedObject, component => component.OnWorldPress());
        isNotifyingWorld = false;
        layer.Keys.SetFocus(Target<InputField>(position)?.Get<InputField>());
        Notify<IPressable>(pressed, target => target.PointerDown(position));
    }

    void Release()
    {
        if (!isPressed)
            return;
        isPressed = false;
        (GameObject? target, Component? drag) = (pressed, dragged);
        (pressed, dragged) = (null, null);
        bool isClick = drag == null && target != null && Target<IPressable>(position) == target
            && !isStray && !(isDoubleClick && target.Get<Button>() is { isCostly: true });
        GameObject? dropTarget = drag == null ? null : Target<IDropTarget>(position);
        GameObject? worldObject = ObjectAt(position);

        bool isSwipe = Vector2.Distance(position, pressPoint) > SwipeLength * PixelsPerUnit;
        isNotifyingWorld = true;
        CallWorld(pressedObject, component => component.OnWorldRelease());
        if (worldObject != null && worldObject == pressedObject && drag == null && !isSwipe)
            CallWorld(worldObject, component => component.OnWorldTap());
        isNotifyingWorld = false;

        Notify<IPressable>(target, handler => handler.PointerUp(position));
        if (isClick)
            Notify<IPressable>(target, handler => handler.PointerClick(position));
        if (drag.Exists())
            Notify<IDropTarget>(dropTarget, handler => handler.Drop(drag.gameObject, position));
        Call(drag, component => ((IDraggable)component).DragEnd(position));

        if (isSwipe && drag == null)   // a panel may have opened since the press
            Pointer.RaiseSwiped((position - pressPoint) / PixelsPerUnit, isOnWidget || layer.HitAt(pressPoint) != null);
    }

    /// <summary>The nearest object of the 3D world under a screen point, even behind a panel.</summary>
    public static GameObject? ObjectAt(Vector2 point)
    {
        const float MaxDistance = 60;
        if (Camera.Main is not { } camera)
            return null;
        var (from, direction) = camera.ScreenToRay(point);
        return Runtime.Current.Space.Raycast(from, direction, MaxDistance, out Hit hit, Layers.AllForPointer) ? hit.gameObject : null;
    }

    /// <summary>Calls the object or its nearest parent that reacts to the pointer: a tap on a door's handle is a tap on the door.</summary>
    static void CallWorld(GameObject? worldObject, Action<Component> call)
    {
        while (worldObject.Exists() && !worldObject.Components.Any(component => component.reactsToPointer))
            worldObject = worldObject.parent;
        if (!worldObject.Exists() || !worldObject.isActive)
            return;
        foreach (Component component in worldObject.Components.ToArray())
            if (component.isEnabled)
                ErrorGuard.Run(component, () => call(component));
    }

    void Scroll(float notches) => Notify<IScrollable>(Target<IScrollable>(position), target => target.Scroll(notches));

    void Hover()
    {
        Widget? widget = layer.HitAt(position);
        hoverVersion = layer.Version;
        if (widget != WidgetBelow)
            (WidgetBelow, RestsSince) = (widget, Runtime.Current.Time.unscaledNow);
        GameObject? next = HandlerOf<IHoverable>(widget?.gameObject);
        if (next == hovered)
            return;
        GameObject? previous = hovered;
        hovered = next;
        Notify<IHoverable>(previous, target => target.PointerExit());
        Notify<IHoverable>(next, target => target.PointerEnter());
    }

    /// <summary>Objects that are removed or hidden while pressed get no more events for that press, even if they are shown again.</summary>
    public void Forget(Predicate<GameObject> isGone)
    {
        if (pressed != null && isGone(pressed))
            pressed = null;
        if (hovered != null && isGone(hovered))
            hovered = null;
        if (dragged != null && isGone(dragged.gameObject))
            dragged = null;
        if (pressedObject != null && isGone(pressedObject))
            pressedObject = null;
    }
}
