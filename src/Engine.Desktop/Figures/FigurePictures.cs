using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>
/// Pictures of the game's own figures for the interface: "Portraits/m_5" is a head before a coloured ground, "Figures/m_5" the whole
/// figure on its own. Each is taken once, in a quiet moment between two pictures of the game, and kept as a file for later starts.
/// </summary>
static class FigurePictures
{
    const string Heads = "Portraits/", Wholes = "Figures/";
    const int HeadSize = 256, WholeSize = 512;

    static readonly Dictionary<string, Texture2D> textures = [];
    static readonly List<string> wanted = [];
    static readonly Lazy<string> folder = new(() => Path.Combine(DataFolder.Current.Root, "pictures", Age()));
    static FigureStudio? studio;

    public static IEnumerable<string> Names => from body in FigureBody.All from kind in (string[])[Heads, Wholes] select kind + body.Name;

    public static bool IsOne(string name) => name.StartsWith(Heads) || name.StartsWith(Wholes);

    public static bool Exists(string name) => IsOne(name) && BodyOf(name) != null;

    static FigureBody? BodyOf(string name) => FigureBody.Find(name[(name.IndexOf('/') + 1)..]);

    /// <summary>Nothing, until the picture has been taken.</summary>
    public static Texture2D? Find(string name)
    {
        if (textures.TryGetValue(name, out Texture2D texture))
            return texture;
        if (!wanted.Contains(name) && BodyOf(name) is { } body)
        {
            wanted.Add(name);
            if (!File.Exists(FileOf(name)))
                FigureShelf.Prepare(body, "");
        }
        return null;
    }

    /// <summary>Takes one picture or fetches some from their files. Call it before the game is drawn.</summary>
    public static void Work()
    {
        for (int i = 0, fetched = 0; i < wanted.Count && fetched < 4; i++)
        {
            string name = wanted[i], file = FileOf(name);
            FigureBody body = BodyOf(name)!;
            bool isKept = File.Exists(file);
            if (!isKept && !FigureShelf.Prepare(body, "").IsCompleted)
                continue;
            wanted.RemoveAt(i--);
            textures[name] = isKept ? ToTexture(LoadImage(file)) : ToTexture(Take(name, body, file));
            if (!isKept)
                return;
            fetched++;
        }
    }

    static Image Take(string name, FigureBody body, string file)
    {
        studio ??= new();
        Image image = name.StartsWith(Heads) ? studio.TakeHead(body, HeadSize) : studio.TakeWhole(body, WholeSize);
        try
        {
            Directory.CreateDirectory(folder.Value);
            ExportImage(image, file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} can't be kept for the next start: {error.Message}");
        }
        return image;
    }

    static Texture2D ToTexture(Image image)
    {
        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        GenTextureMipmaps(ref texture);
        SetTextureFilter(texture, TextureFilter.Trilinear);
        return texture;
    }

    static string FileOf(string name) => Path.Combine(folder.Value, name.Replace('/', '-') + ".png");

    /// <summary>Changes with every text that figures are made from, so that old pictures are not shown for new figures.</summary>
    static string Age()
    {
        string all = string.Concat(((string[])["art/figures", "art/shapes", "art/motions"])
            .SelectMany(part => Directory.GetFiles(Content.Find(part)).Order(StringComparer.Ordinal)).Select(File.ReadAllText));
        return $"{(uint)TextHash.Of(all):x8}";
    }
}
