namespace Engine;

public enum Anchor
{
    TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight,

    /// <summary>Stretches to the parent's width or height, minus <c>margin</c>.</summary>
    Fill, FillTop, FillBottom, FillLeft, FillRight,
}

/// <summary>Dimensions of a widget that follow its content.</summary>
public enum Fit { None, Width, Height, Both }

/// <summary>
/// Rectangle of an interface element. <see cref="position"/> leads from the anchor in the
/// parent to the widget's pivot, with y up. Sizes are canvas units, not pixels.
/// </summary>
public sealed class Widget : Component
{
    // Results of the last layout.
    internal readonly WidgetParts parts = new();
    internal Vector2 laidOutSize;
    internal Matrix3x2 toScreen = Matrix3x2.Identity, fromScreen = Matrix3x2.Identity;
    internal float pixelsPerUnit = 1;

    public Vector2 anchorMin { get; set => Set(ref field, value); } = new(0.5f);
    public Vector2 anchorMax { get; set => Set(ref field, value); } = new(0.5f);
    public Vector2 pivot { get; set => Set(ref field, value); } = new(0.5f);

    /// <summary>Distance from the anchor to the pivot. In a layout group: offset from the position that the group assigns.</summary>
    [SerializedName("at")]
    public Vector2 position { get; set => Set(ref field, value); }
    public Vector2 size { get; set => Set(ref field, value); } = new(100);
    public Vector2 scale { get; set => Set(ref field, value); } = Vector2.One;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float turn { get; set => Set(ref field, value); }

    /// <summary>Draws it above its neighbours without changing the order of siblings.</summary>
    public int drawOrder { get; set => Set(ref field, value); }
    public Fit fit { get; set => Set(ref field, value); }

    /// <summary>Layout groups skip it, and it keeps its own position.</summary>
    public bool ignoresLayout { get; set => Set(ref field, value); }

    /// <summary>Takes the free space of its row or column.</summary>
    public bool grows { get; set => Set(ref field, value); }

    /// <summary>Clips its children: outside its rectangle they are neither drawn nor clickable.</summary>
    public bool clips { get; set => Set(ref field, value); }

    /// <summary>Text term of the tooltip, which appears when the pointer rests on the widget.</summary>
    [TextTerm]
    public string tooltip = "";

    /// <summary>Shows the tooltip to the left of the widget instead of above the pointer, so that it doesn't cover a list.</summary>
    public bool explainsAside;

    /// <summary>Shows the tooltip above the widget instead of above the pointer, so that it doesn't cover a picture.</summary>
    public bool explainsAbove;

    /// <summary>Tooltip text set by code, for example with names and numbers.</summary>
    [NotSerialized]
    public string tooltipText = "";

    /// <summary>Sets both anchors and the pivot.</summary>
    public Anchor anchor
    {
        set
        {
            (anchorMin, anchorMax) = value switch
            {
                Anchor.Fill => (Vector2.Zero, Vector2.One),
                Anchor.FillTop => (new Vector2(0, 1), Vector2.One),
                Anchor.FillBottom => (Vector2.Zero, new Vector2(1, 0)),
                Anchor.FillLeft => (Vector2.Zero, new Vector2(0, 1)),
                Anchor.FillRight => (new Vector2(1, 0), Vector2.One),
                _ => (Point(value), Point(value)),
            };
            pivot = (anchorMin + anchorMax) / 2;
            if (anchorMin != anchorMax)
                size = new(anchorMin.X == anchorMax.X ? size.X : 0, anchorMin.Y == anchorMax.Y ? size.Y : 0);
        }
    }

    static Vector2 Point(Anchor anchor) => new((int)anchor % 3 / 2f, 1 - (int)anchor / 3 / 2f);

    /// <summary>For anchors that fill: the distance to the parent's edges, left, top, right and bottom.</summary>
    public Vector4 margin
    {
        set
        {
            Vector2 stretchedAxes = new(anchorMin.X == anchorMax.X ? 0 : 1, anchorMin.Y == anchorMax.Y ? 0 : 1);
            size -= stretchedAxes * new Vector2(value.X + value.Z, value.Y + value.W);
            position += stretchedAxes * new Vector2(float.Lerp(value.X, -value.Z, pivot.X), float.Lerp(value.W, -value.Y, pivot.Y));
        }
    }

    /// <summary>Its size after layout, in units of the canvas.</summary>
    public Vector2 currentSize { get { Runtime.Current.Interface.Layout(); return laidOutSize; } }

    /// <summary>Its pivot on the screen, in pixels from the lower left corner. Setting it moves the widget there.</summary>
    [NotSerialized]
    public Vector2 screenPosition
    {
        get { Runtime.Current.Interface.Layout(); return toScreen.Translation; }
        set
        {
            Vector2 movement = value - screenPosition;
            if (gameObject.parent?.GetInParents<Widget>() is { } parent)
                movement = Vector2.TransformNormal(movement, parent.fromScreen);
            position += movement;
        }
    }

    /// <summary>The centre of its rectangle on the screen.</summary>
    public Vector2 screenCentre => ToScreen(new(0.5f));

    /// <summary>Converts a position in its rectangle (0 to 1 from the lower left corner) to a screen point.</summary>
    public Vector2 ToScreen(Vector2 relativePoint)
    {
        Runtime.Current.Interface.Layout();
        return Vector2.Transform(laidOutSize * (relativePoint - pivot), toScreen);
    }

    /// <summary>Converts a screen point to a position in its rectangle: 0 to 1 from the lower left corner.</summary>
    public Vector2 ToRelative(Vector2 screenPoint) =>
        Vector2.Transform(screenPoint, fromScreen) / Vector2.Max(laidOutSize, new(1e-4f)) + pivot;

    public bool Contains(Vector2 screenPoint) => ToRelative(screenPoint) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Runtime.Current.Interface.Changed(DirtyLevel.Layout);
    }
}

/// <summary>Components and child widgets of a widget, cached when the tree changes, so that layout doesn't have to search.</summary>
sealed class WidgetParts
{
    public readonly List<Widget> children = [];
    public readonly List<Graphic> graphics = [];
    public Fader? fader;
    public LayoutGroup? group;
    public Text? text;
    public Button? button;

    public void Gather(Widget widget)
    {
        children.Clear();
        graphics.Clear();
        (fader, group, text, button) = (null, null, null, null);
        foreach (Component component in widget.gameObject.ComponentList)
            switch (component)
            {
                case Graphic graphic:
                    graphics.Add(graphic);
                    text ??= graphic as Text;
                    break;
                case Fader found: fader = found; break;
                case LayoutGroup found: group = found; break;
                case Button found: button = found; break;
            }
        GatherChildren(widget.gameObject);
    }

    /// <summary>Skips objects without a widget and continues with their children.</summary>
    void GatherChildren(GameObject item)
    {
        foreach (GameObject child in item.ChildList)
            if (!child.isActive)
                continue;
            else if (child.Get<Widget>() is { } widget)
            {
                children.Add(widget);
                widget.parts.Gather(widget);
            }
            else
                GatherChildren(child);
    }

    public bool TakesHitAt(Vector2 screenPoint)
    {
        foreach (Graphic graphic in graphics)
            if (graphic is { takesHits: true, isHidden: false } && graphic.StopsAt(screenPoint))
                return true;
        return false;
    }
}
