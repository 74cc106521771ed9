namespace Engine.Desktop;

/// <summary>View frustum: tests whether the camera can see an object.</summary>
readonly struct ViewFrustum
{
    readonly Vector3 eye, forward, right, up;
    readonly float halfWidth, halfHeight;   // of the view, at a distance of 1 from the camera
    readonly bool isStraight;               // orthographic projection, as for maps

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
        isStraight = camera.Projection == CameraProjection.Orthographic;
    }

    public bool Shows(Vector3 centre, float radius)
    {
        Vector3 direction = centre - eye;
        float ahead = Vector3.Dot(direction, forward);
        return ahead > -radius
            && IsWithin(Math.Abs(Vector3.Dot(direction, right)), ahead, halfWidth, radius)
            && IsWithin(Math.Abs(Vector3.Dot(direction, up)), ahead, halfHeight, radius);
    }

    bool IsWithin(float aside, float ahead, float slope, float radius) =>
        isStraight ? aside - slope < radius : aside - ahead * slope < radius * Sqrt(1 + slope * slope);
}
