namespace Engine;

/// <summary>One widget as it is to be drawn: with all the fading and clipping of what it lies in.</summary>
public readonly record struct ShownWidget(Widget widget, float alpha, int clip, bool isTouchable);

/// <summary>A part of the screen outside which nothing is drawn: the lower left and the upper right corner in pixels.</summary>
public readonly record struct ClipArea(Vector2 low, Vector2 high)
{
    public bool Contains(Vector2 point) => point.X >= low.X && point.Y >= low.Y && point.X <= high.X && point.Y <= high.Y;
}

/// <summary>The widgets of all screens. Layout and the list of what to draw are made again only when something changed.</summary>
public sealed class InterfaceLayer
{
    readonly List<Canvas> canvases = [];
    readonly List<(int order, ShownWidget shown)> collected = [];
    readonly List<ShownWidget> shown = [];
    readonly List<ClipArea> clips = [];
    bool isOutdated = true, isLayingOut;
    Vector2 screenSize;
    int treeVersion = -1;

    public InterfaceLayer()
    {
        Pointer = new(this);
        Keys = new(this);
    }

    internal PointerInput Pointer { get; }
    internal KeyInput Keys { get; }

    /// <summary>From the lowest to the topmost.</summary>
    public IReadOnlyList<ShownWidget> Shown { get { Layout(); return shown; } }
    public IReadOnlyList<ClipArea> Clips => clips;

    /// <summary>Grows whenever the picture of the interface changes.</summary>
    public int Version { get; private set; }

    internal void Changed() => isOutdated = true;

    internal void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        Changed();
    }

    internal void Remove(Canvas canvas)
    {
        canvases.Remove(canvas);
        Changed();
    }

    /// <summary>Brings all sizes and places up to date, at once.</summary>
    public void Layout()
    {
        int version = Runtime.Current.Tree.version;
        if (isLayingOut || !isOutdated && version == treeVersion && screenSize == Screen.size)
            return;

        isLayingOut = true;
        (isOutdated, treeVersion, screenSize) = (false, version, Screen.size);
        Version++;
        collected.Clear();
        clips.Clear();
        foreach (Canvas canvas in canvases.OrderBy(canvas => canvas.layer))
        {
            Layouter.Arrange(canvas);
            Collect(canvas.gameObject, 1, -1, true, canvas.layer * 100000);
        }
        shown.Clear();
        shown.AddRange(collected.OrderBy(entry => entry.order).Select(entry => entry.shown));
        isLayingOut = false;
    }

    void Collect(GameObject item, float alpha, int clip, bool isTouchable, int order)
    {
        if (item.Get<Fader>() is { } fader)
            (alpha, isTouchable) = (alpha * Math.Clamp(fader.alpha, 0, 1), isTouchable && fader.blocksPointer);
        if (item.Get<Widget>() is { } widget)
        {
            order += widget.drawOrder;
            collected.Add((order, new(widget, alpha, clip, isTouchable)));
            if (widget.clips)
                clip = AddClip(widget, clip);
        }
        foreach (GameObject child in item.Children)
            if (child.isActive)
                Collect(child, alpha, clip, isTouchable, order);
    }

    int AddClip(Widget widget, int outer)
    {
        Vector2 one = Vector2.Transform(-widget.pivot * widget.laidOutSize, widget.toScreen);
        Vector2 other = Vector2.Transform((Vector2.One - widget.pivot) * widget.laidOutSize, widget.toScreen);
        var area = new ClipArea(Vector2.Min(one, other), Vector2.Max(one, other));
        if (outer >= 0)
            area = new(Vector2.Max(area.low, clips[outer].low), Vector2.Min(area.high, clips[outer].high));
        clips.Add(area);
        return clips.Count - 1;
    }

    /// <summary>The topmost widget that stops the pointer at this point of the screen. Fading never decides it.</summary>
    public Widget? HitAt(Vector2 point)
    {
        Layout();
        for (int i = shown.Count - 1; i >= 0; i--)
        {
            var (widget, _, clip, isTouchable) = shown[i];
            if (isTouchable && TakesHits(widget) && widget.Contains(point) && (clip < 0 || clips[clip].Contains(point)))
                return widget;
        }
        return null;
    }

    static bool TakesHits(Widget widget)
    {
        foreach (Component component in widget.gameObject.Components)
            if (component is Graphic { takesHits: true })
                return true;
        return false;
    }

    internal void ProcessInput() => Pointer.Process(Keys);

    internal void Forget(HashSet<GameObject> gone) => Pointer.Forget(gone);
}
