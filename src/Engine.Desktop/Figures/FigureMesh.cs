namespace Engine.Desktop;

/// <summary>The meshes of a figure on the graphics card, shared by all figures with the same look.</summary>
sealed class FigureMesh(FigureMeshData[] meshes, Skeleton skeleton, float height, float coarseMeshDistance) : IDisposable
{
    readonly MeshBuffers[] levels = [.. meshes.Select(mesh => new MeshBuffers(mesh))];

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
