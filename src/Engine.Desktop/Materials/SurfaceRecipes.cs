using System.Runtime.CompilerServices;
using static Engine.Desktop.Noise;

namespace Engine.Desktop;

/// <summary>
/// Procedural textures. Each recipe returns one pixel of a seamless <see cref="SurfaceTexture"/> for u and v from 0 to 1, with v downwards. It is
/// called a million times in a row, so it must be fully optimized from the first call.
/// </summary>
static class SurfaceRecipes
{
    const MethodImplOptions Fast = MethodImplOptions.AggressiveOptimization;

    /// <summary>Layout and wear of a stone wall.</summary>
    public sealed record Masonry(int Rows, int Columns)
    {
        public int Seed { get; init; } = 1;

        /// <summary>Half the width of a joint, as a fraction of the texture.</summary>
        public float Joint { get; init; } = 0.0028f;

        /// <summary>Width of the rounded edge of a stone, as a fraction of the texture.</summary>
        public float Bevel { get; init; } = 0.009f;

        /// <summary>Share of stones that were split in two.</summary>
        public float Halved { get; init; } = 0.22f;
        public float Wear { get; init; } = 1;
        public float MortarTone { get; init; } = 0.5f;

        /// <summary>How much rows, stones and joints differ. 0 for tiles.</summary>
        public float Unevenness { get; init; } = 1;

        /// <summary>Amount of moss or water, in the joints and in patches.</summary>
        public float Damp { get; init; } = 0.3f;
    }

    /// <summary>Rows of stones, every other row shifted by half a stone.</summary>
    public static Func<float, float, Texel> Blocks(Masonry stones) => [MethodImpl(Fast)] (u, v) =>
    {
        int seed = stones.Seed;
        float wavyU = u + (TilingClouds(u, v, 6, seed + 50, 2) - 0.4f) * 0.007f;
        float wavyV = v + (TilingClouds(u, v, 6, seed + 60, 2) - 0.4f) * 0.007f + RowShift(v, stones);
        int row = (int)Floor(wavyV * stones.Rows);
        float stoneY = wavyV * stones.Rows - row;
        row = Wrap(row, stones.Rows);
        float columnPosition = wavyU * stones.Columns + row % 2 * 0.5f + Hash(row, 0, seed) * 0.24f;
        int column = (int)Floor(columnPosition);
        float stoneX = columnPosition - column;
        column = Wrap(column, stones.Columns);

        float width = 1f / stones.Columns, splitAt = 0.36f + 0.28f * Hash(row, column, seed + 10);
        if (Hash(row, column, seed + 9) < stones.Halved)
        {
            bool isRight = stoneX >= splitAt;
            (stoneX, width) = isRight ? ((stoneX - splitAt) / (1 - splitAt), width * (1 - splitAt)) : (stoneX / splitAt, width * splitAt);
            column += isRight ? 100 : 0;
        }

        float height = 1f / stones.Rows, variation = Hash(row * 31 + column, column * 17, seed + 4);
        float chips = (TilingClouds(u, v, 26, seed + 3, 4) - 0.45f) * 0.010f * stones.Wear;

        // Varies the width of the joints, because equal ones would look artificial.
        float openness = float.Lerp(0.5f, SmoothStep(0.36f, 0.72f, TilingClouds(u, v, 7, seed + 20, 3)), stones.Unevenness);
        float fromEdge = InsideDistance(stoneX * width, stoneY * height, width, height, 0.008f) - stones.Joint * (0.4f + 1.2f * openness) + chips;
        float stoneMask = SmoothStep(-0.0008f, 0.0016f, fromEdge), flat = SmoothStep(0, stones.Bevel, fromEdge);

        float grain = TilingClouds(u, v, 40, seed + 5, 4), patches = TilingClouds(u, v, 4, seed + 6, 4), marks = ChiselMarks(u, v, variation, seed);
        float pits = SmoothStep(0.60f, 0.72f, TilingClouds(u, v, 30, seed + 8, 3)) * stones.Wear;
        float crack = variation > 0.80f ? Cracks(u, v, 9, seed + 11, 0.0035f) : 0;

        float relief = stoneMask * (0.25f + 0.5f * flat + 0.3f * variation + (grain - 0.45f) * 0.30f + marks * 0.06f - pits * 0.16f - crack * 0.3f)
            + (1 - stoneMask) * ((1 - openness) * 0.35f + (grain - 0.45f) * 0.2f);
        float wornEdge = SmoothStep(stones.Bevel * 0.2f, stones.Bevel * 0.9f, fromEdge)
            * (1 - SmoothStep(stones.Bevel, stones.Bevel * 2.6f, fromEdge));
        float tone = (0.80f + 0.36f * variation) * (0.80f + 0.42f * grain + 0.06f * marks) * (1 - 0.22f * pits) * (1 - 0.45f * crack)
            + wornEdge * 0.13f;
        float mortar = stones.MortarTone * (1.45f - 0.75f * openness) * (0.8f + 0.4f * grain), shadow = 0.1f + 0.3f * openness;
        tone = float.Lerp(mortar, tone, stoneMask) * (0.74f + 0.56f * patches) * (1 - shadow + shadow * SmoothStep(-0.003f, 0.006f, fromEdge));

        float moss = stones.Damp * SmoothStep(0.46f, 0.66f, patches + (1 - flat) * 0.16f),
            secondColour = 0.22f * stones.Unevenness * Hash(column, row, seed + 13) * stoneMask;
        return new(relief, tone, Math.Max(secondColour, moss * SmoothStep(0.25f, 0.6f, grain + moss * 0.3f)));
    };

