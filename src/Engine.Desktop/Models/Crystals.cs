using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>A cluster that glows in the dungeon's accent colour.</summary>
static class Crystals
{
    const int Count = 7;
    const float Brightness = 1.6f;
    const float Reach = 5;

    public static void Build(ModelBuilder model) => model
        .Add(Surfaces.Skin, mesh => BuildCluster(mesh, model.Variant), model.Look.AccentColour, 0.7f, glow: 0.25f)
        .Light(new(0, 0.6f, 0), Colours.Linear(model.Look.AccentColour) * Brightness, Reach)
        .Shadow(strength: 0.4f);

    static void BuildCluster(MeshBuilder mesh, int seed)
    {
        Vector3 tint = mesh.Tint;
        for (int crystal = 0; crystal < Count; crystal++)
        {
            float Chance(int roll) => Noise.Hash(crystal, roll, seed);
            float height = 0.45f + 0.95f * Chance(1), width = 0.09f + 0.09f * Chance(2), lean = crystal == 0 ? 0.05f : 0.25f + 0.45f * Chance(3);
            mesh.Tint = tint * (0.6f + 0.4f * Chance(4));
            mesh.Transform = Matrix4x4.CreateRotationZ(lean) * Matrix4x4.CreateRotationY(crystal * 2.4f);
            mesh.Loft(5, 0.5f,
                Round(-0.1f, 0.01f),
                Round(-0.05f, width * 0.8f),
                Round(height * 0.75f, width),
                Round(height * 0.76f, width),
                Round(height, 0.01f));
        }
    }
}
