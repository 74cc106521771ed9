namespace Engine.Desktop;

/// <summary>Shape of the ceiling of a dungeon cell: two crossing barrel vaults on four corner columns.</summary>
static class Vault
{
    public const float HalfCell = Cell.Size / 2;
    public const float SpringHeight = 2.7f;
    public const float Rise = 2.2f;

    /// <summary>Height of the arch in metres, <paramref name="offset"/> metres away from its centre.</summary>
    public static float ArchHeight(float offset) =>
        SpringHeight + Rise * Sqrt(Math.Max(0, 1 - offset * offset / (HalfCell * HalfCell)));

    public static float CeilingHeight(float x, float z) => Math.Max(ArchHeight(x), ArchHeight(z));
}
