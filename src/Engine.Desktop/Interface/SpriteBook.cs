using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// Pictures by name, painted in the background when first asked for. Until one is ready nothing shows, which takes a moment at most.
/// </summary>
static class SpriteBook
{
    static readonly ConcurrentDictionary<string, Task<Painting?>> paintings = [];
    static readonly Dictionary<(string, int), Texture2D> textures = [];

    /// <summary>Paints a picture that does not come from a table, such as a portrait.</summary>
    public static readonly List<Func<string, Painting?>> Painters = [PictureTable.Paint];

    public static Texture2D? Find(string name, int pixels)
    {
        int size = pixels <= 64 ? 64 : pixels <= 128 ? 128 : 256;
        if (textures.TryGetValue((name, size), out Texture2D texture))
            return texture;

        Task<Painting?> painting = paintings.GetOrAdd(name, _ => Task.Run(() => Painters.Select(paint => paint(name)).FirstOrDefault(picture => picture != null)));
        if (!painting.IsCompleted)
            return null;
        if (painting.Result is { } picture)
            return textures[(name, size)] = picture.ToTexture(size);
        if (paintings.TryUpdate(name, Task.FromResult<Painting?>(null), painting))
            Log.Warning($"There is no picture '{name}'.");
        return null;
    }
}
