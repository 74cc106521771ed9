namespace Engine.Desktop;

/// <summary>A place with all that stands, burns and moves in it.</summary>
sealed class Scene
{
    public Atmosphere Atmosphere { get; init; } = new();
    public Camera3D Camera { get; private set; }
    public Color Background { get; init; } = Color.Black;

    /// <summary>Walls stop light. Without a map, every light reaches everything.</summary>
    public DungeonMap? Map { get; init; }

    /// <summary>Painted behind everything.</summary>
    public Texture2D? Sky { get; init; }

    /// <summary>The sky goes all the way round and turns with the eye.</summary>
    public bool HasPanorama { get; init; }

    public readonly List<SceneObject> Objects = [];
    public readonly List<Light> Lights = [];
    public readonly List<SoftShadow> Shadows = [];
    public readonly List<Figure> Figures = [];
    public readonly ParticleSystem Particles = new();

    /// <summary>Gives back what only this place used.</summary>
    public void Unload()
    {
        foreach (SceneObject item in Objects)
            if (item.OwnsMesh)
                UnloadMesh(item.Mesh);
        if (Sky is { } sky)
            UnloadTexture(sky);
        Objects.Clear();
    }

    public void LookFrom(Vector3 eye, Vector3 target, float fieldOfView) =>
        Camera = new(eye, target, Vector3.UnitY, fieldOfView, CameraProjection.Perspective);

    public SceneObject Add(Surface surface, Vector3 position, float yaw, Action<MeshBuilder> build,
        int tint = 0xFFFFFF, float gloss = 0.3f, float glow = 0, Cell cell = default)
    {
        var mesh = new MeshBuilder { Tint = Colours.Rgb(tint), Gloss = gloss };
        build(mesh);
        var transform = Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(position);
        var item = new SceneObject(mesh.Build(), surface, transform, cell, glow);
        Objects.Add(item);
        return item;
    }

    public void AddFire(Vector3 position) => Particles.Emitters.AddRange(ParticleRecipes.Fire(position));
}

/// <summary>Something dark and round on the ground.</summary>
sealed record SoftShadow(Vector3 Position, float Radius, float Strength)
{
    public object? Owner { get; init; }
}
