namespace Engine;

/// <summary>
/// Random numbers that depend only on the seed. Save files contain seeds, so the algorithm must never change. Each call uses one value.
/// </summary>
public sealed class RandomSequence(ulong state)
{
    public RandomSequence(int seed) : this(Scramble((uint)seed)) { }

    public ulong state { get; set; } = state;

    ulong Next() => Scramble(state += 0x9E3779B97F4A7C15);

    static ulong Scramble(ulong bits)
    {
        bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
        return bits ^ bits >> 31;
    }

    /// <summary>A whole number from the lower bound up to, but not including, the upper one. If both are equal, returns that number.</summary>
    public int Range(int from, int to)
    {
        ulong bits = Next();
        if (from > to)
            (from, to) = (to, from);
        long span = (long)to - from;
        return span == 0 ? from : (int)(from + (long)((bits >> 32) * (ulong)span >> 32));
    }

    /// <summary>A number between the bounds, both included.</summary>
    public float Range(float from, float to) => (float)(from + ((double)to - from) * ((Next() >> 11) / (double)((1L << 53) - 1)));

    public T Pick<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];
}
