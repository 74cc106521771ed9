using System.Buffers;
using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// A seamless texture with the normal (red and green), the brightness (blue) and the share of the second material (alpha) of a surface. It is
/// painted when it is first drawn, and cached on disk.
/// </summary>
sealed class SurfaceTexture(int size, float steepness, Func<float, float, Texel> recipe)
{
    /// <summary>Highest brightness that the texture can store.</summary>
    public const float LightestTone = 2;

    LevelTexture? levelTexture;
    LevelTexture Picture => levelTexture ??= new(size, size, hasMipmaps: true, Prepare);

    /// <summary>Paints the texture in advance, unless it is cached. Can be called on any thread.</summary>
    public void PaintAhead()
    {
        if (DiskCache.Find(Name()) == null)
            Prepare();
    }

    (string? file, Color[] pixels) Prepare() => TextureDiskCache.FindOrPaint(Name(), TextureDiskCache.CountWithMipmaps(size), Paint);

    /// <summary>Starts loading the texture in the background, because it will be drawn soon.</summary>
    public void BeginLoading() => Picture.BeginLoading();

    public Texture2D Texture => Picture.Texture;

    /// <summary>Name in the disk cache. Recipes have no names, so this is a hash of some of their pixels.</summary>
    string Name()
    {
        const int SampleCount = 40;
        var samples = Enumerable.Range(0, SampleCount).Select(i => recipe((i + 0.5f) / SampleCount, i * 7 % SampleCount / (float)SampleCount));
        return $"relief {size} {(uint)TextHash.Of($"{steepness} {string.Concat(samples)}"):x8}";
    }

    /// <summary>Includes the mipmaps.</summary>
    Color[] Paint()
    {
        float[] heights = ArrayPool<float>.Shared.Rent(size * size);   // a level has dozens of these textures
        var painted = new Color[TextureDiskCache.CountWithMipmaps(size)];
        DedicatedThreads.For(size, [MethodImpl(MethodImplOptions.AggressiveOptimization)] (y) =>
        {
            for (int x = 0; x < size; x++)
            {
                Texel texel = recipe((x + 0.5f) / size, (y + 0.5f) / size);
                heights[y * size + x] = texel.Height;
                painted[y * size + x] = Colours.ToColor(new(0, 0, texel.Tone / LightestTone), texel.SecondMaterial);
            }
        });

        float HeightAt(int x, int y) => heights[Noise.Wrap(y, size) * size + Noise.Wrap(x, size)];

        DedicatedThreads.For(size, [MethodImpl(MethodImplOptions.AggressiveOptimization)] (y) =>
        {
            for (int x = 0; x < size; x++)
            {
                float right = HeightAt(x + 1, y) - HeightAt(x - 1, y), down = HeightAt(x, y + 1) - HeightAt(x, y - 1);
                Vector3 normal = Vector3.Normalize(new Vector3(-right, -down, 512f / (steepness * size)));
                ref Color pixel = ref painted[y * size + x];
                (pixel.R, pixel.G) = (Colours.ToByte(normal.X / 2 + 0.5f), Colours.ToByte(normal.Y / 2 + 0.5f));
            }
        });
        ArrayPool<float>.Shared.Return(heights);
        TextureDiskCache.AddMipmaps(painted, size);
        return painted;
    }
}
