namespace Engine.Desktop;

/// <summary>
/// Pictures of the game's own figures for the interface: "Portraits/m_5" is a head before a coloured ground, "Figures/m_5" the whole
/// figure on its own, "Drawings/m_5" the same in pen and ink, "Watercolours/m_5" the colours that lie under those lines. In
/// "Figures/m_5 sword shield" it holds these parts. Each is taken once, in a quiet moment between two pictures of the game, and kept
/// as a file for later starts.
/// </summary>
static class FigurePictures
{
    const string Heads = "Portraits/", Wholes = "Figures/", Drawings = "Drawings/", Watercolours = "Watercolours/";
    const int HeadSize = 320, WholeSize = 512;
    const int MostReadAtOnce = 4;

    static readonly TextureShelf<string> textures = new(mostPixels: 5_000_000);   // a book of beasts would fill the memory
    static readonly HashSet<string> missing = [];
    static readonly List<string> wanted = [];
    static FigureStudio? studio;

    public static bool IsOne(string name) =>
        name.StartsWith(Heads) || name.StartsWith(Wholes) || name.StartsWith(Drawings) || name.StartsWith(Watercolours);

    static FigureBody? BodyOf(string name) => FigureBody.Find(WithEmptyHands(name)[(name.IndexOf('/') + 1)..]);
    static string WithEmptyHands(string name) => name.Split(' ')[0];
    static string WeaponOf(string name) => name[WithEmptyHands(name).Length..].Trim();
    static string FileOf(string name) => name.Replace('/', ' ') + ".png";

    /// <summary>
    /// Nothing, until the picture has been taken; whoever takes up a weapon is seen without it meanwhile. What was kept is there at once,
    /// or a page would open with gaps whenever its faces had made room for others.
    /// </summary>
    public static Texture2D? Find(string name)
    {
        if ((textures.Find(name) ?? (missing.Contains(name) ? null : Read(name))) is { } ready)
            return ready.Texture;
        Prepare(name);
        return WeaponOf(name) == "" ? null : Find(WithEmptyHands(name));
    }

    static KeptTexture? Read(string name)
    {
        if (MadeFiles.Find(FileOf(name)) is not { } kept || ImageFiles.Load(kept) is not { Width: > 0 } image)
            return null;
        wanted.Remove(name);
        return textures.Add(name, ToTexture(image));
    }

    /// <summary>It will be drawn soon.</summary>
    public static void Prepare(string name)
    {
        if (textures.Find(name) != null || missing.Contains(name) || wanted.Contains(name))
            return;
        if (BodyOf(name) is not { } body)
        {
            Log.Warning($"There is no picture '{name}'.");
            missing.Add(name);
            return;
        }
        wanted.Add(name);
        if (MadeFiles.Find(FileOf(name)) == null)
            FigureShelf.Prepare(body, WeaponOf(name), Closeness.Portrait);
    }

    /// <summary>Takes one picture, or reads some that were kept. Call it before the game is drawn.</summary>
    public static void Work()
    {
        textures.MakeRoom();
        for (int i = 0, read = 0; i < wanted.Count && read < MostReadAtOnce; i++)
        {
            string name = wanted[i];
            if (Read(name) != null)
            {
                i--;
                read++;
            }
            else if (FigureShelf.Prepare(BodyOf(name)!, WeaponOf(name), Closeness.Portrait).IsCompleted)
            {
                wanted.RemoveAt(i);
                missing.Add(name);
                DrawingGuard.Before(name, 0, static (name, _) =>
                {
                    textures.Add(name, ToTexture(Take(name)));
                    missing.Remove(name);
                });
                if (wanted.Count == 0)
                    FigureShelf.GiveBackUnused();
                return;
            }
        }
    }

    public static void GiveBackUnused() => textures.GiveBackUnused();

    static Image Take(string name)
    {
        studio ??= new();
        FigureBody body = BodyOf(name)!;
        Image image = name.StartsWith(Heads) ? studio.TakeHead(body, HeadSize)
            : studio.TakeWhole(body, WeaponOf(name), WholeSize, name.StartsWith(Wholes) ? 112 : 132);
        if (name.StartsWith(Drawings))
            InkDrawing.ToLines(image);
        if (name.StartsWith(Watercolours))
            InkDrawing.ToWatercolour(image);
        MadeFiles.Keep(FileOf(name), path => image.Save(path));
        return image;
    }

    public static Texture2D ToTexture(Image image)
    {
        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        GenTextureMipmaps(ref texture);
        SetTextureFilter(texture, TextureFilter.Trilinear);
        SetTextureWrap(texture, TextureWrap.Clamp);
        return texture;
    }
}
