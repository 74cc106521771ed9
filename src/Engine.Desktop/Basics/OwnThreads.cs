namespace Engine.Desktop;

/// <summary>
/// Work on all cores that doesn't line up with the small tasks of others: neither holds up the other.
/// </summary>
static class OwnThreads
{
    public static Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, TaskCreationOptions.LongRunning);

    /// <summary>What this thread does is for later: half of the cores stay free for those who play.</summary>
    [ThreadStatic] public static bool leavesRoom;

    /// <summary>Calls the work for all numbers below the count, and returns when all is done.</summary>
    public static void For(int count, Action<int> work)
    {
        int cores = leavesRoom ? Math.Max(1, Environment.ProcessorCount / 2) : Environment.ProcessorCount, portion = Math.Max(1, count / (cores * 16)), next = 0;
        void Help()
        {
            for (int first; (first = Interlocked.Add(ref next, portion) - portion) < count;)
                for (int i = first; i < Math.Min(count, first + portion); i++)
                    work(i);
        }
        Task[] helpers = [.. Enumerable.Range(1, Math.Clamp(count - 1, 0, cores - 1)).Select(_ => Task.Factory.StartNew(Help, TaskCreationOptions.LongRunning))];
        Help();
        Task.WaitAll(helpers);
    }

    /// <summary>What the function makes of all the items, in their order.</summary>
    public static TResult[] Make<TItem, TResult>(IReadOnlyList<TItem> items, Func<TItem, TResult> make)
    {
        var results = new TResult[items.Count];
        For(items.Count, i => results[i] = make(items[i]));
        return results;
    }
}
