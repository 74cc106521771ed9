namespace Engine.Desktop;

/// <summary>
/// Pictures of models for the interface: "Models/home chair:1" is variant 1 of "home chair". Each is rendered once, between two frames, and kept as a
/// file for later starts.
/// </summary>
static class ModelThumbnails
{
    const string Prefix = "Models/";
    const int Size = 160, Supersampling = 2;

    /// <summary>Factor for the number of particles, because thin fog would be invisible in a small picture.</summary>
    const float ParticleFactor = 3;

    static readonly Dictionary<string, Texture2D> textures = [];
    static readonly List<string> pending = [];
    static readonly Lazy<SceneRenderer> renderer = new(() => new());

    public static bool IsThumbnail(string name) => name.StartsWith(Prefix);

    static string FileOf(string name) => name.Replace('/', ' ').Replace(':', ' ') + ".png";

    /// <summary>Returns null until the picture is ready.</summary>
    public static Texture2D? Find(string name)
    {
        if (textures.TryGetValue(name, out Texture2D texture))
            return texture.Id == 0 ? null : texture;
        if (!pending.Contains(name))
            pending.Add(name);
        return null;
    }

    /// <summary>Renders one picture, or reads it from its file. Call it before the frame is drawn.</summary>
    public static void RenderNext()
    {
        if (pending.Count == 0)
            return;
        string name = pending[0];
        pending.RemoveAt(0);
        textures[name] = default;
        RenderGuard.Prepare(name, 0, static (name, _) =>
            textures[name] = FigurePictures.ToTexture(
                DiskCache.Find(FileOf(name)) is { } cachedFile && ImageFiles.Load(cachedFile) is { Width: > 0 } image ? image : Render(name)));
    }

    static Image Render(string name)
    {
        string[] nameAndVariant = name[Prefix.Length..].Split(':');
        ModelBuilder model = ModelLibrary.Find(nameAndVariant[0], DungeonLooks.Crypt, int.Parse(nameAndVariant[1]))
            ?? throw new FormatException($"There is no model '{nameAndVariant[0]}'.");
        Image image = Render(model);
        DiskCache.Store(FileOf(name), image);
        return image;
    }

    static Image Render(ModelBuilder model)
    {
        var (centre, radius) = model.Parts.Count == 0 ? (new(0, 1, 0), 1.1f)
            : MeshData.BoundingSphere([.. model.Parts.SelectMany(part => part.Mesh.Vertices)]);
        var scene = new Scene
        {
            Atmosphere = new() { Sky = new(0.62f, 0.62f, 0.68f), Ground = new(0.38f, 0.32f, 0.27f),
                FogDensity = 0.0001f, HaloStrength = 0, LanternColour = default },
            IsOpenAir = true,
            Camera = new(centre + new Vector3(0.7f, 0.55f, 2.2f) * radius * 1.22f, centre, Vector3.UnitY, 42, CameraProjection.Perspective),
        };
        foreach (ModelPart part in model.Parts)
        {
            var item = new SceneObject(part);
            item.MoveTo(Matrix4x4.Identity, scene.StaticBatches.LightProbes, Vector3.One);
            scene.Objects.Add(item);
        }
        float brightness = 1 + 0.7f * radius * radius;
        scene.Lights.Add(new(centre + new Vector3(-1.3f, 1.4f, 1.6f) * radius, new Vector3(1, 0.76f, 0.52f) * 2.6f * brightness, radius * 9));
        scene.Lights.Add(new(centre + new Vector3(1.7f, 0.9f, 0.5f) * radius, new Vector3(0.34f, 0.50f, 0.85f) * 1.5f * brightness, radius * 9));
        foreach (var (recipe, position) in model.Emitters)
            scene.Particles.Emitters.Add(new(
                model.Parts.Count > 0 ? recipe : recipe with { PerSecond = recipe.PerSecond * ParticleFactor }, position));
        scene.Particles.Step(0.1f, centre);

        RenderTexture2D canvas = LoadRenderTexture(Size * Supersampling, Size * Supersampling);
        BeginTextureMode(canvas);
        ClearBackground(Color.Black);
        DrawRectangleGradientV(0, 0, canvas.Texture.Width, canvas.Texture.Height, Colours.ToColor(0x3A3634), Colours.ToColor(0x16141A));
        renderer.Value.Draw(scene, 0);
        EndTextureMode();
        Image image = canvas.ToImage(Size, Size);
        UnloadRenderTexture(canvas);
        return image;
    }
}
