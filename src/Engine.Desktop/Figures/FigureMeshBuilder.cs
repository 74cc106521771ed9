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
/// Generates the mesh of a figure from its <see cref="Sculpture"/>. Ambient occlusion and worn edges are baked into the vertex colours. Can run on
/// any thread.
/// </summary>
sealed class FigureMeshBuilder(Sculpture sculpture)
{
    const float BoneBlend = 1.1f;   // width of the transition between neighbouring bones

    static readonly float[] OcclusionSteps = [0.9f, 2.2f, 5, 10];

    /// <summary>
    /// Creates one mesh for each tolerance, the allowed distance from the exact surface. Tolerances and <paramref name="smallestDetail"/> are
    /// multiples of <see cref="Piece.DetailSize"/>.
    /// </summary>
    public FigureMeshData[] Build(float smallestDetail, params float[] tolerances)
    {
        var pieceLevels = sculpture.Pieces.AsParallel().AsOrdered().Select(piece => BuildPiece(piece, smallestDetail, tolerances)).ToList();
        return [.. tolerances.Select((_, level) => Merge(pieceLevels.Select(levels => levels[level])))];
    }

    static FigureMeshData Merge(IEnumerable<(FigureVertex[], List<int>)> pieces)
    {
        var vertices = new List<FigureVertex>();
        var indices = new List<ushort>();
        foreach (var (pieceVertices, pieceIndices) in pieces)
        {
            int first = vertices.Count;
            vertices.AddRange(pieceVertices);
            indices.AddRange(pieceIndices.Select(index => checked((ushort)(index + first))));
        }
        return new([.. vertices], [.. indices]);
    }

    (FigureVertex[], List<int>)[] BuildPiece(Piece piece, float smallestDetail, float[] tolerances)
    {
        var net = new SurfaceNet(piece, piece.DetailSize * smallestDetail);
        var (points, indices) = (net.Points, net.Indices);
        var meshes = new (FigureVertex[], List<int>)[tolerances.Length];
        for (int level = 0; level < tolerances.Length; level++)
        {
            // Eyebrows and lips need clean outlines. The finest mesh has them anyway, and the coarsest one is only seen from far away.
            float colourChangeWeight = tolerances[level] is > 1 and < 8 ? 130 : 16;
            (points, indices) = MeshSimplifier.Simplify(
                points, indices, piece.DetailSize * tolerances[level], colourChangeWeight, piece.ColourAt);
            Vector3[] meshNormals = NormalsOf(points, indices);
            if (level == 0)
                RemoveBuried(piece, points, indices);
            meshes[level] = ([.. points.Select((point, i) => CreateVertex(piece, point, meshNormals[i]))], indices);
        }
        return meshes;
    }

    /// <summary>Average normal of the triangles at each point, weighted by their angles.</summary>
    static Vector3[] NormalsOf(List<Vector3> points, List<int> indices)
    {
        var normals = new Vector3[points.Count];
        for (int corner = 0; corner < indices.Count; corner++)
        {
            int face = corner - corner % 3, point = indices[corner];
            Vector3 next = points[indices[face + (corner + 1) % 3]] - points[point];
            Vector3 previous = points[indices[face + (corner + 2) % 3]] - points[point];
            Vector3 normal = Vector3.Cross(previous, next);
            float area = normal.Length();
            if (area > 1e-9f)
                normals[point] += normal / area * Atan2(area, Vector3.Dot(next, previous));
        }
        return [.. normals.Select(normal => normal.LengthSquared() < 1e-9f ? default : Vector3.Normalize(normal))];
    }

