using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// Pictures by name, painted in the background when first asked for and then cut to the size in which they are drawn. Until one is
/// ready nothing shows, which takes a moment at most.
/// </summary>
static class SpriteBook
{
    const int Smallest = 8, ExactBelow = 64;

    static readonly ConcurrentDictionary<string, Task<Painting?>> paintings = [];
    static readonly HashSet<string> missing = [];
    static readonly TextureShelf<(string, int)> textures = new(mostPixels: 16_000_000);

    /// <summary>Paints a picture that does not come from a table, such as a portrait.</summary>
    public static readonly List<Func<string, Painting?>> Painters = [Signs.Paint, PictureTable.Paint];

    public static Texture2D? Find(string name, float pixels)
    {
        if (FigurePictures.IsOne(name))
            return FigurePictures.Find(name);
        int size = Math.Clamp((int)Round(pixels), Smallest, Mask.Size);
        if (size > ExactBelow)
            size = (size + 7) / 8 * 8;   // while a large picture grows, a few sizes will do
        if (textures.Find((name, size)) is { } known)
            return known.Texture;

        Task<Painting?> painting = paintings.GetOrAdd(name, _ => Task.Run(() => Painters.Select(paint => paint(name)).FirstOrDefault(picture => picture != null)));
        if (!painting.IsCompleted)
            return null;
        if (painting.Result is { } picture)
            return textures.Add((name, size), picture.ToTexture(size)).Texture;
        if (missing.Add(name))
            Log.Warning($"There is no picture '{name}'.");
        return null;
    }

    public static void MakeRoom() => textures.MakeRoom();
}
