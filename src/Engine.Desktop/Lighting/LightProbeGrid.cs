using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Light probes in the open space of a level, for moving objects such as doors, lids and items. Each probe stores the light on the six sides of a
/// small cube.
/// </summary>
sealed class LightProbeGrid
{
    public const int Sides = 6;
    const int ProbesPerCell = 4;
    const float Spacing = Cell.Size / ProbesPerCell, LowestHeight = 0.5f, LayerHeight = 1.4f;
    const int Layers = 3;

    readonly int width, depth;
    readonly Vector3[] light;   // six values for each probe; all black if there is none

    /// <summary>The light where there are no probes.</summary>
    public Vector3 DefaultLight { get; }

    public LightProbeGrid(DungeonMap map, Atmosphere atmosphere)
    {
        (width, depth) = (map.Width * ProbesPerCell, map.Depth * ProbesPerCell);
        DefaultLight = (atmosphere.Sky + atmosphere.Ground + atmosphere.SunColour) / 2;
        light = new Vector3[width * depth * Layers * Sides];
    }

    public Span<byte> Bytes => MemoryMarshal.AsBytes(light.AsSpan());

    public void Fill(LightBaker baker, DungeonMap map) => DedicatedThreads.For(width * depth, column =>
    {
        Vector3 position = PositionOf(column % width, column / width);
        if (!map.IsOpen(Cell.AtDrawingPosition(position)))
            return;
        for (int layer = 0; layer < Layers; layer++)
            baker.ComputeProbe(position with { Y = LowestHeight + layer * LayerHeight }, light.AsSpan((column * Layers + layer) * Sides, Sides));
    });

    static Vector3 PositionOf(int x, int z) => new((x + 0.5f) * Spacing - Cell.Size / 2, 0, (z + 0.5f) * Spacing - Cell.Size / 2);

    /// <summary>Light on the six sides of an object of this size. Each side uses the probes in front of it.</summary>
    public void Sample(Vector3 centre, float halfSize, Span<Vector3> sides)
    {
        for (int side = 0; side < Sides; side++)
        {
            var offset = new Vector3 { [side / 2] = side % 2 == 0 ? halfSize : -halfSize };
            sides[side] = Sample(centre + offset, side);
        }
    }

    /// <summary>Interpolates between the eight probes around a point, except those inside walls.</summary>
    Vector3 Sample(Vector3 position, int side)
    {
        float x = (position.X + Cell.Size / 2) / Spacing - 0.5f, z = (position.Z + Cell.Size / 2) / Spacing - 0.5f;
        float y = Math.Clamp((position.Y - LowestHeight) / LayerHeight, 0, Layers - 1.001f);
        int column0 = (int)Floor(x), row0 = (int)Floor(z), layer0 = (int)y;
        (Vector3 sum, float totalWeight) = (default, 0);
        if (light.Length == 0)
            return DefaultLight;
        for (int corner = 0; corner < 8; corner++)
        {
            int right = corner & 1, front = corner >> 1 & 1, up = corner >> 2;
            int column = Math.Clamp(column0 + right, 0, width - 1) + Math.Clamp(row0 + front, 0, depth - 1) * width;
            Vector3 colour = light[(column * Layers + layer0 + up) * Sides + side];
            if (colour == Vector3.Zero)
                continue;
            float weight = Weight(x - column0, right) * Weight(z - row0, front) * Weight(y - layer0, up) + 0.001f;
            (sum, totalWeight) = (sum + colour * weight, totalWeight + weight);
        }
        return totalWeight == 0 ? DefaultLight : sum / totalWeight;

        static float Weight(float t, int isFar) => isFar == 1 ? t : 1 - t;
    }
}
