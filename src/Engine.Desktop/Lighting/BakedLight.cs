using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Baked light of a level: on each vertex of the static geometry, and in probes for moving objects.</summary>
sealed record BakedLight(VertexLight[] OnThings, LightProbeGrid InAir)
{
    /// <param name="name">Name in the disk cache, unique for each level. If empty, the light isn't cached.</param>
    public static BakedLight? Find(string name, int vertices, DungeonMap map, Atmosphere air)
    {
        if (name == "" || DiskCache.Find(name) is not { } path)
            return null;
        try
        {
            using FileStream file = File.OpenRead(path);
            var known = new BakedLight(new VertexLight[vertices], new(map, air));
            Span<byte> onThings = MemoryMarshal.AsBytes(known.OnThings.AsSpan()), inAir = known.InAir.Bytes;
            if (file.Length != onThings.Length + inAir.Length)
                return null;
            file.ReadExactly(onThings);
            file.ReadExactly(inAir);
            return known;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;   // it will be calculated again
        }
    }

    /// <summary>The same light everywhere, as a fallback.</summary>
    public static BakedLight Even(int vertices, LightProbeGrid inAir)
    {
        var onThings = new VertexLight[vertices];
        Array.Fill(onThings, new(inAir.Elsewhere, 0, default));
        return new(onThings, inAir);
    }

    public void Keep(string name)
    {
        if (name != "")
            DiskCache.Store(name, unfinished =>
            {
                using FileStream file = File.Create(unfinished);
                file.Write(MemoryMarshal.AsBytes(OnThings.AsSpan()));
                file.Write(InAir.Bytes);
            });
    }
}
