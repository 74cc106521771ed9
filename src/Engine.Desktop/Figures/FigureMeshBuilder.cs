using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Mesh of a figure: vertices, and three indices for each triangle.</summary>
sealed record FigureMeshData(FigureVertex[] Vertices, ushort[] Indices)
{
    public void Write(BinaryWriter file)
    {
        file.Write(Vertices.Length);
        file.Write(MemoryMarshal.AsBytes(Vertices.AsSpan()));
        file.Write(Indices.Length);
        file.Write(MemoryMarshal.AsBytes(Indices.AsSpan()));
    }

    public static FigureMeshData Read(BinaryReader file)
    {
        var vertices = new FigureVertex[file.ReadInt32()];
        file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(vertices.AsSpan()));
        var indices = new ushort[file.ReadInt32()];
        file.BaseStream.ReadExactly(MemoryMarshal.AsBytes(indices.AsSpan()));
        return new(vertices, indices);
    }
}

/// <summary>
/// Generates the mesh of a body from its <see cref="Sculpture"/>. Ambient occlusion and worn edges are baked into the vertex colours. Can run on
/// any thread.
/// </summary>
sealed class FigureMeshBuilder(Sculpture sculpture)
{
    const float LimbBlend = 1.1f;   // width of the transition between neighbouring limbs

    static readonly float[] ShadeSteps = [0.9f, 2.2f, 5, 10];

    /// <summary>
    /// Creates one mesh for each tolerance, the allowed distance from the exact surface. Tolerances and <paramref name="smallestDetail"/> are
    /// multiples of <see cref="Piece.Fineness"/>.
    /// </summary>
    public FigureMeshData[] Build(float smallestDetail, params float[] tolerances)
    {
        var covered = sculpture.Pieces.AsParallel().AsOrdered().Select(piece => Cover(piece, smallestDetail, tolerances)).ToList();
        return [.. tolerances.Select((_, level) => Join(covered.Select(levels => levels[level])))];
    }

    static FigureMeshData Join(IEnumerable<(FigureVertex[], List<int>)> pieces)
    {
        var vertices = new List<FigureVertex>();
        var indices = new List<ushort>();
        foreach (var (pieceVertices, pieceIndices) in pieces)
        {
            int first = vertices.Count;
            vertices.AddRange(pieceVertices);
            indices.AddRange(pieceIndices.Select(corner => checked((ushort)(corner + first))));
        }
        return new([.. vertices], [.. indices]);
    }

