namespace Engine.Desktop;

/// <summary>Draws a level, or a stage behind a page, as it is in the running scene.</summary>
sealed class LevelView
{
    readonly ObjectView things = new();
    readonly EffectView effects = new();
    LevelBuilder? builder;
    TileMap? map;

    public Scene Scene { get; private set; } = new();

    /// <summary>Call it whenever objects are added or removed.</summary>
    public void Follow(TileMap? newMap)
    {
        TileMap? before = map;
        bool isOtherLevel = newMap != before && before is LevelMap;
        if (isOtherLevel)
        {
            Leave();
            CacheGeneration.Begin();
        }
        map = newMap;
        List<Figure> figures = All<Figure>(includeInactive: true);
        Prepare(figures.Where(figure => figure.gameObject.isActive));   // in the background, while the level is built
        if (map != before || builder?.Furniture.Any(model => !model.gameObject.isActive) == true)
            Build();
        Prepare(figures);
        List<Model> models = All<Model>();
        if (builder != null)
            models.RemoveAll(builder.Furniture.Contains);

        things.Follow(models, All<PointLight>(), Scene, builder?.Look ?? DungeonLooks.OldKeep);
        effects.Follow(All<Effect>());
        Scene.Figures.Clear();
        Scene.Figures.AddRange(figures.Where(figure => figure.gameObject.isActive));
        if (isOtherLevel)
            CacheGeneration.ForgetEarlier();
    }

    /// <summary>Starts making the meshes of all figures that have a body. Hidden ones may get theirs later.</summary>
    static void Prepare(IEnumerable<Figure> figures)
    {
        foreach (Figure figure in figures.Where(figure => figure.body != ""))
            FigureCache.Prepare(figure.Definition, figure.weapon, FigureDetail.World);
    }

    /// <summary>Frees what only this level used.</summary>
    public void Leave()
    {
        if (map == null)
            return;
        Scene.Unload();
        things.Clear();
        (map, builder, Scene) = (null, null, new());
    }

    List<T> All<T>(bool includeInactive = false) where T : Component
    {
        if (map is Stage stage)
            return [.. stage.gameObject.GetAllBelow<T>().Where(part => includeInactive || part.gameObject.isActive)];
        List<T> all = World.FindAll<T>(includeInactive);
        if (includeInactive || Stage.Open != null)
            all.RemoveAll(part => Stage.Of(part) != null);
        return all;
    }

    void Build()
    {
        Scene.Unload();
        things.Clear();
        (builder, Scene) = (null, new());
        if (map != null)
            ErrorGuard.RunOrLogOnce(map, this, static (map, self) =>
            {
                self.builder = new LevelBuilder(map, self.All<Component>()).Build().Settle();
                self.Scene = self.builder.Scene;
            });
    }

    public void Step(float seconds)
    {
        Scene.StaticBatches.Step(seconds);
        if (map is LevelMap level)
            Scene.LightTone = ToneOf(level.lightColour);
        things.Step(Scene);
        effects.Step(Scene);
        if (Camera.Main is { } camera)
            Scene.Particles.Step(seconds, WorldView.ToDrawing(camera.transform.position));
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
