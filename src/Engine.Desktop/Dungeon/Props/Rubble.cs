namespace Engine.Desktop;

static class Rubble
{
    public static void Add(Scene scene, DungeonLook look, Cell cell, int stones, float x, float z, float spread) =>
        scene.Add(look.Trim, cell.Centre, 0, mesh =>
        {
            for (int stone = 0; stone < stones; stone++)
            {
                float Chance(int roll) => Noise.Hash(stone, roll, cell.X * 9 + cell.Z);
                float size = 0.05f + 0.16f * Chance(1) * Chance(1);
                mesh.Tint = new(0.5f + 0.35f * Chance(5));
                mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(Chance(2) * 6, Chance(3), Chance(4))
                    * Matrix4x4.CreateTranslation(x + (Chance(6) - 0.5f) * spread, size * 0.5f, z + (Chance(7) - 0.5f) * spread);
                mesh.Box(Vector3.Zero, new(size, size * 0.7f, size * 0.85f), 0.6f, 0.8f);
            }
        }, cell: cell);
}