    /// <summary>
    /// Normal of the exact surface, which shows details that the mesh is too coarse for. Along the hems of skirts it can belong to the side of the
    /// cloth or to its underside, which would look like dark teeth. So there it is the one of the mesh, without most of its slope downwards.
    /// </summary>
    static Vector3 ChooseNormal(Piece piece, Vector3 point, Vector3 meshNormal)
    {
        Vector3 exact = piece.Normal(point, piece.DetailSize * 0.5f);
        float agreement = Vector3.Dot(exact, meshNormal);
        if (agreement is <= 0 or >= 0.95f || !piece.Strokes.Exists(stroke => stroke.Hangs))
            return exact;
        Vector3 hem = Vector3.Normalize(meshNormal with { Y = Math.Max(meshNormal.Y, -0.2f) });
        return Vector3.Normalize(Vector3.Lerp(hem, exact, SmoothStep(0.75f, 0.95f, agreement)));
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

    FigureVertex CreateVertex(Piece piece, Vector3 point, Vector3 meshNormal)
    {
        Vector3 normal = ChooseNormal(piece, point, meshNormal);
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
        if (piece.FollowedBones.Length > 0)
            (vertex.Bone0, vertex.Weight0) = ((byte)piece.FollowedBones[point.X < 0 ? ^1 : 0], 255);
        else
            SetBoneWeights(piece, point, ref vertex);
        if (piece.FollowedBones.Contains(sculpture.Skeleton.Find("eyeR")))
            vertex.LidHeight = Colours.ToByte(LidHeight(point));

        Vector3 colour = piece.ColourAt(point);
        colour *= CalculateShade(piece, point, normal, sculpture.Skeleton.Bones[vertex.Bone0], colour);
        (vertex.Red, vertex.Green, vertex.Blue) = (Colours.ToByte(colour.X), Colours.ToByte(colour.Y), Colours.ToByte(colour.Z));
        return vertex;
    }

    /// <summary>
    /// Angle at which the closing lid passes this point of an eye: 1 at the top, where the lid starts, 0.5 in front, 0 at the bottom. The bone
    /// "lids" gives the centre and the direction for the right eye. The left eye mirrors it.
    /// </summary>
    float LidHeight(Vector3 point)
    {
        Vector3 local = Vector3.Transform(point with { X = Abs(point.X) }, sculpture.Skeleton.InverseBindPose[sculpture.Skeleton.Find("lids")]);
        return 0.5f + Atan2(local.Y, local.Z) / PI;
    }

    /// <summary>Ambient occlusion and worn edges.</summary>
    Vector3 CalculateShade(Piece piece, Vector3 point, Vector3 normal, Skeleton.Bone bone, Vector3 colour)
    {
        if (piece.Material.Glow >= 1)
            return Vector3.One;
        float occlusion = 0;
        foreach (float step in OcclusionSteps)
        {
            Vector3 outside = point + normal * step;
            float clearance = step;
            foreach (Piece other in sculpture.Pieces)
                clearance = Math.Min(clearance, other.Distance(outside));
            occlusion += (1 - Math.Max(clearance, 0) / step) / OcclusionSteps.Length;
        }
        // The arms are raised in the bind pose, so the shoulders are close to the neck. In other poses, this occlusion would be wrong.
        occlusion *= Cos(float.DegreesToRadians(bone.BindRotation.Length()));
        const float EdgeThickness = 0.8f;
        float edge = Math.Clamp(1 + piece.Distance(point - normal * EdgeThickness) / EdgeThickness, 0, 1);
        return (Vector3.One - 0.72f * occlusion * (Vector3.One - piece.Material.Translucency * colour)) * (1 + piece.Material.WornEdges * edge);
    }

    void SetBoneWeights(Piece piece, Vector3 point, ref FigureVertex vertex)
    {
        var bones = sculpture.Skeleton.Bones;
        Span<float> weights = stackalloc float[bones.Count];
        float nearest = float.PositiveInfinity;
        foreach (Stroke stroke in piece.Strokes)
            if (stroke.Kind == StrokeKind.Add && stroke.Distance(point) is var distance && distance < nearest)
            {
                nearest = distance;
                float hipHeight = HeightOf(stroke.Bone);
                // When the figure lies down, only long skirts sink onto the legs, with everything that hangs in front of them. The layers of short
                // ones would cut through each other.
                bool isLong = stroke.Hangs && HasSkirtAt(point with { Y = Math.Min(point.Y, hipHeight - 26) });
                vertex.Looseness = (sbyte)(isLong ? SmoothStep(hipHeight - 2, hipHeight - 16, point.Y) * 127 : 0);
            }
        foreach (Stroke stroke in piece.Strokes)
            if (stroke.Kind == StrokeKind.Add)
                DistributeWeight(stroke, point, Exp((nearest - stroke.Distance(point)) / BoneBlend), weights);

        foreach (Stroke stroke in piece.Strokes)
            if (stroke.Kind == StrokeKind.Pull)
                Pull(stroke.Bone, SmoothStep(stroke.Softness, -stroke.Softness, stroke.Distance(point)), weights);

        Span<int> bestBones = stackalloc int[4];
        Span<float> bestWeights = stackalloc float[4];
        float sum = 0;
        for (int rank = 0; rank < 4; rank++)
        {
            int bone = 0;
            for (int i = 1; i < weights.Length; i++)
                if (weights[i] > weights[bone])
                    bone = i;
            (bestBones[rank], bestWeights[rank]) = (bone, weights[bone] < 0.02f ? 0 : weights[bone]);
            sum += bestWeights[rank];
            weights[bone] = 0;
        }
        (vertex.Bone0, vertex.Bone1, vertex.Bone2, vertex.Bone3) = ((byte)bestBones[0], (byte)bestBones[1], (byte)bestBones[2], (byte)bestBones[3]);
        int second = (int)(bestWeights[1] / sum * 255), third = (int)(bestWeights[2] / sum * 255), fourth = (int)(bestWeights[3] / sum * 255);
        (vertex.Weight0, vertex.Weight1, vertex.Weight2, vertex.Weight3) =
            ((byte)(255 - second - third - fourth), (byte)second, (byte)third, (byte)fourth);
    }

    bool HasSkirtAt(Vector3 point) =>
        sculpture.Pieces.Any(piece => piece.Strokes.Any(stroke => stroke.Hangs && stroke.Kind == StrokeKind.Add && stroke.Distance(point) < 5));

    /// <summary>Divides a stroke's weight among the bones that it follows.</summary>
    void DistributeWeight(Stroke stroke, Vector3 point, float weight, Span<float> weights)
    {
        if (stroke.Hangs)
        {
            // A skirt follows the hips at its top, the thighs further down, and partly the shins below the knees.
            float hipHeight = HeightOf(stroke.Bone), legWeight = SmoothStep(hipHeight + 3, hipHeight - 14, point.Y) * 0.95f;
            float halfWidth = 7 + 8 * legWeight, rightWeight = SmoothStep(-halfWidth, halfWidth, point.X);
            float shinWeight = SmoothStep(hipHeight - 16, hipHeight - 32, point.Y) * 0.65f;
            RaiseWeight(weights, sculpture.Skeleton.Find("thighR"), weight * legWeight * rightWeight * (1 - shinWeight));
            RaiseWeight(weights, sculpture.Skeleton.Find("thighL"), weight * legWeight * (1 - rightWeight) * (1 - shinWeight));
            RaiseWeight(weights, sculpture.Skeleton.Find("shinR"), weight * legWeight * rightWeight * shinWeight);
            RaiseWeight(weights, sculpture.Skeleton.Find("shinL"), weight * legWeight * (1 - rightWeight) * shinWeight);
            weight *= 1 - legWeight;
        }
        for (int i = stroke.BendingBones.Length - 1; i > 0; i--)
        {
            float jointHeight = HeightOf(stroke.BendingBones[i]), above = SmoothStep(jointHeight - 5, jointHeight + 5, point.Y);
            RaiseWeight(weights, stroke.BendingBones[i], weight * above);
            weight *= 1 - above;
        }
        RaiseWeight(weights, stroke.Bone, weight);
    }

    static void Pull(int bone, float weight, Span<float> weights)
    {
        float sum = 0;
        foreach (ref float other in weights)
        {
            sum += other;
            other *= 1 - weight;
        }
        weights[bone] += sum * weight;
    }

    float HeightOf(int bone) => sculpture.Skeleton.BindPose[bone].M42;

    static void RaiseWeight(Span<float> weights, int bone, float weight)
    {
        if (bone >= 0)
            weights[bone] = Math.Max(weights[bone], weight);
    }
}
