namespace Engine.Desktop;

/// <summary>Draws the world map in ink and watercolour: coast, rivers, mountains, forests and roads.</summary>
sealed class ParchmentMapDrawing
{
    const int Ink = 0x4A2C16, Paper = 0xD8C39A, Sea = 0xC4B48A, KnownRoad = 0x8A2C18, RumouredRoad = 0x7A5A3A;
    const float PlaceMargin = 92;

    /// <summary>What <see cref="texture"/> or <see cref="painting"/> shows.</summary>
    static (ParchmentMap, int width, int height, int version) textureKey;
    static Task<Color[]>? painting;
    static Texture2D texture;

    readonly Vector2[] positions;
    readonly Random random = new(11);   // fixed seed: the map always looks the same
    readonly InkSheet sheet;
    readonly Vector2 size;

    ParchmentMapDrawing(IEnumerable<Vector2> places, IEnumerable<ParchmentRoad> roads, int width, int height, float unit)
    {
        (positions, size) = ([.. places], new Vector2(width, height) / unit);
        sheet = new(width, height, unit);
        DrawLand();
        foreach (ParchmentRoad road in roads)
            DrawRoad(road);
        DrawCompass(new(1600, 850));
    }

    /// <summary>Paints the map in the background, in the size in which it will probably be drawn.</summary>
    public static void Prepare(ParchmentMap parchmentMap)
    {
        float unit = parchmentMap.gameObject.GetInParents<Canvas>()!.scaleFactor;
        Vector2 size = parchmentMap.Get<Widget>()!.size * unit;
        BeginPainting(parchmentMap, (int)Round(size.X), (int)Round(size.Y), unit);
    }

    static void BeginPainting(ParchmentMap parchmentMap, int width, int height, float unit)
    {
        var key = (parchmentMap, width, height, parchmentMap.version);
        if (textureKey == key)
            return;
        textureKey = key;
        var (places, roads) = (parchmentMap.places, parchmentMap.roads);
        painting = DedicatedThreads.Run(() =>
        {
            DedicatedThreads.isLowPriority = () => true;
            return new ParchmentMapDrawing(places, roads, width, height, unit).Paint(width, height, unit);
        });
    }

    public static void Draw(ParchmentMap parchmentMap, WidgetBrush brush, Rectangle area)
    {
        var (width, height) = ((int)area.Width, (int)area.Height);
        BeginPainting(parchmentMap, width, height, brush.Unit);
        if (painting != null)
        {
            UnloadTexture(texture);
            texture = TextureDiskCache.Upload((null, painting.GetAwaiter().GetResult()), width, height, hasMipmaps: false);
            painting = null;
        }
        DrawTextureV(texture, area.Position, brush.ToColor(Colour.White));
    }

    // ---- Paper ----

    Color[] Paint(int width, int height, float unit)
    {
        var pixels = new Color[width * height];
        Textures.ForEachPixel(width, height, (x, y) => pixels[y * width + x] = ColourAt(x, y, unit));
        return pixels;
    }

    Color ColourAt(int x, int y, float unit)
    {
        Vector2 position = new Vector2(x, y) / unit;
        float edgeDistance = Math.Min(Math.Min(position.X, size.X - position.X), Math.Min(position.Y, size.Y - position.Y))
            - 16 + 22 * (Noise.Clouds(position.X / 26, position.Y / 26, 3) - 0.5f);
        if (edgeDistance <= -1)
            return Color.Blank;
        float stains = 0.86f + 0.26f * Noise.Clouds(position.X / 170, position.Y / 170, 5) + 0.05f * (Noise.Hash(x, y, 7) - 0.5f);
        float vignette = 1 - 0.28f * SmoothStep(0.35f, 1.05f, Vector2.Distance(position / size, new(0.5f)) * 1.35f);
        Vector4 ink = sheet[x, y];
        Vector3 colour = (Colours.Rgb(Paper) * (1 - ink.W) + new Vector3(ink.X, ink.Y, ink.Z))
            * stains * vignette * (0.7f + 0.3f * Math.Clamp(edgeDistance / 12, 0, 1));

        float fog = Math.Max(Fog(position, new(1060, 0), new(620, 105)), Fog(position, new(1500, 110), new(330, 150)))
            * (0.6f + 0.6f * Noise.Clouds(position.X / 90, position.Y / 60, 9));
        colour = Vector3.Lerp(colour, Colours.Rgb(0xDCCBA6) * vignette, Math.Clamp(fog, 0, 0.92f));
        return Colours.ToColor(colour, Math.Clamp(edgeDistance + 1, 0, 1));
    }

