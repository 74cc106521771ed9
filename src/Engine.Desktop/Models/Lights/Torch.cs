using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Torch
{
    const float Brightness = 6.5f;
    const float LightRange = 13;

    static readonly Vector3 Foot = new(0, 1.9f, ModelBuilder.WallZ + 0.10f), Head = new(0, 2.52f, ModelBuilder.WallZ + 0.36f);

    public static void Build(ModelBuilder model) => model
        .Add(Surfaces.Metal, BuildHolder, 0x5A544E, gloss: 0.8f)
        .Add(Surfaces.Wood, mesh => mesh.Beam(Foot - new Vector3(0, 0.1f, 0.04f), Head, 0.035f, 0.035f), 0xA08468, gloss: 0.2f)
        .Add(Surfaces.Ember, mesh => mesh.Ball(Head + new Vector3(0, 0.03f, 0), new(0.075f, 0.07f, 0.075f), 8), 0xFF9040, gloss: 0.1f, glow: 1.2f)
        .Fire(Head + new Vector3(0, 0.12f, 0))
        .Emit(ParticleRecipes.LampGlow, Head + new Vector3(0, 0.25f, 0.05f))
        .Light(Head + new Vector3(0, 0.42f, 0.26f), Colours.Linear(model.Look.FireColour) * Brightness, LightRange);

    static void BuildHolder(MeshBuilder mesh)
    {
        Vector3 axis = Vector3.Normalize(Head - Foot);
        mesh.Box(new(0, 2.08f, ModelBuilder.WallZ + 0.03f), new(0.07f, 0.22f, 0.03f));
        mesh.Beam(new(0, 2.15f, ModelBuilder.WallZ), Vector3.Lerp(Foot, Head, 0.55f), 0.025f, 0.025f);
        mesh.Transform = Matrix4x4.CreateRotationX(0.40f) * Matrix4x4.CreateTranslation(Head - axis * 0.10f);
        foreach (float height in (float[])[0, 0.13f])
            mesh.Hoop(10, new(0, height + 0.013f, 0), 0.083f + height * 0.25f, 0.015f);
        for (int bar = 0; bar < 5; bar++)
        {
            float angle = bar * Tau / 5;
            Vector3 direction = new(Sin(angle), 0, Cos(angle));
            mesh.Beam(direction * 0.06f - new Vector3(0, 0.06f, 0), direction * 0.125f + new Vector3(0, 0.20f, 0), 0.010f, 0.010f);
        }
    }
}
