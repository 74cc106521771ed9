namespace Engine.Desktop;

/// <summary>Everything that is drawn of a level.</summary>
sealed class Scene
{
    public Atmosphere Atmosphere { get; init; } = new();
    public Camera3D Camera { get; set; }

    public DungeonMap Map { get; init; } = new();

    /// <summary>True if only fog limits light and sight, not walls.</summary>
    public bool IsOpenAir { get; init; }

    /// <summary>The map if its walls block light and sight, otherwise null.</summary>
    public DungeonMap? Walls => IsOpenAir ? null : Map;

    /// <summary>Only outdoors: what fills the cells that can't be entered.</summary>
    public ObstacleType? Obstacles { get; init; }

    /// <summary>Only outdoors: the terrain on which everything stands.</summary>
    public Terrain? Terrain { get; init; }

    /// <summary>Drawn behind everything else.</summary>
    public Skybox? Sky { get; init; }

    /// <summary>Static geometry, until <see cref="BuildStaticBatches"/> combines it.</summary>
    public readonly List<StaticPart> StaticParts = [];
    public StaticBatches StaticBatches { get; private set; } = new("", [], [], new(), new());

    /// <summary>Colour factor for all baked light.</summary>
    public Vector3 LightTone { get; set; } = Vector3.One;

    public readonly List<SceneObject> Objects = [];
    public readonly List<Light> Lights = [];
    public readonly List<SoftShadow> Shadows = [];
    public readonly List<Figure> Figures = [];
    public readonly ParticleSystem Particles = new();

    /// <summary>Raises an object by the height of the terrain below it.</summary>
    public Matrix4x4 PlaceOnGround(Matrix4x4 transform) =>
        Terrain == null ? transform : transform * Matrix4x4.CreateTranslation(0, Terrain.HeightAt(transform.M41, transform.M43), 0);

    /// <summary>Adds a static object with its lights and particles.</summary>
    public void AddStaticObject(ModelBuilder model, Matrix4x4 transform, Vector3 tint, bool isOutside = false)
    {
        var cell = Cell.AtDrawingPosition(transform.Translation);
        foreach (ModelPart part in model.Parts)
        {
            var staticPart = new StaticPart(part.Mesh, part.Surface, transform, cell)
                { Tint = tint, IsOutside = isOutside, IsTwoSided = part.IsTwoSided, Clearance = part.IsTwoSided ? 0.3f : 0 };
            StaticParts.AddRange(staticPart.WithLevelsOfDetail(part.LodMeshes));
        }
        foreach (var (position, colour, range) in model.Lights)
            Lights.Add(new(Vector3.Transform(position, transform), colour, range) { IsStatic = true });
        foreach (var (recipe, position) in model.Emitters)
            Particles.Emitters.Add(new(recipe, Vector3.Transform(position, transform)));
    }

    /// <summary>Adds the stone frame of a door in the centre of its cell.</summary>
    public void AddDoorway(Cell gate, DungeonLook look) => AddStaticObject(ModelLibrary.Find("doorway", look, 0)!,
        Matrix4x4.CreateRotationY(Map.RunsNorthSouth(gate) ? 0 : PI / 2) * Matrix4x4.CreateTranslation(gate.DrawingCentre), Vector3.One);

    /// <param name="name">Name of the baked light in the disk cache. If it is empty, the light isn't cached.</param>
    public void BuildStaticBatches(string name)
    {
        Sky?.BeginLoading();
        StaticBatches = new(name, StaticParts, StaticLights, Atmosphere, Map);
        StaticParts.Clear();
    }

    /// <summary>Only bakes and caches the light, before the player enters the level. Can be called on any thread.</summary>
    public void BakeLight(string name)
    {
        var staticBatches = new StaticBatches(name, StaticParts, StaticLights, Atmosphere, Map, isVisible: false);
        StaticParts.Clear();   // frees the meshes, which aren't needed while the light is baked
        staticBatches.WaitForLight();
    }

    List<Light> StaticLights => [.. Lights.Where(light => light.IsStatic)];

    /// <summary>Frees the buffers of this level.</summary>
    public void Unload() => StaticBatches.Dispose();
}

/// <summary>A round, soft shadow on the ground.</summary>
sealed class SoftShadow(Vector3 position, float radius, float strength)
{
    public Vector3 Position { get; set; } = position;
    public float Radius => radius;
    public float Strength => strength;
}
