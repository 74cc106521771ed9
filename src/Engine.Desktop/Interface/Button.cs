namespace Engine.Desktop;

static class Button
{
    public static void Draw(string text, float x, float y, int width, int height, PlateStyle? style = null, int textHeight = 21)
    {
        style ??= PlateStyle.Button;
        int colour = style == PlateStyle.OffButton ? 0x8D8580 : style == PlateStyle.ChosenButton ? 0xFFF0CC : 0xF0DCB4;
        Plate.Draw(style, x, y, width, height);
        Lettering.Draw(text, x + width / 2f, y + height / 2f - textHeight * 0.56f, textHeight, Typeface.Heading, colour, Align.Centre);
    }
}
