namespace Engine;

/// <summary>A long list in a <see cref="ScrollArea"/>. Only visible cells exist; they are filled again while it scrolls.</summary>
public sealed class RecyclingList : Component
{
    readonly Dictionary<int, GameObject> cells = [];
    readonly Stack<GameObject> unusedCells = [];
    int count;
    Action<GameObject, int> fill = (_, _) => { };

    public Template cell;

    /// <summary>Distance from one cell to the next.</summary>
    public float cellSize = 75;

    ScrollArea Area => gameObject.GetInParents<ScrollArea>()!;
    Widget Content => Get<Widget>()!;

    /// <summary>Shows a list of this length. <paramref name="fillCell"/> gets a cell and the index of its entry.</summary>
    /// <param name="staysInPlace">Keeps the scroll position, for a list that has changed only a little.</param>
    public void Load(int newCount, Action<GameObject, int> fillCell, bool staysInPlace = false)
    {
        float offset = staysInPlace ? Area.offset : 0;
        (count, fill) = (newCount, fillCell);
        Content.size = Area.isHorizontal ? new(count * cellSize, Content.size.Y) : new(Content.size.X, count * cellSize);
        Area.Stop();
        Area.offset = offset;
        foreach (int index in cells.Keys.OrderDescending().ToArray())   // every place gets the same cell again, or quick clicks wouldn't all count
            Recycle(index);
        ShowCells();
    }

    /// <summary>Fills all visible cells again.</summary>
    public void Refresh()
    {
        foreach (var (index, item) in cells)
            fill(item, index);
    }

    protected internal override void OnLateFrame() => ShowCells();

    void ShowCells()
    {
        Vector2 size = Area.Get<Widget>()!.currentSize;
        int first = Math.Max(0, (int)(Area.offset / cellSize));
        int last = Math.Min(count - 1, (int)((Area.offset + (Area.isHorizontal ? size.X : size.Y)) / cellSize));
        if (cells.Count == last - first + 1 && cells.ContainsKey(first) && cells.ContainsKey(last))
            return;

        foreach (int index in cells.Keys.Where(index => index < first || index > last).ToArray())
            Recycle(index);
        for (int index = first; index <= last; index++)
            if (!cells.ContainsKey(index))
                ShowCell(index);
    }

    void Recycle(int index)
    {
        cells.Remove(index, out GameObject? item);
        item!.SetActive(false);
        unusedCells.Push(item);
    }

    void ShowCell(int index)
    {
        if (!unusedCells.TryPop(out GameObject? item))
            item = cell.Copy(gameObject);
        Widget widget = item.Get<Widget>()!;
        Vector2 start = index * cellSize * (Area.isHorizontal ? Vector2.UnitX : -Vector2.UnitY);
        (widget.anchor, widget.position) = (Anchor.TopLeft, start);
        cells[index] = item;
        item.SetActive(true);
        fill(item, index);
    }
}
