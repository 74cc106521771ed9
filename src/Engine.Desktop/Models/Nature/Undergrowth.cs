namespace Engine.Desktop;

/// <summary>Grass, ferns and flowers between the trees, made of thin triangles.</summary>
static class Undergrowth
{
    /// <param name="tipOffset">Offset of the tip, away from the centre of the tuft.</param>
    public static void AddGrass(MeshBuilder mesh, Vector3 root, Random random, Vector3 colour, float height = 1, Vector3 tipOffset = default)
    {
        float bladeHeight = (0.16f + 0.26f * random.NextSingle()) * height, angle = random.NextSingle() * PI;
        Vector3 halfWidth = new Vector3(Cos(angle), 0, Sin(angle)) * 0.030f;
        Vector3 tip = tipOffset + new Vector3((random.NextSingle() - 0.5f) * 0.2f, bladeHeight, (random.NextSingle() - 0.5f) * 0.2f);
        mesh.Tint = colour * (0.90f + 0.55f * random.NextSingle()) + new Vector3(0.10f, 0.05f, 0) * random.NextSingle();
        mesh.Blade(root - halfWidth, root + halfWidth, root + tip, new(0, 1, 0.25f));
    }

    /// <summary>A fern. Its fronds rise and bend towards the ground, each with pairs of leaves.</summary>
    public static void AddFern(MeshBuilder mesh, Vector3 root, Random random)
    {
        const int Fronds = 8, Pairs = 4;
        float startAngle = random.NextSingle() * Tau, size = 0.5f + 0.4f * random.NextSingle();
        for (int frond = 0; frond < Fronds; frond++)
        {
            float angle = startAngle + (frond + 0.6f * random.NextSingle()) * Tau / Fronds, length = size * (0.8f + 0.35f * random.NextSingle());
            Vector3 forward = new(Sin(angle), 0, Cos(angle)), right = new Vector3(forward.Z, 0, -forward.X) * length;
            Vector3 FrondPoint(float t) => root + (forward * t * 1.1f + Vector3.UnitY * t * (1.45f - 1.2f * t)) * length;
            mesh.Tint = new Vector3(0.19f, 0.32f, 0.13f) * (0.75f + 0.45f * random.NextSingle());
            for (int pair = 0; pair < Pairs; pair++)
            {
                float from = 0.1f + 0.21f * pair, to = from + 0.22f;
                Vector3 tip = FrondPoint(to + 0.06f) - new Vector3(0, 0.04f * length, 0), leafWidth = right * (0.22f - 0.045f * pair);
                mesh.Blade(FrondPoint(from), FrondPoint(to), tip + leafWidth, Vector3.UnitY);
                mesh.Blade(FrondPoint(to), FrondPoint(from), tip - leafWidth, Vector3.UnitY);
            }
        }
    }

    public static void AddFlower(MeshBuilder mesh, Vector3 root, Random random, Vector3 colour)
    {
        float height = 0.28f + 0.2f * random.NextSingle();
        Vector3 head = root + new Vector3((random.NextSingle() - 0.5f) * 0.08f, height, 0);
        mesh.Tint = new(0.22f, 0.34f, 0.12f);
        // Two crossed blades, wide at opposite ends. A single one would be invisible from the side and below the flower, which would seem to float.
        mesh.Blade(root - new Vector3(0.01f, 0, 0.01f), root + new Vector3(0.01f, 0, 0.01f), head, Vector3.UnitY);
        mesh.Blade(head - new Vector3(0.008f, 0, -0.008f), head + new Vector3(0.008f, 0, -0.008f), root, Vector3.UnitY);
        for (int petal = 0; petal < 5; petal++)
        {
            float angle = petal * Tau / 5;
            Vector3 direction = new(Sin(angle), 0.5f, Cos(angle)), halfWidth = new Vector3(Cos(angle), 0, -Sin(angle)) * 0.03f;
            mesh.Tint = colour * (0.8f + 0.3f * random.NextSingle());
            mesh.Blade(head + direction * 0.055f - halfWidth, head + direction * 0.055f + halfWidth, head, Vector3.UnitY);
        }
    }
}
