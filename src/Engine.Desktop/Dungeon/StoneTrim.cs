namespace Engine.Desktop;

/// <summary>Columns, piers and ribs of cut stone.</summary>
static class StoneTrim
{
    public const float RibDepth = 0.42f;
    const int StonesPerRib = 9;

    const float SquareBaseTop = 0.31f, SquareCapitalBottom = 2.50f;

    /// <summary>
    /// Profile from bottom to top: height in metres, and width as a factor of the shaft's. Points above the shaft move up in high rooms.
    /// </summary>
    static readonly (float height, float width)[]
        FullOutline =
        [
            (0, 1.48f), (0.30f, 1.48f), (0.32f, 1.36f), (0.42f, 1.36f), (0.50f, 1.22f), (0.64f, 1.0f),
            (2.12f, 0.97f), (2.16f, 1.10f), (2.23f, 1.10f), (2.25f, 1.0f), (2.36f, 1.10f), (2.51f, 1.46f), (2.71f, 1.46f),
        ],
        CoarseOutline = [(0, 1.48f), (0.30f, 1.48f), (0.42f, 1.36f), (0.64f, 1.0f), (2.16f, 1.0f), (2.36f, 1.10f), (2.51f, 1.46f), (2.71f, 1.46f)];

    const float ShaftTop = 2;

    /// <summary>A quarter of a round column with a square base. The signs of x and z tell at which corner of the cell it stands.</summary>
    public static void AddColumn(MeshBuilder trim, int x, int z, float extraHeight, DetailLevel detailLevel)
    {
        const float Radius = 0.52f, InnerWidth = 0.9f;
        float startAngle = Atan2(-x, -z) - PI / 4;
        trim.Gloss = 0.35f;
        ForEachRing(extraHeight, detailLevel, (lower, upper, rows) =>
        {
            bool isBase = lower.height < SquareBaseTop, isCapital = lower.height > SquareCapitalBottom + extraHeight;
            if (!isBase && !isCapital)
            {
                trim.Sheet(detailLevel.ColumnSides, rows, (u, v) => RoundPointAt(u, Interpolate(lower, upper, v)),
                    (u, v) => UvAt(u, float.Lerp(lower.height, upper.height, v)));
                return;
            }
            AddSquare(lower, upper, rows);
            if (isBase && upper.height >= SquareBaseTop)
                AddSquare(upper, upper with { width = InnerWidth }, 1);   // top of the square base, whose corners stick out under the round shaft
            if (isCapital)
                AddSquare(lower with { width = InnerWidth }, lower, 1);
        });

        void AddSquare((float height, float width) lower, (float height, float width) upper, int rows)
        {
            foreach (float half in (float[])[0, 0.5f])
                trim.Sheet(1, rows, (u, v) => SquarePointAt(half + u / 2, Interpolate(lower, upper, v)),
                    (u, v) => UvAt(half + u / 2, float.Lerp(lower.height - lower.width, upper.height - upper.width, v)));
        }

        Vector3 RoundPointAt(float u, (float height, float width) ring)
        {
            float angle = startAngle + u * PI / 2;
            return new(Sin(angle) * ring.width * Radius, ring.height, Cos(angle) * ring.width * Radius);
        }

        Vector3 SquarePointAt(float u, (float height, float width) ring)
        {
            float angle = startAngle + u * PI / 2;
            return RoundPointAt(u, ring with { width = ring.width / (1.08f * Math.Max(Math.Abs(Sin(angle)), Math.Abs(Cos(angle)))) });
        }

        static (float height, float width) Interpolate((float height, float width) lower, (float height, float width) upper, float v) =>
            (float.Lerp(lower.height, upper.height, v), float.Lerp(lower.width, upper.width, v));
    }

    /// <summary>Carved stone that hangs from the vault where ribs meet without a column.</summary>
    public static void AddPendant(MeshBuilder trim, int x, int z, float extraHeight, DetailLevel detailLevel)
    {
        float startAngle = Atan2(-x, -z) - PI / 4;
        (float height, float width)[] outline =
            [(1.94f, 0.03f), (2.04f, 0.1f), (2.12f, 0.08f), (2.3f, 0.16f), (2.48f, 0.3f), (2.62f, 0.5f), (2.74f, 0.76f)];
        for (int i = 0; i + 1 < outline.Length; i++)
        {
            var (lower, upper) = (outline[i], outline[i + 1]);
            trim.Sheet(detailLevel.ColumnSides, 1, (u, v) =>
            {
                float angle = startAngle + u * PI / 2, width = float.Lerp(lower.width, upper.width, v);
                return new(Sin(angle) * width, extraHeight + float.Lerp(lower.height, upper.height, v), Cos(angle) * width);
            }, (u, v) => new(u * 0.5f, (i + v) * 0.1f));
        }
    }

