using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Baked light of a level: on each vertex of the static geometry, and in probes for moving objects.</summary>
sealed record BakedLight(VertexLight[] VertexLights, LightProbeGrid LightProbes)
{
    /// <param name="name">Name in the disk cache, unique for each level. If empty, the light isn't cached.</param>
    public static BakedLight? Find(string name, int vertexCount, DungeonMap map, Atmosphere atmosphere)
    {
        if (name == "" || DiskCache.Find(name) is not { } path)
            return null;
        try
        {
            using FileStream file = File.OpenRead(path);
            var bakedLight = new BakedLight(new VertexLight[vertexCount], new(map, atmosphere));
            Span<byte> vertexBytes = MemoryMarshal.AsBytes(bakedLight.VertexLights.AsSpan()), probeBytes = bakedLight.LightProbes.Bytes;
            if (file.Length != vertexBytes.Length + probeBytes.Length)
                return null;
            file.ReadExactly(vertexBytes);
            file.ReadExactly(probeBytes);
            return bakedLight;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;   // it will be calculated again
        }
    }

    /// <summary>The same light everywhere, as a fallback.</summary>
    public static BakedLight Uniform(int vertexCount, LightProbeGrid probes)
    {
        var vertexLights = new VertexLight[vertexCount];
        Array.Fill(vertexLights, new(probes.DefaultLight, 0, default));
        return new(vertexLights, probes);
    }

    public void Save(string name)
    {
        const int MaxFiles = 150;   // several for each level, because the light changes when the party takes or breaks something at a wall
        if (name == "")
            return;
        DiskCache.Store(name, temporaryPath =>
        {
            using FileStream file = File.Create(temporaryPath);
            file.Write(MemoryMarshal.AsBytes(VertexLights.AsSpan()));
            file.Write(LightProbes.Bytes);
        });
        DiskCache.KeepNewest(MaxFiles, "light ");
    }
}
