using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>A broad tree: a few dark clouds of twigs, and leaves all over them.</summary>
static class Oak
{
    public static void BuildTrunk(MeshBuilder mesh, float size, int seed)
    {
        mesh.Tint = Colours.Rgb(0x8C7A68);
        mesh.Loft(10, 0.5f,
            Round(-0.2f, 0.62f * size), Round(0.12f, 0.40f * size), Round(0.6f * size, 0.28f * size), Round(1.7f * size, 0.23f * size, x: 0.08f),
            Round(3.0f * size, 0.19f * size, x: 0.2f), Round(3.1f * size, 0.01f, x: 0.2f));
        for (int limb = 0; limb < 5; limb++)
        {
            float around = limb * 2.4f + seed, lean = 0.65f + 0.4f * Noise.Hash(limb, 4, seed);
            mesh.Transform = Matrix4x4.CreateRotationX(lean) * Matrix4x4.CreateRotationY(around) * Matrix4x4.CreateTranslation(0.1f, (1.9f + 0.2f * limb) * size, 0);
            mesh.Loft(6, 0.5f, Round(-0.1f, 0.13f * size), Round(0.9f * size, 0.09f * size), Round(1.7f * size, 0.03f * size),
                Round(1.72f * size, 0.005f));
        }
        mesh.Transform = Matrix4x4.Identity;
    }

    /// <param name="clouds">Of leaves, all together the crown.</param>
    /// <param name="leaves">On each of them.</param>
    public static void BuildCrown(MeshBuilder mesh, float size, int seed, int clouds, int leaves, Vector3 summer, Vector3 autumn)
    {
        var random = new Random(seed);
        float Spread() => random.NextSingle() * 2 - 1;
        for (int cloud = 0; cloud < clouds; cloud++)
        {
            float around = cloud * 2.4f, outwards = cloud == 0 ? 0 : 0.55f + 1.25f * Noise.Hash(cloud, 6, seed);
            float height = 3.0f + 2.3f * Noise.Hash(cloud, 1, seed) * (1.25f - outwards * 0.4f),
                radius = (0.62f + 0.36f * Noise.Hash(cloud, 2, seed)) * size;
            Vector3 middle = new Vector3(Sin(around) * outwards, height, Cos(around) * outwards) * size;
            Vector3 colour = Vector3.Lerp(summer, autumn, Noise.Hash(cloud, 3, seed)) * (0.85f + 0.08f * (height - 3));

            mesh.Tint = colour * 0.5f;
            mesh.Ball(middle, new Vector3(0.82f, 0.62f, 0.82f) * radius, 7);
            for (int leaf = 0; leaf < leaves; leaf++)
            {
                Vector3 way = Vector3.Normalize(new(Spread(), Spread() * 0.9f + 0.15f, Spread()));
                Vector3 foot = middle + way * radius * new Vector3(1, 0.78f, 1) * (0.72f + 0.2f * random.NextSingle());
                Vector3 hanging = new(Spread(), Spread() - 0.8f, Spread());   // leaves lie over each other: what sticks out looks like thorns
                Vector3 along = Vector3.Normalize(hanging - way * Vector3.Dot(hanging, way));
                Vector3 aside = Vector3.Cross(way, along) * (0.085f * size);
                Vector3 tip = foot + (along * 0.17f + way * (0.02f + 0.05f * random.NextSingle())) * size;
                mesh.Tint = colour * (0.75f + 0.5f * random.NextSingle());
                mesh.Blade(foot - aside, foot + aside, tip, way);
            }
        }
    }
}
