namespace Pell2;

/// <summary>The party's own marks, as they stand in the level: the sign from the map, on a small stake in the corner of its cell.</summary>
public class PlayerPoiWorld : Component
{
    static readonly Vector3 InTheCorner = new(1.9f, 0, -1.9f);

    /// <summary>In the order of the shapes on their stakes.</summary>
    static readonly string[] signs = ["Signs/flag", "Signs/star", "Signs/warning", "Signs/locked", "Signs/eye", "Signs/gold"];

    public Template MarkInWorld;

    int version = -1;

    protected override void OnFrame()
    {
        if (MinimapManager.instance is not { } map || map.version == version)
            return;
        version = map.version;
        gameObject.RemoveChildren();
        foreach (MinimapManager.MinimapPoi mark in map.Marks)
        {
            GameObject stake = MarkInWorld.Copy(gameObject, Cell.At(new(mark.x, 0, mark.z)).Centre + InTheCorner);
            stake.Get<Model>()!.variant = Math.Max(0, Array.IndexOf(signs, mark.i));
        }
    }
}
