namespace Engine.Desktop;

/// <summary>Crates, whole and broken.</summary>
static class Crates
{
    public static void Crate(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        const float Half = 0.42f;
        mesh.Box(new(0, Half, 0), new(Half * 0.94f));
        foreach (int side in BothSides)
        {
            foreach (float height in (float[])[0.06f, Half, 2 * Half - 0.06f])
            {
                mesh.Box(new(0, height, side * Half * 0.96f), new(Half, 0.055f, 0.03f));
                mesh.Box(new(side * Half * 0.96f, height, 0), new(0.03f, 0.055f, Half));
            }
            mesh.Box(new(0, 2 * Half - 0.01f, side * Half * 0.6f), new(Half, 0.025f, 0.09f));
        }
    }, 0xC8A078, 0.2f, yaw: 0.2f + model.Variant).Shadow(0.7f);

    public static void BrokenCrate(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        for (int board = 0; board < 11; board++)
        {
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.Chance(board) * 6, 0.25f * model.Chance(board, 1), 0)
                * Matrix4x4.CreateTranslation(
                    (model.Chance(board, 2) - 0.5f) * 0.9f, 0.04f + 0.02f * (board % 3), (model.Chance(board, 3) - 0.5f) * 0.8f);
            mesh.Box(Vector3.Zero, new(0.36f - 0.1f * model.Chance(board, 4), 0.02f, 0.06f));
        }
    }, 0xC8A078, 0.2f);

    public static void Stack(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        Add(new(-0.3f, 0, 0), 0.46f, 0.1f);
        Add(new(0.68f, 0, 0.15f), 0.36f, -0.3f);
        Add(new(-0.2f, 0.92f, -0.02f), 0.34f, 0.5f);

        void Add(Vector3 at, float half, float turn)
        {
            mesh.Transform = Matrix4x4.CreateRotationY(turn + model.Variant) * Matrix4x4.CreateTranslation(at);
            mesh.Box(new(0, half, 0), new(half * 0.94f));
            foreach (int side in BothSides)
                foreach (float height in (float[])[0.12f, 1.88f])
                {
                    mesh.Box(new(0, half * height, side * half * 0.94f), new(half, half * 0.12f, half * 0.07f));
                    mesh.Box(new(side * half * 0.94f, half * height, 0), new(half * 0.07f, half * 0.12f, half));
                }
        }
    }, 0xB8946C, 0.2f).Shadow(1.1f);
}
