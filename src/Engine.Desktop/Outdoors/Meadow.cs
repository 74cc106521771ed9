namespace Engine.Desktop;

/// <summary>Rolling ground with a winding path, and the grass beside it.</summary>
static class Meadow
{
    const int Blades = 15600;
    const float PatchSize = 6;
    const float GrassVisibleTo = 26;

    public static float HeightAt(float x, float z)
    {
        float hills = Math.Max(0, Math.Abs(x) - 7) * 0.16f + Math.Max(0, -z - 16) * 0.12f;
        float bumps = (Noise.Soft(x * 0.5f + 50, z * 0.5f + 50, 4) - 0.5f) * 0.25f * Math.Min(1, Math.Abs(x) / 4);
        return hills * (0.6f + 0.9f * Noise.Soft(x * 0.07f + 50, z * 0.07f + 50, 3)) + bumps;
    }

    /// <summary>The point on the ground, sunk a little so that nothing seems to hover on a slope.</summary>
    public static Vector3 Foot(float x, float z, float sunk = 0.1f) => new(x, HeightAt(x, z) - sunk, z);

    static float PathMiddle(float z) => Sin(z * 0.16f) * 1.4f;

    static bool IsPath(float x, float z)
    {
        float ragged = (Noise.Soft(x * 1.3f + 60, z * 1.3f + 60, 9) - 0.5f) * 1.3f;
        return 1 - SmoothStep(1.3f, 2.7f, Math.Abs(x - PathMiddle(z)) + ragged) > 0.35f;
    }

    public static void AddTo(Scene scene)
    {
        scene.Add(Surfaces.Grass, default, 0, BuildGround, gloss: 0.05f);
        scene.Add(Surfaces.Dirt, new(0, 0.015f, 0), 0, BuildPath, gloss: 0.1f);
        AddGrass(scene);
    }

    static void BuildGround(MeshBuilder mesh) => mesh.Sheet(70, 70, (u, v) =>
    {
        float x = 90 * u - 45, z = 16 - 80 * v;
        return new(x, HeightAt(x, z), z);
    }, (u, v) => new(u * 15, v * 15));

    static void BuildPath(MeshBuilder mesh) => mesh.Sheet(14, 70, (u, v) =>
    {
        float z = 16 - 50 * v, halfWidth = 1.9f + 0.7f * Noise.Soft(u > 0.5f ? 3 : 9, z * 0.6f + 40, 3);
        float x = PathMiddle(z) + (2 * u - 1) * halfWidth;
        return new(x, HeightAt(x, z) + 0.03f * Sin(u * PI) - 0.02f, z);
    }, (u, v) => new(u, v * 12));

    /// <summary>Grass grows in patches, so that only the near ones need to be drawn.</summary>
    static void AddGrass(Scene scene)
    {
        var random = new Random(5);
        var patches = new Dictionary<(int, int), MeshBuilder>();
        for (int blade = 0; blade < Blades; blade++)
        {
            float x = (random.NextSingle() * 2 - 1) * 15, z = 12 - Pow(random.NextSingle(), 1.4f) * 34;
            if (IsPath(x, z))
                continue;

            var key = ((int)Floor(x / PatchSize), (int)Floor(z / PatchSize));
            if (!patches.TryGetValue(key, out MeshBuilder? patch))
                patches[key] = patch = new MeshBuilder { Gloss = 0.04f };
            AddBlade(patch, Foot(x, z, sunk: 0.02f), random);
        }
        foreach (MeshBuilder patch in patches.Values)
            scene.Still.Add(new(patch.Build(), Surfaces.Plain, Matrix4x4.Identity, default) { IsTwoSided = true, IsFine = true, VisibleTo = GrassVisibleTo });
    }

    public static void AddBlade(MeshBuilder patch, Vector3 foot, Random random)
    {
        float height = 0.16f + 0.26f * random.NextSingle(), turn = random.NextSingle() * PI;
        Vector3 halfWidth = new Vector3(Cos(turn), 0, Sin(turn)) * 0.035f;
        Vector3 tip = new((random.NextSingle() - 0.5f) * 0.2f, height, (random.NextSingle() - 0.5f) * 0.2f);
        patch.Tint = new Vector3(0.30f, 0.40f, 0.15f) * (0.55f + 0.7f * random.NextSingle())
            + new Vector3(0.12f, 0.06f, 0) * random.NextSingle();
        patch.Blade(foot - halfWidth, foot + halfWidth, foot + tip, new(0, 1, 0.25f));
    }
}