    /// <summary>Shifts the rows, so that they have different heights.</summary>
    [MethodImpl(Fast)]
    static float RowShift(float v, Masonry stones) =>
        stones.Unevenness
            * (0.20f * Sin((v * 2 + Hash(1, 0, stones.Seed)) * Tau) / 2 + 0.14f * Sin((v * 3 + Hash(2, 0, stones.Seed)) * Tau) / 3) / Tau;

    /// <summary>Lime plaster that has come off in places, and the wall below it.</summary>
    public static Func<float, float, Texel> WornPlaster(Masonry stones)
    {
        var wall = Blocks(stones with { Damp = 0 });
        return [MethodImpl(Fast)] (u, v) =>
        {
            Texel wallTexel = wall(u, v);
            float holes = TilingClouds(u, v, 4, stones.Seed + 70, 5) + (TilingClouds(u, v, 30, stones.Seed + 71, 3) - 0.45f) * 0.12f;
            float limeMask = SmoothStep(0.385f, 0.400f, holes), brushMarks = Tiling(u * 40, v * 8 + u * 8, 40, 8, stones.Seed + 72);
            return new(float.Lerp(wallTexel.Height * 0.7f, 1.0f + 0.12f * wallTexel.Height + 0.06f * brushMarks, limeMask),
                float.Lerp(wallTexel.Tone, 0.74f + 0.5f * holes + 0.07f * brushMarks + 0.08f * wallTexel.Tone, limeMask), limeMask);
        };
    }

    /// <summary>Smooth stone in rows, with a fine joint between them.</summary>
    public static Func<float, float, Texel> CutStone(int rows, int seed) => [MethodImpl(Fast)] (u, v) =>
    {
        float grain = TilingClouds(u, v, 48, seed, 4), patches = TilingClouds(u, v, 4, seed + 3, 4),
            pits = SmoothStep(0.62f, 0.72f, TilingClouds(u, v, 34, seed + 5, 3));
        float rowY = v * rows - Floor(v * rows), toJoint = Math.Min(rowY, 1 - rowY) / rows + (grain - 0.45f) * 0.004f;
        float stoneMask = SmoothStep(0.0015f, 0.0055f, toJoint), variation = Hash((int)(v * rows), 1, seed);
        float chisel = Tiling(u * 48 + v * 48, v * 12 - u * 12, 48, 12, seed + 12) - 0.5f;
        return new(stoneMask * 0.6f + grain * 0.28f + chisel * 0.10f - pits * 0.12f,
            (0.92f + 0.16f * variation) * (0.76f + 0.42f * grain + 0.10f * chisel)
                * (0.80f + 0.42f * patches) * (0.62f + 0.38f * stoneMask) * (1 - 0.15f * pits));
    };

    /// <summary>Distance to the nearest edge of a rectangle with round corners; negative outside.</summary>
    [MethodImpl(Fast)]
    static float InsideDistance(float x, float y, float width, float height, float corner)
    {
        float dx = Math.Abs(x - width / 2) - width / 2 + corner, dy = Math.Abs(y - height / 2) - height / 2 + corner;
        float outside = Sqrt(Math.Max(dx, 0) * Math.Max(dx, 0) + Math.Max(dy, 0) * Math.Max(dy, 0));
        return corner - outside - Math.Min(Math.Max(dx, dy), 0);
    }

