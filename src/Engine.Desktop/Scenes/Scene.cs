namespace Engine.Desktop;

/// <summary>A place with all that stands, burns and moves in it.</summary>
sealed class Scene
{
    public Atmosphere Atmosphere { get; init; } = new();
    public Camera3D Camera { get; set; }

    public DungeonMap Map { get; init; } = new();

    /// <summary>Nothing but haze stops light and sight.</summary>
    public bool IsOpenAir { get; init; }

    /// <summary>The map, if its walls stop light and sight.</summary>
    public DungeonMap? Walls => IsOpenAir ? null : Map;

    /// <summary>What stands under the open sky wherever nobody can walk.</summary>
    public Wilds? Wilds { get; init; }

    /// <summary>Under the open sky: what stands there, stands on its hills.</summary>
    public Land? Land { get; init; }

    /// <summary>Painted behind everything.</summary>
    public SkyPainting? Sky { get; init; }

    /// <summary>What never moves, until <see cref="Settle"/> puts it together.</summary>
    public readonly List<StillPart> Still = [];
    public Setting Setting { get; private set; } = new("", [], [], new(), new());

    /// <summary>Colours all light that has been reckoned.</summary>
    public Vector3 LightTone { get; set; } = Vector3.One;

    public readonly List<SceneObject> Objects = [];
    public readonly List<Light> Lights = [];
    public readonly List<SoftShadow> Shadows = [];
    public readonly List<Figure> Figures = [];
    public readonly ParticleSystem Particles = new();

    /// <summary>Heights of things count from the ground below them.</summary>
    public Matrix4x4 OnGround(Matrix4x4 place) =>
        Land == null ? place : place * Matrix4x4.CreateTranslation(0, Land.HeightAt(place.M41, place.M43), 0);

    /// <summary>Adds a thing that never moves, with all that burns on it.</summary>
    public void AddFixed(ModelBuilder model, Matrix4x4 place, Vector3 tint, bool isOutside = false)
    {
        var cell = Cell.Under(place.Translation);
        foreach (ModelPart part in model.Parts)
        {
            var still = new StillPart(part.Mesh, part.Surface, place, cell) { Tint = tint, IsOutside = isOutside, IsTwoSided = part.IsTwoSided, Clearance = part.IsTwoSided ? 0.3f : 0 };
            Still.AddRange(still.SeenAs(part.Shapes));
        }
        foreach (var (at, colour, reach) in model.Lights)
            Lights.Add(new(Vector3.Transform(at, place), colour, reach) { IsFixed = true });
        foreach (var (recipe, at) in model.Emitters)
            Particles.Emitters.Add(new(recipe, Vector3.Transform(at, place)));
    }

    /// <summary>The stones round a door, in the middle of its cell.</summary>
    public void AddDoorway(Cell gate, DungeonLook look) => AddFixed(ModelShelf.Find("doorway", look, 0)!,
        Matrix4x4.CreateRotationY(Map.IsPassedNorthwards(gate) ? 0 : PI / 2) * Matrix4x4.CreateTranslation(gate.Middle), Vector3.One);

    /// <param name="name">Under which its light is kept.</param>
    public void Settle(string name)
    {
        Sky?.Begin();
        Setting = new(name, Still, FixedLights, Atmosphere, Map);
        Still.Clear();
    }

    /// <summary>Only reckons its light and keeps it, for whoever comes here later. Any thread may do that.</summary>
    public void LightAhead(string name)
    {
        var setting = new Setting(name, Still, FixedLights, Atmosphere, Map, isSeen: false);
        Still.Clear();   // the light takes long, and need not hold on to the shapes
        setting.WaitForLight();
    }

    List<Light> FixedLights => [.. Lights.Where(light => light.IsFixed)];

    /// <summary>Gives back what only this place used.</summary>
    public void Unload() => Setting.Dispose();
}

/// <summary>Something dark and round on the ground.</summary>
sealed class SoftShadow(Vector3 position, float radius, float strength)
{
    public Vector3 Position { get; set; } = position;
    public float Radius => radius;
    public float Strength => strength;
}
