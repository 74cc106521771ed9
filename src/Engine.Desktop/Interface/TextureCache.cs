namespace Engine.Desktop;

/// <summary>A texture in the cache.</summary>
sealed class CachedTexture(Texture2D texture)
{
    public readonly Texture2D Texture = texture;
    public long LastUsedFrame;
    public bool IsUnloaded;
    public long Pixels => Texture.Width * Texture.Height;
}

/// <summary>Texture cache. Above its limit, it unloads the textures that haven't been drawn for some seconds.</summary>
sealed class TextureCache<TKey>(long maxPixels) where TKey : notnull
{
    const int MaxUnusedFrames = 600;

    public long maxPixels = maxPixels;

    readonly Dictionary<TKey, CachedTexture> textures = [];
    long pixels, frame;

    public CachedTexture? Find(TKey key)
    {
        if (!textures.TryGetValue(key, out CachedTexture? texture))
            return null;
        texture.LastUsedFrame = frame;
        return texture;
    }

    public CachedTexture Add(TKey key, Texture2D texture)
    {
        CachedTexture added = textures[key] = new(texture) { LastUsedFrame = frame };
        pixels += added.Pixels;
        return added;
    }

    /// <summary>Call it once per frame, before anything is drawn.</summary>
    public void BeginFrame()
    {
        frame++;
        if (pixels >= maxPixels)
            UnloadUnused();
    }

    /// <summary>Unloads all textures that haven't been drawn for some seconds.</summary>
    public void UnloadUnused()
    {
        foreach (var (key, texture) in textures.Where(pair => pair.Value.LastUsedFrame < frame - MaxUnusedFrames).ToArray())
        {
            textures.Remove(key);
            pixels -= texture.Pixels;
            texture.IsUnloaded = true;
            UnloadTexture(texture.Texture);
        }
    }
}
