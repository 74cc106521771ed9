namespace Engine;

/// <summary>
/// A small place of its own for a page to look into. It's there while one of its cameras is on, and they see nothing but what lies below
/// the stage. Nobody walks there, so it has no walls to bump into.
/// </summary>
public sealed class Stage : PlaceMap
{
    /// <summary>The one that is seen, if any is.</summary>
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

    /// <summary>Where a thing belongs to; null stands for the level.</summary>
    public static Stage? Of(Component thing) => thing.gameObject.GetInParents<Stage>();
}
