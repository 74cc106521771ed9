namespace Engine.Desktop;

/// <summary>Darkness in corners: feels around each point for stone and is baked into the colours of the walls.</summary>
sealed class CornerShadow(DungeonMap map)
{
    const float Strength = 0.72f;

    static readonly float[] Steps = [0.35f, 0.9f, 1.8f];
    static readonly Vector3[] Directions = EvenlySpread(14);

    public float Openness(Vector3 point, Vector3 normal)
    {
        float blocked = 0, all = 0.01f;
        foreach (Vector3 direction in Directions)
        {
            float share = Vector3.Dot(direction, normal);
            if (share < 0.1f)
                continue;

            all += share * Steps.Length;
            blocked += share * Steps.Count(step => Vault.IsSolid(map, point + normal * 0.06f + direction * step));
        }
        return 1 - Strength * blocked / all;
    }

    static Vector3[] EvenlySpread(int count)
    {
        const float GoldenAngle = 2.399963f;
        return Enumerable.Range(0, count).Select(i =>
        {
            float y = 1 - 2 * (i + 0.5f) / count, radius = Sqrt(1 - y * y);
            return new Vector3(radius * Cos(i * GoldenAngle), y, radius * Sin(i * GoldenAngle));
        }).ToArray();
    }
}
