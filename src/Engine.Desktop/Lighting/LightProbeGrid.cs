using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Light probes in the open space of a level, for moving objects such as doors, lids and items. Each probe stores the light on the six sides of a
/// small cube.
/// </summary>
sealed class LightProbeGrid
{
    public const int Sides = 6;
    const int PointsPerCell = 4;
    const float Step = Cell.Size / PointsPerCell, Lowest = 0.5f, Layer = 1.4f;
    const int Layers = 3;

    readonly int width, depth;
    readonly Vector3[] light;   // six values for each probe; all black if there is none

    /// <summary>The light where there are no probes.</summary>
    public Vector3 Elsewhere { get; }

    public LightProbeGrid(DungeonMap map, Atmosphere air)
    {
        (width, depth) = (map.Width * PointsPerCell, map.Depth * PointsPerCell);
        Elsewhere = (air.Sky + air.Ground + air.SunColour) / 2;
        light = new Vector3[width * depth * Layers * Sides];
    }

    public Span<byte> Bytes => MemoryMarshal.AsBytes(light.AsSpan());

    public void Fill(LightBaker baker, DungeonMap map) => DedicatedThreads.For(width * depth, column =>
    {
        Vector3 position = PlaceOf(column % width, column / width);
        if (!map.IsOpen(Cell.Under(position)))
            return;
        for (int layer = 0; layer < Layers; layer++)
            baker.Cube(position with { Y = Lowest + layer * Layer }, light.AsSpan((column * Layers + layer) * Sides, Sides));
    });

    static Vector3 PlaceOf(int x, int z) => new((x + 0.5f) * Step - Cell.Size / 2, 0, (z + 0.5f) * Step - Cell.Size / 2);

    /// <summary>Light on the six sides of an object of this size. Each side uses the probes in front of it.</summary>
    public void At(Vector3 centre, float halfSize, Span<Vector3> sides)
    {
        for (int side = 0; side < Sides; side++)
        {
            var direction = new Vector3 { [side / 2] = side % 2 == 0 ? halfSize : -halfSize };
            sides[side] = At(centre + direction, side);
        }
    }

    /// <summary>Interpolates between the eight probes around a point, except those inside walls.</summary>
    Vector3 At(Vector3 position, int side)
    {
        float x = (position.X + Cell.Size / 2) / Step - 0.5f, z = (position.Z + Cell.Size / 2) / Step - 0.5f;
        float y = Math.Clamp((position.Y - Lowest) / Layer, 0, Layers - 1.001f);
        int left = (int)Floor(x), back = (int)Floor(z), below = (int)y;
        (Vector3 sum, float shares) = (default, 0);
        if (light.Length == 0)
            return Elsewhere;
        for (int corner = 0; corner < 8; corner++)
        {
            int toRight = corner & 1, ahead = corner >> 1 & 1, above = corner >> 2;
            int column = Math.Clamp(left + toRight, 0, width - 1) + Math.Clamp(back + ahead, 0, depth - 1) * width;
            Vector3 colour = light[(column * Layers + below + above) * Sides + side];
            if (colour == Vector3.Zero)
                continue;
            float share = Share(x - left, toRight) * Share(z - back, ahead) * Share(y - below, above) + 0.001f;
            (sum, shares) = (sum + colour * share, shares + share);
        }
        return shares == 0 ? Elsewhere : sum / shares;

        static float Share(float way, int isFar) => isFar == 1 ? way : 1 - way;
    }
}
