namespace Engine.Desktop;

/// <summary>Draws the widgets in the order of the interface layer. Layout has already said where everything lies.</summary>
sealed class InterfacePainter
{
    const float ShadowAlpha = 190 / 255f;

    readonly HashSet<string> missing = [];

    float scale;        // pixels a unit of the canvas
    float plateScale;   // the window's height in units of 720 pixels
    float alpha;

    public void Draw(InterfaceLayer layer)
    {
        int clip = -1;
        foreach (ShownWidget shown in layer.Shown)
        {
            if (shown.alpha <= 0.003f)
                continue;
            if (shown.clip != clip)
                Clip(layer, clip = shown.clip);
            Draw(shown);
        }
        if (clip >= 0)
            EndScissorMode();
    }

    static void Clip(InterfaceLayer layer, int clip)
    {
        EndScissorMode();
        if (clip < 0)
            return;
        var (low, high) = layer.Clips[clip];
        Vector2 size = Vector2.Max(high - low, Vector2.Zero);
        BeginScissorMode((int)low.X, (int)(Screen.size.Y - high.Y), (int)size.X, (int)size.Y);
    }

    void Draw(ShownWidget shown)
    {
        Widget widget = shown.widget;
        Matrix3x2 place = widget.toScreen;
        alpha = shown.alpha;
        plateScale = Math.Max(0.2f, Screen.size.Y / 720);

        // Upright widgets are drawn pixel by pixel; turned or growing ones as a whole, as nobody reads them meanwhile.
        float canvasScale = widget.gameObject.GetInParents<Canvas>()?.scaleFactor ?? 1;
        float grown = new Vector2(place.M11, place.M12).Length() / canvasScale, turn = Atan2(place.M12, place.M11);
        bool isUpright = Math.Abs(turn) < 0.001f;
        scale = isUpright ? place.M11 : canvasScale;
        Vector2 size = widget.laidOutSize * scale, pivot = new(place.M31, Screen.size.Y - place.M32);
        Vector2 corner = new(-widget.pivot.X * size.X, -(1 - widget.pivot.Y) * size.Y);
        if (isUpright)
        {
            DrawParts(widget, new(Round(pivot.X + corner.X), Round(pivot.Y + corner.Y), Round(size.X), Round(size.Y)));
            return;
        }

        Rlgl.PushMatrix();
        Rlgl.Translatef(pivot.X, pivot.Y, 0);
        Rlgl.Rotatef(-turn * 180 / PI, 0, 0, 1);
        Rlgl.Scalef(grown, grown, 1);
        DrawParts(widget, new(corner, size));
        Rlgl.PopMatrix();
    }

    void DrawParts(Widget widget, Rectangle area)
    {
        foreach (Component component in widget.gameObject.Components)
            switch (component)
            {
                case Plate { isHidden: false } plate: DrawPlate(plate, area); break;
                case Shade { isHidden: false } shade: DrawShade(shade, area); break;
                case Picture { isHidden: false } picture: DrawPicture(picture, area); break;
                case Bar { isHidden: false } bar: DrawBar(bar, area); break;
                case Text { isHidden: false } text: DrawText(text, area); break;
                case Slider slider: DrawKnob(slider, area); break;
                case Toggle { isOn: true }: DrawTick(area); break;
            }
    }

    Color Ink(Colour colour) => new(
        Colours.ToByte(colour.r), Colours.ToByte(colour.g), Colours.ToByte(colour.b), Colours.ToByte(colour.a * alpha));

    Color Ink(int hex, float opacity = 1) => Colours.Solid(hex, (int)(255 * opacity * alpha));

    // ---- Plates ----

    void DrawPlate(Plate plate, Rectangle area)
    {
        Button? button = plate.Get<Button>();
        string skin = plate.skin;
        if (skin == "button" && button != null)
            skin = !button.isPressable ? "off button" : button.isBright ? "bright button" : "button";
        if (skin is "row" or "chosenRow")
            DrawRow(skin == "chosenRow", button, area);
        else if (PlateStyle.Find(skin) is { } style && area is { Width: >= 2, Height: >= 2 })
        {
            Texture2D texture = Plates.Get(style, (int)area.Width, (int)area.Height, plateScale);
            int press = button is { isDown: true } ? (int)Math.Max(1, 2 * plateScale) : 0;
            DrawTextureV(texture, new(area.X, area.Y + press), Ink(button is { isDown: true } ? Colour.Lerp(plate.tint, Colour.Black, 0.2f) : plate.tint));
        }
        else if (skin != "none" && missing.Add("plate " + skin))
            Log.Error($"{plate.gameObject.source}: there is no plate skin '{skin}'.");

        if (button is { hover: > 0, isPressable: true } && skin is not ("row" or "chosenRow"))
            DrawRectangleRec(Inside(area, 3 * plateScale), Ink(0xFFE0B0, 0.10f * button.hover));
    }

    static Rectangle Inside(Rectangle area, float margin) =>
        new(area.X + margin, area.Y + margin, Math.Max(0, area.Width - 2 * margin), Math.Max(0, area.Height - 2 * margin));