    /// <summary>Chisel marks, with a different slant on each stone.</summary>
    [MethodImpl(Fast)]
    static float ChiselMarks(float u, float v, float variation, int seed)
    {
        float slant = variation > 0.5f ? 1 : -1;
        return Tiling(u * 64 + slant * v * 32, v * 16 - slant * u * 16, 32, 16, seed + 12) - 0.5f;
    }

    /// <summary>Boards that run from top to bottom.</summary>
    public static Func<float, float, Texel> Planks(int planks, int seed) => [MethodImpl(Fast)] (u, v) =>
    {
        float plankX = u * planks - Floor(u * planks);
        int plank = Wrap((int)Floor(u * planks), planks);
        float variation = Hash(plank, 3, seed);
        float knot = Knot(plankX, v, plank, seed);
        float fibre = u * planks * 3 + Tiling(u * 4, v * 4, 4, 4, seed + plank) * 1.2f + knot * 0.6f;
        float grain = Tiling(fibre * 7 + variation * 50, v * 5, 4096, 5, seed + 1) * 0.6f + Tiling(fibre * 23, v * 9, 4096, 9, seed + 2) * 0.4f;
        float gap = SmoothStep(0, 0.045f, Math.Min(plankX, 1 - plankX));
        float split = SmoothStep(0.985f, 1, Tiling(fibre * 3 + 9, v * 2, 4096, 2, seed + 7));

        float tone = (0.72f + 0.42f * variation) * (0.58f + 0.80f * grain) * (0.32f + 0.68f * gap) * (1 - 0.5f * knot) * (1 - 0.5f * split);
        return new(gap * (0.7f + 0.3f * variation) + (grain - 0.5f) * 0.35f - split * 0.4f, tone,
            0.5f * SmoothStep(0.45f, 0.8f, TilingClouds(u, v, 4, seed + 9, 3)));
    };

    [MethodImpl(Fast)]
    static float Knot(float plankX, float v, int plank, int seed)
    {
        if (Hash(plank, 5, seed) < 0.45f)
            return 0;
        float x = (plankX - 0.3f - 0.4f * Hash(plank, 6, seed)) * 0.22f, y = v - 0.15f - 0.7f * Hash(plank, 7, seed);
        return Exp(-(x * x + y * y * 0.35f) / 0.0006f);
    }

    /// <summary>Even texture for skin, leather and metal, which get their colour from the mesh.</summary>
    public static Func<float, float, Texel> Grain(int frequency, float contrast, int seed) => [MethodImpl(Fast)] (u, v) =>
    {
        float grain = TilingClouds(u, v, frequency, seed), stains = TilingClouds(u, v, 4, seed + 7, 3);
        return new(grain, 1 - contrast + contrast * 1.2f * grain + (stains - 0.45f) * 0.25f, SmoothStep(0.5f, 0.72f, stains));
    };

    public static Func<float, float, Texel> Weave(int threads, int seed) => [MethodImpl(Fast)] (u, v) =>
    {
        float warp = Sin(u * threads * Tau) * 0.5f + 0.5f, weft = Sin(v * threads * Tau) * 0.5f + 0.5f;
        float folds = TilingClouds(u, v, 6, seed, 4);
        return new((warp + weft) * 0.125f + folds * 0.6f, 0.86f + 0.1f * warp * weft + (folds - 0.45f) * 0.5f);
    };

    /// <summary>Earth with patches of the second material: grass, leaves, mud.</summary>
    public static Func<float, float, Texel> Soil(int seed) => [MethodImpl(Fast)] (u, v) =>
    {
        float patches = TilingClouds(u, v, 5, seed), clods = TilingClouds(u, v, 40, seed + 3, 3), grit = TilingClouds(u, v, 90, seed + 5, 2);
        float secondMaterial = SmoothStep(0.40f, 0.56f, patches + (clods - 0.45f) * 0.4f);
        float pebble = SmoothStep(0.64f, 0.70f, TilingClouds(u, v, 34, seed + 8, 2));
        return new(clods * 0.7f + patches * 0.5f + grit * 0.3f + pebble * 0.35f,
            (0.50f + 0.85f * clods) * (0.72f + 0.55f * grit) + pebble * 0.25f, secondMaterial);
    };

