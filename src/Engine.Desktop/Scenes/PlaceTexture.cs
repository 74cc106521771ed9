namespace Engine.Desktop;

/// <summary>
/// A large texture that places share. It is fetched when it is first drawn. Whoever enters another place gives back those that this one
/// has no use for: all together they would fill the memory.
/// </summary>
/// <param name="isSeenFromAfar">Then the pixels come with their smaller copies.</param>
sealed class PlaceTexture(int width, int height, bool isSeenFromAfar, Func<(string? file, Color[] pixels)> fetch)
{
    static readonly HashSet<PlaceTexture> begun = [];

    /// <summary>One after the other: painting one keeps all cores busy, and all at once would need much memory.</summary>
    static readonly Lock turn = new();

    Texture2D texture;
    Task<(string? file, Color[] pixels)>? preparation;
    int lastVisit;

    /// <summary>It will be drawn soon: another thread fetches it meanwhile.</summary>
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
                if (!Guard.Run("A surface", () => texture = KeptPixels.Upload(preparation!.GetAwaiter().GetResult(), width, height, isSeenFromAfar)))
                    texture = Textures.Paint(1, 1, (_, _) => new(128, 128, 128, 0));   // flat, and of one tone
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
