namespace Engine.Desktop;

/// <summary>Draws a map like a floor plan: flagstones, a line along the walls, and the rock behind them.</summary>
readonly struct MapDrawing
{
    const float WallWidth = 0.5f, ShadowWidth = 1.6f;   // in world units

    const int WallColour = 0xC4A46C, SeamColour = 0x3C3024;

    /// <summary>Rock around the cells, from the outside inwards: it gets lighter towards the walls.</summary>
    static readonly (float width, int colour)[] rockBands = [(3.4f, 0x1F1A1A), (2.4f, 0x251E1C), (1.5f, 0x2E251F)];

    static readonly Vector2[] sides = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    // Reused in each frame.
    static readonly HashSet<Vector2> floor = [];   // centres of all cells
    static readonly List<(MapMark mark, Vector2 position, float size)> squares = [];   // cells in view, in pixels

    readonly MapView map;
    readonly WidgetBrush brush;
    readonly Rectangle area;
    readonly float scale, sin, cos;   // pixels per world unit; direction of the map

    MapDrawing(MapView map, WidgetBrush brush, Rectangle area)
    {
        (this.map, this.brush, this.area, scale) = (map, brush, area, area.Height / (2 * map.halfHeight));
        (sin, cos) = Angles.SinCos(map.yaw);
    }

    /// <summary>Icons and rotated cells reach over the edge of the area. The widget around the map clips them.</summary>
    public static void Draw(MapView map, WidgetBrush brush, Rectangle area) => new MapDrawing(map, brush, area).Draw();

    void Draw()
    {
        floor.Clear();
        squares.Clear();
        foreach (MapMark mark in map.marks)
            if (mark.sprite == "")
            {
                floor.Add(mark.position);
                if (ToScreen(mark.position) is var position && IsInside(position, mark.size * scale))
                    squares.Add((mark, position, mark.size * scale));
            }

        // Larger squares below all cells leave one continuous line around connected cells.
        foreach (var (width, colour) in rockBands)
            DrawSquares(Round(width * scale), brush.ToColor(colour));
        DrawSquares(Math.Max(1, Round(WallWidth * scale)), brush.ToColor(WallColour));
        DrawSquares(0, brush.ToColor(SeamColour));
        foreach (var (mark, position, size) in squares)
            DrawSquare(position, size, 0, brush.ToColor(StoneColour(mark)), seam: 1);
        if (map.yaw % 90 == 0)
            foreach (var (mark, position, size) in squares)
                DrawShadow(mark, position, size);
        foreach (MapMark mark in map.marks)
            if (mark.sprite != "" && ToScreen(mark.position) is var position && IsInside(position, mark.size * scale))
                DrawIcon(mark, position, mark.size * scale);
    }

    void DrawSquares(float margin, Color colour)
    {
        foreach (var (_, position, size) in squares)
            DrawSquare(position, size, margin, colour);
    }

    Vector2 ToScreen(Vector2 point) => area.Centre() + Rotate(point - map.centre) * scale;

    Vector2 Rotate(Vector2 direction) => new(direction.X * cos - direction.Y * sin, -direction.Y * cos - direction.X * sin);

    bool IsInside(Vector2 position, float size) => CheckCollisionPointRec(position, area.Inside(-size / 2));

    /// <summary>Each cell is slightly lighter or darker than its neighbours, like flagstones.</summary>
    static Colour StoneColour(MapMark mark)
    {
        float brightness = 0.9f + 0.2f * Noise.Hash((int)mark.position.X, (int)mark.position.Y, 3);
        return new(mark.colour.r * brightness, mark.colour.g * brightness, mark.colour.b * brightness, mark.colour.a);
    }

    /// <summary>Walls above and to the left of a cell throw a shadow on its floor.</summary>
    void DrawShadow(MapMark mark, Vector2 position, float size)
    {
        Color darkColour = brush.ToColor(0x000000, 0.42f), clearColour = brush.ToColor(0x000000, 0);
        foreach (Vector2 side in sides)
        {
            Vector2 direction = Rotate(side);
            if (direction.X + direction.Y > 0 || floor.Contains(mark.position + side * mark.size))
                continue;
            var (min, max) = Corners(position, size, 0);
            Vector2 shadowSize = Vector2.Min(max - min, new(ShadowWidth * scale));
            if (max.X <= min.X || max.Y <= min.Y)
                continue;
            if (direction.Y < -0.5f)
                DrawRectangleGradientV((int)min.X, (int)min.Y, (int)(max.X - min.X), (int)shadowSize.Y, darkColour, clearColour);
            else
                DrawRectangleGradientH((int)min.X, (int)min.Y, (int)shadowSize.X, (int)(max.Y - min.Y), darkColour, clearColour);
        }
    }

    void DrawSquare(Vector2 position, float size, float margin, Color colour, int seam = 0)
    {
        if (map.yaw % 90 != 0)
        {
            DrawRectanglePro(new(position, new(size + 2 * margin - seam)), new(size / 2 + margin), -map.yaw, colour);
            return;
        }
        var (min, max) = Corners(position, size, margin);
        if (max.X - seam > min.X && max.Y - seam > min.Y)
            DrawRectangleV(min, max - min - new Vector2(seam), colour);
    }

    /// <summary>Whole pixels, so that all seams are equally wide.</summary>
    (Vector2 min, Vector2 max) Corners(Vector2 position, float size, float margin) =>
        (Vector2.Max(Rounded(position - new Vector2(size / 2)) - new Vector2(margin), area.Position),
         Vector2.Min(Rounded(position + new Vector2(size / 2)) + new Vector2(margin), area.Position + area.Size));

    static Vector2 Rounded(Vector2 point) => new(Round(point.X), Round(point.Y));

    void DrawIcon(MapMark mark, Vector2 position, float size)
    {
        if (SpriteCache.Find(mark.sprite, size) is { } icon)
            DrawTexturePro(icon, new(0, 0, icon.Width, icon.Height), new(position, size, size), new(size / 2),
                mark.yaw - map.yaw, brush.ToColor(mark.colour));
    }
}
