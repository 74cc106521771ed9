namespace Engine;

/// <summary>Arranges its child widgets in a row, a column or a grid.</summary>
public sealed class LayoutGroup : Component
{
    public enum Way { Row, Column, Grid }

    Way direction;
    Vector2 gap;
    Vector4 frame;
    Anchor side = Anchor.TopLeft;
    int across = 1;
    bool fills;

    // Buffers, reused by each layout.
    internal readonly List<Widget> members = [];
    internal readonly List<Vector2> sizes = [];

    public Way way { get => direction; set => Set(ref direction, value); }

    /// <summary>Distance between columns (x) and rows (y).</summary>
    public Vector2 spacing { get => gap; set => Set(ref gap, value); }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 padding { get => frame; set => Set(ref frame, value); }

    /// <summary>Alignment of the children if there is free space.</summary>
    public Anchor align { get => side; set => Set(ref side, value); }

    /// <summary>Number of columns of a grid.</summary>
    public int columns { get => across; set => Set(ref across, Math.Max(1, value)); }

    /// <summary>Children become as wide (in a column) or as high (in a row) as the group.</summary>
    public bool stretches { get => fills; set => Set(ref fills, value); }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Runtime.Current.Interface.Changed(DirtyLevel.Places);
    }

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(DirtyLevel.Parts);
}
