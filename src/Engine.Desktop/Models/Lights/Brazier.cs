using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Brazier
{
    const float Brightness = 9;
    const float LightRange = 14;

    public static void Build(ModelBuilder model)
    {
        Vector3 coals = new(0, 1.1f, 0);
        model.Add(Surfaces.Metal, BuildBowl, 0x55504A, gloss: 0.8f)
            .Add(Surfaces.Ember, mesh => mesh.Ball(coals - new Vector3(0, 0.06f, 0), new(0.4f, 0.09f, 0.4f), 10), 0x803820, gloss: 0.1f, glow: 1.2f)
            .Shadow(0.8f);
        for (int i = 0; i < 3; i++)
            model.Fire(coals + new Vector3(Sin(i * 2.1f), 0, Cos(i * 2.1f)) * 0.17f);
        model.Light(coals + new Vector3(0, 0.6f, 0), Colours.Linear(model.Look.FireColour) * Brightness, LightRange);
    }

    static void BuildBowl(MeshBuilder mesh)
    {
        mesh.Loft(14, 1,
            Circle(0.72f, 0.02f),
            Circle(0.74f, 0.20f),
            Circle(0.90f, 0.42f),
            Circle(1.08f, 0.50f),
            Circle(1.12f, 0.50f),
            Circle(1.10f, 0.42f),
            Circle(1.00f, 0.30f),
            Circle(0.98f, 0.01f));
        for (int leg = 0; leg < 3; leg++)
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(0.30f) * Matrix4x4.CreateRotationY(leg * Tau / 3);
            mesh.Box(new(0.26f, 0.42f, 0), new(0.035f, 0.50f, 0.035f));
        }
    }
}
