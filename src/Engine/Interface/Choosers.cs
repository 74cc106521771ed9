namespace Engine;

/// <summary>A value between two bounds. The changed event also comes when code sets it, but only if it really changes.</summary>
public sealed class Slider : Component, IPressable, IDraggable
{
    float current;

    public float min;
    public float max = 1;
    public bool wholeNumbers;

    public event Action<float>? Changed;

    public float value
    {
        get => current;
        set
        {
            value = Math.Clamp(wholeNumbers ? MathF.Round(value) : value, min, max);
            if (value == current)
                return;
            current = value;
            Runtime.Current.Interface.Changed();
            Changed?.Invoke(value);
        }
    }

    public float share => max == min ? 0 : (value - min) / (max - min);

    void Follow(Vector2 point)
    {
        Widget widget = Get<Widget>()!;
        float across = Vector2.Transform(point, widget.fromScreen).X / Math.Max(1, widget.laidOutSize.X) + widget.pivot.X;
        value = min + (max - min) * Math.Clamp(across, 0, 1);
    }

    public void PointerDown(Vector2 point) => Follow(point);
    public bool DragBegin(Vector2 point) => true;
    public void DragMove(Vector2 point, Vector2 step) => Follow(point);
    public void DragEnd(Vector2 point) { }
}

public sealed class Toggle : Component, IPressable
{
    bool current;

    public event Action<bool>? Changed;

    public bool isOn
    {
        get => current;
        set
        {
            if (value == current)
                return;
            current = value;
            Runtime.Current.Interface.Changed();
            Changed?.Invoke(value);
        }
    }

    public void PointerClick(Vector2 point) => isOn = !isOn;
}

/// <summary>One of several texts. A click opens the list below it, or above where there is no room.</summary>
public sealed class DropDown : Component, IPressable
{
    const float RowHeight = 48;

    int current;
    GameObject? list;

    public List<string> options = [];

    public event Action<int>? Changed;

    public int value
    {
        get => current;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
            if (value == current)
                return;
            current = value;
            Refresh();
            Changed?.Invoke(value);
        }
    }

    public void SetOptions(IEnumerable<string> newOptions, int selected)
    {
        options = [.. newOptions];
        current = Math.Clamp(selected, 0, Math.Max(0, options.Count - 1));
        Refresh();
    }

    protected internal override void OnFirstFrame() => Refresh();

    void Refresh()
    {
        if (gameObject.Child("label")?.Get<Text>() is { } label)
            label.text = current < options.Count ? options[current] : "";
        Runtime.Current.Interface.Changed();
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
        Widget widget = Get<Widget>()!;
        float height = RowHeight * options.Count + 12;
        bool opensDown = widget.screenCentre.Y > Screen.size.Y / 2;

        list = new GameObject("options");
        list.Add(new Widget
        {
            anchorMin = new(0, opensDown ? 0 : 1), anchorMax = new(1, opensDown ? 0 : 1), pivot = new(0.5f, opensDown ? 1 : 0),
            size = new(0, height), drawOrder = 1000,
        });
        list.Add(new Plate { skin = "popup" });
        list.Add(new LayoutGroup { way = LayoutGroup.Way.Column, padding = new(6), stretches = true });
        for (int i = 0; i < options.Count; i++)
            AddRow(i);
        Runtime.Current.Tree.Add(list, gameObject);
    }

    void AddRow(int index)
    {
        var row = new GameObject("option " + index);
        row.Add(new Widget { size = new(0, RowHeight) });
        row.Add(new Plate { skin = index == current ? "chosenRow" : "row" });
        Button button = row.Add(new Button { click = () => { Close(); value = index; } });
        button.text = options[index];
        row.SetParent(list, keepWorldPlace: false);
    }

    public void Close()
    {
        if (list.Exists())
            list.Remove();
        list = null;
    }

    protected internal override void OnDisabled() => Close();
}

/// <summary>A line to type into.</summary>
public sealed class InputField : Component, IPressable
{
    string current = "";

    public int maxLength = 100;

    public event Action<string>? Changed;

    public bool hasFocus { get; private set; }

    [FilledByCode]
    public string text
    {
        get => current;
        set
        {
            value ??= "";
            value = value.Length > maxLength ? value[..maxLength] : value;
            if (value == current)
                return;
            current = value;
            Refresh();
            Changed?.Invoke(value);
        }
    }

    public void Focus() => Runtime.Current.Interface.Keys.SetFocus(this);

    internal void FocusChanged(bool focused)
    {
        hasFocus = focused;
        Refresh();
    }

    internal void Type(string letters) => text += string.Concat(letters.Where(letter => !char.IsControl(letter)));

    internal void Key(string key)
    {
        if (key == "Backspace" && text.Length > 0)
            text = text[..^1];
    }

    void Refresh()
    {
        if (gameObject.Child("label")?.Get<Text>() is { } label)
            label.text = Text.Escape(current) + (hasFocus ? "|" : "");
        Runtime.Current.Interface.Changed();
    }
}
