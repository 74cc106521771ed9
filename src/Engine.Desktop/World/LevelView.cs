namespace Engine.Desktop;

/// <summary>Draws a level, or a stage behind a page, as it is in the running scene.</summary>
sealed class LevelView
{
    readonly ObjectView objects = new();
    readonly EffectView effects = new();
    LevelBuilder? builder;
    TileMap? map;

    public Scene Scene { get; private set; } = new();

    public bool IsLoaded => map != null;

    /// <summary>Call it whenever objects are added or removed.</summary>
    public void UpdateObjects(TileMap? newMap)
    {
        TileMap? previousMap = map;
        bool isLeavingLevel = newMap != previousMap && previousMap is LevelMap;
        if (isLeavingLevel)
        {
            Unload();
            CacheGeneration.Begin();
        }
        map = newMap;
        List<Figure> figures = FindAll<Figure>(includeInactive: true);
        Prepare(figures.Where(figure => figure.gameObject.isActive));   // in the background, while the level is built
        if (map != previousMap || builder?.StaticModels.Any(model => !model.gameObject.isActive) == true)
            Build();
        Prepare(figures);
        List<Model> models = FindAll<Model>();
        if (builder != null)
            models.RemoveAll(builder.StaticModels.Contains);

        objects.UpdateObjects(models, FindAll<PointLight>(), Scene, builder?.Look ?? DungeonLooks.Crypt);
        effects.SetEffects(FindAll<Effect>());
        Scene.Figures.Clear();
        Scene.Figures.AddRange(figures.Where(figure => figure.gameObject.isActive));
        if (isLeavingLevel)
            CacheGeneration.UnloadUnused();
    }

    /// <summary>Starts making the meshes of all figures. Hidden ones may get theirs later.</summary>
    static void Prepare(IEnumerable<Figure> figures)
    {
        foreach (Figure figure in figures.Where(figure => figure.body != ""))
            FigureCache.Prepare(figure.Definition, figure.weapon, FigureDetail.World);
    }

    /// <summary>Frees what only this level used.</summary>
    public void Unload()
    {
        if (map == null)
            return;
        Scene.Unload();
        objects.Clear();
        (map, builder, Scene) = (null, null, new());
    }

    List<T> FindAll<T>(bool includeInactive = false) where T : Component
    {
        if (map is Stage stage)
            return [.. stage.gameObject.GetAllBelow<T>().Where(component => includeInactive || component.gameObject.isActive)];
        List<T> components = World.FindAll<T>(includeInactive);
        if (includeInactive || Stage.Open != null)
            components.RemoveAll(component => Stage.Of(component) != null);
        return components;
    }

    void Build()
    {
        Scene.Unload();
        objects.Clear();
        (builder, Scene) = (null, new());
        if (map != null)
            ErrorGuard.RunOrLogOnce(map, this, static (map, self) =>
            {
                self.builder = new LevelBuilder(map, self.FindAll<Component>()).Build().PrepareToDraw();
                self.Scene = self.builder.Scene;
                if (map is Stage)
                    self.Scene.StaticBatches.FadeIn();
            });
    }

    public void Step(float seconds)
    {
        Scene.StaticBatches.Step(seconds);
        if (map is LevelMap level)
            Scene.LightTone = ToneOf(level.lightColour);
        objects.Step(Scene);
        effects.Step(Scene);
        if (Camera.Main is { } camera)
            Scene.Particles.Step(seconds, WorldView.ToDrawingSpace(camera.transform.position), camera.farClip);
    }

    /// <summary>Colour factor that doesn't change the brightness.</summary>
    static Vector3 ToneOf(Colour colour)
    {
        Vector3 tone = new Vector3(colour.r, colour.g, colour.b) * new Vector3(colour.r, colour.g, colour.b);
        return tone / Math.Max(0.1f, Vector3.Dot(tone, new(0.3f, 0.55f, 0.15f)));
    }

    /// <summary>For pictures that must not depend on the speed of the computer.</summary>
    public void WaitForLight() => Scene.StaticBatches.WaitForLight();
}