    /// <summary>Strength of the fog over an unexplored region.</summary>
    static float Fog(Vector2 position, Vector2 centre, Vector2 radii) => 1 - SmoothStep(0.55f, 1.15f, ((position - centre) / radii).Length());

    // ---- Strokes ----

    float RandomBetween(float from, float to) => float.Lerp(from, to, random.NextSingle());

    /// <summary>Smooth curve through all points, with random offsets up to <paramref name="jitter"/> so that it looks hand-drawn.</summary>
    List<Vector2> Curve(Vector2[] points, int steps, float jitter = 0)
    {
        var line = new List<Vector2>();
        for (int i = 0; i + 1 < points.Length; i++)
            for (int step = 0; step < steps; step++)
                line.Add(
                    CatmullRom(points[Math.Max(i - 1, 0)], points[i], points[i + 1], points[Math.Min(i + 2, points.Length - 1)], step / (float)steps)
                    + new Vector2(RandomBetween(-jitter, jitter), RandomBetween(-jitter, jitter)));
        line.Add(points[^1]);
        return line;
    }

    static Vector2 CatmullRom(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);

    // ---- Land ----

    void DrawLand()
    {
        List<Vector2> coast = Curve([new(1385, -20), new(1350, 90), new(1400, 190), new(1330, 290), new(1372, 390), new(1310, 500), new(1360, 610),
            new(1300, 720), new(1330, 830), new(1240, 900), new(1255, 1040)], 10, 2);
        sheet.Fill([.. coast, new(size.X + 20, 1040), new(size.X + 20, -20)], Sea);
        foreach (var (distance, thickness) in ((float, float)[])[(0, 4), (10, 1.6f), (22, 1.2f), (38, 0.9f)])
            sheet.Line([.. coast.Select(point => point + new Vector2(distance, distance * 0.15f))], thickness, Ink);
        for (int wave = 0; wave < 70; wave++)
        {
            Vector2 position = new(RandomBetween(1410, 1800), RandomBetween(60, 980));
            Vector2[] points = [position, position + new Vector2(10, -5), position + new Vector2(20, 0),
                position + new Vector2(30, -5), position + new Vector2(40, 0)];
            sheet.Line(Curve(points, 5), 1.5f, 0x6A6A58);
        }
        DrawRiver(9, [new(880, 330), new(930, 390), new(1010, 500), new(1130, 560), new(1210, 580), new(1310, 560)]);
        DrawRiver(6, [new(560, 520), new(520, 620), new(560, 720), new(640, 960), new(700, 1040)]);

        var symbols = new List<(Vector2 position, float height, float width)>();
        void AddMountain(Vector2 position, float height, float width)
        {
            if (IsFree(position - new Vector2(0, height * 0.4f), 96 + width * 0.4f) && Math.Abs(position.X - 960) > 60)
                symbols.Add((position, height, width));
        }
        for (int i = 0; i < 64; i++)
            AddMountain(new(RandomBetween(520, 1300), RandomBetween(110, 360)), RandomBetween(56, 104), RandomBetween(42, 70));
        for (int i = 0; i < 13; i++)
            AddMountain(new(600 + RandomBetween(-55, 75), 440 + i * 20 + RandomBetween(-12, 12)), RandomBetween(50, 90), RandomBetween(36, 56));
        for (int i = 0; i < 9; i++)
            AddMountain(new(70 + RandomBetween(-10, 120), 300 + i * 20), RandomBetween(40, 80), RandomBetween(34, 52));
        for (int tries = 0; tries < 900 && symbols.Count < 230; tries++)
        {
            Vector2 position = random.NextSingle() < 0.35f ? new(RandomBetween(860, 1230), RandomBetween(590, 960))
                : new(RandomBetween(130, 600), RandomBetween(560, 980));
            if (IsFree(position - new Vector2(0, 12), PlaceMargin) && Math.Abs(position.X - (540 + (position.Y - 520) * 0.2f)) > 26)
                symbols.Add((position, RandomBetween(30, 46), 0));
        }
        foreach (var (position, height, width) in symbols.OrderBy(symbol => symbol.position.Y))
            if (width > 0)
                DrawMountain(position, height, width);
            else
                DrawTree(position, height);
    }

