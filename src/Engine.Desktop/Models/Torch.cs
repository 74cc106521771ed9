using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Torch
{
    const float Brightness = 6.5f;
    const float Reach = 13;

    public static void Build(ModelBuilder model) => model
        .Add(Surfaces.Metal, BuildHolder, 0x4A4642, 0.8f, at: new(0, 2, ModelBuilder.Wall + 0.05f))
        .Fire(new(0, 2.68f, ModelBuilder.Wall + 0.38f))
        .Light(new(0, 2.93f, ModelBuilder.Wall + 0.63f), Colours.Linear(model.Look.FireColour) * Brightness, Reach);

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
