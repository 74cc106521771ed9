namespace Engine;

/// <summary>
/// The one sequence that all rules draw from. Sounds, effects and idle figures use <see cref="ForShow"/>,
/// so that what is only seen never changes what happens.
/// </summary>
public static class GameRandom
{
    static readonly RandomSequence shared = new(Environment.TickCount);

    public static readonly RandomSequence ForShow = new(1);

    public static ulong state { get => shared.state; set => shared.state = value; }

    public static void Seed(int seed) => shared.state = new RandomSequence(seed).state;

    public static int Range(int from, int to) => shared.Range(from, to);
    public static float Range(float from, float to) => shared.Range(from, to);
    public static T Pick<T>(IReadOnlyList<T> list) => shared.Pick(list);

    /// <summary>Draws from a seed of its own within a <c>using</c> block; afterwards the shared sequence goes on as if nothing had been drawn.</summary>
    public static SeededStretch Seeded(int seed)
    {
        var stretch = new SeededStretch(state);
        Seed(seed);
        return stretch;
    }

    public readonly struct SeededStretch(ulong stateBefore) : IDisposable
    {
        public void Dispose() => state = stateBefore;
    }
}
