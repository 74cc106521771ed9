namespace Engine.Desktop;

/// <summary>Draws the widgets in the order of the interface layer, at the places that layout has calculated.</summary>
sealed class InterfacePainter
{
    const float MinAlpha = 0.004f, DimAlpha = 0.42f;

    public void Draw(InterfaceLayer layer)
    {
        TextRenderer.BeginFrame();
        Plates.BeginFrame();
        SpriteCache.BeginFrame();
        int clip = -1;
        layer.Layout();
        Widget? focused = layer.Keys.FocusedWidget;
        for (int i = IndexOfLowestVisible(layer); i < layer.shown.Count; i++)
        {
            VisibleWidget shown = layer.shown[i];
            if (shown.alpha < MinAlpha || shown.widget.parts.graphics.Count == 0)
                continue;
            if (shown.clip != clip)
                Clip(layer, clip = shown.clip);
            Draw(shown);
            if (shown.widget == focused)
                DrawRing(shown, layer.Clips);   // drawn here, so that widgets above it cover its ring, too
        }
        if (clip >= 0)
            EndScissorMode();
    }

    /// <summary>A 3D scene behind a page covers everything below that page.</summary>
    static int IndexOfLowestVisible(InterfaceLayer layer)
    {
        Widget? page = Stage.Open?.gameObject.GetInParents<Widget>();
        for (int i = 0; page != null && i < layer.shown.Count; i++)
            if (layer.shown[i].widget == page)
                return i;
        return 0;
    }

