using static Engine.Desktop.SurfaceRecipes;

namespace Engine.Desktop;

/// <summary>Surfaces that more than one place uses. Walls and floors belong to their <see cref="DungeonLook"/>.</summary>
static class Surfaces
{
    public static readonly Surface Wood = new(512, 3.0f, Planks(5, new(0.46f, 0.31f, 0.19f), 5));
    public static readonly Surface Metal = new(256, 1.2f, Grain(12, 0.35f, 8), 0.6f);
    public static readonly Surface Skin = new(256, 1.6f, Grain(20, 0.13f, 9), 0.4f);
    public static readonly Surface Leather = new(256, 2.5f, Grain(28, 0.5f, 12), 0.8f);
    public static readonly Surface Cloth = new(256, 3.2f, Weave(24, 14), 0.8f);
    public static readonly Surface Rock = new(256, 6.0f, Grain(6, 0.6f, 15));
    public static readonly Surface Ember = new(256, 3.0f, Embers);
    public static readonly Surface Plain = new(32, 0, (_, _) => new(0, Vector3.One, 1), 0);

    public static readonly Surface Grass =
        new(512, 3.0f, Soil(new(0.25f, 0.33f, 0.13f), new(0.36f, 0.42f, 0.17f), new(0.48f, 0.48f, 0.22f), 3));
    public static readonly Surface Dirt =
        new(512, 3.0f, Soil(new(0.36f, 0.27f, 0.18f), new(0.48f, 0.37f, 0.25f), new(0.56f, 0.50f, 0.42f), 7));
    public static readonly Surface Plaster = new(512, 1.6f, SurfaceRecipes.Plaster);
    public static readonly Surface Roof = new(512, 4.0f, RoofTiles);
    public static readonly Surface Leaf = new(512, 5.0f, Leaves);
    public static readonly Surface FieldStone =
        new(512, 4.5f, Blocks(6, 5, 0.006f, new(0.5f, 0.47f, 0.43f), new(0.28f, 0.25f, 0.22f), 0.4f, 6, 0.012f));
}
