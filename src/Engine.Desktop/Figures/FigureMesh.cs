namespace Engine.Desktop;

/// <summary>The meshes of a figure on the graphics card, shared by all figures with the same look.</summary>
sealed class FigureMesh(FigureMeshData[] meshes, Skeleton skeleton, float height, float coarseMeshDistance) : IDisposable
{
    readonly MeshBuffers[] levels = [.. meshes.Select(mesh => new MeshBuffers(mesh))];
    readonly (Vector3 point, int bone)[] soles = [.. FindSoles(meshes[0], skeleton)];

    public Skeleton Skeleton => skeleton;

    /// <summary>In metres. Vertex positions are in hundredths of this height.</summary>
    public float Height => height;

    /// <summary>Distance from which the coarser mesh is drawn, in multiples of the figure's height.</summary>
    public float CoarseMeshDistance => coarseMeshDistance;

    /// <summary>
    /// <see cref="CacheGeneration.Number"/> of the last level in which the player saw the figure up close. Rendered pictures don't count.
    /// </summary>
    public int LastSeenGeneration { get; set; } = -1;

    /// <summary>Number of triangles of the finer mesh.</summary>
    public int Triangles => levels[0].Triangles;

    /// <summary>Lowest points of the last bones of the legs. Figures that float have none.</summary>
    static IEnumerable<(Vector3 point, int bone)> FindSoles(FigureMeshData mesh, Skeleton skeleton)
    {
        const float SoleThickness = 3;
        var parents = skeleton.Bones.Select(bone => bone.Parent).ToHashSet();
        return mesh.Vertices.Where(vertex => vertex.Position.Y < SoleThickness && !parents.Contains(vertex.Bone0))
            .Select(vertex => (vertex.Position, (int)vertex.Bone0));
    }

    /// <summary>Calculates the skinning matrix of each bone. A standing figure is moved up or down until its lowest foot is on the ground.</summary>
    public void CalculateSkinMatrices(Pose pose, Matrix4x4[] result)
    {
        skeleton.CalculateSkinMatrices(pose, result);
        if (pose.Standing == 0 || soles.Length == 0)
            return;
        float lowest = float.PositiveInfinity;
        foreach (var (point, bone) in soles)
            lowest = Math.Min(lowest, Vector3.Transform(point, result[bone]).Y);
        for (int i = 0; i < skeleton.Bones.Count; i++)
            result[i].M42 -= lowest * pose.Standing;
    }

    public void Draw(bool isFar) => levels[isFar ? ^1 : 0].Draw();

    public void Dispose()
    {
        foreach (MeshBuffers level in levels)
            level.Dispose();
    }

    sealed unsafe class MeshBuffers : IDisposable
    {
        const int Byte = 0x1400, UnsignedByte = 0x1401, Float = 0x1406;

        readonly uint vertexArray, vertexBuffer, indexBuffer;
        readonly int indexCount;

        public int Triangles => indexCount / 3;

        public MeshBuffers(FigureMeshData mesh)
        {
            indexCount = mesh.Indices.Length;
            vertexArray = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(vertexArray);
            fixed (FigureVertex* data = mesh.Vertices)
                vertexBuffer = Rlgl.LoadVertexBuffer(data, mesh.Vertices.Length * sizeof(FigureVertex), false);

            Attribute(0, 3, Float, isNormalized: false, offset: 0);
            Attribute(1, 4, Byte, isNormalized: true, offset: 12);
            Attribute(2, 4, UnsignedByte, isNormalized: true, offset: 16);
            Attribute(3, 4, UnsignedByte, isNormalized: true, offset: 20);
            Attribute(4, 4, UnsignedByte, isNormalized: false, offset: 24);
            Attribute(5, 4, UnsignedByte, isNormalized: true, offset: 28);

            fixed (ushort* data = mesh.Indices)
                indexBuffer = Rlgl.LoadVertexBufferElement(data, indexCount * sizeof(ushort), false);
            Rlgl.DisableVertexArray();
        }

        static void Attribute(uint index, int componentCount, int type, bool isNormalized, int offset)
        {
            Rlgl.SetVertexAttribute(index, componentCount, type, isNormalized, sizeof(FigureVertex), offset);
            Rlgl.EnableVertexAttribute(index);
        }

        public void Draw()
        {
            Rlgl.EnableVertexArray(vertexArray);
            Rlgl.DrawVertexArrayElements(0, indexCount, null);
            Rlgl.DisableVertexArray();
        }

        public void Dispose()
        {
            Rlgl.UnloadVertexArray(vertexArray);
            Rlgl.UnloadVertexBuffer(vertexBuffer);
            Rlgl.UnloadVertexBuffer(indexBuffer);
        }
    }
}
