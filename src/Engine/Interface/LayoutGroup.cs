namespace Engine;

/// <summary>Arranges its child widgets in a row, a column or a grid.</summary>
public sealed class LayoutGroup : Component
{
    public enum Arrangement { Row, Column, Grid }

    // Buffers, reused by each layout.
    internal readonly List<Widget> members = [];
    internal readonly List<Vector2> sizes = [];

    public Arrangement arrangement { get; set => Set(ref field, value); }

    /// <summary>Distance between columns (x) and rows (y).</summary>
    public Vector2 spacing { get; set => Set(ref field, value); }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 padding { get; set => Set(ref field, value); }

    /// <summary>Alignment of the children if there is free space.</summary>
    public Anchor align { get; set => Set(ref field, value); } = Anchor.TopLeft;

    /// <summary>Number of columns of a grid.</summary>
    public int columns { get; set => Set(ref field, Math.Max(1, value)); } = 1;

    /// <summary>Children become as wide (in a column) or as high (in a row) as the group.</summary>
    public bool stretches { get; set => Set(ref field, value); }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Runtime.Current.Interface.Changed(DirtyLevel.Layout);
    }

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(DirtyLevel.Parts);
}
