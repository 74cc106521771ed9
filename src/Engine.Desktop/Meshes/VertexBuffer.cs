using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A mesh on the graphics card.</summary>
sealed unsafe class VertexBuffer : IDisposable
{
    const int Byte = 0x1400, UnsignedByte = 0x1401, Float = 0x1406, HalfFloat = 0x140B;

    readonly uint vertexArray, vertexBuffer, lightBuffer, indexBuffer;
    readonly int indexCount;

    /// <summary>Number of triangles drawn since the frame began.</summary>
    public static int Triangles;

    /// <param name="light">Baked light on each vertex, only for static geometry.</param>
    public VertexBuffer(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices, ReadOnlySpan<VertexLight> light = default)
    {
        vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(vertexArray);
        fixed (Vertex* data = vertices)
            vertexBuffer = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(Vertex), false);
        SetAttribute<Vertex>(0, 3, Float, isNormalised: false, nameof(Vertex.Position));
        SetAttribute<Vertex>(1, 4, Byte, isNormalised: true, nameof(Vertex.Normal));
        SetAttribute<Vertex>(2, 4, Byte, isNormalised: true, nameof(Vertex.Tangent));
        SetAttribute<Vertex>(3, 2, Float, isNormalised: false, nameof(Vertex.TexCoord));
        SetAttribute<Vertex>(4, 4, UnsignedByte, isNormalised: true, nameof(Vertex.Tint));
        if (!light.IsEmpty)
        {
            fixed (VertexLight* data = light)
                lightBuffer = Rlgl.LoadVertexBuffer(data, light.Length * sizeof(VertexLight), true);
            SetAttribute<VertexLight>(5, 4, HalfFloat, isNormalised: false, nameof(VertexLight.Red));
            SetAttribute<VertexLight>(6, 4, Byte, isNormalised: true, nameof(VertexLight.Direction));
        }

        indexCount = indices.Length;
        fixed (ushort* data = indices)
            indexBuffer = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    static void SetAttribute<T>(uint index, int componentCount, int type, bool isNormalised, string field) where T : unmanaged
    {
        Rlgl.SetVertexAttribute(index, componentCount, type, isNormalised, sizeof(T), (int)Marshal.OffsetOf<T>(field));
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
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.DrawVertexArrayElements(firstIndex, count, null);
        Triangles += count / 3;
        EarlyFlush.Add(count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(vertexArray);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(lightBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }
}
