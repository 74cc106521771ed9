namespace Engine.Desktop;

/// <summary>A place with all that stands, burns and moves in it.</summary>
sealed class Scene
{
    public Atmosphere Atmosphere { get; init; } = new();
    public Camera3D Camera { get; private set; }
    public Color Background { get; init; } = Color.Black;

    public DungeonMap Map { get; init; } = new();

    /// <summary>Nothing but haze stops light and sight.</summary>
    public bool IsOpenAir { get; init; }

    /// <summary>The map, if its walls stop light and sight.</summary>
    public DungeonMap? Walls => IsOpenAir ? null : Map;

    /// <summary>Under the open sky: what stands there, stands on its hills.</summary>
    public Land? Land { get; init; }

    /// <summary>Painted behind everything.</summary>
    public Texture2D? Sky { get; init; }

    /// <summary>The sky goes all the way round and turns with the eye.</summary>
    public bool HasPanorama { get; init; }

    /// <summary>What never moves, until <see cref="Settle"/> puts it together.</summary>
    public readonly List<StillPart> Still = [];
    public Setting? Setting { get; private set; }

    public readonly List<SceneObject> Objects = [];
    public readonly List<Light> Lights = [];
    public readonly List<SoftShadow> Shadows = [];
    public readonly List<Figure> Figures = [];
    public readonly ParticleSystem Particles = new();

    /// <param name="name">Under which its light is kept.</param>
    public void Settle(string name)
    {
        Setting = new(name, Still, [.. Lights.Where(light => light.IsFixed)], Atmosphere, Map);
        Still.Clear();
    }

    /// <summary>Gives back what only this place used.</summary>
    public void Unload()
    {
        Setting?.Dispose();
        if (Sky is { } sky)
            UnloadTexture(sky);
        Objects.Clear();
    }

    public void LookFrom(Vector3 eye, Vector3 target, float fieldOfView) =>
        Camera = new(eye, target, Vector3.UnitY, fieldOfView, CameraProjection.Perspective);

    /// <summary>Adds something that never moves.</summary>
    public void Add(Surface surface, Vector3 position, float yaw, Action<MeshBuilder> build,
        int tint = 0xFFFFFF, float gloss = 0.3f, float glow = 0, float visibleFrom = 0, float visibleTo = float.PositiveInfinity)
    {
        var shape = new MeshBuilder { Tint = Colours.Rgb(tint), Gloss = gloss, Glow = glow };
        build(shape);
        var place = Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(position);
        Still.Add(new(shape.Build(), surface, place, Cell.At(position)) { VisibleFrom = visibleFrom, VisibleTo = visibleTo });
    }
}

/// <summary>Something dark and round on the ground.</summary>
sealed record SoftShadow(Vector3 Position, float Radius, float Strength)
{
    public object? Owner { get; init; }
}
