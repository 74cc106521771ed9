namespace Engine.Desktop;

/// <summary>
/// Parses the lines of a recipe: a shape, its materials and its position. A shape is a path, a drawing from shapes.txt, or an outline of the icon
/// package. Coordinates are on a grid of 512 x 512. docs/art.md describes the syntax.
/// </summary>
sealed class Drawing
{
    const float Centre = Outlines.GridSize / 2, IconSize = 0.88f, FullSize = 0.94f;

    static readonly Lazy<Dictionary<string, ArtLine>> ownShapes = new(() =>
        ArtText.Read(Path.Combine(Pictures.Folder, "shapes.txt")).ToDictionary(line => line.Key));

    /// <summary>A positioned shape in grid coordinates.</summary>
    sealed record Part(List<List<Vector2>> Polygons, string[] Materials, Options Options, bool IsIcon);

    readonly List<Part> parts = [];

    /// <summary>Layers for the words of a line from <paramref name="first"/> on, then those for the lines below it.</summary>
    public static List<Layer> Read(ArtLine line, int first) => Parse(line, first).Layers(Matrix3x2.Identity);

    public static bool HasShape(string name) => ownShapes.Value.ContainsKey(name) || Outlines.Find(name) != null;

    /// <summary>Throws if a shape, an option or a material doesn't exist.</summary>
    public static void Check(ArtLine line, int first)
    {
        foreach (Part part in Parse(line, first).parts)
            foreach (string material in part.Materials)
                if (!PictureMaterial.Exists(material))
                    throw line.Error($"there is no material '{material}'.");
    }

    static Drawing Parse(ArtLine line, int first)
    {
        var drawing = new Drawing();
        if (line.Words.Length > first)
            drawing.Add(line, first, [], Matrix3x2.Identity);
        foreach (ArtLine part in line.Below)
            drawing.Add(part, 0, [], Matrix3x2.Identity);
        return drawing;
    }

    /// <summary>Layers for several shapes with the same materials, scaled together to fill the picture. Used for numbered gear.</summary>
    public static List<Layer> Read(ArtLine line, IEnumerable<string> shapes, string[] materials, Options options)
    {
        var drawing = new Drawing();
        foreach (string shape in shapes)
            drawing.Add(line, shape, materials, options, options.Transform);
        return drawing.Layers(drawing.FillTransform());
    }

    void Add(ArtLine line, int first, string[] outerMaterials, Matrix3x2 outerTransform)
    {
        var options = new Options(line, first + 2);
        IEnumerable<string> materials = line.Word(first + 1).Split(',').Select(word =>
            outerMaterials.Length > 0 && int.TryParse(word, out int number) ? outerMaterials[Math.Min(number, outerMaterials.Length) - 1] : word);
        Add(line, line.Word(first), [.. materials], options, options.Transform * outerTransform);
    }

    void Add(ArtLine line, string shape, string[] materials, Options options, Matrix3x2 transform)
    {
        if (shape.Contains(','))
            parts.Add(new(Polygons(line, shape, options, transform), materials, options, IsIcon: false));
        else if (ownShapes.Value.TryGetValue(shape, out ArtLine? drawing))
            foreach (ArtLine part in drawing.Below)
                Add(part, 0, materials, transform);
        else
        {
            string icon = Outlines.Find(shape) ?? throw line.Error($"there is no shape '{shape}'.");
            Matrix3x2 smaller = Matrix3x2.CreateScale(IconSize, IconSize, new(Centre));
            parts.Add(new(Polygons(line, icon, options, smaller * transform), materials, options, IsIcon: true));
        }
    }

    static List<List<Vector2>> Polygons(ArtLine line, string path, Options options, Matrix3x2 transform)
    {
        List<List<Vector2>> polygons;
        try
        {
            polygons = PathReader.Read(path);
        }
        catch (FormatException error)
        {
            throw line.Error(error.Message);
        }
        if (options.LineWidth > 0)
            polygons = [.. polygons.SelectMany(polygon => Strokes(polygon, options.LineWidth / 2))];
        if (options.IsMirrored)
            polygons = [.. polygons, .. Transformed(polygons, Matrix3x2.CreateScale(-1, 1, new(Centre)))];
        return [.. Transformed(polygons, transform)];
    }

