namespace Engine;

/// <summary>Finds buttons whose words don't fit, in any language, whether they show just now or not.</summary>
public static class WordsCheck
{
    public static IEnumerable<string> Problems()
    {
        string before = Texts.language;
        var problems = new List<string>();
        foreach (string language in Texts.Languages.Union([before]).ToArray())
        {
            Texts.language = language;
            foreach (Button button in World.FindAll<Button>(includeInactive: true))
                if (button.gameObject.Child("label")?.Get<Text>() is { } label && RoomFor(button) is { } room && label.LayoutFor(room).IsShortened)
                    problems.Add($"{button.gameObject.source}: '{label.text}' is too long for its button in {language}. Make the button wider or the text shorter.");
        }
        Texts.language = before;
        return problems;
    }

    /// <summary>None where the button follows its words, or its size only shows on the screen. Rows may cut their names short.</summary>
    static float? RoomFor(Button button)
    {
        Widget widget = button.Get<Widget>()!;
        bool hasOwnWidth = widget.anchorMin.X == widget.anchorMax.X && widget.size.X > 0 && !widget.grows && widget.fit is Fit.None or Fit.Height;
        if (!hasOwnWidth || button.Get<Plate>() is { skin: "row" } || button.Get<LayoutGroup>() is not { } group)
            return null;
        float room = widget.size.X - group.padding.X - group.padding.Z;
        foreach (GameObject part in button.gameObject.Children)
            if (part.name != "label" && part.Get<Widget>() is { ignoresLayout: false } other)
                room -= other.size.X + group.spacing.X;
        return Math.Max(1, room);
    }
}
