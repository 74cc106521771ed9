namespace Engine.Desktop;

static class BarDrawing
{
    /// <summary>Thinner bars have no frame.</summary>
    const float SlimBelow = 12;

    static readonly Dictionary<string, (int light, int dark)> Colour = new()
    {
        ["health"]     = (Palette.HealthLight, Palette.HealthDark),
        ["friend"]     = (0x7AC05A, 0x2C5A22),
        ["experience"] = (0x86B4F0, 0x3A62A8),
        ["progress"]   = (0xF0B860, 0xB06418),
        ["rest"]       = (0x8A8078, 0x4A4440),
    };

    const string PenStrokes = "strokes";

    public static IEnumerable<string> Skins => Colour.Keys.Append(PenStrokes);

    public static void Draw(Bar bar, WidgetBrush brush, Rectangle area)
    {
        if (bar.skin == PenStrokes)
        {
            DrawStrokes(bar, brush, area);
            return;
        }
        var (light, dark) = Colour.GetValueOrDefault(bar.skin, Colour["health"]);
        Rectangle whole = area;
        bool isSlim = area.Height < SlimBelow * brush.Unit;
        if (!isSlim)
        {
            DrawRectangleRec(area, brush.Ink(0x000000));
            DrawRectangleLinesEx(area.Inside(1), 1, brush.Ink(Palette.GoldDull));
            area = area.Inside(2);
        }
        DrawRectangleGradientEx(area, brush.Ink(0x0C090B), brush.Ink(0x1E181B), brush.Ink(0x1E181B), brush.Ink(0x0C090B));

        float front = Round(area.Width * bar.value), lost = Round(area.Width * bar.lost),
            gained = Round(area.Width * Math.Clamp(bar.value + bar.gain, 0, 1));
        if (lost > front)
            DrawRectangleRec(area with { X = area.X + front, Width = lost - front }, brush.Ink(0xE8D0A0, 0.75f));
        if (gained > front)
            Fill(area with { X = area.X + front, Width = gained - front }, Colour["friend"], isSlim, brush);
        if (front > 0)
            Fill(area with { Width = front }, (light, dark), isSlim, brush);
        float end = Math.Max(front, gained);
        if (end > 0 && !isSlim && bar.text == "")   // not with a text, where this line would look like another digit
            DrawRectangleRec(area with { X = area.X + end - 2, Width = 2 }, brush.Ink(Palette.Bright, 0.6f));
        if (!isSlim)
            for (int quarter = 1; quarter < 4; quarter++)
                DrawRectangleRec(area with { X = Round(area.X + area.Width * quarter / 4), Width = 1 }, brush.Ink(0x000000, 0.35f));
        if (bar.text != "")
            brush.Words(bar.text, whole.Centre() - new Vector2(0, 11 * brush.Unit), Typeface.Number, 21, brush.Ink(0xFFF4E0), TextAlign.Center);
    }

    /// <summary>Draws the value as ten tally marks. What is still to be gained is red.</summary>
    static void DrawStrokes(Bar bar, WidgetBrush brush, Rectangle area)
    {
        const int Strokes = 10;
        for (int i = 0; i < Strokes; i++)
        {
            float uneven = Noise.Hash(i, 3, 1) - 0.5f, high = area.Height / brush.Unit;
            Vector2 at = new(area.X + area.Width * (i + 0.5f + 0.25f * uneven) / Strokes, area.Centre().Y + area.Height * 0.12f * uneven);
            float written = Math.Clamp(bar.value * Strokes - i, 0, 1), both = Math.Clamp((bar.value + bar.gain) * Strokes - i, 0, 1);
            string stroke = $"Signs/penStroke{i % 3 + 1}";
            (brush with { Alpha = brush.Alpha * Math.Max(written, 0.16f) }).Sprite(stroke, at, high);
            (brush with { Alpha = brush.Alpha * (both - written) }).Sprite($"{stroke}Red", at, high);
        }
    }

    /// <summary>Draws the scroll bar beside the list, so that it covers nothing.</summary>
    public static void DrawScrollBar(ScrollArea scroll, WidgetBrush brush, Rectangle area)
    {
        if (scroll.overflow <= 0)
            return;
        int thick = brush.Thick(5), gap = brush.Thick(9);
        float length = scroll.isHorizontal ? area.Width : area.Height, seen = length / (length + scroll.overflow * brush.Unit) * length;
        float start = (length - seen) * scroll.position;
        Rectangle track = scroll.isHorizontal ? new(area.X, area.Y + area.Height + gap, length, thick)
            : new(area.X + area.Width + gap, area.Y, thick, length);
        DrawRectangleRec(track, brush.Ink(0x000000, 0.45f));
        DrawRectangleRec(scroll.isHorizontal ? track with { X = track.X + start, Width = seen } : track with { Y = track.Y + start, Height = seen },
            brush.Ink(Palette.GoldDull));
    }

    static void Fill(Rectangle area, (int light, int dark) colours, bool isSlim, WidgetBrush brush)
    {
        Color light = brush.Ink(colours.light), dark = brush.Ink(colours.dark);
        DrawRectangleGradientEx(area, light, dark, dark, light);
        if (!isSlim)
            DrawRectangleRec(area with { Y = area.Y + 1, Height = Math.Max(1, Round(area.Height * 0.28f)) }, brush.Ink(0xFFFFFF, 0.18f));
    }
}
