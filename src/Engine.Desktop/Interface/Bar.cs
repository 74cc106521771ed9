namespace Engine.Desktop;

static class Bar
{
    public static void Draw(float x, float y, int width, int height, float share, string text)
    {
        int left = (int)x, top = (int)y, filled = (int)(width * share);
        DrawRectangle(left - 2, top - 2, width + 4, height + 4, Color.Black);
        DrawRectangleLinesEx(new(left - 1, top - 1, width + 2, height + 2), 1, Colours.Solid(Palette.GoldDull));
        DrawRectangleGradientV(left, top, width, height, Colours.Solid(0x0C090B), Colours.Solid(0x1E181B));

        DrawRectangleGradientV(left, top, filled, height, Colours.Solid(Palette.HealthLight), Colours.Solid(Palette.HealthDark));
        DrawRectangle(left, top + 1, filled, Math.Max(1, (int)(height * 0.28f)), Colours.Solid(0xFFFFFF, 46));
        DrawRectangle(left + filled - 1, top, 2, height, Colours.Solid(Palette.Bright, 150));
        for (int quarter = 1; quarter < 4; quarter++)
            DrawRectangle(left + width * quarter / 4, top, 1, height, Colours.Solid(0x000000, 90));

        Lettering.Draw(text, x + width / 2f, y + height / 2f - 8, 14, Typeface.Number, 0xFFF4E0, Align.Centre);
    }
}
