using static Engine.Desktop.Noise;

namespace Engine.Desktop;

/// <summary>Each recipe colours one dot of a texture that repeats without a seam; u and v run from 0 to 1.</summary>
static class SurfaceRecipes
{
    /// <summary>Rows of stones, every other row shifted by half a stone, some stones cut in two.</summary>
    public static Func<float, float, Texel> Blocks(
        int rows, int columns, float joint, Vector3 stone, Vector3 mortar, float moss, int seed, float roundness) => (u, v) =>
    {
        float wavyU = u + (TilingClouds(u, v, 8, seed + 50, 3) - 0.45f) * 0.012f;
        float wavyV = v + (TilingClouds(u, v, 8, seed + 60, 3) - 0.45f) * 0.012f;
        int row = (int)Floor(wavyV * rows);
        float down = wavyV * rows - row;
        row = Wrap(row, rows);
        float along = wavyU * columns + row % 2 * 0.5f + Hash(row, 0, seed) * 0.2f;
        int column = (int)Floor(along);
        float right = along - column;
        column = Wrap(column, columns);

        bool isHalved = Hash(row, column, seed + 9) > 0.78f;
        bool isRightHalf = isHalved && right >= 0.5f;
        if (isHalved)
            right = right * 2 - (isRightHalf ? 1 : 0);
        if (isRightHalf)
            column += 100;

        float width = columns * (isRightHalf ? 2 : 1);
        float edge = Math.Min(Math.Min(right, 1 - right) / width, Math.Min(down, 1 - down) / rows)
            - joint + (TilingClouds(u, v, 32, seed + 3, 3) - 0.45f) * 0.008f;
        float block = SmoothStep(-0.002f, roundness, edge);
        float character = Hash(row * 31 + column, column * 17, seed + 4);
        float grain = TilingClouds(u, v, 16, seed + 5), stains = TilingClouds(u, v, 4, seed + 6, 4);
        float chips = SmoothStep(0.62f, 0.70f, TilingClouds(u, v, 24, seed + 8, 3)) * 0.35f;
        float cracks = character > 0.85f ? 0.45f * (1 - SmoothStep(0, 0.010f, Math.Abs(TilingClouds(u, v, 9, seed + 11) - 0.47f))) : 0;

        float height = block * (0.72f + character * 0.28f + (grain - 0.5f) * 0.35f - chips - cracks * 0.35f)
            + (TilingClouds(u, v, 96, seed + 7, 2) - 0.4f) * 0.12f;
        Vector3 colour = Vector3.Lerp(mortar, stone * (0.72f + 0.5f * character) * (0.62f + 0.75f * grain), block)
            * (0.72f + 0.55f * stains) * (0.72f + 0.28f * SmoothStep(-0.004f, 0.012f, edge)) * (1 - cracks * 0.45f);
        Vector3 mossGreen = new Vector3(0.15f, 0.18f, 0.09f) * (0.6f + grain);
        colour = Vector3.Lerp(colour, mossGreen, moss * SmoothStep(0.52f, 0.7f, stains + (1 - block) * 0.15f));
        return new(height, colour, block * (0.25f + 0.5f * character));
    };

    public static Func<float, float, Texel> Planks(int planks, Vector3 wood, int seed) => (u, v) =>
    {
        float across = u * planks - Floor(u * planks);
        int plank = Wrap((int)Floor(u * planks), planks);
        float character = Hash(plank, 3, seed);
        float fibre = u * planks * 3 + Tiling(u * 4, v * 4, 4, seed + plank) * 1.2f;
        float grain = Tiling(fibre * 7 + character * 50, v * 5, 4096, seed + 1) * 0.6f + Tiling(fibre * 23, v * 9, 4096, seed + 2) * 0.4f;
        float gap = SmoothStep(0, 0.05f, Math.Min(across, 1 - across));

        Vector3 colour = wood * (0.6f + 0.5f * character) * (0.55f + 0.85f * grain) * (0.35f + 0.65f * gap);
        return new(gap * (0.7f + 0.3f * character) + (grain - 0.5f) * 0.3f, colour, 0.15f);
    };

    /// <summary>Skin, leather, metal: pale, so that the shape's own tint decides the colour.</summary>
    public static Func<float, float, Texel> Grain(int frequency, float contrast, int seed) => (u, v) =>
    {
        float grain = TilingClouds(u, v, frequency, seed), stains = TilingClouds(u, v, 4, seed + 7, 3);
        return new(grain, new(1 - contrast + contrast * 1.2f * grain + (stains - 0.45f) * 0.25f), 0.5f);
    };

    public static Func<float, float, Texel> Weave(int threads, int seed) => (u, v) =>
    {
        float warp = Sin(u * threads * Tau) * 0.5f + 0.5f, weft = Sin(v * threads * Tau) * 0.5f + 0.5f;
        float folds = TilingClouds(u, v, 6, seed, 4);
        return new((warp + weft) * 0.125f + folds * 0.6f, new(0.74f + 0.1f * warp * weft + (folds - 0.45f) * 0.5f), 0.1f);
    };

    public static Func<float, float, Texel> Soil(Vector3 dark, Vector3 light, Vector3 specks, int seed) => (u, v) =>
    {
        float patches = TilingClouds(u, v, 5, seed), clods = TilingClouds(u, v, 40, seed + 3, 3), grit = TilingClouds(u, v, 90, seed + 5, 2);
        float share = SmoothStep(0.38f, 0.58f, patches + (clods - 0.45f) * 0.3f);
        Vector3 colour = Vector3.Lerp(dark, light, share) * (0.5f + 0.95f * clods) * (0.7f + 0.6f * grit);
        colour = Vector3.Lerp(colour, specks, SmoothStep(0.66f, 0.74f, clods) * 0.6f);
        return new(clods * 0.7f + patches * 0.6f + grit * 0.3f, colour, 0.1f);
    };

    public static Texel Plaster(float u, float v)
    {
        float stains = TilingClouds(u, v, 6, 3), grit = TilingClouds(u, v, 30, 4, 3);
        return new(grit * 0.6f + stains, new Vector3(0.80f, 0.72f, 0.58f) * (0.62f + 0.5f * stains + 0.18f * grit), 0.05f);
    }

    public static Texel RoofTiles(float u, float v)
    {
        int row = (int)(v * 12);
        float down = v * 12 - row, along = u * 10 + row % 2 * 0.5f;
        float right = along - Floor(along), edge = Math.Min(right, 1 - right);
        float character = Hash(row, (int)along % 10, 5);

        Vector3 colour = new Vector3(0.46f, 0.22f, 0.15f)
            * (0.6f + 0.6f * character) * (0.45f + 0.6f * down) * (0.6f + 0.4f * SmoothStep(0, 0.1f, edge));
        return new(down * 0.8f * SmoothStep(0, 0.08f, edge) + character * 0.2f, colour, 0.1f);
    }

    public static Texel Leaves(float u, float v)
    {
        float height = TilingClouds(u, v, 14, 5, 3) * 0.7f + Tiling(u * 40, v * 40, 40, 8) * 0.5f;
        return new(height, new(0.35f + 0.95f * height), 0.12f);
    }

    public static Texel Embers(float u, float v)
    {
        float heat = TilingClouds(u, v, 7, 5);
        return new(heat, Vector3.Lerp(new(0.55f, 0.16f, 0.08f), new(1, 1, 0.8f), SmoothStep(0.3f, 0.62f, heat)), 0);
    }
}
