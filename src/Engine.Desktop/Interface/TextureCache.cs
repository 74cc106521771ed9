namespace Engine.Desktop;

/// <summary>A texture in the cache.</summary>
sealed class CachedTexture(Texture2D texture)
{
    public readonly Texture2D Texture = texture;
    public long LastUsed;
    public bool IsGone;
    public long Pixels => Texture.Width * Texture.Height;
}

/// <summary>Texture cache. Above its limit, it unloads the textures that haven't been drawn for some seconds.</summary>
sealed class TextureCache<TKey>(long mostPixels) where TKey : notnull
{
    const int KeptForPictures = 600;

    readonly Dictionary<TKey, CachedTexture> kept = [];
    long pixels, picture;

    public CachedTexture? Find(TKey key)
    {
        if (!kept.TryGetValue(key, out CachedTexture? texture))
            return null;
        texture.LastUsed = picture;
        return texture;
    }

    public CachedTexture Add(TKey key, Texture2D texture)
    {
        CachedTexture added = kept[key] = new(texture) { LastUsed = picture };
        pixels += added.Pixels;
        return added;
    }

    /// <summary>Call it once per frame, before anything is drawn.</summary>
    public void MakeRoom()
    {
        picture++;
        if (pixels >= mostPixels)
            UnloadUnused();
    }

    /// <summary>Unloads all textures that haven't been drawn for some seconds.</summary>
    public void UnloadUnused()
    {
        foreach (var (key, texture) in kept.Where(pair => pair.Value.LastUsed < picture - KeptForPictures).ToArray())
        {
            kept.Remove(key);
            pixels -= texture.Pixels;
            texture.IsGone = true;
            UnloadTexture(texture.Texture);
        }
    }
}