    /// <summary>Short grass in clumps, with moss and small leaves between them. Where it is thin, the second material is visible: earth.</summary>
    public static Func<float, float, Texel> Turf(int seed) => [MethodImpl(Fast)] (u, v) =>
    {
        float patches = TilingClouds(u, v, 5, seed), tufts = TilingClouds(u, v, 13, seed + 3, 3), bend = TilingClouds(u, v, 10, seed + 4, 2) * 4;
        var (below, belowTone) = Leaflet(u, v, 80, seed + 5, narrow: 3);
        var (above, aboveTone) = Leaflet(u, v, 60, seed + 6, narrow: 3);
        float blades = Math.Max(0.35f * Tiling(u * 120 + bend, v * 40 + bend, 40, 40, seed + 7),
            Math.Max(below * (0.3f + 0.4f * belowTone), above * (0.45f + 0.55f * aboveTone)));
        float leaf = SmoothStep(0.40f, 0.52f, TilingClouds(u, v, 6, seed + 9, 3));
        leaf *= leaf > 0 ? Leaflet(u, v, 44, seed + 8).cover : 0;
        float secondMaterial = SmoothStep(0.44f, 0.60f, patches + (tufts - 0.45f) * 0.5f);
        float grass = (0.54f + 0.52f * blades * blades) * (0.50f + 1.25f * tufts);
        return new(tufts + Math.Max(blades * 0.5f, leaf * 0.4f), float.Lerp(grass, 0.55f + 0.5f * tufts, leaf * 0.8f), secondMaterial);
    };

    /// <summary>Coverage of the topmost small leaf at this point, from 0 to 1, and a random number for this leaf.</summary>
    /// <param name="spread">1 for leaves in random directions, 0 if all point downwards.</param>
    [MethodImpl(Fast)]
    static (float cover, float variation) Leaflet(float u, float v, int perRow, int seed, float spread = 1, float narrow = 1)
    {
        int column = (int)Floor(u * perRow), row = (int)Floor(v * perRow);
        float cover = 0, variation = 0;
        for (int x = column - 1; x <= column + 1; x++)
            for (int y = row - 1; y <= row + 1; y++)
            {
                int wrappedX = Wrap(x, perRow), wrappedY = Wrap(y, perRow);
                float dx = u * perRow - x - Hash(wrappedX, wrappedY, seed), dy = v * perRow - y - Hash(wrappedX, wrappedY, seed + 1);
                var (sin, cos) = SinCos((0.25f + spread * (Hash(wrappedX, wrappedY, seed + 2) - 0.5f)) * Tau);
                float along = dx * cos + dy * sin, across = dy * cos - dx * sin;
                float random = Hash(wrappedX, wrappedY, seed + 3);
                float leafCover = 1 - SmoothStep(0.6f, 1, along * along * 3 / narrow + across * across * 11 * narrow);
                if (leafCover > cover || leafCover > 0.5f && random > variation)
                    (cover, variation) = (leafCover, random);
            }
        return (cover, variation);
    }

    [MethodImpl(Fast)]
    public static Texel Plaster(float u, float v)
    {
        float stains = TilingClouds(u, v, 6, 3), grit = TilingClouds(u, v, 30, 4, 3);
        float crack = Cracks(u, v, 4, 9, 0.004f), trowel = Tiling(u * 24 + stains * 3, v * 8 + stains * 4, 8, 8, 6);
        return new(grit * 0.7f + trowel * 0.35f + stains - crack * 0.4f,
            (0.58f + 0.62f * stains + 0.20f * grit + 0.10f * trowel) * (1 - 0.3f * crack),
            SmoothStep(0.42f, 0.66f, stains));
    }

    [MethodImpl(Fast)]
    public static Texel RoofTiles(float u, float v)
    {
        int row = (int)(v * 12);
        float tileY = v * 12 - row, columnPosition = u * 10 + row % 2 * 0.5f;
        float tileX = columnPosition - Floor(columnPosition), toSide = Math.Min(tileX, 1 - tileX);
        float variation = Hash(row, (int)columnPosition % 10, 5);
        float tone = (0.7f + 0.55f * variation) * (0.50f + 0.62f * tileY) * (0.55f + 0.45f * SmoothStep(0, 0.1f, toSide));
        return new(tileY * 0.8f * SmoothStep(0, 0.08f, toSide) + variation * 0.2f, tone, SmoothStep(0.52f, 0.7f, TilingClouds(u, v, 5, 7)));
    }

