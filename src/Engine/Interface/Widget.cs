namespace Engine;

public enum Anchor
{
    TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight,

    /// <summary>As wide or as high as the parent, less the size that is written (mostly negative, or through <c>margin</c>).</summary>
    Fill, FillTop, FillBottom, FillLeft, FillRight,
}

/// <summary>Which sides of a widget follow what is in it.</summary>
public enum Fit { None, Width, Height, Both }

/// <summary>
/// The rectangle of one interface object. Its pivot lies at <see cref="position"/>, counted from the anchor in its parent; y is up.
/// Sizes are units of the canvas, not pixels.
/// </summary>
public sealed class Widget : Component
{
    Vector2 anchorLow = new(0.5f), anchorHigh = new(0.5f), pivotPoint = new(0.5f), place, extent = new(100), zoom = Vector2.One;
    float roll;
    int lift;
    Fit fitting;
    bool isPassedThrough;

    /// <summary>As of the last layout.</summary>
    public Vector2 laidOutSize { get; internal set; }
    public Matrix3x2 toScreen { get; internal set; } = Matrix3x2.Identity;
    internal Matrix3x2 fromScreen = Matrix3x2.Identity;

    public Vector2 anchorMin { get => anchorLow; set => Set(ref anchorLow, value); }
    public Vector2 anchorMax { get => anchorHigh; set => Set(ref anchorHigh, value); }
    public Vector2 pivot { get => pivotPoint; set => Set(ref pivotPoint, value); }

    [WrittenAs("at")]
    public Vector2 position { get => place; set => Set(ref place, value); }
    public Vector2 size { get => extent; set => Set(ref extent, value); }
    public Vector2 scale { get => zoom; set => Set(ref zoom, value); }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float turn { get => roll; set => Set(ref roll, value); }

    /// <summary>Lifts it over its neighbours without moving it among its siblings.</summary>
    public int drawOrder { get => lift; set => Set(ref lift, value); }
    public Fit fit { get => fitting; set => Set(ref fitting, value); }

    /// <summary>A layout group leaves it out and it keeps its own place.</summary>
    public bool ignoresLayout { get => isPassedThrough; set => Set(ref isPassedThrough, value); }

    /// <summary>Nothing outside its rectangle is drawn or can be touched.</summary>
    public bool clips;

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
            pivot = value == Anchor.Fill ? new(0.5f) : (anchorMin + anchorMax) / 2;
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
            Vector2 fills = new(anchorMin.X == anchorMax.X ? 0 : 1, anchorMin.Y == anchorMax.Y ? 0 : 1);
            size -= fills * new Vector2(value.X + value.Z, value.Y + value.W);
            position += fills * new Vector2(
                float.Lerp(value.X, -value.Z, pivot.X), float.Lerp(value.W, -value.Y, pivot.Y));
        }
    }

    /// <summary>Its size after layout, in units of the canvas.</summary>
    public Vector2 currentSize { get { Runtime.Current.Interface.Layout(); return laidOutSize; } }

    /// <summary>Its pivot on the screen, in pixels from the lower left corner.</summary>
    public Vector2 screenPosition { get { Runtime.Current.Interface.Layout(); return toScreen.Translation; } }

    /// <summary>The middle of its rectangle on the screen.</summary>
    public Vector2 screenCentre
    {
        get { Runtime.Current.Interface.Layout(); return Vector2.Transform(laidOutSize * (new Vector2(0.5f) - pivot), toScreen); }
    }

    public bool Contains(Vector2 screenPoint)
    {
        Vector2 share = Vector2.Transform(screenPoint, fromScreen) / Vector2.Max(laidOutSize, new(1e-4f)) + pivot;
        return share is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Runtime.Current.Interface.Changed();
    }

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed();
    protected internal override void OnDisabled() => Runtime.Current.Interface.Changed();
}
