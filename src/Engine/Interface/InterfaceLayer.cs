namespace Engine;

/// <summary>A widget in drawing order, with the alpha and clipping that it inherits. Everything in a disabled button is dim.</summary>
public readonly record struct VisibleWidget(Widget widget, float alpha, int clip, bool isTouchable, bool isDim, int order);

/// <summary>A clipping rectangle: its lower left and upper right corner in pixels.</summary>
public readonly record struct ClipArea(Vector2 min, Vector2 max)
{
    public bool Contains(Vector2 point) => point.X >= min.X && point.Y >= min.Y && point.X <= max.X && point.Y <= max.Y;
}

/// <summary>The part of the interface that has to be updated. Each value includes those before it.</summary>
enum DirtyLevel
{
    Nothing,

    /// <summary>Drawing order and alpha.</summary>
    Order,

    /// <summary>Sizes and positions.</summary>
    Layout,

    /// <summary>The list of widgets and their components.</summary>
    Parts,
}

/// <summary>All canvases and their widgets. Layout and drawing order are updated only when something has changed.</summary>
public sealed class InterfaceLayer
{
    readonly List<Canvas> canvases = [];
    internal readonly List<VisibleWidget> shown = [];
    readonly List<ClipArea> clips = [];
    readonly Tooltip tooltip;
    DirtyLevel dirtyLevel = DirtyLevel.Parts;
    bool isLayingOut, hasDrawOrders;
    Vector2 screenSize;
    string language = "";
    int treeVersion = -1;

    public InterfaceLayer()
    {
        Pointer = new(this);
        Keys = new(this);
        tooltip = new(this);
    }

    internal PointerInput Pointer { get; }
    internal KeyInput Keys { get; }

    /// <summary>The widgets in drawing order; the topmost is the last.</summary>
    public IReadOnlyList<VisibleWidget> Shown { get { Layout(); return shown; } }
    public IReadOnlyList<ClipArea> Clips => clips;

    /// <summary>Changes whenever widgets appear, disappear, move or fade.</summary>
    public int Version { get; private set; }

    internal void Changed(DirtyLevel level)
    {
        if (level > dirtyLevel)
            dirtyLevel = level;
    }

    internal void Add(Canvas canvas)
    {
        if (canvas.Get<Widget>() == null)
            canvas.gameObject.Add(new Widget());
        canvases.Insert(canvases.TakeWhile(other => other.Order <= canvas.Order).Count(), canvas);
        Changed(DirtyLevel.Parts);
    }

    internal void Remove(Canvas canvas)
    {
        canvases.Remove(canvas);
        Changed(DirtyLevel.Parts);
    }

    /// <summary>Updates all sizes and positions at once.</summary>
    public void Layout()
    {
        if (isLayingOut)
            return;
        if (treeVersion != Runtime.Current.Tree.version)
            Changed(DirtyLevel.Parts);
        else if (screenSize != Screen.size || !ReferenceEquals(language, Texts.language))
            Changed(DirtyLevel.Layout);
        foreach (Canvas canvas in canvases)
            if (canvas.inWorld && canvas.FollowWorld())
                Changed(DirtyLevel.Layout);
        if (dirtyLevel == DirtyLevel.Nothing)
            return;

        isLayingOut = true;
        try
        {
            UpdateLayout(dirtyLevel);
        }
        finally
        {
            isLayingOut = false;
        }
    }

    void UpdateLayout(DirtyLevel level)
    {
        (dirtyLevel, treeVersion, screenSize, language) = (DirtyLevel.Nothing, Runtime.Current.Tree.version, Screen.size, Texts.language);
        Version++;
        if (level == DirtyLevel.Parts)
            Pointer.Forget(item => !item.isActive);
        shown.Clear();
        clips.Clear();
        hasDrawOrders = false;
        foreach (Canvas canvas in canvases)
        {
            Widget root = canvas.Get<Widget>()!;
            if (level == DirtyLevel.Parts)
                root.parts.Gather(root);
            if (canvas is { inWorld: true, ScreenTransform: null })
                continue;
            if (level >= DirtyLevel.Layout)
                ErrorGuard.RunOrLogOnce(root, canvas, LayoutEngine.Arrange);
            Collect(root, new(root, 1, -1, !canvas.inWorld, false, canvas.Order * 100000));
        }
        if (hasDrawOrders)
            SortByDrawOrder();
    }

    void Collect(Widget widget, VisibleWidget parent)
    {
        WidgetParts parts = widget.parts;
        VisibleWidget entry = parent with { widget = widget, order = parent.order + widget.drawOrder,
            isDim = parent.isDim || parts.button is { isPressable: false } };
        if (parts.fader is { } fader)
            entry = entry with { alpha = entry.alpha * Math.Clamp(fader.alpha, 0, 1), isTouchable = entry.isTouchable && fader.blocksPointer };
        hasDrawOrders |= widget.drawOrder != 0;
        shown.Add(entry);
        if (widget.clips)
            entry = entry with { clip = AddClip(widget, entry.clip) };
        foreach (Widget child in parts.children)
            Collect(child, entry);
    }

    /// <summary>Sorts widgets by <see cref="Widget.drawOrder"/>. Equal values stay in the order of the tree.</summary>
    void SortByDrawOrder()
    {
        VisibleWidget[] ordered = [.. shown.OrderBy(entry => entry.order)];
        shown.Clear();
        shown.AddRange(ordered);
    }

    int AddClip(Widget widget, int outerClip)
    {
        Vector2 corner = Vector2.Transform(-widget.pivot * widget.laidOutSize, widget.toScreen);
        Vector2 oppositeCorner = Vector2.Transform((Vector2.One - widget.pivot) * widget.laidOutSize, widget.toScreen);
        var area = new ClipArea(Vector2.Min(corner, oppositeCorner), Vector2.Max(corner, oppositeCorner));
        if (outerClip >= 0)
            area = new(Vector2.Max(area.min, clips[outerClip].min), Vector2.Min(area.max, clips[outerClip].max));
        clips.Add(area);
        return clips.Count - 1;
    }

    /// <summary>The topmost widget that blocks the pointer at this screen point, at any alpha.</summary>
    public Widget? HitAt(Vector2 point)
    {
        Layout();
        for (int i = shown.Count - 1; i >= 0; i--)
        {
            VisibleWidget entry = shown[i];
            if (entry.isTouchable && entry.widget.parts.TakesHitAt(point)
                && (entry.clip < 0 || clips[entry.clip].Contains(point)))
                return entry.widget;
        }
        return null;
    }

    internal void ProcessInput()
    {
        Pointer.Process(Keys);
        ErrorGuard.RunOrLogOnce(tooltip, this, static (tooltip, _) => tooltip.Step());
    }

    internal void Forget(HashSet<GameObject> removed) => Pointer.Forget(removed.Contains);
}
