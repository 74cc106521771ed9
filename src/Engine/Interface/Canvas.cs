namespace Engine;

/// <summary>A layer of widgets over the whole picture area. It scales as a whole, so that a design for one window fits every other.</summary>
public sealed class Canvas : Component
{
    /// <summary>The window for which its sizes are written.</summary>
    public Vector2 reference = new(1920, 1080);

    /// <summary>Canvases with higher values lie on top.</summary>
    public int layer;

    /// <summary>Pixels a unit.</summary>
    public float scaleFactor => Math.Max(0.05f, Math.Min(Screen.size.X / reference.X, Screen.size.Y / reference.Y));

    /// <summary>
    /// Stands in the world with its object, as the bar over an enemy does. The main camera sees it as large as it is near, and nobody
    /// can touch it.
    /// </summary>
    public bool inWorld;

    /// <summary>Somebody reads it just now: however far away it stands, its letters are as large as on a page.</summary>
    public bool isRead;

    const float UnitsInWorld = 200;
    const int BelowAllPanels = 1000;

    internal int Order => inWorld ? layer - BelowAllPanels : layer;

    /// <summary>Where an object in the world puts it on the screen; none while it is behind the camera.</summary>
    internal Matrix3x2? Place { get; private set; }

    /// <summary>Answers whether it stands elsewhere than in the last picture.</summary>
    internal bool FollowWorld()
    {
        Matrix3x2? before = Place;
        Place = null;
        if (Camera.Main is { } camera && camera.WorldToScreen(transform.position) is { Z: > 0.1f } point)
        {
            float scale = camera.PixelsAUnitAt(point.Z) * transform.worldScale / UnitsInWorld;
            if (isRead)
                scale = Math.Max(scale, scaleFactor);
            Place = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(point.X, point.Y);
        }
        return Place != before;
    }

    protected internal override void OnEnabled() => Runtime.Current.Interface.Add(this);
    protected internal override void OnDisabled() => Runtime.Current.Interface.Remove(this);
}