    static IEnumerable<List<Vector2>> Transformed(List<List<Vector2>> polygons, Matrix3x2 transform) =>
        polygons.Select(polygon => polygon.Select(point => Vector2.Transform(point, transform)).ToList());

    /// <summary>
    /// Polygons for a line with round ends and corners: a rectangle for each segment, a disc for each point. All have the same orientation, so
    /// overlaps don't become holes.
    /// </summary>
    static IEnumerable<List<Vector2>> Strokes(List<Vector2> line, float radius)
    {
        Vector2[] disc = [.. Enumerable.Range(0, 16).Select(corner => radius * new Vector2(Cos(corner * Tau / 16), Sin(corner * Tau / 16)))];
        for (int i = 0; i < line.Count; i++)
        {
            Vector2 point = line[i];
            yield return [.. disc.Select(corner => point + corner)];
            if (i == 0 || line[i - 1] == point)
                continue;
            Vector2 along = Vector2.Normalize(point - line[i - 1]) * radius, side = new(-along.Y, along.X);
            yield return [line[i - 1] - side, point - side, point + side, line[i - 1] + side];
        }
    }

    /// <summary>Moves and scales the whole drawing so that it is as large as an icon.</summary>
    Matrix3x2 FillTransform()
    {
        var points = parts.SelectMany(part => part.Polygons).SelectMany(polygon => polygon).ToList();
        Vector2 min = points.Aggregate(Vector2.Min), size = points.Aggregate(Vector2.Max) - min;
        return Matrix3x2.CreateTranslation(-min - size / 2)
            * Matrix3x2.CreateScale(Outlines.GridSize * FullSize / Math.Max(size.X, size.Y))
            * Matrix3x2.CreateTranslation(Centre, Centre);
    }

    List<Layer> Layers(Matrix3x2 transform)
    {
        Matrix3x2 toCanvas = transform * Matrix3x2.CreateScale(Mask.Size / Outlines.GridSize);
        return [.. parts.SelectMany(part => LayersOf(part, toCanvas))];
    }

    /// <summary>Splits an icon into its connected areas. The largest gets the first material, the next the second, all others the last.</summary>
    static IEnumerable<Layer> LayersOf(Part part, Matrix3x2 transform)
    {
        var (_, materials, options, isIcon) = part;
        float[] mask = Mask.Fill(part.Polygons, transform);
        List<float[]> islands = isIcon ? Mask.Islands(mask) : [mask];
        for (int i = 0; i < materials.Length && i < islands.Count; i++)
        {
            float[] layerMask = i < materials.Length - 1 ? islands[i] : Mask.Union(islands.Skip(i));
            yield return new(layerMask, PictureMaterial.Find(materials[i]), options.Form, options.Light);
        }
    }

    /// <summary>Options that follow a shape and its materials.</summary>
    public sealed class Options
    {
        public readonly Form Form;
        public readonly float LineWidth, Light;
        public readonly bool IsMirrored;
        public readonly Matrix3x2 Transform;

        public Options(ArtLine line, int first)
        {
            Vector2 position = new(Centre), size = Vector2.One;
            float angle = 0;
            for (int i = first; i < line.Words.Length; i++)
                switch (line.Words[i])
                {
                    case "at": position = new(line.Number(++i), line.Number(++i)); break;
                    case "size": size *= line.Number(++i); break;
                    case "wide": size.X *= line.Number(++i); break;
                    case "turn": angle = float.DegreesToRadians(line.Number(++i)); break;
                    case "flip": size.X *= -1; break;
                    case "line": LineWidth = line.Number(++i); break;
                    case "light": Light = line.Number(++i); break;
                    case "mirror": IsMirrored = true; break;
                    case "round": Form = Form.Round; break;
                    case "cut": Form = Form.Cut; break;
                    case "flat": Form = Form.Flat; break;
                    default: throw line.Error(
                        $"'{line.Words[i]}' is unknown. Write at, size, wide, turn, flip, line, light, mirror, round, cut or flat.");
                }
            Transform = Matrix3x2.CreateTranslation(-Centre, -Centre) * Matrix3x2.CreateScale(size) * Matrix3x2.CreateRotation(angle)
                * Matrix3x2.CreateTranslation(position);
        }
    }
}
