using static Engine.Desktop.Ring;

namespace Engine.Desktop;

static class Campfire
{
    static readonly Vector3 Colour = new(1, 0.55f, 0.24f);

    public static void Build(ModelBuilder model) => Build(model, brightness: 15, range: 15, ParticleRecipes.CampSmoke);

    /// <summary>Weaker than outdoors, because walls reflect its light.</summary>
    public static void BuildIndoors(ModelBuilder model) => Build(model, brightness: 3.5f, range: 10, ParticleRecipes.Smoke);

    static void Build(ModelBuilder model, float brightness, float range, ParticleRecipe smoke)
    {
        model.Add(Surfaces.Rock, BuildStones, 0x686460, gloss: 0.15f).Add(Surfaces.Wood, BuildLogs, 0x7A5A44, gloss: 0.1f).Fire(new(0, 0.25f, 0), smoke);
        for (int flame = 0; flame < 3; flame++)
            model.Emit(ParticleRecipes.Flame, new(Sin(flame * 2.1f) * 0.2f, 0.2f, Cos(flame * 2.1f) * 0.2f));
        model.Light(new(0, 1, 0), Colour * brightness, range);
    }

    static void BuildStones(MeshBuilder mesh)
    {
        for (int stone = 0; stone < 11; stone++)
        {
            float angle = stone * Tau / 11, size = 0.13f + 0.06f * Noise.Hash(stone, 1, 4);
            mesh.Ball(new(Sin(angle) * 0.62f, 0.05f, Cos(angle) * 0.62f), new(size, size * 0.8f, size), 7, 0.2f);
        }
    }

    static void BuildLogs(MeshBuilder mesh)
    {
        for (int log = 0; log < 5; log++)
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(2.05f) * Matrix4x4.CreateRotationY(log * Tau / 5) * Matrix4x4.CreateTranslation(0, 0.32f, 0);
            mesh.Loft(7, 0.6f, Circle(-0.01f, 0.01f), Circle(0, 0.06f), Circle(0.55f, 0.07f), Circle(0.56f, 0.01f));
        }
    }
}
