namespace Engine.Desktop;

/// <summary>Opacity and scale of the widget that is being drawn.</summary>
/// <param name="Alpha">From 0 to 1, including the opacity of all parents.</param>
/// <param name="Unit">Pixels per canvas unit.</param>
readonly record struct WidgetBrush(float Alpha, float Unit)
{
    /// <summary>Scale for decorated borders, which are designed in pixels for a window height of 720.</summary>
    public float PlateScale => Unit * 1.5f;

    public Color ToColor(Colour colour) => new(
        Colours.ToByte(colour.r), Colours.ToByte(colour.g), Colours.ToByte(colour.b), Colours.ToByte(colour.a * Alpha));

    public Color ToColor(int hex, float opacity = 1) => Colours.ToColor(hex, (int)(255 * Math.Clamp(opacity * Alpha, 0, 1)));

    /// <summary>Converts a thickness to whole pixels, at least one.</summary>
    public int ToWholePixels(float units) => Math.Max(1, (int)Round(units * Unit));

    /// <summary>Sum of red, green and blue up to which text has no shadow. Dark text is on paper, where a shadow would look dirty.</summary>
    const int DarkInk = 300;

    public void DrawText(string text, Vector2 position, Typeface typeface, float units, Color colour, TextAlign align = TextAlign.Left,
        bool hasShadow = true, bool hasHalo = false)
    {
        const float HaloWidth = 3.5f;
        float height = units * Unit;
        if (align != TextAlign.Left)
            position.X -= FontMetrics.Of(typeface).Width(text, height) * (align == TextAlign.Center ? 0.5f : 1);
        if (hasHalo)
            TextRenderer.Draw(text, position, typeface, height, Color.Black with { A = (byte)(colour.A * 0.85f) },
                blur: (int)Round(HaloWidth * PlateScale));
        if (hasShadow && colour.R + colour.G + colour.B > DarkInk)
            TextRenderer.Draw(text, position + new Vector2(1, 1.5f) * PlateScale, typeface, height,
                Color.Black with { A = (byte)(colour.A * 0.75f) });
        TextRenderer.Draw(text, position, typeface, height, colour);
    }

    public void DrawSprite(string name, Vector2 centre, float units)
    {
        float size = Round(units * Unit);
        if (SpriteCache.Find(name, size) is { } picture)
            DrawTexturePro(picture, new(0, 0, picture.Width, picture.Height),
                new(Round(centre.X - size / 2), Round(centre.Y - size / 2), size, size), default, 0, ToColor(Colour.White));
    }

    /// <summary>Draws a small plate centred on a point.</summary>
    public void DrawPlate(string skin, Vector2 centre, float units)
    {
        float size = Round(units * Unit);
        Plates.Draw(PlateStyle.Find(skin)!, new(Round(centre.X - size / 2), Round(centre.Y - size / 2), size, size), PlateScale, ToColor(Colour.White));
    }
}

static class Rectangles
{
    public static Rectangle Inside(this Rectangle area, float margin) =>
        new(area.X + margin, area.Y + margin, Math.Max(0, area.Width - 2 * margin), Math.Max(0, area.Height - 2 * margin));

    public static Vector2 Centre(this Rectangle area) => area.Position + area.Size / 2;
}
