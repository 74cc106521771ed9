namespace Engine.Desktop;

/// <summary>Grass, ferns and flowers between the trees, made of thin triangles.</summary>
static class Undergrowth
{
    /// <param name="lean">Offset of the tip, away from the middle of the tuft.</param>
    public static void AddGrass(MeshBuilder mesh, Vector3 foot, Random random, Vector3 colour, float height = 1, Vector3 lean = default)
    {
        float tall = (0.16f + 0.26f * random.NextSingle()) * height, turn = random.NextSingle() * PI;
        Vector3 halfWidth = new Vector3(Cos(turn), 0, Sin(turn)) * 0.030f;
        Vector3 tip = lean + new Vector3((random.NextSingle() - 0.5f) * 0.2f, tall, (random.NextSingle() - 0.5f) * 0.2f);
        mesh.Tint = colour * (0.90f + 0.55f * random.NextSingle()) + new Vector3(0.10f, 0.05f, 0) * random.NextSingle();
        mesh.Blade(foot - halfWidth, foot + halfWidth, foot + tip, new(0, 1, 0.25f));
    }

    /// <summary>A fern. Its fronds rise and bend towards the ground, each with pairs of leaves.</summary>
    public static void AddFern(MeshBuilder mesh, Vector3 foot, Random random)
    {
        const int Fronds = 8, Pairs = 4;
        float start = random.NextSingle() * Tau, size = 0.5f + 0.4f * random.NextSingle();
        for (int frond = 0; frond < Fronds; frond++)
        {
            float around = start + (frond + 0.6f * random.NextSingle()) * Tau / Fronds, reach = size * (0.8f + 0.35f * random.NextSingle());
            Vector3 ahead = new(Sin(around), 0, Cos(around)), aside = new Vector3(ahead.Z, 0, -ahead.X) * reach;
            Vector3 On(float share) => foot + (ahead * share * 1.1f + Vector3.UnitY * share * (1.45f - 1.2f * share)) * reach;
            mesh.Tint = new Vector3(0.19f, 0.32f, 0.13f) * (0.75f + 0.45f * random.NextSingle());
            for (int pair = 0; pair < Pairs; pair++)
            {
                float from = 0.1f + 0.21f * pair, to = from + 0.22f;
                Vector3 tip = On(to + 0.06f) - new Vector3(0, 0.04f * reach, 0), wide = aside * (0.22f - 0.045f * pair);
                mesh.Blade(On(from), On(to), tip + wide, Vector3.UnitY);
                mesh.Blade(On(to), On(from), tip - wide, Vector3.UnitY);
            }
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
            Vector3 direction = new(Sin(around), 0.5f, Cos(around)), aside = new Vector3(Cos(around), 0, -Sin(around)) * 0.03f;
            mesh.Tint = colour * (0.8f + 0.3f * random.NextSingle());
            mesh.Blade(head + direction * 0.055f - aside, head + direction * 0.055f + aside, head, Vector3.UnitY);
        }
    }
}
