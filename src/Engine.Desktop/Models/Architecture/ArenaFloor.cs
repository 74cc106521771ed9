namespace Engine.Desktop;

/// <summary>Floor of the arena of trials.</summary>
static class ArenaFloor
{
    /// <summary>An oval of raked sand, 19 x 12 metres, with a chalk line and the star of the banners, in a ring of low stones.</summary>
    public static void Sand(ModelBuilder model)
    {
        const int Stones = 52, Furrows = 22;
        const float HalfWidth = 9.5f, HalfDepth = 6, SandHeight = 0.012f, ChalkHeight = 0.015f;
        model.Add(Surfaces.Plaster, mesh => mesh.Sheet(40, Furrows, (u, v) => OvalPoint(u, 1 - v, SandHeight),
            (u, v) => new Vector2(OvalPoint(u, 1 - v, 0).X, OvalPoint(u, 1 - v, 0).Z) * 0.4f,
            brightness: (u, v) => (int)(v * Furrows + 0.5f) % 2 == 0 ? 0.82f : 1.04f - 0.4f * Noise.Soft(u * 9, v * 7, 3)), 0xE8DCCC, gloss: 0.05f);
        model.Add(Surfaces.Plain, mesh =>
        {
            mesh.Sheet(48, 1, (u, v) => OvalPoint(u, 0.88f - v * 0.012f, ChalkHeight), (u, v) => new(u, v));
            for (int ray = 0; ray < 8; ray++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(ray * PI / 4);
                mesh.Quad(new(-0.24f, ChalkHeight, 0.5f), new(-0.05f, ChalkHeight, 1.7f),
                    new(0.05f, ChalkHeight, 1.7f), new(0.24f, ChalkHeight, 0.5f), new(0, 0), new(1, 1));
            }
        }, 0xE8E0D0, gloss: 0);
        model.Add(model.Look.Trim, mesh =>
        {
            for (int stone = 0; stone < Stones; stone++)
            {
                Vector3 position = OvalPoint(stone / (float)Stones, 1, 0.11f - 0.05f * model.RandomValue(stone)),
                    next = OvalPoint((stone + 0.1f) / Stones, 1, position.Y);
                mesh.Transform = Matrix4x4.CreateRotationY(MathF.Atan2(position.Z - next.Z, next.X - position.X))
                    * Matrix4x4.CreateTranslation(position);
                mesh.Box(Vector3.Zero, new(Vector3.Distance(position, next) * 5 - 0.03f * model.RandomValue(stone, 1), 0.11f, 0.17f), 0.5f);
            }
        }, 0xE0DAD0, gloss: 0.3f);

        static Vector3 OvalPoint(float t, float scale, float height) =>
            new(Sin(t * Tau) * scale * HalfWidth, height, Cos(t * Tau) * scale * HalfDepth);
    }
}
