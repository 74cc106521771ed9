using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>Builds a mesh from simple solids. Triangles are counter-clockwise when seen from outside.</summary>
sealed class MeshBuilder
{
    /// <summary>In metres. Light is baked for each vertex, so large faces are subdivided.</summary>
    const float FinestLightSpacing = 0.7f;

    /// <summary>Lists for this thread to reuse, because a level has thousands of meshes.</summary>
    [ThreadStatic] static Stack<(List<Vertex>, List<ushort>)>? listPool;

    List<Vertex> vertices;
    List<ushort> indices;
    int smallPartCount;

    public MeshBuilder() => (vertices, indices) = listPool?.TryPop(out var lists) == true ? lists : ([], []);

    public Vector3 Tint = Vector3.One;
    public float Gloss = 0.2f;
    public float Glow;

    /// <summary>
    /// Distance in metres from which the mesh is seen. The larger it is, the fewer triangles there are; parts of only a few pixels are left out.
    /// </summary>
    public float ViewDistance { get; init; }

    /// <summary>Length in metres that covers about two pixels at this distance.</summary>
    public float MinVisibleSize => ViewDistance * 0.0034f;

    /// <summary>Distance in metres between the vertices that store baked light.</summary>
    float LightSpacing => ViewDistance > 0 ? 4 * FinestLightSpacing : FinestLightSpacing;

    /// <summary>Of many small parts, only one in several is built, and enlarged to cover the same area. A single small part is left out.</summary>
    bool SkipSmallPart(out float scale)
    {
        int keepEvery = 1 + (int)(ViewDistance / 8);
        scale = Sqrt(keepEvery);
        return ++smallPartCount % keepEvery != 0;
    }

    bool IsSmall(Vector3 size) => Math.Max(size.X, Math.Max(size.Y, size.Z)) < MinVisibleSize * 2;

    /// <summary>Transform for the parts that are added next.</summary>
    public Matrix4x4 Transform = Matrix4x4.Identity;

    /// <summary>Colour for a position, multiplied with the tint: damp near the floor, soot above.</summary>
    public Func<Vector3, Vector3>? Shade { get; init; }

    /// <summary>True for wood: the texture runs along each board, whatever its direction.</summary>
    public bool HasGrain { get; init; }

    /// <summary>
    /// Returns where a surface shows more of its second material (up to 1) or less (down to -1): paths in grass, puddles on a floor.
    /// </summary>
    public Func<Vector3, float>? Blend { get; init; }

    /// <summary>Transform of the whole mesh.</summary>
    public Matrix4x4 MeshTransform { get; init; } = Matrix4x4.Identity;

