namespace Engine;

/// <summary>Puts the widgets in it side by side, below each other, or into a grid.</summary>
public class LayoutGroup : Component
{
    public enum Way { Row, Column, Grid }

    public Way way;
    public float spacing;

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 padding;

    /// <summary>Where the children stand in the room that is left over.</summary>
    public Anchor align = Anchor.TopLeft;

    /// <summary>For grids: how many stand side by side.</summary>
    public int columns = 1;

    /// <summary>Children become as wide (in a column) or as high (in a row) as the group.</summary>
    public bool stretches;

    internal List<Widget> Members() =>
        [.. Widgets.ChildrenOf(gameObject).Where(child => !child.ignoresLayout)];
}

static class Widgets
{
    /// <summary>The widgets right below an object. Plain groups in between do not count as a level.</summary>
    public static IEnumerable<Widget> ChildrenOf(GameObject item)
    {
        foreach (GameObject child in item.Children)
        {
            if (!child.isActive)
                continue;
            if (child.Get<Widget>() is { } widget)
                yield return widget;
            else
                foreach (Widget inner in ChildrenOf(child))
                    yield return inner;
        }
    }
}
