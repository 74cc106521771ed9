namespace Engine;

/// <summary>Finds texts that are too long for their widget, in any language and on hidden panels, too. Shared panels are checked only once.</summary>
public sealed class TextFitCheck
{
    readonly HashSet<string> seen = [];

    public IEnumerable<string> Problems()
    {
        Button[] buttons = [.. World.FindAll<Button>(includeInactive: true).Where(button => seen.Add(button.gameObject.source + button.text))];
        Text[] texts = [.. World.FindAll<Text>(includeInactive: true)
            .Where(text => text.term != null && seen.Add(text.gameObject.source + text.term))];
        string before = Texts.language;
        var problems = new List<string>();
        foreach (string language in Texts.Languages.Union([before]).ToArray())
        {
            Texts.language = language;
            foreach (Button button in buttons)
                if (button.gameObject.Child("label")?.Get<Text>() is { } label && RoomFor(button) is { } room && label.LayoutFor(room).IsShortened)
                    problems.Add(
                        $"{button.gameObject.source}: '{label.text}' is too long for its button in {language}. Make the button wider or the text shorter.");
            foreach (Text text in texts)
                if (RoomFor(text) is { } room && (text.LayoutFor(room).IsShortened || IsTooHigh(text, room)))
                    problems.Add(
                        $"{text.gameObject.source}: '{text.text}' is too long for its widget in {language}. Enlarge the widget or shorten the text.");
        }
        Texts.language = before;
        return problems;
    }

    static float? RoomFor(Text text) => text.Get<Widget>() is { } widget && HasOwnWidth(widget) ? widget.size.X : null;

    /// <summary>True if the text is more than half a line too high for its widget. It would then overlap what is below or behind it.</summary>
    static bool IsTooHigh(Text text, float room) =>
        text.Get<Widget>() is { fit: Fit.None, size.Y: > 0 } widget && widget.anchorMin.Y == widget.anchorMax.Y
            && text.LayoutFor(room).Size.Y > widget.size.Y + text.Height * TextLayout.LineHeight / 2;

    /// <summary>
    /// Space for the button's label. Null if the width follows the label or the layout, and for list rows, which may shorten their text.
    /// </summary>
    static float? RoomFor(Button button)
    {
        Widget widget = button.Get<Widget>()!;
        if (!HasOwnWidth(widget) || button.Get<Plate>() is { skin: "row" } || button.Get<LayoutGroup>() is not { } group)
            return null;
        float room = widget.size.X - group.padding.X - group.padding.Z;
        foreach (GameObject part in button.gameObject.Children)
            if (part.name != "label" && part.Get<Widget>() is { ignoresLayout: false } other)
                room -= other.size.X + group.spacing.X;
        return Math.Max(1, room);
    }

    static bool HasOwnWidth(Widget widget) =>
        widget is { grows: false, fit: Fit.None or Fit.Height, size.X: > 0 } && widget.anchorMin.X == widget.anchorMax.X
            && widget.gameObject.parent?.Get<LayoutGroup>() is not { way: LayoutGroup.Way.Column, stretches: true };
}