    public bool IsEmpty => vertices.Count == 0;

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector2 uvFrom, Vector2 uvTo, int columns = 1, int rows = 1)
    {
        Vector3 normal = Vector3.Cross(b - a, d - a);
        if (normal.LengthSquared() < 1e-10f)
            normal = Vector3.Cross(c - b, d - b);

        int first = vertices.Count;
        for (int row = 0; row <= rows; row++)
            for (int column = 0; column <= columns; column++)
            {
                float u = column / (float)columns, v = row / (float)rows;
                Vector3 position = Vector3.Lerp(Vector3.Lerp(a, b, u), Vector3.Lerp(d, c, u), v);
                AddVertex(position, normal, b - a, new(float.Lerp(uvFrom.X, uvTo.X, u), float.Lerp(uvFrom.Y, uvTo.Y, v)));
            }
        ConnectGrid(first, columns, rows);
    }

    /// <summary>A curved surface. <paramref name="shape"/> returns the position for u and v from 0 to 1.</summary>
    /// <param name="brightness">Brightness for u and v.</param>
    /// <param name="isConvex">True if the surface has no dents. Otherwise, edges between flat faces could become jagged.</param>
    /// <param name="textureDirection">Direction to the right in the texture, if that isn't the direction of u. Needed to light its bumps.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Sheet(int columns, int rows, Func<float, float, Vector3> shape, Func<float, float, Vector2> uv,
        bool flipped = false, Func<float, float, float>? brightness = null, bool isConvex = false, Vector3? textureDirection = null)
    {
        float[] uValues = Fractions(columns), vValues = Fractions(rows);
        if (ViewDistance > 0 && !TrySimplify(ref uValues, ref vValues, ref shape, brightness))
            return;
        (columns, rows) = (uValues.Length - 1, vValues.Length - 1);
        int first = vertices.Count, firstIndex = indices.Count;
        foreach (float v in vValues)
            foreach (float u in uValues)
            {
                var (normal, tangent) = NormalAndTangentAt(shape, u, v);
                AddVertex(shape(u, v), flipped ? -normal : normal, textureDirection ?? tangent, uv(u, v),
                    brightness == null ? null : Tint * brightness(u, v));
            }
        ConnectGrid(first, columns, rows, isConvex);

        if (flipped)
            for (int i = firstIndex; i < indices.Count; i += 3)
                (indices[i], indices[i + 1]) = (indices[i + 1], indices[i]);
    }

    static float[] Fractions(int steps)
    {
        var fractions = new float[steps + 1];
        for (int step = 0; step <= steps; step++)
            fractions[step] = step / (float)steps;
        return fractions;
    }

    /// <summary>Removes rows and columns that don't matter at this distance. Returns false if the whole surface can be left out.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    bool TrySimplify(ref float[] uValues, ref float[] vValues, ref Func<float, float, Vector3> shape, Func<float, float, float>? brightness)
    {
        const float VisibleBrightness = 0.2f;   // a smaller difference isn't noticed
        var columns = new Vector3[uValues.Length][];
        var rows = new Vector3[vValues.Length][];
        for (int row = 0; row < rows.Length; row++)
            rows[row] = new Vector3[columns.Length];
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        for (int column = 0; column < columns.Length; column++)
        {
            columns[column] = new Vector3[rows.Length];
            for (int row = 0; row < rows.Length; row++)
            {
                Vector3 point = shape(uValues[column], vValues[row]);
                (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
                if (brightness != null)   // counts like height, so that light and dark areas keep their lines
                    point.Y += brightness(uValues[column], vValues[row]) * MinVisibleSize / VisibleBrightness;
                columns[column][row] = rows[row][column] = point;
            }
        }
        if (IsSmall(max - min))
        {
            if (SkipSmallPart(out float scale))
                return false;
            Func<float, float, Vector3> originalShape = shape;
            Vector3 centre = (min + max) / 2;
            shape = (u, v) => Vector3.Lerp(centre, originalShape(u, v), scale);
        }
        bool isRound = Vector3.Distance(columns[0][rows.Length / 2], columns[^1][rows.Length / 2]) < 0.001f;
        bool endsInPoints = Width(rows[0]) < MinVisibleSize / 2 && Width(rows[^1]) < MinVisibleSize / 2;
        uValues = SheetLines.Needed(columns, isRound ? 4 : 2, MinVisibleSize, LightSpacing);
        vValues = SheetLines.Needed(rows, endsInPoints ? 3 : 2, MinVisibleSize, LightSpacing);
        return true;

        static float Width(Vector3[] row) => Vector3.Distance(row[0], row[row.Length / 2]);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static (Vector3 normal, Vector3 tangent) NormalAndTangentAt(Func<float, float, Vector3> shape, float u, float v)
    {
        const float Step = 0.002f;
        float left = Math.Max(0, u - Step), right = Math.Min(1, u + Step);
        Vector3 alongU = shape(right, v) - shape(left, v);
        Vector3 alongV = shape(u, Math.Min(1, v + Step)) - shape(u, Math.Max(0, v - Step));

        bool isPole = alongU.LengthSquared() < 1e-12f;
        if (isPole)
        {
            float nearbyV = v < 0.5f ? v + 0.05f : v - 0.05f;
            alongU = shape(right, nearbyV) - shape(left, nearbyV);
        }

        Vector3 normal = Vector3.Cross(alongU, alongV);
        bool isFlat = normal.LengthSquared() <= 1e-6f * alongU.LengthSquared() * alongV.LengthSquared();
        return (isFlat ? Vector3.UnitY : normal, alongU);
    }

    /// <param name="hiddenSide">Direction to a wall behind the box. The face on that side is left out.</param>
    public void Box(Vector3 centre, Vector3 halfSize, float textureScale = 0.35f, float taper = 1, Vector3 hiddenSide = default)
    {
        if (IsSmall(halfSize * 2))
        {
            if (SkipSmallPart(out float scale))
                return;
            halfSize *= scale;
        }
        Vector2 textureStart = new Vector2(centre.X + centre.Z, centre.Y) * 0.37f;
        float largestFace = 4 * Math.Max(halfSize.X * halfSize.Y, Math.Max(halfSize.Y * halfSize.Z, halfSize.Z * halfSize.X));

        Vector3 Corner(int x, int y, int z)
        {
            float width = y > 0 ? taper : 1;
            return centre + new Vector3(x * halfSize.X * width, y * halfSize.Y, z * halfSize.Z * width);
        }

        void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            float width = (b - a).Length(), height = (d - a).Length();
            bool isEdgeOfBoard = Math.Min(width, height) < MinVisibleSize * 0.75f && width * height < largestFace * 0.6f;
            if (isEdgeOfBoard || Vector3.Dot(Vector3.Cross(b - a, d - a), hiddenSide) > 0)
                return;
            // Wide faces, such as walls, have more vertices, because lamps in front of them light them unevenly.
            float spacing = LightSpacing * (Math.Min(width, height) < 0.4f ? 2.4f : ViewDistance > 0 ? 0.7f : 1);
            int columns = (int)Math.Ceiling(width / spacing), rows = (int)Math.Ceiling(height / spacing);
            if (HasGrain && width > height * 1.5f)   // the same, with the texture turned by 90 degrees
                Quad(b, c, d, a, BoardOffset(centre) + new Vector2(0, width) * textureScale,
                    BoardOffset(centre) + new Vector2(height, 0) * textureScale, rows, columns);
            else
                Quad(a, b, c, d, textureStart + new Vector2(0, height) * textureScale,
                    textureStart + new Vector2(width, 0) * textureScale, columns, rows);
        }

        Face(Corner(-1, -1, 1), Corner(1, -1, 1), Corner(1, 1, 1), Corner(-1, 1, 1));
        Face(Corner(1, -1, -1), Corner(-1, -1, -1), Corner(-1, 1, -1), Corner(1, 1, -1));
        Face(Corner(1, -1, 1), Corner(1, -1, -1), Corner(1, 1, -1), Corner(1, 1, 1));
        Face(Corner(-1, -1, -1), Corner(-1, -1, 1), Corner(-1, 1, 1), Corner(-1, 1, -1));
        Face(Corner(-1, 1, 1), Corner(1, 1, 1), Corner(1, 1, -1), Corner(-1, 1, -1));
        Face(Corner(-1, -1, -1), Corner(1, -1, -1), Corner(1, -1, 1), Corner(-1, -1, 1));
    }

    /// <summary>Offset in the wood texture, which shows five boards. Neighbouring parts use different ones.</summary>
    static Vector2 BoardOffset(Vector3 position)
    {
        int column = (int)Round(position.X * 40), row = (int)Round(position.Y * 40 + position.Z * 1700);
        return new(Floor(5 * Noise.Hash(column, row, 3)) / 5, Noise.Hash(column, row, 4));
    }

    /// <summary>A straight piece of wood or stone from one point to another.</summary>
    public void Beam(Vector3 from, Vector3 to, float halfWidth, float halfHeight)
    {
        Vector3 forward = Vector3.Normalize(to - from);
        Vector3 right = Vector3.Normalize(Vector3.Cross(Math.Abs(forward.Y) > 0.95f ? Vector3.UnitZ : Vector3.UnitY, forward)),
            up = Vector3.Cross(forward, right);
        Matrix4x4 savedTransform = Transform;
        Transform = new Matrix4x4(right.X, right.Y, right.Z, 0, forward.X, forward.Y, forward.Z, 0, -up.X, -up.Y, -up.Z, 0, 0, 0, 0, 1)
            * Matrix4x4.CreateTranslation((from + to) / 2) * savedTransform;
        Box(Vector3.Zero, new(halfWidth, Vector3.Distance(from, to) / 2, halfHeight));
        Transform = savedTransform;
    }

    public void Ball(Vector3 centre, Vector3 radius, int sides = 12, float textureScale = 1)
    {
        Sheet(sides, sides * 2 / 3, Point, (u, v) => new(u * textureScale * 2, v * textureScale));

        Vector3 Point(float u, float v)
        {
            float longitude = u * Tau, latitude = (v - 0.5f) * PI * 0.998f;
            return centre + radius * new Vector3(Cos(latitude) * Sin(longitude), Sin(latitude), Cos(latitude) * Cos(longitude));
        }
    }

    /// <summary>A stone with flat faces, as if it had split from a larger one.</summary>
    public void Rock(Vector3 centre, Vector3 radius, int seed, int sides = 14)
    {
        const int Faces = 12;
        var faces = new (Vector3 direction, float distance)[Faces];
        for (int i = 0; i < Faces; i++)
        {
            float y = 1 - 2 * (i + 0.5f) / Faces, angle = i * 2.4f + Noise.Hash(i, 1, seed), ringRadius = Sqrt(1 - y * y);
            faces[i] = (Vector3.Normalize(new(ringRadius * Sin(angle), y + 0.3f * (Noise.Hash(i, 2, seed) - 0.5f), ringRadius * Cos(angle))),
                0.64f + 0.28f * Noise.Hash(i, 3, seed));
        }
        Sheet(sides, sides * 3 / 4, Point, (u, v) => new(u * Math.Max(1, Round(radius.X * 2.4f)), v * Math.Max(0.5f, radius.Y * 1.2f)),
            isConvex: true);

        Vector3 Point(float u, float v)
        {
            float longitude = u * Tau, latitude = (v - 0.5f) * PI * 0.998f, surfaceDistance = 1;
            Vector3 direction = new(Cos(latitude) * Sin(longitude), Sin(latitude), Cos(latitude) * Cos(longitude));
            foreach (var (faceNormal, distance) in faces)
                if (Vector3.Dot(direction, faceNormal) is > 0.2f and var cosine)
                    surfaceDistance = Math.Min(surfaceDistance, distance / cosine);
            return centre + radius * direction * surfaceDistance;
        }
    }

    /// <summary>A smooth solid through the rings. Close it with a very small ring at each end.</summary>
    public void Loft(int sides, float textureScale, params Ring[] rings)
    {
        bool isDownwards = rings[^1].Centre.Y < rings[0].Centre.Y - 0.02f;
        if (isDownwards)
            Array.Reverse(rings);   // otherwise the triangles would face inwards
        (rings[0], rings[^1]) = (ClosedEnd(rings[0], rings[1]), ClosedEnd(rings[^1], rings[^2]));

        float[] distances = DistancesAlong(rings);
        float widest = PI * rings.Max(ring => ring.RadiusX + ring.RadiusZ), narrowest = PI * rings.Min(ring => ring.RadiusX + ring.RadiusZ);
        bool isFlat = rings.Max(ring => ring.Centre.Y) - rings.Min(ring => ring.Centre.Y) < 0.02f * widest;
        float circumference = isFlat ? (widest + narrowest) / 2 : widest;   // on discs, the average: the texture would be squeezed in the middle
        // A whole number, so that the texture has no seam. More on large bodies, where it would be stretched.
        float repetitions = Math.Max(1, Round(textureScale * Math.Max(2, circumference)));
        Sheet(sides, Math.Max(rings.Length * 2, 6), Point, (u, v) => new(u * repetitions, v * distances[^1] * textureScale));

        Vector3 Point(float u, float v)
        {
            Ring ring = RingAt(rings, distances, v * distances[^1]);
            return ring.Centre + new Vector3(Sin(u * Tau) * ring.RadiusX, 0, Cos(u * Tau) * ring.RadiusZ);
        }
    }

    /// <summary>Turns a very small ring at the end of a wide body into a point, because it would leave a small hole.</summary>
    static Ring ClosedEnd(Ring end, Ring next) =>
        end.RadiusX <= 0.03f && end.RadiusX < next.RadiusX / 3 ? end with { RadiusX = 0, RadiusZ = 0 } : end;

    /// <summary>A ring that lies flat around its centre.</summary>
    public void Hoop(int sides, Vector3 centre, float radius, float halfThickness) => Sheet(sides, 5, (u, v) =>
    {
        float distance = radius + halfThickness * Cos(v * Tau);
        return centre + new Vector3(Sin(u * Tau) * distance, halfThickness * Sin(v * Tau), Cos(u * Tau) * distance);
    }, (u, v) => new(u, v));

    static float[] DistancesAlong(Ring[] rings)
    {
        var distances = new float[rings.Length];
        for (int i = 1; i < rings.Length; i++)
        {
            float step = (rings[i].Centre - rings[i - 1].Centre).Length() + Math.Abs(rings[i].RadiusX - rings[i - 1].RadiusX);
            distances[i] = distances[i - 1] + Math.Max(0.001f, step);
        }
        return distances;
    }

    static Ring RingAt(Ring[] rings, float[] distances, float distance)
    {
        int next = 1;
        while (next < rings.Length - 1 && distances[next] < distance)
            next++;

        float t = Math.Clamp((distance - distances[next - 1]) / (distances[next] - distances[next - 1]), 0, 1);
        Ring before = rings[Math.Max(next - 2, 0)], after = rings[Math.Min(next + 1, rings.Length - 1)];
        Ring from = rings[next - 1], to = rings[next];
        return new(
            Vector3.Lerp(from.Centre, to.Centre, t),
            Math.Max(0, CatmullRom(before.RadiusX, from.RadiusX, to.RadiusX, after.RadiusX, t)),
            Math.Max(0, CatmullRom(before.RadiusZ, from.RadiusZ, to.RadiusZ, after.RadiusZ, t)));
    }

    /// <summary>Catmull-Rom curve between b and c.</summary>
    static float CatmullRom(float a, float b, float c, float d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    /// <summary>A blade of grass. Draw such meshes two-sided.</summary>
    public void Blade(Vector3 left, Vector3 right, Vector3 tip, Vector3 normal)
    {
        if (SkipSmallPart(out float scale))
            return;
        Vector3 centre = (left + right + tip) / 3;
        (left, right, tip) = (Vector3.Lerp(centre, left, scale), Vector3.Lerp(centre, right, scale), Vector3.Lerp(centre, tip, scale));
        int first = vertices.Count;
        Vector3 tint = Tint;
        AddVertex(left, normal, Vector3.UnitX, new(0.5f), tint * 0.55f);
        AddVertex(right, normal, Vector3.UnitX, new(0.5f), tint * 0.55f);
        AddVertex(tip, normal, Vector3.UnitX, new(0.5f), tint * 1.15f);
        for (int corner = 0; corner < 3; corner++)
            indices.Add((ushort)(first + corner));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // levels are built right after the start, so this must be fast from the first call
    void AddVertex(Vector3 position, Vector3 normal, Vector3 tangent, Vector2 texCoord, Vector3? tint = null)
    {
        Matrix4x4 transform = Transform * MeshTransform;
        position = Vector3.Transform(position, transform);
        vertices.Add(new()
        {
            Position = position,
            Normal = new(Vector3.Normalize(Vector3.TransformNormal(Vector3.Normalize(normal), transform)), Glow / Vertex.MaxGlow),
            Tangent = new(Vector3.Normalize(Vector3.TransformNormal(tangent, transform)), Blend?.Invoke(position) ?? 0),
            TexCoord = texCoord,
            Tint = Colours.ToColor((tint ?? Tint) * (Shade?.Invoke(position) ?? Vector3.One), Gloss),
        });
    }

    void ConnectGrid(int firstVertex, int columns, int rows, bool isConvex = false)
    {
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                int corner = firstVertex + row * (columns + 1) + column, above = corner + columns + 1;
                if (isConvex && IsOutside(above, corner, corner + 1, above + 1))
                {
                    Connect(corner, corner + 1, above);
                    Connect(corner + 1, above + 1, above);
                    continue;
                }
                Connect(corner, corner + 1, above + 1);
                Connect(corner, above + 1, above);
            }
    }

    /// <summary>True if the vertex is in front of this triangle.</summary>
    bool IsOutside(int vertex, int a, int b, int c)
    {
        Vector3 origin = vertices[a].Position;
        return Vector3.Dot(vertices[vertex].Position - origin, Vector3.Cross(vertices[b].Position - origin, vertices[c].Position - origin)) > 0;
    }

    /// <summary>Adds a triangle, unless two of its corners are at the same position, as at the poles of a ball.</summary>
    void Connect(int a, int b, int c)
    {
        if (vertices[a].Position == vertices[b].Position
            || vertices[b].Position == vertices[c].Position || vertices[c].Position == vertices[a].Position)
            return;
        indices.Add((ushort)a);
        indices.Add((ushort)b);
        indices.Add((ushort)c);
    }

    public MeshData Build()
    {
        if (vertices.Count > ushort.MaxValue)
            throw new InvalidOperationException(
                $"A mesh can have up to 65,535 vertices, this one has {vertices.Count}. Split it into several meshes.");
        var mesh = new MeshData([.. vertices], [.. indices]);
        vertices.Clear();
        indices.Clear();
        (listPool ??= []).Push((vertices, indices));
        (vertices, indices) = ([], []);
        return mesh;
    }
}
