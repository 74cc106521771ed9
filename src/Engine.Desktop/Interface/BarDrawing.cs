namespace Engine.Desktop;

static class BarDrawing
{
    /// <summary>Thinner bars have no frame.</summary>
    const float MinFramedHeight = 12;

    static readonly Dictionary<string, (int light, int dark)> SkinColours = new()
    {
        ["health"]     = (Palette.HealthLight, Palette.HealthDark),
        ["friend"]     = (0x7AC05A, 0x2C5A22),
        ["experience"] = (0x86B4F0, 0x3A62A8),
        ["progress"]   = (0xF0B860, 0xB06418),
        ["rest"]       = (0x8A8078, 0x4A4440),
    };

    const string PenStrokes = "strokes";

    public static IEnumerable<string> Skins => SkinColours.Keys.Append(PenStrokes);

    public static void Draw(Bar bar, WidgetBrush brush, Rectangle area)
    {
        if (bar.skin == PenStrokes)
        {
            DrawStrokes(bar, brush, area);
            return;
        }
        var (light, dark) = SkinColours.GetValueOrDefault(bar.skin, SkinColours["health"]);
        Rectangle outerArea = area;
        bool isSlim = area.Height < MinFramedHeight * brush.Unit;
        if (!isSlim)
        {
            DrawRectangleRec(area, brush.ToColor(0x000000));
            DrawRectangleLinesEx(area.Inside(1), 1, brush.ToColor(Palette.GoldDull));
            area = area.Inside(2);
        }
        if (isSlim && bar.skin == "experience")
            DrawRectangleRec(area, brush.ToColor(0x40383A));   // lighter than its panel, because it has no frame
        else
            DrawRectangleGradientEx(area, brush.ToColor(0x0C090B), brush.ToColor(0x1E181B), brush.ToColor(0x1E181B), brush.ToColor(0x0C090B));

        float valueWidth = Round(area.Width * bar.value), lostWidth = Round(area.Width * bar.lost),
            gainedWidth = Round(area.Width * Math.Clamp(bar.value + bar.gain, 0, 1));
        if (lostWidth > valueWidth)
            DrawRectangleRec(area with { X = area.X + valueWidth, Width = lostWidth - valueWidth }, brush.ToColor(0xE8D0A0, 0.75f));
        if (gainedWidth > valueWidth)
            Fill(area with { X = area.X + valueWidth, Width = gainedWidth - valueWidth }, SkinColours["friend"], isSlim, brush);
        if (valueWidth > 0)
            Fill(area with { Width = valueWidth }, (light, dark), isSlim, brush);
        float endWidth = Math.Max(valueWidth, gainedWidth);
        if (endWidth > 0 && !isSlim && bar.text == "")   // not with a text, where this line would look like another digit
            DrawRectangleRec(area with { X = area.X + endWidth - 2, Width = 2 }, brush.ToColor(Palette.Bright, 0.6f));
        if (!isSlim)
            for (int quarter = 1; quarter < 4; quarter++)
                DrawRectangleRec(area with { X = Round(area.X + area.Width * quarter / 4), Width = 1 }, brush.ToColor(0x000000, 0.35f));
        if (bar.text != "")
            brush.DrawText(bar.text, outerArea.Centre() - new Vector2(0, 11 * brush.Unit), Typeface.Number, 21,
                brush.ToColor(0xFFF4E0), TextAlign.Center);
    }

    /// <summary>Draws the value as ten tally marks. What is still to be gained is red.</summary>
    static void DrawStrokes(Bar bar, WidgetBrush brush, Rectangle area)
    {
        const int Strokes = 10;
        for (int i = 0; i < Strokes; i++)
        {
            float unevenness = Noise.Hash(i, 3, 1) - 0.5f, height = area.Height / brush.Unit;
            Vector2 position = new(area.X + area.Width * (i + 0.5f + 0.25f * unevenness) / Strokes,
                area.Centre().Y + area.Height * 0.12f * unevenness);
            float filled = Math.Clamp(bar.value * Strokes - i, 0, 1), filledWithGain = Math.Clamp((bar.value + bar.gain) * Strokes - i, 0, 1);
            string stroke = $"Signs/penStroke{i % 3 + 1}";
            (brush with { Alpha = brush.Alpha * Math.Max(filled, 0.16f) }).DrawSprite(stroke, position, height);
            (brush with { Alpha = brush.Alpha * (filledWithGain - filled) }).DrawSprite($"{stroke}Red", position, height);
        }
    }

    /// <summary>Draws the scroll bar beside the list, so that it covers nothing.</summary>
    public static void DrawScrollBar(ScrollArea scroll, WidgetBrush brush, Rectangle area)
    {
        if (scroll.overflow <= 0)
            return;
        int thickness = brush.ToWholePixels(5), gap = brush.ToWholePixels(9);
        float length = scroll.isHorizontal ? area.Width : area.Height, thumbLength = length / (length + scroll.overflow * brush.Unit) * length;
        float thumbStart = (length - thumbLength) * scroll.position;
        Rectangle track = scroll.isHorizontal ? new(area.X, area.Y + area.Height + gap, length, thickness)
            : new(area.X + area.Width + gap, area.Y, thickness, length);
        DrawRectangleRec(track, brush.ToColor(0x000000, 0.45f));
        DrawRectangleRec(scroll.isHorizontal ? track with { X = track.X + thumbStart, Width = thumbLength }
            : track with { Y = track.Y + thumbStart, Height = thumbLength },
            brush.ToColor(Palette.GoldDull));
    }

    static void Fill(Rectangle area, (int light, int dark) colours, bool isSlim, WidgetBrush brush)
    {
        Color light = brush.ToColor(colours.light), dark = brush.ToColor(colours.dark);
        DrawRectangleGradientEx(area, light, dark, dark, light);
        if (!isSlim)
            DrawRectangleRec(area with { Y = area.Y + 1, Height = Math.Max(1, Round(area.Height * 0.28f)) }, brush.ToColor(0xFFFFFF, 0.18f));
    }
}
