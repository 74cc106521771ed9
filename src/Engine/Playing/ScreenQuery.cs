namespace Engine;

/// <summary>Finds the texts on the screen, and the points where the pointer can reach a widget or object.</summary>
static class ScreenQuery
{
    const float MinAlpha = 0.5f;

    static IReadOnlyList<VisibleWidget> Shown => Runtime.Current.Interface.Shown;

    /// <summary>All visible texts without markup; the topmost is the last.</summary>
    public static IEnumerable<string> Texts =>
        from shown in Shown
        where IsVisible(shown)
        let text = TextOf(shown.widget)
        where text != ""
        select text;

    static bool IsVisible(VisibleWidget shown)
    {
        Vector2 centre = shown.widget.screenCentre;
        return shown.alpha >= MinAlpha
            && centre is { X: >= 0, Y: >= 0 } && centre.X <= Screen.size.X && centre.Y <= Screen.size.Y
            && (shown.clip < 0 || Runtime.Current.Interface.Clips[shown.clip].Contains(centre));
    }

    static string TextOf(Widget widget) => string.Join(' ',
        widget.parts.graphics.Where(graphic => !graphic.isHidden && graphic.VisibleText != "")
            .Select(graphic => TextLayout.WithoutMarkup(graphic.VisibleText)));

    /// <summary>True if the pointer can reach a widget with this name or text.</summary>
    public static bool CanTouch(string target) => FreePoint(WidgetsFor(target), out _) != null;

    static List<Widget> WidgetsFor(string target)
    {
        List<Widget> widgets = Find(shown => shown.widget.name == target);
        if (widgets.Count > 0)
            return widgets;
        string[] translations = ScriptTranslator.For(target);
        widgets = Find(shown => IsVisible(shown) && translations.Contains(TextOf(shown.widget)));
        return widgets.Count > 0 || World.Find(target) != null ? widgets
            : Find(shown => IsVisible(shown) && translations.Contains(TextLayout.WithoutMarkup(shown.widget.tooltipText)));   // an item in a slot

        static List<Widget> Find(Func<VisibleWidget, bool> isWanted) => [.. Shown.Where(isWanted).Select(shown => shown.widget)];
    }

    /// <summary>A screen point where the pointer reaches the widget or object with this name or text. Throws if something covers it.</summary>
    public static Vector2 PointOn(string target)
    {
        if (target.Split(',') is [var xText, var yText] && float.TryParse(xText, out float x) && float.TryParse(yText, out float y))
            return new(x - Screen.corner.X, Screen.size.Y - (y - Screen.corner.Y));   // pixels from the upper left corner, as in a screenshot
        List<Widget> widgets = WidgetsFor(target);
        Vector2? point;
        string? obstacle;
        if (widgets.Count > 0)
            point = FreePoint(widgets, out obstacle);
        else if (World.Find(target) is not { } item)
            throw new PlayException($"Nothing on the screen is called '{target}'."
                + SceneProblems.Suggest(target, Texts.Concat(World.FindAll<Component>().Select(part => part.name))));
        else if (Camera.Main is { } camera)
            point = FreePoint(item, camera, out obstacle);
        else
            throw new PlayException($"'{target}' isn't visible: no camera is active.");

        return point ?? throw new PlayException(obstacle == null
            ? $"'{target}' is outside the view, or can't be tapped." : $"'{target}' is covered by '{obstacle}'.");
    }

    static Vector2? FreePoint(List<Widget> widgets, out string? obstacle)
    {
        obstacle = null;
        foreach (Vector2 point in widgets.AsEnumerable().Reverse().SelectMany(PointsOn))
        {
            Widget? hit = Runtime.Current.Interface.HitAt(point);
            if (hit != null && RelativesOf(hit).Any(widgets.Contains))
                return point;
            obstacle ??= hit?.name;
        }
        return null;
    }

    public static Vector2? FreePoint(GameObject item, Camera camera, out string? obstacle)
    {
        obstacle = null;
        foreach (Vector2 point in PointsOn(item, camera))
        {
            GameObject? hit = Runtime.Current.Interface.HitAt(point)?.gameObject ?? PointerInput.ObjectAt(point);
            if (hit?.IsBelow(item) == true)
                return point;
            obstacle ??= hit?.name;
        }
        return null;
    }

    /// <summary>
    /// Parents and children of a widget: a tap on a button's label counts for the button, and one on a panel's background for the panel.
    /// </summary>
    static IEnumerable<Widget> RelativesOf(Widget hit)
    {
        for (GameObject? current = hit.gameObject; current != null; current = current.parent)
            if (current.Get<Widget>() is { } widget)
                yield return widget;
        foreach (Widget inner in hit.gameObject.GetAllBelow<Widget>())
            yield return inner;
    }

    static readonly Vector2[] SamplePoints = [new(0), new(-0.3f, 0), new(0.3f, 0), new(0, 0.3f), new(0, -0.3f), new(-0.4f, 0.4f), new(0.4f, -0.4f)];

    static IEnumerable<Vector2> PointsOn(Widget widget) =>
        SamplePoints.Select(sample => Vector2.Transform(widget.currentSize * (sample + new Vector2(0.5f) - widget.pivot), widget.toScreen))
            .Where(IsOnScreen);

    static IEnumerable<Vector2> PointsOn(GameObject item, Camera camera) =>
        from collider in item.GetAllBelow<Collider>()
        where collider.isEnabled
        from sample in SamplePoints
        let offset = camera.transform.right * sample.X + camera.transform.up * sample.Y
        let point = camera.WorldToScreen(collider.WorldCentre + offset * (collider.Bounds.max - collider.Bounds.min))
        where point.Z > 0 && IsOnScreen(new(point.X, point.Y))
        select new Vector2(point.X, point.Y);

    static bool IsOnScreen(Vector2 point) => point is { X: >= 0, Y: >= 0 } && point.X <= Screen.size.X && point.Y <= Screen.size.Y;
}
