namespace Engine;

/// <summary>Finds texts that are too long for their widget, in any language and on hidden panels, too. Shared panels are checked only once.</summary>
public sealed class TextFitCheck
{
    readonly HashSet<string> checkedTexts = [];

    public IEnumerable<string> Problems()
    {
        Button[] buttons = [.. World.FindAll<Button>(includeInactive: true)
            .Where(button => checkedTexts.Add(button.gameObject.source + button.text))];
        Text[] texts = [.. World.FindAll<Text>(includeInactive: true)
            .Where(text => text.term != null && checkedTexts.Add(text.gameObject.source + text.term))];
        string previousLanguage = Texts.language;
        var problems = new List<string>();
        foreach (string language in Texts.Languages.Union([previousLanguage]).ToArray())
        {
            Texts.language = language;
            foreach (Button button in buttons)
                if (button.gameObject.Child("label")?.Get<Text>() is { } label && AvailableWidth(button) is { } availableWidth
                    && label.LayoutFor(availableWidth).IsShortened)
                    problems.Add(
                        $"{button.gameObject.source}: '{label.text}' is too long for its button in {language}. Make the button wider or the text shorter.");
            foreach (Text text in texts)
                if (AvailableWidth(text) is { } availableWidth && (text.LayoutFor(availableWidth).IsShortened || IsTooHigh(text, availableWidth)))
                    problems.Add(
                        $"{text.gameObject.source}: '{text.text}' is too long for its widget in {language}. Enlarge the widget or shorten the text.");
        }
        Texts.language = previousLanguage;
        return problems;
    }

    static float? AvailableWidth(Text text) => text.Get<Widget>() is { } widget && HasFixedWidth(widget) ? widget.size.X : null;

    /// <summary>True if the text is more than half a line too high for its widget. It would then overlap what is below or behind it.</summary>
    static bool IsTooHigh(Text text, float availableWidth) =>
        text.Get<Widget>() is { fit: Fit.None, size.Y: > 0 } widget && widget.anchorMin.Y == widget.anchorMax.Y
            && text.LayoutFor(availableWidth).Size.Y > widget.size.Y + text.Height * TextLayout.LineHeight / 2;

    /// <summary>
    /// Space for the button's label. Null if the width follows the label or the layout, and for list rows, which may shorten their text.
    /// </summary>
    static float? AvailableWidth(Button button)
    {
        Widget widget = button.Get<Widget>()!;
        if (!HasFixedWidth(widget) || button.Get<Plate>() is { skin: "row" } || button.Get<LayoutGroup>() is not { } group)
            return null;
        float availableWidth = widget.size.X - group.padding.X - group.padding.Z;
        foreach (GameObject part in button.gameObject.Children)
            if (part.name != "label" && part.Get<Widget>() is { ignoresLayout: false } other)
                availableWidth -= other.size.X + group.spacing.X;
        return Math.Max(1, availableWidth);
    }

    static bool HasFixedWidth(Widget widget) =>
        widget is { grows: false, fit: Fit.None or Fit.Height, size.X: > 0 } && widget.anchorMin.X == widget.anchorMax.X
            && widget.gameObject.parent?.Get<LayoutGroup>() is not { arrangement: LayoutGroup.Arrangement.Column, stretches: true };
}
