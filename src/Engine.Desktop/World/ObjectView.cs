namespace Engine.Desktop;

/// <summary>Draws the models that can move, change or be taken, with their lights, particles and shadows.</summary>
sealed class ObjectView
{
    sealed class Thing(ModelBuilder built, int layer)
    {
        public readonly SceneObject[] Objects = [.. built.Parts.Select(part => new SceneObject(part) { Layer = layer })];
        public readonly Light[] Lights = [.. built.Lights.Select(light => new Light(default, light.colour, light.range))];
        public readonly Emitter[] Emitters = [.. built.Emitters.Select(emitter => new Emitter(emitter.recipe, default))];
        public readonly SoftShadow[] Shadows = [.. built.Shadows.Select(shadow => new SoftShadow(default, shadow.radius, shadow.strength))];

        (int version, Colour tint, LightProbeGrid? light) standsFor = (-1, default, null);

        public void Follow(Model model, Scene scene)
        {
            LightProbeGrid light = scene.StaticBatches.Light;
            var now = (model.transform.version, model.tint, light);
            if (now == standsFor)
                return;
            standsFor = now;
            Matrix4x4 transform = scene.OnGround(WorldView.ToDrawing(model.transform.World));
            foreach (SceneObject item in Objects)
                item.MoveTo(transform, light, new(model.tint.r, model.tint.g, model.tint.b));
            for (int i = 0; i < Lights.Length; i++)
                Lights[i].Position = Vector3.Transform(built.Lights[i].position, transform);
            for (int i = 0; i < Emitters.Length; i++)
                Emitters[i].Position = Vector3.Transform(built.Emitters[i].position, transform);
            foreach (SoftShadow shadow in Shadows)
                shadow.Position = transform.Translation;
        }
    }

    readonly Dictionary<Model, Thing> things = [];
    readonly Dictionary<PointLight, Light> lamps = [];

    /// <summary>Call it whenever objects are added or removed.</summary>
    public void Follow(IReadOnlyCollection<Model> models, IEnumerable<PointLight> newLamps, Scene scene, DungeonLook look)
    {
        var now = models.ToHashSet();
        foreach (Model gone in things.Keys.Where(model => !now.Contains(model)).ToArray())
            Hide(gone, scene);
        foreach (Model model in models)
            if (!things.ContainsKey(model))
                Show(model, new(ModelLibrary.Find(model, look) ?? new(look, 0), model.gameObject.layer), scene);

        scene.Lights.RemoveAll(lamps.Values.Contains);
        lamps.Clear();
        foreach (PointLight lamp in newLamps)
            if (!LevelBuilder.IsFurniture(lamp))
                scene.Lights.Add(lamps[lamp] = ToLight(lamp, isFixed: false));
    }

    public static Light ToLight(PointLight lamp, bool isFixed) =>
        new(WorldView.ToDrawing(lamp.transform.position), ColourOf(lamp), lamp.reach) { IsFixed = isFixed };

    static Vector3 ColourOf(PointLight lamp)
    {
        Vector3 colour = new(lamp.colour.r, lamp.colour.g, lamp.colour.b);
        return colour * colour * lamp.brightness;
    }

    void Show(Model model, Thing thing, Scene scene)
    {
        things[model] = thing;
        foreach (SceneObject item in thing.Objects)
            item.Part.Surface.SurfaceTexture.Begin();
        scene.Objects.AddRange(thing.Objects);
        scene.Lights.AddRange(thing.Lights);
        scene.Particles.Emitters.AddRange(thing.Emitters);
        scene.Shadows.AddRange(thing.Shadows);
    }

    void Hide(Model model, Scene scene)
    {
        Thing thing = things[model];
        things.Remove(model);
        scene.Objects.RemoveAll(thing.Objects.Contains);
        scene.Lights.RemoveAll(thing.Lights.Contains);
        scene.Particles.Emitters.RemoveAll(thing.Emitters.Contains);
        scene.Shadows.RemoveAll(thing.Shadows.Contains);
    }

    public void Step(Scene scene)
    {
        foreach (var (model, thing) in things)
            thing.Follow(model, scene);
        foreach (var (lamp, shown) in lamps)
            (shown.Position, shown.Colour) = (WorldView.ToDrawing(lamp.transform.position), ColourOf(lamp));
    }

    /// <summary>Call it when their scene has been replaced.</summary>
    public void Clear() => things.Clear();
}