    static void Clip(InterfaceLayer layer, int clip)
    {
        EndScissorMode();
        if (clip < 0)
            return;
        Rectangle area = ToRectangle(layer.Clips[clip]);
        BeginScissorMode((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
    }

    static Rectangle ToRectangle(ClipArea clip)
    {
        Vector2 size = Vector2.Max(clip.max - clip.min, Vector2.Zero);
        return new(Round(clip.min.X), Round(Screen.size.Y - clip.max.Y), Round(size.X), Round(size.Y));
    }

    static void Draw(in VisibleWidget shown)
    {
        Widget widget = shown.widget;
        Matrix3x2 transform = widget.toScreen;
        float unit = new Vector2(transform.M21, transform.M22).Length(), width = new Vector2(transform.M11, transform.M12).Length();
        if (unit < 1e-3f || width < 1e-3f)
            return;

        Vector2 size = widget.laidOutSize * unit, pivot = new(transform.M31, Screen.size.Y - transform.M32);
        Vector2 corner = new(-widget.pivot.X * size.X, -(1 - widget.pivot.Y) * size.Y);
        var brush = new WidgetBrush(shown.alpha, unit);
        if (transform.M12 == 0 && transform.M11 > 0 && Math.Abs(width - unit) < 1e-3f * unit)
        {
            corner += pivot;
            if (corner.X < Screen.size.X && corner.Y < Screen.size.Y && corner.X + size.X > 0 && corner.Y + size.Y > 0)
                DrawParts(shown, brush, new(Round(corner.X), Round(corner.Y), Round(size.X), Round(size.Y)));
            return;
        }

        Rlgl.PushMatrix();
        Rlgl.Translatef(pivot.X, pivot.Y, 0);
        Rlgl.Rotatef(-float.RadiansToDegrees(Atan2(transform.M12, transform.M11)), 0, 0, 1);
        Rlgl.Scalef(width / unit, 1, 1);
        DrawParts(shown, brush, new(corner, size));
        Rlgl.PopMatrix();
    }

    static void DrawParts(in VisibleWidget shown, WidgetBrush brush, Rectangle area)
    {
        foreach (Graphic graphic in shown.widget.parts.graphics)
            if (!graphic.isHidden)
                RenderGuard.Draw(graphic, (shown, brush, area), static (graphic, args) => Draw(graphic, args.shown, args.brush, args.area));
    }

    static void Draw(Graphic graphic, in VisibleWidget shown, WidgetBrush brush, Rectangle area)
    {
        switch (graphic)
        {
            case Plate plate: PlateDrawing.Draw(plate, shown.widget.parts.button, brush, area); break;
            case Picture picture: DrawPicture(picture, shown.isDim ? brush with { Alpha = brush.Alpha * DimAlpha } : brush, area); break;
            case Text text: DrawText(text, shown, brush, area); break;
            case Slot slot: SlotDrawing.Draw(slot, brush, area); break;
            case Bar bar: BarDrawing.Draw(bar, brush, area); break;
            case CameraView view: CameraPictures.Draw(view, brush, area); break;
            case MapView map: MapDrawing.Draw(map, brush, area); break;
            case ParchmentMap parchmentMap: ParchmentMapDrawing.Draw(parchmentMap, brush, area); break;
            case ScrollArea scroll: BarDrawing.DrawScrollBar(scroll, brush, area); break;
            case Shade shade: DrawShade(shade, brush, area); break;
            case CutoutOverlay cutoutOverlay: DrawCutout(cutoutOverlay, brush, area); break;
            case Sparks sparks: SparksDrawing.Draw(sparks, brush, area); break;
        }
    }

    static void DrawPicture(Picture picture, WidgetBrush brush, Rectangle area)
    {
        if (picture.sprite == "" || SpriteCache.Find(picture.sprite, Math.Min(area.Width, area.Height)) is not { } texture)
            return;
        if (!picture.stretches)
        {
            float scale = Math.Min(area.Width / texture.Width, area.Height / texture.Height);
            Vector2 size = new Vector2(texture.Width, texture.Height) * scale;
            area = new(area.Position + (area.Size - size) / 2, size);
        }
        if (picture.fillsUpwards)
        {
            DrawFilledUpwards(texture, area, picture.fill, brush.ToColor(picture.tint));
            return;
        }
        DrawTexturePro(texture, new(0, 0, texture.Width * picture.fill, texture.Height), area with { Width = area.Width * picture.fill },
            default, 0, brush.ToColor(picture.tint));
    }

    static void DrawFilledUpwards(Texture2D texture, Rectangle area, float fill, Color colour)
    {
        const float Edge = 0.07f;
        const int Steps = 14;
        float fillLevel = fill >= 1 ? 1 : fill * (1 + Edge) - Edge;   // the soft edge is below the fill level, so that nothing is visible at 0
        void DrawStrip(float from, float to, float alpha)
        {
            (from, to) = (Math.Clamp(from, 0, 1), Math.Clamp(to, 0, 1));
            if (to > from)
                DrawTexturePro(texture, new(0, texture.Height * (1 - to), texture.Width, texture.Height * (to - from)),
                    area with { Y = area.Y + area.Height * (1 - to), Height = area.Height * (to - from) },
                    default, 0, colour with { A = (byte)(colour.A * alpha) });
        }

        DrawStrip(0, fillLevel, 1);
        for (int i = 0; i < Steps && fill < 1; i++)
            DrawStrip(fillLevel + Edge * i / Steps, fillLevel + Edge * (i + 1) / Steps, 1 - (i + 0.5f) / Steps);
    }

    static void DrawShade(Shade shade, WidgetBrush brush, Rectangle area)
    {
        Color startColour = brush.ToColor(shade.tint), endColour = brush.ToColor(shade.fadeTo ?? shade.tint);
        if (startColour.A == 0 && endColour.A == 0)
            return;
        switch (shade.fades)
        {
            case Shade.Direction.Down:
                DrawRectangleGradientEx(area, startColour, endColour, endColour, startColour);
                break;
            case Shade.Direction.Ends when area.Height > area.Width:
                Rectangle upper = new(area.X, area.Y, Math.Max(1, area.Width), area.Height / 2);
                DrawRectangleGradientEx(upper, endColour, startColour, startColour, endColour);
                DrawRectangleGradientEx(upper with { Y = area.Y + upper.Height }, startColour, endColour, endColour, startColour);
                break;
            case Shade.Direction.Ends:
                Rectangle left = new(area.X, area.Y, area.Width / 2, Math.Max(1, area.Height));
                DrawRectangleGradientEx(left, endColour, endColour, startColour, startColour);
                DrawRectangleGradientEx(left with { X = area.X + left.Width }, startColour, startColour, endColour, endColour);
                break;
            case Shade.Direction.Around:
                Texture2D glow = Plates.Glow;
                DrawTexturePro(glow, new(0, 0, glow.Width, glow.Height), area, default, 0, startColour);
                break;
            default:
                DrawRectangleGradientEx(area, startColour, startColour, endColour, endColour);
                break;
        }
    }

    static void DrawCutout(CutoutOverlay cutoutOverlay, WidgetBrush brush, Rectangle area)
    {
        Color darkColour = brush.ToColor(cutoutOverlay.tint), clearColour = darkColour with { A = 0 };
        float edge = cutoutOverlay.softEdge * brush.Unit, right = area.X + area.Width, bottom = area.Y + area.Height;
        Vector2 size = cutoutOverlay.max - cutoutOverlay.min;
        Rectangle cutout = new(cutoutOverlay.min.X, Screen.size.Y - cutoutOverlay.max.Y, size.X, size.Y);
        float cutoutRight = cutout.X + cutout.Width, cutoutBottom = cutout.Y + cutout.Height;
        Rectangle softArea = cutout.Inside(-edge);

        DrawRectangleRec(area with { Height = softArea.Y - area.Y }, darkColour);
        DrawRectangleRec(area with { Y = cutoutBottom + edge, Height = bottom - cutoutBottom - edge }, darkColour);
        DrawRectangleRec(softArea with { X = area.X, Width = softArea.X - area.X }, darkColour);
        DrawRectangleRec(softArea with { X = cutoutRight + edge, Width = right - cutoutRight - edge }, darkColour);

        DrawRectangleGradientEx(cutout with { Y = softArea.Y, Height = edge }, darkColour, clearColour, clearColour, darkColour);
        DrawRectangleGradientEx(cutout with { Y = cutoutBottom, Height = edge }, clearColour, darkColour, darkColour, clearColour);
        DrawRectangleGradientEx(cutout with { X = softArea.X, Width = edge }, darkColour, darkColour, clearColour, clearColour);
        DrawRectangleGradientEx(cutout with { X = cutoutRight, Width = edge }, clearColour, clearColour, darkColour, darkColour);
        foreach (var (x, y, flipX, flipY) in ((float, float, int, int)[])
            [(softArea.X, softArea.Y, -1, -1), (cutoutRight, softArea.Y, 1, -1),
                (softArea.X, cutoutBottom, -1, 1), (cutoutRight, cutoutBottom, 1, 1)])
            DrawTexturePro(Plates.SoftCorner, new(0, 0, 64 * flipX, 64 * flipY), new(x, y, edge, edge), default, 0, darkColour);
    }

    static void DrawText(Text text, in VisibleWidget shown, WidgetBrush brush, Rectangle area)
    {
        string content = text.text;
        if (content == "")
            return;
        if (text.Style.typeface == Typeface.Title)
        {
            GoldenTitle.Get(content).Draw(area.Position, text.Height * brush.Unit, brush.Alpha);
            return;
        }

        float width = shown.widget.laidOutSize.X;
        TextLayout layout = text.LayoutFor(width);
        float top = layout.Top(shown.widget.laidOutSize.Y, text.middle);
        Colour defaultColour = shown.isDim ? TextColours.Disabled : ColourOf(text);
        foreach (TextRun run in layout.Runs)
        {
            Vector2 position = area.Position + new Vector2(run.x + layout.LineStart(run.line, text.align, width), top + run.y) * brush.Unit;
            brush.DrawText(run.letters, position, run.typeface, run.height, brush.ToColor(shown.isDim ? defaultColour : run.colour ?? defaultColour),
                hasHalo: text.hasHalo);
        }
    }

    /// <summary>White text gets the colour of its style. Any other tint is used as it is.</summary>
    static Colour ColourOf(Text text)
    {
        if (text.tint is not { r: 1, g: 1, b: 1 })
            return text.tint;
        Colour colour = text.Style.colour;
        if (text.gameObject.parent?.Get<Widget>()?.parts is { button: { } button } parts && parts.graphics.FirstOrDefault() is Plate plate)
            colour = PlateDrawing.TextColour(plate.skin, button, colour);
        return colour.WithAlpha(text.tint.a);
    }

    /// <summary>
    /// Draws the focus ring around the widget that the keyboard would press. It is tilted like the widget and fades with its panel. In a list, it stays
    /// inside, or the edge of the list would cut it off.
    /// </summary>
    static void DrawRing(in VisibleWidget shown, IReadOnlyList<ClipArea> clips)
    {
        Widget widget = shown.widget;
        Vector2 lowerLeft = widget.ToScreen(Vector2.Zero), width = widget.ToScreen(Vector2.UnitX) - lowerLeft;
        Vector2 size = new(width.Length(), (widget.ToScreen(Vector2.UnitY) - lowerLeft).Length()), centre = widget.screenCentre;
        Vector2 corner = new Vector2(centre.X, Screen.size.Y - centre.Y) - size / 2;
        int thickness = Math.Max(2, (int)Round(3 * widget.pixelsPerUnit));
        int distance = widget.Get<ScrollArea>() == null ? thickness : 7 * thickness;   // outside the scroll bar
        Rectangle area = new Rectangle(Round(corner.X), Round(corner.Y), Round(size.X), Round(size.Y)).Inside(-distance);
        if (shown.clip >= 0 && width.Y == 0)
            area = GetCollisionRec(area, ToRectangle(clips[shown.clip]));
        Texture2D ring = Plates.FocusRing(thickness);
        int border = ring.Width / 2 - 1;
        var parts = new NPatchInfo { Source = new(0, 0, ring.Width, ring.Height), Left = border, Top = border, Right = border, Bottom = border };
        area = area.Inside(-1);   // the texture's margin
        DrawTextureNPatch(ring, parts, area with { Position = area.Centre() }, area.Size / 2, -float.RadiansToDegrees(Atan2(width.Y, width.X)),
            new WidgetBrush(shown.alpha, widget.pixelsPerUnit).ToColor(Palette.Selection));
    }
}