    /// <summary>A window with small panes between strips of lead. The panes differ in thickness and in the light behind them.</summary>
    [MethodImpl(Fast)]
    public static Texel LeadedPanes(float u, float v)
    {
        float diagonalA = u * 18 + v * 12, diagonalB = u * 18 - v * 12;
        float toLead = Math.Min(0.5f - Math.Abs(diagonalA - Floor(diagonalA) - 0.5f), 0.5f - Math.Abs(diagonalB - Floor(diagonalB) - 0.5f));
        float pane = SmoothStep(0.04f, 0.08f, toLead), variation = Hash(Wrap((int)Floor(diagonalA), 6), Wrap((int)Floor(diagonalB), 6), 3);
        float backlight = TilingClouds(u, v, 7, 5, 2);
        return new(pane * (0.6f + 0.3f * variation), (0.10f + 0.90f * pane) * (0.30f + 0.34f * variation + 1.0f * backlight));
    }

    /// <summary>Running water, with lighter streaks where it is fast.</summary>
    [MethodImpl(Fast)]
    public static Texel Ripples(float u, float v)
    {
        float bend = TilingClouds(u, v, 4, 3, 3), waves = Tiling(u * 10 + bend * 3, v * 26 + bend * 6, 10, 26, 4);
        return new(waves * 0.7f + bend * 0.5f, 0.75f + 0.5f * waves, SmoothStep(0.55f, 0.9f, waves + bend * 0.3f));
    }

    /// <summary>Broken stone: faces with different slopes, a few open cracks, and moss in the hollows.</summary>
    [MethodImpl(Fast)]
    public static Texel RockFace(float u, float v)
    {
        float clouds = TilingClouds(u, v, 4, 15, 4), grain = TilingClouds(u, v, 40, 18, 3), rough = (grain - 0.45f) * 0.012f;
        float bentU = u + (TilingClouds(u, v, 6, 21, 3) - 0.44f) * 0.14f, bentV = v + (clouds - 0.47f) * 0.12f;
        float broad = Facet(bentU, bentV, 6, 4, 23, out float toBroad), small = Facet(bentU, bentV, 15, 11, 29, out float toSmall);
        float crack = (1 - SmoothStep(0.001f, 0.007f, toBroad + rough)) * SmoothStep(0.46f, 0.58f, TilingClouds(u, v, 7, 37, 2));
        float edge = (1 - SmoothStep(0, 0.022f, toBroad + rough)) * 0.5f + (1 - SmoothStep(0, 0.012f, toSmall + rough)) * 0.22f;
        return new(broad * 0.75f + small * 0.28f + clouds * 0.5f + grain * 0.35f - edge * 0.25f - crack * 0.5f,
            (0.52f + 0.34f * clouds + 0.30f * broad + 0.14f * small) * (0.72f + 0.56f * grain) * (1 - 0.22f * edge) * (1 - 0.5f * crack),
            SmoothStep(0.58f, 0.78f, TilingClouds(u, v, 5, 31, 4) + grain * 0.12f));
    }

    /// <summary>Height of a face with a random slope, and the distance to the next face.</summary>
    [MethodImpl(Fast)]
    static float Facet(float u, float v, int columns, int rows, int seed, out float toEdge)
    {
        float nearest = 9, next = 9, height = 0;
        int column = (int)Floor(u * columns), row = (int)Floor(v * rows);
        for (int x = column - 1; x <= column + 1; x++)
            for (int y = row - 1; y <= row + 1; y++)
            {
                int wrappedX = Wrap(x, columns), wrappedY = Wrap(y, rows);
                float randomX = Hash(wrappedX, wrappedY, seed), randomY = Hash(wrappedX, wrappedY, seed + 1);
                float dx = x + randomX - u * columns, dy = y + randomY - v * rows;
                float distance = Sqrt(dx * dx + dy * dy);
                if (distance < nearest)
                    (nearest, next, height) = (distance, nearest,
                        0.5f + (randomX - 0.5f) * dx * 1.3f + (randomY - 0.5f) * dy * 1.3f + (Hash(wrappedX, wrappedY, seed + 2) - 0.5f) * 0.5f);
                else
                    next = Math.Min(next, distance);
            }
        toEdge = (next - nearest) / (columns + rows);
        return float.Lerp(0.5f, height, SmoothStep(0, 0.02f, toEdge));
    }

