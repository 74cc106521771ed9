namespace Engine.Desktop;

/// <summary>A part of a model, with its material.</summary>
/// <param name="Shapes">See <see cref="Afar"/>.</param>
sealed record ModelPart(MeshData[] Shapes, Surface Surface, bool IsTwoSided)
{
    readonly VertexBuffer?[] buffers = new VertexBuffer?[Shapes.Length];

    public MeshData Mesh => Shapes[0];

    public MeshData ShapeFor(float distance) => Shapes[Afar.StepAt(distance)];

    /// <summary>On the graphics card, for models that move. All that look alike share it.</summary>
    public VertexBuffer BufferFor(float distance)
    {
        int step = Afar.StepAt(distance);
        return buffers[step] ??= new(Shapes[step].Vertices, Shapes[step].Corners);
    }

    /// <summary>Whoever draws it again gets new buffers.</summary>
    public void GiveBackBuffers()
    {
        foreach (VertexBuffer? buffer in buffers)
            buffer?.Dispose();
        Array.Clear(buffers);
    }
}

/// <summary>
/// What a thing is made of, seen from its own place: x to its left, y up, z to its front. Things on a wall hang half a metre
/// behind their place, because that is where the wall is.
/// </summary>
sealed class ModelBuilder(DungeonLook look, int variant)
{
    public const float Wall = -0.5f;

    public readonly List<ModelPart> Parts = [];
    public readonly List<(Vector3 place, Vector3 colour, float reach)> Lights = [];
    public readonly List<(ParticleRecipe recipe, Vector3 place)> Emitters = [];
    public readonly List<(float radius, float strength)> Shadows = [];

    /// <summary>The last level that had a use for it.</summary>
    public int LastVisit { get; set; } = Visit.Number;

    /// <summary>It shuts its cell: no light passes from one side to the other.</summary>
    public bool IsShutter { get; private set; }

    /// <summary>The vault above leaves a hole for it.</summary>
    public bool OpensRoof { get; private set; }

    /// <summary>It has a roof of its own, which keeps the rain off its cell.</summary>
    public bool IsDryBelow { get; private set; }

    /// <summary>So that wall must be there, and flat.</summary>
    public bool HangsOnWall => Parts.Any(part => part.Mesh.Vertices.Any(vertex => vertex.Place.Z < Wall + 0.1f));

    /// <summary>The floor leaves a hole for it, so wide from its middle. 0 leaves none.</summary>
    public float FloorHole { get; private set; }

    /// <summary>It lies behind a wall, which leaves a hole for it.</summary>
    public bool OpensWall { get; private set; }

    /// <summary>Stone and lights of the level in which it stands.</summary>
    public DungeonLook Look => look;
    public int Variant => variant;

    /// <summary>Chance that gives the same answer for the same variant.</summary>
    public float Chance(int roll, int seed = 0) => Noise.Hash(variant, roll, seed);

    public ModelBuilder Add(Surface surface, Action<MeshBuilder> build, int tint = 0xFFFFFF, float gloss = 0.3f, float glow = 0,
        Vector3 at = default, float yaw = 0, bool isTwoSided = false)
    {
        MeshData[] shapes = Afar.Build(seenFrom =>
        {
            var shape = new MeshBuilder { Tint = Colours.Rgb(tint), Gloss = gloss, Glow = glow, SeenFrom = seenFrom, HasGrain = surface.Relief == Surfaces.Wood.Relief,
                Place = Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(at) };
            build(shape);
            return shape;
        });
        Parts.Add(new(shapes, surface, isTwoSided));
        return this;
    }

    public ModelBuilder Light(Vector3 at, Vector3 colour, float reach)
    {
        Lights.Add((at, colour, reach));
        return this;
    }

    public ModelBuilder Emit(ParticleRecipe recipe, Vector3 at)
    {
        Emitters.Add((recipe, at));
        return this;
    }

    /// <summary>Everything that a torch or a brazier needs.</summary>
    public ModelBuilder Fire(Vector3 at, ParticleRecipe? smoke = null)
    {
        Emit(ParticleRecipes.Flame, at);
        Emit(ParticleRecipes.FlameCore, at);
        Emit(ParticleRecipes.Ember, at);
        return Emit(smoke ?? ParticleRecipes.Smoke, at + new Vector3(0, 0.4f, 0));
    }

    public ModelBuilder Shadow(float radius = 0.95f, float strength = 0.5f)
    {
        Shadows.Add((radius, strength));
        return this;
    }

    public ModelBuilder Shuts()
    {
        IsShutter = true;
        return this;
    }

    public ModelBuilder BreaksRoof()
    {
        OpensRoof = true;
        return this;
    }

    public ModelBuilder KeepsRainOff()
    {
        IsDryBelow = true;
        return this;
    }

    public ModelBuilder BreaksWall()
    {
        OpensWall = true;
        return this;
    }

    public ModelBuilder BreaksFloor(float half)
    {
        FloorHole = half;
        return this;
    }
}
