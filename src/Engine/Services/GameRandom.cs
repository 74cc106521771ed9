namespace Engine;

/// <summary>
/// Random numbers for all game rules. Sounds, effects and idle figures use <see cref="Cosmetic"/>, so that they never affect the rules.
/// </summary>
public static class GameRandom
{
    static readonly RandomSequence shared = new(Environment.TickCount);

    public static readonly RandomSequence Cosmetic = new(1);

    public static ulong state { get => shared.state; set => shared.state = value; }

    public static void Seed(int seed) => shared.state = new RandomSequence(seed).state;

    public static int Range(int from, int to) => shared.Range(from, to);
    public static float Range(float from, float to) => shared.Range(from, to);
    public static T Pick<T>(IReadOnlyList<T> list) => shared.Pick(list);

    /// <summary>Uses a seed of its own within a <c>using</c> block. Afterwards the shared sequence continues where it was.</summary>
    public static SeededScope Seeded(int seed)
    {
        var scope = new SeededScope(state);
        Seed(seed);
        return scope;
    }

    public readonly struct SeededScope(ulong previousState) : IDisposable
    {
        public void Dispose() => state = previousState;
    }
}
