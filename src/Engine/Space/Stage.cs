namespace Engine;

/// <summary>
/// A small separate scene that a page of the interface shows while one of its cameras is active.
/// These cameras see only objects below the stage. Nobody walks there, so it has no colliders.
/// </summary>
public sealed class Stage : TileMap
{
    /// <summary>The stage that is visible, or null.</summary>
    public static Stage? Open
    {
        get
        {
            Stage? open = Camera.Main is { } main ? Of(main) : null;
            foreach (Camera camera in Camera.All)
                open ??= Of(camera);
            return open;
        }
    }

    /// <summary>The stage to which a component belongs; null if it belongs to the level.</summary>
    public static Stage? Of(Component component) => component.gameObject.GetInParents<Stage>();
}
