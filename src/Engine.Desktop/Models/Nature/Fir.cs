namespace Engine.Desktop;

/// <summary>A fir made of cones with drooping branches.</summary>
static class Fir
{
    /// <summary>Height in metres of a tree with size 1.</summary>
    public const float Height = 8.2f;

    public static void BuildTrunk(MeshBuilder mesh, float size)
    {
        mesh.Tint = Colours.Rgb(0x8A7868);
        mesh.Sheet(6, 3, (u, v) => new Vector3(Sin(u * Tau), 0, Cos(u * Tau)) * (0.13f + 0.24f * (1 - v) * (1 - v) * (1 - v)) * size
            + new Vector3(0, v * 2.6f * size - 0.2f, 0), (u, v) => new(u, v));
    }

    /// <param name="tiers">Number of cones; a distant tree needs few.</param>
    /// <param name="branches">Number of branches on the lowest cone.</param>
    /// <param name="hiddenTo">Height in metres below which nothing is built.</param>
    public static void BuildBranches(MeshBuilder mesh, float size, int seed, int tiers, int branches, float hiddenTo = 0)
    {
        const float MaxRadius = 1.95f;
        float lowestHeight = tiers < 6 ? -0.4f : 1.0f;   // the trunk of a distant tree isn't drawn
        float Roll(int roll) => Noise.Hash(roll, 3, seed);
        float width = 0.82f + 0.3f * Roll(3), bend = (Roll(4) - 0.5f) * 0.012f, brightness = 0.72f + 0.42f * Roll(5), blueness = Roll(6);
        for (int tier = 0; tier < tiers; tier++)
        {
            float t = (tier + 0.35f) / tiers, bottom = (lowestHeight + (Height - lowestHeight) * t * 0.93f) * size;
            float radius = MaxRadius * Pow(1 - t * 0.93f, 0.85f) * size * width * (0.8f + 0.34f * Noise.Hash(tier, 1, seed));
            float coneHeight = (Height / tiers * 1.1f + radius * 0.32f) * size;
            if (bottom + coneHeight < hiddenTo)
                continue;
            float rotation = Noise.Hash(tier, 2, seed) * Tau;
            int tierBranches = Math.Max(5, (int)(branches * (0.45f + 0.55f * (1 - t))));
            mesh.Tint = new Vector3(0.20f - 0.05f * blueness, 0.29f, 0.16f + 0.08f * blueness) * (brightness * (0.80f + 0.45f * t));

            Vector3 ConePoint(float u, float v)
            {
                float branchPosition = u * tierBranches, tip = 1 - 2 * Math.Abs(branchPosition - Floor(branchPosition) - 0.5f);
                float length = 0.80f + 0.34f * Noise.Hash((int)Floor(branchPosition) % tierBranches, tier, seed);
                float distance = radius * (1 - v) * float.Lerp(0.60f, length, tip), droop = (1 - v) * (0.10f + 0.30f * tip * length) * radius;
                float angle = rotation + u * Tau;
                float height = bottom + coneHeight * v * v - droop;
                return new(Sin(angle) * distance + bend * height * height, height, Cos(angle) * distance);
            }
            mesh.Sheet(tierBranches * 2, 1, ConePoint, (u, v) => new(u * 3, v * 0.7f), brightness: (u, v) => 1.35f - 0.75f * v);
        }
    }
}
