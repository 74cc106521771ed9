namespace Engine.Desktop;

static class MapDrawing
{
    public static void Draw(MapView map, Brush brush, Rectangle area)
    {
        float scale = area.Height / (2 * map.halfHeight);   // pixels per world unit
        var (sin, cos) = Angles.SinCos(map.yaw);
        foreach (MapMark mark in map.marks)
        {
            Vector2 way = mark.place - map.centre;
            Vector2 place = area.Centre() + new Vector2(way.X * cos - way.Y * sin, -way.Y * cos - way.X * sin) * scale;
            float size = mark.size * scale;
            if (!CheckCollisionPointRec(place, area.Inside(-size / 2)))
                continue;

            if (mark.sprite != "")
                DrawSign(mark, brush, place, size, mark.yaw - map.yaw);
            else if (sin == 0 || cos == 0)
                DrawSquare(area, place, size, brush.Ink(mark.colour));
            else
                DrawRectanglePro(new(place, size, size), new(size / 2), -map.yaw, brush.Ink(mark.colour));
        }
    }

    /// <summary>Rounds the corners to whole pixels, so that there is always one pixel between neighbouring cells.</summary>
    static void DrawSquare(Rectangle area, Vector2 place, float size, Color colour)
    {
        Vector2 low = Vector2.Max(Rounded(place - new Vector2(size / 2)), area.Position);
        Vector2 high = Vector2.Min(Rounded(place + new Vector2(size / 2)) - Vector2.One, area.Position + area.Size);
        if (high.X > low.X && high.Y > low.Y)
            DrawRectangleV(low, high - low, colour);
    }

    static Vector2 Rounded(Vector2 point) => new(Round(point.X), Round(point.Y));

    static void DrawSign(MapMark mark, Brush brush, Vector2 place, float size, float turn)
    {
        if (SpriteBook.Find(mark.sprite, size) is { } sign)
            DrawTexturePro(sign, new(0, 0, sign.Width, sign.Height), new(place, size, size), new(size / 2), turn, brush.Ink(mark.colour));
    }
}
