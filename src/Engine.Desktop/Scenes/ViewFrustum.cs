namespace Engine.Desktop;

/// <summary>View frustum: tests whether the camera can see an object.</summary>
readonly struct ViewFrustum
{
    readonly Vector3 eye, forward, right, up;
    readonly float halfWidth, halfHeight;   // of the view, at a distance of 1 from the camera

    /// <summary>Visible layers, for objects and figures only. Static geometry is always visible.</summary>
    public int Layers { get; init; }

    public ViewFrustum(Camera3D camera, Matrix4x4 projection)
    {
        eye = camera.Position;
        forward = Vector3.Normalize(camera.Target - camera.Position);
        right = Vector3.Normalize(Vector3.Cross(forward, camera.Up));
        up = Vector3.Cross(right, forward);
        halfWidth = 1 / projection.M11;
        halfHeight = 1 / projection.M22;
    }

    public bool Shows(Vector3 centre, float radius)
    {
        Vector3 direction = centre - eye;
        float depth = Vector3.Dot(direction, forward);
        return depth > -radius
            && IsWithin(Math.Abs(Vector3.Dot(direction, right)), depth, halfWidth, radius)
            && IsWithin(Math.Abs(Vector3.Dot(direction, up)), depth, halfHeight, radius);
    }

    bool IsWithin(float sideDistance, float depth, float slope, float radius) =>
        sideDistance - depth * slope < radius * Sqrt(1 + slope * slope);
}