    /// <summary>True if a drawing here covers neither a place nor its name, which is below it.</summary>
    bool IsFree(Vector2 position, float margin) => positions.All(place => Vector2.Distance(position, place + new Vector2(0, 14)) > margin
        && !(Math.Abs(position.X - place.X) < 125 && position.Y - place.Y is > 0 and < 125));

    /// <summary>True if a road here would cross the name of a place.</summary>
    bool IsOnName(Vector2 position) => positions.Any(place => Math.Abs(position.X - place.X) < 90 && position.Y - place.Y is > 70 and < 108);

    void DrawRiver(float thickness, Vector2[] points)
    {
        List<Vector2> line = Curve(points, 12, 1.5f);
        sheet.Line(line, thickness, 0x6F7A68);
        sheet.Line(line, thickness / 2, 0xA8AC8C);
    }

    void DrawMountain(Vector2 foot, float height, float width)
    {
        Vector2 PointAt(float x, float y) => foot + new Vector2(width * x, -height * y);
        List<Vector2> left = Curve([PointAt(-1, 0), PointAt(-0.45f, 0.55f), PointAt(0, 1)], 6, 1.6f),
            right = Curve([PointAt(0, 1), PointAt(0.35f, 0.62f), PointAt(0.6f, 0.35f), PointAt(1, 0)], 6, 1.6f);
        sheet.Fill([.. left, .. right], 0xCDAE7C);
        sheet.Fill([PointAt(0, 1), PointAt(0.05f, 0.7f), PointAt(-0.06f, 0.45f), PointAt(0.1f, 0.2f), PointAt(0.04f, 0),
            .. Enumerable.Reverse(right)], 0xA98A5C);
        sheet.Line([.. left, .. right.Skip(1)], 2.6f, Ink);
        for (int stroke = 1; stroke <= width / 7; stroke++)
        {
            float t = stroke / (width / 7 + 1);
            Vector2 top = PointAt(t, (1 - t) * 0.92f) + new Vector2(0, 6);
            sheet.Line([top, top + new Vector2(-RandomBetween(6, 12), Math.Min(height * (1 - t) * 0.6f, RandomBetween(16, 34)))], 1.4f, Ink);
        }
    }

    void DrawTree(Vector2 foot, float height)
    {
        int[] greens = [0x8F8F5A, 0xA0A068, 0xB0AE78];
        sheet.Line([foot, foot - new Vector2(0, height * 0.18f)], 2.4f, Ink);
        for (int tier = 0; tier < 3; tier++)
        {
            float y = foot.Y - height * (0.25f + 0.3f * tier), halfWidth = height * (0.36f - 0.09f * tier);
            Vector2[] branch = [new(foot.X - halfWidth, y + height * 0.1f), new(foot.X, y - height * 0.28f),
                new(foot.X + halfWidth, y + height * 0.1f)];
            sheet.Fill(branch, greens[tier]);
            sheet.Line([.. branch, branch[0]], 1.8f, Ink);
        }
    }

    void DrawRoad(ParchmentRoad road)
    {
        var (dash, gap) = road.isKnown ? (20, 11) : (5, 13);
        Vector2 direction = road.to - road.from, centre = (road.from + road.to) / 2 + new Vector2(-direction.Y, direction.X) * road.bend;
        var stroke = new List<Vector2>();
        float length = 0;
        Vector2 previous = road.from;
        foreach (Vector2 point in Curve([road.from, centre, road.to], 60))
        {
            length += Vector2.Distance(point, previous);
            previous = point;
            if (length % (dash + gap) < dash && !IsOnName(point))
                stroke.Add(point);
            else if (stroke.Count > 0)
            {
                sheet.Line(stroke, road.isKnown ? 5.5f : 3.5f, road.isKnown ? KnownRoad : RumouredRoad);
                stroke.Clear();
            }
        }
    }

    void DrawCompass(Vector2 centre)
    {
        for (int ray = 0; ray < 16; ray++)
        {
            float angle = ray * Tau / 16, rayLength = ray % 4 == 0 ? 78 : ray % 2 == 0 ? 54 : 36;
            foreach (int side in BothSides)
            {
                Vector2 PointAt(float angleOffset, float length) =>
                    centre + new Vector2(Sin(angle + angleOffset), -Cos(angle + angleOffset)) * length;
                Vector2[] outline = [centre, PointAt(side * 0.2f, rayLength * 0.3f), PointAt(0, rayLength)];
                sheet.Fill(outline, side > 0 ? 0x6A2014 : 0xD6BA88);
                sheet.Line([.. outline, centre], 1.2f, Ink);
            }
        }
    }
}
