/*
 * Reads a path from left to right in one pass and flattens its curves into short straight lines.
 * ReadAll takes the next command letter, or repeats the last command if numbers follow directly,
 * and Execute reads the arguments and moves the pen. Reading and drawing share the fields: the
 * position in the text, the pen, the start of the polygon and the last control point. Arguments
 * must therefore be read in the order of the text, which C# ensures by evaluating them from left
 * to right. Read makes a new reader for each text.
 */
using System.Globalization;

namespace Engine.Desktop;

/// <summary>Turns the text of an SVG path into polygons.</summary>
sealed class PathReader
{
    readonly string text;
    readonly List<List<Vector2>> polygons = [];
    /// <summary>
    /// The last list in polygons while it is being drawn; null before the first command and after a
    /// Z.
    /// </summary>
    List<Vector2>? polygon;
    Vector2 current, start, lastControl;
    int position;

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
            // A number here repeats the last command: "M0 0 10 0 10 10" is one move and two lines.
            // After Z or at the very start the command is a space, which Execute rejects.
            if (char.IsLetter(text[position]))
                command = text[position++];
            else if (command is 'Z' or 'z')
                command = ' ';   // nothing may follow without a command
            else if (command is 'M' or 'm')
                command = command == 'M' ? 'L' : 'l';   // further points after a move are lines

