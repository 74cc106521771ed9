using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// Deterministic noise: the same coordinates and seed always give the same value, from 0 to 1. It is used heavily right after the start, so the
/// methods are fully optimized at their first call.
/// </summary>
static class Noise
{
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Hash(int x, int y, int seed)
    {
        uint hash = (uint)(x * 374761393 + y * 668265263 + seed * 974634777);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash ^ (hash >> 16)) & 0xFFFFFF) / 16777216f;
    }

    /// <summary>Value noise: a random value at each grid point, interpolated smoothly between them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Soft(float x, float y, int seed)
    {
        int column = (int)Floor(x), row = (int)Floor(y);
        return Blend(
            x - column, y - row,
            Hash(column, row, seed), Hash(column + 1, row, seed),
            Hash(column, row + 1, seed), Hash(column + 1, row + 1, seed));
    }

    /// <summary>Fractal noise: <see cref="Soft"/> at three frequencies.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Clouds(float x, float y, int seed) =>
        0.5f * Soft(x, y, seed) + 0.3f * Soft(x * 2.1f, y * 2.1f, seed + 1) + 0.2f * Soft(x * 4.3f, y * 4.3f, seed + 2);

    /// <summary>3D noise.</summary>
    public static float Solid(Vector3 point)
    {
        int layer = (int)Floor(point.Z);
        float t = SmoothStep(0, 1, point.Z - layer);
        return float.Lerp(Soft(point.X, point.Y, layer), Soft(point.X, point.Y, layer + 1), t);
    }

    /// <summary>
    /// As <see cref="Soft"/>, but repeats after this number of columns and rows. A texture has no seam if x and y change by multiples of them
    /// from one edge to the other.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Tiling(float x, float y, int columns, int rows, int seed)
    {
        int column = (int)Floor(x), row = (int)Floor(y);
        int left = Wrap(column, columns), right = Wrap(column + 1, columns);
        int top = Wrap(row, rows), bottom = Wrap(row + 1, rows);
        return Blend(
            x - column, y - row,
            Hash(left, top, seed), Hash(right, top, seed),
            Hash(left, bottom, seed), Hash(right, bottom, seed));
    }

    /// <summary>Fractal noise without a seam, for u and v from 0 to 1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float TilingClouds(float u, float v, int frequency, int seed, int octaves = 5)
    {
        float sum = 0, amplitude = 0.5f;
        for (int octave = 0; octave < octaves; octave++)
        {
            sum += amplitude * Tiling(u * frequency, v * frequency, frequency, frequency, seed + octave);
            frequency *= 2;
            amplitude *= 0.5f;
        }
        return sum;
    }

    /// <summary>Modulo that is never negative. Skips the slow division for values that are already in range.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int Wrap(int value, int period) => (uint)value < (uint)period ? value : ((value % period) + period) % period;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float Blend(float x, float y, float topLeft, float topRight, float bottomLeft, float bottomRight)
    {
        x = x * x * (3 - 2 * x);
        y = y * y * (3 - 2 * y);
        return float.Lerp(float.Lerp(topLeft, topRight, x), float.Lerp(bottomLeft, bottomRight, x), y);
    }
}
