namespace Engine.Desktop;

/// <summary>
/// Rendered pictures of figures for the interface. "Portraits/m_5" is the head on a coloured background, "Figures/m_5" the whole figure without a
/// background, "Drawings/m_5" an ink drawing of it, "Watercolours/m_5" the colours under that drawing. "Figures/m_5 sword shield" shows the figure
/// with these items. Each picture is rendered once, between two frames of the game, and cached on disk.
/// </summary>
static class FigurePictures
{
    const string PortraitPrefix = "Portraits/", FigurePrefix = "Figures/", DrawingPrefix = "Drawings/", WatercolourPrefix = "Watercolours/";
    const int HeadSize = 320, WholeSize = 512;
    const int MaxReadsPerFrame = 4;

    static readonly TextureCache<string> textures = new(maxPixels: 5_000_000);   // the bestiary has too many figures to keep all of them in memory
    static readonly HashSet<string> missing = [];
    static readonly List<string> requested = [];
    static FigureStudio? studio;

    public static bool IsFigurePicture(string name) =>
        name.StartsWith(PortraitPrefix) || name.StartsWith(FigurePrefix) || name.StartsWith(DrawingPrefix) || name.StartsWith(WatercolourPrefix);

    static FigureDefinition? DefinitionOf(string name) => FigureDefinition.Find(WithoutWeapon(name)[(name.IndexOf('/') + 1)..]);
    static string WithoutWeapon(string name) => name.Split(' ')[0];
    static string WeaponOf(string name) => name[WithoutWeapon(name).Length..].Trim();
    static string FileOf(string name) => name.Replace('/', ' ') + ".png";

    /// <summary>
    /// Null until the picture has been rendered; a figure with weapons is shown without them until then. Pictures in the disk cache are loaded at
    /// once, so that pages don't open with missing portraits.
    /// </summary>
    public static Texture2D? Find(string name)
    {
        if ((textures.Find(name) ?? (missing.Contains(name) ? null : Read(name))) is { } cached)
            return cached.Texture;
        Prepare(name);
        return WeaponOf(name) == "" ? null : Find(WithoutWeapon(name));
    }

    static CachedTexture? Read(string name)
    {
        if (DiskCache.Find(FileOf(name)) is not { } path || ImageFiles.Load(path) is not { Width: > 0 } image)
            return null;
        requested.Remove(name);
        return textures.Add(name, ToTexture(image));
    }

    /// <summary>Requests a picture that will be drawn soon.</summary>
    public static void Prepare(string name)
    {
        if (textures.Find(name) != null || missing.Contains(name) || requested.Contains(name))
            return;
        if (DefinitionOf(name) is not { } definition)
        {
            Log.Warning($"There is no picture '{name}'.");
            missing.Add(name);
            return;
        }
        requested.Add(name);
        if (DiskCache.Find(FileOf(name)) == null)
            FigureCache.Prepare(definition, WeaponOf(name), FigureDetail.Portrait);
    }

    /// <summary>Renders one requested picture, or loads some from the disk cache. Must be called before the frame is drawn.</summary>
    public static void RenderNext()
    {
        textures.BeginFrame();
        for (int i = 0, readCount = 0; i < requested.Count && readCount < MaxReadsPerFrame; i++)
        {
            string name = requested[i];
            if (Read(name) != null)
            {
                i--;
                readCount++;
            }
            else if (FigureCache.Prepare(DefinitionOf(name)!, WeaponOf(name), FigureDetail.Portrait).IsCompleted)
            {
                requested.RemoveAt(i);
                missing.Add(name);
                RenderGuard.Prepare(name, 0, static (name, _) =>
                {
                    textures.Add(name, ToTexture(Render(name)));
                    missing.Remove(name);
                });
                if (requested.Count == 0)
                    FigureCache.UnloadUnused();
                return;
            }
        }
    }

    public static void UnloadUnused() => textures.UnloadUnused();

    static Image Render(string name)
    {
        studio ??= new();
        FigureDefinition definition = DefinitionOf(name)!;
        Image image = name.StartsWith(PortraitPrefix) ? studio.RenderHead(definition, HeadSize)
            : studio.RenderWhole(definition, WeaponOf(name), WholeSize, name.StartsWith(FigurePrefix) ? 112 : 132);
        if (name.StartsWith(DrawingPrefix))
            InkDrawing.ToLines(image);
        if (name.StartsWith(WatercolourPrefix))
            InkDrawing.ToWatercolour(image);
        DiskCache.Store(FileOf(name), image);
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
