namespace Engine.Desktop;

/// <summary>
/// A large texture that several levels can share. It is loaded when it is first drawn, and unloaded when the player enters a level that doesn't use
/// it, because all of them would need too much memory.
/// </summary>
/// <param name="isSeenFromAfar">True if the pixels include mipmaps.</param>
sealed class LevelTexture(int width, int height, bool isSeenFromAfar, Func<(string? file, Color[] pixels)> fetch)
{
    static readonly HashSet<LevelTexture> begun = [];

    /// <summary>One texture at a time, because painting it uses all cores and much memory.</summary>
    static readonly Lock turn = new();

    Texture2D texture;
    Task<(string? file, Color[] pixels)>? preparation;
    int lastVisit;

    /// <summary>Starts loading the texture in the background, because it will be drawn soon.</summary>
    public void Begin()
    {
        lastVisit = CacheGeneration.Number;
        if (texture.Id == 0 && begun.Add(this))
            preparation = DedicatedThreads.Run(() =>
            {
                lock (turn)
                    return fetch();
            });
    }

    public Texture2D Texture
    {
        get
        {
            Begin();
            if (texture.Id == 0)
            {
                if (!ErrorGuard.Run("A surface texture",
                    () => texture = TextureDiskCache.Upload(preparation!.GetAwaiter().GetResult(), width, height, isSeenFromAfar)))
                    texture = Textures.Paint(1, 1, (_, _) => new(128, 128, 128, 0));   // a flat surface as a fallback
                preparation = null;
            }
            return texture;
        }
    }

    public static void UnloadUnused() => begun.RemoveWhere(one =>
    {
        if (one.lastVisit == CacheGeneration.Number)
            return false;
        if (one.texture.Id != 0)
            UnloadTexture(one.texture);
        (one.texture, one.preparation) = (default, null);
        return true;
    });
}
