namespace Engine.Desktop;

/// <summary>A limb that turns about its joint and takes its children along.</summary>
sealed record Limb(string Name, Vector3 Joint)
{
    public readonly List<Limb> Children = [];
    public readonly List<(Mesh mesh, Surface surface, float glow)> Shapes = [];
}
