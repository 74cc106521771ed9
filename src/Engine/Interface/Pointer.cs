namespace Engine;

/// <summary>The mouse or the first finger.</summary>
public static class Pointer
{
    static PointerInput Input => Runtime.Current.Interface.Pointer;

    public static Vector2 position => Input.position;
    public static bool isPressed => Input.isPressed;

    /// <summary>Any widget that takes hits lies under it, a button or not.</summary>
    public static bool IsOverInterface => Runtime.Current.Interface.HitAt(Input.position) != null;

    /// <summary>Pixels that a press must move before it counts as a drag.</summary>
    public static float dragThreshold = 6;

    /// <summary>A quick sweep over the view: its way in units, and whether it began over the interface.</summary>
    public static event Action<Vector2, bool>? Swiped;

    /// <summary>Movement in this frame with the button or finger down, in units; zero otherwise.</summary>
    public static Vector2 pan => Input.pan;

    /// <summary>Above 1 spreads, below 1 pinches, exactly 1 is nothing; a notch of the wheel counts as 1.1 or 0.9.</summary>
    public static float pinch => Input.pinch;

    internal static void Swipe(Vector2 way, bool startedOverInterface) => Swiped?.Invoke(way, startedOverInterface);
}

/// <summary>Turns what the hand did into calls: first all targets are found, then the world is told, then the interface.</summary>
sealed class PointerInput(InterfaceLayer layer)
{
    const float SwipeLength = 60, SwipeSeconds = 0.5f;

    readonly List<InputEvent> events = [];

    public Vector2 position;
    public bool isPressed;
    public Vector2 pan;
    public float pinch = 1;

    Component? pressed, hovered, dragged;
    GameObject? pressedThing;
    bool dragWasTried, pressBeganOverInterface;
    Vector2 pressPoint;
    double pressTime;

    public void Send(InputEvent input)
    {
        lock (events)
            events.Add(input);
    }

    public void Process(KeyInput keys)
    {
        (pan, pinch) = (Vector2.Zero, 1);
        InputEvent[] now;
        lock (events)
        {
            now = events.ToArray();
            events.Clear();
        }
        foreach (InputEvent input in now)
            switch (input.kind)
            {
                case InputKind.Move: MoveTo(input.point); break;
                case InputKind.Press: MoveTo(input.point); Press(); break;
                case InputKind.Release: MoveTo(input.point); Release(); break;
                case InputKind.Scroll: Scroll(input.amount); break;
                default: keys.Process(input); break;
            }
        Hover();
    }

    static float PixelsAUnit => Math.Max(0.1f, Screen.size.Y / 1080);

    Component? Target<T>(Vector2 point) where T : class => layer.HitAt(point) is { } widget ? Handler<T>(widget.gameObject) : null;

    static Component? Handler<T>(GameObject item) where T : class
    {
        for (GameObject? at = item; at != null; at = at.parent)
            foreach (Component component in at.Components)
                if (component is T)
                    return component;
        return null;
    }

    void Call(Component? target, Action<Component> call)
    {
        if (target.Exists() && target.gameObject.isActive)
            Guard.Run(target, () => call(target));
    }

    void MoveTo(Vector2 point)
    {
        Vector2 step = point - position;
        position = point;
        Hover();
        if (!isPressed || step == Vector2.Zero)
            return;

        pan += step / PixelsAUnit;
        if (!dragWasTried && Vector2.Distance(point, pressPoint) > Pointer.dragThreshold)
            TryDrag();
        Call(dragged, target => ((IDraggable)target).DragMove(point, step));
    }

    void TryDrag()
    {
        dragWasTried = true;
        if (layer.HitAt(pressPoint) is not { } widget)
            return;
        for (GameObject? at = widget.gameObject; at != null && dragged == null; at = at.parent)
            foreach (Component component in at.Components)
                if (component is IDraggable draggable && dragged == null)
                    Call(component, _ => dragged = draggable.DragBegin(pressPoint) ? component : null);
    }

    void Press()
    {
        (isPressed, pressPoint, pressTime, dragWasTried, dragged) = (true, position, Runtime.Current.Time.unscaledNow, false, null);
        pressBeganOverInterface = layer.HitAt(position) != null;
        pressed = Target<IPressable>(position);
        pressedThing = ThingAt(position);
        layer.Keys.FocusByPointer(Target<InputField>(position) as InputField);
        CallWorld(pressedThing, component => component.OnWorldPress());
        Call(pressed, target => ((IPressable)target).PointerDown(position));
    }

    void Release()
    {
        if (!isPressed)
            return;
        isPressed = false;
        (Component? target, Component? drag) = (pressed, dragged);
        (pressed, dragged) = (null, null);
        bool isClick = drag == null && target != null && Target<IPressable>(position) == target;
        Component? dropTarget = drag == null ? null : Target<IDropTarget>(position);
        GameObject? thing = ThingAt(position);

        CallWorld(pressedThing, component => component.OnWorldRelease());
        bool isSwipe = Vector2.Distance(position, pressPoint) > SwipeLength * PixelsAUnit;
        if (thing != null && thing == pressedThing && drag == null && !isSwipe)
            CallWorld(thing, component => component.OnWorldTap());

        Call(target, component => ((IPressable)component).PointerUp(position));
        if (isClick)
            Call(target, component => ((IPressable)component).PointerClick(position));
        if (drag.Exists())
            Call(dropTarget, component => ((IDropTarget)component).Drop(drag.gameObject, position));
        Call(drag, component => ((IDraggable)component).DragEnd(position));

        if (isSwipe && drag == null && Runtime.Current.Time.unscaledNow - pressTime <= SwipeSeconds)
            Pointer.Swipe((position - pressPoint) / PixelsAUnit, pressBeganOverInterface);
    }

    /// <summary>The nearest thing in the world under a point, whether or not a panel lies over it.</summary>
    public static GameObject? ThingAt(Vector2 point)
    {
        const float Sight = 60;
        if (Camera.Main is not { } camera)
            return null;
        var (from, direction) = camera.ScreenToRay(point);
        return Runtime.Current.Space.Ray(from, direction, Sight, out Hit hit, Layers.AllForPointer) ? hit.gameObject : null;
    }

    /// <summary>The nearest object upwards that reacts: a door's handle counts as the door.</summary>
    static void CallWorld(GameObject? thing, Action<Component> call)
    {
        while (thing.Exists() && !thing.Components.Any(component => StepsOf.Kind(component.GetType()).World))
            thing = thing.parent;
        if (!thing.Exists() || !thing.isActive)
            return;
        foreach (Component component in thing.Components.ToArray())
            if (component.isEnabled)
                Guard.Run(component, () => call(component));
    }

    void Scroll(float notches)
    {
        pinch = notches > 0 ? 1.1f : 0.9f;
        Call(Target<IScrollable>(position), target => ((IScrollable)target).Scroll(notches));
    }

    void Hover()
    {
        Component? now = Target<IHoverable>(position);
        if (now == hovered)
            return;
        Component? before = hovered;
        hovered = now;
        Call(before, target => ((IHoverable)target).PointerExit());
        Call(now, target => ((IHoverable)target).PointerEnter());
    }

    public void Forget(HashSet<GameObject> gone)
    {
        if (pressed != null && gone.Contains(pressed.gameObject))
            pressed = null;
        if (hovered != null && gone.Contains(hovered.gameObject))
            hovered = null;
        if (dragged != null && gone.Contains(dragged.gameObject))
            dragged = null;
        if (pressedThing != null && gone.Contains(pressedThing))
            pressedThing = null;
    }
}
