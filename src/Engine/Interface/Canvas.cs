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

    protected internal override void OnEnabled() => Runtime.Current.Interface.Add(this);
    protected internal override void OnDisabled() => Runtime.Current.Interface.Remove(this);
}
