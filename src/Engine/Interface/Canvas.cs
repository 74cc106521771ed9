namespace Engine;

/// <summary>A layer of widgets over the whole screen. It is scaled as a whole, so that one design fits every window size.</summary>
public sealed class Canvas : Component
{
    /// <summary>Window size for which the layout is designed.</summary>
    public Vector2 reference = new(1920, 1080);

    /// <summary>Canvases with higher values lie on top.</summary>
    public int layer;

    /// <summary>Pixels per canvas unit.</summary>
    public float scaleFactor => Math.Max(0.05f, Math.Min(Screen.size.X / reference.X, Screen.size.Y / reference.Y));

    /// <summary>
    /// Shows the canvas at its object in the 3D world, such as the bar over an enemy. It gets smaller with distance and takes no input.
    /// </summary>
    public bool inWorld;

    /// <summary>For a canvas in the world: keeps it at least as large as a screen canvas, so that it can be read from far away.</summary>
    public bool staysReadable;

    const float UnitsPerMetre = 200;
    const int BelowAllPanels = 1000;

    internal int Order => inWorld ? layer - BelowAllPanels : layer;

    /// <summary>Screen transform of a canvas in the world; null while it is behind the camera.</summary>
    internal Matrix3x2? ScreenTransform { get; private set; }

    /// <summary>Updates <see cref="ScreenTransform"/>. Returns true if it has changed.</summary>
    internal bool FollowWorld()
    {
        Matrix3x2? previous = ScreenTransform;
        ScreenTransform = null;
        if (Camera.Main is { } camera && camera.WorldToScreen(transform.position) is { Z: > 0.1f } point)
        {
            float scale = camera.PixelsPerUnitAt(point.Z) * transform.worldScale / UnitsPerMetre;
            if (staysReadable)
                scale = Math.Max(scale, scaleFactor);
            ScreenTransform = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(point.X, point.Y);
        }
        return ScreenTransform != previous;
    }

    protected internal override void OnEnabled() => Runtime.Current.Interface.Add(this);
    protected internal override void OnDisabled() => Runtime.Current.Interface.Remove(this);
}
