namespace Engine.Desktop;

static class Rubble
{
    const int Stones = 12;
    const float Spread = 1.8f;

    public static void Build(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        for (int stone = 0; stone < Stones; stone++)
        {
            float Chance(int roll) => model.Chance(roll, stone);
            float size = 0.05f + 0.16f * Chance(1) * Chance(1);
            mesh.Tint = new Vector3(0.66f, 0.61f, 0.55f) * (0.7f + 0.4f * Chance(5));
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(Chance(2) * 6, Chance(3), Chance(4))
                * Matrix4x4.CreateTranslation((Chance(6) - 0.5f) * Spread, size * 0.5f, (Chance(7) - 0.5f) * Spread);
            mesh.Rock(Vector3.Zero, new Vector3(1.5f, 1.1f, 1.3f) * size, stone, 7);
        }
    });
}
