namespace Engine.Desktop;

/// <summary>
/// A large texture that several levels can share. It is loaded when it is first drawn, and unloaded when the player enters a level that doesn't use
/// it, because all of them would need too much memory.
/// </summary>
/// <param name="hasMipmaps">True if the pixels include mipmaps.</param>
sealed class LevelTexture(int width, int height, bool hasMipmaps, Func<(string? file, Color[] pixels)> fetch)
{
    static readonly HashSet<LevelTexture> started = [];

    /// <summary>One texture at a time, because painting it uses all cores and much memory.</summary>
    static readonly Lock paintLock = new();

    Texture2D texture;
    Task<(string? file, Color[] pixels)>? preparation;
    int lastVisit;

    /// <summary>Starts loading the texture in the background, because it will be drawn soon.</summary>
    public void BeginLoading()
    {
        lastVisit = CacheGeneration.Number;
        if (texture.Id == 0 && started.Add(this))
            preparation = DedicatedThreads.Run(() =>
            {
                lock (paintLock)
                    return fetch();
            });
    }

    public Texture2D Texture
    {
        get
        {
            BeginLoading();
            if (texture.Id == 0)
            {
                if (!ErrorGuard.Run("Loading a level texture",
                    () => texture = TextureDiskCache.Upload(preparation!.GetAwaiter().GetResult(), width, height, hasMipmaps)))
                    texture = Textures.Paint(1, 1, (_, _) => new(128, 128, 128, 0));   // a flat surface as a fallback
                preparation = null;
            }
            return texture;
        }
    }

    public static void UnloadUnused() => started.RemoveWhere(candidate =>
    {
        if (candidate.lastVisit == CacheGeneration.Number)
            return false;
        if (candidate.texture.Id != 0)
            UnloadTexture(candidate.texture);
        (candidate.texture, candidate.preparation) = (default, null);
        return true;
    });
}
