namespace Engine.Desktop;

/// <summary>What grows between the trees: grass, ferns, bushes, flowers. All of it is fine blades.</summary>
static class Undergrowth
{
    /// <param name="lean">Away from the middle of its tuft.</param>
    public static void AddGrass(MeshBuilder mesh, Vector3 foot, Random random, Vector3 colour, float height = 1, Vector3 lean = default)
    {
        float tall = (0.16f + 0.26f * random.NextSingle()) * height, turn = random.NextSingle() * PI;
        Vector3 halfWidth = new Vector3(Cos(turn), 0, Sin(turn)) * 0.030f;
        Vector3 tip = lean + new Vector3((random.NextSingle() - 0.5f) * 0.2f, tall, (random.NextSingle() - 0.5f) * 0.2f);
        mesh.Tint = colour * (0.90f + 0.55f * random.NextSingle()) + new Vector3(0.10f, 0.05f, 0) * random.NextSingle();
        mesh.Blade(foot - halfWidth, foot + halfWidth, foot + tip, new(0, 1, 0.25f));
    }

    public static void AddFern(MeshBuilder mesh, Vector3 foot, Random random)
    {
        float start = random.NextSingle() * Tau, size = 0.45f + 0.4f * random.NextSingle();
        for (int frond = 0; frond < 11; frond++)
        {
            float around = start + frond * Tau / 11;
            Vector3 out0 = new(Sin(around), 0, Cos(around)), aside = new Vector3(out0.Z, 0, -out0.X) * (0.045f * size);
            Vector3 bend = foot + (out0 * 0.5f + new Vector3(0, 0.62f, 0)) * size, tip = foot + (out0 * 1.15f + new Vector3(0, 0.38f, 0)) * size;
            mesh.Tint = new Vector3(0.20f, 0.36f, 0.14f) * (0.7f + 0.5f * random.NextSingle());
            mesh.Blade(bend + aside, bend - aside, foot, Vector3.UnitY);
            mesh.Blade(bend - aside, bend + aside, tip, Vector3.UnitY);
        }
    }

    public static void AddFlower(MeshBuilder mesh, Vector3 foot, Random random, Vector3 colour)
    {
        float height = 0.28f + 0.2f * random.NextSingle();
        Vector3 head = foot + new Vector3((random.NextSingle() - 0.5f) * 0.08f, height, 0);
        mesh.Tint = new(0.22f, 0.34f, 0.12f);
        mesh.Blade(foot - new Vector3(0.012f, 0, 0), foot + new Vector3(0.012f, 0, 0), head, Vector3.UnitY);
        for (int petal = 0; petal < 5; petal++)
        {
            float around = petal * Tau / 5;
            Vector3 way = new(Sin(around), 0.5f, Cos(around)), aside = new Vector3(Cos(around), 0, -Sin(around)) * 0.03f;
            mesh.Tint = colour * (0.8f + 0.3f * random.NextSingle());
            mesh.Blade(head + way * 0.055f - aside, head + way * 0.055f + aside, head, Vector3.UnitY);
        }
    }
}