    (FigureVertex[], List<int>)[] Cover(Piece piece, float smallestDetail, float[] tolerances)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Stroke stroke in piece.Strokes.Where(stroke => stroke.Kind == StrokeKind.Add))
            (low, high) = (Vector3.Min(low, stroke.Centre - new Vector3(stroke.Reach)), Vector3.Max(high, stroke.Centre + new Vector3(stroke.Reach)));

        var net = new SurfaceNet(piece, low, high, piece.Fineness * smallestDetail);
        var (points, indices) = (net.Points, net.Indices);
        var covered = new (FigureVertex[], List<int>)[tolerances.Length];
        for (int level = 0; level < tolerances.Length; level++)
        {
            (points, indices) = MeshSimplifier.Simplify(points, indices, piece.Fineness * tolerances[level], piece.ColourAt);
            if (level == 0)
                RemoveBuried(piece, points, indices);
            covered[level] = ([.. points.Select(point => Finish(piece, point))], indices);
        }
        return covered;
    }

    /// <summary>Removes triangles that are hidden inside other pieces, such as the chest under a breastplate.</summary>
    void RemoveBuried(Piece piece, List<Vector3> points, List<int> indices)
    {
        var isBuried = points.Select(point => sculpture.Pieces.Any(other => other != piece && other.Distance(point) < -1)).ToArray();
        int kept = 0;
        for (int face = 0; face < indices.Count; face += 3)
        {
            if (isBuried[indices[face]] && isBuried[indices[face + 1]] && isBuried[indices[face + 2]])
                continue;
            for (int i = 0; i < 3; i++)
                indices[kept++] = indices[face + i];
        }
        indices.RemoveRange(kept, indices.Count - kept);
    }

    FigureVertex Finish(Piece piece, Vector3 point)
    {
        Vector3 normal = piece.Normal(point, piece.Fineness * 0.5f);
        PieceMaterial material = piece.Material;
        var vertex = new FigureVertex
        {
            Position = point,
            NormalX = (sbyte)(normal.X * 127), NormalY = (sbyte)(normal.Y * 127), NormalZ = (sbyte)(normal.Z * 127),
            Glow = Colours.ToByte(material.Glow),
            Gloss = Colours.ToByte(material.Gloss),
            GrainKind = (byte)material.Grain,
            GrainStrength = Colours.ToByte(material.Strength),
        };
        if (piece.Follows.Length > 0)
            (vertex.Limb0, vertex.Share0) = ((byte)piece.Follows[point.X < 0 ? ^1 : 0], 255);
        else
            TieToLimbs(piece, point, ref vertex);
        if (piece.Follows.Contains(sculpture.Skeleton.Find("eyeR")))
            vertex.LidHeight = Colours.ToByte(LidHeight(point));

        Vector3 colour = piece.ColourAt(point);
        colour *= Shade(piece, point, normal, sculpture.Skeleton.Bones[vertex.Limb0], colour);
        (vertex.Red, vertex.Green, vertex.Blue) = (Colours.ToByte(colour.X), Colours.ToByte(colour.Y), Colours.ToByte(colour.Z));
        return vertex;
    }

    /// <summary>
    /// Angle at which the closing lid passes this point of an eye: 1 at the top, where the lid starts, 0.5 in front, 0 at the bottom. The limb
    /// "lids" gives the centre and the direction for the right eye. The left eye mirrors it.
    /// </summary>
    float LidHeight(Vector3 point)
    {
        Vector3 own = Vector3.Transform(point with { X = Abs(point.X) }, sculpture.Skeleton.InverseBindPose[sculpture.Skeleton.Find("lids")]);
        return 0.5f + Atan2(own.Y, own.Z) / PI;
    }

    /// <summary>Ambient occlusion and worn edges.</summary>
    Vector3 Shade(Piece piece, Vector3 point, Vector3 normal, Skeleton.Bone bone, Vector3 colour)
    {
        if (piece.Material.Glow >= 1)
            return Vector3.One;
        float hidden = 0;
        foreach (float step in ShadeSteps)
        {
            Vector3 outside = point + normal * step;
            float free = step;
            foreach (Piece other in sculpture.Pieces)
                free = Math.Min(free, other.Distance(outside));
            hidden += (1 - Math.Max(free, 0) / step) / ShadeSteps.Length;
        }
        hidden *= Cos(DegreesToRadians(bone.Apart.Length()));   // raised arms bring the shoulders close to the neck only while the body is modelled
        const float Thin = 0.8f;
        float edge = Math.Clamp(1 + piece.Distance(point - normal * Thin) / Thin, 0, 1);
        return (Vector3.One - 0.72f * hidden * (Vector3.One - piece.Material.Translucency * colour)) * (1 + piece.Material.WornEdges * edge);
    }

    void TieToLimbs(Piece piece, Vector3 point, ref FigureVertex vertex)
    {
        var bones = sculpture.Skeleton.Bones;
        Span<float> shares = stackalloc float[bones.Count];
        float nearest = float.PositiveInfinity;
        foreach (Stroke stroke in piece.Strokes)
            if (stroke.Kind == StrokeKind.Add && stroke.Distance(point) is var distance && distance < nearest)
            {
                nearest = distance;
                float hips = HeightOf(stroke.Limb);
                // Short skirts keep their shape: sinking layers would cut through each other.
                bool isLong = stroke.Hangs && stroke.Distance(point with { Y = Math.Min(point.Y, hips - 26) }) < 2;
                vertex.Looseness = (sbyte)(isLong ? SmoothStep(hips - 2, hips - 16, point.Y) * 127 : 0);
            }
        foreach (Stroke stroke in piece.Strokes)
            if (stroke.Kind == StrokeKind.Add)
                Spread(stroke, point, Exp((nearest - stroke.Distance(point)) / LimbBlend), shares);

        foreach (Stroke stroke in piece.Strokes)
            if (stroke.Kind == StrokeKind.Pull)
                Pull(stroke.Limb, SmoothStep(stroke.Softness, -stroke.Softness, stroke.Distance(point)), shares);

        Span<int> best = stackalloc int[4];
        Span<float> bestShares = stackalloc float[4];
        float sum = 0;
        for (int rank = 0; rank < 4; rank++)
        {
            int bone = 0;
            for (int i = 1; i < shares.Length; i++)
                if (shares[i] > shares[bone])
                    bone = i;
            (best[rank], bestShares[rank]) = (bone, shares[bone] < 0.02f ? 0 : shares[bone]);
            sum += bestShares[rank];
            shares[bone] = 0;
        }
        (vertex.Limb0, vertex.Limb1, vertex.Limb2, vertex.Limb3) = ((byte)best[0], (byte)best[1], (byte)best[2], (byte)best[3]);
        int second = (int)(bestShares[1] / sum * 255), third = (int)(bestShares[2] / sum * 255), fourth = (int)(bestShares[3] / sum * 255);
        (vertex.Share0, vertex.Share1, vertex.Share2, vertex.Share3) =
            ((byte)(255 - second - third - fourth), (byte)second, (byte)third, (byte)fourth);
    }

    /// <summary>Divides a stroke's share among the limbs that it follows.</summary>
    void Spread(Stroke stroke, Vector3 point, float share, Span<float> shares)
    {
        if (stroke.Hangs)
        {
            // A skirt follows the hips at its top, the thighs further down, and partly the shins below the knees.
            float hips = HeightOf(stroke.Limb), down = SmoothStep(hips + 3, hips - 14, point.Y) * 0.95f;
            float half = 7 + 8 * down, right = SmoothStep(-half, half, point.X), shin = SmoothStep(hips - 16, hips - 32, point.Y) * 0.65f;
            Raise(shares, sculpture.Skeleton.Find("thighR"), share * down * right * (1 - shin));
            Raise(shares, sculpture.Skeleton.Find("thighL"), share * down * (1 - right) * (1 - shin));
            Raise(shares, sculpture.Skeleton.Find("shinR"), share * down * right * shin);
            Raise(shares, sculpture.Skeleton.Find("shinL"), share * down * (1 - right) * shin);
            share *= 1 - down;
        }
        for (int i = stroke.Along.Length - 1; i > 0; i--)
        {
            float joint = HeightOf(stroke.Along[i]), above = SmoothStep(joint - 5, joint + 5, point.Y);
            Raise(shares, stroke.Along[i], share * above);
            share *= 1 - above;
        }
        Raise(shares, stroke.Limb, share);
    }

    static void Pull(int bone, float share, Span<float> shares)
    {
        float all = 0;
        foreach (ref float other in shares)
        {
            all += other;
            other *= 1 - share;
        }
        shares[bone] += all * share;
    }

    float HeightOf(int bone) => sculpture.Skeleton.BindPose[bone].M42;

    static void Raise(Span<float> shares, int bone, float share)
    {
        if (bone >= 0)
            shares[bone] = Math.Max(shares[bone], share);
    }
}
