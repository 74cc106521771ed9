namespace Engine;

/// <summary>Arranges its child widgets in a row, a column or a grid.</summary>
public sealed class LayoutGroup : Component
{
    public enum Arrangement { Row, Column, Grid }

    Arrangement layout;
    Vector2 gap;
    Vector4 insets;
    Anchor alignment = Anchor.TopLeft;
    int columnCount = 1;
    bool isStretching;

    // Buffers, reused by each layout.
    internal readonly List<Widget> members = [];
    internal readonly List<Vector2> sizes = [];

    public Arrangement arrangement { get => layout; set => Set(ref layout, value); }

    /// <summary>Distance between columns (x) and rows (y).</summary>
    public Vector2 spacing { get => gap; set => Set(ref gap, value); }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 padding { get => insets; set => Set(ref insets, value); }

    /// <summary>Alignment of the children if there is free space.</summary>
    public Anchor align { get => alignment; set => Set(ref alignment, value); }

    /// <summary>Number of columns of a grid.</summary>
    public int columns { get => columnCount; set => Set(ref columnCount, Math.Max(1, value)); }

    /// <summary>Children become as wide (in a column) or as high (in a row) as the group.</summary>
    public bool stretches { get => isStretching; set => Set(ref isStretching, value); }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Runtime.Current.Interface.Changed(DirtyLevel.Layout);
    }

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(DirtyLevel.Parts);
}
