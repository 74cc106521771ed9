namespace Engine;

/// <summary>Shows the tooltip of the widget under the pointer, or its full text if that was cut off.</summary>
sealed class Tooltip(InterfaceLayer layer)
{
    const float DelaySeconds = 0.4f, MaxWidth = 420, Padding = 15, Distance = 24;
    const int TopLayer = 900;

    GameObject? box;
    Widget? shownFor;
    string shownTooltip = "";

    public void Step()
    {
        Widget? hovered = layer.Pointer.WidgetBelow, target = hovered == null ? null : WidgetWithTooltip(hovered), explained = target ?? hovered;
        string tooltip = target?.tooltipText + target?.tooltip;
        if (shownFor != null && (shownFor != explained || shownTooltip != tooltip || double.IsPositiveInfinity(layer.Pointer.RestsSince)))   // a press closes it
            Hide();
        if (hovered == null || shownFor == explained || Runtime.Current.Time.unscaledNow - layer.Pointer.RestsSince < DelaySeconds)
            return;
        (shownFor, shownTooltip) = (explained, tooltip);
        if (target != null)
            Show(target.tooltipText != "" ? target.tooltipText : Texts.Get(target.tooltip), target);
        else if (ShortenedText(hovered, layer.Pointer.position) is { } text)
            Show(text);
    }

    static Widget? WidgetWithTooltip(Widget widget)
    {
        for (GameObject? current = widget.gameObject; current != null; current = current.parent)
            if (current.Get<Widget>() is { } target && (target.tooltip != "" || target.tooltipText != ""))
                return target;
        return null;
    }

    static string? ShortenedText(Widget widget, Vector2 pointer) => widget.gameObject.GetAllBelow<Text>()
        .FirstOrDefault(text => text.singleLine && text.gameObject.isActive
            && text.LayoutFor(text.Get<Widget>()!.laidOutSize.X).IsShortened && IsOver(pointer, text))?.text;

    /// <summary>True if the pointer is over this text, not just over the list around it. Text that is scrolled out of view doesn't count.</summary>
    static bool IsOver(Vector2 pointer, Text text)
    {
        for (GameObject? current = text.gameObject; current != null; current = current.parent)
            if (current.Get<Widget>() is { } widget && (widget.clips || current == text.gameObject) && !widget.Contains(pointer))
                return false;
        return true;
    }

    void Show(string text, Widget? target = null)
    {
        var screen = new GameObject("TooltipLayer");
        screen.Add(new Canvas { layer = TopLayer });
        box = WidgetFactory.Build("Box", screen);
        Widget frame = box.Get<Widget>()!;
        (frame.fit, frame.anchor) = (Fit.Both, Anchor.BottomLeft);
        box.Add(new Plate { skin = "tooltip", takesHits = false });
        box.Add(new LayoutGroup { arrangement = LayoutGroup.Arrangement.Column, padding = new(Padding) });
        box.AddPart("text", new() { size = new(MaxWidth, 0), fit = Fit.Both }, new Text { style = "small" }).text = text;
        Runtime.Current.Tree.Add(screen);

        Vector2 size = frame.currentSize, canvasSize = Screen.size / frame.pixelsPerUnit;
        if (target is { explainsAside: true })
        {
            Vector2 leftEdge = target.ToScreen(new(0, 0.5f)) / frame.pixelsPerUnit;
            frame.position = new(Math.Max(0, leftEdge.X - 2 * Distance - size.X), leftEdge.Y - size.Y / 2);
            return;
        }

        // Above the pointer or the widget, below it if there is no space, and always inside the screen.
        Vector2 above = layer.Pointer.position / frame.pixelsPerUnit, below = above;
        if (target is { explainsAbove: true })
            (above, below) = (target.ToScreen(new(0.5f, 1)) / frame.pixelsPerUnit, target.ToScreen(new(0.5f, 0)) / frame.pixelsPerUnit);
        float y = above.Y + Distance + size.Y < canvasSize.Y ? above.Y + Distance : below.Y - Distance - size.Y;
        frame.position = new(Math.Clamp(above.X - size.X / 2, 0, Math.Max(0, canvasSize.X - size.X)), y);
    }

    void Hide()
    {
        if (box.Exists())
            box.parent!.Remove();
        (box, shownFor) = (null, null);
    }
}
