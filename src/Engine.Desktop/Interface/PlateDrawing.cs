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
                DrawEmber(plate.skin == "tab", button, brush, area);
                if (!button.isPressable && plate.skin == "row")
                    brush.Sprite("Signs/locked", new(area.X + area.Width - 33 * brush.Unit, area.Centre().Y), 27);
                break;
            case "slider":
                DrawTrack(plate.Get<Slider>()?.share ?? 0, brush, area);
                break;
            case "toggle":
                DrawPlate(PlateStyle.Find("choice")!, plate, brush, area);
                if (plate.Get<Toggle>() is { isOn: true })
                    brush.Sprite("Signs/done", area.Centre(), 36);
                break;
            case "choice":
                DrawPlate(PlateStyle.Find("choice")!, plate, brush, area);
                brush.Sprite("Signs/down", new Vector2(area.X + area.Width - 28 * brush.Unit, area.Centre().Y), 20);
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
        Plates.Draw(hasFocus ? PlateStyle.Find("focused")! : style, area, brush.Fine, brush.Ink(plate.tint), plate);
    }

    static void DrawButton(Plate plate, Button button, WidgetBrush brush, Rectangle area)
    {
        PlateStyle style = PlateStyle.Find(!button.isPressable ? "off button" : button.isBright || button.isChosen ? "bright button" : "button")!;
        Colour light = button.isDown ? Colour.Lerp(plate.tint, Colour.Black, 0.2f) : plate.tint;
        if (button.isDown)
            area.Y += brush.Thick(2);
        Plates.Draw(style, area, brush.Fine, brush.Ink(light), plate);
        if (button is { hover: > 0, isPressable: true })
            DrawRectangleRec(area.Inside(3 * brush.Fine), brush.Ink(0xFFE0B0, 0.13f * button.hover));
    }

    /// <summary>Draws the glow of rows (from the left) and tabs (from below). Selected ones also have a gold line on that side.</summary>
    static void DrawEmber(bool isTab, Button button, WidgetBrush brush, Rectangle area)
    {
        float glow = button.isChosen ? 1 : button.isPressable && !isTab ? button.hover * 0.4f : 0;
        if (glow <= 0)
            return;
        Color ember = brush.Ink(0x8A3A22, 0.72f * glow), dark = brush.Ink(0x50201A, isTab ? 0.12f * glow : 0);
        if (isTab)
            DrawRectangleGradientEx(area, dark, ember, ember, dark);
        else
            DrawRectangleGradientEx(area, ember, ember, dark, dark);
        if (!button.isChosen)
            return;
        int line = brush.Thick(4);
        DrawRectangleRec(isTab ? area with { Y = area.Y + area.Height - line, Height = line } : area with { Width = line },
            brush.Ink(Palette.Selection));
    }

    /// <summary>Colour of the text on a button, a tab or a row.</summary>
    public static Colour Words(string skin, Button button, Colour usual) => skin switch
    {
        "tab" when button.isChosen => TextColours.Bright,
        "tab" => Colour.Lerp(TextColours.Quiet, TextColours.Bright, button.hover),
        "button" when button.isBright || button.isChosen => TextColours.Bright,
        "row" when button.isChosen => TextColours.Bright,
        _ => usual,
    };

    static void DrawTrack(float share, WidgetBrush brush, Rectangle area)
    {
        int thick = brush.Thick(6), knob = brush.Thick(30);
        float y = Round(area.Centre().Y - thick / 2f), at = area.X + knob / 2f + (area.Width - knob) * share;
        DrawRectangleRec(new(area.X, y, area.Width, thick), brush.Ink(0x0A0809));
        DrawRectangleGradientEx(new(area.X, y + 1, at - area.X, Math.Max(1, thick - 2)), brush.Ink(0xB87832), brush.Ink(0xB87832),
            brush.Ink(0xF0B860), brush.Ink(0xF0B860));
        Plates.Draw(PlateStyle.Find("knob")!, new(Round(at - knob / 2f), Round(area.Centre().Y - knob / 2f), knob, knob),
            brush.Fine, brush.Ink(Colour.White));
    }
}
