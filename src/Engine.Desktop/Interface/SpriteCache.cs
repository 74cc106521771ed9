namespace Engine.Desktop;

/// <summary>
/// Cache of pictures for the interface. A picture is painted in the background when it is first requested, in the size in which it is drawn. Until
/// it is ready, nothing is shown, or the same picture in its last size.
/// </summary>
static class SpriteCache
{
    const int MinSize = 8, MaxExactSize = 64;

    static readonly Dictionary<(string, int), Task<Image?>> tasks = [];
    static readonly Dictionary<string, CachedTexture> lastTextures = [];
    static readonly HashSet<string> missing = [], prepared = [];
    static readonly TextureCache<(string, int)> textures = new(maxPixels: 8_000_000);

    public static Texture2D? Find(string name, float pixels)
    {
        if (FigurePictures.IsFigurePicture(name))
            return FigurePictures.Find(name);
        if (ModelThumbnails.IsThumbnail(name))
            return ModelThumbnails.Find(name);
        int size = Math.Clamp((int)Round(pixels), MinSize, Mask.Size);
        if (size > MaxExactSize)
            size = (size + 7) / 8 * 8;   // fewer different sizes while a large picture grows
        if ((textures.Find((name, size)) ?? Fetch(name, size)) is { } texture)
            return (lastTextures[name] = texture).Texture;
        return lastTextures.TryGetValue(name, out CachedTexture? last) && !last.IsUnloaded ? last.Texture : null;
    }

    static CachedTexture? Fetch(string name, int size)
    {
        if (missing.Contains(name))
            return null;
        if (!tasks.TryGetValue((name, size), out Task<Image?>? task))
            tasks[(name, size)] = task = Task.Run(() => PictureDiskCache.Find(name)?.ToImage(size));
        if (!task.IsCompleted)
            return null;

        tasks.Remove((name, size));
        if (task.IsCompletedSuccessfully && task.Result is { } image)
            return textures.Add((name, size), Painting.ToTexture(image));
        missing.Add(name);
        if (task.Exception?.InnerException is { } error)
            Log.Error(name, error);
        else
            Log.Warning($"There is no picture '{name}'.");
        return null;
    }

    /// <summary>Paints missing pictures in the background, in this order.</summary>
    public static void Prepare(IEnumerable<string> names)
    {
        ILookup<bool, string> areFigures = names.ToLookup(FigurePictures.IsFigurePicture);
        foreach (string figure in areFigures[true])
            FigurePictures.Prepare(figure);
        string[] paintings = [.. areFigures[false].Where(prepared.Add)];
        if (paintings.Length == 0)
            return;
        DedicatedThreads.Run(() =>
        {
            DedicatedThreads.isLowPriority = () => true;
            // Stored only on disk, because all of them would need much memory.
            DedicatedThreads.For(paintings.Length, i => PictureDiskCache.Prepare(paintings[i]));
            return true;
        });
    }

    public static void BeginFrame() => textures.BeginFrame();

    /// <summary>Frees pictures that were never drawn, because their widget had already changed its size when they were ready.</summary>
    public static void UnloadUnused()
    {
        foreach (var (key, task) in tasks)
            if (task.IsCompletedSuccessfully)
            {
                tasks.Remove(key);
                UnloadImage(task.Result ?? default);
            }
    }
}
