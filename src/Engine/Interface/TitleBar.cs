namespace Engine;

/// <summary>Title bar of a panel: title on the left, close button on the right, a thin line below.</summary>
public sealed class TitleBar : Component
{
    /// <summary>Distance from the panel's edge to the title and to the close button.</summary>
    public float side = 42;

    /// <summary>Distance from the panel's upper edge to the line.</summary>
    public float height = 99;

    [SerializedName("title"), TextTerm]
    public string? term { get => Title.term; set => Title.term = value; }

    [NotSerialized]
    public string title { get => Title.text; set => Title.text = value; }

    /// <summary>Called by the close button and by Escape.</summary>
    public Action? close { get => gameObject.Child("closeButton")?.Get<Button>()?.click; set => CloseButton.click = value; }

    Text Title
    {
        get
        {
            if (gameObject.Child("title")?.Get<Text>() is { } title)
                return title;
            Widget line = WidgetFactory.Build("Line", gameObject).Get<Widget>()!;
            (line.anchor, line.margin, line.position, line.ignoresLayout) = (Anchor.FillTop, new(side, 0, side, 0), new(0, -height), true);
            return gameObject.AddPart("title",
                new() { size = new(900, height), anchor = Anchor.TopLeft, position = new(side, 0), ignoresLayout = true },
                new Text { style = "heading", middle = true, singleLine = true });
        }
    }

    Button CloseButton
    {
        get
        {
            if (gameObject.Child("closeButton") is { } existing)
                return existing.Get<Button>()!;
            GameObject item = WidgetFactory.Build("Close", gameObject);
            item.name = "closeButton";
            item.Get<Widget>()!.position = new(-side, (54 - height) / 2);
            return item.Get<Button>()!;
        }
    }
}
