namespace Engine.Desktop;

/// <summary>A texture in the cache.</summary>
sealed class KeptTexture(Texture2D texture)
{
    public readonly Texture2D Texture = texture;
    public long LastUsed;
    public bool IsGone;
    public long Pixels => Texture.Width * Texture.Height;
}

/// <summary>Texture cache. Above its limit, it unloads the textures that haven't been drawn for some seconds.</summary>
sealed class TextureShelf<TKey>(long mostPixels) where TKey : notnull
{
    const int KeptForPictures = 600;

    readonly Dictionary<TKey, KeptTexture> kept = [];
    long pixels, picture;

    public KeptTexture? Find(TKey key)
    {
        if (!kept.TryGetValue(key, out KeptTexture? texture))
            return null;
        texture.LastUsed = picture;
        return texture;
    }

    public KeptTexture Add(TKey key, Texture2D texture)
    {
        KeptTexture added = kept[key] = new(texture) { LastUsed = picture };
        pixels += added.Pixels;
        return added;
    }

    /// <summary>Call it once per frame, before anything is drawn.</summary>
    public void MakeRoom()
    {
        picture++;
        if (pixels >= mostPixels)
            GiveBackUnused();
    }

    /// <summary>Unloads all textures that haven't been drawn for some seconds.</summary>
    public void GiveBackUnused()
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
