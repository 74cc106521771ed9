namespace Engine;

/// <summary>Each object is on one of 32 layers. A mask is a set of layers.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>Colliders that the pointer ignores, such as open doors, water, and triggers that fill a cell.</summary>
    public const int IgnoredByPointer = 2;

    /// <summary>The party, so that enemies can see it. The pointer ignores it, because the camera is inside.</summary>
    public const int Party = 3;
    public const int Interface = 5;
    public const int Ground = 8;

    public const int All = ~0;
    public const int AllForPointer = ~(1 << IgnoredByPointer | 1 << Party);

    public static int Mask(params int[] layers) => layers.Aggregate(0, (mask, layer) => mask | 1 << layer);
    public static bool Has(int mask, int layer) => (mask & 1 << layer) != 0;
}