    /// <summary>Ember fades out to the right; the chosen row has a gold line at its left.</summary>
    void DrawRow(bool isChosen, Button? button, Rectangle area)
    {
        float ember = Math.Max(isChosen ? 0.62f : 0, (button?.hover ?? 0) * 0.3f);
        if (ember > 0)
            DrawRectangleGradientH((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height, Ink(0x7A3420, ember), Ink(0x7A3420, 0));
        if (isChosen)
            DrawRectangle((int)area.X, (int)area.Y, (int)Math.Max(2, 2.7f * plateScale), (int)area.Height, Ink(Palette.Selection));
    }

    void DrawShade(Shade shade, Rectangle area)
    {
        if (shade.isFading)
            DrawRectangleGradientH((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height, Ink(shade.tint), Ink(shade.fadeTo));
        else
            DrawRectangleRec(area, Ink(shade.tint));
    }

    void DrawPicture(Picture picture, Rectangle area)
    {
        if (picture.sprite == "" || SpriteBook.Find(picture.sprite, (int)Math.Max(area.Width, area.Height)) is not { } texture)
            return;
        if (!picture.stretches)
        {
            float fit = Math.Min(area.Width / texture.Width, area.Height / texture.Height);
            Vector2 size = new Vector2(texture.Width, texture.Height) * fit;
            area = new(area.Position + (area.Size - size) / 2, size);
        }
        DrawTexturePro(texture, new(0, 0, texture.Width * picture.fill, texture.Height), area with { Width = area.Width * picture.fill },
            default, 0, Ink(picture.tint));
    }

    // ---- Bars ----

    static readonly Dictionary<string, (int light, int dark)> BarColours = new()
    {
        ["health"]     = (Palette.HealthLight, Palette.HealthDark),
        ["friend"]     = (0x7AC05A, 0x2C5A22),
        ["experience"] = (0x86B4F0, 0x3A62A8),
        ["progress"]   = (0xF0B840, 0x8A4A14),
    };

    void DrawBar(Bar bar, Rectangle area)
    {
        var (light, dark) = BarColours.GetValueOrDefault(bar.skin, BarColours["health"]);
        int left = (int)area.X, top = (int)area.Y, width = (int)area.Width, height = (int)area.Height;
        bool isSlim = height < 6 * plateScale;
        if (!isSlim)
        {
            DrawRectangle(left, top, width, height, Ink(0x000000));
            DrawRectangleLinesEx(new(left + 1, top + 1, width - 2, height - 2), 1, Ink(Palette.GoldDull));
            (left, top, width, height) = (left + 2, top + 2, width - 4, height - 4);
        }
        DrawRectangleGradientV(left, top, width, height, Ink(0x0C090B), Ink(0x1E181B));

        int filled = (int)(width * bar.value), lost = (int)(width * bar.lost);
        if (lost > filled)
            DrawRectangle(left + filled, top, lost - filled, height, Ink(0xE8D0A0, 0.75f));
        DrawRectangleGradientV(left, top, filled, height, Ink(light), Ink(dark));
        if (isSlim || filled <= 0)
            return;
        DrawRectangle(left, top + 1, filled, Math.Max(1, (int)(height * 0.28f)), Ink(0xFFFFFF, 0.18f));
        DrawRectangle(left + filled - 1, top, 2, height, Ink(Palette.Bright, 0.6f));
        for (int quarter = 1; quarter < 4; quarter++)
            DrawRectangle(left + width * quarter / 4, top, 1, height, Ink(0x000000, 0.35f));
    }

    void DrawKnob(Slider slider, Rectangle area)
    {
        Rectangle track = Inside(area, 4 * plateScale);
        float width = 12 * plateScale, middle = track.X + width / 2 + (track.Width - width) * slider.share;
        DrawRectangleGradientH((int)track.X, (int)track.Y, (int)(middle - track.X), (int)track.Height, Ink(0x4C1A12), Ink(0x9A4028));
        Texture2D knob = Plates.Get(PlateStyle.Find("bright button")!, (int)width, (int)area.Height, plateScale);
        DrawTextureV(knob, new(Round(middle - width / 2), area.Y), Ink(Colour.White));
    }

    void DrawTick(Rectangle area)
    {
        Vector2 At(float x, float y) => new(area.X + x * area.Height, area.Y + y * area.Height);
        DrawLineEx(At(0.25f, 0.52f), At(0.43f, 0.72f), 3 * plateScale, Ink(Palette.Selection));
        DrawLineEx(At(0.42f, 0.72f), At(0.76f, 0.28f), 3 * plateScale, Ink(Palette.Selection));
    }

    // ---- Words ----

    void DrawText(Text text, Rectangle area)
    {
        TextStyle style = text.Style;
        float width = area.Width / scale;
        if (style.typeface == Typeface.Title)
        {
            GoldenTitle.Get(text.text).Draw(area.Position, text.Height * scale, alpha);
            return;
        }

        TextLayout layout = text.LayoutFor(width);
        float top = layout.Top(area.Height / scale, text.middle);
        Colour plain = new(style.colour.r * text.tint.r, style.colour.g * text.tint.g, style.colour.b * text.tint.b, text.tint.a);
        if (text.GetInParentsButton() is { isPressable: false })
            plain = Colour.Parse("8D8580");
        foreach (TextRun run in layout.Runs)
        {
            Vector2 place = area.Position + new Vector2(run.x + layout.LineStart(run.line, text.align, width), top + run.y) * scale;
            Lettering.Draw(run.letters, place + new Vector2(1, 1.5f) * plateScale, run.typeface, run.height * scale, Ink(0x000000, ShadowAlpha));
            Lettering.Draw(run.letters, place, run.typeface, run.height * scale, Ink(run.colour ?? plain));
        }
    }
}

static class TextOwners
{
    /// <summary>The button whose words these are: they turn grey with it.</summary>
    public static Button? GetInParentsButton(this Text text) => text.gameObject.parent?.Get<Button>();
}
