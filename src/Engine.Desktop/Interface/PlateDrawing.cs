namespace Engine.Desktop;

/// <summary>Draws plates in their current state: hovered, pressed, selected or disabled.</summary>
static class PlateDrawing
{
    static readonly HashSet<string> missing = [];

    public static void Draw(Plate plate, Button? button, WidgetBrush brush, Rectangle area)
    {
        switch (plate.skin)
        {
            case "none":
                break;
            case "row" or "tab" when button != null:
                DrawGlow(plate.skin == "tab", button, brush, area);
                if (!button.isPressable && plate.skin == "row")
                    brush.DrawSprite("Signs/locked", new(area.X + area.Width - 33 * brush.Unit, area.Centre().Y), 27);
                break;
            case "slider":
                DrawSlider(plate.Get<Slider>()?.share ?? 0, brush, area);
                break;
            case "toggle":
                DrawPlate(PlateStyle.Find("choice")!, plate, brush, area);
                if (plate.Get<Toggle>() is { isOn: true })
                    brush.DrawSprite("Signs/done", area.Centre(), 36);
                break;
            case "choice":
                DrawPlate(PlateStyle.Find("choice")!, plate, brush, area);
                brush.DrawSprite("Signs/down", new Vector2(area.X + area.Width - 28 * brush.Unit, area.Centre().Y), 20);
                break;
            case "button" when button != null:
                DrawButton(plate, button, brush, area);
                break;
            case var skin when PlateStyle.Find(skin) is { } style:
                DrawPlate(style, plate, brush, area);
                break;
            default:
                if (missing.Add(plate.skin))
                    Log.Error($"{plate.gameObject.source}: there is no skin '{plate.skin}'.");
                break;
        }
    }

    static void DrawPlate(PlateStyle style, Plate plate, WidgetBrush brush, Rectangle area)
    {
        bool hasFocus = plate.Get<InputField>() is { hasFocus: true };
        Plates.Draw(hasFocus ? PlateStyle.Find("focused")! : style, area, brush.PlateScale, brush.ToColor(plate.tint), plate);
    }

    static void DrawButton(Plate plate, Button button, WidgetBrush brush, Rectangle area)
    {
        PlateStyle style = PlateStyle.Find(!button.isPressable ? "off button" : button.isBright || button.isChosen ? "bright button" : "button")!;
        Colour tint = button.isDown ? Colour.Lerp(plate.tint, Colour.Black, 0.2f) : plate.tint;
        if (button.isDown)
            area.Y += brush.ToWholePixels(2);
        Plates.Draw(style, area, brush.PlateScale, brush.ToColor(tint), plate);
        if (button is { hover: > 0, isPressable: true })
            DrawRectangleRec(area.Inside(3 * brush.PlateScale), brush.ToColor(0xFFE0B0, 0.13f * button.hover));
    }

    /// <summary>Draws the glow of rows (from the left) and tabs (from below). Selected ones also have a gold line on that side.</summary>
    static void DrawGlow(bool isTab, Button button, WidgetBrush brush, Rectangle area)
    {
        float glow = button.isChosen ? 1 : button.isPressable && !isTab ? button.hover * 0.4f : 0;
        if (glow <= 0)
            return;
        Color glowColour = brush.ToColor(0x8A3A22, 0.72f * glow), fadedColour = brush.ToColor(0x50201A, isTab ? 0.12f * glow : 0);
        if (isTab)
            DrawRectangleGradientEx(area, fadedColour, glowColour, glowColour, fadedColour);
        else
            DrawRectangleGradientEx(area, glowColour, glowColour, fadedColour, fadedColour);
        if (!button.isChosen)
            return;
        int lineWidth = brush.ToWholePixels(4);
        DrawRectangleRec(isTab ? area with { Y = area.Y + area.Height - lineWidth, Height = lineWidth } : area with { Width = lineWidth },
            brush.ToColor(Palette.Selection));
    }

    /// <summary>Colour of the text on a button, a tab or a row.</summary>
    public static Colour TextColour(string skin, Button button, Colour defaultColour) => skin switch
    {
        "tab" when button.isChosen => TextColours.Bright,
        "tab" => Colour.Lerp(TextColours.Quiet, TextColours.Bright, button.hover),
        "button" when button.isBright || button.isChosen => TextColours.Bright,
        "row" when button.isChosen => TextColours.Bright,
        _ => defaultColour,
    };

    static void DrawSlider(float value, WidgetBrush brush, Rectangle area)
    {
        int thickness = brush.ToWholePixels(6), knobSize = brush.ToWholePixels(Slider.KnobSize);
        float y = Round(area.Centre().Y - thickness / 2f), knobX = area.X + knobSize / 2f + (area.Width - knobSize) * value;
        DrawRectangleRec(new(area.X, y, area.Width, thickness), brush.ToColor(0x0A0809));
        DrawRectangleGradientEx(new(area.X, y + 1, knobX - area.X, Math.Max(1, thickness - 2)), brush.ToColor(0xB87832), brush.ToColor(0xB87832),
            brush.ToColor(0xF0B860), brush.ToColor(0xF0B860));
        Plates.Draw(PlateStyle.Find("knob")!, new(Round(knobX - knobSize / 2f), Round(area.Centre().Y - knobSize / 2f), knobSize, knobSize),
            brush.PlateScale, brush.ToColor(Colour.White));
    }
}
