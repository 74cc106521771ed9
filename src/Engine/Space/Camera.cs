namespace Engine;

/// <summary>A perspective camera. Screen points are pixels from the lower left corner.</summary>
public sealed class Camera : Component
{
    public float fieldOfView = 62;
    public float farClip = 120;
    public Colour clearColour = Colour.Black;
    public bool hasFog = true;

    /// <summary>Cameras with higher values draw over those with lower ones.</summary>
    public int drawOrder;
    public int layers = Layers.All;

    /// <summary>The <see cref="CameraView"/> widget that shows its picture. If null, the camera fills the screen.</summary>
    public GameObject? target;

    public bool fillsScreen => target == null;

    /// <summary>Keeps the picture at 16:9 in every window, because the interface over it needs that. Always so on a <see cref="Stage"/>.</summary>
    public bool isFramed;

    /// <summary>All active cameras, in the order of their activation.</summary>
    public static IReadOnlyList<Camera> All => Runtime.Current.Space.cameras;

    /// <summary>The camera that fills the screen. The pointer uses it to find objects. Null if there is none.</summary>
    public static Camera? Main
    {
        get
        {
            Camera? main = null;
            foreach (Camera camera in Runtime.Current.Space.cameras)
                if (camera.fillsScreen && (main == null || camera.drawOrder > main.drawOrder))
                    main = camera;
            return main;
        }
    }

    protected internal override void OnEnabled() => Runtime.Current.Space.cameras.Add(this);
    protected internal override void OnDisabled() => Runtime.Current.Space.cameras.Remove(this);

    float Aspect => Screen.size.X / Math.Max(1, Screen.size.Y);

    /// <summary>
    /// Vertical field of view in degrees. In a narrow window it grows, so that nothing is cut off at the sides, where opponents stand.
    /// </summary>
    public float verticalFieldOfView
    {
        get
        {
            float narrowness = Screen.ReferenceAspect / Aspect;
            return !fillsScreen || narrowness <= 1 ? fieldOfView
                : MathF.Atan(MathF.Tan(fieldOfView * MathF.PI / 360) * narrowness) * 360 / MathF.PI;
        }
    }

    /// <summary>Half of the visible width and height at distance 1.</summary>
    Vector2 HalfView
    {
        get
        {
            float height = MathF.Tan(verticalFieldOfView * MathF.PI / 360);
            return new(height * Aspect, height);
        }
    }

    /// <summary>Screen point in pixels. z is the distance in front of the camera, negative behind it.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        Vector3 viewport = WorldToViewport(point);
        return new(viewport.X * Screen.size.X, viewport.Y * Screen.size.Y, viewport.Z);
    }

    /// <summary>How many pixels a unit of the world covers at this distance.</summary>
    public float PixelsPerUnitAt(float distance) => Screen.size.Y / (2 * HalfView.Y * distance);

    /// <summary>As <see cref="WorldToScreen"/>, but from 0 to 1 across the screen.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        Vector3 direction = point - transform.position;
        float depth = Vector3.Dot(direction, transform.forward);
        float scale = MathF.CopySign(MathF.Max(MathF.Abs(depth), 1e-5f), depth);
        Vector2 half = HalfView;
        return new(
            0.5f + Vector3.Dot(direction, transform.right) / (2 * half.X * scale),
            0.5f + Vector3.Dot(direction, transform.up) / (2 * half.Y * scale),
            depth);
    }

    public (Vector3 from, Vector3 direction) ScreenToRay(Vector2 pixel)
    {
        Vector2 viewPoint = (pixel / Screen.size - new Vector2(0.5f)) * 2 * HalfView;
        return (transform.position, Vector3.Normalize(transform.forward + transform.right * viewPoint.X + transform.up * viewPoint.Y));
    }

    /// <summary>The point under a pixel at this distance in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector2 pixel, float depth)
    {
        var (from, direction) = ScreenToRay(pixel);
        return from + direction * (depth / Vector3.Dot(direction, transform.forward));
    }
}
