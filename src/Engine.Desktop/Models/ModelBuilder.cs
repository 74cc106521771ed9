namespace Engine.Desktop;

/// <summary>One shape of a model, with its material.</summary>
sealed record ModelPart(Mesh Mesh, Surface Surface, Matrix4x4 Place, float Glow, bool IsTwoSided)
{
    public Vector3 Centre { get; } = Middle(Mesh);
    public float Radius { get; } = HalfDiagonal(Mesh);

    static Vector3 Middle(Mesh mesh) => GetMeshBoundingBox(mesh) is var box ? (box.Min + box.Max) / 2 : default;
    static float HalfDiagonal(Mesh mesh) => GetMeshBoundingBox(mesh) is var box ? (box.Max - box.Min).Length() / 2 : 0;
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

    /// <summary>Stone and lights of the level in which it stands.</summary>
    public DungeonLook Look => look;
    public int Variant => variant;

    /// <summary>Chance that gives the same answer for the same variant.</summary>
    public float Chance(int roll, int seed = 0) => Noise.Hash(variant, roll, seed);

    public ModelBuilder Add(Surface surface, Action<MeshBuilder> build, int tint = 0xFFFFFF, float gloss = 0.3f, float glow = 0,
        Vector3 at = default, float yaw = 0, bool isTwoSided = false)
    {
        var mesh = new MeshBuilder { Tint = Colours.Rgb(tint), Gloss = gloss };
        build(mesh);
        Parts.Add(new(mesh.Build(), surface, Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(at), glow, isTwoSided));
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
    public ModelBuilder Fire(Vector3 at)
    {
        Emit(ParticleRecipes.Flame, at);
        Emit(ParticleRecipes.FlameCore, at);
        Emit(ParticleRecipes.Ember, at);
        return Emit(ParticleRecipes.Smoke, at + new Vector3(0, 0.4f, 0));
    }

    public ModelBuilder Shadow(float radius = 0.95f, float strength = 0.5f)
    {
        Shadows.Add((radius, strength));
        return this;
    }
}
