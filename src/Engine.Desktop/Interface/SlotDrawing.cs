namespace Engine.Desktop;

/// <summary>Draws a slot for an item or a skill, with its amount, tier, sockets, cost and other marks.</summary>
static class SlotDrawing
{
    const float PulseSeconds = 0.6f;

    public static void Draw(Slot slot, WidgetBrush brush, Rectangle area)
    {
        if (slot.isNew)
            area = area.Inside(area.Width * 0.1f * Pulse());
        Plates.Draw(slot.rarity is { } rarity ? PlateStyle.ForRarity(rarity) : PlateStyle.Find("slot")!, area,
            brush.PlateScale, brush.ToColor(slot.tint));

        WidgetBrush pictureBrush = brush with { Alpha = brush.Alpha * (slot.isDimmed ? 0.35f : slot.isEmpty ? 0.25f : 1) };
        string sprite = slot.isEmpty ? slot.emptySprite : slot.sprite;
        float margin = slot.isEmpty ? 0.18f : slot.rarity == null ? 0.03f : 0.07f;
        if (sprite != "" && SpriteCache.Find(sprite, area.Width * (1 - 2 * margin)) is { } picture)
            DrawTexturePro(picture, new(0, 0, picture.Width, picture.Height), area.Inside(area.Width * margin), default, 0,
                pictureBrush.ToColor(slot.tint));
        DrawMarks(slot, pictureBrush, area);
        if (slot.mark != "")
        {
            DrawRectangleRec(area.Inside(2 * brush.Unit), brush.ToColor(0x2A0A04, 0.6f));
            brush.DrawSprite(slot.mark, area.Centre(), 66);
        }

        if (slot.isHovered)
            DrawRectangleLinesEx(area, brush.ToWholePixels(2), brush.ToColor(Palette.GoldLight, 0.55f));
        if (slot.isChosen || slot.isRefused)
            DrawRectangleLinesEx(area.Inside(-brush.ToWholePixels(2)), brush.ToWholePixels(4),
                brush.ToColor(slot.isRefused ? 0xE8694F : Palette.Selection));
    }

    static float Pulse()
    {
        float progress = (float)(GameTime.unscaledNow % PulseSeconds / PulseSeconds);
        return SmoothStep(0, 1, 1 - Math.Abs(progress * 2 - 1));
    }

    static void DrawMarks(Slot slot, WidgetBrush brush, Rectangle area)
    {
        float unit = brush.Unit, right = area.X + area.Width, bottom = area.Y + area.Height;
        Color bright = brush.ToColor(Palette.Bright);
        if (slot.wait > 0)
        {
            DrawRectangleRec(area.Inside(2 * unit), brush.ToColor(0x000000, 0.6f));
            brush.DrawText(Numerals.Of(slot.wait), area.Centre() - new Vector2(0, 22 * unit), Typeface.Number, 42, bright, TextAlign.Center);
        }
        if (slot.amount > 0)
            brush.DrawText(Numerals.Of(slot.amount), new(right - 8 * unit, bottom - 30 * unit), Typeface.Number, 22, bright, TextAlign.Right);
        if (slot.tier > 0)
            brush.DrawText(Numerals.WithPlus(slot.tier), new(area.X + 6 * unit, area.Y + 3 * unit), Typeface.Number, 21, brush.ToColor(0xF2D9A0));
        if (slot.keyName != "")
            brush.DrawText(slot.keyName, new(area.X + 6 * unit, bottom - 28 * unit), Typeface.Number, 21, bright);
        for (int i = 0; i < slot.sockets; i++)
            brush.DrawPlate(i < slot.filledSockets ? "socket" : "empty socket", new(area.X + (14 + i * 15) * unit, bottom - 14 * unit), 16);
        if (slot.cost > 0)
        {
            Vector2 corner = new(right - 14 * unit, area.Y + 14 * unit);
            brush.DrawPlate("action point", corner, 36);
            brush.DrawText(Numerals.Of(slot.cost), corner - new Vector2(0, 11 * unit), Typeface.Number, 20, brush.ToColor(0x2A1806),
                TextAlign.Center, hasShadow: false);
        }
    }
}

/// <summary>Cache of numbers as strings, because they are drawn in every frame.</summary>
static class Numerals
{
    static readonly Dictionary<int, string> texts = [], textsWithPlus = [];

    static Numerals() => Texts.LanguageChanged += texts.Clear;

    public static string Of(int number) => texts.TryGetValue(number, out string? text) ? text : texts[number] = Texts.Amount(number);
    public static string WithPlus(int number) => textsWithPlus.TryGetValue(number, out string? text) ? text : textsWithPlus[number] = $"+{number}";
}
