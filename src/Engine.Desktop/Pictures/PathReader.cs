using System.Globalization;

namespace Engine.Desktop;

/// <summary>Turns the text of an SVG path into polygons.</summary>
sealed class PathReader
{
    readonly string text;
    readonly List<List<Vector2>> polygons = [];
    List<Vector2>? polygon;
    Vector2 here, start, lastControl;
    int next;

    PathReader(string text) => this.text = text;

    public static List<List<Vector2>> Read(string text)
    {
        var reader = new PathReader(text);
        reader.ReadAll();
        return reader.polygons;
    }

    void ReadAll()
    {
        char command = ' ', previous = ' ';
        while (SkipSpaces())
        {
            if (char.IsLetter(text[next]))
                command = text[next++];
            else if (command is 'M' or 'm')
                command = command == 'M' ? 'L' : 'l';   // further points after a move are lines

            bool isRelative = char.IsLower(command);
            char kind = char.ToUpperInvariant(command);
            if (polygon == null && kind is not ('M' or 'Z'))
                StartPolygon();
            Follow(kind, isRelative, previous);
            previous = kind;
        }
    }

    void Follow(char kind, bool isRelative, char previous)
    {
        Vector2 Mirrored(bool isSmooth) => isSmooth ? 2 * here - lastControl : here;
        switch (kind)
        {
            case 'M':
                here = start = Point(isRelative);
                StartPolygon();
                break;
            case 'L':
                LineTo(Point(isRelative));
                break;
            case 'H':
                LineTo(new(Number() + (isRelative ? here.X : 0), here.Y));
                break;
            case 'V':
                LineTo(new(here.X, Number() + (isRelative ? here.Y : 0)));
                break;
            case 'C':
                CurveTo(Point(isRelative), Point(isRelative), Point(isRelative));
                break;
            case 'S':
                CurveTo(Mirrored(previous is 'C' or 'S'), Point(isRelative), Point(isRelative));
                break;
            case 'Q':
                QuadraticTo(Point(isRelative), Point(isRelative));
                break;
            case 'T':
                QuadraticTo(Mirrored(previous is 'Q' or 'T'), Point(isRelative));
                break;
            case 'A':
                ArcTo(new(Math.Abs(Number()), Math.Abs(Number())), DegreesToRadians(Number()), Flag(), Flag(), Point(isRelative));
                break;
            case 'Z':
                polygon?.Add(start);
                here = start;
                polygon = null;
                break;
        }
    }

    void StartPolygon() => polygons.Add(polygon = [here]);

    void LineTo(Vector2 end) => polygon!.Add(here = end);

    void QuadraticTo(Vector2 control, Vector2 end)
    {
        CurveTo(Vector2.Lerp(here, control, 2f / 3), Vector2.Lerp(end, control, 2f / 3), end);
        lastControl = control;
    }

    void CurveTo(Vector2 control1, Vector2 control2, Vector2 end)
    {
        Vector2 from = here;
        float length = (control1 - from).Length() + (control2 - control1).Length() + (end - control2).Length();
        int steps = Math.Clamp((int)(length / 8) + 2, 3, 40);
        for (int step = 1; step <= steps; step++)
        {
            float t = step / (float)steps, rest = 1 - t;
            LineTo(rest * rest * rest * from + 3 * rest * rest * t * control1 + 3 * rest * t * t * control2 + t * t * t * end);
        }
        lastControl = control2;
    }

    /// <summary>Adds points along the ellipse through both ends.</summary>
    void ArcTo(Vector2 radius, float turn, bool isLargeArc, bool isClockwise, Vector2 end)
    {
        Vector2 from = here;
        if (radius.X < 1e-4f || radius.Y < 1e-4f || (end - from).Length() < 1e-4f)
        {
            LineTo(end);
            return;
        }

        // After scaling and rotating the ellipse to a unit circle, its centre is easy to find.
        Matrix3x2 toPage = Matrix3x2.CreateScale(radius) * Matrix3x2.CreateRotation(turn);
        Matrix3x2.Invert(toPage, out Matrix3x2 toCircle);
        Vector2 halfWay = Vector2.TransformNormal((from - end) / 2, toCircle);
        float stretch = Math.Max(1, halfWay.Length());   // radii that are too small grow until they fit
        halfWay /= stretch;

        float distance = Sqrt(Math.Max(0, 1 / halfWay.LengthSquared() - 1)) * (isLargeArc == isClockwise ? -1 : 1);
        Vector2 centre = new Vector2(halfWay.Y, -halfWay.X) * distance;
        Vector2 fromCentre = halfWay - centre, toCentre = -halfWay - centre;
        float startAngle = Atan2(fromCentre.Y, fromCentre.X), sweep = Atan2(toCentre.Y, toCentre.X) - startAngle;
        if (isClockwise && sweep < 0)
            sweep += Tau;
        if (!isClockwise && sweep > 0)
            sweep -= Tau;

        Vector2 Place(Vector2 onCircle) => (from + end) / 2 + Vector2.TransformNormal(onCircle * stretch, toPage);
        int steps = Math.Clamp((int)(Math.Abs(sweep) * Math.Max(radius.X, radius.Y) * stretch / 6) + 2, 3, 60);
        for (int step = 1; step <= steps; step++)
        {
            float angle = startAngle + sweep * step / steps;
            LineTo(Place(centre + new Vector2(Cos(angle), Sin(angle))));
        }
        here = end;
    }

    Vector2 Point(bool isRelative) => new Vector2(Number(), Number()) + (isRelative ? here : Vector2.Zero);

    float Number()
    {
        SkipSpaces();
        int first = next;
        bool hasPoint = false;
        if (text[next] is '-' or '+')
            next++;
        while (next < text.Length && (char.IsDigit(text[next]) || text[next] == '.' && !hasPoint || IsExponent()))
            hasPoint |= text[next++] == '.';
        return float.Parse(text.AsSpan(first, next - first), CultureInfo.InvariantCulture);
    }

    bool IsExponent() => text[next] == 'e' || text[next] == '-' && text[next - 1] == 'e';

    /// <summary>The two flags of an arc can follow each other without a space.</summary>
    bool Flag()
    {
        SkipSpaces();
        return text[next++] == '1';
    }

    bool SkipSpaces()
    {
        while (next < text.Length && (char.IsWhiteSpace(text[next]) || text[next] == ','))
            next++;
        return next < text.Length;
    }
}
