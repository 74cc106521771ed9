namespace Engine.Desktop;

/// <summary>A part of a movable object in the scene.</summary>
sealed class SceneObject(ModelPart part)
{
    public ModelPart Part => part;

    /// <summary>Each camera shows some of the layers.</summary>
    public int Layer { get; init; }
    public Matrix4x4 Transform { get; private set; } = Matrix4x4.Identity;
    public Cell Cell { get; private set; }
    public Vector3 Centre { get; private set; }
    public Vector3 Tint { get; private set; } = Vector3.One;
    public float Radius => part.Mesh.Bounds.radius;

    /// <summary>Light on its six sides, see <see cref="LightProbeGrid"/>.</summary>
    public readonly Vector3[] Light = new Vector3[LightProbeGrid.Sides];

    public void MoveTo(Matrix4x4 transform, LightProbeGrid light, Vector3 tint)
    {
        const float MaxProbeDistance = 0.9f;   // farther out, the light could be that of another room
        Transform = transform;
        Centre = Vector3.Transform(part.Mesh.Bounds.centre, transform);
        Cell = Cell.AtDrawingPosition(transform.Translation);
        Tint = tint * tint;
        light.Sample(Centre, Math.Min(Radius, MaxProbeDistance), Light);
    }
}
