namespace Engine.Desktop;

/// <summary>Draws the models that can move, change or be taken, with their lights, particles and shadows.</summary>
sealed class ObjectView
{
    sealed class ModelView(ModelBuilder builder, int layer)
    {
        public readonly SceneObject[] Objects = [.. builder.Parts.Select(part => new SceneObject(part) { Layer = layer })];
        public readonly Light[] Lights = [.. builder.Lights.Select(light => new Light(default, light.colour, light.range))];
        public readonly Emitter[] Emitters = [.. builder.Emitters.Select(emitter => new Emitter(emitter.recipe, default))];
        public readonly SoftShadow[] Shadows = [.. builder.Shadows.Select(shadow => new SoftShadow(default, shadow.radius, shadow.strength))];

        (int version, Colour tint, LightProbeGrid? light) appliedState = (-1, default, null);

        public void Update(Model model, Scene scene)
        {
            LightProbeGrid light = scene.StaticBatches.LightProbes;
            var state = (model.transform.version, model.tint, light);
            if (state == appliedState)
                return;
            appliedState = state;
            Matrix4x4 transform = scene.PlaceOnGround(WorldView.ToDrawingSpace(model.transform.World));
            foreach (SceneObject sceneObject in Objects)
                sceneObject.MoveTo(transform, light, new(model.tint.r, model.tint.g, model.tint.b));
            for (int i = 0; i < Lights.Length; i++)
                Lights[i].Position = Vector3.Transform(builder.Lights[i].position, transform);
            for (int i = 0; i < Emitters.Length; i++)
                Emitters[i].Position = Vector3.Transform(builder.Emitters[i].position, transform);
            foreach (SoftShadow shadow in Shadows)
                shadow.Position = transform.Translation;
        }
    }

    readonly Dictionary<Model, ModelView> views = [];
    readonly Dictionary<PointLight, Light> lamps = [];

    /// <summary>Call it whenever objects are added or removed.</summary>
    public void UpdateObjects(IReadOnlyCollection<Model> models, IEnumerable<PointLight> newLamps, Scene scene, DungeonLook look)
    {
        var currentModels = models.ToHashSet();
        foreach (Model removed in views.Keys.Where(model => !currentModels.Contains(model)).ToArray())
            Hide(removed, scene);
        foreach (Model model in models)
            if (!views.ContainsKey(model))
                Show(model, new(ModelLibrary.Find(model, look) ?? new(look, 0), model.gameObject.layer), scene);

        scene.Lights.RemoveAll(lamps.Values.Contains);
        lamps.Clear();
        foreach (PointLight lamp in newLamps)
            if (!LevelBuilder.IsStatic(lamp))
                scene.Lights.Add(lamps[lamp] = ToLight(lamp, isStatic: false));
    }

    public static Light ToLight(PointLight lamp, bool isStatic) =>
        new(WorldView.ToDrawingSpace(lamp.transform.position), ColourOf(lamp), lamp.reach) { IsStatic = isStatic };

    static Vector3 ColourOf(PointLight lamp)
    {
        Vector3 colour = new(lamp.colour.r, lamp.colour.g, lamp.colour.b);
        return colour * colour * lamp.brightness;
    }

    void Show(Model model, ModelView view, Scene scene)
    {
        views[model] = view;
        foreach (SceneObject sceneObject in view.Objects)
            sceneObject.Part.Surface.SurfaceTexture.BeginLoading();
        scene.Objects.AddRange(view.Objects);
        scene.Lights.AddRange(view.Lights);
        scene.Particles.Emitters.AddRange(view.Emitters);
        scene.Shadows.AddRange(view.Shadows);
    }

    void Hide(Model model, Scene scene)
    {
        ModelView view = views[model];
        views.Remove(model);
        scene.Objects.RemoveAll(view.Objects.Contains);
        scene.Lights.RemoveAll(view.Lights.Contains);
        scene.Particles.Emitters.RemoveAll(view.Emitters.Contains);
        scene.Shadows.RemoveAll(view.Shadows.Contains);
    }

    public void Step(Scene scene)
    {
        foreach (var (model, view) in views)
            view.Update(model, scene);
        foreach (var (lamp, light) in lamps)
            (light.Position, light.Colour) = (WorldView.ToDrawingSpace(lamp.transform.position), ColourOf(lamp));
    }

    /// <summary>Forgets all models without removing them from the scene, for a scene that was unloaded.</summary>
    public void Clear() => views.Clear();
}
