namespace Engine.Desktop;

/// <summary>Part of a model with a single material.</summary>
/// <param name="LodMeshes">A mesh for each distance, see <see cref="LevelOfDetail"/>.</param>
sealed record ModelPart(MeshData[] LodMeshes, Surface Surface, bool IsTwoSided)
{
    readonly VertexBuffer?[] buffers = new VertexBuffer?[LodMeshes.Length];

    public MeshData Mesh => LodMeshes[0];

    public MeshData MeshFor(float distance) => LodMeshes[LevelOfDetail.LevelAt(distance)];

    /// <summary>Vertex buffer for models that move. It is created when first needed, and shared by all models that look the same.</summary>
    public VertexBuffer BufferFor(float distance)
    {
        int level = LevelOfDetail.LevelAt(distance);
        return buffers[level] ??= new(LodMeshes[level].Vertices, LodMeshes[level].Indices);
    }

    /// <summary>Frees the vertex buffers. They are created again when needed.</summary>
    public void FreeBuffers()
    {
        foreach (VertexBuffer? buffer in buffers)
            buffer?.Dispose();
        Array.Clear(buffers);
    }
}

/// <summary>
/// Meshes, lights and particles of a model. Seen from its origin, x points to its left, y up and z to its front. Models on a wall are built half a
/// metre behind their origin, where the wall is.
/// </summary>
sealed class ModelBuilder(DungeonLook look, int variant)
{
    public const float WallZ = -0.5f;

    public readonly List<ModelPart> Parts = [];
    public readonly List<(Vector3 position, Vector3 colour, float range)> Lights = [];
    public readonly List<(ParticleRecipe recipe, Vector3 position)> Emitters = [];
    public readonly List<(float radius, float strength)> Shadows = [];

    /// <summary>The last level visit in which the model was used, see <see cref="CacheGeneration"/>.</summary>
    public int LastVisit { get; set; } = CacheGeneration.Number;

    /// <summary>True if it fills its cell, so that no light passes through.</summary>
    public bool IsLightBlocker { get; private set; }

    /// <summary>True if the vault above leaves a hole for it.</summary>
    public bool OpensRoof { get; private set; }

    /// <summary>True if it has a roof that keeps the rain off its cell.</summary>
    public bool HasRoof { get; private set; }

    /// <summary>True if it needs a flat wall behind it.</summary>
    public bool HangsOnWall => Parts.Any(part => part.Mesh.Vertices.Any(vertex => vertex.Position.Z < WallZ + 0.1f));

    /// <summary>Half the width of the hole that the floor leaves for it, in metres. 0 for no hole.</summary>
    public float FloorHoleHalfWidth { get; private set; }

    /// <summary>True if it lies behind a wall, which leaves a hole for it.</summary>
    public bool OpensWall { get; private set; }

    /// <summary>Look of the level in which the model stands.</summary>
    public DungeonLook Look => look;
    public int Variant => variant;

    /// <summary>Random value from 0 to 1, which is always the same for the same variant.</summary>
    public float RandomValue(int index, int seed = 0) => Noise.Hash(variant, index, seed);

    public ModelBuilder Add(Surface surface, Action<MeshBuilder> build, int tint = 0xFFFFFF, float gloss = 0.3f, float glow = 0,
        Vector3 position = default, float yaw = 0, bool isTwoSided = false)
    {
        MeshData[] lodMeshes = LevelOfDetail.Build(viewDistance =>
        {
            var mesh = new MeshBuilder
            {
                Tint = Colours.Rgb(tint), Gloss = gloss, Glow = glow, ViewDistance = viewDistance,
                HasGrain = surface.SurfaceTexture == Surfaces.Wood.SurfaceTexture,
                MeshTransform = Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(position)
            };
            build(mesh);
            return mesh;
        });
        Parts.Add(new(lodMeshes, surface, isTwoSided));
        return this;
    }

    public ModelBuilder Light(Vector3 position, Vector3 colour, float range)
    {
        Lights.Add((position, colour, range));
        return this;
    }

    public ModelBuilder Emit(ParticleRecipe recipe, Vector3 position)
    {
        Emitters.Add((recipe, position));
        return this;
    }

    /// <summary>Flames, embers and smoke of a torch or a brazier.</summary>
    public ModelBuilder Fire(Vector3 position, ParticleRecipe? smoke = null)
    {
        Emit(ParticleRecipes.Flame, position);
        Emit(ParticleRecipes.FlameCore, position);
        Emit(ParticleRecipes.Ember, position);
        return Emit(smoke ?? ParticleRecipes.Smoke, position + new Vector3(0, 0.4f, 0));
    }

    public ModelBuilder Shadow(float radius = 0.95f, float strength = 0.5f)
    {
        Shadows.Add((radius, strength));
        return this;
    }

    public ModelBuilder BlocksLight()
    {
        IsLightBlocker = true;
        return this;
    }

    public ModelBuilder WithRoofOpening()
    {
        OpensRoof = true;
        return this;
    }

    public ModelBuilder WithRoof()
    {
        HasRoof = true;
        return this;
    }

    public ModelBuilder WithWallOpening()
    {
        OpensWall = true;
        return this;
    }

    public ModelBuilder WithFloorOpening(float halfWidth)
    {
        FloorHoleHalfWidth = halfWidth;
        return this;
    }
}
