using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The light of a place: on each vertex of all that never moves, and in the air between, for all that does.</summary>
sealed record PlaceLight(FallingLight[] OnThings, LightGrid InAir)
{
    /// <param name="name">Under which it is kept: another place, another name. Without a name it is not.</param>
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
            return null;   // it will be reckoned again
        }
    }

    /// <summary>The same light everywhere, if nothing better is to be had.</summary>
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