    /// <summary>A quarter of a square pier with chamfered edges.</summary>
    public static void AddPier(MeshBuilder trim, int x, int z, float halfWidth, float halfDepth, float extraHeight, DetailLevel detailLevel)
    {
        const float Chamfer = 0.09f;
        trim.Gloss = 0.35f;
        Vector2[] crossSection = [new(-x * halfWidth, 0), new(-x * halfWidth, -z * (halfDepth - Chamfer)),
            new(-x * (halfWidth - Chamfer), -z * halfDepth), new(0, -z * halfDepth)];
        if (x * z > 0)
            Array.Reverse(crossSection);   // keeps the winding order, so that faces point outwards at every corner
        ForEachRing(extraHeight, detailLevel, (lower, upper, rows) =>
        {
            float along = 0;
            for (int side = 0; side + 1 < crossSection.Length; side++)
            {
                Vector2 from = crossSection[side], to = crossSection[side + 1];
                float start = along, length = Vector2.Distance(from, to);
                Vector3 PointAt(float u, float v)
                {
                    Vector2 point = Vector2.Lerp(from, to, u) * float.Lerp(lower.width, upper.width, v);
                    return new(point.X, float.Lerp(lower.height, upper.height, v), point.Y);
                }
                trim.Sheet(1, rows, PointAt, (u, v) => UvAt(start + u * length, PointAt(0, v).Y));
                along += length;
            }
        });
    }

    static Vector2 UvAt(float u, float height) => new(u * 0.5f, 1 - height * 0.36f);

    static void ForEachRing(float extraHeight, DetailLevel detailLevel, Action<(float height, float width), (float height, float width), int> build)
    {
        var outline = detailLevel.HasMouldings ? FullOutline : CoarseOutline;
        for (int i = 0; i + 1 < outline.Length; i++)
        {
            var (lower, upper) = (outline[i], outline[i + 1]);
            lower.height += lower.height > ShaftTop ? extraHeight : 0;
            upper.height += upper.height > ShaftTop ? extraHeight : 0;
            build(lower, upper, Math.Max(1, (int)((upper.height - lower.height) / detailLevel.VertexSpacing)));
        }
    }

    /// <summary>
    /// Cross-section of a rib, from the front round the edge to the underside: distance from the inner curve, and from the cell's edge.
    /// </summary>
    static readonly (float outwards, float depth)[]
        FullRib = [(0.48f, RibDepth), (0.17f, RibDepth), (0.12f, RibDepth - 0.06f), (0.02f, RibDepth - 0.04f), (0, RibDepth - 0.12f), (0, 0)],
        CoarseRib = [(0.48f, RibDepth), (0, RibDepth), (0, 0)];

    /// <summary>Half of the arch over an edge of the cell, built as its north edge. The neighbouring cell builds the other half.</summary>
    /// <param name="isUnderVault">Lets the rib end in the vault above it, which is less round and would leave gaps.</param>
    /// <param name="hasTop">Closes the top of a rib in front of a flat wall. Otherwise, one could look behind it from the side.</param>
    public static void AddRib(MeshBuilder trim, Cell cell, Cell direction, float extraHeight, DetailLevel detailLevel,
        bool isUnderVault = false, bool hasTop = false)
    {
        const float DepthInVault = 0.1f;
        var profile = detailLevel.HasMouldings ? FullRib : CoarseRib;
        if (hasTop)
            profile = [(profile[0].outwards + 0.1f, 0), .. profile];   // overlaps the wall, whose edge is coarse
        Vector3 PointAt(float t, int corner) => new(
            -(2.48f + profile[corner].outwards) * Cos(t * PI),
            Vault.SpringHeight + extraHeight
                + (Vault.Rise - 0.34f + profile[corner].outwards * 0.67f + (isUnderVault && corner == 0 ? DepthInVault : 0)) * Sin(t * PI),
            profile[corner].depth - Vault.HalfCell);

        Vector3 plainTint = trim.Tint;
        trim.Gloss = 0.3f;
        for (int stone = 0; stone < StonesPerRib; stone++)
        {
            trim.Tint = new Vector3(0.82f + 0.3f * Noise.Hash(stone, cell.column * 7 + cell.row, direction.column + 2 * direction.row + 9));
            float across = 0;
            for (int edge = 0; edge + 1 < profile.Length; edge++)
            {
                var (outer, inner) = (profile[edge], profile[edge + 1]);
                float start = across, width = Vector2.Distance(new(outer.outwards, outer.depth), new(inner.outwards, inner.depth));
                trim.Sheet(detailLevel.HasMouldings ? 2 : 1, 1,
                    (u, v) => Vector3.Lerp(PointAt((stone + u) / StonesPerRib, edge + 1), PointAt((stone + u) / StonesPerRib, edge), v),
                    (u, v) => new((start + (1 - v) * width) * 0.29f, (stone + u) * 0.25f));
                across += width;
            }
        }
        trim.Tint = plainTint;
    }

    /// <summary>Stones under both ends of a low arch beside a high room, whose columns have their capitals further up. Built like a rib.</summary>
    public static void AddCorbels(MeshBuilder trim, float extraHeight)
    {
        const int Steps = 2;
        const float StepHeight = 0.12f;
        foreach (int side in BothSides)
            for (int step = 0; step < Steps; step++)
            {
                float width = 0.68f - step * 0.06f, depth = 0.64f - step * 0.06f;
                trim.Box(new(side * (Vault.HalfCell - width / 2), Vault.SpringHeight + extraHeight - (step + 0.5f) * StepHeight, depth / 2 - Vault.HalfCell),
                    new(width / 2, StepHeight / 2, depth / 2));
            }
    }
}