    /// <summary>Cracks in plaster and old stone, which are only open in places.</summary>
    [MethodImpl(Fast)]
    static float Cracks(float u, float v, int pieces, int seed, float width)
    {
        float ragged = (TilingClouds(u, v, pieces * 4, seed + 2, 3) - 0.45f) * 0.5f / pieces;
        return (1 - SmoothStep(0, width, ToCrack(u + ragged, v - ragged, pieces, seed)))
            * SmoothStep(0.47f, 0.60f, TilingClouds(u, v, pieces + 2, seed + 5, 2));
    }

    /// <summary>Vertical furrows, with moss in places.</summary>
    [MethodImpl(Fast)]
    public static Texel Bark(float u, float v)
    {
        float bend = TilingClouds(u, v, 4, 2, 3), plates = TilingClouds(u, v, 10, 5, 3);
        float furrows = 0.6f * Tiling(u * 14 + bend * 2, v * 3, 14, 3, 3) + 0.4f * Tiling(u * 42 + bend * 6, v * 9, 42, 9, 4);
        return new(furrows * 0.8f + plates * 0.4f, 0.45f + 0.75f * furrows + 0.25f * plates, SmoothStep(0.48f, 0.7f, TilingClouds(u, v, 3, 8, 3)));
    }

    /// <summary>Layers of leaves, with dark gaps between them.</summary>
    [MethodImpl(Fast)]
    public static Texel Leaves(float u, float v) => Foliage(u, v, perRow: 36, spread: 1, narrow: 1);

    /// <summary>Twigs of a fir: they all hang more or less downwards.</summary>
    [MethodImpl(Fast)]
    public static Texel Needles(float u, float v) => Foliage(u, v, perRow: 30, spread: 0.16f, narrow: 3);

    [MethodImpl(Fast)]
    static Texel Foliage(float u, float v, int perRow, float spread, float narrow)
    {
        float boughs = TilingClouds(u, v, 9, 5, 3), height = boughs * 0.5f, tone = 0.18f + 0.3f * boughs;
        for (int layer = 0; layer < 4; layer++)
        {
            var (cover, variation) = Leaflet(u, v, perRow - 3 * layer, 8 + 5 * layer, spread, narrow);
            cover *= SmoothStep(0.12f * layer - 0.04f, 0.12f * layer + 0.08f, TilingClouds(u, v, 12, 30, 2) + 0.05f);
            height = float.Lerp(height, (layer + 1 + variation) * 0.16f + boughs * 0.5f, cover);
            tone = float.Lerp(tone, (0.34f + 0.22f * layer) * (0.7f + 0.6f * variation) + 0.45f * boughs, cover);
        }
        return new(height, tone, SmoothStep(0.5f, 0.7f, TilingClouds(u, v, 6, 11, 3)));
    }

    [MethodImpl(Fast)]
    public static Texel Embers(float u, float v)
    {
        float heat = TilingClouds(u, v, 7, 5);
        return new(heat, 0.45f + 1.3f * SmoothStep(0.3f, 0.62f, heat), SmoothStep(0.36f, 0.6f, heat));
    }

    /// <summary>Black plates of different sizes on lava. Their edges are red, and the cracks between them show the second material.</summary>
    [MethodImpl(Fast)]
    public static Texel LavaCrust(float u, float v)
    {
        float bentU = u + (TilingClouds(u, v, 7, 41, 4) - 0.45f) * 0.10f, bentV = v + (TilingClouds(u, v, 7, 47, 4) - 0.45f) * 0.10f;
        float heat = TilingClouds(u, v, 3, 53, 2), grain = TilingClouds(u, v, 44, 57, 3);
        float toCrack = Math.Min(ToCrack(bentU, bentV, 5, 61) - 0.010f * heat, ToCrack(bentU, bentV, 12, 67) + 0.05f * SmoothStep(0.32f, 0.42f, heat))
            + (grain - 0.45f) * 0.004f;
        float rim = Exp(-Math.Max(0, toCrack) * 120), bright = 1 - SmoothStep(-0.002f, 0.0045f, toCrack);
        return new(SmoothStep(0, 0.02f, toCrack) + grain * 0.5f, float.Lerp(0.05f + 0.13f * grain, 1.1f, rim), bright);
    }

