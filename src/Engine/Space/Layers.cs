namespace Engine;

/// <summary>An object lies on one of 32 layers; a mask names several.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>Invisible triggers that fill a cell: steps find them, the pointer and aiming pass through.</summary>
    public const int CellTriggers = 2;

    /// <summary>The party, so that others can look for it. Its own eyes look through it.</summary>
    public const int Party = 3;
    public const int Interface = 5;
    public const int Ground = 8;

    public const int All = ~0;
    public const int AllForPointer = ~(1 << CellTriggers | 1 << Party);

    public static int Mask(params int[] layers) => layers.Aggregate(0, (mask, layer) => mask | 1 << layer);
    public static bool Has(int mask, int layer) => (mask & 1 << layer) != 0;
}
