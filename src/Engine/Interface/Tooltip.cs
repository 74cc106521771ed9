namespace Engine;

/// <summary>Shows the tooltip of the widget under the pointer, or its full text if that was cut off.</summary>
sealed class Tooltip(InterfaceLayer layer)
{
    const float RestSeconds = 0.4f, Widest = 420, Padding = 15, Distance = 24;
    const int OverEverything = 900;

    GameObject? plate;
    Widget? shownFor;

    public void Step()
    {
        Widget? under = layer.Pointer.Under;
        if (shownFor != null && (shownFor != under || double.IsPositiveInfinity(layer.Pointer.RestsSince)))   // a press closes it
            Hide();
        if (under == null || shownFor == under || Runtime.Current.Time.unscaledNow - layer.Pointer.RestsSince < RestSeconds)
            return;
        shownFor = under;
        if (Explained(under) is { } explained)
            Show(explained.tooltipText != "" ? explained.tooltipText : Texts.Get(explained.tooltip), explained);
        else if (CutShort(under, layer.Pointer.position) is { } words)
            Show(words);
    }

    static Widget? Explained(Widget widget)
    {
        for (GameObject? at = widget.gameObject; at != null; at = at.parent)
            if (at.Get<Widget>() is { } explained && (explained.tooltip != "" || explained.tooltipText != ""))
                return explained;
        return null;
    }

    static string? CutShort(Widget widget, Vector2 pointer) => widget.gameObject.GetAllBelow<Text>()
        .FirstOrDefault(text => text.singleLine && text.gameObject.isActive
            && text.LayoutFor(text.Get<Widget>()!.laidOutSize.X).IsShortened && IsAt(pointer, text))?.text;

    /// <summary>True if the pointer is over this text, not just over the list around it. Text that is scrolled out of view doesn't count.</summary>
    static bool IsAt(Vector2 pointer, Text text)
    {
        for (GameObject? at = text.gameObject; at != null; at = at.parent)
            if (at.Get<Widget>() is { } widget && (widget.clips || at == text.gameObject) && !widget.Contains(pointer))
                return false;
        return true;
    }

    void Show(string words, Widget? explained = null)
    {
        var screen = new GameObject("TooltipLayer");
        screen.Add(new Canvas { layer = OverEverything });
        plate = WidgetFactory.Build("Box", screen);
        Widget frame = plate.Get<Widget>()!;
        (frame.fit, frame.anchor) = (Fit.Both, Anchor.BottomLeft);
        plate.Add(new Plate { skin = "tooltip", takesHits = false });
        plate.Add(new LayoutGroup { way = LayoutGroup.Way.Column, padding = new(Padding) });
        plate.AddPart("text", new() { size = new(Widest, 0), fit = Fit.Both }, new Text { style = "small" }).text = words;
        Runtime.Current.Tree.Add(screen);

        Vector2 size = frame.currentSize, room = Screen.size / frame.pixelsAUnit;
        if (explained is { explainsAside: true })
        {
            Vector2 side = explained.ToScreen(new(0, 0.5f)) / frame.pixelsAUnit;
            frame.position = new(Math.Max(0, side.X - 2 * Distance - size.X), side.Y - size.Y / 2);
            return;
        }

        // Above the pointer or the widget, below it if there is no space, and always inside the screen.
        Vector2 above = layer.Pointer.position / frame.pixelsAUnit, below = above;
        if (explained is { explainsAbove: true })
            (above, below) = (explained.ToScreen(new(0.5f, 1)) / frame.pixelsAUnit, explained.ToScreen(new(0.5f, 0)) / frame.pixelsAUnit);
        float y = above.Y + Distance + size.Y < room.Y ? above.Y + Distance : below.Y - Distance - size.Y;
        frame.position = new(Math.Clamp(above.X - size.X / 2, 0, Math.Max(0, room.X - size.X)), y);
    }

    void Hide()
    {
        if (plate.Exists())
            plate.parent!.Remove();
        (plate, shownFor) = (null, null);
    }
}
