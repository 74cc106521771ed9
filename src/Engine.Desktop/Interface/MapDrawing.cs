namespace Engine.Desktop;

/// <summary>Draws a map like a floor plan: flagstones, a line along the walls, and the rock behind them.</summary>
readonly struct MapDrawing
{
    const float WallWidth = 0.5f, ShadowWidth = 1.6f;   // in world units

    const int Wall = 0xC4A46C, Seam = 0x3C3024;

    /// <summary>Rock around the cells, from the outside inwards: it gets lighter towards the walls.</summary>
    static readonly (float width, int colour)[] rock = [(3.4f, 0x1F1A1A), (2.4f, 0x251E1C), (1.5f, 0x2E251F)];

    static readonly Vector2[] sides = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    // Reused in each frame.
    static readonly HashSet<Vector2> floor = [];   // centres of all cells
    static readonly List<(MapMark mark, Vector2 place, float size)> squares = [];   // cells in view, in pixels

    readonly MapView map;
    readonly WidgetBrush brush;
    readonly Rectangle area;
    readonly float scale, sin, cos;   // pixels per world unit; direction of the map

    MapDrawing(MapView map, WidgetBrush brush, Rectangle area)
    {
        (this.map, this.brush, this.area, scale) = (map, brush, area, area.Height / (2 * map.halfHeight));
        (sin, cos) = Angles.SinCos(map.yaw);
    }

    public static void Draw(MapView map, WidgetBrush brush, Rectangle area) => new MapDrawing(map, brush, area).Draw();

    void Draw()
    {
        floor.Clear();
        squares.Clear();
        foreach (MapMark mark in map.marks)
            if (mark.sprite == "")
            {
                floor.Add(mark.position);
                if (PlaceOf(mark.position) is var position && IsInside(position, mark.size * scale))
                    squares.Add((mark, position, mark.size * scale));
            }

        // Larger squares below all cells leave one continuous line around connected cells.
        foreach (var (width, colour) in rock)
            DrawSquares(Round(width * scale), brush.Ink(colour));
        DrawSquares(Math.Max(1, Round(WallWidth * scale)), brush.Ink(Wall));
        DrawSquares(0, brush.Ink(Seam));
        foreach (var (mark, position, size) in squares)
            DrawSquare(position, size, 0, brush.Ink(Stone(mark)), seam: 1);
        if (map.yaw % 90 == 0)
            foreach (var (mark, place, size) in squares)
                DrawShadow(mark, place, size);
        foreach (MapMark mark in map.marks)
            if (mark.sprite != "" && PlaceOf(mark.position) is var position && IsInside(position, mark.size * scale))
                DrawSign(mark, position, mark.size * scale);
    }

    void DrawSquares(float wider, Color colour)
    {
        foreach (var (_, position, size) in squares)
            DrawSquare(position, size, wider, colour);
    }

    Vector2 PlaceOf(Vector2 point) => area.Centre() + Turned(point - map.centre) * scale;

    Vector2 Turned(Vector2 direction) => new(direction.X * cos - direction.Y * sin, -direction.Y * cos - direction.X * sin);

    bool IsInside(Vector2 position, float size) => CheckCollisionPointRec(position, area.Inside(-size / 2));

    /// <summary>Each cell is slightly lighter or darker than its neighbours, like flagstones.</summary>
    static Colour Stone(MapMark mark)
    {
        float light = 0.9f + 0.2f * Noise.Hash((int)mark.position.X, (int)mark.position.Y, 3);
        return new(mark.colour.r * light, mark.colour.g * light, mark.colour.b * light, mark.colour.a);
    }

    /// <summary>Walls above and to the left of a cell throw a shadow on its floor.</summary>
    void DrawShadow(MapMark mark, Vector2 position, float size)
    {
        Color dark = brush.Ink(0x000000, 0.42f), clear = brush.Ink(0x000000, 0);
        foreach (Vector2 side in sides)
        {
            Vector2 direction = Turned(side);
            if (direction.X + direction.Y > 0 || floor.Contains(mark.position + side * mark.size))
                continue;
            var (low, high) = Corners(position, size, 0);
            Vector2 room = Vector2.Min(high - low, new(ShadowWidth * scale));
            if (high.X <= low.X || high.Y <= low.Y)
                continue;
            if (direction.Y < -0.5f)
                DrawRectangleGradientV((int)low.X, (int)low.Y, (int)(high.X - low.X), (int)room.Y, dark, clear);
            else
                DrawRectangleGradientH((int)low.X, (int)low.Y, (int)room.X, (int)(high.Y - low.Y), dark, clear);
        }
    }

    void DrawSquare(Vector2 position, float size, float wider, Color colour, int seam = 0)
    {
        if (map.yaw % 90 != 0)
        {
            DrawRectanglePro(new(position, new(size + 2 * wider - seam)), new(size / 2 + wider), -map.yaw, colour);
            return;
        }
        var (low, high) = Corners(position, size, wider);
        if (high.X - seam > low.X && high.Y - seam > low.Y)
            DrawRectangleV(low, high - low - new Vector2(seam), colour);
    }

    /// <summary>Whole pixels, so that all seams are equally wide.</summary>
    (Vector2 low, Vector2 high) Corners(Vector2 position, float size, float wider) =>
        (Vector2.Max(Rounded(position - new Vector2(size / 2)) - new Vector2(wider), area.Position),
         Vector2.Min(Rounded(position + new Vector2(size / 2)) + new Vector2(wider), area.Position + area.Size));

    static Vector2 Rounded(Vector2 point) => new(Round(point.X), Round(point.Y));

    void DrawSign(MapMark mark, Vector2 position, float size)
    {
        if (SpriteCache.Find(mark.sprite, size) is { } sign)
            DrawTexturePro(sign, new(0, 0, sign.Width, sign.Height), new(position, size, size), new(size / 2),
                mark.yaw - map.yaw, brush.Ink(mark.colour));
    }
}
