namespace Pell2;

/// <summary>Shows the map markers of the player in the level: a small sign in the corner of the cell.</summary>
public class PlayerPoiWorld : Component
{
    static readonly Vector3 CornerOffset = new(1.9f, 0, -1.9f);

    /// <summary>In the order of the model's variants.</summary>
    static readonly string[] signs = ["Signs/flag", "Signs/star", "Signs/warning", "Signs/locked", "Signs/eye", "Signs/gold"];

    public Template MarkInWorld;

    int version = -1;

    protected override void OnFrame()
    {
        if (MinimapManager.instance is not { } map || map.version == version)
            return;
        version = map.version;
        gameObject.RemoveChildren();
        foreach (MinimapManager.MinimapPoi mark in map.Markers)
        {
            GameObject marker = MarkInWorld.Copy(gameObject, Cell.At(new(mark.x, 0, mark.z)).Centre + CornerOffset);
            marker.Get<Model>()!.variant = Math.Max(0, Array.IndexOf(signs, mark.i));
        }
    }
}
