namespace Engine.Desktop;

/// <summary>Crates, whole and broken.</summary>
static class Crates
{
    public static void Crate(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        const float HalfSize = 0.42f;
        mesh.Box(new(0, HalfSize, 0), new(HalfSize * 0.94f));
        foreach (int side in BothSides)
        {
            foreach (float height in (float[])[0.06f, HalfSize, 2 * HalfSize - 0.06f])
            {
                mesh.Box(new(0, height, side * HalfSize * 0.96f), new(HalfSize, 0.055f, 0.03f));
                mesh.Box(new(side * HalfSize * 0.96f, height, 0), new(0.03f, 0.055f, HalfSize));
            }
            mesh.Box(new(0, 2 * HalfSize - 0.01f, side * HalfSize * 0.6f), new(HalfSize, 0.025f, 0.09f));
        }
    }, 0xC8A078, gloss: 0.2f, yaw: 0.2f + model.Variant).Shadow(0.7f);

    public static void BrokenCrate(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        for (int board = 0; board < 11; board++)
        {
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.RandomValue(board) * 6, 0.25f * model.RandomValue(board, 1), 0)
                * Matrix4x4.CreateTranslation(
                    (model.RandomValue(board, 2) - 0.5f) * 0.9f, 0.04f + 0.02f * (board % 3), (model.RandomValue(board, 3) - 0.5f) * 0.8f);
            mesh.Box(Vector3.Zero, new(0.36f - 0.1f * model.RandomValue(board, 4), 0.02f, 0.06f));
        }
    }, 0xC8A078, gloss: 0.2f);

    public static void Stack(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        AddCrate(new(-0.3f, 0, 0), 0.46f, 0.1f);
        AddCrate(new(0.68f, 0, 0.15f), 0.36f, -0.3f);
        AddCrate(new(-0.2f, 0.92f, -0.02f), 0.34f, 0.5f);

        void AddCrate(Vector3 position, float halfSize, float yaw)
        {
            mesh.Transform = Matrix4x4.CreateRotationY(yaw + model.Variant) * Matrix4x4.CreateTranslation(position);
            mesh.Box(new(0, halfSize, 0), new(halfSize * 0.94f));
            foreach (int side in BothSides)
                foreach (float height in (float[])[0.12f, 1.88f])
                {
                    mesh.Box(new(0, halfSize * height, side * halfSize * 0.94f), new(halfSize, halfSize * 0.12f, halfSize * 0.07f));
                    mesh.Box(new(side * halfSize * 0.94f, halfSize * height, 0), new(halfSize * 0.07f, halfSize * 0.12f, halfSize));
                }
        }
    }, 0xB8946C, gloss: 0.2f).Shadow(1.1f);
}