    /// <summary>A whole loaf: u runs around it from its underside, v along it. The second material is flour, and the crumb in the cuts.</summary>
    [MethodImpl(Fast)]
    public static Texel Bread(float u, float v)
    {
        float cutDepth = CutDepth(u, v), open = SmoothStep(0, 0.08f, cutDepth), burnt = Exp(-Pow((cutDepth + 0.05f) / 0.05f, 2));
        float baked = TilingClouds(u, v, 4, 71, 3), blisters = TilingClouds(u, v, 22, 73, 3), crumb = TilingClouds(u, v, 48, 75, 2);
        float flour = SmoothStep(0.42f, 0.58f, blisters * 0.6f + crumb * 0.4f) * SmoothStep(0.3f, 0.1f, Math.Abs(u - 0.5f)) * (1 - burnt);
        return new(float.Lerp(0.6f + 0.35f * blisters, 0.2f + 0.3f * crumb, open) + 0.25f * burnt,
            float.Lerp((0.45f + 0.75f * baked + 0.3f * blisters) * (1 - 0.6f * burnt), 0.65f + 0.6f * crumb, open),
            Math.Max(0.75f * open, 0.6f * flour));
    }

    /// <summary>Depth of the four slanted cuts on top of a loaf. Negative between them.</summary>
    public static float CutDepth(float u, float v)
    {
        float across = (u - 0.5f) / 0.27f, along = v * 5 + across * 0.5f;
        return 0.26f * (1 - across * across) - Math.Abs(along - Math.Clamp(Round(along), 1, 4));
    }

    /// <summary>Rind of a ham, cut into diamonds. The second material is the fat below: u runs around the ham, v along it.</summary>
    [MethodImpl(Fast)]
    public static Texel HamRind(float u, float v)
    {
        float bend = TilingClouds(u, v, 5, 81, 3), right = u * 12 + v * 6 + bend * 0.5f, left = u * 12 - v * 6 + bend * 0.5f;
        float toCut = Math.Min(Math.Abs(right - Round(right)), Math.Abs(left - Round(left)));
        float cut = (1 - SmoothStep(0.03f, 0.1f, toCut)) * SmoothStep(0.85f, 0.7f, v), grain = TilingClouds(u, v, 30, 83, 3);
        return new(SmoothStep(0, 0.35f, toCut) + grain * 0.3f, (0.5f + 0.7f * bend + 0.25f * grain) * (0.75f + 0.7f * toCut), 0.8f * cut);
    }

    /// <summary>Cut face of a ham: u runs around it, v from the bone to the rind. The second material is fat and bone.</summary>
    [MethodImpl(Fast)]
    public static Texel HamSlice(float u, float v)
    {
        float aside = v * Sin(u * Tau), up = v * Cos(u * Tau);
        float flesh = Clouds(aside * 2.5f + 9, up * 2.5f + 9, 91), fibres = Clouds(aside * 18 + 40, up * 18 + 40, 93);
        float marbling = 1 - SmoothStep(0.006f, 0.022f, Math.Abs(flesh - 0.45f)), fat = SmoothStep(0.8f, 0.84f, v + (flesh - 0.45f) * 0.2f);
        float bone = SmoothStep(0.19f, 0.17f, v), marrow = SmoothStep(0.1f, 0.07f, v);
        return new(fibres * 0.4f + fat * 0.3f, (0.7f + 0.4f * flesh + 0.3f * fibres) * (1 - 0.5f * marrow),
            Math.Max(Math.Max(fat, 0.6f * marbling), bone) * (1 - marrow));
    }

    /// <summary>Distance to the nearest border in a pattern of random cells (Voronoi), with this number of cells in a row.</summary>
    [MethodImpl(Fast)]
    static float ToCrack(float u, float v, int points, int seed)
    {
        int column = (int)Floor(u * points), row = (int)Floor(v * points);
        float nearest = 9, next = 9;
        for (int x = column - 1; x <= column + 1; x++)
            for (int y = row - 1; y <= row + 1; y++)
            {
                int wrappedX = Wrap(x, points), wrappedY = Wrap(y, points);
                float dx = x + Hash(wrappedX, wrappedY, seed) - u * points, dy = y + Hash(wrappedX, wrappedY, seed + 1) - v * points;
                float distance = Sqrt(dx * dx + dy * dy);
                (nearest, next) = distance < nearest ? (distance, nearest) : (nearest, Math.Min(next, distance));
            }
        return (next - nearest) / (2 * points);
    }
}
