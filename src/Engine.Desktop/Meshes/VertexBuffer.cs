using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A mesh on the graphics card.</summary>
sealed unsafe class VertexBuffer : IDisposable
{
    const int Byte = 0x1400, UnsignedByte = 0x1401, Float = 0x1406, HalfFloat = 0x140B;

    readonly uint array, vertexBuffer, lightBuffer, indexBuffer;
    readonly int indexCount;

    /// <summary>Number of triangles drawn since the frame began.</summary>
    public static int Triangles;

    /// <param name="light">Baked light on each vertex, only for static geometry.</param>
    public VertexBuffer(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices, ReadOnlySpan<VertexLight> light = default)
    {
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* data = vertices)
            vertexBuffer = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(Vertex), false);
        Attribute<Vertex>(0, 3, Float, isShare: false, nameof(Vertex.Position));
        Attribute<Vertex>(1, 4, Byte, isShare: true, nameof(Vertex.Normal));
        Attribute<Vertex>(2, 4, Byte, isShare: true, nameof(Vertex.Tangent));
        Attribute<Vertex>(3, 2, Float, isShare: false, nameof(Vertex.TexCoord));
        Attribute<Vertex>(4, 4, UnsignedByte, isShare: true, nameof(Vertex.Tint));
        if (!light.IsEmpty)
        {
            fixed (VertexLight* data = light)
                lightBuffer = Rlgl.LoadVertexBuffer(data, light.Length * sizeof(VertexLight), true);
            Attribute<VertexLight>(5, 4, HalfFloat, isShare: false, nameof(VertexLight.Red));
            Attribute<VertexLight>(6, 4, Byte, isShare: true, nameof(VertexLight.From));
        }

        indexCount = indices.Length;
        fixed (ushort* data = indices)
            indexBuffer = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    static void Attribute<T>(uint index, int numbers, int type, bool isShare, string field) where T : unmanaged
    {
        Rlgl.SetVertexAttribute(index, numbers, type, isShare, sizeof(T), (int)Marshal.OffsetOf<T>(field));
        Rlgl.EnableVertexAttribute(index);
    }

    public void Update(ReadOnlySpan<VertexLight> light)
    {
        fixed (VertexLight* data = light)
            Rlgl.UpdateVertexBuffer(lightBuffer, data, light.Length * sizeof(VertexLight), 0);
    }

    public void Draw() => Draw(0, indexCount);

    public void Draw(int firstIndex, int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(firstIndex, count, null);
        Triangles += count / 3;
        EarlyFlush.Add(count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(lightBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }
}
