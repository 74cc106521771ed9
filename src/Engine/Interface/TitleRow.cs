namespace Engine;

/// <summary>The upper end of a panel, the same everywhere: its name left, the button that closes it right, a thin line below.</summary>
public sealed class TitleRow : Component
{
    /// <summary>From the panel's edge to its name and its close button.</summary>
    public float side = 42;

    /// <summary>Down to the line.</summary>
    public float height = 99;

    [WrittenAs("title"), TextTerm]
    public string? term { get => Title.term; set => Title.term = value; }

    [FilledByCode]
    public string title { get => Title.text; set => Title.text = value; }

    /// <summary>The method that closes it, by its button or by Escape.</summary>
    public Action? close { get => gameObject.Child("closeButton")?.Get<Button>()?.click; set => CloseButton.click = value; }

    Text Title
    {
        get
        {
            if (gameObject.Child("title")?.Get<Text>() is { } title)
                return title;
            Widget line = WidgetKinds.Build("Line", gameObject).Get<Widget>()!;
            (line.anchor, line.margin, line.position, line.ignoresLayout) = (Anchor.FillTop, new(side, 0, side, 0), new(0, -height), true);
            return gameObject.AddPart("title", new() { size = new(900, height), anchor = Anchor.TopLeft, position = new(side, 0), ignoresLayout = true },
                new Text { style = "heading", middle = true, singleLine = true });
        }
    }

    Button CloseButton
    {
        get
        {
            if (gameObject.Child("closeButton") is { } known)
                return known.Get<Button>()!;
            GameObject item = WidgetKinds.Build("Close", gameObject);
            item.name = "closeButton";
            item.Get<Widget>()!.position = new(-side, (54 - height) / 2);
            return item.Get<Button>()!;
        }
    }
}
