namespace Engine;

/// <summary>A drop-down list. It opens to the side with more space; a click elsewhere closes it.</summary>
public sealed class DropDown : Component, IPressable
{
    const float RowHeight = 48, Padding = 6;
    const int TopDrawOrder = 1000;

    int selectedIndex;
    List<string> texts = [];
    GameObject? list;

    public event Action<int>? Changed;

    /// <summary>Text terms of the options, set in scene files.</summary>
    [TextTerm]
    public List<string> terms = [];

    public IReadOnlyList<string> options => texts;

    /// <summary>Index of the selected option. <see cref="Changed"/> is also raised when code sets a new value.</summary>
    public int value
    {
        get => selectedIndex;
        set
        {
            // The texts are created from the terms when it is first shown.
            value = Math.Clamp(value, 0, Math.Max(0, Math.Max(texts.Count, terms.Count) - 1));
            if (value == selectedIndex)
                return;
            selectedIndex = value;
            Refresh();
            Changed?.Invoke(value);
        }
    }

    public void SetOptions(IEnumerable<string> newOptions, int selected)
    {
        texts = [.. newOptions];
        selectedIndex = Math.Clamp(selected, 0, Math.Max(0, texts.Count - 1));
        Refresh();
    }

    protected internal override void OnEnabled()
    {
        Texts.LanguageChanged += Refresh;
        Refresh();
    }

    protected internal override void OnDisabled()
    {
        Texts.LanguageChanged -= Refresh;
        Close();
    }

    void Refresh()
    {
        if (terms.Count > 0)
            texts = [.. terms.Select(Texts.Get)];
        if (gameObject.Child("label")?.Get<Text>() is { } label)
            label.text = selectedIndex < texts.Count ? texts[selectedIndex] : "";
    }

    public void PointerClick(Vector2 point)
    {
        if (list.Exists())
            Close();
        else
            Open();
    }

    void Open()
    {
        bool opensDown = Get<Widget>()!.screenCentre.Y > Screen.size.Y / 2;
        int side = opensDown ? 0 : 1;

        // A click anywhere outside the options hits this invisible button and closes the list.
        list = new GameObject("list");
        list.Add(new Widget { anchor = Anchor.Center, size = new(10000), drawOrder = TopDrawOrder });
        list.Add(new Shade { tint = Colour.Clear, takesHits = true });
        list.Add(new Button { key = "Escape", click = Close });
        var rows = list.AddPart("options", new()
        {
            anchor = Anchor.Center, position = new(0, (side - 0.5f) * Get<Widget>()!.currentSize.Y), pivot = new(0.5f, 1 - side),
            size = new(Get<Widget>()!.currentSize.X, RowHeight * texts.Count + 2 * Padding),
        }, new LayoutGroup { arrangement = LayoutGroup.Arrangement.Column, padding = new(Padding), stretches = true });
        rows.gameObject.Add(new Plate { skin = "list" });
        for (int i = 0; i < texts.Count; i++)
            AddRow(rows.gameObject, i);
        Runtime.Current.Tree.Add(list, gameObject);
    }

    void AddRow(GameObject rows, int index)
    {
        Button button = WidgetFactory.Build("ListRow", rows).Get<Button>()!;
        button.Get<Widget>()!.size = new(0, RowHeight);
        button.Label.text = texts[index];
        button.Label.style = "text";
        button.isChosen = index == selectedIndex;
        if (button.isChosen)
            Runtime.Current.Interface.Keys.SetFocus(button);
        button.click = () =>
        {
            Close();
            value = index;
        };
    }

    public void Close()
    {
        if (list.Exists())
        {
            list.Remove();
            Runtime.Current.Interface.Keys.SetFocus(this);   // or the arrow keys would start again at the top of the page
        }
        list = null;
    }
}
