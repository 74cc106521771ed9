namespace Engine.Desktop;

/// <summary>A part of a thing that can move, at its place in the scene.</summary>
sealed class SceneObject(ModelPart part)
{
    public ModelPart Part => part;
    public Matrix4x4 Place { get; private set; } = Matrix4x4.Identity;
    public Cell Cell { get; private set; }
    public Vector3 Middle { get; private set; }
    public float Radius => part.Mesh.Bounds.radius;

    /// <summary>How light falls on its six sides; see <see cref="LightGrid"/>.</summary>
    public readonly Vector3[] Light = new Vector3[LightGrid.Sides];

    int placedFor = -1;
    LightGrid? litBy;

    /// <summary>Nothing has changed since it was put here.</summary>
    public bool IsPlacedFor(int version, LightGrid light) => placedFor == version && litBy == light;

    public void MoveTo(Matrix4x4 place, int version, LightGrid light)
    {
        const float LargestHalf = 0.9f;   // farther out, the light would be that of another room
        Place = place;
        Middle = Vector3.Transform(part.Mesh.Bounds.middle, place);
        Cell = Cell.At(place.Translation);
        (placedFor, litBy) = (version, light);
        light.At(Middle, Math.Min(Radius, LargestHalf), Light);
    }
}
