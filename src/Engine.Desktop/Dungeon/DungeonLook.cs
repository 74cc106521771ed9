using static Engine.Desktop.SurfaceRecipes;

namespace Engine.Desktop;

/// <summary>All that tells one dungeon from the next.</summary>
sealed record DungeonLook(Vector3 Stone, Vector3 Mortar, int WallRows, int WallColumns, float Moss)
{
    public Atmosphere Atmosphere { get; init; } = new();
    public int FireColour { get; init; } = 0xFFC088;

    /// <summary>The one cold light among the fires.</summary>
    public int AccentColour { get; init; } = 0x60D8FF;

    public Surface Wall { get; } = new(1024, 5.5f, Blocks(WallRows, WallColumns, 0.004f, Stone, Mortar, Moss, 1, 0.007f));
    public Surface Vault { get; } = new(512, 4.5f, Blocks(12, 6, 0.005f, Stone * 0.85f, Mortar * 0.89f, Moss * 0.7f, 2, 0.010f));
    public Surface Floor { get; } = new(1024, 4.0f, Blocks(5, 4, 0.005f, Stone * 0.80f, Mortar * 0.70f, Moss * 1.4f, 3, 0.006f));
    public Surface Trim { get; } = new(512, 2.5f, (u, v) =>
    {
        Texel grain = Grain(8, 0.55f, 4)(u, v);
        return grain with { Colour = grain.Colour * Stone * 1.18f, Gloss = 0.4f };
    });
}
