namespace Engine.Desktop;

/// <summary>
/// A large texture that several levels can share. It is loaded when it is first drawn, and unloaded when the player enters a level that doesn't use
/// it, because all of them would need too much memory.
/// </summary>
/// <param name="isSeenFromAfar">True if the pixels include mipmaps.</param>
sealed class PlaceTexture(int width, int height, bool isSeenFromAfar, Func<(string? file, Color[] pixels)> fetch)
{
    static readonly HashSet<PlaceTexture> begun = [];

    /// <summary>One texture at a time, because painting it uses all cores and much memory.</summary>
    static readonly Lock turn = new();

    Texture2D texture;
    Task<(string? file, Color[] pixels)>? preparation;
    int lastVisit;

    /// <summary>Starts loading the texture in the background, because it will be drawn soon.</summary>
    public void Begin()
    {
        lastVisit = Visit.Number;
        if (texture.Id == 0 && begun.Add(this))
            preparation = OwnThreads.Run(() =>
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
                if (!Guard.Run("A surface texture", () => texture = KeptPixels.Upload(preparation!.GetAwaiter().GetResult(), width, height, isSeenFromAfar)))
                    texture = Textures.Paint(1, 1, (_, _) => new(128, 128, 128, 0));   // a flat surface as a fallback
                preparation = null;
            }
            return texture;
        }
    }

    public static void GiveBackUnused() => begun.RemoveWhere(one =>
    {
        if (one.lastVisit == Visit.Number)
            return false;
        if (one.texture.Id != 0)
            UnloadTexture(one.texture);
        (one.texture, one.preparation) = (default, null);
        return true;
    });
}