            bool isRelative = char.IsLower(command);
            char kind = char.ToUpperInvariant(command);
            // Drawing may go on after Z without a move; the new polygon then begins at the point
            // where the last one closed.
            if (polygon == null && kind is not ('M' or 'Z'))
                StartPolygon();
            Execute(kind, isRelative, previous);
            previous = kind;
        }
    }

    void Execute(char kind, bool isRelative, char previous)
    {
        // Reflects the last control point about the pen, so the curve goes on without a kink: with
        // the pen at (10, 0) and the control at (8, 3) it gives (12, -3). After other commands
        // lastControl is out of date, so the pen itself is used.
        Vector2 Mirrored(bool isSmooth) => isSmooth ? 2 * current - lastControl : current;
        switch (kind)
        {
            case 'M':
                current = start = Point(isRelative);
                StartPolygon();
                break;
            case 'L':
                LineTo(Point(isRelative));
                break;
            case 'H':
                LineTo(new(Number() + (isRelative ? current.X : 0), current.Y));
                break;
            case 'V':
                LineTo(new(current.X, Number() + (isRelative ? current.Y : 0)));
                break;
            case 'C':
                // All three points are read before CurveTo moves the pen, so relative ones all
                // count from the start of the curve.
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
                ArcTo(new(Math.Abs(Number()), Math.Abs(Number())), float.DegreesToRadians(Number()), Flag(), Flag(), Point(isRelative));
                break;
            case 'Z':
                polygon?.Add(start);
                current = start;
                polygon = null;
                break;
            default:
                throw new FormatException(kind is >= 'A' and <= 'Z' ? $"the path has an unknown command '{kind}'." : "the path has a number without a command.");
        }
    }

    void StartPolygon() => polygons.Add(polygon = [current]);

    void LineTo(Vector2 end) => polygon!.Add(current = end);

    void QuadraticTo(Vector2 control, Vector2 end)
    {
        // A cubic curve with its controls two thirds of the way towards the quadratic control is
        // the same curve.
        CurveTo(Vector2.Lerp(current, control, 2f / 3), Vector2.Lerp(end, control, 2f / 3), end);
        // Must follow CurveTo, which stores its own cubic control; a following T has to mirror the
        // quadratic one.
        lastControl = control;
    }

    void CurveTo(Vector2 control1, Vector2 control2, Vector2 end)
    {
        Vector2 from = current;
        float length = (control1 - from).Length() + (control2 - control1).Length() + (end - control2).Length();
        // About one step per 8 units, measured along the control points: a length of 80 gives 12
        // steps.
        int steps = Math.Clamp((int)(length / 8) + 2, 3, 40);
        for (int step = 1; step <= steps; step++)
        {
            float t = step / (float)steps, oneMinusT = 1 - t;
            LineTo(oneMinusT * oneMinusT * oneMinusT * from + 3 * oneMinusT * oneMinusT * t * control1
                + 3 * oneMinusT * t * t * control2 + t * t * t * end);
        }
        lastControl = control2;
    }

    /// <summary>Adds points along the ellipse through both ends.</summary>
    void ArcTo(Vector2 radius, float rotation, bool isLargeArc, bool isClockwise, Vector2 end)
    {
        Vector2 from = current;
        if (radius.X < 1e-4f || radius.Y < 1e-4f || (end - from).Length() < 1e-4f)
        {
            LineTo(end);
            return;
        }

        // After scaling and rotating the ellipse to a unit circle, its centre is easy to find.
        Matrix3x2 toPage = Matrix3x2.CreateScale(radius) * Matrix3x2.CreateRotation(rotation);
        Matrix3x2.Invert(toPage, out Matrix3x2 toCircle);
        Vector2 half = Vector2.TransformNormal((from - end) / 2, toCircle);
        float stretch = Math.Max(1, half.Length());   // radii that are too small grow until they fit
        half /= stretch;

        // From the middle of the chord to the centre, in units of half's length. If that length is
        // 0.6, the factor is 1.333 and the centre lies 0.8 away. Two circles fit, and the flags
        // choose the side.
        float distance = Sqrt(Math.Max(0, 1 / half.LengthSquared() - 1)) * (isLargeArc == isClockwise ? -1 : 1);
        Vector2 centre = new Vector2(half.Y, -half.X) * distance;
        Vector2 fromCentre = half - centre, toCentre = -half - centre;
        float startAngle = Atan2(fromCentre.Y, fromCentre.X), sweep = Atan2(toCentre.Y, toCentre.X) - startAngle;
        // The difference of two angles may run the wrong way round; a full turn corrects it.
        // Angles grow clockwise because y points down.
        if (isClockwise && sweep < 0)
            sweep += Tau;
        if (!isClockwise && sweep > 0)
            sweep -= Tau;

        Vector2 PointOnArc(Vector2 onCircle) => (from + end) / 2 + Vector2.TransformNormal(onCircle * stretch, toPage);
        int steps = Math.Clamp((int)(Math.Abs(sweep) * Math.Max(radius.X, radius.Y) * stretch / 6) + 2, 3, 60);
        for (int step = 1; step <= steps; step++)
        {
            float angle = startAngle + sweep * step / steps;
            LineTo(PointOnArc(centre + new Vector2(Cos(angle), Sin(angle))));
        }
        // The last computed point may be slightly off, so the pen is set exactly and later
        // relative commands don't inherit the error.
        current = end;
    }

    Vector2 Point(bool isRelative) => new Vector2(Number(), Number()) + (isRelative ? current : Vector2.Zero);

    float Number()
    {
        if (!SkipSpaces())
            throw EndsTooEarly;
        int first = position;
        bool hasPoint = false;
        if (text[position] is '-' or '+')
            position++;
        // Stops at a second point or a new sign, since paths may omit separators: "1.5.5" is 1.5
        // and .5, and "10-5" is 10 and -5.
        while (position < text.Length && (char.IsDigit(text[position]) || text[position] == '.' && !hasPoint || IsExponent()))
            hasPoint |= text[position++] == '.';
        return float.Parse(text.AsSpan(first, position - first), CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Number has already passed a leading sign, so a minus found here has a character before it.
    /// </summary>
    bool IsExponent() => text[position] == 'e' || text[position] == '-' && text[position - 1] == 'e';

    /// <summary>The two flags of an arc can follow each other without a space.</summary>
    bool Flag()
    {
        if (!SkipSpaces())
            throw EndsTooEarly;
        return text[position++] == '1';
    }

    static FormatException EndsTooEarly => new("the path ends too early.");

    bool SkipSpaces()
    {
        while (position < text.Length && (char.IsWhiteSpace(text[position]) || text[position] == ','))
            position++;
        return position < text.Length;
    }
}
