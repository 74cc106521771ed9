using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Shapes on the graphics card.</summary>
sealed unsafe class VertexBuffer : IDisposable
{
    const int Byte = 0x1400, UnsignedByte = 0x1401, Float = 0x1406, HalfFloat = 0x140B;

    readonly uint array, vertexBuffer, cornerBuffer;
    readonly int cornerCount;

    /// <summary>Since the last picture began.</summary>
    public static int Triangles;

    public VertexBuffer(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> corners)
    {
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* data = vertices)
            vertexBuffer = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(Vertex), true);

        Attribute(0, 3, Float, isShare: false, nameof(Vertex.Place));
        Attribute(1, 4, Byte, isShare: true, nameof(Vertex.Normal));
        Attribute(2, 4, Byte, isShare: true, nameof(Vertex.Tangent));
        Attribute(3, 2, Float, isShare: false, nameof(Vertex.Spot));
        Attribute(4, 4, UnsignedByte, isShare: true, nameof(Vertex.Tint));
        Attribute(5, 4, HalfFloat, isShare: false, nameof(Vertex.Light));
        Attribute(6, 4, Byte, isShare: true, nameof(Vertex.Light), 4 * sizeof(Half));

        cornerCount = corners.Length;
        fixed (ushort* data = corners)
            cornerBuffer = Rlgl.LoadVertexBufferElement(data, corners.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    static void Attribute(uint index, int numbers, int type, bool isShare, string field, int within = 0)
    {
        Rlgl.SetVertexAttribute(index, numbers, type, isShare, sizeof(Vertex), (int)Marshal.OffsetOf<Vertex>(field) + within);
        Rlgl.EnableVertexAttribute(index);
    }

    public void Update(ReadOnlySpan<Vertex> vertices)
    {
        fixed (Vertex* data = vertices)
            Rlgl.UpdateVertexBuffer(vertexBuffer, data, vertices.Length * sizeof(Vertex), 0);
    }

    public void Draw() => Draw(0, cornerCount);

    public void Draw(int firstCorner, int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(firstCorner, count, null);
        Triangles += count / 3;
        EarlyPainting.Add(count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(cornerBuffer);
    }
}
