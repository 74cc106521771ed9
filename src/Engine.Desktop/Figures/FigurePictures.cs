namespace Engine.Desktop;

/// <summary>
/// Rendered pictures of figures for the interface. "Portraits/m_5" is the head on a coloured background, "Figures/m_5" the whole figure without a
/// background, "Drawings/m_5" an ink drawing of it, "Watercolours/m_5" the colours under that drawing. "Figures/m_5 sword shield" shows the figure
/// with these items. Each picture is rendered once, between two frames of the game, and cached on disk.
/// </summary>
static class FigurePictures
{
    const string Heads = "Portraits/", Wholes = "Figures/", Drawings = "Drawings/", Watercolours = "Watercolours/";
    const int HeadSize = 320, WholeSize = 512;
    const int MostReadAtOnce = 4;

    static readonly TextureCache<string> textures = new(mostPixels: 5_000_000);   // the bestiary has too many figures to keep all of them in memory
    static readonly HashSet<string> missing = [];
    static readonly List<string> wanted = [];
    static FigureStudio? studio;

    public static bool IsOne(string name) =>
        name.StartsWith(Heads) || name.StartsWith(Wholes) || name.StartsWith(Drawings) || name.StartsWith(Watercolours);

    static FigureDefinition? BodyOf(string name) => FigureDefinition.Find(WithEmptyHands(name)[(name.IndexOf('/') + 1)..]);
    static string WithEmptyHands(string name) => name.Split(' ')[0];
    static string WeaponOf(string name) => name[WithEmptyHands(name).Length..].Trim();
    static string FileOf(string name) => name.Replace('/', ' ') + ".png";

    /// <summary>
    /// Null until the picture has been rendered; a figure with weapons is shown without them until then. Pictures in the disk cache are loaded at
    /// once, so that pages don't open with missing portraits.
    /// </summary>
    public static Texture2D? Find(string name)
    {
        if ((textures.Find(name) ?? (missing.Contains(name) ? null : Read(name))) is { } ready)
            return ready.Texture;
        Prepare(name);
        return WeaponOf(name) == "" ? null : Find(WithEmptyHands(name));
    }

    static CachedTexture? Read(string name)
    {
        if (DiskCache.Find(FileOf(name)) is not { } kept || ImageFiles.Load(kept) is not { Width: > 0 } image)
            return null;
        wanted.Remove(name);
        return textures.Add(name, ToTexture(image));
    }

    /// <summary>Requests a picture that will be drawn soon.</summary>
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
        if (DiskCache.Find(FileOf(name)) == null)
            FigureCache.Prepare(body, WeaponOf(name), FigureDetail.Portrait);
    }

    /// <summary>Renders one requested picture, or loads some from the disk cache. Must be called before the frame is drawn.</summary>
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
            else if (FigureCache.Prepare(BodyOf(name)!, WeaponOf(name), FigureDetail.Portrait).IsCompleted)
            {
                wanted.RemoveAt(i);
                missing.Add(name);
                RenderGuard.Prepare(name, 0, static (name, _) =>
                {
                    textures.Add(name, ToTexture(Take(name)));
                    missing.Remove(name);
                });
                if (wanted.Count == 0)
                    FigureCache.UnloadUnused();
                return;
            }
        }
    }

    public static void UnloadUnused() => textures.UnloadUnused();

    static Image Take(string name)
    {
        studio ??= new();
        FigureDefinition body = BodyOf(name)!;
        Image image = name.StartsWith(Heads) ? studio.TakeHead(body, HeadSize)
            : studio.TakeWhole(body, WeaponOf(name), WholeSize, name.StartsWith(Wholes) ? 112 : 132);
        if (name.StartsWith(Drawings))
            InkDrawing.ToLines(image);
        if (name.StartsWith(Watercolours))
            InkDrawing.ToWatercolour(image);
        DiskCache.Keep(FileOf(name), path => image.Save(path));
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
