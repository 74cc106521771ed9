namespace Engine;

/// <summary>Puts the widgets in it side by side, below each other, or into a grid.</summary>
public sealed class LayoutGroup : Component
{
    public enum Way { Row, Column, Grid }

    Way direction;
    Vector2 gap;
    Vector4 frame;
    Anchor side = Anchor.TopLeft;
    int across = 1;
    bool fills;

    // Used anew for every layout.
    internal readonly List<Widget> members = [];
    internal readonly List<Vector2> sizes = [];

    public Way way { get => direction; set => Set(ref direction, value); }

    /// <summary>Between two columns and two rows.</summary>
    public Vector2 spacing { get => gap; set => Set(ref gap, value); }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 padding { get => frame; set => Set(ref frame, value); }

    /// <summary>Where the children stand in the room that is left over.</summary>
    public Anchor align { get => side; set => Set(ref side, value); }

    /// <summary>For grids: how many stand side by side.</summary>
    public int columns { get => across; set => Set(ref across, Math.Max(1, value)); }

    /// <summary>Children become as wide (in a column) or as high (in a row) as the group.</summary>
    public bool stretches { get => fills; set => Set(ref fills, value); }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Runtime.Current.Interface.Changed(Stale.Places);
    }

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(Stale.Parts);
}
