using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Baked light of a level: on each vertex of the static geometry, and in probes for moving objects.</summary>
sealed record PlaceLight(FallingLight[] OnThings, LightGrid InAir)
{
    /// <param name="name">Name in the disk cache, unique for each level. If empty, the light isn't cached.</param>
    public static PlaceLight? Find(string name, int vertices, DungeonMap map, Atmosphere air)
    {
        if (name == "" || MadeFiles.Find(name) is not { } path)
            return null;
        try
        {
            using FileStream file = File.OpenRead(path);
            var known = new PlaceLight(new FallingLight[vertices], new(map, air));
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
    public static PlaceLight Even(int vertices, LightGrid inAir)
    {
        var onThings = new FallingLight[vertices];
        Array.Fill(onThings, new(inAir.Elsewhere, 0, default));
        return new(onThings, inAir);
    }

    public void Keep(string name)
    {
        if (name != "")
            MadeFiles.Keep(name, unfinished =>
            {
                using FileStream file = File.Create(unfinished);
                file.Write(MemoryMarshal.AsBytes(OnThings.AsSpan()));
                file.Write(InAir.Bytes);
            });
    }
}
