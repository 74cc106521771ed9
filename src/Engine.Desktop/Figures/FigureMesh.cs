namespace Engine.Desktop;

/// <summary>A <see cref="FigureShape"/> on the graphics card, shared by all figures that look alike.</summary>
sealed unsafe class FigureMesh
{
    const int Byte = 0x1400, UnsignedByte = 0x1401, Float = 0x1406;

    readonly uint array, vertices, corners;
    readonly int cornerCount;

    public Rig Rig { get; }

    /// <summary>In metres.</summary>
    public float Height { get; }

    public FigureMesh(FigureShape shape)
    {
        (Rig, Height) = (shape.Rig, shape.Height);
        cornerCount = shape.Corners.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (FigureVertex* data = shape.Vertices)
            vertices = Rlgl.LoadVertexBuffer(data, shape.Vertices.Length * sizeof(FigureVertex), false);

        Attribute(0, 3, Float, isShare: false, offset: 0);
        Attribute(1, 3, Byte, isShare: true, offset: 12);
        Attribute(2, 4, UnsignedByte, isShare: true, offset: 16);
        Attribute(3, 4, UnsignedByte, isShare: true, offset: 20);
        Attribute(4, 4, UnsignedByte, isShare: false, offset: 24);
        Attribute(5, 4, UnsignedByte, isShare: true, offset: 28);

        fixed (ushort* data = shape.Corners)
            corners = Rlgl.LoadVertexBufferElement(data, cornerCount * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    static void Attribute(uint index, int numbers, int type, bool isShare, int offset)
    {
        Rlgl.SetVertexAttribute(index, numbers, type, isShare, sizeof(FigureVertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(0, cornerCount, null);
        Rlgl.DisableVertexArray();
    }

    public void Unload()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        Rlgl.UnloadVertexBuffer(corners);
    }
}
