using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Poppies
{
    public static void Add(Scene scene, float x, float z, int count, float radius)
    {
        scene.Add(Surfaces.Plain, default, 0, mesh => Build(mesh, BuildStem), 0x3A5A28, 0.05f);
        scene.Add(Surfaces.Plain, default, 0, mesh => Build(mesh, BuildFlower), 0xC02818, 0.05f);

        void Build(MeshBuilder mesh, Action<MeshBuilder> buildPart)
        {
            for (int poppy = 0; poppy < count; poppy++)
            {
                float around = poppy * Tau / count, distance = radius * (0.85f + 0.3f * Noise.Hash(poppy, 1, 9));
                mesh.Transform = Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateRotationY(poppy * 2.4f)
                    * Matrix4x4.CreateTranslation(Meadow.Foot(x + Sin(around) * distance, z + Cos(around) * distance, sunk: 0));
                buildPart(mesh);
            }
        }
    }

    public static void BuildStem(MeshBuilder mesh) => mesh.Loft(4, 1, Round(0, 0.012f), Round(0.40f, 0.008f));

    public static void BuildFlower(MeshBuilder mesh) =>
        mesh.Loft(7, 1, Round(0.38f, 0.01f), Round(0.40f, 0.05f), Round(0.47f, 0.09f), Round(0.46f, 0.07f), Round(0.42f, 0.01f));
}
