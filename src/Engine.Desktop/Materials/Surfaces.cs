using static Engine.Desktop.SurfaceRecipes;

namespace Engine.Desktop;

/// <summary>Surfaces that several levels use. Walls and floors belong to their <see cref="DungeonLook"/>.</summary>
static class Surfaces
{
    public static readonly Surface Wood = new(new(512, 3.0f, Planks(5, 5)), 0x6A5F51, 0x585048) { SecondGloss = 0.6f };
    public static readonly Surface PaintedWood = new(Wood.SurfaceTexture, 0xD8D8D0, 0xA8A89C) { Gloss = 1.2f, SecondGloss = 0.8f };
    public static readonly Surface Metal = new(new(256, 0.8f, Grain(12, 0.35f, 8)), 0xFFFFFF, 0xC8A890) { SecondGloss = 0.5f };

    /// <summary>Slightly uneven: wax, skin, bread, ceramics.</summary>
    public static readonly Surface Smooth = new(new(256, 0.7f, Grain(20, 0.13f, 9)), 0xFFFFFF, 0xF4E8E0) { SecondGloss = 1 };
    public static readonly Surface Leather = new(new(256, 2.0f, Grain(28, 0.5f, 12)), 0xFFFFFF, 0xD8C0B0) { SecondGloss = 0.5f };
    public static readonly Surface Cloth = new(new(256, 2.6f, Weave(24, 14)), 0xFFFFFF);
    public static readonly Surface Glass = new(new(256, 0.5f, Grain(5, 0.25f, 21)), 0xFFFFFF, 0xE0F0FF) { SecondGloss = 1 };
    public static readonly Surface Water = new(new(256, 1.4f, Ripples), 0x1C3440, 0x2E5668) { Gloss = 1.6f, SecondGloss = 2.4f };
    public static readonly Surface Rock = new(new(512, 5, RockFace), 0xFFFFFF, 0x98A080) { Gloss = 0.7f };
    public static readonly Surface Ember = new(new(256, 3.0f, Embers), 0xA03018, 0xFFE8B0);
    /// <summary>Needs a mesh with glow: lava is hardly visible by other light.</summary>
    public static readonly Surface Lava = new(new(1024, 5, LavaCrust), 0xC02C0C, 0xFFB840) { Gloss = 0.3f };
    public static readonly Surface Plain = new(new(32, 0, (_, _) => new(0, 1)), 0xFFFFFF);

    /// <summary>Grass, and the earth of paths.</summary>
    public static readonly Surface Meadow = new(new(1024, 3.0f, Turf(3)), 0x555F2E, 0x64523C) { Gloss = 0.1f, SecondGloss = 0.25f, SecondFlatness = 0.75f };
    /// <summary>Short grass, and raked gravel.</summary>
    public static readonly Surface Lawn = new(new(512, 3.0f, Turf(23)), 0x2C5048, 0x8C9488) { Gloss = 0.3f, SecondGloss = 0.5f, SecondFlatness = 0.9f };
    public static readonly Surface Cobbles =
        new(new(1024, 4.5f,
            Blocks(new(22, 15) { Seed = 31, Joint = 0.0045f, Bevel = 0.016f, Damp = 0.5f, Halved = 0.1f, MortarTone = 0.75f, Unevenness = 0.25f })),
            0x55524A, 0x6C6A6C) { Gloss = 0.4f, SecondGloss = 1.1f };
    /// <summary>Large, clean paving stones.</summary>
    public static readonly Surface SweptStone = new(new(1024, 3, Blocks(new(8, 6) { Seed = 37, Damp = 0, Wear = 0.4f })),
        0xA09C92, 0xA8A49A) { Gloss = 0.4f, SecondGloss = 0.4f };
    public static readonly Surface Window = new(new(512, 1.5f, LeadedPanes), 0xFFFFFF);
    public static readonly Surface Bark = new(new(256, 5, SurfaceRecipes.Bark), 0x6C5C50, 0x4C5A34);
    public static readonly Surface Dirt = new(new(512, 3.0f, Soil(7)), 0x5C4630, 0x7A5E40) { Gloss = 0.5f, SecondGloss = 0.2f };
    public static readonly Surface Plaster = new(new(512, 1.6f, SurfaceRecipes.Plaster), 0xCCB894, 0xA89878);
    public static readonly Surface Roof = new(new(512, 4.0f, RoofTiles), 0x753826, 0x50482C) { Gloss = 0.6f };
    public static readonly Surface Leaf = new(new(512, 5.0f, Leaves), 0xFFFFFF, 0xE8E4B0);
    public static readonly Surface Fir = new(new(512, 4.0f, Needles), 0xFFFFFF, 0xE8E4B0) { TriangleSize = 1.2f };
    public static readonly Surface FieldStone =
        new(new(512, 4.5f, Blocks(new(6, 5) { Seed = 6, Joint = 0.006f, Bevel = 0.014f, Damp = 0.4f })), 0x807870, 0x3C4A24) { Gloss = 0.6f };
}
