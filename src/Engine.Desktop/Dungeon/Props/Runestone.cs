using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>The cold light of a hall.</summary>
static class Runestone
{
    const float Brightness = 5.5f;
    const float Reach = 10;

    public static void Add(Scene scene, DungeonLook look, Cell cell, float x, float z, float yaw)
    {
        Vector3 place = cell.Centre + new Vector3(x, 0, z);
        scene.Add(look.Trim, place, yaw, BuildStone, 0x9AA8B8, 0.4f, cell: cell);
        scene.Add(Surfaces.Plain, place, yaw, BuildRune, look.AccentColour, 0.2f, glow: 3, cell);
        scene.Lights.Add(new(place + new Vector3(-1.1f, 1.1f, -0.2f), Colours.Linear(look.AccentColour) * Brightness, Reach, cell, 40));
    }

    static void BuildStone(MeshBuilder mesh) =>
        mesh.Loft(6, 0.5f, Round(0, 0.42f), Round(0.1f, 0.44f), Round(1.3f, 0.33f), Round(1.7f, 0.16f), Round(1.75f, 0.01f));

    static void BuildRune(MeshBuilder mesh)
    {
        foreach (float y in (float[])[0.55f, 0.85f, 1.15f])
            mesh.Box(new(0, y, 0.36f), new(0.10f, 0.028f, 0.05f));
        mesh.Box(new(0, 0.85f, 0.36f), new(0.022f, 0.34f, 0.05f));
    }
}
