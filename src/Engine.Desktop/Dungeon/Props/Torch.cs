using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Torch
{
    const float Brightness = 13;
    const float Reach = 13;

    public static void Add(Scene scene, DungeonLook look, Cell cell, Cell wall)
    {
        scene.Add(Surfaces.Metal, cell.Towards(wall, 2.95f) + new Vector3(0, 2, 0), wall.WallYaw, BuildHolder, 0x4A4642, 0.8f, cell: cell);

        Vector3 fire = cell.Towards(wall, 2.62f) + new Vector3(0, 2.68f, 0);
        scene.AddFire(fire);

        Vector3 lightPlace = cell.Towards(wall, 2.37f) + new Vector3(0, 2.93f, 0);
        scene.Lights.Add(new(lightPlace, Colours.Linear(look.FireColour) * Brightness, Reach, cell, cell.X * 1.7f + cell.Z));
    }

    static void BuildHolder(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.15f, 0.03f), new(0.08f, 0.24f, 0.03f));
        mesh.Transform = Matrix4x4.CreateRotationX(0.55f);
        mesh.Loft(10, 2,
            Round(0.05f, 0.02f, 0.05f),
            Round(0.20f, 0.035f, 0.06f),
            Round(0.42f, 0.05f, 0.06f),
            Round(0.50f, 0.10f, 0.06f),
            Round(0.62f, 0.12f, 0.06f),
            Round(0.62f, 0.09f, 0.06f));
    }
}
